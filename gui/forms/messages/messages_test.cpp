#include "base/core/user_port.h"
#include "base/model/class_kernel.h"
#include "gui/forms/in_host.h"
#include "gui/forms/messages/message_window.h"
#include "gui/forms/messages/operation_window.h"
#include "gui/forms/messages/rich_label.h"
#include "gui/forms/open_save_dialogs.h"
#include "gui/kit/layout.h"
#include "services/threads.h"
#include "testing/gui/fake_clock.h"
#include "testing/gui/gui_test.h"
#include "testing/station.h"
#include <QProgressBar>
#include <QScreen>
#include <QTimer>

namespace {

struct Okna : TStanowisko {
    Okna() {
        UstawPortUzytkownika(nullptr);
        InicjujOkna();
    }
    ~Okna() override { ZakonczOkna(); }
    TSztucznyZegar Zegar;
};

TQVRichLabel& Podpowiedz(const QWidget& okno) { return *okno.findChild<TQVRichLabel*>(); }

TEST(Znaczniki, Dziela) {
    const std::pair<QString, QString> przypadki[] = {
        {u"[[a] {{b|c} {"_s, u"[a] {b|c} {"_s},
        {u"a\n[fsBold]b[]\rc"_s, u"a/b/c"_s},
        {u"{tu|cel}x{tam}"_s, u"tu/x/tam"_s},
        {u"a[bez końca"_s, u"a"_s},
        {TekstDoslowny(u"C:/[x]/{a|b}[["_s), u"C:/[x]/{a|b}[["_s},
    };
    for (const auto& [tekst, oczekiwane] : przypadki) {
        QStringList czesci;
        for (const TElemDispListy& element : UlozTresc(tekst, {}, 1000).DispLista)
            czesci += element.Tekst;
        EXPECT_EQ(czesci.join(u'/'), oczekiwane);
    }
    EXPECT_EQ(TDaneStylu::ZeZnacznika(u" FSBOLD,nic,clYellow,clRed,Size=4,Size=x,a=b"),
        (TDaneStylu{clYellow, fsBold, 0, {}, 4}));
}

TEST(Znaczniki, KazdyZWieluStylowJestZapisanyRaz) {
    constexpr int Ile = 30'000;
    QString tekst;
    for (int kolor = 0; kolor < Ile; ++kolor)
        tekst += u"[%1]"_s.arg(kolor);
    const TUkladTresci uklad = UlozTresc(QString(tekst + u"[clBlack]a"_s), {}, 1000);
    EXPECT_EQ(std::ssize(uklad.ListaStylow), Ile + 1);
    EXPECT_EQ(uklad.DispLista.at(0).NrStylu, 1);
}

TEST(Znaczniki, LamiaLinieIRownajaJe) {
    const auto wysokosc = [](QStringView tekst) { return UlozTresc(tekst, {}, 1000).Rozmiar.height(); };
    EXPECT_LT(wysokosc(u"a\r[Size=4]\r[]b"), wysokosc(u"a\r\rb"));
    const TUkladTresci rozne = UlozTresc(u"a[Size=30]b", {}, 1000);
    EXPECT_EQ(rozne.DispLista[0].YPocz + rozne.DispLista[0].AscTekstu, rozne.DispLista[1].AscTekstu);
    const QString dlugie(200, u'w');
    for (const int szerokosc : {1, 100}) {
        QString razem;
        for (const TElemDispListy& element : UlozTresc(dlugie, {}, szerokosc).DispLista) {
            razem += element.Tekst;
            EXPECT_TRUE(szerokosc == 1 || element.XKon <= szerokosc);
        }
        EXPECT_EQ(razem, dlugie);
    }
}

TEST_F(Okna, LinkiTrafiajaDoSwoichZdarzen) {
    const TProbnyPulpit pulpit;
    QStringList slady;
    pulpit->Otworz = [&](const QString& cel) { return slady += cel, true; };
    TQVRichLabel napis;
    napis.resize(400, 50);
    napis.SetCaption(
        u"{www|https://a.pl} {list|MAILTO:a@b|T|x|p1|p2} {własny|custom:a:b} {pusty} {zamknięty|custom:z}"_s);
    napis.OnSendEmail = [&](const QString& a, const QString& t, const QString& x, const QString& p) {
        slady += a + t + x + p;
    };
    napis.OnCustomLink = [&](const QString& link) { slady += link; };
    napis.OnLinkDostepny = [](int nr, bool& tak) { tak = nr != 4; };
    PokazAktywne(napis);
    for (const TElemDispListy& element : napis.Uklad().DispLista)
        Kliknij(napis, element.Obszar().center());
    EXPECT_EQ(slady, (QStringList{u"https://a.pl"_s, u"a@bTxp1\rp2\r"_s, u"a:b"_s}));
}

TEST_F(Okna, KlawiszeOdpowiadajaNaPytanie) {
    const std::tuple<TMsgDlgButtons, std::vector<Qt::Key>, int> przypadki[] = {
        {{mbYes, mbNo}, {Qt::Key_Return}, mrYes},
        {{mbYes, mbNo}, {Qt::Key_Escape}, mrNo},
        {{mbYes, mbNo, mbCancel}, {Qt::Key_Right, Qt::Key_Return}, mrNo},
        {{mbAbort, mbRetry, mbIgnore}, {Qt::Key_Escape, Qt::Key_Return}, mrRetry},
    };
    for (const auto& [przyciski, klawisze, wynik] : przypadki) {
        WOknieModalnym([&naciskane = klawisze](QWidget&) {
            for (const Qt::Key klawisz : naciskane)
                Klawisz(klawisz);
        });
        EXPECT_EQ(::PokazKomunikat(u"Dalej?"_s, mtConfirmation, przyciski, 0), wynik);
    }
}

TEST_F(Okna, ShiftEnterNiePotwierdzaPytania) {
    WOknieModalnym([](QWidget&) { Klawisz(Qt::Key_Return, Qt::ShiftModifier); });
    EXPECT_EQ(KomunikatPytanie({.Przyciski = {mbOK, mbCancel}, .Domyslny = mbCancel}), mrCancel);
}

TEST_F(Okna, TrzymanyEscZamykaTylkoJednoOkno) {
    TQVForm okno(u"frmPraca"_s, {});
    okno.setLayout(Kolumna({Zamykajacy(u"butAnuluj"_s, u"Anuluj"_s, mrCancel)}));
    PokazAktywne(okno);
    WOknieModalnym([](QWidget&) { Klawisz(Qt::Key_Escape); });
    KomunikatWlasny({});
    QKeyEvent powtorzony(QEvent::KeyPress, Qt::Key_Escape, {}, {}, true);
    QApplication::sendEvent(&okno, &powtorzony);
    EXPECT_TRUE(okno.isVisible());
}

TEST_F(Okna, UwagaNieGubiTresci) {
    EXPECT_EQ(RozbierzKomunikat(u" uwaga!\rBrak pliku!"_s, mtError).Podpowiedz, u"Brak pliku!"_s);
    EXPECT_EQ(RozbierzKomunikat(u"Uwaga: brak pliku!"_s, mtError).Podpowiedz, u"Uwaga: brak pliku!"_s);
    EXPECT_EQ(RozbierzKomunikat(u"Brak pliku"_s, mtError).Naglowek, u"Błąd"_s);
}

TEST_F(Okna, PortPokazujeTekstDoslownie) {
    const QString tekst = u"Plik [x] {a|/bin/sh}"_s;
    WOknieModalnym([&](QWidget& okno) {
        EXPECT_EQ(Podpowiedz(okno).DajTresc(false), tekst);
        EXPECT_TRUE(Podpowiedz(okno).Uklad().TresciLinkow.isEmpty());
        okno.close();
    });
    EXPECT_EQ(PortUzytkownika().ZadajPytanie({}, tekst, {odpTak, odpNie}, odpTak), odpNie);
}

TEST_F(Okna, ObjasnieniePytaniaMaZnaczniki) {
    WOknieModalnym([&](QWidget& okno) {
        EXPECT_EQ(Podpowiedz(okno).DajTresc(false), u"UWAGA!"_s);
        okno.close();
    });
    EXPECT_EQ(PortUzytkownika().ZadajPytanieZObjasnieniem(
                  u"Przypisać?"_s, u"[fsBold]UWAGA![]"_s, {odpTak, odpNie, odpAnuluj}, odpTak),
        odpAnuluj);
}

TEST_F(Okna, DlugiKomunikatMiesciSieNaEkranieIZamykaSam) {
    WOknieModalnym([&](QWidget& okno) {
        EXPECT_TRUE(okno.screen()->availableGeometry().contains(okno.geometry())) << okno.height();
        const int wysokosc = okno.height();
        Kliknij(*Komponent(okno, u"butSzczegoly"_s));
        EXPECT_LT(okno.height(), wysokosc);
        Zegar.Przesun(3000);
    });
    EXPECT_EQ(KomunikatInfo({.Komunikat = u"Błędy"_s,
                  .Podpowiedz = u"linia\r"_s.repeated(300),
                  .Przyciski = {mbYes, mbNo},
                  .Domyslny = mbNo,
                  .Szczegoly = u"więcej"_s,
                  .OtworzSzczegoly = true,
                  .SekundDoZamkniecia = 3}),
        mrNo);
}

TEST_F(Okna, InnyWatekNicNiePokazujeAJegoWywolaniaWykonujePetla) {
    bool wykonano = false;
    QApplication::processEvents();
    std::thread([&] {
        EXPECT_EQ(KomunikatBlad({.Komunikat = u"z wątku"_s}), mrCancel);
        EXPECT_EQ(PortUzytkownika().ZadajPytanie({}, u"?"_s, {odpTak, odpNie}, odpTak), odpTak);
        const TPostep postep(u"Praca"_s);
        WykonajWWatkuGlownym([&] { wykonano = true; });
    }).join();
    QApplication::processEvents();
    EXPECT_TRUE(wykonano);
}

TEST_F(Okna, OperacjeZagniezdzajaSie) {
    RozpocznijOperacje(u"Import"_s);
    UstawPostepOperacji(10);
    EXPECT_FALSE(DajOknoOperacji());
    Zegar.Przesun(1001);
    UstawPostepOperacji(150);
    ASSERT_TRUE(DajOknoOperacji());
    EXPECT_EQ(DajOknoOperacji()->gaPasek->value(), 100);
    RozpocznijOperacje(u"Towary"_s);
    Zegar.Przesun(1001);
    UstawPostepOperacji(5);
    UstawPostepOperacji(30);
    EXPECT_EQ(DajOknoOperacji()->labOperacja->text(), u"Import (Towary 30%)"_s);
    UstawOpisOperacji({});
    EXPECT_EQ(DajOknoOperacji()->labOperacja->text(), u"Import"_s);
    ZakonczOperacje();
    EXPECT_FALSE(DajOknoOperacji());
    EXPECT_FALSE(QApplication::overrideCursor());
}

TEST_F(Okna, PostepPrzerywaSieAInneOknaNieSlyszaKlawiszy) {
    for (const bool mysza : {false, true}) {
        TQVForm okno(u"frmPraca"_s, {});
        okno.setLayout(Kolumna({Zamykajacy(u"butAnuluj"_s, u"Anuluj"_s, mrCancel)}));
        WOknieModalnym([&](QWidget&) {
            TPostep postep(u"Praca"_s);
            Zegar.Przesun(1001);
            EXPECT_FALSE(postep.Przerwano());
            QTimer::singleShot(0, [&] {
                mysza ? Kliknij(*DajOknoOperacji()->butPrzerwij) : QTest::keyClick(okno.windowHandle(), Qt::Key_Escape);
            });
            Zegar.Przesun(100);
            EXPECT_TRUE(postep.Przerwano());
            EXPECT_TRUE(okno.isVisible());
            okno.accept();
        });
        okno.ShowModal();
    }
}

// ---- File dialogs

struct TCentrum : TLiczony, ICentrumWiad {
    QStringList Adresy;
    int OdbierzWiad(const QByteArray&, const QByteArray&, IOdbiorcaWiad*) override { return 0; }
    void RejestrujSluchacza(ISluchaczWiad&) override {}
    void WyrejestrujSluchacza(ISluchaczWiad&) override {}
    void NadajWiad(const QString&, const QString&) override {}
    int WyslijWiad(const QString& adres, const QString&, IOdbiorcaWiad* nadawca) override {
        Adresy += adres;
        return adres.endsWith(u"DajTypyPlikow")
            ? nadawca->OdbierzWiad("eksportdanych.sad.TypyPlikow", "XML|*.xml", this)
            : 1;
    }
};

TEST_F(Okna, WtyczkiDodajaFormatyZapisu) {
    struct TOknoZapisu : TQVSaveDialog {
        using TQVSaveDialog::Wykonaj;
    } okno;
    const TRef<TCentrum> centrum = Utworz<TCentrum>();
    JadroKlas().RejestrujInterfejs(*centrum);
    okno.IDTypuDanych = u"SAD"_s;
    okno.Filter = u"Tekst|*.txt|Wszystkie|*.*"_s;
    okno.DefaultExt = u"xml"_s;
    EXPECT_TRUE(okno.Wykonaj(okno, [&] {
        EXPECT_EQ(okno.Filter, u"Tekst|*.txt|XML|*.xml|Wszystkie|*.*"_s);
        EXPECT_EQ(std::exchange(okno.FilterIndex, 3), 2);
        okno.FileName = u"a.TXT"_s;
        return true;
    }));
    EXPECT_EQ(okno.FilterIndex, 1);
    EXPECT_EQ(okno.Filter, u"Tekst|*.txt|Wszystkie|*.*"_s);
    okno.DefEksportDanych(u"a.pdf"_s, {});
    okno.DefEksportDanych(u"a.xml"_s, {});
    EXPECT_EQ(centrum->Adresy, (QStringList{u"EksportDanych.SAD.DajTypyPlikow"_s, u"EksportDanych.SAD.XML"_s}));
    JadroKlas().WyrejestrujInterfejs(*centrum);
}

}  // namespace
