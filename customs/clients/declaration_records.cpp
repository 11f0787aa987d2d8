#include "customs/clients/declaration_records.h"
#include "base/records/additional_fields.h"
#include "customs/clients/print_options.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/fees/fee_sums.h"
#include "customs/declaration/invoices/invoices.h"
#include "customs/declaration/records/document_links.h"
#include "customs/declaration/requests/requests.h"
#include "customs/declaration/sets/payments.h"

KLASA_DEF(TDaneDodatkoweRaportuSADow);
KLASA_DEF(TPozycjaDodRaportuSADow);
LISTA_DEF(TListaPozycjiDodatkowychRaportuSADow);
KLASA_DEF(TSzczegDodRaportuSADowDlaSadu);
LISTA_DEF(TListaSzczegDodRaportuSADowDlaSadu);
KLASA_DEF(TZwolnionySAD);
KLASA_DEF(TDanePlugUslugiSAD);
KLASA_DEF(TDanePlugUslugiFakturSAD);
KLASA_DEF(TDaneZakresuSAD);
KLASA_DEF(TDaneSaFakturyONumerze);
KLASA_DEF(TDaneTworzSADPDF);
KLASA_DEF(TDaneZakladekSAD);
KLASA_DEF(TDaneDokumPowiazanychSAD);
KLASA_DEF(TDaneDajSADyDlaGenDokum);
