/*
 * Saves, inserts, updates and deletes deliveries through their context and then compares what the
 * database holds. Stan() gives that as text: the numbers of the deliveries, a slash, and each
 * position as its master's key and its goods, so "A;C / 1,a1" is two deliveries and one position.
 * Tests in Zapis start empty, those in Zmiany with three deliveries. Hooks and small derived
 * contexts make a step fail or run extra statements midway, to show that a change is kept or
 * undone as a whole and that objects lose keys that were rolled back.
 */
#include "testing/persistence/delivery_fixture.h"

namespace {

class Zapis : public TTestDostaw {};
class Zmiany : public TTestDostaw {
protected:
    // Every test here starts from A with a1 and a2, B with b1, and C with c1, under the keys 1, 2
    // and 3.
    Zmiany() { ZapiszTrzy(); }
};

// 21 characters, more than a position can store. Saving it fails, which breaks off a save after
// other rows were written.
constexpr QStringView ZaDlugi = u"za długa nazwa towaru";

}  // namespace

TEST_F(Zapis, ObiektWracaTakiJakZapisany) {
    T dostawa;
    Wypelnij(dostawa, u"Ż'1"_s, {u"śruby", u"łożyska"}).Zwroty().Dodaj().SetTowar(u"złom"_s);
    // Values that are easily damaged on the way: a leap day with a time, letters of several
    // scripts, a blob beginning with a zero byte (hence its explicit length), and a field of a
    // nested object given by its path.
    dostawa.WpiszDane(
        {T::nrWartosc, T::nrData, T::nrPilna, T::nrUwagi, T::nrNadawca, T::nrSkan, T::nrAutor, u"Adres.Miasto"},
        {Currency::ZeSkali(123'456'789), EncodeDate(2024, 2, 29).OGodzinie(EncodeTime(6, 0, 0)), true, u"Łódź 中",
            u"Жук Ń", QByteArray("\0\xFF", 2), u"Ola", u"Ełk"});
    TObiektSterZapisz ster;
    ASSERT_TRUE(Dostawy->Zapisz(dostawa, {.Param = &ster}));
    // Only the delivery counts, not its two positions and its return.
    EXPECT_EQ(ster.IleZapisano(), 1);
    EXPECT_EQ(dostawa.GUID().size(), 22);
    // The context of the positions is shared, so a save must not leave it in a master-detail mode.
    EXPECT_EQ(Pozycje->GetTrybRelacjiMasterDetail(), ttrBezRelacji);

    T wczytana;
    wczytana.SetdbID(dostawa.dbID());
    ASSERT_TRUE(Dostawy->Wczytaj(&wczytana));
    EXPECT_EQ(wczytana.GetJakoString(), dostawa.GetJakoString());
}

TEST_F(Zapis, DetaleIdaZaLista) {
    ZapiszTrzy();
    T a, b;
    Dostawy->Wczytaj(&a, 1);
    Dostawy->Wczytaj(&b, 2);
    a.Pozycje().UsunObiekt(0);
    a.Pozycje()[0]->SetTowar(u"a3"_s);
    a.Pozycje().DopiszObiekt(*b.Pozycje()[0]);  // a copy, with the key of B's row
    a.SetAutor(u"inny"_s);
    ASSERT_TRUE(Dostawy->Zapisz(a));
    // a1 left the list and its row is deleted; a2 is rewritten in place as a3. The copy of b1
    // belongs to another master, so it gets a new row at the end and B keeps its own.
    EXPECT_EQ(Stan(), u"A;B;C / 1,a3;2,b1;3,c1;1,b1");
    // Saving over an existing row leaves Autor alone, although the object holds a new value.
    EXPECT_EQ(Wiersze(u"select Autor from Dostawy where Id=1"_s), u"NULL");

    // Without its key B is stored as a new delivery, 4. Its position still has the key of the old
    // row, which must stay with delivery 2.
    b.SetMaWartosc(T::nrdbID, false);
    ASSERT_TRUE(Dostawy->Zapisz(b));
    EXPECT_EQ(Stan(), u"A;B;C;B / 1,a3;2,b1;3,c1;1,b1;4,b1");
}

