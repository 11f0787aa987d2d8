#include "customs/messages/entry/summary_document.h"
#include "base/records/additional_fields.h"
#include "customs/messages/channels/export_options.h"

KLASA_DEF(TDaneCelne);
KLASA_DEF(TQVIE315);
KLASA_DEF(TQVIE315DeklaracjaPrzywozowa);
KLASA_DEF(TQVIE315Towar);
LISTA_DEF(TQVListaIE315Towar);
KLASA_DEF(TPrzywozDeklSkroc);
KLASA_DEF(TDanePDSPlug);
