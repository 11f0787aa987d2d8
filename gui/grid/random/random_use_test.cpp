// Thousands of random actions of a user and of the program. The checkers watch; the sums are counted again, and the
// current cell stays in sight.
#include "base/core/number_text.h"
#include "gui/grid/filter_row.h"
#include "gui/grid/groups.h"
#include "gui/grid/summaries.h"
#include "testing/grid/user_test.h"
#include "testing/gui/fake_clock.h"
#include <random>

namespace {

// The random source has a fixed seed, so a failing step can be repeated. An added or removed call
// to Losuj changes everything that follows it.
class LosowaObsluga : public TProbaObslugi {
protected:
    // The argument must be above 0, so callers check for empty lists first.
    int Losuj(int ile) { return int(Los() % ile); }
    // Half of the points have y up to 50, which makes hits near the top of the grid more frequent.
    QPoint Punkt() { return {1 + Losuj(480), 1 + Losuj(Losuj(2) ? 50 : 200)}; }
    Qt::KeyboardModifiers Modyfikatory() {
        // Two of the five entries are empty, so two draws in five come without modifiers.
        return std::array<Qt::KeyboardModifiers, 5>{
            {{}, {}, Qt::ShiftModifier, Qt::ControlModifier, Qt::ControlModifier | Qt::ShiftModifier}}[Losuj(5)];
    }

    void UzyjMenu() {
        QMenu* menu = OtworzMenu(Punkt());
        if (!menu) return;
        QList<QAction*> pozycje = WidocznePozycjeMenu(*menu);
        // The items are collected first and the menu is closed before one of them is triggered.
        menu->close();
        pozycje.removeIf([](const QAction* p) { return !p->isEnabled() || p->text().endsWith(u"..."); });  // windows
        if (!pozycje.isEmpty()) pozycje[Losuj(int(pozycje.size()))]->trigger();
    }

    void ZmienDane() {
        switch (Losuj(8)) {
        // The old list is destroyed here while the grid may still refer to it; the next case fills
        // the new list and hands it over.
        case 0: Lista = std::make_unique<TListaPrzesylek>(); [[fallthrough]];
        case 1:
            // Below 40 objects 25 are added at once, otherwise one. Half of the draws in this
            // switch remove an object, so the list would soon run dry without the larger portion.
            Lista->DodajPrzykladowe(Lista->GetIleObiektow() < 40 ? 25 : 1);
            Grid.SetListaGrida(Lista.get());
            return Grid.RefreshView();
        case 2:
            // Brings back what earlier random actions may have hidden, so that the run does not
            // end up with an almost empty grid.
            for (TQVLGColumn& kolumna : Grid.Columns())
                kolumna.SetVisible(true);
            return Grid.SetGroupBarVisible(true);
        case 3: return Filtr.SetSearchedText(std::array{u""_s, u""_s, u"a"_s, u"a t"_s}[Losuj(4)]);
        default:
            if (!Lista->ListaPusta()) Lista->UsunObiekt(Losuj(Lista->GetIleObiektow()));
            Grid.RefreshView();
        }
    }

    void Krok() {
        constexpr Qt::Key klawisze[] = {Qt::Key_Up, Qt::Key_Down, Qt::Key_Left, Qt::Key_Right, Qt::Key_PageUp,
            Qt::Key_PageDown, Qt::Key_Home, Qt::Key_End, Qt::Key_Space, Qt::Key_Backspace, Qt::Key_A, Qt::Key_G};
        const QPoint punkt = Punkt();
        switch (Losuj(10)) {
        case 0: return Kliknij(*Grid.viewport(), punkt, Qt::LeftButton, Modyfikatory());
        case 1: return Losuj(2) ? KliknijDwaRazy(*Grid.viewport(), punkt) : Kolko(*Grid.viewport(), Losuj(7) - 3);
        case 2:
        case 3: return Ciagnij(punkt, Punkt());
        case 4: return UzyjMenu();
        case 5: return ZmienDane();
        case 6: return Zegar.Przesun(500);
        default:
            const Qt::Key klawisz = klawisze[Losuj(std::size(klawisze))];
            // Key codes up to Key_Z equal their characters, so Space, A and G carry text while
            // arrows and Backspace carry none.
            QKeyEvent zdarzenie(
                QEvent::KeyPress, klawisz, Modyfikatory(), klawisz <= Qt::Key_Z ? QString(QChar(klawisz)) : QString());
            QApplication::sendEvent(&Grid, &zdarzenie);
        }
    }

