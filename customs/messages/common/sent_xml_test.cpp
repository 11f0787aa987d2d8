// Every message that is sent, against a document written by hand as the customs systems expect it.
#include "customs/messages/entry/goods_arrival.h"
#include "customs/messages/entry/invalidation.h"
#include "customs/messages/entry/notice.h"
#include "customs/messages/entry/short_declaration.h"
#include "customs/messages/entry/summary.h"
#include "customs/messages/export/exit_arrival.h"
#include "customs/messages/transit/arrival.h"
#include "customs/messages/transit/cancellation.h"
#include "customs/messages/transit/enquiry.h"
#include "customs/messages/transit/unloading.h"
#include "customs/messages/xml/dom.h"
#include "testing/customs/message_checks.h"
#include <QXmlStreamReader>

#define ADRES \
    " Nazwa='&quot;Łoś&quot; &amp; Syn &lt;ŃĘ&gt;' UlicaNumer='d&apos;Arc 1/2' KodPocztowy='81-001'" \
    " Miejscowosc='Łódź'"
#define FIRMA ADRES " Kraj='PL' TIN='PL526025027400000'"
#define OSOBA_ICS \
    " Miejscowosc='Köln' KodPocztowy='50667' Kraj='DE' UlicaNumer='Große Straße 7' Nazwa='Müller &amp; Co' TIN='DE1'"
#define NCTS2(KOD, NUMER, KANAL) \
    " xmlns='/schematy/NCTS2/" KOD "/2013/10/' xmlns:typy='/schematy/NCTS2/TYPY/2013/10/'>" \
    "<Naglowek NrWlasny='" NUMER "' DataUtworzenia='2024-03-05T10:15:30' MRN='24PL32101012345678'>" \
    "<typy:KanalZwrotny>" KANAL "</typy:KanalZwrotny></Naglowek>"

namespace {

constexpr char IE007[] = "<IE007" NCTS2("IE007", "24IE0070000001", "<typy:Seap SeapId='S1'/>") R"(
<ZawiadomienieOPrzybyciu><Rodzaj ProceduraUproszczona='1' NrPozwolenia='PLACE320000190001'/>
  <UC UCPrzedstawienia='PL321010'><Lokalizacja MiejsceWskazaneWPozwoleniu='PL321010M1' OpisLokalizacji='rampa'/></UC>
  <PrzedstawiajacyOdbiorca)" FIRMA R"(><typy:Przedstawiciel TIN='PL2'/></PrzedstawiajacyOdbiorca>
  <Zdarzenie PozId='1' Miejsce='Świecko' Kraj='PL' WSystemie='0'>
    <Przeladunek DataAdnotacji='2024-03-04' WladzeAdnotacji='Policja' MiejsceAdnotacji='Słubice' KrajAdnotacji='PL'>
      <Transport Znaki='GA1/GA2' Kraj='PL'/><Kontener PozId='1' Nr='CSQU3054383'/></Przeladunek>
    <ZamknieciaCelne Ilosc='2'><typy:Zamkniecie PozId='1' Nr='Z1'/><typy:Zamkniecie PozId='2' Nr='Z2'/></ZamknieciaCelne>
  </Zdarzenie>
  <Zdarzenie PozId='2' Miejsce='A1' Kraj='PL'><InneZdarzenie InneZdarzenie='1' Opis='zerwana plomba'/></Zdarzenie>
  <MiejsceData Miejsce='Gdynia' Data='2024-03-05'/></ZawiadomienieOPrzybyciu></IE007>)";

