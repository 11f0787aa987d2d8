// The checks and key filters by the names of their kinds, for a control that always holds the same kind.
#pragma once

#include "gui/controls/validation/key_filters.h"

template<TTypDanych TYP> bool SprawdzPoleTypu(QWidget& w, TColor kolor, bool wymagane, const TDodatkiPola& dodatki) {
    return SprawdzPole(TYP, w, kolor, wymagane, dodatki);
}
template<TTypDanych TYP> void FiltrujKlawiszTypu(const QWidget& w, char16_t& znak) { FiltrujKlawisz(TYP, w, znak); }

constexpr auto SprawdzPoleMRN = SprawdzPoleTypu<tdMRN>;
constexpr auto SprawdzPoleMRNlubAwaryjny = SprawdzPoleTypu<tdMRNlubAwaryjny>;
constexpr auto SprawdzPoleNIP = SprawdzPoleTypu<tdNIP>;
constexpr auto SprawdzPoleTIN = SprawdzPoleTypu<tdTIN>;
constexpr auto SprawdzPoleREGON = SprawdzPoleTypu<tdREGON>;
constexpr auto SprawdzPolePESEL = SprawdzPoleTypu<tdPESEL>;
constexpr auto SprawdzPoleNrAkcyz = SprawdzPoleTypu<tdNrAkcyz>;
constexpr auto SprawdzPoleEmail = SprawdzPoleTypu<tdEmail>;
constexpr auto SprawdzPoleEORI = SprawdzPoleTypu<tdEORI>;
constexpr auto SprawdzPoleKatalog = SprawdzPoleTypu<tdKatalog>;
constexpr auto SprawdzPoleUC = SprawdzPoleTypu<tdUC>;
constexpr auto SprawdzPoleEAN = SprawdzPoleTypu<tdEAN>;
constexpr auto SprawdzPoleWaluta = SprawdzPoleTypu<tdWaluta>;
constexpr auto SprawdzPoleNrKonta = SprawdzPoleTypu<tdNrKonta>;
constexpr auto SprawdzPoleOGL = SprawdzPoleTypu<tdOGL>;
constexpr auto SprawdzPolePWD = SprawdzPoleTypu<tdPWD>;
constexpr auto SprawdzPoleOglPwd = SprawdzPoleTypu<tdOglPwd>;
constexpr auto SprawdzPoleOglPwdMrn = SprawdzPoleTypu<tdOglPwdMrn>;
constexpr auto SprawdzPoleGRN = SprawdzPoleTypu<tdGRN>;
constexpr auto SprawdzPoleWIT = SprawdzPoleTypu<tdWIT>;
constexpr auto SprawdzPoleWIP = SprawdzPoleTypu<tdWIP>;
constexpr auto SprawdzPoleSENT = SprawdzPoleTypu<tdSENT>;
constexpr auto SprawdzPoleSENTZb = SprawdzPoleTypu<tdSENTZb>;
constexpr auto SprawdzPoleSENTKeyGeneric = SprawdzPoleTypu<tdSENTKeyGeneric>;
constexpr auto SprawdzPoleSENTKeySender = SprawdzPoleTypu<tdSENTKeySender>;
constexpr auto SprawdzPoleSENTKeyCarrier = SprawdzPoleTypu<tdSENTKeyCarrier>;
constexpr auto SprawdzPoleSENTKeyRecipient = SprawdzPoleTypu<tdSENTKeyRecipient>;
constexpr auto SprawdzPoleFirma = SprawdzPoleTypu<tdFirma>;
constexpr auto SprawdzPoleZSLServiceNumber = SprawdzPoleTypu<tdZSLServiceNumber>;
constexpr auto SprawdzPoleSENTLocatorNumber = SprawdzPoleTypu<tdSENTLocatorNumber>;
constexpr auto SprawdzPoleSENTMobileLocatorNumber = SprawdzPoleTypu<tdSENTMobileLocatorNumber>;
constexpr auto SprawdzPolePIN = SprawdzPoleTypu<tdPIN>;
constexpr auto SprawdzPoleKodCN = SprawdzPoleTypu<tdKodCN>;
constexpr auto SprawdzPoleIPv4 = SprawdzPoleTypu<tdIPv4>;

