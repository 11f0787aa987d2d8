// The list grid against QTableView with a QSortFilterProxyModel, over the same million objects in six columns.
#include "bench/no_display.h"
#include "gui/grid/filter_row.h"
#include "gui/grid/list_grid.h"
#include "resources/resources.h"
#include "testing/grid/sample_rows.h"
#include <QApplication>
#include <QHeaderView>
#include <QSortFilterProxyModel>
#include <QTableView>
#include <benchmark/benchmark.h>

namespace {

// Measures what a user waits for in two grids: binding, sorting, selecting, paging and filtering.
// TNasz and TQt offer the same method names, so one template drives either of them over the list
// that Przesylki shares. Each benchmark prepares its window first and passes only the last step to
// Zmierz, which times it together with the handling of the events it causes. The benchmarks that
// empty a list make their own, as the shared one has to stay full.
constexpr int IleWierszy = 1'000'000;
constexpr int KolOdbiorca = 1;
constexpr QSize Okno(600, 900);

TListaPrzesylek& Przesylki() {
    // Never deleted, so no teardown of a million objects runs at exit, when the QApplication of
    // main is already gone.
    static TListaPrzesylek& lista = *new TListaPrzesylek;
    if (lista.ListaPusta()) lista.DodajPrzykladowe(IleWierszy);
    return lista;
}

struct TNasz : TQVListGrid {
    TNasz() {
        DodajKolumnyPrzesylek(*this);
        resize(Okno);
    }
    void Podepnij() { SetListaGrida(&Przesylki()); }
    void Sortuj() { Columns()[KolOdbiorca].SetSortType(stAscending); }
    void Zaznacz() { ZaznaczWszystkie(); }
    // The phrase is set last, when the grid and the field to search are already known.
    void Filtruj(const QString& fraza, bool wKolumnie) {
        Filtr.SetListGrid(this);
        Filtr.SetFieldName(wKolumnie ? u"Odbiorca"_s : u"*"_s);
        Filtr.SetSearchedText(fraza);
    }
    TQVListGridFilter Filtr;
};

struct TModel : QAbstractTableModel {
    // The count is fixed and not asked of the list, so the shared list must hold IleWierszy
    // objects as long as a view uses this model.
    int rowCount(const QModelIndex&) const override { return IleWierszy; }
    int columnCount(const QModelIndex&) const override { return 6; }
    // The text is made anew at each request. Other roles, such as fonts or colours, get an empty
    // value and leave the view to its defaults.
    QVariant data(const QModelIndex& komorka, int rola) const override {
        return rola == Qt::DisplayRole ? Przesylki()[komorka.row()]->WgMaski(komorka.column(), {}) : QVariant();
    }
};

struct TQt : QTableView {
    TModel Model;
    // Declared after Model, so it is destroyed before the model it reads.
    QSortFilterProxyModel Posrednik;
    TQt() {
        verticalHeader()->hide();
        verticalHeader()->setMinimumSectionSize(18);
        // A window of 900 pixels shows at most 50 such rows, which bounds the cost of one paint.
        verticalHeader()->setDefaultSectionSize(18);
        Posrednik.setSortLocaleAware(true);
        Posrednik.setFilterCaseSensitivity(Qt::CaseInsensitive);
        resize(Okno);
    }
    void Podepnij() {
        Posrednik.setSourceModel(&Model);
        setModel(&Posrednik);
        // Gives Page Down a cell to start from. When a filter leaves no rows the index is invalid
        // and no cell is current.
        setCurrentIndex(Posrednik.index(0, 0));
    }
    void Sortuj() { Posrednik.sort(KolOdbiorca); }
    void Zaznacz() { selectAll(); }
    // The proxy filters anew: taking the rows out of a bound one is quadratic, and takes minutes.
    void Filtruj(const QString& fraza, bool wKolumnie) {
        // With no source the new settings have nothing to filter; the rows are matched once, when
        // Podepnij puts the model back. Column -1 means all columns.
        Posrednik.setSourceModel(nullptr);
        Posrednik.setFilterKeyColumn(wKolumnie ? KolOdbiorca : -1);
        Posrednik.setFilterFixedString(fraza);
        Podepnij();
    }
};

// Each action is measured with the paint that follows it.
void Zmierz(benchmark::State& stan, QWidget& okno, const std::function<void()>& akcja) {
    // Fills the shared list before the clock starts; otherwise the first Podpiecie would also
    // count the making of a million objects.
    Przesylki();
    okno.show();
    // The first paint of the window happens here, outside the measurement.
    QApplication::processEvents();
    for ([[maybe_unused]] auto krok : stan) {
        akcja();
        // Widgets only queue their repaints, so without this call the painting would be missing
        // from the time.
        QApplication::processEvents();
    }
}

template<class T> void Podpiecie(benchmark::State& stan) {
    T okno;
    Zmierz(stan, okno, [&] { okno.Podepnij(); });
}

template<class T> void Sortowanie(benchmark::State& stan) {
    T okno;
    okno.Podepnij();
    Zmierz(stan, okno, [&] { okno.Sortuj(); });
}

template<class T> void ZaznaczenieWszystkich(benchmark::State& stan) {
    T okno;
    okno.Podepnij();
    Zmierz(stan, okno, [&] { okno.Zaznacz(); });
}

template<class T> void StronaWDol(benchmark::State& stan) {
    T okno;
    okno.Podepnij();
    Zmierz(stan, okno, [&] {
        // Sent straight to the widget, so it needs neither focus nor a window system. Each pass
        // goes on from where the last one stopped.
        QKeyEvent klawisz(QEvent::KeyPress, Qt::Key_PageDown, {});
        QApplication::sendEvent(&okno, &klawisz);
    });
}

// One keystroke: the first or the second of a phrase, in all columns or in one.
template<class T> void KlawiszFiltra(benchmark::State& stan) {
    // For 1 the phrase is "ś" and the filter before it is empty; for 2 it is "św" after "ś". The
    // earlier phrase is set outside the measurement.
    const QString fraza = u"św"_s.left(stan.range(0));
    T okno;
    okno.Podepnij();
    okno.Filtruj(fraza.chopped(1), stan.range(1));
    Zmierz(stan, okno, [&] { okno.Filtruj(fraza, stan.range(1)); });
}

void DopasowanieKolumny(benchmark::State& stan) {
    TNasz grid;
    grid.SetOptions(grid.Options() | goColSizing);
    grid.Podepnij();
    Zmierz(stan, grid, [&] { grid.DopasujKolumne(grid.Columns()[KolOdbiorca], false); });
}

// Into 1,000 groups by a text, with a sum for each.
void GrupowanieZSumami(benchmark::State& stan) {
    // 7919 has no common factor with 1000, so consecutive Ids run through all the remainders: 1
    // gives 919, 2 gives 838. The product needs 64 bits, as an Id of 1,000,000 gives
    // 7,919,000,000. The countries stay changed in the shared list.
    for (TPrzesylka& przesylka : Przesylki())
        przesylka.SetKraj(u"Kraj "_s + QString::number(przesylka.Id() * qint64(7919) % 1000));
    TNasz grid;
    grid.SetSummaryConfig(u"-+++Sum=Kwota"_s);
    grid.Podepnij();
    Zmierz(stan, grid, [&] { grid.SetGroupingConfig(u"+Kraj"_s); });
}

void ZwolnienieZGrup(benchmark::State& stan) {
    // Declared before the grid, so the grid that points to it is destroyed first.
    TListaPrzesylek lista;
    lista.DodajPrzykladowe(int(stan.range(0)));
    TNasz grid;
    grid.SetListaGrida(&lista);
    grid.SetGroupingConfig(u"+Kraj"_s);
    grid.Zaznacz();
    // The list is emptied while the grid is still bound to it, grouped and with everything
    // selected.
    Zmierz(stan, grid, [&] { lista.ZerujDane(); });
}

void ZwolnienieZaznaczonych(benchmark::State& stan) {
    TListaPrzesylek lista;
    lista.DodajPrzykladowe(int(stan.range(0)));
    TNasz grid;
    grid.SetListaGrida(&lista);
    grid.Sortuj();
    grid.Zaznacz();
    Zmierz(stan, grid, [&] { lista.ZerujDane(); });
}

}  // namespace

