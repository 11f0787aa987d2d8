#include "gui/controls/plain.h"
#include "gui/kit/any_control.h"
#include <QStyleOptionButton>
#include <QStylePainter>

// ---- Check box

constexpr int FlagiLamanegoNapisu = Qt::TextWordWrap | Qt::TextShowMnemonic, OdstepLamanegoNapisu = 2;

TQVCheckBox::TQVCheckBox(QWidget* rodzic) : TKontrolka(rodzic) {
    UstawCzytelnySzary(*this);
    connect(this, &QCheckBox::toggled, this, [this] { ZglosZmianeWartosci(); });
}

std::unique_ptr<TQVKontrolkaEdycji> TQVCheckBox::UtworzAdapter() {
    return std::make_unique<TQVKontrolkaEdycjiCheckBox>(*this);
}

void TQVCheckBox::KeyDown(int& klawisz, Qt::KeyboardModifiers) {
    if (const int kierunek = KierunekKlawisza(klawisz)) IdzDo(kierunek, klawisz);
}

void TQVCheckBox::UstawWordWrap(bool lamany) {
    FWordWrap = lamany;
    QSizePolicy zasada = sizePolicy();
    zasada.setHeightForWidth(lamany);
    zasada.setVerticalPolicy(lamany ? QSizePolicy::Preferred : QSizePolicy::Fixed);
    setSizePolicy(zasada);
    update();
}

int TQVCheckBox::WciecieNapisu() const {
    return style()->pixelMetric(QStyle::PM_IndicatorWidth) + style()->pixelMetric(QStyle::PM_CheckBoxLabelSpacing);
}

int TQVCheckBox::heightForWidth(int szerokosc) const {
    if (!FWordWrap) return QCheckBox::heightForWidth(szerokosc);
    const QRect napis = fontMetrics().boundingRect(0, 0, szerokosc - WciecieNapisu(), 0, FlagiLamanegoNapisu, text());
    return std::max(napis.height() + 2 * OdstepLamanegoNapisu, sizeHint().height());
}

QSize TQVCheckBox::minimumSizeHint() const {
    return FWordWrap ? QSize(WciecieNapisu(), sizeHint().height()) : QCheckBox::minimumSizeHint();
}

void TQVCheckBox::paintEvent(QPaintEvent* e) {
    if (!FWordWrap) return QCheckBox::paintEvent(e);
    QStylePainter malarz(this);
    QStyleOptionButton opcje;
    initStyleOption(&opcje);
    opcje.text.clear();
    opcje.rect.setHeight(std::min(height(), sizeHint().height()));
    malarz.drawControl(QStyle::CE_CheckBox, opcje);
    const QRect napis = rect().adjusted(WciecieNapisu(), OdstepLamanegoNapisu, 0, 0);
    malarz.drawText(QStyle::visualRect(layoutDirection(), rect(), napis), FlagiLamanegoNapisu, text());
}

// ---- List box

TQVListBox::TQVListBox(QWidget* rodzic) : TKontrolka(rodzic) {
    setUniformItemSizes(true);
    UstawCzytelnySzary(*this);
    RysujPozycjePrzez(*this, Metoda<&TQVListBox::DrawItem>(this));
}

void TQVListBox::DrawItem(TKanwa& kanwa, int nr, const QRect& r, TOwnerDrawState stan) {
    if ((stan & odSelected) && !hasFocus() && isEnabled()) kanwa.Pedzel = clBtnShadow;
    if (OnDrawItem) return OnDrawItem(kanwa, nr, r, stan);
    const auto wyrownanie = item(nr)->data(Qt::TextAlignmentRole).value<Qt::Alignment>();
    RysujPozycje(kanwa, r, item(nr)->text(), wyrownanie);
}

void TQVListBox::KeyDown(int& klawisz, Qt::KeyboardModifiers mod) {
    const int kierunek = KierunekKlawisza(klawisz);
    if (!kierunek || kierunek == sasNastepny) return;
    const bool zostaje =
        (kierunek == sasGora && currentRow() > 0) || (kierunek == sasDol && currentRow() + 1 < count());
    if (!zostaje || mod == Qt::ControlModifier) IdzDo(kierunek, klawisz);
}

// ---- Panel

void TQVPanel::setText(const QString& napis) {
    FNapis = napis;
    updateGeometry();
    update();
}

QSize TQVPanel::sizeHint() const {
    constexpr QSize Marginesy(12, 8);
    if (layout() || FNapis.isEmpty()) return QFrame::sizeHint();
    return fontMetrics().size(Qt::TextShowMnemonic, FNapis) + Marginesy;
}

void TQVPanel::paintEvent(QPaintEvent*) {
    QPainter malarz(this);
    if (!PanelBezTla) malarz.fillRect(rect(), palette().window());
    malarz.drawText(contentsRect(), Qt::AlignCenter | Qt::TextShowMnemonic, FNapis);
    drawFrame(&malarz);
}
