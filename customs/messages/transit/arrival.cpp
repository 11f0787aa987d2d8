#include "customs/messages/transit/arrival.h"
#include "customs/messages/transit/headers.h"
#include "customs/messages/transit/transit_checks.h"

KLASA_DEF(TIE07);
KLASA_DEF(TIE07ZawiadomienieOPrzybyciu);
KLASA_DEF(TIE07Zdarzenie);
LISTA_DEF(TIE07ListaZdarzenie);
KLASA_DEF(TIE07Rodzaj);
KLASA_DEF(TIE07UC);
KLASA_DEF(TIE07Lokalizacja);
KLASA_DEF(TIE07PrzedstawiajacyOdbiorca);
KLASA_DEF(TIE07Przedstawiciel);
KLASA_DEF(TIE07MiejsceData);
KLASA_DEF(TIE44Kontener);
LISTA_DEF(TIE44ListaKontener);
KLASA_DEF(TIE07Przeladunek);
KLASA_DEF(TIE07Transport);
KLASA_DEF(TIE07InneZdarzenie);
KLASA_DEF(TIE44Zamkniecie);
LISTA_DEF(TIE44ListaZamkniecie);
KLASA_DEF(TIE44ZamknieciaCelne);

namespace {

constexpr TDateTime PoczatekNCTS2{41566};  // 19 October 2013
constexpr QStringView ZamkniecieZPrefiksem = u"typy:Zamkniecie";

template<class T> void SprawdzAdnotacje(TKontrolaKomunikatu& kontrola, const T& zdarzenie) {
    kontrola.Gdy(SameSpacje(zdarzenie.WladzeAdnotacji()), u"błędna nazwa władz adnotacji (same spacje w tekscie)");
    kontrola.Gdy(
        SameSpacje(zdarzenie.MiejsceAdnotacji()), u"błędna nazwa miejsca władz adnotacji (same spacje w tekscie)");
}

void SprawdzPrzeladunek(TKontrolaKomunikatu& kontrola, TIE07Przeladunek& przeladunek) {
    if (!przeladunek.PolaMajaWartosc({TIE07Przeladunek::nrTransport, TIE07Przeladunek::nrKontener}, kpdKtorekolwiek)) {
        kontrola.Dodaj(u"w zdarzeniu muszą wystąpić dane środka transportu lub numery kontenerów"_s);
    } else {
        kontrola.Gdy(
            !przeladunek.Transport().GetMaWartosc(-1), u"w danych środka transportu muszą wystąpić znaki lub kraj");
        const auto zlyNumer = [](const TIE44Kontener& kontener) {
            return !std::ranges::all_of(kontener.Nr(), JestCyfraLubDuzaLitera);
        };
        kontrola.Gdy(KtorysElement(przeladunek.Kontener(), zlyNumer),
            u"numery kontenerów mogą składać się wyłącznie z dużych liter A-Z oraz cyfr");
    }
    SprawdzAdnotacje(kontrola, przeladunek);
}

void SprawdzZamkniecia(TKontrolaKomunikatu& kontrola, TIE44ZamknieciaCelne& zamkniecia) {
    if (!zamkniecia.GetMaWartosc(TIE44ZamknieciaCelne::nrIlosc))
        kontrola.Dodaj(u"brak ilości zamknięć celnych"_s);
    else
        kontrola.Gdy(zamkniecia.Ilosc() <= 0, u"ilość zamknięć celnych musi być większa od zera");
    kontrola.Gdy(zamkniecia.Zamkniecie().ListaPusta(), u"liczba numerów zamknięć musi być większa od zera");
    kontrola.Gdy(KtorysElement(zamkniecia.Zamkniecie(),
                     [](const TIE44Zamkniecie& zamkniecie) { return JestPusty(zamkniecie.Nr()); }),
        u"na liście zamknięć znajdują się zamknięcia bez wpisanego numeru");
}

}  // namespace

QString TIE07::AliasXMLPolaNr(int nrPola) const {
    return nrPola == -1 ? (DoPUESC() ? u"IE007"_s : u"IE07"_s) : TPrzodek::AliasXMLPolaNr(nrPola);
}

bool TIE07::MoznaCzytacDaneTypu(QStringView nazwaTypu) const {
    return nazwaTypu.compare(u"IE007", Qt::CaseInsensitive) == 0 || TPrzodek::MoznaCzytacDaneTypu(nazwaTypu);
}

void TIE07::WczytajXMLCalosc(TOdczytywaczXML& odczytywacz) {
    TObiekt::WczytajXMLCalosc(odczytywacz);
    PrzepiszDaneNCTS2DoNCTS();
}

void TIE07::WykonajOdczytTekstowy(TOdczytywaczTekstu& odczytywacz) {
    TObiekt::WykonajOdczytTekstowy(odczytywacz);
    UsunPowtorzoneNumeryNCTS(*this);
}

bool TIE07::CzyPU() const {
    const TIE07ZawiadomienieOPrzybyciu* tresc = ZawiadomienieOPrzybyciuLubNic();
    return tresc && tresc->RodzajLubNic() && tresc->RodzajLubNic()->PU();
}

