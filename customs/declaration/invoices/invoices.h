// Invoices of a declaration.
#pragma once

#include "base/model/lists/lists.h"
#include "base/model/lists/text_list_field.h"
#include "base/records/view_data.h"
#include "customs/declaration/declaration_fwd.h"

class TSADFakturaBezTowarow : public TObiekt {
    KLASA(TSADFakturaBezTowarow, TObiekt);
    POLE(0, IDFakt, TPoleInteger);
    POLE(1, NrFaktury, TPoleString, .rozmiar = 40);
    POLE(2, DataWystawienia, TPoleDateTime);
    PODOBIEKT(3, Kontrahent, TFirma);
    POLE(4, WalutaFaktury, TPoleString, .rozmiar = 3);
    PODOBIEKT(5, Uwagi, TPoleStrList, .rozmiar = 100);
    POLE(6, KodDokWym, TPoleString, .rozmiar = 4);
    POLE(7, KodDokWPT, TPoleString, .rozmiar = 3);
    PODOBIEKT(8, PolaDodFakt, TListaPolDod);
    POLE(9, IDMSADUE, TPoleInteger);
    POLE(10, TypSADu, TPoleString);
    POLE(11, TransferZLuzem, TPoleBoolean, .zapisywane = false);
    POLE(12, ObliczWgDatyWyst, TPoleBoolean);
    PODOBIEKT(13, WgCzegoRozbito, TListaSADKorektaBazowa);
    POLE(14, UwagiDoPola44, TPoleBoolean);
};

class TSADFaktura : public TSADFakturaBezTowarow {
    KLASA(TSADFaktura, TSADFakturaBezTowarow);
    PODOBIEKT(15, TowaryFakt, TSADListaTowarowFakt);
};

class TSADListaFaktur : public TListaTyp<TSADFaktura> {
    LISTA(TSADListaFaktur);

    bool SaTowaryStrategiczne() const;
    QString Pole1cFaktur() const;  // the one that all goods share; "*" when they differ
};

class TDaneFiltraFakturySAD : public TQVDaneFiltraBazowe {
    KLASA(TDaneFiltraFakturySAD, TQVDaneFiltraBazowe);
    POLE(17, DataOd, TPoleDateTime);
    POLE(18, DataDo, TPoleDateTime);
    POLE(19, NrFakt, TPoleString, .rozmiar = 40);
    POLE(20, TestujNumer, TPoleBoolean);
    POLE(21, PominSADoID, TPoleInteger);
    POLE(22, Kontrahent, TPoleString, .rozmiar = 20);
    POLE(23, NrOkresu, TPoleSmallint);
    POLE(24, NumerLike, TPoleBoolean);
    POLE(25, IDSAD, TPoleInteger);
    POLE(26, KontrahentLike, TPoleString, .rozmiar = 20);
    POLE(27, DajTypSADu, TPoleBoolean);
    POLE(28, PustyNrFaktTez, TPoleBoolean);
    POLE(29, QVDBConnection, TPoleString);
};
