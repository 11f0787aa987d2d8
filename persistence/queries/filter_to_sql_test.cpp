#include "base/records/view_data.h"
#include "db/driver/sqlite/sqlite_provider.h"
#include "db/sql_dialect.h"
#include "persistence/mapping/mapper.h"
#include "persistence/queries/filter_to_sql.h"
#include "persistence/sql/sql_query.h"
#include "testing/db/connections.h"
#include "testing/query_samples.h"
#include <QTemporaryDir>

class FiltrWSQL : public TTestZapytan {
protected:
    FiltrWSQL() {
        Maper.SetKlasaObiektu(&TPrzesylkaProbna::KlasaStat());
        Maper.SetAliasTabeli(u"t"_s);
        Maper.DodajKluczGlownyIPolaKlasy(0, {1, 2, 3, 4, 5, 7}, u"Nr"_s);
        Maper.DodajPole(u"Glowny.Ilosc", u"Ile"_s);
    }

    TRef<TZapytSQL> Przetlumacz(QStringView tekst, const TArrayOfVariant& parametry = {}) {
        auto zapytanie = Utworz<TZapytSQL>();
        Filtr.SetQVObjectClass(&TPrzesylkaProbna::KlasaStat());
        Filtr.SetQVObjectQuery(tekst.toString(), parametry);
        FiltrObiektowDoSQL(Filtr, *zapytanie, *Dialekt, true, Maper);
        return zapytanie;
    }

    TMaperObiektTabelaDB Maper;
    const TRef<ISQLWgBazy> Dialekt = Utworz<TSQLWgBazyMSSQL>();
};

TEST_F(FiltrWSQL, TekstyWarunkow) {
    const TPolskiUzytkownik uzytkownik;
    constexpr std::pair<QStringView, QStringView> Przypadki[] = {{u"order by nr", u""},
        {u"nr <> null", u"where (t.Nr is not null)"}, {u"kod = null", u"where ((t.Kod is null or t.Kod=''))"},
        {u"upper(kod) like :p", u"where (upper ( t.Kod ) like :0)"},
        {u"masa in ('1,5', 2)", u"where (t.Masa in ( 1.5 , 2 ))"}, {u"kod = 'O''B'", u"where (t.Kod = 'O''B')"},
        {u"dzien >= 2024-01-02", u"where (t.Dzien >= {d '2024-01-02'})"}};
    for (const auto& [tekst, sql] : Przypadki)
        EXPECT_EQ(Przetlumacz(tekst)->GetWarunki(), sql) << tekst;
    constexpr std::pair<QStringView, QStringView> Bledy[] = {{u"kwota = 1", u"nieobsługiwany typ wartości: 23"},
        {u"nr & 1 = 1", u"nieobsługiwany typ operatora: 15"},
        {u"exists(towary, where)", u"nieobsługiwany typ funkcji: 3"},
        {u"nr = 1) or (nr = 2", u"odd number of brackets in the object query"}};
    for (const auto& przypadek : Bledy)
        EXPECT_EQ(TrescBledu([&] { Przetlumacz(przypadek.first); }), przypadek.second);
}

