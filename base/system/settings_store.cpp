#include "base/system/settings_store.h"
#include "base/core/date_text.h"
#include "base/core/number_text.h"
#include "base/core/values.h"
#include "base/system/folders.h"
#include <QFile>

static QString PlikKorzenia(TKorzenRejestru korzen) {
    const QString nazwy[] = {u"user.ini"_s, u"machine.ini"_s, u"classes.ini"_s};
    return DajKatalogKonfiguracji() + nazwy[korzen];
}

TRegDefaults::TRegDefaults(TKorzenRejestru korzen, QStringView klucz)
    : FUstawienia(PlikKorzenia(korzen), QSettings::IniFormat) {
    FUstawienia.beginGroup(klucz.toString().replace(u'\\', u'/'));
}

static QString NazwaWartosci(QStringView nazwa) { return nazwa.isEmpty() ? u"."_s : nazwa.toString(); }

bool TRegDefaults::ValueExists(QStringView nazwa) const { return FUstawienia.contains(NazwaWartosci(nazwa)); }

QString TRegDefaults::ReadString(QStringView nazwa, const QString& domyslna) const {
    const QString wartosc = FUstawienia.value(NazwaWartosci(nazwa)).toString();
    return wartosc.isEmpty() ? domyslna : wartosc;
}

int TRegDefaults::ReadInteger(QStringView nazwa, int domyslna) const {
    return TryStrToInt(ReadString(nazwa)).value_or(domyslna);
}

bool TRegDefaults::ReadBool(QStringView nazwa, bool domyslna) const { return ReadInteger(nazwa, domyslna) != 0; }

void TRegDefaults::WriteString(QStringView nazwa, const QString& wartosc) {
    FUstawienia.setValue(NazwaWartosci(nazwa), wartosc);
    FUstawienia.sync();
    QFile::setPermissions(FUstawienia.fileName(), QFile::ReadOwner | QFile::WriteOwner);  // logins stand there
    if (FUstawienia.status() != QSettings::NoError)
        ZglosBladFmt(u"Błąd zapisu ustawień w pliku %s.", {FUstawienia.fileName()});
}

void TRegDefaults::WriteStrMin(QStringView nazwa, int minimum) {
    if (ReadInteger(nazwa, std::numeric_limits<int>::min()) < minimum) WriteInteger(nazwa, minimum);
}

void TRegDefaults::WriteIfNone(QStringView nazwa, const QString& wartosc) {
    if (!ValueExists(nazwa)) WriteString(nazwa, wartosc);
}

QString WczytajTekstZRejestru(QStringView nazwa, QStringView klucz, TKorzenRejestru korzen) {
    return TRegDefaults(korzen, klucz).ReadString(nazwa);
}

bool ZapiszTekstyWRejestrze(const TStringList& teksty, QStringView klucz, TKorzenRejestru korzen) {
    try {
        TRegDefaults rejestr(korzen, klucz);
        for (int i = 0; i < teksty.Count(); ++i)
            rejestr.WriteString(teksty.Names(i), teksty.ValueFromIndex(i));
        return true;
    } catch (const Exception&) {
        return false;
    }
}

QString TMemoRegistry::ReadString(QStringView nazwa, const QString& domyslna) const {
    const QString wartosc = FWiersze.Values(nazwa);
    return wartosc.isEmpty() ? domyslna : wartosc;
}

int TMemoRegistry::ReadInteger(QStringView nazwa, int domyslna) const {
    return TryStrToInt(ReadString(nazwa)).value_or(domyslna);
}

bool TMemoRegistry::ReadBool(QStringView nazwa, bool domyslna) const {
    const QString wartosc = ReadString(nazwa);
    return wartosc.isEmpty() ? domyslna : wartosc == u"1";
}

// The text may come from a system with another decimal separator.
double TMemoRegistry::ReadFloat(QStringView nazwa, double domyslna) const {
    QString wartosc = ReadString(nazwa);
    if (const auto liczba = TryStrToFloat(wartosc, UstawieniaUzytkownika())) return *liczba;
    const qsizetype separator = std::max(wartosc.lastIndexOf(u'.'), wartosc.lastIndexOf(u','));
    if (separator < 0) return domyslna;
    wartosc[separator] = UstawieniaUzytkownika().DecimalSeparator;
    return TryStrToFloat(wartosc, UstawieniaUzytkownika()).value_or(domyslna);
}

TDateTime TMemoRegistry::ReadDateTime(QStringView nazwa, TDateTime domyslna) const {
    return TryStrToDateTime(ReadString(nazwa), UstawieniaUzytkownika()).value_or(domyslna);
}

void TMemoRegistry::WriteFloat(QStringView nazwa, double wartosc) {
    WriteString(nazwa, FloatToStr(wartosc, UstawieniaUzytkownika()));
}

void TMemoRegistry::WriteDateTime(QStringView nazwa, TDateTime wartosc) {
    WriteString(nazwa, DateTimeToStr(wartosc, UstawieniaUzytkownika()));
}
