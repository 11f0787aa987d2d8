#include "example/goods.h"
#include "gui/controls/ext_edit.h"
#include "gui/kit/view_mode.h"
#include "testing/gui/edit_test.h"
#include <QTextDocumentFragment>
#include <thread>

namespace {

struct TZPolem : TZSasiadami<TQVExtEdit> {
    explicit TZPolem(TTypDanych typ) { Pole.UstawCeche(TCechaProbna(tcpTypDanych, int(typ))); }
    QString Wartosc() const { return Pole.DajWartosc().JakoTekst(); }

    const TPolskiUzytkownik Uzytkownik;
    TQVKontrolkaEdycji& Pole = k.KontrolkaEdycji();
};

struct TRodzaj {
    TTypDanych Typ;
    QStringView Podany, Zapisany, Zly;
    int MaxLength = 0;
};

constexpr TRodzaj Rodzaje[] = {
    {tdBrak, u"Zażółć 1", u"Zażółć 1", {}},
    {tdFloat, u"1234.56", u"1234,56", u"1,5,5"},
    {tdInt, u"120", u"120", u"2147483648"},
    {tdInt64, u"9007199254740993", u"9007199254740993", u"1,5"},
    {tdMRN, u"24pl301010e0123456", u"24PL301010E0123456", u"24"},
    {tdMRNlubAwaryjny, u"a/123456/24/123456", u"A/123456/24/123456", u"B/123456/24/123456"},
    {tdNIP, u"526-025-02-74", u"526-025-02-74", u"5260250275"},
    {tdTIN, u"ie1*23456b", u"IE1*23456B", u"DE1"},
    {tdREGON, u"123-456-785", u"123-456-785", u"123456786"},
    {tdPESEL, u"44051401359", u"44051401359", u"44051401358"},
    {tdNrAkcyz, u"pla1234567890", u"PLA1234567890", u"PLA1"},
    {tdKodKraju, u"pl", u"PL", {}},
    {tdEmail, u"Jan.K@a-b.pl", u"Jan.K@a-b.pl", u"jan"},
    {tdData, u"2024-02-29", u"2024-02-29", u"2023-02-29"},
    {tdGodzina, u"23:59:07", u"23:59:07", u"24:61:00"},
    {tdSlownik, u"a-1!", u"A-1", {}},
    {tdEORI, u"pl526025027400000", u"PL526025027400000", u"1"},
    {tdLink, u"https://a.pl/?b", u"https://a.pl/?b", {}},
    {tdKatalog, u"/dane/sad", u"/dane/sad", {}},
    {tdUC, u"pl301010", u"PL301010", u"PL30101"},
    {tdEAN, u"9638-5074", u"96385074", u"96385073"},
    {tdWaluta, u"eur", u"EUR", {}},
    {tdNrKonta, u"DE89370400440532013000", u"DE89370400440532013000", u"DE88370400440532013000"},
    {tdOGL, u"ogl/123456/123456/2024", u"OGL/123456/123456/2024", u"OGL/1"},
    {tdPWD, u"pwd/123456/12/123456/1999", u"PWD/123456/12/123456/1999", u"PWD/1"},
    {tdOglPwd, u"pwd/123456/12/123456/1999", u"PWD/123456/12/123456/1999", u"24PL301010E0123456"},
    {tdOglPwdMrn, u"OGL/123456/123456/2024", u"OGL/123456/123456/2024", u"OGL/1"},
    {tdGRN, u"24pl1234567890120", u"24PL1234567890120", u"24PL1234567890121"},
    {tdWIT, u"plwit-202412345", u"PLWIT202412345", u"PLWIT1"},
    {tdWIP, u"plboi440000240001", u"PLBOI440000240001", u"PLBOI1"},
    {tdSENT, u"sent20240517123456", u"SENT20240517123456", u"SENT1"},
    {tdSENTKeyGeneric, u"kr-12xl", u"KR-12XL", u"KX-12XL"},
    {tdSENTKeySender, u"ks-12xl", u"KS-12XL", u"KR-12XL"},
    {tdSENTKeyCarrier, u"kd-12xl", u"KD-12XL", u"KR-12XL"},
    {tdSENTKeyRecipient, u"kr-12xl", u"KR-12XL", u"KS-12XL"},
    {tdFirma, u"\"Żółw\" 5%", u"ŻÓŁW 5", {}},
    {tdZSLServiceNumber, u"zsl-abce-1", u"ZSL-ABCE-1", u"ZSL-ABCD-1"},
    {tdSENTLocatorNumber, u"z12-ab12ce-3", u"Z12-AB12CE-3", u"S12-AB12CE-3"},
    {tdSENTMobileLocatorNumber, u"m12-ab12ce-3", u"M12-AB12CE-3", u"Z12-AB12CE-3"},
    {tdNumerBDO, u"000012345", u"000012345", u"-1"},
    {tdDataCzas, u"2024-05-06 13:45:00", u"2024-05-06 13:45:00", u"2024-05-06 25:00:00"},
    {tdSENTZb, u"sentzb20240517123456", u"SENTZB20240517123456", u"SENT20240517123456"},
    {tdPIN, u"1234", u"1234", u"123", 4},
    {tdKodCN, u"8471 30", u"847130", u"847", 8},
    {tdIPv4, u"10.0.0.1", u"10.0.0.1", u"300.1.1.1"},
};
static_assert(std::size(Rodzaje) == tdIPv4 + 1);

}  // namespace

