/*
 * Moves elements between two lists and orders the chosen one. Buttons, Alt with an arrow and
 * double clicks trigger the same actions, while dragging runs from eventFilter through ObsluzMysz
 * to Upusc. A move changes the full string lists first, then rebuilds the list boxes and selects,
 * and reports through ZglosZmiane last. Source rows count what a list box shows, which a filter
 * may shorten, but insert positions count all elements, so the two must not be mixed. OdswiezAkcje
 * has to follow each change of rows, selection, filter or read-only state.
 */
#include "gui/grid/element_choice.h"
#include "base/core/value_order.h"
#include "gui/kit/application.h"
#include "gui/kit/cursor.h"
#include "gui/kit/fonts.h"
#include "gui/kit/layout.h"
#include <QApplication>
#include <QToolButton>

TRamkaWybierzElem::TRamkaWybierzElem(const QString& nazwa, QWidget* rodzic)
    : TQVFrame(nazwa, rodzic), fraWybrane(new TfraListaElem(u"fraWybrane"_s)),
      fraDostepne(new TfraListaElem(u"fraDostepne"_s)), panWybrane(Nowa<TQVPanel>(u"panWybrane"_s)),
      panDostepne(Nowa<TQVPanel>(u"panDostepne"_s)), alstPrzyciski(new TQVActionList(this)) {
    const auto biezacy = [this] { return fraWybrane->lbxLista->currentRow(); };
    FPrzyciski = Kolumna({
        {},
        Przycisk(aWLewo, u"aWLewo"_s, u"butWLewo"_s, u"left"_s,
            u"Przenosi zaznaczony element z \"dostępnych\" do \"wybranych\" (Alt+Left lub dwuklik w liście dostępnych)"_s,
            [this] { PrzeniesBiezacy(*fraDostepne, *fraWybrane); }),
        Przycisk(aWPrawo, u"aWPrawo"_s, u"butWPrawo"_s, u"right"_s,
            u"Przenosi zaznaczony element z \"wybranych\" do \"dostępnych\" (Alt+Right lub dwuklik w liście wybranych)"_s,
            [this] { PrzeniesBiezacy(*fraWybrane, *fraDostepne); }),
        Przycisk(aWszystkoWLewo, u"aWszystkoWLewo"_s, u"butWszystkoWLewo"_s, u"all_left"_s,
            u"Przenosi wszystkie elementy z \"dostępnych\" do \"wybranych\""_s,
            [this] { PrzeniesWszystko(*fraDostepne, *fraWybrane); }),
        Przycisk(aWszystkoWPrawo, u"aWszystkoWPrawo"_s, u"butWszystkoWPrawo"_s, u"all_right"_s,
            u"Przenosi wszystkie elementy z \"wybranych\" do \"dostępnych\""_s,
            [this] { PrzeniesWszystko(*fraWybrane, *fraDostepne); }),
        {},
        Przycisk(aNaPoczatek, u"aNaPoczatek"_s, u"butNaPoczatek"_s, u"first"_s,
            u"Przenosi zaznaczony element w \"wybranych\" na początek listy"_s,
            [this, biezacy] { PrzestawWybrany(biezacy(), 0); }),
        Przycisk(aGora, u"aGora"_s, u"butWGore"_s, u"up"_s,
            u"Przenosi wyżej zaznaczony element w \"wybranych\"  (Alt+Up)"_s,
            [this, biezacy] { PrzestawWybrany(biezacy(), biezacy() - 1); }),
        Przycisk(aDol, u"aDol"_s, u"butWDol"_s, u"down"_s,
            u"Przenosi niżej zaznaczony element w \"wybranych\"  (Alt+Down)"_s,
            [this, biezacy] { PrzestawWybrany(biezacy(), biezacy() + 1); }),
        Przycisk(aNaKoniec, u"aNaKoniec"_s, u"butNaKoniec"_s, u"last"_s,
            u"Przenosi zaznaczony element w \"wybranych\" na koniec listy"_s,
            [this, biezacy] { PrzestawWybrany(biezacy(), fraWybrane->ListaElem().Count()); }),
        {},
    });
    FPrzyciski->setSpacing(2);
    FPrzyciski->setContentsMargins(6, fraWybrane->edSzukaj->sizeHint().height(), 6, 0);
    panWybrane->setParent(this);
    panWybrane->setLayout(BezMarginesow(Wiersz({fraWybrane})));
    panDostepne->setParent(this);
    panDostepne->setLayout(BezMarginesow(Wiersz({FPrzyciski, fraDostepne})));
    panDostepne->layout()->setSpacing(0);
    alstPrzyciski->setObjectName(u"alstPrzyciski"_s);
    fraWybrane->labTytul->setText(u"Wybr&ane: "_s);
    fraDostepne->labTytul->setText(u"Dos&tępne: "_s);
    fraDostepne->cbxFiltruj->setText(u"Fi&ltr"_s);

    for (TfraListaElem* lista : {fraWybrane, fraDostepne}) {
        const auto odswiez = [this] { OdswiezAkcje(); };
        // The action list is the context of these connections, so deleting it in the destructor
        // cuts them. With the frame as context they would last until its QObject part is
        // destroyed, too late for OdswiezAkcje.
        connect(lista->lbxLista, &QListWidget::currentRowChanged, alstPrzyciski, odswiez);
        connect(lista->cbxFiltruj, &QCheckBox::toggled, alstPrzyciski, odswiez);
        connect(lista->edSzukaj, &QLineEdit::textChanged, alstPrzyciski, odswiez);
        // A scroll area gets the mouse on its viewport, so the filter sits there and eventFilter
        // finds the list through the viewport's parent.
        lista->lbxLista->viewport()->installEventFilter(this);
        lista->lbxLista->OnKeyDown = [this, lista](QWidget&, int& klawisz, Qt::KeyboardModifiers mod) {
            ObsluzKlawisz(*lista, klawisz, mod);
        };
    }
    OdswiezAkcje();
}

