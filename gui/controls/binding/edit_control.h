// What an edit window needs of a control that shows a field: its value, the field's traits, and news of changes.
#pragma once

#include "base/core/data_kinds.h"

class IQVKontrolkaEdycji;
class QWidget;

class IListaCechPola : public virtual IInterface {
public:
    virtual int IleCech() const = 0;
    virtual TRef<ICechaPola> DajCeche(int nr) const = 0;
    virtual TRef<ICechaPola> DajCecheTypu(TTypCechyPola typ) const = 0;  // or none
};

// The trait tcpFunkcjaWalidacji names one by the decimal text of its DajUchwyt. One that has gone finds no fault.
class IFunkcjaWalidacji : public virtual IInterface {
public:
    virtual QString DajBlad() = 0;  // empty for a valid value
};

class IObserwatorQVKontrolkiEdycji : public virtual IInterface {
public:
    static constexpr QUuid IID = "{31B64A82-4917-48C3-9FDC-31BA0977E29F}"_guid;
    virtual void ZmienionoWartoscKontrolki(IQVKontrolkaEdycji& kontrolka) = 0;
};

class IEdycjaBazowa : public virtual IInterface {
public:
    static constexpr QUuid IID = "{3ACE7B0E-DDF4-4125-8A99-E19E7F59A15F}"_guid;
};

class IQVKontrolkaEdycji : public IEdycjaBazowa {
public:
    static constexpr QUuid IID = "{8E14FE39-67E3-474B-8896-E3B25152435E}"_guid;

    virtual TVariant DajWartosc() const = 0;                   // Null when the control holds none
    virtual void UstawWartosc(const TVariant& wartosc) = 0;    // Null empties it
    virtual void UstawCeche(const ICechaPola& cecha) = 0;      // an error for a kind that the control does not know
    virtual void UstawCechy(const IListaCechPola& cechy) = 0;  // the validation function first, read-only last
    virtual void ZerujCechy() = 0;
    virtual void UstawIgnorowaneCechy(const TTypyCechPola& typy) = 0;  // which UstawCechy skips

    // A counted observer is kept alive and a QObject may end at any time; any other has to remove itself.
    virtual void DodajObserwatora(IObserwatorQVKontrolkiEdycji& obserwator) = 0;
    virtual void UsunObserwatora(IObserwatorQVKontrolkiEdycji& obserwator) = 0;  // one of its subscriptions

    virtual void UstawPodglad(bool podglad) = 0;  // true: read-only traits are ignored
    virtual void OdswiezWymagalnosc() = 0;        // the reason in the hint
};

// None for a control that cannot be bound. The first call binds it; the result lives as long as the control.
IQVKontrolkaEdycji* DajKontrolkeEdycji(QWidget& w);
