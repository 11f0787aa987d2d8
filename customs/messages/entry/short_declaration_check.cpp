// The rules for a short declaration, and for those of its parts that are edited on their own.
#include "base/text/customs_numbers.h"
#include "base/text/dates.h"
#include "base/text/identifiers.h"
#include "customs/declaration/sets/import_data.h"
#include "customs/messages/common/checks.h"
#include "customs/messages/common/own_numbers.h"
#include "customs/messages/entry/short_declaration.h"

namespace {

using TDeklaracja = TDSDeklaracjaSkrocona;

constexpr int MaksZamkniec = 9, MaksElementow = 99;
constexpr TDateTime PoczatekWymoguEORI{42289};  // 12 October 2015

void SprawdzLiczbeZamkniec(TKontrolaKomunikatu& kontrola, const TDSListaZamkniecie& zamkniecia) {
    kontrola.Gdy(
        zamkniecia.GetIleObiektow() > MaksZamkniec, u"nie może być więcej niż %d zamknięć celnych", {MaksZamkniec});
}

void SprawdzIlosci(TKontrolaKomunikatu& kontrola, TDeklaracja& deklaracja) {
    if (deklaracja.GetMaWartosc(TDeklaracja::nrLiczbaOpakowan)) {
        const int liczba = deklaracja.LiczbaOpakowan(), suma = deklaracja.Opakowania().SumaOpakowan();
        kontrola.Gdy(liczba != suma,
            u"wpisana liczba opakowań (%d) nie zgadza się z sumą opakowań z listy opakowań (%d)", {liczba, suma});
        kontrola.Gdy(liczba <= 0, u"liczba opakowań musi być większa od zera");
    } else {
        kontrola.Dodaj(u"brak liczby opakowań"_s);
    }
    kontrola.Gdy(deklaracja.Opakowania().GetIleObiektow() > 1,
        u"do Celiny wysłane zostanie tylko pierwsze wpisane opakowanie\rnatomiast na wydruku pojawią się wszystkie");
    const bool maBrutto = deklaracja.GetMaWartosc(TDeklaracja::nrMasaBrutto),
               maNetto = deklaracja.GetMaWartosc(TDeklaracja::nrMasaNetto);
    kontrola.Gdy(
        deklaracja.MasaBrutto() <= 0, maBrutto ? u"masa brutto musi być większa od zera"_s : u"brak masy brutto"_s);
    kontrola.Gdy(
        deklaracja.MasaNetto() <= 0, maNetto ? u"masa netto musi być większa od zera"_s : u"brak masy netto"_s);
    kontrola.Gdy(maBrutto && maNetto && deklaracja.MasaNetto() > deklaracja.MasaBrutto(),
        u"masa brutto nie może być mniejsza niż masa netto");
}

void SprawdzUrzad(TKontrolaKomunikatu& kontrola, TDSUC& urzad) {
    if (urzad.UCDeklaracji().isEmpty())
        kontrola.Dodaj(u"brak kodu urzędu celnego deklaracji"_s);
    else
        kontrola.Gdy(!urzad.UCDeklaracji().startsWith(u"PL"),
            u"błędny numer kodu urzędu celnego deklaracji (powinien zaczynać się od \"PL\")");
    const TDSLokalizacja& lokalizacja = urzad.Lokalizacja();
    kontrola.Gdy(!lokalizacja.PolaMajaWartosc(
                     {TDSLokalizacja::nrMiejsce, TDSLokalizacja::nrUC, TDSLokalizacja::nrOpis}, kpdKtorekolwiek),
        u"brak lokalizacji towaru");
    kontrola.Gdy(!lokalizacja.UC().isEmpty() && !lokalizacja.UC().startsWith(u"PL"),
        u"błędny numer kodu urzędu celnego lokalizacji towaru (powinien zaczynać się od \"PL\")");
}

void SprawdzPrzedstawiajacego(TKontrolaKomunikatu& kontrola, const TDSPrzedstawiajacy& osoba, TDateTime data) {
    if (!osoba.GetMaWartosc(-1)) return kontrola.Dodaj(u"brak danych przedstawiającego"_s);
    WymagajDanychPrzedstawiajacego(kontrola, osoba);
    if (osoba.Regon().isEmpty())
        kontrola.Dodaj(u"brak REGON-u przedstawiającego"_s);
    else if (osoba.Regon().size() != 14)
        kontrola.Dodaj(u"błędny REGON przedstawiającego - musi mieć 14 znaków długości"_s);
    else
        kontrola.Gdy(!CzyPoprawnyREGON(osoba.Regon()), u"błędny REGON przedstawiającego");
    if (QString blad; !JestPusty(osoba.NrSwiadAEO()) && !SprawdzNumerAEO(osoba.NrSwiadAEO(), blad))
        kontrola.Dodaj(u"przedstawiający ma "_s + blad);
    kontrola.Gdy(
        !JestPusty(osoba.EMail()) && !CzyZnakiAdresuEmail(osoba.EMail()), u"niepoprawny e-mail przedstawiającego");
    if (data < PoczatekWymoguEORI) return;
    if (osoba.EORI().isEmpty())
        kontrola.Dodaj(u"brak numeru EORI lub wartości \"NATURAL PERSON\" przedstawiającego"_s);
    else
        kontrola.Gdy(CzyBlednyIdentyfikatorOsoby(osoba.EORI()), u"błędne EORI przedstawiającego");
}

void SprawdzListy(TKontrolaKomunikatu& kontrola, TDeklaracja& deklaracja) {
    const auto zaDluga = [](const TListaBazowa& lista) { return lista.GetIleObiektow() > MaksElementow; };
    kontrola.Gdy(deklaracja.Transport().ListaPusta() || zaDluga(deklaracja.Transport()),
        u"musi być co najmniej jeden i co najwyżej %d środków transportu", {MaksElementow});
    kontrola.SprawdzElementy(deklaracja.Transport(), u"błędny środek transp. nr %d: %s");
    kontrola.Gdy(zaDluga(deklaracja.Kontener()), u"może być co najwyżej %d kontenerów", {MaksElementow});
    kontrola.SprawdzElementy(deklaracja.Kontener(), u"błędny kontener nr %d: %s");
    kontrola.Gdy(
        zaDluga(deklaracja.DokumentPoprzedni()), u"może być co najwyżej %d dokumentów poprzednich", {MaksElementow});
    kontrola.Gdy(
        zaDluga(deklaracja.DokumentWymagany()), u"może być co najwyżej %d dokumentów wymaganych", {MaksElementow});
    kontrola.SprawdzElementy(deklaracja.DokumentPoprzedni(), u"błędne dane dokumentu poprz. nr %d: %s");
    kontrola.SprawdzElementy(deklaracja.DokumentWymagany(), u"błędne dane dokumentu wymag. nr %d: %s");
}

}  // namespace