constexpr char IE044[] = "<IE044" NCTS2("IE044", "24IE0440000001", "<typy:Email Email='a@b.pl'/>") R"(
<UwagiRozladunkowe LiczbaPozycji='9' LiczbaOpakowan='120' MasaBrutto='18250.125' TIRStrona='04' TIRRozladunek='D1'>
  <UwagiDoRozladunku RozladunekZakonczony='1' DataRozladunku='2024-03-05' Zgodnosc='0' StanZamkniecPrawidlowy='1' Uwagi='ubytek'/>
  <ZamknieciaCelne Ilosc='0'><Zamkniecie PozId='1' Nr='Z1'/></ZamknieciaCelne><UC UCPrzedstawienia='PL321010'/>
  <UpowaznionyOdbiorca)" FIRMA R"(><typy:Przedstawiciel TIN='PL2'/></UpowaznionyOdbiorca>
  <Transport Znaki='GA1' Kraj='PL'/>
  <Towar PozId='7' OpisTowaru='Чай, 20 €' KodTowarowy='09021000' MasaBrutto='0.001' MasaNetto='0'>
    <TowarWrazliwy PozId='1' Kod='1' Ilosc='2.5'/><Opakowanie PozId='1' Rodzaj='CT' Znaki='1-5' LiczbaOpakowan='5'/>
    <Kontener PozId='1' Nr='CSQU3054383'/><DokumentWymaganyWPT PozId='1' Kod='380' Nr='F/1' Uwagi='kopia'/>
    <WK PozId='1' Kod='DI'/></Towar>
  <Towar PozId='9'><WK PozId='1' Kod='DI'/></Towar>
  <WK PozId='1' Kod='DI' Wskaznik='35' PoprawionaWartosc='18200.5'/></UwagiRozladunkowe></IE044>)";

constexpr char IE141[] = "<IE141" NCTS2("IE141", "24IE141001", "<typy:Epuap PodmiotId='P' SkrytkaId='S'/>") R"(
<PoszukiwanieTranzytu><GlownyZobowiazany)" FIRMA R"( TIRholder='0'><typy:Przedstawiciel TIN='PL2'/></GlownyZobowiazany>
  <UC UCPoszukiwania='PL321010' UCOkazania='DE004851'/><RzeczywistyOdbiorca)" FIRMA R"(/>
  <Poszukiwanie DataDostarczeniaTC11='2024-02-29' Informacja='wiersz&#10;drugi' CzyInformacjaNaPapierze='1'/>
</PoszukiwanieTranzytu></IE141>)";

constexpr char IE014[] =
    "<IE014" NCTS2("IE014", "24IE0140000001", "<typy:WebService Url='https://a.test/?b=1&amp;c'/>") R"(
<WniosekOUniewaznienie DataWniosku='2024-03-05' Powod='pomyłka'><UC UCZgloszenia='PL321010'/>
  <GlownyZobowiazany)" FIRMA R"( TIRholder='1'><typy:Przedstawiciel TIN='PL2'/></GlownyZobowiazany>
</WniosekOUniewaznienie></IE014>)";

constexpr char DawnyIE07[] = R"(<IE07 xmlns='/Vizovo/CLN-XML/xsd/IE07w2r0.xsd' EmailPodmiotu='a@b.pl'>
<ZawiadomienieOPrzybyciu NrWlasny='24IE0700000001' MRN='24PL32101012345678'>
  <PrzedstawiajacyOdbiorca)" FIRMA R"(><Przedstawiciel TIN='PL2'/></PrzedstawiajacyOdbiorca>
  <Zdarzenie PozId='1' Kraj='PL'><ZamknieciaCelne Ilosc='1'><Zamkniecie PozId='1' Nr='Z1'/></ZamknieciaCelne></Zdarzenie>
</ZawiadomienieOPrzybyciu></IE07>)";

constexpr char DawnyIE44[] = R"(<IE44 xmlns='/Vizovo/CLN-XML/xsd/IE44w2r0.xsd' EmailPodmiotu='a@b.pl'>
<UwagiRozladunkowe NrWlasny='24IE0440000001' MRN='24PL32101012345678'>
  <UpowaznionyOdbiorca)" FIRMA R"(><Przedstawiciel TIN='PL2'/></UpowaznionyOdbiorca></UwagiRozladunkowe></IE44>)";

