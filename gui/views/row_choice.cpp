#include "gui/views/row_choice.h"
#include "base/model/lists/value_lists.h"
#include "gui/grid/groups.h"
#include "gui/grid/list_grid.h"
#include "gui/views/pick_window.h"
#include "gui/views/view_interfaces.h"
#include "persistence/contexts/operations.h"
#include "persistence/mapping/mapper.h"
#include <QScopedValueRollback>
#include <unordered_set>

static void DodajId(IWspolneGUIUslug& widok, const TListaBazowa& obiekty, TPoleIntList& lista) {
    for (const TObiektBazowy& obiekt : obiekty)
        lista.DodajWartosc(widok.DajIdZObiektu(&obiekt));
}

void DodajZaznaczoneDoListyID(
    IWspolneGUIUslug& widok, TPoleIntList& lista, bool tylkoZaznaczone, bool kolejnoscWgGrida) {
    lista.ZerujDane();
    if (!widok.CzySaDane()) return;
    const TQVListGrid& grid = widok.DajGrid();
    if (!grid.SaZaznaczone()) {
        if (!tylkoZaznaczone && widok.JestAktObiekt()) lista.DodajWartosc(widok.DajIdZObiektu());
    } else if (kolejnoscWgGrida) {
        TListaWskObiektow poKolei;
        DodajId(widok, grid.DajListeWybranych(poKolei, false), lista);
    } else {
        DodajId(widok, grid.SelectedRows(), lista);
    }
}

void DodajWidoczneDoListyID(IWspolneGUIUslug& widok, TPoleIntList& lista) {
    if (!widok.CzySaDane()) return;
    const TQVListGrid& grid = widok.DajGrid();
    if (!grid.SaKolumnyGrupuj()) return DodajId(widok, *grid.DispLista(), lista);
    TListaWskObiektow grupowane;  // the displayed list has the groups' own rows, too
    grid.DaneGrupow().DajGrupowaneObiekty(grupowane);
    DodajId(widok, grupowane, lista);
}

bool DajListeIDZWyboremWidoku(IWspolneGUIUslug& widok, TPoleIntList& lista, const QString& opisNaPotrzeby,
    bool pokazOknoGdyJednaOpcja, bool wszystkieWidoczne, bool wszystkieWBazie) {
    lista.ZerujDane();
    if (!widok.CzySaDane()) return false;

    QStringList napisy;
    std::vector<std::function<void()>> sposoby;
    const auto zaproponuj = [&](bool mozna, const QString& napis, std::function<void()> sposob) {
        if (!mozna) return;
        napisy += napis;
        sposoby.push_back(std::move(sposob));
    };
    // A view may be refreshed while the user thinks: the first two mean the rows that the user has seen.
    const int biezacy = widok.DajIdZObiektu();
    TPoleIntList zaznaczone;
    DodajZaznaczoneDoListyID(widok, zaznaczone, true, false);
    zaproponuj(widok.JestAktObiekt(), u"Tylko bieżący wiersz"_s, [&] { lista.DodajWartosc(biezacy); });
    zaproponuj(zaznaczone.Rozmiar() > 0, u"Zaznaczone wiersze"_s, [&] { lista.PrzepnijDane(zaznaczone); });
    zaproponuj(wszystkieWidoczne, u"Wszystkie widoczne wiersze"_s, [&] { DodajWidoczneDoListyID(widok, lista); });
    zaproponuj(wszystkieWBazie, u"Wszystkie rekordy z bazy danych"_s,
        [&, uslugi = widok.UchwytUslug()] { uslugi->Wczytaj(&lista, u"Select "_s + uslugi->DajMetaDok().PoleID()); });
    if (napisy.isEmpty()) return false;

    qint16 wybor = 0;
    if ((napisy.size() > 1 || pokazOknoGdyJednaOpcja)
        && !WybierzZListy(
            Format(u"Wybierz dane do %s", {opisNaPotrzeby}), u"Przetwarzaj:"_s, napisy.join(u'\r'), wybor))
        return false;
    sposoby.at(wybor)();
    return true;
}

void ZaznaczWgListyIDWidoku(IWspolneGUIUslug& widok, const TPoleIntList& lista, bool czyscZaznaczenie) {
    std::unordered_set<int> szukane(lista.Wartosci().begin(), lista.Wartosci().end());
    TQVListGrid& grid = widok.DajGrid();
    if (czyscZaznaczenie) grid.AnulujWszystkie();
    if (szukane.empty() || !widok.CzySaDane()) return;

    // Of several objects with one identifier a short list marks only the first.
    const bool tylkoPierwszy = grid.ListaGrida()->GetIleObiektow() >= lista.Rozmiar();
    TListaWierszy znalezione;
    for (TObiektBazowy& obiekt : *grid.ListaGrida()) {
        const auto wpis = szukane.find(widok.DajIdZObiektu(&obiekt));
        if (wpis == szukane.end()) continue;
        if (tylkoPierwszy) szukane.erase(wpis);
        znalezione.DodajObiekt(obiekt);
    }
    // The grid selects only rows that it displays.
    if (grid.SaKolumnyGrupuj() && grid.DaneGrupow().OtworzGrupyObiektow(znalezione)) grid.OdswiezWidokGrupWMiejscu();
    {
        const QScopedValueRollback trwa(grid.TrwaZaznaczanie, true);
        znalezione.Uporzadkuj();
        for (TObiektBazowy& obiekt : znalezione)
            grid.SetObjectSelected(&obiekt, true);
    }
    if (!grid.TrwaZaznaczanie) grid.SelectedRows().OdswiezPoZmianie();
}

bool ZnajdzNaLiscieWgPol(IWspolneGUIUslug& widok, TStale jakiePola, TStale jakieWartosci, int oczekiwanyY) {
    TQVListGrid& grid = widok.DajGrid();
    const TListaBazowa* lista = grid.ListaGrida();
    if (!lista) return false;
    const TZnalezione taki = lista->JestObiekt(jakiePola, jakieWartosci, rlRozmLiterNiewazny, {rwOdPoczatku});
    if (taki) grid.ZnajdzNaLiscie(lista->GetObiekty(taki.Gdzie), oczekiwanyY);
    return taki.Jest;
}
