/*
 * Places the KLASA_DEF definitions where the headers of the subobjects' classes are included.
 */
#include "customs/clients/sending_requests.h"
#include "customs/messages/channels/export_options.h"
#include "customs/messages/transit/arrival.h"
#include "customs/messages/transmissions/transmission.h"

KLASA_DEF(TDanePlugBazaWysylekVizovo);
KLASA_DEF(TWysylkaIE007Ext);
