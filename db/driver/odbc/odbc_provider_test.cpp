// The real driver against the test server: what goes over the wire, and what becomes of the answers.
#include "db/driver/long_work.h"
#include "db/driver/odbc/odbc_provider.h"
#include "db/driver/server_texts.h"
#include "db/driver/server_types.h"
#include "testing/db/driver_calls.h"
#include "testing/db/scripted_server.h"
#include "testing/printing.h"

using namespace tds;

namespace {

// Each test gets its own scripted server and a session already connected to it. A test queues
// answers with Odpowiedz, runs the session, then takes the recorded requests and compares them.
class FreeTDS : public testing::Test {
protected:
    FreeTDS() {
        Serwer.Uruchom();
        Sesja = TDostawcaODBC().Polacz(Serwer.Ustawienia());
        // Connecting sends requests of its own, such as the SET texts. They are taken away here so
        // that a test finds its first request at index 0.
        Serwer.ZabierzZadania();
    }

    // Joins the texts sent since the last call with a bar, so that one comparison checks their
    // wording, number and order. Reading them also removes them, and some tests call this only for
    // that.
    QString Wyslane() {
        QStringList teksty;
        for (const TZadanie& zadanie : Serwer.ZabierzZadania())
            teksty.append(zadanie.Sql);
        return teksty.join(u'|');
    }

    // With a parameter a text goes as the call of a system procedure, and its results are framed differently.
    int Zmien(bool zParametrem) {
        // The parameter is handed over in both cases, but only the text with :0 has a place for
        // it.
        return Wykonaj(*Sesja, zParametrem ? u"update T set A=:0"_s : u"update T"_s, {Par(ftInteger, 1)});
    }
    // Gives the error number of one change, or -1 when it went through.
    int BladZmiany(bool zParametrem = false) {
        return NumerBledu([&] { Zmien(zParametrem); });
    }

