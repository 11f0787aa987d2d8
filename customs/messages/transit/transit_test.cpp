/*
 * Exercises the transit messages TIE07, TIE14, TIE44 and TIE141 in their two forms, the older one
 * and the one chosen by DoPUESC. Sample XML is read into a message, changed through field paths,
 * and then either written out again or checked against the expected error texts. The conversion
 * tests follow the own number and the MRN, which stand in the content in the older form and in
 * Naglowek in the newer one. UstawDaneNCTS1LUB2 acts on the DoPUESC set before it, so the tests
 * set the flag first and write afterwards.
 */
#include "customs/messages/transit/arrival.h"
#include "customs/messages/transit/cancellation.h"
#include "customs/messages/transit/enquiry.h"
#include "customs/messages/transit/unloading.h"
#include "customs/messages/xml/dom.h"
#include "testing/customs/message_checks.h"

// A macro and not a constant, because the samples below join it to their raw strings as
// neighbouring literals. The ampersand has to be an entity, as the text ends up inside XML
// attributes.
#define ADRES "Nazwa='Łoś &amp; Syn' UlicaNumer='Długa 1' KodPocztowy='81-001' Miejscowosc='Gdynia' Kraj='PL' TIN='PL1'"

namespace {

using Tranzyt = TTestKontroli;

// A faultless message of the older form: the own number has 14 characters and begins with 24IE07,
// the MRN has 18. The date matters too, since a row of KontrolaPrzybycia moves it back by one day
// and gets another result.
constexpr char Przybycie[] =
    R"(<IE07 EmailPodmiotu='a@b.pl'><ZawiadomienieOPrzybyciu NrWlasny='24IE0712345678' MRN='24PL32101012345678'>
    <Rodzaj ProceduraUproszczona='0'/><UC UCPrzedstawienia='PL321010'><Lokalizacja OpisLokalizacji='rampa'/></UC>
    <PrzedstawiajacyOdbiorca )" ADRES R"(/><MiejsceData Miejsce='Gdynia' Data='2013-10-19'/>
    <Zdarzenie Miejsce='A1' Kraj='PL'><ZamknieciaCelne Ilosc='1'><Zamkniecie Nr='Z1'/></ZamknieciaCelne></Zdarzenie>
    </ZawiadomienieOPrzybyciu></IE07>)";

// Here the numbers stand in Naglowek, while the rules look at UwagiRozladunkowe. The unchanged
// sample passes in KontrolaRozladunku because reading copies the numbers into the content.
constexpr char Rozladunek[] = R"(<IE044 DoPUESC='1'><Naglowek NrWlasny='24IE0441234567' MRN='24PL32101012345678'/>
    <UwagiRozladunkowe LiczbaPozycji='1' MasaBrutto='10.5'><UwagiDoRozladunku DataRozladunku='2024-03-05' Zgodnosc='1'/>
    <UC UCPrzedstawienia='PL321010'/><UpowaznionyOdbiorca )" ADRES "/></UwagiRozladunkowe></IE044>";

// The root is in small letters and Przedstawiciel has its prefix although the root carries no
// DoPUESC, so reading has to cope with both.
constexpr char Uniewaznienie[] = R"(<ie014><WniosekOUniewaznienie NrWlasny='24IE14ABCDEFGH' MRN='24PL32101012345678'
    DataWniosku='2024-03-05' Powod='pomyłka'><UC UCZgloszenia='PL321010'/>
    <GlownyZobowiazany )" ADRES "><typy:Przedstawiciel TIN='PL2'/></GlownyZobowiazany></WniosekOUniewaznienie></ie014>";

}  // namespace

