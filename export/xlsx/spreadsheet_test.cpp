#include "base/system/zip.h"
#include "export/xlsx/spreadsheet.h"
#include "testing/python_judge.h"
#include "testing/station.h"
#include <QRegularExpression>
#include <csignal>
#include <sys/resource.h>

namespace {

struct Skoroszyt : TStanowisko {
    void TearDown() override {
        Arkusz.ZerujDane();
        EXPECT_EQ(
            QDir(DajKatalogTymczasowyProcesu()).entryList(QDir::AllEntries | QDir::NoDotAndDotDot), QStringList());
    }

    // One part of the file as it is written now.
    QString Czesc(const QString& nazwa) {
        Arkusz.ZapiszDoPliku(Plik);
        return QString::fromUtf8(RozpakujPlikZZip(TFileStream(Plik, fmOpenRead).ReadToEnd(), nazwa));
    }

    // A package of one sheet, as another program might have written it.
    void ZapiszPakiet(const QString& wiersze, const QString& innaCzesc = u"x"_s, const QString& jejTresc = {}) {
        Python(R"(import sys, zipfile
z = zipfile.ZipFile(sys.argv[1], 'w', zipfile.ZIP_DEFLATED)
z.writestr('xl/workbook.xml', '<workbook><workbookPr date1904="1"/><sheets><sheet name="a"/></sheets></workbook>')
z.writestr('xl/worksheets/sheet1.xml', '<worksheet><sheetData>' + sys.argv[2] + '</sheetData></worksheet>')
z.writestr(sys.argv[3], sys.argv[4] * (100000000 if sys.argv[3] == 'bomba' else 1)))",
            {Plik, wiersze, innaCzesc, jejTresc});
    }

    QString Blok(int ileWierszy, int ileKolumn) {
        QString tekst;
        for (int wiersz = 1; wiersz <= ileWierszy; ++wiersz)
            for (int kolumna = 1; kolumna <= ileKolumn; ++kolumna)
                tekst += Arkusz.CelkaXY(NazwaKolumnyExcela(kolumna), wiersz) + (kolumna < ileKolumn ? u',' : u'/');
        return tekst;
    }

    const QString Plik = Katalog + u"lista.xlsx"_s;
    TArkuszXLSX Arkusz;
    QString Blad;
};

}  // namespace

TEST_F(Skoroszyt, InnyProgramZnajdujeWNimToSamo) {
    const auto doPrawej = Arkusz.DajWyrownanie(u"right"_s, {}, utZawijaj);
    const int czerwony =
        Arkusz.DajCzcionke({.Nazwa = u"Arial"_s, .Rozmiar = 10, .Styl = fsBold | fsItalic, .Kolor = clRed});
    Arkusz.AktywujArkusz(2);
    Arkusz.SetNazwaAktArkusza(u"Zażółć"_s);
    Arkusz.SetNaglowekArkusza(u"&CLista"_s);
    Arkusz.SetCelkaTxt(u"B", u" Łódź <\x01&>\n"_s);
    Arkusz.SetCelkaTxt(u"A", u"ABC"_s);
    Arkusz.SetCelkaVar(u"AB", u"abc");
    Arkusz.SetNrLinii(3);
    Arkusz.SetCelkaInt(u"A", qint64(1) << 40);
    Arkusz.SetCelkaVar(u"B", Currency::ZeSkali(-12345));
    Arkusz.SetCelkaVar(u"C", EncodeDate(2024, 2, 29));
    Arkusz.SetStylCelki(
        u"C", Arkusz.DajStyl(-1, {.FormatLiczb = 14, .Wyrownanie = doPrawej.Wsk(), .Czcionka = czerwony}));
    Arkusz.SetCelkaVar(u"D", true);
    TListaExcelRun tresc;
    tresc.DodajElem(u"Razem: "_s, true, clNavy);
    tresc.DodajElem(u"3"_s);
    Arkusz.SetNrLinii(2);
    Arkusz.WpiszTresc(u"A", &tresc, Arkusz.DajStylCelki(u"Suma"_s, clYellow, clGray));
    Arkusz.PolaczCelki(u"A", 2, u"C", 2);
    Arkusz.SetSzerKolumny(u"B", 20);
    Arkusz.SetKolumnaUkryta(u"D", true);
    Arkusz.SetWysWiersza(3, 30);
    Arkusz.UstawWidok(u"A", 1, 90);
    Arkusz.ZapiszDoPliku(Plik);

    EXPECT_EQ(Python(R"(import sys, openpyxl
w = openpyxl.load_workbook(sys.argv[1]); s = w.active
print(w.sheetnames, s.title, s.dimensions, s.oddHeader.center.text, s.sheet_view.zoomScale)
print([c.value for r in s.rows for c in r if c.value is not None])
print(s.merged_cells, s.column_dimensions['B'].width, s.column_dimensions['D'].hidden, s.row_dimensions[3].height)
c = s['C3']; print(c.font.name, c.font.b, c.font.i, c.font.color.rgb, c.alignment.horizontal, c.alignment.wrap_text)
c = s['A2']; print(c.style, c.fill.fgColor.rgb, c.border.left.style, c.border.top.color.rgb, s['A1'].font.name))",
                  {Plik}),
        u"['Arkusz1', 'Zażółć'] Zażółć A1:AB3 Lista 90\n"
        u"['ABC', ' Łódź <&>\\n', 'abc', 'Razem: 3', 1099511627776, -1.2345, datetime.datetime(2024, 2, 29, 0, 0), "
        u"'T']\n"
        u"A2:C2 20.625 True 30.0\nArial True True FFFF0000 right True\nSuma FFFFFF00 thin FF808080 Calibri"_s);
}

