/*
 * A modal window for writing text queries against one list of objects and running them. The text
 * is compiled into a filter, its parameters are asked for, and the result goes to a window docked
 * in the lower part. Earlier queries are kept in a history and named ones in a repository; both
 * are text lists filled before the window is shown and written back after it closes. Changes of
 * the text lead to `memQueryChange`, which updates the actions and colours the visible lines, at
 * once or later from `UpdateActions`. Failures of the guarded steps are shown as messages and end
 * there.
 */
#include "gui/views/queries/query_editor.h"
#include "base/core/text_cuts.h"
#include "base/text/text_queries.h"
#include "gui/controls/plain.h"
#include "gui/controls/rich_edit.h"
#include "gui/controls/standard.h"
#include "gui/forms/messages/markup.h"
#include "gui/kit/application.h"
#include "gui/kit/cursor.h"
#include "gui/kit/dialogs.h"
#include "gui/kit/file_dialogs.h"
#include "gui/kit/fonts.h"
#include "gui/kit/layout.h"
#include "gui/kit/menus.h"
#include "gui/views/parameter_window.h"
#include "gui/views/queries/query_generator.h"
#include "gui/views/queries/query_text.h"
#include "gui/views/queries/result_window.h"
#include "persistence/queries/execution.h"
#include "services/interfaces/program_config.h"
#include <QScopedValueRollback>
#include <QSplitter>
#include <QTextBlock>

constexpr QStringView BladZapytania = u"Błąd wykonania zapytania:\r";

void PokazEdytorZapytanObiektowych(TListaBazowa& lista, const QString& tytul, IGUIDok* guiDok) {
    // The class is taken from the first object, here and when compiling, so an empty list cannot
    // be queried.
    if (lista.ListaPusta()) ZglosBlad(u"Empty object list!"_s);
    if (!ZapewnijAplikacje()) return;
    TfrmObjQueryEditor okno(lista, tytul, guiDok);
    const QString klasa = lista.GetObiekty(0)->Klasa().Nazwa().toString();
    // The keys contain the class name, so each class has its own history and repository. The
    // pointers lead into the window, which must outlive the loops.
    const std::pair<QString, TStringList*> teksty[] = {{u"HistoriaObjQuery_"_s + klasa, &okno.FHistoriaObjQuery},
        {u"RepozytoriumObjQuery_"_s + klasa, &okno.FRepozytoriumObjQuery}};
    const auto konfig = okno.DajInterfejs<IKonfigProgramu>();
    QStringList odczytane;
    // Has to run before `ShowModal`, since `DoShow` loads the history entry and builds the
    // repository menu from these lists. What is remembered is the text as the list gives it back,
    // so that a mere difference in form from the stored value does not count as a change.
    for (const auto& [klucz, linie] : teksty) {
        if (konfig) linie->SetText(konfig->OdczytajParametr(klucz));
        odczytane.append(linie->Text());
    }
    okno.ShowModal();
    // A host that did not answer may have queries all the same: what nobody has changed stays as it is there.
    for (int nr = 0; const auto& [klucz, linie] : teksty)
        if (linie->Text() != odczytane[nr++] && konfig) konfig->ZapiszParametr(klucz, linie->Text());
}

// False after an error, which has been shown behind `wstep`.
static bool WykonajLubPokazBlad(QStringView wstep, const std::function<void()>& krok) {
    try {
        WykonajZKursorem(krok);
        return true;
    } catch (const Exception& blad) {
        // Only `Exception` is turned into a message; other types pass on to the caller.
        PokazKomunikatOK(wstep.toString() + TekstDoslowny(blad.Message), mtError);
        return false;
    }
}

// ---- Life

