#include "customs/codes/status_texts.h"
#include "customs/messages/entry/goods_arrival.h"
#include "customs/messages/entry/summary_document.h"
#include "customs/messages/xml/dom.h"
#include "testing/customs/host_services.h"
#include "testing/customs/message_checks.h"

namespace {

class Przywoz : public TTestKontroli {
protected:
    Przywoz() {
        Slowniki.Wpisy = {{28, u"8471", u""}, {311, u"N730", u""}, {215, u"A", u""}, {215, u"B", u""}, {215, u"C", u""},
            {215, u"E", u""}, {84, u"37", u""}, {9000, u"2", u""}};
    }

    TOdpowiedz ZadajPytanie(
        const QString&, const QString& pytanie, const std::vector<TOdpowiedz>&, TOdpowiedz) override {
        Pytania += pytanie;
        return Odpowiedz;
    }

    TSlownikiTestowe Slowniki;
    TKrajeTestowe Kraje;
    TOdpowiedz Odpowiedz = odpNie;
};

#define TOWAR(MASA) \
    "<Towar KodTowarowy='8471' MasaBrutto='" MASA "'><TransportNaGranicy Znaki='GA1/GA2' Kraj='PL'/>" \
    "<Opakowanie Rodzaj='CT' LiczbaOpakowan='2'/><DokumentWymagany Kod='N730'/></Towar>"

constexpr char TrescPDS[] =
    R"(<IE315 NrWlasny='N' EmailPodmiotu='a@b.pl'><DeklaracjaPrzywozowa UCWprowadzenia='PL321010'
    LiczbaOpakowan='4' MasaBrutto='3' MiejsceZaladunku='CNSzanghaj' MiejsceWyladunku='PLGdańsk' DataPrzybycia='2024-03-05T10:00:00'>
    <Nadawca TIN='CN1'/><Odbiorca TIN='PL1'/><Skladajacy TIN='PL2'/><TransportNaGranicy Rodzaj='3'/>
    <Trasa Kraj='CN'/><Trasa Kraj='PL'/>)" TOWAR("1.0004")
        TOWAR("2") R"(<MiejsceData Miejsce='M' Data='2024-03-04T09:00:00'/>
    </DeklaracjaPrzywozowa></IE315>)";

constexpr char Przybycie[] =
    R"(<IE347><ZawiadomienieOPrzybyciu UCFWprowadzenia='PL321010' DataPrzybycia='2024-03-05T10:00:00'
    DataPrzedstawienia='2024-03-05T11:00:00'><PodmiotWprowadzajacy TIN='PL526025027400000'/><TransportNaGranicy Rodzaj='3'/>
    <PrzedstawienieTowaru Wprowadzenie='2'><DaneCelne MRN='24PL321010I0000218'><Szczegoly NrTowar='1'/></DaneCelne></PrzedstawienieTowaru>
    </ZawiadomienieOPrzybyciu></IE347>)";

}  // namespace

