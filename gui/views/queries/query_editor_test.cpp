/*
 * Drives the query editor and its generator the way a user would, with keys, clicks and menu
 * commands, over a short list of deliveries held in memory. Both windows are modal, so a test
 * first registers its steps with WOknieModalnym and then makes the call that opens the window; the
 * steps run while that call waits. Within the steps Edytor points to the open window, and text,
 * results and colours are read back through the fixture's helpers. Shown messages gather in
 * Komunikaty, settings live in Host.Parametry, and time moves by Zegar, so what a test expects
 * depends on the order of its steps.
 */
#include "gui/controls/rich_edit.h"
#include "gui/kit/menus.h"
#include "gui/views/drop_down_list.h"
#include "gui/views/queries/field_tree_view.h"
#include "gui/views/queries/query_editor.h"
#include "gui/views/queries/query_generator.h"
#include "gui/views/queries/result_window.h"
#include "testing/views/filtered_view_test.h"
#include <QTextBlock>

namespace {

// Edytor is set anew each time the window opens and is meant for use inside the steps, while the
// modal call is still running. Lista belongs to the fixture, so it outlives the editor, which
// keeps a reference to it.
class EdytorZapytan : public TProbaWidokuZFiltrami {
protected:
    // The list has to be filled before an editor opens, because an empty one is refused with an
    // error.
    EdytorZapytan() { Uslugi->Wczytaj(&Lista, Uslugi->NoweDaneFiltra().get()); }

    // It is closed by Esc, unless the steps have closed it.
    void WEdytorze(const std::function<void()>& kroki) {
        // Registered before the window is asked for: the call at the end returns only after the
        // window has closed, too late for any steps.
        WOknieModalnym([&](QWidget& okno) {
            Edytor = qobject_cast<TfrmObjQueryEditor*>(&okno);
            ASSERT_TRUE(Edytor);
            kroki();
            if (!okno.isVisible()) return;
            // Klawisz names no receiver, so the editor is brought to the front first; otherwise
            // Esc could go to another window that a step left active.
            PokazAktywne(okno);
            Klawisz(Qt::Key_Escape);
        });
        PokazEdytorZapytanObiektowych(Lista, u"Szukanie"_s, &Widok());
    }
    // Replaces the whole text and runs it by F5. The window is activated first for the same reason
    // as before Esc.
    void Wykonaj(const QString& zapytanie) {
        PokazAktywne(*Edytor);
        Edytor->memQuery->setPlainText(zapytanie);
        Klawisz(Qt::Key_F5);
    }
    // Call it before the query is run, as the question appears during the run. An empty value
    // stands for pressing Cancel. The value is captured by copy because the steps run after this
    // function has returned. The label shows the parameter `:od_kiedy` with a blank in place of
    // the underscore.
    static void OdpowiedzNaParametr(const QString& wartosc) {
        WOknieModalnym([wartosc](QWidget& okno) {
            EXPECT_EQ(okno.findChild<QLabel*>(u"labTekst"_s)->text(), u"od kiedy:");
            Pisz(wartosc);
            Nacisnij(okno, wartosc.isEmpty() ? u"butAnuluj"_s : u"butOk"_s);
        });
    }
    QString Tekst() const { return Edytor->memQuery->toPlainText(); }
    TQVListGrid& Wyniki() const { return *Edytor->FQVObjSelectResult->lgObjects; }
    // An empty grid gives an empty string without asking for the column, so "nothing found" can be
    // compared like any other result.
    QString Znalezione() const { return Wyniki().CzyPusto() ? QString() : TekstyKolumny(Wyniki(), u"numer"_s); }
    // Gives each coloured fragment of a line followed directly by its colour, with blanks between
    // fragments, such as `select#0000ff`. It reads the formats of the line's layout, where
    // highlighting is kept apart from the text, so a line not coloured yet gives an empty string.
    QString Kolory(int nrLinii) const {
        const QTextBlock linia = Edytor->memQuery->document()->findBlockByNumber(nrLinii);
        QStringList fragmenty;
        for (const QTextLayout::FormatRange& r : linia.layout()->formats())
            fragmenty += linia.text().mid(r.start, r.length) + r.format.foreground().color().name();
        return fragmenty.join(u' ');
    }

    TListaDostawProbnych Lista;
    TfrmObjQueryEditor* Edytor = nullptr;
};

}  // namespace

