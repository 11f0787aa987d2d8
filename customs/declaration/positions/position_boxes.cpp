#include "customs/declaration/positions/position_boxes.h"
#include "customs/declaration/corrections/corrections.h"
#include "customs/declaration/documents/additional_information.h"
#include "customs/declaration/documents/box44_documents.h"
#include "customs/declaration/documents/previous_documents.h"
#include "customs/declaration/documents/required_documents.h"
#include "customs/declaration/packages/packages.h"
#include "customs/declaration/positions/position_details.h"
#include "customs/declaration/records/small_records.h"

KLASA_DEF(TSADPole31);
KLASA_DEF(TSADPole33);
KLASA_DEF(TSADPole40);
KLASA_DEF(TSADPole44);
KLASA_DEF(TSADWartosciH7);
