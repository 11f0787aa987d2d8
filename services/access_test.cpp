#include "base/model/class_kernel.h"
#include "testing/sample_services.h"

namespace {

TEST(Dostep, SzukaWObiekcieWJegoDostepieWDomyslnymIWJadrze) {
    struct TZKursami : TDostepTestowy, IKursy {};
    const auto wlasne = Utworz<TKursy>(), domyslne = Utworz<TKursy>(), zJadra = Utworz<TKursy>();
    TZKursami sam;
    TDostepTestowy obiekt;
    TDomyslnyDostepTestowy domyslny;
    sam.Oferta = obiekt.Oferta = wlasne;
    domyslny.Oferta = domyslne;
    const auto sprawdz = [](IInterface* dla, const IKursy* spodziewane) {
        EXPECT_EQ(DajInterfejsObiektu<IKursy>(dla, u"x"_s).Wsk(), spodziewane);
        EXPECT_EQ(JestInterfejsObiektu<IKursy>(dla), spodziewane != nullptr);
    };

    JadroKlas().RejestrujInterfejs(*zJadra);
    sprawdz(&sam, &sam);
    sprawdz(&obiekt, wlasne.Wsk());
    sprawdz(nullptr, domyslne.Wsk());
    obiekt.Oferta = nullptr;
    sprawdz(&obiekt, domyslne.Wsk());
    domyslny.Oferta = nullptr;
    sprawdz(&obiekt, zJadra.Wsk());
    JadroKlas().WyrejestrujInterfejs(*zJadra);
    sprawdz(&obiekt, nullptr);
    EXPECT_EQ(obiekt.Pytania.join(u""), u"xxxx"_s);
    EXPECT_EQ(domyslny.Pytania.join(u""), u"xxxx"_s);

    domyslny.Oferta = domyslne;
    sprawdz(&obiekt, domyslne.Wsk());
    obiekt.Oferta = std::exchange(domyslny.Oferta, nullptr);
    sprawdz(&obiekt, domyslne.Wsk());
}

TEST(Dostep, GdyBrakNiePytaOToCoJuzJest) {
    TDostepTestowy dostep;
    TRef<IKursy> kursy;
    EXPECT_FALSE(dostep.DajInterfejsGdyBrak(kursy));
    dostep.Oferta = Utworz<TKursy>();
    EXPECT_TRUE(DajInterfejsObiektuGdyBrak(kursy, &dostep));
    EXPECT_TRUE(DajInterfejsObiektuGdyBrak(kursy, &dostep));
    EXPECT_TRUE(dostep.DajInterfejsGdyBrak(kursy));
    EXPECT_EQ(dostep.Pytania.size(), 2);
}

TEST(Dostep, BladPodajeGUIDAWskazanyDostepMaOstatnieSlowo) {
    const QString guid = u"{A0000000-0000-0000-0000-0000000000AB}"_s;
    TDostepTestowy pusty;
    EXPECT_EQ(TrescBledu([&] { pusty.DajInterfejsLubBlad<IKursy>(u"nie ma"_s); }), u"nie ma "_s + guid);
    EXPECT_EQ(TrescBledu([] { DajInterfejsWymagany<IKursy>(nullptr, u"%s?"_s); }), guid + u'?');

    TDomyslnyDostepTestowy domyslny;
    domyslny.Oferta = Utworz<TKursy>();
    EXPECT_TRUE(TQVDostep::DajLubBlad<IKursy>());
    EXPECT_EQ(TrescBledu([&] { TQVDostep::DajLubBlad<IKursy>(&pusty); }), u"brak interfejsu "_s + guid);
}

TEST(Dostep, IdentyfikatorNiesieNazweInterfejsuGenerycznego) {
    TDomyslnyDostepTestowy dostep;
    TQVDostep::Daj<IKursy>(nullptr, u"NBP"_s);
    TQVDostep::Daj<IRejestr<TKursy>>();
    TQVDostep::Daj<IRejestr<TTaryfa>>(&dostep, u"UE"_s);
    EXPECT_EQ(dostep.Pytania.join(u' '), u"NBP IRejestr<TKursy> IRejestr<TTaryfa>|UE"_s);

    const QString przypadki[][3] = {
        {u"I<T>|a|b"_s, u"I<T>"_s, u"a|b"_s},
        {u"NBP"_s, {}, u"NBP"_s},
        {u"I<T>"_s, u"I<T>"_s, {}},
        {{}, {}, {}},
    };
    for (const auto& [tekst, nazwa, ident] : przypadki) {
        EXPECT_EQ(TObslugaInterfejsow::DekodujIdent(tekst).NazwaGeneryczna, nazwa);
        EXPECT_EQ(TObslugaInterfejsow::DekodujIdent(tekst).Ident, ident);
    }
}

TEST(Dostep, KonfiguracjaObiektuIdziePrzedDomyslna) {
    TObiekt wlasna, programu, uzytkownika;
    TDostepTestowy obiekt;
    obiekt.KonfigProg = &wlasna;
    EXPECT_EQ(DajKonfigUzytDla(&obiekt), nullptr);

    TDomyslnyDostepTestowy domyslny;
    domyslny.KonfigProg = &programu;
    domyslny.KonfigUzyt = &uzytkownika;
    EXPECT_EQ(DajKonfigProgDla(&obiekt), &wlasna);
    EXPECT_EQ(DajKonfigUzytDla(&obiekt), &uzytkownika);
    EXPECT_EQ(DajKonfigProgDla(nullptr), &programu);
}

TEST(Dostep, DataPochodziZSerweraCzasuGdyTakiJest) {
    struct TSerwer : TNieliczony, ISerwerCzasu {
        TDateTime DajBiezacyCzas() override { return {7.5}; }
        TDateTime DajBiezacaDate() override { return {7}; }
    } serwer;

    const TDateTime przed = Now().Data(), lokalna = DajDateZSerweraCzasu();
    EXPECT_TRUE(lokalna == przed || lokalna == Now().Data());
    EXPECT_EQ(
        TrescBledu([] { DajDateZSerweraCzasu(true); }), u"brak interfejsu {0656F4F9-6CC8-483E-B9EB-26F3F67D3D18}"_s);
    JadroKlas().RejestrujInterfejs(serwer);
    EXPECT_EQ(DajDateZSerweraCzasu().Dni, 7);
    JadroKlas().WyrejestrujInterfejs(serwer);
}

}  // namespace
