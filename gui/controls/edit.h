// Single-line edits. The arrows and Enter lead to the neighbours, and Insert presses the edit's button.
// A listener of `textChanged` reads the text from the edit: a check may have cleaned it since the signal was sent.
#pragma once

#include "gui/controls/required.h"
#include "gui/controls/text_limits.h"
#include <QAbstractButton>
#include <QLineEdit>

constexpr int SzerokoscPola(int ileZnakow) { return ileZnakow * 7 + 8; }

// The date chosen in the calendar replaces the selection of any edit. A read-only one opens no calendar.
void WstawDateZKalendarza(QWidget& edycja);

// The button that Insert presses.
class TZPrzyciskiem {
public:
    virtual ~TZPrzyciskiem() = default;
    QAbstractButton* Przycisk() const { return FPrzycisk; }
    void UstawPrzycisk(QAbstractButton* przycisk);  // it becomes the right neighbour too, when there is none

protected:
    void NacisnijPrzycisk(int& klawisz);  // consumes the key when the button can be used

private:
    QPointer<QAbstractButton> FPrzycisk;
};

class TQVCustomEdit : public TWymagalna<QLineEdit>, public TZPrzyciskiem {
    Q_OBJECT
    Q_PROPERTY(TOpcjaWymagalnosci Wymagalnosc READ Wymagalnosc WRITE UstawWymagalnosc)
    Q_PROPERTY(int MaxLength READ MaxLength WRITE UstawMaxLength)
    Q_PROPERTY(TEditCharCase CharCase READ CharCase WRITE UstawCharCase)
public:
    bool CzyPusto() const override { return text().isEmpty(); }
    int MaxLength() const { return FOgraniczenia->MaxLength; }  // 0: any; a longer text is cut when it is set
    virtual void UstawMaxLength(int ile) { FOgraniczenia->MaxLength = std::max(ile, 0); }
    TEditCharCase CharCase() const { return FOgraniczenia->CharCase; }
    void UstawCharCase(TEditCharCase wielkosc) { FOgraniczenia->CharCase = wielkosc; }
    void paste();  // through Wklej

    // Whether so many more characters fit in place of the selection. If not, the user is told. Behind the dots of a
    // password nobody would see a cut, so it may grow too long, and the window asks here before it takes it.
    bool SprawdzDlugosc(qsizetype przybedzie = 0);

    int OstKlawisz = 0;
    bool WklejaTylkoCaly = false;  // a paste that does not fit is refused: cut, a number would be another one

protected:
    explicit TQVCustomEdit(QWidget* rodzic);

    virtual void Change() { PoZmianie(); }
    virtual void Wklej(const QString& tekst);
    bool Zablokowana() const override { return isReadOnly(); }
    void KeyDown(int& klawisz, Qt::KeyboardModifiers mod) override;
    void KeyPress(char16_t& znak) override;
    bool event(QEvent* e) override;
    void contextMenuEvent(QContextMenuEvent* e) override;

    TOgraniczeniaTekstu* const FOgraniczenia = new TOgraniczeniaTekstu(this);

private:
    void UprzedzODlugosci(qsizetype przybedzie);

    TQVPopupMenu* FMenu = nullptr;
};

// Ctrl+D inserts a date from the calendar.
class TQVEdit : public TQVCustomEdit {
    Q_OBJECT
public:
    explicit TQVEdit(QWidget* rodzic = nullptr) : TQVCustomEdit(rodzic) {}
    void UstawRozmiarPola(int ileZnakow);  // the longest text and the width; a negative number leaves the width

protected:
    void KeyDown(int& klawisz, Qt::KeyboardModifiers mod) override;
};
