/*
 * Turns one tokenised DDL statement into a closure and later runs that closure against a database.
 * Reading only consumes tokens and captures names and definitions; whatever depends on the
 * catalogue is checked when the closure runs. CzytajZmianeStruktury tries the trigger pattern
 * first, then lets CzytajInstrukcje choose a reader by the leading words. Readers that change an
 * existing table return a smaller closure over TZmianaTabeli, which WTabeli wraps with the table
 * lookup. ZmienStrukture runs the result in one joint write, so a statement made of several steps
 * leaves nothing behind when a later step fails.
 */
#include "db/driver/sqlite/schema/ddl.h"
#include "db/driver/error_numbers.h"
#include "db/driver/sqlite/pattern.h"
#include "db/driver/sqlite/schema/declarations.h"
#include "db/driver/sqlite/schema/table_changes.h"

namespace {

using TZmianaIstniejacej = std::function<void(TZmianaTabeli&)>;

// The table is looked up when the change runs, not when it is read. numerBraku lets the same
// lookup fail with the number that suits the statement: the tests expect 4902 for ALTER TABLE and
// 3701 for DROP TABLE.
TZmianaStruktury WTabeli(QString nazwa, int numerBraku, TZmianaIstniejacej zmiana) {
    return [nazwa = std::move(nazwa), numerBraku, zmiana = std::move(zmiana)](TBazaSQLite& baza) {
        TZmianaTabeli tabela(baza, baza.Katalog.IstniejacaTabela(nazwa, numerBraku));
        zmiana(tabela);
    };
}

TDefinicjaTabeli CzytajElementy(TCzytnikLeksemow& czytnik, const QString& nazwa) {
    TDefinicjaTabeli tabela;
    // Set before the loop, because a constraint without a name builds one from the name of the
    // table.
    tabela.Nazwa = nazwa;
    do
        CzytajElementTabeli(czytnik, tabela);
    while (czytnik.Przyjmij(u","));
    return tabela;
}

TZmianaStruktury CzytajCreateTable(TCzytnikLeksemow& czytnik) {
    const QString nazwa = SprawdzonaNowaNazwa(czytnik.NazwaObiektu());
    czytnik.Oczekuj(u"(");
    TDefinicjaTabeli tabela = CzytajElementy(czytnik, nazwa);
    czytnik.Oczekuj(u")");
    return [tabela = std::move(tabela)](TBazaSQLite& baza) { TZmianaTabeli(baza, tabela).Utworz(); };
}

// Columns go in before indexes, so a constraint may use a column of the same ADD, as in "add b
// int, unique (b)". They are applied one at a time: in "add Nowa int, KOD int" the first is
// already added when the second fails, and the joint write in ZmienStrukture undoes it.
TZmianaIstniejacej CzytajAdd(TCzytnikLeksemow& czytnik, const QString& nazwa) {
    return [nowe = CzytajElementy(czytnik, nazwa)](TZmianaTabeli& tabela) {
        for (const TDefinicjaKolumny& kolumna : nowe.Kolumny)
            tabela.DodajKolumne(kolumna);
        for (const TDefinicjaIndeksu& indeks : nowe.Indeksy)
            tabela.DodajIndeks(indeks);
    };
}

TZmianaIstniejacej CzytajAlterColumn(TCzytnikLeksemow& czytnik) {
    TDefinicjaTabeli nowe;
    CzytajElementTabeli(czytnik, nowe);
    // The test for constraints must stay first: a lone constraint leaves Kolumny empty, and only
    // the short circuit keeps Kolumny[0] from being read then.
    if (!nowe.Indeksy.empty() || nowe.MaTozsamosc() || !nowe.Kolumny[0].Domyslna.isEmpty())
        TCzytnikLeksemow::Odmow(u"ALTER COLUMN z ograniczeniem, IDENTITY albo DEFAULT"_s);
    return [kolumna = nowe.Kolumny[0]](TZmianaTabeli& tabela) { tabela.ZmienKolumne(kolumna); };
}

TZmianaIstniejacej CzytajZmianeTabeli(TCzytnikLeksemow& czytnik, const QString& nazwa) {
    if (czytnik.Przyjmij(u"add")) return CzytajAdd(czytnik, nazwa);
    if (czytnik.Przyjmij(u"alter column")) return CzytajAlterColumn(czytnik);
    if (czytnik.Przyjmij(u"drop column"))
        return [kolumna = czytnik.Nazwa()](TZmianaTabeli& tabela) { tabela.UsunKolumne(kolumna); };
    if (czytnik.Przyjmij(u"drop constraint"))
        return [ograniczenie = czytnik.Nazwa()](TZmianaTabeli& tabela) { tabela.UsunOgraniczenie(ograniczenie); };
    // The last form allowed, so it is demanded instead of tried, and any other word is refused
    // here.
    czytnik.Oczekuj(u"rebuild");
    return &TZmianaTabeli::OdbudujIndeksy;
}

TZmianaStruktury CzytajAlterTable(TCzytnikLeksemow& czytnik) {
    // Read into a variable first: the arguments of WTabeli may be evaluated in any order, and the
    // name has to leave the tokens before the change that follows it.
    const QString nazwa = czytnik.NazwaObiektu();
    return WTabeli(nazwa, BladBrakZmienianejTabeli, CzytajZmianeTabeli(czytnik, nazwa));
}

TZmianaStruktury CzytajDropTable(TCzytnikLeksemow& czytnik) {
    return WTabeli(czytnik.NazwaObiektu(), BladBrakUsuwanego, &TZmianaTabeli::Usun);
}

// CREATE has been consumed by CzytajInstrukcje. UNIQUE and the layout word are both optional, but
// must come in this order before INDEX.
TZmianaStruktury CzytajCreateIndex(TCzytnikLeksemow& czytnik) {
    TDefinicjaIndeksu indeks;
    if (czytnik.Przyjmij(u"unique")) indeks.Rodzaj = riUnikalny;
    PominUlozenieIndeksu(czytnik);
    czytnik.Oczekuj(u"index");
    indeks.Nazwa = SprawdzonaNowaNazwa(czytnik.Nazwa());
    czytnik.Oczekuj(u"on");
    const QString nazwa = czytnik.NazwaObiektu();
    indeks.Pola = CzytajPolaIndeksu(czytnik);
    return WTabeli(nazwa, BladBrakTabeliIndeksu, [indeks](TZmianaTabeli& tabela) { tabela.DodajIndeks(indeks); });
}

TZmianaStruktury CzytajAlterIndex(TCzytnikLeksemow& czytnik) {
    czytnik.Oczekuj(u"all on");
    const QString nazwa = czytnik.NazwaObiektu();
    czytnik.Oczekuj(u"rebuild");
    return WTabeli(nazwa, BladBrakTabeliIndeksu, &TZmianaTabeli::OdbudujIndeksy);
}

// "N ON T" or "T.N"
TZmianaStruktury CzytajDropIndex(TCzytnikLeksemow& czytnik) {
    const QString pierwsza = czytnik.NazwaObiektu();
    // "T.iKod" gives table "T" and index "iKod". A plain "iKod" is its own last section, and the
    // table is then read after ON. SprawdzonaNowaNazwa refuses dots in new names, which is why a
    // dot can be taken for the separator.
    const bool zKropka = pierwsza.contains(u'.');
    if (!zKropka) czytnik.Oczekuj(u"on");
    const QString nazwa = zKropka ? pierwsza.section(u'.', 0, -2) : czytnik.NazwaObiektu();
    return WTabeli(nazwa, BladBrakUsuwanego,
        [indeks = pierwsza.section(u'.', -1)](TZmianaTabeli& tabela) { tabela.UsunIndeks(indeks); });
}

// Compares the whole statement with one pattern, tokenised once, and returns nothing when it does
// not fit, so that the ordinary readers get their turn. The verb is a gap because CREATE and ALTER
// share the pattern; other verbs are turned away afterwards. Needs at least one token, since the
// first is read in either case.
std::optional<TZmianaStruktury> RozpoznajWyzwalaczWersji(std::span<const TLeksem> leksemy) {
    static const std::vector<TLeksem> wzorzec =
        PodzielSQL(u":czasownik trigger :nazwa on :tabela after insert,update as begin"
                   " if not exists(select 1 from deleted)"
                   " update :tabela set :wersja=0 where :klucz in (select :klucz from inserted)"
                   " else update u set u.:wersja=coalesce(d.:wersja + 1, 0) from :tabela u"
                   " inner join deleted d on u.:klucz=d.:klucz end");
    const auto luki = DopasujWzorzecSQL(wzorzec, leksemy);
    const bool nowy = leksemy.front().Jest(u"create");
    if (!luki || !(nowy || leksemy.front().Jest(u"alter"))) return {};

    const auto luka = [&](const QString& nazwa) { return luki->value(nazwa).Tresc(); };
    return [nowy, nazwa = SprawdzonaNowaNazwa(luka(u"nazwa"_s)), nazwaTabeli = luka(u"tabela"_s),
               wersja = luka(u"wersja"_s), klucz = luka(u"klucz"_s)](TBazaSQLite& baza) {
        const TDefinicjaTabeli tabela = baza.Katalog.IstniejacaTabela(nazwaTabeli, BladBrakTabeli);
        // CREATE needs an unused name, while ALTER needs this very trigger on this very table.
        if (nowy)
            baza.Katalog.SprawdzNowaNazwe(nazwa);
        else if (!TaSamaNazwa(tabela.Wyzwalacz, nazwa))
            throw EBladSterownika(BladBrakTabeli, u"tabela %1 nie ma wyzwalacza %2"_s.arg(tabela.Nazwa, nazwa));
        TZmianaTabeli(baza, tabela).UstawWyzwalacz(nazwa, wersja, klucz);
    };
}

TZmianaStruktury CzytajDropTrigger(TCzytnikLeksemow& czytnik) {
    return [nazwa = czytnik.NazwaObiektu()](TBazaSQLite& baza) {
        // DROP TRIGGER names no table, so the catalogue has to find it by the trigger.
        const auto tabela = baza.Katalog.TabelaWyzwalacza(nazwa);
        if (!tabela) throw EBladSterownika(BladBrakUsuwanego, u"w bazie nie ma wyzwalacza "_s + nazwa);
        TZmianaTabeli(baza, *tabela).UsunWyzwalacz();
    };
}

TZmianaStruktury CzytajCreateSequence(TCzytnikLeksemow& czytnik) {
    const QString nazwa = SprawdzonaNowaNazwa(czytnik.NazwaObiektu());
    czytnik.Oczekuj(u"start with");
    const qint64 poczatek = czytnik.LiczbaZeZnakiem();
    const qint64 krok = czytnik.Przyjmij(u"increment by") ? czytnik.LiczbaZeZnakiem() : 1;
    // A step of 0 would give the same number again and again. Negative steps are read, and a
    // missing INCREMENT BY means 1.
    if (krok == 0) TCzytnikLeksemow::Odmow(u"INCREMENT BY 0"_s);
    return [=](TBazaSQLite& baza) { baza.Katalog.DodajSekwencje(nazwa, poczatek, krok); };
}

TZmianaStruktury CzytajDropSequence(TCzytnikLeksemow& czytnik) {
    return [nazwa = czytnik.NazwaObiektu()](TBazaSQLite& baza) { baza.Katalog.UsunSekwencje(nazwa); };
}

// Views, functions and procedures cannot be created in the file, so there is never one to drop.
TZmianaStruktury CzytajDropNieistniejacego(TCzytnikLeksemow& czytnik) {
    return [nazwa = czytnik.NazwaObiektu()](TBazaSQLite& baza) {
        // A built-in procedure does exist, so it is refused instead of being reported as missing.
        if (baza.ZnajdzProcedure(nazwa)) TCzytnikLeksemow::Odmow(u"usunięcie wbudowanej procedury "_s + nazwa);
        throw EBladSterownika(BladBrakUsuwanego, u"w bazie nie ma obiektu "_s + nazwa);
    };
}

TZmianaStruktury CzytajInstrukcje(TCzytnikLeksemow& czytnik) {
    // The first match wins, so the bare "create" must stay last, or it would swallow CREATE TABLE
    // and CREATE SEQUENCE. It stands for CREATE INDEX, whose optional words before INDEX rule out
    // a fixed phrase.
    static constexpr std::pair<QStringView, TZmianaStruktury (*)(TCzytnikLeksemow&)> instrukcje[] = {
        {u"create table", CzytajCreateTable}, {u"alter table", CzytajAlterTable}, {u"drop table", CzytajDropTable},
        {u"alter index", CzytajAlterIndex}, {u"drop index", CzytajDropIndex}, {u"drop trigger", CzytajDropTrigger},
        {u"create sequence", CzytajCreateSequence}, {u"drop sequence", CzytajDropSequence},
        {u"drop view", CzytajDropNieistniejacego}, {u"drop function", CzytajDropNieistniejacego},
        {u"drop procedure", CzytajDropNieistniejacego}, {u"create", CzytajCreateIndex}};
    for (const auto& [poczatek, czytaj] : instrukcje)
        if (czytnik.Przyjmij(poczatek)) return czytaj(czytnik);
    if (!czytnik.Przyjmij(u"alter")) czytnik.Przyjmij(u"drop");  // the next word tells more
    czytnik.Odmow();
}

}  // namespace

TZmianaStruktury CzytajZmianeStruktury(std::span<const TLeksem> leksemy) {
    // Must come before CzytajInstrukcje, where CREATE TRIGGER would fall to the index reader and
    // be refused.
    if (auto wyzwalacz = RozpoznajWyzwalaczWersji(leksemy)) return std::move(*wyzwalacz);
    TCzytnikLeksemow czytnik(leksemy);
    TZmianaStruktury zmiana = CzytajInstrukcje(czytnik);
    // Refuses leftovers, such as the WHERE of a filtered index, which would otherwise be dropped
    // silently.
    czytnik.OczekujKonca();
    return zmiana;
}

void ZmienStrukture(TBazaSQLite& baza, const TZmianaStruktury& zmiana) {
    if (baza.Plik.isEmpty()) throw EBladSterownika(BladTylkoDoOdczytu, u"baza master nie przechowuje danych"_s);
    baza.Transakcja.ZapiszRazem(pbGlowny, [&] {
        // Precedes the change, because the closures decide by what they find in the catalogue and
        // then write on the strength of it.
        baza.Katalog.ZajmijDoZapisu();
        zmiana(baza);
    });
}
