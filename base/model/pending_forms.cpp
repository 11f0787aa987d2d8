#include "base/forms/text_form.h"

#define NIEGOTOWE ZglosBladFmt(u"%s: niegotowe", {QString::fromLatin1(__func__)})

bool TObiektBazowy::WczytajJSON(TOdczytywaczJSON&) { NIEGOTOWE; }
bool TObiektBazowy::WczytajXMLowo(TOdczytywaczXML&) { NIEGOTOWE; }
bool TObiektBazowy::WczytajZeStringuJSON(const QByteArray&) { NIEGOTOWE; }
bool TObiektBazowy::WczytajZeStringuXML(const QByteArray&) { NIEGOTOWE; }
bool TPole::WczytajJSON(TOdczytywaczJSON&) { NIEGOTOWE; }
bool TPole::WczytajXMLowo(TOdczytywaczXML&) { NIEGOTOWE; }
void TKolekcjaObiektow::WykonajOdczytJSON(TOdczytywaczJSON&, bool) { NIEGOTOWE; }
void TKolekcjaObiektow::WykonajOdczytXML(TOdczytywaczXML&, QByteArrayView) { NIEGOTOWE; }
void TKolekcjaObiektow::WykonajZapisJSON(TZapisywaczJSON&, bool) const { NIEGOTOWE; }
void TKolekcjaObiektow::WykonajZapisXML(TZapisywaczXML&, QByteArrayView) const { NIEGOTOWE; }
void TListaObiektow::WczytajJSONCalosc(TOdczytywaczJSON&) { NIEGOTOWE; }
void TListaObiektow::WykonajOdczytJSON(TOdczytywaczJSON&, bool) { NIEGOTOWE; }
void TListaObiektow::WykonajOdczytXML(TOdczytywaczXML&, QByteArrayView) { NIEGOTOWE; }
void TListaObiektow::WykonajZapisJSON(TZapisywaczJSON&, bool) const { NIEGOTOWE; }
void TListaObiektow::WykonajZapisXML(TZapisywaczXML&, QByteArrayView) const { NIEGOTOWE; }
void TListaWskObiektow::WykonajOdczytJSON(TOdczytywaczJSON&, bool) { NIEGOTOWE; }
void TListaWskObiektow::WykonajOdczytXML(TOdczytywaczXML&, QByteArrayView) { NIEGOTOWE; }
void TListaWskObiektow::WykonajZapisJSON(TZapisywaczJSON&, bool) const { NIEGOTOWE; }
void TListaWskObiektow::WykonajZapisXML(TZapisywaczXML&, QByteArrayView) const { NIEGOTOWE; }
void TObiekt::FormatujWartoscPola(TZapisywaczXML&, int) const { NIEGOTOWE; }
void TObiekt::FormatujWartoscPolaJSON(TZapisywaczJSON&, int) const { NIEGOTOWE; }
void TObiekt::PominNieznanyAtrybutXML(TOdczytywaczXML&, QByteArrayView) { NIEGOTOWE; }
void TObiekt::WykonajOdczytJSON(TOdczytywaczJSON&, bool) { NIEGOTOWE; }
void TObiekt::WykonajOdczytXML(TOdczytywaczXML&, QByteArrayView) { NIEGOTOWE; }
void TObiekt::WykonajZapisJSON(TZapisywaczJSON&, bool) const { NIEGOTOWE; }
void TObiekt::WykonajZapisXML(TZapisywaczXML&, QByteArrayView) const { NIEGOTOWE; }
void TObiektBazowy::WczytajJSONCalosc(TOdczytywaczJSON&) { NIEGOTOWE; }
void TObiektBazowy::WczytajXMLCalosc(TOdczytywaczXML&) { NIEGOTOWE; }
void TObiektBazowy::WykonajOdczytJSON(TOdczytywaczJSON&, bool) { NIEGOTOWE; }
void TObiektBazowy::WykonajOdczytXML(TOdczytywaczXML&, QByteArrayView) { NIEGOTOWE; }
void TObiektBazowy::WykonajZapisJSON(TZapisywaczJSON&, bool) const { NIEGOTOWE; }
void TObiektBazowy::WykonajZapisXML(TZapisywaczXML&, QByteArrayView) const { NIEGOTOWE; }
void TObiektBazowy::ZapiszJSON(TZapisywaczJSON&) const { NIEGOTOWE; }
void TObiektBazowy::ZapiszJSONCalosc(TZapisywaczJSON&) const { NIEGOTOWE; }
void TObiektBazowy::ZapiszXMLCalosc(TZapisywaczXML&) const { NIEGOTOWE; }
void TObiektBazowy::ZapiszXMLowo(TZapisywaczXML&) const { NIEGOTOWE; }
void TPole::ZapiszJSON(TZapisywaczJSON&) const { NIEGOTOWE; }
void TPole::ZapiszXMLowo(TZapisywaczXML&) const { NIEGOTOWE; }
