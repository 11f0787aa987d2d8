// A form with every control, used as a whole.
#include "gui/controls/companions.h"
#include "gui/controls/plain.h"
#include "gui/controls/rich_edit.h"
#include "gui/controls/zoom_panel.h"
#include "gui/forms/page_control.h"
#include "gui/kit/layout.h"
#include "gui/kit/view_mode.h"
#include "testing/gui/edit_test.h"
#include "testing/gui/failing_handlers.h"
#include "testing/station.h"
#include <QRegularExpression>
#include <random>

namespace {

struct TPelnaForma : TQVForm {
    TQVExtEdit *Kwota = Nowa<TQVExtEdit>(u"edKwota"_s), *Data = Nowa<TQVExtEdit>(u"edData"_s);
    TQVExtEdit *Ilosc = Nowa<TQVExtEdit>(u"edIlosc"_s), *Kod = Nowa<TQVExtEdit>(u"edKod"_s);
    TQVExtComboBox* Kraj = Nowa<TQVExtComboBox>(u"cmbKraj"_s);
    TQVComboBox* Rodzaj = Nowa<TQVComboBox>(u"cmbRodzaj"_s);
    TQVCheckBox* Pilne = Nowa<TQVCheckBox>(u"chbPilne"_s, u"Pilne"_s);
    TQVMemo* Uwagi = Nowa<TQVMemo>(u"memUwagi"_s);
    TQVRichEdit* Opis = Nowa<TQVRichEdit>(u"redOpis"_s);
    TQVMaskEdit* Numer = Nowa<TQVMaskEdit>(u"edNumer"_s);
    TQVComboBox* Cel = Nowa<TQVComboBox>(u"cmbCel"_s);
    TQVRadioButton* Wywoz = Nowa<TQVRadioButton>(u"rbWywoz"_s, u"wywóz"_s);
    const QList<QWidget*> Zwiazane{Kwota, Data, Ilosc, Kod, Kraj, Rodzaj, Pilne, Uwagi, Opis, Numer, Cel, Wywoz};
    const TPolskiUzytkownik Uzytkownik;
    const TProbnyKalendarz Kalendarz;

    TPelnaForma() : TQVForm(u"frmPelna"_s, u"Edycja"_s) {
        auto* lista = Nowa<TQVListBox>(u"lbLista"_s);
        auto* grupa = Nowa<TQVRadioGroup>(u"rgrKraj"_s);
        auto* zaznaczane = Nowa<TQVCheckListBox>(u"clbKraje"_s);
        auto* strony = Nowa<TQVPageControl>(u"pcStrony"_s);
        strony->addTab(zaznaczane, u"Kraje"_s);
        strony->addTab(Nowa<TQVBitBtn>(u"butDalej"_s, u"Dalej"_s), u"Inne"_s);
        setLayout(Kolumna({Kwota, Data, Ilosc, Kod, Kraj, Rodzaj, Pilne, Wiersz({Uwagi, Opis, lista}), Numer,
            Wiersz({Cel, Wywoz, grupa, strony}),
            Wiersz(
                {Nowa<TQVEdit>(u"edWolna"_s), Nowa<TQVZoomPanel>(u"panSkala"_s), Nowa<TQVPanel>(u"pan"_s, u"x"_s)})}));
        Kwota->KontrolkaEdycji().UstawCechy(TCechyProbne{{tcpNazwa, u"Kwota"_s}, {tcpTypDanych, int(tdFloat)}});
        Data->KontrolkaEdycji().UstawCechy(TCechyProbne{{tcpTypDanych, int(tdData)}});
        Ilosc->OpcjeWalidacji().UstawOpcjeWgKlasyPola(u"TPoleSmallint");
        Ilosc->UstawOpcje(opPrzyciskWyboru | opKomentarz);
        Kod->KontrolkaEdycji().UstawCechy(
            TCechyProbne{{tcpTypDanych, int(tdSlownik)}, {tcpRozmiar, 1}, {tcpTylkoDuze, true}});
        Kod->UstawKreslZera(true);
        const QStringList kraje{u"Anglia"_s, u"Belgia"_s, u"Czechy"_s};
        lista->addItems(kraje);
        grupa->UstawItems(kraje);
        zaznaczane->Dodaj(kraje[0]);
        Cel->UstawStyle(csSimple);
        Cel->addItems(kraje);
        Kraj->addItems(kraje);
        Kraj->UstawShowOnlyFound(sofActive | sofBlockIfNotFound);
        Kraj->UstawOpcje(opPrzyciskAkcji | opOpis);
        Kraj->UstawWymagalnosc(wWymagane);
        Rodzaj->addItems(kraje);
        Rodzaj->UstawStyle(csOwnerDrawFixed);
        for (qsizetype nr = 1; nr < Zwiazane.size(); ++nr) {
            for (const int kierunek : {sasDol, sasNastepny})
                JakoKontrolka(Zwiazane[nr - 1])->UstawSasiada(kierunek, Zwiazane[nr]);
        }
    }