constexpr auto FiltrujKlawiszMRN = FiltrujKlawiszTypu<tdMRN>;
constexpr auto FiltrujKlawiszMRNlubAwaryjny = FiltrujKlawiszTypu<tdMRNlubAwaryjny>;
constexpr auto FiltrujKlawiszNIP = FiltrujKlawiszTypu<tdNIP>;
constexpr auto FiltrujKlawiszTIN = FiltrujKlawiszTypu<tdTIN>;
constexpr auto FiltrujKlawiszREGON = FiltrujKlawiszTypu<tdREGON>;
constexpr auto FiltrujKlawiszPESEL = FiltrujKlawiszTypu<tdPESEL>;
constexpr auto FiltrujKlawiszNrAkcyz = FiltrujKlawiszTypu<tdNrAkcyz>;
constexpr auto FiltrujKlawiszKodKraju = FiltrujKlawiszTypu<tdKodKraju>;
constexpr auto FiltrujKlawiszEmail = FiltrujKlawiszTypu<tdEmail>;
constexpr auto FiltrujKlawiszEORI = FiltrujKlawiszTypu<tdEORI>;
constexpr auto FiltrujKlawiszUC = FiltrujKlawiszTypu<tdUC>;
constexpr auto FiltrujKlawiszEAN = FiltrujKlawiszTypu<tdEAN>;
constexpr auto FiltrujKlawiszWaluta = FiltrujKlawiszTypu<tdWaluta>;
constexpr auto FiltrujKlawiszNrKonta = FiltrujKlawiszTypu<tdNrKonta>;
constexpr auto FiltrujKlawiszOGL = FiltrujKlawiszTypu<tdOGL>;
constexpr auto FiltrujKlawiszPWD = FiltrujKlawiszTypu<tdPWD>;
constexpr auto FiltrujKlawiszOglPwd = FiltrujKlawiszTypu<tdOglPwd>;
constexpr auto FiltrujKlawiszOglPwdMrn = FiltrujKlawiszTypu<tdOglPwdMrn>;
constexpr auto FiltrujKlawiszGRN = FiltrujKlawiszTypu<tdGRN>;
constexpr auto FiltrujKlawiszWIT = FiltrujKlawiszTypu<tdWIT>;
constexpr auto FiltrujKlawiszWIP = FiltrujKlawiszTypu<tdWIP>;
constexpr auto FiltrujKlawiszSENT = FiltrujKlawiszTypu<tdSENT>;
constexpr auto FiltrujKlawiszSENTZb = FiltrujKlawiszTypu<tdSENTZb>;
constexpr auto FiltrujKlawiszSENTKeyGeneric = FiltrujKlawiszTypu<tdSENTKeyGeneric>;
constexpr auto FiltrujKlawiszSENTKeySender = FiltrujKlawiszTypu<tdSENTKeySender>;
constexpr auto FiltrujKlawiszSENTKeyCarrier = FiltrujKlawiszTypu<tdSENTKeyCarrier>;
constexpr auto FiltrujKlawiszSENTKeyRecipient = FiltrujKlawiszTypu<tdSENTKeyRecipient>;
constexpr auto FiltrujKlawiszFirma = FiltrujKlawiszTypu<tdFirma>;
constexpr auto FiltrujKlawiszZSLServiceNumber = FiltrujKlawiszTypu<tdZSLServiceNumber>;
constexpr auto FiltrujKlawiszSENTLocatorNumber = FiltrujKlawiszTypu<tdSENTLocatorNumber>;
constexpr auto FiltrujKlawiszSENTMobileLocatorNumber = FiltrujKlawiszTypu<tdSENTMobileLocatorNumber>;
constexpr auto FiltrujKlawiszPIN = FiltrujKlawiszTypu<tdPIN>;
constexpr auto FiltrujKlawiszKodCN = FiltrujKlawiszTypu<tdKodCN>;
constexpr auto FiltrujKlawiszIPv4 = FiltrujKlawiszTypu<tdIPv4>;
