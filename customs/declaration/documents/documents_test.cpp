#include "customs/declaration/forms/wpr1.h"
#include "customs/declaration/guarantees/guarantees.h"
#include "customs/declaration/packages/packages.h"
#include "customs/declaration/positions/position_reading.h"
#include "customs/declaration/sets/import_data.h"
#include "testing/customs/declaration_builder.h"
#include "testing/customs/list_text.h"
#include "testing/customs/position_samples.h"
#include "testing/printing.h"

using TDok = TSADDokumPola44;

template<class T> static std::unique_ptr<T> Wpis(TStale pola, TStale wartosci) { return NowyObiekt<T>(pola, wartosci); }

TEST(WpisyWszedzie, FlagaNadajeIdentyfikatorWiekszyOdWczytanych) {
    const std::tuple<const TKlasa*, QString, QString> rodzaje[] = {
        {&TSADOpakowanie::KlasaStat(), u"Wszedzie"_s, u"IDOpak"_s}, {&TDok::KlasaStat(), u"Wszedzie"_s, u"IDDokum"_s},
        {&TSADDokWymagWPT::KlasaStat(), u"Wszedzie"_s, u"IDDokum"_s},
        {&TSADDokumPoprz::KlasaStat(), u"JestWszedzie"_s, u"IDDokPoprz"_s},
        {&TSADDokumPoprzWPT::KlasaStat(), u"JestWszedzieWPT"_s, u"IDDokPoprzWPT"_s},
        {&TSADInfoDod::KlasaStat(), u"Wszedzie"_s, u"IDInfo"_s},
        {&TSADInfoDodWPT::KlasaStat(), u"WszedzieWPT"_s, u"IDInfoWPT"_s},
        {&TSADSzczegWart::KlasaStat(), u"Wszedzie"_s, u"IDSzczeg"_s},
        {&TSADOdniesieniePodatkowe::KlasaStat(), u"Wszedzie"_s, u"IDOdnies"_s},
        {&TWPR1SwiadRefun::KlasaStat(), u"Wszedzie"_s, u"IDDokum"_s},
        {&TZabezpieczeniePozycjaAIS::KlasaStat(), u"Wszedzie"_s, u"IDDokum"_s}};
    for (const auto& [klasa, flaga, id] : rodzaje) {
        const auto stary = Przejmij<TObiekt>(klasa->Utworz(nullptr)), nowy = Przejmij<TObiekt>(klasa->Utworz(nullptr));
        const int uzyty = DajNowyUnikalnyID() + 500;
        stary->WpiszDane({id}, {uzyty});
        nowy->Pisz<TPoleBoolean>(nowy->NrPolaONazwie(flaga), true);
        const int nadany = nowy->DajJakoVariant(id).JakoInteger();
        EXPECT_GT(nadany, 0) << klasa->Nazwa();
        EXPECT_EQ(nadany > uzyty, klasa != &TZabezpieczeniePozycjaAIS::KlasaStat()) << klasa->Nazwa();
    }
}

// ---- Box 44

TEST(DokumentyPola44, IlosciSumujaSieChybaZeDokumentPrzyszedlInnaDroga) {
    const std::tuple<bool, bool, double> przypadki[] = {{true, false, 5}, {true, true, 3}, {false, false, 3}};
    for (const auto& [wgFaktur, wszedzie, ilosc] : przypadki) {
        TSADListaDokumPola44 lista;
        lista.DolaczDokum(*Wpis<TDok>({u"KodDokum", u"IloscDokum"}, {u"C601", 2.0}), wgFaktur);
        if (wszedzie) lista[0]->SetWszedzie(true);
        EXPECT_TRUE(lista.DolaczDokum(*Wpis<TDok>({u"KodDokum", u"IloscDokum"}, {u"C601", 3.0}), true));
        ASSERT_EQ(lista.GetIleObiektow(), 1);
        EXPECT_EQ(lista[0]->IloscDokum(), ilosc);
        EXPECT_TRUE(lista[0]->WgFaktur() && !lista[0]->Wszedzie());
        EXPECT_FALSE(lista.DolaczDokum(*Wpis<TDok>({u"KodDokum"}, {u"C601"}), true));
    }
}