// One pass only: a second would find the list already bound, sorted, selected or emptied, and
// measure next to nothing.
#define RAZ ->Iterations(1)->Unit(benchmark::kMillisecond)
BENCHMARK(Podpiecie<TNasz>) RAZ;
BENCHMARK(Podpiecie<TQt>) RAZ;
BENCHMARK(Sortowanie<TNasz>) RAZ;
BENCHMARK(Sortowanie<TQt>) RAZ;
BENCHMARK(ZaznaczenieWszystkich<TNasz>) RAZ;
BENCHMARK(ZaznaczenieWszystkich<TQt>) RAZ;
BENCHMARK(StronaWDol<TNasz>)->Iterations(100)->Unit(benchmark::kMillisecond);
BENCHMARK(StronaWDol<TQt>)->Iterations(100)->Unit(benchmark::kMillisecond);
BENCHMARK(KlawiszFiltra<TNasz>)->ArgsProduct({{1, 2}, {false, true}})->ArgNames({"litera", "kolumna"}) RAZ;
BENCHMARK(KlawiszFiltra<TQt>)->ArgsProduct({{1, 2}, {false, true}})->ArgNames({"litera", "kolumna"}) RAZ;
BENCHMARK(DopasowanieKolumny) RAZ;
BENCHMARK(GrupowanieZSumami) RAZ;
// Two sizes show how the cost grows: four times the objects should take about four times as long
// if it is linear, and sixteen if it is quadratic.
BENCHMARK(ZwolnienieZGrup)->Arg(IleWierszy / 4)->Arg(IleWierszy) RAZ;
BENCHMARK(ZwolnienieZaznaczonych)->Arg(IleWierszy / 4)->Arg(IleWierszy) RAZ;

// The order matters. The platform variable has to be set before QApplication reads it, and
// Initialize takes its own flags out of the arguments before Qt sees them. Widgets are created
// only in the benchmarks, when the application already exists.
int main(int argc, char** argv) {
    BezEkranu();
    benchmark::Initialize(&argc, argv);
    const QApplication aplikacja(argc, argv);
    QLocale::setDefault(QLocale::Polish);
    RejestrujZasoby();
    benchmark::RunSpecifiedBenchmarks();
}
