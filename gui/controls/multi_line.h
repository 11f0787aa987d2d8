// What the memo and the rich edit share. Their limit holds for what the user enters; a text set by code stays whole.
#pragma once

#include "gui/controls/edit.h"
#include <QTextCursor>
#include <QTextDocument>

// How many characters fit in place of the selection. A line break counts twice, as it does in the stored value.
int WolneMiejsceWTekscie(const QTextCursor& kursor, int maxLength);
QString UtnijDoMiejsca(const QString& tekst, int miejsce);

// Qt's document is half changed when it tells of a change, so no error may pass through it.
template<class W> class TWielowierszowa : public TWymagalna<W>, public TKontrolkaZwiazana {
public:
    explicit TWielowierszowa(QWidget* rodzic) : TWymagalna<W>(rodzic) {
        this->setTabChangesFocus(true);
        UstawCzytelnySzary(*this);
        this->FKolory.Pokaz(*this, true, false);
    }
    bool CzyPusto() const override { return this->document()->isEmpty(); }
    int MaxLength() const { return FMaxLength; }  // 0: any
    void UstawMaxLength(int ile) { FMaxLength = ile; }

    bool WantReturns = true;  // Enter breaks the line

protected:
    int Miejsce() const { return WolneMiejsceWTekscie(this->textCursor(), FMaxLength); }
    void WstawDate() {
        if (Miejsce() >= DomyslnaDlugoscDanych(tdData)) WstawDateZKalendarza(*this);
    }
    bool Zablokowana() const override { return this->isReadOnly(); }
    void KeyPress(char16_t& znak) override {
        if (znak == znEnter ? !WantReturns || Miejsce() < 2 : znak >= u' ' && Miejsce() < 1) znak = 0;
    }
    void changeEvent(QEvent* e) override {
        W::changeEvent(e);
        if (e->type() == QEvent::ReadOnlyChange)  // a text that is only read keeps its caret
            this->setTextInteractionFlags(this->textInteractionFlags() | Qt::TextSelectableByKeyboard);
    }
    void contextMenuEvent(QContextMenuEvent* e) override {  // that of the viewport does not pass through `event`
        if (!this->PopupMenu) return W::contextMenuEvent(e);
        this->PopupMenu->Popup(e->globalPos(), this);
    }

private:
    int FMaxLength = 0;
};
