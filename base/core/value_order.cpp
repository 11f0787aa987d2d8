#include "base/core/value_order.h"
#include "base/core/code_pages.h"
#include "base/core/errors.h"
#include <QCollator>
#include <memory>

static int Znak3(auto roznica) { return (roznica > 0) - (roznica < 0); }

static char16_t DuzaLiteraAZ(char16_t kod) { return kod >= u'a' && kod <= u'z' ? kod - 32 : kod; }

// Decided by the first two characters that differ, or by the length.
template<class TTekst>
static int Porownaj(TTekst a, TTekst b, bool dokladnie, char16_t (*miejsce)(char16_t) = nullptr) {
    const qsizetype wspolnych = std::min(a.size(), b.size());
    for (qsizetype i = 0; i < wspolnych; ++i) {
        char16_t kodA = KodZnaku(a[i]);
        char16_t kodB = KodZnaku(b[i]);
        if (kodA == kodB) continue;
        if (!dokladnie) {
            kodA = DuzaLiteraAZ(kodA);
            kodB = DuzaLiteraAZ(kodB);
            if (kodA == kodB) continue;
        }
        return miejsce ? Znak3(miejsce(kodA) - miejsce(kodB)) : Znak3(kodA - kodB);
    }
    return Znak3(a.size() - b.size());
}

int PorownajAnsiTeksty(QByteArrayView a, QByteArrayView b) { return Porownaj(a, b, false); }
int PorownajAnsiTekstyDokladnie(QByteArrayView a, QByteArrayView b) { return Porownaj(a, b, true); }
int PorownajTeksty(QStringView a, QStringView b) { return Porownaj(a, b, false); }
int PorownajTekstyDokladnie(QStringView a, QStringView b) { return Porownaj(a, b, true); }

int PorownajWgCp1250(QStringView a, QStringView b, TRozmiarLiter rozmiarLiter) {
    return Porownaj(a, b, rozmiarLiter == rlRozmLiterWazny, MiejsceWgCp1250);
}

static QLocale::Language Jezyk(quint32 locale) {
    constexpr std::pair<int, QLocale::Language> Jezyki[] = {{0x00, QLocale::Polish}, {0x05, QLocale::Czech},
        {0x07, QLocale::German}, {0x09, QLocale::English}, {0x0A, QLocale::Spanish}, {0x0C, QLocale::French},
        {0x10, QLocale::Italian}, {0x15, QLocale::Polish}, {0x19, QLocale::Russian}, {0x1B, QLocale::Slovak},
        {0x22, QLocale::Ukrainian}, {0x27, QLocale::Lithuanian}, {0x7F, QLocale::English}};
    const auto* jezyk = std::ranges::find(Jezyki, int(locale & 0x3FF), &std::pair<int, QLocale::Language>::first);
    if (jezyk == std::end(Jezyki)) throw EOSError(u"nieobsługiwany język %1"_s.arg(locale));
    return jezyk->second;
}

// A collator costs much to make and serves one thread.
static const QCollator& Kolator(quint32 locale, Qt::CaseSensitivity wielkosc) {
    thread_local std::vector<std::pair<quint32, std::unique_ptr<QCollator>>> kolatory;
    const quint32 klucz = locale * 2 + wielkosc;
    for (const auto& [jego, kolator] : kolatory)
        if (jego == klucz) return *kolator;
    auto kolator = std::make_unique<QCollator>(QLocale(Jezyk(locale)));
    kolator->setCaseSensitivity(wielkosc);
    return *kolatory.emplace_back(klucz, std::move(kolator)).second;
}

static int PorownajJezykowo(QStringView a, QStringView b, quint32 locale, Qt::CaseSensitivity wielkosc) {
    return a == b ? 0 : Znak3(Kolator(locale, wielkosc).compare(a, b));
}

int PorownajTekstyWgJezyka(QStringView a, QStringView b, quint32 locale) {
    return PorownajJezykowo(a, b, locale, Qt::CaseInsensitive);
}

int PorownajTekstyWgJezykaDokladnie(QStringView a, QStringView b, quint32 locale) {
    return PorownajJezykowo(a, b, locale, Qt::CaseSensitive);
}

int PorownajWideNiezmiennie(QStringView a, QStringView b) {
    return PorownajTekstyWgJezykaDokladnie(a, b, lokOrdynalny);
}
int PorownajZnakiNiezmiennie(QChar a, QChar b) { return PorownajWideNiezmiennie({&a, 1}, {&b, 1}); }

int PorownajTekstyWgOpcji(QStringView a, QStringView b, TRozmiarLiter rozmiarLiter, quint32 locale) {
    if (locale == lokWin1250 || locale == lokProgramu) return PorownajWgCp1250(a, b, rozmiarLiter);
    return PorownajWideWgOpcji(a, b, rozmiarLiter, locale);
}

int PorownajWideWgOpcji(QStringView a, QStringView b, TRozmiarLiter rozmiarLiter, quint32 locale) {
    const bool dokladnie = rozmiarLiter == rlRozmLiterWazny;
    if (locale == lokWin1250 || locale == lokProgramu || locale == lokOrdynalny) return Porownaj(a, b, dokladnie);
    return PorownajJezykowo(a, b, locale, dokladnie ? Qt::CaseSensitive : Qt::CaseInsensitive);
}

// What is no number goes first.
template<class T> static int PorownajLiczby(T a, T b) { return a == b ? 0 : a > b ? 1 : -1; }

int PorownajVariantyDokladnie(const TVariant& wartoscA, const TVariant& wartoscB) {
    const TVariant& a = wartoscA.Cel();
    const TVariant& b = wartoscB.Cel();
    const auto oba = [&](TTypVar typ) { return a.Typ() == typ && b.Typ() == typ; };
    const auto miesciSie = [](const TVariant& liczba) { return liczba.Calkowity() && liczba.Typ() != varUInt64; };
    if (a.Pusty() || b.Pusty()) return int(b.Pusty()) - int(a.Pusty());
    if (a.Tekstowy() && b.Tekstowy()) return PorownajTekstyDokladnie(a.JakoTekst(), b.JakoTekst());
    if (a.Typ() == varBoolean || b.Typ() == varBoolean) return Znak3(a.JakoBoolean() - b.JakoBoolean());
    if (miesciSie(a) && miesciSie(b)) return PorownajLiczby(a.JakoInt64(), b.JakoInt64());
    if (oba(varCurrency)) return PorownajLiczby(a.JakoCurrency(), b.JakoCurrency());
    return PorownajLiczby(a.JakoDouble(), b.JakoDouble());
}

int PorownajVarianty(const TVariant& wartoscA, const TVariant& wartoscB, TRozmiarLiter rozmiarLiter, quint32 locale) {
    const TVariant& a = wartoscA.Cel();
    const TVariant& b = wartoscB.Cel();
    const bool liczba = b.Calkowity() || b.Typ() == varDouble;
    if (a.Pusty() || b.Pusty() || !a.Tekstowy() || (a.Typ() == varString && liczba))
        return PorownajVariantyDokladnie(a, b);
    const bool bajtowe = a.Typ() == varString && b.Typ() != varOleStr && b.Typ() != varUString;
    const auto porownaj = bajtowe ? PorownajTekstyWgOpcji : PorownajWideWgOpcji;
    return porownaj(a.JakoTekst(), b.JakoTekst(), rozmiarLiter, locale);
}