TEST_F(Zapis, DetalSkopiowanyWTejSamejLiscieDostajeWlasnyWiersz) {
    ZapiszTrzy();
    T dostawa;
    ASSERT_EQ(Dostawy->Otworz(&dostawa, 1), woOK);
    TListaPozycjiProbnych& pozycje = dostawa.Pozycje();
    // Key and master both equal those of the source, so only the repetition within the list shows
    // that the copy needs its own row.
    pozycje.DopiszObiekt(*pozycje[0]);
    pozycje[2]->SetTowar(u"kopia"_s);
    ASSERT_TRUE(Dostawy->Zapisz(dostawa));
    EXPECT_EQ(Stan(), u"A;B;C / 1,a1;1,a2;2,b1;3,c1;1,kopia");
    EXPECT_EQ(Wiersze(u"select count(distinct GUID) from Pozycje"_s), u"5");
}

TEST_F(Zapis, DetalPrzeniesionyDoInnejListyStoiTylkoWNiej) {
    T dostawa;
    Wypelnij(dostawa, u"A"_s, {u"p"}).Zwroty().Dodaj().SetTowar(u"z"_s);
    ASSERT_TRUE(Dostawy->Zapisz(dostawa));
    const auto poPrzeniesieniu = [&](TListaPozycjiProbnych& skad, TListaPozycjiProbnych& dokad) {
        // The element has to be copied before it is removed, and the copy still carries the key of
        // the stored row.
        dokad.DopiszObiekt(*skad[0]);
        skad.UsunObiekt(0);
        EXPECT_TRUE(Dostawy->Zapisz(dostawa));
        T wczytana;
        Dostawy->Wczytaj(&wczytana, dostawa.dbID());
        const auto towary = [](const TListaPozycjiProbnych& lista) {
            return lista.DajListeWartPola(TPozycjaProbna::nrTowar, {});
        };
        return towary(wczytana.Pozycje()) + u" / "_s + towary(wczytana.Zwroty());
    };
    // Both directions matter: a save that handles one list before the other could pass one way and
    // lose or double the row the other way.
    EXPECT_EQ(poPrzeniesieniu(dostawa.Zwroty(), dostawa.Pozycje()), u"p,z / ");
    EXPECT_EQ(poPrzeniesieniu(dostawa.Pozycje(), dostawa.Zwroty()), u"z / p");
    EXPECT_EQ(poPrzeniesieniu(dostawa.Zwroty(), dostawa.Pozycje()), u"z,p / ");
}

TEST_F(Zapis, ZwyklyDetalTraciKluczTylkoUObcegoMastera) {
    // An address serves as a plain detail here: Miasto holds the master's key and Ulica its own.
    class TBazaAdresow : public TQVKontekst {
    public:
        using TQVKontekst::WpiszIDMasteraWDetalach;
        QString IdentKontekstu() const override { return u"Adresy"_s; }
        const TKlasa* DefTypObiekt() const override { return &TAdresProbny::KlasaStat(); }
        void PoUtworzeniuMetaDok(TQVMetaDok& metaDok) override { metaDok.SetPoleID(u"Ulica"_s); }
    };
    const auto adresy = Utworz<TBazaAdresow>();
    const auto kluczPo = [&](const QString& dawnyMaster, bool nowy) {
        TAdresProbny detal;
        detal.WpiszDane({TAdresProbny::nrMiasto, TAdresProbny::nrUlica}, {dawnyMaster, u"7"});
        adresy->WpiszIDMasteraWDetalach(detal, 5, *adresy, nowy, TAdresProbny::nrMiasto);
        EXPECT_EQ(detal.Miasto(), u"5");
        return detal.Ulica();
    };
    // The detail keeps key 7 only if it already belonged to master 5 and that master is not new. A
    // new master cannot have stored details, even if the number matches.
    EXPECT_EQ(kluczPo(u"5"_s, false), u"7");
    EXPECT_EQ(kluczPo(u"5"_s, true), u"");
    EXPECT_EQ(kluczPo(u"4"_s, false), u"");
}

