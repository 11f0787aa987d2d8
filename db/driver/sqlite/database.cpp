#include "db/driver/sqlite/database.h"
#include "db/driver/error_numbers.h"
#include "db/driver/sqlite/values/functions.h"
#include <QDeadlineTimer>
#include <QThread>

namespace {

// Every commit reaches the disk before it is reported. The log shrinks again after a big transaction.
QString TekstUstawien(TPlikBazy plik) {
    return u"PRAGMA %1.synchronous=FULL; PRAGMA %1.journal_size_limit=16777216;"_s.arg(
        QLatin1StringView(SchematyPlikow[plik]));
}

TWartoscSQL TozsamoscTabeli(TKatalogSQLite& katalog, const QString& nazwa) {
    const auto tabela = katalog.Tabela(NazwaObiektuZTekstu(nazwa));
    if (!tabela || !tabela->MaTozsamosc()) return {};
    const TVariant ostatnia = katalog.OstatniaTozsamosc(*tabela);
    return ostatnia.Pusty() ? 1 : ostatnia.JakoInt64();  // the server answers the seed then
}

}  // namespace

TBazaSQLite::TBazaSQLite(QString nazwa, const QString& plik, int limitCzekaniaMs) try
    : Nazwa(std::move(nazwa)), Plik(plik), Uchwyt(Plik.isEmpty() ? u":memory:"_s : Plik), Transakcja(Uchwyt, Plik),
      Katalog(Uchwyt) {
    Transakcja.UstawLimitCzekania(limitCzekaniaMs);
    ZarejestrujFunkcje(Uchwyt.Baza());
    DodajFunkcjeSesji();
    Uchwyt.Wykonaj(TekstUstawien(pbGlowny));
    Katalog.Przygotuj();
    if (!Plik.isEmpty()) DolaczPlikBlokad();
} catch (EBladSterownika& blad) {
    blad.Message = plik + u": "_s + blad.Message;
}

const TProceduraSQLite* TBazaSQLite::ZnajdzProcedure(const QString& nazwa) const {
    const auto procedura = Procedury.find(NazwaObiektuZTekstu(nazwa).toCaseFolded());
    return procedura == Procedury.end() ? nullptr : &*procedura;
}

const TProceduraSQLite& TBazaSQLite::Procedura(const QString& nazwa) const {
    const TProceduraSQLite* procedura = ZnajdzProcedure(nazwa);
    if (!procedura) throw EBladSterownika(BladBrakProcedury, u"w bazie nie ma procedury "_s + nazwa);
    return *procedura;
}

// Named locks are worth nothing in a copy of the database, so the main file may come without this one. It may also be
// older or newer than the catalogue: a commit that spans both files is two commits.
void TBazaSQLite::DolaczPlikBlokad() {
    const QString plik = Plik + u"-blokady"_s;
    try {
        Uchwyt.Wartosc(u"ATTACH ? AS blokady"_s, {plik});
        WlaczDziennikBlokad();
        Uchwyt.Wykonaj(TekstUstawien(pbBlokad));
    } catch (EBladSterownika& blad) {
        blad.Message += u" (dotyczy pliku %1, który można usunąć, gdy nikt nie pracuje z bazą)"_s.arg(plik);
        throw;
    }
    if (Katalog.TabelaBlokadAktualna()) return;
    Transakcja.PrzedInstrukcja();
    Transakcja.ZapiszRazem(pbBlokad, [this] { Katalog.OdtworzTabeleBlokad(); });
}

// When two connections come to a new file at once, SQLite fails one of them without waiting.
void TBazaSQLite::WlaczDziennikBlokad() {
    for (const QDeadlineTimer termin(std::max(Transakcja.LimitCzekania(), -1));; QThread::msleep(5)) {
        try {
            return Uchwyt.Wykonaj(u"PRAGMA blokady.journal_mode=WAL"_s);
        } catch (const EBladSterownika& blad) {
            if (blad.Numer != BladCzasBlokady || termin.hasExpired()) throw;
        }
    }
}

void TBazaSQLite::DodajFunkcjeSesji() {
    const auto dodaj = std::bind_front(ZarejestrujFunkcjeSesji, Uchwyt.Baza());
    dodaj("db_name", 0, [this](const QStringList&) { return Nazwa; });
    dodaj("schema_name", 0, [](const QStringList&) { return u"dbo"_s; });
    dodaj(
        "scope_identity", 0, [this](const QStringList&) { return NadanaTozsamosc ? *NadanaTozsamosc : TWartoscSQL(); });
    dodaj("ident_current", 1, [this](const QStringList& a) { return TozsamoscTabeli(Katalog, a[0]); });
    dodaj("databasepropertyex", 2, [this](const QStringList& a) {
        if (!TaSamaNazwa(a[1], u"Collation")) TCzytnikLeksemow::Odmow(u"DATABASEPROPERTYEX "_s + a[1]);
        return TaSamaNazwa(a[0], Nazwa) ? u"Polish_CI_AS"_s : TWartoscSQL();
    });
}

QString NazwaObiektuZTekstu(const QString& tekst) {
    try {
        const std::vector<TLeksem> leksemy = PodzielSQL(tekst);
        TCzytnikLeksemow czytnik(leksemy);
        const QString nazwa = czytnik.NazwaObiektu();
        return czytnik.Koniec() ? nazwa : tekst;
    } catch (const EBladSterownika&) {
        return tekst;
    }
}