// Follows one message from the older form to the newer one, through XML, and back to the older
// form.
TEST_F(Tranzyt, NowaFormaPrzenosiNumeryDoNaglowkaAOdczytZPowrotem) {
    TIE07 komunikat;
    komunikat.WczytajZeStringuXML(Przybycie);
    komunikat.SetDoPUESC(true);
    // The header now holds another own number than the content, which still has 24IE0712345678.
    // The header's number is expected to win, while the MRN, missing in the header, is filled in
    // from the content.
    komunikat.Naglowek().SetNrWlasny(u"24IE0070000001"_s);
    komunikat.Naglowek().KanalZwrotny().Seap().SetSeapId(u"S1"_s);
    komunikat.UstawDaneNCTS1LUB2();
    EXPECT_EQ(komunikat.DajNrMRN(), u"24PL32101012345678"_s);
    const QByteArray xml = DoWysylki(komunikat);
    // The content element is expected without attributes, which shows that the numbers were moved
    // and not copied. The seal gets the prefix typy and a PozId that the sample did not have.
    for (const char* jest :
        {"<IE007 xmlns=\"/schematy/NCTS2/IE007/2013/10/\" xmlns:typy=\"/schematy/NCTS2/TYPY/2013/10/\">",
            "<Naglowek NrWlasny=\"24IE0070000001\" MRN=\"24PL32101012345678\">", "<typy:Seap SeapId=\"S1\"/>",
            "<ZawiadomienieOPrzybyciu>", "<typy:Zamkniecie PozId=\"1\" Nr=\"Z1\"/>"})
        EXPECT_TRUE(xml.contains(jest)) << jest << " w " << xml.data();
    // Finding fragments does not prove that the whole is well formed, so the output is parsed as
    // well.
    TDomXML dokument;
    ASSERT_TRUE(dokument.Wczytaj(xml));

    TIE07 odczytany;
    EXPECT_TRUE(odczytany.WczytajZeStringuXML(xml, {.TypZapisu = tzxVizovo}));
    // Reading puts the header's numbers back into the content, where the rules and the user of the
    // fields look for them.
    EXPECT_EQ(odczytany.ZawiadomienieOPrzybyciu().NrWlasny(), u"24IE0070000001"_s);
    EXPECT_EQ(odczytany.ZawiadomienieOPrzybyciu().MRN(), u"24PL32101012345678"_s);
    // A result of 0 means that the two events do not differ.
    EXPECT_EQ(
        odczytany.ZawiadomienieOPrzybyciu().Zdarzenie().Porownaj(komunikat.ZawiadomienieOPrzybyciu().Zdarzenie()), 0);

    // DoPUESC was never set on this object, so the call chooses the older form: the root is IE07
    // again and no header is written.
    odczytany.UstawDaneNCTS1LUB2();
    const QByteArray dawny = DoWysylki(odczytany);
    EXPECT_TRUE(dawny.contains("<IE07 xmlns=\"/Vizovo/CLN-XML/xsd/IE07w2r0.xsd\">")) << dawny.data();
    EXPECT_FALSE(dawny.contains("Naglowek"));
}

// Another road than the first one loses nothing, and a number that was corrected meanwhile stays.
template<class T> static void SprawdzZmianeDrogi(const QString& tresc) {
    // The paths are built from the content's name, as it is the one thing that differs between the
    // messages tried here.
    const QString numer = tresc + u".NrWlasny"_s, mrn = tresc + u".MRN"_s;
    T komunikat;
    komunikat.SetTekstowoWgSciezki(numer, u"24IE1"_s);
    komunikat.SetTekstowoWgSciezki(mrn, u"24PL1"_s);
    komunikat.SetDoPUESC(true);
    komunikat.UstawDaneNCTS1LUB2();
    // The first conversion has taken 24IE1 to the header. This sets a newer number in the content,
    // which the way back must not overwrite, while 24PL1 has to return from the header.
    komunikat.SetTekstowoWgSciezki(numer, u"24IE2"_s);
    komunikat.SetDoPUESC(false);
    komunikat.UstawDaneNCTS1LUB2();
    EXPECT_FALSE(komunikat.GetMaWartosc(T::nrNaglowek)) << QStringView(tresc);
    // Both numbers are compared in one string: 24IE2 followed by 24PL1.
    EXPECT_EQ(komunikat.GetTekstowoWgSciezki(numer) + komunikat.GetTekstowoWgSciezki(mrn), u"24IE224PL1"_s)
        << QStringView(tresc);
}