TEST_F(Zapis, CaloscAlboNicAPonowienieNiczegoNieNadpisuje) {
    ZapiszTrzy();
    TListaDostawProbnych lista;
    Dostawy->Wczytaj(&lista.Dodaj(), 1);
    lista[0]->Pozycje().UsunObiekt(0);
    Wypelnij(*lista[0], u"A2"_s, {u"a3"});
    Wypelnij(lista.Dodaj(), u"D"_s, {ZaDlugi}).Zwroty().Dodaj().SetTowar(u"d1"_s);
    // A2 could be stored, but the position of D is too long, so the change of A must be undone
    // with it.
    EXPECT_ANY_THROW(Dostawy->Zapisz(lista));
    EXPECT_FALSE(Dostawy->Zapisz(lista, {.Bledy = &Bledy}));
    EXPECT_TRUE(Bledy.OpisTekstowy().startsWith(u"Błąd zapisu danych: "));
    EXPECT_EQ(Stan(), StanTrzech);
    EXPECT_EQ(Pozycje->GetTrybRelacjiMasterDetail(), ttrBezRelacji);

    // This one gets the keys that the failed attempts had.
    T obca;
    ASSERT_TRUE(Dostawy->Zapisz(Wypelnij(obca, u"X"_s, {u"x1"})));
    lista[1]->Pozycje()[0]->SetTowar(u"d2"_s);
    // X now has key 4. Had D kept that key from a failed attempt, this save would overwrite X;
    // instead D becomes 5.
    ASSERT_TRUE(Dostawy->Zapisz(lista));
    // A return stands among the positions with its master's key negated: -5,d1 and 5,d2 both
    // belong to D.
    EXPECT_EQ(Stan(), u"A2;B;C;X;D / 1,a2;2,b1;3,c1;4,x1;1,a3;-5,d1;5,d2");
}

TEST_F(Zapis, PominietyElementNieZostawiaPolowy) {
    Dostawy->Przerywaj = false;
    TListaDostawProbnych lista;
    Wypelnij(lista.Dodaj(), u"A"_s, {u"a1"});
    Wypelnij(lista.Dodaj(), u"B"_s, {u"b1", ZaDlugi});
    Wypelnij(lista.Dodaj(), u"C"_s);
    TObiektSterZapisz ster;
    // With Przerywaj off the answer is true although B failed, and IleZapisano still says 3. Only
    // Bledy tells that one is missing. B's position b1, itself valid, must go with it.
    EXPECT_TRUE(Dostawy->Zapisz(lista, {.Bledy = &Bledy, .Param = &ster}));
    EXPECT_EQ(Stan(), u"A;C / 1,a1");
    EXPECT_EQ(lista[1]->dbID(), 0);
    EXPECT_EQ(ster.IleZapisano(), 3);
    EXPECT_EQ(Bledy.IleBledow(), 1);
}

TEST_F(Zapis, TransakcjaWolajacegoRozstrzyga) {
    T dostawa, usuwana;
    {
        const TTransakcja transakcja = Dostawy->NowyPoziom();
        const TOpcjeOperacji opcje{transakcja.Polaczenie()};
        ASSERT_TRUE(Dostawy->Zapisz(Wypelnij(dostawa, u"A"_s, {u"a1"}), opcje));
        ASSERT_TRUE(Dostawy->Zapisz(Wypelnij(usuwana, u"B"_s, {u"b1"}), opcje));
        ASSERT_TRUE(Dostawy->Usun(usuwana.dbID(), opcje));
        TListaDostawProbnych lista;
        ASSERT_TRUE(Dostawy->Wczytaj(&lista, nullptr, opcje));
        EXPECT_EQ(Numery(lista), u"A");
        // Stan() does not see the open transaction, while the list above, read over its
        // connection, does.
        EXPECT_EQ(Stan(), u" / ");
    }
    EXPECT_EQ(Stan(), u" / ");
    // The level ended without Commit, so the key given inside it is gone too.
    EXPECT_EQ(dostawa.dbID(), 0);
}

