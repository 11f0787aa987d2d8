// The texts that lists show for the statuses of declarations and messages. An unknown code has an empty text, unless
// its kind of status has words for that. Thread-safe.
#pragma once

#include "base/core/text.h"

QString DajTekstStanuKontyngentu(int kod);                          // state of a tariff-quota request
QString DajTekstStanuZabezpieczenia(int kod);                       // state of a guarantee
QString DajTekstStatusuAISImport(int kod);                          // status of an import declaration in AIS
QString DajTekstStatusuKomunikatowAIS(int kod);                     // status of the AIS follow-up messages
QString DajTekstStatusuICS(int kod);                                // status of an ICS arrival notice
QString DajTekstStatusuIN(int kod, const QString& szczegoly = {});  // status of a receiving operation
QString OpisStatusuCeliny(int kod);                                 // status of a declaration in VIZOVO
QString DajTekstStatusuWysylki(int kod);                            // status of a sending
QString OpisStatusuSAD(int kod);                                    // status of a declaration (first form)
QString DajTekstStatusuSADTab(int kod);                             // status of a declaration (second form)
QString DajTekstStatusuECS(int kod);                                // status of an export document
QString OpisStatusuECS(int kod, int typDokumentu = -1);             // status of an export declaration
QString DajTekstBleduKomunikatu(int kod);                           // error status of an export declaration
QString DajTekstStatusuPaczki(int kod, int ile = 0);                // state of receiving a package of documents
QString DajTekstStatusuNCTS(int kod);                               // status of a transit declaration
QString DajTekstStatusuTranzytuTab(int kod);                        // error status of a transit declaration
QString DajTekstStatusuGwarancji(int kod);                          // guarantee operation in the transit systems
QString DajTekstBleduZefirOSOZ(int kod);                            // error of a message to Zefir or OSOZ
QString DajTekstStatusuRozliczenia(int kod);                        // settlement operation
QString OpisStatusuICS(int kod);                                    // status of an ICS declaration
QString DajTekstBleduICS(int kod);                                  // error status of an ICS declaration
QString DajTekstStatusuPrzyjecia(int kod);                          // acceptance
QString DajTekstBleduOdrzucenia(int kod);                           // rejection
QString DajTekstStanuZwolnienia(int kod);                           // release state of a declaration
