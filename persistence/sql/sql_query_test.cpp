#include "db/sql_dialect.h"
#include "persistence/sql/sort_text.h"
#include "testing/persistence/deliveries.h"
#include "testing/printing.h"

namespace {

using F = TFiltrDostawProbnych;
const QString a = u"a"_s, b = u"b"_s;
const TDateTime Marzec = EncodeDate(2021, 3, 1), Koniec = EncodeDate(2021, 3, 31);

// The conditions, and each parameter behind a bar; dates as their numbers.
QString Opis(const TZapytSQL& zapytanie) {
    QString opis = zapytanie.GetWarunki();
    for (const TVariant& wartosc : zapytanie.DajParametry())
        opis +=
            u'|' + (wartosc.Typ() == varDate ? QString::number(wartosc.JakoDouble(), 'g', 10) : wartosc.JakoTekst());
    return opis;
}

struct TPrzypadekSQL {
    std::vector<TStala> Pola, Wartosci;
    void (*Krok)(TZapytSQL&);
    QStringView Oczekiwany;
};

}  // namespace

TEST(ZapytanieSQL, WarunkiZFiltra) {
    const TPrzypadekSQL przypadki[] = {
        {{F::nrIle, F::nrNumer}, {0, u"ż"},
            [](TZapytSQL& z) { z.SQLRowne(F::nrIle, a), z.SQLRowneUpper(F::nrNumer, b, false); },
            u" WHERE a =  :0 AND Upper (b) <>  :1|0|Ż"},
        {{F::nrIle}, {5},
            [](TZapytSQL& z) { z.SQLWieksze(F::nrIle, a, true), z.ZmienTypZlacz(twzsOR), z.SQLMniejsze(F::nrIle, b); },
            u" WHERE a >= :0 OR b < :1|5|5"},
        {{F::nrIle, F::nrNumer}, {5, u"x"},
            [](TZapytSQL& z) { z.SQLRowneLubNull(F::nrIle, a), z.SQLRowneLubNull(F::nrNumer, b); },
            u" WHERE (a =  :0 OR a is null) AND (b =  :1 OR (b is null or b = ''))|5|x"},
        {{F::nrNumer}, {u"abc"}, [](TZapytSQL& z) { z.SQLLike(F::nrNumer, a); }, u" WHERE a Like  :0|%abc%"},
        {{F::nrNumer}, {u"o'b"}, [](TZapytSQL& z) { z.SQLLikeUpper(F::nrNumer, a, true); },
            u" WHERE Upper (a) like 'O''B%'"},
        {{F::nrNumer}, {u"abcd"}, [](TZapytSQL& z) { z.SQLLike(F::nrNumer, a, false, 3); }, u" WHERE a =  :0|abc"},
        {{F::nrNumer}, {u"123456789"}, [](TZapytSQL& z) { z.SQLLike(F::nrNumer, a); }, u" WHERE a Like  :0|%123456789"},
        {{F::nrNumer}, {u"[a"}, [](TZapytSQL& z) { z.SQLLike(F::nrNumer, a), z.SQLLike(F::nrNumer, b, false, 2); },
            u" WHERE a Like  :0 AND b =  :1|%[[]a%|[a"},
        {{F::nrNumer}, {u"a%c"}, [](TZapytSQL& z) { z.SQLRowneLubLike(F::nrNumer, a); }, u" WHERE a like 'a%c%'"},
        {{F::nrNumer}, {u"ac"}, [](TZapytSQL& z) { z.SQLRowneLubLikeUpper(F::nrNumer, a); },
            u" WHERE Upper (a) =  :0|AC"},
        {{F::nrNumer}, {u"x"}, [](TZapytSQL& z) { z.SQLLikeUpperMulti(F::nrNumer, u"a,b"_s, u"t"_s); },
            u" WHERE (Upper (t.a) Like  :0 OR Upper (t.b) Like  :1)|%X%|%X%"},
        {{F::nrNumer}, {u"x"}, [](TZapytSQL& z) { z.SQLLikeBezPar(F::nrNumer, a, true); },
            u" WHERE Upper(a) like '%X%'"},
        // The cut falls where the apostrophe is doubled.
        {{F::nrNumer}, {u"123456789' or 1=1"}, [](TZapytSQL& z) { z.SQLLikeBezPar(F::nrNumer, a); },
            u" WHERE a like '123456789'''"},
        {{F::nrOd, F::nrDo}, {Marzec, Koniec},
            [](TZapytSQL& z) { z.ZmienTypZlacz(twzsOR), z.SQLZakresDat(F::nrOd, F::nrDo, a), z.DodajWarunek(b); },
            u" WHERE (a >=  :0 AND a <  :1) OR b|44256|44287"},
        // AND stands only inside of a range.
        {{F::nrDo, F::nrIle}, {Koniec, 5},
            [](TZapytSQL& z) {
                z.ZmienTypZlacz(twzsOR), z.SQLRowne(F::nrIle, b), z.SQLZakresDat(F::nrOd, F::nrDo, a);
                z.SQLZakresLiczb(F::nrIle, F::nrIle, b);
            },
            u" WHERE b =  :0 OR a <  :1 OR (b >=  :2 AND b <=  :3)|5|44287|5|5"},
        {{F::nrIle}, {5}, [](TZapytSQL& z) { z.SQLZakresLiczb(F::nrIle, F::nrIle, a); },
            u" WHERE a >=  :0 AND a <=  :1|5|5"},
        {{u"Okres.DataDo"}, {Koniec.Dni + 0.5}, [](TZapytSQL& z) { z.SQLZakresDat(F::nrOkres, a); },
            u" WHERE a <=  :0|44286.5"},
        {{u"Okres.DataOd", u"Okres.DataDo"}, {Marzec, Koniec}, [](TZapytSQL& z) { z.SQLZakresDat(F::nrOkres, a, b); },
            u" WHERE a >=  :0 AND b <  :1|44256|44287"},
        {{u"Numery.NumerOd", u"Numery.NumerDo"}, {1, 9}, [](TZapytSQL& z) { z.SQLZakresLiczb(F::nrNumery, a); },
            u" WHERE (a >=  :0 AND a <=  :1)|1|9"},
        {{F::nrIdWidok, F::nrListaID}, {4, u"7 9"}, [](TZapytSQL& z) { z.SQLDlaID(a, true, u"t."_s); },
            u" WHERE t.a =  :0 AND t.a in(7,9)|4"},
        {{}, {},
            [](TZapytSQL& z) {
                z.SQLRowneLubNull(F::nrIle, a), z.SQLLike(F::nrNumer, a), z.SQLZakresDat(F::nrOd, F::nrDo, a);
                z.SQLWZbiorze(a, {}), z.SQLDlaID(a), z.SQLNieWZbiorzeLubNull(a, TStringList(), false);
            },
            u""},
        {{}, {},
            [](TZapytSQL& z) {
                z.DodajWarunekParam(u"a=:0"_s, {1}), z.SQLWZbiorze(b, {2, 3});
            },
            u" WHERE a=:0 AND b in (:1,:2)|1|2|3"},
        {{}, {}, [](TZapytSQL& z) { z.SQLWZbiorze(a, u"O'Neil,,Smith"_s, true), z.SQLWZbiorze(b, u"x"_s, false); },
            u" WHERE Upper (a) in ('O''NEIL','SMITH') AND b =  :0|x"},
        {{}, {},
            [](TZapytSQL& z) {
                TStringList lista;
                lista.Add(u"x"_s);
                z.SQLNieWZbiorze(a, TPoleIntList{3}, 10), z.SQLNieWZbiorzeLubNull(b, lista, false);
            },
            u" WHERE not (a=3) AND (not (b in ('x')) OR (b is null or b = ''))"},
        {{}, {}, [](TZapytSQL& z) { z.OtworzNawias(), z.OtworzNawias(), z.ZamknijNawias(), z.ZamknijNawias(); }, u""},
        {{}, {}, [](TZapytSQL& z) { z.DodajWarunek(a), z.OtworzNawias(), z.ZamknijNawias(); }, u" WHERE a "},
        {{}, {}, [](TZapytSQL& z) { z.OtworzNawias(), z.ZerujDane(), z.DodajWarunek(a), z.DodajWarunek(b); },
            u" WHERE a AND b"},
    };
    for (const TPrzypadekSQL& przypadek : przypadki) {
        F filtr;
        filtr.Inicjuj(przypadek.Pola, przypadek.Wartosci);
        const auto zapytanie = Utworz<TZapytSQL>();
        zapytanie->SetDaneFiltra(&filtr);
        przypadek.Krok(*zapytanie);
        EXPECT_EQ(Opis(*zapytanie), przypadek.Oczekiwany);
    }
}

