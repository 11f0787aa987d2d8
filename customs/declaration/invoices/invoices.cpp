#include "customs/declaration/invoices/invoices.h"
#include "base/records/additional_fields.h"
#include "customs/declaration/corrections/corrections.h"
#include "customs/declaration/invoices/invoice_goods.h"
#include "customs/declaration/parties/firms.h"

KLASA_DEF(TSADFakturaBezTowarow);
KLASA_DEF(TSADFaktura);
LISTA_DEF(TSADListaFaktur);
KLASA_DEF(TDaneFiltraFakturySAD);
