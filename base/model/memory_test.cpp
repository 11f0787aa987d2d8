#include "base/core/values.h"
#include "base/model/memory.h"
#include "base/text/string_list.h"
#include "testing/printing.h"

TEST(Pamiec, ReguluBloku) {
    const std::pair<qint64, qint64> bloki[] = {{0, 16}, {12, 16}, {13, 20}, {16, 20}, {17, 24}};
    for (const auto& [bajty, blok] : bloki)
        EXPECT_EQ(RozmiarBlokuPamieci(bajty), blok) << bajty;
    EXPECT_EQ(PamiecTablicy(4, 0), 0);
    EXPECT_EQ(PamiecTablicy(4, 3), 24);
    EXPECT_EQ(PamiecTekstu(u""), 0);
    EXPECT_EQ(PamiecTekstu(u"abc"), 24);
    EXPECT_EQ(PamiecAnsi("abc"), 20);
    EXPECT_EQ(PamiecWide(u"abc"), 16);
    EXPECT_EQ(PamiecPWide(u"abc"), 5);
}

TEST(Pamiec, StalaIVariant) {
    const std::pair<TStala, qint64> stale[] = {
        {5, 0},
        {5LL, 16},
        {1.5, 16},
        {u"abc", 24},
        {QByteArray("abc"), 20},
        {TStala(vtPChar, "abc"_ba), 4},
        {TVariant(u"abc"), 20 + 24},
        {TVariant::Szeroki(u"abc"_s), 20 + 5},
        {TVariant(3), 20},
    };
    for (const auto& [stala, pamiec] : stale)
        EXPECT_EQ(PamiecVarRec(stala), pamiec) << int(stala.Rodzaj());
}

TEST(Pamiec, ListaTekstow) {
    TStringList lista;
    const qint64 pusta = PamiecListyTekstow(lista);
    lista.SetCapacity(4);
    lista.Add(u"abc"_s);
    EXPECT_EQ(PamiecListyTekstow(lista), pusta + PamiecTablicy(8, 4) + 24);
    EXPECT_EQ(PamiecListyWide(lista), pusta + PamiecTablicy(8, 4) + 16);
}
