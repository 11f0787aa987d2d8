#include "gui/views/model_classes.h"
#include "base/model/class_kernel.h"
#include "gui/views/notifications.h"

void RejestrujKlasyWidokow() {
    JadroKlas().RejestrujKlasy({
        &TDaneOdswiezWidok::KlasaStat(),
    });
}
