/*
 * Checks a request to invalidate a declaration. All findings go into one TKontrolaKomunikatu, so
 * the user sees every gap at once instead of the first one, and Wynik turns them into the answer.
 * Nothing in the request is changed.
 */
#include "customs/messages/entry/invalidation.h"
#include "base/text/dates.h"
#include "customs/messages/common/checks.h"

KLASA_DEF(TWOU);
KLASA_DEF(TWOUWniosekOUniewaznienie);
KLASA_DEF(TWOUUC);
KLASA_DEF(TWOUZglaszajacy);
KLASA_DEF(TWOUMiejsceData);

bool TWOU::DokumentPoprawny(bool pokazInfo, bool pytajOIgnorowanieBledow) {
    TKontrolaKomunikatu kontrola;
    TWOUWniosekOUniewaznienie& wniosek = WniosekOUniewaznienie();
    kontrola.Wymagaj(*this,
        {{nrEmailPodmiotu,
            u"brak adresu e-mail - wymagany jest, jeśli komunikat ten będzie przesyłany pocztą elektroniczną"}});
    // In 2024 the number must start with 24WOU. The year is today's, so a number given in an
    // earlier year is refused.
    const QString poczatek = DwieCyfryRoku(DecodeDate(Now()).Rok) + u"WOU"_s;
    if (wniosek.NrWlasny().isEmpty())
        kontrola.Dodaj(u"brak numeru własnego deklaracji"_s);
    else
        kontrola.Gdy(!wniosek.NrWlasny().startsWith(poczatek),
            u"niepoprawny nr własny - powinien rozpoczynać się od %s...", {poczatek});
    kontrola.Gdy(wniosek.UniewaznianyNrVizovo().isEmpty(), u"brak numeru unieważnianego dokumentu");
    // One test covers both a missing code and one of the wrong length.
    kontrola.Gdy(wniosek.UC().UCZgloszenia().size() != 8, u"brak/błąd urzędu celnego zgłoszenia");

    using TOsoba = TWOUZglaszajacy;
    // Asks about the declarant as a whole. If it is entirely empty, one message replaces the six
    // on single fields.
    if (const TOsoba& osoba = wniosek.Zglaszajacy(); osoba.GetMaWartosc(-1)) {
        kontrola.Wymagaj(osoba,
            {{TOsoba::nrNazwa, u"brak nazwy zgłaszającego"}, {TOsoba::nrUlicaNumer, u"brak adresu zgłaszającego"},
                {TOsoba::nrKodPocztowy, u"brak kodu pocztowego zgłaszającego"},
                {TOsoba::nrMiejscowosc, u"brak miejscowości zgłaszającego"},
                {TOsoba::nrKraj, u"brak kodu kraju zgłaszającego"}, {TOsoba::nrTIN, u"brak TIN-u zgłaszającego"}});
        // Optional, but when given it must be the 14-character form.
        kontrola.Gdy(
            !osoba.Regon().isEmpty() && osoba.Regon().size() != 14, u"REGON zgłaszającego musi mieć 14 znaków");
    } else {
        kontrola.Dodaj(u"brak danych zgłaszającego"_s);
    }
    kontrola.Wymagaj(wniosek.MiejsceData(),
        {{TWOUMiejsceData::nrNazwiskoImie, u"brak nazwiska i imienia"}, {TWOUMiejsceData::nrData, u"brak daty"},
            {TWOUMiejsceData::nrMiejsce, u"brak miejsca"}});
    kontrola.Gdy(wniosek.Powod().isEmpty(), u"brak powodu unieważnienia");
    return kontrola.Wynik(pokazInfo, pytajOIgnorowanieBledow);
}