// The lists outlive this part of the frame and still send signals.
TRamkaWybierzElem::~TRamkaWybierzElem() { delete alstPrzyciski; }

// Keys and double clicks trigger the action made here, so its enabled state and WykonajWOknie
// cover them too. The button takes no focus, so after a click DajAktywny still finds the list.
QWidget* TRamkaWybierzElem::Przycisk(QAction*& akcja, const QString& nazwaAkcji, const QString& nazwa,
    const QString& ikona, const QString& podpowiedz, const std::function<void()>& czynnosc) {
    akcja = alstPrzyciski->addAction(Ikona(u"choice/"_s + ikona), {});
    akcja->setObjectName(nazwaAkcji);
    akcja->setToolTip(podpowiedz);
    connect(akcja, &QAction::triggered, this, [czynnosc] { WykonajWOknie(czynnosc); });
    auto* przycisk = Nowa<QToolButton>(nazwa);
    przycisk->setDefaultAction(akcja);
    przycisk->setFocusPolicy(Qt::NoFocus);
    return przycisk;
}

// ---- Both lists are equally wide, with the buttons between them.

QSize TRamkaWybierzElem::sizeHint() const { return minimumSizeHint().expandedTo({406, 234}); }

// The right panel holds the buttons and a list, so doubling it counts the buttons twice. With
// buttons 40 wide and a list 150 wide the result is 2 * 190 - 40 = 340.
QSize TRamkaWybierzElem::minimumSizeHint() const {
    const QSize prawy = panDostepne->layout()->minimumSize();
    return {2 * prawy.width() - FPrzyciski->minimumSize().width(), prawy.height()};
}

// The right panel takes the buttons and any odd pixel. At width 407 with buttons 40 wide, the left
// list gets 183 and the right panel 224.
void TRamkaWybierzElem::resizeEvent(QResizeEvent*) {
    const int lewy = (width() - FPrzyciski->sizeHint().width()) / 2;
    panWybrane->setGeometry(0, 0, lewy, height());
    panDostepne->setGeometry(lewy, 0, width() - lewy, height());
}

// ---- The elements.

void TRamkaWybierzElem::RozpakujDane(const TStringList& wybrane, const TStringList& dostepne) {
    fraWybrane->RozpakujDane(wybrane);
    fraDostepne->RozpakujDane(dostepne);
    OdswiezAkcje();
}

