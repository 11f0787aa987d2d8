// What a part keeps for each thread between a send and the caller's next question, and the threads that have left
// something there. A thread is known by IDBiezacegoWatku, so a new one never inherits from one that has ended.
#pragma once

#include "base/core/text.h"
#include <map>
#include <mutex>
#include <set>
#include <vector>

struct TZmieneWatkowePluga {
    QString GUIDWiad;  // under which an answer is expected outside of a request
    QString DaneWiad;  // the answer to the last request
    QString DaneBlad;  // the error that came for it
};

// The variables of the calling thread: CzytajZmienna(&TZmieneWatkowePluga::DaneWiad).
class TDaneChronionePluga {
public:
    virtual ~TDaneChronionePluga() = default;

    using TZmienna = QString TZmieneWatkowePluga::*;

    QString CzytajZmienna(TZmienna zmienna) const;
    QString CzytajIZerujZmienna(TZmienna zmienna);
    QString CzytajIZerujDaneBlad() { return CzytajIZerujZmienna(&TZmieneWatkowePluga::DaneBlad); }
    void UstawZmienna(TZmienna zmienna, QString tekst);  // only a text that is not empty makes the thread known

    virtual void ZwolnijZasobyWatku(qint64 idWatku);

private:
    mutable std::mutex FZamek;
    std::map<qint64, TZmieneWatkowePluga> FZmienneWatkowe;
};

// A part that keeps more for each thread names a descendant: KlasaDanychPluga<TMojeDane>.
using TKlasaDanychChronionych = std::unique_ptr<TDaneChronionePluga> (*)();
template<class T> std::unique_ptr<TDaneChronionePluga> KlasaDanychPluga() { return std::make_unique<T>(); }

// The threads that have variables in some part.
class TDaneChronioneWspolne {
public:
    void DodajBiezacyWatek();
    void UsunWatek(qint64 idWatku);
    std::vector<qint64> WyjmijZakonczoneWatki();
    void Wyczysc();

private:
    std::mutex FZamek;
    std::set<qint64> FWatki;
};

TDaneChronioneWspolne& DaneChronioneWspolne();
