// Required and forbidden inputs colour themselves. The colours that others give a control are its own: they are only
// covered while there is a reason.
#pragma once

#include "gui/kit/colours.h"
#include "gui/kit/control.h"
#include "gui/kit/control_interfaces.h"

constexpr TColor KolorWymaganego{0xBEBEFF};

TColor DajKolorTla(const QWidget& w);  // of an edit, a list or a combo box
void UstawKolorTla(QWidget& w, TColor kolor);
void UstawCzytelnySzary(QWidget& w);  // for its text while it is disabled: the style's own grey is too pale

class TKoloryWymagalnosci {
public:
    void Zapamietaj(const QWidget& w);  // after a change of the palette
    void Pokaz(QWidget& w, bool pusto, bool zablokowana);

    TOpcjaWymagalnosci Stan = wBrak;
    TColor DefColor = clWindow, DefFontColor = clWindowText;
    bool CzcionkaWymaganegoJestWlasna = false;  // else a new text colour is kept only while Stan is wBrak
    bool ZawszePrzywracaCzcionke = false;       // also while the colouring is switched off

private:
    TColor FTlo = clNone, FTekst = clNone;  // as last seen
    bool FTrwaZmiana = false;
};

template<class W> class TWymagalna : public TKontrolka<W>, public IKontrolkaWymagalnosc {
public:
    using TKontrolka<W>::TKontrolka;
    virtual bool CzyPusto() const = 0;
    TOpcjaWymagalnosci Wymagalnosc() const override { return FKolory.Stan; }
    void UstawWymagalnosc(TOpcjaWymagalnosci stan) override {
        if (std::exchange(FKolory.Stan, stan) != stan) PoZmianie();
    }

protected:
    virtual bool Zablokowana() const = 0;        // read-only; such a control keeps its colours unless it is required
    virtual void PoZmianie() { UstawKolory(); }  // of the text or of the requiredness
    void UstawKolory() { FKolory.Pokaz(*this, CzyPusto(), Zablokowana()); }
    bool event(QEvent* e) override {
        if (e->type() == QEvent::PaletteChange) FKolory.Zapamietaj(*this);
        return TKontrolka<W>::event(e);
    }

    TKoloryWymagalnosci FKolory;
};
