/*
 * Checks how several declarations are joined into one supplementary declaration. The result goes
 * through UtworzSADUzup, then DolaczDoSADUzup once for each source, then ZamknijSADUzup, and the
 * same options are passed to each step. Sources come from Zrodlo, which varies one basic position
 * through short texts of field paths and values, and Zbuduj does the joining and closing in one
 * call. Some tests stop before closing, to look at how positions were matched. Tests that rebuild
 * the result call UtworzSADUzup again, while options set earlier in the same test stay in force.
 */
#include "base/records/additional_fields.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/corrections/corrections.h"
#include "customs/declaration/invoices/goods_descriptions.h"
#include "customs/declaration/parties/box2_8_firms.h"
#include "customs/declaration/positions/position_details.h"
#include "customs/declaration/sets/import_data.h"
#include "customs/declaration/sets/set.h"
#include "customs/declaration/supplementary/supplementary_options.h"
#include "customs/declaration/transport/transport.h"
#include "testing/customs/declaration_builder.h"
#include "testing/customs/host_services.h"
#include "testing/customs/position_samples.h"
#include "testing/station.h"

namespace {

class Uzupelniajacy : public TStanowisko {
protected:
    // The options are filled before the result is opened, because UtworzSADUzup already receives
    // them. A test that changes Opcje in its body does so after this first opening.
    Uzupelniajacy() {
        Opcje.WpiszDane({u"DataWpisu", u"NrPoczWgTow"}, {TBudowaSADu::DzienSADu(), 1});
        Wynik.UtworzSADUzup(Opcje);
    }

    // One position of 100 EUR and 2 kg, with a duty. The fields are the position's: "P36Preferencje=100 ^^P24...=1".
    static std::unique_ptr<TSADUE> Zrodlo(const QString& pola = {}) {
        auto sad = TBudowaSADu::Import()
                       .Kontekst({u"GrupujRecznie=1"_s})
                       .Waluta(u"EUR"_s, 4)
                       .Pozycja({.KodCN = u"84713000"_s, .Wartosc = 100, .MasaNetto = 2})
                       .Oplata(u"A00"_s, 20, u"H"_s)
                       .Gotowy();
        // Gives the duty a rate of 5 beside its amount of 20, so that cases with a rate of 6
        // differ from the basic position in the rate alone.
        sad->Pozycje()[0]->P47Oplaty()[0]->SetStawka(5);
        // Fields are separated by spaces, so a value cannot contain one. Text after the first
        // equals sign belongs to the value, and an empty text leaves the basic position unchanged.
        for (const QString& pole : pola.split(u' ', Qt::SkipEmptyParts)) {
            const QString sciezka = pole.section(u'=', 0, 0);
            // A path with ^^ starts at the declaration, and the two characters are cut off;
            // another path is put behind PozycjeSADu[0]. For example, P36Preferencje=200 is
            // written to PozycjeSADu[0].P36Preferencje.
            sad->WpiszDane({sciezka.startsWith(u"^^") ? sciezka.mid(2) : QString(u"PozycjeSADu[0]."_s + sciezka)},
                {pole.section(u'=', 1)});
        }
        // The fields were written after the declaration had been built, so the value and gross
        // mass of its set are refreshed before anybody joins it.
        sad->ZestawySADu().OdswiezDane(odzP22WartoscZestawu | odzP35BruttoZestawu);
        return sad;
    }

    // The sources are gone by the time that it is closed.
    void Zbuduj(const QStringList& zrodla) {
        for (const QString& pola : zrodla)
            Wynik.DolaczDoSADUzup(*Zrodlo(pola), Opcje);
        Wynik.ZamknijSADUzup(Opcje);
    }

    // The position must exist: nr counts from 0 and is not checked here.
    TSADPozycjaSADu& Pozycja(int nr = 0) { return *Wynik.Pozycje()[nr]; }

