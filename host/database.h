// The suite's database as another application sees it: by plain calls of SQLite, with nothing of the plug-in's code.
// Queries may use pole(text, 'Name'), which picks a field out of an object text.
#pragma once

#include <filesystem>
#include <memory>
#include <string>
#include <vector>

struct sqlite3;

struct TTabela {
    using TWiersz = std::vector<std::string>;  // NULL is "-"

    TWiersz Naglowki;
    std::vector<TWiersz> Wiersze;

    std::string JakoTekst() const;  // in aligned columns
};

class TBazaHosta {
public:
    explicit TBazaHosta(const std::filesystem::path& plik);  // makes it when it is missing
    static void Usun(const std::filesystem::path& plik);

    TTabela Wykonaj(const std::string& sql);  // one statement

private:
    std::unique_ptr<sqlite3, int (*)(sqlite3*)> FBaza;
};
