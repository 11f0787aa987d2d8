#include "gui/controls/button.h"
#include "gui/grid/filter_row.h"
#include "gui/grid/summaries.h"
#include "gui/views/queries/result_window.h"
#include "persistence/queries/execution.h"
#include "testing/views/view_test.h"
#include <QComboBox>

namespace {

struct TWidokZPamiecia : TNieliczony, IGUIDok {
    QString DajOdmianeNazwy(TPrzypadekRzeczownika, bool) const override { return {}; }
    void ZaznaczWgListyID(const TPoleIntList& listaID, bool) override { Zaznaczone = listaID.ListaWartosci(); }
    int DajIdZObiektu(const TObiektBazowy* obiekt) const override { return Jako<TObiektDB>(obiekt)->dbID(); }
    void OdswiezWidok(bool, bool, int) override {}

    QString Zaznaczone;
};

class OknoWyniku : public TProbaWidokow {
protected:
    // A has two items and two returns, B two items and one return, C one of each.
    OknoWyniku() {
        for (const auto& [numer, pozycji, zwrotow] : {std::tuple(u"A"_s, 2, 2), {u"B"_s, 2, 1}, {u"C"_s, 1, 1}}) {
            TDostawaProbna& dostawa = Lista.Dodaj();
            dostawa.SetdbID(Lista.GetIleObiektow());
            dostawa.SetNumer(numer);
            dostawa.SetPilna(numer != u"B");
            for (int nr = 1; nr <= pozycji; ++nr)
                dostawa.Pozycje().Dodaj().SetTowar(numer.toLower() + QString::number(nr));
            for (int nr = 1; nr <= zwrotow; ++nr)
                dostawa.Zwroty().Dodaj().SetTowar(u"z"_s + QString::number(nr));
        }
    }
    TRef<IQVObjSelectResult> Wynik(const QString& zapytanie) {
        const auto wynik = Utworz<TImplemIQVObjSelectResult>();
        TQVObjQuery::QVObjQuery(Lista, zapytanie, {}, *wynik, true);
        return wynik;
    }
    void Pokaz(const QString& zapytanie) {
        Okno.UnpackData(Wynik(zapytanie), {}, &Widok);
        PokazAktywne(Okno);
    }
    static QString Tabela(TQVListGrid& grid) {
        QStringList wiersze;
        for (int wiersz = 0; wiersz <= grid.IleRekordow(); ++wiersz) {
            QStringList komorki;
            for (const TQVLGColumn& kolumna : grid.Columns())
                komorki += grid.GetCellText(kolumna.Index(), wiersz);
            wiersze += komorki.join(u',');
        }
        return wiersze.join(u'|');
    }

    const QString ZPozycjami = u" exists(Pozycje, select Towar) "_s, ZeZwrotami = u" exists(Zwroty, select Towar) "_s;
    TListaDostawProbnych Lista;
    TWidokZPamiecia Widok;
    TfrmQVObjSelectResult Okno;
    TQVListGrid& Grid = *Okno.lgObjects;
};

}  // namespace

TEST_F(OknoWyniku, ZaczynaOdJednejTabeliGdyZagniezdzenieNaToPozwala) {
    const QString oba = u"select Numer, Pozycje, Zwroty where"_s + ZPozycjami + u"and"_s + ZeZwrotami;
    Lista[0]->Adres().SetMiasto(u"Ełk"_s);
    const std::tuple<QString, bool, QString> przypadki[] = {
        {u"select Numer, Pilna as \"Już\""_s, false, u"Numer,Już|A,Tak|B,Nie|C,Tak"_s},
        {u"select Pilna, eval(self.dbID * 2) as \"x\""_s, true, u"pilna,x|Tak,2|Nie,4|Tak,6"_s},
        {u"select Adres, eval(1) where dbID < 3"_s, true, u"adres,eval(1)|Miasto: Ełk,1|,1"_s},
        {u"select Numer, Pozycje where"_s + ZPozycjami, true, u"numer,towar|A,a1|A,a2|B,b1|B,b2|C,c1"_s},
        {oba + u"and dbID > 1"_s, true, u"numer,towar,towar|B,b1,z1|B,b2,z1|C,c1,z1"_s},
        {oba + u"and dbID <> 2 order by dbID desc"_s, false,
            u"Numer,Pozycje,Zwroty|C,Kliknij...,Kliknij...|A,Kliknij...,Kliknij..."_s},
        {u"select Numer, Pozycje where exists(Pozycje, Towar = 'b1')"_s, false, u"Numer|B"_s},
        {u"select Numer where dbID = 9"_s, false, {}},
    };
    for (const auto& [zapytanie, jednaTabela, tabela] : przypadki) {
        SCOPED_TRACE(zapytanie.toStdString());
        Pokaz(zapytanie);
        EXPECT_EQ(Okno.opcChangeView->isEnabled(), jednaTabela);
        EXPECT_EQ(Tabela(Grid), tabela);
    }
    EXPECT_EQ(Komunikaty, QStringList());
}

