// Arguments in an object that can be handed around:
//     okno.Pokaz(NowyParam({TTowar::nrKodCN, u"Opis"}));
#pragma once

#include "base/model/lists/arguments.h"

// Base of objects that live as long as somebody holds them: an interface, an array of arguments, an owner.
class TQVParamBazowy : public TObiekt, public TLiczony {
    KLASA(TQVParamBazowy, TObiekt);
};

class IQVParam : public virtual IInterface {
public:
    static constexpr QUuid IID = "{B1957477-DCA6-49F0-90E9-60D2799E5240}"_guid;

    virtual int IleParam() const = 0;
    virtual TStala GetParamNr(int nrParam) const = 0;
    virtual QString ParamToStr(int nrParam) const = 0;
    virtual TZnalezione JestTakiParam(const TStala& param) const = 0;
    virtual void UsunParamNr(int nrParam) = 0;
    virtual void DodajParamGdyBrak(TStale parametry) = 0;
    virtual int WyroznikObiektu() const = 0;  // equal for equal data
};

class TQVParam : public TQVParamBazowy, public IQVParam {
    KLASA(TQVParam, TQVParamBazowy);
    PODOBIEKT(0, Parametry, TArrayOfConst);

    int IleParam() const override { return ParametryLubWzor().IleParam(); }
    TStala GetParamNr(int nrParam) const override { return ParametryLubWzor().GetParametry(nrParam); }
    QString ParamToStr(int nrParam) const override { return ParametryLubWzor().GetParamString(nrParam); }
    TZnalezione JestTakiParam(const TStala& param) const override { return ParametryLubWzor().JestTakiParam(param); }
    void UsunParamNr(int nrParam) override { Parametry().UsunParamNr(nrParam); }
    void DodajParamGdyBrak(TStale parametry) override { Parametry().DodajGdyBrak(parametry); }
    int WyroznikObiektu() const override { return DajWyroznikObiektu(); }
    QString OpisTekstowy() const override { return ParametryLubWzor().OpisTekstowy(); }

private:
    const TArrayOfConst& ParametryLubWzor() const;  // asking creates nothing
};

TRef<TQVParam> NowyParam(TStale parametry, TObiektBazowy* rodzic = nullptr);

// Which fields are meant, by number or path.
class TKtorePola : public TQVParam {
    KLASA(TKtorePola, TQVParam);
};
