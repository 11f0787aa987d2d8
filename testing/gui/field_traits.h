// Traits as an edit window would give them: UstawCechy(TCechyProbne{{tcpOpis, u"Kod"_s}, {tcpRozmiar, 8}}).
#pragma once

#include "gui/controls/binding/edit_control.h"

class TCechaProbna : public TNieliczony, public ICechaPola {
public:
    TCechaProbna(TTypCechyPola typ, TVariant wartosc) : FTyp(typ), FWartosc(std::move(wartosc)) {}
    TTypCechyPola TypCechy() const override { return FTyp; }
    TVariant WartoscCechy() const override { return FWartosc; }

private:
    TTypCechyPola FTyp;
    TVariant FWartosc;
};

class TCechyProbne : public TNieliczony, public IListaCechPola {
public:
    TCechyProbne(std::initializer_list<TCechaProbna> cechy) : FCechy(cechy) {}
    int IleCech() const override { return int(FCechy.size()); }
    TRef<ICechaPola> DajCeche(int nr) const override { return &FCechy.at(nr); }
    TRef<ICechaPola> DajCecheTypu(TTypCechyPola typ) const override {
        const auto cecha = std::ranges::find(FCechy, typ, &TCechaProbna::TypCechy);
        return cecha == FCechy.end() ? nullptr : &*cecha;
    }

private:
    mutable std::vector<TCechaProbna> FCechy;
};
