// A formatted text with an undo history of its own, which keeps the text and not its formatting. The arrows lead to
// the neighbours at its edges, Insert presses its button, Ctrl+D inserts a date.
#pragma once

#include "gui/controls/multi_line.h"
#include "gui/controls/undo_history.h"
#include <QTextEdit>

// Prints on the default printer. A test replaces it.
TZdarzenie<void(const QTextDocument& dokument, const QString& tytul)>& ObslugaDrukuTekstu();

class TQVRichEdit : public TWielowierszowa<QTextEdit>, public TZPrzyciskiem {
    Q_OBJECT
    Q_PROPERTY(TOpcjaWymagalnosci Wymagalnosc READ Wymagalnosc WRITE UstawWymagalnosc)
    Q_PROPERTY(int MaxLength READ MaxLength WRITE UstawMaxLength)
public:
    explicit TQVRichEdit(QWidget* rodzic = nullptr);

    // Lines are those on the screen; all count from 0. Line and Col tell of the end of the selection.
    int Line() const;
    int Col() const;
    int FirstVisibleLine() const;

    // Nothing is drawn in between. The last EndUpdate brings back the selection and the scroll of the last BeginUpdate.
    void BeginUpdate();
    void EndUpdate();
    void EnableChange(bool wlacz) { blockSignals(!wlacz); }

    // A paragraph at the end: the label right-aligned in `akapit` characters, the lines of the text hanging beside it.
    void DopiszInformacje(const QString& opis, const QString& tresc, bool zaznacz, int akapit);
    QString TrescRTF() const;
    void UstawTrescRTF(const QString& rtf);  // a text that is no RTF is taken as it is
    void Print(const QString& tytul) const;

    void Undo() { WykonajUndoRedo(true); }
    void Redo() { WykonajUndoRedo(false); }
    bool CanUndo() const { return FDaneUndo.MoznaUndo(); }
    bool CanRedo() const { return FDaneUndo.MoznaRedo(); }
    void WykonajUndoRedo(bool undo);
    void DopiszTrescDoUndo();
    int MaxRozmUndo() const { return FMaxRozmUndo; }  // bytes
    void UstawMaxRozmUndo(int rozmiar);

    bool WylaczRejestrUndo = false;
    bool ObsluzSchowek = false;  // pastes plain text

protected:
    std::unique_ptr<TQVKontrolkaEdycji> UtworzAdapter() override;
    void KeyDown(int& klawisz, Qt::KeyboardModifiers mod) override;
    void insertFromMimeData(const QMimeData* dane) override;
    QVariant loadResource(int, const QUrl&) override { return QByteArray(); }  // a pasted page opens no file

private:
    void Change();
    void OdswiezLinie(int pozycja, int usunieto, int dodano);
    bool NaBrzegu(int kierunek, bool ctrl) const;
    void WklejJakoTekst(const QMimeData& dane);

    TDaneUndo FDaneUndo;
    TStringList FLinie;  // the paragraphs, kept in step so that a key does not read the whole document
    int FMaxRozmUndo = 2 * 1024 * 1024;
    int FUpdateCount = 0;
    int FStoreSS = 0, FStoreSL = 0, FStoreFVL = 0;
    bool FTrwaUndo = false;
};
