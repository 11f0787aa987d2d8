/*
 * Checks how platform objects look up interfaces for their owner, count references, clean up for
 * the pool and report errors. Most cases put a test access object in the owner's place: its Oferta
 * is what a lookup finds and its Pytania records the identifiers asked, so the tests can tell a
 * cached answer from a new question. Reference counts of the offered object show whether a cache
 * still holds it, and the log shows errors that a destructor could not throw. The last case covers
 * request records, which carry a connection as text.
 */
#include "base/records/error_reporting.h"
#include "base/text/numbers.h"
#include "base/text/unique_ids.h"
#include "services/request_records.h"
#include "testing/sample_services.h"
#include "testing/threads.h"

// Outside the namespace, because messages name it.
class TPomocnik : public TObiektPlatformy {};

namespace {

// Turns on the cache that TKursy leaves off, so a found interface may be kept.
class TPamietliwy : public TKursy {
public:
    using TKursy::TKursy;
    bool JestCacheInterfejsow() const override { return true; }
};

// An offer that differs from TTaryfa only in its instance type, which is what decides whether the
// cache may keep it.
template<TTypInstancjiInt TYP> class TTaryfaTypu : public TTaryfa {
public:
    TYP_INSTANCJI(TYP);
};

class ObiektPlatformy : public TTestWatkow {
protected:
    TDostepTestowy Owner;
};

TEST_F(ObiektPlatformy, ZachowujeZnalezioneOProczSingletonowINiepulowanych) {
    // The second field is the identifiers that reach the owner when "a", "a", "A" are asked: "aA"
    // means the repeated "a" came from the cache, "aaA" that nothing was kept. Identifiers differ
    // by case, so "A" is always a new question. A failed lookup is not remembered either.
    const std::pair<TRef<IInterface>, QString> przypadki[] = {
        {Utworz<TTaryfa>(), u"aA"_s},
        {Utworz<TTaryfaTypu<tiThreadSingleton>>(), u"aA"_s},
        {Utworz<TTaryfaTypu<tiSingleton>>(), u"aaA"_s},
        {Utworz<TTaryfaTypu<tiSingleCallNoPooling>>(), u"aaA"_s},
        {nullptr, u"aaA"_s},
    };
    for (const auto& [oferta, pytania] : przypadki) {
        TDostepTestowy owner;
        owner.Oferta = oferta;
        const auto obiekt = Utworz<TPamietliwy>(&owner);
        for (const QString& ident : {u"a"_s, u"a"_s, u"A"_s})
            EXPECT_EQ(obiekt->DajInterfejs<ITaryfa>(ident).Wsk(), JakoInterfejs<ITaryfa>(oferta).Wsk());
        EXPECT_EQ(owner.Pytania.join(u""), pytania);
        // With the offer withdrawn, only a cached entry can still answer yes.
        owner.Oferta = nullptr;
        EXPECT_EQ(obiekt->JestInterfejs<ITaryfa>(u"a"_s), pytania == u"aA");
    }

    Owner.Oferta = Utworz<TTaryfa>();
    const auto zwykly = Utworz<TKursy>(&Owner);
    EXPECT_TRUE(zwykly->DajInterfejs<ITaryfa>() && zwykly->DajInterfejs<ITaryfa>());
    // Without the cache both lookups go to the owner.
    EXPECT_EQ(Owner.Pytania.size(), 2);
}

TEST_F(ObiektPlatformy, ZPuliCzysciSieRazGdyOdchodziOstatniUzytkownik) {
    const auto taryfa = Utworz<TTaryfa>();
    Owner.Oferta = taryfa;
    const auto wPuli = Utworz<TPamietliwy>(&Owner);
    // The three holders are the local variable, Owner.Oferta and the cache of wPuli; an emptied
    // cache leaves 2.
    const auto trzymaTaryfe = [&] { return taryfa->RefCount() == 3; };

    TRef<TPamietliwy> uzytkownik = wPuli;
    wPuli->OznaczZPuli();
    uzytkownik->DajInterfejs<ITaryfa>();
    // The count goes from 2 to 3 and back to 2; cleaning needs it to fall to 1, so the mark and
    // the cache stay.
    InterfejsUchwytu(DajUchwyt(*wPuli));  // a second user comes and goes
    EXPECT_TRUE(trzymaTaryfe());
    uzytkownik = nullptr;
    EXPECT_FALSE(trzymaTaryfe());

    // OznaczZPuli is not called again, so this fall to 1 cleans nothing.
    uzytkownik = wPuli;
    uzytkownik->DajInterfejs<ITaryfa>();
    uzytkownik = nullptr;
    EXPECT_TRUE(trzymaTaryfe());  // the mark is gone
}

TEST_F(ObiektPlatformy, NieliczonyOdmawiaZwolnieniaPokiJestWUzyciu) {
    auto obiekt = std::make_unique<TPomocnik>();
    EXPECT_EQ(obiekt->AddRef(), -1);
    // Zwolnij checks before it resets, so the error leaves the pointer and the object as they
    // were.
    EXPECT_EQ(TrescBledu([&] { Zwolnij(obiekt); }), u"TPomocnik.Destroy"_s);
    ASSERT_TRUE(obiekt);
    EXPECT_EQ(obiekt->Release(), -1);
    Zwolnij(obiekt);
    EXPECT_FALSE(obiekt);
    EXPECT_EQ(Log(), QString());
    // The temporary dies with one reference counted. A destructor must not throw, so the error
    // goes to the log, and it names the base because typeid in a base destructor no longer sees
    // the descendant.
    TPomocnik().AddRef();
    EXPECT_TRUE(Log().contains(u"Zwolniono obiekt w użyciu: TObiektPlatformy.Destroy"));
}

TEST_F(ObiektPlatformy, BladKonstruktoraNieJestZwolnieniemWUzyciu) {
    struct TZepsuty : TKursy {
        // The base has already set its count to 1 here; unless its destructor zeroed it, the log
        // would report an object in use.
        TZepsuty() { ZglosBlad(u"zepsuty"_s); }
    };
    EXPECT_THROW(Utworz<TZepsuty>(), Exception);
    EXPECT_EQ(Log(), QString());
}

TEST_F(ObiektPlatformy, WyjatekIdzieDoZapisuOwneraABezNiegoDoLogu) {
    struct TZapis : TLiczony, IZapisWyjatku {
        int ZapiszWyjatek(const QString& wyjatek, bool pokaz, const QString& komunikat, bool logujStos) override {
            // Answers 7 only when each argument arrives in its place, so swapped or lost ones give
            // -1.
            return wyjatek == u"tekst" && pokaz && komunikat == u"tytuł" && !logujStos ? 7 : -1;
        }
        void WyslijPlikBledowDoQV() override {}
    };
    const auto obiekt = Utworz<TKursy>(&Owner);
    EXPECT_EQ(obiekt->ZapiszWyjatek(u"tekst"_s, true, u"tytuł"_s), 0);
    EXPECT_TRUE(Log().contains(u"tytuł\rtekst")) << Log().toStdString();
    Owner.Oferta = Utworz<TZapis>();
    EXPECT_EQ(obiekt->ZapiszWyjatek(u"tekst"_s, true, u"tytuł"_s), 7);
}

TEST_F(ObiektPlatformy, AgregatLiczyISzukaPrzezKontroler) {
    TObiekt konfig;
    TDomyslnyDostepTestowy domyslny;
    domyslny.Oferta = Utworz<TTaryfa>();
    domyslny.KonfigProg = &konfig;

    const auto kontroler = Utworz<TKursy>();
    TObiektPlatformyAggregate agregat(kontroler.Wsk());
    // Counting goes to the controller, which rises from 1 to 2. The aggregate itself is on the
    // stack, so ref must be declared after it and is released first.
    const TRef<IQVDostep> ref = &agregat;
    EXPECT_EQ(kontroler->RefCount(), 2);
    EXPECT_EQ(agregat.DajInterfejs<IKursy>().Wsk(), kontroler.Wsk());
    EXPECT_TRUE(agregat.JestInterfejs<IKursy>());
    EXPECT_EQ(agregat.DajKonfigProg(), &konfig);

    // Neither controller can supply ITaryfa. DajInterfejs still finds it through the default
    // access, while the other two ask only the controller and get nothing.
    for (IInterface* bezTaryfy : std::initializer_list<IInterface*>{&Owner, nullptr}) {
        TObiektPlatformyAggregate inny(bezTaryfy);
        EXPECT_TRUE(inny.DajInterfejs<ITaryfa>());
        EXPECT_FALSE(inny.JestInterfejs<ITaryfa>());
        EXPECT_EQ(inny.DajKonfigProg(), nullptr);
    }
}

TEST(DaneZadaniaDB, NumerDajeTylkoZywyObiektWlasciwegoRodzaju) {
    TDanePlugBazoweDB dane;
    EXPECT_FALSE(dane.GetQVDBConnection<IKursy>());
    auto polaczenie = Utworz<TKursy>();
    dane.SetQVDBConnection(PolaczenieNaTekst(polaczenie.Wsk()));
    EXPECT_EQ(dane.GetQVDBConnection<IKursy>().Wsk(), polaczenie.Wsk());
    EXPECT_THROW(dane.GetQVDBConnection<ITaryfa>(), Exception);
    // The text in the record holds no reference, so the object dies here and its number must be
    // refused, not answered with none.
    polaczenie = nullptr;
    EXPECT_THROW(dane.GetQVDBConnection<IKursy>(), Exception);
}

}  // namespace
