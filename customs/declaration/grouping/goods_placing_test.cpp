#include "customs/declaration/documents/required_documents.h"
#include "customs/declaration/parties/box2_8_firms.h"
#include "testing/customs/grouping_fixture.h"

namespace {

// Everything here holds in both orders of positions.
class TUmieszczanie : public TTestGrupowania, public testing::WithParamInterface<bool> {
protected:
    TUmieszczanie() { Nowy(TBudowaSADu::Import()); }
    void Nowy(TBudowaSADu budowa) {
        Zacznij(std::move(budowa));
        Opcje().SetKolejnoscWgFaktur(GetParam());
    }
    TTowar& Taki(TStale pola = {}, TStale wartosci = {}) { return Towar(u"10000000"_s, 100, pola, wartosci); }

    // Calls the function with the numbers of a range as texts.
    static void Dla(int od, int ile, const std::function<void(const QString&)>& dodaj) {
        for (int nr = od; nr < od + ile; ++nr)
            dodaj(QString::number(nr));
    }
};
INSTANTIATE_TEST_SUITE_P(WgFaktur, TUmieszczanie, testing::Bool());

TEST_P(TUmieszczanie, KazdaCzescKluczaRozdzielaTowary) {
    for (const int pole : {TTowar::nrKodCNTow, TTowar::nrKodTaricTow, TTowar::nrKodDodUE2, TTowar::nrKodDodPL3,
             TTowar::nrKrajPochTow, TTowar::nrPreferTow, TTowar::nrWyroznikTow}) {
        Nowy(TBudowaSADu::Import());
        for (const QStringView wartosc : {u"20", u"10", u"20"})
            Taki({pole}, {wartosc});
        EXPECT_EQ(Pogrupuj(), GetParam() ? u"0 1 0" : u"1 0 1") << pole;
    }
}

TEST_P(TUmieszczanie, EksportPomijaTaricAleNieKodNiebezpieczny) {
    Nowy(std::move(TBudowaSADu::Eksport().Kontekst({u"DoECS=1"_s})));
    Taki({TTowar::nrKodTaricTow}, {u"10"});
    Taki({TTowar::nrKodTaricTow}, {u"90"});
    Taki({TTowar::nrTowNiebezp}, {u"1203"});
    EXPECT_EQ(Pogrupuj(), u"0 0 1");
    EXPECT_EQ(Pozycja(0).P33KodTowaru().KodTaric(), u"");
    EXPECT_EQ(Pozycja(1).GetTekstowoWgSciezki(u"BezpieczTow.UNDG"), u"1203");
}

TEST_P(TUmieszczanie, KodyDodatkoweSaZbiorem) {
    Taki();
    Taki({TTowar::nrKodDodUE1, TTowar::nrKodDodUE2}, {u"B", u"A"});
    Taki({TTowar::nrKodDodUE1, TTowar::nrKodDodUE3}, {u"a", u"B"});
    EXPECT_EQ(Pogrupuj(), u"0 1 1");
    EXPECT_EQ(SAD->WyznaczPozycjeTowaru(Taki({TTowar::nrKodDodUE1}, {u"A"})), GetParam() ? 2 : 1);
}

TEST_P(TUmieszczanie, CoSieNieMiesciDostajeKolejnyWyroznik) {
    Opcje().SetMaxTowWPozycji(2);
    Taki();
    Taki({TTowar::nrJestSamochodem}, {true});
    Taki({TTowar::nrJestSamochodem}, {true});
    Dla(0, 3, [&](const QString&) { Taki(); });
    EXPECT_EQ(Pogrupuj(), u"0 1 2 0 3 3");
    EXPECT_EQ(TekstListy(SAD->Pozycje(), {TPoz::nrWyrSAD}), u" 1 2 3");
    EXPECT_TRUE(Pozycja(1).P31ZnakiINumery().TowarJestSamoch());
}

TEST_P(TUmieszczanie, ZaDlugiOpisZaczynaNowaPozycje) {
    const int polowa = SAD->Kontekst().MaxDlOpisuTow() / 2;
    for (const char16_t litera : {u'a', u'b', u'a'})
        Taki({TTowar::nrNazwaPolska}, {QString(polowa + 1, litera)});
    EXPECT_EQ(Pogrupuj(), u"0 1 0");
}

TEST_P(TUmieszczanie, PozycjaMiesci99Dokumentow) {
    struct TPrzypadek {
        QStringView Kod;
        int Od, Ile;
        QStringView Miejsca;
    };
    // The first good brings its invoice and the numbers 0 to 49.
    for (const TPrzypadek& p : {TPrzypadek{u"N851", 50, 48, u"0 0"}, {u"N851", 50, 49, u"0 1"},
             {u"N851", 0, 98, u"0 0"}, {u"Y900", 50, 70, u"0 0"}}) {
        Nowy(TBudowaSADu::Import());
        Opcje().PominWPolu44().Wartosc.Add(u"Y900"_s);
        TTowar &pierwszy = Taki(), &drugi = Taki();
        Dla(0, 50, [&](const QString& nr) { pierwszy.DokumTow().DajDokument(u"N851"_s, nr); });
        Dla(p.Od, p.Ile, [&](const QString& nr) { drugi.DokumTow().DajDokument(p.Kod.toString(), nr); });
        EXPECT_EQ(Pogrupuj(), p.Miejsca) << p.Od << '+' << p.Ile;
        EXPECT_LE(Pozycja(0).IleDokWymag(), 99);
    }
}

TEST_P(TUmieszczanie, BrakujaceDokumentyMajaWlasnyLimitTylkoWNiekompletnym) {
    for (const auto& [dekl2, miejsca] : {std::pair(u"Dekl2=B"_s, u"0 0"), {u"Dekl2=A"_s, u"0 1"}}) {
        Nowy(std::move(TBudowaSADu::Eksport().Kontekst({u"DoECS=1"_s, dekl2})));
        TTowar &pierwszy = Taki(), &drugi = Taki();
        Dla(0, 90, [&](const QString& nr) { pierwszy.DokumTow().DajDokument(u"N851"_s, nr); });
        Dla(0, 50, [&](const QString& nr) { drugi.DokumTow().DajDokument(u"N853"_s, nr)->SetBrakujacy(true); });
        EXPECT_EQ(Pogrupuj(), miejsca);
    }
}

TEST_P(TUmieszczanie, RecepturaRozdzielaTylkoZWPR1) {
    for (const auto& [kontekst, miejsca] : {std::pair(u"JestWPR1=1"_s, u"0 1 0"), {u"JestWPR1=0"_s, u"0 0 0"}}) {
        Nowy(std::move(TBudowaSADu::Eksport().Kontekst({kontekst})));
        for (const QStringView receptura : {u"A", u"B", u"A"})
            Taki({TTowar::nrKodReceptury}, {receptura});
        EXPECT_EQ(Pogrupuj(), miejsca);
    }
}

TEST_P(TUmieszczanie, PozycjaMiesci99Informacji) {
    for (const int ile : {49, 50}) {
        Nowy(TBudowaSADu::Import());
        TTowar &pierwszy = Taki(), &drugi = Taki();
        Dla(0, 50, [&](const QString& kod) { pierwszy.InfoDodTow().DodajInfoGdyBrak(kod); });
        Dla(40, 10 + ile, [&](const QString& kod) { drugi.InfoDodTow().DodajInfoGdyBrak(kod); });
        EXPECT_EQ(Pogrupuj(), ile == 49 ? u"0 0" : u"0 1");
    }
}

TEST_P(TUmieszczanie, EksportITranzytMieszcza9DokumentowPoprzednich) {
    for (const auto& [kontekst, wPierwszej] :
        {std::pair(u"DoECS=0"_s, 10), {u"RodzajSADu=0"_s, 9}, {u"RodzajSADu=1"_s, 8}, {u"TypSADu=F"_s, 9}}) {
        Nowy(std::move(TBudowaSADu::Eksport().Kontekst({u"DoECS=1"_s, kontekst})));
        Dla(0, 10, [&](const QString& nr) { Taki().DokumPoprz().DajDokument(u"Z"_s, u"MRN"_s, nr); });
        Taki().DokumPoprz().DajDokument(u"Z"_s, u"MRN"_s, u"0"_s);  // which is there already
        Pogrupuj();
        EXPECT_EQ(Pozycja(0).TowaryPozycji().GetIleObiektow(), wPierwszej + 1) << qPrintable(kontekst);
    }
}

TEST_P(TUmieszczanie, TranzytLiczyDokumentyWPT) {
    Nowy(TBudowaSADu(u"F"_s));
    for (const auto& [od, ile] : {std::pair(0, 50), {50, 48}, {98, 1}}) {
        TTowar& towar = Taki();
        Dla(od, ile, [&](const QString& nr) { towar.DokumTowWPT().DajDokumWPT(u"730"_s, nr); });
    }
    EXPECT_EQ(Pogrupuj(), u"0 0 1");
    EXPECT_EQ(DokumWymagWPTPozycji(Pozycja(0)).GetIleObiektow(), 99);
}

TEST_P(TUmieszczanie, InnePozwolenieAlboNumerVATRozdziela) {
    for (const QString& numer : {u"1"_s, u"2"_s, u"1"_s})
        Taki().DokumTow().DajDokument(u"C601"_s, numer);
    EXPECT_EQ(Pogrupuj(), u"0 1 0");

    Nowy(TBudowaSADu::Import());
    for (const QString& numer : {u"IM1"_s, u"IM2"_s, u"IM1"_s})
        Taki().OdniesPodatTow().DajOdniesienie(numer, u"FR5"_s);
    Taki();
    EXPECT_EQ(Pogrupuj(), u"0 1 0 2");
    Opcje().OpcjeSter().SetLaczOdniesPodat(true);
    EXPECT_EQ(Pogrupuj(), u"0 0 0 0");
    EXPECT_EQ(Pozycja(0).GetTekstowoWgSciezki(u"DaneAIS.OdniesieniaPodatkowe[1].NumerVAT"), u"IM2");
}

TEST_P(TUmieszczanie, JednostkiPorownujeSieWgPozwolenia) {
    const TJednostkiTestowe jednostki;
    Opcje().OpcjeSter().SetNieLaczRoznychJm(true);
    const auto umiesc = [&](int pole, QStringView jednostka) {
        TTowar& towar = Taki({pole}, {jednostka});
        const int nr = SAD->WyznaczPozycjeTowaru(towar);
        Pozycja(nr).TowaryPozycji().DodajObiekt(towar);
        return nr;
    };
    EXPECT_EQ(umiesc(TTowar::nrJednMiary, u"szt."), 0);
    EXPECT_EQ(umiesc(TTowar::nrJednMiary, u"tuzin"), 0);
    EXPECT_EQ(umiesc(TTowar::nrJednMiary, u"t"), 1);
    EXPECT_EQ(umiesc(TTowar::nrJednWgPozw, u"KGM"), 1);
    EXPECT_EQ(umiesc(TTowar::nrJednMiary, u""), 2);
}

TEST(PolaKontrahentow, ZalezaOdTypu) {
    struct TPrzypadek {
        QString Typ, Kraj;
        int DlaFaktur, Kontrahenta;
    };
    for (const TPrzypadek& p : {TPrzypadek{u"A"_s, u"PL"_s, 8, 2}, {u"F"_s, u"PL"_s, 8, 8}, {u"F"_s, u"DE"_s, 8, 2},
             {u"G"_s, {}, 8, 2}, {u"H"_s, {}, 2, 8}, {u"J"_s, {}, 0, 8}, {u"K"_s, {}, 2, 8}}) {
        const auto sad = NowySAD(p.Typ);
        sad->SetP17aKodKrajuPrzeznacz(p.Kraj);
        EXPECT_EQ(LubPusty(sad->PoleSADuDlaKontrahZFakt()).NrPolaSAD(), p.DlaFaktur) << qPrintable(p.Typ);
        EXPECT_EQ(sad->NrPolaKontrahentaSAD(), p.Kontrahenta) << qPrintable(p.Typ);
    }
}

}  // namespace
