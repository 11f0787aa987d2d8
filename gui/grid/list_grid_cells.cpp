// The texts, fields and icons of cells.
#include "base/core/text_cuts.h"
#include "base/model/lists/parameters.h"
#include "gui/grid/list_grid.h"

// Answers what a cell shows: its text, wide text, text for copying, field, icon and hint. A
// handler set on the grid answers first for the three texts. Without one, the default text goes
// through TekstKomorki to the column, which reads the row's object. Reading by field name for the
// current row goes through the column as well, and turns to the object when no column serves.
QString TQVListGrid::GetCellText(int indeksKol, int wiersz) {
    return OnGetText ? OnGetText(*this, indeksKol, wiersz) : DefGetText(indeksKol, wiersz);
}

QString TQVListGrid::GetCellTextWide(int indeksKol, int wiersz) {
    return OnGetTextWide ? OnGetTextWide(*this, indeksKol, wiersz) : DefGetTextWide(indeksKol, wiersz);
}

// With no handler of its own, copying goes through GetCellText, so what OnGetText puts in a cell
// is also what gets copied.
QString TQVListGrid::GetCellTextForCopy(int indeksKol, int wiersz) {
    return OnGetTextForCopy ? OnGetTextForCopy(*this, indeksKol, wiersz) : GetCellText(indeksKol, wiersz);
}

static QString TekstKomorki(
    TQVListGrid& grid, int indeksKol, int wiersz, decltype(&TQVLGColumn::GetTextForObj) odczyt) {
    TQVLGColumn* kolumna = grid.Columns().KolumnaLubNic(indeksKol);
    if (!kolumna) return {};
    // This test comes before the one for row 0, because a grid with no fixed rows has data in row
    // 0. With two fixed rows, row 0 shows the column's name, row 1 is empty and row 2 is the first
    // with an object.
    if (wiersz >= grid.FixedRows()) return (kolumna->*odczyt)(grid.DefGetObiekt(wiersz), grid.NumerWiersza(wiersz));
    return wiersz == 0 ? kolumna->GetDisplayName() : QString();
}

QString TQVListGrid::DefGetText(int indeksKol, int wiersz) {
    return TekstKomorki(*this, indeksKol, wiersz, &TQVLGColumn::GetTextForObj);
}

QString TQVListGrid::DefGetTextWide(int indeksKol, int wiersz) {
    return TekstKomorki(*this, indeksKol, wiersz, &TQVLGColumn::GetTextForObjWide);
}

// Of a wide field it is the text itself, never its carrier.
static QString TekstWgSciezki(const TObiektBazowy* obiekt, const QString& sciezka) {
    if (!obiekt) return {};
    const auto [wlasciciel, nrPola] = obiekt->ZnajdzPole(sciezka);
    // Without an owner the path is read as a variant. An owner with a negative field number means
    // that the path led to an object and not to one of its fields, so the object's description is
    // given.
    if (!wlasciciel) return obiekt->GetVariantowoWgSciezki(sciezka).JakoTekst();
    return nrPola < 0 ? wlasciciel->OpisTekstowy() : static_cast<TObiekt*>(wlasciciel)->GetTekstowoWide(nrPola);
}

// With odczytZGrida the text is the one shown in the cell, handlers included. Without it, or when
// no column has this field, the value comes straight from the current object.
QString TQVListGrid::GetTextForCurRow(const QString& nazwaPola, bool odczytZGrida) {
    const TQVLGColumn* kolumna = odczytZGrida ? FColumns.DajKolONazPola(nazwaPola) : nullptr;
    return kolumna ? GetCellText(kolumna->Index(), Row()) : TekstWgSciezki(CurListItem(), nazwaPola);
}

QString TQVListGrid::GetTextWideForCurRow(const QString& nazwaPola) {
    const TQVLGColumn* kolumna = FColumns.DajKolONazPola(nazwaPola);
    return kolumna ? GetCellTextWide(kolumna->Index(), Row()) : TekstWgSciezki(CurListItem(), nazwaPola);
}

TPole* TQVListGrid::DefGetPoleObiektu(int indeksKol, const TObiektBazowy* obiekt) {
    TQVLGColumn* kolumna = FColumns.KolumnaLubNic(indeksKol);
    return kolumna ? kolumna->PoleObiektu(obiekt) : nullptr;
}