bool TIE07::DokumentPoprawny(bool, bool pytajOIgnorowanieBledow) {
    TKontrolaKomunikatu kontrola;
    TIE07ZawiadomienieOPrzybyciu& tresc = ZawiadomienieOPrzybyciu();
    SprawdzNumeryNCTS(kontrola, tresc, DoPUESC(), u"07");

    const bool uproszczona = CzyPU(), dawne = tresc.MiejsceData().Data() < PoczatekNCTS2;
    const bool maPozwolenie = !tresc.Rodzaj().NrPozwolenia().isEmpty();
    if (!tresc.Rodzaj().GetMaWartosc(TIE07Rodzaj::nrPU))
        kontrola.Dodaj(u"błędna wartość znacznika \"W procedurze uproszczonej\""_s);
    else if (uproszczona && !dawne)
        kontrola.Gdy(!maPozwolenie, u"brak numeru pozwolenia");
    else
        kontrola.Gdy(maPozwolenie, u"zbędny numer pozwolenia");

    kontrola.Wymagaj(tresc.UC(), {{TIE07UC::nrUCPrzedstawienia, u"brak numeru urzędu celnego zgłoszenia"}});
    const QString miejsceTowaru = tresc.UC().Lokalizacja().Opis();
    kontrola.Gdy(!dawne && !uproszczona && JestPusty(miejsceTowaru), u"brak miejsca gdzie znajduje się towar");
    kontrola.Gdy(SameSpacje(miejsceTowaru), u"błędny opis miejsca, gdzie znajduje się towar (same spacje w tekscie)");
    constexpr int maksZdarzen = 10;
    kontrola.Gdy(
        tresc.Zdarzenie().GetIleObiektow() > maksZdarzen, u"zbyt duża liczba zdarzeń - maksymalnie %d", {maksZdarzen});
    kontrola.Wymagaj(tresc.MiejsceData(),
        {{TIE07MiejsceData::nrData, u"brak daty zgłoszenia"},
            {TIE07MiejsceData::nrMiejsce, u"brak miejsca złożenia zawiadomienia"}});

    TIE07PrzedstawiajacyOdbiorca& odbiorca = tresc.PrzedstawiajacyOdbiorca();
    SprawdzAdresOdbiorcyNCTS(kontrola, odbiorca);
    if (JestPusty(odbiorca.TIN())) {
        kontrola.Gdy(uproszczona, u"brak EORI Przedstawiającego Odbiorcy");
        kontrola.Gdy(JestPusty(odbiorca.Przedstawiciel().TIN()),
            u"przy braku EORI Przedstawiającego, należy podać EORI Przedstawiciela");
    }
    return kontrola.Wynik(true, pytajOIgnorowanieBledow);
}

bool TIE07Zdarzenie::DokumentPoprawny(bool, bool pytajOIgnorowanieBledow) {
    TKontrolaKomunikatu kontrola;
    kontrola.WymagajTekstu(*this, {{nrMiejsce, u"brak miejsca zdarzenia"}, {nrKraj, u"brak kraju zdarzenia"}});
    if (GetMaWartosc(nrPrzeladunek)) {
        SprawdzPrzeladunek(kontrola, Przeladunek());
    } else if (GetMaWartosc(nrInneZdarzenie)) {
        kontrola.Gdy(SameSpacje(InneZdarzenie().Opis()), u"błędny opis innego zdarzenia (same spacje w tekscie)");
        SprawdzAdnotacje(kontrola, InneZdarzenie());
    } else {
        kontrola.Dodaj(u"brak danych przeładunku/innego zdarzenia"_s);
    }
    if (GetMaWartosc(nrZamknieciaCelne)) SprawdzZamkniecia(kontrola, ZamknieciaCelne());
    return kontrola.Wynik(true, pytajOIgnorowanieBledow);
}

bool TIE44Zamkniecie::DokumentPoprawny(bool, bool pytajOIgnorowanieBledow) {
    TKontrolaKomunikatu kontrola;
    kontrola.Wymagaj(*this, {{nrNr, u"wymagany jest numer zamknięcia"}});
    return kontrola.Wynik(true, pytajOIgnorowanieBledow);
}

bool TIE44Kontener::DokumentPoprawny(bool, bool pytajOIgnorowanieBledow) {
    TKontrolaKomunikatu kontrola;
    kontrola.Wymagaj(*this, {{nrNr, u"wymagany jest numer kontenera"}});
    return kontrola.Wynik(true, pytajOIgnorowanieBledow);
}

QString TIE07PrzedstawiajacyOdbiorca::AliasXMLPolaNr(int nrPola) const {
    return NazwaXMLWgFormyNCTS<TIE07>(*this, TObiekt::AliasXMLPolaNr(nrPola));
}

QString TIE44ZamknieciaCelne::AliasXMLPolaNr(int nrPola) const {
    const TIE07* komunikat = nrPola == nrZamkniecie ? DajRodzica<TIE07>() : nullptr;
    return komunikat && komunikat->DoPUESC() ? ZamkniecieZPrefiksem.toString() : TObiekt::AliasXMLPolaNr(nrPola);
}

int TIE44ZamknieciaCelne::NrPolaOAliasieXML(QAnyStringView nazwa) const {
    return QAnyStringView::compare(nazwa, ZamkniecieZPrefiksem, Qt::CaseInsensitive) == 0
        ? nrZamkniecie
        : TObiekt::NrPolaOAliasieXML(nazwa);
}
