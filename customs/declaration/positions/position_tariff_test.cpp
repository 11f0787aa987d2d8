#include "base/system/start_parameters.h"
#include "customs/declaration/corrections/corrections.h"
#include "customs/declaration/positions/position_details.h"
#include "customs/declaration/positions/position_reading.h"
#include "testing/customs/declaration_builder.h"
#include "testing/customs/host_services.h"
#include "testing/printing.h"
#include <QScopeGuard>

TEST(TaryfaPozycji, PodstawaIJejKurs) {
    const TKursyTestowe kursy;
    TTaryfaTestowa taryfa;
    taryfa.KursyDoPLN = {{u"EUC"_s, 9}, {u"USD"_s, 4}};
    taryfa.Towary[u"1"_s].Podstawy = {{0, {10, u"USD"_s}}, {1, {20, u"EUC"_s, true}}};
    taryfa.Towary[u"2"_s].Podstawy = {{0, {30, u"USD"_s}}};
    const auto sad =
        TBudowaSADu::Import().Kurs(u"EUR"_s, 4.25).Pozycja({.KodCN = u"1"_s}).Pozycja({.KodCN = u"2"_s}).Gotowy();
    const auto podstawa = [&](int nr) {
        sad->Pozycje()[nr]->WyznaczTypPodstawyZTaryfy(taryfa);
        const TSADTypPodstawy& p = sad->Pozycje()[nr]->PodstawaObliczen();
        return std::tuple<int, double, double, bool>(
            p.TypPodstawyObl(), p.KwotaZa100kg(), p.KursWaluty(), p.Przeterminowana());
    };
    EXPECT_EQ(podstawa(0), std::tuple(2, 20., 4.25, true));
    EXPECT_EQ(podstawa(1), std::tuple(1, 30., 4., false));
    sad->P22KursyWalut().ZerujDane();
    EXPECT_EQ(podstawa(0), std::tuple(2, 20., 0., true));
}

TEST(TaryfaPozycji, KodTranzytuSprawdzaSieWZgloszonejDlugosci) {
    TTaryfaTestowa taryfa;
    taryfa.Towary[u"847130"_s] = {};
    const auto sad = TBudowaSADu(u"F"_s).Pozycja({.KodCN = u"84713000"_s}).Gotowy();
    EXPECT_TRUE(sad->ZaMiesBedaKodyNieaktualne());
    sad->P1Kontekst().SetSADFDomyslOgranCN(1);
    EXPECT_FALSE(sad->ZaMiesBedaKodyNieaktualne());
    sad->Pozycje()[0]->P33KodTowaru().SetDrukujOgraniczCN(2);
    EXPECT_TRUE(sad->ZaMiesBedaKodyNieaktualne());
    sad->Pozycje()[0]->P33KodTowaru().SetDrukujOgraniczCN(3);
    EXPECT_THROW(sad->ZaMiesBedaKodyNieaktualne(), QVException);
}

TEST(TaryfaPozycji, SrodekTaryfyWymagaDokladnejMasy) {
    WczytajParametry({u"-ZaokrMas"_s});
    const auto bezPrzelacznika = qScopeGuard([] { WczytajParametry({}); });
    const auto sad = TBudowaSADu::Import().Pozycja({.KodCN = u"1"_s}).Pozycja({.KodCN = u"2"_s}).Gotowy();
    EXPECT_FALSE(sad->CzyMasaDokladna());
    {
        TTaryfaTestowa taryfa;
        taryfa.Towary = {{u"1"_s, {}}, {u"2"_s, {.TypySrodkow = {u"483"_s}}}};
        EXPECT_TRUE(sad->CzyMasaDokladna());
    }
    EXPECT_TRUE(sad->CzyMasaDokladna());  // the positions remember
}

TEST(DokumentyZKorekt, TylkoFakturyTransportoweZKodem) {
    TSADUE sad;
    TSADListaKorekt korekty;
    korekty.Dodaj();
    for (const QString& kod : {u"N730"_s, QString(), u"N380"_s}) {
        TSADFakturaTransp& faktura = sad.FakturyTransp().Dodaj();
        faktura.WpiszDane({u"NrFaktury", u"KodDokWym"}, {u"T1", kod});
        TSADRozbicie& rozbicie = sad.KorektyZbiorcze().Dodaj();
        rozbicie.SetFakturaTransp(&faktura);
        korekty.Dodaj().SetKorektaZbiorcza(&rozbicie);
    }
    TSADListaDokumPola44 dokumenty;
    dokumenty.DajDokument(u"N730"_s, u"T1"_s)->SetWszedzie(true);
    TStringList pomijane;
    pomijane.Add(u"N380"_s);
    DodajDokumPola44ZKorekt(dokumenty, korekty, true, &pomijane);
    ASSERT_EQ(dokumenty.GetIleObiektow(), 1);
    EXPECT_TRUE(dokumenty[0]->WgFaktur());
    EXPECT_FALSE(dokumenty[0]->Wszedzie());
}
