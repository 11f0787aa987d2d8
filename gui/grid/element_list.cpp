/*
 * Keeps a full list of texts with objects and shows it, whole or filtered, in a list box.
 * FListaElem is the source; Filtruj rebuilds the box from it and stores each object in its item,
 * so callers change the list first and refresh the box afterwards. Typing in the list box is
 * passed to the search box, whose change signal runs Szukaj, which refreshes the box and selects a
 * match.
 */
#include "gui/grid/element_list.h"
#include "base/core/text_cuts.h"
#include "base/text/text_changes.h"
#include "gui/grid/columns.h"
#include "gui/kit/clock.h"
#include "gui/kit/fonts.h"
#include "gui/kit/layout.h"

TfraListaElem::TfraListaElem(const QString& nazwa, QWidget* rodzic) : TQVFrame(nazwa, rodzic) {
    setLayout(BezMarginesow(Kolumna({
        Wiersz({labTytul = Nowa<TQVLabel>(u"labTytul"_s, u"&Tytuł: "_s), edSzukaj = Nowa<TQVEdit>(u"edSzukaj"_s),
            cbxFiltruj = Nowa<TQVCheckBox>(u"cbxFiltruj"_s, u"&Filtr"_s)}),
        lbxLista = Nowa<TQVListBox>(u"lbxLista"_s),
    })));
    labTytul->setBuddy(lbxLista);
    labTytul->setFont(Czcionka(u"Tahoma"_s, -11, fsBold));
    UstawKolorTekstu(*labTytul, clNavy);
    lbxLista->OnDrawItem = Metoda<&TfraListaElem::RysujElement>(this);
    lbxLista->OnKeyPress = [this](QWidget&, char16_t& znak) { PiszWSzukanym(znak); };
    connect(edSzukaj, &QLineEdit::textChanged, this, [this] { Szukaj(); });
    connect(cbxFiltruj, &QCheckBox::toggled, this, [this] { OdswiezWidok(); });
}

// ---- The elements.

void TfraListaElem::RozpakujDane(const TStringList& lista) {
    FListaElem.Assign(lista);
    Filtruj();
    Zaznacz(lista.Count() > 0 ? std::optional(lista[0]) : std::nullopt);
}

void TfraListaElem::SpakujDane(TStringList& lista) const {
    lista.Clear();
    lista.AddStrings(FListaElem);
}

// A list that was read from settings has no objects, so there the text decides.
int TfraListaElem::NrElementu(const QString& tekst, TObiektLinii obiekt) const {
    for (int nr = 0; nr < FListaElem.Count(); ++nr) {
        const TObiektLinii jego = FListaElem.Objects(nr);
        if ((!obiekt || !jego || jego == obiekt) && FListaElem.CompareStrings(FListaElem[nr], tekst) == 0) return nr;
    }
    return -1;
}

void TfraListaElem::DodajDoListyElem(int indeks, const QString& tekst, TObiektLinii obiekt) {
    // An element already present stays where it is; otherwise an index outside the list is moved
    // to the nearest end.
    if (NrElementu(tekst, obiekt) < 0)
        FListaElem.InsertObject(std::clamp(indeks, 0, FListaElem.Count()), tekst, obiekt);
}

void TfraListaElem::UsunZListyElem(const QString& tekst, TObiektLinii obiekt) {
    if (const int nr = NrElementu(tekst, obiekt); nr >= 0) FListaElem.Delete(nr);
}

// ---- The list box.

TObiektLinii TfraListaElem::Obiekt(int nr) const { return lbxLista->item(nr)->data(Qt::UserRole).toLongLong(); }

std::optional<QString> TfraListaElem::Zaznaczony() const {
    return lbxLista->currentRow() >= 0 ? std::optional(Tekst(lbxLista->currentRow())) : std::nullopt;
}

void TfraListaElem::Zaznacz(const std::optional<QString>& tekst) {
    // This match ignores case. With no match `value(0)` gives null, which clears the selection.
    lbxLista->setCurrentItem(tekst ? lbxLista->findItems(*tekst, Qt::MatchFixedString).value(0) : nullptr);
}

void TfraListaElem::ZaznaczElement(const QString& tekst, TObiektLinii obiekt) {
    // Text and object must both be equal here. When none is, the loop ends at -1 and nothing is
    // selected.
    int nr = lbxLista->count() - 1;
    while (nr >= 0 && (Tekst(nr) != tekst || Obiekt(nr) != obiekt))
        --nr;
    lbxLista->setCurrentRow(nr);
}

void TfraListaElem::Filtruj() {
    lbxLista->clear();
    for (int nr = 0; nr < FListaElem.Count(); ++nr) {
        if (cbxFiltruj->isChecked() && !DuzeLitery(FListaElem[nr]).contains(FSzukane)) continue;
        auto* pozycja = new QListWidgetItem(FListaElem[nr]);
        pozycja->setData(Qt::UserRole, qint64(FListaElem.Objects(nr).Liczba()));
        lbxLista->addItem(pozycja);
    }
}

void TfraListaElem::OdswiezWidok() {
    // Filtruj deletes the items, so the text and object of the selected one are copied before it
    // runs.
    const int zaznaczony = lbxLista->currentRow();
    if (zaznaczony < 0) return Filtruj();
    const QString tekst = Tekst(zaznaczony);
    const TObiektLinii obiekt = Obiekt(zaznaczony);
    Filtruj();
    ZaznaczElement(tekst, obiekt);
}

void TfraListaElem::RysujElement(TKanwa& kanwa, int nr, const QRect& r, TOwnerDrawState stan) {
    const TQVLGColumn* kolumna = Wytlusc ? TQVLGColumn::JakoKolumna(Obiekt(nr)) : nullptr;
    if (kolumna && kolumna->Grouping()) kanwa.Font.setBold(true);
    if (!FSzukane.isEmpty() && DuzeLitery(Tekst(nr)).contains(FSzukane))
        kanwa.KolorTekstu = stan & (odSelected | odFocused) ? clAqua : clBlue;
    RysujPozycje(kanwa, r, Tekst(nr));
}

// ---- Searching.

void TfraListaElem::Szukaj() {
    // FSzukane must be set before OdswiezWidok, because the filter and the drawing read it. A text
    // that starts with the phrase then wins over one that merely contains it; with neither, the
    // selection stays.
    FSzukane = DuzeLitery(PrzytnijTekst(edSzukaj->text()));
    OdswiezWidok();
    QListWidgetItem* znaleziony = lbxLista->findItems(edSzukaj->text(), Qt::MatchStartsWith).value(0);
    if (!znaleziony) znaleziony = lbxLista->findItems(FSzukane, Qt::MatchContains).value(0);
    if (znaleziony) lbxLista->setCurrentItem(znaleziony);
}

void TfraListaElem::PiszWSzukanym(char16_t& znak) {
    constexpr int najdluzszaPrzerwa = 750;
    if (znak < u' ' && znak != znBackspace) return;
    const qint64 teraz = ZegarOkien().Milisekundy();
    // A pause longer than 750 ms starts a new phrase. Keys a at 1000, b at 1500 and c at 2400 give
    // a, ab and then c, as the last gap is 900.
    QString tekst = teraz - std::exchange(FOstKlawisz, teraz) > najdluzszaPrzerwa ? QString() : edSzukaj->text();
    if (znak == znBackspace) {
        // After a long pause the text is already empty, so Backspace then clears the whole box.
        tekst.chop(1);
    } else {
        tekst += QChar(znak);
    }
    znak = 0;
    edSzukaj->setText(tekst);
}