// The embedded database gives the keys of a level that was rolled back to the next rows.
TEST_F(Zapis, WycofanyPoziomWolajacegoOdbieraTylkoSwojeKlucze) {
    T trwala, wycofana, zHaka, nastepna;
    Wypelnij(zHaka, u"H"_s);
    TTransakcja transakcja = Dostawy->NowyPoziom();
    const TOpcjeOperacji opcje{transakcja.Polaczenie()};
    const auto zapiszIWycofaj = [&](T& dostawa) {
        // This level is never committed. The deeper one is, but leaving the lambda rolls back
        // both, so the keys must go although the level nearest to the save succeeded.
        const TTransakcja poziom(transakcja.Polaczenie());
        TTransakcja glebszy(transakcja.Polaczenie());
        EXPECT_TRUE(Dostawy->Zapisz(dostawa, opcje));
        glebszy.Commit();
    };
    TTransakcja zatwierdzony(transakcja.Polaczenie());
    ASSERT_TRUE(Dostawy->Zapisz(Wypelnij(trwala, u"A"_s), opcje));
    zatwierdzony.Commit();
    zapiszIWycofaj(Wypelnij(wycofana, u"B"_s, {u"b1"}));
    Dostawy->PoZapisie = [&](TObiekt& obiekt, TPolaczenieLubNic) {
        // Runs within the save of C, whose own key must survive the rollback of H. The comparison
        // also keeps the hook from calling itself when H is saved.
        if (&obiekt == &nastepna) zapiszIWycofaj(zHaka);
        return true;
    };
    ASSERT_TRUE(Dostawy->Zapisz(Wypelnij(nastepna, u"C"_s), opcje));
    transakcja.Commit();

    // A is updated in place as 1. C took key 2 after B was rolled back, so B and H must come as
    // new rows, 3 and 4; with its old key B would overwrite C.
    for (T* dostawa : {&trwala, &wycofana, &zHaka})
        ASSERT_TRUE(Dostawy->Zapisz(*dostawa));
    EXPECT_EQ(Stan(), u"A;C;B;H / 3,b1");
}

TEST_F(Zapis, NieudaneUsuniecieDetaluToNieudanyZapis) {
    class TOporne : public TBazaPozycjiProbnych {
        bool UsunWgFiltra(TQVDaneFiltraBazowe&, TOpcje) override { return false; }
    };
    ZapiszTrzy();
    const auto oporne = Utworz<TOporne>();
    oporne->UstawBazeDanych(Baza);
    // Registered only after the three deliveries were saved; from here the deliveries find this
    // context for their positions. Removing a1 then fails, and the new number A2 must be undone.
    Platforma.Interfejsy[IBazaPozycjiProbnych::IID] = oporne;
    T dostawa;
    Dostawy->Wczytaj(&dostawa, 1);
    Wypelnij(dostawa, u"A2"_s).Pozycje().UsunObiekt(0);
    EXPECT_FALSE(Dostawy->Zapisz(dostawa, {.Bledy = &Bledy}));
    EXPECT_EQ(Stan(), StanTrzech);
}

