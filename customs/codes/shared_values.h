// Values that the suite's tariff and import modules share. The closer itself reads none of them.
#pragma once

#include "base/system/start_parameters.h"
#include <chrono>

inline bool FlagaTaryfy() { return JestParametrProgramu(u"w"); }

inline std::optional<int> WartoscFlagiTaryfy() {  // none without the flag
    constexpr int ZFlaga = 1500;
    return FlagaTaryfy() ? std::optional(ZFlaga) : std::nullopt;
}

// The periods of the import of AIS messages.
inline constexpr std::chrono::minutes OkresyImportuAIS[] = {
    std::chrono::hours(1), std::chrono::days(1), std::chrono::hours(3), std::chrono::minutes(10)};
