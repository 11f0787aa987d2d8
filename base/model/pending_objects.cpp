#include "base/forms/text_form.h"

#define NIEGOTOWE ZglosBladFmt(u"%s: niegotowe", {QString::fromLatin1(__func__)})

QString TObiekt::AliasXMLPolaNr(int) const { NIEGOTOWE; }
QString TObiekt::NazwaEdycjiPolaNr(int) const { NIEGOTOWE; }
QString TObiekt::OpisTekstowy() const { NIEGOTOWE; }
QString TObiekt::OpisTekstowyOprocz(std::initializer_list<int>) const { NIEGOTOWE; }
QString TObiekt::OpisTekstowyPol(std::initializer_list<int>) const { NIEGOTOWE; }
QString TObiekt::WgMaski(int, QString const&, QString const&, TFormatSettings const*) const { NIEGOTOWE; }
QString TObiektBazowy::NazwaEdycjiPolaNr(int) const { NIEGOTOWE; }
QStringView TObiekt::MaskaZapisuPolaNr(int) const { NIEGOTOWE; }
QStringView TObiekt::PoprzNazwaPolaNr(int) const { NIEGOTOWE; }
TObiektBazowy::TMiejsceKlasy TObiekt::KlasaIPole(QStringView) const { NIEGOTOWE; }
TObiektBazowy::TMiejsceKlasy TObiektBazowy::KlasaIPole(QStringView) const { NIEGOTOWE; }
TObiektBazowy::TMiejscePola TObiektBazowy::ObiektIPole(QStringView, bool) { NIEGOTOWE; }
bool TObiekt::JestAtrybutem(int) const { NIEGOTOWE; }
bool TObiekt::JestWymagane(int) const { NIEGOTOWE; }
bool TObiekt::MaCechy(TStale, TStale, TRozmiarLiter) const { NIEGOTOWE; }
bool TObiekt::PoleMaCeche(QStringView, TStala const&, TRozmiarLiter) const { NIEGOTOWE; }
bool TObiekt::PoleMaDaneDoZapisu(int) const { NIEGOTOWE; }
bool TObiekt::PoleNrMaCeche(int, TStala const&, TRozmiarLiter) const { NIEGOTOWE; }
bool TObiekt::PominPoleWXML(int, TZapisywaczXML const&) const { NIEGOTOWE; }
bool TObiekt::WykonajDlaDrzewa(std::function<bool(TObiektBazowy&)> const&, TKlasa const*,
    std::unordered_set<TObiektBazowy const*, std::hash<TObiektBazowy const*>, std::equal_to<TObiektBazowy const*>,
        std::allocator<TObiektBazowy const*>>*) {
    NIEGOTOWE;
}
bool TObiektBazowy::MoznaCzytacDaneTypu(QStringView) const { NIEGOTOWE; }
bool TObiektBazowy::MoznaPorownywacZ(TPole const&, TPorownywaczDanych const*) const { NIEGOTOWE; }
bool TObiektBazowy::WykonajDlaDrzewa(std::function<bool(TObiektBazowy&)> const&, TKlasa const*,
    std::unordered_set<TObiektBazowy const*, std::hash<TObiektBazowy const*>, std::equal_to<TObiektBazowy const*>,
        std::allocator<TObiektBazowy const*>>*) {
    NIEGOTOWE;
}
const TKlasa* TObiekt::PoprzTypPolaNr(int) const { NIEGOTOWE; }
int TObiekt::NrPolaOAliasieXML(QAnyStringView) const { NIEGOTOWE; }
int TObiekt::NrPolaOPoprzNazwie(QAnyStringView) const { NIEGOTOWE; }
int TObiekt::PorownajCechy(TStale, TStale, TRozmiarLiter, unsigned int) const { NIEGOTOWE; }
int TObiekt::PorownajPoleNrZCecha(int, TStala const&, TRozmiarLiter, unsigned int) const { NIEGOTOWE; }
int TObiekt::PorownajPoleONazwieZCecha(QStringView, TStala const&, TRozmiarLiter, unsigned int) const { NIEGOTOWE; }
int TObiekt::RozmPolaNr(int) const { NIEGOTOWE; }
int TObiekt::WykonajPorownOproczPol(TObiektBazowy const&, TStale, TPorownywaczDanych&) const { NIEGOTOWE; }
int TObiekt::WykonajPorownWgPol(TObiektBazowy const&, TStale, TPorownywaczDanych&) const { NIEGOTOWE; }
int TObiekt::WykonajPorownanie(TObiektBazowy const&, TPorownywaczDanych&) const { NIEGOTOWE; }
int TObiektBazowy::Porownaj(TPole const&, TPorownywaczDanych*) const { NIEGOTOWE; }
int TObiektBazowy::PorownajPoleNrZCecha(int, TStala const&, TRozmiarLiter, unsigned int) const { NIEGOTOWE; }
int TObiektBazowy::PorownajPoleONazwieZCecha(QStringView, TStala const&, TRozmiarLiter, unsigned int) const {
    NIEGOTOWE;
}
int TObiektBazowy::WykonajPorownOproczPol(TObiektBazowy const&, TStale, TPorownywaczDanych&) const { NIEGOTOWE; }
int TObiektBazowy::WykonajPorownWgPol(TObiektBazowy const&, TStale, TPorownywaczDanych&) const { NIEGOTOWE; }
qint64 TObiekt::ZajmowanaPamiec() const { NIEGOTOWE; }
qint64 TObiektBazowy::ZajmowanaPamiec() const { NIEGOTOWE; }
void TObiekt::PrzytnijPolaWgRozm(
    bool, bool, bool, std::function<void(TObiekt&, int, QString const&, QString const&)> const&) {
    NIEGOTOWE;
}
void TObiekt::TrymujPolaTekstowe(bool) { NIEGOTOWE; }
void TObiekt::UsunZnakiSterujZPol(bool) { NIEGOTOWE; }
void TObiekt::ZerujDaneOprocz(TStale) { NIEGOTOWE; }
void TObiekt::ZerujDanePol(TStale) { NIEGOTOWE; }
void TObiekt::ZerujPole(QStringView) { NIEGOTOWE; }
TObiektBazowy::TMiejscePola TObiekt::ObiektIPole(QStringView, bool) { NIEGOTOWE; }
QString TObiektBazowy::DajSciezkeDoSiebie(const TOpcjeSciezki&) const { NIEGOTOWE; }
