/*
 * Makes the text description, trimming and clean-up methods of TObiekt report an error that names
 * the method, before any field is read or changed. The macro is expanded in each body because
 * __func__ must be that of the method.
 */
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
