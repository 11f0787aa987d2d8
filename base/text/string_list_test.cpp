#include "base/system/streams.h"
#include "base/text/string_list.h"
#include "testing/printing.h"
#include <QTemporaryDir>

namespace {

QString LinieWNawiasach(const TStringList& lista) {
    QString wynik;
    for (const QString& linia : lista)
        wynik += u'[' + linia + u']';
    return wynik;
}

QString BladListy(const std::function<void()>& krok) {
    try {
        krok();
    } catch (const EStringListError& blad) {
        return blad.Message;
    }
    return {};
}

class TAdapter : public TNieliczony, public IAnsiStringsAdapter {
public:
    void ReferenceStrings(TAnsiStringList& lista) override { Lista = &lista; }
    void ReleaseStrings() override { Lista = nullptr; }

    TAnsiStringList* Lista = nullptr;
};

}  // namespace

TEST(ListaTekstow, LinieIObiektyTrzymajaSieRazem) {
    TStringList lista;
    int obiekt = 0;
    lista.AddObject(u"b"_s, &obiekt);
    lista.AddObject(u"a"_s, 7);
    lista.Insert(0, u"c"_s);
    lista.Exchange(0, 2);
    EXPECT_EQ(LinieWNawiasach(lista), u"[a][b][c]"_s);
    EXPECT_EQ(lista.Objects(0).Liczba(), 7);
    EXPECT_EQ(lista.Objects(1).Wskaznik<int>(), &obiekt);
    EXPECT_EQ(lista.IndexOfObject(&obiekt), 1);
    EXPECT_EQ(lista.IndexOfObject(8), -1);
    EXPECT_EQ(std::ranges::count(lista, u"b"_s), 1);
    lista.Move(0, 2);
    EXPECT_EQ(LinieWNawiasach(lista), u"[b][c][a]"_s);
    lista.Move(2, 0);
    lista.SetStrings(0, u"A"_s);
    lista.SetObjects(0, lista.Objects(0).Liczba() + 1);
    EXPECT_EQ(LinieWNawiasach(lista), u"[A][b][c]"_s);
    EXPECT_EQ(lista.Objects(0).Liczba(), 8);
    lista.AddStrings(lista);
    lista.Assign(lista);
    lista.Delete(3);
    EXPECT_EQ(LinieWNawiasach(lista), u"[A][b][c][b][c]"_s);
    EXPECT_EQ(lista.Objects(3).Wskaznik<int>(), &obiekt);
}

TEST(ListaTekstow, OdmowaNiczegoNieZmienia) {
    TStringList lista;
    lista.SetCommaText(u"a,b"_s);
    const QString pozaLista = u"List index out of bounds (2)"_s;
    EXPECT_EQ(BladListy([&] { lista.Strings(2); }), pozaLista);
    EXPECT_EQ(BladListy([&] { lista.SetStrings(2, {}); }), pozaLista);
    EXPECT_EQ(BladListy([&] { lista.SetObjects(2, {}); }), pozaLista);
    EXPECT_EQ(BladListy([&] { lista.Delete(2); }), pozaLista);
    EXPECT_EQ(BladListy([&] { lista.Exchange(2, 5); }), pozaLista);
    EXPECT_EQ(BladListy([&] { lista.Exchange(0, 2); }), pozaLista);
    EXPECT_EQ(BladListy([&] { lista.Move(0, 2); }), pozaLista);
    EXPECT_EQ(BladListy([&] { lista.Insert(-1, {}); }), u"List index out of bounds (-1)"_s);
    EXPECT_EQ(BladListy([&] { lista.SetCapacity(1); }), u"List capacity out of bounds (1)"_s);

    lista.SetSorted(true);
    lista.SetDuplicates(dupError);
    const QString posortowana = u"Operation not allowed on sorted list"_s;
    EXPECT_EQ(BladListy([&] { lista.SetStrings(9, {}); }), posortowana);
    EXPECT_EQ(BladListy([&] { lista.Insert(9, {}); }), posortowana);
    EXPECT_EQ(BladListy([&] { lista.Move(9, 0); }), posortowana);
    EXPECT_EQ(BladListy([&] { lista.Add(u"B"_s); }), u"String list does not allow duplicates"_s);
    EXPECT_EQ(LinieWNawiasach(lista), u"[a][b]"_s);
}

