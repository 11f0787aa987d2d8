#include "customs/messages/entry/notice_document.h"
#include "customs/declaration/fees/fee_sums.h"
#include "customs/declaration/records/reference_numbers.h"
#include "customs/declaration/records/small_records.h"
#include "customs/messages/entry/notice.h"

KLASA_DEF(TPowiadomUE);
KLASA_DEF(TPowiadomUESAD);
LISTA_DEF(TListaPowiadomUESAD);
KLASA_DEF(TPowiadomUEDaneCeliny);
