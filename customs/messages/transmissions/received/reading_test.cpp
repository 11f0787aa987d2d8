#include "base/system/process.h"
#include "base/system/zip.h"
#include "customs/messages/transmissions/transmission.h"
#include "export/pdf/customs_documents.h"
#include "export/pdf/reading_time.h"
#include "testing/station.h"

// The readers of PDF have tests of their own. Here a document says in a word what they find in it.
bool OdczytajTDTzPDF(QString& nrMRN, const QByteArray& tresc, QString& blad) {
    tresc.contains("tranzyt") ? nrMRN = u"MRN-T"_s : blad = u"to nie jest TDT"_s;
    return !nrMRN.isEmpty();
}

void DajNrMRNZPDF(const QByteArray& tresc, QString& blad, bool, QString& nrMRN) {
    blad.clear();
    if (tresc.contains("wywoz")) nrMRN = u"MRN-W"_s;
}

static bool JestProgramPDF = true;

bool CzytajDaneZPDF(QString& system, QString& nrWlasny, QString& skrot, const QByteArray& tresc, TDateTime& dataWytw,
    QString& identECIP) {
    if (!JestProgramPDF) {
        TCzasCzytaniaPDF::ZapiszBrakProgramu();
        return false;
    }
    system = tresc.contains("intrastat") ? u"Intrastat"_s : u"AES"_s;
    nrWlasny = u"W1"_s;
    skrot = u"ab"_s;
    dataWytw = EncodeDate(2024, 3, 5);
    identECIP = u"E1"_s;
    return tresc.contains("upo");
}

namespace {

using TOdbior = TStanowisko;

// "Pole=wartość|..."; a field that is not named may hold anything.
void SprawdzPola(const TVizovoWysylkaSAD& wysylka, QStringView spodziewane) {
    for (const QStringView para : spodziewane.split(u'|')) {
        const qsizetype rownosc = para.indexOf(u'=');
        const TVariant wartosc = wysylka.GetVariantowoWgSciezki(para.first(rownosc));
        const QString tekst =
            wartosc.Typ() == varBoolean ? QString::number(wartosc.JakoBoolean()) : wartosc.JakoTekst();
        EXPECT_EQ(tekst, para.sliced(rownosc + 1).toString()) << para;
    }
}

std::unique_ptr<TVizovoWysylkaSAD> Odebrana(const QByteArray& tresc, quint8 operacja = otOdbierzEmail) {
    auto wysylka = std::make_unique<TVizovoWysylkaSAD>();
    wysylka->SetOperacja(operacja);
    wysylka->SetStatusXML(tresc);
    return wysylka;
}

struct TPrzypadekOdbioru {
    QByteArray Tresc;
    QStringView Pola;
    quint8 Operacja = otOdbierzEmail;
};

QByteArray Poswiadczenie(const QByteArray& typ, const QByteArray& wlasny, const QByteArray& adresat) {
    const auto info = [](const QByteArray& nazwa, const QByteArray& tekst) -> QByteArray {
        return "<p:InformacjaUzupelniajaca TypInformacjiUzupelniajacej='" + nazwa + "'>" + tekst
            + "</p:InformacjaUzupelniajaca>\n";
    };
    return "<p:Dokument xmlns:p='urn:p'><p:OpisDokumentu/>\n<p:UPP><p:Adresat><p:Nazwa>" + adresat
        + "</p:Nazwa></p:Adresat>" + info("typPowiadomienia", typ) + info("skrotDokumentu", "abc")
        + info("idDokumentuSEAP", "S1") + info("idDokumentuSystemZewnetrzny", wlasny) + "</p:UPP></p:Dokument>";
}

}  // namespace

