// Looks at the built library from outside, with the tools that come with the compiler.
#include <filesystem>
#include <gtest/gtest.h>
#include <memory>
#include <set>
#include <sstream>

static std::set<std::string> Slowa(const std::string& polecenie, const std::string& plik) {
    const auto katalog = std::filesystem::read_symlink("/proc/self/exe").parent_path();
    const std::unique_ptr<FILE, int (*)(FILE*)> program(
        popen((polecenie + " '" + katalog.string() + "/" + plik + "'").c_str(), "r"), pclose);
    std::string tekst;
    for (int znak; (znak = fgetc(program.get())) != EOF;)
        tekst += char(znak);
    std::istringstream wiersze(tekst);
    return {std::istream_iterator<std::string>(wiersze), {}};
}

static std::set<std::string> Symbole(const std::string& opcje) { return Slowa("nm -j " + opcje, "QVPlugZorvanMS.so"); }

TEST(Biblioteka, WystawiaTrzyNazwy) {
    EXPECT_EQ(Symbole("--dynamic --extern-only --defined-only"),
        (std::set<std::string>{"OdbierzWiad", "IleMasekWiad", "DaneMasekWiad"}));
}

// The compiler makes such a function for each file with static objects that need code to come to life.
// Mend it by constexpr, constinit, or a static object inside the function that uses it.
TEST(Biblioteka, SamoWczytanieNiczegoNieRobi) {
    const std::set<std::string> symbole = Symbole("--defined-only");
    ASSERT_TRUE(symbole.contains("OdbierzWiad"));
    for (const std::string& symbol : symbole)
        EXPECT_FALSE(symbol.starts_with("_GLOBAL__sub_I_")) << symbol;
}

// One is under the GPL, which a library inside of a closed application cannot take, and both hang over damaged files.
TEST(Biblioteka, PlikiPDFCzytaOsobnyProgram) {
    const auto czytajacePDF = [](const std::string& plik) {
        std::set<std::string> biblioteki;
        for (const std::string& slowo : Slowa("ldd", plik))
            for (const char* nazwa : {"libpoppler.so", "libqpdf.so"})
                if (slowo.starts_with(nazwa)) biblioteki.insert(nazwa);
        return biblioteki.size();
    };
    EXPECT_EQ(czytajacePDF("QVPlugZorvanMS-pdf"), 2U);
    EXPECT_TRUE(Slowa("ldd", "QVPlugZorvanMS.so").contains("libQt6Core.so.6"));
    EXPECT_EQ(czytajacePDF("QVPlugZorvanMS.so"), 0U);
}
