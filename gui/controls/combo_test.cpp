#include "gui/controls/ext_combo.h"
#include "gui/kit/layout.h"
#include "testing/gui/edit_test.h"
#include <QAbstractItemView>
#include <QCompleter>
#include <QScreen>

template<class T = TQVComboBox> struct TZKrajami : TZSasiadami<T> {
    TZKrajami() { this->k.addItems({u"Anglia"_s, u"Belgia"_s, u"Czechy"_s, u"Czad"_s, u"Łotwa"_s}); }
    int Widocznych() { return this->k.completer()->popup()->model()->rowCount(); }
    TVariant Wartosc() { return this->k.KontrolkaEdycji().DajWartosc(); }
};

TEST(ComboBox, ZwezonaListaDajeNumerWCalej) {
    TZKrajami o;
    o.k.UstawShowOnlyFound(sofActive | sofBlockIfNotFound);
    Pisz(u"c");
    EXPECT_EQ(o.Widocznych(), 2);
    Pisz(u"zqe");  // no item goes on with "q"
    EXPECT_EQ(o.k.currentText(), u"cze");
    EXPECT_TRUE(o.Wartosc().Pusty());
    Klawisz(Qt::Key_Down);
    EXPECT_EQ(o.Dokad(Qt::Key_Return), 0);
    EXPECT_FALSE(o.k.DroppedDown());
    EXPECT_EQ(o.k.currentText(), u"Czechy");
    EXPECT_EQ(o.Wartosc().JakoInteger(), 2);

    o.k.lineEdit()->selectAll();
    Pisz(u"ł");
    Klawisz(Qt::Key_Return);
    EXPECT_EQ(o.Wartosc().JakoInteger(), 4);
    WklejZeSchowka(u"xyz");
    o.Dokad(Qt::Key_Down);
    EXPECT_TRUE(o.k.CzyPusty());
}

TEST(ComboBox, OtwartaListeOpuszczaSieKlawiszami) {
    const struct {
        std::vector<Qt::Key> Klawisze;
        int Wybrana;
        bool Zostaje;
    } przypadki[] = {
        {{Qt::Key_Return}, -1, true},
        {{Qt::Key_Down, Qt::Key_Return}, 0, true},
        {{Qt::Key_Tab}, -1, false},
        {{Qt::Key_Down, Qt::Key_Down, Qt::Key_Tab}, 1, false},
        {{Qt::Key_Down, Qt::Key_Right}, 0, false},
    };
    for (const auto& p : przypadki) {
        TZKrajami o;
        o.k.UstawStyle(csDropDownList);
        Klawisz(Qt::Key_F4);
        for (const Qt::Key klawisz : p.Klawisze)
            Klawisz(klawisz);
        EXPECT_FALSE(o.k.DroppedDown());
        EXPECT_EQ(o.k.ItemIndex(), p.Wybrana);
        EXPECT_EQ(o.focusWidget() == &o.k, p.Zostaje);
    }
}

TEST(ComboBox, WklejonaKomorkaWybieraAUsunietaPozycjaNieMaNastepcy) {
    TZKrajami o;
    WklejZeSchowka(u"Czad\r\n");
    Klawisz(Qt::Key_Return);
    EXPECT_EQ(o.Wartosc().JakoInteger(), 3);
    o.k.removeItem(3);
    EXPECT_TRUE(o.Wartosc().Pusty());
}

TEST(ComboBoxRozszerzony, SprawdzenieNieGubiWybranejPozycji) {
    const std::tuple<TTypDanych, TComboBoxStyle, QStringList> przypadki[] = {
        {tdSlownik, csDropDown, {u"A - jeden"_s, u"B - dwa"_s}},
        {tdSlownik, csDropDownList, {u"AB"_s, u"A B"_s}},
        {tdFloat, csDropDown, {u"1.5"_s, u"2,5"_s, u"3.5"_s}},
    };
    for (const auto& [typ, styl, pozycje] : przypadki) {
        TQVExtComboBox lista;
        lista.UstawStyle(styl);
        lista.UstawTypDanych(typ);
        lista.addItems(pozycje);
        for (int nr = 0; nr < pozycje.size(); ++nr) {
            lista.KontrolkaEdycji().UstawWartosc(nr);
            EXPECT_EQ(lista.KontrolkaEdycji().DajWartosc().JakoTekst(), QString::number(nr));
        }
    }

    TZSasiadami<TQVExtComboBox> o;
    o.k.UstawTypDanych(tdWaluta);
    o.k.addItems({u"EUR - euro"_s, u"PLN - złoty"_s});
    Pisz(u"pln");
    EXPECT_EQ(o.k.ItemIndex(), 1);
    o.k.OpcjeWalidacji().SetTypDanych(tdPESEL);
    o.k.Items().Add(u"440514 01359"_s);
    Klawisz(Qt::Key_A, Qt::ControlModifier);
    WklejZeSchowka(u"440514 01359");
    EXPECT_EQ(o.k.currentText(), u"44051401359");
    o.k.setCurrentIndex(2);
    EXPECT_EQ(o.k.currentText(), u"44051401359");
    EXPECT_EQ(o.k.ItemIndex(), 2);
}

