#include "base/forms/writer.h"
#include "base/model/value_texts.h"
#include <cmath>

constexpr qsizetype DlugoscLinii = 4096;

void TZapisywaczTekstu::ZapiszObiekt(const TObiektBazowy& obiekt, QByteArrayView naglowek) {
    const TBlokada blokada(obiekt);
    FKorzen = &obiekt;
    ZapiszTxt(naglowek.isEmpty() ? "object " + obiekt.Klasa().Nazwa().toLatin1() : naglowek.toByteArray());
    obiekt.WykonajZapisTekstowy(*this);
    ZapiszLinie("end");
    Cel.Oproznij();
}

void TZapisywaczTekstu::ZapiszTekst(QStringView tekst) { ZapiszWCudzyslowach(tekst.toUtf8(), '"'); }
void TZapisywaczTekstu::ZapiszBajty(QByteArrayView bajty) { ZapiszWCudzyslowach(bajty, '\''); }
void TZapisywaczTekstu::ZapiszBoolean(bool wartosc) { ZapiszBajty(BooleanNaZnakAnsi(wartosc)); }
void TZapisywaczTekstu::ZapiszRef(const TObiektBazowy* cel) {
    if (const int numer = Numer(cel)) ZapiszInt(numer);
}

void TZapisywaczTekstu::ZapiszInt(qint64 liczba) { ZapiszTxt(QByteArray::number(liczba)); }

void TZapisywaczTekstu::ZapiszDouble(double liczba) {
    if (!std::isfinite(liczba))
        throw EConvertError(Format(u"'%s' nie jest poprawną liczbą zmiennoprzecinkową", {FloatNaTekst(liczba)}));
    ZapiszTxt(FloatNaTekst(liczba).toLatin1());
}

void TZapisywaczTekstu::ZapiszCurrency(Currency kwota) { ZapiszTxt(CurrencyNaTekst(kwota).toLatin1()); }

void TZapisywaczTekstu::NowaLinia() {
    if (PominKonceLinii) return;
    ZapiszTxt("\r\n");
    if (!PominAkapity) ZapiszTxt(QByteArray(FAkapit, ZnakAkapitu));
}

// Something has to part the items.
void TZapisywaczTekstu::ZapiszLinie(QByteArrayView znaki) {
    if (PominKonceLinii) ZapiszTxt(" ");
    NowaLinia();
    ZapiszTxt(znaki);
}

// Control characters and the quote itself stand outside of the quotes: "a"#13#10"b". A long text takes several lines,
// joined by "+".
void TZapisywaczTekstu::ZapiszWCudzyslowach(QByteArrayView bajty, char cudzyslow) {
    if (bajty.isEmpty()) ZapiszTxt(QByteArray(2, cudzyslow));
    const auto zwykly = [=](char znak) { return quint8(znak) >= ' ' && znak != cudzyslow; };
    const qsizetype wLinii = PominKonceLinii ? bajty.size() * 4 : DlugoscLinii;
    ZwiekszAkapit();
    if (bajty.size() > wLinii) NowaLinia();
    for (qsizetype zostalo = wLinii; !bajty.isEmpty();) {
        if (zostalo <= 0) {
            ZapiszTxt(" +");
            NowaLinia();
            zostalo = wLinii;
        }
        const QByteArrayView linia = bajty.first(std::min(bajty.size(), zostalo));
        const qsizetype ile = std::ranges::find_if_not(linia, zwykly) - linia.begin();
        if (ile > 0) {
            Cel.Dopisz(cudzyslow);
            ZapiszTxt(bajty.first(ile));
            Cel.Dopisz(cudzyslow);
            zostalo -= ile;
        } else {
            Cel.Dopisz('#');
            ZapiszInt(quint8(bajty.front()));
            zostalo -= 4;
        }
        bajty = bajty.sliced(std::max<qsizetype>(ile, 1));
    }
    ZmniejszAkapit();
}
