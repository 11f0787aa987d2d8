// For tests and pictures of views: deliveries with their items as master and detail, and what a host gives them.
#pragma once

#include "gui/forms/form.h"
#include "gui/views/grid_view.h"
#include "services/interfaces/program_config.h"
#include "services/interfaces/user_rights.h"
#include "testing/persistence/deliveries.h"

class TPozycjeWidoku : public TBazaPozycjiProbnych {
public:
    using TBazaPozycjiProbnych::TBazaPozycjiProbnych;

protected:
    const TKlasa* DefTypListyObiektow() const override { return &TListaPozycjiProbnych::KlasaStat(); }
};

// Notes the filter of each load.
class TDostawyWidoku : public TBazaDostawProbnych {
public:
    using TBazaDostawProbnych::TBazaDostawProbnych;
    bool WczytajWgFiltra(TObiektBazowy* co, TQVDaneFiltraBazowe* filtr, TOpcje opcje) override;

    int IleOdczytow = 0;
    TFiltrDostawProbnych OstatniFiltr;
};

// The host's configuration, rights and message centre.
class THostWidokow : public TNieliczony, public IKonfigProgramu, public IPrawaUzytkownika, public ICentrumWiad {
public:
    QString OdczytajParametr(const QString& nazwa) override { return Parametry.value(nazwa); }
    void ZapiszParametr(const QString& nazwa, const QString& wartosc) override { Parametry[nazwa] = wartosc; }

    void RejestrujPrawo(const QString&) override {}
    bool OdczytajPrawo(const QString& prawo) override { return Prawa.value(prawo); }
    void ZapiszPrawo(const QString& prawo, bool nadane) override { Prawa[prawo] = nadane; }

    void RejestrujSluchacza(ISluchaczWiad& sluchacz) override { Sluchacze += &sluchacz; }
    void WyrejestrujSluchacza(ISluchaczWiad& sluchacz) override { Sluchacze.removeOne(&sluchacz); }
    int WyslijWiad(const QString& adres, const QString& dane, IOdbiorcaWiad* nadawca) override;
    void NadajWiad(const QString& adres, const QString& dane) override { WyslijWiad(adres, dane, nullptr); }
    int OdbierzWiad(const QByteArray& adres, const QByteArray& dane, IOdbiorcaWiad* nadawca) override;

    QMap<QString, QString> Parametry;
    QMap<QString, bool> Prawa;
    QList<ISluchaczWiad*> Sluchacze;
    QStringList Wyslane, Odebrane;  // "address=data"
};

void DodajKolumnyDostaw(TQVListGrid& grid);  // L.p., Numer, Wartosc, Data, Adres.Miasto

// Shows all deliveries. What a descendant would override are members here.
class TfraDostawyProbne : public TfraWidokBazowa {
public:
    TfraDostawyProbne();

    int DajLimitWidoku() const override { return DajOgraniczenieIlosci(Limit); }
    bool SortowanieDBWgPola(const QString& nazwaPola) const override { return SortowaneWBazie.contains(nazwaPola); }
    using TfraWidokBazowa::aSzukajQVOFExecute;

    int Limit = 0;
    QStringList SortowaneWBazie;
    QString Numer;  // narrows the view
    std::function<void()> DodajDetale;
    std::function<bool(TObiekt&)> Przyjmij;
    QString Notatka;  // kept in its settings

protected:
    void DodajRamkiDetali(TListaDaneRamkiWidok&) override {
        if (DodajDetale) DodajDetale();
    }
    bool PrzyjmijObiekt(TObiekt& obiekt) override { return !Przyjmij || Przyjmij(obiekt); }
    void DopiszUstawienia(IMemoRegistry& ustawienia) override;
    void OdczytajDopisaneUstawienia(IMemoRegistry& ustawienia) override;
};

class TfraPozycjeProbne : public TfraWidokBazowa {
public:
    TfraPozycjeProbne();

    QString Notatka;

protected:
    void DopiszUstawienia(IMemoRegistry& ustawienia) override;
    void OdczytajDopisaneUstawienia(IMemoRegistry& ustawienia) override;
};

// "frmDostawy": the deliveries, and below them the items of the current one.
class TOknoDostaw : public TQVForm {
public:
    TOknoDostaw();

    TfraDostawyProbne& Dostawy = *new TfraDostawyProbne;
    TfraPozycjeProbne& Pozycje = *new TfraPozycjeProbne;
};

QString TekstyKolumny(TQVListGrid& grid, const QString& nazwaPola);  // of all rows: "A,B,C"
