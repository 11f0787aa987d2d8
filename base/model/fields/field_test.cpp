#include "base/model/class_kernel.h"
#include "base/model/lists/parameters.h"
#include "testing/printing.h"

namespace {

class TPoleLat : public TPoleInteger {
    KLASA_POLA(TPoleLat, TPoleInteger);
};
KLASA_POLA_DEF(TPoleLat);

// The editor of whole numbers serves it as well.
class TPoleDni : public TPoleLat {
    KLASA_POLA(TPoleDni, TPoleLat);
    using TPole::EdytujDane;
    bool EdytujDane(TObiektBazowy* parametry, bool podglad) override {
        return WykonajEdycjeDanych(parametry, podglad, TPoleInteger::KlasaStat());
    }
};
KLASA_POLA_DEF(TPoleDni);

}  // namespace

TEST(Edycja, PytaFunkcjeKlasyAPotemDomyslna) {
    TPoleInteger liczba;
    TPoleLat lata;
    TPoleDni dni;
    EXPECT_FALSE(liczba.EdytujDane());

    const auto wpisz = [](int wartosc) {
        return [wartosc](TPole& pole, bool podglad, TObiektBazowy*) {
            if (!podglad) pole.SetJakoVariant(wartosc);
            return !podglad;
        };
    };
    JadroKlas().RejestrujFunEdycji(TPoleInteger::KlasaStat(), wpisz(1));
    UstawDomyslnaFunEdycji(wpisz(2));
    EXPECT_TRUE(liczba.EdytujDane());
    EXPECT_TRUE(lata.EdytujDane());
    EXPECT_TRUE(dni.EdytujDane(nullptr, false));
    EXPECT_EQ(liczba.Wartosc(), 1);
    EXPECT_EQ(lata.Wartosc(), 2);
    EXPECT_EQ(dni.Wartosc(), 1);

    // The parameters live as long as the call.
    JadroKlas().RejestrujFunEdycji(TPoleInteger::KlasaStat(), [](TPole& pole, bool, TObiektBazowy* parametry) {
        pole.SetJakoString(Jako<TQVParam>(parametry)->ParamToStr(1));
        return true;
    });
    EXPECT_TRUE(liczba.EdytujDane({u"wartość", 7}));
    EXPECT_EQ(liczba.Wartosc(), 7);

    JadroKlas().RejestrujFunEdycji(TPoleInteger::KlasaStat(), wpisz(1));
    liczba.ZerujDane();
    EXPECT_FALSE(liczba.EdytujDane(nullptr, true));
    EXPECT_EQ(liczba.Wartosc(), 0);
    JadroKlas().RejestrujFunEdycji(TPoleInteger::KlasaStat(), nullptr);
    UstawDomyslnaFunEdycji(nullptr);
}
