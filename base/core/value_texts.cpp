#include "base/core/value_texts.h"
#include "base/core/errors.h"
#include <QVarLengthArray>

QString FloatNaTekst(double liczba) { return FloatToStr(liczba, UstawieniaProgramu()); }
QString CurrencyNaTekst(Currency kwota, const TFormatSettings& ustawienia) { return CurrToStr(kwota, ustawienia); }

// Each stored date passes here, so the formats of the program, which never change, are written out.
static QString PoDwieCyfry(std::initializer_list<int> liczby, QStringView wzor) {
    QString tekst = wzor.toString();
    QChar* gdzie = tekst.data();
    for (const int liczba : liczby) {
        while (*gdzie != u'0')
            ++gdzie;
        *gdzie++ = QChar(u'0' + liczba / 10);
        *gdzie++ = QChar(u'0' + liczba % 10);
    }
    return tekst;
}

QString DataNaTekst(TDateTime data) {
    const auto [rok, miesiac, dzien] = DecodeDate(data);
    return PoDwieCyfry({rok / 100, rok % 100, miesiac, dzien}, u"0000-00-00");
}

QString CzasNaTekst(TDateTime data) {
    const auto [godzina, minuta, sekunda, milisekunda] = DecodeTime(data);
    return PoDwieCyfry({godzina, minuta, sekunda}, u"00:00:00");
}

QString DataCzasNaTekst(TDateTime data) { return DateTimeToStr(data, UstawieniaProgramu()); }

QString VariantNaTekst(const TVariant& wartosc) {
    switch (wartosc.Cel().Typ()) {
    case varSingle:
    case varDouble: return FloatNaTekst(wartosc.JakoDouble());
    case varCurrency: return CurrencyNaTekst(wartosc.JakoCurrency());
    case varDate: return DataCzasNaTekst(wartosc.JakoDataCzas());
    default: return wartosc.JakoTekst();
    }
}

QString BooleanNaZnak(bool wartosc) { return wartosc ? u"T"_s : u"N"_s; }
QByteArray BooleanNaZnakAnsi(bool wartosc) { return QByteArray(1, wartosc ? 'T' : 'N'); }

using TZnaki = QVarLengthArray<QChar, 64>;

// The number with "." and without thousand separators. The separator that stands last is the decimal one; nothing when
// it stands there twice, or when there is no telling.
static std::optional<TZnaki> ZwyklyZapis(QStringView tekst) {
    QChar dziesietny;
    QChar tysiecy;
    for (qsizetype i = tekst.size() - 1; i >= 0; --i) {
        if (tekst[i] != u'.' && tekst[i] != u',') continue;
        if (dziesietny.isNull()) {
            dziesietny = tekst[i];
        } else if (tysiecy.isNull() && tekst[i] != dziesietny) {
            tysiecy = tekst[i];
        } else if (tekst[i] != tysiecy) {
            return {};
        }
    }
    TZnaki znaki;
    for (const QChar znak : tekst)
        if (znak > u' ' && (tysiecy.isNull() || znak != tysiecy)) znaki.append(znak == dziesietny ? QChar(u'.') : znak);
    return znaki;
}

std::optional<double> ProbujTekstNaDouble(QStringView tekst) {
    const auto znaki = ZwyklyZapis(tekst);
    return znaki ? TryStrToFloat(*znaki, UstawieniaProgramu()) : std::nullopt;
}

std::optional<Currency> ProbujTekstNaCurrency(QStringView tekst) {
    const auto znaki = ZwyklyZapis(tekst);
    return znaki ? TryStrToCurr(*znaki, UstawieniaProgramu()) : std::nullopt;
}

double TekstNaFloat(QStringView tekst) {
    return LubBlad(ProbujTekstNaDouble(tekst), tekst, u"'%1' nie jest poprawną liczbą zmiennoprzecinkową"_s);
}

Currency TekstNaCurrency(QStringView tekst) {
    return LubBlad(ProbujTekstNaCurrency(tekst), tekst, u"'%1' nie jest poprawną liczbą Currency"_s);
}