TEST_F(Przywoz, KontrolaDeklaracji) {
    const TPolskiUzytkownik uzytkownik;
    Sprawdz<TIE315>(TrescPDS, u"DeklaracjaPrzywozowa."_s,
        {
            {u"", u""},
            {u"UCWprowadzenia=GB000001;MiejsceData=",
                u"Wielka Brytania nie jest już częścią UE|Brak miejsca wyp...|Brak daty wyp...|Brak godziny wyp..."},
            {u"DataPrzybycia=;PrzedstawicielPodmiotu.Nazwa=N",
                u"Brak daty przybycia towaru|Brak godziny przybycia towaru|Brak numeru EORI przedstawiciela podmiotu"},
            {u"SpecyficzneOkolicznosci=X", u"Niepoprawny kod specyficznych okoliczności"},
            {u"Nadawca.TIN= NATURAL PERSON ;Odbiorca.TIN=;Odbiorca.Kraj=PL",
                u"Jeśli nadawca nie posiada numeru EORI, pole należy pozostawić puste.|Nie podano numeru EORI odbiorcy "
                u"- trzeba...|Niepoprawny format kodu pocztowego odbiorcy, oczekiwany to 00-000"},
            {u"Towary[1].Nadawca.Nazwa=N",
                u"Nie podano numeru EORI nadawcy w pozycji towarowej nr 2 - trzeba...|Ponieważ podany jest nadawca..."},
            {u"Towary[0].KodTowarowy=847;Towary[1].KodTowarowy=9999",
                u"Błędna długość kodu CN (wymagane 4, 6, 8, 10 lub 12 cyfr) lub kod CN nie pochodzi ze słownika w "
                u"towarze 1,2"},
            {u"Towary[1].KodTowarowy=;Towary[1].Kontener[0].Nr=a-1;Towary[1].Kontener[1].Nr=ą",
                u"Niepoprawne znaki kontenerów numer 1,2 w towarze 2 ...|Wpisz opis towaru lub kod CN w towarze 2"},
            {u"Towary[1].InformacjaDodatkowa[0].Kod=10600",
                u"W deklaracji nie może wystąpić odbiorca|Należy wypełnić osobę kontaktową..."},
            {u"OsobaKontaktowa.TIN=PL3", u"W deklaracji nie może być podana osoba kontaktowa"},
            {u"Towary[1].DokumentWymagany[0].Kod=N380",
                u"Wypełnij CRN lub dodaj dokument wymagany (wskazujący na dokument transportowy) w towarze 2"},
            {u"Towary[1].DokumentWymagany=;PrzedstawienieTowaru=1", u""},
            {u"Towary[0].DokumentWymagany=;PrzedstawienieTowaru=1", u"Dokument wymagany wskazujący..."},
            {u"SpecyficzneOkolicznosci=A;Trasa=", u"Musi być przynajmniej jeden element w trasie przejazdu"},
            {u"SpecyficzneOkolicznosci=B;Trasa=;MiejsceWyladunku=", u""},
            {u"SpecyficzneOkolicznosci=C;Trasa=;TransportNaGranicy.Rodzaj=2",
                u"Muszą być przynajmniej dwa...|Rodzaj środka transportu na granicy nie może mieć wartości '1', '2', "
                u"'4'..."},
            {u"SpecyficzneOkolicznosci=E;Towary[0].DokumentWymagany[1].Kod=Y023;Towary[0].MasaBrutto=",
                u"Brak dokumentu wymaganego z kodem Y023 w towarze 2|Brak dokumentu wymaganego z kodem Y024 w towarze "
                u"1,2"},
            {u"TransportNaGranicy.Rodzaj=4;NrPrzewozowy=LOT123",
                u"Brak numeru TIN podmiotu...|Nie należy wypełniać danych transportu...|Nieprawidłowy format numeru "
                u"przewozowego..."},
            {u"TransportNaGranicy.Rodzaj=4;NrPrzewozowy=LOT1234A;PodmiotWprowadzajacy.TIN=PL4;Towary[0]."
             u"TransportNaGranicy=;Towary[1].TransportNaGranicy=",
                u""},
            {u"TransportNaGranicy.Znaki=g",
                u"Nie należy wypełniać danych...|Nie należy wypełnić w deklaracji znaków...|Znaki transportu "
                u"deklaracji mogą...|Należy podać kraj środka..."},
            {u"Towary[1].TransportNaGranicy[0].Znaki=g;Towary[0].TransportNaGranicy[0].Kraj=",
                u"Znaki transportu mogą...|Należy podać kraje środka transportu na granicy w towarze numer 1"},
            {u"Towary[1].Opakowanie[0].Rodzaj=NE;Towary[1].Opakowanie[2].Rodzaj=VR",
                u"Należy podać liczbę sztuk (większą od zera) w opakowaniu nr 1 pozycji towarowej nr 2|Należy podać "
                u"rodzaj opakowania w opakowaniu nr 2 pozycji towarowej nr 2|Sumaryczna liczba opakowań zgłoszenia "
                u"wynosi 3 - wpisz 3..."},
            {u"MiejsceZaladunku=CN Szanghaj;Towary[0].MiejsceWyladunku=XXPort",
                u"Pierwsze dwa znaki miejsca załadunku deklaracji...|Pierwsze dwa znaki miejsca wyładunku "
                u"muszą...|Miejsce wyładunku nie może..."},
            {u"MasaBrutto=3,001", u"Masa brutto zgłoszenia musi być równa sumie mas brutto towarów (3,000)"},
            {u"MasaBrutto=1;Towary[0].MasaBrutto=",
                u"Należy wpisać masę brutto przy każdym towarze|Masa brutto zgłoszenia musi być większa lub równa "
                u"sumie mas brutto towarów (2,00)"},
            {u"^NrWlasny=;^EmailPodmiotu= ;UCWprowadzenia=;Skladajacy=;TransportNaGranicy=;Nadawca=",
                u"Brak numeru własnego...|Brak adresów e-mail...|Brak urzędu celnego wprowadzenia|Brak numeru EORI "
                u"składającego|Brak rodzaju transportu na granicy deklaracji|Należy wypełnić nadawcę...|Należy podać "
                u"rodzaj środka transportu na granicy w zgłoszeniu"},
            {u"Towary[0].TransportNaGranicy=;Towary[0].Opakowanie=;LiczbaOpakowan=2;MiejsceZaladunku=;"
             u"MiejsceWyladunku=",
                u"Należy wypełnić transport na granicy...|Przy każdym towarze należy wypełnić dane opakowań|Wpisz "
                u"miejsce załadunku...|Wypełnij miejsce wyładunku..."},
            {u"TransportNaGranicy.Rodzaj=1;PodmiotWprowadzajacy.TIN=PL4;Towary[1].TransportNaGranicy[0].Znaki=1",
                u"Należy wypełnić w deklaracji znaki...|Znaki transportu na granicy muszą być 7-cyfrowe lub 8-cyfrowe "
                u"z zerem na początku (dotyczy pozycji 2)"},
            {u"Towary[0].Odbiorca.TIN=PL5;Towary[0].OsobaKontaktowa.TIN=PL6;Towary[0].MiejsceZaladunku=CNPort;"
             u"OplatyTransportoweMP=A;Towary[1].OplatyTransportoweMP=B",
                u"Nie może być podana osoba kontaktowa...|Ponieważ podany jest odbiorca...|Zbędne miejsca "
                u"załadunku...|Usuń metody płatności..."},
            {u"KolejnyUrzadWprowadzenia[0].UC=PL321010;NrPrzewozowy=XFER1",
                u"UC wprowadzenia (zakładka 1)...|Numer przewozowy nie może..."},
        });
}

