// What a user does with the closer, by the host's messages, keys and clicks.
#include "gui/controls/plain.h"
#include "gui/filters/date_filter.h"
#include "gui/filters/edit_filter.h"
#include "gui/kit/dialogs.h"
#include "testing/closer_windows.h"

namespace {

// Finds a descendant of the window by its object name, at whatever depth. A missing control has to
// end in ZglosBlad, because the pointer is dereferenced right after it.
template<class T = QWidget> T& Kontrolka(QWidget& okno, const QString& nazwa) {
    T* kontrolka = okno.findChild<T*>(nazwa);
    if (!kontrolka) ZglosBlad(u"no control "_s + nazwa);
    return *kontrolka;
}

class OknaZamykacza : public TTestOkienZamykacza {
protected:
    // Each character becomes the guid of one declaration, released in the order of the text. On an
    // empty table "ABC" therefore gives A the record 1, B the record 2 and C the record 3, and the
    // tests count on these numbers.
    void ZwolnijWywozy(QStringView guidy) {
        for (const QChar guid : guidy)
            Zwolnij(*ZwolnionySAD(u"C"_s, u"3171"_s, 1, guid));
    }

    // Reads the list that the grid displays, so the filters and the sorting count. After "ABC" it
    // gives "3,2,1", and an empty view gives an empty text.
    QString Pokazane() const {
        QStringList klucze;
        for (const TObiektBazowy& wiersz : *Grid->DispLista())
            klucze += QString::number(JakoLubBlad<TWidokZorvan>(wiersz).IdZorvan());
        return klucze.join(u',');
    }
    // Gives -1 when there is no current row, which no record has as its number.
    int Biezacy() const { return Grid->JestBiezObiekt() ? Grid->DajBiezacyObiekt<TWidokZorvan>()->IdZorvan() : -1; }
    // A record counts as expired only when it has both the time of processing and a description.
    // One with Przetw_Cz1 alone is left out. The numbers come joined with semicolons, as in
    // "2;4;5".
    QString Przeterminowane() const {
        return Wiersze("select Id_Zorvan from Zorvan not indexed where Przetw_Cz1 is not null and Opis is not null");
    }

    // Rows count from 1; row 0 is the header.
    QPoint Komorka(int kolumna, int wiersz) const { return Grid->CellRect(Grid->FindCol(kolumna), wiersz).center(); }
    // With Ctrl the click adds the row to the selection and makes it the current one.
    void KliknijWiersz(int wiersz, Qt::KeyboardModifiers mod = {}) {
        Kliknij(*Grid->viewport(), Komorka(1, wiersz), Qt::LeftButton, mod);
    }
    // Opens the menu on the current row, so there must be one. The command is found by its exact
    // text, then triggered from the keyboard. A failed assertion leaves only this helper, and the
    // test that called it goes on.
    void WybierzZMenu(const QString& napis) {
        Kliknij(*Grid->viewport(), Komorka(1, Grid->Row()), Qt::RightButton);
        auto* menu = qobject_cast<QMenu*>(QApplication::activePopupWidget());
        ASSERT_TRUE(menu);
        const QList<QAction*> pozycje = menu->actions();
        const auto pozycja = std::ranges::find(pozycje, napis, &QAction::text);
        ASSERT_NE(pozycja, pozycje.end());
        menu->setActiveAction(*pozycja);
        Klawisz(Qt::Key_Return);
        PokazAktywne(*Grid);
    }
    // Gives the question that the command asks.
    QString WybierzIOdpowiedz(const QString& napis, TModalResult odpowiedz) {
        // Stays empty when the command asks nothing. After several questions it holds the last
        // one.
        QString zadane;
        // The handler is shared by the whole program and this one refers to local variables, so
        // the usual one must be back before the method returns.
        const TObslugaPytania zwykla =
            std::exchange(ObslugaPytania(), [&](const QString& pytanie, TMsgDlgType, TMsgDlgButtons, int, TMsgDlgBtn) {
                zadane = pytanie;
                // Runs while the command still waits for its answer, which lets a test change the
                // data between the question and the deed.
                if (GdyPytanie) GdyPytanie();
                return int(odpowiedz);
            });
        WybierzZMenu(napis);
        ObslugaPytania() = zwykla;
        return zadane;
    }
    // Replaces the text of the filter as a user would: select all, erase, type, confirm.
    void Szukaj(QWidget& okno, QStringView tekst) {
        Kliknij(*Kontrolka<TfraFiltrEdit>(okno, u"fraDaneWpisu"_s).edFiltr);
        Klawisz(Qt::Key_A, Qt::ControlModifier);
        Klawisz(Qt::Key_Backspace);
        Pisz(tekst);
        Klawisz(Qt::Key_Return);
        // The view reads its rows after a delay, so the test's clock is moved on by just as much,
        // without real waiting.
        Zegar.Przesun(TfraWidokBazowa::OpoznienieMs);
    }
    static TQVCheckBox& PoleFiltra(QWidget& okno, const QString& ramka) {
        // A null name matches every name, so this is the first check box found inside the frame.
        return Kontrolka<TQVCheckBox>(Kontrolka(okno, ramka), {});
    }
    // The button is found by its caption, and the clock then moves past the delay of the view, as
    // in Szukaj.
    void Pobierz(QWidget& okno) {
        const auto przyciski = okno.findChildren<QAbstractButton*>();
        const auto pobierz = std::ranges::find(przyciski, u"Pobierz"_s, &QAbstractButton::text);
        ASSERT_NE(pobierz, przyciski.end());
        Kliknij(**pobierz);
        Zegar.Przesun(TfraWidokBazowa::OpoznienieMs);
    }
    QString TrescPokazana(const std::function<void()>& gest) {
        QString tresc;
        WOknieOtwartymPrzez(gest, [&](QWidget& okno) {
            // Read as a property, so the test need not know the class of the control.
            tresc = Kontrolka(okno, u"reTresc"_s).property("plainText").toString();
            Klawisz(Qt::Key_Escape);
        });
        return tresc;
    }

