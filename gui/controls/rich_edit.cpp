#include "gui/controls/rich_edit.h"
#include "export/reports/printers.h"
#include "gui/controls/edit_menu.h"
#include "gui/controls/rtf.h"
#include "gui/kit/any_control.h"
#include "gui/kit/dialogs.h"
#include <QAbstractTextDocumentLayout>
#include <QMimeData>
#include <QPrinter>
#include <QPrinterInfo>
#include <QScrollBar>
#include <QTextBlock>

static void DrukujNaDomyslnej(const QTextDocument& dokument, const QString& tytul) {
    if (QPrinterInfo::defaultPrinterName().isEmpty()) ZglosBlad(BladBrakuDrukarki.toString());
    QPrinter drukarka;
    drukarka.setDocName(tytul);
    dokument.print(&drukarka);
    if (drukarka.printerState() == QPrinter::Error) ZglosBlad(u"Nie udało się wydrukować dokumentu."_s);
}

TZdarzenie<void(const QTextDocument&, const QString&)>& ObslugaDrukuTekstu() {
    static TZdarzenie<void(const QTextDocument&, const QString&)> obsluga = &DrukujNaDomyslnej;
    return obsluga;
}

TQVRichEdit::TQVRichEdit(QWidget* rodzic) : TWielowierszowa(rodzic) {
    FKolory.ZawszePrzywracaCzcionke = true;
    setUndoRedoEnabled(false);
    PopupMenu = UtworzMenuEdycji(*this, {[this] { return CanUndo(); }, [this] { Undo(); }, [this] { paste(); }});
    FLinie.Add({});
    connect(document(), &QTextDocument::contentsChange, this, &TQVRichEdit::OdswiezLinie);
    connect(this, &QTextEdit::textChanged, this, [this] { WykonajWOknie([this] { Change(); }); });
}

std::unique_ptr<TQVKontrolkaEdycji> TQVRichEdit::UtworzAdapter() {
    return std::make_unique<TQVKontrolkaEdycjiRichEdit>(*this);
}

void TQVRichEdit::Change() {
    const QPointer<QWidget> ja = this;
    ZglosZmianeWartosci();
    if (!ja) return;
    PoZmianie();
    if (!FTrwaUndo && !WylaczRejestrUndo) DopiszTrescDoUndo();
}

// ---- Undo

void TQVRichEdit::OdswiezLinie(int pozycja, int, int dodano) {
    constexpr int NajwiecejPojedynczo = 16;
    const int koniec = document()->characterCount() - 1, przybylo = document()->blockCount() - FLinie.Count();
    QTextBlock blok = document()->findBlock(std::min(pozycja, koniec));
    int od = blok.blockNumber(), ostatnia = document()->findBlock(std::min(pozycja + dodano, koniec)).blockNumber();
    if (od < 0 || std::abs(przybylo) > NajwiecejPojedynczo || ostatnia - przybylo < od) {
        FLinie.Clear();
        for (blok = document()->begin(); blok.isValid(); blok = blok.next())
            FLinie.Add(blok.text());
        return;
    }
    for (int ile = przybylo; ile != 0; ile += ile > 0 ? -1 : 1)
        ile > 0 ? FLinie.Insert(od, {}) : FLinie.Delete(od);
    for (; od <= ostatnia; ++od, blok = blok.next())
        FLinie.SetStrings(od, blok.text());
}

void TQVRichEdit::DopiszTrescDoUndo() {
    if (isReadOnly()) return;
    FDaneUndo.DopiszDoUndo(FLinie, textCursor().selectionStart());
    FDaneUndo.PrzytnijUndoDoRozmiaru(FMaxRozmUndo);
}

void TQVRichEdit::UstawMaxRozmUndo(int rozmiar) {
    if (std::exchange(FMaxRozmUndo, rozmiar) > rozmiar) FDaneUndo.PrzytnijUndoDoRozmiaru(rozmiar);
}

void TQVRichEdit::WykonajUndoRedo(bool undo) {
    const TStringList* linie = nullptr;
    int pozycja = 0;
    if (!FDaneUndo.DajTrescUndo(linie, pozycja, undo)) return;
    const QString tekst = QStringList(linie->begin(), linie->end()).join(u'\n');
    const QPointer<QWidget> ja = this;
    FTrwaUndo = true;
    const auto koniec = qScopeGuard([&] {
        if (ja) FTrwaUndo = false;
    });
    QTextCursor calosc(document());
    calosc.select(QTextCursor::Document);
    calosc.insertText(tekst, {});
    if (ja) TDowolnaEdycja(*this).Zaznacz(pozycja, 0);
}

// ---- Keys and pasting

bool TQVRichEdit::NaBrzegu(int kierunek, bool ctrl) const {
    QTextCursor kursor = textCursor();
    if (kierunek == sasLewo) return kursor.selectionStart() == 0;
    kursor.setPosition(kursor.selectionEnd());
    switch (kierunek) {
    case sasGora: return ctrl || !kursor.movePosition(QTextCursor::Up);
    case sasDol: return !kursor.movePosition(QTextCursor::Down);
    case sasPrawo: return kursor.atEnd() && kursor.atBlockStart();
    default: return !WantReturns;
    }
}

