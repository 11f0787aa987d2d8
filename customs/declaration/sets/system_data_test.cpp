#include "customs/declaration/positions/position_reading.h"
#include "customs/declaration/sets/import_data.h"
#include "customs/declaration/sets/transit_export_data.h"
#include "testing/customs/declaration_builder.h"
#include "testing/customs/list_text.h"
#include "testing/printing.h"

TEST(MRNEksportu, ListaIdzieZaPolem40AStatusyZostaja) {
    const auto sad = TBudowaSADu(u"F"_s).Z({u"P1Kontekst.UCZgloszenia"}, {u"PL441020"}).Pozycje(2).Gotowy();
    const QString obcy = u"24PL301010E1"_s, inny = u"24DE000001E2"_s;
    for (TSADPozycjaSADu& pozycja : sad->PozycjeSADu())
        pozycja.P40DokumPoprz().DokumPoprzWPT().DajDokument(u"EX"_s, obcy);
    TSADListaDokPoprzWPT& dokumenty = sad->PozycjeSADu()[1]->P40DokumPoprz().DokumPoprzWPT();
    dokumenty.DajDokument(u"EX"_s, u"24PL441020E3"_s);  // of the same office
    dokumenty.DajDokument(u"ZZZ"_s, u"24PL301010E4"_s);
    TSADZestawNCTS& ncts = sad->ZestawySADu()[0]->DaneNCTS();
    const auto tekst = [&] { return TekstListy(ncts.ListaMRNEksport(), {TMRNEksport::nrMRN, TMRNEksport::nrStatus}); };
    EXPECT_EQ(ncts.WyznaczMRNEksportStatus(), 1);
    EXPECT_EQ(tekst(), obcy + u"/1"_s);

    ncts.ListaMRNEksport()[0]->SetStatus(3);
    dokumenty.DajDokument(u"EU"_s, inny);
    EXPECT_EQ(ncts.WyznaczMRNEksportStatus(), 10);
    EXPECT_EQ(tekst(), obcy + u"/3 "_s + inny + u"/1"_s);
    dokumenty.UsunDokumOKodzie(u"EU");
    EXPECT_EQ(ncts.WyznaczMRNEksportStatus(), 3);

    sad->P1Kontekst().SetRodzWybMRNEksport(1);
    ncts.WyznaczMRNEksportStatus();
    EXPECT_EQ(ncts.ListaMRNEksport().GetIleObiektow(), 3);
    sad->P1Kontekst().SetTypSADu(u"A"_s);
    EXPECT_EQ(ncts.WyznaczMRNEksportStatus(), 0);
    EXPECT_EQ(tekst(), QString());
}

// For each field: "k" a message, "w" the entry, "+" only the answer, "-" nothing.
template<class T> static QString SkutkiZmian() {
    QString skutki;
    for (int nrPola = 0; nrPola <= T::KlasaStat().OstatniePole(); ++nrPola) {
        T stare, nowe;
        nowe.SetVariantowo(nrPola, 1);
        bool kom = true, wpis = true;
        const bool zmiana = stare.ZmianyFlagWyslany(kom, wpis, nowe);
        skutki += !zmiana ? u'-' : kom ? u'k' : wpis ? u'w' : u'+';
    }
    return skutki;
}

TEST(FlagiWyslania, KtoreZmianySieLicza) {
    EXPECT_EQ(SkutkiZmian<TStatusWyslaniaKomNCTS>(), u"kkkw"_s);
    EXPECT_EQ(SkutkiZmian<TStatusWyslaniaKomECS>(), u"kkkwk-"_s);
    EXPECT_EQ(SkutkiZmian<TStatusWyslaniaKomImp>(), u"+kkw"_s);
    EXPECT_EQ(SkutkiZmian<TStatusWyslaniaPowAIS>(), u"++kkw"_s);
}

TEST(DaneImportu, SkrotNumeru) {
    TSADZestawCeliny dane;
    for (const auto& [numer, skrot] :
        {std::pair(u"OGL/441020/00/1"_s, u"OG441020001"_s), {u"PWD/1/2"_s, u"PW12"_s}, {u"X/OGL"_s, u"X/OGL"_s}}) {
        dane.SetVizovoOGL(numer);
        EXPECT_EQ(dane.DajSkrotVizovoOGL(), skrot);
    }
}

TEST(DaneImportu, NumerAEO) {
    const std::pair<QString, QStringView> przypadki[] = {{u"PLAEOF123456789012"_s, u""},
        {u"PLAEOF123456789012a"_s, u""}, {u"DEAEOC1"_s, u""}, {u"PLAEOF1234567890123"_s, u"błędny numer AEO (spodz"},
        {u"PLAEOX123456789012"_s, u"błędny numer AEO - pow"}, {u"P"_s, u"błędny numer AEO - pow"},
        {u"DEAEOS"_s + QString(30, u'1'), u"za długi numer AEO (max. 35"}};
    for (const auto& [numer, poczatek] : przypadki) {
        QString blad = u"stary"_s;
        EXPECT_EQ(SprawdzNumerAEO(numer, blad), poczatek.isEmpty()) << numer;
        EXPECT_EQ(blad.left(poczatek.size()), poczatek);
    }
}
