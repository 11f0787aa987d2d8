// A label that shows the markup of markup.h, and follows its links. In a layout it is as high as its width demands.
#pragma once

#include "gui/forms/messages/markup.h"
#include "gui/kit/control.h"

enum TTextLayout { tlTop, tlCenter, tlBottom };

class TQVRichLabel : public TKontrolka<QWidget> {
    Q_OBJECT
    Q_PROPERTY(QString text READ Caption WRITE SetCaption)
public:
    explicit TQVRichLabel(QWidget* rodzic = nullptr);

    QString Caption() const { return FCaption; }
    void SetCaption(const QString& napis) { Zmien(FCaption, napis); }
    void SetLayout(TTextLayout uklad) { Zmien(FLayout, uklad); }
    void SetMarginesTresci(const QMargins& margines) { Zmien(FMarginesTresci, margines); }
    void SetMaxSzerTresci(int szerokosc) { Zmien(FMaxSzerTresci, szerokosc); }  // with the margins; 0: none
    void SetTekstDoPrawej(bool doPrawej) { Zmien(FTekstDoPrawej, doPrawej); }
    void SetAutoRozmiar(bool tak) { Zmien(FAutoRozmiar, tak); }
    void SetLinkColor(TColor kolor) { Zmien(FLinkColor, kolor); }
    void SetHooverColor(TColor kolor) { Zmien(FHooverColor, kolor); }
    void SetLockedLinkColor(TColor kolor) { Zmien(FLockedLinkColor, kolor); }

    virtual void RozpakujTresc();
    // The caption, or else the texts of its elements with "\r" between the lines.
    QString DajTresc(bool bezFormatowania) const;
    QRect ObszarTresci() const { return FObszarTresci; }  // from the label's corner to the end of the content
    int GetMaxSzerTresci() const;
    const TUkladTresci& Uklad() const { return FUklad; }  // a plain text that fits has no elements

    int IleSasiadow() const override { return 0; }
    QSize sizeHint() const override;
    int heightForWidth(int szerokosc) const override;

    // Without its event a link only beeps. Any other target is a web address or a document, and is opened.
    TZdarzenie<void(const QString& adres, const QString& temat, const QString& tresc, const QString& pliki)>
        OnSendEmail;
    TZdarzenie<void(const QString& adres, const QString& dane)> OnCenWiadMsg;
    TZdarzenie<void(const QString& link)> OnCustomLink;
    TZdarzenie<void(int nrLinku, bool&tak)> OnLinkDostepny, OnLinkCzynny;  // may be clicked; looks so. From 0
    TZdarzenie<void()> OnClick;

protected:
    void paintEvent(QPaintEvent*) override;
    void resizeEvent(QResizeEvent*) override;
    void changeEvent(QEvent* e) override;
    void leaveEvent(QEvent*) override;
    void mouseMoveEvent(QMouseEvent* e) override;
    void mousePressEvent(QMouseEvent* e) override;
    void mouseReleaseEvent(QMouseEvent* e) override;

private:
    template<class T> void Zmien(T& pole, const T& wartosc) {
        if (std::exchange(pole, wartosc) == wartosc) return;
        RozpakujTresc();
        updateGeometry();
    }
    int SzerMarginesow() const { return FMarginesTresci.left() + FMarginesTresci.right(); }
    int DostepnaSzerokosc(int szerokosc) const;
    std::optional<QSize> ZmierzZwykly(int dostepna) const;
    QSize Zmierz(int dostepna) const;
    int PrzesuniecieDoPrawej() const;
    int FlagiZwyklego() const;
    int LinkWPunkcie(QPoint punkt) const;
    void OtworzLink(const QString& cel);
    void RysujElement(QPainter& malarz, const TElemDispListy& element) const;

    QString FCaption, FTresc;
    TUkladTresci FUklad;
    QRect FObszarTresci;
    QMargins FMarginesTresci;
    TColor FLinkColor = clGreen, FHooverColor = clBlue, FLockedLinkColor{0x404040};
    TTextLayout FLayout = tlTop;
    int FMaxSzerTresci = 0, FAktywnyLink = 0, FKliknietyLink = 0;
    bool FNieRozpakowuj = false, FTekstDoPrawej = false, FAutoRozmiar = false;
};