TEST(DokumentyPola44, PorzadekSzukanieIUsuwanie) {
    TSADListaDokumPola44 lista;
    lista.DolaczDokum(*Wpis<TDok>({u"KodDokum", u"NrDokum", u"UwagiDokum"}, {u"N380", u"2", u"b"}), false);
    lista.DolaczDokum(*Wpis<TDok>({u"KodDokum", u"NrDokum", u"Brakujacy"}, {u"N380", u"2", true}), false);
    lista.DolaczDokum(
        *Wpis<TDok>({u"KodDokum", u"NrDokum", u"DrukDaty"}, {u"N380", u"2", true}), false);  // has no date to print
    lista.DajDokument(u"N741"_s, u"L"_s);
    lista.DajDokument(u"N380"_s, u"1"_s)->SetDrukujNa(dnWPR1);
    EXPECT_FALSE(lista.DajDokument(u"C400"_s, {}, true));
    EXPECT_EQ(TekstListy(lista, {TDok::nrKodDokum, TDok::nrNrDokum, TDok::nrUwagiDokum}),
        u"N380/1/ N380/2/ N380/2/b N741/L/"_s);

    EXPECT_EQ(lista.JestDokument(u"N380", u"2", {}).Gdzie, 1);
    EXPECT_EQ(lista.JestDokumentOKodach({u"X", u"N741", u"N380"}).Gdzie, 3);
    EXPECT_FALSE(lista.JestTylkoJedenDokOKodzie(u"N380"));
    EXPECT_TRUE(lista.JestTylkoJedenDokOKodzie(u"N741"));
    TStringList numery, pomijane;
    numery.Add(u"stary"_s);
    EXPECT_TRUE(lista.DajNumeryDokumOKodzie(u"N380", numery, true));
    EXPECT_EQ(numery.CommaText(), u"1,2,2"_s);

    int zwykle = 9, brakujace = 9;
    pomijane.Add(u"N741"_s);
    lista.ZliczDokumWymag(zwykle, brakujace, &pomijane);
    EXPECT_EQ(std::pair(zwykle, brakujace), std::pair(1, 1));
    EXPECT_EQ(lista.IleDokumBezBrakuj(), 2);
    EXPECT_EQ(lista[2]->OpisTekstowy(),
        u"     Kod: N380\r   Numer: 2\rWszędzie: Nie\r  Drukuj: na SAD i WPR1\r   Uwagi: b"_s);

    EXPECT_TRUE(lista.UsunDokumPrzesylek());
    EXPECT_FALSE(lista.UsunDokumOKodach(pomijane));
    EXPECT_TRUE(lista.UsunDokumOKodzie(u"N380"));
    EXPECT_TRUE(lista.ListaPusta());
}

TEST(DokumentyPola44, TranzytowyZachowujeWlasneUwagi) {
    TSADListaDokWymagWPT zFaktur, lista;
    for (const QString& kod : {u"730"_s, u"380"_s, u"741"_s})
        zFaktur.DajDokumWPT(kod, u"1"_s).WpiszDane({u"Uwagi", u"DataDokWPT"}, {u"nowe", EncodeDate(2024, 1, 2)});
    lista.DajDokumWPT(u"730"_s, u"1"_s).SetUwagi(u"moje"_s);
    TStringList pomijane;
    pomijane.Add(u"741"_s);
    lista.DodajDokumZFakt(zFaktur, &pomijane);
    EXPECT_EQ(TekstListy(lista, {TSADDokWymagWPT::nrKod, TSADDokWymagWPT::nrUwagi, TSADDokWymagWPT::nrDataDokWPT}),
        u"380/nowe/2024-01-02 730/moje/2024-01-02"_s);
    EXPECT_EQ(zFaktur.ZliczDokWymWPT(&pomijane), 2);
    EXPECT_EQ(zFaktur.ZliczDokWymWPT(), 3);
}

// ---- Box 40

TEST(DokumentyPoprzednie, IlosciTejSamejJednostkiSieSumuja) {
    TSADListaDokumPoprz lista;
    lista.DajDokument(u"X"_s, u"337"_s, u"1"_s).WpiszDane({u"JM", u"Ilosc"}, {u"NAR", 7});  // made by hand
    const auto dolacz = [&](QStringView jednostka, double ilosc) {
        lista.DolaczDokum(*Wpis<TSADDokumPoprz>({u"Kategoria", u"Kod", u"Numer", u"JM", u"Ilosc"},
                              {u"X", u"337", u"1", jednostka, ilosc}),
            true);
        return TekstListy(lista, {TSADDokumPoprz::nrJM, TSADDokumPoprz::nrIlosc});
    };
    EXPECT_EQ(dolacz(u"KGM", 10), u"KGM/10"_s);
    EXPECT_EQ(dolacz(u"KGM", 20), u"KGM/30"_s);
    EXPECT_EQ(dolacz(u"NAR", 4), u"KGM/30 NAR/4"_s);
    EXPECT_EQ(dolacz(u"NAR", 5), u"KGM/30 NAR/9"_s);
    lista[0]->SetJestWszedzie(true);
    EXPECT_EQ(dolacz(u"KGM", 1), u"KGM/1 NAR/9"_s);
}