void TQVRichEdit::KeyDown(int& klawisz, Qt::KeyboardModifiers mod) {
    const bool ctrl = mod == Qt::ControlModifier;
    const bool cofa = (klawisz == Qt::Key_Z && ctrl) || (klawisz == Qt::Key_Backspace && mod == Qt::AltModifier);
    if (const int kierunek = KierunekKlawisza(klawisz)) {
        if (NaBrzegu(kierunek, ctrl)) IdzDo(kierunek, klawisz);
    } else if (cofa || (klawisz == Qt::Key_Z && mod == (Qt::ControlModifier | Qt::ShiftModifier))) {
        klawisz = 0;
        if (!isReadOnly()) WykonajUndoRedo(cofa);
    } else if (klawisz == Qt::Key_Insert && !mod) {
        NacisnijPrzycisk(klawisz);
    } else if (klawisz == Qt::Key_D && ctrl && !isReadOnly()) {
        klawisz = 0;
        WstawDate();
    }
}

void TQVRichEdit::WklejJakoTekst(const QMimeData& dane) {
    insertPlainText(UtnijDoMiejsca(dane.text(), Miejsce()));
    ensureCursorVisible();
}

// Every way of pasting ends here.
void TQVRichEdit::insertFromMimeData(const QMimeData* dane) {
    if (isReadOnly()) return;
    const QString tekst = ZKoncamiLiniiQt(dane->text());
    const bool zaDlugi = MaxLength() > 0 && (tekst.isEmpty() || UtnijDoMiejsca(tekst, Miejsce()) != tekst);
    if ((ObsluzSchowek && dane->hasText()) || zaDlugi) return WklejJakoTekst(*dane);
    QTextEdit::insertFromMimeData(dane);
}

// ---- Lines

static int NumerWiersza(const QTextDocument& dokument, int pozycja) {
    int przed = 0;
    for (QTextBlock blok = dokument.begin(); blok.isValid(); blok = blok.next()) {
        dokument.documentLayout()->blockBoundingRect(blok);  // lays it out
        if (blok.contains(pozycja)) {
            const QTextLine wiersz = blok.layout()->lineForTextPosition(pozycja - blok.position());
            return przed + (wiersz.isValid() ? wiersz.lineNumber() : 0);
        }
        przed += std::max(blok.layout()->lineCount(), 1);
    }
    return przed;
}

int TQVRichEdit::Line() const { return NumerWiersza(*document(), textCursor().selectionEnd()); }

int TQVRichEdit::Col() const {
    QTextCursor kursor = textCursor();
    kursor.setPosition(kursor.selectionEnd());
    return kursor.columnNumber();
}

int TQVRichEdit::FirstVisibleLine() const {
    return NumerWiersza(*document(), cursorForPosition({0, int(document()->documentMargin())}).position());
}

void TQVRichEdit::BeginUpdate() {
    ++FUpdateCount;
    setUpdatesEnabled(false);
    FStoreSS = textCursor().selectionStart();
    FStoreSL = textCursor().selectionEnd() - FStoreSS;
    FStoreFVL = verticalScrollBar()->value();
}

void TQVRichEdit::EndUpdate() {
    if (FUpdateCount == 0 || --FUpdateCount > 0) return;
    TDowolnaEdycja(*this).Zaznacz(FStoreSS, FStoreSL);
    document()->documentLayout()->blockBoundingRect(document()->lastBlock());  // the bar gets its whole range
    verticalScrollBar()->setValue(FStoreFVL);
    setUpdatesEnabled(true);
}

// ---- Content

void TQVRichEdit::DopiszInformacje(const QString& opis, const QString& tresc, bool zaznacz, int akapit) {
    if (tresc.isEmpty()) return;
    QString linie = ZKoncamiLiniiQt(tresc);
    if (linie.endsWith(u'\n')) linie.chop(1);
    QTextCharFormat format;
    format.setFontWeight(QFont::Bold);
    format.setForeground(QColor(clNavy));
    moveCursor(QTextCursor::End);
    QTextCursor kursor = textCursor();
    kursor.beginEditBlock();
    kursor.insertText(QString(opis + u' ').rightJustified(akapit), format);
    format.setForeground(QColor(zaznacz ? clRed : clBlack));
    kursor.insertText(linie.replace(u'\n', QString(u'\n' + QString(akapit, u' '))) + u'\n', format);
    kursor.endEditBlock();
}

QString TQVRichEdit::TrescRTF() const { return ZapiszRTF(*document()); }

void TQVRichEdit::UstawTrescRTF(const QString& rtf) {
    QTextCursor calosc(document());
    calosc.beginEditBlock();
    calosc.select(QTextCursor::Document);
    calosc.removeSelectedText();
    calosc.setBlockFormat({});
    WstawRTF(calosc, rtf);
    const QPointer<QWidget> ja = this;
    calosc.endEditBlock();
    if (ja) moveCursor(QTextCursor::Start);
}

void TQVRichEdit::Print(const QString& tytul) const {
    try {
        ObslugaDrukuTekstu()(*document(), tytul);
    } catch (const Exception& blad) {
        if (blad.Message != u"Printer is not currently printing") throw;  // the user has cancelled
    }
}
