#include "base/records/error_lists.h"
#include "base/core/text_cuts.h"

KLASA_DEF(TQVBladBazowy);
LISTA_DEF(TQVListaBledowBazowa);
KLASA_DEF(TQVBledyBazowe);

TQVBladBazowy& TQVBledyBazowe::DodajTrescBlad(const QString& tresc, int kod, int gdzie) {
    return DodajTrescBlad(tresc, QString(), kod, gdzie);
}

TQVBladBazowy& TQVBledyBazowe::DodajTrescBlad(const QString& tresc, const QString& szczegoly, int kod, int gdzie) {
    TQVBladBazowy& blad = Bledy().Dodaj(gdzie);
    blad.SetTrescBledu(tresc);
    blad.SetSzczegolyBledu(szczegoly);
    if (kod >= 0) blad.SetKodBledu(kod);
    return blad;
}

TQVBladBazowy& TQVBledyBazowe::DodajTrescBladFmt(QStringView wzor, TStale dane, int kod, int gdzie) {
    return DodajTrescBlad(Format(wzor, dane), kod, gdzie);
}

TQVBladBazowy& TQVBledyBazowe::DodajTrescBladFmt(
    QStringView wzor, TStale dane, QStringView wzorSzczegolow, TStale daneSzczegolow, int kod, int gdzie) {
    return DodajTrescBlad(Format(wzor, dane), Format(wzorSzczegolow, daneSzczegolow), kod, gdzie);
}

void TQVBledyBazowe::DodajTrescBlad(const TStringList& linie, int kod, int gdzie) {
    for (const QString& linia : linie)
        DodajTrescBlad(linia, kod, gdzie);
}

bool TQVBledyBazowe::JestBlad(int nrPola, int wartosc) const {
    return SaBledy() && BledyLubNic()->JestObiektWgFun([&](int nr) {
        const TVariant cecha = (*BledyLubNic())[nr]->GetVariantowo(nrPola);
        return !cecha.Pusty() && cecha.JakoInteger() == wartosc;  // no code is not the code 0
    });
}

void TQVBledyBazowe::WpiszDoStringList(TStringList& lista) const {
    if (SaBledy())
        BledyLubNic()->WpiszDoStrings(lista, TQVBladBazowy::nrTrescBledu, /*bezObjects=*/true, /*zerujListe=*/false);
}

QString TQVBledyBazowe::Linie(int nrPola) const {
    TStringList linie;
    if (SaBledy()) BledyLubNic()->WpiszDoStrings(linie, nrPola);
    return linie.Text();
}

QString TQVBledyBazowe::DajPelnaTrescBledow() const {
    const QString opis = PrzytnijTekst(GetTekstowo(nrOpisBledow));
    return SaBledy() ? PrzytnijTekst(opis + u"\r\n"_s + OpisTekstowy()) : opis;
}