    void Wczytaj(const QStringList& wartosci) {
        for (qsizetype nr = 0; nr < wartosci.size(); ++nr)
            DajKontrolkeEdycji(*Zwiazane[nr])->UstawWartosc(wartosci[nr]);
    }

    QStringList Wartosci() const {
        QStringList wartosci;
        for (QWidget* w : Zwiazane)
            wartosci += DajKontrolkeEdycji(*w)->DajWartosc().JakoTekst();
        return wartosci;
    }

    // What the user sees of each value.
    QStringList Widoczne() const {
        QStringList widoczne;
        for (QWidget* w : Zwiazane) {
            const auto* edycja = qobject_cast<QLineEdit*>(w);
            const auto* przycisk = qobject_cast<QAbstractButton*>(w);
            const auto* lista = qobject_cast<TQVComboBox*>(w);
            widoczne += edycja                    ? edycja->displayText()
                : przycisk                        ? QString::number(przycisk->isChecked())
                : lista && lista->ItemIndex() < 0 ? QString()  // a text that is no item is no value
                                                  : DajTekstKontrolki(*w);
        }
        return widoczne;
    }

    void Szturchaj(int ile, unsigned ziarno = 14, const std::function<void()>& poKroku = {}) {
        static constexpr Qt::Key klawisze[] = {Qt::Key_Up, Qt::Key_Down, Qt::Key_Left, Qt::Key_Right, Qt::Key_Return,
            Qt::Key_Tab, Qt::Key_Home, Qt::Key_End, Qt::Key_Insert, Qt::Key_Delete, Qt::Key_Backspace, Qt::Key_Space,
            Qt::Key_F4, Qt::Key_A, Qt::Key_C, Qt::Key_D, Qt::Key_V, Qt::Key_X, Qt::Key_Z, Qt::Key_0, Qt::Key_7,
            Qt::Key_Minus, Qt::Key_Comma};
        const Qt::KeyboardModifiers mody[] = {{}, {}, {}, Qt::ControlModifier, Qt::ShiftModifier, Qt::AltModifier,
            Qt::ControlModifier | Qt::ShiftModifier};
        std::mt19937 los(ziarno);
        const QList<QWidget*> cele = findChildren<QWidget*>(Qt::FindDirectChildrenOnly);
        QApplication::clipboard()->setText(u"12"_s);
        for (int krok = 0; krok < ile && !testing::Test::HasFailure(); ++krok) {
            if (krok > 0 && poKroku) poKroku();
            const Qt::KeyboardModifiers mod = mody[los() % std::size(mody)];
            if (los() % 6) {
                Klawisz(klawisze[los() % std::size(klawisze)], mod);
                continue;
            }
            while (QWidget* lista = QApplication::activePopupWidget())
                lista->close();
            QWidget& cel = *cele[qsizetype(los() % cele.size())];
            if (cel.isWindow() || cel.size().isEmpty()) continue;
            const QPoint punkt{int(los() % cel.width()), int(los() % cel.height())};
            los() % 5 ? Kliknij(cel, punkt, Qt::LeftButton, mod) : Kolko(cel, 1);
        }
    }
};

QStringList Przyklad() {
    return {u"1234,5"_s, u"2024-02-29"_s, u"-12345"_s, u"A"_s, u"2"_s, u"1"_s, TVariant(true).JakoTekst(),
        u"raz\r\ndwa"_s, u"trzy\r\ncztery"_s, u"ab 1"_s, u"1"_s, TVariant(true).JakoTekst()};
}

}  // namespace

