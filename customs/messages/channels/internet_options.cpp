/*
 * Keeps two sets of proxy settings in step within one object: fields 0 to 8 and their twins,
 * fields 9 to 17. UstawNiepuste deciphers a password first, then carries the value to the twin and
 * brings HasloSzyfrowane up to date. TUstawieniaProxy moves the Proxy_ set in one go under a lock.
 */
#include "customs/messages/channels/internet_options.h"
#include "customs/messages/channels/secrets.h"
#include <QScopedValueRollback>

KLASA_DEF(TOpcjeProxy);
KLASA_DEF(TOpcjePolaczBezp);
KLASA_DEF(TOpcjeInternetowe);

TUstawieniaProxy TOpcjeProxy::UstawieniaProxy() const {
    const TBlokada blokada(*this);
    return {Proxy_Uzywaj(), Proxy_Adres(), Proxy_Port(), Proxy_Autentykacja(), Proxy_NTLM(), Proxy_Uzytkownik(),
        Proxy_Haslo(), Proxy_Protokol(), Proxy_TypSerwera()};
}

void TOpcjeProxy::SetUstawieniaProxy(const TUstawieniaProxy& ustawienia) {
    const TBlokada blokada(*this);
    SetProxy_Uzywaj(ustawienia.Proxy_Uzywaj);
    SetProxy_Adres(ustawienia.Proxy_Adres);
    SetProxy_Port(ustawienia.Proxy_Port);
    SetProxy_Autentykacja(ustawienia.Proxy_Autentykacja);
    SetProxy_NTLM(ustawienia.Proxy_NTLM);
    SetProxy_Uzytkownik(ustawienia.Proxy_Uzytkownik);
    SetProxy_Haslo(ustawienia.Proxy_Haslo);
    SetProxy_Protokol(ustawienia.Proxy_Protokol);
    SetProxy_TypSerwera(ustawienia.Proxy_TypSerwera);
}

const TKlasa* TOpcjeProxy::TypPolaNr(int nrPola) const {
    return nrPola == nrHaslo || nrPola == nrProxy_Haslo ? &TPoleHasla::KlasaStat() : TObiektITS::TypPolaNr(nrPola);
}

void TOpcjeProxy::UstawNiepuste(int nrPola, bool niepuste) {
    TObiektITS::UstawNiepuste(nrPola, niepuste);
    // Writes made below come back into this method. The guard stops them after the base call, or
    // the twins would set each other without end.
    if (FTrwaZmianaProxy || nrPola < 0) return;
    const QScopedValueRollback zmiana(FTrwaZmianaProxy, true);

    const bool haslo = nrPola == nrHaslo || nrPola == nrProxy_Haslo;
    if (haslo) TPoleHasla::Odszyfruj(*this, nrPola);
    if (nrPola <= nrProxy_TypSerwera) {
        // Twins lie 9 apart: Port 2 gives 11, and Proxy_Haslo 15 gives 6.
        const int blizniak = nrPola < nrProxy_Uzywaj ? nrPola + nrProxy_Uzywaj : nrPola - nrProxy_Uzywaj;
        // One port is a number and the other a text, so the value crosses over as text.
        if (niepuste && (nrPola == nrPort || nrPola == nrProxy_Port))
            GetPola(blizniak).SetJakoString(GetTekstowo(nrPola));
        else if (niepuste)
            GetPola(blizniak).KopiujDane(GetPola(nrPola));
        // Under the guard this reaches just the base class; when a field is cleared, it is what
        // marks the twin empty.
        UstawNiepuste(blizniak, niepuste);
    }
    // The flag tells readers of the stored forms the truth about the password.
    if (haslo || (nrPola == nrHasloSzyfrowane && GetMaWartosc(nrHaslo)))
        WpiszTrueLubZeruj(nrHasloSzyfrowane, GetMaWartosc(nrHaslo));
}
