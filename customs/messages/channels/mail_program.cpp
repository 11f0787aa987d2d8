#include "customs/messages/channels/mail_program.h"
#include "base/crypto/cipher.h"
#include "base/crypto/key_file.h"
#include "base/text/text_queries.h"
#include "customs/messages/channels/secrets.h"

KLASA_DEF(TAkcjaFiltra);
KLASA_DEF(TFiltrExchange);
LISTA_DEF(TListaFiltr);
KLASA_DEF(TKonfigExchange);
KLASA_DEF(TKonfiguracjaProgPocztowy);

static void ZmienHasla(TKonfiguracjaProgPocztowy& konfiguracja, QString (*zmien)(QStringView, QByteArrayView)) {
    const QByteArray klucz = DajKluczInstalacji(u"ProgramPocztowy"_s);
    const QString haslo = zmien(konfiguracja.Haslo(), klucz);
    konfiguracja.KonfigExchange().SetHaslo(zmien(konfiguracja.KonfigExchange().Haslo(), klucz));
    konfiguracja.SetHaslo(haslo);
}

void TKonfiguracjaProgPocztowy::SzyfrujDane() { ZmienHasla(*this, SzyfrujTekst); }
void TKonfiguracjaProgPocztowy::DeszyfrujDane() { ZmienHasla(*this, DeszyfrujSekret); }

bool TKonfiguracjaProgPocztowy::KonfiguracjaExchangePoprawna(QString& blad) const {
    blad = !KonfigExchangeLubNic() || KonfigExchangeLubNic()->Serwer().isEmpty() ? u"serwer"_s : QString();
    return blad.isEmpty();
}

bool TKonfiguracjaProgPocztowy::KonfiguracjaOOMPoprawna(QString& blad) const {
    blad = JestPusty(NazwaSkrzynkiOOM()) ? u"skrzynka pocztowa"_s : QString();
    return blad.isEmpty();
}

void TKonfiguracjaProgPocztowy::WykonajOdczyt(TOdczytywaczDanych& odczytywacz) {
    TObiekt::WykonajOdczyt(odczytywacz);
    if (NowyInterfejs()) {
        SetUzytyProtokol(1);
        SetPokazOknoWysOOM(PokazOknoWys());
        SetOdbierzWszystkieOOM(OdbierzWszystkie());
        SetZaznaczJakoPrzeczOOM(!NieZaznaczJakoPrz());
        SetUsunPoPrzeczOOM(UsunPoPrzecz());
        SetMaWartosc(nrNowyInterfejs, false);
    }
    if (!GetMaWartosc(nrWspoldzieloneZOdbZewn)) SetWspoldzieloneZOdbZewn(true);
}