bool TDSZamkniecie::DokumentPoprawny(bool pokazInfo, bool pytajOIgnorowanieBledow, TStringList* zewnListaBledow) {
    TKontrolaKomunikatu kontrola;
    kontrola.Gdy(Ilosc() <= 0,
        GetMaWartosc(nrIlosc) ? u"ilość zamknięć musi być większa od zera"_s : u"brak ilości zamknięcia"_s);
    kontrola.Gdy(JestPusty(Nr()), Nr().isEmpty() ? u"brak numeru zamknięcia celnego"_s : u"błędny numer zamknięcia"_s);
    return kontrola.Wynik(pokazInfo, pytajOIgnorowanieBledow, zewnListaBledow);
}

bool TDSTransport::DokumentPoprawny(bool pokazInfo, bool pytajOIgnorowanieBledow, TStringList* zewnListaBledow) {
    TKontrolaKomunikatu kontrola;
    SprawdzSrodekTransportu(kontrola, Rodzaj(), Znaki(), Kraj(),
        u"nieprawidłowe znaki środka transportu - mogą się składać tylko z dużych liter, cyfr oraz znaku /");
    SprawdzLiczbeZamkniec(kontrola, Zamkniecie());
    return kontrola.Wynik(pokazInfo, pytajOIgnorowanieBledow, zewnListaBledow);
}

bool TDSKontener::DokumentPoprawny(bool pokazInfo, bool pytajOIgnorowanieBledow, TStringList* zewnListaBledow) {
    TKontrolaKomunikatu kontrola;
    if (JestPusty(Nr()))
        kontrola.Dodaj(u"brak numeru kontenera"_s);
    else if (!CzyTylkoLiteryICyfry(Nr()))
        kontrola.Dodaj(Format(u"błędny numer \"%s\" kontenera (tylko znaki A-Z i 0-9)", {Nr()}));
    else if (pytajOIgnorowanieBledow && !CzyPoprawnyNumerKontenera(Nr()))
        kontrola.Dodaj(KomunikatBlednegoNumeruKontenera(Nr()));
    SprawdzLiczbeZamkniec(kontrola, Zamkniecie());
    return kontrola.Wynik(pokazInfo, pytajOIgnorowanieBledow, zewnListaBledow);
}