TfrmObjQueryEditor::TfrmObjQueryEditor(TListaBazowa& lista, const QString& tytul, IGUIDok* guiDok)
    : TQVForm(u"frmObjQueryEditor"_s, u"Edytor zapytań obiektowych"_s, dynamic_cast<QWidget*>(guiDok)),
      memQuery(Nowa<TQVRichEdit>(u"memQuery"_s)), FQVObjSelectResult(new TfrmQVObjSelectResult(this)),
      ppmMemQuery(new TQVPopupMenu(this)), ppmRepozytoriumZapyt(new TQVPopupMenu(this)), FQVObjectList(lista),
      FIntGUIDok(guiDok), FResultTitle(tytul) {
    constexpr int najnizszaCzesc = 100;
    // The actions come before `UtworzPasekOpcji`, which hands them to the buttons.
    aExecute = DodajAkcje(u"aExecute"_s, u"queries/run"_s, &TfrmObjQueryEditor::aExecuteExecute);
    aSave = DodajAkcje(u"aSave"_s, u"queries/save"_s, &TfrmObjQueryEditor::aSaveExecute);
    aWyczysc = DodajAkcje(u"aWyczysc"_s, u"forms/GUMKA"_s, &TfrmObjQueryEditor::aWyczyscExecute);
    auto* pnlOptions = Nowa<TQVPanel>(u"pnlOptions"_s);
    auto* pnlWynik = Nowa<TQVPanel>(u"pnlQVObjSelectResult"_s);
    auto* splResult = Nowa<QSplitter>(u"splResult"_s);
    pnlOptions->setLayout(BezMarginesow(UtworzPasekOpcji()));
    splResult->addWidget(memQuery);
    splResult->addWidget(pnlWynik);
    setLayout(Kolumna({pnlOptions, splResult}));
    DodajNaglowek(windowTitle());
    setMinimumSize(640, 400);
    resize(784, 562);
    Position = poScreenCenter;

    pnlOptions->setFrameShape(QFrame::NoFrame);
    pnlOptions->setFixedHeight(32);
    pnlWynik->setFrameShape(QFrame::NoFrame);
    pnlWynik->setMinimumHeight(najnizszaCzesc + 1);
    memQuery->setMinimumHeight(najnizszaCzesc);
    splResult->setOrientation(Qt::Vertical);
    splResult->setChildrenCollapsible(false);
    // When the window grows, the query field keeps its height and the result takes the rest.
    splResult->setStretchFactor(0, 0);
    splResult->setStretchFactor(1, 1);
    splResult->setSizes({120, najnizszaCzesc + 1});

    FQVObjSelectResult->Dokuj(*pnlWynik);
    // Choosing objects in the result closes this window too, with `mrCancel`.
    FQVObjSelectResult->FOnSelectObjects = [this] { done(mrCancel); };
    // Keys pressed in the docked result window get the same shortcuts. `klawisz` is passed on by
    // reference, so a key used here comes back as 0.
    FQVObjSelectResult->OnKeyDown = [this](
                                        QWidget&, int& klawisz, Qt::KeyboardModifiers mod) { KeyDown(klawisz, mod); };

    ppmMemQuery->setObjectName(u"ppmMemQuery"_s);
    ppmRepozytoriumZapyt->setObjectName(u"ppmRepozytoriumZapyt"_s);
    // Needed before `OdswiezAkcje` runs, which switches this item together with the three actions.
    opcDodajDoRepozytorium = DodajPozycjeMenu(*ppmMemQuery, u"opcDodajDoRepozytorium"_s,
        u"Dodaj do repozytorium zapytań"_s, [this](QAction&) { opcDodajDoRepozytoriumClick(); });
    memQuery->PopupMenu = ppmMemQuery;
    memQuery->setFont(Czcionka(u"Courier New"_s, -12));
    memQuery->setLineWrapMode(QTextEdit::NoWrap);
    // Pasted text loses its own formatting, as the colours here belong to the analysis.
    memQuery->setAcceptRichText(false);
    memQuery->ObsluzSchowek = true;
    memQuery->UstawMaxLength(NajdluzszeZapytanie);
    memQuery->setFocus();
    connect(memQuery, &QTextEdit::textChanged, this, &TfrmObjQueryEditor::memQueryChange);
    // The field is still empty, so this turns off running, saving, clearing and adding until
    // something is typed.
    OdswiezAkcje();
}

