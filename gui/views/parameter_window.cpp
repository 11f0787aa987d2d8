/*
 * Shows a modal dialog that asks for one value, and writes it back only after OK. The constructor
 * creates both an edit and a combo box and hides one of them, depending on whether a list was
 * given. Wartosc later reads the one that was left, and KeyDown lets Enter confirm from either.
 */
#include "gui/views/parameter_window.h"
#include "gui/controls/combo.h"
#include "gui/controls/standard.h"
#include "gui/kit/application.h"
#include "gui/kit/fonts.h"
#include "gui/kit/layout.h"
#include "gui/kit/placement.h"

bool PokazOknoPobraniaParametru(
    const QString& opis, QString& wartosc, const QStringList& lista, const QString& naglowek) {
    if (opis.isEmpty()) ZglosBlad(u"pusty opis parametru"_s);
    // Without an application there is no window to show, so the caller gets the same answer as for
    // a cancelled dialog.
    if (!ZapewnijAplikacje()) return false;
    TOknoPobraniaParametruSQL okno(opis, wartosc, lista, naglowek);
    const bool ok = okno.ShowModal() == mrOk;
    OdswiezWszystkieFormy();
    if (ok) wartosc = okno.Wartosc();
    return ok;
}

TOknoPobraniaParametruSQL::TOknoPobraniaParametruSQL(
    const QString& opis, const QString& wartosc, const QStringList& lista, const QString& naglowek)
    : TQVForm(u"OknoPobraniaParametruSQL"_s, u" "_s) {
    constexpr int szerokosc = 334;
    TQVLabel *tekst = nullptr, *podpowiedz = nullptr;
    TQVButton *ok = nullptr, *anuluj = nullptr;
    setLayout(Kolumna({
        tekst = Nowa<TQVLabel>(u"labTekst"_s, ZKoncamiLiniiQt(opis.endsWith(u':') ? opis : opis + u':')),
        edEdycja = Nowa<TQVEdit>(u"edEdycja"_s),
        cbxEdycja = Nowa<TQVComboBox>(u"cbxEdycja"_s),
        podpowiedz = Nowa<TQVLabel>(u"labPodpowiedz"_s,
            ZKoncamiLiniiQt(u"Aby szybko wybrać wartość z listy nie musisz jej rozwijać - przytrzymaj Shift\r"
                            "i przeglądaj listę klawiszami kursora"_s)),
        {},
        Wiersz({{}, ok = Zamykajacy(u"butOk"_s, u"&Ok"_s, mrOk),
            anuluj = Zamykajacy(u"butAnuluj"_s, u"Anuluj"_s, mrCancel)}),
    }));
    DodajNaglowek(naglowek.isEmpty() ? u"Parametr zapytania SQL:"_s : naglowek);
    UstawBorderStyle(bsDialog);
    Position = poScreenCenter;
    QVFormOptions = 0;  // each use has a size of its own

    tekst->setWordWrap(true);
    tekst->setFont(Czcionka(u"Tahoma"_s, -11, fsBold));
    UstawKolorTekstu(*tekst, clNavy);
    podpowiedz->setFont(Czcionka(u"Tahoma"_s, -9));
    UstawKolorTekstu(*podpowiedz, clBlue);
    for (QWidget* edycja : std::initializer_list<QWidget*>{edEdycja, cbxEdycja}) {
        edycja->setFont(Czcionka(u"Courier New"_s, -12));
        // Ignored keeps a long value or list item from widening the window, whose width is
        // computed below.
        edycja->setSizePolicy(QSizePolicy::Ignored, QSizePolicy::Fixed);
        UstawKolorTekstu(*edycja, clBlue);
    }
    ok->setDefault(true);
    UstawHintKontrolki(*ok, u"Shift + Enter"_s);
    UstawHintKontrolki(*anuluj, u"Esc"_s);

    if (lista.isEmpty()) {
        cbxEdycja->hide();
        podpowiedz->hide();
        edEdycja->setText(wartosc);
        edEdycja->selectAll();
        edEdycja->setFocus();
    } else {
        edEdycja->hide();
        cbxEdycja->addItems(lista);
        cbxEdycja->UstawItemIndex(wartosc);
        // With a single item there is nothing to choose, so it is selected even when `wartosc`
        // differs from it.
        if (lista.size() == 1) cbxEdycja->UstawItemIndex(0);
        cbxEdycja->setFocus();
    }
    // The width has to be settled first, because the wrapped description needs more lines, and so
    // more height, in a narrower window.
    const int potrzebna = std::max(szerokosc, layout()->totalMinimumSize().width());
    setFixedSize(potrzebna, layout()->totalHeightForWidth(potrzebna));
}

QString TOknoPobraniaParametruSQL::Wartosc() const {
    // Read after the dialog has closed, when neither control is visible any more. isHidden still
    // tells which one was hidden on purpose.
    return cbxEdycja->isHidden() ? edEdycja->text() : cbxEdycja->currentText();
}

// The edit and the combo box would keep Enter for their neighbours.
void TOknoPobraniaParametruSQL::KeyDown(int& klawisz, Qt::KeyboardModifiers mod) {
    // While the list is dropped down, Enter belongs to it and picks an item, so it must not close
    // the window. Modifiers are not looked at, so Shift + Enter confirms as well.
    const bool wEdycji = edEdycja->hasFocus() || (cbxEdycja->hasFocus() && !cbxEdycja->DroppedDown());
    if (klawisz != Qt::Key_Return || !wEdycji) return TQVForm::KeyDown(klawisz, mod);
    klawisz = 0;
    done(mrOk);
}
