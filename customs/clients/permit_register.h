// The client of the host's registers of simplified procedures. A service that fails does not answer, and the result is
// then false. With a `transakcja` the host works on that connection.
#pragma once

#include "base/core/date_time.h"
#include "base/core/events.h"
#include "platform/database_part.h"

class TDaneDoWpisuWRej;
class TDaneDoZabWpisu;
class TDaneFiltraRejWpis;
class TObiekt;
class TPoleIntList;
class TRejListaWpisow;
class TRejRejestr;
class TRejRejestryFirmy;
class TRejWpisRejestru;
class TSADUE;
class TStringList;

using TURPUSADEvent = TZdarzenie<void(int idSADu)>;
using TFunNrWpisu = std::function<QString(const TRejWpisRejestru& wpis, const TRejRejestr& rejestr)>;

// The number that a set, counted from 0, has by this entry: "20240305-13/104..106".
QString ZbudujNrWpisuRPU(const TRejWpisRejestru& wpis, const TRejRejestr& rejestr, int nrZestawu);

class IUslugiRejProcUpr : public virtual IInterface {
public:
    static constexpr QUuid IID = "{88FD5711-4EF1-44B9-AE6B-29B60C5A6E6B}"_guid;

    // The list is replaced only when the result is true.
    virtual bool SADJestWRejestrze(int idSADu, TRejListaWpisow* wpisy, qint16 poczTyp, qint16 konTyp, bool pelnyOpis,
        IQVDBConnection* transakcja = nullptr) = 0;
    virtual bool DajDaneRejWgID(int idRejestru, TRejRejestr& rejestr, IQVDBConnection* transakcja = nullptr) = 0;
    // These two bring the answer back in `dane`; false also when it holds an error.
    virtual bool WpiszSADDoRej(TDaneDoWpisuWRej& dane, IQVDBConnection* transakcja = nullptr) = 0;
    virtual bool ZablokujSADWRej(TDaneDoZabWpisu& dane, IQVDBConnection* transakcja = nullptr) = 0;
    virtual void DajRejestryFirmy(TRejRejestryFirmy& rejestry, IQVDBConnection* transakcja = nullptr) = 0;
    virtual void DajZakresWpisow(int idRejestru, int& poczLP, int& konLP, TDateTime odDaty, TDateTime doDaty,
        IQVDBConnection* transakcja = nullptr) = 0;
    virtual bool DajWpisyRejestru(TRejListaWpisow& wpisy, int idRejestru, int poczLP, int konLP, bool pelnyOpis,
        IQVDBConnection* transakcja = nullptr) = 0;
    virtual bool DajIDSADowWgSADuUzup(int idSADuUzup, TPoleIntList& idSADow, IQVDBConnection* transakcja = nullptr) = 0;
    // The host may name a declaration although it has made none.
    virtual bool TworzSADUzupelniajacy(int idWpisuWRej, int& idSADuUzup, IQVDBConnection* transakcja = nullptr) = 0;
    virtual bool Wczytaj(TRejListaWpisow& wpisy, TDaneFiltraRejWpis& filtr, IQVDBConnection* transakcja = nullptr) = 0;
    virtual bool DajIDSADuUzupWgSADu(int& idSADuUzup, int idSADu, IQVDBConnection* transakcja = nullptr) = 0;
    virtual bool MoznaZapisacDaneSADuWgWpisuWRej(
        TRejWpisRejestru& wpis, TRejRejestr& rejestr, TSADUE& sad, QString& coNiezgodne, bool sprawdzFirme) = 0;

    // Of several entries these two take the one in the register with the lowest identifier. `bledy` tell why there is
    // none; the number is then empty.
    virtual QString DajNrWpisuRPU(const TSADUE& sad, int nrZestawu, TRejWpisRejestru* wpis = nullptr,
        TStringList* bledy = nullptr, const TFunNrWpisu& onWyznaczNrWpisu = {}) = 0;
    virtual bool WczytajWpisRejSADu(
        const TSADUE& sad, TRejWpisRejestru& wpis, TRejRejestr* rejestr = nullptr, TStringList* bledy = nullptr) = 0;