TEST_F(Przywoz, KontrolaNumerujeTowaryIOKazdyKodPytaRaz) {
    TIE315 komunikat;
    komunikat.WczytajZeStringuXML(TrescPDS);
    TListaIE315Towar& towary = komunikat.DeklaracjaPrzywozowa().Towary();
    while (towary.GetIleObiektow() < 999)
        towary.DopiszObiekt(*towary[0]);
    EXPECT_FALSE(komunikat.DokumentPoprawny(false, false));
    EXPECT_EQ(towary[998]->Nr(), 999);
    EXPECT_EQ(Slowniki.IlePytan, 2);

    komunikat.SetDoPUESC(true);
    const QByteArray xml = DoWysylki(komunikat);
    TDomXML dokument;
    ASSERT_TRUE(dokument.Wczytaj(xml));
    EXPECT_EQ(xml.count("<Towar "), 999);
    EXPECT_FALSE(xml.contains("DoPUESC"));
}

TEST_F(Przywoz, KontrolaOpakowania) {
    Sprawdz<TIE315Opakowanie>("<IE315Opakowanie Rodzaj='CT' LiczbaOpakowan='0'/>", {},
        {
            {u"", u""},
            {u"Rodzaj=;LiczbaSztuk=1", u"Wybierz rodzaj opakowania"},
            {u"Rodzaj=VR;LiczbaSztuk=1", u"Zbędna liczba opakowań|Zbędna liczba sztuk"},
            {u"Rodzaj=NG", u"Wpisz liczbę sztuk|Zbędna liczba opakowań"},
            {u"Rodzaj=NE;LiczbaOpakowan=;LiczbaSztuk=0", u"Liczba sztuk musi być większa od zera"},
            {u"LiczbaOpakowan=;LiczbaSztuk=1", u"Wpisz liczbę opakowań (większą lub równą 0)|Zbędna liczba sztuk"},
            {u"LiczbaOpakowan=-1", u"Liczba opakowań musi być większa lub równa 0"},
        });

    // Marks are asked for only inside of a declaration without specific circumstances.
    TIE315 komunikat;
    komunikat.WczytajZeStringuXML(TrescPDS);
    TIE315Opakowanie& opakowanie = *komunikat.DeklaracjaPrzywozowa().Towary()[0]->Opakowanie()[0];
    EXPECT_FALSE(opakowanie.DokumentPoprawny(false, false));
    EXPECT_EQ(Pokazane.join(u'|'), u"Wpisz znaki opakowania"_s);
    komunikat.DeklaracjaPrzywozowa().SetSpecyficzneOkolicznosci(u"A"_s);
    EXPECT_TRUE(opakowanie.DokumentPoprawny(false, false));
}

