/*
 * Tests the chooser at two levels. WyborElementow drives the frame alone with keys, mouse and
 * typing, and compares both lists as one text from Stan, chosen before the slash and available
 * after it. WyborKolumn opens the whole window, mostly over a grid with six columns, presses
 * buttons by name inside the modal loop and checks what the grid made of the choice.
 */
#include "gui/grid/column_chooser.h"
#include "gui/grid/element_choice.h"
#include "gui/kit/dialogs.h"
#include "testing/grid/grouped_grid_test.h"
#include <QScopedValueRollback>

class WyborElementow : public TStanowisko {
protected:
    WyborElementow() {
        TStringList wybrane, dostepne;
        wybrane.SetCommaText(u"Numer,Data,Kwota"_s);
        dostepne.SetCommaText(u"Masa,Łącznie,Kraj,Uwagi"_s);
        Ramka.RozpakujDane(wybrane, dostepne);
        // Hence the available side reads Kraj, Łącznie, Masa, Uwagi in the expectations, not in
        // the order given above.
        Ramka.SetDostepneSorted(true);
        Ramka.OnZmiana = [this](QWidget&) { ++Zmiany; };
        PokazAktywne(Ramka);
    }
    QString Stan() {
        TStringList wybrane, dostepne;
        Ramka.SpakujDane(wybrane, dostepne);
        return wybrane.CommaText() + u" / "_s + dostepne.CommaText();
    }
    QWidget& Przycisk(const QString& nazwa) { return *Ramka.findChild<QWidget*>(nazwa); }
    // Gives a point just inside row `nr`, in the frame's coordinates. A number past the last row
    // points at the empty space below, which the drags use to drop at the end.
    QPoint Pozycja(const TfraListaElem* lista, int nr) {
        const QListWidget& pole = *lista->lbxLista;
        return pole.viewport()->mapTo(&Ramka, QPoint(20, nr * pole.sizeHintForRow(0) + 4));
    }

    // Declared before the frame, so it exists when the frame is built and outlives it.
    TSztucznyZegar Zegar;
    int Zmiany = 0;
    TRamkaWybierzElem Ramka{u"fraWybElem"_s};
};

TEST_F(WyborElementow, KlawiszeIPrzyciskiPrzenosza) {
    EXPECT_EQ(Ramka.fraWybrane->lbxLista->width(), Ramka.fraDostepne->lbxLista->width());
    Ramka.fraWybrane->lbxLista->setFocus();
    // Numer is already first, so this key changes nothing; the next one moves it below Data.
    Klawisz(Qt::Key_Up, Qt::AltModifier);
    Klawisz(Qt::Key_Down, Qt::AltModifier);
    EXPECT_EQ(Stan(), u"Data,Numer,Kwota / Kraj,Łącznie,Masa,Uwagi");
    Klawisz(Qt::Key_Right, Qt::AltModifier);
    EXPECT_EQ(Stan(), u"Data,Kwota / Kraj,Łącznie,Masa,Numer,Uwagi");
    // The element that followed the one moved away becomes current, and the next button acts on
    // it.
    EXPECT_EQ(Ramka.DajAktywny(), u"Kwota");
    Kliknij(Przycisk(u"butNaPoczatek"_s));
    Kliknij(Przycisk(u"butWszystkoWLewo"_s));
    EXPECT_EQ(Stan(), u"Kwota,Data,Kraj,Łącznie,Masa,Numer,Uwagi / ");
    EXPECT_FALSE(Przycisk(u"butWLewo"_s).isEnabled());
    Ramka.SetReadOnly(true);
    Kliknij(Przycisk(u"butWPrawo"_s));
    // Down, Right and the two buttons make four. The Up without effect and the click in the
    // read-only state are not counted.
    EXPECT_EQ(Zmiany, 4);
}

