/*
 * Checks the merging of shared entries, first by rules common to all kinds and then by the special
 * rules of some. Rodzaje lists what is expected of each kind, with fields given by name so that
 * one test body can serve all of them. The two looping tests follow a copy through its life and
 * try which own entries get adopted. The remaining tests cover additional information, equal
 * documents, guarantees, package counts and the numbering of identifiers.
 */
#include "customs/declaration/documents/additional_information.h"
#include "customs/declaration/documents/box44_documents.h"
#include "customs/declaration/documents/previous_documents.h"
#include "customs/declaration/documents/required_documents.h"
#include "customs/declaration/forms/wpr1.h"
#include "customs/declaration/packages/packages.h"
#include "customs/declaration/positions/position_details.h"
#include "customs/declaration/records/common_records.h"
#include "customs/declaration/records/everywhere.h"
#include "customs/declaration/records/small_records.h"
#include "customs/declaration/sets/import_data.h"
#include "testing/customs/declaration_builder.h"
#include "testing/customs/position_samples.h"
#include "testing/printing.h"

namespace {

// Ordered from the strictest to the most lenient, since the adoption test compares the values with
// >=. A kind that adopts in one situation is expected to adopt in those before it as well.
enum TPrzejmuje { pNikogo, pReczny, pZFakturWUzup, pKazdy };

// WgFaktur is empty for kinds where the tests set no invoice mark.
struct TRodzaj {
    const TKlasa& Lista;
    QStringView Flaga, ID, WgFaktur, Klucz;
    TPrzejmuje Przejmuje;
    // Tells the two ways of taking a flag off apart: true expects a stored false, false expects a
    // field without a value.
    bool FlagaZostajeFalse;
    bool ZDanymi = false;  // what is adopted takes over the data, and counts as a change
};

// This repeats by hand what the table in TworzRodzaje leads to, so a new kind or a changed rule
// needs its row here too. One key field is enough for each kind: the others stay unset in both
// pattern and entry, and so are equal.
std::vector<TRodzaj> Rodzaje() {
    return {
        {TSADListaWagonow::KlasaStat(), u"Wszedzie", u"IDWagonu", u"WgFaktur", u"Numer", pKazdy, false},
        {TSADListaOpakow::KlasaStat(), u"Wszedzie", u"IDOpak", u"WgFaktur", u"ZnakiOpak", pZFakturWUzup, true},
        {TSADListaKontenerow::KlasaStat(), u"Wszedzie", u"IDKont", u"WgFaktur", u"Numer", pZFakturWUzup, false},
        {TSADListaDokumPola44::KlasaStat(), u"Wszedzie", u"IDDokum", u"WgFaktur", u"UwagiDokum", pZFakturWUzup, true},
        {TSADListaDokWymagWPT::KlasaStat(), u"Wszedzie", u"IDDokum", u"WgFaktur", u"Uwagi", pReczny, false},
        {TSADListaDokumPoprz::KlasaStat(), u"JestWszedzie", u"IDDokPoprz", u"JestWgFaktur", u"NrVizovo", pZFakturWUzup,
            false},
        {TSADListaDokPoprzWPT::KlasaStat(), u"JestWszedzieWPT", u"IDDokPoprzWPT", u"WgFakturWPT", u"NrDok", pReczny,
            false},
        {TSADListaInfoDod::KlasaStat(), u"Wszedzie", u"IDInfo", u"WgFaktur", u"KodInfo", pKazdy, true, true},
        {TSADListaInfoDodWPT::KlasaStat(), u"WszedzieWPT", u"IDInfoWPT", u"WgFaktur", u"Kod", pKazdy, true, true},
        {TSADListaSzczegWart::KlasaStat(), u"Wszedzie", u"IDSzczeg", {}, u"Kod", pKazdy, true},
        {TListaSADOdniesieniePodatkowe::KlasaStat(), u"Wszedzie", u"IDOdnies", u"WgFaktur", u"NumerVAT", pReczny, true},
        {TWPR1ListaSwiadRefun::KlasaStat(), u"Wszedzie", u"IDDokum", {}, u"NrSwiad", pNikogo, true},
        {TListaZabezpieczeniePozycjaAIS::KlasaStat(), u"Wszedzie", u"IDDokum", {}, u"GRN", pKazdy, true, true},
    };
}

// The pattern is made by the list, to have the right class, but belongs to the caller. It must
// live as long as a TZmianyWszedzie points to it.
std::unique_ptr<TObiekt> Wzor(TListaObiektow& lista, const TRodzaj& rodzaj) {
    auto wzor = Przejmij<TObiekt>(lista.TworzElemListy());
    wzor->WpiszDane({rodzaj.ID, rodzaj.Flaga, rodzaj.Klucz}, {7, true, u"A"});
    return wzor;
}

}  // namespace