TEST_F(TOdbior, KazdyRodzajDajeSwojeNumeryDatyIStatusy) {
    const TPrzypadekOdbioru przypadki[] = {
        {"<IE599><P MRN='M' NrWlasny='W' DataWyprowadzenia='2024-03-05'><WynikKontroli Kod='A1'/></P></IE599>",
            u"TypDocelowy=294|TypSystemu=23|DoPUESC=1|MRN=M|NrWlasny=W|Data1=2024-03-05|WyznaczonyStatus1=0|"
            u"WyznaczonyStatus2=45"},
        {"<IE599><Naglowek MRN='M' NrWlasny='K'/><P DataWyprowadzenia='2024-03-05'/></IE599>",
            u"TypDocelowy=294|MRN=M|NrWlasny=K|Data1=2024-03-05"},
        {"<IE028><Naglowek MRN='M' LRN='L' NrWlasny='K' NrWlasnyKomunikatuPowiazanego='W' "
         "DataUtworzenia='2024-03-05T14:07:09'/>"
         "<!-- a --><P DataPrzyjecia='2024-03-04'/></IE028>",
            u"TypDocelowy=28|TypSystemu=21|LRN=L|NrWlasny=W|NrWlasnyKom=K|DataUtworzeniaKom=2024-03-05 "
            u"14:07:09|Data1=2024-03-04"},
        {"<IE928><Naglowek NrWlasny='K'/><P LRN='L'/></IE928>", u"TypDocelowy=35|TypSystemu=21|DoPUESC=1|LRN=L"},
        {"junk<?xml version='1.0'?><ie28><P MRN='M' NrWlasny='W' IdSystemowy='7' DataPrzyjecia='x'/></ie28>",
            u"TypDocelowy=28|TypSystemu=2|DoPUESC=0|MRN=M|NrWlasny=W|IDwCelinie=7|Data1=|Operacja=17|TypPolaczenia=2|"
            u"FlagiWysylki=3",
            otStatusWVizovo},
        {"<IE09><P InicjowanaPrzezUC='1' DataDecyzji='2024-03-05T10:00:00'/></IE09>",
            u"WyznaczonyStatus1=6|Odrzucono=1|Data1=2024-03-05"},
        {"<IE509><P DecyzjaDoWniosku='0' DataDecyzji='2024-03-05'/></IE509>",
            u"WyznaczonyStatus1=0|WyznaczonyStatus2=20|Odrzucono=0|Data1="},
        {"<PWK1 MessageId='X'><P Data='2024-03-05 01:02:03'/></PWK1>",
            u"TypSystemu=8|NrWlasny=X|Data1=2024-03-05 01:02:03"},
        {"<PWK2><O><Dokument Zawartosc='&lt;?xml version=\"1.0\" encoding=\"windows-1250\"?>&lt;IE515>&lt;Z "
         "NrWlasny=\"ŁŃĘ\"/>&lt;/IE515>'/></O></PWK2>",
            u"TypDocelowy=8|TypDocelowyPoziom2=251|NrWlasny=ŁŃĘ"},
        {"<PWK2><O><Dokument ZawartoscB64='" + "<IE507 NrWlasny='W'><Z MRN='M'/></IE507>"_ba.toBase64()
                + "'/></O></PWK2>",
            u"NrWlasny=W|MRN=M"},
        {"<UPO NazwaSystemuWydajacego='Intrastat' DataWytworzenia='2024-03-05T14:07:09' IdentyfikatorECIPSEAP='E' "
         "NumerIdentyfikacyjny='N'>"
         "<Dokument Typ='IE015' NrWlasny='W' Skrot='ab'/></UPO>",
            u"TypDocelowy=100|TypSystemu=30|TypDocelowyPoziom2=15|NrWlasny=W|SHA1=ab|IDwCelinie=E|DodatkoweID=N|Data1="
            u"2024-03-05 14:07:09"},
        {"<OdrzucenieKomunikatu><Dokument NrWlasny='W' Skrot='ab'/></OdrzucenieKomunikatu>",
            u"TypDocelowy=422|DoPUESC=1|SHA1=ab"},
        {"<UPO><typ_systemowy/><id_systemowy/></UPO>", u"TypDocelowy=350|TypSystemu=28|DoPUESC=1"},
        {"<UPD><identyfikator_poswiadczenia/><wystawca_poswiadczenia/><dane_poswiadczenia/></UPD>",
            u"TypDocelowy=103|DoPUESC=1"},
        {"<komunikat><tresc><system>SZPROT</system></tresc></komunikat>", u"TypDocelowy=351|DoPUESC=1"},
        {Poswiadczenie("Poświadczenie Nieprzedłożenia Dokumentu", "W", "SZPROT"),
            u"TypDocelowy=102|SHA1=abc|NrWlasny=W|WysylkaWS.PUESC_IDDokumentu=S1"},
        {Poswiadczenie("Urzędowe Poświadczenie Przedłożenia", "", "SZPROT"), u"TypDocelowy=98|TypSystemu=28"},
        {"<KopertaContent>" + SpakujTekstDoZip("<a/>", u"IsztarHistoryResponse.xml"_s).toBase64() + "</KopertaContent>",
            u"TypDocelowy=702|OdpowiedzXML=<a/>"},
        {"<ZC291 NrSystemowyAIS='S'><P MRN='M' DataUtworzenia='2024-03-05'/></ZC291>",
            u"TypSystemu=25|NrWlasny=S|NrWlasnyKom=S|Data2=2024-03-05"},
        {"<ZC261 NumerSystemowyAIS='S'><DokumentWymagany NrWlasny-LRN='W' MRN='M'/></ZC261>",
            u"NrWlasny=W|NrWlasnyKom=S|WyznaczonyStatus1=60"},
        {"<ZC297><P RozliczonyCzesciowo='1'/></ZC297>", u"WyznaczonyStatus1=2"},
        {"<ZC228H7><P LRN='W' NrSystemowyAIS='S' DataPrzyjecia='2024-03-05'/></ZC228H7>",
            u"TypSystemu=34|NrWlasny=W|DataNadaniaNrEwid=2024-03-05"},
        {"<TObciazeniaOrazBiezaceSaldoResponse><id> W </id></TObciazeniaOrazBiezaceSaldoResponse>",
            u"TypDocelowy=211|NrWlasny=W"},
        {"<IE560 NrWlasny='K'><PowiadomienieORozbieznosciach NrWlasny='W' MRN='M'/></IE560>",
            u"NrWlasny=W|NrWlasnyKom=K|MRN=M"},
        {"<IE5PCA><OdpowiedzNaWniosekDecyzja MRN='M'><WynikKontroli Kod='B1'/></OdpowiedzNaWniosekDecyzja></IE5PCA>",
            u"WyznaczonyStatus1=30"},
        {"<IE5PCR><AnulowanieWniosku MRN='M' InicjowanaPrzezUC='0'/></IE5PCR>",
            u"MRN=M|WyznaczonyStatus1=0|WyznaczonyStatus2=20"},
        {"<n:SENT_187 xmlns:n='urn:n' "
         "xmlns:tp='urn:t'><n:RegisteredAgreementInfo><tp:SourceDocumentId>W</tp:SourceDocumentId>"
         "</n:RegisteredAgreementInfo></n:SENT_187>",
            u"TypDocelowy=847|NrWlasny=W|DoPUESC=1"},
        {"<n:SENT_110 xmlns:n='urn:n' "
         "xmlns:tp='urn:t'><n:SentNumber>S1</n:SentNumber><n:RegisteredInfo><tp:SourceDocumentId>W"
         "</tp:SourceDocumentId><tp:ChecksumOfSourceDocument>ab</tp:ChecksumOfSourceDocument></n:RegisteredInfo></"
         "n:SENT_110>",
            u"TypSystemu=32|MRN=S1|NrWlasny=W|SHA1=ab"},
        {"<EmailResult><Result code='0'/><AttachmentResult attachmentName='a.xml' orderId='O' documentHash='ab'>"
         "<Result code='5' description='Zły'/></AttachmentResult></EmailResult>",
            u"TypDocelowy=496|NazwaPlikuDoWiazania=a.xml|WysylkaBCP.OrderId=O|WysylkaWS.PUESC_KodBledu=5|WysylkaWS."
            u"PUESC_OpisBledu=Zły"},
        {"<SAT001><DaneDokumentu><LRN>W</LRN></DaneDokumentu></SAT001>", u"TypSystemu=33|NrWlasny=W"},
        {"<EMCSToTrader><Message><IE818/></Message></EMCSToTrader>",
            u"TypDocelowy=507|Typ=8|OdpowiedzXML=<EMCSToTrader><Message><IE818/></Message></EMCSToTrader>"},
        {"<ISTA xmlns='http://x/ISTA.xsd'><Akceptacja NrWlasny='W' IdentyfikatorSystemowy='I' "
         "NrDeklaracji='D'/></ISTA>",
            u"TypSystemu=30|Typ=4|NrEwid=D|IDwCelinie=I"},
        {"<ISTB><Odrzucenie DataOdmowyPrzyjecia='2024-03-05'><Blad Kod='K' Pozycja='2' OpisBledu='a' Waga='Błąd "
         "krytyczny'/><Blad Komunikat='b'/></Odrzucenie></ISTB>",
            u"TypSystemu=1|Przyjeto=N|ListaBledowPrzyjecia[0].TrescBledu= POZYCJA 2: "
            u"a|ListaBledowPrzyjecia[0].Waga=1|ListaBledowPrzyjecia[1].TrescBledu= NAGLOWEK: b"},
        {"<ISTB><Odrzucenie/></ISTB>", u"Przyjeto=T"},
        {"<CLNZ><P IdDok='I' NrVizovo='E' CzasKontroli='2024-03-05'/></CLNZ>",
            u"IDwCelinie=I|NrEwid=E|MRN=E|Data1=2024-03-05"},
        {"<IE330><P><DeklaracjaPrzywozowa NrWlasny='W' MRN='M'/></P></IE330>",
            u"TypSystemu=24|NrWlasny=W|MRN=M|Operacja=51", otOdbierzZPUESC},
        {"<IE330><P><DeklaracjaPrzywozowa NrWlasny='W' MRN='M'/></P></IE330>", u"TypSystemu=7|NrWlasny=W|MRN="},
        {"<Obcy/>", u"TypDocelowy=354|TypSystemu=20|DoPUESC=1", otOdbierzZBCP},
    };
    for (const auto& [tresc, pola, operacja] : przypadki) {
        SCOPED_TRACE(tresc.left(200).toStdString());
        const auto wysylka = Odebrana(tresc, operacja);
        EXPECT_TRUE(wysylka->RozpakujInne());
        SprawdzPola(*wysylka, pola);
    }
    EXPECT_EQ(Log(), QString());
}

