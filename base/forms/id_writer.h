// References by identifiers: for XML and JSON. Only objects that a reference means bear one.
#pragma once

#include "base/forms/writer.h"

class TZapisywaczTekstuZRef : public TZapisywaczTekstu {
public:
    using TZapisywaczTekstu::TZapisywaczTekstu;

    bool CzyZapisacPoleObiektu(const TObiekt& obiekt, int nrPola) override;

protected:
    void PrzygotujIDObiektow(const TObiektBazowy& korzen) override;
    virtual void NapotkanoObiekt(const TObiekt&) {}  // each that will be written
};