TEST(ZapytanieSQL, Bledy) {
    const auto zapytanie = Utworz<TZapytSQL>();
    EXPECT_EQ(TrescBledu([&] { zapytanie->ZmienTypZlacz(twzsAnd); }),
        u"Błąd składni zapytania SQL - próba ponownego ustawienia  typu 0");
    EXPECT_EQ(TrescBledu([&] { zapytanie->DodajWarunekPola(0, a, 1); }), u"nie określono danych widoku");
    F filtr;
    filtr.SetIle(1);
    zapytanie->SetDaneFiltra(&filtr);
    EXPECT_EQ(TrescBledu([&] { zapytanie->SQLWZbiorze(F::nrIle, a); }),
        u"Niewłaściwy typ pola dla SQLWZbiorze, spodziewany TPOleIntList");
}

TEST(ZapytanieSQL, TekstSortowaniaToTylkoKolumny) {
    for (const QStringView dobry : {u"a", u"t.Data DESC, Nazwa asc,2", u" Upper (t.Nazwa) desc", u"isnull(len(a), 0)"})
        EXPECT_TRUE(PoprawnyTekstSortowania(dobry)) << dobry;
    for (const QStringView zly :
        {u"a; drop table T", u"a drop table T", u"a desc shutdown", u"1delete", u"1.delete", u"a--", u"(select 1)",
            u"db_name()", u"dbo.f(a)", u"upper(a", u"a)", u"a,", u"'a'", u"a/**/", u"upper(a desc)"})
        EXPECT_FALSE(PoprawnyTekstSortowania(zly)) << zly;
    EXPECT_FALSE(PoprawnyTekstSortowania(u"len("_s.repeated(100'000)));
}

// A server takes 2,098 parameters, and no column twice in its order.
TEST(ZapytanieSQL, NieWysylaTegoCoSerwerOdrzuca) {
    const auto zapytanie = Utworz<TZapytSQL>();
    TArrayOfVariant liczby, teksty;
    for (int nr = 0; nr < 1500; ++nr) {
        liczby.emplace_back(nr * 2);
        teksty.emplace_back(u"o'x");
    }
    zapytanie->SQLWZbiorze(a, liczby);
    zapytanie->SQLWZbiorze(b, teksty);
    zapytanie->SQLWZbiorze(b, {1.5});
    EXPECT_EQ(zapytanie->DajParametry().size(), 1U);
    EXPECT_TRUE(zapytanie->GetWarunki().startsWith(u" WHERE (a in(0,2,4,")) << zapytanie->GetWarunki().left(40);
    EXPECT_TRUE(zapytanie->GetWarunki().endsWith(u",'o''x')) AND b in (:0)")) << zapytanie->GetWarunki().right(40);

    F filtr;
    zapytanie->SetDaneFiltra(&filtr);
    const std::pair<QString, QStringView> porzadki[] = {{u"t.A desc, B, t.a"_s, u"Order by t.A desc, B"},
        {u"isnull(A, 0),A,isnull(a,0) DESC,2"_s, u"Order by isnull(A, 0),A,2"}, {u"A, t.A"_s, u"Order by A, t.A"}};
    for (const auto& [sort, oczekiwany] : porzadki) {
        filtr.SetSortWidok(sort);
        zapytanie->GenerujSortSQL();
        EXPECT_EQ(zapytanie->GetSort(), oczekiwany);
    }
}

TEST(ZapytanieSQL, GenerowaneZnaDialektIMaper) {
    F filtr;
    filtr.Inicjuj({F::nrNumer, F::nrSortWidok}, {u"[a", u"Numer"}).UstawSortowanie({0}, {rsMalejaco});
    const auto zapytanie = Utworz<TGenZapytSQL>(Utworz<TSQLWgBazyMSSQL>());
    zapytanie->SetDaneFiltra(&filtr);
    zapytanie->SetSelekt(u"select"_s);
    zapytanie->SQLLike(F::nrNumer, a, true);
    zapytanie->GenerujSortSQL();
    EXPECT_EQ(zapytanie->DajZapytanie(), u"select  WHERE a like '[[]a%' Order by Numer");
    zapytanie->GetKtorePolaSQL().Maper().DodajPole(0, u"Id"_s);
    zapytanie->GenerujSortSQL();
    EXPECT_EQ(zapytanie->GetSort(), u"Order by Id desc");
}