constexpr char DawnyIE141[] = R"(<IE141 xmlns='/Vizovo/CLN-XML/xsd/IE141w2r0.xsd' EmailPodmiotu='a@b.pl'>
<PoszukiwanieTranzytu NrWlasny='24IE141001' MRN='24PL32101012345678'>
  <GlownyZobowiazany)" FIRMA R"(><Przedstawiciel TIN='PL2'/></GlownyZobowiazany></PoszukiwanieTranzytu></IE141>)";

constexpr char DawnyIE14[] = R"(<IE014 xmlns='/Vizovo/CLN-XML/xsd/IE14w2r0.xsd' EmailPodmiotu='a@b.pl'>
<WniosekOUniewaznienie NrWlasny='24IE1400000001' MRN='24PL32101012345678' DataWniosku='2024-03-05' Powod='pomyłka'>
  <GlownyZobowiazany)" FIRMA R"(><Przedstawiciel TIN='PL2'/></GlownyZobowiazany></WniosekOUniewaznienie></IE014>)";

constexpr char IE507[] =
    R"(<IE507 xmlns='urn:ie507' NrWlasny='24IE507000000000000001' EmailPodmiotu='a@b.pl' PlacowkaPodmiotu='01'>
<ZawiadomienieOPrzybyciu MRN='24PL321010E0000218' DeklaracjaECS='0' ZgloszenieECS='0' UCWyprowadzenia='PL321010' Skladowanie='1' Tranzyt='1'>
  <Przedstawiajacy TIN='PL1')" ADRES R"( Kraj='PL' EORI='PL526025027400000'/>
  <Lokalizacja UC='PL321010' Opis='rampa'/><MiejsceSkladowania Miejsce='PL321010M1'/>
  <Towar PozId='1' Nr='3' KodTowarowy='84713000' OpisTowaru='Żelazka' MasaBrutto='10.50'>
    <Opakowanie PozId='1' Rodzaj='CT' LiczbaOpakowan='0'/><Opakowanie PozId='2' Rodzaj='NE' LiczbaSztuk='4'/></Towar>
  <MiejsceData Miejsce='Gdynia' Data='2024-03-05T23:59:59'/><InformacjaDodatkowa PozId='1' Kod='3PL21' Tekst='T1'/>
</ZawiadomienieOPrzybyciu></IE507>)";

constexpr char IE315[] =
    R"(<IE315 EmailPodmiotu='a@b.pl' PlacowkaPodmiotu='01' NrWlasny='24PDS00001100000002LKF' xmlns='urn:ie315'>
<DeklaracjaPrzywozowa UCWprowadzenia='PL321010' PrzedstawienieTowaru='1' LiczbaPozycji='1' LiczbaOpakowan='2' CRN='提单-1'
    MiejsceWyladunku='PLGdańsk' MasaBrutto='12345678.901' MiejsceZaladunku='CNSzanghaj' DataPrzybycia='2024-03-05T10:00:00'>
  <Nadawca)" OSOBA_ICS "/><Odbiorca" OSOBA_ICS R"(/><Skladajacy TIN='PL2'/><OsobaKontaktowa TIN='PL3'/>
  <PrzedstawicielPodmiotu TIN='PL4'/><PodmiotWprowadzajacy TIN='PL5'/><TransportNaGranicy Znaki='9321483' Rodzaj='1'/>
  <Trasa PozId='1' Kraj='CN'/><Trasa PozId='2' Kraj='PL'/>
  <Towar PozId='1' Nr='1' MasaBrutto='12345678.901' TowarNiebezpieczny='3481' OpisTowaru='Części' KodTowarowy='8471'>
    <Odbiorca TIN='PL6'/><TransportNaGranicy PozId='1' Znaki='GA1' Kraj='PL'/><Kontener PozId='1' Nr='CSQU3054383'/>
    <Opakowanie PozId='1' LiczbaOpakowan='2' Rodzaj='CT' Znaki='1-2'/><DokumentWymagany PozId='1' Nr='B/1' Kod='N705'/>
    <InformacjaDodatkowa PozId='1' Kod='10600'/></Towar>
  <KolejnyUrzadWprowadzenia PozId='1' UC='DE004851'/><Zamkniecie PozId='1' Nr='Ж1'/>
  <MiejsceData Miejsce='Gdynia' Data='2024-03-04T09:00:00'/></DeklaracjaPrzywozowa></IE315>)";

