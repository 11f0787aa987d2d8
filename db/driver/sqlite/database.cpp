#include "db/driver/sqlite/database.h"
#include "db/driver/error_numbers.h"
#include "db/driver/sqlite/functions.h"

namespace {

// Every commit reaches the disk before it is reported. The log shrinks again after a big transaction.
QString TekstUstawien(TPlikBazy plik) {
    return u"PRAGMA %1.synchronous=FULL; PRAGMA %1.journal_size_limit=16777216;"_s.arg(
        QLatin1StringView(SchematyPlikow[plik]));
}

// The functions that ask about the session. They take texts and give a text, a whole number or Null.
using TFunkcjaSesji = TVariant (*)(TBazaSQLite&, const QStringList& argumenty);

TVariant NazwaBazy(TBazaSQLite& baza, const QStringList&) { return baza.Nazwa; }
TVariant NazwaSchematu(TBazaSQLite&, const QStringList&) { return u"dbo"; }

TVariant TozsamoscSesji(TBazaSQLite& baza, const QStringList&) {
    return baza.NadanaTozsamosc ? *baza.NadanaTozsamosc : TVariant::Null();
}

TVariant TozsamoscTabeli(TBazaSQLite& baza, const QStringList& argumenty) {
    const auto tabela = baza.Katalog.Tabela(NazwaObiektuZTekstu(argumenty[0]));
    if (!tabela || !tabela->MaTozsamosc()) return TVariant::Null();
    const TVariant ostatnia = baza.Katalog.OstatniaTozsamosc(*tabela);
    return ostatnia.Pusty() ? 1 : ostatnia;  // the server answers the seed then
}

TVariant CechaBazy(TBazaSQLite& baza, const QStringList& argumenty) {
    if (!TaSamaNazwa(argumenty[1], u"Collation")) TCzytnikLeksemow::Odmow(u"DATABASEPROPERTYEX "_s + argumenty[1]);
    return TaSamaNazwa(argumenty[0], baza.Nazwa) ? u"Polish_CI_AS" : TVariant::Null();
}

template<TFunkcjaSesji Funkcja> void Wywolaj(sqlite3_context* wywolanie, int ile, sqlite3_value** wartosci) {
    try {
        QStringList argumenty;
        for (sqlite3_value* wartosc : std::span(wartosci, ile))
            argumenty.append(QString::fromUtf8(reinterpret_cast<const char*>(sqlite3_value_text(wartosc))));
        const TVariant wynik = Funkcja(*static_cast<TBazaSQLite*>(sqlite3_user_data(wywolanie)), argumenty);
        if (wynik.Tekstowy())
            sqlite3_result_text(wywolanie, wynik.Tekst().toUtf8().constData(), -1, SQLITE_TRANSIENT);
        else if (!wynik.Pusty())
            sqlite3_result_int64(wywolanie, wynik.JakoInt64());
    } catch (const std::exception& blad) {
        sqlite3_result_error(wywolanie, blad.what(), -1);
    }
}

}  // namespace

TBazaSQLite::TBazaSQLite(QString nazwa, QString plik, int limitCzekaniaMs)
    : Nazwa(std::move(nazwa)), Plik(std::move(plik)), Uchwyt(Plik.isEmpty() ? u":memory:"_s : Plik),
      Transakcja(Uchwyt, Plik), Katalog(Uchwyt) {
    Transakcja.UstawLimitCzekania(limitCzekaniaMs);
    ZarejestrujFunkcje(Uchwyt.Baza());
    ZarejestrujFunkcjeSesji();
    Uchwyt.Wykonaj(TekstUstawien(pbGlowny));
    Katalog.Przygotuj();
    if (!Plik.isEmpty()) DolaczPlikBlokad();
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

// Named locks are worth nothing in a copy of the database, so the main file may come without this one.
void TBazaSQLite::DolaczPlikBlokad() {
    Uchwyt.Wartosc(u"ATTACH ? AS blokady"_s, {Plik + u"-blokady"_s});
    Uchwyt.Wykonaj(u"PRAGMA blokady.journal_mode=WAL;"_s + TekstUstawien(pbBlokad));
    if (!Uchwyt.Wartosc(u"SELECT 1 FROM blokady.sqlite_schema LIMIT 1"_s).Pusty()) return;
    if (!Katalog.Tabela(NazwaTabeliBlokad.toString())) return;

    Transakcja.PrzedInstrukcja();
    Transakcja.ZapiszRazem([&] {
        Katalog.ZajmijDoZapisu();
        const auto tabela = Katalog.Tabela(NazwaTabeliBlokad.toString());
        if (tabela && Uchwyt.Wartosc(u"SELECT 1 FROM blokady.sqlite_schema LIMIT 1"_s).Pusty())
            Uchwyt.Wykonaj(tabela->TekstTabeli() + tabela->TekstDodatkow());
    });
}

void TBazaSQLite::ZarejestrujFunkcjeSesji() {
    const auto dodaj = [this](const char* nazwa, int argumentow, auto funkcja) {
        sqlite3_create_function(Uchwyt.Baza(), nazwa, argumentow, SQLITE_UTF8, this, funkcja, nullptr, nullptr);
    };
    dodaj("db_name", 0, Wywolaj<NazwaBazy>);
    dodaj("schema_name", 0, Wywolaj<NazwaSchematu>);
    dodaj("scope_identity", 0, Wywolaj<TozsamoscSesji>);
    dodaj("ident_current", 1, Wywolaj<TozsamoscTabeli>);
    dodaj("databasepropertyex", 2, Wywolaj<CechaBazy>);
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
