#include "base/model/class_kernel.h"
#include "base/records/hints.h"
#include "testing/station.h"

namespace {

using Podpowiedzi = TStanowisko;

struct TGospodarz : IPodpowiedzi, TNieliczony {
    bool PokazPodpowiedz(const TDanePodpowiedzi& dane) override {
        Ostatnia.KopiujDane(dane);
        return Dostepny;
    }
    void UkryjPodpowiedz(const TDanePodpowiedzi& dane) override { Ostatnia.KopiujDane(dane); }
    TDanePodpowiedzi Ostatnia;
    bool Dostepny = true;
};

}  // namespace

TEST_F(Podpowiedzi, TrescJestBezZnacznikow) {
    const std::pair<QStringView, QStringView> przypadki[] = {
        {u" [fsBold]Ważne[] {tutaj|http://a|b} i {tam|x}\r", u"Ważne tutaj i tam"},
        {u"[b]a [bez końca", u"a [bez końca"},
        {u"a] {b} c", u"a] {b} c"},
        {u"{a|b} {c|d", u"a {c|d"},
        {u"[]", u""},
    };
    TDanePodpowiedzi dane;
    for (const auto& [tekst, tresc] : przypadki) {
        dane.SetPodpowiedz(tekst.toString());
        EXPECT_EQ(dane.DajTresc(), tresc);
    }
}

TEST_F(Podpowiedzi, SkrotPomijaWstepIMaNajwyzej80Znakow) {
    const std::pair<QString, QString> przypadki[] = {
        {u"[b]Czy wiesz, że...[]\rmożna tak"_s, u"można tak"_s},
        {u"Czy wiesz, że..."_s, {}},
        {u"Uwaga! Coś"_s, u"Coś"_s},
        {u"Uwaga!\rCoś"_s, u"Uwaga!\rCoś"_s},
        {QString(80, u'x'), QString(80, u'x')},
        {QString(81, u'x'), QString(77, u'x') + u"..."_s},
    };
    TDanePodpowiedzi dane;
    for (const auto& [tekst, skrot] : przypadki) {
        dane.SetPodpowiedz(tekst);
        EXPECT_EQ(dane.DajSkrotTresci(), skrot);
    }
}

TEST_F(Podpowiedzi, TypZajmujeDwaBityFlag) {
    const std::tuple<TTypKomunikatu, int, TTypKomunikatu> przypadki[] = {
        {tkBlad, 0x40000001, tkOstrzezenie},
        {tkOstrzezenie, 0x40000001, tkOstrzezenie},
        {tkOstrzezenieWybor, 0x50000001, tkOstrzezenieWybor},
        {tkPytanie, 0x60000001, tkPytanie},
        {tkInformacja, 0x70000001, tkInformacja},
        {tkBezIkony, 0x40000001, tkOstrzezenie},
    };
    TDanePodpowiedzi dane;
    for (const auto& [typ, flagi, odczytany] : przypadki) {
        dane.SetFlagi(0x70000001);
        dane.SetTypKomunikatu(typ);
        EXPECT_EQ(dane.Flagi(), flagi);
        EXPECT_EQ(dane.TypKomunikatu(), odczytany);
    }
    dane.SetFlagi(-1);
    EXPECT_EQ(dane.TypKomunikatu(), tkOstrzezenie);
}

TEST_F(Podpowiedzi, ObslugaLinkuWracaZTekstuTylkoPokiZyje) {
    QString klikniety;
    auto obsluga = Utworz<TProcLinkOnClick>([&](const QString& cel) { klikniety = cel; });
    TDanePodpowiedzi dane;
    dane.SetJakoQVAnsiString(PodpowiedzJakoTekst({.Tekst = u"a"_s, .ProcLinkOnClick = obsluga}));
    dane.DajProcLinkOnClick()->Wykonaj(u"cel"_s);
    EXPECT_EQ(klikniety, u"cel"_s);

    obsluga = nullptr;
    EXPECT_FALSE(dane.DajProcLinkOnClick());
    const auto obcy = Utworz<TLiczony>();
    for (const QString& numer : {QString(), u"140737488355328"_s, u"x"_s, QString::number(DajUchwyt(*obcy))}) {
        dane.SetProcLinkOnClick(numer);
        EXPECT_FALSE(dane.DajProcLinkOnClick());
    }
}

TEST_F(Podpowiedzi, IdaDoGospodarzaABezNiegoDoLogu) {
    TGospodarz gospodarz;
    JadroKlas().RejestrujInterfejs(gospodarz);
    PokazPodpowiedz(
        {.Tekst = u"a"_s, .MaxSzerOkna = 450, .Kod = u"K"_s, .Flagi = 8, .MaxCzasWSek = 30, .PozX = -3, .PozY = -2});
    EXPECT_EQ(gospodarz.Ostatnia.GetJakoString().simplified(),
        u"object TDanePodpowiedzi Podpowiedz=\"a\" MaxSzerOkna=450 KodGUIDPodp=\"K\" PozX=-3 PozY=-2 MaxCzasWSek=30 "
        u"Flagi=8 end"_s);
    UkryjPodpowiedz(u"K"_s, u"a"_s);
    EXPECT_TRUE(gospodarz.Ostatnia.Ukryj());
    EXPECT_EQ(gospodarz.Ostatnia.GetJakoString().simplified(),
        u"object TDanePodpowiedzi Podpowiedz=\"a\" KodGUIDPodp=\"K\" end"_s);
    EXPECT_EQ(Log(), QString());

    gospodarz.Dostepny = false;
    PokazPodpowiedz({.Tekst = u"[b]pierwsza[]"_s});
    JadroKlas().WyrejestrujInterfejs(gospodarz);
    PokazPodpowiedz({.Tekst = u"druga"_s});
    UkryjPodpowiedz(u"K"_s);
    EXPECT_TRUE(Log().contains(u"\tpierwsza\r\n") && Log().endsWith(u"\tdruga\r\n"));
}
