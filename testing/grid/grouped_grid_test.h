// A grid over a few shipments that are easy to group and sum by heart, and its rows as one line of text.
#pragma once

#include "gui/grid/groups.h"
#include "gui/grid/summaries.h"
#include "testing/grid/grid_test.h"
#include "testing/gui/fake_clock.h"

class TProbaGrup : public TProbaGrida {
protected:
    // PL: a 1, c 4, e 16;  DE: b 2, d 8;  no country: f 32. Only a, b and c are cleared.
    void PokazSzesc() {
        Lista->DodajOdbiorcow(u"a,b,c,d,e,f"_s.split(u','));
        for (int nr = 0; nr < 6; ++nr) {
            if (nr < 5) Przesylka(nr).SetKraj(nr % 2 ? u"DE"_s : u"PL"_s);
            Przesylka(nr).SetKwota(1 << nr);
            Przesylka(nr).SetOdprawiona(nr < 3);
        }
        Kolumna(kolKwota).SetMask({});
        Grid.SetListaGrida(Lista.get());
    }

    QString Suma(TWierszSum* sumy, int indeksKol = kolKwota) {
        return sumy ? Grid.DajTrescAgregatu(Kolumna(indeksKol), *sumy) : u"no row"_s;
    }
    QString Razem(int indeksKol = kolKwota) { return Suma(Grid.DaneAgregow().SumyWierszy(), indeksKol); }

    // "[DE] b1 d2 =10": a group with its value, rows with their numbers, a sum of the amounts.
    QString Widok() {
        QStringList wiersze;
        for (int wiersz = 1; TObiektBazowy* element = Grid.DefGetObiekt(wiersz); ++wiersz) {
            if (auto* grupa = Jako<TGrupaWierszy>(element)) {
                wiersze += u'[' + Grid.DajOpisGrupyDlaKG(wiersz, *grupa, *grupa->SekcjaGrupow()->KolGrupuj()[0]) + u']';
            } else if (auto* sumy = Jako<TWierszSum>(element)) {
                wiersze += u'=' + Suma(sumy);
            } else {
                wiersze += Grid.GetCellText(kolOdbiorca, wiersz) + QString::number(Grid.NumerWiersza(wiersz));
            }
        }
        return wiersze.join(u' ');
    }

    TSztucznyZegar Zegar;
};