TEST_F(Skoroszyt, CzytaPlikInnegoProgramuIOddajeGoZeZmiana) {
    Python(R"(import sys, openpyxl, datetime
w = openpyxl.Workbook(); s = w.create_sheet('Dane'); w.active = 1
s.append(['Kod', 'Ilość', 'Dzień', 'Błąd']); s.append([' żółw ', 1234.5, datetime.date(2024, 3, 1), '#N/A'])
s['B2'].number_format = '0.00'; s['C2'].number_format = 'yyyy-mm-dd'; s['A1'].font = openpyxl.styles.Font(b=True)
s['A4'] = 'scalona'; s.merge_cells('A4:B5'); s.column_dimensions['A'].width = 33
w.save(sys.argv[1]))",
        {Plik});
    ASSERT_TRUE(Arkusz.OtworzExcela(Plik, Blad)) << QStringView(Blad);
    Arkusz.FormatSettings = UstawieniaProgramu();
    Arkusz.OnNDValue = [](IArkuszExcel&, const QString& kolumna, QString& wartosc) { wartosc = u"brak "_s + kolumna; };
    Arkusz.ScaloneCzytajZPierwszej = true;
    EXPECT_EQ(Arkusz.NazwaAktArkusza(), u"Dane"_s);
    EXPECT_EQ(Blok(5, 4),
        u"Kod,Ilość,Dzień,Błąd/ żółw ,1234.50,2024-03-01,brak D/,,,/scalona,scalona,,/scalona,scalona,,/"_s);
    EXPECT_EQ(Arkusz.IleLiniiArkusza(), 4);
    EXPECT_EQ(Arkusz.SzerKolumny(u"A"), 33);

    QStringList kolumny;
    EXPECT_FALSE(Arkusz.DajIndeksyKolumn({u"ILOŚĆ"_s, u"Błąd"_s, u"x"_s}, kolumny, Blad, true, 2));
    EXPECT_EQ(kolumny.join(u',') + Blad, u"B,,\"Błąd\", \"x\""_s);
    Arkusz.SetNrLinii(2);
    EXPECT_EQ(Arkusz.CelkaFlo(u"B").JakoDouble(), 1234.5);
    EXPECT_THROW(Arkusz.CelkaInt(u"B"), EConvertError);
    EXPECT_EQ(Arkusz.DajTrescWyjatku(u"x"_s), Format(u"Błąd w linii 2 (B2) pliku %s:\rx", {Plik}));

    Arkusz.SetCelkaTxt(u"E", u"Kod"_s);
    Arkusz.SetCelkaTxt(u"F", u"kod"_s);
    Arkusz.ZamknijExcela(true);
    EXPECT_EQ(Python(R"(import sys, openpyxl
w = openpyxl.load_workbook(sys.argv[1]); s = w['Dane']
print([str(c.value) for c in s[2]], s['A1'].font.b, s['B2'].number_format, s.merged_cells, b'<a:ea typeface=""/>' in w.loaded_theme))",
                  {Plik}),
        u"[' żółw ', '1234.5', '2024-03-01 00:00:00', '#N/A', 'Kod', 'kod'] True 0.00 A4:B5 True"_s);
}