TEST_F(TOdbior, DokumentInnegoProgramuWKazdymKodowaniu) {
    const QString wzor = uR"(<?xml version="1.0" encoding="%1"?>
<ns2:IE599 xmlns:ns2="urn:ie599" xmlns:ds="http://www.w3.org/2000/09/xmldsig#">
    <ns2:PotwierdzenieWywozu MRN="24PL301010E0000001" NrWlasny="ŁŃĘ/śąź" DataWyprowadzenia="2024-03-05">
        <ns2:Nieznany/>
        <ns2:WynikKontroli Kod="B1"/>
    </ns2:PotwierdzenieWywozu>
    <ds:Signature><ds:SignatureValue>AAAA</ds:SignatureValue></ds:Signature>
</ns2:IE599>)"_s;
    for (const auto& [nazwa, strona] :
        {std::pair(u"UTF-8", cpUTF8), {u"windows-1250", cpWin1250}, {u"ISO-8859-2", cpISO88592}}) {
        const auto wysylka = Odebrana(UnicodeNaAnsi(wzor.arg(QStringView(nazwa)), strona));
        ASSERT_TRUE(wysylka->RozpakujInne());
        wysylka->PrzypiszStatusTransmisji(true, false);
        wysylka->WyznaczStatus1();
        wysylka->WyznaczStatus2();
        SprawdzPola(*wysylka,
            u"TypDocelowy=294|MRN=24PL301010E0000001|NrWlasny=ŁŃĘ/śąź|Data1=2024-03-05|TekstowyStatus=Eksport "
            u"zamknięty");
    }
}

