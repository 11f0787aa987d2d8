/*
 * Carries out changes to one table, held as the definition FTabela. Methods check the request
 * against it, edit it, make SQL from the edited definition and hand that to Zastosuj, which runs
 * it and saves the definition in the same write. What SQLite cannot alter in place goes through
 * Przepisz, which also needs the definition from before the change. A failure may leave FTabela
 * already edited, so undoing relies on the surrounding transaction and the object should not be
 * used further.
 */
#include "db/driver/sqlite/schema/table_changes.h"
#include "db/driver/error_numbers.h"
#include "db/driver/server_texts.h"

namespace {

// SprawdzonaNowaNazwa refuses $ in new names, so a copy cannot meet a table created through this
// driver.
constexpr QStringView PrzyrostekKopii = u"$$kopia";

// The two tables of a copying. Identities are plain numbers here, so that rows keep theirs.
class TKatalogKopii : public TKatalogTabel {
public:
    TKatalogKopii(const TDefinicjaTabeli& dawna, const TDefinicjaTabeli& nowa) : FDawna(dawna), FNowa(nowa) {}

    // Knows just the two names that TekstKopiowania writes, and takes whatever is not "nowa" for
    // the old table. The new one gets its suffixed name, because the old table still holds the
    // plain one during the copying.
    std::optional<TOpisTabeli> OpiszTabele(const QString& nazwa) override {
        TOpisTabeli opis = (nazwa == u"nowa" ? FNowa : FDawna).Opis();
        if (nazwa == u"nowa") opis.NazwaSQLite = FNowa.NazwaSQLite(PrzyrostekKopii.toString());
        for (TKolumnaTabeli& kolumna : opis.Kolumny)
            if (kolumna.Typ == ftAutoInc) kolumna.Typ = ftInteger;
        return opis;
    }

private:
    const TDefinicjaTabeli& FDawna;
    const TDefinicjaTabeli& FNowa;
};

// Through the translator, which converts the values of a column that has another type now.
QString TekstKopiowania(const TDefinicjaTabeli& dawna, const TDefinicjaTabeli& nowa) {
    // Only columns present on both sides are copied. With b added to T(id, Kod) the text names id
    // and Kod, and b is filled by its default in the new table; a dropped column is simply not
    // mentioned.
    QStringList wspolne;
    for (const TDefinicjaKolumny& kolumna : nowa.Kolumny)
        if (ZnajdzWgNazwy(dawna.Kolumny, kolumna.Nazwa)) wspolne.append(NazwaSQL(kolumna.Nazwa));
    const QString sql = u"insert into nowa (%1) select %1 from dawna"_s.arg(wspolne.join(u','));
    TKatalogKopii katalog(dawna, nowa);
    return Przetlumacz(PodzielSQL(sql), {}, {}, katalog).Sql + u';';
}

// Callers look for "index '" in the message to learn its name.
void SprawdzNiezaleznosc(const TDefinicjaIndeksu& indeks, const QString& kolumna) {
    if (ZnajdzWgNazwy(indeks.Pola, kolumna))
        throw EBladSterownika(BladKolumnaWUzyciu, u"od kolumny %1 zależy index '%2'"_s.arg(kolumna, indeks.Nazwa));
}

}  // namespace

void TZmianaTabeli::Utworz() {
    FBaza.Katalog.SprawdzNowaNazwe(FTabela.Nazwa);
    // Both lists are emptied and filled again piece by piece, so that each piece is checked
    // against those before it. That is how a repeated column or a second primary key within one
    // CREATE TABLE is found.
    std::vector<TDefinicjaIndeksu> indeksy = std::exchange(FTabela.Indeksy, {});
    for (TDefinicjaKolumny& kolumna : std::exchange(FTabela.Kolumny, {}))
        DopiszKolumne(std::move(kolumna));
    // Key columns become NOT NULL even if not declared so. It has to happen before the text of the
    // table is made, and SprawdzIndeks would refuse a nullable key column later.
    for (const TDefinicjaIndeksu& indeks : indeksy)
        for (const TPoleIndeksuTabeli& pole : indeks.Pola)
            if (indeks.Rodzaj == riKluczGlowny) Kolumna(pole.Nazwa, BladBrakKolumnyIndeksu).Wymagana = true;

    // The file of the locks may have outlived an earlier database of this name.
    if (FTabela.Plik() == pbBlokad) Zastosuj(FTabela.TekstUsuniecia());
    Zastosuj(FTabela.TekstTabeli());
    for (TDefinicjaIndeksu& indeks : indeksy)
        DodajIndeks(std::move(indeks));
}

