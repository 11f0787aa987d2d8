/*
 * Checks that an own number survives the way from typed text to context and back, that refused
 * numbers leave nothing behind, and how the LRN is put together. The fixture supplies an import,
 * where the consignee's number sets the length, and a transit with the long layout. Numer reads
 * back what a set actually holds, so the tests see the result of the renumbering and not just the
 * stored parts.
 */
#include "customs/declaration/boxes/header_boxes.h"
#include "customs/declaration/documents/box44_documents.h"
#include "customs/declaration/parties/firms.h"
#include "customs/declaration/positions/position_boxes.h"
#include "customs/declaration/records/errors_and_places.h"
#include "customs/declaration/sets/import_data.h"
#include "customs/declaration/sets/transit_export_data.h"
#include "testing/customs/declaration_builder.h"
#include "testing/printing.h"
#include "testing/station.h"

namespace {

class NumerWlasny : public TStanowisko {
protected:
    // An import whose consignee's number leaves so many characters.
    static std::unique_ptr<TSADUE> ImportZNumerem(int dlugosc) {
        // The identifier used by the rule is two characters longer than the digits given here, so
        // 20 - 7 = 13 digits make 15 characters and leave 22 - 15 = 7.
        return TBudowaSADu(u"H"_s)
            .Data(TBudowaSADu::DzienSADu())
            .Odbiorca({.NIP = QString(20 - dlugosc, u'1')})
            .Zestawy(2)
            .Gotowy();
    }
    static std::unique_ptr<TSADUE> Tranzyt() {
        // The date in box 50 lies in 2023, so numbers of this transit begin with 23 and not with
        // 24.
        return TBudowaSADu(u"F"_s)
            .Z({u"P1Kontekst.DoPUESC", u"P50GlownyZobow.MiejsceData.Data"}, {true, EncodeDate(2023, 5, 6)})
            .Pozycje(100)
            .Gotowy();
    }
    static QString Numer(TSADUE& sad, int nrZestawu) {
        return sad.ZestawySADu()[nrZestawu]->DaneCeliny().VizovoNrSADu();
    }
};

}  // namespace

TEST_F(NumerWlasny, WpisanyNumerWracaWZestawachKazdejDlugosci) {
    // A row holds the typed number, the counter read from it and the number expected in the second
    // set. For 24S1ABC00 the branch is 1, the counter ABC0 is 481248 in base 36, and the last
    // character is the set.
    const std::tuple<QString, int, QString> przypadki[] = {{u"24SA0"_s, 10, u"24SA1"_s}, {u"24S100"_s, 36, u"24S101"_s},
        {u"24S00Z0"_s, 35, u"24S00Z1"_s}, {u"24S20010"_s, 1, u"24S20011"_s}, {u"24S1ABC00"_s, 481248, u"24S1ABC01"_s},
        {u"24SZ00020K"_s, 2, u"24SZ00021K"_s}, {u"23IE0153000A0Z"_s, 10, u"23IE0153000A1Z"_s}};
    for (const auto& [numer, licznik, drugi] : przypadki) {
        const auto sad = numer.size() == 14 ? Tranzyt() : ImportZNumerem(int(numer.size()));
        // The flag is set beforehand so that its clearing by the typed number can be seen.
        sad->P1Kontekst().SetNrWlasnyWgNumeratora(true);
        QString blad;
        EXPECT_TRUE(sad->ZmienNrWlasny(numer, blad)) << blad;
        EXPECT_EQ(sad->Kontekst().IDNruWlas(), licznik);
        EXPECT_FALSE(sad->Kontekst().GetMaWartosc(TSADKontekst::nrNrWlasnyWgNumeratora));
        EXPECT_EQ(Numer(*sad, 0), numer);
        EXPECT_EQ(Numer(*sad, 1), drugi);
    }
    // Four characters are one fewer than the shortest layout needs.
    EXPECT_THROW(ImportZNumerem(4)->ObliczMaksDlNruWlasnego(), QVException);
}

TEST_F(NumerWlasny, ZbudowanyNumerPrzechodziSprawdzenie) {
    for (const QString& typ : {u"A"_s, u"F"_s, u"G"_s, u"H"_s}) {
        for (const bool doPUESC : {false, true}) {
            const auto sad = Tranzyt();
            // Types other than transit take the year from box 54, so both dates are needed for the
            // whole loop.
            sad->P54MiejsceData().SetData(TBudowaSADu::DzienSADu());
            // The identifier exceeds 36^4 = 1679616, more than the four characters of the counter
            // can hold, and the number built from it must still pass.
            sad->P1Kontekst().WpiszDane({u"TypSADu", u"DoPUESC", u"IDSADu"}, {typ, doPUESC, 5'000'000});
            QString blad;
            EXPECT_TRUE(sad->ZmienNrWlasny(Numer(*sad, 1), blad)) << typ << blad;
        }
    }
}

