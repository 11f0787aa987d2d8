#include "gui/forms/nested_frame.h"

void TQVFrame::ZwolnijZasobyRamki() {
    TQVFrameBazowa::ZwolnijZasobyRamki();
    const auto ramki = findChildren<TQVFrameBazowa*>();
    for (const auto& ramka : QList<QPointer<TQVFrameBazowa>>(ramki.begin(), ramki.end())) {
        if (ramka && Wlasciciel(*ramka) == this) ramka->ZwolnijZasobyRamki();
    }
}
