/*
 * Gives the list classes definitions whose whole effect is to report an error that names the
 * function called. No body reads its arguments or touches the list, so a call leaves the data as
 * they were and control goes straight to ZglosBladFmt. Since these are ordinary definitions, many
 * of them overrides, a call through a base class can end here as well.
 */
#include "base/forms/text_form.h"

// This has to be a macro: __func__ names the function in which it is expanded, and a shared helper
// would report its own name instead. SkrocListe, for example, gives "SkrocListe: niegotowe". The
// name comes without its class, so SkrocListe of TListaBazowa, TListaRefObiektow and
// TListaZObiektami all give the same text.
#define NIEGOTOWE ZglosBladFmt(u"%s: niegotowe", {QString::fromLatin1(__func__)})

QString TListaBazowa::OpisTekstowy() const { NIEGOTOWE; }
QString TListaBazowa::WartWgMaski(QString const&, TFormatSettings const*) const { NIEGOTOWE; }
// A function that returns a reference has no return statement here, so the error call must not
// come back: running off the end would be undefined behaviour. The same holds for the other
// results below.
TObiektBazowy& TKolekcjaObiektow::DopiszObiekt(const TObiektBazowy&, int) { NIEGOTOWE; }
TObiektBazowy& TListaObiektow::DopiszObiekt(TObiektBazowy const&, int) { NIEGOTOWE; }
TObiektBazowy::TMiejsceKlasy TListaBazowa::KlasaIPole(QStringView) const { NIEGOTOWE; }
TObiektBazowy::TMiejscePola TListaBazowa::ObiektIPole(QStringView, bool) { NIEGOTOWE; }
bool TListaBazowa::PoleMaCeche(QStringView, TStala const&, TRozmiarLiter) const { NIEGOTOWE; }
bool TListaBazowa::PoleMaDaneDoZapisu(int) const { NIEGOTOWE; }
bool TListaBazowa::PoleNrMaCeche(int, TStala const&, TRozmiarLiter) const { NIEGOTOWE; }
// The last parameter is a plain std::unordered_set of const object pointers with its default
// arguments written out, so it is the same type as the short form.
bool TListaBazowa::WykonajDlaDrzewa(std::function<bool(TObiektBazowy&)> const&, TKlasa const*,
    std::unordered_set<TObiektBazowy const*, std::hash<TObiektBazowy const*>, std::equal_to<TObiektBazowy const*>,
        std::allocator<TObiektBazowy const*>>*) {
    NIEGOTOWE;
}
bool TListaBazowa::WykonajFun(std::function<bool(TObiektBazowy&)> const&) { NIEGOTOWE; }
bool TListaObiektow::MoznaCzytacDaneTypu(QStringView) const { NIEGOTOWE; }
const TKlasa* TKolekcjaObiektow::DajKlaseONazwie(QStringView) const { NIEGOTOWE; }
int TKolekcjaObiektow::WykonajPorownanie(TObiektBazowy const&, TPorownywaczDanych&) const { NIEGOTOWE; }
int TListaBazowa::PorownajPoleNrZCecha(int, TStala const&, TRozmiarLiter, unsigned int) const { NIEGOTOWE; }
int TListaBazowa::PorownajPoleONazwieZCecha(QStringView, TStala const&, TRozmiarLiter, unsigned int) const {
    NIEGOTOWE;
}
int TListaBazowa::WykonajPorownOproczPol(TObiektBazowy const&, TStale, TPorownywaczDanych&) const { NIEGOTOWE; }
int TListaBazowa::WykonajPorownWgPol(TObiektBazowy const&, TStale, TPorownywaczDanych&) const { NIEGOTOWE; }
int TListaObiektow::WykonajPorownanie(TObiektBazowy const&, TPorownywaczDanych&) const { NIEGOTOWE; }
int TListaWskObiektow::WykonajPorownanie(TObiektBazowy const&, TPorownywaczDanych&) const { NIEGOTOWE; }
qint64 TListaBazowa::ZajmowanaPamiec() const { NIEGOTOWE; }
qint64 TListaZObiektami::ZajmowanaPamiec() const { NIEGOTOWE; }
void TKolekcjaObiektow::WykonajKopiowanie(TObiektBazowy const&, TKopierDanych&) { NIEGOTOWE; }
void TListaBazowa::PrzytnijPolaWgRozm(
    bool, bool, bool, std::function<void(TObiekt&, int, QString const&, QString const&)> const&) {
    NIEGOTOWE;
}
void TListaBazowa::SkrocListe(int, bool) { NIEGOTOWE; }
void TListaBazowa::TrymujPolaTekstowe(bool) { NIEGOTOWE; }
void TListaBazowa::UstawNiepuste(int, bool) { NIEGOTOWE; }
void TListaBazowa::UsunZnakiSterujZPol(bool) { NIEGOTOWE; }
void TListaBazowa::WykonajProc(std::function<void(TObiektBazowy&)> const&) { NIEGOTOWE; }
void TListaBazowa::WyrownajDoListy(TListaBazowa const&) { NIEGOTOWE; }
void TListaBazowa::ZerujDane() { NIEGOTOWE; }
void TListaBazowa::ZerujDaneOprocz(TStale) { NIEGOTOWE; }
void TListaBazowa::ZerujDanePol(TStale) { NIEGOTOWE; }
void TListaBazowa::ZerujPole(QStringView) { NIEGOTOWE; }
void TListaObiektow::PrzepnijLubKopiuj(TListaObiektow&) { NIEGOTOWE; }
void TListaObiektow::WyrownajDoListy(TListaBazowa const&) { NIEGOTOWE; }
void TListaRefObiektow::PoPrzeniesieniu(TListaBazowa&, int, int) { NIEGOTOWE; }
void TListaRefObiektow::Porzuc(TObiektBazowy&) { NIEGOTOWE; }
void TListaRefObiektow::SkrocListe(int, bool) { NIEGOTOWE; }
void TListaZObiektami::PoPrzeniesieniu(TListaBazowa&, int, int) { NIEGOTOWE; }
void TListaZObiektami::Przyjmij(TObiektBazowy&) { NIEGOTOWE; }
void TListaZObiektami::SkrocListe(int, bool) { NIEGOTOWE; }
