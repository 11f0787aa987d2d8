// Routines for any control, whatever its class and whoever made it.
#pragma once

#include "base/core/data_kinds.h"
#include "gui/kit/any_edit.h"
#include "gui/kit/colours.h"
#include <QVariant>
#include <QWidget>

class QAbstractButton;
class QComboBox;
class QDialog;
class QTextEdit;

bool JestEdycja(const QWidget& w);  // of one line or of many; a combo box is none
QString NazwaKlasyKontrolki(const QObject& o);

// ---- Text

QString DajTekstKontrolki(const QWidget& w);  // text, caption or title; of a masked edit as shown: "2024-_5-06"
void UstawTekstKontrolki(QWidget& w, const QString& t);
void UstawTekstBezZdarzenia(QWidget& w, const QString& t);  // no signal; the caret keeps its distance from the end
QString TekstGodzinyBezMaski(const QWidget& w);             // an empty time mask is an empty text
QString UsunZnakiSkrotu(QStringView napis);                 // "&Edytuj" is "Edytuj"; "&&" stays
QString NapisBezSkrotu(QString tekst);                      // a caption that shows the text as it is: "A&B" is "A&&B"
QString ZKoncamiLiniiQt(QString tekst);                     // "\r" and "\r\n" become "\n"

// A hint is plain text, whatever it looks like: use these in place of setToolTip.
void UstawHintKontrolki(QWidget& w, const QString& hint);
QString DajHintKontrolki(const QWidget& w);

// ---- Edits. A control of a class that has no such thing is an error.

int DajPoczatekZaznaczenia(QWidget& w);  // these two serve a combo box too
void UstawPoczatekZaznaczenia(QWidget& w, int poczatek);
QString DajZaznaczonyTekst(QWidget& w);
void UstawZaznaczonyTekst(QWidget& w, const QString& t);
bool CzyTylkoDoOdczytu(QWidget& w);  // never for a combo box
void UstawTylkoDoOdczytu(QWidget& w, bool tak);
TOpcjaWymagalnosci DajWymagalnosc(const QWidget& w);
void UstawWymagalnosc(QWidget& w, TOpcjaWymagalnosci wymagalnosc);

int DajMaxDlugosc(const QWidget& w);  // 0: any length
void UstawMaxDlugosc(QWidget& w, int dlugosc);

// The change event of a combo box is its signal `activated`.
void UstawIndeksBezZdarzenia(int indeks, QComboBox& lista, bool wywolajZdarzenie);

// Selects the characters, and formats them when they are to be bold or have a background. clNone leaves a colour.
// Lines count from 0, columns from 1.
void PokolorujTekstRichEdit(
    QTextEdit& edycja, int linia, int kolumna, int dlugosc, bool pogrubiony, TColor tlo, TColor kolor);

// ---- Look and place

inline QFont DajCzcionkeKontrolki(const QWidget& w) { return w.font(); }
TColor DajKolorTekstu(const QWidget& w);
void UstawKolorTekstu(QWidget& w, TColor kolor);  // clDefault gives the colour of the style back

inline QWidget* DajRodzicaKontrolki(const QWidget& w) { return w.parentWidget(); }
void PrzeniesDoRodzica(QWidget& w, QWidget& rodzic);  // it stays where it is on its form
inline QWidget* WybierzKontrolke(bool pierwsza, QWidget* a, QWidget* b) { return pierwsza ? a : b; }

// Shift+Enter presses the button or, without one, closes the form with mrOk.
void ObsluzEnterWFormie(QDialog& forma, int& klawisz, Qt::KeyboardModifiers mod, QAbstractButton* przycisk);

// ---- Properties by name: those that a class or its ancestors declare with Q_PROPERTY

bool MaWlasciwosc(const QObject& o, const char* nazwa);
bool UstawWlasciwosc(QObject& o, const char* nazwa, const QVariant& w);  // false: no such property, or no such value