    // Declared before the session, so it is destroyed after it and the session can still close
    // against a living server.
    TSerwer Serwer;
    std::unique_ptr<TSesjaSterownika> Sesja;
};

// No answer is scripted here, so the row compared has to come back from the test server with the
// value just sent. The declaration and the raw bytes are checked as well, because two mistakes
// that cancel out would still return the same value.
TEST_F(FreeTDS, WartosciIdaWTypachSerweraIWracajaTakieSame) {
    const struct {
        TParametrBazy Parametr;
        QStringView Deklaracja;
        const char* Bajty;
    } przypadki[] = {
        {Par(ftInteger, -2), u"INT", "feffffff"},
        {Par(ftLargeint, std::numeric_limits<qint64>::min()), u"BIGINT", "0000000000000080"},
        {Par(ftFloat, 0.1), u"FLOAT", "9a9999999999b93f"},
        {Par(ftCurrency, Currency::ZeSkali(std::numeric_limits<qint64>::max())), u"DECIMAL(19,4)",
            "01ffffffffffffff7f"},
        {Par(ftCurrency, Currency::ZeSkali(-1)), u"DECIMAL(19,4)", "000100000000000000"},
        {Par(ftDate, EncodeDate(9999, 12, 31)), u"DATE", "dab937"},
        {Par(ftDateTime, EncodeDate(1753, 1, 1).OGodzinie(EncodeTime(0, 0, 0, 1))), u"DATETIME2", "1027000000a1c309"},
        {Par(ftString, u"Ą\u0081 "), u"VARCHAR(8000)", "a58120"},
        {Par(ftString, u""), u"VARCHAR(8000)", ""},
        {Par(ftWideString, u"\uFEFFЖ😀"), u"NVARCHAR(4000)", "fffe16043dd800de"},
        {Par(ftWideString, u""), u"NVARCHAR(4000)", ""},
        {Par(ftBlob, QByteArray("\0\xff", 2)), u"VARBINARY(8000)", "00ff"},
        {Par(ftBlob, QByteArray()), u"VARBINARY(8000)", ""},
    };
    const TPolskiUzytkownik uzytkownik;
    for (const auto& [parametr, deklaracja, bajty] : przypadki) {
        SCOPED_TRACE(testing::Message() << deklaracja << ' ' << bajty);
        EXPECT_TRUE(TeSame(Wiersze(*Sesja, u"select :0"_s, {parametr}).at(0).at(0), parametr.Wartosc));
        const TZadanie zadanie = Serwer.ZabierzZadania().at(0);
        EXPECT_EQ(zadanie.Deklaracje, u"@P1 %1"_s.arg(deklaracja));
        EXPECT_EQ(zadanie.Parametry.at(0).Tresc.toHex(), QByteArray(bajty));

        // A null keeps the declaration of its type. If it were declared otherwise, the server
        // would need another plan for the same statement.
        EXPECT_EQ(Tabela(*Sesja, u"select :0"_s, {Par(parametr.Typ, TVariant::Null())}), u"NULL"_s);
        EXPECT_EQ(Serwer.ZabierzZadania().at(0).Deklaracje, zadanie.Deklaracje);
    }
    // Year 1024 lies before 1753, the first year UstawDate accepts, so the parameter is refused
    // while it is being built.
    EXPECT_THROW(Wiersze(*Sesja, u"select :0"_s, {Par(ftDate, EncodeDate(1024, 3, 2))}), EBladSterownika);
}

// The lengths surround the points where the way of sending changes. 8000 bytes still go as a short
// value and 8001 as a long one, while 3'000'001 bytes need three pieces of 1 << 20.
TEST_F(FreeTDS, WszystkieBajtyPrzechodzaNietknieteWKazdejDlugosci) {
    for (const qsizetype dlugosc : {255, 256, 257, 512, 4000, 4001, 8000, 8001, 3'000'001}) {
        SCOPED_TRACE(dlugosc);
        const QByteArray bajty = WszystkieBajty(dlugosc);
        // The first letter takes one UTF-16 unit and each emoji two, so the pairs start at odd
        // positions. A piece of 1 << 20 bytes holds 524288 units and therefore ends between the
        // two halves of a pair. With length 4000 the text has 4001 units, or 8002 bytes, and is
        // already long.
        const QString tekst = PolskiAnsiNaString(bajty), szeroki = u"Ж"_s + u"😀"_s.repeated(dlugosc / 2);
        // Three values in one statement: above the short limit the driver asks for each
        // separately, and a mix-up between them would show.
        const std::vector parametry = {Par(ftMemo, tekst), Par(ftBlob, bajty), Par(ftWideMemo, szeroki)};

        const TArrayOfVariant wiersz = Wiersze(*Sesja, u"select :0,:1,:2"_s, parametry).at(0);
        const std::vector<tds::TPole> wyslane = Serwer.ZabierzZadania().at(0).Parametry;
        // Compared inside EXPECT_TRUE, so that a failure does not print megabytes of data.
        EXPECT_TRUE(wyslane.at(0).Tresc == bajty);
        EXPECT_TRUE(wyslane.at(1).Tresc == bajty);
        EXPECT_TRUE(wyslane.at(2).Tresc == UTF16(szeroki));
        for (size_t i = 0; i < parametry.size(); ++i)
            EXPECT_TRUE(TeSame(wiersz.at(i), parametry[i].Wartosc)) << i;
    }
}

// Each case scripts a result with a single column and gives the field type, value and size the
// session must make of it. Several server types share one field type, for example four different
// column forms end as ftCurrency.
TEST_F(FreeTDS, KolumnySerweraMajaSwojeTypy) {
    const struct {
        tds::TPole Pole;
        TTypPolaBazy Typ;
        TVariant Wartosc;
        // Set only for text of limited length. Long text, numbers, dates and binary values are
        // expected to report 0.
        int Rozmiar = 0;
    } przypadki[] = {
        {{Hex("6801"), Hex("01 01")}, ftBoolean, true}, {{Hex("2601"), Hex("01 ff")}, ftSmallint, 255},
        {{Hex("6e08"), Hex("08 ffffff7f ffffffff")}, ftCurrency, Currency::ZeSkali(std::numeric_limits<qint64>::max())},
        {{Hex("6e08"), Hex("08 00000080 00000000")}, ftCurrency, Currency::ZeSkali(std::numeric_limits<qint64>::min())},
        {{Hex("2602"), Hex("02 feff")}, ftSmallint, -2}, {{Hex("38"), Hex("07000000")}, ftInteger, 7},  // not null
        {{Hex("7f"), Hex("0700000000000000")}, ftLargeint, qint64(7)},
        {{Hex("6d04"), Hex("04 0000003f")}, ftFloat, 0.5},
        {{Hex("6e04"), Hex("04 01000000")}, ftCurrency, Currency::ZeSkali(1)},
        {{Hex("3c"), Hex("00000000 01000000")}, ftCurrency, Currency::ZeSkali(1)},
        {{Hex("3a"), Hex("0100 0000")}, ftDateTime, EncodeDate(1900, 1, 2)},
        {{Hex("ad0800"), Hex("0100 ff")}, ftBlob, QByteArray("\xff")},
        {{Hex("af0100") + PolskiPorzadek(), Hex("0100 b9")}, ftString, u"ą", 1},
        {{Hex("6c112600"), Hex("05 01 07000000")}, ftLargeint, qint64(7)},  // as IDENT_CURRENT answers
        {{Hex("6a090a05"), Hex("05 01 01000000")}, ftFloat, 0.00001},
        {{Hex("6f08"), Hex("08 00000000 02000000")}, ftDateTime,
            EncodeDate(1900, 1, 1).OGodzinie(EncodeTime(0, 0, 0, 7))},
        {{Hex("2907"), Hex("05 ffbf692ac9")}, ftTime, EncodeTime(23, 59, 59, 999)},
        {{Hex("2907"), Hex("05 90bd980000")}, ftTime, EncodeTime(0, 0, 1, 1)},
        {{Hex("a71400") + PolskiPorzadek(), Hex("0100 b9")}, ftString, u"ą", 20},
        {{Hex("a7ffff") + PolskiPorzadek(), Hex("feffffffffffffff 01000000 b9 00000000")}, ftMemo, u"ą"},
        {Tekst(u"ą"), ftWideString, u"ą", 128},
        {{Hex("e7ffff") + PolskiPorzadek(), Hex("0000000000000000 00000000")}, ftWideMemo, u""},
        {{Hex("f100"), Hex("feffffffffffffff 02000000 0501 00000000")}, ftFmtMemo, u"ą"},  // xml
        {{Hex("62491f0000"), Hex("0b000000 e707") + PolskiPorzadek() + Hex("0001 0501")}, ftWideMemo,
            u"ą"},  // sql_variant, as DATABASEPROPERTYEX answers
    };
    for (const auto& [pole, typ, wartosc, rozmiar] : przypadki) {
        SCOPED_TRACE(pole.Typ.toHex().toStdString());
        Serwer.Odpowiedz({Wynik({pole})});
        const auto instrukcja = Sesja->UtworzInstrukcje(u"select"_s);
        // The columns are described as soon as the statement is opened, before a row is read.
        // CzytajWiersz then fills one variant for each column, hence the array of one.
        const TKolumnaBazy kolumna = instrukcja->Otworz({}).at(0);
        TVariant wiersz[1];

        EXPECT_EQ(std::tie(kolumna.Nazwa, kolumna.Typ, kolumna.Rozmiar), std::tuple(u"Ż"_s, typ, rozmiar));
        ASSERT_TRUE(instrukcja->CzytajWiersz(wiersz));
        EXPECT_TRUE(TeSame(wiersz[0], wartosc));
    }
}

TEST_F(FreeTDS, KolumnaTozsamosciMaTenSamTypCoWBazieWbudowanej) {
    // The bytes of an ordinary integer column are altered in one place, 0100 to 1000, and that
    // alone must turn ftInteger into ftAutoInc. The value is still read as a plain integer.
    Serwer.Odpowiedz({Wynik({Calkowita(7)}).replace(Hex("00000000 0100 2604"), Hex("00000000 1000 2604"))});
    const auto instrukcja = Sesja->UtworzInstrukcje(u"select"_s);
    EXPECT_EQ(instrukcja->Otworz({}).at(0).Typ, ftAutoInc);
    TVariant wiersz[1];
    ASSERT_TRUE(instrukcja->CzytajWiersz(wiersz));
    EXPECT_TRUE(TeSame(wiersz[0], 7));
    // A type name without a counterpart is an error and is not passed on as some similar type.
    EXPECT_THROW(TypPolaSerwera(u"geography"_s, true, 0), EBladSterownika);
}

// A ftDateTime value below one day is a time alone and goes as text with the day 1899-12-30, which
// is day 0 of TDateTime.
TEST_F(FreeTDS, SamaPoraIdzieJakoTekstAKoniecDniaNieStajeSiePolnoca) {
    Wykonaj(*Sesja, u"select 1 where Pora>:0"_s, {Par(ftDateTime, EncodeTime(10, 5, 0, 1))});
    const TZadanie zadanie = Serwer.ZabierzZadania().at(0);
    EXPECT_EQ(zadanie.Sql, u"select 1 where Pora>@P1"_s);
    EXPECT_EQ(zadanie.Parametry.at(0).Tresc, "1899-12-30T10:05:00.001");

    const auto koniec = [](int ms) { return EncodeDate(2024, 1, 31).OGodzinie(EncodeTime(23, 59, 59, ms)); };
    // In steps of 1/300 s, 999 ms is 299.7 steps and would round to 300, the midnight of 1
    // February. 997 ms is 299.1 steps and stays on 31 January.
    EXPECT_TRUE(TeSame(Wiersze(*Sesja, u"select :0"_s, {Par(ftDateTime, koniec(999))}).at(0).at(0), koniec(997)));
}

// Markers are replaced only in the code of a statement: those in a literal, a bracketed name or a
// comment are left alone. The comment here is nested and holds an apostrophe, so ending it too
// early would open a false literal. The line comment ends at a bare \r, and the word after it must
// survive.
TEST_F(FreeTDS, ZnacznikiStajaSieParametramiSerwera) {
    Wykonaj(*Sesja,
        u"select :a,N'Ж:a?',[:b?],{ts '2024-01-02 10:05:00'},:b /* /* :c? */ it's */ where:A=1 -- x\rand:c=D"_s,
        {Par(ftBoolean, true), Par(ftUnknown, TVariant::Null()), Par(ftDateTime, TDateTime{1})});
    const TZadanie zadanie = Serwer.ZabierzZadania().at(0);

    // :A is the same marker as :a, since case does not count, but each use gets its own number,
    // @P1 and @P2. The untyped null becomes the word NULL and takes no number, so :c is @P3.
    EXPECT_EQ(
        zadanie.Sql, u"select @P1,N'Ж:a?',[:b?],'2024-01-02 10:05:00',NULL where @P2=1 and cast(@P3 as datetime)=D"_s);
    // The second use of :a carries its value again, and a boolean travels as the integer 1.
    EXPECT_EQ(zadanie.Parametry.at(1).Tresc, Liczba(1));
}

// The count is read from the select @@rowcount added to the text, not from the counts that come
// before it. If a trigger reports 7 rows and the statement 2, the result must be 2.
TEST_F(FreeTDS, LiczbaWierszyNalezyDoInstrukcjiANieDoWyzwalacza) {
    // What a trigger may put in front: nothing, a count, a zero followed by an end without a
    // count, or a result set with a printed message and a count.
    const QByteArray wyzwalacze[] = {
        {}, Wykonano(7), Wykonano(0) + Wykonano(), Wynik({Calkowita(9)}) + Komunikat(0, u"print", 0) + Wykonano(5)};
    for (const bool zParametrem : {false, true})
        for (const QByteArray& wyzwalacz : wyzwalacze)
            for (const int ile : {0, 2}) {
                Serwer.Odpowiedz({wyzwalacz + Wykonano(ile) + Wynik({Calkowita(ile)})});
                EXPECT_EQ(Zmien(zParametrem), ile);
                EXPECT_TRUE(Wyslane().endsWith(u"\nselect @@rowcount"));
            }
}

// The closing assignment to :qvpgenid is replaced by a select in the same batch, because
// scope_identity() is lost once the batch ends. Its row brings the identifier and the row count
// together: 77 goes to the output parameter and 2 is returned. The 9 and the 5 before it imitate a
// trigger and must be ignored.
TEST_F(FreeTDS, NowyIdentyfikatorWracaWParametrze) {
    Serwer.Odpowiedz({Wynik({Calkowita(9)}) + Wykonano(5) + Wykonano(2) + Wynik({Calkowita(77), Calkowita(2)})});
    TParametrBazy parametry[] = {Par(ftInteger, 1), {u"qvpgenid"_s, ftInteger, ptOutput}};

    EXPECT_EQ(
        Sesja->UtworzInstrukcje(u"insert T values (:0);\r\nset :qvpgenid=scope_identity()"_s)->Wykonaj(parametry), 2);
    EXPECT_TRUE(TeSame(parametry[1].Wartosc, 77));
    EXPECT_EQ(Wyslane(), u"insert T values (@P1);\r\n\nselect cast(scope_identity() as int),@@rowcount"_s);
}

// An error may come first, between results, after rows or behind a successful count, so an answer
// has to be read to its end. When 2627 is followed by 3621, 8180, 3609 or 266, the first number is
// the one reported, as it names the cause.
TEST_F(FreeTDS, BladWKazdymMiejscuWsaduJestZglaszany) {
    const QByteArray wynik = Wynik({Calkowita(1)}), blad = Blad(2627);
    const QByteArray odpowiedzi[] = {blad, blad + wynik, Wykonano(1) + blad, Wykonano(1) + blad + Wykonano(1),
        wynik + blad, wynik + wynik + blad + wynik, Kolumny({Calkowita(1)}) + Wiersz({Calkowita(1)}) + blad,
        Komunikat(2627, u"a", 14) + Komunikat(3621, u"b", 0) + Blad(8180), Komunikat(2627, u"a", 14) + Blad(3609),
        Komunikat(2627, u"a", 14) + Blad(266)};
    for (const bool zParametrem : {false, true})
        for (const QByteArray& odpowiedz : odpowiedzi) {
            SCOPED_TRACE(testing::Message() << zParametrem << ' ' << &odpowiedz - odpowiedzi);
            const QString sql = zParametrem ? u"select :0"_s : u"select"_s;
            Serwer.Odpowiedz({odpowiedz});
            EXPECT_EQ(BladZmiany(zParametrem), 2627);
            // The answer is queued again because each one serves a single request. This time it
            // goes through the reading of rows, which must find the same error.
            Serwer.Odpowiedz({odpowiedz});
            EXPECT_EQ(NumerBledu([&] { Wiersze(*Sesja, sql, {Par(ftInteger, 1)}); }), 2627);
            // The session must be usable straight after the error. A remnant of the previous
            // answer would spoil this count.
            Serwer.Odpowiedz({Wykonano(3) + Wynik({Calkowita(3)})});
            EXPECT_EQ(Zmien(zParametrem), 3);
        }
}

// With no earlier error in the answer, even 8180 is reported under its own number. The text must
// come through with its Polish letters and without any prefix added by the driver.
TEST_F(FreeTDS, BledyZachowujaNumerITekstSerwera) {
    for (const int numer : {208, 515, 1205, 1222, 1913, 2601, 2714, 3701, 3726, 8152, 8180, 41302, 50000}) {
        Serwer.Odpowiedz({Blad(numer)});
        EXPECT_EQ(BladZmiany(), numer);
        Serwer.Odpowiedz({Blad(numer, u"[Żółw] nie istnieje")});
        EXPECT_EQ(TrescBledu([&] { Zmien(true); }), u"[Żółw] nie istnieje"_s);
    }
}

// The isolation level belongs to the connection and outlives the transaction, so the commit puts
// READ COMMITTED back in the same text. Without that the next transaction would silently run as a
// snapshot.
TEST_F(FreeTDS, TransakcjeSaTekstamiAPoziomWracaPoNich) {
    Sesja->StartTransaction(QVTILSnapshot);
    Sesja->Savepoint(u"T1"_s);
    Sesja->RollbackToSavepoint(u"T1"_s);
    Sesja->Commit();
    EXPECT_EQ(Wyslane(),
        u"SET TRANSACTION ISOLATION LEVEL SNAPSHOT; BEGIN TRANSACTION|SAVE TRANSACTION [T1]|ROLLBACK TRANSACTION [T1]|"
        u"COMMIT TRANSACTION; SET TRANSACTION ISOLATION LEVEL READ COMMITTED"_s);

    // READ COMMITTED is the level in force between transactions, so it is not set again. The
    // rollback asks for @@TRANCOUNT first, because the server may have ended the transaction
    // already and a bare rollback would then be an error.
    Sesja->StartTransaction(QVTILReadCommited);
    Sesja->Rollback();
    EXPECT_EQ(Wyslane(), u"BEGIN TRANSACTION|IF @@TRANCOUNT > 0 ROLLBACK TRANSACTION"_s);
}

// After an error inside a transaction the session finds out whether it still lasts, and the second
// scripted answer is the reply to that. Only 1 lets the work go on. With 0, with 2 or with another
// error the transaction counts as broken, and a deadlock settles it by its number.
TEST_F(FreeTDS, PoTransakcjiZakonczonejPrzezSerwerNicSieSamoNieZatwierdza) {
    const std::pair<QByteArrayList, bool> przypadki[] = {
        {{Blad(2627), Wynik({Calkowita(1)})}, true},
        {{Blad(BladZakleszczenia)}, false},
        {{Blad(245), Wynik({Calkowita(0)})}, false},
        {{Blad(266), Wynik({Calkowita(2)})},
            false},  // a procedure has left its own open: a commit would commit nothing
        {{Blad(245), Blad(701)}, false},
    };
    for (const auto& [odpowiedzi, trwa] : przypadki) {
        Sesja->StartTransaction(QVTILReadCommited);
        Serwer.Odpowiedz(odpowiedzi);
        EXPECT_NE(BladZmiany(), -1);
        // Drops what was sent so far, so that the check for an empty list below covers only the
        // next change and the commit.
        Wyslane();

        // In a broken transaction a change is refused without being sent. If it went out, the
        // server would run it outside any transaction and commit it at once.
        EXPECT_EQ(BladZmiany(), trwa ? -1 : BladPrzerwanaTransakcja);
        EXPECT_EQ(NumerBledu([&] { Sesja->Commit(); }), trwa ? -1 : BladPrzerwanaTransakcja);
        EXPECT_EQ(Wyslane().isEmpty(), !trwa);
        // Only a rollback ends the broken state, and afterwards changes are sent as usual.
        Sesja->Rollback();
        EXPECT_EQ(BladZmiany(), -1);
    }
}

// No transaction was started by the session here, so one left open by the procedure has no owner
// to commit it. It is rolled back at once. Otherwise later changes would join it and vanish when
// the connection closes.
TEST_F(FreeTDS, TransakcjaPorzuconaPrzezProcedureNiePochlaniaDalszejPracy) {
    Serwer.Odpowiedz({Blad(266)});
    EXPECT_EQ(NumerBledu([&] { Sesja->WykonajProcedure(u"P"_s, {}); }), 266);
    EXPECT_EQ(Wyslane(), u"exec [P]|IF @@TRANCOUNT > 0 ROLLBACK TRANSACTION"_s);
    EXPECT_EQ(BladZmiany(), -1);
}

TEST_F(FreeTDS, ZakleszczenieWNieodczytanychWierszachTezKonczyTransakcje) {
    Sesja->StartTransaction(QVTILReadCommited);
    Serwer.Odpowiedz({Kolumny({Calkowita(1)}) + Wiersz({Calkowita(1)}).repeated(5000) + Blad(BladZakleszczenia)});
    // The statement is destroyed at the end of this line with its rows unread. The deadlock lies
    // behind 5000 of them, so it has to be noticed while the rest of the answer is discarded.
    Sesja->UtworzInstrukcje(u"select"_s)->Otworz({});

    EXPECT_EQ(BladZmiany(), BladPrzerwanaTransakcja);
}

// The three answers serve three requests in order: the description of the procedure, its call, and
// the description of one that does not exist.
TEST_F(FreeTDS, ProceduraJestOpisanaIOddajeWyniki) {
    // One row of the description: name, type, length and the output flag, with the fourth column
    // fixed at 0.
    const auto opis = [](QStringView nazwa, QStringView typ, int dlugosc, bool wyjscie) {
        return std::vector{Tekst(nazwa), Tekst(typ), Calkowita(dlugosc), Calkowita(0), Calkowita(wyjscie)};
    };
    Serwer.Odpowiedz({Kolumny(opis({}, {}, 0, false)) + Wiersz(opis(u"@Ile", u"int", 4, false))
            + Wiersz(opis(u"@Opis", u"nvarchar", -1, true)) + Wykonano(2),
        Wynik({Calkowita(1)}) + Wynik({Calkowita(-6), Tekst(u"żółw")}), Kolumny({Calkowita(1)}) + Wykonano(0)});

    std::vector<TParametrBazy> parametry = Sesja->OpiszProcedure(u"dbo.[A]]b]"_s);
    // The name is split into parts and each is bracketed again, so dbo gains brackets while the
    // doubled ] inside the second part is kept.
    EXPECT_EQ(ZUTF16(Serwer.ZabierzZadania().at(0).Parametry.at(0).Tresc), u"[dbo].[A]]b]"_s);
    // The server describes two parameters. The session puts the return value in front of them as
    // ptResult.
    ASSERT_EQ(parametry.size(), 3U);
    EXPECT_EQ(parametry[0].Kierunek, ptResult);
    EXPECT_EQ(std::tie(parametry[1].Nazwa, parametry[1].Typ, parametry[1].Kierunek),
        std::tuple(u"Ile"_s, ftInteger, ptInput));

    parametry[1].Wartosc = 5;
    Sesja->WykonajProcedure(u"dbo.[A]]b]"_s, parametry);
    const TZadanie zadanie = Serwer.ZabierzZadania().at(0);
    // The variables are numbered by position in the list: 0 is the return value and 2 the output,
    // while the input at 1 needs no variable. The output's starting value is bound first because
    // its declaration stands before exec, so the 5 given to Ile is @P2. Length -1 becomes max.
    EXPECT_EQ(zadanie.Sql,
        u"declare @w0 int; declare @w2 nvarchar(max)=@P1; exec @w0=[dbo].[A]]b] @P2,@w2 output; select @w0,@w2"_s);
    EXPECT_EQ(zadanie.Parametry.at(1).Tresc, Liczba(5));
    // Both values come from the last result set. The set with 1 before it is the procedure's own
    // and is skipped.
    EXPECT_TRUE(TeSame(parametry[0].Wartosc, -6));
    EXPECT_TRUE(TeSame(parametry[2].Wartosc, u"żółw"));
    // An empty description means that there is no such procedure, and this is reported as 2812.
    EXPECT_EQ(NumerBledu([&] { Sesja->OpiszProcedure(u"Brak"_s); }), 2812);
}

// 5'000'000 bytes go out in five pieces, so the loss can come to light while the value is still
// being sent and no answer is awaited yet.
TEST_F(FreeTDS, PolaczenieZerwanePodczasWysylaniaMaNumer11) {
    Serwer.Rozlacz();
    const TParametrBazy blob = Par(ftBlob, WszystkieBajty(5'000'000));
    EXPECT_EQ(NumerBledu([&] { Wykonaj(*Sesja, u"insert T values (:0)"_s, {blob}); }), BladZerwanePolaczenie);
}

// The connection breaks before any answer, among rows, after a complete answer or after message
// 596. The commit that follows must give 11 too, since nobody can tell whether the work was saved.
TEST(PolaczenieFreeTDS, ZerwaneWDowolnejChwiliMaNumer11) {
    const QByteArray wiersze = Kolumny({Calkowita(1)}) + Wiersz({Calkowita(1)}).repeated(3);
    for (const QByteArray& poczatek : {QByteArray(), wiersze, wiersze + Wykonano(3), Komunikat(596, u"kill", 21)})
        for (const bool czytaj : {false, true}) {
            SCOPED_TRACE(testing::Message() << czytaj << ' ' << poczatek.size());
            TSerwer serwer;
            serwer.Uruchom();
            const auto sesja = TDostawcaODBC().Polacz(serwer.Ustawienia());
            sesja->StartTransaction(QVTILReadCommited);
            serwer.Odpowiedz({poczatek + TSerwer::Zerwij});

            // The two helpers return different types, and the casts to void let them stand in one
            // conditional expression.
            EXPECT_EQ(NumerBledu([&] { czytaj ? void(Wiersze(*sesja, u"x"_s)) : void(Wykonaj(*sesja, u"x"_s)); }), 11);
            EXPECT_EQ(NumerBledu([&] { sesja->Commit(); }), 11);
        }
}

TEST(PolaczenieFreeTDS, LoginDochodziCalyINieZmieniaInnychUstawien) {
    // Semicolons, braces, equals signs and quotes have a meaning in a connection string. Without
    // proper quoting the first text would end early and set Database to x.
    for (const QString& tekst : {u"ż;Database=x"_s, u"{a;Driver={x"_s, u" ={}} '\""_s, u"}"_s}) {
        TSerwer serwer;
        serwer.Uruchom();
        TUstawieniaPolaczenia ustawienia = serwer.Ustawienia();
        ustawienia.Username = ustawienia.Password = ustawienia.Database = tekst;
        ustawienia.SpecificOptions[u"LockTimeout"_s] = u"2000"_s;
        const auto sesja = TDostawcaODBC().Polacz(ustawienia);

        const auto [uzytkownik, haslo, baza] = serwer.Login();
        EXPECT_EQ(QStringList({uzytkownik, haslo, baza}), QStringList(3, tekst));
        // The last request made while connecting fixes the settings the session relies on. The
        // LockTimeout option arrives here, untouched by the odd texts beside it.
        EXPECT_EQ(serwer.ZabierzZadania().back().Sql,
            u"SET TEXTSIZE 2147483647; SET NOCOUNT OFF; SET XACT_ABORT OFF; SET IMPLICIT_TRANSACTIONS OFF; "
            u"SET DATEFORMAT mdy; SET LOCK_TIMEOUT 2000"_s);
        EXPECT_TRUE(sesja->ServerVersion().startsWith(u"15."));
    }
}

// Each case pairs a server certificate with a program parameter and tells whether the login may be
// sent. No certificate means a server without encryption. Skipping the certificate check accepts a
// wrong name but still demands encryption; only -SQLBezSzyfrowania gives that up.
TEST(PolaczenieFreeTDS, HasloDostajeTylkoSerwerKtoremuWolnoUfac) {
    const TCertyfikat wlasciwy("127.0.0.1"), naObcaNazwe("obcy.example");
    const auto urzad = [](const TCertyfikat& certyfikat) { return u"-(SQLCertyfikaty)"_s + certyfikat.Plik(); };
    const struct {
        const TCertyfikat* Certyfikat;
        QString Parametr;
        bool Laczy;
    } przypadki[] = {
        {&wlasciwy, urzad(wlasciwy), true},
        {&wlasciwy, {}, false},  // the system does not know its authority
        {&wlasciwy, urzad(naObcaNazwe), false},
        {&wlasciwy, u"-(SQLCertyfikaty)/nie/ma/takiego"_s, false},
        {&naObcaNazwe, urzad(naObcaNazwe), false},
        {&naObcaNazwe, u"-SQLBezSprawdzaniaCertyfikatu"_s, true},
        {nullptr, {}, false},
        {nullptr, u"-SQLBezSprawdzaniaCertyfikatu"_s, false},
        {nullptr, u"-SQLBezSzyfrowania"_s, true},
    };
    for (const auto& przypadek : przypadki) {
        SCOPED_TRACE(&przypadek - przypadki);
        TSerwer serwer(przypadek.Certyfikat);
        WczytajParametry({przypadek.Parametr});
        serwer.Uruchom();
        TUstawieniaPolaczenia ustawienia = serwer.Ustawienia();
        ustawienia.SpecificOptions[u"ConnectionTimeout"_s] = u"5"_s;
        const QString blad = TrescBledu([&] { Wykonaj(*TDostawcaODBC().Polacz(ustawienia), u"select 1"_s); });
        // On a refusal the server must not have received a password at all, so breaking off after
        // the login would not be enough.
        EXPECT_EQ(serwer.Login().Haslo, przypadek.Laczy ? ustawienia.Password : QString());
        EXPECT_TRUE(blad.contains(przypadek.Laczy ? u"bez błędu"_s : u"-(SQLCertyfikaty)"_s)) << QStringView(blad);
    }
    // The program parameters are shared by the whole process, so they are cleared for the tests
    // that follow.
    WczytajParametry({});
}

// A refusal may carry two messages. 4060 comes before the general 18456 and says more, so the
// first number is kept.
TEST(PolaczenieFreeTDS, OdmowaSerweraMaJegoNumer) {
    const QByteArray zlyLogin = Komunikat(18456, u"Login failed", 14);
    for (const auto& [odmowa, numer] :
        {std::pair(zlyLogin, 18456), {Komunikat(4060, u"No base", 11) + zlyLogin, 4060}}) {
        TSerwer serwer;
        serwer.Uruchom(odmowa);
        EXPECT_EQ(NumerBledu([&] { TDostawcaODBC().Polacz(serwer.Ustawienia()); }), numer);
    }
}

// The driver alone would wait for a dripping server as long as something comes.
TEST(PolaczenieFreeTDS, BrakSerweraToJasnyBladBezHaslaIBezRadyOSzyfrowaniu) {
    const TCertyfikat certyfikat("127.0.0.1");
    // It is never started, so a client that connects gets no answer.
    const TSerwer milczacy(&certyfikat);
    TSerwer saczacy(&certyfikat);
    saczacy.UruchomSaczacy();
    WczytajParametry({});
    const QString cisza = u"serwer bazy danych nie odpowiedział w ciągu 1 s"_s;
    const std::pair<int, QString> przypadki[] = {{milczacy.Ustawienia().Port, cisza},
        {saczacy.Ustawienia().Port, cisza}, {1, u"Unable to connect"_s}};  // nobody listens on the last
    // Only the port differs between the cases. The limit of 1 s set below is the one quoted in the
    // expected message, and it covers the whole attempt, including the server that keeps sending a
    // little.
    for (const auto& [port, tekst] : przypadki) {
        TUstawieniaPolaczenia ustawienia = milczacy.Ustawienia();
        ustawienia.Port = port;
        ustawienia.SpecificOptions[u"ConnectionTimeout"_s] = u"1"_s;
        try {
            TDostawcaODBC().Polacz(ustawienia);
            ADD_FAILURE();
        } catch (const EBladSterownika& blad) {
            EXPECT_EQ(blad.Numer, BladZerwanePolaczenie);
            EXPECT_TRUE(blad.Message.contains(tekst)) << blad.what();
            EXPECT_FALSE(blad.Message.contains(ustawienia.Password) || blad.Message.contains(u"SQLBezSzyfrowania"));
        }
    }
}

// The server falls silent either at once or in the middle of rows, and both must end after the
// QueryTimeout of 1 s.
TEST(PolaczenieFreeTDS, SerwerKtoryZamilklJestOpuszczany) {
    for (const QByteArray& odpowiedz : {QByteArray(), Kolumny({Calkowita(1)}) + Wiersz({Calkowita(1)})}) {
        TSerwer serwer;
        serwer.Uruchom();
        TUstawieniaPolaczenia ustawienia = serwer.Ustawienia();
        ustawienia.SpecificOptions[u"QueryTimeout"_s] = u"1"_s;
        const auto sesja = TDostawcaODBC().Polacz(ustawienia);
        serwer.ZabierzZadania();
        serwer.Odpowiedz({odpowiedz + TSerwer::Milcz});
        EXPECT_EQ(NumerBledu([&] { Wykonaj(*sesja, u"update T"_s); }), BladZerwanePolaczenie);
        // After the timeout the session counts as lost: this call fails without reaching the
        // server, as the single recorded request shows.
        EXPECT_EQ(NumerBledu([&] { Wykonaj(*sesja, u"update T"_s); }), BladZerwanePolaczenie);
        EXPECT_EQ(serwer.ZabierzZadania().size(), 1U);  // it may have been carried out, so it is not repeated
    }
}

// The server delays each answer by 1500 ms against a limit of 1 s. The same session passes while
// TDlugaPraca exists and fails once it is gone. The long work has to come first, because the
// timeout ends the connection.
TEST(PolaczenieFreeTDS, PracaNadStrukturaBazyMozeTrwacDluzej) {
    TSerwer serwer;
    serwer.Uruchom();
    TUstawieniaPolaczenia ustawienia = serwer.Ustawienia();
    ustawienia.SpecificOptions[u"QueryTimeout"_s] = u"1"_s;
    const auto sesja = TDostawcaODBC().Polacz(ustawienia);
    serwer.Zwlekaj(std::chrono::milliseconds(1500));
    {
        const TDlugaPraca praca;
        EXPECT_EQ(NumerBledu([&] { Wykonaj(*sesja, u"alter table T rebuild"_s); }), -1);
    }
    EXPECT_EQ(NumerBledu([&] { Wykonaj(*sesja, u"update T"_s); }), BladZerwanePolaczenie);
}

TEST(PolaczenieFreeTDS, BrakSterownikaMaSwojTekst) {
    // Replaces only the connection string of the profile, with a driver name that is not
    // installed. Przeloz keeps its null default.
    TDostawcaODBC dostawca({[](const TUstawieniaPolaczenia&) { return u"Driver=NieMaTakiego"_s; }});
    EXPECT_EQ(TrescBledu([&] { dostawca.Polacz({}); }), u"Required provider is not installed"_s);
}

}  // namespace