TEST_F(EdytorZapytan, ZWidokuZnajdujeWBazieIZaznaczaWiersze) {
    Otworz();
    Odpowiedz = mrYes;
    // Runs inside the editor that the view opens. The query starts with a comment in braces, and
    // descending order puts Żyto before Herbata.
    const auto szukaj = [&](QWidget& okno) {
        Edytor = qobject_cast<TfrmObjQueryEditor*>(&okno);
        ASSERT_TRUE(Edytor);
        Pisz(u"{nie pilne} select Numer where Pilna = false order by Numer desc");
        Klawisz(Qt::Key_F5);
        EXPECT_EQ(Znalezione(), u"Żyto,Herbata");
        Wyniki().ZaznaczWszystkie();
        Edytor->FQVObjSelectResult->opcSelectObjects->trigger();
    };
    // Two modal windows come one after the other. The steps for the editor are registered while
    // the question is being answered, so that they meet the second window and not the first.
    WOknieModalnym([&](QWidget& pytanie) {
        static_cast<QDialog&>(pytanie).done(mrNo);  // among all that are visible
        WOknieModalnym(szukaj);
    });
    Widok().aSzukajQVOF->trigger();
    // Herbata and Żyto have the identifiers 2 and 4, so the rows marked in the view are those
    // found by the query.
    EXPECT_EQ(Widok().DajIdZaznObiektow(true, true).Wartosci(), (std::vector{2, 4}));
    EXPECT_EQ(Komunikaty.size(), 1);
}

// The database is broken only after the view has loaded its rows, so the failure falls on the
// search itself. The four rows must stay, one message must mention the field, and no wait cursor
// may be left on.
TEST_F(EdytorZapytan, BladBazyPrzedSzukaniemZostawiaWidok) {
    Otworz();
    ZepsujBaze();
    Odpowiedz = mrYes;
    WOknieModalnym([](QWidget& pytanie) { static_cast<QDialog&>(pytanie).done(mrNo); });
    Widok().aSzukajQVOF->trigger();
    EXPECT_EQ(Komunikaty.filter(u"Pilna"_s).size(), 1);
    EXPECT_EQ(Numery(), u"Kawa,Herbata,Kakao,Żyto");
    EXPECT_FALSE(QApplication::overrideCursor());
}

// Each case puts the same parameter beside a field of another type, and the typed text must be
// converted to that type: 2 for dbID > leaves Kakao and Żyto, the rows above 2.
TEST_F(EdytorZapytan, PytaOParametryKazdegoTypu) {
    WEdytorze([&] {
        const std::tuple<QString, QString, QString> przypadki[] = {
            {u"dbID >"_s, u"2"_s, u"Kakao,Żyto"_s},
            {u"Wartosc <"_s, u"200"_s, u"Kawa"_s},
            {u"Numer ="_s, u"Żyto"_s, u"Żyto"_s},
            {u"dbID < 3 and Data ="_s, u"2020-05-06"_s, u"Kawa,Herbata"_s},
        };
        for (const auto& [warunek, wartosc, numery] : przypadki) {
            PokazAktywne(*Edytor);
            Edytor->memQuery->setPlainText(u"select Numer where %1 :od_kiedy"_s.arg(warunek));
            OdpowiedzNaParametr(wartosc);
            Edytor->findChild<QAction*>(u"aExecute"_s)->trigger();
            EXPECT_EQ(Znalezione(), numery);
        }
        // The valid answers must leave no message, as the checks at the end take messages 0 and 1
        // for the two answers that follow: first a cancelled question, then a word that is no
        // value for the last case's date.
        EXPECT_EQ(Komunikaty, QStringList());
        for (const QString& wartosc : {QString(), u"jutro"_s}) {
            OdpowiedzNaParametr(wartosc);
            Edytor->findChild<QAction*>(u"aExecute"_s)->trigger();
        }
    });
    ASSERT_EQ(Komunikaty.size(), 2);
    // The message gives the parameter by its name in the query, with the underscore that the
    // question replaces by a blank.
    EXPECT_EQ(Komunikaty[0], u"Nie podano wartości parametru \"od_kiedy\".\rZapytanie nie zostanie wykonane.");
    EXPECT_TRUE(Komunikaty[1].startsWith(u"Błąd wykonania zapytania:\r"));
}