TEST(DokumentyPoprzednie, OpakowaniaTegoSamegoRodzajuSieSumuja) {
    TSADListaDokumPoprz lista;
    const auto dolacz = [&](const QString& rodzaj, int liczba) {
        TSADDokumPoprz dok;
        if (liczba > 0) dok.Opakowanie().WpiszDane({u"RodzOpak", u"LiczbaOpak"}, {rodzaj, liczba});
        lista.DolaczDokum(dok, true);
        return Spis(lista, {u"Opakowanie.RodzOpak", u"Opakowanie.LiczbaOpak"});
    };
    dolacz({}, 0);
    EXPECT_EQ(dolacz(u"CT"_s, 3), u"CT 3"_s);
    EXPECT_EQ(dolacz(u"CT"_s, 4), u"CT 7"_s);
    EXPECT_EQ(dolacz(u"PX"_s, 2), u"CT 7"_s);
    lista[0]->SetJestWgFaktur(false);
    EXPECT_EQ(dolacz(u"PX"_s, 2), u"PX 2"_s);
}

TEST(DokumentyPoprzednie, KtoreTrafiajaDoTranzytu) {
    TSADListaDokumPoprz zFaktur;
    zFaktur.DajDokument(u"Z"_s, u"ZZZ"_s, u"1"_s, u"IM"_s);
    zFaktur.DajDokument(u"Z"_s, u"ZZZ"_s, u"2"_s);
    zFaktur.DajDokument(u"Z"_s, u"EX"_s, u"3"_s);
    zFaktur.DajDokument(u"Y"_s, u"MRN"_s, u"4"_s);
    zFaktur.WpiszDokumMRN(u"5"_s, 1);
    TSADListaDokPoprzWPT lista;
    lista.DodajDokumZFakt(zFaktur);
    EXPECT_EQ(TekstListy(lista, {TSADDokumPoprzWPT::nrKodDok, TSADDokumPoprzWPT::nrNrDok}), u"ZZZ/1 ZZZ/3 ZZZ/5"_s);
    EXPECT_TRUE(zFaktur.UsunWszystkieDokZZZIMlubMRN());
    EXPECT_EQ(TekstListy(zFaktur, {TSADDokumPoprz::nrNumer}), u"4 3 2"_s);
}

TEST(DokumentyPoprzednie, PozycjeWczesniejszegoZgloszeniaSieLacza) {
    TSADListaDokumPoprz lista, inna;
    for (const int nr : {5, 2, 0, 2})
        lista.WpiszDokumCLE(u"R-1"_s, u"OGL"_s + QString::number(nr), nr);
    for (const int nr : {3, 2, 1})
        inna.WpiszDokumCLE(u"R-1"_s, {}, nr);
    lista.DolaczDokum(*inna[0], false);
    ASSERT_EQ(lista.GetIleObiektow(), 1);
    EXPECT_EQ(lista[0]->NrVizovo() + lista[0]->OpisPozycji(), u"OGL5 (1-3,5)"_s);
    lista.DodajDokumZFakt(inna);  // what was entered by hand gives way
    EXPECT_EQ(lista[0]->OpisPozycji(), u" (1-3)"_s);
}

TEST(DokumentyPoprzednie, UsuniecieWlasnegoMRNJestPotwierdzone) {
    TSADListaDokumPoprz lista;
    for (const QString& mrn : {u"A"_s, u"B"_s, u"C"_s})
        lista.WpiszDokumMRN(mrn, 1);
    EXPECT_TRUE(lista.UsunDokumZZZlubMRN(*lista[1]));
    EXPECT_EQ(TekstListy(lista, {TSADDokumPoprz::nrNumer}), u"A C"_s);
    EXPECT_FALSE(lista.UsunDokumCLE(false));
    EXPECT_TRUE(lista.UsunDokumCLE(true));
}

