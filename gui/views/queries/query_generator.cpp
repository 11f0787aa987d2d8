/*
 * Shows the fields of a class as a tree and writes the SELECT query for the ticked ones into a
 * memo below it. Ticks and options lead to GenerujTekst, which rebuilds the whole text from the
 * tree's data, so the tree is the source and the memo just its picture. Typing in the search field
 * starts a timer, whose handler lists the matching fields in a drop-down window; choosing one
 * moves the focus to its node. FTrafienia ties the rows of that list to the nodes and is filled
 * only after the list has been made, so hits imply that the list exists.
 */
#include "gui/views/queries/query_generator.h"
#include "base/core/text_cuts.h"
#include "gui/controls/standard.h"
#include "gui/kit/application.h"
#include "gui/kit/fonts.h"
#include "gui/kit/layout.h"
#include "gui/views/drop_down_list.h"
#include "gui/views/queries/field_tree_view.h"
#include <QSplitter>

bool GenerujZapytanieObiektowe(const TKlasa& klasa, QString& zapytanie, std::vector<int>& wybranePola,
    bool kolumnaSzerokosci, bool wersjaDoWklejenia) {
    // Comes first because Qt allows no widget before the application object exists.
    if (!ZapewnijAplikacje()) return false;
    TfrmGenerujObjQuery okno(klasa, kolumnaSzerokosci, wersjaDoWklejenia);
    TDrzewoPol& drzewo = okno.vstDrzewoObiektu->Drzewo();
    drzewo.UstawWybrane(wybranePola);
    // The constructor has already written a text, but before these ticks were set, so it is
    // written again.
    okno.GenerujTekst();
    const bool ok = okno.ShowModal() == mrOk;
    // Runs after Cancel as well, so changed ticks are handed back even when the query is not. A
    // vector that came in empty stays empty whatever was ticked.
    if (!wybranePola.empty()) wybranePola = drzewo.DajWybrane();
    if (ok) zapytanie = okno.memZapytanie->toPlainText();
    return ok;
}

// QSplitter holds widgets and not layouts, so each half gets a plain widget around its column.
static QWidget* CzescOkna(TElementy elementy) {
    auto* czesc = new QWidget;
    czesc->setLayout(BezMarginesow(Kolumna(elementy)));
    return czesc;
}

TfrmGenerujObjQuery::TfrmGenerujObjQuery(const TKlasa& klasa, bool kolumnaSzerokosci, bool wersjaDoWklejenia)
    : TQVForm(u"frmGenerujObjQuery"_s, u"Generator zapytań obiektowych"_s),
      cbxWersjaDoWklejenia(Nowa<TQVCheckBox>(u"cbxWersjaDoWklejenia"_s, u"Wersja do wklejenia"_s)),
      bedSzukaj(Nowa<TQVEdit>(u"bedSzukaj"_s)), vstDrzewoObiektu(new TWidokDrzewaPol(klasa)),
      memZapytanie(Nowa<TQVMemo>(u"memZapytanie"_s)), tmrSzukaj([this] { tmrSzukajTimer(); }),
      FWidocznyCBWersjaDoWklej(wersjaDoWklejenia), FWidocznaKolSzerPola(kolumnaSzerokosci) {
    TWidokDrzewaPol& drzewo = *vstDrzewoObiektu;
    drzewo.setObjectName(u"vstDrzewoObiektu"_s);
    auto* labSzukaj = Nowa<TQVLabel>(u"labSzukaj"_s, u"Szukaj pola:"_s);
    auto* podzial = new QSplitter(Qt::Vertical);
    // The labels for the counts are assigned within these lists. GenerujTekst writes to them, so
    // it must not run before both halves are built.
    podzial->addWidget(CzescOkna({
        &drzewo,
        Wiersz({Nowa<TQVLabel>(u"labWezlow"_s, Format(u"Liczba węzłów: %d", {drzewo.Drzewo().Count()})), {},
            labWybranych = Nowa<TQVLabel>(u"labWybranych"_s)}),
    }));
    podzial->addWidget(CzescOkna({memZapytanie, labLinii = Nowa<TQVLabel>(u"labLinii"_s)}));
    setLayout(Kolumna({
        Wiersz({labSzukaj, bedSzukaj, cbxWersjaDoWklejenia}),
        podzial,
        Wiersz({{}, Zamykajacy(u"butOk"_s, u"OK"_s, mrOk), Zamykajacy(u"butAnuluj"_s, u"Anuluj"_s, mrCancel)}),
    }));
    DodajNaglowek(windowTitle());
    setMinimumSize(700, 650);
    Position = poScreenCenter;

    podzial->setChildrenCollapsible(false);
    podzial->setSizes({400, 160});
    labSzukaj->setFont(Czcionka(u"Tahoma"_s, -11, fsBold));
    UstawKolorTekstu(*labSzukaj, clNavy);
    memZapytanie->setFont(Czcionka(u"Courier New"_s, -12));
    memZapytanie->setLineWrapMode(QPlainTextEdit::NoWrap);
    cbxWersjaDoWklejenia->setVisible(FWidocznyCBWersjaDoWklej);
    drzewo.setColumnHidden(TWidokDrzewaPol::kolSzerokosc, !FWidocznaKolSzerPola);
    drzewo.setFocus();

    connect(&drzewo, &TWidokDrzewaPol::Zmieniono, this, &TfrmGenerujObjQuery::GenerujTekst);
    connect(cbxWersjaDoWklejenia, &QCheckBox::toggled, this, &TfrmGenerujObjQuery::GenerujTekst);
    // Descriptions switch the widths along with them, but only where the width column is shown.
    // The text is generated here too, since setChecked signals nothing when the width box already
    // has that state.
    connect(drzewo.chbOpisy, &QCheckBox::toggled, this, [this](bool wybrano) {
        FWybranoOpisyKolumn = wybrano;
        if (FWidocznaKolSzerPola) vstDrzewoObiektu->chbSzerokosci->setChecked(wybrano);
        GenerujTekst();
    });
    connect(drzewo.chbSzerokosci, &QCheckBox::toggled, this, [this](bool wybrano) {
        FWybranoSzerokoscKolumn = wybrano;
        GenerujTekst();
    });
    UtworzMenuDrzewa();
    PodlaczSzukanie();
    GenerujTekst();
}

