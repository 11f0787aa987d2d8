// A thread with a queue of timed tasks, as those who plan them see it. Times are milliseconds.
#pragma once

#include "base/core/events.h"
#include <functional>
#include <limits>

class IQVWatek : public virtual IInterface {
public:
    static constexpr QUuid IID = "{5D1C7A52-6B0E-4C83-9F41-2E8A3B7D90C6}"_guid;
    virtual qint64 ThreadID() const = 0;
    virtual bool Terminated() const = 0;
    virtual bool CzyWstrzymany() const = 0;
};

class IWatekZadan;
using TMetodaObiektu = TZdarzenie<void(IWatekZadan& watek, const TVariant& parametr)>;
using TProceduraModulu = void (*)(IWatekZadan& watek, const TVariant& parametr);

constexpr int DoZamkniecia = std::numeric_limits<int>::max();  // seconds for which a message is shown

class IWatekZadan : public IQVWatek {
public:
    static constexpr QUuid IID = "{B8F0C4C2-C020-4B29-8590-3577A8BDA068}"_guid;

    virtual void Synchronize(const std::function<void()>& metoda) = 0;  // on the main thread; its errors are dropped

    // These answer the task's number. Of tasks without a delay the newest runs first.
    virtual int PlanujMetode(
        const TMetodaObiektu& metoda, const TVariant& parametr, int opoznienie, bool tylkoGdyBrak = false) = 0;
    virtual int PlanujProc(TProceduraModulu procedura, const TVariant& parametr, int opoznienie) = 0;
    virtual int Przeplanuj(const TMetodaObiektu& metoda, const TVariant& parametr, int opoznienie, bool dodajGdyBrak,
        bool pominParametr = false) = 0;  // 0 when there is no such task

    virtual bool Zaplanowano(const TMetodaObiektu& metoda, const TVariant& parametr, bool pominParametr) const = 0;
    virtual bool Wykonano(int idZadania) const = 0;

    // Each takes one task out of the queue, and tells whether there was one. `czekaj` is for a run under way.
    virtual bool WycofajMetode(const TMetodaObiektu& metoda, int czekaj) = 0;
    virtual bool WycofajMetodeZParam(const TMetodaObiektu& metoda, const TVariant& parametr, int czekaj) = 0;
    virtual bool WycofajProc(TProceduraModulu procedura) = 0;
    virtual void OproznijListeZadan() = 0;

    virtual void Komunikat(const QString& tekst, int czasWSek) = 0;
    virtual void ZakonczProgram(const QString& opis, int czasWSek) = 0;

    virtual bool TrwaWykonanieZadania() const = 0;
    virtual bool TrwaWykonanie(const TMetodaObiektu& metoda, const TVariant& parametr, bool pominParametr) const = 0;

    virtual bool WstrzymajPrace(int czekaj) = 0;  // false, and not paused, when the running task takes longer
    virtual void WznowPrace() = 0;
};