TEST(DokumentyPoprzednie, DataRozrozniaTylkoNiektoreKody) {
    for (const auto& [kod, ile] : {std::pair(u"ZZZ"_s, 3), {u"T1"_s, 1}}) {
        TSADListaDokPoprzWPT lista;
        for (const double dzien : {45001, 0, 45000, 45001, 0})
            lista.DajDokument(kod, u"1"_s, {dzien});
        lista.DolaczDokumenty(*Klonuj(lista));
        EXPECT_EQ(lista.GetIleObiektow(), ile);
    }
}

// ---- Additional information

TEST(InformacjeDodatkowe, PowtarzalneStojaWKolejnosciDodania) {
    TSADListaInfoDod lista;
    EXPECT_TRUE(lista.DodajInfoGdyBrak(u"3PL04"_s, u"z"_s));
    EXPECT_TRUE(lista.DodajInfoGdyBrak(u"4PL03"_s, u"x"_s));
    EXPECT_TRUE(lista.DodajInfoGdyBrak(u"3PL04"_s, u"a"_s));
    EXPECT_FALSE(lista.DodajInfoGdyBrak(u"3PL04"_s, u"z"_s));
    EXPECT_FALSE(lista.DodajInfoGdyBrak(u"4PL03"_s, u"inny"_s));
    lista.DolaczInfoDod(*Wpis<TSADInfoDod>({u"KodInfo", u"TekstInfo"}, {u"4PL03", u"y"}), true);
    lista.DolaczInfoDod(*Wpis<TSADInfoDod>({u"KodInfo"}, {u"4PL03"}), true);  // takes no text away
    EXPECT_EQ(TekstListy(lista, {TSADInfoDod::nrKodInfo, TSADInfoDod::nrTekstInfo}), u"3PL04/z 3PL04/a 4PL03/y"_s);
    EXPECT_TRUE(lista.UsunInfoDod(u"3PL04", u"a"));
    EXPECT_TRUE(lista.UsunInfoDod(u"4PL03", u"dowolny"));
    EXPECT_EQ(lista.GetIleObiektow(), 1);
}

TEST(InformacjeDodatkowe, TranzytoweMajaDrugiKluczWgKodu) {
    const TPolskiUzytkownik uzytkownik;
    TSADListaInfoDodWPT lista;
    for (const QString& tekst : {u"2"_s, u"1"_s, u"2"_s}) {
        lista.DolaczInfoDodWPT(*Wpis<TSADInfoDodWPT>({u"Kod", u"DaneCAL.NrGwar", u"DaneCAL.Waluta", u"DaneCAL.Kwota"},
                                   {u"CAL", tekst, u"PLN", 1.5}),
            false);
        for (const QString& kod : {u"WGN"_s, u"DG2"_s, u"DG0"_s})
            lista.DajInfDodWPT(kod, tekst).SetKrajWywozu(u"CH"_s);
    }
    lista.DolaczInfoDodWPT(*Wpis<TSADInfoDodWPT>({u"Kod"}, {u"DG0"}), true);  // takes no text away
    EXPECT_TRUE(lista.UsunInfoDod(u"DG2"_s, u"2"_s));
    EXPECT_FALSE(lista.UsunInfoDod(u"CAL"_s, u"3"_s));
    QStringList opisy;
    for (const TSADInfoDodWPT& info : lista)
        opisy << info.OpisTekstowy();
    EXPECT_EQ(
        opisy.join(u'|'), u"CAL 1,50 PLN 1|CAL 1,50 PLN 2|DG0 (wywóz z CH) 2|DG2 1|WGN Wagony: 2|WGN Wagony: 1"_s);
}

TEST(OdniesieniaPodatkowe, WpisWszedziePrzejmujeTylkoReczne) {
    for (const bool wgFaktur : {false, true}) {
        TListaSADOdniesieniePodatkowe lista;
        lista.DajOdniesienie(u"PL1"_s, u"FR1"_s).SetWgFaktur(wgFaktur);
        lista.DajOdniesienie(u"DE2"_s, {});
        const auto wzor = Wpis<TSADOdniesieniePodatkowe>({u"NumerVAT", u"Rola"}, {u"PL1", u"FR1"});
        wzor->SetWszedzie(true);
        lista.ZapiszZmianyOdniesPodat({.DoDodania = wzor.get()});
        TStringList numery;
        lista.DajNumOdniesPodat(numery, u"FR1");
        EXPECT_EQ(numery.Count(), wgFaktur ? 2 : 1);
        EXPECT_EQ(lista[0]->TrescDlaPolaSAD() + u'|' + wzor->TrescDlaPolaSAD(), u"VAT: DE2|VAT: PL1 Rola: FR1"_s);
    }
}
