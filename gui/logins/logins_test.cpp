#include "db/login/login_windows.h"
#include "db/login/mssql_options.h"
#include "db/login/server_logins.h"
#include "gui/forms/form.h"
#include "gui/grid/list_grid.h"
#include "gui/kit/dialogs.h"
#include "gui/kit/menus.h"
#include "gui/logins/start_up.h"
#include "testing/gui/edit_test.h"
#include "testing/station.h"

namespace {

QWidget& K(QWidget& okno, const char* nazwa) { return *okno.findChild<QWidget*>(QString::fromUtf8(nazwa)); }
void Zatwierdz() { Klawisz(Qt::Key_Return, Qt::ShiftModifier); }

struct OknaLogowan : TStanowisko {
    OknaLogowan() {
        UstawPlikKluczy(Katalog + u"keys"_s, u":/keys.template"_s);
        ZarejestrujOknaLogowania();
        ObslugaKomunikatu() = [this](const QString& tekst, TMsgDlgType, TMsgDlgButtons, int) {
            Komunikaty += tekst;
            return Odpowiedz;
        };
        for (const QString& nazwa : {u"A"_s, u"B"_s, u"C"_s}) {
            Lista.Dodaj().Inicjuj({u"Nazwa", u"AdresBazy", u"HasloBazy"}, {nazwa, u"srv:"_s + nazwa, u"tajne"});
        }
    }
    ~OknaLogowan() override {
        ObslugaKomunikatu() = {};
        WyrejestrujOknaLogowania();
        UstawDomyslnaFunEdycji({});
    }

    QString Nazwy() const {
        QStringList nazwy;
        for (const TOpcjeLogow& opcje : Lista)
            nazwy += opcje.Nazwa();
        return nazwy.join(u' ');
    }
    static void ZPlikiem(QWidget& okno, const QString& polecenie, const QString& plik) {
        WOknieModalnym([&](QWidget& wybor) {
            UstawTekstKontrolki(K(wybor, "fileNameEdit"), plik);
            static_cast<QDialog&>(wybor).accept();
        });
        ZnajdzPozycjeMenu(*JakoKontrolka(&K(okno, "lgrLista"))->PopupMenu, polecenie)->trigger();
        PokazAktywne(okno);
    }
    static void ZatwierdzNaProzno(QWidget& okno) {
        WOknieModalnym([](QWidget&) { Klawisz(Qt::Key_Escape); });
        Kliknij(K(okno, "butOk"));
        ASSERT_TRUE(okno.isVisible());
        PokazAktywne(okno);
    }

    TListaOpcjiLogowMSSQL Lista;
    int Odpowiedz = mrYes;
};

}  // namespace

TEST_F(OknaLogowan, ListaZmieniaSieDopieroPoOk) {
    UstawDomyslnaFunEdycji([](TPole& pole, bool, TObiektBazowy*) {
        JakoLubBlad<TOpcjeLogowMSSQL>(pole).SetAdresBazy(u"srv:nowa"_s);
        return true;
    });
    for (const bool ok : {false, true}) {
        Odpowiedzi = {u" "_s, u" Z "_s, u"Nowa"_s};
        WOknieModalnym([&](QWidget& okno) {
            Klawisz(Qt::Key_Delete);
            Klawisz(Qt::Key_Down, Qt::AltModifier);
            Kliknij(K(okno, "butZmienNazwe"));
            K(okno, "lgrLista").setFocus();
            Klawisz(Qt::Key_Insert);
            WklejZeSchowka(Lista[0]->GetJakoString());
            WklejZeSchowka(u"to nie opcje");
            ok ? Zatwierdz() : Klawisz(Qt::Key_Escape);
        });
        EXPECT_EQ(Lista.EdytujDane(), ok);
        EXPECT_EQ(Nazwy(), ok ? u"C Z Nowa A"_s : u"A B C"_s);
        EXPECT_EQ(std::exchange(Komunikaty, {}).join(u'|'),
            u"Czy na pewno usunąć wybrany element?|Nazwa opcji nie może być pusta|"
            u"Dane ze schowka mają niewłaściwy format!"_s);
    }
}

TEST_F(OknaLogowan, EksportIImport) {
    const QString plik = Katalog + u"opcje.xml"_s;
    Zapisz(plik, "cudzy");
    WOknieModalnym([&](QWidget& okno) {
        Odpowiedz = mrNo;
        ZPlikiem(okno, u"Eksport"_s, plik);
        EXPECT_EQ(Tresc(plik), u"cudzy"_s);
        ZPlikiem(okno, u"Import"_s, plik);
        EXPECT_TRUE(Komunikaty.last().startsWith(u"Błąd odczytu opcji logowania:\r"));
        Odpowiedz = mrYes;
        ZPlikiem(okno, u"Eksport"_s, plik);
        EXPECT_FALSE(Tresc(plik).contains(u"tajne"));
        ZPlikiem(okno, u"Import"_s, plik);
        EXPECT_EQ(Komunikaty.last(), u"Wczytywane opcje znajdują się już na liście"_s);
        Klawisz(Qt::Key_Delete);
        ZPlikiem(okno, u"Import"_s, plik);
        Zatwierdz();
    });
    EXPECT_TRUE(Lista.EdytujDane());
    ASSERT_EQ(Nazwy(), u"B C A"_s);
    EXPECT_EQ(Lista[2]->HasloBazy(), u"tajne"_s);
}

