#include "db/sessions/lock_records.h"

// None of these classes is registered: they live only inside of the lock service.
KLASA_DEF(TQVSSesja);
LISTA_DEF(TListaQVSSesji);
LISTA_DEF(TListaRefSesjiBlokad);
KLASA_DEF(TQVSBazaBlokad);
LISTA_DEF(TListaQVSKontekstowBazBlokad);
KLASA_DEF(TQVBlokady);

// The unique index is what makes a lock exclusive.
TdtmQVDBSchemaBlokady::TdtmQVDBSchemaBlokady(IInterface* owner) : TdtmQVDBSchema(owner, u"QVDBVER_QVBLOKADY=1.01") {
    DodajWzorzec({
        .TableName = u"QVBlokady"_s,
        .FieldDefs = {{u"GUID"_s, ftString, RozmiarGUIDuBlokady}, {u"IDBlokady"_s, ftString, 40},
            {u"BlokadaDo"_s, ftDateTime}},
        .IndexDefs = {{u"iQVBlokadyID"_s, u"IDBlokady"_s, ixUnique}, {u"iQVBlokadyGUID"_s, u"GUID"_s},
            {u"iQVBlokadyDo"_s, u"BlokadaDo"_s}},
    });
}

TQVSBazaBlokad& TQVSSesja::KontekstBlokad() const { return *DajRodzica<TQVSBazaBlokad>(); }

void TQVSBazaBlokad::UstawOpcjeList(int nrPola) {
    if (nrPola == nrListaBlokad) UstawSortowanieListy(nrPola, dupIgnore, rlRozmLiterWazny);
}
