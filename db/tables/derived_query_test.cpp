/*
 * Feeds queries with their order through JakoWewnetrzne and compares both results with the
 * expected text. The cases cover repeated and missing names, commas and "from" inside parentheses
 * or quotes, both ways of writing top, and text that is not a select.
 */
#include "db/tables/derived_query.h"
#include "testing/printing.h"

TEST(ZapytanieWewnetrzne, KolumnyMajaRozneNazwy) {
    const struct {
        QString Sql, Porzadek, Wewnetrzne, NaZewnatrz;
    } przypadki[] = {
        {u"select * from T"_s, u"A desc"_s, u"select * from T"_s, u"A desc"_s},
        {u"select d.Id, p.IdPoz as Id, p.Id X, d.[Id] from D, P"_s, u"P.IdPoz desc, d.Id,p.Lp ASC"_s,
            u"select d.Id, p.IdPoz as [Id_1], p.Id X, d.[Id] as [Id_2] from D, P"_s, u"[Id_1] desc, Id, Lp ASC"_s},
        {u"select distinct max(A, 1), case when A=1 then 'x, from ' end, a.A+b.A from T"_s, {},
            u"select distinct max(A, 1) as [Kolumna_1], case when A=1 then 'x, from ' end as [Kolumna_2], "
            "a.A+b.A as [Kolumna_3] from T"_s,
            {}},
        {u"select top 5 a.* from T a"_s, u"a.B"_s, u"select top 5 a.* from T a order by a.B"_s, u"B"_s},
        {u"select top (5) A from T"_s, {}, u"select top (5) A from T"_s, {}},
        {u"exec P"_s, {}, u"exec P"_s, {}},
    };
    // An empty order must stay empty, and an order by a column that comes from "*" loses just its
    // table prefix.
    for (const auto& [sql, porzadek, wewnetrzne, naZewnatrz] : przypadki) {
        const TZapytanieWewnetrzne wynik = JakoWewnetrzne(sql, porzadek);
        EXPECT_EQ(wynik.Sql, wewnetrzne);
        EXPECT_EQ(wynik.Porzadek, naZewnatrz);
    }
}
