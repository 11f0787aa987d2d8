#include "db/driver/sqlite/transaction.h"
#include "db/driver/error_numbers.h"
#include "db/driver/server_texts.h"

TTransakcjaSQLite::TTransakcjaSQLite(TUchwytSQLite& uchwyt, const QString& plik)
    : Sekwencje(uchwyt, plik), FUchwyt(uchwyt), FBlokadyPlikow{u"dane\n"_s + plik, u"blokady\n"_s + plik} {}

// The next writer must find the file free when it gets its turn.
TTransakcjaSQLite::~TTransakcjaSQLite() { WycofajWSQLite(); }

void TTransakcjaSQLite::Rozpocznij(TQVTransIsolationLevel poziom) {
    PrzedInstrukcja();
    if (FOtwarta) throw EBladSterownika(BladStanuTransakcji, u"transakcja jest już otwarta"_s);
    WymagajPliku();
    if (poziom == QVTILSnapshot) {
        FUchwyt.Wykonaj(u"BEGIN"_s);
        FRozpoczeta = true;
    }
    FOtwarta = true;
}

void TTransakcjaSQLite::Zatwierdz() {
    PrzedInstrukcja();
    WymagajOtwartej();
    if (FRozpoczeta) {
        WymagajPliku();
        FUchwyt.Wykonaj(u"COMMIT"_s);
    }
    Zakoncz();
}

void TTransakcjaSQLite::Wycofaj() {
    Sekwencje.PoWycofaniu();
    if (TrwaWSQLite()) FUchwyt.Wykonaj(u"ROLLBACK"_s);
    Zakoncz();
}

// The old place of the name goes, and the later ones with it: they are levels that have ended, and each that is kept
// slows down every write.
void TTransakcjaSQLite::UstawPunkt(const QString& nazwa) {
    PrzedInstrukcja();
    WymagajOtwartej();
    if (const qsizetype stary = FPunkty.indexOf(nazwa); stary >= 0) {
        if (FRozpoczeta) PoleceniaPunktu(stary).Zwolnij.Krok();
        FPunkty.resize(stary);
    }
    if (FRozpoczeta) PoleceniaPunktu(FPunkty.size()).Ustaw.Krok();
    FPunkty.append(nazwa);
}

TTransakcjaSQLite::TPoleceniaPunktu& TTransakcjaSQLite::PoleceniaPunktu(qsizetype nr) {
    for (qsizetype nowy = std::ssize(FPoleceniaPunktow); nowy <= nr; ++nowy)
        FPoleceniaPunktow.push_back({{FUchwyt, u"SAVEPOINT p%1"_s.arg(nowy)}, {FUchwyt, u"RELEASE p%1"_s.arg(nowy)}});
    return FPoleceniaPunktow[nr];
}

void TTransakcjaSQLite::WycofajDoPunktu(const QString& nazwa) {
    PrzedInstrukcja();
    const qsizetype nr = FPunkty.indexOf(nazwa);
    if (nr < 0) throw EBladSterownika(BladBrakPunktu, u"w transakcji nie ma punktu zapisu "_s + nazwa);
    Sekwencje.PoWycofaniu();
    if (FRozpoczeta) FUchwyt.Wykonaj(u"ROLLBACK TO p%1"_s.arg(nr));
    FPunkty.resize(nr + 1);
}

// SQLite rolls everything back by itself when the disk is full or fails.
void TTransakcjaSQLite::PrzedInstrukcja() {
    FBlokady.ZaznaczWatek();
    if (FRozpoczeta && !TrwaWSQLite()) throw BladPrzerwania();
}

