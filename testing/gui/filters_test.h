// What the tests of filters share: fresh settings, a clock, and a user who answers messages.
#pragma once

#include "gui/filters/stored_settings.h"
#include "gui/kit/dialogs.h"
#include "testing/gui/fake_clock.h"
#include "testing/gui/gui_test.h"
#include "testing/gui/sample_filters.h"
#include "testing/station.h"

class TProbaFiltrow : public TStanowisko {
protected:
    TProbaFiltrow() {
        UtworzUstawieniaFiltrow();
        UstawListeKonfigKontrolek({});
        ObslugaKomunikatu() = [this](const QString& tekst, TMsgDlgType, TMsgDlgButtons, int) {
            Komunikaty += tekst;
            return Odpowiedz;
        };
    }
    ~TProbaFiltrow() override {
        ObslugaKomunikatu() = {};
        ZwolnijUstawieniaFiltrow();
    }

    // The program ends and starts again: only the two texts are left of the settings.
    static void UruchomPonownie() {
        const QString filtry = DajTekstKonfigFiltrow(), kontrolki = DajListeKonfigKontrolek()->GetJakoString();
        ZwolnijUstawieniaFiltrow();
        UtworzUstawieniaFiltrow();
        UstawTekstKonfigFiltrow(filtry);
        UstawListeKonfigKontrolek(kontrolki);
    }
    static TDateTime Dzis(int dni = 0) { return {Now().Data().Dni + dni}; }
    static TDateTime Koniec(TDateTime dzien) { return dzien.OGodzinie(EncodeTime(23, 59, 59)); }
    static void Nacisnij(QWidget& okno, const QString& przycisk) { Kliknij(*okno.findChild<QWidget*>(przycisk)); }

    TSztucznyZegar Zegar;
    int Odpowiedz = mrYes;
};