TEST_F(FiltrWSQL, TeSameWierszeWPamieciIWBazie) {
    const QTemporaryDir katalog;
    const QString plik = katalog.filePath(u"baza.db"_s);
    UtworzBazeSQLite(plik);
    TBazaTestowa baza({u"sqlite"_s, 0, plik, {}, {}, {}});
    const TRef<IQVDBConnection> polaczenie = baza.Polaczenie();
    baza.Wykonaj(polaczenie,
        u"create table P (Nr int, Kod varchar(40) collate Polish_CS_AS, Masa float, Dzien date, Pilna bit, "
        "Opis varchar(40) collate Polish_CS_AS, Ile int)"_s);
    for (const TPrzesylkaProbna& p : Lista) {
        baza.Wykonaj(polaczenie,
            u"insert into P (Nr, Kod, Masa, Dzien, Pilna, Opis, Ile) values (:0,:1,:2,:3,:4,:5,:6)"_s,
            {p.Nr(), p.GetVariantowo(1), p.GetVariantowo(2), p.GetVariantowo(3), p.GetVariantowo(4), p.Opis().toUtf8(),
                p.DajJakoVariant(u"Glowny.Ilosc")});
    }
    struct TPytanie {
        QStringView Tekst, Numery;
        TArrayOfVariant Parametry = {};
    };
    TArrayOfVariant liczby, teksty;  // more than a server takes as parameters
    for (int nr = 0; nr < 3000; ++nr) {
        liczby.emplace_back(nr * 3 - 3000);
        teksty.emplace_back(u"O'%1"_s.arg(nr));
    }
    teksty.emplace_back(u"ABC");
    const TPytanie pytania[] = {{u"nr >= 2 and nr < 4", u"2 3"}, {u"kod = ABC", u"1"}, {u"kod = null", u"4"},
        {u"upper(kod) <> null", u"1 2 3"}, {u"dzien = :d", u"4", {TVariant::Null()}}, {u"nr > null", u""},
        {u"upper(kod) like 'AB%'", u"1 2"}, {u"kod like :p", u"3", {u"%'Br%"}}, {u"kod = 'O''Brien from X'", u"3"},
        {u"masa in ('1,5', 7)", u"1"}, {u"nr in (:l) or kod = :k", u"1 2 4", {TArrayOfVariant{1, 4}, u"abc"}},
        {u"nr in (:l)", u""}, {u"not (nr in (:l))", u"1 2 3 4"}, {u"nr > 2 and not upper(kod) in (:l)", u"3 4"},
        {u"not nr in (:l) and nr > :n", u"2 4", {liczby, 1}},
        {u"upper(kod) in (:l) or nr = 4", u"1 2 4", {TVariant(teksty)}}, {u"dzien > '2024-01-01'", u"2 3"},
        {u"dzien <= :d", u"1 2", {EncodeDate(2024, 6, 1)}}, {u"pilna = true", u"1 3"},
        {u"not (nr = 1 or nr = 2) and masa > 2", u"3"}, {u"nr * 2 - -1 > 6", u"3 4"}, {u"opis = 'Жук'", u"1"},
        {u"opis = :o", u"2", {u"Łódź"}}, {u"glowny.ilosc = 9", u"2"}, {u"kod = 'x'' or 1=1 --'", u""},
        {u"kod = ';drop/*:0?' or nr = :n", u"2", {2}}, {u"opis = :o", u"", {u"' or ''='"}}};
    for (const auto& [tekst, numery, parametry] : pytania) {
        const auto sql = Przetlumacz(tekst, parametry);
        EXPECT_LE(sql->DajParametry().size(), 2098U);
        const QString zapytanie = u"select Nr from P t "_s + sql->GetWarunki() + u" order by Nr"_s;
        EXPECT_EQ(Reszta(baza.Otworz(polaczenie, zapytanie, sql->DajParametry())), numery) << tekst;
        EXPECT_EQ(Numery(Filtr), numery) << tekst;
    }
}

TEST_F(FiltrWSQL, KolumnyIPorzadekTrafiajaDoDanychFiltra) {
    TQVDaneFiltraBazowe dane;
    dane.DodajKolumny({3}).UstawSortowanie({3});
    Filtr.SetQVObjectQuery(u"select distinct top 5 kod, Glowny.Ilosc order by Glowny.Ilosc desc, nr"_s);
    UstawDaneFiltraZObjQuery(Filtr, dane);
    ASSERT_EQ(dane.KtoreKolumny().IleParam(), 2);
    EXPECT_EQ(dane.KtoreKolumny().ParamToStr(0) + dane.KtoreKolumny().ParamToStr(1), u"1glowny.ilosc");
    EXPECT_EQ(dane.MaxIle(), 5);
    EXPECT_TRUE(dane.SelectDistinct());
    EXPECT_EQ(Maper.DajSortowanie(&dane.Sortowanie()), u"Order by t.Ile desc, t.Nr");
}
