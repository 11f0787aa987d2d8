#include "customs/messages/channels/oauth.h"
#include "base/crypto/cipher.h"
#include "base/crypto/key_file.h"
#include "base/records/error_reporting.h"
#include "base/system/start_parameters.h"
#include "base/text/text_queries.h"
#include "customs/messages/channels/secrets.h"

KLASA_DEF(TKonfOAuth);

static QByteArray KluczPola(int nrPola) {
    return DajKluczInstalacji(nrPola == TKonfOAuth::nrIDKlienta ? u"OAuth1"_s : u"OAuth2"_s);
}

constexpr int PolaTajne[] = {
    TKonfOAuth::nrIDKlienta, TKonfOAuth::nrKluczTajny, TKonfOAuth::nrKodAutoryzacyjny, TKonfOAuth::nrKodOdswiezenia};

void TKonfOAuth::SzyfrujDane() {
    const TBlokada blokada(*this);
    for (const int nrPola : PolaTajne)
        if (GetMaWartosc(nrPola)) SetTekstowo(nrPola, SzyfrujSekret(GetTekstowo(nrPola), KluczPola(nrPola)));
}

bool TKonfOAuth::DeszyfrujDane() {
    try {
        const TBlokada blokada(*this);
        for (const int nrPola : PolaTajne)
            if (GetMaWartosc(nrPola)) SetTekstowo(nrPola, DeszyfrujSekret(GetTekstowo(nrPola), KluczPola(nrPola)));
        return true;
    } catch (const EDecipherError&) {
        ZapiszWyjatek(u"Błąd w odszyfrowywaniu danych konfiguracji OAuth 2.0"_s, /*pokaz=*/true);
        return false;
    }
}

QString TDostawca::JawnyIDKlienta() const {
    return JestPusty(IDKlienta) ? QString() : DeszyfrujSekret(IDKlienta, KluczPola(TKonfOAuth::nrIDKlienta));
}

QString TDostawca::JawnyKluczTajny() const {
    return JestPusty(KluczTajny) ? QString() : DeszyfrujSekret(KluczTajny, KluczPola(TKonfOAuth::nrKluczTajny));
}

std::array<TDostawca, 2> DostawcyOAuth() {
    const auto parametr = [](QStringView nazwa, const QString& domyslna = {}) {
        return DajWartoscParametru(nazwa).value_or(domyslna);
    };
    const QString pierwszy = u"https://"_s + parametr(u"OAuthGoogleHost", u"accounts.google.com"_s);
    const QString drugi = u"https://"_s + parametr(u"OAuthMicrosoftHost", u"login.microsoftonline.com"_s);
    return {{
        {u"Google"_s, parametr(u"OAuthGoogleIDKlienta"), parametr(u"OAuthGoogleKluczTajny"),
            pierwszy + u"/o/oauth2/token"_s, pierwszy + u"/o/oauth2/auth"_s,
            u"https://mail.google.com/ openid profile email"_s, {}},
        {u"Microsoft"_s, parametr(u"OAuthMicrosoftIDKlienta"), {}, drugi + u"/common/oauth2/v2.0/token"_s,
            drugi + u"/common/oauth2/v2.0/authorize"_s,
            u"openid email profile IMAP.AccessAsUser.All SMTP.Send offline_access"_s,
            u"openid email EWS.AccessAsUser.All offline_access"_s},
    }};
}
