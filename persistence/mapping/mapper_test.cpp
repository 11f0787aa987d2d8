/*
 * Checks how a mapper ties the fields of TDostawaProbna to the columns of table T: declarations,
 * error texts, copies, the texts and values of statements, and reading rows from a temporary
 * SQLite database. The fixture's Maper refers to the mapper inside Wybor, so what a test declares
 * is what Kolumny selects and Wczytaj reads. Fixture tests start with the key column Id alone and
 * add fields before they use the selection. Rows are matched to fields by position, so a test's
 * select must list its values in the selection's order.
 */
#include "db/driver/sqlite/sqlite_provider.h"
#include "testing/db/connections.h"
#include "testing/persistence/deliveries.h"
#include "testing/printing.h"
#include <QTemporaryDir>

namespace {

using T = TDostawaProbna;

class Mapowanie : public testing::Test {
protected:
    Mapowanie() {
        Maper.SetKlasaObiektu(&T::KlasaStat());
        Maper.SetNazwaTabeli(u"T"_s);
        Maper.DodajPole(T::nrdbID, u"Id"_s, rpmKlucz);
    }

    QString Kolumny(TStale pola, bool pomin = false) {
        Wybor.InicjujListaPol(NowyParam(pola).Wsk(), pomin);
        return Wybor.DajPolaSQL();
    }

    void Wczytaj(TObiektBazowy& cel, const QString& sql) {
        // The directory is declared before the connection, so it is deleted after the connection
        // is gone.
        const QTemporaryDir katalog;
        UtworzBazeSQLite(katalog.filePath(u"baza"_s));
        TBazaTestowa baza({u"sqlite"_s, 0, katalog.filePath(u"baza"_s), {}, {}, {}});
        // The returned text is not used, because the test brings its own select.
        Wybor.DajPolaSQL();
        Wybor.WczytajZDSDoObiektu(*baza.Otworz(baza.Polaczenie(), sql), cel);
    }

    // Wybor must stay above Maper: members are initialised in the order of their declaration, and
    // Maper is taken from Wybor.
    TKtorePolaSQL Wybor;
    TMaperObiektTabelaDB& Maper = Wybor.Maper();
};

}  // namespace

TEST_F(Mapowanie, PierwszaDeklaracjaZostaje) {
    Maper.DodajPole(T::nrNumer, u"Cena"_s, cpmBezZapisu);
    Maper.DodajPole(T::nrNumer, u"Inna"_s, rpmMemo);
    Maper.DodajPole(T::nrWartosc, u"Cena"_s);
    // The last argument switches off the check against the class, so a path that TDostawaProbna
    // does not have can be declared. Paths are compared without regard to case, which makes a.b a
    // second declaration of A.B.
    Maper.DodajPole(u"A.B", u"Pierwsza"_s, 0, {}, {}, false);
    Maper.DodajPole(u"a.b", u"Druga"_s, 0, {}, {}, false);
    EXPECT_EQ(Maper.DajPoleDBWg(T::nrNumer).PoleDB(), u"Cena");
    EXPECT_EQ(Maper.DajPoleDBWg(T::nrNumer).Cecha(), cpmBezZapisu);
    EXPECT_EQ(Maper.DajPoleDBWg(u"a.B").PoleDB(), u"Pierwsza");
    // Two fields may share a column. Cena belongs to Numer and to Wartosc, and the search gives
    // Wartosc, declared later.
    EXPECT_EQ(Maper.DajPoleMaperaWgPolaDB(u"cena"), &Maper.DajPoleDBWg(T::nrWartosc));
    EXPECT_FALSE(Maper.DajPoleMaperaWgPolaDB(u"Druga"));
}