TEST_F(NumerWlasny, PierwszyBladNumeruNiczegoNieZmienia) {
    const std::pair<QString, QString> przypadki[] = {
        {u"24S1"_s, u"numer własny musi mieć długość 10 znaków"_s},
        {u"23S1000100"_s, u"nr własny powinien zaczynać się od cyfr 24"_s},
        {u"24X1000100"_s, u"3 znakiem numeru musi być S"_s},
        {u"24S1a00120"_s, u"błędny 9. znak numeru: \"2\" (dopuszczalne znaki to 01)"_s},
        {u"24S1a00110"_s,
            u"błędny 5. znak numeru: \"a\" (dopuszczalne znaki to 0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZ)"_s},
    };
    const auto sad = ImportZNumerem(10);
    QString blad;
    for (const auto& [numer, tekst] : przypadki) {
        EXPECT_FALSE(sad->ZmienNrWlasny(numer, blad));
        EXPECT_EQ(blad, tekst);
    }
    // None of the refused numbers has left an identifier in the context.
    EXPECT_FALSE(sad->MaIdentyfikator());
    EXPECT_FALSE(NowySAD(u"F"_s)->ZmienNrWlasny(u"24S1000100"_s, blad));
    EXPECT_EQ(blad, u"brak daty w polu 50"_s);
}

TEST_F(NumerWlasny, SprostowanieZmieniaOstatniZnak) {
    const auto dlugi = TBudowaSADu::Eksport().Kontekst({u"IDSADu=36"_s, u"IDLosowy=35"_s}).Gotowy();
    // The last character moves on by the number of the correction and wraps round: (35 + 2) mod 36
    // = 1.
    EXPECT_EQ(dlugi->ZestawySADu()[0]->ZbudujNrWlasnyZestawu(0, 2), u"24S0001001"_s);
    const auto krotki = ImportZNumerem(7);
    // A short number has no random character, so the correction goes into the set character: 1 + 3
    // * 2 sets = 7. The question marks stand for the counter of a declaration without an
    // identifier.
    EXPECT_EQ(krotki->ZestawySADu()[1]->ZbudujNrWlasnyZestawu(1, 3), u"24S???7"_s);
}

TEST_F(NumerWlasny, WiecejZestawowNizZnakow) {
    const auto sad = TBudowaSADu::Eksport().Kontekst({u"IDSADu=1"_s, u"IDLosowy=0"_s}).Zestawy(37).Gotowy();
    // The alphabet has 36 characters, so index 36 has none and gets a question mark along with the
    // message. Index 35 still gets Z, and its number is accepted below.
    EXPECT_EQ(Numer(*sad, 36), u"24S00001?0"_s);
    EXPECT_EQ(Komunikaty, QStringList{u"UWAGA!\rBłąd krytyczny : za duży nr zestawu = 37!"_s});
    QString blad;
    EXPECT_TRUE(sad->ZmienNrWlasny(Numer(*sad, 35), blad));
}

TEST_F(NumerWlasny, LRNZZestawuZKarnetuAlboZNumeruZobowiazanego) {
    const auto sad = Tranzyt();
    sad->P1Kontekst().WpiszDane({u"IDSADu", u"IDLosowy"}, {1, 0});
    sad->P50GlownyZobow().GlZobow().SetEORI(u"PL123456321800000"_s);
    sad->Pozycje()[99]->P44DodInfo().DokumWymagWPT().DajDokumWPT(u"952"_s, u"XB1"_s);
    // The five zeros at the end of the EORI number are dropped before the own number is joined to
    // it.
    EXPECT_EQ(sad->DajNrLRN(0), u"PL123456321823IE0150000100"_s);
    // The second set takes its LRN from document 952 in the last position, until an LRN of its own
    // takes precedence.
    EXPECT_EQ(sad->DajNrLRN(1), u"XB1"_s);
    sad->ZestawySADu()[1]->DaneNCTS().SetLRN(u"L"_s);
    EXPECT_EQ(sad->DajNrLRN(1), u"L"_s);
    EXPECT_EQ(sad->DajNrLRN(-1), QString());
    sad->P50GlownyZobow().Przedstawiciel().SetTIN(u"DE999"_s);
    // The TIN of the representative takes the place of the number from the EORI.
    EXPECT_EQ(sad->DajNrLRN(0), u"DE99923IE0150000100"_s);
}
