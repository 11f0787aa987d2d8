/*
 * Checks registration and lookup in the registrar: plain and generic interfaces, listeners chosen
 * by mask, and database schemas. Each test starts with an empty registrar whose owner is a test
 * access object, registers sample classes and then asks for instances. Comparing addresses of
 * KlasaUslugi constants shows which entry was chosen, and Owner() shows that the owner reached the
 * constructor.
 */
#include "services/db_schema.h"
#include "services/service_registrar.h"
#include "testing/sample_services.h"
#include "testing/threads.h"

namespace {

// One template for several type arguments, so an entry has to be told apart by more than the IID.
template<class T> class TRejestr : public TObiektPlatformyRC, public IRejestr<T> {
public:
    using TObiektPlatformyRC::TObiektPlatformyRC;
};

// Declares a mask but does not implement ISluchaczWiad, so the search must step over it.
class TNieSlucha : public TKursy {
public:
    using TKursy::TKursy;
    static QStringList MaskiWiad() { return {u"Kursy.Stare"_s}; }
};

// The family picks the masks as well, so one template gives two listeners that both claim
// addresses starting with "Kursy.".
template<TRodzinaKlasy RODZINA, TTypInstancjiInt TYP = tiSingleton>
class TSlucha : public TKursy, public ISluchaczWiad {
public:
    using TKursy::TKursy;
    TYP_INSTANCJI(TYP);
    static constexpr TRodzinaKlasy Rodzina = RODZINA;
    static QStringList MaskiWiad() {
        if (RODZINA == TRodzinaKlasy::Uslugi) return {u"Kursy.*"_s, u"Taryfa.*"_s};
        return {u"\"A.B\".*"_s, u"Kursy.Daj"_s};
    }

    int OdbierzWiad(const QByteArray&, const QByteArray&, IOdbiorcaWiad*) override { return 0; }
    int IleMasekWiad() override { return 0; }
    QByteArray DaneMasekWiad(int) override { return {}; }
};
using TKontekst = TSlucha<TRodzinaKlasy::Kontekst>;
using TUslugi = TSlucha<TRodzinaKlasy::Uslugi>;

class RejestratorUslug : public testing::Test {
protected:
    template<class I> IQVRejestratorUslugEx::TInstancja Daj(const QString& ident = {}) {
        // DajIdent puts the name of a generic interface into the identifier, as a lookup by type
        // does.
        return Rejestrator->DajInstancje(OpisInterfejsu<I>, TObslugaInterfejsow::DajIdent<I>(ident));
    }

