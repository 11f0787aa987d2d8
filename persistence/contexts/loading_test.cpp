/*
 * Checks how a context loads, opens with locks and runs operations per object, against a database
 * with three deliveries, A, B and C, with ids 1 to 3. Results are often reduced to short strings:
 * Wczytane gives numbers with their positions, Blokady the locked ids and Stan what is stored. The
 * filter, the object and the list belong to the fixture, so a later step starts from what earlier
 * ones left there.
 */
#include "base/text/text_changes.h"
#include "persistence/queries/results.h"
#include "testing/persistence/delivery_fixture.h"
#include <random>

namespace {

class Odczyt : public TTestDostaw {
protected:
    Odczyt() { ZapiszTrzy(); }

    // "A:a1,a2 B:b1"
    QString Wczytane(TQVDaneFiltraBazowe& filtr, const TFunWczytaj& funkcja = {}) {
        Dostawy->Wczytaj(&Lista, &filtr, {.FuncWczyt = funkcja});
        QStringList opisy;
        for (T& dostawa : Lista)
            opisy += dostawa.Numer() + u':' + dostawa.Pozycje().DajListeWartPola(TPozycjaProbna::nrTowar, {});
        return opisy.join(u' ');
    }
    // The order is that of the loop, not of locking. Id 9 has no row, so a lock on it would betray
    // locking by request instead of by result.
    QString Blokady() {
        QString blokady;
        for (const int id : {1, 2, 3, 9})
            if (Dostawy->Zablokowano(id)) blokady += QString::number(id);
        return blokady;
    }

    F Filtr;
    T Dostawa;
    TListaDostawProbnych Lista;
};

class Otwieranie : public Odczyt {};

class TBezMapera : public TQVKontekst {
    QString IdentKontekstu() const override { return u"Dostawy"_s; }
    const TKlasa* DefTypObiekt() const override { return &TDostawaProbna::KlasaStat(); }
    void PoUtworzeniuMetaDok(TQVMetaDok& metaDok) override { metaDok.SetPoleID(u"dbID"_s); }
    TRef<IQVDataSetRO> OtworzZbiorWczytaj(IGenZapytSQL& zapytanie, TOpcje opcje) override {
        zapytanie.SetSelekt(u"select a.Id, a.Numer from Dostawy a"_s);
        zapytanie.SQLDlaID(u"a.Id"_s);
        return OtworzZbiorDanych(zapytanie, zapytanie.DajZapytanie(), true, opcje.Transakcja);
    }
    void WczytajDokZWidoku(TObiekt& obiekt, IQVDataSetRO& zbior, IGenZapytSQL&, TOpcje) override {
        obiekt.WpiszDane({u"dbID", u"Numer"}, {zbior.PoleNr(0).AsInteger(), zbior.PoleNr(1).AsString()});
    }
};

// The author and the positions are read only on request.
class TZDodatkowymi : public TBazaDostawProbnych {
public:
    using TBazaDostawProbnych::CzyPotrzebnePola;
    using TBazaDostawProbnych::TBazaDostawProbnych;

    void PoUtworzeniuMetaDok(TQVMetaDok& metaDok) override {
        TMaperObiektTabelaDB& maper = metaDok.MaperObiektDB();
        maper.DodajPole(TDostawaProbna::nrAutor, u"Autor"_s, cpmDodatkowe);
        maper.DodajPoleRelacji(
            TDostawaProbna::nrPozycje, IBazaPozycjiProbnych::IID, TPozycjaProbna::nrIdDostawy, cpmDodatkowe);
        TBazaDostawProbnych::PoUtworzeniuMetaDok(metaDok);
    }
};

}  // namespace

