#include "gui/controls/combo.h"
#include "gui/controls/standard.h"
#include "gui/kit/layout.h"
#include "gui/kit/owners.h"
#include "gui/views/drop_down_list.h"
#include "gui/views/parameter_window.h"
#include "gui/views/pick_window.h"
#include "testing/gui/gui_test.h"

// The chosen index, or -1.
static int Wybierz(
    const QString& pozycje, qint16 wybor, std::function<void(QWidget&)> akcja, const TOpcjeWyboru& opcje = {}) {
    WOknieModalnym(std::move(akcja));
    return WybierzZListy(u"Nagłówek"_s, u"Opis"_s, pozycje, wybor, opcje) ? wybor : -1;
}

static auto Klawisze(const QList<Qt::Key>& klawisze) {
    return [klawisze](QWidget&) {
        for (const Qt::Key klawisz : klawisze)
            Klawisz(klawisz);
    };
}

TEST(OknoWyboru, PrzyciskiAlboLista) {
    const std::tuple<int, int, bool> przypadki[] = {{20, 20, true}, {21, 20, false}, {200, 500, false}};
    for (const auto& [ile, prog, przyciski] : przypadki) {
        TOknoWyboru okno;
        okno.UstawOknoWyboru({}, {}, u"a\r"_s.repeated(ile), 1000, {.MaxPozycjiRadio = prog});
        EXPECT_EQ(Komponent(okno, u"rgLista"_s)->isHidden(), !przyciski) << ile;
        EXPECT_EQ(Komponent(okno, u"cmbLista"_s)->isHidden(), przyciski) << ile;
        EXPECT_EQ(okno.Wybor(), ile - 1);
    }
    EXPECT_EQ(WysokoscPozycjiWyboru(80 + 4 * 17 - 1, 3), std::nullopt);
    EXPECT_EQ(WysokoscPozycjiWyboru(80 + 4 * 17, 3), 17);
    EXPECT_EQ(WysokoscPozycjiWyboru(1000, 3), 24);
}

TEST(OknoWyboru, KlawiaturaIMysz) {
    const QString pozycje = u"&Tak\r&nie\rMoże &3"_s;
    EXPECT_EQ(Wybierz(pozycje, 0, Klawisze({Qt::Key_N})), 1);
    EXPECT_EQ(Wybierz(pozycje, 0, [](QWidget&) { Klawisz(Qt::Key_3, Qt::KeypadModifier); }), 2);
    EXPECT_EQ(Wybierz(pozycje, 1, Klawisze({Qt::Key_X, Qt::Key_Down, Qt::Key_Return})), 2);
    EXPECT_EQ(Wybierz(pozycje, 1, Klawisze({Qt::Key_Down, Qt::Key_Escape})), -1);
    const auto dwuklik = [](QWidget& okno) { KliknijDwaRazy(*okno.findChildren<QRadioButton*>()[2], {8, 8}); };
    EXPECT_EQ(Wybierz(pozycje, 0, dwuklik), 2);

    const auto zListy = [](QWidget&) {
        Klawisz(Qt::Key_Down, Qt::ShiftModifier);
        Klawisz(Qt::Key_Return);
    };
    EXPECT_EQ(Wybierz(pozycje, 1, zListy, {.MaxPozycjiRadio = 2}), 2);

    const auto wPodgladzie = [&](QWidget& okno) {
        dwuklik(okno);
        Klawisz(Qt::Key_N);
        EXPECT_EQ(okno.findChild<TQVRadioGroup*>()->ItemIndex(), 0);
        Kliknij(*Komponent(okno, u"butAnuluj"_s));
    };
    EXPECT_EQ(Wybierz(pozycje, 0, wPodgladzie, {.TylkoPodglad = true, .BezAnuluj = true}), -1);
}

TEST(OknoWyboru, PodwojonyZnakNieJestSkrotem) {
    const QString pozycje = u"Kawa && herbata\rSól && &pieprz"_s;
    EXPECT_EQ(Wybierz(pozycje, 0, Klawisze({Qt::Key_Ampersand, Qt::Key_Escape})), -1);
    EXPECT_EQ(Wybierz(pozycje, 0, Klawisze({Qt::Key_P})), 1);
    TOknoWyboru okno;
    okno.UstawOknoWyboru({}, {}, pozycje, 0, {.MaxPozycjiRadio = 1});
    EXPECT_EQ(okno.findChild<QComboBox*>()->currentText(), u"Kawa & herbata");
}