TEST_F(Skoroszyt, CzesciMajaUstalonaPostac) {
    Arkusz.SetCelkaTxt(u"B", u"a"_s);
    Arkusz.SetCelkaTxt(u"AB", u"a"_s);
    Arkusz.SetWysWiersza(7, 20);  // a row without cells is not written
    EXPECT_EQ(Czesc(u"xl/worksheets/sheet1.xml"_s),
        u"<?xml version=\"1.0\" encoding=\"UTF-8\" standalone=\"yes\"?>\r\n"
        uR"(<worksheet xmlns="http://schemas.openxmlformats.org/spreadsheetml/2006/main" )"
        uR"(xmlns:r="http://schemas.openxmlformats.org/officeDocument/2006/relationships"><dimension ref="B1:AB1"/>)"
        uR"(<sheetData><row r="1"><c r="B1" t="s"><v>0</v></c><c r="AB1" t="s"><v>0</v></c></row></sheetData></worksheet>)"_s);
    EXPECT_FALSE(Czesc(u"[Content_Types].xml"_s).contains(u"styles"));
    EXPECT_THROW(Czesc(u"xl/styles.xml"_s), QVException);

    Arkusz.AktywujArkusz(2);
    Arkusz.SetStylCelki(u"A", Arkusz.DajStyl(-1, {}));
    EXPECT_TRUE(Czesc(u"xl/_rels/workbook.xml.rels"_s)
                    .contains(QRegularExpression(u"rId2[^>]*sheet2.*rId3[^>]*sharedS.*rId4[^>]*styles"_s)));
    EXPECT_TRUE(Czesc(u"xl/workbook.xml"_s).contains(uR"(<sheet name="Arkusz2" sheetId="2" r:id="rId2"/>)"));
}

TEST_F(Skoroszyt, RowneStyleITekstySaZapisaneRaz) {
    const auto zapytaj = [&] {
        TListaExcelRun zwykla, gruba;
        zwykla.DodajElem(u"a"_s);
        gruba.DodajElem(u"a"_s, true);
        TSst& teksty = Arkusz.xl().sharedStrings();
        return std::vector{Arkusz.DajObramowanie({}), Arkusz.DajObramowanie({.UkosWDol = clRed}),
            Arkusz.DajWypelnienie(clRed, u"solid"_s), Arkusz.DajWypelnienie(clDefault, u"solid"_s),
            Arkusz.DajCzcionke({u"A"_s, 10}), Arkusz.DajCzcionke({u"A"_s, 10, fsBold}), Arkusz.DajStyl(-1, {}),
            Arkusz.DajStyl(-1, {.Wyrownanie = Arkusz.DajWyrownanie(u"left"_s).Wsk()}), Arkusz.DajDefStylu(u"X"_s, {}),
            teksty.DajIndeksTresci(zwykla), teksty.DajIndeksTresci(gruba), teksty.DajIndeksTekstu(u"a"_s)};
    };
    for (int raz = 0; raz < 2; ++raz)
        EXPECT_EQ(zapytaj(), (std::vector{0, 1, 2, 3, 1, 2, 1, 2, 1, 0, 1, 2}));
}