// Each message has its own conversion calls, so one that forgets a step fails here under the name
// of its content.
TEST_F(Tranzyt, ZmianaDrogiNieGubiNumerow) {
    SprawdzZmianeDrogi<TIE07>(u"ZawiadomienieOPrzybyciu"_s);
    SprawdzZmianeDrogi<TIE14>(u"WniosekOUniewaznienie"_s);
    SprawdzZmianeDrogi<TIE44>(u"UwagiRozladunkowe"_s);
    SprawdzZmianeDrogi<TIE141>(u"PoszukiwanieTranzytu"_s);
}

// What was read, or came back rejected, can be corrected before it goes out.
template<class T> static void SprawdzPoprawke(const QString& tresc) {
    // Three states of one message: as read, as a copy with the numbers put back into the header,
    // and as restored from the stored text of that copy.
    T odczytany, dawny, zapisany;
    // A new object tells its own root name under the number -1, so the XML fits whichever T is
    // tried.
    const QByteArray nazwa = odczytany.AliasXMLPolaNr(-1).toLatin1();
    odczytany.WczytajZeStringuXML(
        "<" + nazwa + "><Naglowek NrWlasny='24IE1' MRN='24PL1' DataUtworzenia='2024-03-05'/></" + nazwa + ">");
    dawny.KopiujDane(odczytany);
    // The copy has the same numbers in both places. As the header's number wins in a conversion, a
    // later correction in the content would be lost unless restoring the text removes the repeated
    // ones, as TIE44 does in WykonajOdczytTekstowy.
    dawny.Naglowek().SetNrWlasny(u"24IE1"_s);  // stood there, too, after reading
    dawny.Naglowek().SetMRN(u"24PL1"_s);
    zapisany.SetJakoQVAnsiString(dawny.GetJakoQVAnsiString());
    for (T* komunikat : {&odczytany, &zapisany}) {
        komunikat->SetDoPUESC(true);
        // Two rounds, because a message can come back more than once: 24IE2 is sent, brought back
        // and replaced by 24IE3.
        for (const QString& numer : {u"24IE2"_s, u"24IE3"_s}) {
            komunikat->SetTekstowoWgSciezki(tresc + u".NrWlasny"_s, numer);
            komunikat->UstawDaneNCTS1LUB2();
            const TNaglowekMrnKanalZwrotny& naglowek = komunikat->Naglowek();
            // Only the own number was corrected, so 24PL1 has to come along unchanged. The
            // creation date shows that the rest of the header survives the moves.
            EXPECT_EQ(naglowek.NrWlasny() + naglowek.MRN(), numer + u"24PL1"_s) << QStringView(tresc);
            EXPECT_EQ(naglowek.DataUtworzenia(), EncodeDate(2024, 3, 5));
            // Brings the numbers back to the content, so that the next round begins as after
            // reading and not with 24IE2 left in the header.
            komunikat->PrzepiszDaneNCTS2DoNCTS();
        }
    }
}

TEST_F(Tranzyt, PoprawionyNumerIdzieZKomunikatem) {
    SprawdzPoprawke<TIE07>(u"ZawiadomienieOPrzybyciu"_s);
    SprawdzPoprawke<TIE14>(u"WniosekOUniewaznienie"_s);
    SprawdzPoprawke<TIE44>(u"UwagiRozladunkowe"_s);
    SprawdzPoprawke<TIE141>(u"PoszukiwanieTranzytu"_s);
}

// The element names inside a message depend on its form: the prefix typy belongs to the newer one.
TEST_F(Tranzyt, PrefiksyZalezaOdKomunikatu) {
    TIE44 rozladunek;
    rozladunek.UwagiRozladunkowe().ZamknieciaCelne().Zamkniecie().Dodaj().SetNr(u"Z"_s);
    EXPECT_TRUE(DoWysylki(rozladunek).contains("<Zamkniecie "));

    TIE14 wniosek;
    wniosek.WczytajZeStringuXML(Uniewaznienie);
    // The sample's root was ie014, but writing uses the message's own spelling.
    EXPECT_TRUE(DoWysylki(wniosek).contains("<IE014>"));
    EXPECT_TRUE(DoWysylki(wniosek).contains("<Przedstawiciel TIN=\"PL2\""));
    // Changing the flag is enough to change the prefix; the object is neither read again nor
    // converted.
    wniosek.SetDoPUESC(true);
    EXPECT_TRUE(DoWysylki(wniosek).contains("<typy:Przedstawiciel TIN=\"PL2\""));
}

