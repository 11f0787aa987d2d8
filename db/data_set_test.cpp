/*
 * Checks results against a recorded server that gives canned answers and logs what it is sent. The
 * fixture registers three answers: three numbered rows, no rows, and a row of mixed types followed
 * by one of nulls. Spacer walks a result by a string of steps and writes down each place. The
 * tests cover moving in both modes, other statements on the same connection, conversions of text,
 * fields kept beyond a query, errors in the middle of the rows and who commits a transaction.
 */
#include "base/serialization/stream_writers.h"
#include "base/system/streams.h"
#include "testing/db/recorded_connections.h"

namespace {

class Wynik : public TTestNagrywany {
protected:
    Wynik() {
        Serwer.Odpowiadaj(u"trzy"_s, {{{u"N"_s, ftInteger}}, {{1}, {2}, {3}}});
        Serwer.Odpowiadaj(u"nic"_s, {{{u"N"_s, ftInteger}}});
        Serwer.Odpowiadaj(u"pola"_s,
            {{{u"Tekst"_s, ftString}, {u"Memo"_s, ftMemo}, {u"Szerokie"_s, ftWideMemo}, {u"Blob"_s, ftBlob},
                 {u"Liczba"_s, ftInteger}, {u"Bit"_s, ftBoolean}},
                {{u"ą", u"Ä…", u"ąя", QByteArray("\xB9"), 2, true}, TArrayOfVariant(6, TVariant::Null())}});
    }

    // F first, L last, N next, P prior; after each step the row, with "<" at the start and ">" at the end.
    QString Spacer(const QString& sql, bool tylkoNaprzod, std::string_view kroki) {
        const auto wynik = Baza.Otworz(Polaczenie, sql, {}, tylkoNaprzod);
        QStringList miejsca;
        // A sign without a branch here, such as the dot, makes no move and just records the row.
        for (const char krok : kroki) {
            if (krok == 'F') wynik->Pierwszy();
            if (krok == 'L') wynik->Ostatni();
            if (krok == 'N') wynik->Nastepny();
            if (krok == 'P') wynik->Poprzedni();
            if (krok == '!') Baza.Wykonaj(Polaczenie, u"inna"_s);
            // The rows of `trzy` hold their own numbers; without rows both sides are 0.
            EXPECT_EQ(wynik->NrRekordu(), wynik->PoleNr(0).AsInteger());
            miejsca.append(u"%1%2%3"_s.arg(
                wynik->JestPoczatek() ? u"<" : u"", wynik->PoleNr(0).AsString(), wynik->JestKoniec() ? u">" : u""));
        }
        return miejsca.join(u' ');
    }

