#include "base/model/fields/field_kinds.h"
#include "base/core/value_texts.h"
#include "base/model/memory.h"
#include <algorithm>

KLASA_POLA_DEF(TPoleString);
KLASA_POLA_DEF(TPoleRawByteString);
KLASA_POLA_DEF(TPoleWideString);
KLASA_POLA_DEF(TPoleBoolean);
KLASA_POLA_DEF(TPoleNumeryczne);
KLASA_POLA_DEF(TPoleCalkowitoliczbowe);
KLASA_POLA_DEF(TPoleByte);
KLASA_POLA_DEF(TPoleSmallint);
KLASA_POLA_DEF(TPoleWord);
KLASA_POLA_DEF(TPoleInteger);
KLASA_POLA_DEF(TPoleCardinal);
KLASA_POLA_DEF(TPoleInt64);
KLASA_POLA_DEF(TPoleZmiennoprzecinkowe);
KLASA_POLA_DEF(TPoleDouble);
KLASA_POLA_DEF(TPoleCurrency);
KLASA_POLA_DEF(TPoleDateTimeBazowe);
KLASA_POLA_DEF(TPoleDate);
KLASA_POLA_DEF(TPoleTime);
KLASA_POLA_DEF(TPoleDateTime);

static const TFormatSettings& LubUzytkownika(const TFormatSettings* ustawienia) {
    return ustawienia ? *ustawienia : UstawieniaUzytkownika();
}

// ---- Texts.

static TRozmiarLiter RozmLiter(const TPorownywaczDanych* porownywacz) {
    return porownywacz ? porownywacz->Opcje.RozmLiter : rlRozmLiterNiewazny;
}

static quint32 LocaleID(const TPorownywaczDanych* porownywacz) {
    return porownywacz ? porownywacz->Opcje.LocaleID : quint32(lokProgramu);
}

int PorownajTekstyPol(const QString& a, const QString& b, const TPorownywaczDanych* porownywacz) {
    return PorownajTekstyWgOpcji(a, b, RozmLiter(porownywacz), LocaleID(porownywacz));
}

int PorownajTekstyWidePol(const QString& a, const QString& b, const TPorownywaczDanych* porownywacz) {
    return PorownajWideWgOpcji(a, b, RozmLiter(porownywacz), LocaleID(porownywacz));
}

int PorownajBajtyPol(const QByteArray& a, const QByteArray& b, const TPorownywaczDanych* porownywacz) {
    return RozmLiter(porownywacz) == rlRozmLiterWazny ? PorownajAnsiTekstyDokladnie(a, b) : PorownajAnsiTeksty(a, b);
}

int TPoleString::PorownajZCecha(const TStala& cecha, TRozmiarLiter rozmLiter, quint32 localeID) const {
    if (!cecha.Tekstowa()) return TPole::PorownajZCecha(cecha, rozmLiter, localeID);
    return PorownajTekstyWgOpcji(cecha.Wartosc().JakoTekst(), Wartosc(), rozmLiter, localeID);
}

int TPoleWideString::PorownajZCecha(const TStala& cecha, TRozmiarLiter rozmLiter, quint32 localeID) const {
    if (!cecha.Tekstowa()) return TPole::PorownajZCecha(cecha, rozmLiter, localeID);
    return PorownajWideWgOpcji(cecha.Wartosc().JakoTekst(), Wartosc(), rozmLiter, localeID);
}

QString TPoleWideString::WartWgMaski(const QString& maska, const TFormatSettings* ustawienia) const {
    return maska.isEmpty() ? Wartosc() : Format(maska, {Wartosc()}, LubUzytkownika(ustawienia));
}

qint64 TPoleString::ZajmowanaPamiec() const { return TPole::ZajmowanaPamiec() + PamiecTekstu(Wartosc()); }
qint64 TPoleRawByteString::ZajmowanaPamiec() const { return TPole::ZajmowanaPamiec() + PamiecAnsi(Wartosc()); }
qint64 TPoleWideString::ZajmowanaPamiec() const { return TPole::ZajmowanaPamiec() + PamiecWide(Wartosc()); }

