// The host's customs services, answering from tables that a test fills. Each is found for as long as it lives:
//
//     TKursyTestowe kursy;
//     kursy.Kursy = {{u"EUR", 4.30}, {u"JPY", 2.70, 100}};
#pragma once

#include "base/model/class_kernel.h"
#include "customs/declaration/parties/firms.h"
#include "customs/declaration/permits/permits.h"
#include "customs/declaration/records/customs_offices.h"
#include "services/interfaces/customs_registers.h"
#include "services/interfaces/dictionaries.h"
#include "services/interfaces/exchange_rates.h"
#include "services/interfaces/goods_services.h"
#include "services/interfaces/program_config.h"
#include "services/interfaces/set_operations.h"
#include "services/interfaces/shared_settings.h"
#include "services/interfaces/tariff.h"
#include <QMap>

class TUslugaTestowa : public TNieliczony {
public:
    TUslugaTestowa() { JadroKlas().RejestrujInterfejs(*this); }
    ~TUslugaTestowa() override { JadroKlas().WyrejestrujInterfejs(*this); }
    Q_DISABLE_COPY_MOVE(TUslugaTestowa)

    int IlePytan = 0;  // counted where the host's answers ought to be kept: dictionaries, rates, descriptions
};

// Both the user's configuration and the shared settings.
class TUstawieniaTestowe : public TUslugaTestowa, public IKonfigProgramu, public IUstawWspolne {
public:
    QMap<QString, QString> Wartosci;

    QString OdczytajParametr(const QString& nazwa) override { return Wartosci.value(nazwa); }
    void ZapiszParametr(const QString& nazwa, const QString& wartosc) override { Wartosci[nazwa] = wartosc; }
    bool WczytajUstawWspolne(const QString& nazwa, QString& dane) override;
    bool ZapiszUstawWspolne(const QString& nazwa, const QString& dane) override;
    QString GetUstawWspolne(const QString& nazwa) override { return Wartosci.value(nazwa); }
    QString GetUstawWspolne(const QString& nazwa, quint32) override { return Wartosci.value(nazwa); }
    void SetUstawWspolne(const QString& nazwa, const QString& dane) override { Wartosci[nazwa] = dane; }
    bool AktualizujUstawWspolne(const QString& nazwa, const TFunAktualizUstawWsp& aktualizuj) override {
        return aktualizuj(Wartosci[nazwa]);
    }
    bool UsunUstawWspolne(const QString& nazwa) override { return Wartosci.remove(nazwa) > 0; }
};

// Answers questions about codes and descriptions; whole entries and dictionaries it does not know.
class TSlownikiTestowe : public TUslugaTestowa, public ISlowniki {
public:
    struct TWpis {
        int Slownik;
        QStringView Kod, Opis;
        int Kontekst = -1;       // any
        TDateTime WaznyDo = {};  // for ever
    };
    std::vector<TWpis> Wpisy;
    QString Wybor;  // the code that the user chooses when asked; empty: cancels

    bool DajKodWgOpisu(int kodSlown, QString& kod, QString& opis, bool test, TDateTime data, int kontekst,
        const TFunZgodnaPozycja&) override;
    bool DajOpisWgKodu(int kodSlown, QString& kod, QString& opis, bool test, TDateTime data, int kontekst,
        const TFunZgodnaPozycja&) override;
    bool DajKodPozycji(
        int kodSlown, QString& kod, bool test, TDateTime data, int kontekst, const TFunZgodnaPozycja&) override;
    bool JestKod(int kodSlown, const QString& kod, TDateTime data, int kontekst, const TFunZgodnaPozycja&) override;
    bool JestKodIOpis(int kodSlown, const QString& kod, const QString& opis, TDateTime data, int kontekst,
        const TFunZgodnaPozycja&) override;
    bool DajSlownik(int, TSlownik&, const TDaneFiltraSlownikow*) override { return false; }
    bool DajPozycjeWgKodu(int, TPozycja&, bool, TDateTime, int, const TFunZgodnaPozycja&, bool) override {
        return false;
    }
    bool WybierzPozycjeSlownika(TPozycja&, const TSlownik&, TDateTime, int, const TFunZgodnaPozycja&, bool) override {
        return false;
    }

private:
    const TWpis* Szukaj(int kodSlown, TDateTime data, int kontekst, QStringView TWpis::*pole, QStringView wartosc);
};

class TKrajeTestowe : public TUslugaTestowa, public INazwyKrajow, public ITabelaKrajow {
public:
    struct TKraj {
        QStringView Kod, Nazwa, NazwaAng = {};
    };
    std::vector<TKraj> Kraje = {
        {u"PL", u"Polska", u"Poland"}, {u"DE", u"Niemcy", u"Germany"}, {u"CN", u"Chiny", u"China"}};

    bool DajNazweKraju(const QString& kod, QString& nazwa, TDateTime, bool poAngielsku) override;
    bool DajKraj(TPozycjaKraj& kraj, TDateTime data) override;
};

// Also puts the process's switch for rates by hand back, which every missing rate turns on.
class TKursyTestowe : public TUslugaTestowa, public ISerwisKursowWalut {
public:
    struct TKurs {
        QStringView Waluta;
        double Kurs;
        int Mnoznik = 1;
        TDateTime Data = {};  // any day
    };
    std::vector<TKurs> Kursy;
    QString Wybor;  // the currency that the user chooses when asked; empty: cancels

    TKursyTestowe();
    ~TKursyTestowe() override;
    bool DajKursWaluty(TKursWaluty& kurs, TDateTime data, int rodzajKursu) override;
    bool WybierzKursWaluty(TKursWaluty& kurs, TDateTime data) override;
};

