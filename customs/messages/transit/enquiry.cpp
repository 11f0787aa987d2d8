#include "customs/messages/transit/enquiry.h"
#include "customs/messages/common/checks.h"
#include "customs/messages/transit/headers.h"

KLASA_DEF(TIE141);
KLASA_DEF(TIE141PoszukiwanieTranzytu);
KLASA_DEF(TIE141GlownyZobowiazany);
KLASA_DEF(TIE141GlownyZobowiazanyPrzedstawiciel);
KLASA_DEF(TIE141UC);
KLASA_DEF(TIE141RzeczywistyOdbiorca);
KLASA_DEF(TIE141Poszukiwanie);

void TIE141::WczytajXMLCalosc(TOdczytywaczXML& odczytywacz) {
    TObiekt::WczytajXMLCalosc(odczytywacz);
    PrzepiszDaneNCTS2DoNCTS();
}

void TIE141::WykonajOdczytTekstowy(TOdczytywaczTekstu& odczytywacz) {
    TObiekt::WykonajOdczytTekstowy(odczytywacz);
    UsunPowtorzoneNumeryNCTS(*this);
}

bool TIE141::DokumentPoprawny(bool pokazInfo, bool pytajOIgnorowanieBledow) {
    TKontrolaKomunikatu kontrola;
    TIE141PoszukiwanieTranzytu& tresc = PoszukiwanieTranzytu();
    kontrola.Gdy(tresc.NrWlasny().isEmpty(), u"brak numeru własnego deklaracji");
    SprawdzPoczatekNrWlasnego(DoPUESC(), tresc.NrWlasny(), u"141", kontrola.Bledy);
    kontrola.Gdy(
        tresc.MRN().size() != 18, tresc.MRN().isEmpty() ? u"brak numeru MRN"_s : u"niepoprawna długość numeru MRN"_s);
    kontrola.Wymagaj(tresc.UC(),
        {{TIE141UC::nrUCPoszukiwania, u"brak urzędu celnego poszukiwania"},
            {TIE141UC::nrUCOkazania, u"brak urzędu celnego okazania"}});
    kontrola.Wymagaj(
        tresc.Poszukiwanie(), {{TIE141Poszukiwanie::nrDataDostarczeniaTC11, u"brak daty dostarczenia TC11"}});
    using TOdbiorca = TIE141RzeczywistyOdbiorca;
    kontrola.Wymagaj(tresc.RzeczywistyOdbiorca(),
        {{TOdbiorca::nrNazwa, u"brak nazwy rzeczywistego odbiorcy"},
            {TOdbiorca::nrUlicaNumer, u"brak adresu rzeczywistego odbiorcy"},
            {TOdbiorca::nrKodPocztowy, u"brak kodu pocztowego rzeczywistego odbiorcy"},
            {TOdbiorca::nrMiejscowosc, u"brak miejscowości rzeczywistego odbiorcy"},
            {TOdbiorca::nrKraj, u"brak kodu kraju rzeczywistego odbiorcy"}});
    return kontrola.Wynik(pokazInfo, pytajOIgnorowanieBledow);
}

QString TIE141GlownyZobowiazany::AliasXMLPolaNr(int nrPola) const {
    return NazwaXMLWgFormyNCTS<TIE141>(*this, TObiekt::AliasXMLPolaNr(nrPola));
}
