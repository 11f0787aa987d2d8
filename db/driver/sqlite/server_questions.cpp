#include "db/driver/sqlite/server_questions.h"
#include "db/driver/error_numbers.h"
#include "db/driver/sqlite/pattern.h"
#include <QStorageInfo>

namespace {

constexpr qint64 Megabajt = 1 << 20;

// A question is about one thing, which its pattern calls :nazwa, or about the database itself.
using TFunkcjaOdpowiedzi = TWierszeKroku (*)(TBazaSQLite&, const QString& nazwa);

TWierszeKroku WierszGdy(bool jest, const TVariant& wartosc = 1) {
    return jest ? TWierszeKroku(1, TArrayOfVariant(1, wartosc)) : TWierszeKroku();
}

TWierszeKroku JestTabela(TBazaSQLite& baza, const QString& nazwa) {
    return WierszGdy(baza.Katalog.Tabela(nazwa) || baza.Katalog.ObcaTabela(nazwa));
}

TWierszeKroku JestWyzwalacz(TBazaSQLite& baza, const QString& nazwa) {
    return WierszGdy(baza.Katalog.TabelaWyzwalacza(nazwa).has_value());
}

TWierszeKroku TabelaWyzwalacza(TBazaSQLite& baza, const QString& nazwa) {
    const auto tabela = baza.Katalog.TabelaWyzwalacza(nazwa);
    return WierszGdy(tabela.has_value(), tabela ? tabela->Nazwa : QString());
}

TWierszeKroku JestSekwencja(TBazaSQLite& baza, const QString& nazwa) {
    return WierszGdy(baza.Katalog.JestSekwencja(nazwa));
}

TWierszeKroku JestProcedura(TBazaSQLite& baza, const QString& nazwa) { return WierszGdy(baza.ZnajdzProcedure(nazwa)); }
TWierszeKroku NieMaTakich(TBazaSQLite&, const QString&) { return {}; }

TWierszeKroku KolumnyStarychTypow(TBazaSQLite& baza, const QString& nazwa) {
    TWierszeKroku wiersze;
    const TDefinicjaTabeli tabela = baza.Katalog.Tabela(nazwa).value_or(TDefinicjaTabeli());
    for (const TDefinicjaKolumny& kolumna : tabela.Kolumny)
        if (kolumna.TypSerwera == u"text" || kolumna.TypSerwera == u"image")
            wiersze.push_back({kolumna.Nazwa, kolumna.TypSerwera,
                kolumna.Porzadek().isEmpty() ? TVariant::Null() : kolumna.Porzadek()});
    return wiersze;
}

TWierszeKroku Indeksy(TBazaSQLite& baza, const QString& nazwa) {
    static constexpr QStringView opisy[] = {u"nonclustered", u"nonclustered, unique",
        u"nonclustered, unique, unique key", u"clustered, unique, primary key"};
    TDefinicjaTabeli tabela = baza.Katalog.IstniejacaTabela(NazwaObiektuZTekstu(nazwa), BladBrakOpisywanego);
    std::ranges::sort(tabela.Indeksy, {}, [](const TDefinicjaIndeksu& indeks) { return indeks.Nazwa.toCaseFolded(); });
    TWierszeKroku wiersze;
    for (const TDefinicjaIndeksu& indeks : tabela.Indeksy) {
        QStringList pola;
        for (const TPoleIndeksuTabeli& pole : indeks.Pola)
            pola.append(pole.Malejaco ? pole.Nazwa + u"(-)"_s : pole.Nazwa);
        wiersze.push_back({indeks.Nazwa, u"%1 located on PRIMARY"_s.arg(opisy[indeks.Rodzaj]), pola.join(u", ")});
    }
    return wiersze;
}

// A session knows no database but its own: the name never becomes a path.
bool JestWlasna(const TBazaSQLite& baza, const QString& nazwa) {
    return !baza.Plik.isEmpty() && TaSamaNazwa(nazwa, baza.Nazwa);
}

TWierszeKroku Wlaczone(TBazaSQLite& baza, const QString& nazwa) { return WierszGdy(JestWlasna(baza, nazwa), true); }
TWierszeKroku StanWlaczony(TBazaSQLite& baza, const QString& nazwa) { return WierszGdy(JestWlasna(baza, nazwa)); }

// It is asked only to learn whether others would be disturbed by a change of settings, and here none is.
TWierszeKroku Uzytkownikow(TBazaSQLite& baza, const QString& nazwa) {
    return WierszGdy(true, int(JestWlasna(baza, nazwa)));
}

TWierszeKroku WolneMiejsceMB(TBazaSQLite& baza, const QString& nazwa) {
    const qint64 bajtow = QStorageInfo(baza.Plik).bytesAvailable();
    return WierszGdy(JestWlasna(baza, nazwa) && bajtow >= 0, int(std::min<qint64>(bajtow / Megabajt, INT_MAX)));
}

// By its pages: the newest of them are not in the file yet, but in its log.
TWierszeKroku RozmiarMB(TBazaSQLite& baza, const QString&) {
    const qint64 bajtow = baza.Uchwyt.Wartosc(u"PRAGMA main.page_count"_s).JakoInt64()
        * baza.Uchwyt.Wartosc(u"PRAGMA main.page_size"_s).JakoInt64();
    return WierszGdy(!baza.Plik.isEmpty(), bajtow / Megabajt);
}

struct TPytanie {
    TPytanie(QStringView wzorzec, TFunkcjaOdpowiedzi odpowiedz, std::vector<TKolumnaBazy> kolumny = {{{}, ftInteger}})
        : Wzorzec(PodzielSQL(wzorzec)), Odpowiedz(odpowiedz), Kolumny(std::move(kolumny)) {}

