#include "db/driver/sqlite/sqlite_provider.h"
#include "base/system/folders.h"
#include "base/system/system_info.h"
#include "db/driver/error_numbers.h"
#include "db/driver/sqlite/batch.h"
#include "db/driver/sqlite/one_computer.h"
#include <QCache>
#include <QFileInfo>
#include <QScopeGuard>
#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

namespace {

constexpr int DomyslnyLimitCzekaniaMs = 10'000;

// Callers make a new statement for each use of a text. Its translation waits here for the next one.
class TWolnePartie {
public:
    explicit TWolnePartie(TBazaSQLite& baza) : FBaza(baza) {}

    std::unique_ptr<TPartiaSQLite> Wez(const QString& sql) {
        if (TPartiaSQLite* partia = FPartie.take(sql)) return std::unique_ptr<TPartiaSQLite>(partia);
        return std::make_unique<TPartiaSQLite>(FBaza, sql);
    }

    void Oddaj(const QString& sql, std::unique_ptr<TPartiaSQLite> partia) {
        partia->Zamknij();
        FPartie.insert(sql, partia.release(), 1 + sql.size() / 1000);
    }

private:
    TBazaSQLite& FBaza;
    QCache<QString, TPartiaSQLite> FPartie{200};
};

class TInstrukcjaSQLite final : public TInstrukcjaSterownika {
public:
    TInstrukcjaSQLite(TWolnePartie& wolne, QString sql) : FWolne(wolne), FSql(std::move(sql)) {}

    ~TInstrukcjaSQLite() override {
        if (FPartia) WykonajMimoBledow(u"TInstrukcjaSQLite", [this] { FWolne.Oddaj(FSql, std::move(FPartia)); });
    }

    int Wykonaj(std::span<TParametrBazy> parametry) override { return Partia().Wykonaj(parametry); }

    std::vector<TKolumnaBazy> Otworz(std::span<const TParametrBazy> parametry) override {
        return Partia().Otworz(parametry);
    }

    bool CzytajWiersz(std::span<TVariant> wiersz) override { return FPartia && FPartia->CzytajWiersz(wiersz); }

    void Zamknij() noexcept override {
        if (FPartia) FPartia->Zamknij();
    }

private:
    // As with the server, a wrong text fails when it is run.
    TPartiaSQLite& Partia() {
        if (!FPartia) FPartia = FWolne.Wez(FSql);
        return *FPartia;
    }

    TWolnePartie& FWolne;
    const QString FSql;
    std::unique_ptr<TPartiaSQLite> FPartia;
};

class TSesjaSQLite final : public TSesjaSterownika {
public:
    TSesjaSQLite(const QString& nazwa, const QString& plik, int limitMs,
        const QMap<QString, TProceduraSQLite>& procedury, std::shared_ptr<const void> wylacznosc = {})
        : FWylacznosc(std::move(wylacznosc)), FBaza(nazwa, plik, limitMs) {
        FBaza.Procedury = procedury;
    }

    std::unique_ptr<TInstrukcjaSterownika> UtworzInstrukcje(const QString& sql) override {
        return std::make_unique<TInstrukcjaSQLite>(FWolne, sql);
    }

    std::vector<TParametrBazy> OpiszProcedure(const QString& nazwa) override {
        std::vector<TParametrBazy> parametry = FBaza.Procedura(nazwa).Parametry;
        parametry.insert(parametry.begin(), {u"RETURN_VALUE"_s, ftInteger, ptResult});
        return parametry;
    }

    void WykonajProcedure(const QString& nazwa, std::span<TParametrBazy> parametry) override {
        FBaza.Transakcja.PrzedInstrukcja();
        const TProceduraSQLite& procedura = FBaza.Procedura(nazwa);
        if (parametry.size() != procedura.Parametry.size() + 1)
            throw EBladSterownika(BladBrakParametru, u"niewłaściwa liczba parametrów procedury "_s + nazwa);
        parametry[0].Wartosc = 0;
        procedura.Tresc(*this, parametry);
    }

    void StartTransaction(TQVTransIsolationLevel poziom) override { FBaza.Transakcja.Rozpocznij(poziom); }
    void Commit() override { FBaza.Transakcja.Zatwierdz(); }
    void Rollback() override { FBaza.Transakcja.Wycofaj(); }
    void Savepoint(const QString& nazwa) override { FBaza.Transakcja.UstawPunkt(nazwa); }
    void RollbackToSavepoint(const QString& nazwa) override { FBaza.Transakcja.WycofajDoPunktu(nazwa); }

