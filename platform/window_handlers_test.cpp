#include "testing/host_double.h"

namespace {

struct TObslugaZOknami : TObslugaKomunikatow {
    using TObslugaKomunikatow::TObslugaKomunikatow;
    void PoOtwarciuOkna(const QString&) override {
        if (PoOtwarciu) std::exchange(PoOtwarciu, {})();
    }
    std::function<void()> PoOtwarciu;
};

struct Okna : TTestObslugi<TObslugaZOknami> {
    // Its method notes the component and the data.
    QString Podepnij(const QString& kontrolka, const QString& opcja, const QString& klucz, bool zdarzenie) {
        const auto metoda = [=, this] { Slady.Dodaj(kontrolka + u':' + Obsluga.ObslugaOkien.DefDaneMetody(klucz)); };
        return Obsluga.PodepnijMetode({u"Okno"_s, kontrolka, opcja, u"F5"_s, klucz, zdarzenie, metoda});
    }

    // "Przycisk@Left=5 ..."
    void UstawProperties(const QString& wartosci) {
        Host.OnWiadomosc = [this, wartosci](const QString& adres, const QString& tag) {
            for (const QString& wartosc : wartosci.split(u' '))
                if (adres == u"QVPlugMenu.GetValue."_s + wartosc.section(u'=', 0, 0))
                    Host.Wyslij(u"QVPlugMenu.ValueOf."_s + tag, wartosc.section(u'=', 1));
        };
    }

    TZapiski Slady;
};

}  // namespace

TEST_F(Okna, MaskiIPodpinaniePrzyKazdymOtwarciu) {
    Podepnij(u"menu"_s, u"Opcja"_s, u"Stary"_s, false);
    Podepnij(u"MENU"_s, u"Opcja"_s, u"K1"_s, false);
    Podepnij(u"pole"_s, u"OnExit"_s, u"K2"_s, true);
    Podepnij({}, u"OnClose"_s, u"K3"_s, true);
    Obsluga.PodepnijMetode({.NazwaOkna = u"Inne"_s, .Kontrolka = u"menu"_s, .Opcja = u"-"_s});
    EXPECT_TRUE(Maski().contains(u"QVPlugMenu.OnClick.K1 QVPlugMenu.OnExit.K2 NotifyEvent.OnClose.Okno "
                                 u"QVPlugMenu.OnCreate.Inne Application.IdleDone"));
    EXPECT_EQ(Host.Rozmowa(), QString());

    Obsluga.PoOtwarciu = [&] { Podepnij(u"menu"_s, u"Późna"_s, {}, false); };
    for (int i = 0; i < 2; ++i) {
        Host.Wyslij(u"QVPlugMenu.OnCreate.okno"_s);
        EXPECT_EQ(Host.Rozmowa().replace(QRegularExpression(u"#.{22}"_s), u"#ID"_s),
            u"<QVPlugMenu.AddOption.MENU Opcja#K1\n<QVPlugMenu.SetShortCut.K1 F5\n<QVPlugMenu.SetValue.pole@OnExit K2\n"
            u"<QVPlugMenu.SetValue.@OnClose K3\n<QVPlugMenu.AddOption.menu Późna#ID\n<QVPlugMenu.SetShortCut.ID F5"_s);
    }
    Host.Wyslij(u"QVPlugMenu.OnClick.Stary"_s);
    EXPECT_EQ(Slady.Tekst(), QString());
}

TEST_F(Okna, PoBledzieOtwieraniaOknoNieJestJuzOtwierane) {
    Obsluga.PoOtwarciu = [] { ZglosBlad(u"awaria"_s); };
    EXPECT_THROW(Host.Wyslij(u"QVPlugMenu.OnCreate.Okno"_s), QVException);
    Podepnij(u"menu"_s, u"Opcja"_s, {}, false);
    EXPECT_EQ(Host.Rozmowa(), QString());
}

TEST_F(Okna, WiadomoscUruchamiaMetodeRaz) {
    for (const QString& kontrolka : {u"a"_s, u"b"_s, u"c"_s})
        Podepnij(kontrolka, u"OnClick"_s, u"K"_s, true);
    Podepnij(u"d"_s, u"OnExit"_s, u"K"_s, true);
    Podepnij(u"m1"_s, u"Opcja"_s, u"M"_s, false);
    Podepnij(u"m2"_s, u"Opcja"_s, u"M"_s, false);
    int nr = 0;
    for (const QString& adres : u"OnClick.K OnExit.K OnClick.M Opcja.M OnExit.M OnClick.k onclick.K"_s.split(u' '))
        Host.Wyslij(u"QVPlugMenu."_s + adres, QString::number(++nr));
    Host.Wyslij(u"qvplugmenu.OnClick.K"_s);
    std::jthread([&] { Host.Wyslij(u"QVPlugMenu.OnClick.K"_s); }).join();
    EXPECT_EQ(Slady.Tekst(), u"a:1 d:2 m1:3"_s);
}

