#include "base/core/user_port.h"
#include "base/model/class_description.h"
#include "base/model/class_kernel.h"
#include "example/goods.h"
#include "testing/printing.h"

TEST(JadroKlas, KlasyONazwie) {
    TJadroKlas jadro;
    jadro.RejestrujKlasy({&TTowar::KlasaStat(), &TFaktura::KlasaStat(), &TTowar::KlasaStat()});
    EXPECT_EQ(jadro.JestKlasaONazwie(u"ttowar"), &TTowar::KlasaStat());
    EXPECT_EQ(jadro.JestKlasaONazwie(u"TTowarCelny"), nullptr);
    TStringList lista;
    jadro.DajListeZnanychKlas(lista);
    EXPECT_EQ(lista.CommaText(), u"TFaktura,TTowar");
    EXPECT_EQ(lista.Objects(0), TObiektLinii(&TFaktura::KlasaStat()));
    jadro.WyrejestrujKlase(TTowar::KlasaStat());
    EXPECT_EQ(jadro.JestKlasaONazwie(u"TTowar"), nullptr);
}

TEST(JadroKlas, TypObiektowListy) {
    EXPECT_EQ(TJadroKlas::TypObiektowListy(&TListaTowarowCelnych::KlasaStat()), &TTowarCelny::KlasaStat());
    for (const TKlasa* inna : {&TTowar::KlasaStat(), &TListaObiektow::KlasaStat(), static_cast<const TKlasa*>(nullptr)})
        EXPECT_EQ(TJadroKlas::TypObiektowListy(inna), nullptr);
}

TEST(JadroKlas, FunkcjeEdycji) {
    TJadroKlas jadro;
    const TKlasa& klasa = TTowar::KlasaStat();
    const auto zwraca = [&] {
        const TFunEdycji funkcja = jadro.JestFunEdycji(klasa);
        TTowar towar;
        return funkcja ? int(funkcja(towar, false, nullptr)) : -1;
    };
    const TFunEdycji tak = [](TPole&, bool, TObiektBazowy*) { return true; };
    const TFunEdycji nie = [](TPole&, bool, TObiektBazowy*) { return false; };
    jadro.RejestrujFunEdycji(klasa, nullptr);
    EXPECT_EQ(zwraca(), -1);
    EXPECT_EQ(jadro.JestKlasaONazwie(u"TTowar"), &klasa);
    jadro.RejestrujFunEdycji(klasa, tak, true);
    jadro.RejestrujFunEdycji(klasa, nie, true);
    EXPECT_EQ(zwraca(), 1);
    jadro.RejestrujFunEdycji(klasa, nie);
    EXPECT_EQ(zwraca(), 0);
    EXPECT_FALSE(jadro.JestFunEdycji(TTowarCelny::KlasaStat()));
    jadro.RejestrujFunEdycji(klasa, nullptr);
    EXPECT_EQ(zwraca(), -1);
}

TEST(JadroKlas, OpisKlasy) {
    const TOpisKlasy& opis = JadroKlas().OpisKlasy(TTowarCelny::KlasaStat());
    EXPECT_EQ(&JadroKlas().OpisKlasy(TTowarCelny::KlasaStat()), &opis);
    EXPECT_EQ(opis.Nazwa(), u"TTowarCelny");
    EXPECT_EQ(opis.Modul(), u"goods");
    const TListaWlasciwosci& pola = *opis.ListaWlasciwosciLubNic();
    EXPECT_EQ(pola.GetIleObiektow(), 8);
    EXPECT_EQ(pola.JestPoleONazwie(u"skladniki"), TTowar::nrSkladniki);
    EXPECT_EQ(pola.JestPoleONazwie(u""), -1);
    EXPECT_EQ(pola[TTowar::nrSkladniki]->Typ, &TListaTowarowCelnych::KlasaStat());
}

namespace {

struct IKursy : virtual IInterface {
    static constexpr QUuid IID = "{6F9619FF-8B86-D011-B42D-00CF4FC964FF}"_guid;
    virtual int Kurs() const = 0;
};

struct TKursy : TLiczony, IKursy {
    explicit TKursy(int kurs) : FKurs(kurs) {}
    int Kurs() const override { return FKurs; }

private:
    const int FKurs;
};

struct TZapamietujacyPort : TPortUzytkownika {
    TZapamietujacyPort() { UstawPortUzytkownika(this); }
    ~TZapamietujacyPort() override { UstawPortUzytkownika(nullptr); }
    void PokazKomunikat(const QString&, const QString& tekst, TRodzajKomunikatu) override { Komunikaty += tekst; }
    QString Komunikaty;
};

}  // namespace

TEST(JadroKlas, OstatniZarejestrowanyInterfejs) {
    TJadroKlas jadro;
    TRef<IKursy> kursy;
    EXPECT_FALSE(jadro.DajInterfejsGdyBrak(kursy));
    EXPECT_EQ(TrescBledu([&] { jadro.DajInterfejsLubBlad<IKursy>(); }),
        u"brak interfejsu {6F9619FF-8B86-D011-B42D-00CF4FC964FF}");
    EXPECT_EQ(TrescBledu([&] { jadro.DajInterfejsLubBlad<IKursy>(u"Bez %s ani rusz"_s); }),
        u"Bez {6F9619FF-8B86-D011-B42D-00CF4FC964FF} ani rusz");

    const auto pierwszy = Utworz<TKursy>(1);
    const auto drugi = Utworz<TKursy>(2);
    jadro.RejestrujInterfejs(*pierwszy);
    jadro.RejestrujInterfejs(*drugi);
    jadro.RejestrujInterfejs(*pierwszy);  // keeps its place
    EXPECT_TRUE(jadro.DajInterfejsGdyBrak(kursy));
    EXPECT_EQ(kursy->Kurs(), 2);
    EXPECT_TRUE(jadro.WyrejestrujInterfejs(*drugi));
    EXPECT_FALSE(jadro.WyrejestrujInterfejs(*drugi));
    EXPECT_TRUE(jadro.DajInterfejsGdyBrak(kursy));
    EXPECT_EQ(kursy->Kurs(), 2);  // has one already
    EXPECT_EQ(jadro.DajInterfejsLubBlad<IKursy>()->Kurs(), 1);

    TZapamietujacyPort port;
    jadro.Zwolnij();
    EXPECT_EQ(port.Komunikaty, u"UWAGA!\rNiewyrejestrowane interfejsy z jądra:\r(anonymous namespace)::TKursy\r\n");
    jadro.Zwolnij();
    EXPECT_EQ(port.Komunikaty.count(u"UWAGA!"), 1);
    EXPECT_FALSE(jadro.DajInterfejs<IKursy>());
}

TEST(JadroKlas, NazwaPolaNaEkran) {
    const std::vector<std::pair<QString, QString>> nazwy = {{u"NrPola"_s, u"Nr pola"_s},
        {u"DataSADu"_s, u"Data SADu"_s}, {u"KodCN"_s, u"Kod CN"_s}, {u"Nr_Pola"_s, u"Nr  pola"_s}, {u"ABC"_s, u"ABC"_s},
        {u"aB"_s, u"a b"_s}, {u"_Wartosc_"_s, u"wartosc"_s}, {u""_s, u""_s}};
    for (const auto& [nazwa, naEkran] : nazwy)
        EXPECT_EQ(NazwaPolaNaEkran(nazwa), naEkran);
}
