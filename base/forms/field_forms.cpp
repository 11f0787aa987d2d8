// How the values of the plain fields look in the stored forms.
#include "base/forms/text_form.h"
#include "base/model/value_texts.h"

#define NIEGOTOWE ZglosBladFmt(u"%s: niegotowe", {QString::fromLatin1(__func__)})

// ---- The text form.

void TPoleString::ZapiszTekstowo(TZapisywaczTekstu& zapisywacz) const { zapisywacz.ZapiszTekst(Wartosc()); }
bool TPoleString::WczytajTekstowo(TOdczytywaczTekstu& odczytywacz) {
    UstawWartosc(odczytywacz.WczytajTekst());
    return !Wartosc().isEmpty();
}

void TPoleRawByteString::ZapiszTekstowo(TZapisywaczTekstu& zapisywacz) const { zapisywacz.ZapiszBajty(Wartosc()); }
bool TPoleRawByteString::WczytajTekstowo(TOdczytywaczTekstu& odczytywacz) {
    SetJakoString(odczytywacz.WczytajTekst());
    return !Wartosc().isEmpty();
}

void TPoleWideString::ZapiszTekstowo(TZapisywaczTekstu& zapisywacz) const { zapisywacz.ZapiszTekst(Wartosc()); }
bool TPoleWideString::WczytajTekstowo(TOdczytywaczTekstu& odczytywacz) {
    UstawWartosc(odczytywacz.WczytajTekst());
    return !Wartosc().isEmpty();
}

void TPoleBoolean::ZapiszTekstowo(TZapisywaczTekstu& zapisywacz) const {
    zapisywacz.ZapiszBajty(BooleanNaZnakAnsi(Wartosc()));
}
bool TPoleBoolean::WczytajTekstowo(TOdczytywaczTekstu& odczytywacz) {
    UstawWartosc(TekstNaBoolean(odczytywacz.WczytajTekst()));
    return true;
}

void TPoleCalkowitoliczbowe::ZapiszTekstowo(TZapisywaczTekstu& zapisywacz) const {
    zapisywacz.ZapiszTxt(QByteArray::number(JakoInt64()));
}
qint64 TPoleCalkowitoliczbowe::WczytajLiczbe(TOdczytywaczTekstu& odczytywacz, qint64 najmniejsza, qint64 najwieksza) {
    const qint64 liczba = StrToInt64(odczytywacz.WczytajTekst());
    if (liczba < najmniejsza || liczba > najwieksza) ZglosBladFmt(u"za duża wartość: %d", {liczba});
    return liczba;
}

void TPoleDouble::ZapiszTekstowo(TZapisywaczTekstu& zapisywacz) const {
    zapisywacz.ZapiszTxt(FloatNaTekst(Wartosc()).toLatin1());
}
bool TPoleDouble::WczytajTekstowo(TOdczytywaczTekstu& odczytywacz) {
    UstawWartosc(TekstNaFloat(odczytywacz.WczytajTekst()));
    return true;
}

void TPoleCurrency::ZapiszTekstowo(TZapisywaczTekstu& zapisywacz) const {
    zapisywacz.ZapiszTxt(CurrencyNaTekst(Wartosc()).toLatin1());
}
bool TPoleCurrency::WczytajTekstowo(TOdczytywaczTekstu& odczytywacz) {
    UstawWartosc(TekstNaCurrency(odczytywacz.WczytajTekst()));
    return true;
}

void TPoleDate::ZapiszTekstowo(TZapisywaczTekstu& zapisywacz) const { zapisywacz.ZapiszTekst(DataNaTekst(Wartosc())); }
bool TPoleDate::WczytajTekstowo(TOdczytywaczTekstu& odczytywacz) {
    WczytajZTekstu(odczytywacz.WczytajTekst());
    return true;
}

void TPoleTime::ZapiszTekstowo(TZapisywaczTekstu& zapisywacz) const { zapisywacz.ZapiszTekst(CzasNaTekst(Wartosc())); }
bool TPoleTime::WczytajTekstowo(TOdczytywaczTekstu& odczytywacz) {
    WczytajZTekstu(odczytywacz.WczytajTekst());
    return true;
}

void TPoleDateTime::ZapiszTekstowo(TZapisywaczTekstu& zapisywacz) const {
    zapisywacz.ZapiszTekst(DataNaTekst(Wartosc()) + u' ' + CzasNaTekst(Wartosc()));
}
bool TPoleDateTime::WczytajTekstowo(TOdczytywaczTekstu& odczytywacz) {
    WczytajZTekstu(odczytywacz.WczytajTekst());
    return true;
}

void TPoleWskObiektu::ZapiszTekstowo(TZapisywaczTekstu& zapisywacz) const { zapisywacz.ZapiszRef(FWartosc); }
bool TPoleWskObiektu::WczytajTekstowo(TOdczytywaczTekstu& odczytywacz) {
    odczytywacz.WczytajRef(*FRodzic, FNrPola);
    return false;  // not before the object is known
}

// ---- The binary form.

void ZapiszBajtyWartosci(TZapisywaczDanych&, const void*, int) { NIEGOTOWE; }
void WczytajBajtyWartosci(TOdczytywaczDanych&, void*, int) { NIEGOTOWE; }
void TPoleDateTimeBazowe::WczytajZeStrumienia(TOdczytywaczDanych&) { NIEGOTOWE; }
void TPoleString::ZapiszWStrumieniu(TZapisywaczDanych&) const { NIEGOTOWE; }
void TPoleString::WczytajZeStrumienia(TOdczytywaczDanych&) { NIEGOTOWE; }
void TPoleRawByteString::ZapiszWStrumieniu(TZapisywaczDanych&) const { NIEGOTOWE; }
void TPoleRawByteString::WczytajZeStrumienia(TOdczytywaczDanych&) { NIEGOTOWE; }
void TPoleWideString::ZapiszWStrumieniu(TZapisywaczDanych&) const { NIEGOTOWE; }
void TPoleWideString::WczytajZeStrumienia(TOdczytywaczDanych&) { NIEGOTOWE; }
void TPoleWskObiektu::ZapiszWStrumieniu(TZapisywaczDanych&) const { NIEGOTOWE; }
void TPoleWskObiektu::WczytajZeStrumienia(TOdczytywaczDanych&) { NIEGOTOWE; }