TEST_F(TOdbior, StatusyPoprzedniejProbyZnikajaAZDokumentuZostaja) {
    const std::pair<QByteArray, QStringView> przypadki[] = {
        {"<CLNZ><Z/></CLNZ>", u"WyznaczonyStatus1=0|WyznaczonyStatus2=256"},
        {"<IE599><P><WynikKontroli Kod='B1'/></P></IE599>", u"WyznaczonyStatus1=70|WyznaczonyStatus2=0"},
    };
    for (const auto& [tresc, pola] : przypadki) {
        const auto wysylka = Odebrana(tresc);
        wysylka->WpiszDane({u"WyznaczonyStatus1", u"WyznaczonyStatus2"}, {1, 1});
        ASSERT_TRUE(wysylka->RozpakujInne());
        wysylka->PrzypiszStatusTransmisji(true, false);
        wysylka->WyznaczStatus1();
        wysylka->WyznaczStatus2();
        SprawdzPola(*wysylka, pola);
    }
}

TEST_F(TOdbior, WrogiDokumentKonczySieBledemWLogu) {
    Zapisz(Katalog + u"tajny"_s, "TAJEMNICA");
    const std::pair<QByteArray, QStringView> przypadki[] = {
        {"<!DOCTYPE a [<!ENTITY x SYSTEM 'file://" + Katalog.toUtf8()
                + "tajny'>]><SAT001><DaneDokumentu><LRN>&x;</LRN></DaneDokumentu></SAT001>",
            u"DTD"},
        {"<!DOCTYPE a [<!ENTITY a 'aaaa'><!ENTITY b '&a;&a;&a;&a;'>]><IE28><P MRN='&b;'/></IE28>", u"DTD"},
        {"<IE28>" + "<a>"_ba.repeated(100'000) + "</a>"_ba.repeated(100'000) + "</IE28>", u"depth"},
        {"<IE599><P MRN='M'", u"wiersz 1"},
        {"<KopertaContent>" + SpakujTekstDoZip(QByteArray(65 << 20, 'a'), u"IsztarHistoryResponse.xml"_s).toBase64()
                + "</KopertaContent>",
            u"za duży plik"},
    };
    UstawPlikRaportow(DajPlikBledow());
    for (const auto& [tresc, blad] : przypadki) {
        QFile::remove(DajPlikBledow());
        const auto wysylka = Odebrana(tresc);
        EXPECT_FALSE(wysylka->RozpakujInne()) << blad;
        SprawdzPola(*wysylka, u"TypDocelowy=-1|MRN=|NrWlasny=|OdpowiedzXML=|FlagiWysylki=0");
        EXPECT_TRUE(Log().contains(blad)) << QStringView(Log());
    }
    UstawPlikRaportow({});
}

