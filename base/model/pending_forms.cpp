/*
 * Makes both text loaders of TObiektBazowy report an error with their name, whatever bytes they
 * get.
 */
#include "base/forms/text_form.h"

#define NIEGOTOWE ZglosBladFmt(u"%s: niegotowe", {QString::fromLatin1(__func__)})

bool TObiektBazowy::WczytajZeStringuJSON(const QByteArray&) { NIEGOTOWE; }
bool TObiektBazowy::WczytajZeStringuXML(const QByteArray&) { NIEGOTOWE; }
