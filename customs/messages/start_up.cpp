#include "customs/messages/start_up.h"
#include "base/system/version_info.h"
#include "customs/messages/channels/print_templates.h"
#include "customs/messages/transmissions/operations.h"
#include "customs/messages/xml/xml_document.h"

void InicjujKomunikatyCelne() {
    RejestrujSzablonyDruku();
    RozpoznajAplikacjeAkcyzowa(DajNazwePlikuProgramu());
}

void ZwolnijKomunikatyCelne() {
    ZapomnijParseryXML();
    ZwolnijSzablonyDruku();
}
