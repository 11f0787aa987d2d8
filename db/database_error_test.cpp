/*
 * Checks how server numbers become codes, where the message of an EQVDBError comes from and what
 * happens to errors without a code. Blad makes a driver's error ready to be translated, with a
 * number and a text.
 */
#include "testing/db/connections.h"
#include "testing/printing.h"

static std::exception_ptr Blad(int numer, const QString& tekst = u"od serwera"_s) {
    return std::make_exception_ptr(EBladSterownika(numer, tekst));
}

TEST(BladBazy, OpisJestPodanyAlboKoduAlboSterownika) {
    EXPECT_EQ(EQVDBError(kbJuzIstnieje, Blad(1), u"własny"_s).Message, u"własny");
    EXPECT_EQ(EQVDBError(kbJuzIstnieje, Blad(1)).Message, u"próba dodania do bazy wartości już istniejącej");
    EXPECT_EQ(UtworzEQVDBError(kbBrakRekordu).Message, u"rekord nie istnieje w bazie danych");
    // This code has no text of its own, so the original's is used; without an original the message
    // stays empty.
    EXPECT_EQ(EQVDBError(kbObiektWskazywany, Blad(1)).Message, u"od serwera");
    EXPECT_EQ(EQVDBError(kbObiektWskazywany).Message, u"");
    EXPECT_EQ(EQVDBError(kbObiektWskazywany).WyjatekOryginalny(), nullptr);
}

TEST(BladBazy, TrzymaBladSterownikaPoKoncuJegoObslugi) {
    std::optional<EQVDBError> blad;
    try {
        throw EBladSterownika(515, u"NULL"_s);
    } catch (const Exception&) {
        // The handler ends right after this, so the number can be read below only if `blad` keeps
        // the exception.
        blad.emplace(kbWymaganaWartosc, std::current_exception());
    }
    EXPECT_EQ(dynamic_cast<const EBladSterownika&>(*blad->WyjatekOryginalny()).Numer, 515);
}

TEST(BladBazy, NumerySerweraStajaSieKodami) {
    const std::pair<int, std::vector<int>> kody[] = {{1, {1913, 2111, 2601, 2627, 2705, 2714}}, {2, {515}},
        {3, {1205, 1222, 41301, 41302, 41305, 41325}}, {5, {208, 1088, 3701, 4121, 8180, 8197}}, {9, {3726}}};
    for (const auto& [kod, numery] : kody)
        for (const int numer : numery)
            EXPECT_EQ(KodBledu([&] { PrzetlumaczBladMS(Blad(numer)); }), kod) << numer;
    // The number 3621 is in no list; the code comes from the words, whose letter case differs from
    // the pattern's.
    EXPECT_EQ(KodBledu([] { PrzetlumaczBladMS(Blad(3621, u"x Cannot insert duplicate key row in"_s)); }), 1);
}

TEST(BladBazy, PozostaleSaZwyklymiBledamiProgramu) {
    // Without a code the message tells the number; 208 has a code, so its message is just the
    // prefix and the server's text.
    EXPECT_EQ(TrescBledu([] { PrzetlumaczBladMS(Blad(102), u"T: "_s); }), u"MSErrorCode: 102, błąd: T: od serwera");
    EXPECT_EQ(TrescBledu([] { PrzetlumaczBladMS(Blad(208), u"T: "_s); }), u"T: od serwera");
    EXPECT_THROW(PrzetlumaczBladMS(std::make_exception_ptr(EConvertError(u"x"_s))), QVException);
    EXPECT_THROW(PrzetlumaczBladMS(std::make_exception_ptr(std::bad_alloc())), std::bad_alloc);
    EXPECT_TRUE(JestZerwanePolaczenie(EBladSterownika(11, {})));
    EXPECT_FALSE(JestZerwanePolaczenie(EBladSterownika(12, {})) || JestZerwanePolaczenie(QVException(QString())));
}