TEST_F(Przywoz, BledyRozchodzaSieNaTowaryAKopiaIchNieMa) {
    TPrzywozDeklSkroc pds;
    Zmien(pds, u"PrzywozDS.DeklaracjaPrzywozowa."_s, u"^dbId=37;^Zablokowane=True;Towary[1].Nr=2;Towary[0].Nr=1");
    TQVListaIE315Towar& towary = pds.PrzywozDS().DeklaracjaPrzywozowa().Towary();
    pds.UstawBladICSPDS(1);
    pds.UstawBladICSPDS(RozneWPozycjachICS);
    EXPECT_TRUE(towary[0]->ZmienStatusBlad(BezZmianyStatusuICS, 2, false, false));
    EXPECT_EQ(towary[1]->TowarBladDok(), 1);
    QString dobra, zla;
    EXPECT_FALSE(pds.ZwinStatusyPozycji(true, true, false, dobra, zla));

    const auto kopia = Klonuj(pds);
    kopia->ZerujDaneWKopii();
    EXPECT_TRUE(kopia->PolaPusteOprocz({TPrzywozDeklSkroc::nrdbId, TPrzywozDeklSkroc::nrPrzywozDS}));
    EXPECT_EQ(kopia->PrzywozDS().DeklaracjaPrzywozowa().Towary()[0]->TowarBladDok(), 0);

    towary[1]->ZmienStatusBlad(BezZmianyStatusuICS, 2, false, false);
    EXPECT_TRUE(pds.ZwinStatusyPozycji(true, true, false, dobra, zla));
    EXPECT_EQ(pds.DaneICS().StatusBledu(), 2);
    EXPECT_TRUE(dobra.isEmpty() && zla.contains(u"nr 37 otrzymała błąd w ICS"));
}

TEST_F(Przywoz, OpisLiczySieJakWXML) {
    TIE315Towar towar;
    towar.SetOpisTowaru(u'&' + QString(278, u'x'));
    EXPECT_TRUE(towar.ZaDlugiOpisTowaru());
    EXPECT_EQ(TIE315Towar::PrzytnijOpis(towar.OpisTowaru()).size(), 276);
    EXPECT_EQ(TIE315Towar::PrzytnijOpis(u" a \r\n b "_s), u"a b"_s);
}

TEST_F(Przywoz, StatusyRozchodzaSieNaTowaryIWracaja) {
    TPrzywozDeklSkroc pds;
    Zmien(pds, u"PrzywozDS.DeklaracjaPrzywozowa."_s,
        u"^dbId=37;Towary[1].Nr=2;Towary[0].Nr=9;Towary[0].MiejsceWyladunku=PL Nowy Port;MiejsceZaladunku=PLN Port");
    TQVListaIE315Towar& towary = pds.PrzywozDS().DeklaracjaPrzywozowa().Towary();
    EXPECT_EQ(towary.JestTowarONumerze(9).Gdzie, 0);
    pds.DostosujDaneDlaICS();
    EXPECT_EQ(towary[0]->MiejsceWyladunku(), u"PLNowy Port"_s);
    EXPECT_EQ(pds.PrzywozDS().DeklaracjaPrzywozowa().MiejsceZaladunku(), u"PLN Port"_s);

    pds.UstawStatusICSPDS(2, false);
    EXPECT_EQ(towary[1]->TowarStatDok(), 2);
    pds.UstawStatusICSPDS(RozneWPozycjachICS, true);
    EXPECT_FALSE(towary[0]->ZmienStatusBlad(1, 0, false, true));
    EXPECT_TRUE(towary[0]->ZmienStatusBlad(3, 0, false, true));
    QString dobra, zla;
    EXPECT_FALSE(pds.ZwinStatusyPozycji(true, true, true, dobra, zla));
    EXPECT_EQ(pds.DaneICS().StatusDokumentu(), RozneWPozycjachICS);
    towary[1]->ZmienStatusBlad(3, 0, false, true);
    EXPECT_TRUE(pds.ZwinStatusyPozycji(true, true, true, dobra, zla));
    EXPECT_EQ(dobra,
        u"Przywozowa deklaracja skrócona nr 37 otrzymała status w ICS: [clMaroon,fsBold]%1[]"_s.arg(OpisStatusuICS(3)));
    EXPECT_EQ(pds.DaneICS().StatusDokumentu(), 3);
    EXPECT_FALSE(towary[0]->GetMaWartosc(TQVIE315Towar::nrStatusDokumentu));

    pds.OdswiezDane({});
    EXPECT_EQ(pds.PrzywozDS().NrWlasny(), QString());
    pds.OdswiezDane(odpNrPDS);
    EXPECT_EQ(pds.PrzywozDS().NrWlasny().mid(2, 9), u"PDS000011"_s);
}