// One list goes through all the steps, so each expectation depends on those before it. The entry
// "inny" has neither flag nor identifier and must survive to the end untouched.
TEST(WpisyWszedzie, KopiaPowstajeZmieniaSieIZnika) {
    for (const TRodzaj& rodzaj : Rodzaje()) {
        SCOPED_TRACE(rodzaj.Lista.Nazwa());
        const auto lista = Przejmij<TListaObiektow>(rodzaj.Lista.Utworz());
        const auto wzor = Wzor(*lista, rodzaj);
        static_cast<TObiekt&>(lista->DodajObiekt()).WpiszDane({rodzaj.Klucz}, {u"inny"});
        int sortowan = 0;
        const auto zapisz = [&](const TZmianyWszedzie& zmiany) {
            return ZapiszZmianyWszedzie(*lista, zmiany, [&] { ++sortowan; });
        };

        // With no copy in the list, PominGdyBrak stops the addition. The next call appends one,
        // and the third finds it equal and reports nothing.
        EXPECT_FALSE(zapisz({.DoDodania = wzor.get(), .PominGdyBrak = true}));
        EXPECT_TRUE(zapisz({.DoDodania = wzor.get()}));
        EXPECT_FALSE(zapisz({.DoDodania = wzor.get()}));
        // Only the letter case of the key changes. The copy is still found, by identifier 7, and
        // the difference counts as an edit.
        wzor->WpiszDane({rodzaj.Klucz}, {u"a"});
        EXPECT_TRUE(zapisz({.DoDodania = wzor.get(), .PominGdyBrak = true}));
        ASSERT_EQ(lista->DajListeWartPola(rodzaj.Klucz, {}), u"inny,a"_s);
        EXPECT_TRUE(zapisz({.DoUsuniecia = wzor.get()}));
        EXPECT_FALSE(
            zapisz({.DoUsuniecia = lista->TworzElemListy().get()}));  // it has no identifier, like the one left
        EXPECT_EQ(lista->DajListeWartPola(rodzaj.Klucz, {}), u"inny"_s);
        // The append and the overwrite each sorted once. The skipped addition, the repeated one
        // and the two removals did not.
        EXPECT_EQ(sortowan, 2);

        zapisz({.DoDodania = wzor.get()});
        // The flag does come off, as the checks below show, but that alone is not reported as a
        // change.
        EXPECT_FALSE(zapisz({.DoZdjeciaFlag = wzor.get()}));
        // The copy was appended behind "inny", and the sorting function here only counts, so the
        // index is 1.
        const auto& wpis = static_cast<TObiekt&>(*lista->GetObiekty(1));
        EXPECT_FALSE(wpis.DajJakoVariant(rodzaj.Flaga).JakoBoolean());
        EXPECT_EQ(wpis.GetMaWartosc(wpis.NrPolaONazwie(rodzaj.Flaga)), rodzaj.FlagaZostajeFalse);
        EXPECT_FALSE(wpis.GetMaWartosc(wpis.NrPolaONazwie(rodzaj.ID)));
    }
}

