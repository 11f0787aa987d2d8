/*
 * Checks how view filters are built, searched, cleared and carried through text. Two small classes
 * stand for a program's own: a filter with one more field, and a panel configuration that narrows
 * its current view to that filter. Sort keys are compared as short texts made by Opis.
 */
#include "base/records/view_data.h"
#include "testing/printing.h"

namespace {

class TFiltrFirm : public TQVDaneFiltraBazoweOgolne<TFiltrFirm> {
    KLASA(TFiltrFirm, TQVDaneFiltraBazoweOgolne);
    // Goes on from the base filter, whose last field is number 16.
    POLE(17, NIP, TPoleString);
};
KLASA_DEF(TFiltrFirm);

class TKonfiguracjaFirm : public TFiltrKonfiguracja {
    KLASA(TKonfiguracjaFirm, TFiltrKonfiguracja);
    // Without this narrowing the view would be held as the base filter, which has no NIP to read
    // back.
    PODOBIEKT_ZAWEZONY(BiezacyWidok, TFiltrFirm);
};
KLASA_DEF(TKonfiguracjaFirm);

// Each key gives its number or its path, then a sign, minus for descending. The number is read as
// text so that a missing one adds nothing, where an integer would add 0.
QString Opis(const TQVListaDaneSortowania& sortowanie) {
    QString opis;
    for (const TQVDaneSortowania& klucz : sortowanie)
        opis += klucz.GetTekstowo(TQVDaneSortowania::nrIndeksPola) + klucz.SciezkaPola() + (klucz.Desc() ? u'-' : u'+');
    return opis;
}

}  // namespace

TEST(DaneWidoku, OstatniKierunekObowiazujeDlaDalszychKluczy) {
    TQVDaneFiltraBazowe filtr;
    // One filter serves all three calls, so each must replace the keys of the one before.
    const auto posortuj = [&](TKierunki kierunki) {
        return Opis(filtr.UstawSortowanie({3, u"Firma.Nazwa", 5}, kierunki).Sortowanie());
    };
    EXPECT_EQ(posortuj({}), u"3+Firma.Nazwa+5+"_s);
    EXPECT_EQ(posortuj({rsMalejaco}), u"3-Firma.Nazwa-5-"_s);
    EXPECT_EQ(posortuj({rsRosnaco, rsMalejaco}), u"3+Firma.Nazwa-5-"_s);

    EXPECT_TRUE(filtr.Sortowanie().JestPoleWSortowaniu(5));
    EXPECT_TRUE(filtr.Sortowanie().JestPoleWSortowaniu(u"Firma.Nazwa"));
    EXPECT_FALSE(filtr.Sortowanie().JestPoleWSortowaniu(0));  // a key with a path has no number
    EXPECT_FALSE(filtr.Sortowanie().JestPoleWSortowaniu(u"Firma"));
}

TEST(DaneWidoku, KolumnyNiePowtarzajaSie) {
    TListaDodatkowaKolumna kolumny;
    // Five values make three columns: the second 0 and the path given as bytes match columns
    // already there.
    kolumny.DodajKolumny({u"Łódź", 0, QByteArray("\xA3\xF3\x64\x9F"), 0, TStala(vtWideString, u"Kod")});
    EXPECT_EQ(kolumny.GetIleObiektow(), 3);
    EXPECT_EQ(kolumny.JestKolumna(0), kolumny[1]);
    EXPECT_EQ(kolumny.JestKolumna(u"Kod"), kolumny[2]);
    EXPECT_EQ(kolumny.JestKolumna(7), nullptr);

    EXPECT_EQ(TrescBledu([&] {
        // The error comes at 0.5, after 7 was added and before 8 was looked at.
        kolumny.DodajKolumny({7, 0.5, 8});
    }),
        u"niepoprawny typ parametru (wymagany indeks lub ścieżka)"_s);
    EXPECT_TRUE(kolumny.JestKolumna(7) && !kolumny.JestKolumna(8));
}

TEST(DaneWidoku, InicjowanieZapominaWszystkoInne) {
    TFiltrFirm filtr;
    // SetNIP can end this chain because both calls before it return TFiltrFirm and not its base.
    // The repeated column 1 is dropped, which leaves two.
    filtr.Inicjuj({TFiltrFirm::nrMaxIle}, {9}).DodajKolumny({1, u"A", 1}).SetNIP(u"1"_s);
    // UstawSortowanie returns the base class, so it stands apart here and comes last in the chain
    // of the final test.
    filtr.UstawSortowanie({1});
    EXPECT_EQ(filtr.KtoreKolumny().IleParam(), 2);
    EXPECT_TRUE(filtr.CzyUzytoPolaFiltra({TFiltrFirm::nrIdWidok, TFiltrFirm::nrNIP}));
    // NIP has a value, but a path is not looked up here, only a number.
    EXPECT_FALSE(filtr.CzyUzytoPolaFiltra({TFiltrFirm::nrIdWidok, u"NIP"}));
    EXPECT_FALSE(filtr.CzyUzytoPolaFiltra({}));

    EXPECT_EQ(filtr.InicjujIdWidok(15).IdWidok(), 15);
    EXPECT_TRUE(filtr.PolaPusteOprocz({TFiltrFirm::nrIdWidok}));
    filtr.ListaID().KopiujZArray({4, 2});
    // The filter gets its own list, which must survive the clearing.
    EXPECT_EQ(filtr.InicjujListaId(filtr.ListaID()).ListaID().Wartosci(), std::vector({4, 2}));
    EXPECT_TRUE(filtr.PolaPusteOprocz({TFiltrFirm::nrListaID}));
}

TEST(DaneWidoku, WidoczneFiltryPomijajaDomyslne) {
    TQVDaneFiltraBazowe filtr;
    filtr.FiltryDomyslne().Wartosc.Add(u"Data"_s);
    filtr.WidoczneFiltry().Wartosc.Add(u"Numer"_s);
    EXPECT_EQ(filtr.DajWidoczneKolumny(u"Data\r\nFirma"_s), u"Numer\r\nFirma\r\n"_s);
}

TEST(DaneWidoku, WidokWracaZTekstuJakoFiltrSwojejKlasy) {
    TKonfiguracjaFirm konfiguracja;
    // The saved view must bring back both a field of the derived filter and a nested list of keys.
    konfiguracja.BiezacyWidok().Inicjuj({TFiltrFirm::nrNIP}, {u"123"}).UstawSortowanie({2}, {rsMalejaco});
    TKonfiguracjaFirm odczytana;
    odczytana.SetJakoString(konfiguracja.GetJakoString());
    EXPECT_EQ(odczytana.BiezacyWidok().NIP(), u"123"_s);
    EXPECT_EQ(Opis(odczytana.BiezacyWidok().Sortowanie()), u"2-"_s);
}
