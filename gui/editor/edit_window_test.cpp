#include "gui/editor/edit_form.h"
#include "gui/forms/caption_bar.h"
#include "gui/grid/list_grid.h"
#include "gui/kit/dialogs.h"
#include "gui/views/edit_window.h"
#include "testing/gui/edit_test.h"
#include "testing/gui/every_field.h"
#include <QScrollArea>
#include <QScrollBar>

namespace {

struct OknoEdycji : testing::Test {
    OknoEdycji() {
        Dane.Wypelnij();
        WlaczDomyslneOknoEdycji();
        ObslugaKomunikatu() = [this](const QString& tekst, TMsgDlgType, TMsgDlgButtons, int) {
            Komunikaty += tekst;
            return Odpowiedz;
        };
    }
    ~OknoEdycji() override {
        ObslugaKomunikatu() = {};
        WylaczDomyslneOknoEdycji();
    }

    void Otworz(TPole* obiekt, bool podglad = false) {
        Okno = std::make_unique<TOknoDefEdycjiObiektu>();
        Okno->Inicjuj(obiekt, podglad);
        PokazAktywne(*Okno);
    }
    QWidget& K(const QByteArray& nazwa) const { return *Okno->findChild<QWidget*>(QString::fromUtf8(nazwa)); }
    void Wpisz(const QByteArray& nazwa, QStringView tekst) const {
        K(nazwa).setFocus();
        QMetaObject::invokeMethod(&K(nazwa), "selectAll");
        Klawisz(Qt::Key_Delete);
        Pisz(tekst);
    }
    bool Zatwierdz() const {
        Klawisz(Qt::Key_Return, Qt::ShiftModifier);
        return !Okno->isVisible() && Okno->result() == mrOk;
    }
    QString Kody() {
        QStringList kody;
        for (const TTowar& towar : Dane.Towary())
            kody += towar.KodCN();
        return kody.join(u' ');
    }

    TKazdePole Dane;
    QStringList Komunikaty;
    int Odpowiedz = mrYes;
    std::unique_ptr<TOknoDefEdycjiObiektu> Okno;
};

}  // namespace

TEST_F(OknoEdycji, NietknieteOddajeTenSamObiekt) {
    TKazdePole pusty;
    for (TKazdePole* obiekt : {&Dane, &pusty}) {
        const auto przed = Klonuj(*obiekt);
        WOknieModalnym([](QWidget&) {
            for (int nr = 0; nr < 25; ++nr)
                Klawisz(Qt::Key_Tab);
            Klawisz(Qt::Key_Return, Qt::ShiftModifier);
        });
        EXPECT_TRUE(obiekt->EdytujDane());
        EXPECT_EQ(obiekt->JakoQVAnsiStringZChwilowymi(), przed->JakoQVAnsiStringZChwilowymi());
        EXPECT_EQ(obiekt->Masa(), przed->Masa());
        EXPECT_EQ(obiekt->Chwila().Dni, przed->Chwila().Dni);
        EXPECT_FALSE(obiekt->GetMaWartosc(TKazdePole::nrNieznane));
    }
}

