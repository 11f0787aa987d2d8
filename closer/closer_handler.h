// The message handler of this plug-in.
#pragma once

#include "platform/message_handler.h"
#include "platform/plugin_info.h"

class TObslugaKomZorvanMS : public TObslugaKomunikatow {
public:
    explicit TObslugaKomZorvanMS(const TTworzenie& tworzenie);

protected:
    void AfterConstruction() override;
    void BeforeDestruction() override;
    bool OtworzModul() override;
    void PoOtwarciuOkna(const QString& nazwaOkna) override;

private:
    void PokazDaneZorvan();

    TDaneInfoPluginu FDaneInfoPluginu{*this};
};

// The one handler, from the last step of the start to the first of the end.
TObslugaKomZorvanMS* GlobalnaObslugaKom();
void UtworzObslugeKom();
void ZwolnijObslugeKomWCzasie(int ms);  // which the plug-in's own threads have for their end
inline void ZwolnijObslugeKom() { ZwolnijObslugeKomWCzasie(10'000); }