// A row holds changes divided by semicolons and the expected errors divided by vertical bars. The
// paths start at the content given before the table, and a caret leads out to the message itself,
// where DoPUESC is. Nothing after the equals sign clears a field, and three dots stand for the
// rest of a message.
TEST_F(Tranzyt, KontrolaPrzybycia) {
    // Indexes start from 0, so Zdarzenie[9] makes ten events, which is still allowed, and
    // Zdarzenie[10] makes eleven. With the date 2013-10-19 a permit number is accepted for the
    // simplified procedure; one day earlier the same number is superfluous.
    Sprawdz<TIE07>(Przybycie, u"ZawiadomienieOPrzybyciu."_s,
        {
            {u"", u""},
            {u"^DoPUESC=True", u"numer własny musi rozpoczynać się od roku, a później tekstu \"IE007\""},
            {u"NrWlasny=24;MRN=",
                u"nieprawidłowa długość lub brak numeru własnego|numer własny musi...|nieprawidłowa długość lub brak "
                u"numeru MRN"},
            {u"Rodzaj.PU=;Rodzaj.NrPozwolenia=P", u"błędna wartość znacznika \"W procedurze uproszczonej\""},
            {u"Rodzaj.NrPozwolenia=P", u"zbędny numer pozwolenia"},
            {u"Rodzaj.PU=True;UC.Lokalizacja=", u"brak numeru pozwolenia"},
            {u"Rodzaj.PU=True;Rodzaj.NrPozwolenia=P", u""},
            {u"Rodzaj.PU=True;Rodzaj.NrPozwolenia=P;MiejsceData.Data=2013-10-18", u"zbędny numer pozwolenia"},
            {u"UC.Lokalizacja.Opis= ",
                u"brak miejsca gdzie znajduje się towar|błędny opis miejsca, gdzie znajduje się towar (same spacje w "
                u"tekscie)"},
            {u"Zdarzenie[9].Kraj=PL", u""},
            {u"Zdarzenie[10].Kraj=PL", u"zbyt duża liczba zdarzeń - maksymalnie 10"},
            {u"PrzedstawiajacyOdbiorca.TIN=;PrzedstawiajacyOdbiorca.Przedstawiciel.TIN=PL2", u""},
            {u"PrzedstawiajacyOdbiorca=;MiejsceData=",
                u"brak daty zgłoszenia|brak miejsca złożenia zawiadomienia|brak nazwy P...|brak adresu P...|brak "
                u"miejscowości P...|brak kodu P...|błędna długość kodu kraju P...|przy braku EORI P..."},
        });
    // An event is checked by itself, so the paths need no beginning. Unlike in the unloading
    // remarks, a count of zero seals is an error here.
    Sprawdz<TIE07Zdarzenie>(
        "<IE07Zdarzenie Miejsce='A1' Kraj='PL'><Przeladunek><Transport Znaki='GA1'/></Przeladunek></IE07Zdarzenie>", {},
        {
            {u"", u""},
            {u"Przeladunek=", u"brak danych przeładunku/innego zdarzenia"},
            {u"Przeladunek.Transport=;Przeladunek.WladzeAdnotacji= ",
                u"w zdarzeniu muszą wystąpić...|błędna nazwa władz adnotacji..."},
            {u"Przeladunek.Kontener[0].Nr=a;Przeladunek.Kontener[1].Nr=b", u"numery kontenerów mogą..."},
            {u"Przeladunek=;InneZdarzenie.Opis= ", u"błędny opis innego zdarzenia..."},
            {u"ZamknieciaCelne.Ilosc=0",
                u"ilość zamknięć celnych musi być większa od zera|liczba numerów zamknięć musi być większa od zera"},
            {u"ZamknieciaCelne.Zamkniecie[0].Nr= ", u"brak ilości zamknięć celnych|na liście zamknięć..."},
        });
}

