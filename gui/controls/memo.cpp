#include "gui/controls/memo.h"
#include "gui/controls/validation/field_checks.h"
#include "gui/kit/any_control.h"
#include <QMimeData>

TQVMemo::TQVMemo(QWidget* rodzic) : TWielowierszowa(rodzic) {
    connect(this, &QPlainTextEdit::textChanged, this, [this] { WykonajWOknie([this] { Change(); }); });
}

std::unique_ptr<TQVKontrolkaEdycji> TQVMemo::UtworzAdapter() { return std::make_unique<TQVKontrolkaEdycjiMemo>(*this); }

void TQVMemo::Change() {
    const QPointer<QWidget> ja = this;
    ZglosZmianeWartosci();
    if (ja) PoZmianie();
}

void TQVMemo::PoZmianie() {
    const TColor dotychczasowy = DajKolorTekstu(*this);
    UstawKolory();
    if (GdySprawdzPoprawnosc) UstawKolorPoprawnosci(dotychczasowy);
}

void TQVMemo::UstawKolorPoprawnosci(TColor dotychczasowy) {
    bool poprawne = true;
    GdySprawdzPoprawnosc(poprawne);
    if (!CzyPusto())
        UstawKolorCzcionki(*this, poprawne ? FKolory.DefFontColor : clRed);
    else if (Wymagalnosc() == wBrak)
        UstawKolorCzcionki(*this, dotychczasowy);
}

void TQVMemo::WpiszTekstWAktPozycji(const QString& tekst) {
    {
        const QSignalBlocker cisza(this);
        QTextCursor kursor = textCursor();
        kursor.clearSelection();
        kursor.insertText(ZKoncamiLiniiQt(tekst));
        setTextCursor(kursor);
    }
    Change();
}

void TQVMemo::insertFromMimeData(const QMimeData* dane) {
    if (isReadOnly() || !dane->hasText()) return;
    insertPlainText(UtnijDoMiejsca(WgWielkosciLiter(dane->text(), CharCase), Miejsce()));
    ensureCursorVisible();
}

void TQVMemo::KeyDown(int& klawisz, Qt::KeyboardModifiers mod) {
    OldSelStart = textCursor().selectionStart();
    if (mod != Qt::ControlModifier) return;
    if (const int kierunek = KierunekKlawisza(klawisz); kierunek && kierunek != sasNastepny) {
        IdzDo(kierunek, klawisz);
    } else if (klawisz == Qt::Key_A) {
        klawisz = 0;
        selectAll();
    } else if (klawisz == Qt::Key_D) {
        klawisz = 0;
        WstawDate();
    }
}

void TQVMemo::KeyPress(char16_t& znak) {
    TWielowierszowa::KeyPress(znak);
    WgWielkosciLiter(znak, CharCase);
}

void TQVMemo::KeyUp(int klawisz, Qt::KeyboardModifiers mod) {
    const int kierunek = KierunekKlawisza(klawisz);
    if (!mod && kierunek && kierunek != sasNastepny && textCursor().selectionStart() == OldSelStart)
        AktywujKontrolke(this, kierunek);
}

void TQVMemo::DoEnter() {
    OldSelStart = -1;  // the key that brought the focus is released here
    TWielowierszowa::DoEnter();
}
