// What tests of the list grid share: a shown, focused grid over a list, with a user who answers and hears beeps.
#pragma once

#include "gui/grid/list_grid.h"
#include "testing/grid/sample_rows.h"
#include "testing/gui/gui_test.h"
#include "testing/station.h"
#include <QScreen>

// What the window holds; grab() would paint everything anew.
inline QImage NaEkranie(QWidget& okno) {
    QCoreApplication::processEvents();
    return okno.screen()->grabWindow(okno.winId()).toImage();
}

inline bool BezSladow(TQVSpecGrid& grid) {
    const QImage przed = NaEkranie(grid);
    grid.Invalidate();
    return przed == NaEkranie(grid);
}

class TProbaGrida : public TStanowisko {
protected:
    enum { kolLp, kolOdbiorca, kolKraj, kolKwota, kolData, kolOdprawiona };

    TProbaGrida() {
        FPulpit->DzwiekSystemowy = [this](const QString&) { ++Dzwieki; };
        Grid.setFrameShape(QFrame::NoFrame);
        Grid.resize(500, 200);
        Grid.SetOptions(Grid.Options() | goColSizing | goColMoving);
        DodajKolumnyPrzesylek(Grid);
        PokazAktywne(Grid);
        Grid.setFocus();
    }

    void Pokaz(const QString& odbiorcy) {  // "Cedr,Lipa"
        Lista->DodajOdbiorcow(odbiorcy.split(u','));
        Grid.SetListaGrida(Lista.get());
    }
    void Pokaz(int ile) {
        Lista->DodajPrzykladowe(ile);
        Grid.SetListaGrida(Lista.get());
    }
    TPrzesylka& Przesylka(int nr) { return *(*Lista)[nr]; }
    TQVLGColumn& Kolumna(int indeks) { return Grid.Columns()[indeks]; }

    QString Teksty(int indeksKol = kolOdbiorca) {  // of all rows
        QStringList teksty;
        for (int wiersz = 1; Grid.DefGetObiekt(wiersz); ++wiersz)
            teksty += Grid.GetCellText(indeksKol, wiersz);
        return teksty.join(u',');
    }
    QString Biezacy() { return Grid.GetCellText(kolOdbiorca, Grid.Row()); }
    QString Wybrane() {
        QStringList teksty;
        Grid.WykonajDlaWybranych(
            [&](TObiektBazowy& o) { return teksty += JakoLubBlad<TPrzesylka>(o).Odbiorca(), true; }, false);
        return teksty.join(u',');
    }

    int Dzwieki = 0;
    std::unique_ptr<TListaPrzesylek> Lista = std::make_unique<TListaPrzesylek>();
    TQVListGrid Grid;

private:
    const TProbnyPulpit FPulpit;
};