TEST(OknoWyboru, ZglaszaWyborOdPokazania) {
    QStringList zgloszone;
    const auto zglos = [&](const QStringList& pozycje, int nr, TOknoWyboru&) { zgloszone += pozycje[nr]; };
    Wybierz(u"a\rb\rc"_s, 1, Klawisze({Qt::Key_Down, Qt::Key_Return}), {.OnZmianaWyb = zglos});
    zgloszone.removeDuplicates();
    EXPECT_EQ(zgloszone.join(u','), u"b,c");
}

TEST(OknoParametru, WartoscZmieniaSieTylkoPoOK) {
    const auto pobierz = [](QString wartosc, const QStringList& lista, const QString& pisz, Qt::Key koniec) {
        WOknieModalnym([&](QWidget& okno) {
            EXPECT_EQ(okno.findChild<QLabel*>(u"labTekst"_s)->text(), u"Kraj:");
            Pisz(pisz);
            Klawisz(koniec);
        });
        const bool ok = PokazOknoPobraniaParametru(lista.isEmpty() ? u"Kraj"_s : u"Kraj:"_s, wartosc, lista);
        return (ok ? u'+' : u'-') + wartosc;
    };
    const QStringList kraje = {u"Czechy"_s, u"Niemcy"_s};
    EXPECT_EQ(pobierz(u"PL"_s, {}, u"Łotwa"_s, Qt::Key_Return), u"+Łotwa");
    EXPECT_EQ(pobierz(u"PL"_s, {}, u"x"_s, Qt::Key_Escape), u"-PL");
    EXPECT_EQ(pobierz(u"Niemcy"_s, kraje, {}, Qt::Key_Return), u"+Niemcy");
    EXPECT_EQ(pobierz(u"PL"_s, kraje, {}, Qt::Key_Return), u"+");
    EXPECT_EQ(pobierz({}, kraje, u"Ni"_s, Qt::Key_Return), u"+Niemcy");
    EXPECT_EQ(pobierz(u"PL"_s, {u"Czechy"_s}, {}, Qt::Key_Return), u"+Czechy");
    QString wartosc;
    EXPECT_EQ(TrescBledu([&] { PokazOknoPobraniaParametru({}, wartosc); }), u"pusty opis parametru");
}

TEST(ListaRozwijana, Rozmiar) {
    EXPECT_EQ(RozmiarListyRozwijanej(2, 13, 50, 120, 17), QSize(120, 54));
    EXPECT_EQ(RozmiarListyRozwijanej(20, 13, 200, 120, 17), QSize(220, 284));
    EXPECT_EQ(RozmiarListyRozwijanej(25, 13, 200, 120, 17), QSize(253, 284));
}

TEST(ListaRozwijana, FokusWracaDoKontrolki) {
    TQVForm okno(u"frmOkno"_s, {});
    auto* edycja = Nowa<TQVEdit>(u"edSzukaj"_s);
    okno.setLayout(Kolumna({edycja}));
    PokazAktywne(okno);
    int klikniec = 0;
    TfrmDropDownList* lista = nullptr;
    lista = TfrmDropDownList::CreateDropDownListForm(
        okno, *edycja, [&](QWidget&, const QMouseEvent&) { ++klikniec; },
        [&](QWidget&, int& klawisz, Qt::KeyboardModifiers) {
            if (klawisz == Qt::Key_Return) lista->hide();
        });
    lista->lbListBox->addItems({u"a"_s, u"b"_s});
    lista->ShowDropdown(u"A"_s);
    EXPECT_EQ(lista->geometry().topLeft(), edycja->mapToGlobal(QPoint(-2, edycja->height() + 2)));

    const auto wejdz = [&] {
        lista->WejdzDoListy();
        ASSERT_TRUE(QTest::qWaitFor([&] { return lista->lbListBox->hasFocus(); }));
    };
    wejdz();
    Kliknij(*lista->lbListBox->viewport(), lista->lbListBox->visualItemRect(lista->lbListBox->item(1)).center());
    EXPECT_EQ(klikniec, 1);
    Klawisz(Qt::Key_Up);
    EXPECT_EQ(lista->lbListBox->currentRow(), 0);
    Klawisz(Qt::Key_Up);
    EXPECT_TRUE(QTest::qWaitFor([&] { return edycja->hasFocus(); }));
    wejdz();
    Klawisz(Qt::Key_Return);
    EXPECT_TRUE(QTest::qWaitFor([&] { return edycja->hasFocus(); }));
    EXPECT_TRUE(okno.isVisible());
}
