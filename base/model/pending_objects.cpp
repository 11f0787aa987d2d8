#include "base/forms/text_form.h"

#define NIEGOTOWE ZglosBladFmt(u"%s: niegotowe", {QString::fromLatin1(__func__)})

QString TObiekt::OpisTekstowy() const { NIEGOTOWE; }
QString TObiekt::OpisTekstowyOprocz(std::initializer_list<int>) const { NIEGOTOWE; }
QString TObiekt::OpisTekstowyPol(std::initializer_list<int>) const { NIEGOTOWE; }
void TObiekt::PrzytnijPolaWgRozm(
    bool, bool, bool, std::function<void(TObiekt&, int, QString const&, QString const&)> const&) {
    NIEGOTOWE;
}
void TObiekt::TrymujPolaTekstowe(bool) { NIEGOTOWE; }
void TObiekt::UsunZnakiSterujZPol(bool) { NIEGOTOWE; }
void TObiekt::ZerujDaneOprocz(TStale) { NIEGOTOWE; }
void TObiekt::ZerujDanePol(TStale) { NIEGOTOWE; }
void TObiekt::ZerujPole(QStringView) { NIEGOTOWE; }
void TObiekt::KopiujDaneKlas(TObiekt const&, std::initializer_list<TKlasa const*>) { NIEGOTOWE; }
void TObiekt::KopiujDaneOprocz(TObiekt const&, TStale, TTrybKopiowaniaPol, TKopierDanych*) { NIEGOTOWE; }
void TObiekt::KopiujDanePol(TObiekt const&, TStale, TTrybKopiowaniaPol) { NIEGOTOWE; }
