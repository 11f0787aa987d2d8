#include "db/driver/sqlite/sequences.h"
#include "db/driver/error_numbers.h"
#include <QScopeGuard>
#include <atomic>

// Of all sequences in this process. A program that has none pays nothing for them.
static std::atomic<quint64> IlePobran = 0;

// A counter bears the random mark of its sequence, so that a new one of the same name starts anew.
TUchwytSQLite& TSekwencjeSQLite::Liczniki() {
    constexpr int LimitCzekaniaMs = 10'000;
    if (FLiczniki) return *FLiczniki;
    auto poBledzie = qScopeGuard([this] { FLiczniki.reset(); });
    sqlite3_busy_timeout(FLiczniki.emplace(FPlik + u"-blokady"_s).Baza(), LimitCzekaniaMs);
    FLiczniki->Wykonaj(
        u"PRAGMA synchronous=FULL; CREATE TABLE IF NOT EXISTS qv$liczniki(znak INTEGER PRIMARY KEY, nastepna INT) STRICT"_s);
    poBledzie.dismiss();
    return *FLiczniki;
}

qint64 TSekwencjeSQLite::Nastepna(const QString& sekwencja) {
    TPolecenieSQLite opis(
        FGlowny, u"SELECT znak,nastepna,krok FROM main.qv$sekwencje WHERE klucz=?"_s, {sekwencja.toCaseFolded()});
    if (!opis.Krok()) throw EBladSterownika(BladBrakTabeli, u"w bazie nie ma sekwencji "_s + sekwencja);
    TPolecenieSQLite pobranie(Liczniki(),
        u"INSERT INTO qv$liczniki VALUES (?1,?2+?3) ON CONFLICT DO UPDATE"
        " SET nastepna=iif(?3>0,max(nastepna,?2),min(nastepna,?2))+?3 RETURNING nastepna-?3"_s,
        {opis.Pole(0).JakoInt64(), opis.Pole(1).JakoInt64(), opis.Pole(2).JakoInt64()});
    pobranie.Krok();
    const qint64 wartosc = pobranie.Pole(0).JakoInt64();
    pobranie.Krok();  // commits
    ++IlePobran;
    return wartosc;
}

void TSekwencjeSQLite::PrzedZapisem() {
    const quint64 pobran = IlePobran;
    if (pobran == FPrzejetePobrania || FPlik.isEmpty()) return;
    for (TPolecenieSQLite licznik(Liczniki(), u"SELECT znak,nastepna FROM qv$liczniki"_s); licznik.Krok();)
        FGlowny.Wartosc(u"UPDATE main.qv$sekwencje SET nastepna=?2 WHERE znak=?1 AND (?2-nastepna)*krok>0"_s,
            {licznik.Pole(0).JakoInt64(), licznik.Pole(1).JakoInt64()});
    FPrzejetePobrania = pobran;
}