class TJednostkiTestowe : public TUslugaTestowa, public IUslugiJednostekZwyczajowych {
public:
    struct TJednostka {
        QStringView JednZwycz, JednSAD;
        double Przelicznik = 1;  // so many JednSAD make one of it
    };
    std::vector<TJednostka> Jednostki = {
        {u"szt.", u"NAR"}, {u"tuzin", u"NAR", 12}, {u"kg", u"KGM"}, {u"t", u"KGM", 1000}, {u"m", u"MTR"}};

    bool DajJednZwycz(TJednZwycz& jednostka) override;
    bool PrzeliczIlosc(double ilosc, const QString& zJednostki, const QString& naJednostke, double& wynik) override;
};

class TOpisyTowarowTestowe : public TUslugaTestowa, public IUslugiOpisowTowarow {
public:
    QMap<QString, QStringList> Opisy;  // by the beginning of the goods code
    QString OstatniKontekst;

    void DajOpisyTowaru(const QString& kodCN, TStringList& opisy) override;
    QString DajOpisTowaru(
        const QString& kodCN, const QString& kodTaric, const QString& kontekst) override;  // the last one
};

// The registers of firms, permits and offices.
class TKartotekiTestowe : public TUslugaTestowa, public IKartotekaFirm, public IKartotekaPozwolen, public IUrzedyCelne {
public:
    TListaFirm Firmy;
    TListaPozwolenProcUpr Pozwolenia;
    QMap<QString, int> StatusyVAT;  // by the firm's short name; without an entry its own flag decides
    QMap<QString, QString> Urzedy;  // names by code

    bool WczytajFirmeWgGUID(const QString& guidFirmy, TFirma& firma) override {
        return Wczytaj(TFirma::nrGUIDFirmy, guidFirmy, firma);
    }
    bool WczytajFirmeWgSkrotu(const QString& skrot, TFirma& firma) override {
        return Wczytaj(TFirma::nrSkrot, skrot, firma);
    }
    bool WczytajFirmeWgTIN(const QString& tin, TFirma& firma) override { return Wczytaj(TFirma::nrTIN, tin, firma); }
    bool WczytajFirmy(const TStringList& guidyFirm, const TStringList& skroty, TListaFirm& firmy) override;
    int DajStatusPozwoleniaVAT(const QString& skrot, const QString&, const QString&, TDateTime) override {
        return StatusyVAT.value(skrot, StatusVATWgFlagiFirmy);
    }
    bool WczytajPozwolenia(
        const TDaneFiltraPozwProcUpr& filtr, TListaPozwolenProcUpr& pozwolenia) override;  // by number
    bool DajOpisUrzedu(const QString& kodUC, QString& opis, bool, bool) override;
    bool UzupelnijUrzad(TUrzadCelny& urzad) override;

private:
    bool Wczytaj(int nrPola, const QString& wartosc, TFirma& firma) const;
};

// Gives the sets the numbers "H1", "H2" ...
class TNumeratorTestowy : public TUslugaTestowa, public IOperacjeZestawSAD {
public:
    void WyznaczNrWlasnyZestawuSAD(TSADZestawSAD& zestaw, bool wymusGenerowanieNumeru) override;
    QString DajNrWlasnyZestawuSAD(TSADZestawSAD& zestaw, int nrSprostowania, bool wymusGenerowanieNumeru) override;
};

class TTaryfaTestowa : public TUslugaTestowa, public ITaryfaUESAD, public ITaryfaUE {
public:
    struct TTowar {
        bool Akcyza = false;
        QStringList TypySrodkow = {};
        QString JednUzup = {};
        QString FormulaRefundacji = {};
        QMap<int, TPodstawaZTaryfy> Podstawy = {};  // by kind
    };
    QMap<QString, TTowar> Towary;  // by CN code; others are not valid
    QMap<QString, double> KursyDoPLN;
    QMap<QString, QString> OpisyKodowDod;  // by the code, or by the code, a blank and the goods code
    QMap<qint64, QString> Wyrazenia;       // by measure; each gets " #" and the number of the expression
    bool JestGotowa = true;
    std::function<void(int kontekst, TSADPozycjaSADu& pozycja, TListaBledowPozycji* bledy)> Obliczenia;

    bool Gotowa() override { return JestGotowa; }
    void ObliczOplaty(int kontekst, TSADPozycjaSADu& pozycja, bool, TSADListaDefIgnSrodki*, TDateTime,
        TListaBledowPozycji* bledy) override;
    bool TowarZAkcyza(const QString& kodCN, const QString&, TDateTime) override { return Towary.value(kodCN).Akcyza; }
    bool JestKodTowaru(const QString& kodCN, const QString&, TDateTime) override { return Towary.contains(kodCN); }
    bool DajFormuleRefundacji(
        const QString& kodCN, const QString&, TDateTime, const QString&, QString& formula) override;
    std::optional<bool> SaSrodkiTypow(
        const TSADPozycjaSADu& pozycja, const QStringList& typySrodkow, TDateTime) override;
    std::optional<TPodstawaZTaryfy> DajPodstawe(
        int rodzaj, const QString& kodCN, const QString&, const QString&, TDateTime) override;
    std::optional<double> DajKursDoPLN(const QString& waluta, const TSADUE&) override;
    bool DajJednUzup(const QString& kodCN, const QString&, int, const QString&, TDateTime, QString& jednostka) override;
    bool DajTekstWyrazenia(qint64 oidSrodka, int nrWyrazenia, TDateTime, QString& tekst) override;
    bool DajOpisKoduDodUE(const QString& kodDod, const QString& kodTowaru, TDateTime, QString& opis) override;
    bool DajOpisKoduDodKrajowego(
        const QString& kodDod, const QString& kodTowaru, TDateTime data, QString& opis) override {
        return DajOpisKoduDodUE(kodDod, kodTowaru, data, opis);
    }
};
