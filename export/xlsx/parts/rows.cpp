/*
 * Reads the rows of a sheet, either whole or in a pass that keeps only the number, the file
 * position and whether some cell has a value, and finds, adds and removes cells by column. Cells
 * may come without addresses: a lookup then counts from the first column, while a change first
 * gives them addresses. The searches rest on cells and rows standing in growing order.
 */
#include "export/xlsx/parts/rows.h"
#include "base/core/number_text.h"
#include "export/xlsx/parts/part_xml.h"

// None of these classes is registered: no message names them.
KLASA_DEF(TSheetDataRowBase);
KLASA_DEF(TSheetDataRow);
LISTA_DEF(TListaSheetDataRow);
KLASA_DEF(TSheetData);

// ---- A row

bool TSheetDataRow::MaAdresy() {
    const TListaSheetDataRowC& celki = c();
    // Only the end cells are tested. An empty row counts as addressed, which keeps KolumnaCelki(0)
    // from reaching for a first cell that is not there.
    return celki.ListaPusta() || (celki[0]->Kolumna > 0 && celki[celki.IleCelek() - 1]->Kolumna > 0);
}

int TSheetDataRow::KolumnaCelki(int nrCelki) {
    constexpr int OstatniaKolumna = 16384;
    if (const int kolumna = c()[nrCelki]->Kolumna) return kolumna;
    // With spans "3:7" and no addresses, cell 2 is in column 3 + 2 = 5. Unreadable spans count
    // from column 1.
    const int pierwsza = c()[0]->Kolumna ? c()[0]->Kolumna : TryStrToInt(spans().section(u':', 0, 0)).value_or(1);
    return std::clamp(pierwsza, 1, OstatniaKolumna) + nrCelki;
}

void TSheetDataRow::NadajAdresy() {
    if (MaAdresy()) return;
    for (int nr = 0; nr < c().IleCelek(); ++nr)
        if (!c()[nr]->Kolumna) c()[nr]->Kolumna = nr == 0 ? KolumnaCelki(0) : c()[nr - 1]->Kolumna + 1;
}

TSheetDataRowC* TSheetDataRow::ZnajdzCelke(int kolumna) {
    if (!MaAdresy()) return c()[kolumna - KolumnaCelki(0)];
    const TZnalezione celka = c().WyszukajCelke(kolumna);
    return celka ? c()[celka.Gdzie] : nullptr;
}

TSheetDataRowC& TSheetDataRow::DajCelke(int kolumna) {
    if (kolumna < 1) ZglosBladFmt(u"błędny numer kolumny = %d", {kolumna});
    NadajAdresy();
    TListaSheetDataRowC& celki = c();
    const TZnalezione znana = celki.WyszukajCelke(kolumna);
    // On a miss, Gdzie is the place where the new cell belongs, so the order by column holds.
    TSheetDataRowC& celka = znana ? *celki[znana.Gdzie] : celki.DodajC(znana.Gdzie);
    celka.Kolumna = kolumna;
    return celka;
}

void TSheetDataRow::UsunCelke(int kolumna) {
    // Without addresses, taking out one cell would shift those after it a column to the left.
    NadajAdresy();
    if (const TZnalezione celka = c().WyszukajCelke(kolumna)) c().UsunC(celka.Gdzie);
}

bool TSheetDataRow::Niepusty() const { return FPozWPliku > 0 ? FNiepusty : cLubNic() && cLubNic()->SaNiepusteCelki(); }

void TSheetDataRow::WykonajOdczytXML(TOdczytywaczXML& odczytywacz, QByteArrayView nazwaObiektu) {
    if (odczytywacz.TypZapisuXML == tzxWierszowy) {
        Przejrzyj(odczytywacz, nazwaObiektu);
    } else {
        TSheetDataRowBase::WykonajOdczytXML(odczytywacz, nazwaObiektu);
    }
    if (auto* zLimitem = dynamic_cast<TOdczytywaczXML_XLSXBazowy*>(&odczytywacz)) zLimitem->OdczytanoWiersz(Niepusty());
}

void TSheetDataRow::Przejrzyj(TOdczytywaczXML& odczytywacz, QByteArrayView nazwaObiektu) {
    // A position above 0 also makes Niepusty answer from FNiepusty, as a row passed over keeps no
    // cells.
    FPozWPliku = odczytywacz.Parser->SourcePos();
    DlaAtrybutow(odczytywacz, [&](char nazwa) {
        if (nazwa == 'r') Setr(StrToInt(odczytywacz.WczytajTekst()));
        return nazwa == 'r';
    });
    DlaElementow(*this, odczytywacz, nazwaObiektu, [&](QByteArrayView nazwa) {
        // The first cell with a value settles the answer, and the rest are skipped.
        if (FNiepusty || !JestElementem(nazwa, "c")) return false;
        TSheetDataRowC celka;
        celka.WykonajOdczytXML(odczytywacz, nazwa, *this);
        FNiepusty = !celka.Pusta();
        return true;
    });
}

// ---- All rows

TZnalezione TListaSheetDataRow::WyszukajWiersz(int nrWiersza) const {
    return WyszukajOdKonca(*this, GetIleObiektow(), nrWiersza, [](const TSheetDataRow& wiersz) { return wiersz.r(); });
}

// A row that tells no number follows the one before it.
void TListaSheetDataRow::WykonajOdczytXML(TOdczytywaczXML& odczytywacz, QByteArrayView nazwaObiektu) {
    // Taken before Dodaj, which makes the new row the last one. After row 7, a row without a
    // number becomes 8.
    const int poprzedni = ListaPusta() ? 0 : (*this)[GetIleObiektow() - 1]->r();
    TSheetDataRow& wiersz = Dodaj();
    wiersz.WykonajOdczytXML(odczytywacz, nazwaObiektu);
    if (wiersz.r() == 0 && poprzedni < std::numeric_limits<int>::max()) wiersz.Setr(poprzedni + 1);
}

bool TSheetData::PoleNiepuste(int nrPola) const { return nrPola == -1 || TObiekt::PoleNiepuste(nrPola); }