static QString NazwaKratki(const TPole* pole, bool edytowalna, bool mozeBycSzara) {
    if (const auto* logiczne = Jako<TPoleBoolean>(pole)) {
        if (edytowalna) return logiczne->Wartosc() ? u"LGCHECKBOXON"_s : u"LGCHECKBOXOFF"_s;
        return logiczne->Wartosc() ? u"LGINACTBOXON"_s : u"LGINACTBOXOFF"_s;
    }
    // A field of another type gets no box. Below this line there is no field at all: the box is
    // then grayed if that is allowed, otherwise an editable cell gets the null box and a read-only
    // one gets none.
    if (pole) return {};
    if (edytowalna) return mozeBycSzara ? u"LGCHECKBOXGRAYED"_s : u"LGCHECKBOXNULL"_s;
    return mozeBycSzara ? u"LGINACTBOXGRAYED"_s : QString();
}

void TQVListGrid::DefGetIcon(int indeksKol, int wiersz, TObiektBazowy* obiekt, TIkonaGrida& ikona, TIconPosition& poz) {
    // Both results are set before the handler runs, so a handler that changes nothing leaves no
    // icon and the left position. An icon from the handler wins over the check box.
    ikona = {};
    poz = icpLeft;
    if (OnGetIcon) OnGetIcon(*this, indeksKol, wiersz, obiekt, ikona, poz);
    TQVLGColumn* kolumna = FColumns.KolumnaLubNic(indeksKol);
    if (ikona || !obiekt || !kolumna || !kolumna->ShowCheckBox) return;
    const bool edytowalna = kolumna->IsEditable(wiersz, obiekt);
    const QString nazwa = NazwaKratki(kolumna->PoleObiektu(obiekt), edytowalna, kolumna->AllowGrayed);
    if (!nazwa.isEmpty()) ikona = ObrazekGrida(nazwa);
    poz = icpCenter;
}

int TQVListGrid::DefGetIconWidth(const TIkonaGrida& ikona, TIconPosition poz) {
    int szerokosc = 0;
    for (const QPixmap& obraz : ikona.Obrazy())
        szerokosc += RozmiarObrazka(obraz).width() + OdstepIkon;
    // Each picture is counted with a gap after it, and a centered group drops the last gap. Two
    // pictures of 16 with a gap of 2 take 36 on the left and 34 in the center. The test for zero
    // keeps an empty icon from getting a negative width.
    return szerokosc > 0 && poz == icpCenter ? szerokosc - OdstepIkon : szerokosc;
}

int TQVListGrid::DefGetIconHeight(const TIkonaGrida& ikona) {
    int wysokosc = 0;
    for (const QPixmap& obraz : ikona.Obrazy())
        wysokosc = std::max(wysokosc, RozmiarObrazka(obraz).height());
    return wysokosc;
}

bool TQVListGrid::DefGetHint(QString& podpowiedz, TObiektBazowy*, int indeksKol, int wiersz) {
    constexpr int marginesy = 4;
    const QString tekst = PrzytnijTekst(GetCellText(indeksKol, wiersz));
    UstawCzcionkeKanwy();
    // The hint appears once the text and its margins fill the column: at width 100 a text of 96
    // gets one, a text of 95 does not. Otherwise podpowiedz stays as the caller gave it, and a
    // text already there still makes the result true.
    if (!tekst.isEmpty() && TextWidth(tekst) + marginesy >= GetColWidths(FindCol(indeksKol))) podpowiedz = tekst;
    return !podpowiedz.isEmpty();
}

void TQVListGrid::WpiszKolumny(TQVParam& kolumny, bool tylkoWidoczne) {
    kolumny.ZerujDane();
    // Only a list of objects gives a class to check the field types against; for other lists the
    // columns get null.
    const TKlasa* klasa = Jako<TListaObiektow>(ListaGrida()) ? KlasaWierszy() : nullptr;
    for (TQVLGColumn& kolumna : FColumns) {
        if (tylkoWidoczne && !kolumna.Visible()) continue;
        const TQVFieldType typ = kolumna.CheckFieldType(klasa);
        // Volatile fields are entered by name, normal and wide ones by identifier, and columns of
        // other types are left out.
        if (typ == ftVolatile) kolumny.DodajParamGdyBrak({kolumna.FieldName()});
        if (typ == ftNormal || typ == TQVFieldType::ftWideString) kolumny.DodajParamGdyBrak({kolumna.FieldID()});
    }
}
