// A single-line edit that can have a mask and be bound to a field. A mask that is not filled is no error.
#pragma once

#include "gui/controls/edit.h"

constexpr QStringView MaskaDaty = u"!0000-90-90;1;", MaskaGodziny = u"!90:00:00;1;";
constexpr QStringView MaskaDatyICzasu = u"!0000-90-90 90:00:00;1;";

class TQVMaskEdit : public TQVCustomEdit, public TKontrolkaZwiazana {
    Q_OBJECT
    Q_PROPERTY(QString Text READ Text WRITE UstawText)
    Q_PROPERTY(QString EditMask READ EditMask WRITE UstawEditMask)
public:
    explicit TQVMaskEdit(QWidget* rodzic = nullptr);

    // The free places of the mask are blanks: "  :  :  ". Another thread gets nothing of a password.
    QString Text() const;
    void UstawText(const QString& tekst);

    // Before the first ";": 0 and 9 stand for a digit, L and l for a letter, A and a for either, C and c for anything.
    QString EditMask() const { return FEditMask; }
    void UstawEditMask(const QString& maska);

    bool CzyPusto() const override { return Text().isEmpty(); }

protected:
    void Change() override;
    void focusInEvent(QFocusEvent* e) override;
    std::unique_ptr<TQVKontrolkaEdycji> UtworzAdapter() override;

private:
    QString FEditMask;
    QString FPustaMaska;  // "__:__:__"
};
