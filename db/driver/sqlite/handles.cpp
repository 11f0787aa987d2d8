#include "db/driver/sqlite/handles.h"
#include "db/driver/error_numbers.h"
#include "db/driver/sqlite/values/functions.h"
#include <cmath>

namespace {

QString BladSystemu(sqlite3* baza) {
    const int numer = sqlite3_system_errno(baza);
    return numer != 0 ? qt_error_string(numer) : QString::fromUtf8(sqlite3_errmsg(baza));
}

[[noreturn]] void ZglosBladSQLite(sqlite3* baza, int kod) {
    const char* komunikat = sqlite3_errmsg(baza);
    const QString tekst = QString::fromUtf8(komunikat);
    const QString czego = tekst.section(u": "_s, 1);  // the column, the index, or the name of the check
    switch (kod) {
    case SQLITE_CONSTRAINT_UNIQUE:
    case SQLITE_CONSTRAINT_PRIMARYKEY:
        throw EBladSterownika(BladPowtorzonyKlucz, u"powtórzona wartość klucza: "_s + czego);
    case SQLITE_CONSTRAINT_NOTNULL: throw EBladSterownika(BladBrakWartosci, u"brak wartości w kolumnie "_s + czego);
    case SQLITE_CONSTRAINT_CHECK:  // tables check nothing but lengths
        throw EBladSterownika(BladZaDlugiTekst, u"za długi tekst dla kolumny "_s + czego);
    case SQLITE_CONSTRAINT_DATATYPE:
        throw EBladSterownika(BladKonwersji, u"wartość innego typu niż kolumna: "_s + tekst);
    case SQLITE_BUSY_SNAPSHOT:
        throw EBladSterownika(BladKonfliktuMigawki, u"inne połączenie zmieniło dane odczytane w tej transakcji"_s);
    case SQLITE_READONLY_DIRECTORY:
        throw EBladSterownika(
            BladTylkoDoOdczytu, u"brak prawa zapisu w folderze bazy, potrzebnego także do jej czytania"_s);
    default: break;
    }
    kod &= 0xFF;
    // SQLite needs a log even for reading. On a read-only disk it can make none, and tells only that it is missing.
    if (kod == SQLITE_CANTOPEN && sqlite3_db_readonly(baza, "main") == 1 && sqlite3_system_errno(baza) == ENOENT)
        kod = SQLITE_READONLY;
    switch (kod) {
    case SQLITE_SCHEMA: throw EZmianaSchematu();
    case SQLITE_BUSY:
    case SQLITE_LOCKED:
    case SQLITE_PROTOCOL: throw EBladSterownika(BladCzasBlokady, u"baza jest zablokowana przez inne połączenie"_s);
    // Not 4060: callers take that for a missing database, and offer to make a new one.
    case SQLITE_CANTOPEN:
        throw EBladSterownika(BladDostepuDoPliku, u"nie można otworzyć pliku bazy: "_s + BladSystemu(baza));
    case SQLITE_IOERR:
        throw EBladSterownika(BladZerwanePolaczenie, u"błąd dostępu do pliku bazy: "_s + BladSystemu(baza));
    case SQLITE_NOTADB:
    case SQLITE_CORRUPT: throw EBladSterownika(BladUszkodzonaBaza, u"plik bazy jest uszkodzony: "_s + tekst);
    case SQLITE_FULL: throw EBladSterownika(BladBrakMiejsca, u"brak miejsca na dysku z plikiem bazy"_s);
    case SQLITE_READONLY: throw EBladSterownika(BladTylkoDoOdczytu, u"plik bazy jest tylko do odczytu"_s);
    case SQLITE_TOOBIG: throw EBladSterownika(BladZaDlugiTekst, u"wartość za duża dla wbudowanej bazy danych"_s);
    default: break;
    }
    if (const auto blad = BladFunkcji(komunikat)) throw EBladSterownika(*blad);
    const int numer = tekst == u"integer overflow" ? int(BladPrzepelnienia) : int(BladSkladni);
    throw EBladSterownika(numer, u"błąd wbudowanej bazy danych: "_s + tekst);
}

double UlamekDoZapisu(TTypPolaBazy typ, const TVariant& wartosc) {
    if (typ == ftCurrency) return KwotaDoZapisu(wartosc.JakoCurrency());
    if (JestTypemDaty(typ)) {
        const double dni = DataDoZapisu(wartosc.JakoDataCzas());
        return typ == ftDateTime ? dni : WyrownajDate(dni, typ);
    }
    const double liczba = wartosc.JakoDouble();
    // SQLite would store a NaN as Null.
    if (!std::isfinite(liczba)) throw EBladSterownika(BladPrzepelnienia, u"parametr nie jest skończoną liczbą"_s);
    return liczba;
}

TTypPolaBazy TypZapisanej(int klasaSQLite) {
    switch (klasaSQLite) {
    case SQLITE_INTEGER: return ftLargeint;
    case SQLITE_FLOAT: return ftFloat;
    case SQLITE_TEXT: return ftWideMemo;
    default: return ftBlob;
    }
}

}  // namespace

EZmianaSchematu::EZmianaSchematu()
    : EBladSterownika(BladZmianySchematu, u"struktura tabel zmieniła się podczas wykonywania instrukcji"_s) {}

TUchwytSQLite::TUchwytSQLite(const QString& plik) {
    constexpr int Tryb = SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE | SQLITE_OPEN_NOMUTEX | SQLITE_OPEN_EXRESCODE;
    sqlite3* baza = nullptr;
    const int kod = sqlite3_open_v2(plik.toUtf8().constData(), &baza, Tryb, nullptr);
    FBaza.reset(baza);
    if (kod != SQLITE_OK) ZglosBladSQLite(baza, kod);
}

