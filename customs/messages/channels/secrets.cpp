#include "customs/messages/channels/secrets.h"
#include "base/crypto/cipher.h"
#include "base/text/text_queries.h"

KLASA_POLA_DEF(TPoleHasla);

static bool SameBlokiSzyfru(QStringView cyfry) {
    constexpr int cyfrBloku = 16;
    return cyfry.size() % cyfrBloku == 0 && SkladaSieZeZnakow(cyfry, u"0123456789ABCDEFabcdef");
}

QString DeszyfrujSekret(QStringView szyfr, QByteArrayView klucz) {
    if (szyfr.isEmpty()) return {};
    if (!SameBlokiSzyfru(szyfr.sliced(szyfr.startsWith(u'@'))))
        throw EDecipherError(u"DeszyfrujTekst: to nie jest zaszyfrowany tekst."_s);
    return DeszyfrujTekst(szyfr, klucz);
}

static bool JestSzyfrem(QStringView tekst) { return tekst.startsWith(u'@') && SameBlokiSzyfru(tekst.sliced(1)); }

static QString DoZapisu(const QString& haslo) { return JestSzyfrem(haslo) ? haslo : SzyfrujTekst(haslo, {}); }

void TPoleHasla::Odszyfruj(TObiekt& obiekt, int nrPola) {
    auto* pole = Jako<TPoleHasla>(obiekt.PoleLubNic(nrPola));
    if (!pole || !JestSzyfrem(pole->Wartosc())) return;
    try {
        pole->UstawWartosc(DeszyfrujTekst(pole->Wartosc(), {}));
    } catch (const EDecipherError&) {
        return;  // the station that has the key can still use it
    }
}

void TPoleHasla::ZapiszWStrumieniu(TZapisywaczDanych& zapisywacz) const {
    TPoleString szyfr;
    szyfr.UstawWartosc(DoZapisu(Wartosc()));
    szyfr.ZapiszWStrumieniu(zapisywacz);
}

void TPoleHasla::ZapiszTekstowo(TZapisywaczTekstu& zapisywacz) const {
    TPoleString szyfr;
    szyfr.UstawWartosc(DoZapisu(Wartosc()));
    szyfr.ZapiszTekstowo(zapisywacz);
}
