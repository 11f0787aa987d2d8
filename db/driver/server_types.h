// The server's types, and the families of them that behave alike. Both drivers report columns by this one table.
#pragma once

#include "base/core/database_types.h"
#include "base/core/text.h"
#include <span>

struct TTypSerwera {
    QStringView Zapis;  // in words with blanks between them
    TTypPolaBazy Typ = ftUnknown;
    bool Wbudowany = true;  // the embedded database has it too
    int Rozmiar = 0;

    QString Nazwa() const { return Zapis.toString().section(u' ', 0, 0); }
};
std::span<const TTypSerwera> TypySerwera();  // of two that begin alike, the longer stands first

// By the name that the server tells, in small letters. An unknown one is an error.
TTypPolaBazy TypPolaSerwera(const QString& nazwa, bool bezGranicy, int skala);
QString NazwaTypuSerwera(TTypPolaBazy typ);
constexpr int NajwiekszyRozmiar(TTypPolaBazy typ) { return typ == ftString ? 8000 : typ == ftWideString ? 4000 : 0; }

enum TKlasaZapisu : quint8 { kzZadna, kzCalkowita, kzUlamek, kzTekst, kzBajty };
TKlasaZapisu KlasaZapisu(TTypPolaBazy typ);

constexpr bool JestTypemDaty(TTypPolaBazy typ) { return typ == ftDate || typ == ftTime || typ == ftDateTime; }
constexpr bool JestTypem8Bitowym(TTypPolaBazy typ) { return typ == ftString || typ == ftMemo; }
inline bool JestTypemTekstu(TTypPolaBazy typ) { return KlasaZapisu(typ) == kzTekst; }
inline bool JestDlugimTekstem(TTypPolaBazy typ) { return JestTypemTekstu(typ) && NajwiekszyRozmiar(typ) == 0; }
inline bool JestTypemCalkowitym(TTypPolaBazy typ) { return KlasaZapisu(typ) == kzCalkowita; }
inline bool JestTypemLiczby(TTypPolaBazy typ) {
    return JestTypemCalkowitym(typ) || typ == ftFloat || typ == ftCurrency;
}
