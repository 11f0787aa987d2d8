#include "base/core/date_text.h"
#include "base/core/errors.h"
#include <QVarLengthArray>
#include <span>

static bool PomijajacWielkosc(QStringView tekst, QStringView poczatek) {
    return tekst.startsWith(poczatek, Qt::CaseInsensitive);
}

static QChar Mala(QChar znak) { return znak >= u'A' && znak <= u'Z' ? QChar(znak.unicode() + 32) : znak; }

// The mark for the half of the day that the mask begins with, or nothing.
static QStringView PoraDnia(QStringView maska) {
    if (Mala(maska[0]) != u'a') return {};
    for (const QStringView pora : {u"am/pm", u"a/p", u"ampm"})
        if (PomijajacWielkosc(maska, pora)) return maska.first(pora.size());
    return {};
}

static bool MaPoreDnia(QStringView maska) {
    while (!maska.isEmpty() && PoraDnia(maska).isEmpty())
        maska = maska.sliced(1);
    return !maska.isEmpty();
}

namespace {

class TWypisywaczDaty {
public:
    TWypisywaczDaty(TDateTime data, const TFormatSettings& ustawienia)
        : FUstawienia(ustawienia), FData(DecodeDate(data)), FCzas(DecodeTime(data)), FDzienTygodnia(DayOfWeek(data)) {}

    void Wypisz(QStringView maska);
    QString Wynik() const { return QString(FWynik.data(), FWynik.size()); }

private:
    qsizetype WypiszPierwsze(QStringView maska);  // what the mask begins with; answers how long that is
    void Maska(const QString& maska);
    void Tekst(QStringView tekst) { FWynik.append(tekst.data(), tekst.size()); }
    void Nazwa(std::span<const QString> nazwy, int nr) {
        if (nr > 0) Tekst(nazwy[nr - 1]);
    }
    void Liczba(int liczba, qsizetype cyfr) {
        if (liczba >= 10 || cyfr > 1) Liczba(liczba / 10, cyfr - 1);
        FWynik.append(QChar(u'0' + liczba % 10));
    }

    const TFormatSettings& FUstawienia;
    const TCzesciDaty FData;
    const TCzesciCzasu FCzas;
    const int FDzienTygodnia;
    bool FPoGodzinie = false;    // an m means minutes there
    bool FZagniezdzona = false;  // a mask of the settings, which refers to no others
    QVarLengthArray<QChar, 64> FWynik;
};

}  // namespace

void TWypisywaczDaty::Wypisz(QStringView maska) {
    FPoGodzinie = false;
    while (!maska.isEmpty())
        maska = maska.sliced(WypiszPierwsze(maska));
}

void TWypisywaczDaty::Maska(const QString& maska) {
    if (FZagniezdzona) return;
    FZagniezdzona = true;
    Wypisz(maska);
    FZagniezdzona = false;
}

qsizetype TWypisywaczDaty::WypiszPierwsze(QStringView maska) {
    const QChar znak = Mala(maska[0]);
    qsizetype ile = 1;
    while (ile < maska.size() && Mala(maska[ile]) == znak)
        ++ile;
    const qsizetype cyfr = std::min(ile, qsizetype(2));
    const bool poGodzinie = FPoGodzinie;
    if (znak >= u'a' && znak <= u'z') FPoGodzinie = znak == u'h';

    switch (znak.unicode()) {
    case u'y': Liczba(ile <= 2 ? FData.Rok % 100 : FData.Rok, ile <= 2 ? 2 : 4); break;
    case u'm':
        if (poGodzinie && ile <= 2) {
            Liczba(FCzas.Minuta, cyfr);
        } else if (ile <= 2) {
            Liczba(FData.Miesiac, cyfr);
        } else {
            Nazwa(ile == 3 ? FUstawienia.ShortMonthNames : FUstawienia.LongMonthNames, FData.Miesiac);
        }
        break;
    case u'd':
        if (ile <= 2) {
            Liczba(FData.Dzien, cyfr);
        } else if (ile <= 4) {
            Nazwa(ile == 3 ? FUstawienia.ShortDayNames : FUstawienia.LongDayNames, FDzienTygodnia);
        } else {
            Maska(ile == 5 ? FUstawienia.ShortDateFormat : FUstawienia.LongDateFormat);
        }
        break;
    case u'h': Liczba(MaPoreDnia(maska) ? (FCzas.Godzina + 11) % 12 + 1 : FCzas.Godzina, cyfr); break;
    case u'n': Liczba(FCzas.Minuta, cyfr); break;
    case u's': Liczba(FCzas.Sekunda, cyfr); break;
    case u'z': Liczba(FCzas.Milisekunda, std::min(ile, qsizetype(3))); break;
    case u't': Maska(ile == 1 ? FUstawienia.ShortTimeFormat : FUstawienia.LongTimeFormat); break;
    case u'c':
        Maska(FUstawienia.ShortDateFormat);
        if (FCzas != TCzesciCzasu{0, 0, 0, 0}) {
            FWynik.append(u' ');
            Maska(FUstawienia.LongTimeFormat);
        }
        break;
    case u'a': {
        const QStringView pora = PoraDnia(maska);
        const bool rano = FCzas.Godzina < 12;
        if (pora.isEmpty()) {
            Tekst(maska.first(1));
            return 1;
        }
        if (pora.size() == 4) {
            Tekst(rano ? FUstawienia.TimeAMString : FUstawienia.TimePMString);
        } else {  // am/pm or a/p, in the capitals of the mask
            Tekst(rano ? pora.first(pora.size() / 2) : pora.last(pora.size() / 2));
        }
        return pora.size();
    }
    case u'/': FWynik.append(FUstawienia.DateSeparator); return 1;
    case u':': FWynik.append(FUstawienia.TimeSeparator); return 1;
    case u'\'':
    case u'"': {
        const qsizetype koniec = maska.indexOf(znak, 1);
        const qsizetype dlugosc = koniec < 0 ? maska.size() : koniec;
        Tekst(maska.sliced(1, dlugosc - 1));
        return std::min(dlugosc + 1, maska.size());
    }
    default: Tekst(maska.first(ile));
    }
    return ile;
}