TEST_F(Okna, DomyslnaObslugaDostajeDaneSwojejWiadomosci) {
    const auto metoda = [&] {
        if (Obsluga.ObslugaOkien.DefDaneMetody(u"K"_s) == u"w środku") ZglosBlad(u"awaria"_s);
        EXPECT_THROW(Host.Wyslij(u"QVPlugMenu.OnClick.K"_s, u"w środku"_s), QVException);
        Obsluga.UruchomDefObsluge(u"K"_s);
        Obsluga.ObslugaOkien.SetDefDaneMetody(u"K"_s, u"inne"_s);
        Obsluga.UruchomDefObsluge(u"K"_s);
    };
    Obsluga.PodepnijMetode({u"Okno"_s, u"a"_s, u"OnClick"_s, {}, u"K"_s, true, metoda});
    Host.Wyslij(u"QVPlugMenu.OnClick.K"_s, u"pierwsze"_s);
    EXPECT_EQ(Host.Rozmowa(), u"<QVPlugMenu.RunDefEvent.K pierwsze\n<QVPlugMenu.RunDefEvent.K inne"_s);
    EXPECT_EQ(Obsluga.ObslugaOkien.DefDaneMetody(u"K"_s), QString());
    EXPECT_EQ(TrescBledu([&] { Obsluga.ObslugaOkien.SetDefDaneMetody(u"X"_s, u"1"_s); }), u"SetDefDaneMetody(X,1)"_s);
}

TEST_F(Okna, ZamkniecieDotyczyCalegoOkna) {
    for (const QString& kontrolka : {QString(), u"OKNO"_s, u"panel"_s}) {
        const auto metoda = [=, this] { Slady.Dodaj(kontrolka + Obsluga.ObslugaOkien.DajModalResult(u"okno")); };
        Obsluga.PodepnijMetode({u"Okno"_s, kontrolka, u"OnClose"_s, {}, {}, true, metoda});
    }
    Host.Wyslij(u"NotifyEvent.OnClose.Inne"_s, u"1"_s);
    Host.Wyslij(u"NotifyEvent.OnClose.Okno"_s, u"2"_s);
    EXPECT_EQ(Slady.Tekst(), u"2 OKNO2"_s);
    EXPECT_EQ(Obsluga.ObslugaOkien.DajModalResult(u"Okno"), QString());
}

TEST_F(Okna, ZdarzeniePodpietePonownieInnymiLiteramiZastepujeMetode) {
    for (const QString& opcja : {u"OnClose"_s, u"onclose"_s})
        Obsluga.PodepnijMetode({u"Okno"_s, {}, opcja, {}, {}, true, [=, this] { Slady.Dodaj(opcja); }});
    Host.Wyslij(u"NotifyEvent.OnClose.Okno"_s, u"2"_s);
    EXPECT_EQ(Slady.Tekst(), u"onclose"_s);
}

TEST_F(Okna, PoleceniaDlaMenu) {
    UstawProperties(u"inna@MenuIndex=4 zla@MenuIndex=x"_s);
    Obsluga.ZmienNazweOpcji(u"K"_s, u"Nowa"_s);
    Obsluga.UstawZaOpcja(u"K"_s, u"inna"_s);
    Obsluga.UstawZaOpcja(u"K"_s, u"zla"_s);
    Obsluga.UsunOpcjeMenu(u"K"_s);
    EXPECT_EQ(Host.Rozmowa(),
        u"<QVPlugMenu.RenOption.K Nowa\n<QVPlugMenu.GetValue.inna@MenuIndex 4vC57SWOAAd8ZzYy8XVJxR\n"
        u"<QVPlugMenu.SetValue.K@MenuIndex 5\n<QVPlugMenu.GetValue.zla@MenuIndex 4vC57SWOAAd8ZzYy8XVJxR\n"
        u"<QVPlugMenu.DelOption.K"_s);
}

TEST_F(Okna, WartoscTrafiaDoSwojegoPytania) {
    Host.OnWiadomosc = [&](const QString& adres, const QString& tag) {
        if (!adres.endsWith(u"@Caption")) return;
        Host.Wyslij(u"qvplugmenu.valueof."_s + tag, u"napis"_s);
        Host.Wyslij(u"QVPlugMenu.ValueOf.obcy"_s, u"cudze"_s);
        EXPECT_EQ(Obsluga.CzytajProperty(u"a"_s, u"Hint"_s), QString());
    };
    EXPECT_EQ(Obsluga.CzytajProperty(u"a"_s, u"Caption"_s), u"napis"_s);
}

TEST_F(Okna, PozycjaNaEkranie) {
    Obsluga.OnDajRamkeOkna = [] { return QMargins(3, 28, 5, 4); };
    const QString przycisk = u"a@Left=1 a@Top=2 a@Width=30 a@Height=40 a@Parent=b "_s;
    const std::pair<QString, std::optional<QRect>> przypadki[] = {
        {przycisk + u"b@Left=10 b@Top=20 b@Parent=c c@Left=100 c@Top=200"_s, QRect(114, 250, 30, 40)},
        {przycisk + u"b@Left=10"_s, {}},
        {przycisk + u"b@Left=2147483647 b@Top=0"_s, {}},
        {przycisk + u"b@Left=10 b@Top=20 b@Parent=a"_s, {}},
        {u"a@Left=1 a@Top=2 a@Width=30"_s, {}},
    };
    for (const auto& [wartosci, pozycja] : przypadki) {
        UstawProperties(wartosci);
        EXPECT_TRUE(Obsluga.DajPozycjeNaEkranie(u"a"_s) == pozycja) << wartosci.toStdString();
    }
}
