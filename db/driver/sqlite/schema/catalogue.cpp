#include "db/driver/sqlite/schema/catalogue.h"
#include "base/crypto/hashes.h"
#include "db/driver/error_numbers.h"
#include "db/driver/server_types.h"

namespace {

constexpr int ZnakBazy = 0x51564442;  // "QVDB", in the header of the file

QString Klucz(const QString& nazwa) { return nazwa.toCaseFolded(); }

std::optional<TDefinicjaTabeli> Definicja(const TVariant& json) {
    if (json.Pusty()) return {};
    return TDefinicjaTabeli::ZJson(json.JakoTekst());
}

int SumaKontrolna(const TDefinicjaTabeli& tabela) { return int(CRC32(tabela.JakoJson().toUtf8()) >> 1); }

QString TekstSumyBlokad(const TDefinicjaTabeli& tabela) {
    return u"PRAGMA blokady.user_version=%1;"_s.arg(SumaKontrolna(tabela));
}

// SQLite takes any word for a type, and keeps dates as the other program writes them: as texts or as numbers.
TTypPolaBazy TypObcejKolumny(const QString& deklaracja) {
    const QString slowo = deklaracja.section(u'(', 0, 0).trimmed().toLower();
    const auto zawiera = [&](std::initializer_list<QStringView> czesci) {
        return std::ranges::any_of(czesci, [&](QStringView czesc) { return slowo.contains(czesc); });
    };
    if (slowo == u"integer") return ftLargeint;
    if (slowo == u"timestamp") return ftDateTime;
    if (slowo == u"boolean") return ftBoolean;
    for (const TTypSerwera& znany : TypySerwera())
        if (znany.Zapis == slowo)
            return znany.Typ == ftString ? ftWideString : znany.Typ == ftMemo ? ftWideMemo : znany.Typ;
    if (zawiera({u"int"})) return ftLargeint;
    if (slowo.isEmpty() || zawiera({u"char", u"clob", u"text"})) return ftWideMemo;
    return slowo == u"blob" ? ftBlob : ftFloat;
}

QString WartoscObcejKolumny(const QString& nazwa, const TKolumnaTabeli& kolumna) {
    if (JestTypemDaty(kolumna.Typ))
        return u"CASE typeof(%1) WHEN 'text' THEN qv_convert(%1,%2,%3) ELSE %1 END"_s.arg(
            nazwa, QString::number(ftWideString), QString::number(kolumna.Typ));
    return nazwa;
}

}  // namespace

void TKatalogSQLite::Przygotuj() {
    const bool pusty = FUchwyt.Wartosc(u"SELECT 1 FROM main.sqlite_schema LIMIT 1"_s).Pusty();
    if (pusty)
        FUchwyt.Wykonaj(
            u"PRAGMA main.journal_mode=WAL; BEGIN IMMEDIATE; PRAGMA main.application_id=%1;"
            "CREATE TABLE IF NOT EXISTS qv$tabele(klucz TEXT PRIMARY KEY, wyzwalacz TEXT, definicja TEXT);"
            "CREATE TABLE IF NOT EXISTS qv$sekwencje(klucz TEXT PRIMARY KEY, nastepna INT, krok INT, znak INT) STRICT;"
            "COMMIT"_s.arg(ZnakBazy));
    if (FUchwyt.Wartosc(u"PRAGMA main.application_id"_s).JakoInt64() != ZnakBazy)
        throw EBladSterownika(BladObcyPlik, u"plik nie jest bazą danych tego programu"_s);
}

void TKatalogSQLite::ZajmijDoZapisu() { FUchwyt.Wykonaj(u"DELETE FROM qv$tabele WHERE 0"_s); }

std::optional<TDefinicjaTabeli> TKatalogSQLite::Tabela(const QString& nazwa) {
    return Definicja(FUchwyt.Wartosc(u"SELECT definicja FROM qv$tabele WHERE klucz=?"_s, {Klucz(nazwa)}));
}

TDefinicjaTabeli TKatalogSQLite::IstniejacaTabela(const QString& nazwa, int numerBledu) {
    auto tabela = Tabela(nazwa);
    if (!tabela) throw EBladSterownika(numerBledu, u"w bazie nie ma tabeli "_s + nazwa);
    return std::move(*tabela);
}

std::optional<TDefinicjaTabeli> TKatalogSQLite::TabelaWyzwalacza(const QString& wyzwalacz) {
    return Definicja(FUchwyt.Wartosc(u"SELECT definicja FROM qv$tabele WHERE wyzwalacz=?"_s, {Klucz(wyzwalacz)}));
}

std::optional<TOpisTabeli> TKatalogSQLite::ObcaTabela(const QString& nazwa) {
    const TVariant zapisana = FUchwyt.Wartosc(
        u"SELECT name FROM main.sqlite_schema WHERE type='table' AND name=? COLLATE Polish_CI_AS AND instr(name,'$')=0"
        " AND name NOT LIKE 'sqlite~_%' ESCAPE '~' AND sql NOT LIKE 'CREATE VIRTUAL %'"_s,
        {nazwa});
    if (zapisana.Pusty() || Tabela(nazwa)) return {};
    TOpisTabeli opis;
    QStringList wartosci;
    TPolecenieSQLite kolumny(FUchwyt, u"SELECT name,type FROM pragma_table_info(?,'main')"_s, {zapisana.JakoTekst()});
    while (kolumny.Krok()) {
        TKolumnaTabeli& kolumna = opis.Kolumny.emplace_back();
        kolumna.Nazwa = kolumny.Pole(0).JakoTekst();
        kolumna.Typ = TypObcejKolumny(kolumny.Pole(1).JakoTekst());
        const QString cytowana = CytujNazwe(kolumna.Nazwa);
        wartosci.append(WartoscObcejKolumny(cytowana, kolumna) + u" AS "_s + cytowana);
    }
    opis.NazwaSQLite = u"(SELECT %1 FROM main.%2)"_s.arg(wartosci.join(u','), CytujNazwe(zapisana.JakoTekst()));
    return opis;
}