TEST_F(Odczyt, FiltrWybieraWierszeKolumnyIDetale) {
    EXPECT_EQ(Wczytane(Filtr), u"A:a1,a2 B:b1 C:c1");
    EXPECT_EQ(
        Wczytane(
            Filtr.Inicjuj({F::nrMaxIle, F::nrTylkoNaglowek}, {2, true}).UstawSortowanie({T::nrNumer}, {rsMalejaco})),
        u"C: B:");
    EXPECT_EQ(Wczytane(Filtr.Inicjuj({F::nrListaID, F::nrSortWidok}, {u"1 3", u"d.Numer desc"})), u"C:c1 A:a1,a2");
    // The condition on a position's field thins out the positions, not the deliveries: B and C
    // stay, with none.
    EXPECT_EQ(Wczytane(Filtr.Inicjuj({u"Pozycje.Towar"}, {u"a2"})), u"A:a2 B: C:");
    EXPECT_EQ(Wczytane(Filtr.InicjujIdWidok(2).DodajKolumny({T::nrdbID, T::nrPozycje})), u":b1");
    EXPECT_EQ(
        Wczytane(Filtr.Inicjuj({F::nrIdWidok, F::nrPominKolumny}, {2, true}).DodajKolumny({T::nrPozycje})), u"B:");
    // The author is the only column, and it is the same in all three rows, so distinct leaves one.
    EXPECT_EQ(Wczytane(Filtr.Inicjuj({F::nrSelectDistinct, F::nrMaxIle}, {true, 5}).DodajKolumny({T::nrAutor})), u":");
    // The condition has to act as one bracketed whole beside the id list. Otherwise "and" would
    // bind before "or", and A would come back although its id 1 is not in "2 3".
    EXPECT_EQ(
        Wczytane(Filtr.Inicjuj({u"DaneQVOF.ZapytObjectSQL", F::nrListaID}, {u"Numer = 'A' or Numer = 'B'", u"2 3"})),
        u"B:b1");
    // A limit of 1 does not cut this result: both matching deliveries are returned.
    EXPECT_EQ(Wczytane(Filtr.Inicjuj({u"DaneQVOF.ZapytQVOF", F::nrMaxIle}, {u"Kierowca = 'Jan'", 1})), u"A:a1,a2 C:c1");
}

TEST_F(Odczyt, InneCele) {
    TPoleStrList teksty;
    EXPECT_TRUE(Dostawy->Wczytaj(&teksty, u"select top 2 Numer where dbID > :0 order by Numer desc"_s, {0}));
    EXPECT_EQ(teksty.Wartosc.CommaText(), u"C,B");
    EXPECT_TRUE(Dostawy->Wczytaj(nullptr, &Filtr));
    EXPECT_FALSE(Filtr.GetMaWartosc(F::nrMaxIle));
    EXPECT_TRUE(Dostawy->WczytajWgPol(&Dostawa, {F::nrNumer}, {u"B"}));
    EXPECT_EQ(Dostawa.dbID(), 2);
    // Id 0 gives false without an error. Dostawa had id 2 before and has none afterwards, so the
    // next call, which has only the object to go by, throws.
    EXPECT_FALSE(Dostawy->Wczytaj(&Dostawa, 0));
    EXPECT_EQ(TrescBledu([&] { Dostawy->Wczytaj(&Dostawa); }),
        u"Nie podano filtra ani pola ID w obiekcie dla wczytania obiektu klasy TDostawaProbna");

    const auto wynik = Dostawy->Wczytaj(u"select Numer where dbID <> :0 order by dbID desc"_s, {2});
    QString numery;
    for (wynik->First(); !wynik->Eof(); wynik->Next())
        numery += wynik->FieldByName(u"Numer").JakoTekst();
    EXPECT_EQ(numery, u"CA");
}

TEST_F(Odczyt, FunkcjaDecydujeIMozeSamaCzytac) {
    const auto poNumerze = [](QStringView numer, TDecyzjaWczytania decyzja) {
        return [=](TObiekt& obiekt) { return obiekt.GetTekstowo(T::nrNumer) == numer ? decyzja : dwZachowaj; };
    };
    // dwPomin drops only B, while dwPrzerwij in the next check drops B and ends the load, so C is
    // missing too.
    EXPECT_EQ(Wczytane(Filtr, poNumerze(u"B", dwPomin)), u"A:a1,a2 C:c1");
    EXPECT_EQ(Wczytane(Filtr, poNumerze(u"B", dwPrzerwij)), u"A:a1,a2");
    // For a single object a skipped row makes way for the next one, so with A rejected B is
    // loaded. Stopping at A loads nothing and gives false.
    EXPECT_TRUE(Dostawy->Wczytaj(&Dostawa, &Filtr, {.FuncWczyt = poNumerze(u"A", dwPomin)}));
    EXPECT_EQ(Dostawa.Numer(), u"B");
    EXPECT_FALSE(Dostawy->Wczytaj(&Dostawa, &Filtr, {.FuncWczyt = poNumerze(u"A", dwPrzerwij)}));

    Filtr.DaneQVOF().SetZapytQVOF(u"Kierowca = 'Jan'"_s);
    // The callback reads id 2 through the same context while the outer load is still going on. The
    // outer result must stay A and C, as if nothing had been read in between.
    const auto czyta = [&](TObiekt&) { return Dostawy->Wczytaj(&Dostawa, 2, {T::nrGUID}) ? dwZachowaj : dwPomin; };
    EXPECT_EQ(Wczytane(Filtr, czyta), u"A:a1,a2 C:c1");
}