TEST_F(OknoEdycji, PokazujeCaleWartosciIZapisujeWpisane) {
    const TTowar* towar = Dane.Towary()[0];
    Otworz(&Dane);
    for (const char* nazwa : {"Nazwa", "Mala", "Liczba", "Masa", "Chwila"})
        EXPECT_EQ(DajTekstKontrolki(K("ed"_qba + nazwa)), Dane.GetTekstowo(Dane.NrPolaONazwie(nazwa))) << nazwa;
    EXPECT_EQ(DajTekstKontrolki(K("edAdres")), Dane.Adres());
    EXPECT_EQ(DajTekstKontrolki(K("memOpis")), u"Ελλάδα\n<b>zwykły</b>"_s);
    for (const QString& nazwa : {u"edRefGlowny"_s, u"butWybrane"_s, u"edChwilowe"_s})
        EXPECT_FALSE(Komponent(*Okno, nazwa));

    Wpisz("edAdres", u"Ωmega Ã³");
    Wpisz("edBajt", u"1x7");
    Wpisz("edLiczba", u"");
    Wpisz("edMasa", u"-2.5");
    EXPECT_EQ(DajKolorTekstu(K("edMasa")), clRed);
    Wpisz("memUwagi", u"Góra");
    Klawisz(Qt::Key_Return);
    Pisz(u"Dół");
    Wpisz("memOpis", u"Щ");
    Kliknij(K("chbPilne"), {5, 8});
    const TProbnyKalendarz kalendarz;
    Wpisz("edChwila", u"");
    Klawisz(Qt::Key_Insert);
    EXPECT_EQ(Dane.Bajt(), 255);
    ASSERT_TRUE(Zatwierdz());

    EXPECT_EQ(Dane.Adres(), u"Ωmega Ã³"_s);
    EXPECT_EQ(Dane.Bajt(), 17);
    EXPECT_FALSE(Dane.GetMaWartosc(TKazdePole::nrLiczba));
    EXPECT_EQ(Dane.Masa(), -2.5);
    EXPECT_EQ(Dane.Uwagi().OpisTekstowy(), u"Góra, Dół"_s);
    EXPECT_EQ(Dane.Opis().OpisTekstowy(), u"Щ"_s);
    EXPECT_TRUE(Dane.GetMaWartosc(TKazdePole::nrPilne) && !Dane.Pilne());
    EXPECT_EQ(Dane.Chwila().Dni, 45418);
    EXPECT_EQ(Dane.Towary()[0], towar);
}

TEST_F(OknoEdycji, KalendarzZmieniaTylkoDate) {
    const TProbnyKalendarz kalendarz;
    for (const auto& [chwila, tekst] : {std::pair(45400.5, u"2024-05-06 12:00:00"_s), {45400.0, u"2024-05-06"_s}}) {
        Dane.SetChwila({chwila});
        Otworz(&Dane);
        K("edChwila").setFocus();
        Klawisz(Qt::Key_Insert);
        EXPECT_EQ(DajTekstKontrolki(K("edChwila")), tekst);
    }
}

TEST_F(OknoEdycji, NajdluzszaWartoscMiesciSieWPustymEdytorze) {
    TKazdePole pusty;
    Otworz(&pusty);
    Wpisz("edChwila", u"2024-05-06 12:30:15");
    Wpisz("edNazwa", u"Dwanaście li+");
    UstawTekstKontrolki(K("edMala"), u"-32768"_s);
    UstawTekstKontrolki(K("edLiczba"), u"-2147483648"_s);
    for (const char* nazwa : {"edChwila", "edNazwa", "edLiczba"}) {
        const int szerTekstu = K(nazwa).fontMetrics().horizontalAdvance(DajTekstKontrolki(K(nazwa)));
        EXPECT_LE(szerTekstu + SzerokoscPola(0), K(nazwa).width()) << nazwa;
    }
    ASSERT_TRUE(Zatwierdz());
    EXPECT_EQ(pusty.GetTekstowo(TKazdePole::nrChwila), u"2024-05-06 12:30:15"_s);
    EXPECT_EQ(pusty.Nazwa(), u"Dwanaście li"_s);
    EXPECT_EQ(pusty.Mala(), -32768);
    EXPECT_EQ(pusty.Liczba(), INT_MIN);
}

TEST_F(OknoEdycji, OdrzuconaWartoscIAnulujNiczegoNieZmieniaja) {
    const QByteArray przed = Dane.JakoQVAnsiStringZChwilowymi();
    const std::pair<const char*, QStringView> zle[] = {{"Bajt", u"300"}, {"Mala", u"40000"}, {"Slowo", u"-1"},
        {"Liczba", u"9999999999"}, {"Dodatnia", u"5000000000"}, {"Wielka", u"99999999999999999999"}, {"Kwota", u"abc"},
        {"Chwila", u"2024-13-45"}, {"Dzien", u"jutro"}};
    for (const auto& [pole, tekst] : zle) {
        SCOPED_TRACE(pole);
        Otworz(&Dane);
        Wpisz("edNazwa", u"Nowa");
        Wpisz("ed"_qba + pole, tekst);
        EXPECT_FALSE(Zatwierdz());
        EXPECT_EQ(std::exchange(Komunikaty, {}).join(u'|'),
            u"Pole %1 ma niewłaściwą wartość - popraw!"_s.arg(QString::fromUtf8(pole)));
        Klawisz(Qt::Key_Escape);
        EXPECT_FALSE(Okno->isVisible());
        ASSERT_EQ(Dane.JakoQVAnsiStringZChwilowymi(), przed);
    }
}

