#include "base/text/dates.h"
#include "customs/declaration/parties/firms.h"
#include "customs/declaration/records/reference_numbers.h"
#include "customs/messages/entry/invalidation.h"
#include "customs/messages/entry/notice.h"
#include "customs/messages/entry/notice_document.h"
#include "testing/customs/message_checks.h"

using Powiadomienie = TTestKontroli;

TEST_F(Powiadomienie, KontrolaTransportuIDokumentow) {
    Sprawdz<TPWDTransport>("<PWDTransport Rodzaj='3' Znaki='GA1/GA2' Kraj='PL'/>", {},
        {
            {u"", u""},
            {u"Rodzaj=", u"brak rodzaju transportu"},
            {u"Rodzaj=5",
                u"dla typów transportu \"5\" i \"7\" znaków...|dla typów transportu \"2\", \"5\" i \"7\" kraju..."},
            {u"Znaki=GA 1", u"nieprawidłowe znaki środka transportu - mogą się składać tylko w dużych..."},
            {u"Znaki=", u"dla typów transportu innych..."},
        });
    TPWDDokumentPoprzedni dokument;
    TStringList bledy;
    Pokazane.clear();
    Zmien(dokument, {}, u"Kod=CLE;Kategoria=Z");
    EXPECT_TRUE(dokument.DokumentPoprawny(false, false, &bledy));
    EXPECT_FALSE(dokument.DokumentPoprawny(false, false, &bledy, true));
    Zmien(dokument, {}, u"Kod=355;Nr=10PL351010P0000218;NrVizovo=X");
    EXPECT_FALSE(dokument.DokumentPoprawny(false, false, &bledy));
    EXPECT_EQ(bledy.Count(), 3);
    EXPECT_TRUE(Pokazane.isEmpty());

    bledy.Clear();
    Zmien(dokument, {}, u"Kod=CLE;Kategoria=;NrVizovo=");
    EXPECT_FALSE(dokument.DokumentPoprawny(false, false, &bledy, true));
    ASSERT_EQ(bledy.Count(), 2);
    EXPECT_TRUE(bledy[0].contains(u"brak kategorii") && bledy[1].contains(u"oczekiwana 'Y'"));
}

TEST_F(Powiadomienie, ListyDokumentow) {
    TPWDPowiadomienie tresc;
    TPWDListaDokumentPoprzedni& poprzednie = tresc.DokumentPoprzedni();
    for (const auto* nr : {u"9", u"5", u"1", u"9", u"1"})
        poprzednie.DajDokumPoprz(u"740"_s, QString::fromUtf16(nr));
    poprzednie.WpiszDokumCLE(u"C"_s, true);
    poprzednie.WpiszDokumCLE(u"C"_s, false);
    EXPECT_EQ(poprzednie.DajListeWartPola(TPWDDokumentPoprzedni::nrNr, {.Duplikaty = dupAccept}), u"C,9,5,1"_s);
    QString numer;
    EXPECT_TRUE(poprzednie.DajNrDokOKodzie(numer, u"740"_s));
    EXPECT_EQ(numer, u"1"_s);

    Zmien(tresc, u"DokumentWymagany"_s,
        u"[0].Kod=N380;[0].Nr=F;[1].Kod=9DK8;[1].Nr=0PL12A;[2].Kod=1DK1;[2].Nr=X;[3].Kod=9DK8;[3].Nr=0pl12B");
    tresc.DokumentWymagany().PrzesortujDokumenty();
    EXPECT_EQ(tresc.DokumentWymagany().DajListeWartPola(TPWDDokumentWymagany::nrNr, {}), u"0pl12B,0PL12A,X,F"_s);
    EXPECT_EQ(tresc.DokumentWymagany().JestDokumentWymagOKodzie({u"N380", u"1DK1"}).Gdzie, 2);
}

TEST_F(Powiadomienie, OsobaFizycznaMaPeselLubNIP) {
    TFirma firma;
    Zmien(firma, {}, u"EORI=NATURAL PERSON;NIP=5260250274;Miasto=Łódź;AEO=A");
    firma.SetNazwa(QString(50, u'N'));
    TPWDFirma osoba;
    osoba.KopiujDaneFirmy(firma, false);
    EXPECT_EQ(osoba.TIN(), u"5260250274"_s);
    EXPECT_EQ(osoba.Miejscowosc(), u"Łódź"_s);
    EXPECT_EQ(osoba.Nazwa().size(), 35);
    EXPECT_EQ(osoba.AEO(), QString());
    firma.SetPESEL(u"44051401359"_s);
    osoba.KopiujDaneFirmy(firma, true);
    EXPECT_EQ(osoba.TIN(), u"44051401359"_s);
}

TEST_F(Powiadomienie, NumerCelny) {
    TPowiadomUE powiadomienie;
    Zmien(powiadomienie, {}, u"DaneNCTS.MRN=M");
    EXPECT_EQ(powiadomienie.DajNumerCelny(), u"M"_s);
    Zmien(powiadomienie, {}, u"DaneCeliny.VizovoPWD=PWD/351010/000218/2010;DaneCeliny.HasloWysylki=tajne");
    EXPECT_EQ(powiadomienie.DajNumerCelny(), u"PWD/351010/000218/2010, M"_s);
    EXPECT_FALSE(powiadomienie.GetJakoString().contains(u"tajne"));
    EXPECT_TRUE(powiadomienie.DaneCeliny().DokumentPoprawny(true, false));
    powiadomienie.DaneCeliny().SetVizovoPWD(u"pwd/351010/000218/2010"_s);
    EXPECT_FALSE(powiadomienie.DaneCeliny().DokumentPoprawny(true, false));
}

TEST_F(Powiadomienie, KontrolaWnioskuOUniewaznienie) {
    const QByteArray numer = DwieCyfryRoku(DecodeDate(Now()).Rok).toLatin1() + "WOU1";
    Sprawdz<TWOU>("<WOU EmailPodmiotu='a@b.pl'><WniosekOUniewaznienie NrWlasny='" + numer
            + R"(' UniewaznianyNrVizovo='N' Powod='P'>
        <UC UCZgloszenia='PL321010'/><Zglaszajacy TIN='PL1' Nazwa='N' UlicaNumer='U' KodPocztowy='K' Miejscowosc='M' Kraj='PL'/>
        <MiejsceData Miejsce='M' Data='2024-03-05' NazwiskoImie='N'/></WniosekOUniewaznienie></WOU>)",
        u"WniosekOUniewaznienie."_s,
        {
            {u"", u""},
            {u"NrWlasny=05WOU1;Zglaszajacy.Regon=123456785",
                u"niepoprawny nr własny - powinien...|REGON zgłaszającego musi mieć 14 znaków"},
            {u"UC.UCZgloszenia=PL32101;Zglaszajacy=;MiejsceData=",
                u"brak/błąd urzędu celnego zgłoszenia|brak danych zgłaszającego|brak nazwiska i imienia|brak daty|brak "
                u"miejsca"},
        });
}