void TTransakcjaSQLite::ZapiszRazem(TPlikBazy plik, const std::function<void()>& zapis) {
    Zapisz(plik, [&] {
        FUchwyt.Wykonaj(u"SAVEPOINT razem"_s);
        try {
            zapis();
            FUchwyt.Wykonaj(u"RELEASE razem"_s);
        } catch (...) {
            // Half of the work must not stay: when it cannot be undone alone, the whole transaction is.
            const char* wycofanie = "ROLLBACK TO razem; RELEASE razem";
            if (sqlite3_exec(FUchwyt.Baza(), wycofanie, nullptr, nullptr, nullptr) != SQLITE_OK) WycofajWSQLite();
            throw;
        }
    });
}

void TTransakcjaSQLite::ZablokujWiersz(const QString& tabela, qint64 wiersz) {
    const QString nazwa = u"%1\n%2\n%3"_s.arg(FBlokadyPlikow[pbGlowny], tabela, QString::number(wiersz));
    FBlokady.Zajmij(nazwa, FLimitMs);
    if (!FOtwarta) FBlokady.Zwolnij(nazwa);
}

void TTransakcjaSQLite::UstawLimitCzekania(int ms) {
    FLimitMs = ms;
    sqlite3_busy_timeout(FUchwyt.Baza(), ms < 0 ? std::numeric_limits<int>::max() : ms);
}

void TTransakcjaSQLite::WymagajOtwartej() const {
    if (!FOtwarta) throw EBladSterownika(BladStanuTransakcji, u"brak otwartej transakcji"_s);
}

// SQLite would go on writing into a file that was removed or replaced, where nobody will read it. As a lost connection
// it is made anew, to the file that has the name now.
void TTransakcjaSQLite::WymagajPliku() const {
    const char* schemat = SchematyPlikow[pbGlowny];
    int przeniesiony = 0;
    sqlite3_file_control(FUchwyt.Baza(), schemat, SQLITE_FCNTL_HAS_MOVED, &przeniesiony);
    if (!przeniesiony) return;
    const QString plik = QString::fromUtf8(sqlite3_db_filename(FUchwyt.Baza(), schemat));
    throw EBladSterownika(BladZerwanePolaczenie, plik + u": plik bazy został usunięty lub podmieniony"_s);
}

void TTransakcjaSQLite::PrzedZapisem(TPlikBazy plik) {
    if (!FOtwarta) WymagajPliku();
    if (!FZajetePliki[plik]) {
        FBlokady.Zajmij(FBlokadyPlikow[plik], FLimitMs);
        FZajetePliki[plik] = true;
    }
    if (!FOtwarta || FRozpoczeta) return;
    FUchwyt.Wykonaj(u"BEGIN"_s);  // not IMMEDIATE, which would take both files
    for (qsizetype nr = 0; nr < FPunkty.size(); ++nr)
        PoleceniaPunktu(nr).Ustaw.Krok();
    FRozpoczeta = true;
}

// A transaction that has written nothing goes back to reading what is committed, and holds up nobody.
void TTransakcjaSQLite::PoNieudanymZapisie(bool pierwszym) noexcept {
    Sekwencje.PoWycofaniu();
    if (pierwszym) {
        WycofajWSQLite();
        FRozpoczeta = false;
    }
    ZwolnijNiezapisywanePliki();
}

void TTransakcjaSQLite::ZwolnijNiezapisywanePliki() noexcept {
    for (const TPlikBazy plik : {pbGlowny, pbBlokad})
        if (FZajetePliki[plik] && sqlite3_txn_state(FUchwyt.Baza(), SchematyPlikow[plik]) != SQLITE_TXN_WRITE) {
            FBlokady.Zwolnij(FBlokadyPlikow[plik]);
            FZajetePliki[plik] = false;
        }
}

void TTransakcjaSQLite::WycofajWSQLite() noexcept {
    if (TrwaWSQLite()) sqlite3_exec(FUchwyt.Baza(), "ROLLBACK", nullptr, nullptr, nullptr);
}

void TTransakcjaSQLite::Zakoncz() noexcept {
    FOtwarta = FRozpoczeta = false;
    FPunkty.clear();
    FZajetePliki = {};
    FBlokady.ZwolnijWszystkie();
}