TEST_F(Zapis, HakMiedzyElementamiNiePsujeTekstow) {
    ZapiszTrzy();
    TListaDostawProbnych lista;
    Dostawy->Wczytaj(&lista);
    lista.WpiszDaneDoPol({T::nrNumer}, {u"N"});
    Dostawy->PoZapisie = [&](TObiekt& obiekt, TPolaczenieLubNic transakcja) {
        // Goes over the connection of the save, between two elements. The values kept for the next
        // element must not suffer from it.
        return Dostawy->Aktualizuj({T::nrAutor}, {u"hak"}, static_cast<T&>(obiekt).dbID(), {transakcja}) == 1;
    };
    ASSERT_TRUE(Dostawy->Zapisz(lista));
    EXPECT_EQ(Wiersze(u"select Numer, Autor from Dostawy"_s), u"N,hak;N,hak;N,hak");
}

TEST_F(Zapis, OtwartyBezZmianNieJestPisanyAleJegoDetaleTak) {
    ZapiszTrzy();
    int zapisy = 0;
    Dostawy->PoZapisie = [&](TObiekt&, TPolaczenieLubNic) { return ++zapisy > 0; };
    T dostawa;
    ASSERT_EQ(Dostawy->Otworz(&dostawa, 2), woOK);
    dostawa.Pozycje()[0]->SetTowar(u"b2"_s);
    ASSERT_TRUE(Dostawy->Zapisz(dostawa));
    // The delivery itself was unchanged, so its hook did not run, yet b2 is stored.
    EXPECT_EQ(zapisy, 0);
    // The second round returns to the number that was loaded. If the save still compared with that
    // state, it would skip the write and leave "inny" in the row.
    for (const QString& numer : {u"inny"_s, u"B"_s})
        ASSERT_TRUE(Dostawy->Zapisz(Wypelnij(dostawa, numer)));
    EXPECT_EQ(Stan(), u"A;B;C / 1,a1;1,a2;2,b2;3,c1");
}

TEST_F(Zapis, ObslugaWyjatkuPonawiaLubPorzuca) {
    std::vector<int> proby;
    Dostawy->PoWyjatku = [&](int nr) { return proby.push_back(nr), nr == 1 ? dwyPonow : dwyPorzuc; };
    T dostawa;
    EXPECT_FALSE(Dostawy->Zapisz(Wypelnij(dostawa, QString(21, u'x'))));
    EXPECT_EQ(Dostawy->Wstaw({T::nrNumer}, {dostawa.Numer()}), 0);
    // The save fails as attempt 1, is repeated, and is given up at 2. Wstaw reports 0 and is not
    // repeated.
    EXPECT_EQ(proby, (std::vector{1, 2, 0}));
    dostawa.Inicjuj({T::nrdbID}, {77});
    EXPECT_FALSE(Dostawy->Zapisz(dostawa));  // its row is gone
    EXPECT_EQ(Dostawy->IleZmian, 0);
}

TEST_F(Zmiany, WstawianieIAktualizacja) {
    // A key among the fields is ignored: the row gets 4, not 99, and the update below leaves key 1
    // as it is.
    EXPECT_EQ(Dostawy->Wstaw({T::nrdbID, T::nrNumer}, {99, u"D"}), 4);
    EXPECT_EQ(Dostawy->Aktualizuj({T::nrdbID, T::nrUwagi, T::nrSkan}, {99, u"żółć", QByteArray("\1")}, 1), 1);
    EXPECT_EQ(Dostawy->Aktualizuj({T::nrUwagi}, {u"żółć"}, u"Numer = :0 or dbID = :1"_s, {u"B", 4}), 2);
    TListaDostawProbnych lista;
    Dostawy->Wczytaj(&lista);
    lista.UsunObiektyOprocz({T::nrUwagi}, {u"żółć"});
    EXPECT_EQ(Numery(lista), u"A,B,D");

    const int zmiany = Dostawy->IleZmian;
    // No matching row, a wrong type and a missing value: none of the three may count as a change.
    EXPECT_EQ(Dostawy->Aktualizuj({T::nrNumer}, {u"X"}, 77), 0);
    EXPECT_EQ(Dostawy->Aktualizuj({T::nrSkan}, {5}, 1, {.Bledy = &Bledy}), 0);
    EXPECT_EQ(Bledy.OpisTekstowy(), u"Błąd aktualizacji danych: nieobsługiwany typ danych bloba: Integer\r\n");
    EXPECT_ANY_THROW(Dostawy->Aktualizuj({T::nrNumer, T::nrAutor}, {u"X"}, 1));
    EXPECT_EQ(Dostawy->IleZmian, zmiany);
}

