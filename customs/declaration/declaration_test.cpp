#include "customs/declaration/documents/box44_documents.h"
#include "customs/declaration/invoices/invoice_goods.h"
#include "customs/declaration/invoices/invoices.h"
#include "customs/declaration/parties/firms.h"
#include "customs/declaration/permits/permit_numbers.h"
#include "customs/declaration/positions/position_details.h"
#include "customs/declaration/records/errors_and_places.h"
#include "customs/declaration/rules/common_rules.h"
#include "customs/declaration/sets/import_data.h"
#include "customs/declaration/sets/transit_export_data.h"
#include "customs/declaration/transport/transport.h"
#include "testing/customs/declaration_builder.h"
#include "testing/printing.h"
#include "testing/station.h"
#include <thread>

TEST(Deklaracja, ZestawyIdaZaPozycjami) {
    const auto sad = NowySAD(u"A"_s);
    EXPECT_EQ(sad->ZestawySADu().GetIleObiektow(), 1);
    for (int i = 0; i < 100; ++i)
        sad->PozycjeSADu().Dodaj();
    EXPECT_EQ(sad->ZestawySADu().GetIleObiektow(), 2);
    EXPECT_FALSE(sad->ZestawySADu()[1]->GetMaWartosc(-1));  // no identifier, no number
    sad->PozycjeSADu().SkrocListe(99);
    EXPECT_EQ(sad->ZestawySADu().GetIleObiektow(), 1);
}

TEST(Deklaracja, ChronionyZestawPrzezywaBrakPozycji) {
    const auto sad = TBudowaSADu::Eksport().Zestawy(2).Gotowy();
    sad->ZestawySADu()[1]->DaneECS().SetMRN(u"24PL1"_s);
    {
        const TOchronaZestawow ochrona(*sad);
        sad->PozycjeSADu().SkrocListe(0);
        EXPECT_EQ(sad->ZestawySADu().GetIleObiektow(), 2);
        sad->PozycjeSADu().DajLubDodaj(1);
    }
    EXPECT_EQ(sad->DajMRN(1), u"24PL1"_s);
    EXPECT_EQ(sad->DajMRN(2), QString());
}

TEST(Deklaracja, PolaTransportuZnajaSwojNumerAListyKodowSaPosortowane) {
    TSADUE sad;
    EXPECT_EQ(sad.P18Transport().NrPolaSAD(), 18);
    EXPECT_EQ(sad.P21TranspNaGranicy().NrPolaSAD(), 21);
    sad.KodyPom24().Wartosc.SetCommaText(u"b,A,B"_s);
    EXPECT_EQ(sad.KodyPom24().Wartosc.CommaText(), u"A,b"_s);

    sad.PrzygotujKodyPomAB();
    sad.KodyPomA().Wartosc.SetCommaText(u"X,a,a"_s);
    sad.KodyPomB().Wartosc.SetCommaText(u"A,A"_s);
    EXPECT_EQ(sad.PorownajKodyPomAB(), 1);
    sad.KodyPomB().Wartosc.Add(u"x"_s);
    EXPECT_EQ(sad.PorownajKodyPomAB(), 0);
    sad.KodyPomA().Wartosc.Add(u"1"_s);
    EXPECT_LT(sad.PorownajKodyPomAB(), 0);
}

TEST(Deklaracja, DataPola54MaPierwszenstwo) {
    const auto sad = TBudowaSADu(u"A"_s)
                         .Z({u"P1Kontekst.DataDekl"}, {EncodeDate(2014, 12, 31)})
                         .Faktura(u"1"_s, {})
                         .Towar({})
                         .Gotowy();
    EXPECT_TRUE(sad->TenSADJuzZaStary());
    sad->P54MiejsceData().SetData(EncodeDate(2015, 1, 1));
    EXPECT_FALSE(sad->TenSADJuzZaStary());
    EXPECT_EQ(sad->GetVariantowoWgSciezki(u"DataSADu").JakoDataCzas(), EncodeDate(2015, 1, 1));
    EXPECT_GT(sad->DataSprawdzPoprSADu(), EncodeDate(2020, 1, 1));

    const TSADTowarFakt& towar = *sad->FakturySADu()[0]->TowaryFakt()[0];
    EXPECT_EQ(DajDateObiektu(towar), EncodeDate(2014, 12, 31));
    EXPECT_EQ(DajDateSADuRodzica(towar, false), EncodeDate(2015, 1, 1));
    TSADFaktura luzem;
    luzem.SetDataWystawienia(EncodeDate(2001, 2, 3));
    EXPECT_EQ(DajDateObiektu(luzem.TowaryFakt().Dodaj()), EncodeDate(2001, 2, 3));
    EXPECT_EQ(DajDateSADuRodzica(luzem, false), TDateTime());
}