TEST_F(Odczyt, KontekstZWlasnymSQL) {
    const auto kontekst = Utworz<TBezMapera>();
    kontekst->UstawBazeDanych(Baza);
    Filtr.Inicjuj({F::nrMaxIle, F::nrSortWidok}, {2, u"a.Id desc"});
    EXPECT_EQ(kontekst->Otworz(&Lista, Filtr), woOK);
    EXPECT_EQ(Numery(Lista), u"C,B");
    EXPECT_EQ(Blokady(), u"23");
    EXPECT_FALSE(kontekst->Usun(1));
    // Updating needs PrzygotujSQLWgFiltra, which this class does not override, so it ends in an
    // error, while Usun just gives false.
    EXPECT_TRUE(TrescBledu([&] {
        kontekst->Aktualizuj({T::nrNumer}, {u"X"}, 1);
    }).startsWith(u"Brak pokrycia metody PrzygotujSQLWgFiltra w klasie "));
}

TEST_F(Odczyt, DodatkoweTylkoNaZyczenie) {
    const auto kontekst = Utworz<TZDodatkowymi>(&Platforma);
    kontekst->UstawBazeDanych(Baza);
    const auto ilePozycji = [&] { return kontekst->Wczytaj(&Dostawa, &Filtr), Dostawa.Pozycje().GetIleObiektow(); };
    const auto potrzebne = [&](int nrPola) { return kontekst->CzyPotrzebnePola(Filtr, {F::nrIle}, {nrPola}, true); };
    Filtr.InicjujIdWidok(1);
    // Delivery 1 does have a1 and a2; 0 means that they were not asked for.
    EXPECT_EQ(ilePozycji(), 0);
    EXPECT_TRUE(potrzebne(T::nrNumer));
    EXPECT_FALSE(potrzebne(T::nrAutor));
    Filtr.SetDolaczRelacjeBezOdczytu(true);
    EXPECT_EQ(ilePozycji(), 2);

    // Once columns are named, only they count, extra fields included. With SetPominKolumny the
    // same list names what to leave out, so both answers turn round.
    Filtr.InicjujIdWidok(1).DodajKolumny({T::nrdbID, T::nrPozycje, T::nrAutor});
    EXPECT_EQ(ilePozycji(), 2);
    EXPECT_FALSE(potrzebne(T::nrNumer));
    EXPECT_TRUE(potrzebne(T::nrAutor));
    Filtr.SetPominKolumny(true);
    EXPECT_TRUE(potrzebne(T::nrNumer));
    EXPECT_FALSE(potrzebne(T::nrAutor));
    Filtr.UstawSortowanie({T::nrAutor});
    EXPECT_TRUE(potrzebne(T::nrAutor));
}

TEST_F(Odczyt, ObcyTekstNieZmieniaInstrukcji) {
    for (const QString& tekst : {u"' or 1=1--"_s, u"%' or '%"_s, u"A'%--"_s, u":0%"_s, u"[A-C]%"_s, u"12345678%''"_s}) {
        EXPECT_EQ(Wczytane(Filtr.Inicjuj({F::nrNumer}, {tekst})), u"") << QStringView(tekst);
        // Deleting nothing still counts as success; Stan at the end shows that no row went.
        EXPECT_TRUE(Dostawy->Usun(Filtr));
        EXPECT_TRUE(Dostawy->Usun(u"Numer = :0"_s, {tekst}));
    }
    Filtr.Inicjuj({F::nrSortWidok}, {u"Numer delete from Pozycje"});
    EXPECT_EQ(TrescBledu([&] { Wczytane(Filtr); }), u"Niedozwolony tekst sortowania: Numer delete from Pozycje");
    Filtr.ZerujDane();
    Filtr.UstawSortowanie({u"Numer; delete from Pozycje"});
    EXPECT_THROW(Wczytane(Filtr), QVException);
    EXPECT_EQ(Stan(), StanTrzech);
}