constexpr char IE347[] =
    R"(<IE347 PlacowkaPodmiotu='01' NrWlasny='24IE347000011000002LKF' EmailPodmiotu='a@b.pl' xmlns='urn:ie347'>
<ZawiadomienieOPrzybyciu UCFWprowadzenia='PL321010' LiczbaPozycji='2' MasaBrutto='1500.5' DataPrzybycia='2024-03-05T10:00:00'
    DataPrzedstawienia='2024-03-05T11:00:00'>
  <PodmiotWprowadzajacy)" OSOBA_ICS R"(/><Przewoznik TIN='PL2'/><TransportNaGranicy Rodzaj='4' Znaki='LOT1234'/>
  <PrzedstawienieTowaru PozId='1' Nr='1'><DokumentPrzewozowy Kod='N740' Nr='080-1234'/>
    <DaneCelne PozId='1' MRN='24PL321010I0000218' KodKrajuDeklaracji='PL'>
      <Szczegoly PozId='1' NrTowar='4' Wprowadzenie='0'/><Szczegoly PozId='2' NrTowar='6' Wprowadzenie='2'/></DaneCelne>
  </PrzedstawienieTowaru></ZawiadomienieOPrzybyciu></IE347>)";

constexpr char PWD[] = R"(<PWD xmlns='urn:pwd' EmailPodmiotu='a@b.pl'>
<Powiadomienie NrWlasny='24PWD000000001' Procedura='40' LiczbaOpakowan='3' MasaBrutto='10.25' WartoscStatystyczna='250000'>
  <Rodzaj Typ='P' Zbiorcze='0'/><UC UCPowiadomienia='PL321010'><Lokalizacja Miejsce='PL321010M1'/></UC>
  <Upowazniony)" FIRMA " Regon='12345678512347'/><Odbiorca" FIRMA
                       R"(/><Tranzyt Rodzaj='T1' TerminDostarczenia='2024-03-08'/>
  <Transport PozId='1' Rodzaj='3' Znaki='GA1' Kraj='PL'/>
  <Towar PozId='1' KrajWysylki='CN' OpisTowaru='Żelazka' MasaNetto='9.5' DataRejestru='2024-03-05'>
    <Kontener PozId='1' Nr='CSQU3054383'/><DokumentPoprzedni PozId='1' Kod='CLE' Kategoria='Y' Nr='20240305-1'/>
    <DokumentWymagany PozId='1' Kod='N380' Nr='F/1'/><InformacjaDodatkowa PozId='1' Kod='4PL03' Tekst='T'/></Towar>
  <ZamknieciaCelne Ilosc='1' Zdejmujacy='Jan Bąk'><Zamkniecie PozId='1' Nr='Z1'/></ZamknieciaCelne>
  <MiejsceData Miejsce='Gdynia' Data='2024-03-05' NazwiskoImie='Bąk Jan' Telefon='581234567'/></Powiadomienie>
<Sprostowanie NrVizovo='PWD/351010/000218/2024' Nr='1' Data='2024-03-06'/></PWD>)";