TEST_F(TOdbior, NieczytelnyZalacznikTrafiaDoLoguBezKodowDostepu) {
    const auto wysylka = Odebrana("<PWK2><O NrWlasny='W'><Dokument Zawartosc='&lt;IE15 GRN=\"G1\" "
                                  "KodDostepu=\"9731\">&lt;AccessCode>8642&lt;'/></O></PWK2>");
    EXPECT_TRUE(wysylka->RozpakujInne());
    EXPECT_EQ(wysylka->NrWlasny(), u"W"_s);
    EXPECT_TRUE(Log().contains(u"Błąd odczytu nr własnego z XML: <IE15 GRN=\"G1\" KodDostepu=\"***\"><AccessCode>***<"))
        << QStringView(Log());
}

TEST_F(TOdbior, ListMowiTematemITrescia) {
    const auto list = [](const QByteArray& temat, const QByteArray& reszta = "\r\n.\r\n") -> QByteArray {
        return "From: a@b.pl\r\nSubject: " + temat + "\r\nMIME-Version: 1.0\r\n" + reszta;
    };
    const auto slowo = [](const QByteArray& tekst) -> QByteArray { return "=?UTF-8?B?" + tekst.toBase64() + "?="; };
    const QByteArray problem = "Content-Type: text/plain; charset=utf-8\r\n\r\nWitaj\r\n"
                               "Wystąpił problem podczas przetwarzania dokumentów wysłanych za pomocą kanału "
                               "email.\r\nProblem z załącznikiem ";
    const QByteArray wieloczesciowy =
        "Content-Type: multipart/alternative; boundary=g\r\n\r\n--g\r\nContent-Type: text/html\r\n\r\n<p> nr 99</p>\r\n"
        "--g\r\nContent-Type: text/plain; charset=windows-1250\r\nContent-Transfer-Encoding: base64\r\n\r\n"
        + StringNaPolskiAnsi(u"Do nr W12 uzasadnienie odrzucenia: zły ślad").toBase64() + "\r\n--g--\r\n";
    const TPrzypadekOdbioru przypadki[] = {
        {list("=?ISO-8859-2?Q?Odp=3A_SENT100_=A3=D1=CA_1?="),
            u"TypDocelowy=490|TypSystemu=20|TypDocelowyPoziom2=800|NrWlasny=ŁŃĘ 1|FlagiWysylki=3"},
        {list(slowo("Re: IE529 24PL/Ł") + "\r\n " + slowo("ÓDŹ/") + ' ' + slowo("1")),
            u"TypDocelowy=490|NrWlasny=24PL/ŁÓDŹ/1"},
        {list("Do odbioru ZC299 MRN-24PL1"), u"TypDocelowy=498|MRN=24PL1|TypPolaczenia=2"},
        {list("e-Załączniki - potwierdzenie otrzymania maila"), u"TypDocelowy=491|TypSystemu=31"},
        {list(slowo("E-Załączniki - EZ4"), wieloczesciowy),
            u"TypDocelowy=494|NrWlasny=W12|OpisDokum=uzasadnienie odrzucenia: zły ślad"},
        {list(
             "E-Załączniki - EZ1", "Content-Transfer-Encoding: quoted-printable\r\n\r\nDo nr 24PL30101=\r\n0E0000001."),
            u"TypDocelowy=492|MRN=24PL301010E0000001"},
        {list("Re: coś", problem + "Nieznany błąd podczas przetwarzania załącznika\r\n.\r\n"), u"TypDocelowy=1000"},
        {list("Re: SENT Awaria", problem + "a\r\n.\r\n"), u"TypDocelowy=490|TypDocelowyPoziom2=827"},
        {list("Reklama"), u"TypDocelowy=-1"},
        {list("E-Załączniki - EZ4", wieloczesciowy.first(50)), u"TypDocelowy=-1"},
        {"Subj", u"TypDocelowy=-1"},
        {list("a", "Content-Type: message/rfc822\r\n\r\n"_ba.repeated(100'000)), u"TypDocelowy=-1"},
        {list("a", "Content-Type: multipart/mixed; boundary=g\r\n\r\n--g\r\n"_ba.repeated(5000)), u"TypDocelowy=-1"},
        {list("ZC299 MRN-1", "To: biuro: a@b.pl;\r\n\r\nTo: nie adres\r\n" + "a:"_ba.repeated(1000)), u"MRN=1"},
        {list("ZC299 MRN-1", "X: " + "=?utf-8?B?xIU=?=\r\n "_ba.repeated(500) + "\r\n\r\n"), u"MRN=1"},
        {list("ZC299 MRN-1", "\r\n<p>\r\n" + " <a href='b?c=?'>:</a>\r\n"_ba.repeated(200)), u"MRN=1"},
        {list("ZC299 MRN-1", "X: " + "=?utf-8?q?a\r\n "_ba.repeated(200) + "?=\r\n\r\n"), u"TypDocelowy=-1"},
        {list("ZC299 MRN-1", "To: " + "\"Nowak, Jan\" <jan.nowak@a.pl>,\r\n "_ba.repeated(1000) + "\r\n\r\n"),
            u"MRN=1"},
        {list("ZC299 MRN-1", "To: " + "a,"_ba.repeated(100'000) + "\r\n\r\n"), u"TypDocelowy=-1"},
        {list("ZC299 MRN-1", ("To: " + "a,"_ba.repeated(1000) + "\r\n").repeated(500) + "\r\n"), u"TypDocelowy=-1"},
        {list("ZC299 MRN-1", "Content-Type: a/b; " + "a=(;"_ba.repeated(5000) + "\r\n\r\n"), u"TypDocelowy=-1"},
        {list("a", "To: " + "g:"_ba.repeated(200'000) + "\r\n\r\n"), u"TypDocelowy=-1"},
        {list("a", "Content-Type: message/rfc822\r\n\r\ncc :" + " g:\r\n"_ba.repeated(200'000)), u"TypDocelowy=-1"},
    };
    for (const auto& [tresc, pola, operacja] : przypadki) {
        SCOPED_TRACE(tresc.left(200).toStdString());
        const auto wysylka = Odebrana(tresc, operacja);
        wysylka->WysylkaWS().SetTypPliku(tpwEmail);
        EXPECT_EQ(wysylka->RozpakujInne(), pola != u"TypDocelowy=-1");
        SprawdzPola(*wysylka, pola);
    }
}

TEST_F(TOdbior, PDFWedlugSpodziewanegoSystemu) {
    const std::pair<TPrzypadekOdbioru, quint8> przypadki[] = {
        {{"%PDF tranzyt", u"TypDocelowy=30|TypSystemu=21|MRN=MRN-T|DoPUESC=1"}, sysNCTS},
        {{"%PDF wywoz tranzyt", u"TypDocelowy=295|TypSystemu=23|MRN=MRN-W"}, sysECS},
        {{"%PDF upo", u"TypDocelowy=97|TypSystemu=20|NrWlasny=W1|SHA1=ab|IDwCelinie=E1|Data1=2024-03-05"}, sysPUESC},
        {{"%PDF upo intrastat", u"TypDocelowy=97|TypSystemu=30", otOdbierzZPUESC}, sysAISIntrastat},
        {{"%PDF", u"TypDocelowy=223|DoPUESC=0"}, sysBachus},
        {{"%PDF wywoz", u"TypDocelowy=295|MRN=MRN-W", otOdbierzZPUESC}, sysNieznany},
        {{"%PDF", u"TypDocelowy=353|TypSystemu=20", otOdbierzZPUESC}, sysNieznany},
        {{"%PDF wywoz", u"TypDocelowy=-1"}, sysNieznany},
        {{"%PDF", u"TypDocelowy=-1"}, sysPUESC},
    };
    for (const auto& [przypadek, system] : przypadki) {
        SCOPED_TRACE(przypadek.Tresc.toStdString());
        const auto wysylka = Odebrana(przypadek.Tresc, przypadek.Operacja);
        EXPECT_EQ(wysylka->RozpakujInne(system), przypadek.Pola != u"TypDocelowy=-1");
        SprawdzPola(*wysylka, przypadek.Pola);
    }
    EXPECT_EQ(Log(), QString());
    EXPECT_TRUE(Odebrana("%PDF")->RozpakujInne(sysNCTS2));
    EXPECT_TRUE(Log().contains(u"to nie jest TDT"));
}

TEST_F(TOdbior, PotwierdzenieWPDFCzekaNaProgramKtoryJeCzyta) {
    const auto wysylka = Odebrana("%PDF upo", otOdbierzZPUESC);
    JestProgramPDF = false;
    EXPECT_FALSE(wysylka->RozpakujInne());
    SprawdzPola(*wysylka, u"TypDocelowy=97");
    EXPECT_FALSE(wysylka->Przetworzony());
    JestProgramPDF = true;
    wysylka->UstalTypSystemu();
    SprawdzPola(*wysylka, u"TypDocelowy=97|NrWlasny=W1|FlagiWysylki=3");
}

TEST_F(TOdbior, LinkIRozpakowaniePoTransporcie) {
    const auto link = Odebrana({});
    link->DaneDokumZLink().SetTypDokum(u"PZC"_s);
    EXPECT_TRUE(link->RozpakujInne());
    SprawdzPola(*link, u"TypDocelowy=249|TypSystemu=1|Typ=0|TekstowyStatus=Do odebrania");

    const auto upo = Odebrana("<UPO NazwaSystemuWydajacego='INTRASTAT'><Dokument/></UPO>", otOdbierzZPUESC);
    upo->SetTypDocelowy(komUPO);
    upo->RozpakujDaneOdebr();
    SprawdzPola(*upo, u"TypSystemu=30|FlagiWysylki=3");

    const auto ecs = Odebrana({}, otWyslijDoECS);
    ecs->SetTypDocelowy(251);
    ecs->RozpakujDaneOdebr();
    SprawdzPola(*ecs, u"TypSystemu=23|FlagiWysylki=3|WyznaczonyStatus1=1|WyznaczonyStatus2=46");
}

TEST(NaprawaXML, UsuwaZnacznikIPoprawiaDeklaracje) {
    const QByteArray deklaracja = "<?xml version=\"1.0\" encoding=\"UTF-8\"?>\r";
    EXPECT_EQ(TVizovoWysylkaSAD::UsunKrzakiZXML("\xEF\xBB\xBF<a/>"), QByteArray(deklaracja + "<a/>"));
    EXPECT_EQ(TVizovoWysylkaSAD::UsunKrzakiZXML("<?XML?><a/>"), "<?XML?><a/>"_ba);
    const std::pair<QByteArray, QByteArray> przypadki[] = {
        {"i>?<?xml?><a/>", "<?xml?><a/>"},
        {"1234i>?<?xml?>", "4i>?<?xml?>"},
        {"<PZC a='\xA3\xF3'/>", "<?xml version=\"1.0\" encoding=\"windows-1250\"?>\r<PZC a='\xA3\xF3'/>"},
        {"<PZC a='Łó'/>", deklaracja + "<PZC a='Łó'/>"},
        {"<IE a='\xA3'/>", deklaracja + "<IE a='\xA3'/>"},
        {"%PDF<PZC \xA3", "%PDF<PZC \xA3"},
    };
    for (const auto& [przed, po] : przypadki) {
        const auto wysylka = Odebrana(przed);
        wysylka->UsunKrzakiZeStatusuXML();
        EXPECT_EQ(wysylka->StatusXML(), po);
    }
}