TEST_F(Odczyt, WzorzecZnajdujeWBazieToSamoCoWPamieci) {
    std::mt19937 los(1);
    const auto znaki = [&](int ile) {
        QString tekst;
        while (ile-- > 0)
            tekst += u"12_[]^'-"[los() % 8];
        return tekst;
    };
    for (int nr = 0; nr < 40; ++nr) {
        const QString tekst = znaki(3);
        Lista.Dodaj().WpiszDane({T::nrNumer, T::nrUwagi, T::nrNadawca}, {tekst, tekst, tekst});
    }
    ASSERT_TRUE(Dostawy->Zapisz(Lista));

    const QString pola[] = {u"Numer like "_s, u"Uwagi like "_s, u"Nadawca like "_s};
    int znalezionych = 0;
    for (int nr = 0; nr < 100; ++nr) {
        const QString wzorzec = (los() % 2 ? u"%"_s : QString()) + znaki(1 + nr % 3) + (los() % 2 ? u"%"_s : QString());
        const QString literal = u'\'' + PodwojApostrofy(wzorzec) + u'\'';
        // The field changes every three patterns, so each field meets all three lengths: nr 0 to 2
        // go to Numer, 3 to 5 to Uwagi, 6 to 8 to Nadawca, and 9 starts again.
        const QString& pole = pola[nr / 3 % 3];
        Dostawy->Wczytaj(&Lista, &Filtr.Inicjuj({u"DaneQVOF.ZapytQVOF"}, {pole + literal}));
        const QString wPamieci = Numery(Lista);
        znalezionych += Lista.GetIleObiektow();
        // The same pattern is tried as a quoted literal and as a parameter, and both must find
        // what the filter condition found.
        for (const QString& wartosc : {literal, u":0"_s}) {
            Dostawy->Wczytaj(&Lista, pole + wartosc, {wzorzec});
            EXPECT_EQ(Numery(Lista), wPamieci) << QStringView(pole + wartosc) << QStringView(wzorzec);
        }
    }
    // Empty lists would agree as well, so enough rows must have been found for the comparison to
    // mean anything.
    EXPECT_GT(znalezionych, 50);
}

TEST_F(Odczyt, TylkoZgloszoneMetody) {
    EXPECT_TRUE(Dostawy->WykonajMetode(u"przenumeruj"_s, {u"2", u"X"}));
    // Usun exists in the context but is not among its named methods, so the call gives false.
    EXPECT_FALSE(Dostawy->WykonajMetode(u"Usun"_s, {1}));
    EXPECT_EQ(Wiersze(u"select Numer from Dostawy order by Id"_s), u"A;X;C");
    EXPECT_EQ(TrescBledu([&] { Dostawy->WykonajMetode(u"przenumeruj"_s, {1}); }),
        u"niepoprawna liczba parametrów metody Przenumeruj");
    EXPECT_TRUE(TrescBledu([&] {
        Dostawy->WykonajMetode(u"Przenumeruj"_s, {1, QString(21, u'x')});
    }).startsWith(u"błąd wykonania metody Przenumeruj:\r"));
}

TEST_F(Otwieranie, BlokujeDokladnieToCoWczytal) {
    const std::pair<std::function<TWynikOtworz()>, QStringView> przypadki[] = {
        {[&] {
             // The repeated 3 and the unknown 9 leave no trace: just 1 and 3 are locked.
             return Dostawy->Otworz(&Lista, TPoleIntList{3, 9, 1, 3});
         },
            u"13"},
        {[&] { return Dostawy->Otworz(&Lista, Filtr.Inicjuj({u"DaneQVOF.ZapytQVOF"}, {u"Kierowca = 'Jan'"})); }, u"13"},
        {[&] {
             return Dostawy->Otworz(&Lista, Filtr.Inicjuj({F::nrMaxIle, F::nrSortWidok}, {1, u"Numer desc"}));
         },
            u"3"},
        {[&] { return Dostawy->Otworz(&Lista, u"select top 2 Numer order by Numer desc"_s); }, u"23"},
        {[&] { return Dostawy->OtworzWgPol(&Lista, {F::nrNumer}, {u"B"}); }, u"2"},
    };
    for (const auto& [otworz, blokady] : przypadki) {
        EXPECT_EQ(otworz(), woOK);
        EXPECT_EQ(Blokady(), blokady);
        // Ids are sorted and joined without a separator to look like Blokady. They must be filled
        // in even when the select names Numer alone.
        EXPECT_EQ(Lista.DajListeWartPola(T::nrdbID, {.Separator = {}, .Posortuj = true}), blokady);
        Dostawy->Zwolnij(Lista);
        EXPECT_EQ(Blokady(), u"");
    }
    // With no target the row is still locked. The lock's name is the context's name, an underscore
    // and the id.
    EXPECT_EQ(Dostawy->Otworz(nullptr, 2), woOK);
    EXPECT_TRUE(Dostawy->Zablokowano(u"Dostawy_2"_s));
}