void TRamkaWybierzElem::SpakujDane(TStringList& wybrane, TStringList& dostepne) const {
    fraWybrane->SpakujDane(wybrane);
    fraDostepne->SpakujDane(dostepne);
}

void TRamkaWybierzElem::OdswiezWidok() {
    fraWybrane->OdswiezWidok();
    fraDostepne->OdswiezWidok();
    OdswiezAkcje();
}

void TRamkaWybierzElem::SetReadOnly(bool tylkoOdczyt) {
    if (std::exchange(FReadOnly, tylkoOdczyt) == tylkoOdczyt) return;
    for (TfraListaElem* lista : {fraWybrane, fraDostepne}) {
        lista->lbxLista->setEnabled(!tylkoOdczyt);
        lista->labTytul->setEnabled(!tylkoOdczyt);
        UstawKolorTekstu(*lista->lbxLista, tylkoOdczyt ? clGray : clWindowText);
    }
    OdswiezAkcje();
}

static int PorownajElementy(const QString& a, const QString& b) { return PorownajTekstyWgJezyka(a, b, lokUzytkownika); }

// Sorts only when the flag goes from off to on. The flag is stored even for a list too short to
// sort, because PrzeniesWiersz uses it to place later arrivals.
void TRamkaWybierzElem::SetDostepneSorted(bool posortowane) {
    TStringList& elementy = fraDostepne->ListaElem();
    if (std::exchange(FDostSorted, posortowane) == posortowane || !posortowane || elementy.Count() < 2) return;
    elementy.CustomSort([&](int a, int b) { return PorownajElementy(elementy[a], elementy[b]); });
    fraDostepne->OdswiezWidok();
    if (!fraDostepne->Zaznaczony()) fraDostepne->lbxLista->setCurrentRow(0);
}

bool TRamkaWybierzElem::DajZaznaczone(TStringList& lista) const {
    for (const TfraListaElem* strona : {fraWybrane, fraDostepne})
        if (const std::optional<QString> tekst = strona->Zaznaczony()) lista.Add(*tekst);
    return fraWybrane->Zaznaczony() || fraDostepne->Zaznaczony();
}

QString TRamkaWybierzElem::DajZaznaczony() const {
    return fraWybrane->Zaznaczony().value_or(fraDostepne->Zaznaczony().value_or(QString()));
}

QString TRamkaWybierzElem::DajAktywny() const {
    for (const TfraListaElem* strona : {fraWybrane, fraDostepne})
        if (strona->lbxLista->hasFocus()) return strona->Zaznaczony().value_or(QString());
    return {};
}

// ---- Moving.

void TRamkaWybierzElem::ZglosZmiane() {
    OdswiezAkcje();
    if (OnZmiana) OnZmiana(*this);
}

// Binary search for the first element that does not sort before the text; the list must already be
// in this order. For d in a, c, e the middle c is smaller, so `od` becomes 2; e is not, so `za`
// becomes 2, the result. An equal text goes in front.
static int MiejsceWgAlfabetu(const TStringList& elementy, const QString& tekst) {
    int od = 0;
    for (int za = elementy.Count(); od < za;) {
        const int srodek = od + (za - od) / 2;
        if (PorownajElementy(elementy[srodek], tekst) < 0) {
            od = srodek + 1;
        } else {
            za = srodek;
        }
    }
    return od;
}

void TRamkaWybierzElem::PrzeniesWiersz(
    TfraListaElem& skad, TfraListaElem& gdzie, int pozSkad, int pozGdzie, bool zglosZmiane, bool odswiezWidok) {
    if (!skad.lbxLista->item(pozSkad)) return;
    const QString tekst = skad.Tekst(pozSkad);
    const TObiektLinii obiekt = skad.Obiekt(pozSkad);
    if (FDostSorted && &gdzie == fraDostepne) pozGdzie = MiejsceWgAlfabetu(gdzie.ListaElem(), tekst);
    // Adding comes before removing, so an exception in between leaves the element in both lists
    // rather than in none. One that the target already has is not inserted but still leaves the
    // source.
    gdzie.DodajDoListyElem(pozGdzie, tekst, obiekt);
    skad.UsunZListyElem(tekst, obiekt);
    if (odswiezWidok) {
        OdswiezWidok();
        // The same row now holds the next element, so repeated clicks move one after another.
        // After row 4 of five has gone, min(4, 3) selects row 3; an emptied list gives -1.
        skad.lbxLista->setCurrentRow(std::min(pozSkad, skad.lbxLista->count() - 1));
        gdzie.ZaznaczElement(tekst, obiekt);
    }
    if (zglosZmiane) ZglosZmiane();
}

