#include "base/model/memory.h"
#include "base/model/fields/field.h"
#include "base/text/string_list.h"

qint64 PamiecVariantu(const TVariant& wartosc) {
    switch (wartosc.Typ()) {
    case varOleStr: return PamiecPWide(wartosc.Tekst());
    case varString: return PamiecAnsi(wartosc.Bajty());
    case varUString: return PamiecTekstu(wartosc.Tekst());
    default: return 0;
    }
}

qint64 PamiecVarRec(const TStala& stala) {
    switch (stala.Rodzaj()) {
    case vtExtended: return RozmiarBlokuPamieci(10);
    case vtString: return 256;
    case vtPChar: return stala.Wartosc().Bajty().isEmpty() ? 0 : stala.Wartosc().Bajty().size() + 1;
    case vtPWideChar: return PamiecPWide(stala.Wartosc().Tekst());
    case vtAnsiString: return PamiecAnsi(stala.Wartosc().Bajty());
    case vtCurrency:
    case vtInt64: return RozmiarBlokuPamieci(8);
    case vtVariant: return RozmiarBlokuPamieci(16) + PamiecVariantu(stala.Wartosc());
    case vtWideString: return PamiecWide(stala.Wartosc().Tekst());
    case vtUnicodeString: return PamiecTekstu(stala.Wartosc().Tekst());
    default: return 0;
    }
}

qint64 PamiecObiektu(const TPole* obiekt) { return obiekt ? RozmiarBlokuPamieci(obiekt->Klasa().Rozmiar()) : 0; }

template<class TPamiec> static qint64 PamiecLinii(const TStringList& lista, TPamiec pamiecLinii) {
    qint64 suma = RozmiarBlokuPamieci(sizeof lista) + PamiecTablicy(8, lista.Capacity());
    for (const QString& linia : lista)
        suma += pamiecLinii(linia);
    return suma;
}

qint64 PamiecListyTekstow(const TStringList& lista) { return PamiecLinii(lista, PamiecTekstu); }
qint64 PamiecListyWide(const TWideStringList& lista) { return PamiecLinii(lista, PamiecWide); }
