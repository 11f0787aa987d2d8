#include "customs/declaration/invoices/goods_descriptions.h"
#include "customs/declaration/invoices/invoice_goods.h"
#include "customs/declaration/invoices/invoices.h"
#include "customs/declaration/records/reference_numbers.h"
#include "testing/customs/declaration_builder.h"
#include "testing/printing.h"
#include <QStringList>

TEST(RegulyWypelniania, PolaZwyklegoZgloszeniaKazdegoTypu) {
    // Boxes 1 to 56 in tens: "+" has to be filled, "o" may be, "-" must not.
    const std::pair<QString, QStringView> typy[] = {
        {u"A"_s, u"+++-++o+-- ---++-++++ ++++++-o++ +++o--++-+ +o-+-++++o ---+--"},
        {u"B"_s, u"+++-+-o+-- ---++-+-+- ----++-o++ ++++--++-+ +--+-++-+- ---+--"},
        {u"C"_s, u"+++-++o+-- ---++-++++ ++++++-o++ +++o--++-+ +--+-++++o ---+--"},
        {u"D"_s, u"+++-++o+-- ---++-+o+- -o-o++-o++ +++o--++-+ +o-+-+--+o ---+--"},
        {u"E"_s, u"+++-++o+-- ---++-++++ ++++++-o++ +++o--++-+ +--+-++++o ---+--"},
        {u"F"_s, u"+o++++oo-- ----+-+++- +---++-o-+ +++-o--o-+ ---+-----+ +++-++"},
        {u"G"_s, u"+++++-o--- ---+------ -------o-+ +++o+--+-+ ---+-----o ---o--"},
        {u"H"_s, u"+++-++o+-- -+-++-++++ ++++++-o++ ++++++++++ ++++-++++o ---+--"},
        {u"I"_s, u"+++-++o+-- -+-++-++++ ++++++-o++ ++++++++++ ++++-++++o ---+--"},
        {u"J"_s, u"+o+-+oo+-- ---++-+o+o oo--++-o++ +++++o++-+ +o-+-+--+o ---+--"},
        {u"K"_s, u"+-+-+-o+-- ---++-+-++ -+--++-o++ +++++-++-+ ++++-++-+o ---+--"},
        {u""_s, u".......... .......... .......o.. .......... .......... ......"},
    };
    for (const auto& [typ, pola] : typy) {
        const auto sad = NowySAD(typ);
        QString jest;
        for (int pole = 1; pole <= 56; ++pole)
            jest += QString(QStringView(u".-+o")[sad->JakWypelnic(pole)]) + (pole % 10 == 0 ? u" "_s : QString());
        EXPECT_EQ(jest, pola.toString()) << typ;
    }
}

