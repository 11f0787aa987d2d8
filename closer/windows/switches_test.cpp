// The switches of the command line that the steps of the start read.
#include "base/system/start_parameters.h"
#include "customs/codes/shared_values.h"
#include "customs/messages/start_up.h"
#include "gui/controls/gradient_header.h"
#include "gui/forms/in_host.h"
#include "testing/station.h"

using Przelaczniki = TStanowisko;

TEST_F(Przelaczniki, DzialajaDoNastepnegoStartu) {
    // The second pass proves that the values of the first do not linger, and that "-wersja" is not
    // taken for "-v" though it begins alike.
    for (const bool sa : {true, false}) {
        // A switch may begin with a dash or a slash.
        WczytajParametry(sa ? QStringList{u"-v"_s, u"/W"_s} : QStringList{u"-wersja"_s});
        InicjujOkna();
        EXPECT_EQ(TQVGradientBazowy().CzyOknoAktywne(), sa);
        EXPECT_EQ(TQVGradientBazowy().CzyRysowacSzklo(true), !sa);
        EXPECT_EQ(WartoscFlagiTaryfy(), sa ? std::optional(1500) : std::nullopt);
        ZakonczOkna();
    }
}

TEST_F(Przelaczniki, OdmowaStaregoTLSTrafiaDoLogu) {
    // The accepted version goes first, while the log cannot yet hold the line that the refused one
    // leaves.
    for (const QString& przelacznik : {u"-TLS_1_2"_s, u"-TLS_1_0"_s}) {
        WczytajParametry({przelacznik});
        InicjujKomunikatyCelne();
        ZwolnijKomunikatyCelne();
        EXPECT_EQ(Log().contains(u"program używa TLS 1.2"), przelacznik == u"-TLS_1_0");
    }
}
