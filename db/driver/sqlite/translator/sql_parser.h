// The parser behind translator.h. It goes down the grammar and gives SQLite's text on the way back.
// Tables get the aliases t1, t2 …, and the columns of each select c1, c2 …: SQLite never has to guess what a name
// means.
#pragma once

#include "db/driver/sqlite/translator/expressions.h"

class TParserSQL {
public:
    TParserSQL(TCzytnikLeksemow& czytnik, QStringList nazwyParametrow, std::span<const TTypPolaBazy> typyParametrow,
        TKatalogTabel* katalog);

    TPrzeklad Instrukcja();
    TWyrazenie Wartosc();

private:
    // What stands behind FROM.
    struct TZrodlo {
        QString Nazwa;   // by which the statement calls it
        QString Tabela;  // empty for a select
        QString Sql;
        QString Alias;
        TWyrazenia Kolumny;
    };

    // The names that one select or change sees, and what it has done with them.
    struct TZasieg {
        TZasieg* Zewnetrzny = nullptr;
        std::vector<TZrodlo> Zrodla = {};
        QStringList Grupowanie = {};
        QStringList Niezgrupowane = {};  // columns used outside of aggregates and of grouped expressions
        bool Agreguje = false;
    };

    // A select or a union. The columns stand apart, since their types may still have to change.
    struct TZapytanie {
        TWyrazenia Kolumny;
        QString Reszta;  // from FROM on
        bool Rozne = false;
        std::optional<int> Limit;

        QString Sql() const;
        TWyrazenia KolumnyPod(const QString& alias) const;
        TZapytanie Opakowane(const QString& alias) const;  // select * from (this)
    };

    // One step down, for as long as it lives; into another scope, when one is given.
    class TPoziom {
    public:
        explicit TPoziom(TParserSQL& parser) : TPoziom(parser, parser.FZasieg) {}
        TPoziom(TParserSQL& parser, TZasieg* zasieg);
        ~TPoziom();
        Q_DISABLE_COPY_MOVE(TPoziom)

    private:
        TParserSQL& FParser;
        TZasieg* FPoprzedni;
    };

    // translator.cpp
    QString WspolneWyrazenia();
    TPrzeklad Insert();
    QString WstawianeWiersze(const TWyrazenia& kolumny);
    TPrzeklad Update();
    TWyrazenia Przypisania(const TZrodlo& cel, QStringList& kolumny);
    TPrzeklad Delete();
    bool ZmianaJestProsta() const;
    QString NazwaCelu();
    TZrodlo ZrodlaZmiany(const QString& cel, QString& from);
    const TWyrazenie& KolumnaCelu(const TZrodlo& cel, QStringList& uzyte);

    // query_parser.cpp
    TZapytanie Zapytanie();
    TZapytanie Podzapytanie();
    TZapytanie Skladnik(bool pierwszy);
    TZapytanie Select(bool zSortowaniem);
    std::optional<int> Top();
    void PominListe();
    void DodajKolumny(TWyrazenia& kolumny);
    QString Where();
    QString GroupBy();
    QString OrderBy(const TZapytanie& zapytanie, bool tylkoZListy);
    QString KluczSortowania(const TZapytanie& zapytanie, bool tylkoZListy);

    // source_parser.cpp
    QString From();
    QString Zlaczenie(bool poPrzecinku);
    QString DodajZrodlo(TZrodlo zrodlo);
    TZrodlo Zrodlo();
    TZrodlo Tabela(const QString& nazwa);
    void NazwijKolumny(TWyrazenia& kolumny);
    void PominWskazowki();
    QString NowyAlias();
    TWyrazenie Kolumna();

    // expression_parser.cpp
    QString Warunek();
    TWyrazenie Alternatywa();
    TWyrazenie Koniunkcja();
    TWyrazenie Zaprzeczenie();
    TWyrazenie Predykat();
    TWyrazenie Between(TWyrazenie wartosc);
    TWyrazenie In(TWyrazenie wartosc);
    TWyrazenie Like(const TWyrazenie& wartosc);
    TWyrazenie Suma();
    TWyrazenie Iloczyn();
    TWyrazenie Dzialania(QStringView znaki, TWyrazenie (TParserSQL::*argument)());
    TWyrazenie Czynnik();
    TWyrazenie Liczba();
    TWyrazenie Parametr();
    TWyrazenie DataWKlamrach();
    TWyrazenie JednaWartosc();
    TWyrazenie Case();

    // call_parser.cpp
    TWyrazenie Wywolanie();
    TWyrazenia Argumenty();
    TWyrazenie Agregat(const QString& nazwa);
    TWyrazenie Cast();
    TWyrazenie Convert();
    TWyrazenie DateAdd();
    static TWyrazenie Teraz();

    TCzytnikLeksemow& FCzytnik;
    const QStringList FNazwyParametrow;
    const std::span<const TTypPolaBazy> FTypyParametrow;
    TKatalogTabel* const FKatalog;  // none for a lone expression

    std::vector<TZrodlo> FWspolne;  // named behind "with"; without Sql while it is being read
    TZasieg* FZasieg = nullptr;
    int FGlebokosc = 0;
    int FAliasow = 0;
    int FZapytan = 0;
    int FAgregatow = 0;
};