QAction* TfrmObjQueryEditor::DodajAkcje(
    const QString& nazwa, const QString& ikona, void (TfrmObjQueryEditor::*wykonaj)()) {
    auto* akcja = new QAction(Ikona(ikona), {}, this);
    akcja->setObjectName(nazwa);
    // The method pointer is copied into the lambda, because that lives as long as the connection
    // and the parameter does not. The inner lambda may use references, being made anew at each
    // trigger.
    connect(akcja, &QAction::triggered, this, [this, wykonaj] { WykonajWOknie([&] { (this->*wykonaj)(); }); });
    return akcja;
}

QLayout* TfrmObjQueryEditor::UtworzPasekOpcji() {
    const auto przycisk = [](const QString& nazwa, const QString& hint) {
        TQVButton* nowy = Staly(Nowa<TQVBitBtn>(nazwa), 30, 28);
        UstawHintKontrolki(*nowy, hint);
        return nowy;
    };
    // A button tied to an action is enabled and disabled with it; the others from `zwykly` call
    // their method directly and have to be switched by hand, as the history buttons are.
    const auto zAkcja = [&](const QString& nazwa, const QString& hint, QAction* akcja) {
        TQVButton* nowy = przycisk(nazwa, hint);
        nowy->UstawAkcje(*akcja);
        return nowy;
    };
    const auto zwykly = [&](const QString& nazwa, const QString& hint, const QString& ikona, auto klikniecie) {
        TQVButton* nowy = przycisk(nazwa, hint);
        nowy->setIcon(Ikona(ikona));
        connect(nowy, &QPushButton::clicked, this, klikniecie);
        return nowy;
    };
    auto* labFormaty =
        Nowa<TQVLabel>(u"labFormaty"_s, u"Wymagany format daty to RRRR-MM-DD\nWymagany format czasu to GG:MM:SS"_s);
    UstawKolorTekstu(*labFormaty, clGreen);
    labFormaty->setIndent(8);
    // Position 0 is where a run query puts the history, and higher numbers lie further back: left
    // therefore adds one and right takes one away.
    QLayout* pasek = Wiersz({
        butHistoriaLewo = zwykly(u"butHistoriaLewo"_s, u"Poprzednie zapytanie\r(Alt + strzałka w lewo)"_s,
            u"choice/left"_s, [this] { IdzWHistorii(1); }),
        butHistoriaPrawo = zwykly(u"butHistoriaPrawo"_s, u"Następne zapytanie\r(Alt + strzałka w prawo)"_s,
            u"choice/right"_s, [this] { IdzWHistorii(-1); }),
        zAkcja(u"butExecute"_s, u"Wykonaj zapytanie (F5)"_s, aExecute),
        zwykly(u"butLoad"_s, u"Wczytaj zapytanie z pliku (Alt+O)"_s, u"forms/KATALOG"_s, [this] { butLoadClick(); }),
        zAkcja(u"butSave"_s, u"Zapisz zapytanie do pliku (Alt + Z)"_s, aSave),
        zwykly(u"butGenerator"_s, u"Generator zapytań obiektowych"_s, u"queries/generator"_s,
            [this] { butGeneratorClick(); }),
        zAkcja(u"butWyczysc"_s, u"Wyczyść zapytanie"_s, aWyczysc),
        butRepozZapyt = zwykly(u"butRepozZapyt"_s, u"Repozytorium zapytań obiektowych"_s, u"queries/repository"_s,
            [this] { butRepozZapytClick(); }),
        labFormaty,
        {},
        Zamykajacy(u"butAnuluj"_s, u"Zamknij"_s, mrCancel),
    });
    pasek->setSpacing(3);
    butRepozZapyt->PopupMenu = ppmRepozytoriumZapyt;
    return pasek;
}

void TfrmObjQueryEditor::DoShow() {
    TQVForm::DoShow();
    // A step of 0 loads the current entry without moving, so the window opens with a query from
    // the history if there is one.
    IdzWHistorii(0);
    // The menu is filled only while it is empty, so showing the window again does not double its
    // items.
    if (!ppmRepozytoriumZapyt->isEmpty()) return;
    for (const QString& linia : FRepozytoriumObjQuery)
        if (linia.indexOf(u'=') > 0) DodajPozycjeRepozytorium(linia);
}