    void SprawdzSume(TWierszSum& sumy, const TListaBazowa& obiekty) {
        // Only a visible summed column with objects is compared, and only those comparisons are
        // counted in Sprawdzone.
        if (Kolumna(kolKwota).SummaryType() != suSum || !Kolumna(kolKwota).Visible() || obiekty.ListaPusta()) return;
        const QString suma =
            Grid.DajTrescAgregatu(Kolumna(kolKwota), sumy).remove(UstawieniaUzytkownika().ThousandSeparator);
        EXPECT_TRUE(TryStrToCurr(suma, UstawieniaUzytkownika()) == obiekty.DajSumeCurrency(TPrzesylka::nrKwota))
            << QStringView(suma);
        ++Sprawdzone;
    }

    void SprawdzSumy() {
        TListaWskObiektow wszystkie;
        Grid.DaneGrupow().DajGrupowaneObiekty(wszystkie);
        // Without grouping the rows themselves are walked, from 1 because 0 is the header, until
        // one holds no TPrzesylka. With grouping the loop does not run, as the objects come from
        // the groups.
        for (int wiersz = 1; !Grid.SaKolumnyGrupuj() && Grid.DefGetObiekt<TPrzesylka>(wiersz); ++wiersz)
            wszystkie.DodajObiekt(*Grid.DefGetObiekt(wiersz));
        if (TWierszSum* sumy = Grid.DaneAgregow().RefSumyWierszy(); sumy && Grid.Footer())
            SprawdzSume(*sumy, wszystkie);
        SprawdzSume(Grid.DaneAgregow().SumyZaznacz(), Grid.SelectedRows());
        for (int wiersz = 1; Grid.DefGetObiekt(wiersz); ++wiersz) {
            // Other rows give null here, so only sum rows whose parent is a group are checked,
            // against the objects of that group.
            auto* sumy = Grid.DefGetObiekt<TWierszSum>(wiersz);
            const auto* grupa = sumy ? sumy->DajRodzica<TGrupaWierszy>() : nullptr;
            TListaWskObiektow wGrupie;
            if (grupa) grupa->DajGrupowaneObiekty(wGrupie);
            if (grupa) SprawdzSume(*sumy, wGrupie);
        }
    }

    void SprawdzBiezacaKomorke() {
        const QRect r = Grid.CellRect(Grid.Col(), Grid.Row());
        // A current cell in a hidden column would have no width.
        EXPECT_GT(r.width(), 0);
        EXPECT_GE(r.top(), Grid.TopMargin() + Grid.FixedHeight());
        EXPECT_LE(r.bottom(), Grid.ClientHeight());
    }

    TSztucznyZegar Zegar;
    TQVListGridFilter Filtr;
    std::mt19937 Los{15};
    int Sprawdzone = 0;
};

}  // namespace

TEST_F(LosowaObsluga, NiczegoNiePsujeASumySieZgadzaja) {
    constexpr int kroki = 2000;
    Pokaz(30);
    Filtr.SetListGrid(&Grid);
    Grid.SetGroupBarVisible(true);
    Grid.SetFooter(true);
    // Stops at the first failing step, since later ones would only repeat its consequences.
    for (int nr = 0; nr < kroki && !HasFailure(); ++nr) {
        SCOPED_TRACE(nr);
        // Random menu choices can change the summary type, so it is set again every 100 steps;
        // otherwise the sums might go unchecked for the rest of the run.
        if (nr % 100 == 0) Kolumna(kolKwota).SetSummaryType(suSum);
        Krok();
        SprawdzBiezacaKomorke();
        SprawdzSumy();
        if (nr % 20 == 0) {
            EXPECT_TRUE(BezSladow(Grid));
        }
    }
    // Guards against a run that passes because SprawdzSume kept returning early.
    EXPECT_GT(Sprawdzone, kroki / 2);
    EXPECT_EQ(Log(), u"");
    EXPECT_EQ(Komunikaty, QStringList());
}
