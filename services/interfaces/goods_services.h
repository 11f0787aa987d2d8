// What the host knows of goods: their customary units and the descriptions that its users keep.
#pragma once

#include "base/core/interfaces.h"

class TJednZwycz;
class TStringList;

class IUslugiJednostekZwyczajowych : public virtual IInterface {
public:
    static constexpr QUuid IID = "{877A7B98-C87E-47A0-8BAC-37B3C4597AF6}"_guid;

    // Fills JednSAD and Przelicznik of a record whose JednZwycz is set. False: the unit is unknown.
    virtual bool DajJednZwycz(TJednZwycz& jednostka) = 0;
    virtual bool PrzeliczIlosc(double ilosc, const QString& zJednostki, const QString& naJednostke, double& wynik) = 0;
};

class IUslugiOpisowTowarow : public virtual IInterface {
public:
    static constexpr QUuid IID = "{2425B9D2-29B1-42A7-91C7-98DE58B873F4}"_guid;

    virtual void DajOpisyTowaru(const QString& kodCN, TStringList& opisy) = 0;  // appends all of that code

    // The host may let its user choose; `kontekst` tells that user which goods are meant.
    virtual QString DajOpisTowaru(const QString& kodCN, const QString& kodTaric, const QString& kontekst) = 0;
};
