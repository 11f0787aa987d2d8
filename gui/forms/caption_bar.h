// The coloured bar at the top of a window (TQVForm::DodajNaglowek). Dragging it moves the window, and it gives its
// form dropped files and F1. A click with Shift+Ctrl starts a crosshair that tells the full name of any control.
#pragma once

#include "gui/controls/gradient_header.h"
#include <optional>

enum TOpcjaNaglowkaSAD { Prostokaty = 1, LogoFirmy = 2, DaneFirmy = 4 };

// The maker's address block: two columns of three lines.
struct TDaneProducenta {
    QString Nazwa = u"QV"_s, Ulica, Miasto, AdresWWW, Telefon1, Telefon2;
};
TDaneProducenta& DaneProducenta();

TZdarzenie<void(const QString& temat)>& ObslugaPomocy();  // F1; the topic is the full name of the active control

// The left edges of what fits behind the title.
struct TOzdobyNaglowka {
    std::optional<int> Dane, Logo, Prostokaty;
    bool operator==(const TOzdobyNaglowka&) const = default;
};
TOzdobyNaglowka RozmiescOzdobyNaglowka(int opcje, int koniecNapisu, int szerokosc);

class TQVNaglowek : public TQVGradientBazowy {
    Q_OBJECT
public:
    explicit TQVNaglowek(QWidget* rodzic = nullptr);
    ~TQVNaglowek() override { OdepnijWndProc(); }

    int Opcje() const { return FOpcje; }  // a sum of TOpcjaNaglowkaSAD
    void SetOpcje(int opcje);
    QString NapisTla() const { return FNapisTla; }
    void SetNapisTla(const QString& napis) { Zmien(FNapisTla, napis); }
    TColor Color1() const { return FKolory[0]; }
    void SetColor1(TColor kolor) { Zmien(FKolory[0], kolor); }
    TColor Color2() const { return FKolory[1]; }
    void SetColor2(TColor kolor) { Zmien(FKolory[1], kolor); }
    TColor Color3() const { return FKolory[2]; }
    void SetColor3(TColor kolor) { Zmien(FKolory[2], kolor); }
    TColor DaneColor() const { return FDaneColor; }
    void SetDaneColor(TColor kolor) { Zmien(FDaneColor, kolor); }
    bool BialeLogo() const { return FBialeLogo; }
    void SetBialeLogo(bool biale) { Zmien(FBialeLogo, biale); }

    QString DajKodNaglowka();
    int SzerNapisuZKodem();
    bool CzyRysowacSzklo(bool oknoAktywne) const;
    int WysokoscNapisu() const override;
    void DefaultHitTest(QPoint punkt, bool& pomin) const;  // the point is one of the form

    void PrzypnijWndProc();  // the bar does it itself when it is shown
    void OdepnijWndProc();
    void SetOnDropFiles(TZdarzenie<void(const QStringList& pliki)> zdarzenie);

    bool BezPluginow = false;  // the form is not handed to GlobalnaObslugaFormy
    QPoint MouseDropPos;
    TZdarzenie<void(QPoint punkt, bool& pomin)> OnHitTest;  // `pomin`: a press there does not drag the window
    TZdarzenie<void(TQVNaglowek&, QString& kod)> OnKodNaglowka;
    TZdarzenie<void()> AfterPlugLoad;  // at the first activation of the form
    TZdarzenie<void()> OnWindowClose;  // once, when the modal form closes
    TZdarzenie<void()> OnClick, OnDblClick;
    TZdarzenie<void(const QMouseEvent&)> OnMouseDown, OnMouseMove, OnMouseUp;

protected:
    void Paint() override;
    void showEvent(QShowEvent*) override { PrzypnijWndProc(); }
    bool eventFilter(QObject* obiekt, QEvent* e) override;
    void mousePressEvent(QMouseEvent* e) override;
    void mouseMoveEvent(QMouseEvent* e) override;
    void mouseReleaseEvent(QMouseEvent* e) override;
    void mouseDoubleClickEvent(QMouseEvent* e) override;

private:
    template<class T> void Zmien(T& pole, const T& wartosc) {
        if (std::exchange(pole, wartosc) != wartosc) update();
    }
    void NaglowekWndProc(QEvent& e);
    bool PrzyjmijPliki(QEvent& e);
    void PierwszaAktywacja();
    bool Przeciaga(const QMouseEvent& e);
    QString NazwaPodCelownikiem(const QMouseEvent& e) const;
    void RysujKod(const QString& kod, TColor kolor);
    void RysujDane(int x);
    void RysujProstokaty(int x, bool szklo, TColor kolorPaska);

    std::array<TColor, 3> FKolory = {{{0x40FF00}, {0x61C201}, {0x658200}}};
    TColor FDaneColor = clWhite;
    int FOpcje = 0;
    bool FBialeLogo = true, FPluginyOk = false, FCelownik = false;
    QString FNapisTla, FOldCaption;
    QPointer<QWidget> FForma;
    QPointer<QObject> FOknoSystemu;
    std::optional<QPoint> FLastPosition;  // on the screen, while the window is dragged
    TZdarzenie<void(const QStringList&)> FOnDropFiles;
};
