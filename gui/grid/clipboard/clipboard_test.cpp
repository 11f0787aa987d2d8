// Copied and exported data are the data: outside readers get the cells that the grid shows.
#include "gui/grid/clipboard/clipboard_service.h"
#include "gui/grid/clipboard/spreadsheet_export.h"
#include "gui/grid/element_choice.h"
#include "gui/kit/clipboard.h"
#include "gui/kit/dialogs.h"
#include "testing/grid/user_test.h"
#include "testing/python_judge.h"
#include <QAbstractButton>
#include <QDialog>
#include <QFileInfo>
#include <QLineEdit>

namespace {

// A line of the file is a line of the answer, with the cells as Python writes them.
constexpr const char* Czytelnik = R"(
import csv, os, sys
plik = sys.argv[1]
if plik.endswith('.csv'):
    linie = csv.reader(open(plik, encoding='utf-8-sig', newline=''), delimiter=';')
elif plik.lower().endswith('.xlsx'):
    import openpyxl
    arkusz = openpyxl.load_workbook(open(plik, 'rb')).active
    linie = list(arkusz.values) + [[z] for z in sorted(map(str, arkusz.merged_cells.ranges))]
else:
    import xlrd
    arkusz = xlrd.open_workbook(plik, encoding_override='cp1250', logfile=open(os.devnull, 'w')).sheet_by_index(0)
    linie = map(arkusz.row_values, range(arkusz.nrows))
for linia in linie:
    print(*['%.12g' % k if isinstance(k, float) else repr(k or '') for k in linia])
)";

class Kopiowanie : public TProbaObslugi {
protected:
    Kopiowanie() {
        InicjujObslugeSchowka();
        ObslugaKomunikatu() = [this](const QString& tekst, TMsgDlgType, TMsgDlgButtons przyciski, int) {
            return Komunikaty += tekst, przyciski.Ma(mbYes) ? mrYes : mrOk;
        };
        Pulpit().Otworz = [this](const QString& plik) { return Otwarte += plik, true; };
        PokazKraje();
        for (const int indeks : {kolData, kolOdprawiona})
            Kolumna(indeks).SetVisible(false);
    }
    ~Kopiowanie() override {
        ObslugaKomunikatu() = {};
        ZwolnijObslugeSchowka();
        ZwolnijKonfigKopiowDoSchowka();
    }

    static QString Schowek() { return DajSchowek().GetAsWideText().replace(u"\r\n"_s, u"/"_s).replace(u'\t', u'|'); }
    QString Odczytaj(const QString& plik) { return Python(Czytelnik, {Katalog + plik}).replace(u'\n', u'/'); }

    void WskazPlik(const QString& plik) {
        WOknieModalnym([sciezka = Katalog + plik](QWidget& okno) {
            okno.findChild<QLineEdit*>(u"fileNameEdit"_s)->setText(sciezka);
            static_cast<QDialog&>(okno).accept();
        });
    }
    void Kopiuj(TGdzieKopiowac gdzie, TKtoreWiersze ktore, const QStringList& pola = {}) {
        Opcja.SetGdzieKopiowac(gdzie);
        Opcja.SetKtoreWiersze(ktore);
        Opcja.CoKopiowac().ZerujDane();
        for (const QString& pole : pola)
            Opcja.CoKopiowac().Dodaj().SetNazPola(pole);
        ObslugaSchowka()->KopiujDoSchowka(&Grid, &Opcja);
    }
    static void Wcisnij(QWidget& okno, const QString& przyciski) {
        for (const QString& nazwa : przyciski.split(u','))
            okno.findChild<QAbstractButton*>(nazwa)->click();
    }
    QMenu* PodmenuKopii() { return TObslugaSchowkaBazowa::DajMenuKopiowania(Grid.DajMenuGrida())->menu(); }

    TKonfKopiowania Opcja;
    QStringList Otwarte;
};

}  // namespace