constexpr char DS[] = R"(<DS xmlns='urn:ds' EmailPodmiotu='a@b.pl'>
<DeklaracjaSkrocona NrWlasny='24DS1000112LKF' LiczbaOpakowan='3' MasaBrutto='10.125' OpisTowaru='Żelazka' MasaNetto='9'
    Opakowanie='karton' Uwagi='ostrożnie'>
  <UC UCDeklaracji='PL321010'><Lokalizacja Miejsce='PL321010M1' Opis='rampa'/></UC>
  <Przedstawiajacy)" FIRMA R"( Regon='12345678512347' EORI='NATURAL PERSON' TelefonFaks='581234567' AEO='PLAEOF1'/>
  <Transport PozId='1' Rodzaj='3' Znaki='GA1' Kraj='PL'><Zamkniecie PozId='1' Ilosc='2' Nr='A1' Rodzaj='plomba'/></Transport>
  <Kontener PozId='1' Nr='CSQU3054383'/><DokumentPoprzedni PozId='1' Kod='821' Nr='24PL32101012345678'/>
  <MiejsceData Miejsce='Gdynia' Data='2024-03-05' NazwiskoImie='Bąk Jan' Regon='123456785' Pouczenie='znam'/>
  <Odbiorca PozId='1')" ADRES R"(/><DokumentWymagany PozId='1' Kod='N380' Nr='F/1' Uwagi='kopia'/></DeklaracjaSkrocona>
<Sprostowanie NrVizovo='DS/351010/000218/2024' Nr='1' Data='2024-03-06'/></DS>)";

constexpr char WOU[] = R"(<WOU xmlns='urn:wou' EmailPodmiotu='a@b.pl'>
<WniosekOUniewaznienie NrWlasny='24WOU000000001' UniewaznianyNrVizovo='OGL/351010/00/000218/2024' Powod='błąd: 1 &lt; 2'>
  <UC UCZgloszenia='PL321010'/><Zglaszajacy)" FIRMA R"( Regon='12345678512347'/>
  <MiejsceData Miejsce='Gdynia' Data='2024-03-05' NazwiskoImie='Bąk Jan'/></WniosekOUniewaznienie></WOU>)";

// As another program sees it: a line for each element and attribute, in their order.
QString WidzianyZZewnatrz(const QByteArray& xml) {
    QXmlStreamReader scisly(xml);  // refuses a prefix that nothing declares
    while (!scisly.atEnd())
        scisly.readNext();
    EXPECT_EQ(scisly.errorString(), QString()) << xml.data();
    TDomXML dokument;
    if (!dokument.Wczytaj(xml)) ADD_FAILURE() << QStringView(dokument.BladParsowania()) << xml.data();
    return dokument.XML(true);
}

class WysylanyXML : public TTestKontroli {
protected:
    // Paths begin with the name of the message's body, unless they begin with "^".
    struct TWzor {
        const char* XML;
        QString Tresc;
        QStringView Wartosci;    // that the object must have taken from the document
        QStringView Wewnetrzne;  // set besides, and never sent
    };

    template<class T> void SprawdzWysylke(const TWzor& wzor) {
        const QByteArray oczekiwany = "<?xml version='1.0' encoding='UTF-8'?>"_ba + wzor.XML;
        SCOPED_TRACE(QByteArray(wzor.XML).left(12).data());
        T komunikat, odczytany;
        ASSERT_TRUE(komunikat.WczytajZeStringuXML(oczekiwany, {.TypZapisu = tzxVizovo}));
        const QByteArray tekst = komunikat.GetJakoQVAnsiString();
        Zmien(komunikat, wzor.Tresc + u'.', wzor.Wartosci);
        EXPECT_EQ(komunikat.GetJakoQVAnsiString(), tekst);

        Zmien(komunikat, wzor.Tresc + u'.', wzor.Wewnetrzne);
        if constexpr (requires { komunikat.UstawDaneNCTS1LUB2(); }) komunikat.UstawDaneNCTS1LUB2();
        const QByteArray wyslany = DoWysylki(komunikat);
        EXPECT_EQ(WidzianyZZewnatrz(wyslany).toStdString(), WidzianyZZewnatrz(oczekiwany).toStdString());

        ASSERT_TRUE(odczytany.WczytajZeStringuXML(wyslany, {.TypZapisu = tzxVizovo}));
        EXPECT_EQ(odczytany.GetJakoQVAnsiString(), tekst);
    }
};

}  // namespace

