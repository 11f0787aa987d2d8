// The settings that all stations share, which the host keeps.
#pragma once

#include "platform/plugin_part.h"
#include "services/interfaces/shared_settings.h"

class TPlugUstawWspolne : public TPlugBazowy, public IUstawWspolne {
public:
    explicit TPlugUstawWspolne(const TTworzenie& tworzenie);

    bool WczytajUstawWspolne(const QString& nazwa, QString& dane) override;
    // The name becomes part of the address, so it is sent outside the content.
    bool ZapiszUstawWspolne(const QString& nazwa, const QString& dane) override;
    QString GetUstawWspolne(const QString& nazwa) override;
    // May cost two exchanges with the host, the second without the time.
    QString GetUstawWspolne(const QString& nazwa, quint32 czasWMsek) override;
    // Drops the result, so call ZapiszUstawWspolne when a refusal matters.
    void SetUstawWspolne(const QString& nazwa, const QString& dane) override { ZapiszUstawWspolne(nazwa, dane); }
    // Not supported by this client: it reports an error and never calls aktualizuj.
    bool AktualizujUstawWspolne(const QString& nazwa, const TFunAktualizUstawWsp& aktualizuj) override;
    bool UsunUstawWspolne(const QString& nazwa) override;
};
