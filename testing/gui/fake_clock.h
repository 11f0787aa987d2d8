// The clock of the windows for as long as it lives. Time passes only when the test says so.
#pragma once

#include "gui/kit/clock.h"
#include <algorithm>
#include <vector>

class TSztucznyZegar : public TZegarOkien {
public:
    TSztucznyZegar() { UstawZegarOkien(this); }
    ~TSztucznyZegar() override {
        while (!FTerminy.empty())
            FTerminy.back().Timer->Stop();
        UstawZegarOkien(nullptr);
    }

    qint64 Milisekundy() const override { return FTeraz; }
    void Czekaj(int ms) override { FTeraz += ms; }

    // The timers that come due run in the order of their times.
    void Przesun(int ms) {
        const qint64 koniec = FTeraz + ms;
        for (;;) {
            const auto pierwszy = std::ranges::min_element(FTerminy, {}, &TTermin::Kiedy);
            if (pierwszy == FTerminy.end() || pierwszy->Kiedy > koniec) break;
            FTeraz = std::max(FTeraz, pierwszy->Kiedy);
            pierwszy->Kiedy = FTeraz + std::max(pierwszy->Timer->Interval(), 1);
            pierwszy->Timer->Wybij();
        }
        FTeraz = std::max(FTeraz, koniec);
    }

private:
    struct TTermin {
        TTimer* Timer;
        qint64 Kiedy;
    };

    void Nastaw(TTimer& timer) override { FTerminy.push_back({&timer, FTeraz + timer.Interval()}); }
    void Odwolaj(TTimer& timer) override {
        std::erase_if(FTerminy, [&](const TTermin& termin) { return termin.Timer == &timer; });
    }

    qint64 FTeraz = 1'000'000;
    std::vector<TTermin> FTerminy;
};