TEST_F(Kopiowanie, KomorkaWierszZaznaczoneIJedenWiersz) {
    Przesylka(1).SetOdbiorca(u"Cedr\ti syn"_s);
    KliknijKomorke(kolOdbiorca, 3);
    Klawisz(Qt::Key_C, Qt::ControlModifier);
    EXPECT_EQ(Schowek(), u"Żuraw");
    Grid.MoveCol(kolKwota, 1);
    Kopiuj(gkSchowek, kwBiezacyWiersz);
    EXPECT_EQ(Schowek(), u"L.p.|Kwota|Odbiorca|Kraj przeznaczenia/3.|300,00|Żuraw|PL/");
    Kopiuj(gkSchowek, kwZaznaczone, {u"Kraj"_s});
    EXPECT_TRUE(Log().contains(u"Brak zaznaczonych wierszy"));
    Grid.ChangeSelection(2, 3, true);
    Kopiuj(gkSchowek, kwZaznaczone, {u"Odbiorca"_s, u"Zniknela"_s, u"*"_s});
    EXPECT_EQ(Schowek(), u"Odbiorca|L.p./Cedr i syn|2./Żuraw|3./");
    Opcja.SetJako1Wiersz(true);
    Opcja.SetSeparator(u", "_s);
    Kopiuj(gkSchowek, kwWszystkieWiersze, {u"Kraj"_s});
    EXPECT_EQ(Schowek(), u"Kraj przeznaczenia/PL, DE, PL, DE, PL/");
    Grid.OnMoznaDoSchowka = [](QWidget&, bool& mozna, bool) { mozna = false; };
    Klawisz(Qt::Key_C, Qt::ControlModifier);
    Kopiuj(gkSchowek, kwBiezacaKomorka, {u"Kraj"_s});
    EXPECT_TRUE(Schowek().startsWith(u"Kraj"));
}

TEST_F(Kopiowanie, JedenWierszTylkoDlaJednejKolumny) {
    GdyOtworzySieOkno([](QWidget& okno) {
        Wcisnij(okno, u"rbWszystkie,chbWybraneKolumny"_s);
        auto* ramka = okno.findChild<TRamkaWybierzElem*>();
        ramka->PrzeniesWiersz(*ramka->fraDostepne, *ramka->fraWybrane, 2, 0, true, true);
        Wcisnij(okno, u"chbJedenWiersz,chbWybraneKolumny,butOk"_s);  // it is greyed, though still checked
    });
    Klawisz(Qt::Key_C, Qt::ControlModifier | Qt::ShiftModifier);
    EXPECT_EQ(Schowek().count(u'/'), 6);
}

TEST_F(Kopiowanie, GdyNicNieWyszloUzytkownikWieAPlikuNieMa) {
    DajSchowek().SetAsWideText(u"hasło"_s);
    Opcja.SetJako1Wiersz(true);
    Opcja.SetOtworzPoSkop(true);
    for (const TGdzieKopiowac gdzie : {gkSchowek, gkCSV, gkArkusz}) {
        if (gdzie == gkArkusz) WskazPlik(u"nic.xlsx"_s);
        Kopiuj(gdzie, kwWszystkieWiersze, {u"Kraj"_s, u"Kwota"_s});
        EXPECT_TRUE(std::exchange(Komunikaty, {}).value(0).startsWith(u"Nie skopiowano")) << gdzie;
    }
    EXPECT_FALSE(QFile::exists(Katalog + u"nic.xlsx"_s));
    EXPECT_EQ(Otwarte, QStringList());
    EXPECT_EQ(Log(), u"");
}

TEST_F(Kopiowanie, CSVOddajeTekstyBezZmian) {
    Lista->SkrocListe(3);
    Przesylka(0).SetOdbiorca(u"Lipa; \"Łęg\""_s);
    Przesylka(1).SetOdbiorca(u"Cedr\r\nsp. z o.o."_s);
    Opcja.SetOtworzPoSkop(true);
    WskazPlik(u"dane"_s);
    Kopiuj(gkCSV, kwWszystkieWiersze, {u"Odbiorca"_s, u"Kwota"_s});
    EXPECT_EQ(Odczytaj(u"dane.csv"_s),
        uR"('Odbiorca' 'Kwota'/'Lipa; "Łęg"' '100,00'/'Cedr\r\nsp. z o.o.' '200,00'/'Żuraw' '300,00')");
    EXPECT_EQ(QFileInfo(Katalog + u"dane.csv"_s).size(), 3 + DajSchowek().GetAsWideText().toUtf8().size());
    EXPECT_EQ(Otwarte, QStringList{Katalog + u"dane.csv"_s});
}