TEST(WpisyWszedzie, PrzejmujaWpisPozycjiZamiastGoDublowac) {
    for (const TRodzaj& rodzaj : Rodzaje()) {
        // The three situations are an entry without the invoice mark, a marked one in a
        // supplementary declaration, and a marked one in an ordinary declaration.
        for (const TPrzejmuje potrzeba : {pReczny, pZFakturWUzup, pKazdy}) {
            SCOPED_TRACE(testing::Message() << rodzaj.Lista.Nazwa() << ' ' << potrzeba);
            const auto sad = NowySAD(u"H"_s);
            // The merge learns the kind of declaration through the list's parent, which is why the
            // list below is created with sad as its owner.
            if (potrzeba == pZFakturWUzup) sad->P1Kontekst().SetRodzajSADu(rsadUzupelniajacy);
            const auto lista = Przejmij<TListaObiektow>(rodzaj.Lista.Utworz(sad.get()));
            auto& wpis = static_cast<TObiekt&>(lista->DodajObiekt());
            wpis.WpiszDane({rodzaj.Klucz}, {u"A"});
            if (potrzeba != pReczny && !rodzaj.WgFaktur.isEmpty()) wpis.WpiszDane({rodzaj.WgFaktur}, {true});

            // Packages have pZFakturWUzup, for instance: the first two situations adopt and leave
            // one entry, while pKazdy asks for more and ends with two.
            const bool przejety = rodzaj.Przejmuje >= potrzeba;
            // Appending always reports a change. Adopting does so only where the data is taken
            // over along with the markers.
            EXPECT_EQ(
                ZapiszZmianyWszedzie(*lista, {.DoDodania = Wzor(*lista, rodzaj).get()}), !przejety || rodzaj.ZDanymi);
            EXPECT_EQ(lista->GetIleObiektow(), przejety ? 1 : 2);
            EXPECT_EQ(wpis.MaCechy({rodzaj.ID, rodzaj.Flaga}, {7, true}), przejety);
            // This has weight in the supplementary case, where the mark was set beforehand; for
            // pReczny it was never there.
            if (rodzaj.Przejmuje == pZFakturWUzup && przejety) {
                EXPECT_FALSE(wpis.DajJakoVariant(rodzaj.WgFaktur).JakoBoolean());
            }
        }
    }
}

TEST(WpisyWszedzie, InformacjaStoiObokWlasnejAlboJaZastepuje) {
    const struct {
        // Wlasna is the position's own text and Wspolna the shared one. Razem and PoUsunieciu are
        // the list after adding and after removing, with T for a set flag.
        QStringView Kod, Wlasna, Wspolna, Razem, PoUsunieciu;
    } przypadki[] = {
        {u"4PL03", u"stara", u"nowa", u"nowa T", u""},
        {u"1PL05", u"własna", {}, u"własna T", u""},  // a marker
        {u"3PL04", u"własna", u"wspólna", u"własna|wspólna T", u"własna"},
        {u"3PL04", u"ta sama", u"ta sama", u"ta sama T", u""},
    };
    for (const auto& p : przypadki) {
        SCOPED_TRACE(&p - przypadki);
        TSADListaInfoDod lista;
        lista.DodajInfoGdyBrak(p.Kod.toString(), p.Wlasna.toString());
        TSADInfoDod wspolna;
        wspolna.WpiszDane({u"KodInfo", u"Wszedzie"}, {p.Kod, true});
        // A null view means no text at all, which is different from an empty text, so the test is
        // isNull and not isEmpty.
        if (!p.Wspolna.isNull()) wspolna.SetTekstInfo(p.Wspolna.toString());
        // The second pass must find the copy left by the first, and so neither change nor double
        // it.
        for (const bool zmiana : {true, false}) {
            EXPECT_EQ(lista.ZapiszZmianyInfoDod({.DoDodania = &wspolna}), zmiana);
            EXPECT_EQ(Spis(lista, {u"TekstInfo", u"Wszedzie"}), p.Razem.toString());
        }
        // Where the own entry was adopted or replaced, it disappears with the shared one; only the
        // one that stood beside it remains.
        lista.ZapiszZmianyInfoDod({.DoUsuniecia = &wspolna});
        EXPECT_EQ(Spis(lista, {u"TekstInfo", u"Wszedzie"}), p.PoUsunieciu.toString());
    }
}

TEST(WpisyWszedzie, ZKilkuDokumentowPrzejmujeTenZTaSamaIloscia) {
    TSADListaDokumPola44 lista;
    for (const int ilosc : {5, 10})
        lista.Dodaj().WpiszDane({u"KodDokum", u"NrDokum", u"IloscDokum"}, {u"C601", u"1", ilosc});
    // A clone is flagged, so the entry in the list stays unflagged and can be adopted.
    const auto wspolny = Klonuj(*lista[0]);
    wspolny->SetWszedzie(true);
    lista.ZapiszZmianyDokWymag({.DoDodania = wspolny.get()});
    EXPECT_EQ(lista.GetIleObiektow(), 2);
    EXPECT_TRUE(lista.JestObiekt({u"IloscDokum", u"Wszedzie"}, {5, true}));
}

