#include "base/core/events.h"
#include "base/core/number_text.h"
#include "base/model/class_kernel.h"
#include "example/goods.h"
#include "testing/printing.h"

TEST(Teksty, FormatZnaPostacieLiczb) {
    const TPolskiUzytkownik uzytkownik;
    const TVariant wartosc(1.5);
    struct {
        QStringView Wzor;
        TStala Dana;
        QStringView Tekst;
    } const przypadki[] = {
        {u"%d%%", 5, u"5%"},
        {u"[%5d]", -42, u"[  -42]"},
        {u"[%-5d]", 42, u"[42   ]"},
        {u"%.4d", -42, u"-0042"},
        {u"%d", std::numeric_limits<qint64>::min(), u"-9223372036854775808"},
        {u"%u", -1, u"4294967295"},
        {u"%X", 255, u"FF"},
        {u"%.4x", qint64(255), u"00FF"},
        {u"%g", 0.1, u"0,1"},
        {u"%.3g", 1234.5, u"1,23E3"},
        {u"%.3e", 1234.5, u"1,23E+003"},
        {u"%f", 2.675, u"2,68"},
        {u"%.0f", 0.5, u"1"},
        {u"%.2f", 1e15, u"1000000000000000,00"},
        {u"%n", 1234567.5, u"1 234 567,50"},
        {u"%m", -Currency(1234), u"-1 234,00 zł"},
        {u"%.3s|", u"tekst", u"tek|"},
        {u"%6s|%0:s", QByteArray("\xB9"), u"     ą|ą"},
        {u"%s", wartosc, u"1,5"},
        {u"%s", 5, u"5"},
        {u"%s", true, u"True"},
        {u"%p", nullptr, u"00000000"},
    };
    for (const auto& [wzor, dana, tekst] : przypadki)
        EXPECT_EQ(Format(wzor, {dana}), tekst) << wzor;
    EXPECT_EQ(Format(u"%1:s %s %0:s %s", {u"a", u"b", u"c"}), u"b c a b"_s);
    EXPECT_EQ(Format(u"%g", {0.5}, UstawieniaProgramu()), u"0.5"_s);
}

TEST(Teksty, FormatSprawdzaDane) {
    const std::pair<QStringView, TStala> przypadki[] = {{u"%d", u"x"}, {u"%d", 1.0}, {u"%f", 1}, {u"%s%s", u"x"},
        {u"%1:s", u"x"}, {u"%i", 1}, {u"%", 1}, {u"%5", 1}, {u"%.2000000000f", 1.0}, {u"%99999999999d", 1}, {u"%p", 1}};
    for (const auto& [wzor, dana] : przypadki)
        EXPECT_THROW(Format(wzor, {dana}), EConvertError) << wzor;
}

TEST(Bledy, MajaTresc) {
    const QUuid iid = "{11111111-2222-3333-4444-5555AAAAbbbb}"_guid;
    const std::pair<QString, QStringView> wzory[] = {{{}, u"brak interfejsu {11111111-2222-3333-4444-5555AAAABBBB}"},
        {u"nie ma"_s, u"nie ma {11111111-2222-3333-4444-5555AAAABBBB}"},
        {u"%s?"_s, u"{11111111-2222-3333-4444-5555AAAABBBB}?"}};
    for (const auto& przypadek : wzory) {
        EXPECT_EQ(TrescBledu([&] { ZglosBrakInterfejsu(iid, przypadek.first); }), przypadek.second);
    }
    const EQVObcyTypError obcy(u"ns:TFaktura"_s, u"%1"_s);
    EXPECT_EQ(obcy.Message, u"Obcy typ ns:TFaktura, spodziewany %1"_s);
    EXPECT_EQ(obcy.OdczytanyTyp(true), u"TFaktura"_s);
    EXPECT_EQ(EQVObcyTypError(u"TFaktura"_s, {}).OdczytanyTyp(true), u"TFaktura"_s);

    EFCreateError plik(u"Cannot create file \"a.txt\". Access denied"_s);
    PoprawKomunikatTworzeniaPliku(plik);
    EXPECT_EQ(plik.Message, u"Błąd utworzenia pliku\"a.txt\". Access denied"_s);
    EFCreateError bezNazwy(u"brak miejsca"_s);
    PoprawKomunikatTworzeniaPliku(bezNazwy);
    EXPECT_EQ(bezNazwy.Message, u"brak miejsca"_s);
}