TEST_F(WysylanyXML, Tranzyt) {
    SprawdzWysylke<TIE07>({IE007, u"ZawiadomienieOPrzybyciu"_s,
        u"Rodzaj.PU=True;PrzedstawiajacyOdbiorca.Nazwa=\"Łoś\" & Syn <ŃĘ>;MRN=24PL32101012345678", u"^DoPUESC=True"});
    SprawdzWysylke<TIE44>({IE044, u"UwagiRozladunkowe"_s, u"Towar[0].PozId=7;Towar[0].OpisTowaru=Чай, 20 €",
        u"^DoPUESC=True;^OpcjeEdycji.BylKrajTransp=True;Towar[0].TypTowaru=2"});
    SprawdzWysylke<TIE141>(
        {IE141, u"PoszukiwanieTranzytu"_s, u"Poszukiwanie.Informacja=wiersz\ndrugi", u"^DoPUESC=True"});
    SprawdzWysylke<TIE14>({IE014, u"WniosekOUniewaznienie"_s, u"NrWlasny=24IE0140000001", u"^DoPUESC=True"});
    SprawdzWysylke<TIE07>({DawnyIE07, u"ZawiadomienieOPrzybyciu"_s, u"MRN=24PL32101012345678", u""});
    SprawdzWysylke<TIE44>({DawnyIE44, u"UwagiRozladunkowe"_s, u"NrWlasny=24IE0440000001", u""});
    SprawdzWysylke<TIE141>({DawnyIE141, u"PoszukiwanieTranzytu"_s, u"GlownyZobowiazany.Przedstawiciel.TIN=PL2", u""});
    SprawdzWysylke<TIE14>({DawnyIE14, u"WniosekOUniewaznienie"_s, u"Powod=pomyłka", u"^DoPUESC=False"});
}

TEST_F(WysylanyXML, KontrolaWywozuIPrzywozu) {
    SprawdzWysylke<TIE507>({IE507, u"ZawiadomienieOPrzybyciu"_s, u"Towar[0].Nr=3", u"^DoPUESC=True"});
    SprawdzWysylke<TIE315>({IE315, u"DeklaracjaPrzywozowa"_s, u"CRN=提单-1;Nadawca.UlicaNumer=Große Straße 7",
        u"^DoPUESC=True;Nadawca.Skrot=MUL;Towary[0].Kontener[0].NrWagonu=51"});
    SprawdzWysylke<TIE347>({IE347, u"ZawiadomienieOPrzybyciu"_s,
        u"PrzedstawienieTowaru[0].DaneCelne[0].Szczegoly[1].NrTowar=6", u"^DoPUESC=True;Przewoznik.Skrot=LOT"});
}

TEST_F(WysylanyXML, SystemKrajowy) {
    SprawdzWysylke<TPWD>({PWD, u"Powiadomienie"_s, u"Odbiorca.UlicaNumer=d'Arc 1/2", u"ZmianaMRNzIE07=True"});
    SprawdzWysylke<TDS>({DS, u"DeklaracjaSkrocona"_s,
        u"OpakowaniaSlownie=karton;DokumentWymagany[0].NrVizovo=kopia;Transport[0].Zamkniecie[0].RodzajSlownie=plomba",
        u"^Sprostowanie.JestSprost=True;Opakowania[0].RodzOpak=CT;DokumPoprzOpis=821;NieDopisujDoOpisu=True;"
        u"Przedstawiajacy.EMail=c@d.pl;UC.Lokalizacja.MiejsceKod=81-001;Transport[0].Zamkniecie[0].Rodzaj=5;"
        u"Odbiorcy[0].AdresDoDruku.DrukUlica=Polna"});
    SprawdzWysylke<TWOU>({WOU, u"WniosekOUniewaznienie"_s, u"Powod=błąd: 1 < 2", u"^IdDokZr=7;^NrZestawu=1"});
}