TEST(EdycjaRozszerzona, KazdyRodzajWpisanyWklejonyIUstawiony) {
    for (const TRodzaj& rodzaj : Rodzaje) {
        SCOPED_TRACE(rodzaj.Podany.toString().toStdString());
        TZPolem o(rodzaj.Typ);
        if (rodzaj.MaxLength) o.k.UstawMaxLength(rodzaj.MaxLength);
        o.k.OpcjeWalidacji().DataWaznosci = StrToDate(u"2024-06-01", UstawieniaProgramu());
        const TSwiadekZmian swiadek(o.k);
        const std::function<void(QStringView)> drogi[] = {
            Pisz, WklejZeSchowka, [&](QStringView tekst) { o.Pole.UstawWartosc(tekst.toString()); }};
        for (const auto& podaj : drogi) {
            o.Pole.UstawWartosc(TVariant::Null());
            EXPECT_TRUE(o.Pole.DajWartosc().Pusty());
            Klawisz(Qt::Key_Home);
            podaj(rodzaj.Podany);
            TFaktura faktura;
            faktura.SetVariantowo(TFaktura::nrNumer, o.Pole.DajWartosc());
            EXPECT_EQ(faktura.Numer(), rodzaj.Zapisany);
            EXPECT_EQ(swiadek.Wartosci.value(swiadek.Wartosci.size() - 1), rodzaj.Zapisany);
            EXPECT_TRUE(o.k.PoprawneDane());
            EXPECT_EQ(DajKolorTekstu(o.k), clBlue);
        }
        if (rodzaj.Zly.isEmpty()) continue;
        o.Pole.UstawWartosc(rodzaj.Zly.toString());
        EXPECT_FALSE(o.k.PoprawneDane());
        EXPECT_EQ(DajKolorTekstu(o.k), clRed);
    }
}