TEST_F(WyborElementow, MyszPrzeciagaIKlika) {
    Przeciagnij(Ramka, Pozycja(Ramka.fraDostepne, 2), Pozycja(Ramka.fraWybrane, 1));
    EXPECT_EQ(Stan(), u"Numer,Masa,Data,Kwota / Kraj,Łącznie,Uwagi");
    // Row 8 does not exist, so Numer goes to the end. The next drag takes Data, then second, and
    // sorting puts it first on the other side whatever row it is dropped on.
    Przeciagnij(Ramka, Pozycja(Ramka.fraWybrane, 0), Pozycja(Ramka.fraWybrane, 8));
    Przeciagnij(Ramka, Pozycja(Ramka.fraWybrane, 1), Pozycja(Ramka.fraDostepne, 2));
    Przeciagnij(Ramka, Pozycja(Ramka.fraDostepne, 0), Pozycja(Ramka.fraDostepne, 3));  // refused
    EXPECT_EQ(Stan(), u"Masa,Kwota,Numer / Data,Kraj,Łącznie,Uwagi");
    KliknijDwaRazy(Ramka, Pozycja(Ramka.fraDostepne, 3));
    Ramka.fraWybrane->cbxFiltruj->setChecked(true);
    // While the filter is on, the chosen list refuses reordering, by mouse as well as by button.
    Przeciagnij(Ramka, Pozycja(Ramka.fraWybrane, 0), Pozycja(Ramka.fraWybrane, 2));
    EXPECT_FALSE(Przycisk(u"butWDol"_s).isEnabled());
    Ramka.setEnabled(false);
    KliknijDwaRazy(Ramka, Pozycja(Ramka.fraDostepne, 1));
    EXPECT_EQ(Stan(), u"Masa,Kwota,Numer,Uwagi / Data,Kraj,Łącznie");
}

TEST_F(WyborElementow, FiltrNieZmieniaMiejscaUpuszczonego) {
    const auto filtruj = [](TfraListaElem& lista, const QString& fraza) {
        lista.edSzukaj->setText(fraza);
        lista.cbxFiltruj->setChecked(!fraza.isEmpty());
    };
    filtruj(*Ramka.fraWybrane, u"dat"_s);
    // The filter leaves only Data visible, so row 0 on screen is index 1 of the full list. Kraj
    // must land there, before Data, and not at the very start.
    Przeciagnij(Ramka, Pozycja(Ramka.fraDostepne, 0), Pozycja(Ramka.fraWybrane, 0));
    EXPECT_EQ(Stan(), u"Numer,Kraj,Data,Kwota / Łącznie,Masa,Uwagi");
    filtruj(*Ramka.fraWybrane, {});
    filtruj(*Ramka.fraDostepne, u"uwa"_s);
    Ramka.fraWybrane->Zaznacz(u"Numer"_s);
    // Numer does not match the filter of the list that receives it, yet it must arrive there.
    Ramka.PrzeniesBiezacy(*Ramka.fraWybrane, *Ramka.fraDostepne);
    EXPECT_EQ(Stan(), u"Kraj,Data,Kwota / Łącznie,Masa,Numer,Uwagi");
}

TEST_F(WyborElementow, PisanieSzukaIFiltruje) {
    TfraListaElem& lista = *Ramka.fraDostepne;
    lista.lbxLista->setFocus();
    Pisz(u"łą");
    EXPECT_EQ(Ramka.DajAktywny(), u"Łącznie");
    // After this pause a letter starts a new phrase; without it `w` would be added to `łą`.
    Zegar.Przesun(751);
    Pisz(u"w");
    EXPECT_EQ(lista.edSzukaj->text(), u"w");
    EXPECT_EQ(Ramka.DajAktywny(), u"Uwagi");
    lista.edSzukaj->setText(u"i"_s);
    lista.cbxFiltruj->setChecked(true);
    // Only Łącznie and Uwagi contain an `i`, so moving all takes just the elements that the filter
    // shows.
    Kliknij(Przycisk(u"butWszystkoWLewo"_s));
    EXPECT_EQ(Stan(), u"Numer,Data,Kwota,Łącznie,Uwagi / Kraj,Masa");
}

using WyborKolumn = TProbaGrup;

// Clicks the named buttons in the order given. Each name must exist in the window, as the found
// pointer is used unchecked.
static void Nacisnij(QWidget& okno, const QString& nazwy) {
    for (const QString& nazwa : nazwy.split(u','))
        Kliknij(*okno.findChild<QWidget*>(nazwa));
}

TEST_F(WyborKolumn, TabDochodziDoSzukaniaWObuListach) {
    TOknoWybierzKol okno({}, false, false);
    PokazAktywne(okno);
    EXPECT_TRUE(okno.fraWybElem->fraWybrane->lbxLista->hasFocus());
    // The two lists use the same names for their parts. This round passes through the available
    // list, and the next one returns to the chosen list.
    EXPECT_EQ(DrogaTab(u"butAnuluj"_s), u"edSzukaj,cbxFiltruj,lbxLista,butOk,butAnuluj");
    EXPECT_EQ(DrogaTab(u"lbxLista"_s), u"edSzukaj,cbxFiltruj,lbxLista");
    EXPECT_TRUE(okno.fraWybElem->fraWybrane->lbxLista->hasFocus());
}

