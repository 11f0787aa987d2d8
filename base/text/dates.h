// Dates and times: clock, time zone, durations in words, dates typed by a user.
#pragma once

#include "base/core/date_time.h"
#include "base/core/format_settings.h"
#include "base/text/cases.h"
#include <QTimeZone>

quint64 DajCzasMs64();  // milliseconds since some moment in the past; never goes back

bool CzyJestData(TDateTime chwila);
bool CzyJestCzas(TDateTime chwila);

// The day of a yearly rule such as "the last Sunday of March": weeks 1 to 4, 5 for the last one; weekdays 1 (Sunday)
// to 7 (Saturday).
TDateTime DzienWgReguly(int rok, int miesiac, int tydzien, int dzienTygodnia);

// When a time zone goes over to daylight-saving time or back.
struct TPrzejscieCzasu {
    int Rok = 0;            // 0: every year
    int Miesiac = 0;        // 0: never
    int DzienTygodnia = 0;  // 0 is Sunday
    int Dzien = 0;          // the week, when it is every year
    int Godzina = 0;
    int Minuta = 0;
    int Sekunda = 0;
    int Milisekunda = 0;
};
TDateTime DataPrzejscia(const TPrzejscieCzasu& przejscie, int rok);  // 0 for none in that year

// What the clocks show twice in autumn counts as daylight-saving time.
TDateTime CzasLokalnyNaUTC(TDateTime lokalny, const QTimeZone& strefa = QTimeZone::systemTimeZone());

// "2 dni 12 godzin", "2 godz. 30 min.", "0,5 sek."
QString OpisCzasuTrwania(TPrzypadekRzeczownika przypadek, double dni);
QString FormatujCzasMs(quint32 milisekundy, TPrzypadekRzeczownika przypadek = pMianownik);

struct TOpisDni {
    QString Tekst;
    bool BezCzasu = false;  // too rough for hours to follow
};
TOpisDni OpisLiczbyDni(int dni, TPrzypadekRzeczownika przypadek);

QString DwieCyfryRoku(int rok);

struct TRozpoznanaData {
    TDateTime Data;
    bool TylkoMiesiac = false;  // then it is the first day
};
// Besides the user's format it takes day, month and year in either order with any separators, and a month alone.
std::optional<TRozpoznanaData> RozpoznajDate(
    QStringView tekst, const TFormatSettings& ustawienia = UstawieniaUzytkownika());

// To the period right behind or before. A whole month becomes a whole month, others keep their number of days.
void PrzesunOkres(TDateTime& dataOd, TDateTime& dataDo, bool wPrzod);
