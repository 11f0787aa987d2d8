// The frame to derive from: the frames inside it release their resources together with it.
#pragma once

#include "gui/forms/frame.h"

class TQVFrame : public TQVFrameBazowa {
    Q_OBJECT
public:
    using TQVFrameBazowa::TQVFrameBazowa;
    void ZwolnijZasobyRamki() override;
};
