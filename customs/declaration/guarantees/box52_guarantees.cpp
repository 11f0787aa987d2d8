#include "customs/declaration/guarantees/box52_guarantees.h"
#include "customs/declaration/sets/payments.h"

KLASA_DEF(TSADGwarWPolu52);
LISTA_DEF(TSADListaGwarWPolu52);
KLASA_DEF(TSADGwarZgloszP52);
KLASA_DEF(TKwotaObcGwar);
LISTA_DEF(TListaKwotObcGwar);
KLASA_DEF(TSADPodliczeniaBIS);
KLASA_DEF(TSADOplataBIS);
LISTA_DEF(TSADListaOplatBIS);
KLASA_DEF(TSADKwotaMP);
LISTA_DEF(TSADListaKwotMP);

TKwotaObcGwar& TListaKwotObcGwar::DodajKwoteDoGwar(const QString& nrGwar, double kwota) {
    auto& suma = static_cast<TKwotaObcGwar&>(DopiszObiektGdyBrak({TKwotaObcGwar::nrNrGwar}, {nrGwar}));
    suma.SetKwota(suma.Kwota() + kwota);
    return suma;
}