TEST_F(Zmiany, TekstDlaKolumnyUTF8WracaBezZmian) {
    const QString tekst = u"SPÓŁKA Жук"_s;
    for (const TVariant& wartosc : {TVariant(tekst), TVariant::Szeroki(tekst)}) {
        const int nowa = Dostawy->Wstaw({T::nrNadawca, T::nrUwagi, T::nrNumer}, {wartosc, wartosc, u"Łódź"});
        EXPECT_EQ(Dostawy->Aktualizuj({T::nrNadawca, T::nrUwagi, T::nrNumer}, {wartosc, wartosc, u"Łódź"}, 1), 1);
        for (const int id : {nowa, 1}) {
            T dostawa;
            ASSERT_TRUE(Dostawy->Wczytaj(&dostawa, id));
            EXPECT_EQ(dostawa.Nadawca(), tekst) << id;
            EXPECT_EQ(dostawa.Uwagi(), tekst) << id;
            EXPECT_EQ(dostawa.Numer(), u"Łódź") << id;
        }
    }
}

TEST_F(Zmiany, ZapytanieZnajdujeTekstTrzymanyJakoUTF8) {
    Dostawy->Aktualizuj({T::nrUwagi, T::nrNumer}, {u"żółć", u"Ż"}, 1);
    Dostawy->Aktualizuj({T::nrUwagi}, {u"inne"}, 2);
    // Literals need the same conversion as parameters. The parameter is passed each time, though
    // only one condition uses it.
    for (const QString& warunek :
        {u"Uwagi = 'żółć'"_s, u"Uwagi = :0"_s, u"Uwagi like 'ż%' and Numer = 'Ż'"_s, u"Uwagi in ('żółć', 'x')"_s}) {
        TListaDostawProbnych lista;
        Dostawy->Wczytaj(&lista, warunek, {u"żółć"});
        EXPECT_EQ(Numery(lista), u"Ż") << QStringView(warunek);
    }
    EXPECT_TRUE(Dostawy->Usun(u"Uwagi <> :0"_s, {u"żółć"}));
    EXPECT_EQ(Stan(), u"Ż / 1,a1;1,a2");
}

TEST_F(Zmiany, TekstDlaKolumnyMemoWracaBezZmian) {
    class TZMemo : public TBazaDostawProbnych {
        // Kierowca and Nadawca are mapped to the two memo columns added below.
        void PoUtworzeniuMetaDok(TQVMetaDok& metaDok) override {
            metaDok.MaperObiektDB().DodajPole(T::nrKierowca, u"Zwykle"_s, rpmMemo);
            metaDok.MaperObiektDB().DodajPole(T::nrNadawca, u"Szerokie"_s, rpmMemo);
            TBazaDostawProbnych::PoUtworzeniuMetaDok(metaDok);
        }
    };
    Baza->ExecSQL(u"alter table Dostawy add Zwykle nvarchar(max); alter table Dostawy add Szerokie nvarchar(max)"_s);
    const auto zMemo = Utworz<TZMemo>();
    zMemo->UstawBazeDanych(Baza);
    const QString tekst = u"SPÓŁKA Жук"_s;
    for (const TVariant& wartosc : {TVariant(tekst), TVariant::Szeroki(tekst)}) {
        const int nowa = zMemo->Wstaw({T::nrKierowca, T::nrNadawca}, {wartosc, wartosc});
        zMemo->Aktualizuj({T::nrKierowca, T::nrNadawca}, {wartosc, wartosc}, 1);
        for (const int id : {nowa, 1}) {
            T dostawa;
            ASSERT_TRUE(zMemo->Wczytaj(&dostawa, id, {T::nrKierowca, T::nrNadawca}));
            EXPECT_EQ(dostawa.Kierowca(), tekst) << id;
            EXPECT_EQ(dostawa.Nadawca(), tekst) << id;
        }
    }
}