    TSADOpcjeSADUzup Opcje;
    TSADUE Wynik;
};

// Each row gives the fields of the first source, those of the second, and a fragment of the
// expected reason. The explanation and the joining itself are both checked, so that they cannot
// drift apart: a named obstacle must also leave two positions. Some rows change the first source
// alone, which shows that the obstacle works from that side too. In the last row descriptions of 1
// and 600 characters are each accepted in a position of their own, but are too long together.
TEST_F(Uzupelniajacy, KazdaPrzeszkodaRozdzielaIMaSwojOpis) {
    const std::tuple<QString, QString, QStringView> przypadki[] = {
        {u"^^P37ProceduraCz1=51"_s, {}, u"obsługa RPS"},
        {u"^^P1Kontekst.Dekl2=B"_s, {}, u"typu X/Y"},
        {{}, u"P31ZnakiINumery.TowarJestSamoch=1"_s, u"samochodem"},
        {u"P31ZnakiINumery.TowarJestSamoch=1"_s, {}, u"samochodem"},
        {{}, u"P31ZnakiINumery.IlosciTow[0].Ilosc=1"_s, u"wpisano ilość"},
        {{}, u"P47Oplaty[1].Typ=A00 P47Oplaty[1].Stawka=5"_s, u"kilka opłat"},
        {{}, u"P47Oplaty[0].Typ=D10"_s, u"typy opłat"},
        {{}, u"P44DodInfo.DokumWymag[0].JmDokum=KGM"_s, u"AGREX"},
        {{}, u"PominOplatyM=1"_s, u"opłat L,M"},
        {{}, u"P34KrajPochodz=US"_s, u"polu 34"},
        {{}, u"P36Preferencje=200"_s, u"polu 36"},
        {{}, u"P37ProceduraCz2=71"_s, u"procedury w polu 37"},
        {{}, u"P37Szczegoly=C07"_s, u"szczegóły"},
        {u"P37ProceduraCz2=21"_s, u"P37ProceduraCz2=21 Kor080BPozaCena=1"_s, u"naprawy"},
        {{}, u"P37JakLiczycPoUszlBier=1"_s, u"uszl. biernym"},
        {{}, u"P43MetWartosc=2"_s, u"polu 43"},
        {u"PodstawaObliczen.TypPodstawyObl=1"_s, {}, u"typy podstaw"},
        {{}, u"P33KodTowaru.KodDodPL[0].Kod=V020"_s, u"polu 33"},
        {{}, u"P39Kontyngent[0].NumerKontyng=1"_s, u"polu 39"},
        {{}, u"P44DodInfo.InfoDod[0].KodInfo=00100"_s, u"informacje"},
        {{}, u"P44DodInfo.SzczegWart[0].Kod=A00PL"_s, u"okoliczności"},
        {{}, u"P47Oplaty[0].Stawka=6"_s, u"opłaty w polu 47"},
        {{}, u"P47Oplaty[0].MP=G"_s, u"opłaty w polu 47"},
        {{}, u"Wyroznik=1"_s, u"wyróżniki"},
        {{}, u"P31ZnakiINumery.Opakowania[99].RodzOpak=CT"_s, u"opakowań"},
        {{}, u"P31ZnakiINumery.Kontenery[99].Numer=K"_s, u"kontenerów"},
        {{}, u"P44DodInfo.DokumWymag[99].KodDokum=N935"_s, u"wymaganych"},
        {{}, u"P40DokumPoprz.DokumPoprz[98].Kod=1"_s, u"poprzednich"},
        {{}, u"DaneAIS.ListaZabezpieczen[0].GRN=G"_s, u"dane AIS"},
        {u"P31ZnakiINumery.OpisTowaru=a"_s, u"P31ZnakiINumery.OpisTowaru="_s + QString(600, u'b'), u"za długi"},
    };
    for (const auto& [pierwsze, drugie, powod] : przypadki) {
        Wynik.UtworzSADUzup(Opcje);
        // Kept in a variable because the same source is needed twice, for the explanation and for
        // the joining.
        const auto zrodlo = Zrodlo(drugie);
        Wynik.DolaczDoSADUzup(*Zrodlo(pierwsze), Opcje);
        // Asked before the second source is joined, while the result holds just the position that
        // it is compared with.
        const QString opis = Wynik.DlaczegoNiepolaczone(Pozycja(), *zrodlo->Pozycje()[0], Opcje);
        EXPECT_TRUE(opis.contains(powod)) << powod << ": " << QStringView(opis);
        Wynik.DolaczDoSADUzup(*zrodlo, Opcje);
        EXPECT_EQ(Wynik.IlePozycjiSADu(), 2) << powod;
    }
}

// Six sources become one position: value 6 * 100 = 600 and net mass 6 * 2 = 12. One source states
// a gross mass of 5 and the other five count with their net mass of 2, which gives 5 + 5 * 2 = 15.
// The duty is 5 * 20 = 100, as one source has its amount set to 0.
TEST_F(Uzupelniajacy, NieistotneRozniceNieRozdzielaja) {
    // Without this option the source with A00PL would stand in a position of its own, as the table
    // of obstacles shows.
    Opcje.SetBrakOTJakoA00PL(true);
    Zbuduj({{}, u"P44DodInfo.SzczegWart[0].Kod=A00PL"_s, u"P44DodInfo.InfoDod[0].KodInfo=1PL03"_s,
        u"P47Oplaty[0].MP=L P47Oplaty[0].Kwota=0"_s, u"P35MasaBrutto=5"_s, {}});
    EXPECT_EQ(Spis(Wynik.Pozycje(), {u"P42WartoscPozycji", u"P38MasaNetto", u"P35MasaBrutto", u"MasaBruttoPom"}),
        u"600 12 15"_s);
    EXPECT_EQ(Wynik.ZestawySADu().SumaP35Brutto(), 15);
    EXPECT_EQ(Wynik.ZestawySADu().SumaNalCelnych(), 100);
}

// The unit of the first source that has one is kept and later quantities are converted to it: 500
// kg and 2 t give 2500 kg, or 2.5 t in the other order.
TEST_F(Uzupelniajacy, IlosciUzupelniajaceSumujaSieWJednejJednostce) {
    const TJednostkiTestowe jednostki;
    const QString kg = u"P41IloscUzupJm=500 P41NazwaUzupJm=kg"_s, t = u"P41IloscUzupJm=2 P41NazwaUzupJm=t"_s;
    // A source with neither quantity nor unit is passed over. A unit that cannot be converted, or
    // a unit without a quantity, clears the total but leaves the unit, and a good quantity that
    // follows does not bring the total back.
    const std::pair<QStringList, QString> przypadki[] = {{{kg, t}, u"2500 kg"_s}, {{t, kg}, u"2.5 t"_s},
        {{{}, kg, {}}, u"500 kg"_s}, {{kg, u"P41IloscUzupJm=2 P41NazwaUzupJm=beczka"_s, kg}, u"kg"_s},
        {{kg, u"P41NazwaUzupJm=kg"_s, kg}, u"kg"_s}};
    for (const auto& [zrodla, pole41] : przypadki) {
        // Zbuduj adds to whatever the result holds, so each case needs a newly opened one.
        Wynik.UtworzSADUzup(Opcje);
        Zbuduj(zrodla);
        EXPECT_EQ(Spis(Wynik.Pozycje(), {u"P41IloscUzupJm", u"P41NazwaUzupJm"}), pole41);
    }
}

// The rate of 200 for 100 USD makes 2 for one, against 4 for one EUR. So 100 USD become 100 * 2 /
// 4 = 50 EUR and the joined value is 150, while the statistical value is 100 * 4 + 100 * 2 = 600.
TEST_F(Uzupelniajacy, WartosciZInnejWalutySaPrzeliczane) {
    const TKursyTestowe kursy;
    const QString dolary = u"^^P22WalutaSADu=USD "_s;
    const QString kurs = u"^^P22KursyWalut[1].Waluta=USD ^^P22KursyWalut[1].Kurs=200 ^^P22KursyWalut[1].Mnoznik=100"_s;
    Zbuduj({{}, dolary + kurs});
    EXPECT_EQ(Spis(Wynik.Pozycje(), {u"P42WartoscPozycji", u"P46WartStatystyczna"}), u"150 600"_s);
    // This source is in USD but brings no rate for it. Joining must fail with an error and leave
    // the result with the one position that it had.
    EXPECT_EQ(TrescBledu([&] { Wynik.DolaczDoSADUzup(*Zrodlo(dolary), Opcje); }),
        u"Brak kursu do przeliczenia SAD-u z USD na EUR"_s);
    EXPECT_EQ(Wynik.IlePozycjiSADu(), 1);
}

// The second source lists the same two quotas in reverse order, so adding them by place would give
// wrong sums. Matched by number, quota 1 gets 1 + 1 = 2 and quota 50 gets 50 + 50 = 100.
TEST_F(Uzupelniajacy, KontyngentySumujaSieWgNumerow) {
    const QString wzor = u"P39Kontyngent[0].NumerKontyng=%1 P39Kontyngent[0].WnioskIlosc=%1 "
                         u"P39Kontyngent[1].NumerKontyng=%2 P39Kontyngent[1].WnioskIlosc=%2"_s;
    Zbuduj({wzor.arg(1).arg(50), wzor.arg(50).arg(1)});
    EXPECT_EQ(Spis(Pozycja().P39Kontyngent(), {u"NumerKontyng", u"WnioskIlosc"}), u"1 2|50 100"_s);
}

// Two sources with DE are worth 10 each and one with PL is worth 21, so the two ways of weighing
// disagree. The country in box 21 follows the number of sources, two against one, and the place in
// box 20 follows the value, 21 against 20. The principal Z is not carried over, although the three
// sources agree on it.
TEST_F(Uzupelniajacy, DaneNaglowkaWybieraWiekszosc) {
    const QString wzor =
        u"^^P1Kontekst.DoPUESC=1 ^^P21TranspNaGranicy.Kraj=%1 ^^P20WarDostawy.Miejsce=%1 "
        u"^^P18Transport.Znaki=%1 ^^P18Transport.Kraj=PL ^^Zleceniodawca.Nazwa=Z P42WartoscPozycji=%2"_s;
    Opcje.WpiszDane({u"NazwaSkrocRej", u"TylkoYCLE", u"SkracajOpis"}, {u"R", true, false});
    Zbuduj({wzor.arg(u"DE").arg(10), wzor.arg(u"DE").arg(10), wzor.arg(u"PL").arg(21)});
    EXPECT_EQ(Wynik.P21TranspNaGranicy().Kraj() + Wynik.P20WarDostawy().Miejsce(), u"DEPL"_s);
    EXPECT_EQ(Wynik.P18Transport().Znaki() + Wynik.P18Transport().Kraj(), u"PL"_s);
    EXPECT_FALSE(Wynik.GetMaWartosc(TSADUE::nrZleceniodawca));
    // The result keeps its options as text. Read back, they show TylkoYCLE alone: NazwaSkrocRej is
    // not a saved field, and SkracajOpis was set to false, which counts as empty.
    TSADOpcjeSADUzup zapisane;
    zapisane.SetJakoString(Wynik.PolaDodSADu().ReadPoleString(u"OpcjeSADUzup"));
    EXPECT_TRUE(zapisane.TylkoYCLE() && zapisane.PolaPusteOprocz({TSADOpcjeSADUzup::nrTylkoYCLE}));
}

// The first two sources share a code and become one position, while the third stays apart and is
// sorted first because its code is 1. The number from VizovoOGL turns into a 9DK8 document, and
// 6DK2 turns into N935. Documents with the same number F merge and their remarks are put together
// as a;b.
TEST_F(Uzupelniajacy, DokumentyLaczaSieAWspolneStojaWszedzie) {
    const QString wzor = u"^^ZestawySADu[0].DaneCeliny.VizovoOGL=%1 P44DodInfo.DokumWymag[0].KodDokum=6DK2 "
                         u"P44DodInfo.DokumWymag[0].NrDokum=%2 P44DodInfo.DokumWymag[0].UwagiDokum=%1 "
                         u"P44DodInfo.DokumWymag[1].KodDokum=C514 P44DodInfo.DokumWymag[1].NrDokum=P "
                         u"P31ZnakiINumery.Kontenery[0].Numer=K P33KodTowaru.KodCN=%3"_s;
    Opcje.WpiszDane({u"NrWCelinieDo44", u"PosortujWynik"}, {true, true});
    Zbuduj({wzor.arg(u"a", u"F", u"2"), wzor.arg(u"b", u"F", u"2"), wzor.arg(u"c", u"G", u"1")});
    ASSERT_EQ(Spis(Wynik.Pozycje(), {u"P33KodTowaru.KodCN"}), u"1|2"_s);
    const TSADListaDokumPola44& dokumenty = DokumWymagPozycji(Pozycja(1));
    EXPECT_EQ(Spis(dokumenty, {u"KodDokum", u"NrDokum", u"UwagiDokum"}), u"9DK8 a|9DK8 b|C514 P|N935 F a;b"_s);
    // C514 P stands in both positions, so it is marked as being everywhere; N935 F stands in one
    // of them and is not.
    EXPECT_TRUE(dokumenty[2]->Wszedzie() && !dokumenty[3]->Wszedzie());
    // A document that stands everywhere has the same identifier in each position. In the first
    // position it has index 1, since one 9DK8 document comes before it there instead of two.
    EXPECT_EQ(dokumenty[2]->IDDokum(), DokumWymagPozycji(Pozycja())[1]->IDDokum());
    EXPECT_TRUE(Pozycja().P31ZnakiINumery().Kontenery()[0]->Wszedzie());
    EXPECT_EQ(Wynik.P19Kontenery(), 1);
}

// The two positions have different codes and name the same documents. With quantities 5 and 10
// each keeps its own and the mark for everywhere stays off. With 5 and 5 the mark is set, and the
// quantity remains 5 rather than being added up.
TEST_F(Uzupelniajacy, DokumentZWlasnaIlosciaZostajePrzySwojejPozycji) {
    // Both patterns end in a space, because they are put one after another and Zrodlo splits
    // fields at spaces.
    const QString wymagany = u"P44DodInfo.DokumWymag[%1].KodDokum=C601 P44DodInfo.DokumWymag[%1].NrDokum=P "
                             u"P44DodInfo.DokumWymag[%1].JmDokum=KGM P44DodInfo.DokumWymag[%1].IloscDokum=%2 "_s;
    const QString poprzedni = u"P40DokumPoprz.DokumPoprz[0].Kategoria=X P40DokumPoprz.DokumPoprz[0].Kod=337 "
                              u"P40DokumPoprz.DokumPoprz[0].Numer=1 P40DokumPoprz.DokumPoprz[0].Ilosc=%1 "_s;
    for (const bool rozne : {true, false}) {
        Wynik.UtworzSADUzup(Opcje);
        const int druga = rozne ? 10 : 5;
        Zbuduj({wymagany.arg(0).arg(5) + poprzedni.arg(5),
            wymagany.arg(0).arg(druga) + poprzedni.arg(druga) + u"P33KodTowaru.KodCN=2"_s});
        for (const int nr : {0, 1}) {
            const int ilosc = nr == 0 ? 5 : druga;
            EXPECT_EQ(DokumWymagPozycji(Pozycja(nr)).GetIleObiektow(), 1);
            EXPECT_TRUE(DokumWymagPozycji(Pozycja(nr))[0]->MaCechy({u"IloscDokum", u"Wszedzie"}, {ilosc, !rozne}));
            EXPECT_TRUE(DokumPoprzPozycji(Pozycja(nr))[0]->MaCechy({u"Ilosc", u"JestWszedzie"}, {ilosc, !rozne}));
        }
    }
}

// A source of type C gives a result of type Y, whose position points back to its origin with an
// SDE document that carries the source's number N1 and its position 1. The duty type A10 becomes
// A00 with the amount unchanged.
TEST_F(Uzupelniajacy, DoNiekompletnychWskazujeZrodlaDokumentemY) {
    Zbuduj({u"^^P1Kontekst.Dekl2=C ^^P1Kontekst.DoPUESC=1 ^^ZestawySADu[0].DaneCeliny.VizovoOGL=N1 "
            u"P47Oplaty[0].Typ=A10"_s});
    EXPECT_EQ(Wynik.Kontekst().Dekl2(), u"Y"_s);
    EXPECT_EQ(Spis(DokumPoprzPozycji(Pozycja()), {u"Kod", u"Numer", u"DaneDokPoprzAIS.ListaPozycji"}), u"SDE N1 1"_s);
    EXPECT_EQ(Spis(Pozycja().P47Oplaty(), {u"Typ", u"Kwota"}), u"A00 20"_s);
}

TEST_F(Uzupelniajacy, ZamkniecieDopisujeInformacjeDodatkowe) {
    // Builds a new result from the given sources and returns the information codes of its first
    // position. It reads Opcje through this, so options changed between calls take effect.
    const auto kody = [this](const QStringList& zrodla) {
        Wynik.UtworzSADUzup(Opcje);
        Zbuduj(zrodla);
        return Spis(InfoDodPozycji(Pozycja()), {u"KodInfo"});
    };
    const QString ais = u"^^P1Kontekst.DoPUESC=1 "_s;
    // Code 00200 appears when the sources have different consignees or consignors and go to PUESC.
    // Two equal sources do not get it, nor do different consignees without DoPUESC.
    EXPECT_FALSE(kody({ais, ais}).contains(u"00200"));
    EXPECT_TRUE(kody({ais, ais + u"^^P8Odbiorca.Firmy[0].Nazwa=Inny"_s}).contains(u"00200"));
    EXPECT_TRUE(kody({ais, ais + u"^^P2Nadawca.Firmy[0].Nazwa=Inny"_s}).contains(u"00200"));
    EXPECT_FALSE(kody({{}, u"^^P8Odbiorca.Firmy[0].Nazwa=Inny"_s}).contains(u"00200"));

    const QString pwd = u"^^P1Kontekst.WymaganiePWD.Wymaga=%1"_s;
    // Code 1PL18 needs both the option and Wymaga equal to 0. This check has to stand before the
    // option is set, because the option then holds until the end of the test.
    EXPECT_FALSE(kody({pwd.arg(0)}).contains(u"1PL18"));
    Opcje.SetObowiazInstrSAD2_1(true);
    EXPECT_TRUE(kody({pwd.arg(0)}).contains(u"1PL18"));
    EXPECT_FALSE(kody({pwd.arg(1)}).contains(u"1PL18"));
}

// The cases come in pairs that differ in one detail. Procedure 40 51 takes the entry date when F44
// is present, and 61 31 with F04 takes it when 1PL16 is present as well.
TEST_F(Uzupelniajacy, NiektoreProceduryLiczaSieNaDzienWpisu) {
    const std::pair<QString, bool> przypadki[] = {
        {u"^^P37ProceduraCz1=40 P37ProceduraCz2=51 P37Szczegoly=F44"_s, true},
        {u"^^P37ProceduraCz1=40 P37ProceduraCz2=51"_s, false},
        {u"^^P37ProceduraCz1=61 P37ProceduraCz2=31 P37Szczegoly=F04 P44DodInfo.InfoDod[0].KodInfo=1PL16"_s, true},
        {u"^^P37ProceduraCz1=61 P37ProceduraCz2=31 P37Szczegoly=F04"_s, false},
    };
    for (const auto& [pola, naDzienWpisu] : przypadki) {
        Wynik.UtworzSADUzup(Opcje);
        Zbuduj({u"^^P1Kontekst.DoPUESC=1 "_s + pola});
        EXPECT_EQ(Pozycja().DaneAIS().DataDoKalkulacji1() == Opcje.DataWpisu(), naDzienWpisu) << QStringView(pola);
    }
}

// Each source is worth 100 and has a correction 080B of 30. If it is marked as outside the price,
// the values stay whole and merge into 200. If not, it is taken off, 100 - 30 = 70, and the two
// positions stay apart. In both cases the resulting position is marked as having the correction
// outside its price.
TEST_F(Uzupelniajacy, WartoscWgB05NieObejmujeSurowcow) {
    for (const bool pozaCena : {false, true}) {
        Wynik.UtworzSADUzup(Opcje);
        for (int raz = 0; raz < 2; ++raz) {
            const auto zrodlo = Zrodlo(u"^^P37ProceduraCz1=61 P37ProceduraCz2=21 P37Szczegoly=B05"_s);
            zrodlo->Pozycje()[0]->SetKor080BPozaCena(pozaCena);
            zrodlo->Pozycje()[0]->P44DodInfo().KorektyZrodlowe().DodajNowaKorekte(u"080B"_s, u"EUR"_s, 30);
            Wynik.DolaczDoSADUzup(*zrodlo, Opcje);
        }
        EXPECT_EQ(Spis(Wynik.Pozycje(), {u"P42WartoscPozycji"}), pozaCena ? u"200"_s : u"70|70"_s);
        EXPECT_TRUE(Pozycja().Kor080BPozaCena());
    }
}

// In the first half the test sets up no dictionary of descriptions, and the position gets a fixed
// placeholder text. In the second half the entry for 8471 is found for the code 84713000. The
// source's own description is replaced in both.
TEST_F(Uzupelniajacy, OpisWgKoduPochodziZeSlownikaHosta) {
    Opcje.SetSposobGenPola31(TSADOpcjeGrupow::OpisWgKoduCN);
    Zbuduj({u"P31ZnakiINumery.OpisTowaru=laptop"_s});
    EXPECT_EQ(Pozycja().P31ZnakiINumery().OpisTowaru(), u"(opis wg słownika)"_s);

    // Must stay in scope until the result is closed, since the description comes from it.
    TOpisyTowarowTestowe opisy;
    opisy.Opisy[u"8471"_s] = {u"Komputery"_s};
    Wynik.UtworzSADUzup(Opcje);
    Zbuduj({u"P31ZnakiINumery.OpisTowaru=laptop"_s});
    EXPECT_EQ(Pozycja().P31ZnakiINumery().OpisTowaru(), u"Komputery"_s);
}

TEST_F(Uzupelniajacy, KtoreDokumentyPoprzedniePrzechodza) {
    // Adds a document to a fresh source and asks whether it would pass. The source is held in a
    // variable because the document belongs to it.
    const auto przechodzi = [this](const QString& kategoria, const QString& kod, const QString& pola = {}) {
        const auto sad = Zrodlo(pola);
        return Wynik.DokPoprzDoSADuUzup(
            sad->Pozycje()[0]->P40DokumPoprz().DokumPoprz().DajDokument(kategoria, kod, u"1"_s), Opcje);
    };
    const QString powiadomienie = u"^^ZestawySADu[0].DaneCeliny.VizovoNrPowiad=P"_s;
    EXPECT_FALSE(przechodzi(u"Y"_s, u"CLE"_s));
    EXPECT_TRUE(przechodzi(u"Z"_s, u"MRN"_s) && przechodzi(u"X"_s, u"337"_s, powiadomienie));
    // The option and the new kind of declaration turn two answers round: Z MRN, and X 337 from a
    // source with a notification number, passed before and now do not. X 337 without that number
    // passes.
    Opcje.SetObowiazInstrSAD2_1(true);
    Wynik.P1Kontekst().WpiszDane({u"TypSADu", u"DoPUESC"}, {u"H", true});
    EXPECT_TRUE(przechodzi(u"X"_s, u"337"_s));
    EXPECT_FALSE(przechodzi(u"Z"_s, u"MRN"_s) || przechodzi(u"X"_s, u"337"_s, powiadomienie));
}

TEST_F(Uzupelniajacy, DokumentPoprzedniJestTenSamTylkoZTymSamymNumeremVizovo) {
    // The position is full, and two of its documents differ in nothing but NrVizovo.
    for (const auto& [numer, pozycji] : {std::pair(u"A"_s, 1), {u"B"_s, 1}, {u"C"_s, 2}}) {
        Wynik.UtworzSADUzup(Opcje);
        const auto zrodlo = Zrodlo();
        // Joining a source that carries A or B finds its document in the full list and needs no
        // new entry, so there is one position. C would be entry number 100, so the source gets a
        // second position.
        zrodlo->Pozycje()[0]->P40DokumPoprz().DokumPoprz().DajDokument(u"X"_s, u"1"_s, u"1"_s).SetNrVizovo(numer);
        Wynik.DolaczDoSADUzup(*zrodlo, Opcje);
        TSADListaDokumPoprz& dokumenty = Pozycja().P40DokumPoprz().DokumPoprz();
        // The first document came from the source with the number under test, so it is set to A
        // again to make the list the same in the three rounds.
        dokumenty[0]->SetNrVizovo(u"A"_s);
        static_cast<TSADDokumPoprz&>(dokumenty.DopiszObiekt(*dokumenty[0], 1)).SetNrVizovo(u"B"_s);
        while (dokumenty.GetIleObiektow() < 99)
            dokumenty.DajDokument(u"X"_s, u"2"_s, QString::number(dokumenty.GetIleObiektow()));
        Wynik.DolaczDoSADUzup(*zrodlo, Opcje);
        EXPECT_EQ(Wynik.IlePozycjiSADu(), pozycji) << QStringView(numer);
    }
}

// The exporter is a reference to a firm of the source, and each source is destroyed at the end of
// its round. The result must therefore refer to its own firm. Both rounds use different objects
// with the same content, and they still have to merge into one position.
TEST_F(Uzupelniajacy, EksporterPozycjiJestWlasnaFirma) {
    for (int raz = 0; raz < 2; ++raz) {
        const auto zrodlo = Zrodlo();
        zrodlo->Pozycje()[0]->DaneAIS().SetEksporterTow(zrodlo->P2Nadawca().Firmy()[0]);
        Wynik.DolaczDoSADUzup(*zrodlo, Opcje);
    }
    ASSERT_EQ(Wynik.IlePozycjiSADu(), 1);
    EXPECT_EQ(Pozycja().DaneAIS().EksporterTow(), Wynik.P2Nadawca().Firmy()[0]);
}

}  // namespace