TEST_F(EdytorZapytan, HistoriaZostajeWKonfiguracjiTakzeZBlednymZapytaniem) {
    WEdytorze([&] {
        // One valid query, a faulty one, a blank one and the faulty one again. Four runs give two
        // messages, and the history ends with two entries.
        for (const QString& zapytanie : {u"select\n Numer"_s, u"select Brak"_s, u" "_s, u"select Brak"_s})
            Wykonaj(zapytanie);
        EXPECT_EQ(Komunikaty.size(), 2);
    });
    // The newest entry comes first, the repeated query is there once and the blank one is missing.
    // An entry takes one line, so the line break inside a query is stored as `˙`. The key ends
    // with the class of the objects.
    EXPECT_EQ(Host.Parametry[u"HistoriaObjQuery_TDostawaProbna"_s], u"select Brak\r\nselect˙ Numer\r\n");
    WEdytorze([&] {
        EXPECT_EQ(Tekst(), u"select Brak");
        // The window starts at the newest of two entries, so the first step reaches the older one
        // and the second must stay there rather than run past the end.
        Klawisz(Qt::Key_Left, Qt::AltModifier);
        Klawisz(Qt::Key_Left, Qt::AltModifier);
        EXPECT_EQ(Tekst(), u"select\n Numer");
        Wyniki().setFocus();  // the keys work from the result, too
        Klawisz(Qt::Key_Right, Qt::AltModifier);
        EXPECT_EQ(Tekst(), u"select Brak");
    });
    Lista.ZerujDane();
    EXPECT_EQ(TrescBledu([&] { PokazEdytorZapytanObiektowych(Lista, {}, nullptr); }), u"Empty object list!");
}

// The stored repository gets its content only after the editor has opened without it. Closing must
// not write the editor's empty copy over that content, while the history is still saved.
TEST_F(EdytorZapytan, RepozytoriumKtoregoHostNiePodalZostajeUNiego) {
    QString& zapisane = Host.Parametry[u"RepozytoriumObjQuery_TDostawaProbna"_s];
    WEdytorze([&] {
        zapisane = u"A=select Numer\r\n"_s;  // it answers again
        Wykonaj(u"select Numer"_s);
    });
    EXPECT_EQ(zapisane, u"A=select Numer\r\n");
    EXPECT_EQ(Host.Parametry[u"HistoriaObjQuery_TDostawaProbna"_s], u"select Numer\r\n");
}

TEST_F(EdytorZapytan, RepozytoriumPamietaWykonujeIUsuwa) {
    QString& zapisane = Host.Parametry[u"RepozytoriumObjQuery_TDostawaProbna"_s];
    // A line without `=` has no name to show. It must give no menu entry, yet survive each save
    // unchanged.
    zapisane = u"uszkodzona linia"_s;
    WEdytorze([&] {
        Nacisnij(*Edytor, u"butRepozZapyt"_s);
        Edytor->memQuery->setPlainText(u"select Numer\nwhere dbID = 2"_s);
        // The answers are used one per pass. The first two are refused, for the `=` that separates
        // name from query and for the line break that separates entries. The third is accepted,
        // and the fourth repeats it in other letter case.
        Odpowiedzi = {u"a=b"_s, u"a\nb"_s, u"A & B"_s, u"a & b"_s};
        for (int nr = 0; nr < 4; ++nr)
            Edytor->ppmMemQuery->actions().first()->trigger();
    });
    ASSERT_EQ(Komunikaty.size(), 4);
    EXPECT_TRUE(Komunikaty[0].startsWith(u"Brak zapytań w repozytorium.\r"));
    EXPECT_EQ(Komunikaty[3], u"Zapytanie o podanej nazwie już jest zapisane.");
    // The ampersand is stored as typed, although menus give it a meaning of their own, and the
    // line break of the query becomes `˙`.
    EXPECT_EQ(zapisane, u"uszkodzona linia\r\nA & B=select Numer˙where dbID = 2\r\n");

    WEdytorze([&] {
        ASSERT_EQ(Edytor->ppmRepozytoriumZapyt->actions().size(), 1);
        const QMenu& pozycja = *Edytor->ppmRepozytoriumZapyt->actions().first()->menu();
        ZnajdzPozycjeMenu(pozycja, u"Wykonaj"_s)->trigger();
        EXPECT_EQ(Znalezione(), u"Herbata");
        // No comes first and must keep the entry. Yes comes last, because it removes the entry
        // whose submenu `pozycja` refers to.
        for (const int odpowiedz : {mrNo, mrYes}) {
            Odpowiedz = odpowiedz;
            ZnajdzPozycjeMenu(pozycja, u"Usuń"_s)->trigger();
            EXPECT_EQ(Edytor->ppmRepozytoriumZapyt->isEmpty(), odpowiedz == mrYes);
        }
    });
    EXPECT_EQ(zapisane, u"uszkodzona linia\r\n");
}

