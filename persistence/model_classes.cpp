#include "persistence/model_classes.h"
#include "base/model/class_kernel.h"

void RejestrujKlasyTrwalosci() { JadroKlas().RejestrujKlasy({}); }