QString FormatDateTime(QStringView maska, TDateTime data, const TFormatSettings& ustawienia) {
    TWypisywaczDaty wypisywacz(data, ustawienia);
    wypisywacz.Wypisz(maska.isEmpty() ? QStringView(u"c") : maska);
    return wypisywacz.Wynik();
}

// The usual formats are written often, and need no mask: numbers with a separator between them.
template<std::size_t ILE> static QString Liczby(const std::pair<int, int> (&liczbyICyfry)[ILE], QChar separator) {
    QString tekst(10, separator);
    QChar* gdzie = tekst.data();
    for (auto [liczba, cyfr] : liczbyICyfry) {
        for (int i = cyfr; i-- > 0; liczba /= 10)
            gdzie[i] = QChar(u'0' + liczba % 10);
        gdzie += cyfr + 1;
    }
    tekst.truncate(gdzie - 1 - tekst.data());
    return tekst;
}

QString DateToStr(TDateTime data, const TFormatSettings& ustawienia) {
    if (ustawienia.ShortDateFormat != u"yyyy-MM-dd")
        return FormatDateTime(ustawienia.ShortDateFormat, data, ustawienia);
    const auto [rok, miesiac, dzien] = DecodeDate(data);
    return Liczby({{rok, 4}, {miesiac, 2}, {dzien, 2}}, u'-');
}

QString TimeToStr(TDateTime data, const TFormatSettings& ustawienia) {
    if (ustawienia.LongTimeFormat != u"hh:mm:ss") return FormatDateTime(ustawienia.LongTimeFormat, data, ustawienia);
    const auto [godzina, minuta, sekunda, ms] = DecodeTime(data);
    return Liczby({{godzina, 2}, {minuta, 2}, {sekunda, 2}}, ustawienia.TimeSeparator);
}

QString DateTimeToStr(TDateTime data, const TFormatSettings& ustawienia) {
    return FormatDateTime(u"c", data, ustawienia);
}

namespace {

// Takes a text apart from the left.
class TOdczytDaty {
public:
    TOdczytDaty(QStringView tekst, const TFormatSettings& ustawienia) : FTekst(tekst), FUstawienia(ustawienia) {}

    std::optional<TDateTime> Data();
    std::optional<TDateTime> Czas();
    bool Koniec() {
        PominOdstepy();
        return FTekst.isEmpty();
    }

private:
    struct TLiczba {
        int Wartosc, Cyfr;
    };

    void PominOdstepy();
    bool Pomin(QStringView poczatek);
    bool Pomin(QChar znak);
    std::optional<TLiczba> Liczba();
    int Rok(TLiczba liczba) const;

    QStringView FTekst;
    const TFormatSettings& FUstawienia;
};

}  // namespace

void TOdczytDaty::PominOdstepy() {
    while (FTekst.startsWith(u' '))
        FTekst = FTekst.sliced(1);
}

bool TOdczytDaty::Pomin(QStringView poczatek) {
    PominOdstepy();
    if (poczatek.isEmpty() || !PomijajacWielkosc(FTekst, poczatek)) return false;
    FTekst = FTekst.sliced(poczatek.size());
    return true;
}

bool TOdczytDaty::Pomin(QChar znak) {
    PominOdstepy();
    if (!FTekst.startsWith(znak)) return false;
    FTekst = FTekst.sliced(1);
    return true;
}

std::optional<TOdczytDaty::TLiczba> TOdczytDaty::Liczba() {
    PominOdstepy();
    TLiczba liczba{0, 0};
    while (liczba.Cyfr < FTekst.size() && FTekst[liczba.Cyfr] >= u'0' && FTekst[liczba.Cyfr] <= u'9') {
        if (liczba.Cyfr == 9) return {};
        liczba.Wartosc = liczba.Wartosc * 10 + FTekst[liczba.Cyfr++].unicode() - u'0';
    }
    FTekst = FTekst.sliced(liczba.Cyfr);
    return liczba.Cyfr > 0 ? std::optional(liczba) : std::nullopt;
}

