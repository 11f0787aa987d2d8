// Diagnostics: which objects of the model are alive, and which ones nobody has freed at the end of the program.
// The setting SledzeniePamieci switches it on.
#pragma once

#include "base/core/text.h"
#include <atomic>
#include <condition_variable>
#include <mutex>
#include <optional>
#include <set>

class TObiektBazowy;
class TStringList;

class TQVOKMemTracer {
public:
    TQVOKMemTracer();   // from now on it is told of all objects
    ~TQVOKMemTracer();  // reports those that are left
    Q_DISABLE_COPY_MOVE(TQVOKMemTracer)

    static TQVOKMemTracer* Aktywny() { return FAktywny.load(std::memory_order_acquire); }

    bool PominRaport = false;
    bool ZTresciami = false;  // the report also holds the data of the objects: settings, persons, amounts

    void UtworzonoObiekt(const TObiektBazowy& obiekt);
    void ZwolnionoObiekt(const TObiektBazowy& obiekt);

    // A line for each class of root objects, the largest first; the answer is the sum in bytes. Other threads may
    // free objects meanwhile, but change only those that have a lock.
    qint64 DajInfoOPamieci(TStringList& info, bool ileRazem = false) const;
    qint64 ZajmowanaPamiec() const;

private:
    struct TKorzenie {
        std::set<const TObiektBazowy*> Obiekty;
        int Uszkodzone = 0;  // objects with a parent that is not alive
    };
    const TObiektBazowy* Korzen(const TObiektBazowy& obiekt) const;  // none behind a parent that is not alive
    TKorzenie DajKorzenie() const;
    struct TPomiar {
        QString Klasa;
        qint64 Bajty = 0;
    };
    std::optional<TPomiar> Zmierz(const TObiektBazowy* obiekt) const;  // nothing when it is gone
    void ZglosNiezwolnione() const;
    QByteArray TrescRaportu(const QString& podsumowanie, const TKorzenie& korzenie) const;

    static std::atomic<TQVOKMemTracer*> FAktywny;

    mutable std::mutex FZamek;
    std::set<const TObiektBazowy*> FObiekty;
    mutable std::multiset<const TObiektBazowy*> FMierzone;  // their end waits
    mutable std::condition_variable FZmierzono;
    std::size_t FMaxIleOb = 0;
    QString FBledy;
};

// What is created for a scope in this thread belongs to no one and stays until the end: it is not traced.
class TBezSledzenia {
public:
    TBezSledzenia();
    ~TBezSledzenia();
    Q_DISABLE_COPY_MOVE(TBezSledzenia)

private:
    const bool FPoprzednio;
};

// Steps of the program's start and end.
void WlaczSledzeniePamieci();
void WylaczSledzeniePamieci();