void TZmianaTabeli::Usun() {
    Zastosuj(FTabela.TekstUsuniecia());
    // Must come after Zastosuj, which saves the definition and would put the removed table back.
    FBaza.Katalog.Usun(FTabela);
}

// The rows that stand get the default only when they must have a value.
void TZmianaTabeli::DodajKolumne(TDefinicjaKolumny kolumna) {
    // A required column keeps its default and the table is rewritten, which fills the old rows. An
    // optional one is added without its default, so old rows get NULL. With "d int default 7" they
    // stay NULL, and only later inserts get 7.
    const QString domyslna = kolumna.Wymagana ? QString() : std::exchange(kolumna.Domyslna, {});
    const TDefinicjaTabeli dawna = FTabela;
    DopiszKolumne(std::move(kolumna));
    TDefinicjaKolumny& nowa = FTabela.Kolumny.back();
    if (nowa.Wymagana) return Przepisz(dawna);

    Zastosuj(u"ALTER TABLE %1 ADD %2"_s.arg(FTabela.NazwaSQLite(), FTabela.TekstKolumny(nowa)));
    nowa.Domyslna = domyslna;
    // The default was left out of the ALTER TABLE above, so the table is rewritten to hold it. Old
    // and new columns are the same here, so the NULLs are copied as they are.
    if (!domyslna.isEmpty()) Przepisz(FTabela);
}

void TZmianaTabeli::ZmienKolumne(TDefinicjaKolumny kolumna) {
    const TDefinicjaTabeli dawna = FTabela;
    TDefinicjaKolumny& zmieniana = Kolumna(kolumna.Nazwa, BladBrakZmienianejKolumny);
    // An identity column accepts only INT NOT NULL, which is what it already is, so nothing needs
    // to be done.
    if (zmieniana.Typ == ftAutoInc) {
        if (kolumna.Typ != ftInteger || !kolumna.Wymagana) TCzytnikLeksemow::Odmow(u"zmiana kolumny IDENTITY"_s);
        return;
    }
    // The default was translated for the old type and cannot be carried over to another.
    if (kolumna.Typ != zmieniana.Typ && !zmieniana.Domyslna.isEmpty())
        throw EBladSterownika(BladKolumnaWUzyciu, u"kolumna %1 ma wartość domyślną"_s.arg(kolumna.Nazwa));
    for (const TDefinicjaIndeksu& indeks : FTabela.Indeksy) {
        // A new type affects any index on the column, while allowing NULL matters only to the
        // primary key. A new size alone passes here, and values that are too long fail during the
        // copying.
        const bool szkodzi = kolumna.Typ != zmieniana.Typ || (indeks.Rodzaj == riKluczGlowny && !kolumna.Wymagana);
        if (szkodzi) SprawdzNiezaleznosc(indeks, kolumna.Nazwa);
    }
    // The statement may spell the name in another case and carries no default, so both are taken
    // from the column as it stands.
    kolumna.Nazwa = zmieniana.Nazwa;
    kolumna.Domyslna = zmieniana.Domyslna;
    zmieniana = std::move(kolumna);
    Przepisz(dawna);
}

// Its default goes with it. So does the trigger that counts in it, which could only fail from now on.
void TZmianaTabeli::UsunKolumne(const QString& nazwa) {
    const TDefinicjaTabeli dawna = FTabela;
    const TDefinicjaKolumny& kolumna = Kolumna(nazwa, BladBrakZmienianejKolumny);
    for (const TDefinicjaIndeksu& indeks : FTabela.Indeksy)
        SprawdzNiezaleznosc(indeks, nazwa);
    if (FTabela.Kolumny.size() == 1)
        throw EBladSterownika(BladJedynaKolumna, u"%1 to jedyna kolumna tabeli %2"_s.arg(nazwa, FTabela.Nazwa));
    // Done while the column is still in the definition, because dropping the trigger saves the
    // definition too.
    if (TaSamaNazwa(nazwa, FTabela.KolumnaWersji)) UsunWyzwalacz();
    // The position comes from the address of the element; the reference kolumna is of no use after
    // this line.
    FTabela.Kolumny.erase(FTabela.Kolumny.begin() + (&kolumna - FTabela.Kolumny.data()));
    Przepisz(dawna);
}

