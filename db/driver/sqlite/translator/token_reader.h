// A cursor over the words of one statement, for those who parse it.
#pragma once

#include "db/driver/error_numbers.h"
#include "db/driver/server_types.h"
#include "db/driver/sql_tokens.h"
#include <algorithm>

// A pattern is one or more keywords or signs with a blank between them, in whatever letters: u"order by", u"( max )".
class TCzytnikLeksemow {
public:
    explicit TCzytnikLeksemow(std::span<const TLeksem> leksemy) : FLeksemy(leksemy) {}

    bool Koniec() const { return FPozycja >= FLeksemy.size(); }
    const TLeksem& Biezacy(size_t dalej = 0) const;  // behind the end: a sign without text
    const TLeksem& Wez();                            // refuses at the end

    bool Jest(QStringView wzorzec) const { return Dopasuj(wzorzec) > 0; }
    bool Przyjmij(QStringView wzorzec);  // all of it or nothing
    void Oczekuj(QStringView wzorzec);
    void OczekujKonca();  // semicolons may stand before it

    bool JestNazwa() const;  // a quoted name, or a word that is neither reserved nor a variable
    QString Nazwa();
    QString NazwaObiektu();  // its parts joined by dots, without a leading "dbo."
    int Liczba();            // whole, without a sign
    int LiczbaZeZnakiem();
    TTypSerwera Typ(int rozmiarDomyslny);  // of a text whose size is left out

    size_t Pozycja() const { return FPozycja; }
    void Wroc(size_t pozycja) { FPozycja = pozycja; }

    // Both throw EBladSterownika with BladSkladni. The first names the word at which the reader stands.
    [[noreturn]] void Odmow() const;
    [[noreturn]] static void Odmow(const QString& konstrukcja);

private:
    size_t Dopasuj(QStringView wzorzec) const;  // the number of its words, or 0

    std::span<const TLeksem> FLeksemy;
    size_t FPozycja = 0;
};

inline bool TaSamaNazwa(QStringView a, QStringView b) { return a.compare(b, Qt::CaseInsensitive) == 0; }

// Among tables, columns, indexes or their fields; nullptr for none.
auto* ZnajdzWgNazwy(auto& lista, QStringView nazwa) {
    const auto miejsce = std::ranges::find_if(lista, [&](const auto& inny) { return TaSamaNazwa(inny.Nazwa, nazwa); });
    return miejsce == lista.end() ? nullptr : &*miejsce;
}

// In SQLite's dialect. The name stands in back quotes: an unknown one in double quotes would be taken for a text.
QString CytujNazwe(QStringView nazwa);
QString CytujTekst(QStringView tekst);
