// A criterion that is a range of dates. It goes into one TDaneZakresDat, or into two dates and the kind of the period.
#pragma once

#include "gui/filters/dates/date_range.h"
#include "gui/filters/filter_frame.h"

class TOpcjeFiltraZakresDat : public TOpcjeFiltraBazowe {
public:
    explicit TOpcjeFiltraZakresDat(TQVZakresDaty& zakres) : FZakres(zakres) {}

    int NrPolaOd = BrakPolaFiltra, NrPolaDo = BrakPolaFiltra, NrPolaWgOkresu = BrakPolaFiltra;
    int NrPolaDaneZakresDat = BrakPolaFiltra;  // in place of the three
    bool WymusZmianeWidoku = false;            // a change does not wait for the filter button
    bool PrzesunZakresDatDoDzisiaj = false;    // the first restored range of fixed dates is moved to end today

    // ---- Those of the control.
    QString Etykieta() const { return FZakres.Etykieta(); }
    void SetEtykieta(const QString& etykieta) { FZakres.SetEtykieta(etykieta); }
    qint16 DefOkres() const { return FZakres.DefOkres; }
    void SetDefOkres(qint16 okres) { FZakres.DefOkres = okres; }
    bool WyborGodzin() const { return FZakres.WyborGodzin(); }
    void SetWyborGodzin(bool wybor) { FZakres.SetWyborGodzin(wybor); }
    bool BezWszystkie() const { return FZakres.BezWszystkie(); }
    void SetBezWszystkie(bool bez) { FZakres.SetBezWszystkie(bez); }

private:
    TQVZakresDaty& FZakres;
};

class TfraFiltrZakresDat : public TfraFiltrKomponent {
    Q_OBJECT
public:
    explicit TfraFiltrZakresDat(const QString& nazwa, QWidget* rodzic = nullptr);

    QWidget* DajGlownaKontrolke() const override;
    TOpcjeFiltraBazowe& DajOpcjeFiltra() override { return Filtrowanie; }
    void SprawdzIndeksPola() override;
    void RozpakujDaneFiltra(TObiekt& daneFiltra) override;  // writes the dates of a moving period into the data
    void PakujDaneFiltra(TObiekt& daneFiltra) override;
    void UstawDomyslne() override;
    void UstawWszystkie() { ZakresDat->SetWybranyOkres(owWszystko); }
    void ZmienGdyReczny(bool wlacz) override;
    bool BlokujGdyReczny() const override { return !Filtrowanie.WymusZmianeWidoku; }

    TQVZakresDaty* const ZakresDat;
    TOpcjeFiltraZakresDat Filtrowanie;

private:
    bool FPrzesunietoOkres = false;
};
