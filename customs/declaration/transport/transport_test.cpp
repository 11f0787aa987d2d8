/*
 * Checks the rules of transport boxes 18 and 21 and the security data of a whole declaration, on
 * declarations put together by TBudowaSADu. The table test sets a transport code, asks
 * JakWypelnicPola how the code, the marks and the country are to be filled, and compares the three
 * answers as letters. The security test takes one declaration through filling and then removal, so
 * its later checks rest on the earlier calls. The last test brings its dictionary only halfway,
 * because the answer without one is checked too.
 */
#include "customs/declaration/boxes/header_boxes.h"
#include "customs/declaration/parties/box2_8_firms.h"
#include "customs/declaration/positions/position_boxes.h"
#include "customs/declaration/positions/position_details.h"
#include "customs/declaration/records/reference_numbers.h"
#include "customs/declaration/security/security_data.h"
#include "customs/declaration/transport/transport.h"
#include "testing/customs/declaration_builder.h"
#include "testing/customs/host_services.h"
#include "testing/printing.h"

TEST(Transport, WypelnianieRodzajuZnakowIKraju) {
    const QString ecs = u"DoECS=1"_s, puesc = u"DoPUESC=1"_s, innyUrzad = u"UCZgloszenia=PL1"_s;
    const struct {
        QString Typ;
        QStringList Kontekst;
        int Pole;
        QString Rodzaj, Sposoby;  // "+" has to be filled, "o" may be, "-" must not, "." is not known
    } przypadki[] = {
        {u"A"_s, {}, 18, u"3"_s, u"oo-"_s},
        {u"A"_s, {ecs}, 18, u"3"_s, u"---"_s},
        {u"A"_s, {ecs, innyUrzad}, 18, u"3"_s, u"+o-"_s},
        {u"A"_s, {ecs, innyUrzad, puesc}, 18, u"5"_s, u"+--"_s},
        {u"A"_s, {ecs, u"Dekl2=B"_s}, 18, u"3"_s, u"oo-"_s},
        {u"A"_s, {ecs}, 21, u"2"_s, u"+.o"_s},
        {u"A"_s, {ecs, puesc}, 21, u"3"_s, u"+o+"_s},
        {u"B"_s, {}, 21, u"3"_s, u"+--"_s},
        {u"D"_s, {}, 18, u"3"_s, u"ooo"_s},
        {u"F"_s, {}, 18, u"30"_s, u"o++"_s},
        {u"F"_s, {u"^P19Kontenery=1"_s}, 18, u"30"_s, u"ooo"_s},
        {u"F"_s, {}, 18, u"70"_s, u"o--"_s},
        {u"F"_s, {}, 21, u"30"_s, u".o+"_s},
        {u"F"_s, {u"^Bezpieczenstwo.SCI=D"_s}, 21, u"30"_s, u".++"_s},
        {u"G"_s, {}, 21, u"3"_s, u"---"_s},
        {u"H"_s, {u"^P37ProceduraCz1=40"_s}, 18, u"3"_s, u"o+-"_s},
        {u"H"_s, {}, 21, u"3"_s, u"+-+"_s},
        {u"H"_s, {puesc}, 21, u"3"_s, u"+o+"_s},
    };
    for (const auto& p : przypadki) {
        const auto sad = TBudowaSADu(p.Typ).Kontekst(p.Kontekst).Gotowy();
        TSADTransport& transport = p.Pole == 18 ? sad->P18Transport() : sad->P21TranspNaGranicy();
        transport.SetRodzaj(p.Rodzaj);
        const TWypelnienieTransportu jak = transport.JakWypelnicPola(p.Pole);
        // The enum's number picks the letter: 0 is ".", 1 is "-", 2 is "+" and 3 is "o". A new
        // order of the enum's values would need a new order here. The letters are joined as code,
        // marks, country, so "+o-" demands the code, allows the marks and forbids the country.
        const QString znaki = u".-+o"_s;
        EXPECT_EQ(QString(znaki[jak.Rodzaj]) + znaki[jak.Znaki] + znaki[jak.Kraj], p.Sposoby)
            << p.Typ << p.Pole << p.Kontekst.join(u' ');
        // The expected length is that of the code just set: 1 for "3", 2 for "30".
        EXPECT_EQ(jak.DlugoscRodzaju, p.Rodzaj.size());
    }
    // A transport outside a declaration has no type to go by and still gets an answer.
    EXPECT_EQ(TSADTransport().JakWypelnicPola(18).KontekstSlownika, 4);
}