void TfrmGenerujObjQuery::UtworzMenuDrzewa() {
    auto* menu = new TQVPopupMenu(this);
    QAction* aZwin =
        menu->addAction(u"Zwiń wszystko na poziomie pola"_s, this, [this] { vstDrzewoObiektu->RozwinPoziom(false); });
    QAction* aRozwin =
        menu->addAction(u"Rozwiń wszystko na poziomie pola"_s, this, [this] { vstDrzewoObiektu->RozwinPoziom(true); });
    aZwin->setObjectName(u"aZwin"_s);
    aRozwin->setObjectName(u"aRozwin"_s);
    // What can be folded or unfolded changes while the user works in the tree, so both commands
    // are checked each time the menu opens.
    menu->OnPopup = [this, aZwin, aRozwin](TQVPopupMenu&) {
        aZwin->setEnabled(vstDrzewoObiektu->MoznaRozwinacPoziom(false));
        aRozwin->setEnabled(vstDrzewoObiektu->MoznaRozwinacPoziom(true));
    };
    vstDrzewoObiektu->PopupMenu = menu;
}

void TfrmGenerujObjQuery::GenerujTekst() {
    const TDrzewoPol& drzewo = vstDrzewoObiektu->Drzewo();
    // An option counts only if its control is offered. FWybranoSzerokoscKolumn starts as true, so
    // without the check for the column a window without widths would still write them.
    const QStringList linie = drzewo.LinieZapytania({
        .Opisy = FWybranoOpisyKolumn,
        .Szerokosci = FWidocznaKolSzerPola && FWybranoSzerokoscKolumn,
        .DoWklejenia = FWidocznyCBWersjaDoWklej && cbxWersjaDoWklejenia->isChecked(),
    });
    // Replaces the whole memo, including anything the user has typed there.
    memZapytanie->setPlainText(linie.isEmpty() ? QString() : QString(linie.join(u'\n') + u'\n'));
    // The text ends with a line break, after which the memo shows one more, empty line: two lines
    // of query count as 3, and an empty memo as 1.
    labLinii->setText(Format(u"Liczba linii: %d", {int(linie.size()) + 1}));
    labWybranych->setText(Format(u"Liczba węzłów wybranych: %d", {drzewo.IleWybranych()}));
}

// ---- Searching for a field

void TfrmGenerujObjQuery::PodlaczSzukanie() {
    FPrzyciskTrafien = bedSzukaj->addAction(Ikona(u"edits/down"_s), QLineEdit::TrailingPosition);
    FPrzyciskTrafien->setEnabled(false);
    FPrzyciskTrafien->setVisible(false);
    connect(FPrzyciskTrafien, &QAction::triggered, this, &TfrmGenerujObjQuery::RozwinTrafienia);
    connect(bedSzukaj, &QLineEdit::textChanged, this, [this] { tmrSzukaj.StartRaz(SzukajPoMs); });
    bedSzukaj->OnExit = [this](QWidget&) { ZwinTrafienia(); };
    // The timer starts at keys that leave the text unchanged, too; the handler then drops a
    // repeated phrase. Zeroing the key for Down marks it as used, so the field does not act on it
    // as well.
    bedSzukaj->OnKeyDown = [this](QWidget&, int& klawisz, Qt::KeyboardModifiers) {
        tmrSzukaj.StartRaz(SzukajPoMs);
        if (klawisz != Qt::Key_Down) return;
        klawisz = 0;
        WejdzDoTrafien();
    };
}

