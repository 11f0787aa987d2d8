// What tests with several threads need.
#pragma once

#include "base/system/process.h"
#include "services/threads.h"
#include "testing/station.h"
#include <QDeadlineTimer>

// Waits for what another thread has to bring about. Longer than the busiest machine needs.
inline void Doczekaj(const std::function<bool()>& warunek) {
    for (const QDeadlineTimer termin(60'000); !warunek(); std::this_thread::sleep_for(std::chrono::milliseconds(1)))
        ASSERT_FALSE(termin.hasExpired()) << "waited in vain";
}

// What happened, in its order.
class TZapiski {
public:
    void Dodaj(const QString& wpis) {
        const std::lock_guard blokada(FZamek);
        FWpisy.append(wpis);
    }
    QString Tekst() const {
        const std::lock_guard blokada(FZamek);
        return FWpisy.join(u' ');
    }

private:
    mutable std::mutex FZamek;
    QStringList FWpisy;
};

// A station whose user may be told things from any thread, and whose threads end with the test.
class TTestWatkow : public TStanowisko {
protected:
    TTestWatkow() { InicjujPlikBledow(); }
    ~TTestWatkow() override {
        ZakonczWatki();
        UstawPlikRaportow({});
    }

    TZapiski Pokazane;

private:
    void PokazKomunikat(const QString&, const QString& tekst, TRodzajKomunikatu) override { Pokazane.Dodaj(tekst); }
    void ZakonczSesje() override { Pokazane.Dodaj(u"(koniec sesji)"_s); }
};
