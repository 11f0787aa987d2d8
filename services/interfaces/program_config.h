// Named parameters of the host's configuration and context, such as "KontekstUzyt.Uzytkownik".
#pragma once

#include "base/core/interfaces.h"

class IKonfigProgramu : public virtual IInterface {
public:
    static constexpr QUuid IID = "{F95AD9A5-7B3D-436E-8ED5-3FF04940ACC2}"_guid;
    virtual QString OdczytajParametr(const QString& nazwa) = 0;  // empty when the host does not answer
    virtual void ZapiszParametr(const QString& nazwa, const QString& wartosc) = 0;
};