TEST_F(Otwieranie, NieudaneNieZostawiaBlokad) {
    const auto innaStacja = NowaPulaBaz(u"INNA"_s);
    const auto innaBaza = OtworzW(*innaStacja);
    ASSERT_TRUE(innaBaza->AcquireLock(u"Dostawy_2"_s));
    EXPECT_EQ(Dostawy->Otworz(&Dostawa, 2), woBladBlokady);
    EXPECT_EQ(Dostawy->Otworz(&Lista, Filtr), woBladBlokady);
    EXPECT_TRUE(Lista.ListaPusta());
    EXPECT_EQ(Dostawy->Otworz(&Dostawa, 9), woBrakDanych);
    EXPECT_EQ(TrescBledu([&] { Dostawy->Otworz(&Dostawa, Filtr); }), u"parametr p_Co nie może być klasy TObiekt");
    EXPECT_EQ(TrescBledu([&] { Dostawy->Otworz(&Dostawa, TPoleIntList{1}); }),
        u"Nieprawidłowe dane - lista ID filtra i obiekt");
    EXPECT_EQ(TrescBledu([&] { Dostawy->Zwolnij(0); }), u"Próba usunięcia blokady dla ID 0");
    const auto pada = [](TObiekt&) -> TDecyzjaWczytania { ZglosBlad(u"nie"_s); };
    EXPECT_THROW(Dostawy->Otworz(&Dostawa, 1, {.FuncWczyt = pada}), QVException);

    EXPECT_FALSE(Dostawy->WykonajOperacjeDla([](auto&&...) { return doUsun; }, Filtr, true, {.Bledy = &Bledy}));
    EXPECT_EQ(Bledy.OpisTekstowy(), u"Nie udało się zablokować danych dla obiektu o ID = 2\r\n");
    EXPECT_EQ(Stan(), StanTrzech);
    // The 2 is the other station's lock; that 1 and 3 are free shows that the failed calls gave
    // back what they had taken.
    EXPECT_EQ(Blokady(), u"2");

    EXPECT_EQ(TrescBledu([&] { Dostawy->UstawBazeDanych(innaBaza); }),
        u"Próba podmiany uchwytu połączenia do bazy w już otwartym module");
    EXPECT_FALSE(Dostawy->PolaczenieTejBazy(innaBaza->GetDBConnection()));
    EXPECT_TRUE(Dostawy->PolaczenieTejBazy(Dostawy->DajTransakcje()));
}

TEST_F(Otwieranie, OperacjaDlaKazdego) {
    const auto pada = [](TObiekt& obiekt, auto&&...) {
        if (obiekt.GetTekstowo(T::nrNumer) == u"B") ZglosBlad(u"nie"_s);
        return doUsun;
    };
    EXPECT_EQ(TrescBledu([&] { Dostawy->WykonajOperacjeDla(pada, Filtr, true); }),
        u"Błąd wykonania operacji (TDostawyZHakami.WykonajOperacjeDla) dla ID=2:\rnie");
    // B's error undoes the whole run: A and C are still there although the operation asks for
    // their deletion.
    EXPECT_EQ(Stan(), StanTrzech);

    const auto operacja = [](TObiekt& obiekt, bool& przerwij, auto&&...) {
        // In descending order C is deleted, then B is renamed and saved. Setting przerwij ends the
        // run after that save, so A is not reached and keeps its number.
        przerwij = obiekt.GetTekstowo(T::nrNumer) == u"B";
        obiekt.SetTekstowo(T::nrNumer, u"X"_s);
        return przerwij ? doZapisz : doUsun;
    };
    EXPECT_TRUE(Dostawy->WykonajOperacjeDla(operacja, Filtr.UstawSortowanie({T::nrNumer}, {rsMalejaco}), true));
    EXPECT_EQ(Stan(), u"A;X / 1,a1;1,a2;2,b1");
    EXPECT_EQ(Blokady(), u"");
}

// Another station would open the row as it was before the commit, and save that over the change.
TEST_F(Otwieranie, ZmienionyObiektJestZablokowanyDoKoncaOperacji) {
    QStringList blokady;
    const auto operacja = [&](TObiekt& obiekt, auto&&...) {
        blokady += Blokady();
        const bool pierwszy = obiekt.GetTekstowo(T::nrNumer) == u"A";
        obiekt.SetTekstowo(T::nrNumer, u"X"_s);
        return pierwszy ? doZapisz : doNic;
    };
    EXPECT_TRUE(Dostawy->WykonajOperacjeDla(operacja, Filtr.UstawSortowanie({T::nrNumer}), true));
    // A was saved, so its lock stays while B and C are handled. B ended with doNic, so its lock is
    // gone when C's turn comes, which gives 13 and not 123.
    EXPECT_EQ(blokady.join(u' '), u"1 12 13");
    EXPECT_EQ(Blokady(), u"");
}
