#include "base/core/errors.h"
#include "base/core/number_text.h"
#include "base/core/values.h"

namespace {

// %-10.2f: what stands between the percent sign and the letter.
struct TWzorStalej {
    int Ktora = -1;
    int Szerokosc = 0;
    int Precyzja = -1;
    bool DoLewej = false;
    QChar Rodzaj;
};

}  // namespace

[[noreturn]] static void BlednyWzor(QStringView wzor) {
    throw EConvertError(u"błędny wzorzec lub dane: "_s + wzor.toString());
}

// -1 when there is none. Patterns may come from data, so a number cannot ask for a text of any length.
static int Liczba(QStringView wzor, qsizetype& i) {
    int liczba = -1;
    for (; i < wzor.size() && wzor[i] >= u'0' && wzor[i] <= u'9'; ++i) {
        liczba = std::max(liczba, 0) * 10 + wzor[i].unicode() - u'0';
        if (liczba > 10'000) BlednyWzor(wzor);
    }
    return liczba;
}

// `i` stands behind the percent sign, and behind the letter afterwards.
static TWzorStalej OdczytajWzor(QStringView wzor, qsizetype& i) {
    const auto pomin = [&](char16_t znak) { return i < wzor.size() && wzor[i] == znak ? ++i : 0; };
    TWzorStalej wynik;
    int liczba = Liczba(wzor, i);
    if (liczba >= 0 && pomin(u':')) wynik.Ktora = std::exchange(liczba, -1);
    if (liczba < 0) {
        wynik.DoLewej = pomin(u'-');
        liczba = Liczba(wzor, i);
    }
    wynik.Szerokosc = std::max(liczba, 0);
    if (pomin(u'.')) wynik.Precyzja = std::max(Liczba(wzor, i), 0);
    if (i == wzor.size()) BlednyWzor(wzor);
    wynik.Rodzaj = wzor[i++].toLower();
    return wynik;
}

static std::optional<QString> Calkowita(const TWzorStalej& wzor, const TStala& stala) {
    const bool liczba32 = stala.Rodzaj() == vtInteger;
    if (!liczba32 && stala.Rodzaj() != vtInt64) return {};
    const qint64 liczba = stala.Wartosc().JakoInt64();
    const quint64 bezZnaku = liczba32 ? quint32(liczba) : quint64(liczba);
    const bool minus = wzor.Rodzaj == u'd' && liczba < 0;
    const QString cyfry =
        wzor.Rodzaj == u'x' ? IntToHex(bezZnaku, 0) : QString::number(minus ? 0 - quint64(liczba) : bezZnaku);
    return (minus ? u"-"_s : QString()) + cyfry.rightJustified(wzor.Precyzja, u'0');
}

static std::optional<QString> Ulamkowa(
    const TWzorStalej& wzor, const TStala& stala, const TFormatSettings& ustawienia) {
    if (stala.Rodzaj() != vtExtended && stala.Rodzaj() != vtCurrency) return {};
    const TVariant& wartosc = stala.Wartosc();
    const TCyfry liczba = wartosc.Typ() == varCurrency ? TCyfry(wartosc.JakoCurrency()) : TCyfry(wartosc.JakoDouble());
    const auto tekst = [&](TPostacLiczby postac, int zwykle) {
        return FloatToStrF(postac, liczba, wzor.Precyzja < 0 ? zwykle : wzor.Precyzja, ustawienia);
    };
    switch (wzor.Rodzaj.unicode()) {
    case u'e': return tekst(plWykladnicza, 15);
    case u'f': return tekst(plStala, 2);
    case u'n': return tekst(plTysiace, 2);
    case u'm': return tekst(plWaluta, ustawienia.CurrencyDecimals);
    default: return tekst(plOgolna, 15);
    }
}

// Nothing when the constant is of another kind than the pattern wants.
static std::optional<QString> Tekst(const TWzorStalej& wzor, const TStala& stala, const TFormatSettings& ustawienia) {
    switch (wzor.Rodzaj.unicode()) {
    case u'd':
    case u'u':
    case u'x': return Calkowita(wzor, stala);
    case u'e':
    case u'f':
    case u'g':
    case u'n':
    case u'm': return Ulamkowa(wzor, stala, ustawienia);
    case u'p': return stala.Nil() ? std::optional(IntToHex(0, 8)) : std::nullopt;
    case u's': {
        const QString tekst = VarRecNaTekst(stala);
        return wzor.Precyzja < 0 ? tekst : tekst.left(wzor.Precyzja);
    }
    default: return {};
    }
}

QString Format(QStringView wzor, TStale dane, const TFormatSettings& ustawienia) {
    QString wynik;
    wynik.reserve(wzor.size() * 2);
    std::size_t nastepna = 0;
    for (qsizetype i = 0; i < wzor.size();) {
        const qsizetype procent = wzor.indexOf(u'%', i);
        wynik += wzor.sliced(i, (procent < 0 ? wzor.size() : procent) - i);
        if (procent < 0) break;
        i = procent + 1;
        if (i < wzor.size() && wzor[i] == u'%') {
            wynik += wzor[i++];
            continue;
        }
        const TWzorStalej stalej = OdczytajWzor(wzor, i);
        if (stalej.Ktora >= 0) nastepna = std::size_t(stalej.Ktora);
        const auto tekst = nastepna < dane.size() ? Tekst(stalej, dane[nastepna], ustawienia) : std::nullopt;
        if (!tekst) BlednyWzor(wzor);
        ++nastepna;
        wynik += stalej.DoLewej ? tekst->leftJustified(stalej.Szerokosc) : tekst->rightJustified(stalej.Szerokosc);
    }
    return wynik;
}

QString Format(QStringView wzor, TStale dane) { return Format(wzor, dane, UstawieniaUzytkownika()); }
