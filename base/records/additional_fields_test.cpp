#include "base/model/class_kernel.h"
#include "base/records/additional_fields.h"
#include "base/records/personal_data.h"
#include "testing/printing.h"

namespace {

QString Nazwy(const TListaPolDod& lista) {
    return lista.DajListeWartPola(TPoleDod::nrNazwaPola, {.Duplikaty = dupAccept, .PominPuste = false});
}

class TListaZOpisami : public TListaPolDod {
    KLASA(TListaZOpisami, TListaPolDod);
    QString OpisPola(const TPoleDod& pole) const override { return u"Opis "_s + pole.NazwaPola(); }
};
KLASA_DEF(TListaZOpisami);

}  // namespace

TEST(PolaDod, WartoscWracaZTekstuListyZeSwoimTypem) {
    const TPolskiUzytkownik przecinek;
    const struct {
        TVariant Wartosc;
        TTypPolaDod Typ;
        QStringView Tekst;
    } przypadki[] = {
        {-12, pdInteger, u"-12"},
        {true, pdBoolean, u"1"},
        {false, pdBoolean, u"0"},
        {1.5, pdDouble, u"1.5"},
        {EncodeDate(2024, 2, 29).OGodzinie(EncodeTime(6, 0, 0)), pdDate, u"2024-02-29 06:00:00"},
        {u"Łódź", pdString, u"Łódź"},
        {TVariant::Szeroki(u"Ж"_s), pdWideStr, u"Đ–"},
        {QByteArray("\xB9"), pdRawByteString, u""},
    };
    for (const auto& [wartosc, typ, tekst] : przypadki) {
        TListaPolDod lista;
        lista.ZapisujTyp = true;
        lista.WritePoleRawByteString(u"A", "poprzednia");
        lista.WritePoleVariant(u"A", wartosc);
        TListaPolDod odczytana;
        odczytana.SetJakoString(lista.GetJakoString());
        EXPECT_EQ(odczytana[0]->TypPola(), typ);
        EXPECT_EQ(odczytana.ReadPoleString(u"a"), tekst);
        EXPECT_EQ(odczytana[0]->WartoscRaw().isEmpty(), typ != pdRawByteString);
        EXPECT_EQ(odczytana.ReadPoleVariant(0).Typ(), wartosc.Typ());
        EXPECT_EQ(odczytana.ReadPoleVariant(0).JakoTekst(), wartosc.JakoTekst());
    }
}

TEST(PolaDod, TekstyIBajtyCzytaSieNawzajem) {
    TListaPolDod lista;
    lista.WritePoleMemo(u"Bez typu", u"ą"_s);
    lista.ZapisujTyp = true;
    lista.WritePoleWideString(u"Szerokie", u"ą"_s);
    lista.WritePoleRawByteString(u"Bajty", "\xB9");
    EXPECT_FALSE(lista[0]->GetMaWartosc(TPoleDod::nrTypPola));
    for (const TPoleDod& pole : lista) {
        EXPECT_EQ(lista.DajTrescPola(pole.NazwaPola()), u"ą"_s);
        EXPECT_EQ(lista.ReadPoleRawByteString(pole.NazwaPola()), "\xB9");
    }
    EXPECT_EQ(lista.OpisTekstowy(), u"Bez typu: ą\r\nSzerokie: ą\r\nBajty: ą"_s);
}

TEST(PolaDod, BladKonwersjiNazywaPoleABrakPolaNieJestBledem) {
    TListaPolDod lista;
    lista.DodajPoleGdyBrak(u"A"_s, pdString, 0, u"12x"_s);
    const QString poczatek = u"Pole \"A\" : String - błąd konwersji \"12x\" do typu "_s;
    EXPECT_EQ(TrescBledu([&] { lista.ReadPoleInteger(u"A"); }), poczatek + u"integer"_s);
    EXPECT_EQ(TrescBledu([&] { lista.ReadPoleDouble(u"A"); }), poczatek + u"Double"_s);
    EXPECT_EQ(TrescBledu([&] { lista.ReadPoleDateTime(u"A"); }), poczatek + u"TDateTime"_s);
    EXPECT_FALSE(lista.ReadPoleBoolean(u"A"));
    lista[0]->SetTypPola(200);
    EXPECT_TRUE(TrescBledu([&] { lista.ReadPoleInteger(u"A"); }).startsWith(u"Pole \"A\" : ? -"));

    EXPECT_EQ(lista.ReadPoleInteger(u"B"), 0);
    EXPECT_EQ(lista.ReadPoleVariant(u"B").Typ(), varNull);
    EXPECT_FALSE(lista.DajTrescPola(u"B"_s));
    EXPECT_EQ(Nazwy(lista), u"A"_s);
}

