// A thread that runs timed tasks, one at a time, in the order in which they fall due.
#pragma once

#include "services/interfaces/task_thread.h"
#include "services/ole_thread.h"
#include <condition_variable>
#include <list>
#include <optional>

void InicjujDiagnostykeZadan();  // for the start of the program: on when the data folder has a file "DiagZadan"

// A descendant, and whoever sets the events, makes it suspended and calls Start afterwards.
// While the main thread waits here for a task, it serves that task's Synchronize.
class TWatekZadan : public TQVOLEThread, public IWatekZadan, public TNieliczony {
public:
    TWatekZadan(TThreadPriority priorytet, QString nazwa, bool wstrzymany = false);
    ~TWatekZadan() override;  // waits for the running task

    qint64 ThreadID() const override { return TThread::ThreadID(); }
    bool Terminated() const override { return TThread::Terminated(); }
    bool CzyWstrzymany() const override;

    int PlanujMetode(
        const TMetodaObiektu& metoda, const TVariant& parametr, int opoznienie, bool tylkoGdyBrak = false) override;
    int PlanujProc(TProceduraModulu procedura, const TVariant& parametr, int opoznienie) override;
    int Przeplanuj(const TMetodaObiektu& metoda, const TVariant& parametr, int opoznienie, bool dodajGdyBrak,
        bool pominParametr = false) override;
    bool WykonajMetode(const TMetodaObiektu& metoda, const TVariant& parametr, int czekaj);  // whether it ran in time

    bool Zaplanowano(const TMetodaObiektu& metoda, const TVariant& parametr, bool pominParametr) const override;
    bool Wykonano(int idZadania) const override;
    bool TrwaWykonanieZadania() const override;
    bool TrwaWykonanie(const TMetodaObiektu& metoda, const TVariant& parametr, bool pominParametr) const override;

    bool WycofajMetode(const TMetodaObiektu& metoda, int czekaj) override;
    bool WycofajMetodeZParam(const TMetodaObiektu& metoda, const TVariant& parametr, int czekaj) override;
    bool WycofajProc(TProceduraModulu procedura) override;
    void OproznijListeZadan() override;

    bool WstrzymajPrace(int czekaj) override;
    void WznowPrace() override;
    void ZakonczPraceWatku();                                        // waits only briefly
    static void Autodestrukcja(std::unique_ptr<TWatekZadan> watek);  // does not wait at all

    void Synchronize(const std::function<void()>& metoda) override;
    void Komunikat(const QString& tekst, int czasWSek) override;
    void ZakonczProgram(const QString& opis, int czasWSek) override;
    QString CoRobi() const override;
    void ZapiszWLogu(const QString& tekst, bool pokaz, bool logujStos);

    TZdarzenie<void(IWatekZadan&)> OnPoczatekPracy, OnKoniecPracy;  // on the thread itself
    std::atomic<bool> CzyKoniecProg = false;                        // set by the owner, for long tasks to look at

protected:
    virtual QString DajOpisMetody(const TMetodaObiektu& metoda, const TVariant& parametr) const;
    virtual void PoczatekPracyWatku();
    virtual void KoniecPracyWatku();
    virtual void ObsluzWyjatekZadania(const std::exception& blad);

    void Execute() override;
    void Obudz() override;
    void CoInitializeFail(bool& wykonac) override;

private:
    struct TZadanie {
        TMetodaObiektu MetodaWyk = {};
        TProceduraModulu Procedura = nullptr;
        TVariant Parametry;
        int IDZadania = 0;
        quint64 KiedyAkcja = 0;               // 0: at once
        std::shared_ptr<bool> Wykonane = {};  // for a caller who waits
    };
    using TZadania = std::list<TZadanie>;
    using TWarunek = std::function<bool(const TZadanie&)>;

    static TWarunek TaMetoda(const TMetodaObiektu& metoda, const TVariant& parametr, bool pominParametr);
    static TWarunek TenNumer(int idZadania);
    bool Wycofaj(const TWarunek& warunek, int czekaj);
    void WykonujZadania();
    std::optional<TZadanie> WezZadanie();
    void WykonajZadanie(const TZadanie& zadanie);

    // Under the lock.
    int Wstaw(TZadanie zadanie, int opoznienie);
    bool Trwa(const TWarunek& warunek) const;
    bool CzekaLubTrwa(const TWarunek& warunek) const;

    // Tasks are freed outside the lock: what they hold may plan or withdraw others at its end.
    mutable std::mutex FSekcja;
    std::condition_variable FZmiana;
    TZadania FListaZadan;  // by their moments
    std::optional<TZadanie> FBiezaceZadanie;
    int FIDOstZadania = 0;
    bool FWstrzymany = false;
};
