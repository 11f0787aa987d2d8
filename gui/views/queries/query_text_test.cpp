/*
 * Checks the query text functions against small worked cases, and then the tree of fields from
 * which a query is written. The file test writes and reads real files in the fixture's directory.
 * The tree tests select nodes by number or by a dotted path that Wezel resolves, and compare the
 * lines that come out. Three small classes are defined here to get a list without a selectable
 * field.
 */
#include "example/goods.h"
#include "gui/views/queries/field_tree.h"
#include "gui/views/queries/query_text.h"
#include "testing/persistence/deliveries.h"
#include "testing/station.h"

TEST(TekstZapytania, HistoriaMaSzesnascieRoznychZNajnowszymNaGorze) {
    TStringList historia;
    for (int nr = 1; nr <= 17; ++nr)
        DopiszDoHistoriiZapytan(historia, u"select\n%1 \n"_s.arg(nr));
    // The first 17 queries have pushed out number 1. Number 5 now moves to the top under another
    // line end, and the blank text is not added, so 16 remain and the last is number 2.
    for (const QString& zapytanie : {u"select\r\n5"_s, u" \n"_s})
        DopiszDoHistoriiZapytan(historia, zapytanie);
    ASSERT_EQ(historia.Count(), 16);
    EXPECT_EQ(historia[0], u"select˙5");
    EXPECT_EQ(ZapytanieZPostaciZapisanej(historia[15]), u"select\n2");
    DopiszDoHistoriiZapytan(historia, u"SELECT\n5"_s);
    EXPECT_EQ(historia[1], u"select˙5");
}

TEST(TekstZapytania, WracaZPostaciZrodlowej) {
    // In turn: a quoted text with doubled apostrophes, a first line without an apostrophe, a
    // quoted first line alone, quoted parts anywhere, and a missing closing apostrophe.
    const std::tuple<QString, bool, QString> przypadki[] = {
        {u"  'select a' +\r\n ' where b = ''x''',"_s, false, u"select a\n where b = 'x'"_s},
        {u" select a\n'x' +"_s, false, u" select a\n'x' +"_s},
        {u"'a' +\n s := 'b';"_s, false, u"a\ns := 'b';"_s},
        {u"s := 'a' +\n  'b';"_s, true, u"a\nb"_s},
        {u"'bez konca"_s, false, u"bez konca"_s},
    };
    for (const auto& [tekst, shift, wynik] : przypadki)
        EXPECT_EQ(RozpakujZapytanie(tekst, shift), wynik);
}

TEST(TekstZapytania, KomentarzISlowaKluczowe) {
    EXPECT_EQ(DlugoscKomentarzaZapytania(u" \n{a\n} b {c} d"), 12);
    EXPECT_EQ(DlugoscKomentarzaZapytania(u"a {b}"), 0);
    EXPECT_EQ(DlugoscKomentarzaZapytania(u"{a"), 0);
    // The apostrophe inside the comment would open a quote if the comment were not cut off first.
    EXPECT_EQ(ZapytanieDoWykonania(u"{it's}\nselect\ta\n  as \"'  x\"\nwhere b = 'c''  d'\n"),
        u"select a as \"'  x\" where b = 'c''  d'");
    // "top1" and "in_" are whole words of their own, and "ł" counts as a letter, so "łas" does not
    // give "as". The unclosed quote hides the last "or".
    EXPECT_EQ(SlowaKluczoweWLinii(u"SELECT top1,a As \"or ' in\" in_,łas 'and' (Not x) 'or"),
        (std::vector<QStringView>{u"SELECT", u"As", u"Not"}));
}

using PlikZapytania = TStanowisko;

TEST_F(PlikZapytania, ZachowujeKazdaLitere) {
    const QString plik = Katalog + u"a.qvof"_s;
    // The first text fits Windows-1250. The second does not and gets the UTF-8 mark.
    const std::pair<QString, QByteArray> przypadki[] = {
        {u"ż\n\nb"_s, "\xBF\r\n\r\nb\r\n"}, {u"Ω"_s, "\xEF\xBB\xBF\xCE\xA9\r\n"}};
    for (const auto& [tekst, bajty] : przypadki) {
        ZapiszPlikZapytania(plik, tekst);
        QFile zapisany(plik);
        ASSERT_TRUE(zapisany.open(QFile::ReadOnly));
        EXPECT_EQ(zapisany.readAll(), bajty);
        EXPECT_EQ(WczytajPlikZapytania(plik), tekst);
    }
    // UTF-16 with its mark, low byte first: 7C 01 is "ż" and 61 00 is "a". The length is given
    // because the data ends with a zero byte.
    Zapisz(plik, QByteArrayView("\xFF\xFE\x7C\x01\x61\x00", 6));
    EXPECT_EQ(WczytajPlikZapytania(plik), u"ża");
}

