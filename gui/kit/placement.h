// Where a window appears: over the suite's window to which it belongs, inside the work area of a monitor.
#pragma once

#include <QRect>

class QWidget;

struct TPolozenie {
    int Left = 0, Top = 0, Width = 0, Height = 0;
    bool operator==(const TPolozenie&) const = default;
};

// ---- Geometry

inline QRect PolozenieNaProstokat(const TPolozenie& p) { return {p.Left, p.Top, p.Width, p.Height}; }
inline TPolozenie ProstokatNaPolozenie(const QRect& r) { return {r.x(), r.y(), r.width(), r.height()}; }
inline int SrodekPoziomy(const QRect& r) { return r.x() + r.width() / 2; }
inline int SrodekPionowy(const QRect& r) { return r.y() + r.height() / 2; }
void WysrodkujWProstokacie(const QRect& obszar, TPolozenie& polozenie);  // Left and Top come in as an offset
void DopasujOdcinek(int poczatekObszaru, int dlugoscObszaru, int& pozycja, int& dlugosc);

// ---- Monitors

QRect DajObszarRoboczy(const QRect& r);  // of the monitor nearest to the rectangle
void DopasujDoObszaruMonitora(TPolozenie& polozenie);
bool CzyFormaWObszarzeMonitora(const QWidget& forma);  // strictly inside: a maximised form is not
bool CzyProstokatWObszarzeMonitora(const QRect& r);    // edges may touch
int DajWysokoscPaskaZadan();                           // less 2; 0 unless it lies at the top or bottom
int DajSzerokoscPaskaZadan();                          // less 2; 0 unless it stands at a side

// ---- Windows. Their places include the frame.

bool CzyOknoOdniesienia(const QWidget* okno);       // a form of the suite, but no signature preview or list
QWidget* DajOknoOdniesienia(const QWidget* forma);  // the active one, else the first visible one; or none
QRect DajObszarOdniesienia(const QWidget* okno);    // none: the work area of the primary monitor
QRect DajObszarDlaFormy(const QWidget& forma);
void UstawPolozenieFormy(QWidget& forma, const TPolozenie& polozenie);
void WysrodkujForme(QWidget& forma);
void OdswiezWszystkieFormy();  // at once; on other threads nothing

// ---- Controls

void PrzewinKolkiem(QWidget& w, bool wGore, int krok = 0);  // a scroll bar or a scroll box; 0: four small steps
QWidget& DajKontrolkeWPunkcie(QWidget& w, int x, int y);    // the deepest one, disabled or not
