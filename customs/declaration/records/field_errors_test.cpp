/*
 * Exercises the error lists of a declaration. Errors are added by position, code, field and type,
 * then looked up by those keys, printed or copied to another list. The expected strings pin down
 * order and marks as well as wording. Steps within a test build on one another, since later checks
 * count and print what earlier calls left behind.
 */
#include "customs/declaration/records/errors_and_places.h"
#include "testing/printing.h"

TEST(Bledy, StojaWgPolaKoduITypuBezPowtorzen) {
    TListaBledowPozDokum bledy;
    TBladPola& pierwszy = bledy.DodajBlad(2, 5, 44, 1);
    bledy.DodajBlad(2, 9, 8, 2, u"w pozycji 12 brak"_s);
    bledy.DodajBlad(2, 5, 44, 1, u"drugi"_s);
    bledy.DodajBlad(-1, 0, 0, 4, u"zestaw"_s);
    // With dubBezDuplikatow the existing entry comes back instead of a new one, while
    // dubDuplikatyOk adds a second "drugi" beside the one already there.
    EXPECT_EQ(&bledy.DodajBlad(2, 5, 44, 1, {}, nullptr, {}, dubBezDuplikatow), &pierwszy);
    EXPECT_NE(&bledy.DodajBlad(2, 5, 44, 1, u"drugi"_s, nullptr, {}, dubDuplikatyOk), &pierwszy);
    EXPECT_EQ(bledy.OpisTekstowy(), u"- zestaw\r- w pozycji 12 brak\r- Nieznany błąd o kodzie 5\r- drugi\r- drugi\r"_s);
    EXPECT_NE(&bledy.DodajBlad(2, 5, 44, 1, {}, &bledy), &pierwszy);

    EXPECT_EQ(std::pair(bledy.IleBledow(), bledy.IleBledow(6)), std::pair(6, 2));
    // The 12 in "w pozycji 12 brak" comes back as 11, so the result counts from zero; an error
    // without such a text gives nullopt.
    EXPECT_EQ(bledy.SaBledy(2)->DajNumerPozycji(), 11);
    EXPECT_EQ(pierwszy.DajNumerPozycji(), std::nullopt);
    EXPECT_EQ(bledy.JestBlad(5, 44), &pierwszy);
    EXPECT_TRUE(bledy.JestBladPoz(2, 9, KazdyTypBledu, 8) && bledy.JestBladOTypie(0, 4));
    EXPECT_FALSE(bledy.JestBlad(9, 8) || bledy.JestBladPoz(1, 9, 2, 8) || bledy.SaBledy(8));
}

TEST(Bledy, RaportOznaczaBledyIPomijaPusteGrupy) {
    TListaBledowPozycji bledy;
    EXPECT_EQ(bledy.OpisTekstowyNagl(7), u"SAD 7"_s);
    // Type 2 prints without "!" and after the error, though it was added first. The blank text at
    // position 0 leaves no group behind.
    bledy.Dodaj(3, 1, dubDefault, {}, nullptr, u"uwaga"_s, 2);
    bledy.Dodaj(3, bsIdentNadOdb);
    bledy.DodajFmt(-1, bsZaDuzaKwotaCAL, {}, nullptr, {u"EUR"}, 2);
    bledy.Dodaj(0, 1, dubDefault, {}, nullptr, u" "_s, 2);
    EXPECT_EQ(bledy.OpisTekstowyNagl(7),
        u"SAD 7\r   Zestaw 1\r      dla waluty EUR przekroczona dostępna kwota zabezpieczenia\r"
        u"\r   Pozycja 3\r      ! nadawca jest odbiorcą\r      uwaga"_s);
    EXPECT_EQ(bledy.OpisTekstowyOpc(true, false), u"   Pozycja 3\r      ! nadawca jest odbiorcą"_s);
    EXPECT_TRUE(bledy.OpisTekstowyOpc(false, true).endsWith(u"      uwaga\r      nadawca jest odbiorcą"));
}

TEST(Bledy, ZSADuUzupelniajacegoDajaSieDalejWyszukac) {
    TListaBledowPozycji zrodlo, bledy;
    zrodlo.DodajBlad(0, 1, 2, 1, u"a"_s);
    zrodlo.DodajBlad(0, 1, 8, 1, u"b"_s);
    zrodlo.DodajBlad(4, 1, 44, 1, u"c"_s);
    bledy.DodajBledySADUzup(zrodlo);
    bledy.DodajBledySADUzup(zrodlo);
    // Copying twice leaves one set: a, b and c appear once after the heading, and c keeps its old
    // position 4 in its text.
    EXPECT_TRUE(bledy.OpisTekstowy().endsWith(u"8\r      ! b\r      ! a\r      !  (poz. 4) c"))
        << QStringView(bledy.OpisTekstowy());
    for (const int pole : {2, 8, 44})
        EXPECT_TRUE(bledy.JestBladPoz(-32768, 678, 1, pole)) << pole;
}

TEST(Bledy, KodyPodrozujaPoNazwie) {
    TListaBledowPozycji bledy;
    bledy.Dodaj(0, 20).SetNazKoduBledu(u"bsIdentNadOdb"_s);
    TBladPola& obcy = bledy.Dodaj(0, 30);
    obcy.SetNazKoduBledu(u"bsZNowszejWersji"_s);
    // A known name replaces code 20 with its own and is then cleared; an unknown name stays,
    // together with its code 30.
    bledy.WpiszKodyWgNazw(true);
    ASSERT_TRUE(bledy.JestBlad(bsIdentNadOdb, 0));
    EXPECT_EQ(bledy.JestBlad(30, 0), &obcy);
    EXPECT_EQ(bledy[0]->Bledy().DajListeWartPola(TBladPola::nrNazKoduBledu, {}), u"bsZNowszejWersji"_s);
    bledy.WpiszNazwyKodow();
    EXPECT_EQ(bledy[0]->Bledy().DajListeWartPola(TBladPola::nrNazKoduBledu, {}), u"bsZNowszejWersji,bsIdentNadOdb"_s);
}
