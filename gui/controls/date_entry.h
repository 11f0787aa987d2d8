// How a date gets into an edit: from the calendar, or key by key. Texts follow the user's settings.
#pragma once

#include "base/core/events.h"
#include "gui/kit/colours.h"

class QWidget;

// The calendar and the editor of a time stand on the edits, so they put themselves here.
// Without them the two routines below answer as if the user had cancelled.
using TObslugaKalendarza =
    TZdarzenie<bool(TDateTime& data, const QString& tytul, TDateTime minData, TDateTime maxData)>;
TObslugaKalendarza& ObslugaKalendarza();
using TObslugaGodzMin = TZdarzenie<bool(TDateTime& czas, bool& maWartosc)>;
TObslugaGodzMin& ObslugaGodzMin();

// All are true when the user has accepted, and change nothing otherwise. A limit of 0 is none.
bool WybierzDateZKalendarza(TDateTime& data, const QString& tytul = {}, TDateTime minData = {}, TDateTime maxData = {});
bool EdytujGodzMin(TDateTime& czas, bool& maWartosc);
bool WybierzDateDoTekstu(QString& tekst, const QString& tytul = {}, TDateTime minData = {}, TDateTime maxData = {});
// Keeps the time of the text, or takes the present one.
bool WybierzDateCzasDoTekstu(QString& tekst, const QString& tytul = {}, TDateTime minData = {}, TDateTime maxData = {});
bool WybierzDateDoKontrolki(QWidget& w, QWidget* nastepna);  // which then gets the focus
bool WybierzDateCzasDoKontrolki(QWidget& w, QWidget* nastepna);

TDateTime DataZTekstuLubDzis(QStringView tekst);
TDateTime DataCzasZTekstuLubTeraz(QStringView tekst);

bool SprawdzDateKontrolki(QWidget& w, TColor kolor, bool wymagane, bool pustaMaska);

// For KeyPress: a character that may not be typed becomes 0.
void FiltrujZnakDaty(char16_t& znak);
void FiltrujZnakGodziny(char16_t& znak);
void FiltrujZnakDatyICzasu(char16_t& znak);
