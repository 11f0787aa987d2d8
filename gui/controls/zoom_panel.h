// A strip of buttons for the scale of a document. It is as large as its visible buttons, and its neighbours are theirs.
#pragma once

#include "gui/controls/button.h"
#include "gui/kit/any_control.h"

enum TQVZoomButton { zbZoomIn, zbZoomOut, zbZoomNormal, zbZoomAll, zbZoomWidth };
using TQVZoomButtons = std::bitset<zbZoomWidth + 1>;
enum TQVZoomPanelAlign { zpaHorizontal, zpaVertical };
using TQVZoomBtnEvent = TZdarzenie<void(QWidget& panel, TQVZoomButton przycisk)>;

class TQVCustomZoomPanel : public TKontrolka<QWidget> {
    Q_OBJECT
public:
    explicit TQVCustomZoomPanel(QWidget* rodzic = nullptr);

    TQVZoomButtons ZoomButtons() const { return FZoomButtons; }
    void UstawZoomButtons(std::initializer_list<TQVZoomButton> przyciski);
    TQVZoomPanelAlign ZoomPanelAlign() const { return FZoomPanelAlign; }
    void UstawZoomPanelAlign(TQVZoomPanelAlign kierunek);
    QString ZoomBtnHints(TQVZoomButton przycisk) const;
    void UstawZoomBtnHints(TQVZoomButton przycisk, const QString& hint);

    int IleSasiadow() const override { return sasDol; }
    QWidget* DajSasiada(int nr) const override;  // 0 is the first button
    void UstawSasiada(int nr, QWidget* sasiad) override;

    // What any control is asked. The panel is no edit, so selection, read-only and requiredness are errors.
    QString QVText() const { return DajTekstKontrolki(*this); }
    void UstawQVText(const QString& tekst) { UstawTekstKontrolki(*this, tekst); }
    int QVSelStart() { return DajPoczatekZaznaczenia(*this); }
    void UstawQVSelStart(int poczatek) { UstawPoczatekZaznaczenia(*this, poczatek); }
    QString QVSelText() { return DajZaznaczonyTekst(*this); }
    void UstawQVSelText(const QString& tekst) { UstawZaznaczonyTekst(*this, tekst); }
    bool QVReadOnly() { return CzyTylkoDoOdczytu(*this); }
    void UstawQVReadOnly(bool tak) { UstawTylkoDoOdczytu(*this, tak); }
    TOpcjaWymagalnosci QVWymagalnosc() const { return DajWymagalnosc(*this); }
    void UstawQVWymagalnosc(TOpcjaWymagalnosci wymagalnosc) { UstawWymagalnosc(*this, wymagalnosc); }
    QWidget* QVParent() const { return parentWidget(); }
    void UstawQVParent(QWidget& rodzic) { PrzeniesDoRodzica(*this, rodzic); }
    QFont QVGetFont() const { return font(); }
    QString GodzinaBezMaski() const { return TekstGodzinyBezMaski(*this); }

protected:
    virtual void DoZoomBtnClick(TQVZoomButton /*przycisk*/) {}
    void focusInEvent(QFocusEvent* e) override;

private:
    void UlozPrzyciski();

    TQVZoomButtons FZoomButtons = TQVZoomButtons().set();
    TQVZoomPanelAlign FZoomPanelAlign = zpaHorizontal;
    std::array<QPointer<TQVBitBtn>, zbZoomWidth + 1> FButtonCtrls;
};

class TQVZoomPanel : public TQVCustomZoomPanel {
    Q_OBJECT
public:
    using TQVCustomZoomPanel::TQVCustomZoomPanel;

    TQVZoomBtnEvent OnZoomBtnClick;

protected:
    void DoZoomBtnClick(TQVZoomButton przycisk) override {
        if (OnZoomBtnClick) OnZoomBtnClick(*this, przycisk);
    }
};