TEST_F(OknaLogowan, WyborWPodgladzieBezAnulowania) {
    TOpcjeLogowMSSQL opcje;
    opcje.SetNazwa(u"B"_s);
    WOknieModalnym([](QWidget& okno) {
        EXPECT_EQ(
            static_cast<TQVListGrid&>(K(okno, "lgrLista")).GetCellText(2, 2), u"srv:B; user =  (Native Client)"_s);
        for (const Qt::Key klawisz : {Qt::Key_Escape, Qt::Key_Delete, Qt::Key_Down, Qt::Key_Return})
            Klawisz(klawisz);
    });
    EXPECT_TRUE(WybierzOpcjeLogow(Lista, opcje, true, true));
    EXPECT_EQ(opcje.AdresBazy(), u"srv:C"_s);
    EXPECT_TRUE(Komunikaty.isEmpty());

    UstawTrybCichy(true);
    opcje.SetNazwa(u"B"_s);
    EXPECT_TRUE(WybierzOpcjeLogow(Lista, opcje, true, true));
    UstawTrybCichy(false);
    EXPECT_EQ(opcje.AdresBazy(), u"srv:B"_s);

    Lista.ZerujDane();
    WOknieModalnym([](QWidget&) {
        Klawisz(Qt::Key_Return);
        Klawisz(Qt::Key_Escape);
    });
    EXPECT_FALSE(WybierzOpcjeLogow(Lista, opcje, true, false));
}

TEST_F(OknaLogowan, HasloJestUkryteINieMozeBycPuste) {
    WOknieModalnym([](QWidget& okno) {
        EXPECT_FALSE(static_cast<QLineEdit&>(K(okno, "edHaslo")).displayText().contains(u"stare"));
        Klawisz(Qt::Key_Delete);
        ZatwierdzNaProzno(okno);
        K(okno, "edHaslo").setFocus();
        Pisz(u"nowe");
        Zatwierdz();
    });
    EXPECT_EQ(OknaLogowania()->ZapytajOHaslo(u"sa"_s, u"stare"_s), u"nowe"_s);
}

// Behind the dots nobody would see that the end is missing.
TEST_F(OknaLogowan, ZaDlugieHasloJestOdrzuconeZKomunikatem) {
    TOpcjeLogSerw wpis;
    wpis.Inicjuj({u"TypBazy", u"AdresSerwera"}, {int(tbsMSSQL), u"srv"});
    WOknieModalnym([&](QWidget& okno) {
        const auto wejdz = [&] {
            K(okno, "edHaslo").setFocus();
            Klawisz(Qt::Key_A, Qt::ControlModifier);
        };
        for (const auto& wpisz : {WklejZeSchowka, Pisz}) {
            wejdz();
            wpisz(u"BardzoDlugieHaslo2024!");
            EXPECT_EQ(std::exchange(Komunikaty, {}).size(), 1);
            Zatwierdz();
            EXPECT_EQ(std::exchange(Komunikaty, {}).size(), 1);
            ASSERT_TRUE(okno.isVisible());
        }
        wejdz();
        Pisz(u"czternaście zn");
        EXPECT_EQ(Komunikaty.size(), 0);
        Zatwierdz();
    });
    EXPECT_TRUE(wpis.EdytujDane());
    EXPECT_EQ(wpis.HasloSerwera(), u"czternaście zn"_s);
}

TEST_F(OknaLogowan, WpisSerweraOdrzucaLokalnyINieUcinaHasla) {
    const QString haslo = u"dłuższe niż czternaście znaków"_s;
    TOpcjeLogSerw wpis;
    wpis.Inicjuj({u"TypBazy", u"AdresSerwera", u"HasloSerwera"}, {int(tbsMSSQL), u"LocalHost", haslo});
    WOknieModalnym([](QWidget& okno) {
        ZatwierdzNaProzno(okno);
        UstawTekstKontrolki(K(okno, "edAdres"), u"srv"_s);
        Zatwierdz();
    });
    EXPECT_TRUE(wpis.EdytujDane());
    EXPECT_EQ(wpis.TypBazy(), tbsMSSQL);
    EXPECT_EQ(wpis.AdresSerwera(), u"srv"_s);
    EXPECT_EQ(wpis.HasloSerwera(), haslo);
}
