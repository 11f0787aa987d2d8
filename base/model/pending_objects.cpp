#include "base/forms/text_form.h"

#define NIEGOTOWE ZglosBladFmt(u"%s: niegotowe", {QString::fromLatin1(__func__)})

QString TObiekt::OpisTekstowy() const { NIEGOTOWE; }
QString TObiekt::OpisTekstowyOprocz(std::initializer_list<int>) const { NIEGOTOWE; }
QString TObiekt::OpisTekstowyPol(std::initializer_list<int>) const { NIEGOTOWE; }
bool TObiekt::MaCechy(TStale, TStale, TRozmiarLiter) const { NIEGOTOWE; }
bool TObiekt::PoleMaCeche(QStringView, TStala const&, TRozmiarLiter) const { NIEGOTOWE; }
bool TObiekt::PoleNrMaCeche(int, TStala const&, TRozmiarLiter) const { NIEGOTOWE; }
int TObiekt::PorownajCechy(TStale, TStale, TRozmiarLiter, unsigned int) const { NIEGOTOWE; }
int TObiekt::PorownajPoleNrZCecha(int, TStala const&, TRozmiarLiter, unsigned int) const { NIEGOTOWE; }
int TObiekt::PorownajPoleONazwieZCecha(QStringView, TStala const&, TRozmiarLiter, unsigned int) const { NIEGOTOWE; }
int TObiekt::WykonajPorownOproczPol(TObiektBazowy const&, TStale, TPorownywaczDanych&) const { NIEGOTOWE; }
int TObiekt::WykonajPorownWgPol(TObiektBazowy const&, TStale, TPorownywaczDanych&) const { NIEGOTOWE; }
void TObiekt::PrzytnijPolaWgRozm(
    bool, bool, bool, std::function<void(TObiekt&, int, QString const&, QString const&)> const&) {
    NIEGOTOWE;
}
void TObiekt::TrymujPolaTekstowe(bool) { NIEGOTOWE; }
void TObiekt::UsunZnakiSterujZPol(bool) { NIEGOTOWE; }
void TObiekt::ZerujDaneOprocz(TStale) { NIEGOTOWE; }
void TObiekt::ZerujDanePol(TStale) { NIEGOTOWE; }
void TObiekt::ZerujPole(QStringView) { NIEGOTOWE; }
