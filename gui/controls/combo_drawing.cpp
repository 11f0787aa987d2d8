// The sizes and the colours of a combo box and its list.
#include "base/text/text_queries.h"
#include "gui/controls/combo.h"
#include "gui/kit/any_control.h"
#include <QApplication>
#include <QListView>
#include <QProxyStyle>
#include <QScreen>
#include <QStylePainter>

namespace {

struct {
    TColor Aktualna = clNone, Specjalna = clNone, Inne = clNone;
} constinit KoloryKlasy;

// Some styles open a menu over the control, which heeds neither the number of rows nor the width.
struct TStylListy : QProxyStyle {
    TStylListy() : QProxyStyle(QApplication::style()->name()) { setParent(qApp); }
    int styleHint(
        StyleHint cecha, const QStyleOption* opcje, const QWidget* w, QStyleHintReturn* wynik) const override {
        return cecha == SH_ComboBox_Popup ? 0 : QProxyStyle::styleHint(cecha, opcje, w, wynik);
    }
};

}  // namespace

static TColor WlasnyLubKlasy(TColor wlasny, TColor klasy) { return wlasny == clDefault ? klasy : wlasny; }

void TQVComboBox::PrzygotujListe() {
    static QPointer<QStyle> styl;
    if (!styl) styl = new TStylListy;
    setStyle(styl);
    static_cast<QListView*>(view())->setUniformItemSizes(true);
    view()->installEventFilter(this);
    RysujPozycjePrzez(*view(), Metoda<&TQVComboBox::DrawItem>(this));
}

// ---- Sizes

int TQVComboBox::DajTextWidth() const {
    return JestPusty(currentText()) ? 0 : fontMetrics().horizontalAdvance(currentText());
}

int TQVComboBox::DajMaxTextWidth(bool uwzglednijBold) const {
    constexpr int Margines = 8;
    if (count() == 0) return 0;
    QFont gruba = font();
    gruba.setBold(true);
    const QFontMetrics zwykle = fontMetrics(), grube(gruba);
    const bool pogrubia = uwzglednijBold && WlasnyLubKlasy(SpecialItemClr, KoloryKlasy.Specjalna) != clNone;
    int najszersza = 0;
    for (int nr = 0; nr < count(); ++nr)
        najszersza =
            std::max(najszersza, (pogrubia && JestSpecjalna(nr) ? grube : zwykle).horizontalAdvance(itemText(nr)));
    return najszersza + Margines;
}

void TQVComboBox::DopasujRozmiar() {
    if (const int szerokosc = DajMaxTextWidth(false)) resize(szerokosc, height());
}

int TQVComboBox::DefDropDownCount() const {
    constexpr int Zapas = 20;
    const QRect ekran = screen()->geometry();
    const int y = mapToGlobal(QPoint()).y() - ekran.top();
    const int wiersz = count() > 0 ? view()->sizeHintForRow(0) : fontMetrics().height();
    return (std::max(y, ekran.height() - y - height()) - Zapas) / std::max(wiersz, 1);
}

void TQVComboBox::UstawDropDownWidth(TDropDownWidth szerokosc) {
    FDropDownWidth = szerokosc;
    FDropDownWidthDirty = true;
}

void TQVComboBox::UstawSzerokoscListy() {
    int szerokosc = FDropDownWidth == WgNajszerszejPozycji ? DajMaxTextWidth(true) : FDropDownWidth;
    if (FDropDownWidth != 0 && count() > maxVisibleItems())
        szerokosc += style()->pixelMetric(QStyle::PM_ScrollBarExtent);
    view()->setMinimumWidth(std::clamp(szerokosc, 0, screen()->geometry().width()));
}

// ---- Drawing

void TQVComboBox::SetSpecialColors(TColor aktualna, TColor specjalna, TColor inne) {
    KoloryKlasy = {aktualna, specjalna, inne};
}

void TQVComboBox::SetOwnSpecialColors(TColor aktualna, TColor specjalna, TColor inne) {
    ActualItemClr = aktualna;
    SpecialItemClr = specjalna;
    OtherItemsClr = inne;
    FDropDownWidthDirty = true;
    update();
}

bool TQVComboBox::JestSpecjalna(int nr) const {
    return (SpecialIndex >= 0 && nr == SpecialIndex) || (SpecialObject.isValid() && itemData(nr) == SpecialObject);
}

void TQVComboBox::DrawItem(TKanwa& kanwa, int nr, const QRect& r, TOwnerDrawState stan) {
    kanwa.Font = font();
    if (!(stan & (odSelected | odDisabled | odComboBoxEdit)) && Wymagalnosc() != wZabronione) {
        kanwa.Pedzel = FKolory.DefColor;
        kanwa.KolorTekstu = FKolory.DefFontColor;
    }
    if (OnDrawItem) return OnDrawItem(kanwa, nr, r, stan);
    if (Style() == csOwnerDrawFixed) return DefDrawItem(kanwa, nr, r, stan);
    RysujPozycje(kanwa, r, itemText(nr));
}

void TQVComboBox::DefDrawItem(TKanwa& kanwa, int nr, const QRect& r, TOwnerDrawState stan) const {
    const bool wPolu = stan & odComboBoxEdit, specjalna = JestSpecjalna(nr);
    const TColor kolorSpecjalnej = WlasnyLubKlasy(SpecialItemClr, KoloryKlasy.Specjalna);
    TColor kolor = specjalna ? kolorSpecjalnej : WlasnyLubKlasy(OtherItemsClr, KoloryKlasy.Inne);
    if ((wPolu || nr == ActItemIndex) && isEnabled()) kolor = WlasnyLubKlasy(ActualItemClr, KoloryKlasy.Aktualna);
    if (stan & odSelected) kolor = clHighlightText;
    kanwa.KolorTekstu = kolor == clNone ? palette().color(QPalette::Text) : QColor(kolor);
    if (kolorSpecjalnej != clNone) kanwa.Font.setBold(specjalna && !wPolu);
    RysujPozycje(kanwa, r, itemText(nr));
}

void TQVComboBox::paintEvent(QPaintEvent* e) {
    if (FStalaLista) return RysujRamkePola();
    const bool pusta = currentIndex() < 0;
    const bool wlasna = pusta ? DajKolorTla(*this) == KolorWymaganego : OnDrawItem || Style() == csOwnerDrawFixed;
    if (isEditable() || !wlasna) return QComboBox::paintEvent(e);
    QStylePainter malarz(this);
    QStyleOptionComboBox opcje;
    initStyleOption(&opcje);
    malarz.drawComplexControl(QStyle::CC_ComboBox, opcje);
    const QRect pole = style()->subControlRect(QStyle::CC_ComboBox, &opcje, QStyle::SC_ComboBoxEditField, this);
    if (pusta) {  // the sheen of a button washes the colour out
        constexpr QMargins Ramka(2, 2, 2, 2);
        return malarz.fillRect(
            QRect(QPoint(), QPoint(pole.right(), height())) & (rect() - Ramka), QColor(KolorWymaganego));
    }
    TKanwa kanwa;
    const TKanwa::TPozyczenie pozyczenie(kanwa, malarz);
    kanwa.Pedzel = Qt::transparent;
    kanwa.KolorTekstu = palette().color(QPalette::Text);
    DrawItem(
        kanwa, currentIndex(), pole, odComboBoxEdit | (isEnabled() ? 0 : odDisabled) | (hasFocus() ? odFocused : 0));
}