TEST(ListaTekstow, PorzadekPolskiegoAlfabetu) {
    TStringList lista;
    lista.SetSorted(true);
    lista.SetCommaText(u"źdźbło,ćma,Dom,cytryna,ćma,dom"_s);
    EXPECT_EQ(LinieWNawiasach(lista), u"[cytryna][ćma][Dom][źdźbło]"_s);
    EXPECT_EQ(lista.Add(u"ĆMA"_s), 1);
    EXPECT_EQ(lista.IndexOf(u"dom"), 2);
    lista.SetCaseSensitive(true);
    EXPECT_EQ(lista.IndexOf(u"dom"), -1);
    EXPECT_EQ(lista.Add(u"dom"_s), 2);
    lista.SetDokladna(true);
    EXPECT_EQ(LinieWNawiasach(lista), u"[Dom][cytryna][dom][ćma][źdźbło]"_s);
}

// To people a soft hyphen is no letter, yet two identifiers that differ by it are two.
TEST(ListaTekstow, DokladnaRozrozniaWszystko) {
    TStringList lista;
    lista.SetSorted(true);
    lista.SetDokladna(true);
    EXPECT_EQ(lista.Add(u"a\u00ADb"_s), 0);
    EXPECT_EQ(lista.Add(u"ab"_s), 0);
    EXPECT_EQ(lista.Count(), 2);
}

TEST(ListaTekstow, FindDajePierwszaZRownychAlboMiejsce) {
    TStringList lista;
    lista.SetDuplicates(dupAccept);
    lista.SetSorted(true);
    lista.SetCommaText(u"b,d,b,a,b"_s);
    int nr = -1;
    EXPECT_TRUE(lista.Find(u"b", nr));
    EXPECT_EQ(nr, 1);
    EXPECT_FALSE(lista.Find(u"c", nr));
    EXPECT_EQ(nr, 4);
    lista.InsertItem(nr, u"c"_s, 5);
    EXPECT_EQ(LinieWNawiasach(lista), u"[a][b][b][b][c][d]"_s);
}

TEST(ListaTekstow, SortowanieWlasnaFunkcja) {
    TStringList lista;
    for (const int ile : {3, 1, 2})
        lista.AddObject(QString::number(ile), ile);
    const auto malejaco = [&](int a, int b) { return int(lista.Objects(b).Liczba() - lista.Objects(a).Liczba()); };
    lista.CustomSort(malejaco);
    EXPECT_EQ(LinieWNawiasach(lista), u"[3][2][1]"_s);
    EXPECT_THROW(lista.CustomSort([](int, int) -> int { throw QVException(u"x"_s); }), QVException);
    EXPECT_EQ(LinieWNawiasach(lista), u"[3][2][1]"_s);
    lista.SetSorted(true);
    lista.CustomSort(malejaco);
    EXPECT_EQ(LinieWNawiasach(lista), u"[1][2][3]"_s);
}