TEST_F(Mapowanie, Bledy) {
    // An empty column name is accepted here and becomes an error only when the column is selected,
    // as the last case shows.
    Maper.DodajPole(T::nrUwagi, {});
    TMaperObiektTabelaDB bezKlucza;
    // The cases run in turn on the same mapper. Field 3 and the path Adres.Ulica must stay
    // undeclared, since three of the cases ask for them.
    const std::pair<std::function<void()>, QStringView> przypadki[] = {
        {[&] { Maper.DodajPole(15, u"X"_s); }, u"indeks pola 15 większy od liczby pól w klasie TDostawaProbna"},
        {[&] { Maper.DodajPole(u"Adres.Kraj", u"X"_s); }, u"brak pola Adres.Kraj w klasie TDostawaProbna"},
        {[&] { Maper.DodajPolaZwykle({true}, {u"X"_s}); }, u"niepoprawny typ parametru (wymagany indeks lub ścieżka)"},
        {[&] { bezKlucza.DodajPolaKlasy({1}); }, u"Niezainicjowane pole klucza głównego!"},
        {[&] { bezKlucza.DodajKluczGlownyIPolaKlasy(0, {1}, u"Id"_s); }, u"Niezainicjowana klasa obiektu!"},
        {[&] { Maper.DajPoleDBWg(3); },
            u"Nie zdefiniowano w danych mapera T pola DB dla pola obiektu 3 (TDostawaProbna.Numer)."},
        {[&] { Maper.DajPoleDBWg(u"X"); }, u"Nie zdefiniowano w danych mapera T pola DB dla pola obiektu X."},
        {[&] { Maper.DajListePolDlaUpdate({T::nrdbID}, true, false); },
            u"Nie określono pól dla wykonania zapytania Update w maperze T"},
        {[&] { Kolumny({3}); }, u"Nie odnaleziono pola mapera tabeli T o indeksie 3"},
        {[&] { Kolumny({u"Adres.Ulica"}); }, u"Nie odnaleziono pola mapera tabeli T o ścieżce Adres.Ulica"},
        {[&] { Kolumny({T::nrUwagi}); }, u"Brak nazwy pola w maperze tabeli T o indeksie 7"},
    };
    for (const auto& [krok, tekst] : przypadki)
        EXPECT_EQ(TrescBledu(krok), tekst);
}

TEST_F(Mapowanie, KopiaMaWlasnyKluczFunkcjeIRelacje) {
    Maper.DodajPole(T::nrNumer, u"N"_s, 0, {}, [](const TObiekt&, int, TVariant& wartosc) { wartosc = 5; });
    Maper.DodajPoleRelacji(T::nrPozycje, IBazaPozycjiProbnych::IID, 3).UstawPolaFKNull({5, 4});
    const auto kopia = Klonuj(Maper);
    // The text is taken before the class is reset, because the reset empties the source and the
    // end of the test restores the key from this text.
    const QString tekst = Maper.GetJakoString();
    Maper.SetKlasaObiektu(nullptr);
    EXPECT_EQ(Maper.DajPolePK(), u"");
    EXPECT_EQ(kopia->DajIndeksPolaPK(), T::nrdbID);
    EXPECT_EQ(kopia->DajListeWartZObiektu(T(), true, 0, true).at(0).JakoInteger(), 5);
    const TPoleMaperaRelacjaDB& relacja = *kopia->PolaMaperaRelacje()[0];
    EXPECT_EQ(relacja.GUIDIntKontekstu(), IBazaPozycjiProbnych::IID);
    // The relation holds only field numbers; the column names appear when the condition is made
    // for a given class of details.
    EXPECT_EQ(
        relacja.DajWarunekDetali(TPozycjaProbna::KlasaStat()), u"IdDostawy=:0 and Towar is null and IdZwrotu is null");
    Maper.SetJakoString(tekst);
    EXPECT_EQ(Maper.DajPolePK(), u"Id");
}

