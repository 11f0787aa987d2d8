// Controls that need little beyond what every control shares: the check box, the list box and the panel.
#pragma once

#include "gui/controls/item_drawing.h"
#include "gui/controls/memo.h"
#include <QCheckBox>
#include <QListWidget>

// Can be bound to a Boolean field. The arrows and Enter lead to the neighbours.
class TQVCheckBox : public TKontrolka<QCheckBox>, public TKontrolkaZwiazana {
    Q_OBJECT
public:
    explicit TQVCheckBox(QWidget* rodzic = nullptr);

    void UstawWordWrap(bool lamany);
    int heightForWidth(int szerokosc) const override;
    QSize minimumSizeHint() const override;

protected:
    std::unique_ptr<TQVKontrolkaEdycji> UtworzAdapter() override;
    void KeyDown(int& klawisz, Qt::KeyboardModifiers mod) override;
    void paintEvent(QPaintEvent* e) override;
    bool hitButton(const QPoint& punkt) const override { return rect().contains(punkt); }

private:
    int WciecieNapisu() const;

    bool FWordWrap = false;
};

// The arrows lead out of it at its edges. Without the focus its selection is grey.
class TQVListBox : public TKontrolka<QListWidget> {
    Q_OBJECT
public:
    explicit TQVListBox(QWidget* rodzic = nullptr);
    int IleSasiadow() const override { return sasDol; }

    TRysowaniePozycji OnDrawItem;

protected:
    virtual void DrawItem(TKanwa& kanwa, int nr, const QRect& r, TOwnerDrawState stan);
    void KeyDown(int& klawisz, Qt::KeyboardModifiers mod) override;
};

// A frame for other controls, with a caption in its middle.
class TQVPanel : public TKontrolka<QFrame> {
    Q_OBJECT
    Q_PROPERTY(QString text READ text WRITE setText)
    Q_PROPERTY(bool PanelBezTla MEMBER PanelBezTla)
public:
    explicit TQVPanel(QWidget* rodzic = nullptr) : TKontrolka(rodzic) {}
    int IleSasiadow() const override { return 0; }

    QString text() const { return FNapis; }
    void setText(const QString& napis);
    QSize sizeHint() const override;

    bool PanelBezTla = false;  // from the next painting on, what lies behind it shows through

protected:
    void paintEvent(QPaintEvent* e) override;

private:
    QString FNapis;
};