void TfrmObjQueryEditor::KeyDown(int& klawisz, Qt::KeyboardModifiers mod) {
    // Arrows on the numeric pad carry this modifier, and would otherwise be turned away by the
    // next test.
    mod &= ~Qt::KeypadModifier;
    if (mod && mod != Qt::AltModifier) return;
    // The key counts as used from the start; the default branch below gives it back when no
    // shortcut fits.
    const int wcisniety = std::exchange(klawisz, 0);
    if (wcisniety == Qt::Key_Escape) return done(mrCancel);
    if (wcisniety == Qt::Key_F5) return aExecute->trigger();
    // Without Alt the value is 0, which matches no case, so plain letters and arrows reach the
    // text field.
    switch (mod ? wcisniety : 0) {
    // Respects the disabled state, so the keys cannot step past the ends of the history.
    case Qt::Key_Left: return butHistoriaLewo->ClickIfEnabled();
    case Qt::Key_Right: return butHistoriaPrawo->ClickIfEnabled();
    case Qt::Key_G: return butGeneratorClick();
    case Qt::Key_O: return butLoadClick();
    case Qt::Key_Z: return aSave->trigger();
    default: klawisz = wcisniety;
    }
}

// ---- The text

void TfrmObjQueryEditor::WczytajZapytanie(const QString& zapytanie) {
    {
        // Keeps `memQueryChange` from analysing while the text is being put in. Both flags return
        // to their old values at the end of the block, and one full analysis follows.
        const QScopedValueRollback rozpakowanie(FTrwaRozpakowanie, true);
        const QScopedValueRollback bezUndo(memQuery->WylaczRejestrUndo, true);
        memQuery->setPlainText(RozpakujZapytanie(zapytanie, CzyShiftWcisniety()));
    }
    AnalizujZapytanie(true);
}

void TfrmObjQueryEditor::memQueryChange() {
    // A change reported while the colours are being set is not an edit. Without this the analysis
    // could call for itself again.
    if (FTrwaAnalizaZapytania) return;
    FBylaZmiana = true;
    OdswiezAkcje();
    // Too soon after the last analysis the text is only marked as changed, and `UpdateActions`
    // catches up. Fast typing thus does not analyse at each key.
    if (!FTrwaRozpakowanie && ZegarOkien().Milisekundy() - FCzasOstatniejAnalizy >= AnalizujCoMs)
        AnalizujZapytanie(false);
}

void TfrmObjQueryEditor::OdswiezAkcje() {
    bool jestTekst = false;
    // Goes line by line and stops at the first that is not empty, so it need not copy a long text
    // at each keystroke.
    for (QTextBlock linia = memQuery->document()->begin(); linia.isValid() && !jestTekst; linia = linia.next())
        jestTekst = !JestPusty(linia.text());
    for (QAction* akcja : {aExecute, aSave, aWyczysc, opcDodajDoRepozytorium})
        akcja->setEnabled(jestTekst);
}

void TfrmObjQueryEditor::UpdateActions() {
    TQVForm::UpdateActions();
    // Picks up postponed changes and also scrolling, which changes the visible lines without
    // changing the text. With neither, the call returns early.
    AnalizujZapytanie(false);
}

