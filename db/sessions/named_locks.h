// The named locks of one pool. A lock is a row of QVBlokady that names its holder by the pool's GUID and holds for
// four minutes; a thread keeps prolonging the pool's rows, and deletes those that anybody has let expire.
// A pool that has lost its locks ends the program. Thread-safe.
#pragma once

#include "db/interfaces.h"
#include "db/sessions/surroundings.h"
#include <mutex>

class IWatekZadan;
class TQVBlokady;
class TQVSBazaBlokad;
class TWatekZadan;

struct TSesjaBlokady {
    QString Nazwa;
    IQVDatabase* Baza = nullptr;  // none: the pool's session of that name
};

class TBlokadyPuli {
public:
    TBlokadyPuli(IQVDatabasePool& pula, const TOtoczenieBaz& otoczenie);
    ~TBlokadyPuli();

    bool Zaloz(const QString& id, const TSesjaBlokady& sesja);  // never waits; false also for this pool's own lock
    void Zdejmij(const QString& id, const TSesjaBlokady& sesja);
    bool Istnieje(const QString& id, const TSesjaBlokady& sesja);
    void UsunSesje(const QString& sesja);  // an error for the last session of a database in which locks are held

    QString GUID() const;
    void SetGUID(const QString& guid);  // an error while locks are held
    void Zatrzymaj();                   // rows that are still held are left to expire

private:
    template<class TPraca> auto WBazieBlokad(QStringView operacja, const QString& id, const TSesjaBlokady&, TPraca);
    void Inicjuj();
    std::unique_ptr<TWatekZadan> Wylacz();
    bool JestSesja(const QString& nazwa) const;
    TQVSBazaBlokad& BazaBlokadSesji(const TSesjaBlokady& sesja, bool naprawa);
    TQVSBazaBlokad& OtworzBazeBlokad(IQVDatabase& baza, const QString& sesja, bool naprawa);
    void UsunPozostaleWiersze(IQVDatabase& baza, const QString& sesja);
    bool PonawiajPoKonflikcie(const std::function<void()>& proba) const;

    // On the thread.
    void Zaplanuj(IWatekZadan& watek, int opoznienieMs);
    void OdswiezBlokady(IWatekZadan& watek, const TVariant&);
    int OdswiezWszystkie(IWatekZadan& watek);
    void OdswiezBaze(IWatekZadan& watek, TQVSBazaBlokad& blokady);
    bool Przedluz(IWatekZadan& watek, TQVSBazaBlokad& blokady, TPolaczenieLubNic polaczenie);
    void UsunPrzeterminowane(IWatekZadan& watek, IQVDatabase& baza, TPolaczenieLubNic polaczenie);
    void ZamknijBazeBlokad(int nr);

    IQVDatabasePool& FPula;
    const TOtoczenieBaz& FOtoczenie;

    mutable std::recursive_mutex
        FSekcjaBlokad;  // for all below, also while statements run; not while the host is asked
    QString FGUID;
    std::unique_ptr<TQVBlokady> FQVBlokady;  // none until the first lock, and again after the last one
    std::unique_ptr<TWatekZadan> FWatekBlokad;
    QString FSQLUsunPrzetermBlok, FSQLPrzedluzBlok, FSQLZalozBlok;
};
