/*
 * Checks the writing of CSV by exact bytes and the reading by the fields of the objects that come
 * out. Zapisz and Wczytaj put a memory stream into the options in place of the file, while one
 * test goes through a real file in each encoding. TPrzesylka has a part of its own class, so paths
 * can go several levels deep, and TZwrot adds a reference to an object that it does not contain.
 */
#include "base/serialization/csv_form.h"
#include "base/text/cases.h"
#include "testing/printing.h"
#include <QTemporaryDir>

namespace {

class TPrzesylka : public TObiekt {
    KLASA(TPrzesylka, TObiekt);
    // The alias differs from the name, which shows where a header comes from: the field given by
    // number is headed Opis, a path is headed as it was given.
    POLE(0, Nazwa, TPoleString, .xml = u"Opis");
    POLE(1, Dzien, TPoleDate);
    POLE(2, Obca, TPoleWideString);
    POLE(3, Waga, TPoleInteger);
    PODOBIEKT(4, Nadawca, TPrzesylka);
};
KLASA_DEF(TPrzesylka);

class TZwrot : public TPrzesylka {
    KLASA(TZwrot, TPrzesylka);
    POLE_REF(5, RefPrzesylka, TPrzesylka);
};
KLASA_DEF(TZwrot);

class TPrzesylki : public TListaTyp<TPrzesylka> {
    LISTA(TPrzesylki);
};
LISTA_DEF(TPrzesylki);

QByteArray Zapisz(const TListaBazowa& lista, TOpcjeZapisuCSV opcje = {}) {
    TMemoryStream strumien;
    // `opcje` is a copy, so the address of the local stream does not get out to the caller.
    opcje.Strumien = &strumien;
    ZapiszWPlikuCSV(lista, u"p.csv"_s, opcje);
    return strumien.Bajty();
}

void Wczytaj(TListaObiektow& lista, const QByteArray& tresc, TOpcjeOdczytuCSV opcje = {}) {
    TMemoryStream strumien(tresc);
    opcje.Strumien = &strumien;
    WczytajZPlikuCSV(lista, u"p.csv"_s, opcje);
}

// One object with a separator, quotes, a date, Polish letters and a part, one with just a name,
// and one with nothing set.
std::unique_ptr<TPrzesylki> Przyklad() {
    auto lista = std::make_unique<TPrzesylki>();
    TPrzesylka& pierwsza = lista->Dodaj();
    pierwsza.SetNazwa(u"a;\"b\""_s);
    pierwsza.SetDzien(EncodeDate(2024, 2, 29));
    pierwsza.SetObca(u"Łódź"_s);
    pierwsza.Nadawca().SetNazwa(u"ąę"_s);
    lista->Dodaj().SetNazwa(u"c"_s);
    lista->Dodaj();
    return lista;
}

}  // namespace

TEST(PlikCSV, Zapis) {
    const auto lista = Przyklad();
    // The first name contains the separator, so it is quoted and its own quotes are doubled. By
    // default the sender's name comes out in Windows-1250, as the bytes B9 and EA.
    EXPECT_EQ(Zapisz(*lista, {.KtorePola = {TPrzesylka::nrNazwa, u"Dzien", u"Nadawca.Nazwa", u"Nadawca.Nadawca.Waga"}}),
        "Opis;Dzien;Nadawca.Nazwa;Nadawca.Nadawca.Waga\r\n"
        "\"a;\"\"b\"\"\";2024-02-29;\xB9\xEA;\r\nc;;;\r\n;;;\r\n");
    EXPECT_FALSE((*lista)[1]->PoleLubNic(TPrzesylka::nrNadawca));  // writing creates nothing

    lista->UsunObiekt(0);
    EXPECT_EQ(Zapisz(*lista), "Opis;Dzien;Obca;Waga;Nadawca\r\nc\r\n\r\n");
    EXPECT_EQ(
        Zapisz(*lista, {.Separator = ',', .ZapiszNaglowek = false, .WszystkiePola = true, .ZawszeCudzyslow = true}),
        "\"c\",,,,\r\n,,,,\r\n");
    EXPECT_EQ(Zapisz(*lista, {.KtorePola = {0}, .NazwyKolumn = {u"Śruba"}, .TypKodowania = tkcISO88592}),
        "\xA6ruba\r\nc\r\n\r\n");
    // `true` is neither a number nor a path. The header is built before the rows, so the error
    // carries its CSVK.
    EXPECT_EQ(TrescBledu([&] { Zapisz(*lista, {.KtorePola = {true}}); }),
        u"Błąd zapisu pliku p.csv:\rCSVK: Błędny typ indeksu");
    EXPECT_EQ(Zapisz(TPrzesylki(), {.TypKodowania = tkcUTF8}), "");
}

TEST(PlikCSV, SciezkaDoReferencjiDajeJejObiekt) {
    TPrzesylka przesylka;
    przesylka.SetWaga(5);
    auto zwrot = std::make_unique<TZwrot>();
    // The reference only points at `przesylka`, which is declared before the list and so outlives
    // it.
    zwrot->SetRefPrzesylka(&przesylka);
    TPrzesylki lista;
    lista.DodajObiekt(std::move(zwrot));
    EXPECT_EQ(Zapisz(lista, {.KtorePola = {u"RefPrzesylka"}, .ZapiszNaglowek = false}),
        '"' + przesylka.GetJakoQVAnsiString() + "\"\r\n");
}

