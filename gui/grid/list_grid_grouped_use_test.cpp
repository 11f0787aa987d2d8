// What the user does while the grid has groups and summary rows.
#include "gui/grid/count_panel.h"
#include "gui/grid/groups.h"
#include "gui/grid/summaries.h"
#include "gui/kit/clipboard.h"
#include "testing/grid/user_test.h"
#include "testing/gui/fake_clock.h"

namespace {

class ObslugaGrup : public TProbaObslugi {
protected:
    // [DE] Cedr Sosna =600 [PL] Lipa Żuraw Łąka =900
    ObslugaGrup() {
        Grid.resize(560, 420);
        Kolumna(kolKwota).SetMask({});
        PokazKraje();
        Grid.SetGroupingConfig(u"+Kraj"_s);
        Grid.SetSummaryConfig(u"++-+Sum=Kwota"_s);
        Grid.RozwinWszystkie();
        Grid.SetRow(1);
        QApplication::processEvents();
    }

    // ">" stands before the current row and "*" after a selected one. A group tells how many of its rows are selected.
    QString Widok() {
        QStringList wiersze;
        for (int wiersz = 1; TObiektBazowy* element = Grid.DefGetObiekt(wiersz); ++wiersz) {
            QString opis = Grid.GetCellText(kolOdbiorca, wiersz) + (Grid.GetObjectSelected(element) ? u"*"_s : u""_s);
            if (auto* sumy = Jako<TWierszSum>(element)) opis = u'=' + Grid.DajTrescAgregatu(Kolumna(kolKwota), *sumy);
            if (const auto* grupa = Jako<TGrupaWierszy>(element)) {
                const QString kraj = JakoLubBlad<TPrzesylka>(*grupa->DajObiektGrupy()).Kraj();
                opis = u"[%1 %2]"_s.arg(kraj).arg(grupa->IleWybranych());
            }
            wiersze += wiersz == Grid.Row() ? u'>' + opis : opis;
        }
        return wiersze.join(u' ');
    }

    TSztucznyZegar Zegar;
};

}  // namespace

TEST_F(ObslugaGrup, ZaznaczaniePomijaGrupyISumy) {
    KliknijKomorke(kolOdbiorca, 3);
    KliknijKomorke(kolOdbiorca, 7, Shift);
    KliknijKomorke(kolOdbiorca, 4, Ctrl);
    KliknijKomorke(kolOdbiorca, 9, Shift);
    EXPECT_EQ(Widok(), u"[DE 1] Cedr Sosna* =600 [PL 2] Lipa* >Żuraw* Łąka =900");
    Klawisz(Qt::Key_G, Ctrl | Shift);
    EXPECT_EQ(Widok(), u"[DE 1] Cedr Sosna* =600 [PL 0] Lipa >Żuraw Łąka =900");
    Klawisz(Qt::Key_PageDown, Shift);
    EXPECT_EQ(Widok(), u"[DE 1] Cedr Sosna* =600 [PL 2] Lipa Żuraw* >Łąka* =900");
    EXPECT_EQ(Grid.DajTrescAgregatu(Kolumna(kolKwota), Grid.DaneAgregow().SumyZaznacz()), u"1200");
    EXPECT_TRUE(BezSladow(Grid));
}

TEST_F(ObslugaGrup, ZaznaczenieWszystkichNieZmieniaBiezacego) {
    Grid.ZwinWszystkie();
    Grid.SetCurListItem(&Przesylka(0));
    Klawisz(Qt::Key_A, Ctrl);
    EXPECT_EQ(Widok(), u"[DE 2] Cedr* Sosna* =600 [PL 3] >Lipa* Żuraw* Łąka* =900");
}

TEST_F(ObslugaGrup, FormaSlyszyOInnymObiekcieWTymSamymWierszu) {
    QString zgloszony;
    Grid.OnRowChanged = [&](QWidget&, int, int) { zgloszony = Biezacy(); };
    Grid.ZwinWszystkie();
    Grid.SetRow(2);
    Grid.SetCurListItem(&Przesylka(1));
    EXPECT_EQ(Widok(), u"[DE 0] >Cedr Sosna =600 [PL 0]");
    EXPECT_EQ(zgloszony, u"Cedr");
    Lista->UsunObiekt(1);
    QApplication::processEvents();
    EXPECT_EQ(zgloszony, u"Sosna");
}

TEST_F(ObslugaGrup, KierunekGrupNieZostajePoNichJakoZnakSortowania) {
    const auto przejmijSortowanie = [&] {
        Kolumna(kolKraj).SetSortType(stDescending);
        KliknijKomorke(kolOdbiorca, 0);
        ASSERT_EQ(Kolumna(kolKraj).SortType(), stDescending);
    };
    przejmijSortowanie();
    Grid.PrzywrocDefKolumny();
    EXPECT_TRUE(Widok().contains(u"=600 [PL 0]"));
    przejmijSortowanie();
    Kolumna(kolKraj).SetGrouping(false);
    EXPECT_EQ(Kolumna(kolKraj).SortType(), stNotSorted);
}

TEST_F(ObslugaGrup, MenuStopkiKopiujeSumeKtoraKliknieto) {
    const auto kopiuj = [&](int ktoraOdDolu) {
        QApplication::processEvents();
        QWidget& panel = *Grid.PnlLiczbaRek();
        const int y = panel.height() - ktoraOdDolu * Grid.WysokoscWierszaSum() - 5;
        Kliknij(panel, {Srodek(kolKwota, 0).x(), y}, Qt::RightButton);
        auto* menu = qobject_cast<QMenu*>(QApplication::activePopupWidget());
        if (!menu) return u"no menu"_s;
        menu->setActiveAction(ZnajdzPozycjeMenuPoNazwie(*menu, u"PodsumKopiuj"_s));
        Klawisz(Qt::Key_Return);
        return DajSchowek().GetAsWideText();
    };
    KliknijKomorke(kolOdbiorca, 2, Ctrl);
    EXPECT_EQ(kopiuj(0), u"1500");
    EXPECT_EQ(kopiuj(1), u"200");
    Grid.SetFooter(false);
    DajSchowek().SetAsWideText({});
    EXPECT_EQ(kopiuj(0), u"200");
}