// -1 when it is not all digits, which no date accepts.
static int LiczbaZCyfr(QStringView cyfry) {
    int liczba = 0;
    for (const QChar cyfra : cyfry) {
        if (cyfra < u'0' || cyfra > u'9') return -1;
        liczba = liczba * 10 + cyfra.unicode() - u'0';
    }
    return liczba;
}

// Digits in fixed places.
static std::optional<TDateTime> DataZCyfr(QStringView tekst, QChar separator) {
    const auto liczba = [tekst](int od, int ile) { return LiczbaZCyfr(tekst.sliced(od, ile)); };
    if (tekst.size() == 8) return TryEncodeDate(liczba(0, 4), liczba(4, 2), liczba(6, 2));
    if (tekst.size() != 10) return {};
    if (tekst[4] == separator && tekst[7] == separator) return TryEncodeDate(liczba(0, 4), liczba(5, 2), liczba(8, 2));
    if (tekst[2] == separator && tekst[5] == separator) return TryEncodeDate(liczba(6, 4), liczba(3, 2), liczba(0, 2));
    return {};
}

// 05-JAN-2024
static std::optional<TDateTime> DataZMiesiacemSlownie(QStringView tekst, QChar separator) {
    if (tekst.size() <= 10 || tekst[2] != separator || tekst[6] != separator) return {};
    const qsizetype miejsce = QStringView(u"JAN FEB MAR APR MAY JUN JUL AUG SEP OCT NOV DEC")
                                  .indexOf(tekst.sliced(3, 3), 0, Qt::CaseInsensitive);
    const int rok = LiczbaZCyfr(tekst.sliced(7, 4));
    if (miejsce < 0 || miejsce % 4 != 0 || rok < 0) return {};
    return TryEncodeDate(rok < 100 ? rok + 2000 : rok, int(miejsce / 4) + 1, LiczbaZCyfr(tekst.first(2)));
}

std::optional<TDateTime> ProbujTekstNaDate(QStringView tekst, const TFormatSettings* ustawienia) {
    const TFormatSettings& uzywane = ustawienia ? *ustawienia : UstawieniaProgramu();
    const QChar separator = uzywane.DateSeparator;
    if (const auto data = ustawienia ? std::nullopt : DataZCyfr(tekst, separator)) return data;  // nearly always
    if (const auto data = TryStrToDate(tekst, uzywane)) return data;

    TZnaki znaki(tekst.begin(), tekst.end());
    for (QChar& znak : znaki)
        if (znak == u'-' || znak == u'.' || znak == u'/') znak = separator;
    if (const auto data = TryStrToDate(znaki, uzywane)) return data;
    const auto data = ustawienia ? std::nullopt : DataZCyfr(znaki, separator);
    return data ? data : DataZMiesiacemSlownie(znaki, separator);
}

TDateTime TekstNaDate(QStringView tekst, const TFormatSettings* ustawienia) {
    return LubBlad(ProbujTekstNaDate(tekst, ustawienia), tekst, u"'%1' nie jest poprawną datą"_s);
}

TDateTime TekstNaCzas(QStringView tekst, const TFormatSettings& ustawienia) { return StrToTime(tekst, ustawienia); }
TDateTime TekstNaDataCzas(QStringView tekst, const TFormatSettings& ustawienia) {
    return StrToDateTime(tekst, ustawienia);
}
std::optional<TDateTime> ProbujTekstNaDataCzas(QStringView tekst) {
    return TryStrToDateTime(tekst, UstawieniaProgramu());
}

std::optional<bool> ProbujTekstNaBoolean(QStringView tekst) {
    const auto jednoZ = [tekst](std::initializer_list<QStringView> slowa, Qt::CaseSensitivity wielkosc) {
        return std::ranges::any_of(slowa, [&](QStringView slowo) { return tekst.compare(slowo, wielkosc) == 0; });
    };
    if (tekst.isEmpty() || jednoZ({u"N", u"0"}, Qt::CaseSensitive)) return false;
    if (jednoZ({u"T", u"1", u"Y"}, Qt::CaseSensitive)) return true;
    if (jednoZ({u"tak", u"true", u"yes"}, Qt::CaseInsensitive)) return true;
    if (jednoZ({u"nie", u"false", u"no"}, Qt::CaseInsensitive)) return false;
    return {};
}