void TZmianaTabeli::DodajIndeks(TDefinicjaIndeksu indeks) {
    SprawdzIndeks(indeks);
    // Added before the SQL runs, since Zastosuj saves the definition together with it.
    FTabela.Indeksy.push_back(indeks);
    try {
        Zastosuj(FTabela.TekstIndeksu(indeks));
    } catch (EBladSterownika& blad) {
        // The number of a repeated key also means "is there already" to those who create things.
        if (blad.Numer == BladPowtorzonyKlucz) blad.Numer = BladNieunikalneWiersze;
        throw;
    }
}

void TZmianaTabeli::UsunIndeks(const QString& nazwa) {
    const TDefinicjaIndeksu* indeks = ZnajdzWgNazwy(FTabela.Indeksy, nazwa);
    if (!indeks) throw EBladSterownika(BladBrakUsuwanego, u"tabela %1 nie ma indeksu %2"_s.arg(FTabela.Nazwa, nazwa));
    // Relies on the order of the enum: constraints and primary keys stand at riOgraniczenie or
    // above, plain indexes below. UsunOgraniczenie makes the opposite test, so an index can be
    // dropped by one of the two statements only.
    if (indeks->Rodzaj >= riOgraniczenie)
        throw EBladSterownika(BladIndeksOgraniczenia, u"indeks %1 usuwa się przez DROP CONSTRAINT"_s.arg(nazwa));
    UsunIndeks(*indeks);
}

void TZmianaTabeli::UsunOgraniczenie(const QString& nazwa) {
    const TDefinicjaIndeksu* indeks = ZnajdzWgNazwy(FTabela.Indeksy, nazwa);
    if (!indeks || indeks->Rodzaj < riOgraniczenie)
        throw EBladSterownika(BladBrakOgraniczenia, u"tabela %1 nie ma ograniczenia %2"_s.arg(FTabela.Nazwa, nazwa));
    UsunIndeks(*indeks);
}

void TZmianaTabeli::OdbudujIndeksy() { Zastosuj(u"REINDEX "_s + FTabela.NazwaSQLite()); }

// The definition has room for one trigger: the same name replaces it, another is refused.
void TZmianaTabeli::UstawWyzwalacz(const QString& nazwa, const QString& kolumnaWersji, const QString& klucz) {
    if (!FTabela.Wyzwalacz.isEmpty() && !TaSamaNazwa(FTabela.Wyzwalacz, nazwa))
        TCzytnikLeksemow::Odmow(u"drugi wyzwalacz tabeli "_s + FTabela.Nazwa);
    // Called only for the error it throws when the column is missing.
    Kolumna(klucz, BladBrakKolumny);
    const TDefinicjaKolumny& wersja = Kolumna(kolumnaWersji, BladBrakKolumny);
    if (wersja.Typ != ftInteger && wersja.Typ != ftLargeint)
        TCzytnikLeksemow::Odmow(u"wersja rekordu w kolumnie typu "_s + wersja.TypSerwera);
    FTabela.Wyzwalacz = nazwa;
    FTabela.KolumnaWersji = wersja.Nazwa;
    Zastosuj(FTabela.TekstWyzwalacza());
}

void TZmianaTabeli::UsunWyzwalacz() {
    FTabela.Wyzwalacz = FTabela.KolumnaWersji = QString();
    Zastosuj(FTabela.TekstWyzwalacza());
}

// The reference points into FTabela.Kolumny and goes stale once a column is added or removed.
TDefinicjaKolumny& TZmianaTabeli::Kolumna(const QString& nazwa, int numerBledu) {
    TDefinicjaKolumny* kolumna = ZnajdzWgNazwy(FTabela.Kolumny, nazwa);
    if (!kolumna) throw EBladSterownika(numerBledu, u"tabela %1 nie ma kolumny %2"_s.arg(FTabela.Nazwa, nazwa));
    return *kolumna;
}

void TZmianaTabeli::DopiszKolumne(TDefinicjaKolumny kolumna) {
    if (ZnajdzWgNazwy(FTabela.Kolumny, kolumna.Nazwa))
        throw EBladSterownika(BladKolumnaIstnieje, u"tabela %1 ma już kolumnę %2"_s.arg(FTabela.Nazwa, kolumna.Nazwa));
    if (kolumna.Typ == ftAutoInc && FTabela.MaTozsamosc())
        throw EBladSterownika(BladDrugaTozsamosc, u"tabela %1 ma już kolumnę IDENTITY"_s.arg(FTabela.Nazwa));
    FTabela.Kolumny.push_back(std::move(kolumna));
}

