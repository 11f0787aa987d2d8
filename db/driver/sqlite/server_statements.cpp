#include "db/driver/sqlite/server_statements.h"
#include "db/driver/error_numbers.h"
#include "db/driver/sqlite/pattern.h"
#include "db/driver/sqlite/server_questions.h"
#include <QScopeGuard>

namespace {

using TKrok = std::unique_ptr<TKrokPartii>;

TKrok CzytajSet(TBazaSQLite& baza, TCzytnikLeksemow& czytnik, const QStringList& nazwyParametrow) {
    if (czytnik.Przyjmij(u"lock_timeout")) {
        const int ms = czytnik.LiczbaZeZnakiem();
        return UtworzKrok([&baza, ms](auto) { baza.Transakcja.UstawLimitCzekania(ms); });
    }
    if (czytnik.Biezacy().Rodzaj != lkParametr) czytnik.Odmow();
    const int nr = NrParametru(nazwyParametrow, czytnik.Wez());
    czytnik.Oczekuj(u"= scope_identity ( )");
    return UtworzKrok([&baza, nr](std::span<TParametrBazy> parametry) {
        TParametrBazy& wynik = parametry[nr];
        wynik.Wartosc = baza.NadanaTozsamosc ? *baza.NadanaTozsamosc : TVariant::Null();
        if (baza.NadanaTozsamosc && wynik.Typ != ftLargeint) wynik.Wartosc = wynik.Wartosc.JakoInteger();
    });
}

TKrok CzytajNextValue(TBazaSQLite& baza, TCzytnikLeksemow& czytnik) {
    return UtworzKrok({{{}, ftLargeint}}, [&baza, nazwa = czytnik.NazwaObiektu()](auto) {
        return TWierszeKroku(1, TArrayOfVariant(1, baza.Transakcja.Sekwencje.Nastepna(nazwa)));
    });
}

// The name is the file, since by that it is opened later. Where the server is told to put its own files means nothing.
TKrok CzytajCreateDatabase(TBazaSQLite& baza, TCzytnikLeksemow& czytnik) {
    const QString nazwa = czytnik.Nazwa();
    if (czytnik.Przyjmij(u"on"))
        while (!czytnik.Koniec() && !czytnik.Jest(u"collate")) {
            if (czytnik.Jest(u"for")) czytnik.Odmow();  // FOR ATTACH: the caller expects data
            czytnik.Wez();
        }
    if (czytnik.Przyjmij(u"collate")) czytnik.Oczekuj(u"Polish_CI_AS");
    return UtworzKrok([&baza, nazwa](auto) {
        if (!baza.Plik.isEmpty()) TCzytnikLeksemow::Odmow(u"CREATE DATABASE poza bazą master"_s);
        UtworzBazeSQLite(nazwa);
    });
}

// The file always works as these settings ask.
TKrok CzytajAlterDatabase(TCzytnikLeksemow& czytnik) {
    czytnik.Nazwa();
    czytnik.Oczekuj(u"set");
    for (const QStringView ustawienie : {u"read_committed_snapshot on", u"allow_snapshot_isolation on",
             u"memory_optimized_elevate_to_snapshot = on", u"recovery simple"}) {
        if (!czytnik.Przyjmij(ustawienie)) continue;
        czytnik.Przyjmij(u"with no_wait");
        return UtworzKrok([](auto) {});
    }
    czytnik.Odmow();
}

// Procedures are called through the session, not by a text.
[[noreturn]] void OdmowExec(const TBazaSQLite& baza, TCzytnikLeksemow& czytnik) {
    const QString nazwa = czytnik.NazwaObiektu();
    baza.Procedura(nazwa);
    TCzytnikLeksemow::Odmow(u"EXEC "_s + nazwa);
}

TKrok CzytajInstrukcje(TBazaSQLite& baza, TCzytnikLeksemow& czytnik, const QStringList& nazwyParametrow) {
    if (czytnik.Przyjmij(u"set")) return CzytajSet(baza, czytnik, nazwyParametrow);
    if (czytnik.Przyjmij(u"select next value for")) return CzytajNextValue(baza, czytnik);
    if (czytnik.Przyjmij(u"create database")) return CzytajCreateDatabase(baza, czytnik);
    if (czytnik.Przyjmij(u"alter database")) return CzytajAlterDatabase(czytnik);
    if (czytnik.Przyjmij(u"exec") || czytnik.Przyjmij(u"execute")) OdmowExec(baza, czytnik);
    return nullptr;
}

// It comes before DROP COLUMN, which takes the default along here.
bool JestUsunieciemDomyslnej(std::span<const TLeksem> leksemy) {
    static const std::vector<TLeksem> wzorzec = PodzielSQL(
        u"declare @cmd nvarchar(255)"
        " select @cmd = 'alter table [' + t.name + '] drop constraint [' + d.name + ']' from sys.all_columns c"
        " inner join sys.tables t on c.object_id = t.object_id and t.name = :tabela and c.name = :kolumna"
        " inner join sys.default_constraints d on c.default_object_id = d.object_id"
        " if @cmd is not null exec sp_executesql @cmd");
    return DopasujWzorzecSQL(wzorzec, leksemy).has_value();
}

// Asks the same table, under the same condition, for the numbers of its rows, and locks these.
class TBlokowanieWierszy {
public:
    TBlokowanieWierszy(TBazaSQLite& baza, TTekstKroku tekst, const QString& tabela)
        : FBaza(baza), FTabela(tabela.toCaseFolded()), FLeksemy(tekst.Leksemy.begin(), tekst.Leksemy.end()) {
        FLeksemy[1] = {lkSlowo, TKatalogPrzekladu::NumerWiersza};
        FZapytanie = UtworzKrokPrzekladany(baza, {FLeksemy, tekst.NazwyParametrow}, true);
    }

