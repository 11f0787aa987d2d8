#include "customs/messages/export/exit_arrival.h"
#include "testing/customs/host_services.h"
#include "testing/customs/message_checks.h"

using PrzybycieDoWyprowadzenia = TTestKontroli;

TEST_F(PrzybycieDoWyprowadzenia, Kontrola) {
    TSlownikiTestowe slowniki;
    slowniki.Wpisy = {{36, u"3PL21", u"tranzyt"}};
    Sprawdz<TIE507>(R"(<IE507 NrWlasny='N' EmailPodmiotu='a@b.pl'>
        <ZawiadomienieOPrzybyciu MRN='24PL321010E0000218' DeklaracjaECS='0' ZgloszenieECS='1' UCWyprowadzenia='PL321010'>
        <Przedstawiajacy TIN='PL1' Nazwa='N' UlicaNumer='U' KodPocztowy='K' Miejscowosc='M' Kraj='PL'/>
        <Lokalizacja Opis='rampa'/><MiejsceData Miejsce='Gdynia' Data='2024-03-05'/></ZawiadomienieOPrzybyciu></IE507>)",
        u"ZawiadomienieOPrzybyciu."_s,
        {
            {u"", u""},
            {u"MRN=x;DeklaracjaECS=;UCWyprowadzenia=DE321010",
                u"niepoprawny numer MRN|brak informacji, czy...|niepoprawny kod urzędu celnego..."},
            {u"MRN=x;ZgloszenieECS=False;Towar[0].OpisTowaru=O", u""},
            {u"ZgloszenieECS=False;Przedstawiajacy=;Lokalizacja=",
                u"brak danych przedstawiającego|brak lokalizacji towaru|dla zgłoszenia nie będącego..."},
            {u"ZgloszenieECS=False;Skladowanie=True;Towar[0].Nr=1",
                u"jeśli towar jest składowany...|błędny towar nr 1: \"brak opakowań\",\"brak opisu towaru\""},
            {u"Towar[0].OpisTowaru=O;Towar[0].Opakowanie[0].Rodzaj=NF",
                u"jeśli zgłoszenie było...|błędny towar nr 1: \"błędne opakowanie nr 1: \"\"brak wymaganej liczby "
                u"sztuk\"\"\""},
            {u"Tranzyt=True;InformacjaDodatkowa[0].Kod=X",
                u"niepoprawny kod w informacji dodatkowej nr 1|brak uszczegółowienia w informacji dodatkowej nr "
                u"1|dodaj informację..."},
            {u"InformacjaDodatkowa[0].Kod=3PL21;InformacjaDodatkowa[0].Tekst=T",
                u"zaznacz pole \"Tranzyt po wywozie\"..."},
            {u"InformacjaDodatkowa[99].Kod=X", u"może być co najwyżej 99 informacji dodatkowych"},
        });
}