TEST_F(Tranzyt, KontrolaRozladunku) {
    // The sample says Zgodnosc, so adding an item contradicts it, and clearing Zgodnosc without
    // adding anything does too. Towar[999] makes the thousandth item and passes; Towar[1000] is
    // one too many. A remark OT with Wskaznik and no text breaks two rules at once.
    Sprawdz<TIE44>(Rozladunek, u"UwagiRozladunkowe."_s,
        {
            {u"", u""},
            {u"LiczbaPozycji=0;MasaBrutto=", u"brak/błąd liczby pozycji...|brak/błąd masy brutto..."},
            {u"ZamknieciaCelne.Ilosc=0;UwagiDoRozladunku.StanZamkniecPrawidlowy=True", u""},
            {u"ZamknieciaCelne.Ilosc=0", u"zaznaczono \"Brak uwag do rozładunku\"..."},
            {u"Towar[0].PozId=1", u"przy istnieniu uwag nie mogą..."},
            {u"UwagiDoRozladunku.Zgodnosc=False", u"przy istnieniu uwag należy..."},
            {u"UwagiDoRozladunku.Zgodnosc=False;Towar[999].PozId=1", u""},
            {u"UwagiDoRozladunku.Zgodnosc=False;Towar[1000].PozId=1", u"zbyt duża liczba towarów - maksymalnie 1000"},
            {u"UwagiDoRozladunku.Zgodnosc=False;WK[0].Kod=OT;WK[0].Wskaznik=35",
                u"brak treści dodatkowych uwag dla zgłoszenia|błąd wewnętrzny..."},
            {u"UwagiDoRozladunku.Zgodnosc=False;WK[0].Kod=DI;WK[0].Wskaznik=35", u"błąd wewnętrzny..."},
            {u"TIRStrona=03;TIRRozladunek=D4", u"strona TIR musi...|numer rozładunku TIR musi..."},
        });
    // A zero that was set counts as a given value: for CT it brings both the message that pieces
    // are not allowed and the one that they must be above zero. Without a kind, only the missing
    // kind is reported.
    Sprawdz<TIE44Opakowanie>("<IE44Opakowanie Rodzaj='CT' Znaki='X' LiczbaOpakowan='1'/>", {},
        {
            {u"", u""},
            {u"Rodzaj=;IloscSztuk=0", u"brak rodzaju opakowania"},
            {u"Rodzaj=VQ", u"dla rodzaju VQ nie podaje się liczby opakowań oraz ilości sztuk"},
            {u"Rodzaj=NE", u"dla rodzaju NE nie podaje się liczba opakowań|dla rodzaju NE należy podać ilość sztuk"},
            {u"Znaki=;IloscSztuk=0",
                u"dla rodzaju CT nie można podać ilości sztuk|dla rodzaju CT należy podać znaki|ilość sztuk musi być "
                u"większa od zera"},
        });
}

