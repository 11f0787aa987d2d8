#include "base/core/date_text.h"
#include "base/core/number_text.h"
#include "gui/controls/date_entry.h"
#include "gui/controls/edit.h"
#include "gui/forms/pickers/calculator_window.h"
#include "gui/forms/pickers/calendar_window.h"
#include "gui/kit/dialogs.h"
#include "gui/kit/layout.h"
#include "testing/gui/fake_clock.h"
#include "testing/gui/gui_test.h"
#include <QClipboard>
#include <QListWidget>

namespace {

struct Wybor : testing::Test {
    Wybor() {
        InicjujOkna();
        ObslugaKomunikatu() = [this](const QString& tekst, TMsgDlgType, TMsgDlgButtons, int) {
            return Komunikaty += tekst, 1;
        };
    }
    ~Wybor() override { ZakonczOkna(); }
    static void Nacisnij(const QWidget& okno, const QString& nazwa) { Kliknij(*Komponent(okno, nazwa)); }
    static QString Liczba(QString tekst) { return tekst.replace(u',', UstawieniaUzytkownika().DecimalSeparator); }
    static void PoliczDla(QWidget& okno, QStringView klawisze) {
        PokazAktywne(okno);
        PokazKalkulator();
        PokazAktywne(*DajKalkulator());
        Pisz(klawisze);
        Nacisnij(*DajKalkulator(), u"butDoPola"_s);
        ZamknijKalkulator();
    }
    QStringList Komunikaty;
    TSztucznyZegar Zegar;
};

TEST_F(Wybor, KalendarzPilnujeGranic) {
    TDateTime data = EncodeDate(2024, 3, 31);
    WOknieModalnym([&](QWidget& okno) {
        Klawisz(Qt::Key_Return);
        Klawisz(Qt::Key_Left, Qt::AltModifier);
        EXPECT_EQ(okno.windowTitle(), u"Wybrana data: 2024-02-29"_s);
        Nacisnij(okno, u"sbtPoprzedni"_s);
        Klawisz(Qt::Key_Up);
        EXPECT_EQ(okno.windowTitle(), u"Wybrana data: 2024-01-22"_s);
        auto& dni = *okno.findChild<TCalendar*>();
        KliknijDwaRazy(dni, dni.PoleDnia(10).center());
    });
    EXPECT_TRUE(WybierzDateZKalendarza(
        data, {}, EncodeDate(2024, 1, 10).OGodzinie(EncodeTime(12, 0, 0)), EncodeDate(2024, 1, 20)));
    EXPECT_EQ(data, EncodeDate(2024, 1, 10));
    EXPECT_EQ(Komunikaty, QStringList{u"Uwaga!\rData nie może być późniejsza niż 2024-01-20"_s});

    WOknieModalnym([](QWidget&) {
        Klawisz(Qt::Key_Down);
        Klawisz(Qt::Key_Escape);
    });
    EXPECT_FALSE(WybierzDateZKalendarza(data));
    EXPECT_EQ(data, EncodeDate(2024, 1, 10));
}

TEST_F(Wybor, KalendarzMaSchowekIMenuMiesiecy) {
    TDateTime termin = EncodeDate(2020, 5, 5);
    WOknieModalnym([](QWidget& okno) {
        for (const QString& tekst : {DateToStr(EncodeDate(2024, 3, 31), UstawieniaUzytkownika()), u"jutro"_s}) {
            QApplication::clipboard()->setText(tekst);
            Klawisz(Qt::Key_V, Qt::ControlModifier);
        }
        Nacisnij(okno, u"labMiesiac"_s);
        QMenu& menu = *okno.findChild<QMenu*>(u"pmMiesiace"_s);
        Kliknij(menu, menu.actionGeometry(menu.actions().at(1)).center());
        Klawisz(Qt::Key_C, Qt::ControlModifier);
        Klawisz(Qt::Key_Return);
    });
    EXPECT_TRUE(WybierzDateZKalendarza(termin));
    EXPECT_EQ(termin, EncodeDate(2024, 2, 29));
    EXPECT_EQ(QApplication::clipboard()->text(), DateToStr(termin, UstawieniaUzytkownika()));
}

TEST_F(Wybor, GodzinaWymagaObuCzesci) {
    TDateTime czas = EncodeTime(12, 43, 10);
    bool maWartosc = true;
    WOknieModalnym([&](QWidget& okno) {
        EXPECT_EQ(DajTekstKontrolki(*Komponent(okno, u"labGodzina"_s)), u"12:43 "_s);
        for (const QString& nazwa : {u"sbtGodz12"_s, u"butOk"_s, u"sbtGodz07"_s, u"sbtMin59"_s, u"butOk"_s})
            Nacisnij(okno, nazwa);
    });
    EXPECT_TRUE(EdytujGodzMin(czas, maWartosc));
    EXPECT_EQ(czas, EncodeTime(7, 59, 0));
    EXPECT_EQ(Komunikaty, QStringList{u"Wybierz godzinę."_s});

    WOknieModalnym([](QWidget& okno) {
        Nacisnij(okno, u"chbWyborMinutyZamyka"_s);
        Nacisnij(okno, u"butZeruj"_s);
    });
    EXPECT_TRUE(EdytujGodzMin(czas, maWartosc));
    EXPECT_FALSE(maWartosc);
}

TEST_F(Wybor, KalkulatorPiszeTasme) {
    const std::pair<QString, QString> przypadki[] = {
        {u"12+30=*2="_s, u"12,00|+ 30,00|= 42,00|-|42,00|* 2,00|= 84,00"_s},
        {u"12+3*"_s, u"12,00|+ 3,00|= 15,00"_s},
        {u"12/0="_s, u"12,00|= 12,00"_s},
        {u".1.5.x-1234="_s, u"1,50|- 1 234,00|= -1 232,50"_s},
        {u"5+=7+"_s, u"5,00|= 5,00"_s},
        {u"5+c"_s, {}},
    };
    for (const auto& [klawisze, tasma] : przypadki) {
        PokazKalkulator();
        QWidget& okno = *DajKalkulator();
        PokazAktywne(okno);
        Nacisnij(okno, u"lbxWyniki"_s);
        Pisz(klawisze);
        QStringList linie;
        for (const QListWidgetItem* linia : okno.findChild<QListWidget*>()->findItems({}, Qt::MatchContains)) {
            const bool kreska = linia->text().startsWith(u"--");
            linie += kreska ? u"-"_s : linia->text().simplified();
            EXPECT_TRUE(kreska || linia->text().indexOf(Liczba(u","_s)) == 22);
        }
        EXPECT_EQ(linie.join(u'|'), Liczba(tasma));
        ZamknijKalkulator();
    }
}

TEST_F(Wybor, KalkulatorLiczyWklejonaKwoteJakPokazana) {
    const std::pair<QString, QString> przypadki[] = {{u"12.50"_s, u"12,50"_s}, {u" 1 234,5\r\n"_s, u"1 234,50"_s},
        {u"-5"_s, {}}, {u"12e3"_s, {}}, {u"12 szt."_s, {}}, {u"1234567890,12"_s, {}}};
    for (const auto& [wklejona, policzona] : przypadki) {
        PokazKalkulator();
        PokazAktywne(*DajKalkulator());
        QApplication::clipboard()->setText(wklejona);
        Klawisz(Qt::Key_V, Qt::ControlModifier);
        Pisz(u"+");
        const QListWidgetItem* linia = DajKalkulator()->findChild<QListWidget*>()->item(0);
        EXPECT_EQ(linia ? linia->text().simplified() : QString(), Liczba(policzona)) << wklejona.toStdString();
        ZamknijKalkulator();
    }
}

TEST_F(Wybor, KalkulatorWstawiaWynikDoOknaModalnego) {
    PokazKalkulator();
    TQVForm okno(u"frmKwota"_s, {});
    auto* edKwota = Nowa<TQVEdit>(u"edKwota"_s, u"999"_s);
    okno.setLayout(Kolumna({edKwota}));
    WOknieModalnym([&](QWidget&) {
        edKwota->deselect();
        Zegar.Przesun(750);
        PokazAktywne(*DajKalkulator());
        Pisz(u"6*7");
        Klawisz(Qt::Key_Return);
        Nacisnij(*DajKalkulator(), u"butDoPolaIZamknij"_s);
        okno.accept();
    });
    okno.ShowModal();
    EXPECT_EQ(edKwota->text(), Liczba(u"42,00"_s));
    EXPECT_FALSE(CzyKalkulatorWidoczny());
    QApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
}

TEST_F(Wybor, KalkulatorNieZakrywaOknaModalnego) {
    PokazKalkulator();
    TQVForm okno(u"frmPytanie"_s, {});
    okno.resize(100, 100);
    WOknieModalnym([&](QWidget&) {
        EXPECT_TRUE(DajKalkulator()->geometry().contains(okno.geometry()));
        Zegar.Przesun(750);
        EXPECT_FALSE(DajKalkulator()->geometry().intersects(okno.geometry()));
        okno.accept();
    });
    okno.ShowModal();
}

TEST_F(Wybor, KalkulatorNieUcinaWyniku) {
    const std::pair<QStringView, QString> przypadki[] = {
        {u"1+1=", u"2,00"_s}, {u"600*2=", u"1200"_s}, {u"25/2=", u"12,5"_s}, {u"6000*2=", u"9"_s}, {u"49/4=", u"9"_s}};
    for (const auto& [klawisze, wynik] : przypadki) {
        TQVForm okno(u"frmKwota"_s, {});
        auto* edKwota = Nowa<TQVEdit>(u"edKwota"_s, u"9"_s);
        edKwota->UstawMaxLength(4);
        okno.setLayout(Kolumna({edKwota}));
        PoliczDla(okno, klawisze);
        EXPECT_EQ(edKwota->text(), Liczba(wynik));
    }
}

TEST_F(Wybor, KalkulatorPiszeTylkoWGridzieDoEdycji) {
    struct TGrid : TKontrolka<QListWidget>, IGridDoEdycji {
        bool PozwalaNaEdycje() const override { return Edytowany; }
        void SetEditText(const QString& tekst) override { Wywolania += tekst; }
        void SelectCell() override { Wywolania += u"SelectCell"_s; }
        bool Edytowany = false;
        QStringList Wywolania;
    };
    for (const bool edytowany : {false, true}) {
        TQVForm okno(u"frmGrid"_s, {});
        auto* grid = new TGrid;
        grid->Edytowany = edytowany;
        okno.setLayout(Kolumna({grid}));
        PoliczDla(okno, u"6*7=");
        EXPECT_EQ(grid->Wywolania.join(u'|'), edytowany ? Liczba(u"42,00|SelectCell"_s) : QString());
    }
}

}  // namespace
