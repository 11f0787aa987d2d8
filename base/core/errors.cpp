#include "base/core/errors.h"

const char* Exception::what() const noexcept {
    FUtf8 = Message.toUtf8();
    return FUtf8.constData();
}

EQVObcyTypError::EQVObcyTypError(const QString& odczytany, const QString& spodziewany)
    : EQVParserError(u"Obcy typ %1, spodziewany %2"_s.arg(odczytany, spodziewany)), SpodziewanyTyp(spodziewany),
      FOdczytanyTyp(odczytany) {}

QString EQVObcyTypError::OdczytanyTyp(bool bezPrzestrzeniNazw) const {
    return bezPrzestrzeniNazw ? FOdczytanyTyp.sliced(FOdczytanyTyp.indexOf(u':') + 1) : FOdczytanyTyp;
}

void PoprawKomunikatTworzeniaPliku(Exception& blad) {
    const qsizetype nazwa = blad.Message.indexOf(u'"');
    if (nazwa >= 0) blad.Message.replace(0, nazwa, u"Błąd utworzenia pliku"_s);
}