TEST(ComboBox, EscZamykaListeANieOkno) {
    TZKrajami o;
    TQVButton* anuluj = Zamykajacy(u"butAnuluj"_s, {}, mrCancel);
    anuluj->setParent(&o);
    anuluj->show();
    o.k.UstawShowOnlyFound(sofActive | sofFindInText);
    Pisz(u"GI");
    EXPECT_EQ(o.Widocznych(), 1);
    EXPECT_TRUE(o.k.DroppedDown());
    Klawisz(Qt::Key_Escape);
    EXPECT_FALSE(o.k.DroppedDown());
    EXPECT_TRUE(o.isVisible());
    EXPECT_EQ(o.k.currentText(), u"GI");
}

TEST(ComboBox, PisanieTrwaPrzyOtwartejLiscie) {
    TZKrajami o;
    Klawisz(Qt::Key_F4);
    ASSERT_TRUE(o.k.DroppedDown());
    Pisz(u"be");
    EXPECT_EQ(o.Dokad(Qt::Key_Return), sasNastepny);
    EXPECT_EQ(o.k.currentIndex(), 1);
}

TEST(ComboBox, ListaBezEdycji) {
    TZKrajami o;
    o.k.UstawStyle(csDropDownList);
    o.k.UstawWymagalnosc(wWymagane);
    const TSwiadekZmian swiadek(o.k);
    EXPECT_EQ(DajKolorTla(o.k), KolorWymaganego);
    o.k.UstawItemIndex(7, 1);
    EXPECT_NE(DajKolorTla(o.k), KolorWymaganego);
    EXPECT_EQ(o.Dokad(Qt::Key_Down), sasDol);
    EXPECT_EQ(o.Dokad(Qt::Key_Left), sasLewo);
    Klawisz(Qt::Key_Down, Qt::AltModifier);
    Klawisz(Qt::Key_Down);
    Klawisz(Qt::Key_Return);
    Klawisz(Qt::Key_Delete);
    o.Sasiad[sasDol]->setFocus();
    Kolko(o.k, -1);
    EXPECT_EQ(swiadek.Wartosci, (QStringList{u"1"_s, u"2"_s, {}}));
}

TEST(ComboBox, ProstaMaListeStaleOtwarta) {
    TZKrajami o;
    o.k.UstawStyle(csSimple);
    o.k.resize(150, 80);
    auto* lista = o.k.findChild<QAbstractItemView*>({}, Qt::FindDirectChildrenOnly);
    ASSERT_TRUE(lista && lista->isVisible());
    EXPECT_LT(o.k.lineEdit()->geometry().bottom(), lista->y());
    EXPECT_EQ(lista->geometry().bottomRight(), o.k.rect().bottomRight());
    const auto wiersz = [&](int nr) { return lista->visualRect(o.k.model()->index(nr, 0)); };
    const auto podswietlony = [&](int nr) {
        return lista->viewport()->grab().toImage().pixelColor(100, wiersz(nr).center().y()) == QColor(clHighlight);
    };

    o.Sasiad[sasDol]->setFocus();
    Kliknij(*lista->viewport(), wiersz(1).center());
    EXPECT_TRUE(o.k.hasFocus());
    EXPECT_EQ(o.Dokad(Qt::Key_Down), 0);
    EXPECT_EQ(o.k.currentText(), u"Czechy");
    EXPECT_TRUE(podswietlony(2) && !podswietlony(1));
    Klawisz(Qt::Key_F4);
    EXPECT_FALSE(QApplication::activePopupWidget());

    o.k.lineEdit()->selectAll();
    Pisz(u"ł");
    EXPECT_TRUE(podswietlony(4));  // the list has scrolled to it
    Kolko(*lista->viewport(), 1);
    Kolko(*lista->viewport(), 1);
    EXPECT_EQ(o.Dokad(Qt::Key_Return), sasNastepny);
    EXPECT_EQ(o.Wartosc().JakoInteger(), 4);

    o.k.UstawStyle(csDropDown);
    EXPECT_FALSE(o.k.findChild<QAbstractItemView*>({}, Qt::FindDirectChildrenOnly));
    EXPECT_EQ(o.Dokad(Qt::Key_Down), sasDol);
}

