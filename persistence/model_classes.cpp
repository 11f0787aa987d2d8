/*
 * Registers in one call the entries that query conditions are built of and three control-object
 * classes; another class that texts may name has to be added to this list.
 */
#include "persistence/model_classes.h"
#include "base/model/class_kernel.h"
#include "persistence/contexts/control_objects.h"
#include "persistence/queries/conditions.h"

void RejestrujKlasyTrwalosci() {
    JadroKlas().RejestrujKlasy({
        &TQVObjectField::KlasaStat(),
        &TQVObjectFieldRef::KlasaStat(),
        &TQVOperator::KlasaStat(),
        &TQVValue::KlasaStat(),
        &TQVFunction::KlasaStat(),
        &TQVFunctionIn::KlasaStat(),
        &TQVFunctionExists::KlasaStat(),
        &TObiektSterUsun::KlasaStat(),
        &TObiektSterWczytaj::KlasaStat(),
        &TObiektSterZapisz::KlasaStat(),
    });
}
