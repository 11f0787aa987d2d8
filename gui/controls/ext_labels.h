// The description and the comment that stand beside an extended edit or combo box, which places them.
#pragma once

#include "gui/controls/standard.h"
#include "gui/kit/font_table.h"

enum TOpisPoz { opLewo, opGora };
enum TKomentarzPoz { kpPrawo, kpDol };

// Setting a position, also the present one, places the label anew.
class IKontrolkaZOpisem : public virtual IInterface {
public:
    virtual TOpisPoz OpisPozycja() const = 0;
    virtual void UstawOpisPozycja(TOpisPoz pozycja) = 0;
    virtual QString OpisTekst() const = 0;
    virtual void UstawOpisTekst(const QString& tekst) = 0;
};

class IKontrolkaZKomentarzem : public virtual IInterface {
public:
    virtual TKomentarzPoz KomentarzPozycja() const = 0;
    virtual void UstawKomentarzPozycja(TKomentarzPoz pozycja) = 0;
};

class TExtLabel : public TZCzcionkaWgID<TQVLabel> {
    Q_OBJECT
    Q_PROPERTY(QString text READ text WRITE setText)
public:
    explicit TExtLabel(QWidget* wlasciciel = nullptr);  // it stands in the owner's parent

    void setText(const QString& tekst);
    bool AutoSize() const { return FAutoSize; }
    void UstawAutoSize(bool auto_);
    void CopyToClipboard() const;

protected:
    virtual void PoZmianieRozmiaru() {}
    void changeEvent(QEvent* e) override;
    void resizeEvent(QResizeEvent* e) override;

private:
    void Dopasuj();

    bool FAutoSize = true;
};

// Its accelerator focuses the owner.
class TOpisLabel : public TExtLabel {
    Q_OBJECT
public:
    explicit TOpisLabel(QWidget* wlasciciel = nullptr);

protected:
    void PoZmianieRozmiaru() override;
};

class TKomentarzLabel : public TExtLabel {
    Q_OBJECT
public:
    explicit TKomentarzLabel(QWidget* wlasciciel = nullptr);

    void UstawTekst(const QString& tekst);  // and makes room for it, unless somebody has given the label a size

    bool RysujRamke = false;  // a dotted one

protected:
    void PoZmianieRozmiaru() override;
    void paintEvent(QPaintEvent* e) override;

private:
    QSize FWlasnyRozmiar{15, 12};
};
