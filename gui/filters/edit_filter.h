// A criterion that is typed. A blank text, or one that the edit or the field refuses, is no criterion.
// Enter applies the filter at once, also in a panel that filters manually.
#pragma once

#include "gui/controls/ext_edit.h"
#include "gui/filters/filter_frame.h"

class TfraFiltrEdit;

class IPozOpisuKontrolki : public virtual IInterface {
public:
    virtual TOpisPoz DajPozycjeOpisu() const = 0;
    virtual void UstawPozycjeOpisu(TOpisPoz pozOpis, bool zmienWymiary) = 0;
};

class TOpcjeFiltraEdit : public TOpcjeFiltraNrPolEtyk {
public:
    explicit TOpcjeFiltraEdit(TfraFiltrEdit& ramka) : FRamka(ramka) {}

    QString WartoscDomyslna;       // when the filter data hold none, and after a reset
    bool PamietajWKonfig = false;  // the text is remembered

    // ---- Those of the edit. The frame follows its size.
    QString Etykieta() const override { return Edycja().OpisTekst(); }
    void SetEtykieta(const QString& etykieta) override;
    TEditCharCase CharCase() const { return Edycja().CharCase(); }
    void SetCharCase(TEditCharCase wielkosc) { Edycja().UstawCharCase(wielkosc); }
    int MaxLength() const { return Edycja().MaxLength(); }
    void SetMaxLength(int ile);
    TTypDanych TypDanych() const { return Edycja().DajTypDanych(); }
    void SetTypDanych(TTypDanych typ);
    TOpisPoz OpisPozycja() const { return Edycja().OpisPozycja(); }
    void SetOpisPozycja(TOpisPoz pozycja);
    bool PrzyciskAkcji() const { return Edycja().Opcje() & opPrzyciskAkcji; }
    void SetPrzyciskAkcji(bool jest);  // never makes the frame smaller
    TIkonka Ikonka() const;
    void SetIkonka(TIkonka ikonka);  // of the action button, when there is one
    TQVFontID FontIDEdit() const { return Edycja().FontID(); }
    void SetFontIDEdit(TQVFontID id) { Edycja().UstawFontID(id); }
    int Height() const { return Edycja().height(); }
    void SetHeight(int wysokosc);
    int Width() const { return Edycja().width(); }
    void SetWidth(int szerokosc);

private:
    TQVExtEdit& Edycja() const;
    void Dopasuj() { SetOpisPozycja(OpisPozycja()); }

    TfraFiltrEdit& FRamka;
};

class TfraFiltrEdit : public TfraFiltrKomponent, public IPozOpisuKontrolki {
    Q_OBJECT
public:
    explicit TfraFiltrEdit(const QString& nazwa, QWidget* rodzic = nullptr);

    QWidget* DajGlownaKontrolke() const override { return edFiltr; }
    TOpcjeFiltraBazowe& DajOpcjeFiltra() override { return Filtrowanie; }
    void RozpakujDaneFiltra(TObiekt& daneFiltra) override;
    void PakujDaneFiltra(TObiekt& daneFiltra) override;
    void PakujDlaKonfigu(TObiekt& daneFiltra) override;
    void UstawDomyslne() override;
    void ZmienGdyReczny(bool wlacz) override;
    bool BlokujGdyReczny() const override { return FBlokujGdyReczny; }

    TOpisPoz DajPozycjeOpisu() const override { return edFiltr->OpisPozycja(); }
    void UstawPozycjeOpisu(TOpisPoz pozOpis, bool zmienWymiary) override;
    QSize sizeHint() const override { return FRozmiar; }

    TQVExtEdit* const edFiltr;
    TOpcjeFiltraEdit Filtrowanie;
    TZdarzenie<void(TfraFiltrEdit&)> OnPrzyciskAkcjiClick;

private:
    friend class TOpcjeFiltraEdit;
    void UstawRozmiar(QSize rozmiar);
    void edFiltrKeyDown(int& klawisz);

    QSize FRozmiar;
    QMetaObject::Connection FKlikniecie;
    bool FBlokujGdyReczny = true;
    bool FCzekaWRecznym = false;
};
