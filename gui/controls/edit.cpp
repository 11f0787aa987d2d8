#include "gui/controls/edit.h"
#include "base/text/text_changes.h"
#include "gui/controls/button.h"
#include "gui/controls/date_entry.h"
#include "gui/controls/edit_menu.h"
#include "gui/kit/any_control.h"
#include "gui/kit/clipboard.h"
#include "gui/kit/dialogs.h"

void WstawDateZKalendarza(QWidget& edycja) {
    TDowolnaEdycja pole(edycja);
    if (!pole || pole.TylkoDoOdczytu()) return;
    const QPointer<QWidget> trwa = &edycja;
    const int poczatek = pole.Poczatek(), dlugosc = int(pole.Zaznaczony().size());
    QString data;
    if (!WybierzDateDoTekstu(data) || !trwa) return;
    pole.Zaznacz(poczatek, dlugosc);  // the selection may have gone with the focus
    pole.ZastapZaznaczony(data);
}

void TZPrzyciskiem::UstawPrzycisk(QAbstractButton* przycisk) {
    FPrzycisk = przycisk;
    auto& kontrolka = dynamic_cast<TKontrolkaBazowa&>(*this);
    if (!kontrolka.DajSasiada(sasPrawo)) kontrolka.UstawSasiada(sasPrawo, przycisk);
}

void TZPrzyciskiem::NacisnijPrzycisk(int& klawisz) {
    const auto* nasz = qobject_cast<TQVButton*>(FPrzycisk);
    if (!FPrzycisk || !MozeMiecFokus(*FPrzycisk) || (nasz && !nasz->MaOnClick())) return;
    klawisz = 0;
    FPrzycisk->click();
}

TQVCustomEdit::TQVCustomEdit(QWidget* rodzic) : TWymagalna(rodzic) {
    FOgraniczenia->Pilnuj(*this);
    setAcceptDrops(false);  // a dropped text would pass by the checks of a paste
    UstawCzytelnySzary(*this);
    FKolory.Pokaz(*this, true, false);
    connect(this, &QLineEdit::textChanged, this, [this] { Change(); });
}

void TQVCustomEdit::paste() {
    if (isReadOnly()) return;
    if (const QString tekst = DajSchowek().GetAsWideText(); !tekst.isEmpty()) Wklej(tekst);
}

bool TQVCustomEdit::SprawdzDlugosc(qsizetype przybedzie) {
    const qsizetype ubedzie = przybedzie > 0 ? selectedText().size() : 0;
    if (MaxLength() == 0 || text().size() - ubedzie + przybedzie <= MaxLength()) return true;
    PokazKomunikatOK(u"Ten tekst może mieć najwyżej %1 znaków."_s.arg(MaxLength()), mtWarning);
    return false;
}

void TQVCustomEdit::Wklej(const QString& tekst) {
    const QString wstawiany = WgWielkosciLiter(UsunKonceLinii(tekst), CharCase());
    const qsizetype dlugosc = text().size() - selectedText().size() + wstawiany.size();
    if (WklejaTylkoCaly && MaxLength() > 0 && dlugosc > MaxLength()) return;
    UprzedzODlugosci(wstawiany.size());
    insert(wstawiany);
}

// Once, when a hidden text outgrows its limit.
void TQVCustomEdit::UprzedzODlugosci(qsizetype przybedzie) {
    if (echoMode() != Normal && text().size() <= MaxLength()) SprawdzDlugosc(przybedzie);
}

// Every key with which Qt itself would paste, unchecked.
static bool JestWklejanie(int klawisz, Qt::KeyboardModifiers mod) {
    if (klawisz == Qt::Key_Insert) return (mod & ~Qt::ControlModifier) == Qt::ShiftModifier;
    return QKeyEvent(QEvent::KeyPress, klawisz, mod).matches(QKeySequence::Paste);
}

void TQVCustomEdit::KeyDown(int& klawisz, Qt::KeyboardModifiers mod) {
    const bool ctrl = mod == Qt::ControlModifier;
    const int kierunek = KierunekKlawisza(klawisz);
    if (kierunek == sasLewo || kierunek == sasPrawo) {
        const qsizetype brzeg = kierunek == sasLewo ? 0 : DajTekstKontrolki(*this).size();
        if (ctrl || (!mod && !hasSelectedText() && cursorPosition() == brzeg)) IdzDo(kierunek, klawisz);
    } else if (kierunek) {
        IdzDo(kierunek, klawisz);
    } else if (klawisz == Qt::Key_Insert && !mod) {
        NacisnijPrzycisk(klawisz);
    } else if (JestWklejanie(klawisz, mod)) {
        klawisz = 0;
        paste();
    } else if (klawisz == Qt::Key_A && ctrl) {
        klawisz = 0;  // the key filters would drop its character
        selectAll();
    } else if (klawisz == Qt::Key_D && ctrl) {
        klawisz = 0;  // users know it as the calendar's key, but on this desktop Qt deletes with it
    }
}

void TQVCustomEdit::KeyPress(char16_t& znak) {
    if (znak == znEnter) znak = 0;
    WgWielkosciLiter(znak, CharCase());
    if (znak >= u' ') UprzedzODlugosci(1);
}

bool TQVCustomEdit::event(QEvent* e) {
    if (e->type() == QEvent::KeyPress) OstKlawisz = static_cast<QKeyEvent*>(e)->key();
    if (e->type() == QEvent::MouseButtonRelease && static_cast<QMouseEvent*>(e)->button() == Qt::MiddleButton)
        return true;  // on some desktops it would paste, unchecked
    return TWymagalna::event(e);
}

void TQVCustomEdit::contextMenuEvent(QContextMenuEvent* e) {
    if (!FMenu)
        FMenu =
            UtworzMenuEdycji(*this, {[this] { return isUndoAvailable(); }, [this] { undo(); }, [this] { paste(); }});
    FMenu->Popup(e->globalPos(), this);
}

void TQVEdit::UstawRozmiarPola(int ileZnakow) {
    UstawMaxLength(std::abs(ileZnakow));
    if (ileZnakow > 0) setFixedWidth(SzerokoscPola(ileZnakow));
}

void TQVEdit::KeyDown(int& klawisz, Qt::KeyboardModifiers mod) {
    if (klawisz != Qt::Key_D || mod != Qt::ControlModifier) return TQVCustomEdit::KeyDown(klawisz, mod);
    klawisz = 0;
    WstawDateZKalendarza(*this);
}