// ---- Boolean and numbers.

void TPoleBoolean::SetJakoVariant(const TVariant& wartosc) {
    UstawWartosc(wartosc.Typ() == varBoolean ? wartosc.JakoBoolean() : TekstNaBoolean(wartosc.JakoTekst()));
}
QString TPoleBoolean::GetJakoString() const { return BooleanNaZnak(Wartosc()); }
void TPoleBoolean::SetJakoString(const QString& tekst) { UstawWartosc(TekstNaBoolean(tekst)); }
QString TPoleBoolean::WartWgMaski(const QString& maska, const TFormatSettings*) const {
    return BooleanWgFormatu(maska, Wartosc());
}

// Searches ask every element of a list: a number is compared with a number as it is.
int TPoleNumeryczne::PorownajZCecha(const TStala& cecha, TRozmiarLiter rozmLiter, quint32 localeID) const {
    if (cecha.Rodzaj() != vtExtended) return TPole::PorownajZCecha(cecha, rozmLiter, localeID);
    return PorownajLiczbyPol(cecha.Wartosc().JakoDouble(), JakoDouble(), nullptr);
}

int TPoleCalkowitoliczbowe::PorownajZCecha(const TStala& cecha, TRozmiarLiter rozmLiter, quint32 localeID) const {
    if (cecha.Rodzaj() != vtInteger && cecha.Rodzaj() != vtInt64)
        return TPoleNumeryczne::PorownajZCecha(cecha, rozmLiter, localeID);
    return PorownajLiczbyPol(cecha.Wartosc().JakoInt64(), JakoInt64(), nullptr);
}

QString TPoleCalkowitoliczbowe::WartWgMaski(const QString& maska, const TFormatSettings* ustawienia) const {
    const qint64 liczba = JakoInt64();
    return std::in_range<int>(liczba) ? IntegerWgFormatu(int(liczba), maska, LubUzytkownika(ustawienia))
                                      : Int64WgFormatu(liczba, maska, LubUzytkownika(ustawienia));
}

void TPoleCardinal::SetJakoString(const QString& tekst) {
    const auto liczba = TryStrToInt64(tekst);
    if (!liczba) ZglosBladFmt(u"błędna wartość Cardinal: %s", {tekst});
    UstawWartosc(quint32(*liczba));
}

QString TPoleDouble::GetJakoString() const { return FloatToStr(Wartosc(), UstawieniaUzytkownika()); }
QString TPoleDouble::WartWgMaski(const QString& maska, const TFormatSettings* ustawienia) const {
    return FormatFloat(maska, Wartosc(), LubUzytkownika(ustawienia));
}

QString TPoleCurrency::GetJakoString() const { return CurrToStr(Wartosc(), UstawieniaUzytkownika()); }
QString TPoleCurrency::WartWgMaski(const QString& maska, const TFormatSettings* ustawienia) const {
    return FormatFloat(maska, Wartosc(), LubUzytkownika(ustawienia));
}

// ---- Dates and times.

QString TPoleDateTimeBazowe::WartWgMaski(const QString& maska, const TFormatSettings* ustawienia) const {
    return maska.isEmpty() ? JakoTekst(LubUzytkownika(ustawienia))
                           : FormatDateTime(maska, Wartosc(), LubUzytkownika(ustawienia));
}

QString TPoleDate::JakoTekst(const TFormatSettings& ustawienia) const { return DateToStr(Wartosc(), ustawienia); }
QString TPoleTime::JakoTekst(const TFormatSettings& ustawienia) const { return TimeToStr(Wartosc(), ustawienia); }