    // Callers judge by the first number what the server can do.
    QString ServerVersion() override { return u"12.00 (SQLite %1)"_s.arg(ClientVersion()); }
    QString ClientVersion() override { return QString::fromLatin1(sqlite3_libversion()); }
    std::shared_ptr<const void> Wylacznosc() const override { return FWylacznosc; }

private:
    const std::shared_ptr<const void> FWylacznosc;
    TBazaSQLite FBaza;
    TWolnePartie FWolne{FBaza};
};

int LimitCzekania(const TUstawieniaPolaczenia& ustawienia) {
    bool podany = false;
    const int limit = ustawienia.SpecificOptions.value(u"LockTimeout"_s).toInt(&podany);
    return podany ? limit : DomyslnyLimitCzekaniaMs;
}

void UsunDziennikiBazy(const QString& sciezka) {
    for (const QString& przyrostek : {u"-wal"_s, u"-shm"_s, u"-journal"_s})
        QFile::remove(sciezka + przyrostek);
}

void UsunPlikiBazy(const QString& sciezka) {
    UsunDziennikiBazy(sciezka);
    QFile::remove(sciezka);
}

void ZapiszPustaBaze(const QString& sciezka, const QString& nazwaBazy) {
    try {
        TUchwytSQLite uchwyt(sciezka);
        TKatalogSQLite(uchwyt).Przygotuj();
        uchwyt.Wykonaj(u"PRAGMA wal_checkpoint(TRUNCATE)"_s);
    } catch (EBladSterownika& blad) {
        blad.Message = nazwaBazy + u": "_s + blad.Message;
        throw;
    }
}

}  // namespace

// SQLite gets whole paths only: it gives other names, such as ":memory:" and "file:…", meanings of its own.
std::unique_ptr<TSesjaSterownika> TDostawcaSQLite::Polacz(const TUstawieniaPolaczenia& ustawienia) {
    const QString& nazwa = ustawienia.Database;
    if (nazwa.isEmpty() || TaSamaNazwa(nazwa, u"master"))
        return std::make_unique<TSesjaSQLite>(u"master"_s, QString(), LimitCzekania(ustawienia), FProcedury);

    const QFileInfo plik(nazwa);
    const QString sciezka = plik.canonicalFilePath();
    if (!plik.isFile() || !sciezka.startsWith(u'/'))
        throw EBladSterownika(BladOtwarciaBazy, u"nie ma pliku bazy danych "_s + nazwa);
    // What a failed copying leaves must not pass for a database without tables.
    if (plik.size() == 0) throw EBladSterownika(BladUszkodzonaBaza, sciezka + u": plik bazy jest pusty"_s);
    std::shared_ptr<const void> wylacznosc;
    if (const QString komputer = KomputerNaDyskuSieciowym(sciezka); !komputer.isEmpty())
        wylacznosc = std::make_shared<TWylacznoscKomputera>(sciezka, komputer);
    return std::make_unique<TSesjaSQLite>(nazwa, sciezka, LimitCzekania(ustawienia), FProcedury, std::move(wylacznosc));
}

// New computers often have the same name, so the number of their system stands in the line behind it.
QString TDostawcaSQLite::KomputerNaDyskuSieciowym(const QString& plik) const {
    const QByteArray dysk = RodzajDysku(plik);
    const bool sieciowy = dysk.startsWith("nfs") || dysk.startsWith("smb") || dysk == "cifs" || dysk == "fuse.sshfs";
    return sieciowy ? DajNazweKomputera() + u'\n' + QString::fromLatin1(QSysInfo::machineUniqueId()) : QString();
}

void TDostawcaSQLite::RejestrujProcedure(const QString& nazwa, TProceduraSQLite procedura) {
    FProcedury[NazwaObiektuZTekstu(nazwa).toCaseFolded()] = std::move(procedura);
}

// The file gets its name only when it is whole: a full disk or a crash leaves nothing in the way of the next attempt.
void UtworzBazeSQLite(const QString& plik) {
    const QFileInfo opis(plik);
    const QString sciezka = opis.absoluteFilePath();
    if (!sciezka.startsWith(u'/') || sciezka.contains(QChar(0)))
        throw EBladSterownika(BladOtwarciaBazy, u"niepoprawna nazwa pliku bazy danych"_s);

    // Those who create take turns, so that nobody removes the log of a database that has just been made.
    const int katalog = open(QFile::encodeName(opis.absolutePath()).constData(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (katalog < 0) throw EBladSterownika(BladDostepuDoPliku, plik + u": nie można otworzyć katalogu bazy"_s);
    const auto zamknij = qScopeGuard([&] { close(katalog); });
    flock(katalog, LOCK_EX);
    if (opis.exists() || opis.isSymLink()) throw EBladSterownika(BladBazaIstnieje, u"jest już plik "_s + plik);

    const QString robocza = sciezka + u"-nowa"_s;
    const auto sprzatnij = qScopeGuard([&] { UsunPlikiBazy(robocza); });
    UsunPlikiBazy(robocza);
    ZapiszPustaBaze(robocza, plik);
    UsunDziennikiBazy(sciezka);  // the log of an earlier database of this name would be played into the new one
    if (!QFile::rename(robocza, sciezka))
        throw EBladSterownika(BladDostepuDoPliku, plik + u": nie można utworzyć pliku bazy"_s);
    fsync(katalog);
}