void TfrmGenerujObjQuery::tmrSzukajTimer() {
    const QString szukany = PrzytnijTekst(bedSzukaj->text()).toUpper();
    // An empty or repeated phrase ends here and leaves the earlier hits in place, so the button
    // can still open them.
    if (szukany.isEmpty() || szukany == FPoprzSzukanyOpis) return;
    FPoprzSzukanyOpis = szukany;
    if (!FOknoDropDownList) {
        FOknoDropDownList = TfrmDropDownList::CreateDropDownListForm(
            *this, *bedSzukaj, [this](QWidget&, const QMouseEvent&) { WybierzTrafienie(); },
            [this](QWidget&, int& klawisz, Qt::KeyboardModifiers) {
                if (klawisz != Qt::Key_Return && klawisz != Qt::Key_Escape) return;
                // The key is cleared before the action and its old value decides: Return chooses
                // the hit, Esc closes the list.
                std::exchange(klawisz, 0) == Qt::Key_Return ? WybierzTrafienie() : ZwinTrafienia();
            });
    }
    FOknoDropDownList->lbListBox->clear();
    FTrafienia.clear();
    const TDrzewoPol& drzewo = vstDrzewoObiektu->Drzewo();
    // A row and its node number are added together, so row and index agree: if nodes 3 and 7
    // match, FTrafienia is {3, 7} and row 1 leads to node 7. Both sides are in capitals, so
    // `numer` finds `Numer`, in the name or in the description.
    for (int nr = 0; nr < drzewo.Count(); ++nr) {
        const TDaneWezla& pole = drzewo[nr];
        if (!pole.dwNazwaPola.toUpper().contains(szukany) && !pole.dwOpisKolumny.toUpper().contains(szukany)) continue;
        FOknoDropDownList->lbListBox->addItem(Format(u"%s - %s", {pole.dwNazwaPola, pole.dwOpisKolumny}));
        FTrafienia.push_back(nr);
    }
    FPrzyciskTrafien->setVisible(!FTrafienia.empty());
    FPrzyciskTrafien->setEnabled(!FTrafienia.empty());
    FTrafienia.empty() ? ZwinTrafienia() : RozwinTrafienia();
}

void TfrmGenerujObjQuery::RozwinTrafienia() {
    // The timer may fire when the window is no longer shown, and the list must not appear without
    // it.
    if (!FTrafienia.empty() && isVisible()) FOknoDropDownList->ShowDropdown(FPoprzSzukanyOpis);
}

void TfrmGenerujObjQuery::ZwinTrafienia() {
    if (FOknoDropDownList) FOknoDropDownList->hide();
}

void TfrmGenerujObjQuery::WejdzDoTrafien() {
    if (FTrafienia.empty()) return;
    RozwinTrafienia();
    FOknoDropDownList->WejdzDoListy();
    // The first row is made current so that Return has a hit to choose straight away.
    FOknoDropDownList->lbListBox->setCurrentRow(0);
}

void TfrmGenerujObjQuery::WybierzTrafienie() {
    const int nr = FOknoDropDownList->lbListBox->currentRow();
    // No row is current, so there is no node to go to.
    if (nr < 0) return;
    ZwinTrafienia();
    const QModelIndex wezel = vstDrzewoObiektu->Indeks(FTrafienia[nr]);
    vstDrzewoObiektu->setFocus();
    vstDrzewoObiektu->setCurrentIndex(wezel);
    vstDrzewoObiektu->scrollTo(wezel);  // also opens its parents
}

bool TfrmGenerujObjQuery::KlawiszDialogu(int klawisz, Qt::KeyboardModifiers mod) {
    // Esc is taken over only while the list is visible. Returning true reports it as handled, so
    // the base class does not close the window with it.
    if (klawisz != Qt::Key_Escape || !FOknoDropDownList || !FOknoDropDownList->isVisible())
        return TQVForm::KlawiszDialogu(klawisz, mod);
    ZwinTrafienia();
    return true;
}

bool TfrmGenerujObjQuery::event(QEvent* e) {
    const QEvent::Type typ = e->type();
    // When the window becomes active again the list may stay only if the search field has the
    // focus. It is also closed on moving or resizing, as it is placed by that field and would be
    // left behind. The event still goes on to the base class.
    const bool odeszla = typ == QEvent::WindowActivate && focusWidget() != bedSzukaj;
    if (typ == QEvent::Resize || typ == QEvent::Move || typ == QEvent::Hide || odeszla) ZwinTrafienia();
    return TQVForm::event(e);
}
