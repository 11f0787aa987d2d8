#include "gui/kit/clock.h"
#include "gui/kit/application.h"
#include <chrono>
#include <thread>

static TZegarOkien* ZegarZastepczy = nullptr;

qint64 TZegarOkien::Milisekundy() const {
    using namespace std::chrono;
    return duration_cast<milliseconds>(steady_clock::now().time_since_epoch()).count();
}

void TZegarOkien::Czekaj(int ms) { std::this_thread::sleep_for(std::chrono::milliseconds(ms)); }

void TZegarOkien::Nastaw(TTimer& timer) {
    if (JestAplikacjaOkien()) timer.FNumerQt = timer.startTimer(timer.FInterval);
}

void TZegarOkien::Odwolaj(TTimer& timer) {
    if (timer.FNumerQt) timer.killTimer(std::exchange(timer.FNumerQt, 0));
}

TZegarOkien& ZegarOkien() {
    static TZegarOkien prawdziwy;
    return ZegarZastepczy ? *ZegarZastepczy : prawdziwy;
}

void UstawZegarOkien(TZegarOkien* zegar) { ZegarZastepczy = zegar; }

void TTimer::Uruchom(int ms, bool raz) {
    Stop();
    FInterval = std::max(ms, 0);
    FRaz = raz;
    FZegar = &ZegarOkien();
    FZegar->Nastaw(*this);
}

void TTimer::Stop() {
    if (FZegar) std::exchange(FZegar, nullptr)->Odwolaj(*this);
}

void TTimer::Wybij() {
    if (FRaz) Stop();
    if (OnTimer) WykonajWOknie(OnTimer);
}