TEST_F(EdytorZapytan, UszkodzonyPlikDajeBladINiczegoNieZmienia) {
    const QString dobry = Katalog + u"dobry.qvof"_s, zly = Katalog + u"zly.qvof"_s;
    WEdytorze([&] {
        Wykonaj(u"select Numer where dbID = 1"_s);
        Edytor->ZapiszWPliku(dobry);
        Edytor->WczytajZPliku(zly);
        Edytor->WczytajZPliku(Katalog);
        // With the missing file and the folder tried above, these four contents make the six read
        // errors counted below. The explicit lengths 7 and 5 keep the zero bytes inside the data;
        // without them the array would end at the first one.
        for (const QByteArray& bajty : {QByteArray("PK\3\4\0\0x", 7), QByteArray("\xEF\xBB\xBFselect \xC5"),
                 QByteArray("\xEF\xBB\xBF\xFFselect"), QByteArray("\xFF\xFEs\0e", 5)}) {
            Zapisz(zly, bajty);
            Edytor->WczytajZPliku(zly);
        }
        EXPECT_EQ(Komunikaty.filter(u"Błąd odczytu pliku:\r"_s).size(), 6);
        // `dobry` is a file by now, so a path that treats it as a folder cannot be written.
        Edytor->ZapiszWPliku(dobry + u"/pod.qvof"_s);
        EXPECT_TRUE(Komunikaty.last().startsWith(u"Błąd zapisu pliku:\r"));
        EXPECT_EQ(Tekst(), u"select Numer where dbID = 1");
        EXPECT_EQ(Znalezione(), u"Kawa");

        Nacisnij(*Edytor, u"butWyczysc"_s);
        EXPECT_EQ(Tekst(), u"");
        // Loading brings back the text but does not run it, so the result stays empty after the
        // clearing.
        Edytor->WczytajZPliku(dobry);
        EXPECT_EQ(Tekst(), u"select Numer where dbID = 1");
        EXPECT_EQ(Znalezione(), u"");
    });
}

TEST_F(EdytorZapytan, SkrotyZapisujaIWczytujaPlik) {
    // Opens the file window by a shortcut and accepts it with a full path. `fileNameEdit` is the
    // name field of Qt's own file dialog, so the steps depend on that dialog being shown and not
    // the system's.
    const auto zPlikiem = [&](Qt::Key klawisz, const QString& nazwa) {
        PokazAktywne(*Edytor);
        WOknieModalnym([&](QWidget& okno) {
            okno.findChild<QLineEdit*>(u"fileNameEdit"_s)->setText(Katalog + nazwa);
            static_cast<QDialog&>(okno).accept();
        });
        QKeyEvent skrot(QEvent::KeyPress, klawisz, Qt::AltModifier);  // without Alt itself, which would run the loop
        QApplication::sendEvent(Edytor->memQuery, &skrot);
    };
    WEdytorze([&] {
        // The query is given as pasted program text. When it comes back the outer quotes, the plus
        // and the comma are gone and doubled quotes are single, while the blank before the line
        // break stays, as it stood inside the quotes. Saving as `szukaj` must also add the
        // extension used for loading.
        Edytor->memQuery->setPlainText(u"'select Numer ' +\n'where Numer = ''Київ''',"_s);
        zPlikiem(Qt::Key_Z, u"szukaj"_s);
        Edytor->memQuery->clear();
        zPlikiem(Qt::Key_O, u"szukaj.qvof"_s);
        EXPECT_EQ(Tekst(), u"select Numer \nwhere Numer = 'Київ'");
    });
    EXPECT_EQ(Komunikaty, QStringList());
}

TEST_F(EdytorZapytan, KolorujeToCoWidac) {
    WEdytorze([&] {
        Edytor->WczytajZapytanie(u"{select\n} or\nselect Numer"_s + u"\nor"_s.repeated(100));
        EXPECT_EQ(Kolory(0), u"{select#008000");
        EXPECT_EQ(Kolory(1), u"}#008000");
        EXPECT_EQ(Kolory(2), u"select#0000ff");
        EXPECT_EQ(Kolory(102), u"");
        Klawisz(Qt::Key_End, Qt::ControlModifier);
        Edytor->UpdateActions();
        EXPECT_EQ(Kolory(102), u"or#0000ff");
        // A change is analysed at most once in AnalizujCoMs, so the clock moves on before the key.
        // The letter turns `or` into `ord`, which is no keyword, and the colour must go without
        // moving the cursor.
        Zegar.Przesun(TfrmObjQueryEditor::AnalizujCoMs);
        Pisz(u"d");
        EXPECT_EQ(Kolory(102), u"");
        EXPECT_TRUE(Edytor->memQuery->textCursor().atEnd());
    });
}