    TRef<IQVDBConnection> Polaczenie = Polacz();
};

TEST_F(Wynik, ChodzeniePoWierszach) {
    // The third N finds no row, so the place stays 3 and only then counts as the end. P from there
    // gives 2, and it takes a third P to get the start mark. L marks the end at once, and F the
    // start.
    EXPECT_EQ(Spacer(u"trzy"_s, false, ".NNNNPPPL!F"), u"<1 2 3 3> 3> 2 1 <1 3> 3> <1");
    EXPECT_EQ(Spacer(u"nic"_s, false, ".NPLF"), u"<> <> <> <> <>");
    EXPECT_EQ(Spacer(u"trzy"_s, true, ".NNNN"), u"<1 2 3 3> 3>");
    EXPECT_EQ(Spacer(u"trzy"_s, true, "L"), u"3>");
    EXPECT_EQ(Spacer(u"nic"_s, true, ".!NL"), u"<> <> <> <>");
}

TEST_F(Wynik, InnaInstrukcjaNieGubiWierszyOtwartego) {
    // The other statement may come before the first step or between any two; the unread rows are
    // kept and the place does not move.
    EXPECT_EQ(Spacer(u"trzy"_s, true, "!N!NN"), u"<1 2 2 3 3>");
    EXPECT_EQ(Spacer(u"trzy"_s, true, "NN!N"), u"2 3 3 3>");

    TTransakcja transakcja(Polaczenie);
    // Both results are open on one connection when the commit comes. The first has made one step,
    // so 2 and 3 remain of it, and the second still has all three rows.
    const auto pierwszy = Baza.Otworz(Polaczenie, u"trzy"_s);
    pierwszy->Nastepny();
    const auto drugi = Baza.Otworz(Polaczenie, u"trzy"_s);
    transakcja.Commit();
    EXPECT_EQ(Reszta(pierwszy), u"2 3");
    EXPECT_EQ(Reszta(drugi), u"1 2 3");
}

TEST_F(Wynik, LiczycICofacMoznaTylkoPrzewijany) {
    const auto wynik = Baza.Otworz(Polaczenie, u"trzy"_s);
    const QString wzor = u"nie można wykonać %1 na jednokierunkowym datasecie"_s;
    EXPECT_EQ(TrescBledu([&] { wynik->Pierwszy(); }), wzor.arg(u"First"));
    EXPECT_EQ(TrescBledu([&] { wynik->Poprzedni(); }), wzor.arg(u"Prior"));
    EXPECT_EQ(TrescBledu([&] { wynik->IleRekordow(); }), wzor.arg(u"RecordCount"));
    wynik->SetUniDirectional(false);
    wynik->Open();
    wynik->Nastepny();
    // Counting does not move the place: after one step there are still rows 2 and 3 to read.
    EXPECT_EQ(wynik->IleRekordow(), 3);
    EXPECT_EQ(Reszta(wynik), u"2 3");
}

TEST_F(Wynik, PolaCzytajaBajtyJakoWindows1250) {
    const auto wynik = Baza.Otworz(Polaczenie, u"pola"_s);
    EXPECT_EQ(wynik->PoleONazwie(u"TEKST").AsAnsiString(), "\xB9");
    // The text Ä… is 0xC4 0x85 in Windows-1250, and these two bytes are ą in UTF-8.
    EXPECT_EQ(wynik->PoleONazwie(u"Memo").AsUTF8String(), u"ą");
    EXPECT_EQ(wynik->PoleONazwie(u"Szerokie").AsWideString(), u"ąя");
    // The letter я has no place in Windows-1250 and becomes a question mark.
    EXPECT_EQ(wynik->PoleONazwie(u"Szerokie").AsAnsiString(), "\xB9?");
    EXPECT_EQ(wynik->PoleONazwie(u"Blob").AsString(), u"ą");
    EXPECT_EQ(wynik->StrumienBloba(3)->ReadToEnd(), "\xB9");
    EXPECT_TRUE(wynik->PoleONazwie(u"Liczba").AsBoolean());
    EXPECT_EQ(wynik->PoleONazwie(u"Bit").AsInteger(), 1);
    EXPECT_EQ(wynik->ZnajdzPole(u"Inne"), nullptr);
    EXPECT_THROW(wynik->PoleONazwie(u"Inne"), QVException);
    EXPECT_THROW(wynik->PoleNr(6), QVException);

    wynik->Nastepny();
    for (int i = 0; i < wynik->IleKolumn(); ++i) {
        const IQVFieldRO& pole = wynik->PoleNr(i);
        EXPECT_TRUE(pole.IsNull() && pole.AsString().isEmpty() && pole.AsInteger() == 0) << i;
        EXPECT_EQ(pole.AsVariant().Typ(), i < 2 ? varUString : varNull) << i;
    }

    TQVStringFieldIB pole;
    pole.SetAsVariant(u"ąя");
    EXPECT_EQ(pole.AsVariant().Tekst(), u"ą?");
}

TEST_F(Wynik, ZachowanePoleIdzieZaSwoimMiejscemITrzymaWynik) {
    auto wynik = Baza.Otworz(Polaczenie, u"pola"_s);
    const TRef<IQVFieldRO> pierwsze = &wynik->PoleNr(0), ostatnie = &wynik->PoleNr(5);
    wynik->SetSQLQuery(u"trzy"_s);
    EXPECT_FALSE(wynik->Active());
    EXPECT_THROW(pierwsze->AsString(), QVException);
    wynik->Open();
    // From here only the two fields hold the result. Number 0 now reads the column N, while number
    // 5 has no column in the new rows.
    wynik = {};
    EXPECT_EQ(pierwsze->FieldName(), u"N");
    EXPECT_EQ(Reszta(&pierwsze->DataSet()), u"1 2 3");
    EXPECT_THROW(ostatnie->AsString(), QVException);
}

TEST_F(Wynik, PonowneOtwarciePytaONoweWartosci) {
    const auto wynik = Utworz<TImplemIQVDataSetROEx>(&Baza, Polaczenie);
    wynik->SetSQLQuery(u"trzy :Kod"_s);
    wynik->AssignSQL();
    wynik->ParamByName(u"kod").SetAsInteger(1);
    wynik->Prepare();
    wynik->Open();
    wynik->OpenParams({2});
    // One prepare serves both openings, and each sends its own value.
    EXPECT_EQ(Wyslano(), u"prepare trzy :Kod; trzy :Kod <- ftInteger 1; trzy :Kod <- ftInteger 2");

    EXPECT_EQ(TrescBledu([&] { wynik->OpenParams({ParamTypowanyBlobZDanych("a")}); }),
        u"nieobsługiwany typ parametru15\r\ntrzy :Kod");
    EXPECT_FALSE(wynik->Active()) << "the old rows must not pass for the answer";
    Serwer.Zawiedz(u"trzy"_s, 208);
    EXPECT_EQ(KodBledu([&] { wynik->OpenParams({3}); }), kbBrakObiektu);
}

TEST_F(Wynik, BladWSrodkuWierszyNieUdajeIchKonca) {
    Serwer.Odpowiadaj(u"urwane"_s, {{{u"N"_s, ftInteger}}, {{1}, {2}, {}}});  // the provider fails at a row too short
    // With moving back allowed the rows are read at opening, so the error comes at once.
    EXPECT_THROW(Baza.Otworz(Polaczenie, u"urwane"_s, {}, false), std::out_of_range);
    for (const bool doczytany : {false, true}) {
        const auto wynik = Baza.Otworz(Polaczenie, u"urwane"_s);
        // The other statement makes the connection read the rest early; the error met there has to
        // wait until the reader goes past row 2.
        if (doczytany) Baza.Wykonaj(Polaczenie, u"inna"_s);
        wynik->Nastepny();
        EXPECT_EQ(wynik->PoleNr(0).AsInteger(), 2);
        EXPECT_THROW(wynik->Nastepny(), std::out_of_range);
        EXPECT_THROW(wynik->Ostatni(), std::out_of_range);
    }
}

TEST_F(Wynik, ZatwierdzaTylkoWlasnaTransakcje) {
    const TTransakcja cudza(Polaczenie);
    Baza.Otworz(Polaczenie, u"trzy"_s);
    // The result is already gone, yet no COMMIT was sent, because the transaction is the caller's.
    EXPECT_EQ(Wyslano(), u"BEGIN; trzy");

    TRef<TImplemIQVDataSetROEx> wynik;
    {
        auto wlasna = TTransakcja::TylkoDoOdczytu(Polacz());
        wynik = Baza.Otworz(wlasna.Polaczenie(), u"trzy"_s);
        // After the move the end of this block ends nothing; COMMIT is sent when `wynik` lets go.
        wynik->PrzejmijTransakcje(std::move(wlasna));
    }
    EXPECT_EQ(Wyslano(), u"BEGIN; trzy");
    wynik = {};
    Baza.Polaczenie();
    EXPECT_EQ(Wyslano(), u"COMMIT") << "and the connection is free again";
}

TEST_F(Wynik, NakladkaZamykaCudzyZbiorTylkoNaZyczenie) {
    const auto wlasciciel = Baza.Otworz(Polaczenie, u"trzy"_s);
    // False comes first, as the second round needs the owner's rows still open. The wrapper ends
    // with its own statement, so the check after it sees the effect.
    for (const bool zamknij : {false, true}) {
        EXPECT_EQ(Utworz<TImplemIQVDataSetRO>(wlasciciel->GetDataSet(), zamknij)->TekstSQL(), u"trzy");
        EXPECT_EQ(wlasciciel->Active(), !zamknij);
    }
}

}  // namespace