static int Wezel(const TDrzewoPol& drzewo, const QString& sciezka) {
    int nr = 0;
    // The walk starts at node 0 and goes one level down for each name. The path must exist, as the
    // child found is used without a check.
    for (const QString& nazwa : sciezka.split(u'.'))
        nr = *std::ranges::find(drzewo[nr].Dzieci, nazwa, [&](int dziecko) { return drzewo[dziecko].dwNazwaPola; });
    return nr;
}

TEST(DrzewoPol, OdsylaczeIKlasaWSobieDajaPusteWezly) {
    TDrzewoPol drzewo(TFaktura::KlasaStat());
    QStringList nazwy;
    for (int nr = 0; nr < drzewo.Count(); ++nr)
        nazwy += drzewo[nr].dwNazwaPola;
    // Ten nodes, numbered from 0; the last four, 6 to 9, have empty names.
    EXPECT_EQ(nazwy.join(u','), u"Faktura,Numer,Towary,KodCN,Ilosc,NrWiersza,,,,");
    const TDrzewoPol listy(TListaTowarow::KlasaStat());
    EXPECT_EQ(listy[0].dwNazwaPola, u"Towar");
    EXPECT_EQ(listy.Count(), TDrzewoPol(TTowar::KlasaStat()).Count());

    // Of these numbers only 8 belongs to a node. It has no name, and no line of a query comes from
    // the selection.
    drzewo.UstawWybrane({-1, 8, 99});
    EXPECT_EQ(drzewo.IleWybranych(), 2);
    EXPECT_TRUE(drzewo.LinieZapytania({}).isEmpty());
    drzewo.UstawWybrane({3, 4, 5, 6, 7});
    // Node 2, Towary, was not in the given numbers but is selected along with them.
    EXPECT_EQ(drzewo.DajWybrane(), (std::vector{2, 3, 4, 5, 6, 7}));
}

class TOdsylacz : public TObiekt {
    KLASA(TOdsylacz, TObiekt);
    POLE_REF(0, Cel, TFaktura);
};
class TListaOdsylaczy : public TListaTyp<TOdsylacz> {
    LISTA(TListaOdsylaczy);
};
class TZOdsylaczami : public TObiekt {
    KLASA(TZOdsylaczami, TObiekt);
    PODOBIEKT(0, Odsylacze, TListaOdsylaczy);
    POLE(1, Nazwa, TPoleString);
};
KLASA_DEF(TOdsylacz);
LISTA_DEF(TListaOdsylaczy);
KLASA_DEF(TZOdsylaczami);

TEST(DrzewoPol, PomijaListeZKtorejNicNieMoznaWybrac) {
    TDrzewoPol drzewo(TZOdsylaczami::KlasaStat());
    // Selecting the root takes in what lies below it, yet the list of references adds nothing to
    // the query.
    drzewo.Zaznacz(0, true);
    EXPECT_EQ(drzewo.LinieZapytania({.Opisy = false}), QStringList(u"SELECT Nazwa"_s));
}

TEST(DrzewoPol, PiszeZapytanie) {
    TDrzewoPol drzewo(TDostawaProbna::KlasaStat());
    for (const QString& pole : {u"Numer"_s, u"Adres.Miasto"_s, u"Pozycje.Towar"_s, u"Zwroty.GUID"_s, u"Zwroty.Towar"_s})
        drzewo.Zaznacz(Wezel(drzewo, pole), true);
    // With a description of one blank, GUID is written below without AS.
    drzewo.Dane(Wezel(drzewo, u"Zwroty.GUID"_s)).dwOpisKolumny = u" "_s;
    EXPECT_EQ(drzewo.LinieZapytania({}).join(u'\n'),
        u"SELECT Numer AS \"Numer\",\n"
        u"       Adres.Miasto AS \"Miasto\",\n"
        u"       Pozycje,\n"
        u"       Zwroty\n"
        u" WHERE EXISTS (Pozycje, \n"
        u"               SELECT Towar AS \"Towar\"\n"
        u"              )\n"
        u"\n"
        u"   AND EXISTS (Zwroty, \n"
        u"               SELECT GUID,\n"
        u"                      Towar AS \"Towar\"\n"
        u"              )\n");

    // Replaces the selection made above; the node Adres brings both of its fields.
    drzewo.UstawWybrane({Wezel(drzewo, u"Adres"_s)});
    // For pasting, lines are put between apostrophes and joined with "+", a form that
    // RozpakujZapytanie can read back.
    EXPECT_EQ(drzewo.LinieZapytania({.Szerokosci = true, .DoWklejenia = true}),
        (QStringList{u"'SELECT Adres.Miasto AS \"Miasto[20]\",' +"_s, u"'       Adres.Ulica AS \"Ulica[20]\"',"_s}));
    EXPECT_EQ(drzewo.LinieZapytania({.Opisy = false}).first(), u"SELECT Adres.Miasto,");
}
