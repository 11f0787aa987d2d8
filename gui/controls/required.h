// Required and forbidden inputs colour themselves.
#pragma once

#include "gui/kit/control.h"
#include "gui/kit/control_interfaces.h"

class TKolorWymagalnosci {
public:
    TOpcjaWymagalnosci Stan = wBrak;
    void Zapamietaj(const QWidget& w);   // a colour that somebody else gave the control is the control's own
    void Pokaz(QWidget& w, bool pusto);  // covers the own colour while there is a reason
private:
    QColor FWlasny, FPokazany;
};

template<class W> class TWymagalna : public TKontrolka<W>, public IKontrolkaWymagalnosc {
public:
    using TKontrolka<W>::TKontrolka;
    virtual bool CzyPusto() const = 0;
    TOpcjaWymagalnosci Wymagalnosc() const override { return FKolor.Stan; }
    void UstawWymagalnosc(TOpcjaWymagalnosci stan) override {
        FKolor.Stan = stan;
        UstawKolor();
    }

protected:
    void UstawKolor() { FKolor.Pokaz(*this, CzyPusto()); }
    bool event(QEvent* e) override {
        if (e->type() == QEvent::PaletteChange) FKolor.Zapamietaj(*this);
        return TKontrolka<W>::event(e);
    }

private:
    TKolorWymagalnosci FKolor;
};
