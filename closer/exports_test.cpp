// Looks at the built library from outside, with the symbol reader that comes with the compiler.
#include <filesystem>
#include <gtest/gtest.h>
#include <memory>
#include <set>
#include <sstream>

static std::set<std::string> Symbole(const std::string& opcje) {
    const auto katalog = std::filesystem::read_symlink("/proc/self/exe").parent_path();
    const std::string polecenie = "nm -j " + opcje + " '" + katalog.string() + "/QVPlugZorvanMS.so'";
    const std::unique_ptr<FILE, int (*)(FILE*)> nm(popen(polecenie.c_str(), "r"), pclose);
    std::string tekst;
    for (int znak; (znak = fgetc(nm.get())) != EOF;)
        tekst += char(znak);
    std::istringstream wiersze(tekst);
    return {std::istream_iterator<std::string>(wiersze), {}};
}

TEST(Biblioteka, WystawiaTrzyNazwy) {
    EXPECT_EQ(Symbole("--dynamic --extern-only --defined-only"),
        (std::set<std::string>{"OdbierzWiad", "IleMasekWiad", "DaneMasekWiad"}));
}

// The compiler makes such a function for each file with static objects that need code to come to life.
// Mend it by constexpr, constinit, or a static object inside the function that uses it.
TEST(Biblioteka, SamoWczytanieNiczegoNieRobi) {
    const std::set<std::string> symbole = Symbole("--defined-only");
    ASSERT_TRUE(symbole.contains("OdbierzWiad"));
    const std::string zIostream = "_GLOBAL__sub_I_file_structure.cpp";  // qpdf includes <iostream>, which has one
    for (const std::string& symbol : symbole)
        EXPECT_FALSE(symbol.starts_with("_GLOBAL__sub_I_") && symbol != zIostream) << symbol;
}