TEST(Deklaracja, KontekstOperacji) {
    const struct {
        QString Typ;
        bool DoPUESC;
        int Rodzaj, TypH6H7;
        TKontekstOperacji BezMRN, ZMRN;
    } przypadki[] = {
        {u"H"_s, true, 0, 0, koAIS_ZC215, koAIS_ZC213},
        {u"H"_s, true, 0, 2, koAIS_ZC215H7, koAIS_ZC213H7},
        {u"H"_s, true, 2, 2, koAIS_PW215, koAIS_PW213},
        {u"H"_s, false, 0, 0, koNieokreslony, koNieokreslony},
        {u"A"_s, true, 0, 0, koAES, koAES},
        {u"G"_s, false, 0, 0, koAES, koAES},
        {u"F"_s, true, 0, 0, koNieokreslony, koNieokreslony},
    };
    for (const auto& p : przypadki) {
        const auto sad = TBudowaSADu(p.Typ)
                             .Z({u"P1Kontekst.DoPUESC", u"P1Kontekst.RodzajSADu", u"P1Kontekst.TypH6H7"},
                                 {p.DoPUESC, p.Rodzaj, p.TypH6H7})
                             .Pozycje(100)
                             .Gotowy();
        EXPECT_EQ(sad->PozycjeSADu().DajRodzica<IKontekstOperacji>()->DajKontekstOperacji(), p.BezMRN);
        sad->ZestawySADu()[1]->StatusCelnyAIS().SetMRNAIS(u"24PL1"_s);
        EXPECT_EQ(sad->DajKontekstOperacji(), p.ZMRN);
    }
}

TEST(Deklaracja, RodzajEZalacznikow) {
    const std::tuple<QStringView, int, QStringView, int> przypadki[] = {{u"F", 1, u"A", 2}, {u"G", 3, u"Z", 1},
        {u"A", 2, u"A", 6}, {u"A", 2, u"C", 2}, {u"H", 0, u"Z", 3}, {u"K", 3, u"A", 3}, {u"H", 0, u"D", 1},
        {u"A", 0, u"X", 4}, {u"I", 0, u"F", 5}, {u"A", 0, u"", 0}};
    for (const auto& [typ, rodzaj, dekl2, wynik] : przypadki)
        EXPECT_EQ(DajTypEZalacznikowSADu(typ, rodzaj, dekl2, false), wynik) << typ << rodzaj << dekl2;
    EXPECT_EQ(DajTypEZalacznikowSADu(u"H", 3, u"Z", true), 1);
}

TEST(Deklaracja, FirmyRozniaSieTylkoTymCoObieMaja) {
    TFirma a, b;
    a.WpiszDane({u"Nazwa", u"TIN", u"Miasto"}, {u"Młyn", u"PL 123-4", u"Kutno"});
    b.WpiszDane({u"Nazwa", u"TIN", u"Miasto", u"REGON"}, {u"MŁYN", u"PL1234", u"Łódź", u"1"});
    EXPECT_EQ(PorownajFirmy(&a, &b), 0);
    EXPECT_LT(PorownajFirmyPol2i8(&a, &b), 0);
    a.SetREGON(u"2"_s);
    EXPECT_GT(PorownajFirmy(&a, &b), 0);
    EXPECT_LT(PorownajFirmy(nullptr, &b), 0);
}

TEST(Deklaracja, DokumentyPozwoleniaIdaZaJegoNumerem) {
    TListaNumPozw numery;
    int nr = -1;
    EXPECT_TRUE(numery.DodajNumPozw(u"PL2"_s, nr));
    numery.GetDokPola44(nr).Dodaj().SetNrPozycjiSAD(7);
    EXPECT_TRUE(numery.DodajNumPozw(u"PL1"_s, nr));
    EXPECT_TRUE(numery.GetDokPola44(nr).ListaPusta());
    EXPECT_FALSE(numery.DodajNumPozw(u"PL2"_s, nr));
    EXPECT_EQ(nr, 1);
    numery.Delete(0);
    EXPECT_EQ(numery.GetDokPola44(0)[0]->NrPozycjiSAD(), 7);
    EXPECT_TRUE(numery.DodajNumPozw(u"pl2"_s, nr));
}

namespace {

class PostepSADu : public TStanowisko {
public:
    void PokazPostep(const QString& tytul) override { Zdarzenia += tytul; }
    void ZmienProcentPostepu(int procent) override { Zdarzenia += QString::number(procent); }
    bool PrzerwanoPostep() override { return true; }
    void UkryjPostep() override { Zdarzenia += u"koniec"_s; }
    QStringList Zdarzenia;
};

}  // namespace

TEST_F(PostepSADu, TylkoWTrakcieOperacjiGlownegoWatku) {
    TSADUE::KrokOperacji(1);
    TSADUE::KoniecOperacji();
    {
        const TOperacjaSADu zewnetrzna(u"a"_s);
        { const TOperacjaSADu wewnetrzna(u"b"_s); }
        TSADUE::KrokOperacji(1, 4);
        std::thread([] {
            const TOperacjaSADu wTle(u"c"_s);
            TSADUE::KrokOperacji(99);
            EXPECT_FALSE(TSADUE::PrzerwanoOperacje());
        }).join();
        EXPECT_TRUE(TSADUE::PrzerwanoOperacje());
    }
    EXPECT_FALSE(TSADUE::PrzerwanoOperacje());
    EXPECT_EQ(Zdarzenia.join(u' '), u"a b koniec 25 koniec"_s);
}