void TUchwytSQLite::Wykonaj(const QString& sql) {
    const int kod = sqlite3_exec(Baza(), sql.toUtf8().constData(), nullptr, nullptr, nullptr);
    if (kod != SQLITE_OK) ZglosBladSQLite(Baza(), kod);
}

TVariant TUchwytSQLite::Wartosc(const QString& sql, TStale dane) {
    TPolecenieSQLite polecenie(*this, sql, dane);
    if (!polecenie.Krok()) return TVariant::Null();
    TVariant wartosc = polecenie.Pole(0);
    while (polecenie.Krok()) {  // a change that returns rows commits, or fails, only behind them
    }
    return wartosc;
}

TPolecenieSQLite::TPolecenieSQLite(
    TUchwytSQLite& uchwyt, const QString& sql, TStale dane, TPoZmianieSchematu poZmianie) {
    // The first form of prepare is the one that tells of changed tables, and at no cost.
    const auto przygotuj = poZmianie == pzZglosZmiane ? sqlite3_prepare : sqlite3_prepare_v2;
    sqlite3_stmt* polecenie = nullptr;
    const int kod = przygotuj(uchwyt.Baza(), sql.toUtf8().constData(), -1, &polecenie, nullptr);
    FPolecenie.reset(polecenie);
    if (kod != SQLITE_OK) ZglosBladSQLite(uchwyt.Baza(), kod);

    FBajty.resize(sqlite3_bind_parameter_count(polecenie));
    for (int nr = 0; const TStala& stala : dane)
        Powiaz(nr++, stala.Wartosc().Tekstowy() ? ftWideMemo : ftLargeint, stala.Wartosc());
}

// The statement may use only the first few of its batch's parameters.
void TPolecenieSQLite::Powiaz(std::span<const TParametrBazy> parametry) {
    for (size_t nr = 0; nr < std::min(FBajty.size(), parametry.size()); ++nr)
        Powiaz(int(nr), parametry[nr].Typ, parametry[nr].Wartosc);
}

void TPolecenieSQLite::Powiaz(int nr, TTypPolaBazy typ, const TVariant& wartosc) {
    sqlite3_stmt* polecenie = FPolecenie.get();
    QByteArray& bajty = FBajty[nr];
    int kod = SQLITE_OK;
    switch (wartosc.Pusty() ? kzZadna : KlasaZapisu(typ)) {
    case kzZadna:
        if (!wartosc.Pusty()) throw EBladSterownika(BladKonwersji, u"nieobsługiwany typ parametru: %1"_s.arg(int(typ)));
        kod = sqlite3_bind_null(polecenie, nr + 1);
        break;
    case kzCalkowita:
        kod = sqlite3_bind_int64(
            polecenie, nr + 1, typ == ftBoolean ? wartosc.JakoBoolean() : WZakresie(wartosc.JakoInt64(), typ));
        break;
    case kzUlamek: kod = sqlite3_bind_double(polecenie, nr + 1, UlamekDoZapisu(typ, wartosc)); break;
    case kzTekst:
        bajty = (JestTypem8Bitowym(typ) ? TekstDo8Bitow(wartosc.JakoTekst()) : wartosc.JakoTekst()).toUtf8();
        kod = sqlite3_bind_text64(polecenie, nr + 1, bajty.constData(), bajty.size(), SQLITE_STATIC, SQLITE_UTF8);
        break;
    case kzBajty:
        bajty = wartosc.JakoBajty();
        kod = sqlite3_bind_blob64(polecenie, nr + 1, bajty.constData(), bajty.size(), SQLITE_STATIC);
        break;
    }
    if (kod != SQLITE_OK) ZglosBladSQLite(sqlite3_db_handle(polecenie), kod);
}

bool TPolecenieSQLite::Krok() {
    if (sqlite3_step(FPolecenie.get()) == SQLITE_ROW) return true;
    const int kod = sqlite3_reset(FPolecenie.get());  // the exact one, however the statement was prepared
    if (kod != SQLITE_OK) ZglosBladSQLite(sqlite3_db_handle(FPolecenie.get()), kod);
    return false;
}

TVariant TPolecenieSQLite::Pole(int nr, TTypPolaBazy typ) const {
    sqlite3_value* wartosc = sqlite3_column_value(FPolecenie.get(), nr);
    const int klasa = sqlite3_value_type(wartosc);
    if (klasa == SQLITE_NULL) return TVariant::Null();
    switch (typ == ftUnknown ? TypZapisanej(klasa) : typ) {
    case ftSmallint:
    case ftInteger:
    case ftWord:
    case ftAutoInc: return int(WZakresie(sqlite3_value_int64(wartosc), ftInteger));
    case ftLargeint: return qint64(sqlite3_value_int64(wartosc));
    case ftBoolean: return sqlite3_value_int64(wartosc) != 0;
    case ftFloat: return sqlite3_value_double(wartosc);
    case ftCurrency: return KwotaZZapisu(sqlite3_value_double(wartosc));
    case ftDate:
    case ftTime:
    case ftDateTime: return DataZZapisu(sqlite3_value_double(wartosc));
    case ftBlob: return BajtyZZapisu(wartosc).toByteArray();
    case ftString:
    case ftMemo:
    case ftFmtMemo:
    case ftWideString:
    case ftWideMemo:
    case ftUnknown:
    case ftObject: break;
    }
    return TekstZZapisu(BajtyZZapisu(wartosc));
}

void TPolecenieSQLite::Zamknij() noexcept {
    sqlite3_reset(FPolecenie.get());
    sqlite3_clear_bindings(FPolecenie.get());
    for (QByteArray& bajty : FBajty)
        bajty = QByteArray();
}