TEST(PolaDod, PustaWartoscUsuwaPoleChybaZeWolnoMuZostac) {
    TListaPolDod lista;
    lista.WritePoleString(u"A", u"x"_s);
    lista.WritePoleMaWartosc(u"A", true);
    EXPECT_TRUE(lista.ReadPoleMaWartosc(u"A") && lista.ReadPoleMaWartosc(0) && !lista.ReadPoleMaWartosc(1));
    lista.WritePoleString(u"A", {});
    lista.WritePoleWideString(u"B", {});
    EXPECT_TRUE(lista.ListaPusta());

    lista.PolaNullOk = lista.ZapisujTyp = true;
    lista.WritePoleString(u"Tekst", {});
    lista.WritePoleMemo(u"Memo", {});
    lista.WritePoleInteger(u"Liczba", 0);
    EXPECT_TRUE(lista.ReadPoleMaWartosc(u"Tekst"));
    EXPECT_FALSE(lista.ReadPoleMaWartosc(u"Memo"));
    EXPECT_TRUE(lista.DajTrescPola(u"Tekst"_s) && !lista.DajTrescPola(u"Tekst"_s, true));
    for (const QStringView nazwa : {u"Tekst", u"Liczba"}) {
        lista.WritePoleMaWartosc(nazwa, false);
        EXPECT_FALSE(lista.ReadPoleMaWartosc(nazwa)) << nazwa;
    }
    EXPECT_EQ(Nazwy(lista), u"Tekst,Memo,Liczba"_s);
    lista.WritePoleString(u"Tekst", {});
    EXPECT_TRUE(lista.ReadPoleMaWartosc(u"Tekst"));

    lista.WritePoleBoolean(u"Liczba", false);
    lista.UsunPustePola();
    EXPECT_EQ(Nazwy(lista), u"Liczba"_s);
}