QString TPoleDateTime::JakoTekst(const TFormatSettings& ustawienia) const {
    return Wartosc().Dni > 0 && Wartosc().Dni < 1 ? TimeToStr(Wartosc(), ustawienia)
                                                  : DateTimeToStr(Wartosc(), ustawienia);
}

// Where a "T" or a blank ends the date; -1: nowhere. The T of "05-OCT-2024" does not.
static qsizetype KoniecDaty(QStringView tekst) {
    const qsizetype gdzieT = tekst.indexOf(u'T');
    const qsizetype gdzie = gdzieT >= 0 ? gdzieT : tekst.indexOf(u' ');
    const bool jestCzas = gdzie >= 0 && (gdzie == tekst.size() - 1 || tekst[gdzie + 1].isDigit());
    return jestCzas ? gdzie : -1;
}

// "2024-04-02+02:00" and "2024-04-02Z" name their zone: the date stays as it is written.
static QStringView BezStrefy(QStringView tekst) {
    if (tekst.endsWith(u'Z')) return tekst.chopped(1);
    const QStringView strefa = tekst.last(std::min<qsizetype>(tekst.size(), 6));
    const bool jest = strefa.size() == 6 && (strefa[0] == u'+' || strefa[0] == u'-') && strefa[3] == u':';
    return jest ? tekst.chopped(6) : tekst;
}

static TDateTime DataBezCzasu(QStringView tekst, const TFormatSettings* ustawienia) {
    tekst = BezStrefy(tekst);
    const auto data = ProbujTekstNaDate(tekst, ustawienia);
    return data ? *data : TekstNaDataCzas(tekst);
}

// "10:11:12.5+02:00": local time, whatever the zone.
static TDateTime CzasZTekstu(QStringView tekst, const TFormatSettings* podane) {
    const TFormatSettings& ustawienia = podane ? *podane : UstawieniaProgramu();
    const auto jestStrefa = [](QChar znak) { return znak == u'+' || znak == u'-' || znak == u'Z'; };
    const auto strefa = std::find_if(std::find(tekst.begin(), tekst.end(), u':'), tekst.end(), jestStrefa);
    const QStringView czas = tekst.first(strefa - tekst.begin());
    const qsizetype kropka = czas.indexOf(u'.');
    if (kropka < 0) {
        const auto sam = TryStrToTime(czas, ustawienia);
        return sam ? *sam : TekstNaDataCzas(czas, ustawienia).Czas();
    }
    // Other systems end a day at 23:59:59.9999999, which would round to the next one.
    const double ulamekSekundy = std::min(TekstNaFloat(czas.sliced(kropka)), 0.999);
    return {TekstNaCzas(czas.first(kropka), ustawienia).Dni + ulamekSekundy / (24 * 60 * 60)};
}

void TPoleDate::WczytajZTekstu(const QString& tekst, const TFormatSettings* ustawienia) {
    const qsizetype koniec = KoniecDaty(tekst);
    UstawWartosc(koniec < 0 ? DataBezCzasu(tekst, ustawienia) : TekstNaDate(tekst.first(koniec), ustawienia));
}

void TPoleTime::WczytajZTekstu(const QString& tekst, const TFormatSettings* ustawienia) {
    const qsizetype koniecDaty = tekst.contains(u'T') ? tekst.indexOf(u'T') : tekst.indexOf(u' ');
    UstawWartosc(CzasZTekstu(QStringView(tekst).sliced(koniecDaty + 1), ustawienia));
}

void TPoleDateTime::WczytajZTekstu(const QString& tekst, const TFormatSettings* ustawienia) {
    const qsizetype koniec = KoniecDaty(tekst);
    if (koniec < 0) return UstawWartosc(DataBezCzasu(tekst, ustawienia));
    const QStringView czas = QStringView(tekst).sliced(koniec + 1);
    const TDateTime data = TekstNaDate(tekst.first(koniec), ustawienia);
    UstawWartosc(czas.isEmpty() ? data : data.OGodzinie(CzasZTekstu(czas, ustawienia)));
}
