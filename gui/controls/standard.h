// The ordinary controls under the suite's names.
#pragma once

#include "gui/controls/binding/adapter.h"
#include "gui/kit/control.h"
#include <QActionGroup>
#include <QGroupBox>
#include <QLabel>
#include <QListWidget>
#include <QRadioButton>

// Qt classes adapted for the suite: a clickable label, a radio button for bound data, a radio
// group, a list with check marks and an action group. TQVRadioButton joins the binding through the
// adapter it makes in UtworzAdapter, while TQVRadioGroup is read and set by item number.
class QButtonGroup;

// Its text is always plain.
class TQVLabel : public TKontrolka<QLabel> {
    Q_OBJECT
public:
    explicit TQVLabel(QWidget* rodzic = nullptr);
    int IleSasiadow() const override { return 0; }

Q_SIGNALS:
    void clicked();

protected:
    void mousePressEvent(QMouseEvent* e) override;
    void mouseReleaseEvent(QMouseEvent* e) override;
};

// Has no methods of its own; it marks a radio button by its IID.
class IQVKontrolkaEdycjiRadioButton : public virtual IInterface {
public:
    static constexpr QUuid IID = "{0D1AB133-401D-43B1-A065-F5178CBAEA85}"_guid;
};

// Can be bound to a Boolean field. Every button of a group tells its own change.
class TQVRadioButton : public TKontrolka<QRadioButton>,
                       public TKontrolkaZwiazana,
                       public IQVKontrolkaEdycjiRadioButton {
    Q_OBJECT
public:
    explicit TQVRadioButton(QWidget* rodzic = nullptr);
    int IleSasiadow() const override { return 0; }

protected:
    std::unique_ptr<TQVKontrolkaEdycji> UtworzAdapter() override;
};

// UstawItems makes the buttons anew, so a pointer to one does not outlive the next call.
class TQVRadioGroup : public TKontrolka<QGroupBox> {
    Q_OBJECT
public:
    explicit TQVRadioGroup(QWidget* rodzic = nullptr);
    int IleSasiadow() const override { return 0; }

    void UstawItems(const QStringList& napisy, int kolumn = 1);  // column after column; none is chosen
    int ItemIndex() const;                                       // -1: none
    // A number that no button has clears the choice. Setting the present choice again sends no
    // signal.
    void UstawItemIndex(int nr);

Q_SIGNALS:
    // The number is -1 when the choice was cleared.
    void Zmieniono(int nr);  // also by code

private:
    // A child object of this widget, deleted with it.
    QButtonGroup* FPrzyciski;
};

class TQVCheckListBox : public TKontrolka<QListWidget> {
    Q_OBJECT
public:
    using TKontrolka::TKontrolka;
    int IleSasiadow() const override { return 0; }

    // The list owns the new line; the reference holds until that line is removed.
    QListWidgetItem& Dodaj(const QString& napis, bool zaznaczony = false);
    // False also for a number outside the list and for a partially checked line.
    bool Checked(int nr) const { return item(nr) && item(nr)->checkState() == Qt::Checked; }
    void UstawChecked(int nr, bool zaznaczony);
};

class TQVActionList : public QActionGroup {
    Q_OBJECT
public:
    // QActionGroup is exclusive by default and would keep only one checkable action on.
    explicit TQVActionList(QObject* rodzic = nullptr) : QActionGroup(rodzic) { setExclusive(false); }
};
