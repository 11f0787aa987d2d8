// All delays of windows go by one clock, which a test replaces (testing/gui/fake_clock.h). Main thread only.
#pragma once

#include "base/core/events.h"
#include <QObject>

class TTimer;

class TZegarOkien {
public:
    virtual ~TZegarOkien() = default;
    virtual qint64 Milisekundy() const;  // since some moment; they never go back
    virtual void Czekaj(int ms);         // nothing else happens meanwhile

protected:
    friend class TTimer;
    virtual void Nastaw(TTimer& timer);
    virtual void Odwolaj(TTimer& timer);
};

TZegarOkien& ZegarOkien();
void UstawZegarOkien(TZegarOkien* zegar);  // belongs to the caller; none: the real one

// A member of the window that it serves, so that it ends with it. An error of OnTimer is reported.
class TTimer : private QObject {
public:
    TTimer() = default;
    explicit TTimer(TZdarzenie<void()> onTimer) : OnTimer(std::move(onTimer)) {}
    ~TTimer() override { Stop(); }

    // Both start anew when it is running.
    void Start(int ms) { Uruchom(ms, false); }    // again and again
    void StartRaz(int ms) { Uruchom(ms, true); }  // once
    void Stop();
    bool Enabled() const { return FZegar; }
    int Interval() const { return FInterval; }

    void Wybij();  // for the clock: the time has come

    TZdarzenie<void()> OnTimer;

private:
    friend class TZegarOkien;
    void Uruchom(int ms, bool raz);
    void timerEvent(QTimerEvent*) override { Wybij(); }

    TZegarOkien* FZegar = nullptr;
    int FInterval = 0;
    int FNumerQt = 0;
    bool FRaz = false;
};
