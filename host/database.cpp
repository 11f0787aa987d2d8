/*
 * Opens a SQLite file, runs one statement at a time and gives all its rows back as text, which
 * JakoTekst can lay out in columns. The connection also gets the SQL function pole. Failures to
 * open, prepare or step become exceptions.
 */
#include "host/database.h"
#include "host/texts.h"
#include <algorithm>
#include <sqlite3.h>
#include <stdexcept>

namespace {

constexpr int CzekanieNaBlokadeMs = 60'000;

std::string Tekst(const unsigned char* tekst) { return tekst ? reinterpret_cast<const char*>(tekst) : "-"; }

void Pole(sqlite3_context* kontekst, int, sqlite3_value** argumenty) {
    const auto wartosc = PoleObiektu(Tekst(sqlite3_value_text(argumenty[0])), Tekst(sqlite3_value_text(argumenty[1])));
    // With no result set SQLite answers NULL, which a query shows as "-". SQLITE_TRANSIENT makes
    // SQLite copy the text, since this string ends with the function.
    if (wartosc) sqlite3_result_text(kontekst, wartosc->c_str(), -1, SQLITE_TRANSIENT);
}

std::size_t IleLiter(const std::string& tekst) {
    // Skips the continuation bytes of UTF-8, so a letter of two bytes takes one column.
    return std::size_t(std::ranges::count_if(tekst, [](char bajt) { return (bajt & 0xC0) != 0x80; }));
}

}  // namespace

std::string TTabela::JakoTekst() const {
    std::vector<std::size_t> szerokosci;
    for (std::size_t nr = 0; nr < Naglowki.size(); ++nr) {
        szerokosci.push_back(IleLiter(Naglowki[nr]));
        for (const TWiersz& wiersz : Wiersze)
            szerokosci[nr] = std::max(szerokosci[nr], IleLiter(wiersz[nr]));
    }
    const auto linia = [&](const TWiersz& wiersz, char wypelnienie) {
        std::string tekst = "  ";
        for (std::size_t nr = 0; nr < wiersz.size(); ++nr)
            tekst += "  " + wiersz[nr] + std::string(szerokosci[nr] - IleLiter(wiersz[nr]), wypelnienie);
        // Cuts off the padding of the last column.
        return tekst.erase(tekst.find_last_not_of(' ') + 1);
    };
    // The rule under the headings is a row of empty texts, filled with dashes to the full width.
    std::string tekst = linia(Naglowki, ' ') + '\n' + linia(TWiersz(Naglowki.size()), '-');
    for (const TWiersz& wiersz : Wiersze)
        tekst += '\n' + linia(wiersz, ' ');
    return Wiersze.empty() ? "    (no rows)" : tekst;
}

TBazaHosta::TBazaHosta(const std::filesystem::path& plik) : FBaza(nullptr, sqlite3_close) {
    sqlite3* baza = nullptr;
    const int wynik = sqlite3_open(plik.c_str(), &baza);
    // Taken over before the check, because sqlite3_open usually gives a handle even when it fails,
    // and that must be closed too.
    FBaza.reset(baza);
    if (wynik != SQLITE_OK) throw std::runtime_error("cannot open " + plik.string());
    // A lock held by the plug-in is waited for up to a minute before a statement fails.
    sqlite3_busy_timeout(baza, CzekanieNaBlokadeMs);
    sqlite3_create_function(baza, "pole", 2, SQLITE_UTF8, nullptr, Pole, nullptr, nullptr);
}

void TBazaHosta::Usun(const std::filesystem::path& plik) {
    // The empty ending is the database itself. A journal left behind could be taken for that of a
    // new database with the same name. Missing files are no error.
    for (const char* koncowka : {"", "-wal", "-shm", "-journal"})
        std::filesystem::remove(plik.string() + koncowka);
}

TTabela TBazaHosta::Wykonaj(const std::string& sql) {
    sqlite3_stmt* przygotowana = nullptr;
    // No place is given for the rest of the text, so anything after the first statement is not
    // run.
    sqlite3_prepare_v2(FBaza.get(), sql.c_str(), -1, &przygotowana, nullptr);
    if (!przygotowana) throw std::runtime_error(sqlite3_errmsg(FBaza.get()));
    const std::unique_ptr<sqlite3_stmt, int (*)(sqlite3_stmt*)> instrukcja(przygotowana, sqlite3_finalize);

    TTabela tabela;
    const int ileKolumn = sqlite3_column_count(przygotowana);
    for (int nr = 0; nr < ileKolumn; ++nr)
        tabela.Naglowki.emplace_back(sqlite3_column_name(przygotowana, nr));
    int wynik = 0;
    while ((wynik = sqlite3_step(przygotowana)) == SQLITE_ROW) {
        TTabela::TWiersz& wiersz = tabela.Wiersze.emplace_back();
        for (int nr = 0; nr < ileKolumn; ++nr)
            wiersz.push_back(Tekst(sqlite3_column_text(przygotowana, nr)));
    }
    // A statement without rows, such as an INSERT, comes straight to SQLITE_DONE; any other ending
    // is a failure.
    if (wynik != SQLITE_DONE) throw std::runtime_error(sqlite3_errmsg(FBaza.get()));
    return tabela;
}