bool TDSDokumentPoprzedni::DokumentPoprawny(
    bool pokazInfo, bool pytajOIgnorowanieBledow, TStringList* zewnListaBledow) {
    TKontrolaKomunikatu kontrola;
    SprawdzKodINumerDokumPoprz(kontrola, Kod(), Nr());
    kontrola.Gdy(GetMaWartosc(nrNrVizovo) && !SprawdzFormatNrDokumPoprz25(NrVizovo()),
        u"prawdopodobnie nieprawidłowy Numer Vizovo");
    return kontrola.Wynik(pokazInfo, pytajOIgnorowanieBledow, zewnListaBledow);
}

bool TDSDokumentWymagany::DokumentPoprawny(bool pokazInfo, bool pytajOIgnorowanieBledow, TStringList* zewnListaBledow) {
    TKontrolaKomunikatu kontrola;
    kontrola.Wymagaj(*this, {{nrKod, u"brak kodu dokumentu wymaganego"}});
    return kontrola.Wynik(pokazInfo, pytajOIgnorowanieBledow, zewnListaBledow);
}

bool TDS::DobryNrWlasnyDS() {
    const QString numer = DeklaracjaSkrocona().NrWlasny();
    return numer.size() >= 4 && numer[2] == u'D'
        && numer.startsWith(DwieCyfryRoku(DecodeDate(DeklaracjaSkrocona().MiejsceData().Data()).Rok));
}

QString TDS::DajOpisTowExt(qint16& pozostaloZnakowOpisu) {
    const qsizetype pozostalo = DeklaracjaSkrocona().RozmPolaNr(TDeklaracja::nrOpisTowaru)
        - ZlaczWiersze(DeklaracjaSkrocona().OpisTowaru()).size();
    pozostaloZnakowOpisu = qint16(std::max<qsizetype>(pozostalo, -std::numeric_limits<qint16>::max()));
    return {};
}

void TDS::SprawdzDane(TStringList& bledy) {
    TKontrolaKomunikatu kontrola;
    TDeklaracja& deklaracja = DeklaracjaSkrocona();
    const TDSMiejsceData& zlozenie = deklaracja.MiejsceData();
    kontrola.Gdy(deklaracja.NrWlasny().isEmpty(), u"brak numeru własnego deklaracji");
    kontrola.Gdy(!DobryNrWlasnyDS(),
        u"niepoprawny numer własny deklaracji - powinien być zgodny z formatem %sDSxxxxxxxxxx",
        {DwieCyfryRoku(DecodeDate(Now()).Rok)});
    kontrola.Wymagaj(zlozenie, {{TDSMiejsceData::nrData, u"brak daty deklaracji"}});
    SprawdzIlosci(kontrola, deklaracja);
    kontrola.Gdy(JestPusty(deklaracja.OpisTowaru()), u"błędny (pusty lub same spacje) opis towaru");
    qint16 pozostalo = 0;
    DajOpisTowExt(pozostalo);
    kontrola.Gdy(pozostalo < 0, u"maksymalna liczba %d znaków opisu towaru przekroczona o %d ",
        {deklaracja.RozmPolaNr(TDeklaracja::nrOpisTowaru), -pozostalo});
    SprawdzUrzad(kontrola, deklaracja.UC());
    SprawdzPrzedstawiajacego(kontrola, deklaracja.Przedstawiajacy(), zlozenie.Data());
    SprawdzListy(kontrola, deklaracja);
    kontrola.Wymagaj(zlozenie,
        {{TDSMiejsceData::nrNazwiskoImie, u"brak imienia i nazwiska składającego deklarację"},
            {TDSMiejsceData::nrMiejsce, u"brak miejsca złożenia deklaracji"},
            {TDSMiejsceData::nrRegon, u"brak REGON-u składającego"}});
    kontrola.Gdy(!zlozenie.Regon().isEmpty() && !CzyPoprawnyREGON(zlozenie.Regon()), u"błędny REGON składającego");
    int nr = 0;
    for (const TDSOdbiorca& odbiorca : deklaracja.Odbiorcy())
        kontrola.Gdy(JestPusty(odbiorca.Nazwa()), u"brak nazwy odbiorcy o numerze %d", {++nr});
    bledy.AddStrings(kontrola.Bledy);
}

bool TDS::DokumentPoprawny(bool pokazInfo, bool pytajOIgnorowanieBledow) {
    TKontrolaKomunikatu kontrola;
    SprawdzDane(kontrola.Bledy);
    return kontrola.Wynik(pokazInfo, pytajOIgnorowanieBledow);
}