TEST(WpisyWszedzie, GwarancjaMaWszedzieTeSamaKwote) {
    TListaZabezpieczeniePozycjaAIS lista;
    lista.Dodaj().WpiszDane({u"GRN", u"Kwota"}, {u"24PL1", 200});
    lista.Dodaj().WpiszDane({u"GRN", u"Kwota"}, {u"24PL2", 100});
    // The number is in lower case on purpose: "24pl1" still has to match "24PL1". The amount 500
    // then replaces 200, and the other guarantee keeps its 100.
    const auto wspolne = NowyObiekt<TZabezpieczeniePozycjaAIS>({u"GRN", u"Kwota", u"Wszedzie"}, {u"24pl1", 500, true});
    EXPECT_TRUE(lista.ZapiszZmianyZabezpAIS({.DoDodania = wspolne.get()}));
    EXPECT_EQ(Spis(lista, {u"Kwota", u"Wszedzie"}), u"500 T|100"_s);
}

TEST(WpisyWszedzie, KazdaPozycjaMaWlasnaLiczbeOpakowan) {
    TSADListaOpakow wzory, lista;
    wzory.Dodaj().WpiszDane(
        {u"IDOpak", u"Wszedzie", u"RodzOpak", u"LiczbaOpak", u"ZerujLiczbeOpak"}, {1, true, u"CT", 5, true});
    wzory.Dodaj().WpiszDane({u"IDOpak", u"Wszedzie", u"RodzOpak", u"LiczbaOpak"}, {2, true, u"PX", 6});
    lista.Dodaj().WpiszDane({u"RodzOpak", u"LiczbaOpak"}, {u"PX", 2});
    // Adopts the position's own PX entry, and reports a change because its count goes from 2 to 6.
    EXPECT_TRUE(ZapiszZmianyWszedzie(lista, {.DoDodania = wzory[1]}));
    // PX is found by its identifier and is unchanged, but CT gets appended, with 0 in place of 5
    // because of ZerujLiczbeOpak. One change is enough for a true answer.
    EXPECT_TRUE(ZapiszZmianyWszedzie(lista, {.DoDodania = &wzory}));
    EXPECT_EQ(lista.DajListeWartPola(u"LiczbaOpak", {}), u"6,0"_s);

    lista[0]->SetLiczbaOpak(9);
    // The 9 entered in this position is neither a difference nor overwritten, and a later edit of
    // the marks leaves it in place too.
    EXPECT_FALSE(ZapiszZmianyWszedzie(lista, {.DoDodania = &wzory}));
    wzory[1]->SetZnakiOpak(u"bez znaków"_s);
    EXPECT_TRUE(ZapiszZmianyWszedzie(lista, {.DoDodania = &wzory}));
    EXPECT_TRUE(lista[0]->MaCechy({u"ZnakiOpak", u"LiczbaOpak"}, {u"bez znaków", 9}));
}

TEST(WpisyWszedzie, NoweIdentyfikatorySaPowyzejWczytanych) {
    TSADWagon zapisany, pierwszy, drugi;
    const int wczytany = DajNowyUnikalnyID() + 1'000'000;
    // Setting an identifier, as when reading a saved one, must lift the counter, so that new
    // numbers start at wczytany + 1.
    zapisany.SetTekstowo(TSADWagon::nrIDWagonu, QString::number(wczytany));
    // This value must not move the counter, as counting on from the largest int would overflow.
    zapisany.SetIDWagonu(std::numeric_limits<int>::max());  // a damaged one
    pierwszy.SetWszedzie(true);
    drugi.SetWszedzie(true);
    // Setting the flag a second time must keep the identifier drawn the first time.
    pierwszy.SetWszedzie(true);
    EXPECT_EQ(pierwszy.IDWagonu(), wczytany + 1);
    EXPECT_EQ(drugi.IDWagonu(), wczytany + 2);
}
