/*
 * Adds to the Qt widgets a label that tells clicks, a radio button that reports its value, a radio
 * group addressed by number and a list of checkable lines. UstawItems gives each button of the
 * group its item number as the QButtonGroup id, and ItemIndex, UstawItemIndex and Zmieniono all
 * use those ids.
 */
#include "gui/controls/standard.h"
#include "gui/controls/binding/adapter_kinds.h"
#include "gui/controls/required.h"
#include <QButtonGroup>
#include <QGridLayout>

TQVLabel::TQVLabel(QWidget* rodzic) : TKontrolka(rodzic) { setTextFormat(Qt::PlainText); }

void TQVLabel::mousePressEvent(QMouseEvent* e) {
    QLabel::mousePressEvent(e);
    if (receivers(SIGNAL(clicked())) > 0) e->accept();  // else the release goes to the parent
}

void TQVLabel::mouseReleaseEvent(QMouseEvent* e) {
    QLabel::mouseReleaseEvent(e);
    // The click counts when the left button is let go inside the label, so dragging off it
    // cancels.
    if (e->button() == Qt::LeftButton && rect().contains(e->position().toPoint())) Q_EMIT clicked();
}

TQVRadioButton::TQVRadioButton(QWidget* rodzic) : TKontrolka(rodzic) {
    UstawCzytelnySzary(*this);
    connect(this, &QRadioButton::toggled, this, [this] { ZglosZmianeWartosci(); });
}

std::unique_ptr<TQVKontrolkaEdycji> TQVRadioButton::UtworzAdapter() {
    return std::make_unique<TQVKontrolkaEdycjiRadioButton>(*this);
}

TQVRadioGroup::TQVRadioGroup(QWidget* rodzic) : TKontrolka(rodzic), FPrzyciski(new QButtonGroup(this)) {
    setLayout(new QGridLayout);
    connect(FPrzyciski, &QButtonGroup::idToggled, this, [this](int nr, bool wybrany) {
        // Going from one button to another toggles two ids; only the newly checked one is told, so
        // one change makes one signal.
        if (wybrany) Q_EMIT Zmieniono(nr);
    });
}

void TQVRadioGroup::UstawItems(const QStringList& napisy, int kolumn) {
    // A deleted button leaves both the group and the grid, so the numbers can start from 0 again.
    qDeleteAll(FPrzyciski->buttons());
    // Rounded up: 5 texts in 2 columns give 4 / 2 + 1 = 3 rows, and item 3 lands in row 0 of
    // column 1. An empty list may give 0 rows, but then the loop never divides by it.
    const int wierszy = int(napisy.size() - 1) / std::max(kolumn, 1) + 1;
    for (int nr = 0; nr < napisy.size(); ++nr) {
        auto* przycisk = new QRadioButton(napisy[nr]);
        FPrzyciski->addButton(przycisk, nr);
        static_cast<QGridLayout*>(layout())->addWidget(przycisk, nr % wierszy, nr / wierszy);
    }
}

int TQVRadioGroup::ItemIndex() const { return FPrzyciski->checkedId(); }

void TQVRadioGroup::UstawItemIndex(int nr) {
    if (QAbstractButton* przycisk = FPrzyciski->button(nr)) return przycisk->setChecked(true);
    QAbstractButton* wybrany = FPrzyciski->checkedButton();
    if (!wybrany) return;
    FPrzyciski->setExclusive(false);  // Qt would keep one checked
    wybrany->setChecked(false);
    FPrzyciski->setExclusive(true);
    // The unchecking reached the lambda of the constructor as false and was dropped there, so the
    // cleared choice is told here.
    Q_EMIT Zmieniono(-1);
}

QListWidgetItem& TQVCheckListBox::Dodaj(const QString& napis, bool zaznaczony) {
    auto* pozycja = new QListWidgetItem(napis);
    pozycja->setCheckState(zaznaczony ? Qt::Checked : Qt::Unchecked);
    addItem(pozycja);
    return *pozycja;
}

void TQVCheckListBox::UstawChecked(int nr, bool zaznaczony) {
    if (QListWidgetItem* pozycja = item(nr)) pozycja->setCheckState(zaznaczony ? Qt::Checked : Qt::Unchecked);
}