// A year of two digits lies in the hundred years that begin TwoDigitYearCenturyWindow years ago.
int TOdczytDaty::Rok(TLiczba liczba) const {
    if (liczba.Cyfr > 2) return liczba.Wartosc;
    const int poczatek = DecodeDate(Now()).Rok - FUstawienia.TwoDigitYearCenturyWindow;
    const int rok = poczatek / 100 * 100 + liczba.Wartosc;
    return rok < poczatek ? rok + 100 : rok;
}

std::optional<TDateTime> TOdczytDaty::Data() {
    const QChar separator = FUstawienia.DateSeparator;
    const auto a = Liczba();
    const auto b = a && Pomin(separator) ? Liczba() : std::nullopt;
    if (!b) return {};

    const QString& wzor = FUstawienia.ShortDateFormat;
    const auto pierwszy = std::ranges::find_if(wzor, [](QChar znak) { return QStringView(u"yYmMdD").contains(znak); });
    const QChar kolejnosc = pierwszy == wzor.end() ? u'y' : pierwszy->toLower();
    if (!Pomin(separator)) {  // without a year it is a day of this one
        const int rok = DecodeDate(Now()).Rok;
        return kolejnosc == u'd' ? TryEncodeDate(rok, b->Wartosc, a->Wartosc)
                                 : TryEncodeDate(rok, a->Wartosc, b->Wartosc);
    }
    const auto c = Liczba();
    if (!c) return {};
    if (kolejnosc == u'd') return TryEncodeDate(Rok(*c), b->Wartosc, a->Wartosc);
    if (kolejnosc == u'm') return TryEncodeDate(Rok(*c), a->Wartosc, b->Wartosc);
    return TryEncodeDate(Rok(*a), b->Wartosc, c->Wartosc);
}

std::optional<TDateTime> TOdczytDaty::Czas() {
    const QChar separator = FUstawienia.TimeSeparator;
    int czesci[3] = {};
    int milisekundy = 0;
    for (int i = 0; i < 3; ++i) {
        const auto liczba = Liczba();
        if (!liczba) return {};
        czesci[i] = liczba->Wartosc;
        if (i < 2 && !Pomin(separator)) break;
    }
    if (Pomin(FUstawienia.DecimalSeparator)) {
        const auto ulamek = Liczba();
        if (!ulamek) return {};
        milisekundy = ulamek->Wartosc;
        for (int cyfr = ulamek->Cyfr; cyfr < 3; ++cyfr)
            milisekundy *= 10;
        for (int cyfr = ulamek->Cyfr; cyfr > 3; --cyfr)
            milisekundy /= 10;
    }
    int& godzina = czesci[0];
    const bool rano = Pomin(FUstawienia.TimeAMString) || Pomin(u"am");
    if (rano || Pomin(FUstawienia.TimePMString) || Pomin(u"pm")) {
        if (godzina < 1 || godzina > 12) return {};
        godzina = godzina % 12 + (rano ? 0 : 12);
    }
    return TryEncodeTime(godzina, czesci[1], czesci[2], milisekundy);
}

std::optional<TDateTime> TryStrToDate(QStringView tekst, const TFormatSettings& ustawienia) {
    TOdczytDaty odczyt(tekst, ustawienia);
    const auto data = odczyt.Data();
    return odczyt.Koniec() ? data : std::nullopt;
}

std::optional<TDateTime> TryStrToTime(QStringView tekst, const TFormatSettings& ustawienia) {
    TOdczytDaty odczyt(tekst, ustawienia);
    const auto czas = odczyt.Czas();
    return odczyt.Koniec() ? czas : std::nullopt;
}

std::optional<TDateTime> TryStrToDateTime(QStringView tekst, const TFormatSettings& ustawienia) {
    TOdczytDaty odczyt(tekst, ustawienia);
    const auto data = odczyt.Data();
    if (!data) return TryStrToTime(tekst, ustawienia);
    if (odczyt.Koniec()) return data;
    const auto czas = odczyt.Czas();
    return czas && odczyt.Koniec() ? std::optional(data->OGodzinie(*czas)) : std::nullopt;
}

TDateTime StrToDate(QStringView tekst, const TFormatSettings& ustawienia) {
    return LubBlad(TryStrToDate(tekst, ustawienia), tekst, u"'%1' is not a valid date"_s);
}

TDateTime StrToTime(QStringView tekst, const TFormatSettings& ustawienia) {
    return LubBlad(TryStrToTime(tekst, ustawienia), tekst, u"'%1' is not a valid time"_s);
}

TDateTime StrToDateTime(QStringView tekst, const TFormatSettings& ustawienia) {
    return LubBlad(TryStrToDateTime(tekst, ustawienia), tekst, u"'%1' is not a valid date and time"_s);
}
