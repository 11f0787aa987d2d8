#include "db/interface_list.h"
#include "testing/printing.h"
#include <thread>

namespace {

struct TSesja : TLiczony {
    explicit TSesja(int numer, std::function<void(int)> koniec = {}) : Numer(numer), Koniec(std::move(koniec)) {}
    ~TSesja() override {
        if (Koniec) Koniec(Numer);
    }
    int Numer;
    std::function<void(int)> Koniec;
};
struct TInny : TLiczony {};

TEST(ListaInterfejsow, DajePoKluczuIRodzaju) {
    TQVListaInterfejsow lista;
    EXPECT_TRUE(lista.DajInterfejsy<TSesja>().empty());
    lista.DodajInterfejs(u"B"_s, Utworz<TSesja>(2));
    lista.DodajInterfejs(u"b"_s, Utworz<TInny>());
    lista.DodajInterfejs(u"A"_s, Utworz<TSesja>(1));
    EXPECT_THROW(lista.DodajInterfejs(u"B"_s, Utworz<TSesja>(3)), EStringListError);

    EXPECT_EQ(lista.IleInterfejsow(), 3);
    EXPECT_EQ(lista.DajInterfejs<TSesja>(u"B"_s)->Numer, 2);
    EXPECT_TRUE(lista.JestInterfejs(u"b"_s));
    EXPECT_FALSE(lista.DajInterfejs<TSesja>(u"b"_s));
    EXPECT_FALSE(lista.JestInterfejs(u"a"_s));
    EXPECT_FALSE(lista.DajInterfejs<TSesja>(u"a"_s));
    const auto sesje = lista.DajInterfejsy<TSesja>();
    ASSERT_EQ(sesje.size(), 2U);
    EXPECT_EQ(sesje[0]->Numer, 1);
}

TEST(ListaInterfejsow, ZwalniaOdKoncaAKoniecObiektuMozeJejUzyc) {
    std::vector<int> zwolnione;
    TQVListaInterfejsow lista;
    for (const int numer : {2, 4, 1, 3})
        lista.DodajInterfejs(QString::number(numer), Utworz<TSesja>(numer, [&](int ktora) {
            EXPECT_FALSE(lista.UsunInterfejs(QString::number(ktora)));
            zwolnione.push_back(ktora);
        }));

    EXPECT_TRUE(lista.UsunInterfejs(u"2"_s));
    lista.Zeruj();
    EXPECT_EQ(zwolnione, std::vector({2, 4, 3, 1}));
    EXPECT_EQ(lista.IleInterfejsow(), 0);
}

TEST(ListaInterfejsow, SluzyWieluWatkom) {
    TQVListaInterfejsow lista;
    const auto pracuj = [&](int numer) {
        const QString klucz = QString::number(numer);
        for (int i = 0; i < 1000; ++i) {
            lista.DodajInterfejs(klucz, Utworz<TSesja>(numer));
            EXPECT_FALSE(lista.DajInterfejsy<TSesja>().empty());
            EXPECT_TRUE(lista.UsunInterfejs(klucz));
        }
    };
    const std::jthread watki[] = {std::jthread(pracuj, 1), std::jthread(pracuj, 2), std::jthread(pracuj, 3)};
}

}  // namespace
