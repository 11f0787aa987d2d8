// Settings that the applications of the suite share. The host keeps each as one text under a name.
#pragma once

#include "base/core/interfaces.h"
#include <functional>

using TFunAktualizUstawWsp = std::function<bool(QString& dane)>;  // whether it has changed them

class IUstawWspolne : public virtual IInterface {
public:
    static constexpr QUuid IID = "{55465513-50F2-4493-BE91-15719762D47A}"_guid;

    virtual bool WczytajUstawWspolne(const QString& nazwa, QString& dane) = 0;  // false leaves the data as they are
    virtual bool ZapiszUstawWspolne(const QString& nazwa, const QString& dane) = 0;
    virtual QString GetUstawWspolne(const QString& nazwa) = 0;  // empty when the host does not answer
    virtual QString GetUstawWspolne(const QString& nazwa, quint32 czasWMsek) = 0;
    virtual void SetUstawWspolne(const QString& nazwa, const QString& dane) = 0;
    virtual bool AktualizujUstawWspolne(const QString& nazwa, const TFunAktualizUstawWsp& aktualizuj) = 0;
    virtual bool UsunUstawWspolne(const QString& nazwa) = 0;
};