TEST(EdycjaRozszerzona, LiczbyWGranicach) {
    const struct {
        TTypDanych Typ;
        int Min, Max, Cyfr;
        QStringView Podany, Wpisany, Wklejony;
    } przypadki[] = {
        {tdInt, 10, 99, 0, u"05", u"5", u"05"},
        {tdInt, 10, 99, 0, u"123", u"12", u""},
        {tdInt, -99, -10, 0, u"-55", u"-55", u"-55"},
        {tdInt, -99, 99, 0, u"-07", u"-0", u"-07"},
        {tdInt, 10, 0, 0, u"1 000", u"1000", u"1000"},
        {tdInt, 0, 0, 0, u"1,5", u"15", u""},
        {tdInt, 0, 0, 0, u"$120", u"120", u""},
        {tdFloat, 0, 0, 0, u"1\u00A0234.567\r\n", u"1234,56", u""},
        {tdFloat, 0, 0, 0, u"1\u00A0234.5\r\n", u"1234,5", u"1234,5"},
        {tdFloat, 0, 0, 0, u"1.234,5", u"1,23", u""},
        {tdFloat, 0, 0, 0, u"-01", u"0", u""},
        {tdFloat, 0, 0, 3, u"12,34", u"12,3", u""},
        {tdFloat, 10, 99, 0, u"5,5", u"55", u"5,5"},
        {tdFloat, -100, 100, 0, u"-100,01", u"-100,0", u""},
    };
    for (const auto& p : przypadki) {
        SCOPED_TRACE(p.Podany.toString().toStdString());
        TZPolem o(tdBrak);
        o.Pole.UstawCechy(TCechyProbne{{tcpMinWartosc, p.Min}, {tcpMaxWartosc, p.Max}, {tcpUjemneTez, p.Min < 0},
            {tcpPrecyzja, 2}, {tcpMaxLiczbaCyfr, p.Cyfr}, {tcpTypDanych, int(p.Typ)}});
        Pisz(p.Podany.trimmed());
        EXPECT_EQ(o.Wartosc(), p.Wpisany);
        o.k.clear();
        WklejZeSchowka(p.Podany);
        EXPECT_EQ(o.Wartosc(), p.Wklejony);
    }
}

TEST(EdycjaRozszerzona, WczytanaLiczbaSpozaGranicJestCalaICzerwona) {
    TZPolem o(tdInt);
    o.Pole.UstawCechy(TCechyProbne{{tcpTypDanych, int(tdInt)}, {tcpMinWartosc, 1}, {tcpMaxWartosc, 99}});
    o.Pole.UstawWartosc(123);
    EXPECT_EQ(o.Wartosc(), u"123");
    EXPECT_FALSE(o.k.PoprawneDane());
}

TEST(EdycjaRozszerzona, KodJestCzyszczonyPrzedUcieciem) {
    const std::tuple<TTypDanych, QStringView, QStringView> przypadki[] = {
        {tdNIP, u"NIP: 526-025-02-74\r\n", u"526-025-02-74"},
        {tdUC, u"pl 443020", u"PL443020"},
        {tdWaluta, u" EUR", u"EUR"},
        {tdKodKraju, u" PL", u"PL"},
        {tdPESEL, u"440514 01359", u"44051401359"},
        {tdEORI, u"  PL526025027400000", u"PL526025027400000"},
    };
    for (const auto& [typ, podany, wartosc] : przypadki) {
        TZPolem o(typ);
        WklejZeSchowka(podany);
        EXPECT_EQ(o.Wartosc(), wartosc);
        o.Pole.UstawWartosc(podany.toString());
        EXPECT_EQ(o.Wartosc(), wartosc);
    }
}

TEST(EdycjaRozszerzona, NowaWartoscZastepujeStara) {
    TZPolem kwota(tdInt);
    Pisz(u"100");
    Klawisz(Qt::Key_A, Qt::ControlModifier);
    Pisz(u"5");
    EXPECT_EQ(kwota.Wartosc(), u"5");
    Klawisz(Qt::Key_Z, Qt::ControlModifier);
    EXPECT_EQ(kwota.Wartosc(), u"100");

    TZPolem o(tdData);
    o.Pole.UstawWartosc(u"2020-01-02"_s);
    o.Pole.UstawWartosc(TVariant::Null());
    Pisz(u"20240506");
    EXPECT_EQ(o.Wartosc(), u"2024-05-06");
    o.Sasiad[sasGora]->setFocus();
    Klawisz(Qt::Key_Down);
    Klawisz(Qt::Key_Delete);
    EXPECT_TRUE(o.Pole.DajWartosc().Pusty());
}

