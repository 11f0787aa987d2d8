// The parameters of the program, which the host keeps.
#pragma once

#include "platform/plugin_part.h"
#include "services/interfaces/program_config.h"

class TListaKonfPolDod;

class TPlugKonfigProgramu : public TPlugBazowy, public IKonfigProgramu {
public:
    explicit TPlugKonfigProgramu(const TTworzenie& tworzenie);

    QString OdczytajParametr(const QString& nazwa) override;
    void ZapiszParametr(const QString& nazwa, const QString& wartosc) override;

    // The user's additional fields of edit windows; written back only when the correction has changed them.
    void KorygujKonfPolDod(const std::function<void(TListaKonfPolDod&)>& korekta);
};
