/*
 * Prepares the handling of customs messages at the program's start and releases its print
 * templates and XML parsers at the end.
 */
#include "customs/messages/start_up.h"
#include "base/system/log_file.h"
#include "base/system/version_info.h"
#include "customs/messages/channels/print_templates.h"
#include "customs/messages/internet/download.h"
#include "customs/messages/transmissions/operations.h"
#include "customs/messages/xml/xml_document.h"

void InicjujKomunikatyCelne() {
    RejestrujSzablonyDruku();
    RozpoznajAplikacjeAkcyzowa(DajNazwePlikuProgramu());
    // The choice is only noted in the log, and the start goes on.
    if (WybranaWersjaTLS() == wtTLS_1_0)
        DopiszDoLogu(u"TLS_1_0: ta wersja protokołu nie jest bezpieczna; program używa TLS 1.2"_s);
}

void ZwolnijKomunikatyCelne() {
    ZapomnijParseryXML();
    ZwolnijSzablonyDruku();
}
