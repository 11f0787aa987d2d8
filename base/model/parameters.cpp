/*
 * Defines and registers the parameter classes and wraps a plain list of values in a TQVParam for
 * the calls that want such an object.
 */
#include "base/model/parameters.h"
#include "base/model/class_kernel.h"

KLASA_DEF(TQVParamBazowy);
KLASA_DEF(TQVParam);
KLASA_DEF(TKtorePola);

// Without a list of its own the object lends the class's shared pattern, so the result can be read
// without a test for null.
const TArrayOfConst& TQVParam::ParametryLubWzor() const {
    return ParametryLubNic() ? *ParametryLubNic()
                             : static_cast<const TArrayOfConst&>(TArrayOfConst::KlasaStat().Wzor());
}

TRef<TQVParam> NowyParam(TStale parametry, TObiektBazowy* rodzic) {
    const TRef<TQVParam> param = Utworz<TQVParam>(rodzic);
    param->Parametry().Inicjuj(parametry);
    return param;
}

// The temporary reference lives until the end of the full expression, so the parameters outlast
// the whole inner call.
bool TPole::EdytujDane(TStale parametry, bool podglad) { return EdytujDane(NowyParam(parametry).Wsk(), podglad); }

void RejestrujKlasyParametrow() {
    JadroKlas().RejestrujKlasy({&TArrayOfConst::KlasaStat(), &TQVParam::KlasaStat(), &TKtorePola::KlasaStat()});
}