void TKatalogSQLite::Zapisz(const TDefinicjaTabeli& tabela) {
    FUchwyt.Wartosc(u"REPLACE INTO qv$tabele VALUES (?,nullif(?,''),?)"_s,
        {Klucz(tabela.Nazwa), Klucz(tabela.Wyzwalacz), tabela.JakoJson()});
    if (tabela.Plik() == pbBlokad) FUchwyt.Wykonaj(TekstSumyBlokad(tabela));
}

void TKatalogSQLite::Usun(const TDefinicjaTabeli& tabela) {
    FUchwyt.Wartosc(u"DELETE FROM qv$tabele WHERE klucz=?"_s, {Klucz(tabela.Nazwa)});
    if (tabela.Plik() == pbBlokad) FUchwyt.Wykonaj(u"PRAGMA blokady.user_version=0"_s);
}

bool TKatalogSQLite::TabelaBlokadAktualna() {
    const auto tabela = Tabela(NazwaTabeliBlokad.toString());
    return !tabela || FUchwyt.Wartosc(u"PRAGMA blokady.user_version"_s).JakoInt64() == SumaKontrolna(*tabela);
}

void TKatalogSQLite::ZajmijPlikBlokad() { FUchwyt.Wykonaj(u"PRAGMA blokady.application_id=%1"_s.arg(ZnakBazy)); }

void TKatalogSQLite::OdtworzTabeleBlokad() {
    ZajmijPlikBlokad();  // somebody else may be making it anew too
    if (TabelaBlokadAktualna()) return;
    const TDefinicjaTabeli tabela = IstniejacaTabela(NazwaTabeliBlokad.toString(), BladBrakTabeli);
    FUchwyt.Wykonaj(tabela.TekstUsuniecia() + tabela.TekstTabeli() + tabela.TekstDodatkow() + TekstSumyBlokad(tabela));
}

TVariant TKatalogSQLite::OstatniaTozsamosc(const TDefinicjaTabeli& tabela) {
    return FUchwyt.Wartosc(u"SELECT nullif(seq,0) FROM %1.sqlite_sequence WHERE name=?"_s.arg(
                               QLatin1StringView(SchematyPlikow[tabela.Plik()])),
        {tabela.Nazwa});
}

bool TKatalogSQLite::JestSekwencja(const QString& nazwa) {
    return !FUchwyt.Wartosc(u"SELECT 1 FROM qv$sekwencje WHERE klucz=?"_s, {Klucz(nazwa)}).Pusty();
}

void TKatalogSQLite::DodajSekwencje(const QString& nazwa, qint64 poczatek, qint64 krok) {
    SprawdzNowaNazwe(nazwa);
    FUchwyt.Wartosc(u"INSERT INTO qv$sekwencje VALUES (?,?,?,random())"_s, {Klucz(nazwa), poczatek, krok});
}

void TKatalogSQLite::UsunSekwencje(const QString& nazwa) {
    if (FUchwyt.Wartosc(u"DELETE FROM qv$sekwencje WHERE klucz=? RETURNING 1"_s, {Klucz(nazwa)}).Pusty())
        throw EBladSterownika(BladBrakUsuwanego, u"w bazie nie ma sekwencji "_s + nazwa);
}

void TKatalogSQLite::SprawdzNowaNazwe(const QString& nazwa) {
    if (Tabela(nazwa) || TabelaWyzwalacza(nazwa) || JestSekwencja(nazwa) || ObcaTabela(nazwa))
        throw EBladSterownika(BladObiektIstnieje, u"w bazie jest już obiekt o nazwie "_s + nazwa);
}

TKatalogPrzekladu::TKatalogPrzekladu(TUchwytSQLite& uchwyt, bool zNumeremWiersza)
    : FUchwyt(uchwyt), FZNumeremWiersza(zNumeremWiersza) {}

void TKatalogPrzekladu::Otworz() {
    if (!FOtwartyOdczyt) FOtwartyOdczyt.emplace(FUchwyt, u"SELECT 1 FROM main.sqlite_schema"_s).Krok();
}

std::optional<TOpisTabeli> TKatalogPrzekladu::OpiszTabele(const QString& nazwa) {
    Otworz();
    auto tabela = TKatalogSQLite(FUchwyt).Tabela(nazwa);
    if (!tabela) return TKatalogSQLite(FUchwyt).ObcaTabela(nazwa);
    TOpisTabeli opis = tabela->Opis();
    if (FZNumeremWiersza) opis.Kolumny.push_back({{NumerWiersza.toString(), ftLargeint}});
    FOpisane.insert_or_assign(opis.NazwaSQLite, std::move(*tabela));
    return opis;
}

const TDefinicjaTabeli& TKatalogPrzekladu::Zapisywana(const QString& nazwaSQLite) const {
    const auto tabela = FOpisane.find(nazwaSQLite);
    if (tabela == FOpisane.end())
        throw EBladSterownika(BladTylkoDoOdczytu, u"tabelę innego programu można tylko czytać"_s);
    return tabela->second;
}