// The colours lie over the text and are no part of it: the caret, the scroll position and the undo steps stay.
// Lines that are not seen get theirs when they come into view.
void TfrmObjQueryEditor::AnalizujZapytanie(bool bezwarunkowo) {
    // The lines at the top and bottom edge of the viewport bound the work.
    const int pierwsza = memQuery->cursorForPosition({0, 0}).blockNumber();
    const int ostatnia = memQuery->cursorForPosition({0, memQuery->viewport()->height()}).blockNumber();
    if (!bezwarunkowo && !FBylaZmiana && pierwsza == FPierwszaLinia && ostatnia == FOstatniaLinia) return;
    const QScopedValueRollback analiza(FTrwaAnalizaZapytania, true);
    // Cleared before the colouring and not after it, together with the noted range, so the next
    // call compares with what is handled now.
    FBylaZmiana = false;
    FPierwszaLinia = pierwsza;
    FOstatniaLinia = ostatnia;
    FCzasOstatniejAnalizy = ZegarOkien().Milisekundy();

    QTextCharFormat komentarz, slowoKluczowe;
    komentarz.setForeground(QColor(clGreen));
    slowoKluczowe.setForeground(QColor(clBlue));
    slowoKluczowe.setFontWeight(QFont::Bold);
    QTextDocument& dokument = *memQuery->document();
    // The comment is measured from the start of the whole text, so its length is also the position
    // where it ends.
    const int koniecKomentarza = DlugoscKomentarzaZapytania(dokument.toPlainText());
    for (int nr = pierwsza; nr <= ostatnia; ++nr) {
        const QTextBlock linia = dokument.findBlockByNumber(nr);
        const QString tekst = linia.text();
        QList<QTextLayout::FormatRange> kolory;
        if (linia.position() < koniecKomentarza) {
            // The length of a block counts its separator, hence the -1. With a comment of 30
            // characters, a line starting at 20 gets 10 green ones; a line lying wholly inside is
            // green to its end. A line that begins in the comment gets no keyword colours.
            kolory += {0, std::min(koniecKomentarza - linia.position(), linia.length() - 1), komentarz};
        } else {
            // The words are views into `tekst`, so the distance between the two pointers is the
            // column. `tekst` must stay alive and unchanged until then.
            for (const QStringView slowo : SlowaKluczoweWLinii(tekst))
                kolory += {int(slowo.data() - tekst.data()), int(slowo.size()), slowoKluczowe};
        }
        // Unchanged lines are left alone, which spares their repainting.
        if (linia.layout()->formats() == kolory) continue;
        linia.layout()->setFormats(kolory);
        // Setting formats on the layout does not redraw anything by itself; this makes the
        // document lay out and paint the line again.
        dokument.markContentsDirty(linia.position(), linia.length());
    }
}

void TfrmObjQueryEditor::aWyczyscExecute() { memQuery->clear(); }

// ---- Running

bool TfrmObjQueryEditor::Kompiluj(TQVObjectFilter& filtr) {
    // Serves both to prepare a run and to test a query before it goes into the repository. After
    // false the error has been shown already, and the filter must not be used.
    return WykonajLubPokazBlad(BladZapytania, [&] {
        filtr.SetQVObjectClass(&FQVObjectList.GetObiekty(0)->Klasa());
        filtr.SetQVObjectQuery(ZapytanieDoWykonania(memQuery->toPlainText()));
    });
}

bool TfrmObjQueryEditor::PobierzParametry(TQVObjectFilter& filtr) {
    // The parameters are those of the compiled query, so `Kompiluj` has to succeed first. Values
    // are written into the filter itself.
    for (TQVOFParam& parametr : filtr.QVObjectQuery().Params()) {
        QString wartosc;
        if (!PokazOknoPobraniaParametru(
                QString(parametr.ParamName()).replace(u'_', u' '), wartosc, {}, u"Parametr zapytania:"_s)) {
            PokazKomunikatFmt(u"Nie podano wartości parametru \"%s\".\rZapytanie nie zostanie wykonane.",
                {TekstDoslowny(parametr.ParamName())}, mtInformation);
            return false;
        }
        // A value that the parameter refuses ends the whole run; it is not asked for again.
        if (!WykonajLubPokazBlad(BladZapytania, [&] { parametr.SetValue(wartosc); })) return false;
    }
    return true;
}

void TfrmObjQueryEditor::WykonajZapytanie() {
    TQVObjectFilter filtr;
    // The order matters: without a compiled query there are no parameters to ask for.
    if (!Kompiluj(filtr) || !PobierzParametry(filtr)) return;
    WykonajLubPokazBlad(BladZapytania, [&] {
        const auto wynik = Utworz<TImplemIQVObjSelectResult>();
        TQVObjQuery::QVObjQuery(FQVObjectList, {}, {}, *wynik, true, &filtr);
        // Reached only when the query has run through, so after an error in it the earlier result
        // stays on view.
        FQVObjSelectResult->UnpackData(wynik, FResultTitle, FIntGUIDok);
    });
}