bool TekstNaBoolean(QStringView tekst) {
    const auto wartosc = ProbujTekstNaBoolean(tekst);
    return wartosc ? *wartosc : StrToInt(tekst) != 0;
}

std::optional<TVariant> TekstNaVariant(QStringView tekst, TTypVar typ) {
    switch (typ) {
    case varEmpty: return TVariant();
    case varNull: return TVariant::Null();
    case varSmallint: return short(StrToInt(tekst));
    case varInteger: return StrToInt(tekst);
    case varShortInt: return qint8(StrToInt(tekst));
    case varByte: return quint8(StrToInt(tekst));
    case varWord: return quint16(StrToInt(tekst));
    case varLongWord: return StrToUInt(tekst);
    case varInt64: return StrToInt64(tekst);
    case varUInt64: return StrToUInt64(tekst);
    case varSingle: return float(TekstNaFloat(tekst));
    case varDouble: return TekstNaFloat(tekst);
    case varCurrency: return TekstNaCurrency(tekst);
    case varDate: return TekstNaDataCzas(tekst);
    case varBoolean: return TekstNaBoolean(tekst);
    case varOleStr: return TVariant::Szeroki(tekst.toString());
    case varString: return StringNaPolskiAnsi(tekst);
    case varUString: return tekst;
    default: return {};
    }
}

// The text with the given number from a list separated by ";".
static QString TekstZListy(QStringView lista, qint64 ktory) {
    for (qsizetype koniec = 0; ktory >= 0 && koniec >= 0; --ktory) {
        koniec = lista.indexOf(u';');
        if (ktory == 0) return lista.first(koniec < 0 ? lista.size() : koniec).toString();
        lista = lista.sliced(koniec + 1);
    }
    return {};
}

QString IntegerWgFormatu(int liczba, QStringView maska, const TFormatSettings& ustawienia) {
    return maska.startsWith(u'?') ? TekstZListy(maska.sliced(1), liczba) : Int64WgFormatu(liczba, maska, ustawienia);
}

QString CardinalWgFormatu(uint liczba, QStringView maska, const TFormatSettings& ustawienia) {
    return Int64WgFormatu(liczba, maska, ustawienia);
}

QString Int64WgFormatu(qint64 liczba, QStringView maska, const TFormatSettings& ustawienia) {
    return maska.isEmpty() ? QString::number(liczba) : FormatFloat(maska, liczba, ustawienia);
}

QString DoubleWgFormatu(double liczba, QStringView maska, const TFormatSettings& ustawienia) {
    return FormatFloat(maska, liczba, ustawienia);
}

QString BooleanWgFormatu(QStringView maska, bool wartosc) {
    return maska.isEmpty() ? BooleanNaZnak(wartosc) : TekstZListy(maska, wartosc ? 0 : 1);
}

QString FormatujVariant(QStringView maska, const TVariant& wartosc) {
    const TFormatSettings& ustawienia = UstawieniaUzytkownika();
    switch (wartosc.Typ()) {
    case varInteger: return IntegerWgFormatu(wartosc.JakoInteger(), maska, ustawienia);
    case varSmallint:
    case varShortInt:
    case varByte:
    case varWord:
    case varLongWord:
    case varInt64: return Int64WgFormatu(wartosc.JakoInt64(), maska, ustawienia);
    case varSingle:
    case varDouble: return DoubleWgFormatu(wartosc.JakoDouble(), maska, ustawienia);
    case varCurrency: return FormatFloat(maska, wartosc.JakoCurrency(), ustawienia);
    case varDate: return FormatDateTime(maska, wartosc.JakoDataCzas(), ustawienia);
    case varBoolean: return BooleanWgFormatu(maska, wartosc.JakoBoolean());
    default: return wartosc.JakoTekst();
    }
}