TEST(PelnaForma, WypelnionaZKlawiatury) {
    TPelnaForma f;
    f.layout()->addWidget(Zamykajacy(u"butOk"_s, u"OK"_s, mrOk));
    WOknieModalnym([](QWidget&) {
        for (const QStringView tekst : {u"1234.5", u"20240229", u"-12345", u"ba", u"cz", u"", u"b", u" ", u"raz"}) {
            Pisz(tekst);
            Klawisz(Qt::Key_Return);
        }
        Pisz(u"dwa");
        Klawisz(Qt::Key_Down);
        Pisz(u"trzy");
        Klawisz(Qt::Key_Return);
        Pisz(u"cztery");
        Klawisz(Qt::Key_Tab);
        Klawisz(Qt::Key_Tab);
        Pisz(u"ab 1");
        for (const Qt::Key klawisz : {Qt::Key_Return, Qt::Key_Down, Qt::Key_Down, Qt::Key_Return, Qt::Key_Space})
            Klawisz(klawisz);
        Klawisz(Qt::Key_Return, Qt::ShiftModifier);
    });
    EXPECT_EQ(f.ShowModal(), mrOk);
    EXPECT_EQ(f.Wartosci(), Przyklad());
}

TEST(PelnaForma, PrzejscieNiczegoNieZmienia) {
    TPelnaForma f;
    f.layout()->addWidget(Zamykajacy(u"butAnuluj"_s, u"Anuluj"_s, mrCancel));
    f.Wczytaj(Przyklad());
    WOknieModalnym([](QWidget&) {
        for (int razy = 0; razy < 40; ++razy)
            Klawisz(Qt::Key_Tab);
        Klawisz(Qt::Key_Escape);
    });
    EXPECT_EQ(f.ShowModal(), mrCancel);
    EXPECT_EQ(f.Wartosci(), Przyklad());
}

TEST(PelnaForma, PodgladCzytaSieZKlawiatury) {
    TPelnaForma f;
    f.layout()->addWidget(Zamykajacy(u"butOk"_s, u"OK"_s, mrOk));
    f.layout()->addWidget(Zamykajacy(u"butAnuluj"_s, u"Anuluj"_s, mrCancel));
    f.Wczytaj(Przyklad());
    UstawPodgladFormy(f);
    QList<QWidget*> droga;
    WOknieModalnym([&](QWidget&) {
        for (int razy = 0; razy < 5; ++razy) {
            droga += f.focusWidget();
            Pisz(u"1");
            Klawisz(Qt::Key_Return);
        }
        Klawisz(Qt::Key_Return, Qt::ShiftModifier);  // there is no OK to press
        Klawisz(Qt::Key_Escape);
    });
    EXPECT_EQ(f.ShowModal(), mrCancel);
    EXPECT_EQ(droga, (QList<QWidget*>{f.Kwota, f.Data, f.Ilosc, f.Kod, f.Uwagi}));  // past the disabled ones
    EXPECT_EQ(f.Wartosci(), Przyklad());
}

TEST(PelnaForma, ZadenGestNieZmieniaCzytanego) {
    for (const bool podglad : {true, false}) {
        TPelnaForma f;
        f.Wczytaj(Przyklad());
        f.Opis->insertPlainText(u"do cofnięcia"_s);
        const QStringList przed = f.Wartosci();
        if (podglad) UstawPodgladFormy(f);
        for (QWidget* w : podglad ? QList<QWidget*>() : f.Zwiazane)
            JestEdycja(*w) ? UstawTylkoDoOdczytu(*w, true) : w->setEnabled(false);
        PokazAktywne(f);
        f.Szturchaj(2500);
        EXPECT_EQ(f.Wartosci(), przed);
    }
}

TEST(PelnaForma, LosoweKlawiszeIKlikniecia) {
    TPelnaForma f;
    f.Wczytaj(Przyklad());
    PokazAktywne(f);
    f.Szturchaj(5000);
    EXPECT_TRUE(f.isVisible());
    EXPECT_NE(f.Wartosci(), Przyklad());
}