// Its fields get their names as the table writes them.
void TZmianaTabeli::SprawdzIndeks(TDefinicjaIndeksu& indeks) {
    const bool glowny = indeks.Rodzaj == riKluczGlowny;
    // A repeated name is reported as an existing object for a constraint (2714) and as an existing
    // index otherwise (1913).
    if (ZnajdzWgNazwy(FTabela.Indeksy, indeks.Nazwa))
        throw EBladSterownika(indeks.Rodzaj >= riOgraniczenie ? BladObiektIstnieje : BladIndeksIstnieje,
            u"tabela %1 ma już indeks %2"_s.arg(FTabela.Nazwa, indeks.Nazwa));
    if (glowny && std::ranges::count(FTabela.Indeksy, riKluczGlowny, &TDefinicjaIndeksu::Rodzaj) > 0)
        throw EBladSterownika(BladDrugiKluczGlowny, u"tabela %1 ma już klucz główny"_s.arg(FTabela.Nazwa));
    for (TPoleIndeksuTabeli& pole : indeks.Pola) {
        const TDefinicjaKolumny& kolumna = Kolumna(pole.Nazwa, BladBrakKolumnyIndeksu);
        if (kolumna.Typ == ftBlob || JestDlugimTekstem(kolumna.Typ))
            throw EBladSterownika(BladTypuKlucza, u"typ kolumny %1 nie nadaje się do indeksu"_s.arg(pole.Nazwa));
        if (glowny && !kolumna.Wymagana)
            throw EBladSterownika(BladNullWKluczu, u"kolumna %1 klucza głównego dopuszcza NULL"_s.arg(pole.Nazwa));
        pole.Nazwa = kolumna.Nazwa;
    }
}

void TZmianaTabeli::UsunIndeks(const TDefinicjaIndeksu& indeks) {
    // The text is made first, because indeks refers to the element that the next line erases.
    const QString sql = FTabela.TekstUsunieciaIndeksu(indeks);
    FTabela.Indeksy.erase(FTabela.Indeksy.begin() + (&indeks - FTabela.Indeksy.data()));
    Zastosuj(sql);
}

// SQLite alters next to nothing in place: the rows move into a new table. Identities of deleted rows stay used.
void TZmianaTabeli::Przepisz(const TDefinicjaTabeli& dawna) {
    const QString przyrostek = PrzyrostekKopii.toString();
    QString sql = FTabela.TekstTabeli(przyrostek);
    // Gives the copy the old counter before any rows arrive. With ids 1 and 2 left and 3 used, the
    // counter stays at 3 and the next row gets 4; from the rows alone it would be 3. SQLite moves
    // the entry to the final name on RENAME.
    if (dawna.MaTozsamosc() && FTabela.MaTozsamosc())
        sql += u"INSERT INTO %1.sqlite_sequence SELECT %2,seq FROM %1.sqlite_sequence WHERE name=%3;"_s.arg(
            QLatin1StringView(SchematyPlikow[FTabela.Plik()]), CytujTekst(FTabela.Nazwa + przyrostek),
            CytujTekst(FTabela.Nazwa));
    sql += TekstKopiowania(dawna, FTabela);
    // The old table must go before the rename, because it holds the name.
    sql += u"DROP TABLE %1; ALTER TABLE %2 RENAME TO %3;"_s.arg(
        FTabela.NazwaSQLite(), FTabela.NazwaSQLite(przyrostek), CytujNazwe(FTabela.Nazwa));
    try {
        // DROP TABLE took the indexes and the trigger with it, so they follow once the final name
        // is back. The trigger is therefore absent during the copying and does not reset the
        // versions.
        Zastosuj(sql + FTabela.TekstDodatkow());
    } catch (EBladSterownika& blad) {
        // The suffix is cut from the message, so that the user reads the name of the table and not
        // of its copy.
        blad.Message.remove(przyrostek);
        throw;
    }
}

// The SQL and the catalogue entry share one write, so they cannot drift apart. FTabela must
// already describe the state after the SQL.
void TZmianaTabeli::Zastosuj(const QString& sql) {
    FBaza.Transakcja.Zapisz(FTabela.Plik(), [&] {
        FBaza.Uchwyt.Wykonaj(sql);
        FBaza.Katalog.Zapisz(FTabela);
    });
}