TEST(EdycjaRozszerzona, WartoscDatyZgadzaSieZJejPoprawnoscia) {
    const std::tuple<TTypDanych, QStringView, QStringView, bool> przypadki[] = {
        {tdData, u"2024-5-6", u"2024-05-06", true},
        {tdData, u"20-5-6", u"20__-5_-6_", false},
        {tdGodzina, u"7:05:00", u"07:05:00", true},
        {tdGodzina, u"07:5:00", u"07:5_:00", false},
        {tdDataCzas, u"2024-5-16 7:05:00", u"2024-05-16 07:05:00", true},
    };
    for (const auto& [typ, wpisany, wartosc, poprawna] : przypadki) {
        TZPolem o(typ);
        Pisz(wpisany);
        EXPECT_EQ(o.Wartosc(), wartosc);
        EXPECT_EQ(o.k.PoprawneDane(), poprawna) << wpisany;
    }
}

TEST(EdycjaRozszerzona, ZadenKlawiszNieOmijaSprawdzen) {
    TZPolem o(tdInt);
    QApplication::clipboard()->setText(u"abc"_s);
    const std::pair<Qt::Key, Qt::KeyboardModifiers> klawisze[] = {{Qt::Key_A, Qt::AltModifier},
        {Qt::Key_7, Qt::AltModifier}, {Qt::Key_Insert, Qt::ControlModifier | Qt::ShiftModifier}};
    for (const auto& [klawisz, mod] : klawisze) {
        o.Pole.UstawWartosc(125);
        o.k.selectAll();
        Klawisz(klawisz, mod);
        EXPECT_EQ(o.Wartosc(), u"125") << klawisz;
    }
    QKeyEvent wklej(QEvent::KeyPress, Qt::Key_Paste, {});
    QApplication::sendEvent(&o.k, &wklej);
    EXPECT_EQ(o.Wartosc(), u"125");
}

TEST(EdycjaRozszerzona, MenuWklejaPrzezSprawdzenia) {
    TZPolem o(tdInt);
    const auto wklejZMenu = [&](const QString& tekst) {
        QApplication::clipboard()->setText(tekst);
        QContextMenuEvent zdarzenie(QContextMenuEvent::Keyboard, {5, 5}, o.k.mapToGlobal(QPoint(5, 5)));
        QApplication::sendEvent(&o.k, &zdarzenie);
        QMenu& menu = *o.k.findChild<QMenu*>();
        Kliknij(menu, menu.actionGeometry(menu.findChild<QAction*>(u"opcWklej"_s)).center());
        return o.Wartosc();
    };
    EXPECT_EQ(wklejZMenu(u"1 250"_s), u"1250");
    EXPECT_EQ(wklejZMenu(u",5"_s), u"1250");
    o.k.setReadOnly(true);
    EXPECT_EQ(wklejZMenu(u"7"_s), u"1250");
}

// The answer of such a check may hang on other fields.
TEST(EdycjaRozszerzona, TaSamaWymagalnoscSprawdzaOdNowa) {
    TZPolem o(tdBrak);
    bool dobre = false;
    o.k.GdySprawdzPoprawnosc = [&](bool& poprawne) { poprawne = dobre; };
    Pisz(u"a");
    EXPECT_FALSE(o.k.PoprawneDane());
    EXPECT_EQ(DajKolorTekstu(o.k), clRed);
    dobre = true;
    o.k.UstawWymagalnosc(o.k.Wymagalnosc());
    EXPECT_TRUE(o.k.PoprawneDane());
    EXPECT_EQ(DajKolorTekstu(o.k), clBlue);
}

TEST(EdycjaRozszerzona, ObcyTekstNieJestZnacznikiem) {
    const QString obcy = u"<a href='file:///bin/sh'>[fsBold]x</a>"_s;
    TZPolem o(tdBrak);
    o.Pole.UstawCechy(TCechyProbne{{tcpNazwa, obcy}, {tcpOpis, obcy}});
    o.k.UstawKomentarzTekst(obcy);
    EXPECT_GE(o.k.Opis->width(), o.k.Opis->fontMetrics().horizontalAdvance(obcy));
    EXPECT_GE(o.k.Komentarz->heightForWidth(30), 2 * o.k.Komentarz->fontMetrics().height());  // not just the "x"
    EXPECT_EQ(QTextDocumentFragment::fromHtml(o.k.toolTip()).toPlainText(), obcy);
}