    // From the host's main list. With `pokazKomunikat` the user hears that there is no entry.
    virtual bool DajIDBiezWpisu(int& idWpisu, bool pokazKomunikat) = 0;
    virtual bool DajIDZaznaczWpisow(TPoleIntList& idWpisow, bool pokazKomunikat) = 0;
};

class TPlugUslugiRejProcUpr : public TPlugBazowyDB, public IUslugiRejProcUpr {
public:
    explicit TPlugUslugiRejProcUpr(const TTworzenie& tworzenie);

    TURPUSADEvent OnZablokowanoSAD, OnAnulowanoSAD;  // assign them before the host asks for the masks

    void RejestrujMaski() override;
    int PrzetworzWiad(const TWiadomosc& wiadomosc) override;

    // The same for a caller to whom "no" is not enough: without a result the service has failed.
    std::optional<bool> CzySADJestWRejestrze(int idSADu, TRejListaWpisow* wpisy, qint16 poczTyp, qint16 konTyp,
        bool pelnyOpis, IQVDBConnection* transakcja = nullptr);

    bool SADJestWRejestrze(int idSADu, TRejListaWpisow* wpisy, qint16 poczTyp, qint16 konTyp, bool pelnyOpis,
        IQVDBConnection* transakcja = nullptr) override;
    bool DajDaneRejWgID(int idRejestru, TRejRejestr& rejestr, IQVDBConnection* transakcja = nullptr) override;
    bool WpiszSADDoRej(TDaneDoWpisuWRej& dane, IQVDBConnection* transakcja = nullptr) override;
    bool ZablokujSADWRej(TDaneDoZabWpisu& dane, IQVDBConnection* transakcja = nullptr) override;
    void DajRejestryFirmy(TRejRejestryFirmy& rejestry, IQVDBConnection* transakcja = nullptr) override;
    void DajZakresWpisow(int idRejestru, int& poczLP, int& konLP, TDateTime odDaty, TDateTime doDaty,
        IQVDBConnection* transakcja = nullptr) override;
    bool DajWpisyRejestru(TRejListaWpisow& wpisy, int idRejestru, int poczLP, int konLP, bool pelnyOpis,
        IQVDBConnection* transakcja = nullptr) override;
    bool DajIDSADowWgSADuUzup(int idSADuUzup, TPoleIntList& idSADow, IQVDBConnection* transakcja = nullptr) override;
    bool TworzSADUzupelniajacy(int idWpisuWRej, int& idSADuUzup, IQVDBConnection* transakcja = nullptr) override;
    bool Wczytaj(TRejListaWpisow& wpisy, TDaneFiltraRejWpis& filtr, IQVDBConnection* transakcja = nullptr) override;
    bool DajIDSADuUzupWgSADu(int& idSADuUzup, int idSADu, IQVDBConnection* transakcja = nullptr) override;
    bool MoznaZapisacDaneSADuWgWpisuWRej(
        TRejWpisRejestru& wpis, TRejRejestr& rejestr, TSADUE& sad, QString& coNiezgodne, bool sprawdzFirme) override;
    QString DajNrWpisuRPU(const TSADUE& sad, int nrZestawu, TRejWpisRejestru* wpis = nullptr,
        TStringList* bledy = nullptr, const TFunNrWpisu& onWyznaczNrWpisu = {}) override;
    bool WczytajWpisRejSADu(const TSADUE& sad, TRejWpisRejestru& wpis, TRejRejestr* rejestr = nullptr,
        TStringList* bledy = nullptr) override;
    bool DajIDBiezWpisu(int& idWpisu, bool pokazKomunikat) override;
    bool DajIDZaznaczWpisow(TPoleIntList& idWpisow, bool pokazKomunikat) override;

private:
    // The key travels bare, or with a connection in this field of the general record.
    QByteArray PytajWgID(QStringView adres, int nrPola, int id, IQVDBConnection* transakcja);
    // These fields travel in their own record, or with a connection under the same names in the general one.
    QByteArray PytajWgPol(QStringView adres, const TObiekt& dane, TStale pola, IQVDBConnection* transakcja);
};