TEST(ListaTekstow, TekstDzieliSieNaLinie) {
    struct {
        QString Tekst, Przerwa, Wynik;
    } const przypadki[] = {
        {u"a\r\nb\rc\n"_s, u"\r\n"_s, u"[a][b][c]"_s},
        {u"a\r\n\r\n\n\rb"_s, u"\r\n"_s, u"[a][][][][b]"_s},
        {u"a|b|"_s, u"|"_s, u"[a][b]"_s},
        {u"a\r\nb"_s, u"||"_s, u"[a\r\nb]"_s},
        {u"a\nb\0c"_s, u"\r\n"_s, u"[a][b]"_s},
        {u""_s, u"\r\n"_s, u""_s},
    };
    for (const auto& [tekst, przerwa, wynik] : przypadki) {
        TStringList lista;
        lista.SetLineBreak(przerwa);
        lista.SetText(tekst);
        EXPECT_EQ(LinieWNawiasach(lista), wynik);
    }
    TStringList lista;
    EXPECT_EQ(lista.Text(), u""_s);
    lista.SetText(u"a\n\nb"_s);
    EXPECT_EQ(lista.Text(), u"a\r\n\r\nb\r\n"_s);
    lista.SetText(lista[2]);
    EXPECT_EQ(lista.Text(), u"b\r\n"_s);
}

TEST(ListaTekstow, PolaOddzieloneCzytajaSieIPisza) {
    struct {
        QString Tekst;
        bool Scisle;
        QString Wynik;
        QString Zapisane;
    } const przypadki[] = {
        {u"a,'b c','d''e'"_s, false, u"[a][b c][d'e]"_s, u"a,'b c','d''e'"_s},
        {u"a,b c,'d''e'"_s, true, u"[a][b c][d'e]"_s, u"a,b c,'d''e'"_s},
        {u"a, b , "_s, false, u"[a][b][]"_s, u"a,b,"_s},
        {u"a, b , "_s, true, u"[a][ b ][ ]"_s, u"a, b , "_s},
        {u","_s, false, u"[][]"_s, u","_s},
        {u"''"_s, false, u"[]"_s, u"''"_s},
        {u"'ab'cd"_s, false, u"[ab][cd]"_s, u"ab,cd"_s},
        {u"''',',x"_s, false, u"[',][x]"_s, u"''',',x"_s},
        {u"'bez końca"_s, false, u"[bez końca]"_s, u"'bez końca'"_s},
        {u"  "_s, false, u""_s, u""_s},
        {u"a\0,b"_s, false, u"[a]"_s, u"a"_s},
    };
    for (const auto& [tekst, scisle, wynik, zapisane] : przypadki) {
        TStringList lista;
        lista.SetQuoteChar(u'\'');
        lista.SetStrictDelimiter(scisle);
        lista.SetDelimitedText(tekst);
        EXPECT_EQ(LinieWNawiasach(lista), wynik);
        EXPECT_EQ(lista.DelimitedText(), zapisane);
    }
}

TEST(ListaTekstow, CommaTextOdczytanyZostawiaUstawienia) {
    TStringList lista;
    lista.SetDelimiter(u';');
    lista.Add(u"a;b"_s);
    lista.Add(u"c,d"_s);
    EXPECT_EQ(lista.CommaText(), u"a;b,\"c,d\""_s);
    EXPECT_EQ(lista.DelimitedText(), u"\"a;b\";c,d"_s);
    lista.SetCommaText(u"x"_s);
    EXPECT_EQ(lista.Delimiter(), u',');
}

TEST(ListaTekstow, NazwyIWartosci) {
    TStringList lista;
    lista.SetText(u"bez\nx=1=2\n=puste"_s);
    EXPECT_EQ(lista.Names(0), u""_s);
    EXPECT_EQ(lista.Names(1), u"x"_s);
    EXPECT_EQ(lista.Values(u"X"), u"1=2"_s);
    EXPECT_EQ(lista.Values(u"bez"), u""_s);
    EXPECT_EQ(lista.ValueFromIndex(0), u""_s);
    EXPECT_EQ(lista.ValueFromIndex(-1), u""_s);
    EXPECT_EQ(lista.IndexOfName(u""), 2);
    lista.SetObjects(1, 5);
    lista.SetValues(u"x", u"3");
    lista.SetValues(u"y", u"4");
    lista.SetValueFromIndex(2, u"5");
    lista.SetValueFromIndex(-1, u"6");
    EXPECT_EQ(LinieWNawiasach(lista), u"[bez][x=3][=5][y=4][=6]"_s);
    EXPECT_EQ(lista.Objects(1).Liczba(), 5);
    lista.SetValues(u"x", u"");
    lista.SetValues(u"z", u"");
    lista.SetValueFromIndex(0, u"");
    EXPECT_EQ(LinieWNawiasach(lista), u"[=5][y=4][=6]"_s);
}