TEST_F(OknoEdycji, WklejonaLiczbaNieJestUcinana) {
    Otworz(&Dane);
    for (const char* nazwa : {"edBajt", "edMala", "edLiczba", "edMasa"}) {
        Wpisz(nazwa, u"7");
        WklejZeSchowka(u"12345678901234567890");
        EXPECT_EQ(DajTekstKontrolki(K(nazwa)), u"7"_s) << nazwa;
    }
}

TEST_F(OknoEdycji, PodobiektOtwieraSieWeWlasnymOknie) {
    Otworz(&Dane);
    EXPECT_EQ(DajKolorTekstu(K("butOpakowanie")), clGray);
    WOknieModalnym([](QWidget& okno) {
        EXPECT_EQ(static_cast<TQVForm&>(okno).DajNaglowek()->Caption(), u"Opakowanie"_s);
        Pisz(u"4415");
        Klawisz(Qt::Key_Right);  // on to the next editor
        Pisz(u"3");
        Klawisz(Qt::Key_Return, Qt::ShiftModifier);
    });
    Kliknij(K("butOpakowanie"));
    EXPECT_EQ(Dane.Opakowanie().KodCN(), u"4415"_s);
    EXPECT_EQ(Dane.Opakowanie().Ilosc(), 3);
    EXPECT_EQ(DajHintKontrolki(K("butOpakowanie")), Dane.Opakowanie().OpisTekstowy());
    EXPECT_NE(DajKolorTekstu(K("butOpakowanie")), clGray);
}

TEST_F(OknoEdycji, PodgladNiczegoNieZmienia) {
    const TProbnyKalendarz kalendarz;
    Otworz(&Dane, true);
    Wpisz("edChwila", u"1");
    Klawisz(Qt::Key_Insert);
    EXPECT_EQ(DajTekstKontrolki(K("edChwila")), Dane.GetTekstowo(TKazdePole::nrChwila));
    EXPECT_FALSE(Zatwierdz());
    WOknieModalnym([](QWidget&) {
        Klawisz(Qt::Key_Down);
        for (const Qt::Key klawisz : {Qt::Key_Up, Qt::Key_Delete, Qt::Key_Insert})
            Klawisz(klawisz, Qt::AltModifier);
        Klawisz(Qt::Key_Escape);
    });
    Kliknij(K("butTowary"));
    EXPECT_EQ(Kody(), u"0101 0202 0303"_s);
}

TEST_F(OknoEdycji, CzegoNieUmieEdytowacOTymOstrzega) {
    TPoleInteger liczba;
    for (const auto& [pole, tekst] : {std::pair<TPole*, QString>{nullptr, u"Brak obiektu do edycji!"_s},
             {&liczba, u"Brak funkcji edycji dla typu TPoleInteger"_s}}) {
        Otworz(pole);
        EXPECT_EQ(DajTekstKontrolki(K("labUwaga")), tekst);
        EXPECT_FALSE(K("labUwaga").visibleRegion().isEmpty());
        EXPECT_FALSE(Zatwierdz());
    }
}

