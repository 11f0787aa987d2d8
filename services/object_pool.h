// Keeps the instances that a platform hands out, for their next users. Its own thread frees those left unused.
#pragma once

#include "services/interface_cache.h"
#include "services/interfaces/repository.h"
#include <chrono>
#include <list>
#include <mutex>

class IWatekZadan;
class TWatekZadan;

class TPulaObiektow final : public TLiczony, public IPulaObiektow {
public:
    // Without a source: the repository of the process. The interval is in milliseconds.
    TPulaObiektow(QString czyjaPula, TRef<IRepozytoriumBazowe> zrodlo, int coIleUsuwacObiekty);
    ~TPulaObiektow() override;

    TRef<IInterface> DajUchwyt(const TOpisInterfejsu& opis, IQVPobierzInt* dostawca, const QString& ident) override;
    void OproznijPuleObiektow() override;
    void UsunWgIID(const std::vector<QUuid>& iidy) override;
    void Zakoncz() override;

private:
    using TZegar = std::chrono::steady_clock;

    class TInstancjaInterfejsu {
    public:
        TInstancjaInterfejsu(TLiczony& obiekt, TTypInstancjiInt typ);
        ~TInstancjaInterfejsu();
        Q_DISABLE_COPY(TInstancjaInterfejsu)

        TRef<IInterface> Wydaj();
        bool Wolna() const { return Obiekt->RefCount() == 1; }

        const TRef<TLiczony> Obiekt;
        const qint64 ThreadID;  // for which it was made
        TZegar::time_point OstUzywana;

    private:
        IPulowany* const FPulowany;  // none when it is not to clean itself
    };
    // Moved from list to list, so that they can be freed after the lock: their ends may take long, or use the pool.
    using TListaInstancjiInt = std::list<TInstancjaInterfejsu>;

    struct TDaneInterfejsu {
        TCechyInterfejsu Cechy;
        TListaInstancjiInt Instancje;

        TInstancjaInterfejsu* DoWydania();
        TZegar::duration WyjmijPrzeterminowane(TListaInstancjiInt& wyjete);  // the time until the next one is due
    };

    TRef<IInterface> UtworzInstancje(const TZamowienie& zamowienie, TCechyInterfejsu& cechy, IQVPobierzInt* dostawca);
    void Zachowaj(const TKluczInterfejsu& klucz, const TCechyInterfejsu& cechy, TLiczony& obiekt);
    void UsunNieuzywane(IWatekZadan& watek, const TVariant&);

    const QString FCzyjaPula;
    const TRef<IRepozytoriumBazowe> FRepozytoriumKlas;
    const int FCoIleUsuwacObiekty;

    // Instances are made under it, so that there is one singleton only; their constructors may use the pool.
    std::recursive_mutex FLock;
    std::map<TKluczInterfejsu, TDaneInterfejsu> FLista;
    std::unique_ptr<TWatekZadan> FWatek;  // from the first entry on
    bool FKoniec = false;
};