TEST(ListaTekstow, JednaZmianaJednoPowiadomienie) {
    TStringList lista;
    QString przebieg;
    lista.OnChanging = [&] { przebieg += u'<' + QString::number(lista.Count()); };
    lista.OnChange = [&] { przebieg += QString::number(lista.Count()) + u'>'; };
    lista.Add(u"a"_s);
    lista.SetText(u"b\nc\nd"_s);
    lista.Clear();
    lista.Clear();
    EXPECT_EQ(przebieg, u"<01><13><30>"_s);
}

TEST(ListaTekstow, PojemnoscRosnieStopniami) {
    TStringList lista;
    std::vector<int> pojemnosci;
    while (lista.Count() < 100) {
        lista.Add({});
        if (pojemnosci.empty() || pojemnosci.back() != lista.Capacity()) pojemnosci.push_back(lista.Capacity());
    }
    EXPECT_EQ(pojemnosci, (std::vector{4, 8, 12, 28, 44, 60, 76, 95, 118}));
    lista.SetCapacity(100);
    EXPECT_EQ(lista.Capacity(), 100);
    lista.Clear();
    EXPECT_EQ(lista.Capacity(), 0);
}

TEST(ListaAnsi, PrzechodziNaUnicode) {
    TAnsiStringList lista;
    lista.AddObject("\xB9", 3);
    lista.SetLineBreak("\xB9");
    lista.SetDelimiter(';');
    EXPECT_EQ(lista.LiniaListy(0), "");
    EXPECT_EQ(lista.LiniaListy(1), "\xB9");
    EXPECT_EQ(lista.LiniaListy(2), "");
    TStringList szeroka;
    szeroka.Add(u"stara"_s);
    szeroka.SetStrictDelimiter(true);
    lista.AssignPolishWideStringsTo(szeroka);
    EXPECT_EQ(LinieWNawiasach(szeroka), u"[ą]"_s);
    EXPECT_EQ(szeroka.Objects(0).Liczba(), 3);
    EXPECT_EQ(szeroka.LineBreak(), u"ą"_s);
    EXPECT_EQ(szeroka.Delimiter(), u';');
    EXPECT_FALSE(szeroka.StrictDelimiter());
}

TEST(ListaAnsi, PorzadekLiterNieKodow) {
    TAnsiStringList lista;
    lista.SetSorted(true);
    lista.SetCommaText("z,\xB9,b,A");  // ą
    EXPECT_EQ(lista.CommaText(), "A,\xB9,b,z");
    lista.SetDokladna(true);
    EXPECT_EQ(lista.CommaText(), "A,b,z,\xB9");
}

TEST(ListaAnsi, PlikMaBajtyListy) {
    const QTemporaryDir katalog;
    const QString nazwa = katalog.filePath(u"maski.txt"_s);
    TAnsiStringList lista;
    lista.SetCommaText("\xB9,b");
    lista.SaveToFile(nazwa);
    EXPECT_EQ(TFileStream(nazwa, fmOpenRead).ReadToEnd(), "\xB9\r\nb\r\n");
    TAnsiStringList druga;
    druga.LoadFromFile(nazwa);
    EXPECT_TRUE(druga.Equals(lista));
    EXPECT_THROW(lista.SaveToFile(u"/dev/full"_s), EWriteError);
}

TEST(ListaAnsi, AdapterWieDoKtorejListyNalezy) {
    TAdapter adapter;
    {
        TAnsiStringList lista;
        lista.SetStringsAdapter(&adapter);
        EXPECT_EQ(adapter.Lista, &lista);
    }
    EXPECT_EQ(adapter.Lista, nullptr);
}