TEST_F(Zmiany, PrzygotowanePolaNiePsujaWartosci) {
    class TZAutorem : public TBazaDostawProbnych {
        bool UzyjPrzygotowaniaPol() override { return true; }
        void PrzygotujPolaAktualizacji(TArrayOfConst& pola, TArrayOfConst& wartosci) override {
            // Fields and values must grow together, since lists of unequal length are refused.
            pola.DolaczParam({T::nrAutor});
            wartosci.DolaczParam({u"hak"});
        }
    };
    const auto zAutorem = Utworz<TZAutorem>();
    zAutorem->UstawBazeDanych(Baza);
    const auto zmien = [](IQVOperacje& kontekst, int id) {
        return kontekst.Aktualizuj({T::nrWartosc, T::nrData, T::nrPilna, T::nrUwagi, T::nrSkan, T::nrNumer},
            {Currency::ZeSkali(12'345'678'901'234), EncodeDate(2024, 2, 29).OGodzinie(EncodeTime(6, 7, 8)), true,
                u"Łódź 中", QByteArray("\0\x98\xFF", 3), TVariant::Null()},
            id);
    };
    EXPECT_EQ(zmien(*Dostawy, 1) + zmien(*zAutorem, 2), 2);
    T zwykla, przygotowana;
    // Autor is not loaded, because it has to differ between the two rows.
    Dostawy->Wczytaj(&zwykla, 1, {T::nrWartosc, T::nrData, T::nrPilna, T::nrUwagi, T::nrSkan, T::nrNumer});
    Dostawy->Wczytaj(&przygotowana, 2, {T::nrWartosc, T::nrData, T::nrPilna, T::nrUwagi, T::nrSkan, T::nrNumer});
    EXPECT_EQ(przygotowana.GetJakoString(), zwykla.GetJakoString());
    EXPECT_EQ(Wiersze(u"select Autor from Dostawy order by Id"_s), u"NULL;hak;NULL");
}

