#include "base/text/text_changes.h"
#include "customs/declaration/parties/box2_8_firms.h"
#include "customs/declaration/parties/declarant.h"
#include "testing/customs/declaration_builder.h"
#include "testing/customs/host_services.h"
#include "testing/printing.h"

TEST(Pola2i8, KiedyMozeBycWieleFirm) {
    const std::array<QString, 4> przypadki[] = {{u"A"_s, u"10"_s, {}, u"28"_s}, {u"F"_s, {}, {}, u"28"_s},
        {u"G"_s, {}, {}, {}}, {u"H"_s, u"40"_s, {}, u"2"_s}, {u"H"_s, u"40"_s, u"C01"_s, u"28"_s},
        {u"H"_s, u"42"_s, u"C01"_s, u"2"_s}};
    for (const auto& [typ, procedura, szczegol, oczekiwane] : przypadki) {
        const auto sad = TBudowaSADu(typ).Procedura(procedura).Pozycja().Pozycja({.Szczegol = szczegol}).Gotowy();
        QString pola;
        for (const TSADPole2lub8* pole : {&sad->P2Nadawca(), &sad->P8Odbiorca()})
            if (pole->WieleFirm()) pola += QString::number(pole->NrPolaSAD());
        EXPECT_EQ(pola, oczekiwane) << typ << procedura << szczegol;
    }
}

TEST(Pola2i8, FirmyZFakturIZalacznik) {
    const auto sad = NowySAD(u"A"_s);
    TSADPole2lub8& pole = sad->P8Odbiorca();
    const auto alfa = NowyObiekt<TFirma>(
        {u"Nazwa", u"TIN", u"UlicaDom", u"Email"}, {u"Alfa Spedycja", u"DE1", u"Polna 1", u"a@b.de"});
    pole.DolaczFirmeZFakt(*alfa);
    pole.DolaczFirmeZFakt(*alfa);
    pole.DolaczFirmeZFakt(TFirma());
    pole.GenerujTrescDoDruku();
    EXPECT_EQ(pole.ZalacznikDoPol(false), QString());
    EXPECT_EQ(pole.OpisNaEkran(10), u"Alfa (...)"_s);
    EXPECT_TRUE(pole.Firmy()[0]->WgFaktur());

    pole.DolaczFirmeZFakt(*NowyObiekt<TFirma>({u"Nazwa"}, {u"Beta"}));
    pole.GenerujTrescDoDruku();
    EXPECT_EQ(pole.ZalacznikDoPol(false), u"\u00A0Załącznik do pola 8\r1. DE1 Alfa Spedycja\r   Polna 1\r2. Beta\r"_s);
    EXPECT_EQ(pole.OpisNaEkran(0), u"różni: Alfa Spedycja, Beta"_s);
    TStringList adresy;
    EXPECT_TRUE(pole.SaAdresyEmail(&adresy));
    EXPECT_EQ(adresy.Text(), u"a@b.de   Alfa Spedycja\r\n"_s);
    EXPECT_FALSE(pole.SaTelefony());
}

TEST(Pola2i8, PozwolenieNaVAT) {
    const auto sad = TBudowaSADu::Import().Gotowy();
    TSADFirma2lub8& firma = *sad->P8Odbiorca().Firmy()[0];
    firma.SetSkrot(u"X"_s);
    firma.SetVatNaDekl(true);
    EXPECT_TRUE(firma.JestPozwolenieNaVatNaDekl({}));
    TKartotekiTestowe kartoteki;
    const std::tuple<int, bool, bool, bool> przypadki[] = {{0, false, true, true}, {1, true, false, false},
        {2, true, false, true}, {2, true, true, false}, {2, false, false, false}};
    for (const auto& [status, flaga, ignoruj, wolno] : przypadki) {
        kartoteki.StatusyVAT[u"X"_s] = status;
        firma.SetVatNaDekl(flaga);
        sad->OpcjeUzytkownika.IgnorujFlageVAT = ignoruj;
        EXPECT_EQ(firma.JestPozwolenieNaVatNaDekl({}), wolno) << status << flaga << ignoruj;
    }
}

// ---- Box 14

TEST(Zglaszajacy, IdentyfikatorUpowaznienia) {
    for (const auto& [tekst, czesci] : {std::pair(u"X;123;a;b"_s, u"X|123|a;b"_s), {u"XY;123"_s, u"|XY;123|"_s},
             {u"PL - AEO - 1"_s, u"PL|AEO|1"_s}, {u"A-1"_s, u"A|1|"_s}}) {
        const TIdentMoc ident = TSADZglaszPrzedst::DekodujIdentMoc(tekst);
        EXPECT_EQ(ident.Typ + u'|' + ident.Identyfikator + u'|' + ident.Opis, czesci);
    }
    const std::tuple<QString, bool, QString> przypadki[] = {
        {u"H"_s, true, u"T;1;o"_s}, {u"A"_s, true, u"T - 1 - o"_s}, {u"H"_s, false, u"T-1-o"_s}};
    for (const auto& [typ, puesc, tekst] : przypadki) {
        const auto sad = TBudowaSADu(typ).Z({u"P1Kontekst.DoPUESC"}, {puesc}).Gotowy();
        EXPECT_EQ(sad->P14ZglaszPrzedst().DajIdentMoc({u"T"_s, u" 1 "_s, u"o "_s}, false), tekst);
        EXPECT_EQ(sad->P14ZglaszPrzedst().DajIdentMoc({{}, u" 1 "_s, u"o"_s}, true), u" 1 "_s);
    }
}

TEST(Zglaszajacy, TrescPola14) {
    TSADZglaszPrzedst kto;
    const auto tresc = [&](bool doECS) {
        kto.GenerujTrescDoDruku(doECS);
        return kto.TrescDoDruku().Wartosc.Text().replace(u"\r\n"_s, u"|"_s);
    };
    EXPECT_EQ(tresc(false), QString());
    kto.WpiszDane(
        {u"RodzajZglasz", u"Nazwa", u"UlicaDom", u"Miasto", u"Kraj"}, {u"2", u"Agencja", u"Polna 1", u"Berlin", u"DE"});
    EXPECT_EQ(tresc(false), Spacje(15) + u"BN|[2] Agencja|Polna 1 Berlin(DE)|"_s + Spacje(57) + u"BR|"_s);

    const TKrajeTestowe kraje;
    kto.WpiszDane({u"RodzajZglasz", u"TIN", u"REGON", u"NrWpisu"}, {u"00300", u"DE123", u"12-3", u"W7"});
    EXPECT_EQ(tresc(true),
        Spacje(12) + u"DE123|[00300] Agencja|Polna 1 Berlin; Niemcy|W7"_s + Spacje(43) + u"12300000000000|"_s);
    const QString etykieta = u"\r\r"_s + Spacje(22) + u"Nadawca - 00300|||W7|"_s;
    EXPECT_EQ(tresc(false), etykieta);
    kto.SkorygujDaneWgECS(false);
    EXPECT_EQ(tresc(true), etykieta);
}