    // Breaks off once, when the counter stands at 0, and counts down at each question. From 1 the
    // first question gets false, the second true and the later ones false again. From the initial
    // -1 it never meets 0, so nothing is interrupted.
    bool PrzerwanoPostep() override { return PytanDoPrzerwania-- == 0; }

    // Called by the handler that WybierzIOdpowiedz puts in place. An empty function is skipped.
    std::function<void()> GdyPytanie;
    int PytanDoPrzerwania = -1;
};

TEST_F(OknaZamykacza, WpisOdZwolnieniaDoUsuniecia) {
    ZwolnijWywozy(u"ABC");
    WWidoku([&](TfrmWidokZorvan& okno) {
        EXPECT_EQ(okno.windowTitle(), u"Wpisy Zorvan"_s);
        EXPECT_EQ(Pokazane(), u"3,2,1"_s);
        // The filter stays on to the end of the visit, so from here on the view can show only the
        // record 2.
        Szukaj(okno, u"B-0");
        ASSERT_EQ(Pokazane(), u"2"_s);

        const QString tresc = TrescPokazana([&] { KliknijDwaRazy(*Grid->viewport(), Komorka(1, 1)); });
        EXPECT_TRUE(tresc.contains(u"B-0") && !tresc.contains(u"OPIS:")) << qPrintable(tresc);

        WybierzZMenu(u"Ustaw jako przeterminowany"_s);
        EXPECT_EQ(Przeterminowane(), u"2"_s);
        // The description appears in the shown text only now. Before the command the same window
        // had no "OPIS:" part.
        EXPECT_TRUE(
            TrescPokazana([&] { WybierzZMenu(u"Pokaż obiekt wpisu"_s); }).contains(u"\n\nOPIS:\n(Przeterminowany)"));
        WybierzZMenu(u"Do ponownego przetworzenia"_s);
        EXPECT_EQ(Przeterminowane(), QString());

        // The refusal goes first, as the record must still be there for the second pass, which
        // deletes it.
        for (const auto& [przycisk, zostaja] : {std::pair(u"butNo"_s, u"2"_s), std::pair(u"butYes"_s, QString())}) {
            const QString nazwa = przycisk;
            // The real window of the question is clicked here, while WybierzIOdpowiedz would
            // answer in its place.
            WOknieOtwartymPrzez(
                [&] { WybierzZMenu(u"Usuń wpis"_s); }, [&](QWidget& pytanie) { Kliknij(Kontrolka(pytanie, nazwa)); });
            EXPECT_EQ(Pokazane(), zostaja);
        }
        // A and C still exist, but the filter hides them. Without a current row all four commands
        // must be disabled.
        for (const QString& akcja : {u"aPokaz"_s, u"aPrzeterminowany"_s, u"aDoPrzetworzenia"_s, u"aUsun"_s})
            EXPECT_FALSE(okno.findChild<QAction*>(akcja)->isEnabled());
    });
    EXPECT_EQ(NoweWpisy(), u"A 0 A-0 [A0]; C 0 C-0 [C0]"_s);
    EXPECT_TRUE(Log().contains(u"Ręcznie usunięto wpis: B-0 "));
}

TEST_F(OknaZamykacza, OpcjeZmieniajaPrzenoszenie) {
    const auto zwolnijTypE = [&] {
        Zwolnij(*ZwolnionySAD(u"E"_s, u"2100"_s));
        return NoweWpisy();
    };
    // Toggles the first and the third check box, that is those of type E and type J, then closes
    // the window with the given key. The check at its start also proves that an earlier Escape
    // stored nothing.
    const auto zaznaczPierwsza = [&](Qt::Key koniec, Qt::KeyboardModifiers mod) {
        WOpcjach([&](QWidget& okno) {
            EXPECT_FALSE(Kontrolka<TQVCheckBox>(okno, u"chbPrzenosSADyTypuE"_s).isChecked());
            Klawisz(Qt::Key_Space);
            Klawisz(Qt::Key_Down);
            Klawisz(Qt::Key_Down);
            Klawisz(Qt::Key_Space);
            Klawisz(koniec, mod);
        });
    };
    MaOpcje(u"UzyjIdentyfikatora='T'"_s);
    zaznaczPierwsza(Qt::Key_Escape, {});
    EXPECT_EQ(zwolnijTypE(), u"A 0 A-0 [A0]"_s);

    zaznaczPierwsza(Qt::Key_Return, Qt::ShiftModifier);
    // The option set by MaOpcje must survive the saving beside the two that were toggled, while
    // type I, passed over with the arrow, stays 'N'.
    EXPECT_TRUE(Host.Rozmowa().contains(
        u"PrzenosSADyTypuE='T'|PrzenosSADyTypuI='N'|PrzenosSADyTypuJ='T'|UzyjIdentyfikatora='T'|end"));
    EXPECT_EQ(zwolnijTypE(), u"A 0 A-0 [A0]M"_s);
}

TEST_F(OknaZamykacza, PodgladOpcjiNicNieZmienia) {
    TZorvanKonfig opcje;
    opcje.SetPrzenosSADyTypuI(true);
    WOknieOtwartymPrzez([&] { EXPECT_FALSE(JadroKlas().JestFunEdycji(opcje.KlasaStat())(opcje, true, nullptr)); },
        [](QWidget& okno) {
            auto& pole = Kontrolka<TQVCheckBox>(okno, u"chbPrzenosSADyTypuI"_s);
            // Aims at the box near the left edge, as the middle of a wide control may lie beyond
            // its caption.
            Kliknij(pole, {8, pole.height() / 2});
            EXPECT_TRUE(pole.isChecked());
            EXPECT_TRUE(Kontrolka(okno, u"butOk"_s).isHidden());
            Klawisz(Qt::Key_Escape);
        });
}

TEST_F(OknaZamykacza, WidokWracaTakiJakimGoZostawiono) {
    ZwolnijWywozy(u"ABC");
    // Each of the two changes hides one record from one filter: 2 is already processed, and 1 is a
    // month old, outside the initial range of dates. Hence "3,2" at first, then "3,1" with all
    // dates and only the unprocessed.
    Baza()->ExecSQL(u"UPDATE Zorvan SET Przetw_Cz1 = :0 WHERE Id_Zorvan = 2"_s, {Now()});
    Baza()->ExecSQL(u"UPDATE Zorvan SET DataDodaniaWpisu = :0 WHERE Id_Zorvan = 1"_s, {IncMonth(Now(), -1)});
    QString kolumny;
    QRect miejsce;
    WWidoku([&](TfrmWidokZorvan& okno) {
        EXPECT_EQ(Pokazane(), u"3,2"_s);  // of the last week
        Kontrolka<TfraFiltrZakresDat>(okno, u"fraDataWpisu"_s).UstawWszystkie();
        TQVCheckBox& nieprzetworzone = PoleFiltra(okno, u"fraNiePrzetwCz1"_s);
        Kliknij(nieprzetworzone, {8, nieprzetworzone.height() / 2});
        Pobierz(okno);
        EXPECT_EQ(Pokazane(), u"3,1"_s);
        // A click on the header of the first column turns the order round.
        Kliknij(*Grid->viewport(), Komorka(0, 0));
        EXPECT_EQ(Pokazane(), u"1,3"_s);

        // Kept to prove that the drag below did change a width. Otherwise the later comparison of
        // columns would pass even if nothing were remembered.
        const QString domyslne = Grid->ColumnsConfig();
        const QRect naglowek = Grid->CellRect(0, 0);
        const QPoint brzeg(naglowek.right(), naglowek.center().y());
        Przeciagnij(*Grid->viewport(), brzeg, brzeg + QPoint(30, 0));
        Szukaj(okno, u"C-0");  // this one is not remembered
        okno.resize(740, 430);
        okno.move(31, 57);
        // Lets the window take its new size and place before they are read as the expected ones.
        QApplication::processEvents();
        miejsce = okno.geometry();
        kolumny = Grid->ColumnsConfig();
        EXPECT_NE(kolumny, domyslne);
    });
    // The first pass opens the window again in the same run, the second after the program has
    // ended and started anew, when the settings have to come from storage.
    for (const bool poNowymStarcie : {false, true}) {
        SCOPED_TRACE(poNowymStarcie);
        if (poNowymStarcie) {
            Zakoncz();
            Uruchom();
        }
        WWidoku([&](TfrmWidokZorvan& okno) {
            // Shows three things at once: the dates and the filter are back, the order is still
            // reversed, and the search is gone, since "C-0" would leave only 3.
            EXPECT_EQ(Pokazane(), u"1,3"_s);
            EXPECT_TRUE(PoleFiltra(okno, u"fraNiePrzetwCz1"_s).isChecked());
            EXPECT_EQ(Grid->ColumnsConfig(), kolumny);
            EXPECT_EQ(okno.geometry(), miejsce);
        });
    }
}

TEST_F(OknaZamykacza, KolumnyMieszczaSieNaMalymEkranie) {
    // Forty rows do not fit in the height set below, so the vertical bar appears and takes some of
    // the width that the columns must share.
    for (int nr = 0; nr < 40; ++nr)
        Zwolnij(*ZwolnionySAD(u"C"_s, u"3171"_s, 1, QString::number(nr)));
    WWidoku([&](TfrmWidokZorvan& okno) {
        okno.resize(1366, 560);
        QApplication::processEvents();
        EXPECT_TRUE(Grid->VertScrBarVisible());
        EXPECT_FALSE(Grid->HorzScrBarVisible());
    });
}

TEST_F(OknaZamykacza, NumeryWpisowSaCaleTakzeWGrupach) {
    ZwolnijWywozy(u"A");
    WWidoku([&](TfrmWidokZorvan&) {
        Grid->SetColumnsConfig(u"IdZorvan=45"_s);  // as settings may have kept it
        // Every level of grouping indents the first column further, so a width that is enough with
        // one level may be too small with two.
        for (const QString& grupy : {u"+ProcCz1"_s, u"+ProcCz1|ProcCz2"_s}) {
            Grid->SetGroupingConfig(grupy);
            constexpr int margines = 3;
            // What remains after the indent and the margin must hold a number of five digits,
            // although the stored width was only 45.
            EXPECT_GE(Grid->GetColWidths(0) - Grid->WciecieGrup() - margines, Grid->TextWidth(u"31204"_s));
        }
        Grid->SetGroupingConfig(u"+"_s);
    });
}

TEST_F(OknaZamykacza, UszkodzoneUstawieniaDajaDomyslne) {
    ZwolnijWywozy(u"AB");
    Zakoncz();
    // All eight settings get the same text, which mixes a number that is none, a negative width,
    // an unknown column and an unfinished object. It is written between the end and the new start,
    // so that the start has to read it.
    for (const QString& nazwa : u"KonfigListGridow KonfigLGSorting KonfigLGGrouping KonfigLGSummary UstawQVKontrolki "
                                "KonfigFiltrow KonfigQVForm KonfigSchowka"_s.split(u' '))
        Host.UstawParametr(u"ZorvanMS"_s + nazwa,
            u"frmWidokZorvan=OffsetX=x|Width=-9|State=77\r\nfrmWidokZorvan\\lgrDokumenty=+Nic|=|Opis=x\r\n"
            "frmWidokZorvan\\fraZorvan\\PanelFiltrow=object Nic='1 end\r\nobject"_s);
    Uruchom();
    WWidoku([&](TfrmWidokZorvan&) { EXPECT_EQ(Pokazane(), u"2,1"_s); });
}

TEST_F(OknaZamykacza, PoleceniaDlaWieluWpisow) {
    ZwolnijWywozy(u"ABCDEF");
    WWidoku([&](TfrmWidokZorvan&) {
        const auto zaznacz = [&](std::initializer_list<int> wiersze) {
            for (const int wiersz : wiersze)
                KliknijWiersz(wiersz, Qt::ControlModifier);
        };
        // With six records, newest first, row r shows the record 7 - r. Rows 2, 5 and 3 are thus
        // 5, 2 and 4, and the last one clicked, 4, becomes the current.
        zaznacz({2, 5, 3});
        WybierzIOdpowiedz(u"Ustaw jako przeterminowany"_s, mrNo);
        EXPECT_EQ(Przeterminowane(), QString());
        EXPECT_EQ(WybierzIOdpowiedz(u"Ustaw jako przeterminowany"_s, mrYes),
            u"Czy ustawić jako przeterminowane wszystkie 3 pozycje?"_s);
        EXPECT_EQ(Przeterminowane(), u"2;4;5"_s);
        EXPECT_EQ(Biezacy(), 4);

        // The finished command must have cleared the selection, or these clicks would take rows 2
        // and 5 out of it. They stand for 5 and 2, so only 4 stays expired.
        zaznacz({2, 5});
        EXPECT_EQ(WybierzIOdpowiedz(u"Do ponownego przetworzenia"_s, mrYes),
            u"Czy ustawić do ponownego przetwotzenia wszystkie 2 pozycje?"_s);
        EXPECT_EQ(Przeterminowane(), u"4"_s);

        // Rows 1, 2, 3, 4 and 6 are the records 6, 5, 4, 3 and 1, which leaves 2.
        zaznacz({1, 2, 3, 4, 6});
        EXPECT_EQ(WybierzIOdpowiedz(u"Usuń wpis"_s, mrYes), u"Czy na pewno usunąć wszystkie 5 pozycji?"_s);
        EXPECT_EQ(Pokazane(), u"2"_s);
    });
    EXPECT_EQ(Log().count(u"Ręcznie usunięto wpis"), 5);
}

TEST_F(OknaZamykacza, PoleceniaDlaTysiecyWpisowMoznaPrzerwac) {
    ZwolnijWywozy(u"A");
    // Each pass doubles the table, so one record becomes 2^9 = 512.
    for (int podwojen = 0; podwojen < 9; ++podwojen)
        Baza()->ExecSQL(u"INSERT INTO Zorvan (Dane, DataDodaniaWpisu) SELECT Dane, DataDodaniaWpisu FROM Zorvan"_s);
    WWidoku([&](TfrmWidokZorvan&) {
        // The view reads only the newest 200 by itself, and the command is to reach them all.
        Grid->OnPokazWszystkie(*Grid);
        Zegar.Przesun(TfraWidokBazowa::OpoznienieMs);
        ASSERT_EQ(Grid->IleRekordow(), 512);
        Grid->ZaznaczWszystkie();
        // The second question about breaking off gets a yes.
        PytanDoPrzerwania = 1;
        WybierzIOdpowiedz(u"Ustaw jako przeterminowany"_s, mrYes);
        // The work goes from the newest down, so the 500 records done are 512 to 13, and they stay
        // changed after the break.
        EXPECT_EQ(Wiersze("select count(*), min(Id_Zorvan) from Zorvan where Przetw_Cz1 is not null"), u"500,13"_s);
        // The counter is below 0 by now, so the deletion runs through all 512.
        Grid->ZaznaczWszystkie();
        WybierzIOdpowiedz(u"Usuń wpis"_s, mrYes);
    });
    EXPECT_EQ(Wiersze("select count(*) from Zorvan not indexed"), u"0"_s);
    EXPECT_EQ(Log().count(u"Ręcznie usunięto wpis: A-0"), 512);
}

TEST_F(OknaZamykacza, BladJednegoWpisuZostawiaZmienionePrzedNim) {
    ZwolnijWywozy(u"ABCD");
    WWidoku([&](TfrmWidokZorvan&) {
        // Refuses only the record 2. The command goes 4, 3, 2, 1, so the first two are changed,
        // the third raises the error and 1 is never reached.
        Wiersze("create trigger Odmowa before update on Zorvan when old.Id_Zorvan = 2 "
                "begin select raise(abort, 'no'); end");
        Grid->ZaznaczWszystkie();
        WybierzIOdpowiedz(u"Ustaw jako przeterminowany"_s, mrYes);
        EXPECT_EQ(Bledy.size(), 1);
        Bledy.clear();
        EXPECT_EQ(Przeterminowane(), u"3;4"_s);
    });
}

TEST_F(OknaZamykacza, UsuwaWpisOKtoryPytano) {
    ZwolnijWywozy(u"AB");
    WWidoku([&](TfrmWidokZorvan& okno) {
        // A new record arrives and the view is read again while the question is open. The deletion
        // must still hit 2, which was current when the question was asked, whatever the grid shows
        // now.
        GdyPytanie = [&] {
            ZwolnijWywozy(u"C");
            okno.fraZorvan->ZmienWidok();
        };
        EXPECT_EQ(WybierzIOdpowiedz(u"Usuń wpis"_s, mrYes), u"Czy na pewno usunąć bieżący wpis?"_s);
        EXPECT_EQ(Pokazane(), u"3,1"_s);
    });
}

TEST_F(OknaZamykacza, BladBazyZostawiaOknoCzynne) {
    ZwolnijWywozy(u"AB");
    WWidoku([&](TfrmWidokZorvan&) {
        // Every update fails until the trigger is dropped. The same window must then carry out the
        // same command.
        Wiersze("create trigger Odmowa before update on Zorvan begin select raise(abort, 'no'); end");
        WybierzZMenu(u"Ustaw jako przeterminowany"_s);
        ASSERT_EQ(Bledy.size(), 1);
        EXPECT_TRUE(Bledy.takeFirst().contains(u"Pokaz='T'"));
        EXPECT_EQ(Pokazane(), u"2,1"_s);

        Wiersze("drop trigger Odmowa");
        WybierzZMenu(u"Ustaw jako przeterminowany"_s);
        EXPECT_EQ(Przeterminowane(), u"2"_s);
    });
}

TEST_F(OknaZamykacza, WidokCzytaNajnowszeDwiescie) {
    ZwolnijWywozy(u"A");
    // Eight doublings make 256 records, more than the view reads. The current one is 256, so it is
    // the oldest that are left out.
    for (int podwojen = 0; podwojen < 8; ++podwojen)
        Baza()->ExecSQL(u"INSERT INTO Zorvan (Dane, DataDodaniaWpisu) SELECT Dane, DataDodaniaWpisu FROM Zorvan"_s);
    WWidoku([&](TfrmWidokZorvan&) {
        EXPECT_EQ(Grid->IleRekordow(), 200);
        EXPECT_EQ(Biezacy(), 256);
    });
}

}  // namespace