TEST_F(Mapowanie, WyborKolumn) {
    Maper.SetAliasTabeli(u"a"_s);
    Maper.DodajPole(T::nrNumer, u"Nr+1"_s, rpmWyrazenie, {}, {}, true, u"N"_s);
    Maper.DodajPolaKlasy({T::nrAdres});
    Maper.DodajPolaKlasy({T::nrUwagi}, cpmDodatkowe);
    Maper.DodajPolaKlasy({T::nrSkan}, cpmBezOdczytu);
    Maper.DodajPoleCalc(T::nrData);
    Maper.DodajPoleRelacji(T::nrPozycje, IBazaPozycjiProbnych::IID, 3);
    // Uwagi is left out as an additional field, Skan as one that is not read, Data as calculated
    // and Pozycje as a relation. The expression gets its own alias N and no table prefix.
    EXPECT_EQ(Kolumny({}), u"a.Id, Nr+1 as N, a.Adres");
    EXPECT_EQ(Kolumny({T::nrNumer}), u"Nr+1 as N");
    // With the second argument the list names the fields to leave out.
    EXPECT_EQ(Kolumny({T::nrNumer}, true), u"a.Id, a.Adres");
    // Both address paths lead to the one column of Adres, which is listed once. Uwagi appears
    // because it is asked for by number, while Skan stays out even then.
    EXPECT_EQ(Kolumny({u"Adres.Miasto", T::nrData, T::nrPozycje, u"Adres.Ulica", T::nrUwagi, T::nrSkan}),
        u"a.Adres, a.Uwagi");
    EXPECT_EQ(Wybor.DajNrPolaZapyt(T::nrUwagi), 1);
    EXPECT_EQ(Wybor.PolaSQLRelacyjne().GetIleObiektow(), 1);

    TListaDodatkowaKolumna dodatkowe;
    dodatkowe.DodajKolumne(T::nrUwagi);
    Wybor.InicjujListaPol(nullptr, false, &dodatkowe);
    Maper.DodajPoleQVOF(u"x.Dane"_s, u"join X x on x.Id=a.Id"_s);
    EXPECT_EQ(Wybor.DajSelectSQL(true, true, true),
        u"Select  distinct a.Id, Nr+1 as N, a.Uwagi, a.Adres,x.Dane From T a join X x on x.Id=a.Id");
    // Positions count from 0 and the QVOF column comes after the four columns of fields.
    EXPECT_EQ(Wybor.NrPolaZapytQVOF(), 4);

    TQVListaDaneSortowania sortowanie;
    // Data has no column and drops out of the sorting. Numer is sorted by its expression, not by
    // the alias N.
    sortowanie.Inicjuj({T::nrData, T::nrNumer, T::nrdbID}, {rsRosnaco, rsRosnaco, rsMalejaco});
    EXPECT_EQ(Maper.DajSortowanie(&sortowanie), u"Order by Nr+1, a.Id desc");
    sortowanie.Inicjuj({T::nrdbID, T::nrNumer, T::nrdbID}, {rsRosnaco, rsRosnaco, rsMalejaco});
    EXPECT_EQ(Maper.DajSortowanie(&sortowanie), u"Order by a.Id, Nr+1");  // the server takes no column twice
}

TEST_F(Mapowanie, TekstyIWartosciZapisuSieZgadzaja) {
    Maper.DodajPolaKlasy({T::nrNumer}, rpmUTF8);
    Maper.DodajPolaKlasy({T::nrWartosc}, cpmBezZapisu);
    Maper.DodajPolaKlasy({T::nrUwagi}, rpmMemo | cpmTylkoNowy);
    Maper.DodajPole(u"Adres.Miasto", u"Miasto"_s);
    T dostawa;
    dostawa.SetNumer(u"ż"_s);
    EXPECT_EQ(Maper.DajListePol({}, true, false, true), u"Numer,Uwagi,Miasto");
    const TArrayOfVariant nowa = Maper.DajListeWartZObiektu(dostawa, true, 0, true);
    ASSERT_EQ(nowa.size(), 3u);
    // The letter ż is the bytes C5 BC in UTF-8; read one by one in code page 1250 they are Ĺ and
    // Ľ.
    EXPECT_EQ(nowa[0].Tekst(), u"ĹĽ");
    EXPECT_EQ(nowa[1].JakoTablica()[0].JakoInteger(), ftMemo);
    EXPECT_EQ(nowa[2].Typ(), varError);
    // Asking for the value of Adres.Miasto must not create the missing address in the object.
    EXPECT_FALSE(dostawa.AdresLubNic());

    const QString pelny = u"Update T set Numer = :pu0, Miasto = :pu1 "_s;
    EXPECT_EQ(Maper.DajListePolDlaUpdate({}, false, true), pelny);
    // Uwagi is written only for a new object, so Numer and Miasto take positions 0 and 1, like
    // :pu0 and :pu1, and the identifier takes 2.
    EXPECT_EQ(Maper.DajListeWartZObiektu(dostawa, true, 7, false).at(2).JakoInteger(), 7);
    // Other fields or options in between leave nothing behind.
    EXPECT_EQ(Maper.DajListePolDlaUpdate({T::nrWartosc}, true, false), u"Update T set Wartosc = :pu0 ");
    EXPECT_EQ(Maper.DajListePolDlaUpdate({}, false, true), pelny);
    // Without skipping the unwritten fields Wartosc joins the text, so the kept text must not be
    // used for these options.
    EXPECT_NE(Maper.DajListePolDlaUpdate({}, true, false), pelny);
    EXPECT_EQ(Maper.DajListePolDlaUpdate({}, false, true), pelny);
}