TEST(ComboBox, WierszeMieszczaSieNadLubPod) {
    TZKrajami o;
    const int wiersz = o.k.view()->sizeHintForRow(0), ekran = o.screen()->geometry().height();
    const auto wierszy = [&](int y) {
        o.k.move(0, o.mapFromGlobal(QPoint(0, y)).y());
        return o.k.DefDropDownCount();
    };
    EXPECT_EQ(wierszy(ekran - 50), (ekran - 70) / wiersz);
    EXPECT_EQ(wierszy(50), (ekran - 70 - o.k.height()) / wiersz);
}

TEST(ComboBox, DeleteWWymaganejUsuwaZnakIWybor) {
    TZKrajami o;
    o.k.UstawWymagalnosc(wWymagane);
    o.k.UstawItemIndex(u"Czad"_s);
    Klawisz(Qt::Key_Home);
    Klawisz(Qt::Key_Delete);
    EXPECT_EQ(o.k.currentText(), u"zad");
    EXPECT_EQ(o.k.currentIndex(), -1);
}

TEST(ComboBox, ListaRosnieZNajszerszaPozycja) {
    TZKrajami o;
    o.k.UstawDropDownWidth(WgNajszerszejPozycji);
    o.k.showPopup();
    o.k.hidePopup();
    const QString dluga(40, u'x');
    o.k.Items().Add(dluga);
    o.k.setMaxVisibleItems(3);
    o.k.showPopup();
    EXPECT_GE(o.k.view()->viewport()->width(), o.k.fontMetrics().horizontalAdvance(dluga));
    EXPECT_LT(o.k.view()->height(), 4 * o.k.view()->sizeHintForRow(0));
}

TEST(ComboBox, KoloryPozycji) {
    TZKrajami o;
    o.k.Items().AddObject(u"Polska"_s, 48);
    o.k.SpecialObject = 48;
    o.k.ActItemIndex = 1;
    o.k.SetOwnSpecialColors(clBlue, clMaroon, clNone);
    QImage obraz(50, 20, QImage::Format_RGB32);
    TKanwa kanwa;
    const TKanwa::TMalowanie malowanie(kanwa, obraz);
    const auto wyglad = [&](int nr, TOwnerDrawState stan) {
        o.k.DefDrawItem(kanwa, nr, obraz.rect(), stan);
        return std::pair(TColor::Z(kanwa.KolorTekstu), kanwa.Font.bold());
    };
    EXPECT_EQ(wyglad(0, 0), std::pair(DajKolorTekstu(o.k), false));
    EXPECT_EQ(wyglad(1, 0), std::pair(clBlue, false));
    EXPECT_EQ(wyglad(5, 0), std::pair(clMaroon, true));
    EXPECT_EQ(wyglad(5, odComboBoxEdit), std::pair(clBlue, false));
}

TEST(ComboBoxRozszerzony, TypyDanych) {
    TZKrajami<TQVExtComboBox> o;
    const TProbnyPulpit pulpit;
    pulpit->WybierzKatalog = [](const QString&, QString& katalog) { return !(katalog = u"/dane"_s).isEmpty(); };
    EXPECT_EQ(TrescBledu([&] { o.k.OpcjeWalidacji().SetTypDanych(tdData); }),
        u"typ tdData nie jest obsługiwany przez kontrolkę TQVExtComboBox");
    o.k.KontrolkaEdycji().UstawCechy(TCechyProbne{{tcpTypDanych, int(tdNIP)}});
    Pisz(u"526x025027");
    EXPECT_EQ(DajKolorTekstu(o.k), clRed);
    Pisz(u"4");
    EXPECT_TRUE(o.k.PoprawneDane());
    EXPECT_EQ(DajKolorTekstu(o.k), clBlue);

    o.k.OpcjeWalidacji().SetTypDanych(tdKatalog);
    EXPECT_EQ(o.k.Opcje(), opPrzyciskAkcji | opOpis);
    Kliknij(*o.k.PrzyciskAkcji);
    EXPECT_EQ(o.k.currentText(), u"/dane");
    o.k.UstawOpisTekst({});
    EXPECT_FALSE(o.k.Opis);
}