TEST(RegulyWypelniania, PolaZalezneOdDanych) {
    const QString ecs = u"DoECS=1"_s, ais = u"DoPUESC=1"_s, h7 = u"TypH6H7=2"_s;
    const struct {
        QString Typ;
        QStringList Kontekst;
        int Pole, Czesc;
        TSposobWypelnienia Sposob;
        QChar Kolumna = u'A';
    } przypadki[] = {
        {u"A"_s, {u"PodtypSADu=B"_s}, 42, 0, Wypelniac},
        {u"A"_s, {u"PodtypSADu=C"_s}, 41, 0, NieWypelniac},
        {u"A"_s, {u"PodtypSADu=C"_s, ecs}, 41, 0, Wypelniac},
        {u"A"_s, {ecs}, 235, 0, MoznaWypelniac},
        {u"A"_s, {ecs}, 51, 0, MoznaWypelniac},
        {u"A"_s, {}, 94, 0, MoznaWypelniac},
        {u"A"_s, {ecs, u"Dekl2=B"_s}, 94, 0, NieWypelniac},
        {u"A"_s, {ecs, u"Dekl2=Y"_s}, 48, 0, NieWypelniac},
        {u"A"_s, {}, 15, 1, NieWypelniac},
        {u"A"_s, {u"DrukujNazKraj=1"_s}, 15, 1, MoznaWypelniac},
        {u"A"_s, {}, 17, 2, NieWypelniac, u'B'},
        {u"A"_s, {u"BezWartWPolu22=1"_s}, 22, 2, NieWypelniac},
        {u"B"_s, {ecs}, 18, 0, NieWypelniac},
        {u"B"_s, {ecs, u"UCZgloszenia=PL1"_s}, 18, 0, Wypelniac},
        {u"B"_s, {ecs, u"Dekl1=IM"_s}, 21, 0, NieWypelniac},
        {u"C"_s, {}, 33, 5, Wypelniac},
        {u"C"_s, {}, 33, 3, NieWypelniac},
        {u"F"_s, {u"OpcjeObliczen.KalkulujZabezp=1"_s}, 46, 0, MoznaWypelniac},
        {u"F"_s, {u"DrukujKursWal=1"_s}, 23, 0, MoznaWypelniac},
        {u"G"_s, {u"Dekl3=T2LF"_s}, 8, 0, MoznaWypelniac},
        {u"G"_s, {u"Dekl3=T2L"_s, ais}, 15, 0, NieWiadomo},
        {u"H"_s, {}, 18, 3, NieWypelniac},
        {u"H"_s, {ais}, 18, 3, Wypelniac},
        {u"H"_s, {}, 94, 0, NieWypelniac},
        {u"H"_s, {u"Dekl2=Z"_s}, 29, 0, NieWypelniac},
        {u"H"_s, {u"Dekl2=Z"_s, ais}, 12, 0, MoznaWypelniac},
        {u"H"_s, {h7}, 49, 0, NieWypelniac},
        {u"H"_s, {h7}, 1, 1, NieWypelniac},
        {u"H"_s, {h7}, 29, 0, MoznaWypelniac},
        {u"J"_s, {}, 22, 1, NieWypelniac},
        {u"J"_s, {u"^P49SkladCelny.Typ=E"_s}, 22, 1, Wypelniac},
        {u"J"_s, {u"^P49SkladCelny.Typ=E"_s}, 43, 0, MoznaWypelniac},
        {u"J"_s, {u"^P49SkladCelny.Typ=E"_s, u"PodtypSADu=D"_s}, 42, 1, NieWypelniac},
        {u"K"_s, {u"Dekl2=A"_s}, 47, 1, NieWypelniac, u'C'},
        {u"K"_s, {u"Dekl2=C"_s}, 47, 1, Wypelniac, u'C'},
    };
    for (const auto& p : przypadki) {
        const auto sad = TBudowaSADu(p.Typ).Kontekst(p.Kontekst).Gotowy();
        EXPECT_EQ(sad->JakWypelnic(p.Pole, p.Czesc, p.Kolumna), p.Sposob)
            << p.Typ << ' ' << p.Pole << ' ' << p.Kontekst.join(u' ');
    }
}

TEST(RegulyWypelniania, PolaImportuZalezneOdPozycji) {
    auto sad = TBudowaSADu::Import()
                   .Pozycja({.ProceduraPoprz = u"51"_s})
                   .Pozycja({.ProceduraPoprz = u"91"_s, .Szczegol = u"F48"_s})
                   .Gotowy();
    EXPECT_EQ(sad->JakWypelnic(2), NieWypelniac);
    EXPECT_EQ(sad->JakWypelnic(47), Wypelniac);
    sad->P1Kontekst().WpiszDane({u"DoPUESC", u"TypH6H7"}, {true, 2});
    EXPECT_EQ(sad->JakWypelnic(2), MoznaWypelniac);
    EXPECT_EQ(sad->JakWypelnic(47), NieWypelniac);
    sad->PozycjeSADu().Dodaj().SetP37ProceduraCz2(u"00"_s);
    EXPECT_EQ(sad->JakWypelnic(2), Wypelniac);
}

TEST(RegulyWypelniania, StatusTowarowTranzytuWPolu1AlboWPozycjach) {
    const auto sad = TBudowaSADu(u"F"_s).Towar({}).Towar({}).Pozycja().Gotowy();
    const TSADOpcjeSterGrupow& opcje = sad->OpcjeGrupowania().OpcjeSter();
    const TSADListaTowarowFakt& towary = sad->FakturySADu()[0]->TowaryFakt();
    sad->Pozycje()[0]->DaneNCTS().SetP1cTow(u"T2"_s);
    towary[0]->SetP1c(u"T1"_s);
    sad->UstawOpcjeSterGrupowania();
    EXPECT_EQ(sad->Kontekst().Dekl3(), u"T-"_s);
    EXPECT_TRUE(opcje.OdswiezP1c() && opcje.IgnorujKrajPoch() && opcje.IgnorujKodTaric() && opcje.IgnorujPrefer());
    EXPECT_FALSE(opcje.Tuneluj37());

    towary[1]->SetP1c(u"T1"_s);
    sad->UstawOpcjeSterGrupowania();
    EXPECT_EQ(sad->Kontekst().Dekl3(), u"T1"_s);
    EXPECT_EQ(sad->Pozycje()[0]->DaneNCTS().P1cTow(), QString());
}