TEST_F(WyborKolumn, TabelaMusiMiecKolumne) {
    PokazSzesc();
    QString komunikat;
    const QScopedValueRollback<TObslugaKomunikatu> obsluga(ObslugaKomunikatu(),
        [&](const QString& tekst, TMsgDlgType, TMsgDlgButtons, int) { return komunikat = tekst, 1; });
    const QString przed = Grid.ColumnsConfig();
    // The refused OK leaves the window open, so the last click is needed to end the modal loop.
    WOknieModalnym([](QWidget& okno) { Nacisnij(okno, u"butWszystkoWPrawo,butOk,butAnuluj"_s); });
    EXPECT_FALSE(Grid.WybierzKolTabelki());
    EXPECT_EQ(komunikat, u"Musisz wybrać przynajmniej jedną kolumnę.");
    EXPECT_EQ(Grid.ColumnsConfig(), przed);

    int zmiany = 0;
    Grid.AfterGridColsChange = [&](QWidget&) { ++zmiany; };
    WOknieModalnym([](QWidget& okno) { Nacisnij(okno, u"butWPrawo,butWPrawo,butNaKoniec,butOk"_s); });
    EXPECT_TRUE(Grid.WybierzKolTabelki());
    // A negative width marks a hidden column: the two moved out stand after the visible ones and
    // keep their widths.
    EXPECT_EQ(Grid.ColumnsConfig(), u"Kwota=90|Data=80|Odprawiona=60|Kraj=50|*=-40|Odbiorca=-150");
    // Several clicks in the window reach the grid as one change.
    EXPECT_EQ(zmiany, 1);
    EXPECT_TRUE(BezSladow(Grid));
}

TEST_F(WyborKolumn, ZDwochOJednymTytuleChowaSieWskazana) {
    PokazSzesc();
    for (const int indeks : {kolData, kolOdprawiona})
        Kolumna(indeks).SetColName(u"Numer"_s);
    WOknieModalnym([](QWidget& okno) {
        // Both titles read the same, so only the column pointer behind the row can tell which one
        // to hide.
        static_cast<TOknoWybierzKol&>(okno).fraWybElem->fraWybrane->lbxLista->setCurrentRow(kolOdprawiona);
        Nacisnij(okno, u"butWPrawo,butOk"_s);
    });
    EXPECT_TRUE(Grid.WybierzKolTabelki());
    EXPECT_TRUE(Kolumna(kolData).Visible());
    EXPECT_FALSE(Kolumna(kolOdprawiona).Visible());
    WOknieModalnym([](QWidget& okno) { Nacisnij(okno, u"butWszystkoWLewo,butOk"_s); });
    EXPECT_TRUE(Grid.WybierzKolTabelki());
    EXPECT_FALSE(Grid.SaUkryteKolumny());
}

TEST_F(WyborKolumn, WybraneGrupujaISieChowaja) {
    PokazSzesc();
    Grid.SetGroupingConfig(u"-Data"_s);
    Grid.OnCanGroupByCol = [](QWidget&, int indeksKol) { return indeksKol != kolKwota; };
    Grid.BeforeColsChoosing = [](QWidget&, TStringList&, TStringList& dostepne, bool) {
        // Data is already chosen and Kwota is refused by the handler, so neither is offered.
        EXPECT_EQ(dostepne.Count(), 3);
        dostepne.AddObject(u"Żadna"_s, 7);  // no column at all
    };
    WOknieModalnym([](QWidget& okno) {
        Nacisnij(okno, u"butWPrawo"_s);
        // Typing the phrase makes Kraj current, and the next click moves it to the chosen side.
        static_cast<TOknoWybierzKol&>(okno).fraWybElem->fraDostepne->edSzukaj->setText(u"kraj"_s);
        Nacisnij(okno, u"butWLewo,butOk"_s);
    });
    EXPECT_TRUE(Grid.WybierzKolGrupowania());
    EXPECT_EQ(Widok(), u"[] [DE] [PL] a4 c5 e6");
    EXPECT_FALSE(Kolumna(kolKraj).Visible());
    EXPECT_FALSE(Kolumna(kolData).Grouping());
}
