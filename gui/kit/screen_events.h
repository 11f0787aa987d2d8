// Any number of components hear that the active control or the active window has changed.
// The one that was made or activated last hears first, and may stop the rest.
#pragma once

#include "base/component/component.h"
#include "base/core/events.h"

class TQVCustomScreenEvents : public TComponent {
public:
    explicit TQVCustomScreenEvents(const TTworzenie& tworzenie);
    ~TQVCustomScreenEvents() override;

    void Activate();        // from now on it hears first; inside a dispatch only after that has ended
    void CancelDispatch();  // those after it do not hear this change

    TZdarzenie<void()> OnActiveControlChange, OnActiveFormChange;
};

class TQVScreenEvents : public TQVCustomScreenEvents {
public:
    using TQVCustomScreenEvents::TQVCustomScreenEvents;
};

class TQVScreenMultiCaster {
public:
    void AddScreenEvent(TQVCustomScreenEvents& odbiorca);
    void RemoveScreenEvent(TQVCustomScreenEvents& odbiorca);
    void Activate(TQVCustomScreenEvents& odbiorca);
    void CancelDispatch() { FPrzerwano = true; }
    bool CheckDispatching(TQVCustomScreenEvents& odbiorca);  // false: a dispatch runs, and its activation has to wait
    int GetCount() const { return int(FOdbiorcy.size()); }
    TQVCustomScreenEvents& GetScreenEvents(int nr) const { return *FOdbiorcy.at(nr); }

    void DoActiveControlChange() { Rozeslij(&TQVCustomScreenEvents::OnActiveControlChange); }
    void DoActiveFormChange() { Rozeslij(&TQVCustomScreenEvents::OnActiveFormChange); }

private:
    void Rozeslij(TZdarzenie<void()> TQVCustomScreenEvents::*zdarzenie);

    std::vector<TQVCustomScreenEvents*> FOdbiorcy;
    TQVCustomScreenEvents* FOdlozony = nullptr;
    int FGlebokosc = 0;
    bool FPrzerwano = false;
};

TQVScreenMultiCaster& ScreenMultiCaster();
void SledzEkran();  // connects it to the application, once there is one