TEST_F(Skoroszyt, KolumnaWychodziZeSwojegoZakresu) {
    Arkusz.SetDefWysWiersza(12);
    Arkusz.xl().worksheets().sheet()[0]->cols().col().Dodaj().WpiszDane({u"min", u"max", u"style"}, {1, 5, 7});
    Arkusz.SetSzerKolumny(u"C", 10);
    Arkusz.SetKolumnaUkryta(u"E", true);
    Arkusz.SetCelkaInt(u"D", 1);
    EXPECT_EQ(Arkusz.StylCelki(u"D"), 7);
    EXPECT_TRUE(
        Czesc(u"xl/worksheets/sheet1.xml"_s)
            .contains(uR"(<cols><col min="1" max="2" style="7"/><col min="3" max="3" width="10.625" customWidth="1"/>)"
                      uR"(<col min="4" max="4" style="7"/><col min="5" max="5" hidden="1"/></cols>)"));
}

TEST_F(Skoroszyt, PolaczoneBlokiNigdyNieNachodzaNaSiebie) {
    Arkusz.SetCelkaXY(u"A", 1, u"x"_s);
    Arkusz.SetCelkaXY(u"B", 2, u"y"_s);
    Arkusz.PolaczCelki(u"A", 1, u"B", 2);
    Arkusz.PolaczCelki(u"A", 3, u"A", 4);  // only the block that has grown reaches this one
    Arkusz.PolaczCelki(u"B", 2, u"C", 3);
    EXPECT_TRUE(Czesc(u"xl/worksheets/sheet1.xml"_s).contains(uR"(<mergeCells count="1"><mergeCell ref="A1:C4"/></)"));
    EXPECT_EQ(Blok(2, 2), u"x,/,/"_s);

    Arkusz.PolaczCelki(u"C", 6, u"A", 6);
    Arkusz.PolaczCelki(u"A", 6, u"A", 7);
    EXPECT_TRUE(Czesc(u"xl/worksheets/sheet1.xml"_s).contains(uR"("A1:C4"/><mergeCell ref="A6:C7"/></)"));

    Arkusz.SetStylCelkiXY(u"A", 1, 2);
    Arkusz.PolaczCelki(u"C", 1, u"Z", 2);
    EXPECT_EQ(Arkusz.CelkaXY(u"A", 1) + QString::number(Arkusz.StylCelkiXY(u"Z", 4)), u"x2"_s);
}