TEST_F(Kopiowanie, ArkuszeTrzymajaLiczbyJakoLiczby) {
    Lista->SkrocListe(2);
    Grid.Columns().Add(u"Id"_s, u"Id"_s);
    Grid.Columns().Add(u"Towary"_s, u"Glowny.Ilosc"_s);
    Grid.setObjectName(QString(40, u'g'));
    Przesylka(0).SetId(-5);
    Przesylka(0).SetOdbiorca(u"Łąka"_s);
    Przesylka(0).SetVariantowo(TPrzesylka::nrKwota, 12345.67);
    Przesylka(0).SetVariantowo(TPrzesylka::nrData, 45'300.0);
    Przesylka(0).Glowny().SetVariantowo(TTowar::nrIlosc, 7);
    Przesylka(1).SetId(600'000'000);
    const QString data = Grid.GetCellText(kolData, 1);
    for (const QString& plik : {u"a.XLSX"_s, u"a.xls"_s}) {
        WskazPlik(plik);
        Kopiuj(gkArkusz, kwWszystkieWiersze, u"*,Odbiorca,Kwota,Data,Id,Glowny.Ilosc"_s.split(u','));
        EXPECT_EQ(Odczytaj(plik),
            u"'L.p.' 'Odbiorca' 'Kwota' 'Data' 'Id' 'Towary'/'1.' 'Łąka' 12345.67 '%1' -5 7/'2.' 'Cedr' 200 '' 600000000 ''"_s
                .arg(data));
    }
    EXPECT_TRUE(Log().contains(u"Eksport danych trwał"));

    Grid.OnGetText = [&](QWidget&, int kol, int wiersz) {
        return wiersz == 1 ? u"brak"_s : Grid.DefGetText(kol, wiersz);
    };
    EksportujGridDoXLSX(Grid, Katalog + u"b.xlsx"_s, kwWszystkieWiersze, true, {6}, false, true);
    EksportujGridDoXLS(Grid, Katalog + u"b.xls"_s, kwWszystkieWiersze, true, {6}, true);
    EXPECT_EQ(Odczytaj(u"b.xlsx"_s), u"'brak' 600000000");
    EXPECT_EQ(Odczytaj(u"b.xls"_s), u"'brak' 600000000");
}

TEST_F(Kopiowanie, StaryArkuszTnieTekstIOdmawiaPonadSwojRozmiar) {
    Przesylka(0).SetOdbiorca(QString(300, u'ż'));
    Grid.SetCol(kolOdbiorca);
    EksportujGridDoXLS(Grid, Katalog + u"a.xls"_s, kwBiezacaKomorka, true, {}, false);
    Lista->DodajPrzykladowe(300);
    EXPECT_THROW(EksportujGridDoXLS(Grid, Katalog + u"a.xls"_s, kwWszystkieWiersze, true, {kolKraj}, true), Exception);
    EXPECT_EQ(Odczytaj(u"a.xls"_s), u"'%1...'"_s.arg(QString(252, u'ż')));
}

TEST_F(Kopiowanie, GrupyWychodzaTakzeZamkniete) {
    Grid.AddGroupingCol(&Kolumna(kolKraj));
    Grid.ZwinWszystkie();
    Grid.SetRow(1);
    Klawisz(Qt::Key_C, Qt::ControlModifier);
    EXPECT_EQ(Schowek(), u"Kraj przeznaczenia : DE (wiersze=2)");
    Opcja.SetZNaglowGrup(true);
    Opcja.SetBezNazwKolumn(true);
    Kopiuj(gkSchowek, kwWszystkieWiersze, {u"*"_s, u"Odbiorca"_s});
    EXPECT_EQ(Schowek(), u"Kraj przeznaczenia : DE/1.|Cedr/2.|Sosna/Kraj przeznaczenia : PL/3.|Lipa/4.|Żuraw/5.|Łąka/");
    EXPECT_EQ(Grid.DispLista()->GetIleObiektow(), 2);

    Grid.ZaznaczGrupe();
    EksportujGridDoXLSX(Grid, Katalog + u"a.xlsx"_s, kwZaznaczone, true, {kolOdbiorca, kolKwota}, true, false);
    EksportujGridDoXLS(Grid, Katalog + u"a.xls"_s, kwZaznaczone, true, {kolOdbiorca, kolKwota}, false);
    EXPECT_EQ(Odczytaj(u"a.xlsx"_s), u"'Kraj przeznaczenia : DE' ''/'Cedr' 200/'Sosna' 400/'A1:B1'");
    EXPECT_EQ(Odczytaj(u"a.xls"_s), u"'Cedr' 200/'Sosna' 400");
}

TEST_F(Kopiowanie, OpcjaTrafiaDoMenuIZNiegoZnika) {
    EXPECT_FALSE(PodmenuKopii());
    Odpowiedzi = {u" "_s, u"inne dane ..."_s, u"Kraje"_s};
    GdyOtworzySieOkno([](QWidget& okno) {
        Wcisnij(okno, u"rbWszystkie,chbBezNazw,chbWybraneKolumny,chbDopisz"_s);
        EXPECT_FALSE(okno.findChild<QWidget*>(u"chbJedenWiersz"_s)->isEnabled());
        auto* ramka = okno.findChild<TRamkaWybierzElem*>();
        ramka->PrzeniesWiersz(*ramka->fraDostepne, *ramka->fraWybrane, 2, 0, true, true);
        okno.findChild<QLineEdit*>(u"edSeparator"_s)->setText(u"#45"_s);
        Wcisnij(okno, u"chbJedenWiersz,butOk"_s);
    });
    Klawisz(Qt::Key_C, Qt::ControlModifier | Qt::ShiftModifier);
    EXPECT_EQ(Komunikaty,
        (QStringList{u"Nazwa opcji nie może być pusta - popraw!"_s, u"Ta nazwa jest zastrzeżona - wpisz inną!"_s}));
    PokazAktywne(Grid);
    Klawisz(Qt::Key_C, Qt::ControlModifier | Qt::ShiftModifier);
    ASSERT_TRUE(QApplication::activePopupWidget());
    Klawisz(Qt::Key_Down);
    Klawisz(Qt::Key_Return);
    EXPECT_EQ(Schowek(), u"PL-DE-PL-DE-PL/");

    const auto konfiguruj = [&](const std::function<void(QWidget&)>& akcja) {
        WOknieModalnym(akcja);
        ZnajdzPozycjeMenu(*PodmenuKopii(), u"Konfiguruj opcje ..."_s)->trigger();
    };
    Odpowiedzi = {u"kraje"_s, u"Wiersz"_s};
    konfiguruj([](QWidget& okno) {
        WOknieModalnym([](QWidget& opcje) { Wcisnij(opcje, u"butOk"_s); });
        Wcisnij(okno, u"butDodaj,butWGoreWlasne,butWDolWlasne,butWGoreWlasne"_s);
        WOknieModalnym([](QWidget& opcje) { Wcisnij(opcje, u"chbBezNazw,butOk"_s); });
        Wcisnij(okno, u"butEdytujWlasne,butOk"_s);
    });
    EXPECT_EQ(Komunikaty.last(), u"Taka opcja jest już używana - wpisz inną nazwę!");
    EXPECT_EQ(WidocznePozycjeMenu(*PodmenuKopii()).size(), 4);
    PodmenuKopii()->actions().first()->trigger();
    EXPECT_EQ(Schowek(), u"1.|Lipa|PL|100,00/");
    konfiguruj([](QWidget& okno) { Wcisnij(okno, u"butUsun,butAnuluj"_s); });
    EXPECT_EQ(WidocznePozycjeMenu(*PodmenuKopii()).size(), 4);
    konfiguruj([](QWidget& okno) { Wcisnij(okno, u"butUsun,butUsun,butOk"_s); });
    EXPECT_FALSE(PodmenuKopii());
    EXPECT_TRUE(DajKonfigKopiowDoSchowka().KonfGridow().ListaPusta());
}

TEST_F(Kopiowanie, CudzaOpcjaBezTresciJestNiedostepna) {
    ObslugaSchowka()->PrzedEdycjaKonfiguracjiSchowka = [](TKonfKopiowDlaGrida& konf) {
        konf.KonfCudze().Dodaj().SetGUIDOpcji(u"A1"_s);
    };
    WOknieModalnym([](QWidget& okno) {
        WOknieModalnym([](QWidget& opcje) { Wcisnij(opcje, u"butAnuluj"_s); });
        Wcisnij(okno, u"butEdytujCudze,butOk"_s);
    });
    PodmenuKopii()->actions().last()->trigger();
    ZnajdzPozycjeMenu(*PodmenuKopii(), u"[A1]"_s)->trigger();
    EXPECT_TRUE(Komunikaty.value(0).startsWith(u"Ta opcja nie jest w tej chwili dostępna"));
}
