// Columns of a sheet have the names A, B … Z, AA …, and numbers from 1.
#pragma once

#include "base/core/text.h"

constexpr int IleLiterKolumn = 26;

QString NazwaKolumnyExcela(int numer);      // empty for 0 and less
int NumerKolumnyExcela(QStringView nazwa);  // 0 for an empty name; an error for anything but capital letters
void NastepnaKolumnaExcela(QString& nazwa);
void PoprzedniaKolumnaExcela(QString& nazwa);

int PorownajAdresyKomorek(QStringView a, QStringView b);  // of two columns: -1, 0 or 1
inline QString MinKolumnaExcela(const QString& a, const QString& b) { return PorownajAdresyKomorek(a, b) <= 0 ? a : b; }
inline QString MaxKolumnaExcela(const QString& a, const QString& b) { return PorownajAdresyKomorek(a, b) >= 0 ? a : b; }

// A block of cells; both corners belong to it.
struct TBlokKomorek {
    int KolOd = 0, WierszOd = 0, KolDo = 0, WierszDo = 0;
};
bool ZakresyKomorekNachodza(const TBlokKomorek& a, const TBlokKomorek& b);