// A value changes only together with what is seen of it, in one place at a time, and what is given back shows the same
// when it is loaded again.
TEST(PelnaForma, WartoscZmieniaSieTylkoNaOczach) {
    TPelnaForma f, wczytana;
    f.Wczytaj(Przyklad());
    PokazAktywne(f);
    QStringList wartosci = f.Wartosci(), widoczne = f.Widoczne();
    int krok = 0;
    f.Szturchaj(2500, 3, [&] {
        const QStringList noweWartosci = f.Wartosci(), noweWidoczne = f.Widoczne();
        int zmian = 0;
        for (qsizetype nr = 0; nr < f.Zwiazane.size(); ++nr) {
            const auto opis = [&] {
                return testing::Message() << krok << ' ' << f.Zwiazane[nr]->objectName() << ": " << widoczne[nr] << '='
                                          << wartosci[nr] << " -> " << noweWidoczne[nr] << '=' << noweWartosci[nr];
            };
            if (noweWidoczne[nr] == widoczne[nr]) {
                EXPECT_EQ(noweWartosci[nr], wartosci[nr]) << opis();
            }
            zmian += noweWartosci[nr] != wartosci[nr];
        }
        EXPECT_LE(zmian, 1) << krok << wartosci.join(u'|').toStdString() << " -> "
                            << noweWartosci.join(u'|').toStdString();
        if (++krok % 20 == 0) {
            for (qsizetype nr = 0; nr < f.Zwiazane.size(); ++nr)
                DajKontrolkeEdycji(*wczytana.Zwiazane[nr])
                    ->UstawWartosc(DajKontrolkeEdycji(*f.Zwiazane[nr])->DajWartosc());
            EXPECT_EQ(wczytana.Wartosci(), noweWartosci);
            const QRegularExpression nieistotne(u"\\s+$"_s);  // some values are kept without the blanks at their end
            EXPECT_EQ(wczytana.Widoczne().replaceInStrings(nieistotne, {}).join(u'|').toLower(),
                QStringList(noweWidoczne).replaceInStrings(nieistotne, {}).join(u'|').toLower());
        }
        wartosci = noweWartosci;
        widoczne = noweWidoczne;
    });
}

class BledyObslugi : public TStanowisko {};

// An error that reached Qt's loop would end the host.
TEST_F(BledyObslugi, KazdyGestKonczySieKomunikatem) {
    for (const bool sygnaly : {true, false}) {
        SCOPED_TRACE(sygnaly);
        TZawodzace zawodzace;
        TPelnaForma f;
        f.Wczytaj(Przyklad());
        PokazAktywne(f);
        for (QWidget* w : QList<QWidget*>{&f} + f.findChildren<QWidget*>()) {
            if (sygnaly) {
                zawodzace.PrzypnijSygnaly(*w);
            } else if (auto* k = JakoKontrolka(w)) {
                zawodzace.Przypnij(k->OnKeyDown);
                zawodzace.Przypnij(k->OnKeyPress);
                zawodzace.Przypnij(k->OnEnter);
                zawodzace.Przypnij(k->OnExit);
            }
            if (auto* sprawdzana = dynamic_cast<TKontrolkaSprawdzana*>(w); sprawdzana && !sygnaly)
                zawodzace.Przypnij(sprawdzana->GdySprawdzPoprawnosc);
        }
        if (!sygnaly) {
            zawodzace.Przypnij(f.Rodzaj->OnDropDown);
            zawodzace.Przypnij(f.Rodzaj->OnDrawItem);
        }
        Komunikaty.clear();
        EXPECT_NO_THROW(f.Szturchaj(3000));
        EXPECT_GT(zawodzace.Bledy, 300);
        EXPECT_GT(Komunikaty.count(u"usterka"_s), zawodzace.Bledy / 2);
        EXPECT_TRUE(f.isVisible());
        zawodzace.Czynne = false;
    }
}

TEST(PelnaForma, KoniecWDowolnejKolejnosci) {
    for (unsigned ziarno = 0; ziarno < 10; ++ziarno) {
        TPelnaForma f;
        f.Wczytaj(Przyklad());
        PokazAktywne(f);
        std::vector<QPointer<QObject>> ofiary;
        for (QWidget* w : f.findChildren<QWidget*>(Qt::FindDirectChildrenOnly))
            ofiary.emplace_back(w);
        for (QWidget* w : f.Zwiazane) {
            ofiary.emplace_back(new TSwiadekZmian(*w));
            ofiary.back()->setParent(&f);
        }
        std::ranges::shuffle(ofiary, std::mt19937(ziarno));
        ofiary.resize(ofiary.size() - 2 * std::size_t(ziarno));  // the rest ends with the form
        for (const QPointer<QObject>& ofiara : ofiary) {
            AktywujKontrolke(qobject_cast<QWidget*>(ofiara));
            Pisz(u"c");
            delete ofiara.data();
            for (const Qt::Key klawisz : {Qt::Key_1, Qt::Key_Insert, Qt::Key_Down, Qt::Key_Right, Qt::Key_Up})
                Klawisz(klawisz);
        }
    }
}
