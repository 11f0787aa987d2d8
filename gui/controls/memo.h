// A plain text of many lines. An arrow that cannot move the caret any further leads to the neighbour, and with Ctrl it
// does at once. Ctrl+D inserts a date.
#pragma once

#include "gui/controls/multi_line.h"
#include <QPlainTextEdit>

class TQVMemo : public TWielowierszowa<QPlainTextEdit>, public TKontrolkaSprawdzana {
    Q_OBJECT
    Q_PROPERTY(TOpcjaWymagalnosci Wymagalnosc READ Wymagalnosc WRITE UstawWymagalnosc)
    Q_PROPERTY(int MaxLength READ MaxLength WRITE UstawMaxLength)
    Q_PROPERTY(TEditCharCase CharCase MEMBER CharCase)
public:
    explicit TQVMemo(QWidget* rodzic = nullptr);
    int IleSasiadow() const override { return sasDol; }

    void WpiszTekstWAktPozycji(const QString& tekst);  // without `textChanged`, though the observers hear of it

    TEditCharCase CharCase = ecNormal;  // of what the user enters

protected:
    std::unique_ptr<TQVKontrolkaEdycji> UtworzAdapter() override;
    void PoZmianie() override;
    void KeyDown(int& klawisz, Qt::KeyboardModifiers mod) override;
    void KeyPress(char16_t& znak) override;
    void KeyUp(int klawisz, Qt::KeyboardModifiers mod) override;
    void DoEnter() override;
    void insertFromMimeData(const QMimeData* dane) override;

private:
    void Change();
    void UstawKolorPoprawnosci(TColor dotychczasowy);

    int OldSelStart = -1;
};
