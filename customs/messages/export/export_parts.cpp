/*
 * Supplies the KLASA_DEF and LISTA_DEF counterparts of the classes that describe a consignment as
 * a whole.
 */
#include "customs/messages/export/export_parts.h"

namespace Wywoz {

KLASA_DEF(TZglaszajacyPrzedstawiciel);
KLASA_DEF(TPodmiotIE529);
// The base class TPodmiotIE529 has its own KLASA_DEF above, and each class derived from it needs
// one as well.
KLASA_DEF(TNadawca);
KLASA_DEF(TOdbiorca);
KLASA_DEF(TOdbiorcaKarty3);
KLASA_DEF(TUCKontrolny);
KLASA_DEF(TMiejsceSkladowania);
KLASA_DEF(TTransportWewnetrzny);
KLASA_DEF(TTransportNaGranicy);
KLASA_DEF(TLokalizacja);
KLASA_DEF(TTrasa);
LISTA_DEF(TListaTrasa);
KLASA_DEF(TSkladCelny);
KLASA_DEF(TWarunkiDostawy);
KLASA_DEF(TTransakcja);
KLASA_DEF(TPlatnoscOdroczona);
LISTA_DEF(TListaPlatnoscOdroczona);
KLASA_DEF(TGrK);
LISTA_DEF(TListaGrK);
KLASA_DEF(TWynikKontroli);
KLASA_DEF(TZamkniecie);
LISTA_DEF(TListaZamkniecie);
KLASA_DEF(TZamknieciaCelne);
KLASA_DEF(TIE529MiejsceData);

}  // namespace Wywoz
