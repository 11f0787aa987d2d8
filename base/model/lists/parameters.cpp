#include "base/model/lists/parameters.h"

KLASA_DEF(TQVParamBazowy);  // not registered: a base of others
KLASA_DEF(TQVParam);
KLASA_DEF(TKtorePola);

const TArrayOfConst& TQVParam::ParametryLubWzor() const {
    if (const TArrayOfConst* parametry = ParametryLubNic()) return *parametry;
    return JakoLubBlad<TArrayOfConst>(TArrayOfConst::KlasaStat().Wzor());
}

TRef<TQVParam> NowyParam(TStale parametry, TObiektBazowy* rodzic) {
    TRef<TQVParam> param = Utworz<TQVParam>(rodzic);
    param->Parametry().Inicjuj(parametry);
    return param;
}

bool TPole::EdytujDane(TStale parametry, bool podglad) { return EdytujDane(NowyParam(parametry).Wsk(), podglad); }