TEST_F(EdytorZapytan, GeneratorPiszeZapytanieIPamietaWybor) {
    WEdytorze([&] {
        WOknieModalnym([&](QWidget& okno) {
            auto& generator = static_cast<TfrmGenerujObjQuery&>(okno);
            generator.bedSzukaj->setFocus();
            Pisz(u"numer");
            Zegar.Przesun(TfrmGenerujObjQuery::SzukajPoMs);
            const auto* trafienia = okno.findChild<TfrmDropDownList*>();
            ASSERT_TRUE(trafienia && trafienia->isVisible());
            EXPECT_EQ(trafienia->lbListBox->item(0)->text(), u"Numer - Numer");
            // Down enters the list of hits, Return goes to the chosen field in the tree and Space
            // ticks it. Each key goes to whatever has the focus, so pending events are handled
            // before the next one.
            for (const Qt::Key klawisz : {Qt::Key_Down, Qt::Key_Return, Qt::Key_Space}) {
                Klawisz(klawisz);
                QApplication::processEvents();
            }
            TWidokDrzewaPol& drzewo = *generator.vstDrzewoObiektu;
            // Typing in the description column renames the field, which then appears as the alias
            // in `AS "Co"`.
            drzewo.setCurrentIndex(drzewo.currentIndex().siblingAtColumn(TWidokDrzewaPol::kolOpis));
            Pisz(u"Co");
            Klawisz(Qt::Key_Return);
            QApplication::processEvents();

            EXPECT_FALSE(drzewo.MoznaRozwinacPoziom(true));
            drzewo.RozwinPoziom(false);
            EXPECT_TRUE(drzewo.MoznaRozwinacPoziom(true) && !drzewo.MoznaRozwinacPoziom(false));

            generator.bedSzukaj->setFocus();
            generator.bedSzukaj->setText(u"towar"_s);
            Zegar.Przesun(TfrmGenerujObjQuery::SzukajPoMs);
            EXPECT_TRUE(trafienia->isVisible());
            // The first Esc may close only the list of hits; the window has to stay open for OK.
            Klawisz(Qt::Key_Escape);
            EXPECT_TRUE(okno.isVisible() && !trafienia->isVisible());
            Nacisnij(okno, u"butOk"_s);
        });
        Nacisnij(*Edytor, u"butGenerator"_s);
        EXPECT_EQ(Tekst(), u"SELECT Numer AS \"Co\"\n");
        Wykonaj(Tekst());
        EXPECT_EQ(Znalezione(), u"Kawa,Herbata,Kakao,Żyto");

        WOknieModalnym([&](QWidget& okno) {
            auto& generator = static_cast<TfrmGenerujObjQuery&>(okno);
            // Numer is still ticked from the first visit. Switching the descriptions off drops the
            // alias and leaves the bare field.
            Nacisnij(okno, u"chbOpisy"_s);
            EXPECT_EQ(generator.memZapytanie->toPlainText(), u"SELECT Numer\n");
            // The tick is set in the tree's data rather than by the user in the view, so the text
            // is regenerated explicitly.
            generator.vstDrzewoObiektu->Drzewo().Zaznacz(0, true);
            generator.GenerujTekst();
            Nacisnij(okno, u"butOk"_s);
        });
        Nacisnij(*Edytor, u"butGenerator"_s);
        Wykonaj(Tekst());  // whatever it offers can be asked for
        EXPECT_EQ(Komunikaty, QStringList());
    });
}

TEST_F(EdytorZapytan, GeneratorZeSkrotuPrzechodziDoKliknietegoTrafienia) {
    WEdytorze([&] {
        WOknieModalnym([&](QWidget& okno) {
            auto& generator = static_cast<TfrmGenerujObjQuery&>(okno);
            generator.bedSzukaj->setFocus();
            generator.bedSzukaj->setText(u"miasto"_s);
            Zegar.Przesun(TfrmGenerujObjQuery::SzukajPoMs);
            QApplication::processEvents();
            const auto& trafienia = *okno.findChild<TfrmDropDownList*>()->lbListBox;
            Kliknij(*trafienia.viewport(), trafienia.visualItemRect(trafienia.item(0)).center());
            // The focus may reach the tree only after the click has been processed, so Space waits
            // for it. The field lies inside another object, hence the path `Adres.Miasto` in the
            // query and only `Miasto` as its alias.
            ASSERT_TRUE(QTest::qWaitFor([&] { return generator.vstDrzewoObiektu->hasFocus(); }));
            Klawisz(Qt::Key_Space);
            Nacisnij(okno, u"butOk"_s);
        });
        QKeyEvent skrot(QEvent::KeyPress, Qt::Key_G, Qt::AltModifier);
        QApplication::sendEvent(Edytor->memQuery, &skrot);
        EXPECT_EQ(Tekst(), u"SELECT Adres.Miasto AS \"Miasto\"\n");
    });
}
