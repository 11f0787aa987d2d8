/*
 * Hands the class kernel the static descriptors of five classes in one call, among them the
 * refresh data that a view message carries.
 */
#include "gui/views/model_classes.h"
#include "base/model/class_kernel.h"
#include "gui/editor/edit_fields.h"
#include "gui/filters/stored_settings.h"
#include "gui/views/notifications.h"

void RejestrujKlasyWidokow() {
    JadroKlas().RejestrujKlasy({
        &TDaneOdswiezWidok::KlasaStat(),
        &TKonfigKontrolek::KlasaStat(),
        &TListaKonfigKontrolek::KlasaStat(),
        &TListaPolEdycji::KlasaStat(),
        &TPoleEdycji::KlasaStat(),
    });
}