// Covers the values that the message changes by itself, on setting a field or on trimming, and
// then the types of an item.
TEST_F(Tranzyt, RozladunekPoprawiaNumerMasyITypyTowarow) {
    TIE44 komunikat;
    TIE44UwagiRozladunkowe& tresc = komunikat.UwagiRozladunkowe();
    Zmien(tresc, {},
        u"NrWlasny=24IE4412345678;WK[0].Kod=DI;WK[0].Wskaznik=35;WK[0].PoprawionaWartosc=1 "
        u"200,50049;Towar[0].PozId=7;Towar[0].OpisTowaru=O");
    TIE44Towar& towar = *tresc.Towar()[0];
    towar.SetMasaNetto(1.23456);
    komunikat.PrzytnijPolaWgRozm(false, false, false);
    // 24IE4412345678 gets 044 in place of 44 and loses the digit after it, so the length stays 14.
    EXPECT_EQ(tresc.NrWlasny(), u"24IE0442345678"_s);
    EXPECT_EQ(tresc.WK()[0]->PoprawionaWartosc(), u"1200.5"_s);
    EXPECT_EQ(towar.MasaNetto(), 1.235);
    // Rounding must not give a value to a mass that was never entered.
    EXPECT_FALSE(towar.GetMaWartosc(TIE44Towar::nrMasaBrutto));
    EXPECT_EQ(tresc.Towar().WyznaczPozIDTowaru(), 8);

    // The order matters: ttBrakujacy clears the description, and without one the other types would
    // not be recognised, so it comes last.
    for (const quint8 typ : {ttOryginalny, ttNowy, ttZRoznicami, ttZInnaUwaga, ttBezUwag, ttBrakujacy}) {
        towar.UstawTypTowaru(typ);
        EXPECT_EQ(towar.TypTowaru(), typ);
    }
    EXPECT_TRUE(towar.PolaPusteOprocz({TIE44Towar::nrPozId, TIE44Towar::nrWK, TIE44Towar::nrTypTowaru}));
    EXPECT_EQ(towar.PozId(), 7);
    // The remarks of the earlier types are gone; a missing item carries the single code DI.
    EXPECT_EQ(towar.WK().DajListeWartPola(TIE44WK::nrKod, {}), u"DI"_s);
}

TEST_F(Tranzyt, KontrolaPoszukiwaniaIUniewaznienia) {
    // The own number has only 10 characters and passes, so this message asks just for its presence
    // and beginning. A missing MRN and one of a wrong length have separate messages here.
    Sprawdz<TIE141>("<IE141><PoszukiwanieTranzytu NrWlasny='24IE141ABC' MRN='24PL32101012345678'><UC "
                    "UCPoszukiwania='A' UCOkazania='B'/>"
                    "<RzeczywistyOdbiorca " ADRES
                    "/><Poszukiwanie DataDostarczeniaTC11='2024-03-05'/></PoszukiwanieTranzytu></IE141>",
        u"PoszukiwanieTranzytu."_s,
        {
            {u"^DoPUESC=True", u""},
            {u"NrWlasny=;MRN=1",
                u"brak numeru własnego deklaracji|numer własny musi...|niepoprawna długość numeru MRN"},
            {u"MRN=;UC.UCOkazania=;RzeczywistyOdbiorca.Kraj=",
                u"brak numeru MRN|brak urzędu celnego okazania|brak kodu kraju rzeczywistego odbiorcy"},
        });
    // Clearing the TIN alone is no error, because the representative still has PL2. Clearing the
    // whole GlownyZobowiazany takes the representative away too, and the EORI is then demanded.
    Sprawdz<TIE14>(Uniewaznienie, u"WniosekOUniewaznienie."_s,
        {
            {u"GlownyZobowiazany.TIN=", u""},
            {u"^DoPUESC=True;NrWlasny=24IE014ABCDEFG", u""},
            {u"DataWniosku=;UC.UCZgloszenia=PL;Powod= ",
                u"brak daty wniosku|błędny numer urzędu celnego|brak powodu wypełnienia wniosku"},
            {u"GlownyZobowiazany=",
                u"brak Nazwy G...|brak adresu G...|brak miejscowości G...|brak kodu G...|błędna długość kodu kraju "
                u"G...|przy braku EORI Z..."},
        });
}

// Empty messages are used, as they are sure to have errors. Ignoruj is the answer given when the
// question is asked; with the second argument false it is not asked, and the result stays false.
TEST_F(Tranzyt, BledyMoznaZignorowacTylkoNaPytanie) {
    Ignoruj = true;
    EXPECT_FALSE(TIE141().DokumentPoprawny(false, true));
    EXPECT_TRUE(Pokazane.isEmpty());
    EXPECT_FALSE(TIE14().DokumentPoprawny(false, false));
    EXPECT_FALSE(Pokazane.isEmpty());
    EXPECT_TRUE(TIE14().DokumentPoprawny(false, true));
}
