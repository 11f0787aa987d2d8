#include "base/forms/text_form.h"

#define NIEGOTOWE ZglosBladFmt(u"%s: niegotowe", {QString::fromLatin1(__func__)})

QString TPole::WartWgMaski(QString const&, TFormatSettings const*) const { NIEGOTOWE; }
bool TPole::EdytujDane(TObiektBazowy*, bool) { NIEGOTOWE; }
bool TPole::MoznaPorownywacZ(TPole const&, TPorownywaczDanych const*) const { NIEGOTOWE; }
int TPole::PorownajZCecha(TStala const&, TRozmiarLiter, unsigned int) const { NIEGOTOWE; }
int TPoleInteger::Porownaj(const TPole&, TPorownywaczDanych*) const { NIEGOTOWE; }
int TPoleRawByteString::Porownaj(const TPole&, TPorownywaczDanych*) const { NIEGOTOWE; }
int TPoleRefObiektu::Porownaj(TPole const&, TPorownywaczDanych*) const { NIEGOTOWE; }
int TPoleString::Porownaj(const TPole&, TPorownywaczDanych*) const { NIEGOTOWE; }
qint64 TPole::ZajmowanaPamiec() const { NIEGOTOWE; }