TEST(EdycjaRozszerzona, DawneGraniceNieTnaNowejWartosci) {
    TZPolem o(tdInt);
    o.Pole.UstawCechy(TCechyProbne{{tcpMinWartosc, 1}, {tcpMaxWartosc, 99}});
    o.Pole.UstawCechy(TCechyProbne{{tcpMinWartosc, 0}, {tcpMaxWartosc, 9999}});
    o.Pole.UstawWartosc(1234);
    EXPECT_EQ(o.Wartosc(), u"1234");

    TZPolem ujemna(tdBrak);
    ujemna.Pole.UstawCechy(TCechyProbne{{tcpMaxWartosc, 9}, {tcpTypDanych, int(tdInt)}, {tcpUjemneTez, true}});
    ujemna.Pole.UstawWartosc(-15);
    EXPECT_EQ(ujemna.Wartosc(), u"-15");
}

TEST(EdycjaRozszerzona, StrzalkiPrzestawiajaPoleKursora) {
    const struct {
        TTypDanych Typ;
        QStringView Byl;
        int Kursor;
        Qt::Key Strzalka;
        QStringView Jest;
    } przypadki[] = {
        {tdGodzina, u"23:59:59", 0, Qt::Key_Up, u"00:59:59"},
        {tdGodzina, u"23:59:59", 7, Qt::Key_Up, u"23:59:00"},
        {tdGodzina, u"10:00:00", 5, Qt::Key_Down, u"10:59:00"},
        {tdGodzina, u"10:  :00", 3, Qt::Key_Up, u"10:  :00"},
        {tdData, u"2024-03-01", 9, Qt::Key_Down, u"2024-03-31"},
        {tdData, u"2024-02-29", 10, Qt::Key_Up, u"2024-02-01"},
        {tdData, u"2024-12-01", 5, Qt::Key_Up, u"2024-01-01"},
        {tdData, u"0001-01-01", 0, Qt::Key_Down, u"0001-01-01"},
        {tdDataCzas, u"2024-03-01 00:10:20", 11, Qt::Key_Down, u"2024-03-01 23:10:20"},
        {tdDataCzas, u"2024-03-01 00:10:20", 19, Qt::Key_Up, u"2024-03-01 00:10:21"},
    };
    for (const auto& p : przypadki) {
        TZPolem o(p.Typ);
        o.k.UstawText(p.Byl.toString());
        UstawPoczatekZaznaczenia(o.k, p.Kursor);
        Klawisz(p.Strzalka, Qt::AltModifier);
        EXPECT_EQ(o.k.Text(), p.Jest);
        EXPECT_EQ(o.k.cursorPosition(), p.Kursor);
    }
}

TEST(EdycjaRozszerzona, PrzyciskWyboruLiczyWGranicach) {
    TZPolem o(tdInt);
    o.k.UstawOpcje(opPrzyciskWyboru);
    o.k.OpcjeWalidacji().WpiszOpcjeWalidacji(5, 6, false, 0, 0);
    QString slad;
    for (const int y : {4, 4, 4, 18, 18}) {
        Kliknij(*o.k.PrzyciskWyboru, {7, y});
        slad += o.k.Text();
    }
    EXPECT_EQ(slad, u"56655");
    EXPECT_TRUE(o.k.hasFocus());
}

