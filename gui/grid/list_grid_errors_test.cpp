// An error of a handler ends in a message, whatever the gesture. One that reached Qt's loop would end the host, and one
// that left a half painted window would be its last picture.
#include "testing/grid/user_test.h"
#include "testing/gui/failing_handlers.h"
#include "testing/gui/fake_clock.h"
#include <QScrollBar>

namespace {

// Plays mouse, wheel, key, menu and clock gestures on a grid whose handler fails, and checks that
// no exception leaves the gesture or the repaint after it. The tests pass their handlers to
// Zawodza, which gives them one by one to Zawodzi. That method attaches the failure and runs the
// whole list from Gesty twice, first without groups and then grouped by Kraj. Zawodzace counts the
// errors, which shows that the handler was really reached.
class BledyGrida : public TProbaObslugi {
protected:
    // Opens the menu of a column header and triggers the entry by name. If the menu or the entry
    // is not there, the gesture does nothing.
    void ZMenu(int indeksKol, const QString& nazwa) {
        QMenu* menu = OtworzMenu(Srodek(indeksKol, 0));
        if (QAction* pozycja = menu ? ZnajdzPozycjeMenuPoNazwie(*menu, u'_' + nazwa) : nullptr) pozycja->trigger();
        if (menu) menu->close();
    }

    // The lambdas run after this method has returned, so those with [&] may use members only, and
    // loop variables are captured by copy. Positions are worked out when a gesture runs, because
    // earlier gestures move and resize columns.
    std::vector<std::function<void()>> Gesty() {
        std::vector<std::function<void()>> gesty = {
            [&] { KliknijKomorke(kolOdbiorca, 3); },
            [&] { KliknijDwaRazy(*Grid.viewport(), Srodek(kolOdbiorca, 4)); },
            [&] { KliknijDwaRazy(*Grid.viewport(), Srodek(kolOdbiorca, 1)); },
            [&] { KliknijKomorke(kolKwota, 0); },
            [&] { KliknijDwaRazy(*Grid.viewport(), Srodek(kolKwota, 0)); },
            [&] { Ciagnij(Srodek(kolKwota, 0), Srodek(kolOdbiorca, 0) - QPoint(10, 0)); },
            [&] {
                Ciagnij(Srodek(kolData, 0), {300, 14});
            },
            [&] { Ciagnij(Srodek(kolOdprawiona, 0), Srodek(kolOdprawiona, 0) + QPoint(0, 120)); },
            [&] {
                // The right edge of the header cell is where a drag resizes the column, here 30
                // pixels narrower.
                const QPoint krawedz(Grid.CellRect(Grid.FindCol(kolOdbiorca), 0).right(), Srodek(kolOdbiorca, 0).y());
                Ciagnij(krawedz, krawedz - QPoint(30, 0));
            },
            [&] { Kolko(*Grid.viewport(), -2); },
            [&] { Kolko(*Grid.verticalScrollBar(), 1); },
            [&] { Kliknij(*Grid.verticalScrollBar()); },
            [&] { Zegar.Przesun(1000); },
        };
        for (const Qt::Key klawisz : {Qt::Key_Down, Qt::Key_PageUp, Qt::Key_Space, Qt::Key_L})
            gesty.emplace_back([klawisz] { Klawisz(klawisz); });
        for (const Qt::Key klawisz : {Qt::Key_A, Qt::Key_C, Qt::Key_G})
            gesty.emplace_back([klawisz] { Klawisz(klawisz, Ctrl); });
        for (const char* nazwa : {"PanelGrupow", "Stopka", "StopkaOtwGrup", "SortujMalej", "DopasujWsz"})
            gesty.emplace_back([this, nazwa] { ZMenu(kolKraj, QString::fromUtf8(nazwa)); });
        return gesty;
    }

    void Zawodzi(int ktore, auto& zdarzenie) {
        SCOPED_TRACE(ktore);
        // Undoes what the gestures of the previous handler did to columns and sorting, and starts
        // the error count afresh.
        Grid.PrzywrocDefKolumny();
        Grid.SetSortingConfig({});
        Zawodzace.OdNowa();
        for (const QString& grupy : {u"-"_s, u"+Kraj"_s}) {
            // The handler is detached while grouping and row are set, so that the failure strikes
            // only within the gestures.
            zdarzenie = {};
            Grid.SetGroupingConfig(grupy);
            Grid.SetRow(1);
            Zawodzace.Przypnij(zdarzenie);
            for (const auto& gest : Gesty()) {
                EXPECT_NO_THROW(gest());
                EXPECT_NO_THROW(NaEkranie(Grid));
            }
        }
        // The count covers both rounds, so a handler that only a grouped view calls passes too.
        EXPECT_GT(Zawodzace.Bledy, 0) << "no gesture reaches it";
        zdarzenie = {};
        Grid.RefreshView();
        EXPECT_TRUE(BezSladow(Grid));
    }
    // The fold runs from left to right, so the number in the trace is the handler's place in the
    // argument list, counted from 1.
    void Zawodza(auto&... zdarzenia) {  // each alone, so that none hides another
        int ktore = 0;
        (Zawodzi(++ktore, zdarzenia), ...);
    }

    TSztucznyZegar Zegar;
    TZawodzace Zawodzace;
};

}  // namespace

TEST_F(BledyGrida, SiatkiKonczaSieKomunikatem) {
    Pokaz(60);
    Zawodza(Grid.OnDrawCell, Grid.OnCanSelect, Grid.OnCellSelect, Grid.OnRowChanged, Grid.OnCanResCol,
        Grid.OnColResized, Grid.OnCanMoveCol, Grid.OnColMoved, Grid.OnFixedClick, Grid.OnFixedDblClick, Grid.OnClick,
        Grid.OnDblClick, Grid.OnStartXYChange, Grid.OnMouseDown, Grid.OnMouseMove, Grid.OnMouseUp,
        Grid.OnMouseWheelDown, Grid.OnMouseWheelUp, Grid.OnKeyDown, Grid.OnKeyPress);
    EXPECT_TRUE(Komunikaty.contains(u"usterka"_s));
}

TEST_F(BledyGrida, ListyKonczaSieKomunikatem) {
    Pokaz(60);
    Zawodza(Grid.OnRefreshView, Grid.OnSortChange, Grid.OnSelChange, Grid.BeforeSelChange, Grid.OnCompareFields,
        Grid.OnCanSortCol, Grid.OnGetText, Grid.OnGetIcon, Grid.OnCalcCellWidth, Grid.OnDrawText, Grid.OnDrawHeader,
        Grid.OnColumnOnOff, Grid.AfterGridColsChange, Grid.OnGroupingChange, Grid.OnGroupBarChange,
        Grid.OnGroupSumChange, Grid.OnCanGroupByCol, Grid.OnGroupDblClick, Grid.OnGetGroupDescr, Grid.OnCanAggregateObj,
        Grid.OnMoznaDoSchowka);
    // RysujOpisGrupy calls OnDrawGroupDescr only when OnGetGroupDescr is set, and the round above
    // left that one empty. A working handler therefore has to be in place first.
    Grid.OnGetGroupDescr = [](QWidget&, TGrupaWierszy&) { return u"opis"_s; };
    Zawodza(Grid.OnDrawGroupDescr);
    EXPECT_TRUE(Komunikaty.contains(u"usterka"_s));
}
