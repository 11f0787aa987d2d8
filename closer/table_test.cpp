// The table itself: old records, the rows of the view, and databases of older versions.
#include "closer/closer_handler.h"
#include "closer/table/schema.h"
#include "closer/table/services.h"
#include "testing/closer_fixture.h"
#include "testing/db/open_database.h"
#include <QDir>

namespace {

struct TablicaZorvan : TTestOtwartegoZamykacza {
    void Dodaj(TDateTime kiedy, const TVariant& opis = {}, const TVariant& przetworzono = {}) {
        Baza()->ExecSQL(u"insert into Zorvan (DataDodaniaWpisu, Opis, Przetw_Cz1) values (:0, :1, :2)"_s,
            {kiedy, opis, przetworzono});
    }
    static TDateTime DniTemu(int dni) { return {Now().Dni - dni}; }
    static TDateTime DoUsuniecia() { return IncMonth(Now(), -12 * LataDoUsuniecia); }
    static TRef<IUslugiZorvan> Uslugi() { return TQVDostep::DajLubBlad<IUslugiZorvan>(); }
    QString Stany() const {
        return Wiersze("select substr(Opis,1,40), Przetw_Cz2 is not null from Zorvan order by Id_Zorvan");
    }
};

using StaraTablica = TTestZamykacza;

}  // namespace

