// Our controls against Qt's plain ones: a key in a long text, and the narrowing of a long list. Painting counts.
#include "bench/no_display.h"
#include "gui/controls/combo.h"
#include "gui/controls/rich_edit.h"
#include <QApplication>
#include <QCompleter>
#include <QTest>
#include <QTextBlock>
#include <benchmark/benchmark.h>

namespace {

constexpr int Ile = 10'000;

QStringList Wiersze() {
    QStringList wiersze;
    // 7919 has no common factor with 10,000, so each number from 0000 to 9999 comes exactly once,
    // but out of order: 0000, 7919, 5838.
    for (int nr = 0; nr < Ile; ++nr)
        wiersze += u"Towar %1 w opakowaniu zbiorczym"_s.arg(nr * 7919 % Ile, 4, 10, QChar(u'0'));
    return wiersze;
}

void Pokaz(QWidget& w) {
    w.show();
    w.activateWindow();
    (void)QTest::qWaitForWindowActive(&w);
}

void Nacisnij(QWidget& w, Qt::Key klawisz) {
    // An open popup takes the keys while it is shown, so the key goes there and not to the control
    // beneath.
    QTest::keyClick(QApplication::activePopupWidget() ? QApplication::activePopupWidget() : &w, klawisz);
    // Runs the pending painting inside the measured time.
    QApplication::processEvents();
}

// The argument is the line in which the user writes.
template<class T> void KlawiszWDlugimTekscie(benchmark::State& stan) {
    T edycja;
    edycja.resize(600, 400);
    edycja.setPlainText(Wiersze().join(u'\n'));
    Pokaz(edycja);
    edycja.moveCursor(QTextCursor::End);  // lays out all of it
    // Goes back from the end to the line to be measured.
    edycja.setTextCursor(QTextCursor(edycja.document()->findBlockByNumber(int(stan.range(0)))));
    int nr = 0;
    // Ten letters, then ten deletions: after 20 rounds the text is as it was, so its length does
    // not drift.
    for (auto _ : stan)
        Nacisnij(edycja, nr++ % 20 < 10 ? Qt::Key_A : Qt::Key_Backspace);
}

struct TNasza : TQVComboBox {
    TNasza() { UstawShowOnlyFound(sofActive | sofBlockIfNotFound | sofFindInText); }
};

// The plain counterpart of TNasza: a popup with the items that contain the typed text.
struct TQt : QComboBox {
    TQt() {
        setEditable(true);
        completer()->setCompletionMode(QCompleter::PopupCompletion);
        completer()->setFilterMode(Qt::MatchContains);
    }
};

template<class T> void ZwezanieListy(benchmark::State& stan) {
    T lista;
    lista.addItems(Wiersze());
    lista.setCurrentIndex(-1);
    Pokaz(lista);
    int nr = 0;
    for (auto _ : stan) {
        // Gives 1000, 1037, 1074 and so on, with four digits up to 9999. The key codes of digits
        // equal their characters.
        for (const QChar cyfra : QString::number(1000 + nr++ * 37 % 9000))
            Nacisnij(lista, Qt::Key(cyfra.unicode()));
        // Four digits occur in exactly one item, so any other count means that the typing did not
        // reach the list.
        if (lista.completer()->completionCount() != 1) stan.SkipWithError("the list was not narrowed");
        // Takes back the four digits, so that the next round starts from an empty field.
        for (int razy = 0; razy < 4; ++razy)
            Nacisnij(lista, Qt::Key_Backspace);
    }
}

}  // namespace

// A line in the middle and the last one, as the cost of a key may depend on how much text lies
// below it.
BENCHMARK(KlawiszWDlugimTekscie<TQVRichEdit>)
    ->Arg(Ile / 2)
    ->Arg(Ile - 1)
    ->Iterations(300)
    ->Unit(benchmark::kMillisecond);
BENCHMARK(KlawiszWDlugimTekscie<QTextEdit>)->Arg(Ile / 2)->Arg(Ile - 1)->Iterations(300)->Unit(benchmark::kMillisecond);
BENCHMARK(ZwezanieListy<TNasza>)->Iterations(30)->Unit(benchmark::kMillisecond);
BENCHMARK(ZwezanieListy<TQt>)->Iterations(30)->Unit(benchmark::kMillisecond);

int main(int argc, char** argv) {
    // Comes before QApplication, which chooses its platform when it is constructed.
    BezEkranu();
    benchmark::Initialize(&argc, argv);
    const QApplication aplikacja(argc, argv);
    benchmark::RunSpecifiedBenchmarks();
}
