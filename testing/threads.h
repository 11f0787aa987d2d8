// What tests with several threads need.
#pragma once

#include "base/core/user_port.h"
#include "base/system/folders.h"
#include "base/system/log_file.h"
#include "base/system/process.h"
#include "services/threads.h"
#include "testing/printing.h"
#include <QDeadlineTimer>
#include <QFile>
#include <QTemporaryDir>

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

// With a log and a user of its own.
class TTestWatkow : public testing::Test, TPortUzytkownika {
protected:
    TTestWatkow() {
        UstawKatalogDanych(FKatalog.path() + u'/');
        InicjujPlikBledow();
        UstawPortUzytkownika(this);
    }
    ~TTestWatkow() override {
        ZakonczWatki();
        UstawPortUzytkownika(nullptr);
        UstawPlikRaportow({});
    }

    static QString Log() {
        QFile plik(DajPlikBledow());
        return plik.open(QFile::ReadOnly) ? QString::fromUtf8(plik.readAll()) : QString();
    }

    TZapiski Pokazane;

private:
    void PokazKomunikat(const QString&, const QString& tekst, TRodzajKomunikatu) override { Pokazane.Dodaj(tekst); }
    void ZakonczSesje() override { Pokazane.Dodaj(u"(koniec sesji)"_s); }

    QTemporaryDir FKatalog;
};