TEST_F(Skoroszyt, BlokNaCalyArkuszNieTworzyCelek) {
    ZapiszPakiet(u"<row><c s='1'><v>1</v></c></row><row r='9'><c r='Z9'><v>2</v></c></row></sheetData>"
                 u"<mergeCells><mergeCell ref='A1:XFD1048576'/></mergeCells><sheetData>"_s);
    ASSERT_TRUE(Arkusz.OtworzExcela(Plik, Blad)) << QStringView(Blad);
    ASSERT_EQ(Arkusz.CelkaXY(u"Z", 9), u"2"_s);
    Arkusz.PolaczCelki(u"B", 2, u"C", 3);
    EXPECT_EQ(Arkusz.CelkaXY(u"A", 1) + Arkusz.CelkaXY(u"Z", 9), u"1"_s);
    EXPECT_EQ(Arkusz.StylCelkiXY(u"Z", 9), 1);
    EXPECT_LT(Arkusz.ZajmowanaPamiec(), 100'000);
}

TEST_F(Skoroszyt, KopiaBlokuNieNadpisujeZrodlaPrzedCzasem) {
    const std::tuple<QStringView, int, QStringView> przypadki[] = {
        {u"", 2, u"a,b,/a,b,/c,,/"}, {u"B", 1, u"a,a,b/c,c,/,,z/"}, {u"B", 2, u"a,b,/c,a,b/,c,/"}};
    for (const auto& [kolumna, wiersz, wynik] : przypadki) {
        Arkusz.ZerujDane();
        for (const auto& [k, w, tekst] : {std::tuple(u"A", 1, u"a"_s), {u"B", 1, u"b"_s}, {u"A", 2, u"c"_s}})
            Arkusz.SetCelkaXY(k, w, tekst);
        if (!kolumna.isEmpty()) Arkusz.SetCelkaXY(u"C", 3, u"z"_s);
        Arkusz.KopiujFragment(u"A", 1, 2, 2, kolumna, wiersz);
        EXPECT_EQ(Blok(3, 3), wynik);
    }
}

TEST_F(Skoroszyt, RozszerzenieWybieraFormat) {
    Arkusz.SetCelkaXY(u"C", 1, u"ż;x"_s);
    Arkusz.SetCelkaXY(u"A", 5, u"y"_s);
    const QString csv = Katalog + u"a.CSV"_s;
    Arkusz.ZapiszDoPliku(csv);
    EXPECT_EQ(TFileStream(csv, fmOpenRead).ReadToEnd(), ";;\"\xBF;x\"\r\ny\r\n");
    Arkusz.ZapiszWPlikuCSV(csv, ',', tkcUTF8, true);
    EXPECT_EQ(Tresc(csv), u",,ż;x\r\ny,,\r\n"_s);
    EXPECT_EQ(TrescBledu([&] { Arkusz.ZapiszDoPliku(u"a.txt"_s); }), u"Nieznane rozszerzenie pliku .txt"_s);
}

// Another program opens none that has such a name, and none with two equal ones.
TEST_F(Skoroszyt, NazwaArkuszaKtoraOdrzucajaInneProgramyJestBledem) {
    EXPECT_EQ(TrescBledu([&] { Arkusz.SetNazwaAktArkusza(QString(32, u'a')); }), u"za długa nazwa arkusza"_s);
    for (const QString& nazwa : {u""_s, u"Cło/VAT"_s, u"a\\b"_s, u"10:30"_s, u"co?"_s, u"*"_s, u"[PLN"_s, u"PLN]"_s})
        EXPECT_EQ(TrescBledu([&] { Arkusz.SetNazwaAktArkusza(nazwa); }),
            Format(u"niedozwolona nazwa arkusza \"%s\"", {nazwa}));
    Arkusz.SetNazwaAktArkusza(u"Cło"_s);
    Arkusz.SetNazwaAktArkusza(u"CŁO"_s);
    Arkusz.AktywujArkusz(2);
    EXPECT_EQ(TrescBledu([&] { Arkusz.SetNazwaAktArkusza(u"cło"_s); }), u"jest już arkusz o nazwie \"cło\""_s);
    EXPECT_EQ(Arkusz.NazwaAktArkusza(), u"Arkusz1"_s);
}

TEST_F(Skoroszyt, NieudanyZapisZostawiaStaryPlik) {
    Zapisz(Plik, "stary");
    for (int nr = 1; nr <= 300; ++nr)
        Arkusz.SetCelkaXY(u"A", nr, QString::number(nr * 7919));
    EXPECT_FALSE(
        Arkusz.ZapiszDoPliku(Plik, [](const QString&, quint8 procent, bool& przerwij) { przerwij = procent > 20; }));

    // No file may grow beyond this, as on a full disk.
    rlimit zwykly{};
    getrlimit(RLIMIT_FSIZE, &zwykly);
    const rlimit ciasny = {4000, zwykly.rlim_max};
    std::signal(SIGXFSZ, SIG_IGN);
    setrlimit(RLIMIT_FSIZE, &ciasny);
    Blad = TrescBledu([&] { Arkusz.ZapiszDoPliku(Plik); });
    setrlimit(RLIMIT_FSIZE, &zwykly);
    EXPECT_TRUE(Blad.startsWith(u"Błąd zapisu pliku ")) << QStringView(Blad);
    EXPECT_EQ(Tresc(Plik), u"stary"_s);
    EXPECT_EQ(QDir(Katalog).entryList({u"lista*"_s}).size(), 1);

    QDir(Katalog).mkpath(u"zajety.xlsx/x"_s);
    EXPECT_TRUE(TrescBledu([&] {
        Arkusz.ZapiszDoPliku(Katalog + u"zajety.xlsx"_s);
    }).endsWith(u"plik niedostępny (pewnie otwarty w programie Excel)"));
}

TEST_F(Skoroszyt, ZamknieciePiszeDoOtwartegoPlikuAleNieDoNiewczytanego) {
    ZapiszPakiet(u"<row><c><v>1</v></c></row>"_s);
    EXPECT_FALSE(Arkusz.OtworzExcela(Plik, Blad, [](const QString&, quint8, bool& przerwij) { przerwij = true; }));
    EXPECT_TRUE(Arkusz.DajTrescWyjatku(u"x"_s).contains(Plik));
    EXPECT_THROW(Arkusz.ZamknijExcela(true), QVException);

    ASSERT_TRUE(Arkusz.OtworzExcela(Plik, Blad));
    EXPECT_EQ(Blok(1, 2), u"1,/"_s);
    Arkusz.ZerujDane();
    Arkusz.SetCelkaInt(u"B", 2);
    Arkusz.ZamknijExcela(true);
    ASSERT_TRUE(Arkusz.OtworzExcela(Plik, Blad));
    EXPECT_EQ(Blok(1, 2), u",2/"_s);

    ZapiszPakiet(u"<row><c s='x'/></row>"_s);  // the error leaves the workbook empty
    EXPECT_FALSE(Arkusz.OtworzExcela(Plik, Blad));
    EXPECT_THROW(Arkusz.ZamknijExcela(true), QVException);
}

TEST_F(Skoroszyt, LiczbyCzytaSieTakSamoPrzedZapisemIPoNim) {
    const std::pair<TVariant, QStringView> przypadki[] = {{0.1 + 0.2, u"0.3"}, {-12.5, u"-12.5"}, {0.0001, u"0.0001"},
        {1e-7, u"1E-7"}, {1e20, u"1E20"}, {1.0 / 3, u"0.333333333333333"},
        {qint64(9'007'199'254'740'993), u"9007199254740993"}};
    QString wynik;
    for (const auto& [liczba, tekst] : przypadki) {
        Arkusz.SetNrLinii(int(wynik.count(u'/')) + 1);
        liczba.Calkowity() ? Arkusz.SetCelkaInt(u"A", liczba) : Arkusz.SetCelkaFlo(u"A", liczba);
        wynik += tekst.toString() + u'/';
    }
    EXPECT_EQ(Blok(std::size(przypadki), 1), wynik);
    Arkusz.ZapiszDoPliku(Plik);
    ASSERT_TRUE(Arkusz.OtworzExcela(Plik, Blad));
    EXPECT_EQ(Blok(std::size(przypadki), 1), wynik);
    EXPECT_TRUE(TrescBledu([&] { Klonuj(Arkusz.xl()); }).contains(u"brak implementacji TSheetDataRowC."));
}

TEST_F(Skoroszyt, WrogiPakietKonczySieBledem) {
    const std::tuple<QString, QString, QStringView> przypadki[] = {{{}, u"../../uciekinier"_s, u"niedozwolona nazwa"},
        {{}, Katalog + u"uciekinier"_s, u"niedozwolona nazwa"}, {{}, u"bomba"_s, u"za duży plik"},
        {u"<row><c r='A1'><v>1"_s, u"x"_s, u"podczas odczytu pola"},
        {u"<row><c s='x'/></row>"_s, u"x"_s, u"Spodziewana liczba całkowita"},
        {u"<row><c r='ZZZZZZ1'/></row>"_s, u"x"_s, u"błędny adres"}};
    for (const auto& [wiersze, nazwa, powod] : przypadki) {
        ZapiszPakiet(wiersze, nazwa, u"0"_s);
        EXPECT_FALSE(Arkusz.OtworzExcela(Plik, Blad));
        EXPECT_TRUE(Blad.contains(powod)) << QStringView(Blad);
        EXPECT_EQ(Arkusz.IleArkuszy(), 0);
    }
    EXPECT_FALSE(QFile::exists(Katalog + u"uciekinier"_s));
    Zapisz(Plik, SpakujTekstDoZip("<document/>", u"word/document.xml"_s));
    EXPECT_FALSE(Arkusz.OtworzExcela(Plik, Blad));
    EXPECT_EQ(Blad, u"plik nie zawiera arkusza"_s);
    Zapisz(Plik, "PK nie zip");
    EXPECT_FALSE(Arkusz.OtworzExcela(Plik));
    EXPECT_TRUE(Komunikaty.value(0).startsWith(u"Uwaga!\rBłąd otwarcia pliku "));
}

TEST_F(Skoroszyt, CzytaCelkiBezAdresowINaSamymKoncu) {
    ZapiszPakiet(u"<row spans='2:3'><c><v>1</v></c><c t='str'><f>A1</f><v>b</v></c></row><row><c "
                 u"t='inlineStr'><is><t>x</t></is></c><c v='2'/></row>"
                 u"<row r='1048576'><c r='XFD1048576'><v>3</v></c></row>"_s);
    ASSERT_TRUE(Arkusz.OtworzExcela(Plik, Blad)) << QStringView(Blad);
    EXPECT_EQ(Blok(2, 3), u",1,b/x,2,/"_s);
    EXPECT_EQ(Arkusz.DajOstKolLinii(1) + Arkusz.CelkaXY(u"XFD", 1'048'576), u"C3"_s);
    EXPECT_LT(Arkusz.ZajmowanaPamiec(), 100'000);
    Arkusz.SetCelkaTxt(u"A", u"a"_s);
    EXPECT_EQ(Blok(1, 3), u"a,1,b/"_s);
    EXPECT_TRUE(Czesc(u"xl/workbook.xml"_s).contains(u"date1904=\"1\""));
}

// What other programs write: tabs in another order than their files, dates counted from 1904, and more than we know.
TEST_F(Skoroszyt, ObcySkoroszytZostajeSoba) {
    const QString motyw =
        u"<a:theme xmlns:a=\"http://schemas.openxmlformats.org/drawingml/2006/main\" name=\"x\">"
        u"<a:dk1><a:srgbClr val=\"112233\"/></a:dk1><a:effectStyle><a:effectLst/></a:effectStyle></a:theme>"_s;
    Python(R"(import sys, zipfile
z = zipfile.ZipFile(sys.argv[1], 'w')
relation = 'http://schemas.openxmlformats.org/officeDocument/2006/relationships/'
z.writestr('xl/workbook.xml', '<workbook><workbookPr date1904="1"/><sheets><sheet name="Zwroty" r:id="c"/>'
    '<sheet name="Wykres" r:id="b"/><sheet name="Towary" r:id="a"/></sheets></workbook>')
z.writestr('xl/_rels/workbook.xml.rels', '<Relationships>' + ''.join(
    f'<Relationship Id="{i}" Type="{relation}{kind}" Target="{target}"/>' for i, kind, target in (
    ('a', 'worksheet', 'worksheets/sheet1.xml'), ('b', 'chartsheet', 'chartsheets/sheet1.xml'),
    ('c', 'worksheet', '/xl/worksheets/sheet7.xml'))) + '</Relationships>')
sheet = lambda cells: '<worksheet><sheetData><row r="1">' + cells + '</row></sheetData></worksheet>'
z.writestr('xl/chartsheets/sheet1.xml', '<chartsheet/>')
z.writestr('xl/worksheets/sheet7.xml', sheet('<c r="A1"><v>7</v></c>'))
z.writestr('xl/worksheets/sheet1.xml', sheet('<c r="A1" s="1"><v>42735.5</v></c><c r="B1" s="1"><v>0.25</v></c>'
    '<c r="C1" s="2"><v>1.5</v></c><c r="D1"><v>5</v></c>'))
z.writestr('xl/styles.xml', '<styleSheet xmlns:mc="m" mc:Ignorable="x14ac xr9" xmlns:x14ac="x" xmlns:xr9="y"><cellXfs>'
    '<xf numFmtId="0"/><xf numFmtId="22"/><xf numFmtId="46"/></cellXfs></styleSheet>')
z.writestr('xl/theme/theme1.xml', sys.argv[2]))",
        {Plik, motyw});
    for (const bool wierszowo : {true, false}) {
        ASSERT_TRUE(Arkusz.WczytajZPlikuXLSX(Plik, wierszowo));
        TStringList nazwy;
        Arkusz.DajListeArkuszy(nazwy);
        EXPECT_EQ(nazwy.Text(), u"Zwroty\r\nWykres\r\nTowary\r\n");
        EXPECT_EQ(Blok(1, 1), u"7/"_s);
        Arkusz.AktywujArkusz(u"Towary"_s);
        EXPECT_EQ(Arkusz.CelkaFlo(u"A").JakoDouble(), EncodeDate(2021, 1, 1).Dni + 0.5);
        EXPECT_EQ(Arkusz.CelkaFlo(u"B").JakoDouble(), 0.25);
        EXPECT_EQ(Arkusz.CelkaFlo(u"C").JakoDouble(), 1.5);
    }
    Arkusz.SetCelkaFlo(u"D", EncodeDate(2021, 1, 2).Dni);
    Arkusz.SetStylCelkiXY(u"D", 1, 1);
    const QString arkusz = Czesc(u"xl/worksheets/sheet3.xml"_s);
    for (const QStringView wartosc : {u"<v>42735.5</v>", u"<v>0.25</v>", u"<v>1.5</v>", u"<v>42736</v>"})
        EXPECT_TRUE(arkusz.contains(wartosc)) << arkusz.toStdString();
    EXPECT_EQ(Arkusz.CelkaFlo(u"D").JakoDouble(), EncodeDate(2021, 1, 2).Dni);
    EXPECT_TRUE(Czesc(u"xl/styles.xml"_s).contains(u"mc:Ignorable=\"x14ac\""));
    EXPECT_EQ(Czesc(u"xl/theme/theme1.xml"_s), motyw);
}

TEST_F(Skoroszyt, TekstMiesciSieWCelce) {
    constexpr int Najwiecej = 32'767;
    const QString buzka = u"\U0001F600"_s;
    Arkusz.SetCelkaTxt(u"A", QString(Najwiecej - 1, u'x') + buzka);
    EXPECT_EQ(Arkusz.CelkaTxt(u"A"), QString(Najwiecej - 1, u'x'));
    TListaExcelRun tresc;
    for (const int ile : {30'000, 5'000, 10})
        tresc.DodajElem(QString(ile, u'y'));
    Arkusz.WpiszTresc(u"B", &tresc);
    EXPECT_EQ(Arkusz.CelkaTxt(u"B").size(), Najwiecej);
}

TEST_F(Skoroszyt, CzytanyWierszamiTrzymaTylkoJedenWiersz) {
    const QString pusty = u"<row><c s='1'/></row>"_s;
    const auto pelny = [](int wartosc) { return u"<row ht='9'><c r='A'/><c r='B'><v>%1</v></c></row>"_s.arg(wartosc); };
    ZapiszPakiet(pelny(1) + pusty + pusty + pelny(4) + pusty.repeated(3) + pelny(8));
    ASSERT_TRUE(Arkusz.WczytajZPlikuXLSX(Plik, true, {}, 3));
    EXPECT_EQ(Arkusz.IleLiniiArkusza(), 4);
    EXPECT_EQ(Blok(4, 2) + Blok(1, 2), u",1/,/,/,4/,1/"_s);
    EXPECT_EQ(Arkusz.WysWiersza(1), 9);
    EXPECT_TRUE(Arkusz.xl().worksheets().sheet()[0]->sheetData().row()[3]->c().ListaPusta());
    EXPECT_TRUE(TrescBledu([&] { Arkusz.ZapiszDoPliku(Plik); }).contains(u"tryb mapowania"));

    const auto wArkuszu = [](const QString& opis, quint8, bool& przerwij) {
        przerwij = opis == u"Odczyt pliku sheet1.xml";
    };
    EXPECT_FALSE(Arkusz.OtworzExcela(Plik, Blad, wArkuszu));
    EXPECT_EQ(Blad, u"Przerwano odczyt pliku lista.xlsx."_s);
}
