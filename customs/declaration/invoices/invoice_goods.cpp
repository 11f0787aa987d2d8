#include "customs/declaration/invoices/invoice_goods.h"
#include "base/records/additional_fields.h"
#include "customs/declaration/corrections/corrections.h"
#include "customs/declaration/documents/additional_information.h"
#include "customs/declaration/documents/box44_documents.h"
#include "customs/declaration/documents/previous_documents.h"
#include "customs/declaration/documents/required_documents.h"
#include "customs/declaration/positions/position.h"
#include "customs/declaration/records/small_records.h"

KLASA_DEF(TSADTowarFakt);
LISTA_DEF(TSADListaTowarowFakt);
LISTA_DEF(TSADListaRefTowFakt);
LISTA_DEF(TSADListaWskTowFakt);
KLASA_DEF(TSADDaneTowarAIS);
KLASA_DEF(TPartiaProd);
LISTA_DEF(TListaPartiiProd);