    TWierszeKroku Zablokuj(std::span<const TParametrBazy> parametry) {
        const std::vector<qint64> numery = NumeryWierszy(parametry);
        for (const qint64 numer : numery)
            FBaza.Transakcja.ZablokujWiersz(FTabela, numer);
        return {numery.size(), TArrayOfVariant(1, 0)};
    }

private:
    std::vector<qint64> NumeryWierszy(std::span<const TParametrBazy> parametry) {
        const auto zamkniecie = qScopeGuard([this] { FZapytanie->Zamknij(); });
        FZapytanie->Otworz(parametry);
        std::vector<qint64> numery;
        for (TVariant numer; FZapytanie->CzytajWiersz({&numer, 1});)
            numery.push_back(numer.JakoInt64());
        return numery;
    }

    TBazaSQLite& FBaza;
    const QString FTabela;
    std::vector<TLeksem> FLeksemy;
    TKrok FZapytanie;
};

TKrok RozpoznajBlokadeWierszy(TBazaSQLite& baza, TTekstKroku tekst) {
    TCzytnikLeksemow czytnik(tekst.Leksemy);
    if (!czytnik.Przyjmij(u"select") || czytnik.Koniec() || czytnik.Wez().Zapis != u"0") return nullptr;
    if (!czytnik.Przyjmij(u"from") || !czytnik.JestNazwa()) return nullptr;
    const QString tabela = czytnik.NazwaObiektu();
    if (!czytnik.Przyjmij(u"with ( rowlock , updlock , holdlock ) where")) return nullptr;
    const auto blokowanie = std::make_shared<TBlokowanieWierszy>(baza, tekst, tabela);
    return UtworzKrok({{{}, ftInteger}}, [blokowanie](auto parametry) { return blokowanie->Zablokuj(parametry); });
}

}  // namespace

std::unique_ptr<TKrokPartii> RozpoznajInstrukcjeSerwera(TBazaSQLite& baza, TTekstKroku tekst) {
    if (TKrok krok = RozpoznajPytanieOSerwer(baza, tekst)) return krok;
    if (TKrok krok = RozpoznajBlokadeWierszy(baza, tekst)) return krok;
    if (JestUsunieciemDomyslnej(tekst.Leksemy)) return UtworzKrok([](auto) {});
    TCzytnikLeksemow czytnik(tekst.Leksemy);
    TKrok krok = CzytajInstrukcje(baza, czytnik, tekst.NazwyParametrow);
    if (krok) czytnik.OczekujKonca();
    return krok;
}