TEST(PlikCSV, WracaZKazdegoKodowania) {
    const QTemporaryDir katalog;
    const QString plik = katalog.filePath(u"p.csv"_s);
    // The Polish letters of the example exist in each of these encodings, so the comparison can
    // demand that nothing is lost.
    for (const TTypKodowaniaCSV kodowanie : {tkcDomyslny, tkcWin1250, tkcUTF8, tkcISO88592}) {
        const auto lista = Przyklad();
        const std::vector<TStala> pola{0, 1, 2, 3, u"Nadawca.Nazwa"};
        ZapiszWPlikuCSV(*lista, plik, {.KtorePola = pola, .TypKodowania = kodowanie});
        TPrzesylki odczytana;
        // An object that is there beforehand shows that reading replaces the content and does not
        // add to it.
        odczytana.Dodaj();
        WczytajZPlikuCSV(odczytana, plik, {.KtorePola = pola, .TypKodowania = kodowanie});
        EXPECT_EQ(odczytana.PorownajZObiektem(*lista, {.RozmLiter = rlRozmLiterWazny}), 0) << int(kodowanie);
    }
}

TEST(PlikCSV, PodzialNaWartosci) {
    struct TPrzypadek {
        QByteArray Tresc;
        QStringView Nazwy;  // and senders' names
        bool IgnorujCudzyslow = false;
    };
    // The cases cover CR LF, lone CR and LF, blank lines and stray quotes. The UTF-16 one gives
    // its length of 12 because the text contains zero bytes; 05 01 is U+0105, the letter ą, low
    // byte first.
    const TPrzypadek przypadki[] = {
        {"a;b", u"a;b"},
        {"a;b\r\nc;d\re\n", u"a;b|c;d|e;"},
        {"a;\n\nb;", u"a;|;|b;"},
        {"\"b;c\";\"d\"\"e\"", u"b;c;d\"e"},
        {"\"a\r\nb\";\"\"", u"a\r\nb;"},
        {"a\"b\";c", u"ab;c"},
        {"\"a\"b\";c", u"a\"b;c"},  // a quote that nobody has doubled
        {"\"a;b", u"a;b;"},
        {"\"a\";b", u"\"a\";b", true},
        {QByteArray("\xFF\xFE"
                    "a\0;\0\x05\x01\r\0\n\0",
             12),
            u"a;ą"},
    };
    for (const auto& [tresc, nazwy, ignorujCudzyslow] : przypadki) {
        TPrzesylki lista;
        Wczytaj(lista, tresc,
            {.KtorePola = {0, u"Nadawca.Nazwa"}, .JestNaglowek = false, .IgnorujCudzyslow = ignorujCudzyslow});
        QStringList wynik;
        for (TPrzesylka& przesylka : lista)
            wynik << przesylka.Nazwa() + u';' + przesylka.Nadawca().Nazwa();
        EXPECT_EQ(wynik.join(u'|'), nazwy) << tresc.toStdString();
    }
}

TEST(PlikCSV, KolumnyWgNazwINumerow) {
    TPrzesylki lista;
    const QByteArray tresc = "waga;NAZWA;dzien\r\n5;a;2024-02-29\r\n6;b;\r\n";
    // The columns stand in another order than the fields: Nazwa is found in spite of its case,
    // Waga comes from column 0, and Obca has no column and stays without a value.
    Wczytaj(lista, tresc, {.KtorePola = {0, 3, 2}, .KtoreKolumny = {u"nazwa", 0, u"brak"}});
    ASSERT_EQ(lista.GetIleObiektow(), 2);
    EXPECT_EQ(lista[0]->Nazwa(), u"a");
    EXPECT_EQ(lista[1]->Waga(), 6);
    EXPECT_FALSE(lista[1]->GetMaWartosc(TPrzesylka::nrObca));

    struct TPrzypadek {
        TOpcjeOdczytuCSV Opcje;
        QStringView Blad;
    };
    const TPrzypadek przypadki[] = {
        {{.KtoreKolumny = {u"brak"}, .ZglosBrakKol = true}, u"WczytajZPlikuCSV,Map: Błędna ścieżka : brak"},
        {{.KtoreKolumny = {3}, .ZglosBrakKol = true}, u"WczytajZPlikuCSV,Map: Błędna wartość indeksu = 3"},
        {{.KtoreKolumny = {true}}, u"WczytajZPlikuCSV,Map: Błędny typ indeksu"},
        {{.KtoreKolumny = {u"nazwa"}, .JestNaglowek = false}, u"Błędne wywołanie TPrzesylki.WczytajZPlikuCSV,Map"},
        {{.KtorePola = {true}}, u"Linia 2: WczytajZPlikuCSV,Read: Błędny typ indeksu"},
    };
    for (const auto& [opcje, blad] : przypadki)
        EXPECT_EQ(TrescBledu([&, &jak = opcje] { Wczytaj(lista, tresc, jak); }), blad);

    // With neither fields nor columns chosen, values go by position to fields 0 and 1, and the
    // names n and d are not looked up.
    const QString bledna = TrescBledu([&] { Wczytaj(lista, "n;d\r\na;2024-01-01\r\nb;kiedyś\r\n"); });
    EXPECT_TRUE(bledna.startsWith(u"Linia 3: pole Dzien: ")) << bledna;
    EXPECT_EQ(lista.GetIleObiektow(), 2);
    // Empty content ends the reading before any column is matched, so the missing column is no
    // error here.
    Wczytaj(lista, "", {.KtoreKolumny = {u"nazwa"}, .ZglosBrakKol = true});  // what an empty list is written as
    EXPECT_TRUE(lista.ListaPusta());
}