// Nothing when the conversion is refused.
static auto Proba(auto zamiana) -> std::optional<decltype(zamiana())> {
    try {
        return zamiana();
    } catch (const EConvertError&) {
        return {};
    }
}

TEST(Wartosci, ZamieniajaSieWedlugUzytkownika) {
    const TPolskiUzytkownik uzytkownik;
    const TDateTime data = EncodeDate(2024, 3, 7);
    struct {
        TVariant Wartosc;
        std::optional<QString> Tekst;
        std::optional<double> Double;
        std::optional<int> Integer;
    } const przypadki[] = {
        {TVariant(), u""_s, 0, 0},
        {TVariant::Null(), u""_s, 0, 0},
        {-5, u"-5"_s, -5, -5},
        {2.5, u"2,5"_s, 2.5, 2},
        {3.5, u"3,5"_s, 3.5, 4},
        {1e10, u"10000000000"_s, 1e10, {}},
        {1e30, u"1E30"_s, 1e30, {}},
        {Currency::ZeSkali(25000), u"2,5"_s, 2.5, 2},
        {data, u"2024-03-07"_s, data.Dni, int(data.Dni)},
        {true, u"True"_s, -1, -1},
        {u"12,5", u"12,5"_s, 12.5, 12},
        {u"$10", u"$10"_s, {}, 16},
        {QByteArray("\xB9"), u"ą"_s, {}, {}},
        {~quint64(0), u"18446744073709551615"_s, 0x1p64, {}},
        {TRef<IInterface>(), {}, {}, {}},
        {TArrayOfVariant{1, u"a"}, {}, {}, {}},
    };
    for (const auto& [wartosc, tekst, jakoDouble, jakoInteger] : przypadki) {
        const TVariant odwolanie = TVariant::Odwolanie(wartosc);
        EXPECT_EQ(Proba([&] { return odwolanie.JakoTekst(); }), tekst) << wartosc.Typ();
        EXPECT_EQ(Proba([&] { return odwolanie.JakoDouble(); }), jakoDouble) << wartosc.Typ();
        EXPECT_EQ(Proba([&] { return odwolanie.JakoInteger(); }), jakoInteger) << wartosc.Typ();
    }
    EXPECT_EQ(TVariant(u"2024-03-07").JakoDataCzas(), data);
    EXPECT_EQ(TVariant(u"0,35").JakoCurrency().Skala, 3500);
    EXPECT_EQ(TVariant(99'999'999'999'999).JakoCurrency().Skala, 999'999'999'999'990'000);  // more than a double holds
    EXPECT_EQ(TVariant(u"ś").JakoBajty(), QByteArray("\x9C"));
    EXPECT_TRUE(TVariant(u"tak").JakoBoolean());
    EXPECT_FALSE(TVariant(0.0).JakoBoolean());
    EXPECT_EQ(TVariant(TArrayOfVariant{1, u"a"}).JakoTablica()[1].JakoTekst(), u"a"_s);
    EXPECT_THROW(TVariant(1).JakoTablica(), EConvertError);
}

// What must not turn into a value by itself: pointers into Booleans, characters into numbers, bytes into texts.
static_assert(!std::convertible_to<const char*, TVariant> && !std::convertible_to<const char*, TStala>);
static_assert(!std::convertible_to<char, TVariant> && !std::convertible_to<char, TStala>);
static_assert(!std::convertible_to<int*, TVariant> && !std::convertible_to<int*, TStala>);

TEST(Stale, PamietajaRodzaj) {
    enum { Trzy = 3 };
    TTowar towar;
    towar.SetIlosc(7);
    TPole& ilosc = towar.GetPola(TTowar::nrIlosc);
    struct {
        TStala Stala;
        QString Tekst;
        TRodzajStalej Rodzaj;
        std::optional<TTypVar> Typ;
    } const przypadki[] = {
        {TStala(), u"0"_s, vtInteger, varInteger},
        {Trzy, u"3"_s, vtInteger, varInteger},
        {quint8(3), u"3"_s, vtInteger, varInteger},
        {3U, u"3"_s, vtInt64, varInt64},
        {true, u"True"_s, vtBoolean, varBoolean},
        {0.5F, FloatToStr(0.5, UstawieniaUzytkownika()), vtExtended, varDouble},
        {Currency(3), u"3"_s, vtCurrency, varCurrency},
        {TVariant::Null(), {}, vtVariant, varNull},
        {u"ą", u"ą"_s, vtUnicodeString, varUString},
        {QByteArray("\xB9"), u"ą"_s, vtAnsiString, varString},
        {{vtPChar, QByteArray("\xB9")}, u"ą"_s, vtPChar, varUString},
        {{vtWideString, TVariant::Szeroki(u"ą"_s)}, u"ą"_s, vtWideString, varOleStr},
        {nullptr, u"nil"_s, vtPointer, {}},
        {&ilosc, u"7"_s, vtObject, {}},
        {static_cast<TPole*>(nullptr), u"nil"_s, vtObject, {}},
        {&TTowar::KlasaStat(), u"TTowar"_s, vtClass, {}},
        {TRef<IInterface>(), u"?"_s, vtInterface, {}},
    };
    for (const auto& [stala, tekst, rodzaj, typ] : przypadki) {
        EXPECT_EQ(stala.Rodzaj(), rodzaj);
        EXPECT_EQ(VarRecNaTekst(stala), tekst) << rodzaj;
        if (typ) {
            EXPECT_EQ(VarRecNaVariant(stala).Typ(), *typ) << rodzaj;
        } else {
            EXPECT_THROW(VarRecNaVariant(stala), QVException) << rodzaj;
        }
    }
    EXPECT_EQ(TStala(0.1L).Ulamek(), 0.1L);
    EXPECT_EQ(TStala(&towar).Obiekt(), &towar);
}

namespace {

class TParametr : public TObiekt, public TLiczony {
    KLASA(TParametr, TObiekt);
};
KLASA_DEF(TParametr);

}  // namespace

TEST(Stale, TrzymajaObiektyLiczone) {
    TRef<TParametr> parametr = Utworz<TParametr>();
    std::vector<TStala> stale = {parametr.Wsk()};
    TPoleRefObiektu zyje(parametr.Wsk());
    parametr = nullptr;
    EXPECT_NE(zyje.Wartosc(), nullptr);
    stale[0] = 1;
    EXPECT_EQ(zyje.Wartosc(), nullptr);
}

namespace {

class IKursy : public virtual IInterface {
public:
    static constexpr QUuid IID = "{11111111-2222-3333-4444-5555AAAAbbbb}"_guid;
    virtual double Kurs() const = 0;
};

// Shows itself to others while it is made and while it is freed.
class TKursy : public TLiczony, public IKursy {
public:
    explicit TKursy(int& ileZyje) : FIleZyje(ileZyje) { FIleZyje += Pokaz(); }
    ~TKursy() override { FIleZyje -= Pokaz(); }
    double Kurs() const override { return 4.5; }

private:
    bool Pokaz() {
        JadroKlas().RejestrujInterfejs(*this);
        return JadroKlas().WyrejestrujInterfejs(*this);
    }

    int& FIleZyje;
};

struct TOkno {
    void Licz(int ile) { Suma += ile; }

    int Suma = 0;
    TZdarzenie<void(int)> OnZmiana;
};

}  // namespace

TEST(Interfejsy, OstatniaReferencjaZwalnia) {
    int ileZyje = 0;
    JadroKlas().RejestrujInterfejs(*Utworz<TKursy>(ileZyje));
    TRef<IKursy> kursy = JadroKlas().DajInterfejsLubBlad<IKursy>();
    EXPECT_TRUE(JadroKlas().WyrejestrujInterfejs(*kursy));
    EXPECT_EQ(ileZyje, 1);
    kursy = nullptr;
    EXPECT_EQ(ileZyje, 0);
    try {
        JadroKlas().DajInterfejsLubBlad<IKursy>();
        FAIL();
    } catch (const QVException& blad) {
        EXPECT_EQ(blad.Message, u"brak interfejsu {11111111-2222-3333-4444-5555AAAABBBB}"_s);
    }
}

TEST(Zdarzenia, DajaSiePorownacIOdlaczyc) {
    TOkno okno;
    TOkno inne;
    okno.OnZmiana = Metoda<&TOkno::Licz>(&okno);
    EXPECT_TRUE(okno.OnZmiana == Metoda<&TOkno::Licz>(&okno));
    EXPECT_FALSE(okno.OnZmiana == Metoda<&TOkno::Licz>(&inne));
    {
        const TBezZdarzenia odlaczone(okno.OnZmiana);
        EXPECT_FALSE(okno.OnZmiana);
    }
    okno.OnZmiana(3);
    okno.OnZmiana = [&okno, ile = 4](int) {
        okno.OnZmiana = {};
        okno.Suma += ile;  // the closure lives until it returns
    };
    okno.OnZmiana(0);
    EXPECT_EQ(okno.Suma, 7);
}