TEST_F(TablicaZorvan, CyklPrzeterminowujeIUsuwaTylkoWTle) {
    const TDateTime stary = DniTemu(DniDoPrzeterminowania + 1);
    Dodaj(DniTemu(DniDoPrzeterminowania - 1));
    Dodaj(stary);
    Dodaj(stary, u"stary"_s);
    Dodaj(stary, QString(RozmiarOpisuZorvan, u'x'));
    Dodaj({DoUsuniecia().Dni + 1}, u"przejęty"_s, Now());
    Dodaj({DoUsuniecia().Dni - 0.01});
    EXPECT_EQ(Host.Wyslij({}), 60'000);
    EXPECT_EQ(Wiersze("select count(*), count(Przetw_Cz2) from Zorvan"), u"6,0"_s);

    EXPECT_EQ(CyklWTle(), 86'400'000);
    EXPECT_EQ(Stany(),
        u"NULL,0;(Przeterminowany),1;(Przeterminowany) stary,1;(Przeterminowany) %1,1;przejęty,0"_s.arg(
            QString(22, u'x')));
    const QString log = Log();
    EXPECT_TRUE(log.contains(u"Zorvan.UsunPrzeterminowane: Usunięto wpisy starsze niż 2 lata (1)"));
    EXPECT_TRUE(
        log.contains(u"Zorvan.UstawPrzeterminowane: Oznaczono jako przeterminowane wpisy starsze niż 21 dni (3)"));
    CyklWTle();
    EXPECT_EQ(Log(), log);
}

TEST_F(TablicaZorvan, BladUsuwaniaNieWstrzymujeOznaczania) {
    Dodaj(DoUsuniecia());
    Wiersze("create trigger Zakaz before delete on Zorvan begin select raise(abort, 'nie wolno'); end");
    EXPECT_EQ(CyklWTle(), TObslugaKomZorvan::CyklMs);
    EXPECT_TRUE(Log().contains(u"nie wolno"));
    EXPECT_EQ(Stany(), u"(Przeterminowany),1"_s);
}

TEST_F(TablicaZorvan, PojedynczeWpisy) {
    Dodaj(Now(), u"opis"_s);
    Dodaj(Now(), QString(RozmiarOpisuZorvan, u'x'));
    for (const int id : {1, 1, 2, 3})
        Uslugi()->UstawPrzetrminowawny(id);
    EXPECT_TRUE(Stany().startsWith(u"(Przeterminowany) (Przeterminowany) opis,1;(Przeterminowany) xxx"));
    Uslugi()->UstawDoPrzetworzenia(1);
    EXPECT_TRUE(Uslugi()->UsunWgId(2, u"drugi"_s));
    EXPECT_FALSE(Uslugi()->UsunWgId(3, u"trzeci"_s));
    EXPECT_EQ(Stany(), u"NULL,0"_s);
    EXPECT_TRUE(Log().contains(u"Zorvan: Ręcznie usunięto wpis: drugi") && !Log().contains(u"trzeci"));
}

TEST_F(TablicaZorvan, WieleWpisowJakPoJednym) {
    for (int nr = 0; nr < 2; ++nr) {
        Dodaj(Now());
        Dodaj(Now(), u"opis"_s);
        Dodaj(Now(), QString(RozmiarOpisuZorvan, u'x'));
    }
    const auto opisy = [&](const std::string& zakres) {
        return Wiersze(("select Opis, Przetw_Cz1 is null, Przetw_Cz2 is null from Zorvan where Id_Zorvan " + zakres
            + " order by Id_Zorvan")
                           .c_str());
    };
    for (const int id : {1, 2, 3})
        Uslugi()->UstawPrzetrminowawny(id);
    Uslugi()->UstawPrzetrminowawny({4, 5, 6});
    EXPECT_EQ(opisy("> 3"), opisy("< 4"));
    Uslugi()->UstawDoPrzetworzenia({4, 5});
    EXPECT_EQ(opisy("in (4,5)"), u"NULL,1,1;NULL,1,1");
    EXPECT_FALSE(Uslugi()->UsunWgId({1, 2, 7}, {u"a"_s, u"b"_s, u"c"_s}));  // the last is not there
    EXPECT_TRUE(Uslugi()->UsunWgId({1, 2}, {u"pierwszy"_s, u"drugi"_s}));
    EXPECT_EQ(Wiersze("select Id_Zorvan from Zorvan order by Id_Zorvan"), u"3;4;5;6");
    EXPECT_EQ(Log().count(u"Ręcznie usunięto wpis"), 2);
}

TEST_F(TablicaZorvan, WierszeWidokuWgFiltra) {
    Zwolnij(*ZwolnionySAD(u"C"_s, u"3171"_s, 2));
    Dodaj(DniTemu(10), u"opis"_s, Now());
    TListaWidokZorvan lista;
    const auto wiersze = [&](TStale pola, TStale wartosci) {
        TDaneWidokuZorvan filtr;
        filtr.WpiszDane(pola, wartosci);
        Uslugi()->Wczytaj(&lista, &filtr);
        QString identyfikatory;
        for (const TWidokZorvan& wpis : lista)
            identyfikatory += QString::number(wpis.IdZorvan());
        return identyfikatory;
    };
    EXPECT_EQ(wiersze({u"MaxIle"}, {2}), u"32"_s);
    EXPECT_EQ(wiersze({u"DaneLike"}, {u"A-1"}), u"2"_s);
    EXPECT_EQ(wiersze({u"NiePrzetwCz1", u"NiePrzetwCz2"}, {true, true}), u"21"_s);
    EXPECT_EQ(wiersze({u"WpisDataPocz", u"WpisDataKon"}, {DniTemu(11), DniTemu(9)}), u"3"_s);
    ASSERT_EQ(wiersze({u"WpisDataPocz"}, {DniTemu(-1)}), u"321"_s);
    EXPECT_EQ(lista[0]->DaneWyswietl() + lista[0]->Opis(), u"opis"_s);
    EXPECT_EQ(lista[2]->DaneWyswietl(), u"A-0 (2024-03-05) [A] [A0]"_s);
    EXPECT_FALSE(lista[2]->GetMaWartosc(TWidokZorvan::nrPrzetwCz1));
}

// Dane keeps its letters in a form of its own, which other programs read.
TEST_F(TablicaZorvan, PolskieLiteryWpisuDajaSieCzytacIZnalezc) {
    const auto sad = ZwolnionySAD(u"C"_s, u"3171"_s);
    sad->WpiszDane({u"P49SkladCelny.Miejsce"}, {u"[1] SKŁAD Łódź"});
    Zwolnij(*sad);
    const std::pair<QStringView, int> przypadki[] = {{u"SKŁAD", 1}, {u"skład łódź", 1}, {u"ŁÓDŹ", 1}, {u"a-0", 1},
        {u"SKŻAD", 0}, {u"LODZ", 0}, {u"[1] skład", 1}, {u"[A0]", 0}};
    for (const auto& [szukany, ile] : przypadki) {
        TDaneWidokuZorvan filtr;
        filtr.SetDaneLike(szukany.toString());
        TListaWidokZorvan lista;
        Uslugi()->Wczytaj(&lista, &filtr);
        EXPECT_EQ(lista.GetIleObiektow(), ile) << szukany;
        if (ile) {
            EXPECT_TRUE(lista[0]->Dane().contains(u"\"[1] SKŁAD Łódź\"")) << QStringView(lista[0]->Dane());
        }
    }
}

TEST_F(StaraTablica, KazdaWersjaDochodziDoBiezacej) {
    const QString przeniesione = u",S1,NULL,%1;S2,NULL,NULL,%1;"_s;
    const struct {
        int Wersja;
        QString Wiersze;  // both identifiers, the description, and whether the row has a date
    } przypadki[] = {
        {199, {}},
        {200, przeniesione.arg(1) + u"NULL,NULL,Przeterminowany,1"_s},
        {201, przeniesione.arg(1) + u"NULL,NULL,Przeterminowany,1"_s},
        {202, przeniesione.arg(0) + u"NULL,NULL,Przeterminowany,0"_s},
        {203, przeniesione.arg(0) + u"Przeterminowany,NULL,NULL,0"_s},
        {204, przeniesione.arg(0) + u"Przeterminowany,NULL,NULL,0"_s},
        // The current one. A new column without a new version fails here.
        {205, u"NULL,NULL,NULL,0;S1,NULL,NULL,0;S2,NULL,NULL,0;Przeterminowany,NULL,NULL,0"_s},
    };
    for (const auto& [wersja, wiersze] : przypadki) {
        for (const QString& plik : QDir(Katalog.path()).entryList({u"suite.db*"_s}))
            QFile::remove(Katalog.filePath(plik));
        IleMasekWiad();  // starts the program
        {
            TWzorzecTablicy wzorzec = TdtmQVDBSchema::GetDBSchema<TdtmQVDBSchemaZorvan>()->DajWzorceTablic().front();
            wzorzec.FieldDefs.resize(wersja < 200 ? 4 : wersja < 202 ? 12 : wersja < 203 ? 13 : 14);
            wzorzec.IndexDefs.resize(1);
            const auto pula = NowaPulaBaz(u"STARA"_s);
            const auto schema = NowaSchema(Format(u"QVDBVER_Zorvan=%d.%.2d", {wersja / 100, wersja % 100}), {wzorzec});
            const auto baza = pula->GetDatabase(
                schema.Wsk(), OpcjeBazyWbudowanej(PlikBazy).get(), SesjaDomyslna.toString(), true, false);
            ASSERT_TRUE(baza);
            baza->ExecSQL(u"insert into Zorvan (Data_Przetworzenia_Sklad) values (:0)"_s, {Now()});
            if (wersja < 200) baza->ExecSQL(u"insert into Zorvan (Rodzaj) values (1)"_s);
            for (const QStringView wiersz : {u"'31','71','S1'", u"'71','00','S2'", u"'71','00','Przeterminowany'"})
                if (wersja >= 200)
                    baza->ExecSQL(u"insert into Zorvan (Proc_Cz1, Proc_Cz2, Ident_Cz1) values (%1)"_s.arg(wiersz));
        }
        ASSERT_TRUE(Otwiera()) << wersja << QStringView(Log());
        EXPECT_EQ(
            Wiersze("select Ident_Cz1, Ident_Cz2, Opis, DataDodaniaWpisu is not null from Zorvan order by Id_Zorvan"),
            wiersze)
            << wersja;
        EXPECT_EQ(Baza()->GetSchemaVersion(u"Zorvan"_s), 205);
        Zwolnij(*ZwolnionySAD(u"C"_s, u"3171"_s));
        Wyladuj();
    }
}