void TRamkaWybierzElem::PrzeniesBiezacy(TfraListaElem& skad, TfraListaElem& gdzie) {
    PrzeniesWiersz(skad, gdzie, skad.lbxLista->currentRow(), gdzie.ListaElem().Count(), true, true);
}

// The list boxes are not rebuilt inside the loop, so row numbers stay valid, and with a filter on
// only the shown rows move. Taking rows from the end and inserting at one fixed place keeps their
// order: A, B, C behind X gives X C, X B C, X A B C.
void TRamkaWybierzElem::PrzeniesWszystko(TfraListaElem& skad, TfraListaElem& gdzie) {
    try {
        const TZKursorem klepsydra;
        const int miejsce = gdzie.ListaElem().Count();
        for (int nr = skad.lbxLista->count() - 1; nr >= 0; --nr)
            PrzeniesWiersz(skad, gdzie, nr, miejsce, false, false);
        OdswiezWidok();
        gdzie.lbxLista->setCurrentRow(0);
    } catch (...) {
        // Some elements may have moved before the exception, so the change is reported here too.
        ZglosZmiane();
        throw;
    }
    ZglosZmiane();
}

// Only while the filter is off, when the list box shows all elements.
void TRamkaWybierzElem::PrzestawWybrany(int skad, int dokad) {
    TStringList& elementy = fraWybrane->ListaElem();
    if (skad < 0 || skad >= elementy.Count() || fraWybrane->cbxFiltruj->isChecked()) return;
    // Callers may aim past either end: the action for the end passes Count(), which becomes the
    // last index. An empty list has already been turned away above.
    dokad = std::clamp(dokad, 0, elementy.Count() - 1);
    elementy.Move(skad, dokad);
    fraWybrane->OdswiezWidok();
    fraWybrane->lbxLista->setCurrentRow(dokad);
    ZglosZmiane();
}

void TRamkaWybierzElem::OdswiezAkcje() {
    const QListWidget& wybrane = *fraWybrane->lbxLista;
    const QListWidget& dostepne = *fraDostepne->lbxLista;
    aWszystkoWLewo->setEnabled(!FReadOnly && dostepne.count() > 0);
    aWLewo->setEnabled(!FReadOnly && dostepne.currentRow() >= 0);
    aWszystkoWPrawo->setEnabled(!FReadOnly && wybrane.count() > 0);
    aWPrawo->setEnabled(!FReadOnly && wybrane.currentRow() >= 0);
    // Without this condition a missing selection would pass the test for moving down, since row -1
    // is less than the last row.
    const bool mozna = aWPrawo->isEnabled() && !fraWybrane->cbxFiltruj->isChecked();
    for (QAction* akcja : {aGora, aNaPoczatek})
        akcja->setEnabled(mozna && wybrane.currentRow() > 0);
    for (QAction* akcja : {aDol, aNaKoniec})
        akcja->setEnabled(mozna && wybrane.currentRow() < wybrane.count() - 1);
}

// ---- Keys and mouse.

void TRamkaWybierzElem::ObsluzKlawisz(const TfraListaElem& lista, int& klawisz, Qt::KeyboardModifiers mod) {
    if (!mod.testFlag(Qt::AltModifier)) return;
    switch (klawisz) {
    case Qt::Key_Left: aWLewo->trigger(); break;
    case Qt::Key_Right: aWPrawo->trigger(); break;
    case Qt::Key_Up:
    case Qt::Key_Down:
        if (&lista == fraWybrane) (klawisz == Qt::Key_Up ? aGora : aDol)->trigger();
        break;
    default: return;
    }
    // The four arrows are cleared even when nothing moved, as with Alt+Up in the available list;
    // other keys keep their value.
    klawisz = 0;
}

