#include "base/core/format_settings.h"
#include "base/records/additional_fields.h"
#include "base/system/start_parameters.h"
#include "customs/declaration/forms/wpr1.h"
#include "customs/declaration/transport/transport.h"
#include "testing/customs/declaration_builder.h"
#include "testing/printing.h"
#include <QScopeGuard>
#include <QStringList>

TEST(WalutaSADu, KursZaJednostke) {
    const auto sad = TBudowaSADu::Import().Waluta(u"JPY"_s, 2.5, 100).Gotowy();
    EXPECT_EQ(sad->P23KursWaluty(), 2.5);
    EXPECT_EQ(sad->P23MnoznikWaluty(), 100);
    EXPECT_DOUBLE_EQ(sad->KursSADu(), 0.025);
    sad->SetP22WalutaSADu(u"PLN"_s);
    EXPECT_EQ(sad->P23MnoznikWaluty(), 0);
    double kurs = 0;
    EXPECT_TRUE(sad->DajKursSADu(kurs));
    EXPECT_EQ(kurs, 1);
    sad->SetP22WalutaSADu(u"USD"_s);
    EXPECT_FALSE(sad->DajKursSADu(kurs));
    UstawRecznaEdycjeKursow(false);
}

TEST(MasySADu, TekstMasy) {
    const auto bezPrzelacznika = qScopeGuard([] { WczytajParametry({}); });
    const struct {
        QString Typ;
        bool Zaokraglane, Netto;
        double Masa;
        QString Tekst;
    } przypadki[] = {
        {u"A"_s, false, false, 1234.5678, u"1234.568"_s},
        {u"A"_s, false, true, 1234.5678, u"1234.570"_s},  // excise goods
        {u"A"_s, true, true, 1234.5678, u"1234.570"_s},
        {u"A"_s, true, false, 1234.5, u"1235"_s},
        {u"A"_s, true, false, 0.4, u"0.400"_s},
        {u"F"_s, true, false, 2, u"2.000"_s},
        {u"A"_s, false, false, -1, u""_s},
        {u"A"_s, false, false, 123456789.5, u"123456789.500"_s},
        {u"H"_s, false, false, 123456789.5, u"123456790"_s},
    };
    for (const auto& p : przypadki) {
        WczytajParametry(p.Zaokraglane ? QStringList{u"-ZaokrMas"_s} : QStringList());
        const auto sad = TBudowaSADu(p.Typ).Kontekst({u"DoECS=1"_s}).DokumentPoprz(u"Z"_s, u"AAD"_s, {}).Gotowy();
        sad->P21TranspNaGranicy().SetRodzaj(u"7"_s);
        EXPECT_EQ(sad->DajTekstMasy(true, p.Netto, 0, p.Masa), p.Tekst);
    }
    EXPECT_EQ(NowySAD(u"A"_s)->DajTekstMasy(false, false, 0, 1234.5).trimmed(),
        u"1 234"_s + UstawieniaUzytkownika().DecimalSeparator + u"500"_s);
}

TEST(FormularzSADu, PierwszaPozycjaWPR1MaWiecejMiejsca) {
    const auto sad = NowySAD(u"A"_s, 2);
    for (int ile = 1; ile <= 10; ++ile) {
        for (TSADPozycjaSADu& pozycja : sad->Pozycje())
            pozycja.DaneWPR1().P44DodInfo().TrescDoDruku().Wartosc.Add(u"x"_s);
        EXPECT_EQ(sad->ZaDuzoWPolu44WPR1(0), ile > 9);
        EXPECT_EQ(sad->ZaDuzoWPolu44WPR1(1), ile > 5);
    }
    EXPECT_FALSE(sad->ZaDuzoWPolu44WPR1(-1));
}

TEST(FormularzSADu, TekstyPol) {
    const auto sad = TBudowaSADu::Import().DokumentPoprz(u"Y"_s, u"CLE"_s, u"17"_s).Gotowy();
    EXPECT_EQ(sad->NumerPolaSADDoDruku(0, NrPolaD), u"J"_s);
    EXPECT_EQ(sad->NumerPolaSADDoDruku(1, NrPolaD), u"94"_s);
    EXPECT_EQ(TSADUE::NumerNa6Cyfr(42), u"000042"_s);
    EXPECT_EQ(sad->DajTekstRejestru(1), u"17"_s);
    sad->PolaDodSADu().DodajPoleGdyBrak(u"SADNazwaSkrocRej"_s, pdString, 0, u"R1"_s);
    EXPECT_EQ(sad->DajTekstRejestru(1), u"R1-17"_s);
}