// The text goes into the history even if it failed or was given up, so it can be called back and
// corrected. The buttons are refreshed last, as they depend on both the position and the new
// number of entries.
void TfrmObjQueryEditor::aExecuteExecute() {
    WykonajZapytanie();
    FAktPozWHist = 0;
    DopiszDoHistoriiZapytan(FHistoriaObjQuery, memQuery->toPlainText());
    OdswiezPrzyciskiHistorii();
}

// Used when another text is loaded from a file or generated, so that an old result does not stand
// below a query it did not come from.
void TfrmObjQueryEditor::WyczyscWynik() { FQVObjSelectResult->UnpackData({}, {}, nullptr); }

void TfrmObjQueryEditor::butGeneratorClick() {
    const TKlasa& klasa = JakoLubBlad<TObiekt>(*FQVObjectList.GetObiekty(0)).Klasa();
    if (FPoprzWybranePola.empty()) FPoprzWybranePola = {-1};  // ticks nothing, but asks for the choice
    QString zapytanie;
    // When the generator gives nothing, the text and the result stay as they were.
    if (!GenerujZapytanieObiektowe(klasa, zapytanie, FPoprzWybranePola, false, false)) return;
    // Goes straight into the field without `RozpakujZapytanie`; the colours follow through
    // `memQueryChange`.
    memQuery->setPlainText(zapytanie);
    WyczyscWynik();
}

// ---- Files

void TfrmObjQueryEditor::butLoadClick() {
    TOpenDialog OpenDlg;
    OpenDlg.Title = u"Wybierz plik z zapytaniem obiektowym:"_s;
    OpenDlg.DefaultExt = u"qvof"_s;
    OpenDlg.Filter = u"Zapytania obiektowe (*.qvof)|*.qvof|Wszystkie pliki (*.*)|*.*"_s;
    if (OpenDlg.Execute()) WczytajZPliku(OpenDlg.FileName);
}

void TfrmObjQueryEditor::WczytajZPliku(const QString& plik) {
    WykonajLubPokazBlad(u"Błąd odczytu pliku:\r", [&] {
        // The file is read before the field is touched, so a failed read leaves both the text and
        // the result in place.
        WczytajZapytanie(WczytajPlikZapytania(plik));
        WyczyscWynik();
    });
}

void TfrmObjQueryEditor::aSaveExecute() {
    // Without a chosen file nothing is written.
    if (QString plik; WybierzPlikDoZapisu(plik, u"qvof"_s, {}, u"Zapytania obiektowe (*.qvof)|*.qvof"_s, {}, true, 1))
        ZapiszWPliku(plik);
}

void TfrmObjQueryEditor::ZapiszWPliku(const QString& plik) {
    WykonajLubPokazBlad(u"Błąd zapisu pliku:\r", [&] { ZapiszPlikZapytania(plik, memQuery->toPlainText()); });
}

// ---- The history

void TfrmObjQueryEditor::IdzWHistorii(int oIle) {
    FAktPozWHist += oIle;
    // Must come between the step and the access below, because the step may leave the range and
    // this call brings it back.
    OdswiezPrzyciskiHistorii();
    if (FHistoriaObjQuery.Count() > 0) WczytajZapytanie(ZapytanieZPostaciZapisanej(FHistoriaObjQuery[FAktPozWHist]));
}

void TfrmObjQueryEditor::OdswiezPrzyciskiHistorii() {
    // Outside the range the position goes to 0, on whichever side it left: with 3 entries, 2 plus
    // 1 gives 3 and then 0. At 0 the right button is off, and at 2 the left one.
    if (FAktPozWHist < 0 || FAktPozWHist >= FHistoriaObjQuery.Count()) FAktPozWHist = 0;
    butHistoriaPrawo->setEnabled(FAktPozWHist > 0);
    butHistoriaLewo->setEnabled(FAktPozWHist < FHistoriaObjQuery.Count() - 1);
}

