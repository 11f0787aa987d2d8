// The table of named locks that all stations share, and what a pool remembers of its own rows in it.
#pragma once

#include "base/model/lists/lists.h"
#include "base/model/lists/text_list_field.h"
#include "db/interfaces.h"
#include "services/db_schema.h"

constexpr int RozmiarGUIDuBlokady = 60;  // of a column

class TdtmQVDBSchemaBlokady : public TdtmQVDBSchema {
public:
    explicit TdtmQVDBSchemaBlokady(IInterface* owner);
};

class TQVSBazaBlokad;

class TQVSSesja : public TObiekt {
    KLASA(TQVSSesja, TObiekt);
    POLE(0, NazwaSesji, TPoleString);  // in capitals

    TQVSBazaBlokad& KontekstBlokad() const;  // in whose list it stands
};

class TListaQVSSesji : public TListaTyp<TQVSSesja> {
    LISTA(TListaQVSSesji);
};

class TListaRefSesjiBlokad : public TListaTyp<TQVSSesja, TListaRefObiektow> {
    LISTA(TListaRefSesjiBlokad);
};

// One physical database.
class TQVSBazaBlokad : public TObiekt {
    KLASA(TQVSBazaBlokad, TObiekt);
    POLE(0, WyroznikOpcjiLogow, TPoleInteger);  // its id in the pool of connections
    PODOBIEKT(1, ListaSesji, TListaQVSSesji);
    PODOBIEKT(2, ListaBlokad, TPoleStrList);  // sorted; letter case counts, as it does in the table

    void UstawOpcjeList(int nrPola) override;

    TRef<IQVDatabase> BazaBlokad;  // the session that serves the table
    qint64 OstUdanaProl = 0;       // the tick of the last prolongation
};

class TListaQVSKontekstowBazBlokad : public TListaTyp<TQVSBazaBlokad> {
    LISTA(TListaQVSKontekstowBazBlokad);
};

class TQVBlokady : public TObiekt {
    KLASA(TQVBlokady, TObiekt);
    PODOBIEKT(0, ListaSesjiBlokad, TListaRefSesjiBlokad);
    PODOBIEKT(1, ListaModulowBazBlokad, TListaQVSKontekstowBazBlokad);
};
