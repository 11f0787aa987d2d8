#include "gui/controls/mask_edit.h"
#include <QThread>

constexpr QChar WolneMiejsce = u'_';

TQVMaskEdit::TQVMaskEdit(QWidget* rodzic) : TQVCustomEdit(rodzic) { FKolory.CzcionkaWymaganegoJestWlasna = true; }

QString TQVMaskEdit::Text() const {
    if (echoMode() != Normal && QThread::currentThread() != thread()) return {};
    return inputMask().isEmpty() ? text() : displayText().replace(WolneMiejsce, u' ');
}

void TQVMaskEdit::UstawText(const QString& tekst) {
    QString wMasce = tekst;  // Qt would skip a blank and move the rest up
    for (qsizetype nr = 0; nr < std::min(tekst.size(), FPustaMaska.size()); ++nr) {
        if (tekst[nr] == u' ' && FPustaMaska[nr] == WolneMiejsce) wMasce[nr] = WolneMiejsce;
    }
    const QPointer<QWidget> ja = this;
    setText(wMasce);
    if (ja && !FPustaMaska.isEmpty()) setCursorPosition(0);  // behind a mask nothing can be typed
}

// Qt selects the text only of an edit without a mask.
void TQVMaskEdit::focusInEvent(QFocusEvent* e) {
    TQVCustomEdit::focusInEvent(e);
    const bool zKlawiatury = e->reason() == Qt::TabFocusReason || e->reason() == Qt::BacktabFocusReason
        || e->reason() == Qt::ShortcutFocusReason;
    if (zKlawiatury && !FPustaMaska.isEmpty() && displayText() != FPustaMaska) selectAll();
}

void TQVMaskEdit::UstawEditMask(const QString& maska) {
    static constexpr QStringView nasze = u"09LlAaCc", wQt = u"00aannxx";
    if (maska == FEditMask) return;
    const QString byl = Text(), tresc = displayText() == FPustaMaska ? QString() : byl;
    FEditMask = maska;
    FPustaMaska.clear();
    QString maskaQt;
    const QString wzor = maska.section(u';', 0, 0).remove(u'!');
    for (const QChar znak : wzor) {
        const qsizetype nr = nasze.indexOf(znak);
        maskaQt += nr < 0 ? QString(u'\\' + QString(znak)) : QString(wQt[nr]);
        FPustaMaska += nr < 0 ? znak : WolneMiejsce;
    }
    {
        const QSignalBlocker cisza(this);  // Qt empties the edit on the way
        setInputMask(maskaQt.isEmpty() ? QString() : QString(maskaQt + u';' + WolneMiejsce));
        FOgraniczenia->Pilnuj(*this);
        UstawText(tresc);
    }
    if (Text() != byl) Q_EMIT textChanged(text());
}

void TQVMaskEdit::Change() {
    const QPointer<QWidget> ja = this;
    const QString wpisany = Text();
    ZglosZmianeWartosci();
    if (ja) PoZmianie();
    if (ja && Text() != wpisany) ZglosZmianeWartosci();  // a check cleans the text without a signal
}

std::unique_ptr<TQVKontrolkaEdycji> TQVMaskEdit::UtworzAdapter() {
    return std::make_unique<TQVKontrolkaEdycjiEdit>(*this);
}