bool TRamkaWybierzElem::eventFilter(QObject* obiekt, QEvent* e) {
    const auto* mysz = dynamic_cast<QMouseEvent*>(e);
    if (!mysz || FReadOnly || !isEnabled()) return false;  // a filter also hears the mouse over a disabled list
    // If WykonajWOknie returns without a result, this stays true and the list box does not get the
    // event.
    bool obsluzone = true;
    WykonajWOknie(
        [&] { obsluzone = ObsluzMysz(obiekt->parent() == fraWybrane->lbxLista ? *fraWybrane : *fraDostepne, *mysz); });
    return obsluzone;
}

// Whether the list box shall not get the event.
bool TRamkaWybierzElem::ObsluzMysz(TfraListaElem& lista, const QMouseEvent& e) {
    QWidget& pole = *lista.lbxLista->viewport();
    const QPoint punkt = e.position().toPoint();
    const QPoint naEkranie = pole.mapToGlobal(punkt);
    if (e.type() == QEvent::MouseMove) {
        if (!e.buttons().testFlag(Qt::LeftButton)) return false;
        // The flag holds until the release, so going back to the start does not end the drag. With
        // a drag distance of 10, moving 6 across and 4 down is enough. A press beside the rows
        // starts none.
        FCiagnie |=
            FDragItem >= 0 && (punkt - FPoczatekCiagniecia).manhattanLength() >= QApplication::startDragDistance();
        if (FCiagnie) pole.setCursor(CelUpuszczenia(lista, naEkranie) ? Qt::DragMoveCursor : Qt::ForbiddenCursor);
        return true;  // the selection stays on the dragged element
    }
    if (e.button() != Qt::LeftButton) return false;
    if (e.type() == QEvent::MouseButtonPress) {
        FDragItem = lista.lbxLista->indexAt(punkt).row();
        FPoczatekCiagniecia = punkt;
    } else if (e.type() == QEvent::MouseButtonDblClick) {
        // The second press of a double click arrives as this event. Without the reset, moving on
        // with the button down could drag an element that has already left.
        FDragItem = -1;
        (&lista == fraWybrane ? aWPrawo : aWLewo)->trigger();
        return true;
    } else if (std::exchange(FCiagnie, false)) {
        pole.unsetCursor();
        if (TfraListaElem* cel = CelUpuszczenia(lista, naEkranie)) Upusc(lista, *cel, naEkranie);
        return true;
    }
    return false;
}

// The chosen list takes drops from both lists, its own to change the order; the available one
// takes them only from the chosen. Screen coordinates let one point be tested against both.
TfraListaElem* TRamkaWybierzElem::CelUpuszczenia(const TfraListaElem& skad, QPoint naEkranie) const {
    const auto nad = [&](const TfraListaElem* lista) {
        return lista->lbxLista->rect().contains(lista->lbxLista->mapFromGlobal(naEkranie));
    };
    return nad(fraWybrane) ? fraWybrane : &skad == fraWybrane && nad(fraDostepne) ? fraDostepne : nullptr;
}

void TRamkaWybierzElem::Upusc(TfraListaElem& skad, TfraListaElem& gdzie, QPoint naEkranie) {
    const int y = gdzie.lbxLista->viewport()->mapFromGlobal(naEkranie).y();
    // A point above the viewport means the first row. Below the last row indexAt gives -1, which
    // leads to the end of the list.
    const int wiersz = y < 0 ? 0 : gdzie.lbxLista->indexAt({0, y}).row();
    const bool naElemencie = wiersz >= 0 && wiersz < gdzie.lbxLista->count();  // a filter hides those between
    // Turns the shown row into a position among all elements. If a, b, c, d are filtered to b and
    // d, a drop on row 1 means d and gives 3.
    const int miejsce =
        naElemencie ? gdzie.NrElementu(gdzie.Tekst(wiersz), gdzie.Obiekt(wiersz)) : gdzie.ListaElem().Count();
    &skad == &gdzie ? PrzestawWybrany(FDragItem, miejsce) : PrzeniesWiersz(skad, gdzie, FDragItem, miejsce, true, true);
}