TEST(EdycjaRozszerzona, PrzyciskAkcjiPodajeChwile) {
    const TProbnyKalendarz kalendarz;
    TZPolem o(tdDataCzas);
    Kliknij(*o.k.PrzyciskAkcji, {5, 5}, Qt::LeftButton, Qt::ShiftModifier);
    EXPECT_NEAR(StrToDateTime(o.Wartosc(), UstawieniaUzytkownika()).Dni, Now().Dni, 0.5);
    o.k.UstawText(u"2000-01-01 13:45:10"_s);
    o.k.setFocus();
    EXPECT_EQ(o.Dokad(Qt::Key_Insert), sasNastepny);
    EXPECT_EQ(o.Wartosc(), u"2024-05-06 13:45:10");

    const TBezZdarzenia prawdziwy(ObslugaGodzMin());
    ObslugaGodzMin() = [](TDateTime&, bool& maWartosc) { return std::exchange(maWartosc, false); };
    o.k.clear();
    o.k.OpcjeWalidacji().SetTypDanych(tdGodzina);
    EXPECT_EQ(o.k.PrzyciskAkcji->Ikonka(), ikZegar);
    Klawisz(Qt::Key_Insert);
    EXPECT_FALSE(o.k.CzyPusto());
    Klawisz(Qt::Key_Insert);
    EXPECT_TRUE(o.Pole.DajWartosc().Pusty());
}

TEST(EdycjaRozszerzona, ShiftNadPrzyciskiemPokazujeZegar) {
    const TProbnyPulpit pulpit;
    pulpit->Modyfikatory = [] { return Qt::KeyboardModifiers(Qt::ShiftModifier); };
    TZPolem o(tdData);
    QEnterEvent wejscie({}, {}, {});
    QApplication::sendEvent(o.k.PrzyciskAkcji, &wejscie);
    EXPECT_EQ(o.k.PrzyciskAkcji->Ikonka(), ikZegar);
    QEvent wyjscie(QEvent::Leave);
    QApplication::sendEvent(o.k.PrzyciskAkcji, &wyjscie);
    EXPECT_EQ(o.k.PrzyciskAkcji->Ikonka(), ikKalendarz);
}

TEST(EdycjaRozszerzona, InnyTypNieKonczyPodgladu) {
    TZPolem o(tdBrak);
    o.Pole.UstawCechy(TCechyProbne{{tcpTylkoDoOdczytu, true}});
    o.Pole.UstawCechy(TCechyProbne{{tcpTylkoDoOdczytu, true}, {tcpTypDanych, int(tdData)}});
    EXPECT_TRUE(o.k.isReadOnly());
    EXPECT_FALSE(o.k.PrzyciskAkcji->isEnabled() || o.k.PrzyciskWyboru->isEnabled());
    o.Pole.UstawCechy(TCechyProbne{{tcpTylkoDoOdczytu, false}});
    EXPECT_TRUE(o.k.PrzyciskAkcji->isEnabled() && o.k.PrzyciskWyboru->isEnabled());
}

TEST(EdycjaRozszerzona, KodyLacinskiePiszeSiePoAngielsku) {
    const TProbnyPulpit pulpit;
    int jezyk = 0x0402;
    pulpit->JezykKlawiatury = [&] { return jezyk; };
    pulpit->UstawJezykKlawiatury = [&](int nowy) { jezyk = nowy; };
    TZPolem o(tdEORI);
    o.k.AutoKlawiatura = true;
    o.Dokad(Qt::Key_Down);
    EXPECT_EQ(jezyk, 0x0409);
    Klawisz(Qt::Key_Down);
    EXPECT_EQ(jezyk, 0x0402);
}

TEST(EdycjaRozszerzona, HasloNieWychodzi) {
    TZPolem o(tdBrak);
    o.k.setEchoMode(QLineEdit::Password);
    Pisz(u"t0");
    QApplication::clipboard()->setText(u"nic"_s);
    o.k.selectAll();
    Klawisz(Qt::Key_C, Qt::ControlModifier);
    EXPECT_EQ(QApplication::clipboard()->text(), u"nic");
    std::thread([&] { EXPECT_EQ(o.k.Text(), u""); }).join();
    EXPECT_EQ(o.k.Text(), u"t0");
}