    TDostepTestowy Owner;
    // Declared after Owner, so it is destroyed first and its owner pointer stays good.
    const TRef<TQVRejestratorUslug> Rejestrator = Utworz<TQVRejestratorUslug>(&Owner);
};

TEST_F(RejestratorUslug, ZwyklyIdentyfikatorNieWybieraWpisu) {
    TZapiski zdarzenia;
    Rejestrator->OnGdyRejestrujInterfejs = [&](const QUuid&, const TKlasaUslugi* klasa, const QString& ident) {
        zdarzenia.Dodaj(ident + u':' + (klasa ? klasa->Nazwa() : u"-"_s));
    };
    IQVRejestratorUslug& rejestrator = *Rejestrator;
    rejestrator.RejestrujUslugi<TKursy, IKursy, IPulowany>();
    rejestrator.RejestrujKontekst<TTaryfa, ITaryfa>();
    rejestrator.RejestrujObiektPlatformy<TTaryfa, IQVDostep>();
    rejestrator.RejestrujInterfejs<ISerwerCzasu>([](const TZamowienie&) { return nullptr; }, u"x"_s);
    // There is one event for each interface, so TKursy, registered for two, is reported twice. The
    // bare factory has no class and shows as "-".
    EXPECT_EQ(zdarzenia.Tekst(), u"RU_USL:TKursy RU_USL:TKursy RU_KNT:TTaryfa RU_OBIEKTPLATFORMY:TTaryfa x:-"_s);

    // Nothing is registered as "Archiwum", yet the same entry answers.
    for (const QString& ident : {QString(), u"Archiwum"_s}) {
        const auto [obiekt, klasa] = Daj<IKursy>(ident);
        ASSERT_EQ(klasa, &KlasaUslugi<TKursy>);
        EXPECT_EQ(dynamic_cast<TKursy&>(*obiekt).Owner(), &Owner);
    }
    // The factory's entry counts as present although it gives no object.
    EXPECT_TRUE(Rejestrator->JestInterfejs(ISerwerCzasu::IID));
    EXPECT_FALSE(Daj<ISerwerCzasu>().Obiekt);
    EXPECT_FALSE(Rejestrator->JestInterfejs(IQVDBSchema::IID));
    const TKlasaUslugi *taryfa = &KlasaUslugi<TTaryfa>, *kursy = &KlasaUslugi<TKursy>;
    // The later TTaryfa entries come before those of TKursy, each class is repeated for its two
    // interfaces, and the factory is missing because it has no class.
    EXPECT_EQ(Rejestrator->DajListeKlas(), std::vector({taryfa, taryfa, kursy, kursy}));
}

TEST_F(RejestratorUslug, InterfejsGenerycznyWybieraSieNazwaIIdentyfikatorem) {
    Rejestrator->RejestrujInterfejsGeneryczny<TRejestr<int>, IRejestr<int>>();
    Rejestrator->RejestrujInterfejsGeneryczny<TRejestr<char>, IRejestr<char>>(u"UE"_s);

    EXPECT_EQ(Daj<IRejestr<int>>().Klasa, &KlasaUslugi<TRejestr<int>>);
    EXPECT_EQ(Daj<IRejestr<char>>(u"UE"_s).Klasa, &KlasaUslugi<TRejestr<char>>);
    // There is no falling back between entries: one registered with "UE" is not found without it,
    // nor the other way round.
    EXPECT_FALSE(Daj<IRejestr<char>>().Obiekt || Daj<IRejestr<int>>(u"UE"_s).Obiekt);

    const QString guid = u"{C0000000-0000-0000-0000-000000000000}"_s;
    // A bare "UE" carries no generic name, so the type argument is unknown and the lookup must
    // fail loudly.
    EXPECT_EQ(TrescBledu([&] { Rejestrator->DajInstancje(OpisInterfejsu<IRejestr<int>>, u"UE"_s); }),
        u"Brak identyfikatora interfejsu generycznego "_s + guid
            + u".\rDo pobrania interfejsu generycznego można użyć tylko metody generycznej DajInterfejs <Interfejs>."_s);
    // The generic registration refuses a class without the interface at once.
    EXPECT_EQ(TrescBledu([&] { Rejestrator->RejestrujInterfejsGeneryczny<TKursy, IRejestr<int>>(); }),
        u"nie znaleziono interfejsu: "_s + guid);
}

TEST_F(RejestratorUslug, KlasaBezSwojegoInterfejsuToBlad) {
    // This direct registration accepts the mismatch; it comes out only when an object is made.
    Rejestrator->RejestrujInterfejs({IKursy::IID, {}, &KlasaUslugi<TTaryfa>});
    EXPECT_EQ(TrescBledu([&] { Daj<IKursy>(); }), u"zarejestrowana klasa nie realizuje deklarowanego interfejsu"_s);
}

TEST_F(RejestratorUslug, SluchaczaWybieraPierwszaMaskaOTymPoczatku) {
    // TTaryfa has no masks and adds none, so five remain from the other three classes.
    Rejestrator->RejestrujSluchacza<TTaryfa>();
    Rejestrator->RejestrujSluchacza<TNieSlucha>();
    Rejestrator->RejestrujSluchacza<TKontekst>();
    Rejestrator->RejestrujSluchacza<TUslugi>();

    QStringList maski;
    // Runs from 0 to 6 for five masks; both ends give empty texts, hence the spaces around the
    // expected line.
    for (int nr = 0; nr <= Rejestrator->IleMasekWiad() + 1; ++nr)
        maski += Rejestrator->DaneMasekWiad(nr);
    EXPECT_EQ(maski.join(u' '), u" Kursy.Stare \"A.B\".* Kursy.Daj Kursy.* Taryfa.* "_s);

    // "Kursy.Cokolwiek" first meets TNieSlucha, which is no listener, then "Kursy.Daj" of
    // TKontekst; the part after the dot is not compared. "Taryfa" has no dot, but the search adds
    // one, so it fits "Taryfa.*".
    const std::pair<QString, QString> przypadki[] = {
        {u"Kursy.Cokolwiek"_s, u"kontekst"_s},
        {u"\"A.B\".C"_s, u"kontekst"_s},
        {u"\"A.C\".C"_s, {}},
        {u"Taryfa"_s, u"singleton"_s},
        {u"Kurs.Daj"_s, {}},
        {{}, {}},
    };
    for (const auto& [adres, kto] : przypadki) {
        const auto [nowy, singleton] = Rejestrator->DajSluchacza(adres);
        // TKontekst is also marked tiSingleton, but only the service family is answered with a
        // class, so a context comes as a new object.
        EXPECT_EQ(dynamic_cast<TKontekst*>(nowy.Wsk()) != nullptr, kto == u"kontekst") << adres.toStdString();
        EXPECT_EQ(singleton, kto == u"singleton" ? &KlasaUslugi<TUslugi> : nullptr) << adres.toStdString();
    }
}

TEST_F(RejestratorUslug, UslugiKtoreNieSaSingletonemSluchajaNowaInstancja) {
    // The same family with a narrower instance type: being a service is not enough to be answered
    // with the class.
    Rejestrator->RejestrujSluchacza<TSlucha<TRodzinaKlasy::Uslugi, tiThreadSingleton>>();
    const auto [nowy, singleton] = Rejestrator->DajSluchacza(u"Kursy.Daj");
    ASSERT_TRUE(nowy && !singleton);
    EXPECT_EQ(dynamic_cast<TKursy&>(*nowy).Owner(), &Owner);
}

TEST_F(RejestratorUslug, SchematyIWszystkoInneZnikajaRazem) {
    Rejestrator->RejestrujDBScheme<TdtmQVDBSchemaWersjonator>();
    Rejestrator->RejestrujUsluge<TKursy, IKursy>();
    Rejestrator->RejestrujSluchacza<TUslugi>();
    ASSERT_EQ(Rejestrator->DajIleDBSchem(), 1);
    EXPECT_EQ(dynamic_cast<TdtmQVDBSchemaWersjonator&>(*Rejestrator->DajDBSchema(0)).Owner(), &Owner);
    // Numbers on both sides of the only valid one, 0, give none.
    EXPECT_FALSE(Rejestrator->DajDBSchema(1) || Rejestrator->DajDBSchema(-1));

    // One call must empty all three stores: schemas, masks and interface entries.
    Rejestrator->WyrejestrujUslugi();
    EXPECT_EQ(Rejestrator->DajIleDBSchem(), 0);
    EXPECT_EQ(Rejestrator->IleMasekWiad(), 0);
    EXPECT_FALSE(Daj<IKursy>().Obiekt);
}

}  // namespace