TEST_F(OknoWyniku, PolaObliczaneWWidokuDomyslnymMoznaSortowacIFiltrowac) {
    Pokaz(u"select Numer, eval(self.dbID * 5) as \"x\", eval(self.dbID > 1) as \"y\""_s);
    EXPECT_EQ(Okno.windowTitle(), u"Dane typu \"DostawaProbna\"");
    Okno.opcChangeView->trigger();
    EXPECT_EQ(Okno.opcChangeView->text(), u"Pokaż dane w jednej tabeli");
    Grid.Columns()[1].SetSortType(stDescending);
    EXPECT_EQ(Tabela(Grid), u"Numer,x,y|C,15,Tak|B,10,Tak|A,5,Nie");
    EXPECT_FALSE(Grid.DajDostepneAgregaty(Grid.Columns()[2]).contains(suSum));
    Okno.lgfFiltr->SetSearchedText(u"b"_s);
    EXPECT_EQ(Tabela(Grid), u"Numer,x,y|B,10,Tak");
    Okno.lgfFiltr->SetSearchedText(u"15"_s);
    EXPECT_EQ(Tabela(Grid), u"Numer,x,y|C,15,Tak");
    Okno.lgfFiltr->SetSearchedText({});
    Grid.setFocus();
    Grid.SetCol(1);
    Pisz(u"5");
    Zegar.Przesun(1000);
    EXPECT_EQ(Grid.Row(), 3);
    Grid.Columns()[1].SetSummaryType(suSum);
    EXPECT_EQ(Grid.DajTrescAgregatu(Grid.Columns()[1], *Grid.DaneAgregow().SumyWierszy()), u"30");
    Grid.ZaznaczWszystkie();  // switches the sums on
    QApplication::processEvents();
    EXPECT_EQ(Komunikaty, QStringList());
}

TEST_F(OknoWyniku, JednaTabelaSumuje) {
    Pokaz(u"select dbID, eval(self.dbID * 10), Pozycje where"_s + ZPozycjami);
    for (const auto& [nr, suma] : {std::pair(0, u"9"_s), {1, u"90"_s}}) {
        Grid.Columns()[nr].SetSummaryType(suSum);
        EXPECT_EQ(Grid.DajTrescAgregatu(Grid.Columns()[nr], *Grid.DaneAgregow().SumyWierszy()), suma);
    }
}

TEST_F(OknoWyniku, WierszeMajaKolejnoscZapytaniaDopokiUzytkownikJejNieZmieni) {
    Pokaz(u"select Numer, Pilna order by Pilna, Numer desc"_s);
    EXPECT_EQ(Grid.Columns()[0].SortType(), stDescending);
    EXPECT_EQ(Tabela(Grid), u"Numer,Pilna|B,Nie|C,Tak|A,Tak");
    Grid.Columns()[0].SetSortType(stAscending);
    EXPECT_EQ(Tabela(Grid), u"Numer,Pilna|A,Tak|B,Nie|C,Tak");
}

TEST_F(OknoWyniku, BladPolaObliczanegoWychodziRazPrzyWczytaniu) {
    EXPECT_THROW(Pokaz(u"select eval(6 / (self.dbID - 3))"_s), Exception);
    EXPECT_EQ(Tabela(Grid), u"");
}

TEST_F(OknoWyniku, WybieraKazdyObiektGlownyRaz) {
    Pokaz(u"select Pozycje, Numer where"_s + ZPozycjami);
    Grid.SetRow(5);
    Okno.opcSelectObjects->trigger();
    EXPECT_EQ(Widok.Zaznaczone, u"3");
    Grid.ChangeSelection(2, 4, true);
    Okno.opcSelectObjects->trigger();
    EXPECT_EQ(Widok.Zaznaczone, (TPoleIntList{1, 2}.ListaWartosci()));

    TfrmQVObjSelectResult bezWidoku;
    bezWidoku.UnpackData(Wynik(u"select Numer"_s), {}, nullptr);
    EXPECT_FALSE(bezWidoku.opcSelectObjects->isEnabled());
    EXPECT_EQ(bezWidoku.opcSelectObjects->text(), u"Wybierz zaznaczone");
}

TEST_F(OknoWyniku, ZagniezdzonyWynikOtwieraSieWeWlasnymOknie) {
    for (int nr = 0; nr < 40; ++nr)
        Lista[2]->Pozycje().Dodaj().SetTowar(u"x"_s);
    Pokaz(u"select Numer, Pozycje as \"Towary\" where"_s + ZPozycjami);
    Okno.opcChangeView->trigger();
    std::vector<int> wysokosci;
    for (const int wiersz : {2, 3}) {
        WOknieModalnym([&](QWidget& okno) {
            auto& szczegoly = static_cast<TfrmQVObjSelectResult&>(okno);
            EXPECT_EQ(okno.windowTitle(), u"Towary");
            EXPECT_TRUE(szczegoly.butWybierz->isHidden());
            if (wiersz == 2) {
                EXPECT_EQ(Tabela(*szczegoly.lgObjects), u"Towar|b1|b2");
            }
            wysokosci.push_back(okno.height());
            Klawisz(Qt::Key_Escape);
        });
        KliknijDwaRazy(*Grid.viewport(), Grid.CellRect(1, wiersz).center());
        PokazAktywne(Okno);
    }
    ASSERT_EQ(wysokosci.size(), 2U);
    EXPECT_LT(wysokosci[0], 300);
    EXPECT_EQ(wysokosci[1], 600);
}

TEST_F(OknoWyniku, WNajwezszymOknieCzesciFiltraSieNieZaslaniaja) {
    Pokaz(u"select Numer"_s);
    Okno.resize(Okno.minimumWidth(), Okno.height());
    QApplication::processEvents();
    const QWidget &fraza = *Okno.findChild<QWidget*>(u"SearchPhrase"_s), &kolumny = *Okno.findChild<QComboBox*>();
    EXPECT_LT(fraza.geometry().right(), kolumny.x());
}

TEST_F(OknoWyniku, ModalneOddajeWybranyObiekt) {
    WOknieModalnym([](QWidget& okno) {
        Klawisz(Qt::Key_Down);
        Kliknij(*static_cast<TfrmQVObjSelectResult&>(okno).butWybierz);
    });
    TObiektBazowy* wybrany = nullptr;
    EXPECT_TRUE(PokazWynikZapytania(Wynik(u"select Numer"_s), 0, true, {}, &wybrany));
    EXPECT_EQ(wybrany, Lista[1]);
}