TEST_F(Przywoz, KontrolaZawiadomieniaOPrzybyciu) {
    Sprawdz<TIE347>(Przybycie, u"ZawiadomienieOPrzybyciu."_s,
        {
            {u"", u""},
            {u"PrzedstawienieTowaru=", u"Brak przedstawienia towaru"},
            {u"DataPrzybycia=;DataPrzedstawienia=2024-03-05;PodmiotWprowadzajacy=;TransportNaGranicy=;"
             u"PrzedstawienieTowaru[0].DokumentPrzewozowy.Kod=N740",
                u"Brak oczekiwanej daty przybycia|Brak oczekiwanej godziny przybycia|Brak oczekiwanej godziny "
                u"przedstawienia...|Brak numeru EORI podmiotu...|Brak kodu rodzaju transportu...|Wypełnij nr dokumentu "
                u"przewozowego w przedstawieniu towaru nr 1"},
            {u"TransportNaGranicy.Rodzaj=4;TransportNaGranicy.Znaki=LOT1234", u""},
            {u"TransportNaGranicy.Rodzaj=4;TransportNaGranicy.Znaki=LOT12345", u"Znaki transporu na granicy..."},
            {u"TransportNaGranicy.Rodzaj=1;TransportNaGranicy.Znaki=123456",
                u"Znaki transportu deklaracji muszą być 7-cyfrowe lub 8-cyfrowe"},
            {u"PrzedstawienieTowaru[0].DaneCelne[0].MRN=",
                u"W 1. przedstawieniu towaru (pozycje: 1) brak kodu kraju...|W 1. przedstawieniu towaru (pozycje: 1) "
                u"prawdopodobnie...|W 1. przedstawieniu towaru (pozycje: 1) są podane...|W 1. przedstawieniu towaru "
                u"brak MRN w danych celnych nr 1"},
            {u"PrzedstawienieTowaru[0].Wprowadzenie=",
                u"Nie wypełniono atrybutu Wprowadzenie w Przedstawieniu towaru nr 1"},
            {u"PrzedstawienieTowaru[0].Wprowadzenie=;PrzedstawienieTowaru[0].DaneCelne[0].Szczegoly[1].Wprowadzenie=2",
                u"Nie wypełniono atrybutu Wprowadzenie w Szczegółach w Przedstawieniu towaru nr 1"},
            {u"PrzedstawienieTowaru[0].DaneCelne[0].Wprowadzenie=1",
                u"Wypełniono pole Wprowadzenie w Przedstawieniu towaru nr 1, ale również w  Danych "
                u"Celnych.|Wprowadzenie musi mieć wartość 2..."},
            {u"PrzedstawienieTowaru[0].DaneCelne[0].Wprowadzenie=1;TransportNaGranicy.Rodzaj=1;TransportNaGranicy."
             u"Znaki=1234567",
                u"Wypełniono pole...|Ponieważ w komunikacie występuje..."},
        });
    Odpowiedz = odpTak;
    Pytania.clear();
    Sprawdz<TIE347>(Przybycie, u"ZawiadomienieOPrzybyciu.PrzedstawienieTowaru[0].DaneCelne[0]."_s,
        {{u"Wprowadzenie=1;Szczegoly[0].Wprowadzenie=1", u""}});
    EXPECT_EQ(Pytania.size(), 2);
}
