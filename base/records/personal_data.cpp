#include "base/records/personal_data.h"
#include "base/core/text_cuts.h"

KLASA_DEF(TDaneOsobowe);
KLASA_DEF(TDaneOsoboweUzytBazowe);

QString TDaneOsobowe::OpisOsoby() const { return PrzytnijTekst(Nazwisko() + u' ' + Imie()); }

// Also where the class of users is not registered.
bool TDaneOsobowe::MoznaCzytacDaneTypu(QStringView nazwaTypu) const {
    return nazwaTypu.compare(TDaneOsoboweUzytBazowe::KlasaStat().Nazwa(), Qt::CaseInsensitive) == 0
        || TObiekt::MoznaCzytacDaneTypu(nazwaTypu);
}