TEST_F(Zmiany, TysiaceRozrzuconychKluczy) {
    TPoleIntList klucze{2};
    // Seven keys of every ten: 10 to 16, 20 to 26, up to 14990 to 14996. That makes 1499 runs
    // besides the single key 2, the only one that exists.
    for (int id = 10; id < 15'000; ++id)  // more ranges than SQLite lets an expression be deep
        if (id % 10 < 7) klucze.DodajWartosc(id);
    EXPECT_TRUE(Dostawy->Usun(klucze));
    EXPECT_EQ(Stan(), u"A;C / 1,a1;1,a2;3,c1");
}

TEST_F(Zmiany, UsuwanieZabieraDetale) {
    TObiektSterUsun ster;
    // Deleting a key that does not exist succeeds.
    EXPECT_TRUE(Dostawy->Usun(77));
    EXPECT_TRUE(Dostawy->Usun(u"Numer = :0"_s, {u"B"}, {.Param = &ster}));
    EXPECT_EQ(Stan(), u"A;C / 1,a1;1,a2;3,c1");
    EXPECT_EQ(ster.IleUsunieto(), 1);
    // What a view shows does not change what is deleted.
    F filtr;
    // The limit of one row is ignored and both deliveries go. The counter shows 2, not 3, so each
    // operation starts it anew.
    filtr.InicjujListaId({1, 3}).DodajKolumny({T::nrNumer}).WpiszDane({F::nrMaxIle, F::nrPominKolumny}, {1, true});
    EXPECT_TRUE(Dostawy->Usun(filtr, {.Param = &ster}));
    EXPECT_EQ(Stan(), u" / ");
    EXPECT_EQ(ster.IleUsunieto(), 2);
}

TEST_F(Zmiany, NieudaneUsuniecieDetaliZostawiaMastera) {
    Baza->ExecSQL(u"drop table Pozycje"_s);
    EXPECT_FALSE(Dostawy->Usun(1));
    EXPECT_ANY_THROW(Dostawy->Usun(u"dbID = 1"_s));
    EXPECT_FALSE(Dostawy->Usun(u"dbID = 1"_s, {}, {.Bledy = &Bledy}));
    EXPECT_TRUE(Bledy.OpisTekstowy().startsWith(u"Błąd usuwania danych: "));
    EXPECT_EQ(Wiersze(u"select count(*) from Dostawy"_s), u"3");
}

TEST_F(Zmiany, PustaListaIdentyfikatorowNiczegoNieRusza) {
    TPoleIntList pusta;
    F filtr;
    filtr.InicjujListaId(pusta);
    TListaDostawProbnych lista;
    EXPECT_TRUE(Dostawy->Usun(pusta));
    EXPECT_TRUE(Pozycje->Usun(pusta));
    EXPECT_TRUE(Dostawy->UsunWgPol({F::nrListaID}, {&pusta}));
    EXPECT_EQ(Dostawy->Aktualizuj({T::nrNumer}, {u"X"}, filtr), 0);
    EXPECT_EQ(Dostawy->Otworz(&lista, pusta), woBrakDanych);
    // The operation would delete whatever it is given, so one selected object would show in the
    // state.
    EXPECT_FALSE(Dostawy->WykonajOperacjeDla([](auto&&...) { return doUsun; }, filtr, false));
    EXPECT_EQ(Stan(), StanTrzech);
    EXPECT_FALSE(Dostawy->Zablokowano(u"Dostawy%"_s));
}

TEST_F(Zmiany, WarunekKtoryZniknalJestOdrzucany) {
    // An empty value, a field that no query reads, and a mere limit on the count: each leaves no
    // condition, and the change would hit the whole table.
    EXPECT_FALSE(Dostawy->UsunWgPol({F::nrNumer}, {u""}, {.Bledy = &Bledy}));
    EXPECT_FALSE(Dostawy->UsunWgPol({F::nrGuidWidok}, {u"nikt tego nie czyta"}, {.Bledy = &Bledy}));
    F filtr;
    filtr.SetIle(3);
    EXPECT_EQ(Dostawy->Aktualizuj({T::nrNumer}, {u"X"}, filtr, {.Bledy = &Bledy}), 0);
    EXPECT_EQ(Bledy.IleBledow(), 3);
    EXPECT_EQ(Stan(), StanTrzech);
}

TEST_F(Zmiany, ZapytaniaObiektoweFiltraOgraniczajaZmiany) {
    F wPamieci, wSQL;
    wPamieci.DaneQVOF().SetZapytQVOF(u"Kierowca = :0"_s);
    wPamieci.DaneQVOF().ParamQVOF().Inicjuj({u"Jan"});
    wSQL.DaneQVOF().SetZapytObjectSQL(u"Numer = 'nie ma'"_s);
    // Matches nothing and still succeeds; if the query were ignored, all three deliveries would be
    // gone. The other filter selects A and C.
    EXPECT_TRUE(Dostawy->Usun(wSQL));
    EXPECT_EQ(Dostawy->Aktualizuj({T::nrNumer}, {u"J"}, wPamieci), 2);
    EXPECT_EQ(Stan(), u"J;B;J / 1,a1;1,a2;2,b1;3,c1");
    EXPECT_TRUE(Dostawy->Usun(wPamieci));
    EXPECT_EQ(Stan(), u"B / 2,b1");
}