// ---- The repository

void TfrmObjQueryEditor::opcDodajDoRepozytoriumClick() {
    // Only a query that compiles may be stored. The filter serves for this test alone and is
    // dropped at once.
    if (TQVObjectFilter filtr; !Kompiluj(filtr)) return;
    const QString nazwa = PrzytnijTekst(
        PobierzTekst(u"Dodanie nowego zapytania do repozytorium"_s, u"Podaj nazwę dla nowego zapytania"_s, {}));
    if (nazwa.isEmpty()) return;
    // In the list an entry is one line of the form name=query. A "=" in the name would move the
    // border between the two, and a line break would tear the entry apart.
    if (nazwa.contains(u'=') || nazwa.contains(u'\r') || nazwa.contains(u'\n')) {
        PokazKomunikatOK(u"Nazwa zapytania nie może zawierać znaku \"=\" ani znaków końca linii."_s, mtInformation);
    } else if (FRepozytoriumObjQuery.IndexOfName(nazwa) >= 0) {
        PokazKomunikatOK(u"Zapytanie o podanej nazwie już jest zapisane."_s, mtInformation);
    } else {
        // The same line goes into the list and the menu item, since removal later looks it up by
        // its full text.
        const QString linia = nazwa + u'=' + PostacZapisanaZapytania(memQuery->toPlainText());
        FRepozytoriumObjQuery.Add(linia);
        DodajPozycjeRepozytorium(linia);
    }
}

void TfrmObjQueryEditor::butRepozZapytClick() {
    // The menu stands for the repository here: when it has no items, the user is told how to add
    // one.
    if (!ppmRepozytoriumZapyt->isEmpty()) return PokazMenuPrzycisku(*butRepozZapyt, *ppmRepozytoriumZapyt);
    PokazKomunikatOK(u"Brak zapytań w repozytorium.\rAby dodać zapytanie do repozytorium\r"
                     "kliknij prawym przyciskiem myszy w polu edycji zapytania\r"
                     "i wybierz z menu opcję \"Dodaj do repozytorium zapytań\"."_s,
        mtInformation);
}

void TfrmObjQueryEditor::DodajPozycjeRepozytorium(const QString& linia) {
    // The name ends at the first "=". The query is all behind it, further signs included:
    // "Ceny=Cena=5" gives the name "Ceny" and the query "Cena=5".
    QMenu* pozycja = ppmRepozytoriumZapyt->addMenu(NapisBezSkrotu(linia.section(u'=', 0, 0)));
    DodajPozycjeMenu(*pozycja, u"Wykonaj"_s, u"Wykonaj"_s, [this, linia](QAction&) {
        WczytajZapytanie(ZapytanieZPostaciZapisanej(linia.section(u'=', 1)));
        // Loading the text has already refreshed the action, so an entry with an empty query is
        // loaded but not run.
        aExecute->trigger();
    });
    // Both lambdas hold their own copy of the line, as the parameter is gone by the time of the
    // click.
    DodajPozycjeMenu(
        *pozycja, u"Usun"_s, u"Usuń"_s, [this, linia, pozycja](QAction&) { UsunZRepozytorium(linia, *pozycja); });
}

void TfrmObjQueryEditor::UsunZRepozytorium(const QString& linia, QMenu& pozycja) {
    // Any answer but yes leaves the list and the menu alone.
    if (PokazKomunikatFmtZPrzyciskami(u"Czy chcesz usunąć zapytanie \"%s\"?",
            {TekstDoslowny(linia.section(u'=', 0, 0))}, mtConfirmation, {mbYes, mbNo}, 0)
        != mrYes)
        return;
    // Changes only the list in memory; the stored text follows when the window has closed.
    FRepozytoriumObjQuery.Delete(FRepozytoriumObjQuery.IndexOf(linia));
    ppmRepozytoriumZapyt->removeAction(pozycja.menuAction());
    // This runs from an item of the very submenu that is being removed, and `linia` belongs to
    // that item's handler. Deleting it at once would destroy both while they are in use, so it
    // waits for the event loop.
    pozycja.deleteLater();
}
