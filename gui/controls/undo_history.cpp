/*
 * Keeps full snapshots of a text, the number of the current one and running byte counts.
 * DopiszDoUndo compares a new text with the last snapshot, shares its unchanged lines and takes
 * the others from the string cache; DajTrescUndo moves the number and hands out a snapshot.
 * PrzytnijUndoDoRozmiaru drops snapshots first and cached strings after them. RozmUndo counts a
 * shared line once for each snapshot that has it, RozmCache counts it once in all.
 */
#include "gui/controls/undo_history.h"

KLASA_DEF(TUndoRedo);
LISTA_DEF(TListaUndoRedo);
KLASA_DEF(TCacheNapisow);
KLASA_DEF(TDaneUndo);

static int BajtyNapisu(const QString& napis) { return int(2 * napis.size()); }

static int IleTrzyma(QString napis) {
    // The parameter is a holder too, so each shared text counts one too many and their order is
    // not affected. A string without a shared block gives 0.
    const auto* dane = napis.data_ptr().d_ptr();
    return dane ? dane->ref_.loadRelaxed() : 0;
}

void TCacheNapisow::UstawOpcjeList(int nrPola) {
    if (nrPola != nrNapisy) return;
    TStringList& napisy = Napisy().Wartosc;
    napisy.SetDokladna(true);
    // Otherwise "B" could be answered with a stored "b", and an undo would change the letter case.
    napisy.SetCaseSensitive(true);
    napisy.SetDuplicates(dupIgnore);
    // Find gives the place for a missing text, and inserting it there keeps the order that the
    // next search relies on.
    napisy.SetSorted(true);
}

QString TCacheNapisow::DajNapis(const QString& napis) {
    TStringList& napisy = Napisy().Wartosc;
    int nr = 0;
    if (!napisy.Find(napis, nr)) {
        napisy.InsertItem(nr, QString(napis.constData(), napis.size()));  // a copy, so that the caller is no holder
        SetRozmCache(RozmCache() + BajtyNapisu(napis));
    }
    return napisy[nr];
}

// Texts that only the cache holds sort first. Dropping one that a snapshot still uses leaves the
// snapshot whole, but an equal line added later is stored anew.
void TCacheNapisow::PrzytnijCacheDoRozmiaru(int rozmiar) {
    if (RozmCache() <= rozmiar) return;
    TStringList& napisy = Napisy().Wartosc;
    std::vector<std::pair<int, int>> wgWagi;  // holders and line
    wgWagi.reserve(napisy.Count());
    for (int nr = 0; nr < napisy.Count(); ++nr)
        wgWagi.emplace_back(IleTrzyma(napisy[nr]), nr);
    std::ranges::sort(wgWagi);

    // Marked now and removed later, since the pairs refer to line numbers that a removal would
    // shift.
    std::vector<bool> zbedne(wgWagi.size());
    for (const auto& [waga, nr] : wgWagi) {
        if (RozmCache() <= rozmiar) break;
        zbedne[nr] = true;
        SetRozmCache(RozmCache() - BajtyNapisu(napisy[nr]));
    }
    const std::vector<QString> byly(napisy.begin(), napisy.end());
    napisy.Clear();
    for (std::size_t nr = 0; nr < byly.size(); ++nr) {
        // The survivors are appended in their old order, so the list stays sorted.
        if (!zbedne[nr]) napisy.InsertItem(napisy.Count(), byly[nr]);
    }
}

void TDaneUndo::DopiszDoUndo(const TStringList& tresc, int pozycja) {
    TListaUndoRedo& lista = ListaUndo();
    // From the end, so that the numbers still to be removed do not move.
    for (int nr = lista.GetIleObiektow() - 1; nr > AktUndo(); --nr) {
        SetRozmUndo(RozmUndo() - lista[nr]->RozmTresci());
        lista.UsunObiekt(nr);
    }

    // A key changes few lines: those before and behind them are taken from the last snapshot, without a search.
    const TStringList zadna;
    const TStringList& ostatnia = lista.ListaPusta() ? zadna : lista[lista.GetIleObiektow() - 1]->Tresc().Wartosc;
    const int ile = tresc.Count(), wspolnych = std::min(ile, ostatnia.Count()), przybylo = ile - ostatnia.Count();
    int odPoczatku = 0, odKonca = 0;
    for (auto ta = tresc.begin(), tamta = ostatnia.begin(); odPoczatku < wspolnych && *ta == *tamta; ++ta, ++tamta)
        ++odPoczatku;
    while (odPoczatku + odKonca < wspolnych && tresc[ile - 1 - odKonca] == ostatnia[ile - 1 - odKonca - przybylo])
        ++odKonca;

    // The first snapshot is added even when it has no lines. After that, equal counts and a full
    // match from the start mean the same text.
    if (lista.ListaPusta() || przybylo != 0 || odPoczatku < ile) {
        TUndoRedo& nowy = lista.Dodaj();
        TStringList& linie = nowy.Tresc().Wartosc;
        linie.SetCapacity(ile);
        if (przybylo == 0) {
            linie.AddStrings(ostatnia);
            for (int nr = odPoczatku; nr < ile - odKonca; ++nr)
                linie.SetStrings(nr, CacheNapisow().DajNapis(tresc[nr]));
        } else {
            for (int nr = 0; nr < ile; ++nr)
                linie.Add(nr < odPoczatku     ? ostatnia[nr]
                        : nr >= ile - odKonca ? ostatnia[nr - przybylo]
                                              : CacheNapisow().DajNapis(tresc[nr]));
        }
        int bajtow = 0;
        for (const QString& linia : tresc)
            bajtow += BajtyNapisu(linia);
        nowy.SetPozycja(pozycja);
        nowy.SetRozmTresci(bajtow);
        SetRozmUndo(RozmUndo() + bajtow);
    }
    // Without a new snapshot the text equals the last one, so this number is right in both cases.
    SetAktUndo(lista.GetIleObiektow() - 1);
}

void TDaneUndo::PrzytnijUndoDoRozmiaru(int rozmiar) {
    if (RozmUndo() <= rozmiar) return;
    TListaUndoRedo& lista = ListaUndo();
    while (RozmUndo() > rozmiar && !lista.ListaPusta()) {
        SetRozmUndo(RozmUndo() - lista[0]->RozmTresci());
        lista.UsunObiekt(0);
        // Removing the first snapshot moves the others down by one, and the number follows: 3
        // becomes 1 after two removals.
        SetAktUndo(std::max(AktUndo() - 1, 0));
    }
    // Comes after the snapshots are gone, so that the lines only they used are already down to the
    // cache as their one holder.
    CacheNapisow().PrzytnijCacheDoRozmiaru(rozmiar);
}

bool TDaneUndo::MoznaUndo() const { return ListaUndoLubNic() && !ListaUndoLubNic()->ListaPusta() && AktUndo() >= 1; }
// In an empty list the last number is -1, so the comparison fails without a separate check.
bool TDaneUndo::MoznaRedo() const { return ListaUndoLubNic() && AktUndo() < ListaUndoLubNic()->GetIleObiektow() - 1; }

bool TDaneUndo::DajTrescUndo(const TStringList*& tresc, int& pozycja, bool undo) {
    // When there is no step to make, the caller's arguments stay as they were.
    if (!(undo ? MoznaUndo() : MoznaRedo())) return false;
    SetAktUndo(AktUndo() + (undo ? -1 : 1));
    TUndoRedo& stan = *ListaUndo()[AktUndo()];
    tresc = &stan.Tresc().Wartosc;
    pozycja = stan.Pozycja();
    return true;
}
