#include "services/interfaces/translator.h"
