// Comparisons. All answer -1 when the first value goes first, 0 for equal ones, and 1.
#pragma once

#include "base/core/values.h"

enum TRozmiarLiter { rlRozmLiterWazny, rlRozmLiterNiewazny };

// Which order of texts is meant. Other numbers are locales as well.
enum TLocaleID : quint32 {
    lokWin1250 = 0,  // that of the Windows-1250 codes: stored lists are sorted so
    lokOrdynalny = 127,
    lokUzytkownika = 1024,
    lokPolski = 1045,
    lokProgramu = 4096,  // the same as 0
};

// By the codes of bytes and characters. "Dokladnie": with the case of letters, otherwise a-z equal A-Z.
int PorownajAnsiTeksty(QByteArrayView a, QByteArrayView b);
int PorownajAnsiTekstyDokladnie(QByteArrayView a, QByteArrayView b);
int PorownajTeksty(QStringView a, QStringView b);
int PorownajTekstyDokladnie(QStringView a, QStringView b);

// As people sort.
int PorownajTekstyWgJezyka(QStringView a, QStringView b, quint32 locale);
int PorownajTekstyWgJezykaDokladnie(QStringView a, QStringView b, quint32 locale);
int PorownajWideNiezmiennie(QStringView a, QStringView b);  // the same in every country
int PorownajZnakiNiezmiennie(QChar a, QChar b);

int PorownajWgCp1250(QStringView a, QStringView b, TRozmiarLiter rozmiarLiter);

// The comparison of the text fields and lists, and that of wide texts, which know no Windows-1250 order.
int PorownajTekstyWgOpcji(QStringView a, QStringView b, TRozmiarLiter rozmiarLiter, quint32 locale);
int PorownajWideWgOpcji(QStringView a, QStringView b, TRozmiarLiter rozmiarLiter, quint32 locale);

int PorownajVarianty(const TVariant& a, const TVariant& b, TRozmiarLiter rozmiarLiter, quint32 locale);

// Numbers as numbers, texts exactly; EConvertError for a text beside a number, when it is none.
int PorownajVariantyDokladnie(const TVariant& a, const TVariant& b);