TEST_F(Mapowanie, OdczytWiersza) {
    // Field -1 belongs to no field of the class; its function decides where the value goes. Its
    // column comes before the key, though it was declared later.
    Maper.DodajPole(-1, u"Dane"_s, 0,
        [](TObiekt& obiekt, int, IQVFieldRO& kolumna) { obiekt.Inicjuj({T::nrKierowca}, {kolumna.AsString()}); });
    Maper.DodajPolaKlasy({T::nrNumer}, cpmBezPrzepisania);
    Maper.DodajPolaKlasy({T::nrPilna});
    Maper.DodajPole(u"Adres.Miasto", u"Miasto"_s);
    int wywolania = 0;
    Maper.OnCalcFields = [&](TObiektBazowy&, IQVDataSetRO&, TKtorePolaSQL&) { ++wywolania; };
    TListaDostawProbnych lista;
    // The object added here must disappear: reading replaces the contents of the list, also when
    // there are no rows.
    lista.Dodaj();
    Wczytaj(lista, u"select 'Jan', 4, 'N', 2, 'Łódź'"_s);
    T oczekiwana;
    oczekiwana.WpiszDane({T::nrKierowca, T::nrdbID, T::nrPilna, u"Adres.Miasto"}, {u"Jan", 4, true, u"Łódź"});
    ASSERT_EQ(lista.GetIleObiektow(), 1);
    // Comparing whole texts also proves that N did not reach Numer, whose column is read but not
    // copied to the object.
    EXPECT_EQ(lista[0]->GetJakoString(), oczekiwana.GetJakoString());
    Wczytaj(lista, u"select 'Jan', 4, 'N', 2, 'Łódź' where 0=1"_s);
    EXPECT_TRUE(lista.ListaPusta());
    // One call for each read of the list, the empty one included.
    EXPECT_EQ(wywolania, 2);
}

TEST_F(Mapowanie, NullIZerowaDataNieZmieniajaPola) {
    Maper.DodajPolaKlasy({T::nrData});
    Maper.DodajPole(u"Nie.Ma", u"X"_s, 0, {}, {}, false);
    T dostawa;
    dostawa.WpiszDane({T::nrdbID, T::nrData}, {3, EncodeDate(2024, 1, 2)});
    // The null for Nie.Ma raises no error, since the path is followed only when there is a value
    // to write, as in the last check.
    Wczytaj(dostawa, u"select null, 0, null"_s);
    EXPECT_EQ(dostawa.dbID(), 3);
    EXPECT_EQ(dostawa.Data(), EncodeDate(2024, 1, 2));
    EXPECT_EQ(TrescBledu([&] { Wczytaj(dostawa, u"select 1, 0, 1"_s); }), u"Brak pola Nie.Ma");
}

namespace {

class TZmiana : public TObiektDB {
    KLASA(TZmiana, TObiektDB);
    POLE(3, Poczatek, TPoleTime);
};
KLASA_DEF(TZmiana);

}  // namespace

TEST_F(Mapowanie, PolnocJestGodzina) {
    // Setting the class drops the fixture's key, so the select below has a single column.
    Maper.SetKlasaObiektu(&TZmiana::KlasaStat());
    Maper.DodajPole(TZmiana::nrPoczatek, u"Poczatek"_s);
    TZmiana zmiana;
    Wczytaj(zmiana, u"select cast('00:00' as time)"_s);
    // Midnight is stored as zero, yet for a time it counts as a value, unlike the zero date in the
    // test above.
    EXPECT_TRUE(zmiana.GetMaWartosc(TZmiana::nrPoczatek));
}

TEST(MetaDok, DaneDokumentu) {
    TQVMetaDok meta;
    T dostawa;
    meta.WpiszDane({TQVMetaDok::nrPoleID, TQVMetaDok::nrPoleOpisDok}, {u"dbID", u"Adres.Miasto"});
    EXPECT_EQ(meta.DajIdObiektu(nullptr), 0);
    EXPECT_EQ(meta.DajIdObiektu(&dostawa), 0);
    dostawa.WpiszDane({T::nrdbID, u"Adres.Miasto"}, {8, u"Ełk"});
    EXPECT_EQ(meta.DajIdObiektu(&dostawa), 8);
    EXPECT_EQ(meta.DajOpisDokObiektu(&dostawa), u"Ełk");
    EXPECT_EQ(meta.DajGUIDObiektu(&dostawa), u"");
    // A path that leads to text is an error for an identifier, not a 0.
    meta.SetPoleID(u"Adres.Miasto"_s);
    EXPECT_THROW(meta.DajIdObiektu(&dostawa), EInvalidCast);
}
