// What the writers of XML and JSON have in common. References there name an identifier, and only objects that one
// means bear it.
#pragma once

#include "base/serialization/writer.h"

class TZapisywaczTekstuZRef : public TZapisywaczTekstu {
public:
    using TZapisywaczTekstu::TZapisywaczTekstu;

    bool CzyZapisacPoleObiektu(const TObiekt& obiekt, int nrPola) override;
    bool ZapiszWgMaski(const TObiekt& obiekt, int nrPola);  // as its class says; false: it says nothing

protected:
    void PrzygotujIDObiektow(const TObiektBazowy& korzen) override;
    virtual void NapotkanoObiekt(const TObiekt&) {}  // each that will be written

private:
    struct TSpis {
        QVarLengthArray<const TObiektBazowy*, 32> Obiekty;
        std::vector<const TObiektBazowy*> Cele;  // of references
    };
    void Spisz(const TObiektBazowy& obiekt, TSpis& spis);
};
