#include "gui/kit/screen_events.h"
#include "gui/kit/application.h"
#include <QApplication>
#include <QPointer>
#include <QScopeGuard>
#include <QWidget>
#include <QWindow>

TQVCustomScreenEvents::TQVCustomScreenEvents(const TTworzenie& tworzenie) : TComponent(tworzenie) {
    ScreenMultiCaster().AddScreenEvent(*this);
    SledzEkran();
}

TQVCustomScreenEvents::~TQVCustomScreenEvents() { ScreenMultiCaster().RemoveScreenEvent(*this); }
void TQVCustomScreenEvents::Activate() { ScreenMultiCaster().Activate(*this); }
void TQVCustomScreenEvents::CancelDispatch() { ScreenMultiCaster().CancelDispatch(); }

void TQVScreenMultiCaster::AddScreenEvent(TQVCustomScreenEvents& odbiorca) {
    if (std::ranges::count(FOdbiorcy, &odbiorca) == 0) FOdbiorcy.push_back(&odbiorca);
}

void TQVScreenMultiCaster::RemoveScreenEvent(TQVCustomScreenEvents& odbiorca) {
    std::erase(FOdbiorcy, &odbiorca);
    if (FOdlozony == &odbiorca) FOdlozony = nullptr;
}

void TQVScreenMultiCaster::Activate(TQVCustomScreenEvents& odbiorca) {
    if (!CheckDispatching(odbiorca)) return;
    std::erase(FOdbiorcy, &odbiorca);
    FOdbiorcy.push_back(&odbiorca);
}

bool TQVScreenMultiCaster::CheckDispatching(TQVCustomScreenEvents& odbiorca) {
    if (FGlebokosc > 0) FOdlozony = &odbiorca;
    return FGlebokosc == 0;
}

void TQVScreenMultiCaster::Rozeslij(TZdarzenie<void()> TQVCustomScreenEvents::*zdarzenie) {
    ++FGlebokosc;
    const auto naKoniec = qScopeGuard([this] {
        FPrzerwano = false;
        if (--FGlebokosc == 0 && FOdlozony) Activate(*std::exchange(FOdlozony, nullptr));
    });
    const std::vector<TQVCustomScreenEvents*> odbiorcy(
        FOdbiorcy.rbegin(), FOdbiorcy.rend());  // a handler may free some
    for (TQVCustomScreenEvents* odbiorca : odbiorcy) {
        if (std::ranges::count(FOdbiorcy, odbiorca) == 0 || !(odbiorca->*zdarzenie)) continue;
        (odbiorca->*zdarzenie)();
        if (FPrzerwano) break;
    }
}

// It is never freed: the host's application may outlive our static objects.
TQVScreenMultiCaster& ScreenMultiCaster() {
    static auto* const rozdzielacz = new TQVScreenMultiCaster;
    return *rozdzielacz;
}

void SledzEkran() {
    static QPointer<QObject> sledzona;
    if (!JestAplikacjaOkien() || sledzona == qApp) return;
    sledzona = qApp;
    QObject::connect(
        qApp, &QApplication::focusChanged, [] { WykonajWOknie([] { ScreenMultiCaster().DoActiveControlChange(); }); });
    QObject::connect(qApp, &QApplication::focusWindowChanged,
        [] { WykonajWOknie([] { ScreenMultiCaster().DoActiveFormChange(); }); });
}
