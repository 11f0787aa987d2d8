#include "base/core/value_texts.h"
#include "base/serialization/utf8_writer.h"
#include "base/serialization/writer.h"
#include <charconv>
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

void TZapisywaczTekstu::ZapiszTekst(QStringView tekst) {
    // Mostly it is one run in quotes, and too short to fill a line in any case.
    if (tekst.isEmpty() || tekst.size() * 4 > DlugoscLinii) return ZapiszWCudzyslowach(tekst.toUtf8(), '"');
    while (!tekst.isEmpty()) {
        const char16_t znak = tekst.front().unicode();
        if (znak < ' ' || znak == '"') {
            ZapiszKodZnaku(char(znak));
            tekst = tekst.sliced(1);
        } else {
            Cel.Dopisz('"');
            tekst = tekst.sliced(DopiszUTF8<'"'>(Cel, tekst));
            Cel.Dopisz('"');
        }
    }
}

void TZapisywaczTekstu::ZapiszBajty(QByteArrayView bajty) { ZapiszWCudzyslowach(bajty, '\''); }
void TZapisywaczTekstu::ZapiszBoolean(bool wartosc) { ZapiszBajty(BooleanNaZnakAnsi(wartosc)); }
void TZapisywaczTekstu::ZapiszRef(const TObiektBazowy* cel) {
    if (const int numer = Numer(cel)) ZapiszInt(numer);
}

void TZapisywaczTekstu::ZapiszInt(qint64 liczba) {
    constexpr int najwiecejZnakow = 20;
    char* gdzie = Cel.Miejsce(najwiecejZnakow);
    Cel.Zajeto(std::to_chars(gdzie, gdzie + najwiecejZnakow, liczba).ptr);
}

void TZapisywaczTekstu::ZapiszDouble(double liczba) {
    // Mostly it has a few decimals. Its 15 digits are then those of an amount.
    constexpr double najwiecej = 1e15 / Currency::Jednostka;
    if (std::abs(liczba) < najwiecej) {
        const Currency kwota = Currency::ZeSkali(qint64(liczba * Currency::Jednostka + std::copysign(0.5, liczba)));
        if (kwota.JakoDouble() == liczba) return ZapiszCurrency(kwota);
    }
    if (!std::isfinite(liczba))
        throw EConvertError(Format(u"'%s' nie jest poprawną liczbą zmiennoprzecinkową", {FloatNaTekst(liczba)}));
    ZapiszTxt(FloatNaTekst(liczba).toLatin1());
}

void TZapisywaczTekstu::SprawdzDate(TDateTime data) {
    if (DecodeDate(data).Rok == 0)
        throw EConvertError(Format(u"'%s' nie jest poprawną datą", {FloatNaTekst(data.Dni)}));
}

void TZapisywaczTekstu::ZapiszCurrency(Currency kwota) {
    ZapiszTxt(kwota.Skala < 0 ? "-" : "");
    const quint64 skala = kwota.Skala < 0 ? 0 - quint64(kwota.Skala) : quint64(kwota.Skala);
    ZapiszInt(qint64(skala / Currency::Jednostka));
    const int ulamek = int(skala % Currency::Jednostka);
    if (!ulamek) return;
    const auto cyfra = [ulamek](int rzad) { return char('0' + ulamek / rzad % 10); };
    const char tekst[] = {'.', cyfra(1000), cyfra(100), cyfra(10), cyfra(1)};
    ZapiszTxt({tekst, ulamek % 1000 == 0 ? 2 : ulamek % 100 == 0 ? 3 : ulamek % 10 == 0 ? 4 : 5});
}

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

void TZapisywaczTekstu::ZapiszKodZnaku(char znak) {
    Cel.Dopisz('#');
    ZapiszInt(quint8(znak));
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
            ZapiszKodZnaku(bajty.front());
            zostalo -= 4;
        }
        bajty = bajty.sliced(std::max<qsizetype>(ile, 1));
    }
    ZmniejszAkapit();
}