TEST(PolaDod, NieposortowanaListaRosnieDoPozycjiIWygrywaWNiejOstatniaNazwa) {
    TListaPolDod lista;
    lista.WritePoleInteger(1, 5);
    lista[0]->SetNazwaPola(u"A"_s);
    lista[1]->SetNazwaPola(u"a"_s);
    EXPECT_EQ(lista.DajPoleONazwie(u"A"_s), lista[1]);
    EXPECT_EQ(TrescBledu([&] { lista.ReadPoleString(2); }), u"DajPoleOIndeksie : 2"_s);
    EXPECT_EQ(TrescBledu([&] { lista.WritePoleInteger(-1, 5); }), u"DajPoleOIndeksie : -1"_s);
    EXPECT_EQ(TrescBledu([&] { lista.WritePoleInteger(2'000'000'000, 5); }), u"DajPoleOIndeksie : 2000000000"_s);
}

TEST(PolaDod, PosortowanaListaZostajeTakaPoKopiowaniuIPrzenoszeniu) {
    TListaPolDod lista;
    for (const QStringView nazwa : {u"d", u"B"})
        lista.WritePoleInteger(nazwa, 1);
    lista.SetSortowana(true);
    EXPECT_EQ(TrescBledu([&] { lista.DajPoleOIndeksie(3, true); }), u"DajPoleOIndeksie : 3"_s);

    const auto kopia = Klonuj(lista);
    kopia->WritePoleInteger(u"C", 2);
    TListaPolDod przeniesiona;
    przeniesiona.PrzepnijLubKopiuj(*kopia);
    przeniesiona.WritePoleInteger(u"a", 3);
    przeniesiona.WritePoleInteger(u"c", 4);
    EXPECT_EQ(przeniesiona.OpisTekstowy(), u"a: 3\r\nB: 1\r\nC: 4\r\nd: 1"_s);
}

TEST(PolaDod, ObiektPakujeSieIPokazujeWgMaski) {
    TDaneOsobowe osoba;
    osoba.SetImie(u"Łucja"_s);
    TListaPolDod lista;
    lista.ZapiszObiekt(u"O"_s, &osoba, true);
    const TPoleDod& pole = *lista[0];
    EXPECT_EQ(pole.TypPola(), pdObiekt);
    EXPECT_EQ(pole.WartWgMaski({}), u"(nieznany obiekt TDaneOsobowe)"_s);
    UstawOpisNieznanychObiektow([](const TPoleDod& p, const QString& maska, auto) { return p.NazwaPola() + maska; });
    EXPECT_EQ(pole.WartWgMaski(u"!"_s), u"O!"_s);
    UstawOpisNieznanychObiektow({});

    JadroKlas().RejestrujKlase(TDaneOsobowe::KlasaStat());
    EXPECT_EQ(pole.WartWgMaski(u"Imie@"_s), u"Łucja"_s);
    EXPECT_EQ(pole.WartWgMaski(u"Imie@<%s>"_s), u"<Łucja>"_s);
    EXPECT_EQ(pole.WartWgMaski(u"Wiek@"_s), QString());
    EXPECT_EQ(pole.WartWgMaski({}), osoba.OpisTekstowy());

    QByteArray spakowany;
    EXPECT_TRUE(lista.OdczytajObiekt(u"O"_s, spakowany));
    lista.ZapiszObiekt(u"O"_s, spakowany);
    TDaneOsobowe odczytana;
    EXPECT_TRUE(lista.OdczytajObiekt(u"O"_s, odczytana));
    EXPECT_EQ(odczytana.Imie(), u"Łucja"_s);

    lista.ZapiszObiekt(u"O"_s, spakowany.first(spakowany.indexOf('"') + 2));
    EXPECT_EQ(pole.WartWgMaski({}), u"Pole \"O\" : TDaneOsobowe - błąd rozpakowania do TDaneOsobowe"_s);
    lista.ZapiszObiekt(u"O"_s, spakowany.leftJustified(10'485'761));
    EXPECT_EQ(pole.WartWgMaski({}), u"(duży obiekt TDaneOsobowe)"_s);
    JadroKlas().WyrejestrujKlase(TDaneOsobowe::KlasaStat());

    lista.ZapiszObiekt(u"O"_s, nullptr);
    EXPECT_FALSE(lista.OdczytajObiekt(u"O"_s, odczytana));
    EXPECT_FALSE(odczytana.GetMaWartosc(-1));
    EXPECT_TRUE(lista.ListaPusta());
}

TEST(PolaDod, ObiektZKonfiguracjiJestPustyDopokiNieDostanieWartosci) {
    TListaPolDod lista;
    lista.DodajPoleGdyBrak(u"O"_s, pdObiekt, 0, u"TDaneOsobowe"_s);
    TDaneOsobowe osoba, odczytana;
    odczytana.SetImie(u"poprzednie"_s);
    EXPECT_FALSE(lista.OdczytajObiekt(u"O"_s, odczytana));

    osoba.SetImie(u"Жанна Ёё"_s);  // outside Windows-1250
    lista.ZapiszObiekt(u"O"_s, &osoba);
    EXPECT_TRUE(Klonuj(lista)->OdczytajObiekt(u"O"_s, odczytana));
    EXPECT_EQ(odczytana.Imie(), osoba.Imie());
}

TEST(PolaDod, SciezkiZnajaNazwyPol) {
    TKonfPolDod konf;
    konf.SetTekstowoWgSciezki(u"DefPolaDod.Kolor", u"żółty"_s);
    konf.SetTekstowoWgSciezki(u"DefPolaDod['a.b]'].WartoscPola", u"7"_s);
    TListaPolDod& lista = konf.DefPolaDod();
    EXPECT_EQ(lista.OpisTekstowy(), u"Kolor: żółty\r\na.b]: 7"_s);
    EXPECT_EQ(lista.GetTekstowoWgSciezki(u"kolor"), u"żółty"_s);
    EXPECT_EQ(lista.GetTekstowoWgSciezki(u"[1].WartoscPola"), u"7"_s);
    EXPECT_EQ(lista.PoleONazwie(u"['Kolor']"), lista[0]);
    EXPECT_EQ(lista.PoleONazwie(u"^", true), &konf);
    for (const QStringView sciezka : {u"Brak", u"['Brak']", u"['Kolor", u"[']", u""})
        EXPECT_EQ(lista.PoleONazwie(sciezka), nullptr) << sciezka;
    EXPECT_EQ(lista.GetIleObiektow(), 2);

    TPoleDod& obiekt = lista.DodajPoleGdyBrak(u"Osoba"_s, pdObiekt, 0, u"TDaneOsobowe"_s);
    EXPECT_EQ(lista.PoleONazwie(u"Osoba"), &obiekt);

    TListaZOpisami zOpisami;
    zOpisami.WritePoleInteger(u"A", 1);
    EXPECT_EQ(zOpisami.GetTekstowoWgSciezki(u"['A'].OpisPola"), u"Opis A"_s);
}

TEST(PolaDod, KonfiguracjaZmieniaTypIRozmiarAleNieWartosc) {
    TListaKonfPolDod konf;
    konf.DodajGdyBrak(u"Faktura"_s, u"Faktury"_s);
    const TPoleDod& pole = konf.DodajDefPolaDod(u"FAKTURA"_s, u"A"_s, pdString, 10, u"pierwsza"_s);
    EXPECT_EQ(pole.RozmiarPola(), 10);
    EXPECT_EQ(&konf.DodajDefPolaDod(u"Faktura"_s, u"a"_s, pdNieokreslony, 0, u"druga"_s), &pole);
    EXPECT_EQ(pole.WartoscPola(), u"pierwsza"_s);
    EXPECT_TRUE(pole.PolaPusteOprocz({TPoleDod::nrNazwaPola, TPoleDod::nrWartoscPola}));
    EXPECT_EQ(konf.GetIleObiektow(), 1);
    EXPECT_EQ(konf.PolaDodDlaAdresu(u"faktura"_s), pole.Rodzic());
    EXPECT_EQ(konf.PolaDodDlaAdresu(u"Towar"_s), nullptr);
}
