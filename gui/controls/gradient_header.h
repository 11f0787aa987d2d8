// The coloured band with the title at the top of a window. It turns grey while the window is not active.
#pragma once

#include "gui/kit/canvas.h"
#include "gui/kit/control.h"

enum TTloNaglowka { ttDomyslne, ttGradient, ttSzklo };

inline TTloNaglowka TloNaglowkaDomyslne = ttSzklo;  // the background that ttDomyslne stands for
inline bool NaglowekZawszeAktywny = false;
constexpr TColor KolorKoncaNaglowka{0xD08410};

class TQVGradientBazowy : public TKontrolka<QWidget> {
    Q_OBJECT
    Q_PROPERTY(QString text READ Caption WRITE SetCaption)
public:
    explicit TQVGradientBazowy(QWidget* rodzic = nullptr);

    QString Caption() const { return FCaption; }
    void SetCaption(const QString& napis);
    TColor Color() const { return FColor; }
    void SetColor(TColor kolor) { Ustaw(FColor, kolor); }
    TColor EndColor() const { return FEndColor; }
    void SetEndColor(TColor kolor) { Ustaw(FEndColor, kolor); }
    bool NieWyszarzaj() const { return FNieWyszarzaj; }
    void SetNieWyszarzaj(bool nie) { Ustaw(FNieWyszarzaj, nie); }
    TTloNaglowka TloNaglowka() const { return FTloNaglowka; }
    void SetTloNaglowka(TTloNaglowka tlo) { Ustaw(FTloNaglowka, tlo); }

    int SzerNapisu() const { return fontMetrics().horizontalAdvance(FCaption); }
    QString NapisDoPokazania(int margines) const;  // with " ..." when it does not fit
    bool CzyOknoAktywne() const { return NaglowekZawszeAktywny || isActiveWindow(); }
    bool CzyRysowacSzklo(bool oknoAktywne) const;
    bool CzyWyszarzac() const { return !FNieWyszarzaj && !NaglowekZawszeAktywny; }
    TColor WyszarzKolor(TColor kolor) const;
    virtual int WysokoscNapisu() const;
    virtual bool GradientPionowy() const { return false; }

    int IleSasiadow() const override { return 0; }
    QSize sizeHint() const override;

protected:
    // Paints band and title, and gives the x behind the title. The colours come back as they were painted.
    int RysujNapis(
        bool oknoAktywne, bool szklo, int margines, const QString& znakWodny, TColor& koniec, TColor& poczatek);
    virtual void Paint();  // the canvas is ready
    void paintEvent(QPaintEvent*) override;
    bool event(QEvent* e) override;

    TKanwa Canvas;

private:
    template<class T> void Ustaw(T& pole, T wartosc) {
        if (std::exchange(pole, wartosc) != wartosc) update();
    }
    bool CzcionkaZastepcza() const;
    void RysujZnakWodny(const QString& tekst, int margines, TColor kolor);

    QString FCaption;
    TColor FColor = clNavy;
    TColor FEndColor = KolorKoncaNaglowka;
    TTloNaglowka FTloNaglowka = ttDomyslne;
    bool FNieWyszarzaj = false;
};
