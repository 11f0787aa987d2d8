// What some kinds of control offer. Ask by dynamic_cast at each use.
#pragma once

#include "base/core/data_kinds.h"
#include <vector>

class QWidget;

class IKontrolkaWymagalnosc : public virtual IInterface {
public:
    static constexpr QUuid IID = "{82295422-4023-44B4-BF02-B2DD8A7E549F}"_guid;
    virtual TOpcjaWymagalnosci Wymagalnosc() const = 0;
    virtual void UstawWymagalnosc(TOpcjaWymagalnosci wymagalnosc) = 0;
};

using TWykluczone = std::vector<const QWidget*>;  // the controls that a switch to view mode leaves as they are

// A control with companions switches them itself, after it has been switched.
class IKontrolkaTrybPodgladu : public virtual IInterface {
public:
    static constexpr QUuid IID = "{16B3A096-B164-41A8-BF45-6933A03AB55A}"_guid;
    virtual void WejdzWTrybPodgladu(const TWykluczone& wykluczone) = 0;
    virtual void WyjdzZTrybuPodgladu() = 0;
};

class IKontrolkaPoprawneDane : public virtual IInterface {
public:
    static constexpr QUuid IID = "{82488D59-303B-4A47-A03D-CC029892CA0E}"_guid;
    virtual bool PoprawneDane() const = 0;
    virtual bool CzyPustyTekst() const = 0;
    virtual QString OpisTekst() const = 0;  // the caption of its description; empty without one
};