TEST(Transport, KodRefundacjiWymuszaZnaki) {
    const auto sad = TBudowaSADu::Eksport().Kontekst({u"DoECS=1"_s}).Pozycje(2).Gotowy();
    // The code stands only in the second of the two positions, so a look at the first alone would
    // not find it.
    sad->Pozycje()[1]->P33KodTowaru().KodDodUE().Dodaj().SetKod(u"9100"_s);
    EXPECT_EQ(sad->P21TranspNaGranicy().JakWypelnicPola(21).Znaki, Wypelniac);
    EXPECT_EQ(sad->P18Transport().JakWypelnicPola(18).Znaki, MoznaWypelniac);
}

TEST(Transport, CzytaDaneOStarejNazwie) {
    TSADTransport transport;
    // The root element bears another name than the class, and its fields are read all the same.
    EXPECT_TRUE(transport.WczytajZeStringuXML("<TDSTransport><Rodzaj>3</Rodzaj><Znaki>GD 1</Znaki></TDSTransport>"));
    EXPECT_EQ(transport.DajNumerSamochodu(), u"GD 1"_s);
}

TEST(Bezpieczenstwo, JednaFirmaWZgloszeniuKilkaWPozycjach) {
    const auto sad = TBudowaSADu(u"F"_s)
                         .Nadawca({.Nazwa = u"Huta"_s})
                         .Odbiorca({.Nazwa = u"Alfa"_s})
                         .Odbiorca({.Nazwa = u"Beta"_s})
                         .Pozycje(100)
                         .Gotowy();
    // The last of 100 positions lies in set 1, counted from 0, which is why set 0 has no security
    // data below and set 1 has.
    TSADPozycjaSADu& pozycja = *sad->Pozycje()[99];
    sad->P2Nadawca().Firmy()[0]->SetWgFaktur(true);  // has the number of the name in the security firm
    pozycja.BezpieczTow().Nadawca().SetNazwa(u"Stara"_s);
    pozycja.BezpieczTow().SetNrRefPrzesylki(u"R"_s);
    // The reference names the second receiver, Beta, so taking simply the first firm, Alfa, would
    // show.
    pozycja.DaneNCTS().SetRefOdbiorcaTow(sad->P8Odbiorca().Firmy()[1]);
    EXPECT_FALSE(sad->SaDaneBezpTranz(0));
    EXPECT_TRUE(sad->SaDaneBezpTranz(1));

    sad->WypelnijBezpieczenstwo();
    EXPECT_EQ(sad->Bezpieczenstwo().Nadawca().Nazwa(), u"Huta"_s);
    // A copy by field numbers alone would bring the flag set above into this text.
    EXPECT_EQ(sad->Bezpieczenstwo().Nadawca().NazwiskoImie(), QString());
    EXPECT_EQ(sad->Bezpieczenstwo().Nadawca().TrescDoDruku().Wartosc[1], u"Huta"_s);
    // The only sender goes to the declaration, and the position loses its own "Stara". With two
    // receivers it is the other way round: the declaration has none and the position names its
    // own.
    EXPECT_FALSE(sad->Bezpieczenstwo().GetMaWartosc(TSADBezpieczZgl::nrOdbiorca)
        || pozycja.BezpieczTow().GetMaWartosc(TSADBezpieczTow::nrNadawca));
    EXPECT_EQ(pozycja.BezpieczTow().Odbiorca().Nazwa(), u"Beta"_s);

    sad->UsunDaneBezpieczenstwa(true);
    EXPECT_FALSE(sad->SaDaneBezpTranz(0));
    EXPECT_TRUE(pozycja.BezpieczTow().PolaPusteOprocz({TSADBezpieczTow::nrNrRefPrzesylki}));
    EXPECT_EQ(pozycja.BezpieczTow().NrRefPrzesylki(), u"R"_s);
}

TEST(Transport, KodZmieniaSieTylkoNaRownoznaczny) {
    const auto sad = NowySAD(u"F"_s);
    TSADTransport& transport = sad->P18Transport();
    transport.SetRodzaj(u"3"_s);
    // No dictionary is there yet, so no equal code can be found and nothing changes.
    EXPECT_FALSE(transport.SkorygujDaneWgECS(false));
    TSlownikiTestowe slowniki;
    // Codes are equal by name, whatever the case: "3" Drogowy becomes "30" DROGOWY. "2" and "20"
    // share a digit but not a name, so "2" stays.
    slowniki.Wpisy = {{5, u"3", u"Drogowy", 4}, {5, u"30", u"DROGOWY", 8}, {5, u"2", u"Kolejowy", 4},
        {5, u"20", u"Wagon na promie", 8}};
    EXPECT_TRUE(transport.SkorygujDaneWgECS(false));
    EXPECT_EQ(transport.Rodzaj(), u"30"_s);
    transport.SetRodzaj(u"2"_s);
    EXPECT_FALSE(transport.SkorygujDaneWgECS(false));
    EXPECT_EQ(transport.Rodzaj(), u"2"_s);
}