    std::vector<TLeksem> Wzorzec;
    TFunkcjaOdpowiedzi Odpowiedz;
    std::vector<TKolumnaBazy> Kolumny;
};

std::vector<TPytanie> UlozPytania() {
    const std::vector<TKolumnaBazy> opisKolumny{{u"COLUMN_NAME"_s, ftWideString, 128},
        {u"DATA_TYPE"_s, ftWideString, 128}, {u"COLLATION_NAME"_s, ftWideString, 128}};
    const std::vector<TKolumnaBazy> opisIndeksu{{u"index_name"_s, ftWideString, 128},
        {u"index_description"_s, ftString, 210}, {u"index_keys"_s, ftWideString, 2126}};
    return {
        {u"select 1 from information_schema.tables where table_schema=schema_name() and table_type='BASE TABLE'"
         " and Upper(table_name)=:nazwa",
            JestTabela},
        {u"select 1 from information_schema.views where table_schema=schema_name() and Upper(table_name)=:nazwa",
            NieMaTakich},
        {u"select 1 from information_schema.routines where routine_schema=schema_name() and routine_type='PROCEDURE'"
         " and Upper(routine_name)=:nazwa",
            JestProcedura},
        {u"select 1 from information_schema.routines where routine_schema=schema_name() and routine_type='FUNCTION'"
         " and Upper(routine_name)=:nazwa",
            NieMaTakich},
        {u"select 1 from sysobjects tg inner join sys.tables t on tg.parent_obj = t.object_id"
         " inner join sys.schemas s on t.schema_id = s.schema_id"
         " where tg.xtype = 'TR' and s.name = schema_name() and Upper(tg.name)=:nazwa",
            JestWyzwalacz},
        {u"select t.name from sysobjects tg inner join sys.tables t on tg.parent_obj = t.object_id"
         " inner join sys.schemas s on t.schema_id = s.schema_id"
         " where tg.xtype = 'TR' and s.name = schema_name() and Upper(tg.name)=:nazwa",
            TabelaWyzwalacza, {{u"name"_s, ftWideString, 128}}},
        {u"select 1 from sys.sequences where name=:nazwa", JestSekwencja},
        {u"select COLUMN_NAME,DATA_TYPE,COLLATION_NAME from information_schema.columns where table_name=:nazwa"
         " and data_type in ('text','image')",
            KolumnyStarychTypow, opisKolumny},
        {u"select COLUMN_NAME,DATA_TYPE,COLLATION_NAME from information_schema.columns where table_name=:nazwa"
         " and data_type in ('text','image') and table_schema=schema_name()",
            KolumnyStarychTypow, opisKolumny},
        {u"exec sp_helpindex :nazwa", Indeksy, opisIndeksu},
        {u"select is_read_committed_snapshot_on from sys.databases where Upper(name) = :nazwa", Wlaczone,
            {{u"is_read_committed_snapshot_on"_s, ftBoolean}}},
        {u"select is_memory_optimized_elevate_to_snapshot_on from sys.databases where Upper(name) = :nazwa", Wlaczone,
            {{u"is_memory_optimized_elevate_to_snapshot_on"_s, ftBoolean}}},
        {u"select snapshot_isolation_state from sys.databases where Upper(name) = :nazwa", StanWlaczony,
            {{u"snapshot_isolation_state"_s, ftWord}}},
        {u"select count(*) from sys.sysprocesses where dbid > 0 and program_name <> ''"
         " and Upper(program_name) <> :pierwszy and Upper(program_name) <> :drugi and Upper(db_name(dbid))=:nazwa",
            Uzytkownikow},
        {u"select distinct convert(int,dovs.available_bytes/1048576.0) from sys.master_files mf"
         " cross apply sys.dm_os_volume_stats(mf.database_id, mf.file_id) dovs where db_name(dovs.database_id) = "
         ":nazwa",
            WolneMiejsceMB},
        {u"select sum(cast(size as bigint)) * 8 / 1024 from sys.database_files where type = 0", RozmiarMB,
            {{{}, ftLargeint}}},
    };
}

}  // namespace

std::unique_ptr<TKrokPartii> RozpoznajPytanieOSerwer(TBazaSQLite& baza, TTekstKroku tekst) {
    static const std::vector<TPytanie> pytania = UlozPytania();
    for (const TPytanie& pytanie : pytania) {
        const auto luki = DopasujWzorzecSQL(pytanie.Wzorzec, tekst.Leksemy);
        if (!luki) continue;
        const TLeksem nazwa = luki->value(u"nazwa"_s);
        const int nr = nazwa.Rodzaj == lkParametr ? NrParametru(tekst.NazwyParametrow, nazwa) : -1;
        return UtworzKrok(pytanie.Kolumny, [&baza, &pytanie, nazwa, nr](std::span<const TParametrBazy> parametry) {
            return pytanie.Odpowiedz(baza, nr < 0 ? nazwa.Tresc() : parametry[nr].Wartosc.JakoTekst());
        });
    }
    return nullptr;
}