TEST_F(OknoEdycji, ListaZKlawiatury) {
    Otworz(&Dane.Towary());
    auto& tabelka = static_cast<TQVListGrid&>(K("lgrTabelka"));
    Klawisz(Qt::Key_Up, Qt::AltModifier);
    Klawisz(Qt::Key_Down, Qt::AltModifier);
    Klawisz(Qt::Key_Down, Qt::AltModifier);
    EXPECT_EQ(Kody(), u"0202 0303 0101"_s);
    EXPECT_FALSE(K("butWDol").isEnabled());

    const auto edytuj = [&](Qt::Key klawisz, const QString& kod, bool ok) {
        WOknieModalnym([&](QWidget&) {
            Pisz(kod);
            ok ? Klawisz(Qt::Key_Return, Qt::ShiftModifier) : Klawisz(Qt::Key_Escape);
        });
        Klawisz(klawisz);
        PokazAktywne(*Okno);
    };
    edytuj(Qt::Key_Return, u"0909"_s, true);
    edytuj(Qt::Key_Insert, u"0505"_s, false);
    edytuj(Qt::Key_Insert, u"0404"_s, true);
    EXPECT_EQ(Kody(), u"0202 0303 0909 0404"_s);

    tabelka.SetGroupingConfig(u"+KodCN"_s);
    EXPECT_FALSE(K("butWGore").isEnabled() || K("butWDol").isEnabled());
    tabelka.SetGroupingConfig({});
    tabelka.Columns()[1].SetSortType(stDescending);
    tabelka.SetRow(1);
    EXPECT_FALSE(K("butWDol").isEnabled());
    for (const int odpowiedz : {mrNo, mrYes}) {
        Odpowiedz = odpowiedz;
        Klawisz(Qt::Key_Delete);
    }
    EXPECT_EQ(Kody(), u"0202 0303 0404"_s);
    for (int nr = 0; nr < 4; ++nr)
        Klawisz(Qt::Key_Delete);
    EXPECT_EQ(Komunikaty.size(), 5);
    EXPECT_FALSE(K("butEdytuj").isEnabled());
}

TEST_F(OknoEdycji, DwuklikWPodgladzieListyTylkoPokazuje) {
    Otworz(&Dane.Towary(), true);
    auto& tabelka = static_cast<TQVListGrid&>(K("lgrTabelka"));
    QString pokazany;
    WOknieModalnym([&](QWidget& okno) {
        Pisz(u"9");
        pokazany = DajTekstKontrolki(*okno.findChild<QWidget*>(u"edKodCN"_s));
        Klawisz(Qt::Key_Escape);
    });
    KliknijDwaRazy(*tabelka.viewport(), tabelka.CellRect(1, 2).center());
    EXPECT_EQ(pokazany, u"0202"_s);
}

TEST_F(OknoEdycji, MiesciEdytoryAZmniejszonePrzewijaDoAktywnego) {
    Otworz(&Dane);
    const auto& papier = static_cast<QScrollArea&>(K("sbxPapier"));
    EXPECT_EQ(papier.verticalScrollBar()->maximum() + papier.horizontalScrollBar()->maximum(), 0);
    Okno->resize(Okno->width(), 200);
    QApplication::processEvents();
    Kolko(*papier.viewport(), -1);
    EXPECT_EQ(papier.verticalScrollBar()->value(), 4 * papier.verticalScrollBar()->singleStep());
    K("butTowary").setFocus();
    EXPECT_FALSE(K("butTowary").visibleRegion().isEmpty());
}

TEST(MiejscaEdytorow, NowyWierszGdyBrakMiejscaLubInnyRodzaj) {
    std::vector<TMiejsceEdytora> edytory = {{tkpJednowierszowa, {0, 0, 60, 13}, {0, 0, 29, 21}},
        {tkpJednowierszowa, {}, {0, 0, 95, 17}}, {tkpJednowierszowa, {}, {0, 0, 10, 17}},
        {tkpWielowierszowa, {0, 0, 30, 13}, {0, 0, 1, 46}}, {tkpPrzycisk, {}, {0, 0, 40, 25}}};
    EXPECT_EQ(RozmiescEdytory(edytory, 200), QSize(200, 194));
    const QRect oczekiwane[] = {
        {15, 25, 29, 21}, {90, 10, 95, 17}, {15, 56, 10, 17}, {15, 98, 154, 46}, {15, 154, 40, 25}};
    for (std::size_t nr = 0; nr < edytory.size(); ++nr)
        EXPECT_EQ(edytory[nr].Kontrolka, oczekiwane[nr]);
}