TEST(EdycjaRozszerzona, CoJestNamalowaneNadTekstem) {
    TQVExtEdit e;
    const auto widac = [&](const auto& zmiana) {
        const QImage przed = e.grab().toImage();
        zmiana();
        return przed != e.grab().toImage();
    };
    EXPECT_TRUE(widac([&] { e.UstawTextHint(u"kod"_s); }));
    e.UstawWymagalnosc(wZabronione);
    EXPECT_FALSE(widac([&] { e.UstawTextHint(u"inny"_s); }));
    e.setText(u"łó"_s);
    EXPECT_FALSE(widac([&] { e.UstawSugestia(u"Lodz"_s); }));
    EXPECT_TRUE(widac([&] { e.UstawSugestia(u"ŁÓDŹ 10"_s); }));
    EXPECT_TRUE(widac([&] { e.UstawKreslZera(true); }));
}

// ---- The group

TEST(Towarzysze, MiejscaIMiary) {
    TZSasiadami<TQVExtEdit> o;
    TQVExtEdit& e = o.k;
    e.UstawOpisTekst({});
    EXPECT_EQ(e.Opcje(), 0);
    e.SetBounds({100, 50, 80, 21});
    e.UstawOpcje(opPrzyciskWyboru | opPrzyciskAkcji);
    EXPECT_EQ(e.PrzyciskWyboru->geometry(), QRect(184, 49, 15, 23));
    EXPECT_EQ(e.PrzyciskAkcji->geometry(), QRect(203, 49, 23, 23));
    e.UstawOpisTekst(u"Bardzo długi &numer:"_s);
    EXPECT_EQ(e.Opis->geometry().right(), 95);
    EXPECT_EQ(e.DajTrescEtykiety(), u"Bardzo długi numer");
    e.Opis->resize(40, 13);
    e.UstawExtLeft(10);
    EXPECT_EQ(e.x(), 54);
    EXPECT_EQ(QSize(e.ExtSzerokosc(), e.ExtWysokosc()), QSize(170, 23));
    e.UstawKomentarzTekst(u"raz\rdwa"_s);
    EXPECT_EQ(e.Komentarz->pos(), QPoint(184, 49));
    e.UstawKomentarzPozycja(kpDol);
    e.UstawOpisPozycja(opGora);
    EXPECT_EQ(e.Komentarz->pos(), QPoint(54, 75));
    EXPECT_EQ(e.ExtTop(), 33);
    e.hide();
    EXPECT_FALSE(e.Opis->isVisible() || e.PrzyciskAkcji->isVisible());
    e.show();
    e.setEnabled(false);
    EXPECT_TRUE(e.Opis->isVisible() && !e.PrzyciskAkcji->isEnabled());
}

TEST(Towarzysze, PrzyciskWchodziMiedzySasiadow) {
    TZSasiadami<TQVExtEdit> o;
    o.k.UstawOpcje(opPrzyciskAkcji);
    Klawisz(Qt::Key_Right);
    EXPECT_TRUE(o.k.PrzyciskAkcji->hasFocus());
    EXPECT_EQ(o.Dokad(Qt::Key_Right), sasPrawo);
    EXPECT_EQ(o.Sasiad[sasPrawo]->DajSasiada(sasLewo), o.k.PrzyciskAkcji);
    Klawisz(Qt::Key_Tab);
    EXPECT_EQ(o.Dokad(Qt::Key_Down), sasDol);
    QTest::mouseMove(o.k.PrzyciskAkcji);  // it goes from under the mouse
    o.k.UstawOpcje(0);
    EXPECT_EQ(o.Dokad(Qt::Key_Right), sasPrawo);
    EXPECT_EQ(o.Sasiad[sasPrawo]->DajSasiada(sasLewo), &o.k);
}

TEST(Towarzysze, SzerokoscIdzieZaDlugoscia) {
    TQVExtEdit e;
    e.UstawMaxLength(10);
    EXPECT_EQ(e.width(), 78);
    e.UstawWidth(120);
    e.UstawMaxLength(5);
    EXPECT_EQ(e.width(), 120);
    e.UstawTypDanych(tdGodzina);
    e.resize(300, 21);
    EXPECT_EQ(e.width(), 64);
}
