// A criterion that is on or off. An unticked box is no criterion: it leaves its field without a value.
#pragma once

#include "gui/filters/filter_frame.h"

class TQVCheckBox;

class TOpcjeFiltraCheckBox : public TOpcjeFiltraNrPolEtyk {
public:
    explicit TOpcjeFiltraCheckBox(TQVCheckBox& pole) : FPole(pole) {}
    QString Etykieta() const override;
    void SetEtykieta(const QString& etykieta) override;

    bool WartoscDomyslna = false;  // when the filter data hold none, and after a reset
    bool PominWKonfig = false;     // the value is not remembered

private:
    TQVCheckBox& FPole;
};

class TfraFiltrCheckBox : public TfraFiltrKomponent {
    Q_OBJECT
public:
    explicit TfraFiltrCheckBox(const QString& nazwa, QWidget* rodzic = nullptr);

    QWidget* DajGlownaKontrolke() const override;
    TOpcjeFiltraBazowe& DajOpcjeFiltra() override { return Filtrowanie; }
    void RozpakujDaneFiltra(TObiekt& daneFiltra) override;
    void PakujDaneFiltra(TObiekt& daneFiltra) override;
    void PakujDlaKonfigu(TObiekt& daneFiltra) override;
    void UstawDomyslne() override;  // tells no change
    void ZmienGdyReczny(bool wlacz) override;

    TQVCheckBox* const chbFiltr;
    TOpcjeFiltraCheckBox Filtrowanie;
};
