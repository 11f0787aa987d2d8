// A table as it was declared in the server's dialect, and what it is made of in SQLite.
#pragma once

#include "db/driver/sqlite/transaction.h"
#include "db/driver/sqlite/translator/translator.h"

struct TDefinicjaKolumny : TKolumnaTabeli {
    QString TypSerwera;  // "varchar", "datetime" …
    QString Domyslna;    // translated; empty for none
};

struct TPoleIndeksuTabeli {
    QString Nazwa;
    bool Malejaco = false;
};

enum TRodzajIndeksuTabeli : quint8 { riZwykly, riUnikalny, riOgraniczenie, riKluczGlowny };

struct TDefinicjaIndeksu {
    QString Nazwa;
    TRodzajIndeksuTabeli Rodzaj = riZwykly;  // the last two are constraints
    std::vector<TPoleIndeksuTabeli> Pola;
};

struct TDefinicjaTabeli {
    QString Nazwa;
    std::vector<TDefinicjaKolumny> Kolumny;
    std::vector<TDefinicjaIndeksu> Indeksy;
    QString Wyzwalacz;      // the only kind there is: it counts the changes of each row
    QString KolumnaWersji;  // in this column

    TPlikBazy Plik() const;
    bool MaTozsamosc() const;
    QString NazwaSQLite(const QString& przyrostek = {}) const;  // with its file; with a suffix for what belongs to it
    TOpisTabeli Opis() const;

    // In SQLite's dialect.
    QString TekstTabeli(const QString& przyrostek = {}) const;  // without indexes and triggers
    QString TekstUsuniecia() const;
    QString TekstKolumny(const TDefinicjaKolumny& kolumna) const;
    QString TekstIndeksu(const TDefinicjaIndeksu& indeks) const;
    QString TekstUsunieciaIndeksu(const TDefinicjaIndeksu& indeks) const;
    QString TekstWyzwalacza() const;  // puts the present one, or none, in the place of an earlier one
    QString TekstDodatkow() const;    // all indexes and the trigger

    QString JakoJson() const;
    static TDefinicjaTabeli ZJson(const QString& json);
};

constexpr QStringView NazwaTabeliBlokad = u"QVBlokady";
