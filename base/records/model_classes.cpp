#include "base/records/model_classes.h"
#include "base/model/class_kernel.h"
#include "base/model/differences.h"
#include "base/model/parameters.h"
#include "base/model/picture.h"
#include "base/records/goods.h"
#include "base/records/hints.h"
#include "base/records/periods.h"
#include "base/records/personal_data.h"

void RejestrujKlasyBazowe() {
    JadroKlas().RejestrujKlasy({
        &TArrayOfConst::KlasaStat(),
        &TDaneOsobowe::KlasaStat(),
        &TDaneOsoboweUzytBazowe::KlasaStat(),
        &TDanePodpowiedzi::KlasaStat(),
        &TDaneZakresDat::KlasaStat(),
        &TKolekcjaObiektow::KlasaStat(),
        &TKtorePola::KlasaStat(),
        &TListaNazwObcych::KlasaStat(),
        &TListaObiektowDB::KlasaStat(),
        &TListaOkresWg::KlasaStat(),
        &TListaOpisowTowarow::KlasaStat(),
        &TListaRoznic::KlasaStat(),
        &TListaUzytOkresWg::KlasaStat(),
        &TNazwaObca::KlasaStat(),
        &TObiektDB::KlasaStat(),
        &TOkresWg::KlasaStat(),
        &TOpisTowaru::KlasaStat(),
        &TPoleCurrencyList::KlasaStat(),
        &TPoleDoubleList::KlasaStat(),
        &TPoleGraphic::KlasaStat(),
        &TPoleInt64List::KlasaStat(),
        &TPoleIntList::KlasaStat(),
        &TPoleStrList::KlasaStat(),
        &TPoleWideStrList::KlasaStat(),
        &TQVParam::KlasaStat(),
        &TRoznica::KlasaStat(),
        &TUzytOkresWg::KlasaStat(),
        &TZakresNum::KlasaStat(),
    });
}
