// Emptying what the kind of a declaration does not fill.
#include "customs/declaration/boxes/header_boxes.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/emptying/emptying.h"
#include "customs/declaration/forms/wpr1.h"
#include "customs/declaration/parties/box2_8_firms.h"
#include "customs/declaration/positions/position_details.h"
#include "customs/declaration/positions/position_reading.h"
#include "customs/declaration/security/security_data.h"
#include "customs/declaration/sets/set.h"
#include "customs/declaration/transport/transport.h"

namespace {

// Ties a box to the fields that are cleared when the rules answer NieWypelniac for it. `Czesc`
// picks a part of the box, and it stays 0 where the table names none.
struct TPolaRubryki {
    int NrPolaSAD;
    // Each entry is a field number or a dotted path that reaches into a subobject, such as
    // "P18Transport.Znaki".
    std::vector<TStala> Pola;
    int Czesc = 0;
};

// The order counts: the rules of some boxes read the fields of earlier ones.
const std::vector<TPolaRubryki>& PolaZgloszenia() {
    using S = TSADUE;
    // Boxes 18 and 26 share the P18Transport object, as 21 and 25 share P21TranspNaGranicy. They
    // are therefore cleared by path, field by field, so that one box does not take the data of the
    // other with it. Boxes 18 and 21 appear twice because their part 3 has a rule of its own.
    static const std::vector<TPolaRubryki> pola = {
        {2, {S::nrP2Nadawca}},
        {4, {S::nrP4ListyTowarowe}},
        {6, {S::nrP6SumaOpakowan}},
        {8, {S::nrP8Odbiorca}},
        {12, {S::nrP12SzczegDotWart}},
        {14, {S::nrP14ZglaszPrzedst}},
        {15, {S::nrP15KrajWysylki, S::nrP15aKodKrajuWys}},
        {17, {S::nrP17KrajPrzeznacz, S::nrP17aKodKrajuPrzeznacz}},
        {18, {u"P18Transport.Znaki", u"P18Transport.Kraj"}},
        {18, {u"P18Transport.OznSrodTransp"}, 3},
        {26, {u"P18Transport.Rodzaj"}},
        {19, {S::nrP19Kontenery}},
        {20, {S::nrP20WarDostawy}},
        {21, {u"P21TranspNaGranicy.Znaki", u"P21TranspNaGranicy.Kraj"}},
        {21, {u"P21TranspNaGranicy.OznSrodTransp"}, 3},
        {25, {u"P21TranspNaGranicy.Rodzaj"}},
        {22, {S::nrP22WalutaSADu, S::nrP22KursyWalut}},
        {24, {S::nrP24RodzTransakcji}},
        {29, {S::nrP29UCGraniczny}},
        {30, {S::nrP30Lokalizacja}},
        {37, {S::nrP37ProceduraCz1}},
        {44, {S::nrP44UCKontrolny}},
        {48, {S::nrP48PlatnoscOdrocz}},
        {49, {S::nrP49SkladCelny}},
        {52, {S::nrP52Gwarancje}},
        {53, {S::nrP53UCPrzeznacz}},
        {54, {S::nrP54MiejsceData}},
        {NrPolaD, {S::nrPDKontrolaPrzezUC}},
    };
    return pola;
}

// Box 40 is not listed here: it also loses the documents of the other form.
const std::vector<TPolaRubryki>& PolaPozycji() {
    // `nrTowarPowracajacy` stands under both 37 and 47, so it is cleared as soon as either box is
    // not filled.
    static const std::vector<TPolaRubryki> pola = {
        {31, {TPoz::nrP31ZnakiINumery}},
        {33, {TPoz::nrP33KodTowaru}},
        {34, {TPoz::nrP34KrajPochodz}},
        {35, {TPoz::nrP35MasaBrutto}},
        {36, {TPoz::nrP36Preferencje}},
        {37, {TPoz::nrP37ProceduraCz2, TPoz::nrP37Szczegoly, TPoz::nrTowarPowracajacy}},
        {38, {TPoz::nrP38MasaNetto}},
        {39, {TPoz::nrP39Kontyngent}},
        {41, {TPoz::nrP41NazwaUzupJm, TPoz::nrP41IloscUzupJm}},
        {43, {TPoz::nrP43MetWartosc}},
        {46, {TPoz::nrP46WartStatystyczna}},
        {47,
            {TPoz::nrP47Oplaty, TPoz::nrP47Razem, TPoz::nrTowarPowracajacy, TPoz::nrPominOplatyM,
                TPoz::nrOIDySrodkBezOplatI3, TPoz::nrOdswiezOplatyWgTaryfy}},
    };
    return pola;
}

// Gives the security fields of a position that this declaration does not fill. The table below
// states when a field is filled, and the fields whose condition is false are returned.
std::vector<TStala> NiewypelnianeDaneBezpTow(const TSADUE& sad) {
    using B = TSADBezpieczTow;
    const TSADKontekst& kontekst = sad.Kontekst();
    const bool tranzyt = kontekst.JestTypu(u"F"), przywoz = kontekst.SADTypuImport(), wywoz = kontekst.SADTypuEksport();
    // Only the first letter of SCI counts. LubPusty lets a declaration without security data be
    // asked as well.
    const auto sci = [&](QStringView litery) {
        return ZnakWTablicy(LubPusty(sad.BezpieczenstwoLubNic()).SCI().left(1), litery);
    };
    const auto transport = [&](QStringView rodzaje) {
        return ZnakWTablicy(LubPusty(sad.P21TranspNaGranicyLubNic()).Rodzaj().left(1), rodzaje);
    };
    const auto wieleFirm = [](const TSADPole2lub8* pole) {
        return LubPusty(LubPusty(pole).FirmyLubNic()).GetIleObiektow() > 1;
    };
    // For an import with SCI "E" and border transport "1", the contact person and the place of
    // unloading are kept, while the payment method, the seals and UNDG are cleared. The entries
    // with a plain false are cleared for every kind.
    const std::pair<int, bool> wypelniane[] = {
        {B::nrNrRefPrzewozu, przywoz && !transport(u"3")},
        {B::nrNrRefPrzesylki, !sci(u"A")},
        {B::nrMPOplTransp, tranzyt || (!sci(u"E") && (przywoz || wywoz))},
        {B::nrOsobaKont, przywoz && !sci(u"A") && !transport(u"23")},
        {B::nrMiejsceZal, przywoz && !sci(u"A")},
        {B::nrMiejsceWyl, przywoz && sci(u"E")},
        {B::nrZamkniecia, !(przywoz && sci(u"AE")) && !(wywoz && sci(u"ABE"))},
        {B::nrUwagi, przywoz || wywoz},
        {B::nrUNDG, tranzyt || (!sci(u"E") && !(wywoz && sci(u"B")))},
        {B::nrTrescDoDrukuUwagi, false},
        {B::nrTrescDoDrukuZamk, false},
        {B::nrSrodkiTransp, false},
        {B::nrTrescDoDrukuSroTran, false},
        {B::nrNadawca, przywoz || (tranzyt && wieleFirm(sad.P2NadawcaLubNic()))},
        {B::nrOdbiorca, przywoz || (tranzyt && wieleFirm(sad.P8OdbiorcaLubNic()))},
    };
    std::vector<TStala> pola;
    for (const auto& [nrPola, wypelniac] : wypelniane)
        if (!wypelniac) pola.emplace_back(nrPola);
    return pola;
}

// Asks the rules once for all positions: some of them look at every position.
class TZerowaniePozycji {
public:
    // Gathers one list of fields that serves for all positions. The context is held by reference,
    // so the declaration must outlive this object.
    explicit TZerowaniePozycji(const TSADUE& sad)
        : FKontekst(sad.Kontekst()), FPolaBezp(NiewypelnianeDaneBezpTow(sad)),
          FBezPola40(sad.JakWypelnic(40) == NieWypelniac) {
        // The confirmed charges go whatever the kind; the rest is added to this first entry.
        FPola = {TPoz::nrP47OplatyPotwierdzone};
        for (const TPolaRubryki& rubryka : PolaPozycji())
            if (sad.JakWypelnic(rubryka.NrPolaSAD) == NieWypelniac)
                FPola.insert(FPola.end(), rubryka.Pola.begin(), rubryka.Pola.end());
        if (!FKontekst.NCTSlubECS()) FPola.emplace_back(TPoz::nrDaneNCTS);
        if (!FKontekst.JestWPR1lubCOM7()) FPola.insert(FPola.end(), {TPoz::nrDaneWPR1, u"P33KodTowaru.DrukujEx"});
    }

    void Zeruj(TPoz& pozycja) const {
        // The common clearing comes first, so the tests below see what it has left. The texts are
        // generated last, from the final content.
        pozycja.ZerujDanePol(FPola);
        if (pozycja.GetMaWartosc(TPoz::nrP33KodTowaru)) pozycja.P33KodTowaru().ZerujPolaWgDekl();
        // Type G loses the containers of box 31 too, unless it goes to PUESC.
        if (FKontekst.JestTypu(u"G") && !FKontekst.DoPUESC()) pozycja.ZerujDanePol({u"P31ZnakiINumery.Kontenery"});
        ZerujPole40(pozycja);
        if (pozycja.GetMaWartosc(TPoz::nrP44DodInfo)) ZerujPole44(pozycja.P44DodInfo());
        if (pozycja.GetMaWartosc(TPoz::nrBezpieczTow)) pozycja.BezpieczTow().ZerujDanePol(FPolaBezp);
        GenerujTeksty(pozycja);
    }

private:
    void ZerujPole40(TPoz& pozycja) const {
        // The whole box goes when it is not filled, and the next line then ends the work.
        // Otherwise only one list is dropped: type F keeps the WPT documents, and the other kinds
        // keep those of the SAD.
        if (FBezPola40) pozycja.SetMaWartosc(TPoz::nrP40DokumPoprz, false);
        if (!pozycja.GetMaWartosc(TPoz::nrP40DokumPoprz)) return;
        pozycja.P40DokumPoprz().SetMaWartosc(
            FKontekst.JestTypu(u"F") ? TSADPole40::nrDokumPoprz : TSADPole40::nrDokumPoprzWPT, false);
    }

    void ZerujPole44(TSADPole44& pole) const {
        // Splits as box 40 does, except that a declaration with no type yet keeps both sets.
        if (FKontekst.JestTypu(u"F"))
            pole.ZerujDanePol({TSADPole44::nrDokumWymag, TSADPole44::nrInfoDod});
        else if (!FKontekst.TypSADu().isEmpty())
            pole.ZerujDanePol({TSADPole44::nrDokumWymagWPT, TSADPole44::nrInfoDodWPT});
    }

    // Also of what was not cleared: the packages, for example, are printed for some kinds only.
    static void GenerujTeksty(TPoz& pozycja) {
        if (pozycja.GetMaWartosc(TPoz::nrP31ZnakiINumery)) pozycja.P31ZnakiINumery().GenerujTrescDoDruku();
        if (pozycja.GetMaWartosc(TPoz::nrP40DokumPoprz)) pozycja.P40DokumPoprz().GenerujTrescDoDruku();
        if (pozycja.GetMaWartosc(TPoz::nrP44DodInfo)) pozycja.P44DodInfo().GenerujTrescDoDruku();
    }

    const TSADKontekst& FKontekst;
    std::vector<TStala> FPola;
    const std::vector<TStala> FPolaBezp;
    const bool FBezPola40;
};

void ZerujWPR1(TSADUE& sad) {
    // Other kinds lose the whole object. WPR1 and COM7 keep it and lose only the fields listed
    // below.
    if (!sad.Kontekst().JestWPR1lubCOM7()) return sad.SetMaWartosc(TSADUE::nrWPR1, false);
    sad.WPR1().ZerujDanePol({TWPR1::nrP11KodKrajuHandlu, TWPR1::nrP27MiejsceZalad, TWPR1::nrP50GlownyZobow,
        TWPR1::nrP53UCPrzeznacz, TWPR1::nrP49DaneIndentMag, u"P9NrTypWniosku.TypWniosku"});
}

// Box 50 holds either the principal of a transit or other data.
void ZerujPole50(TSADUE& sad) {
    // Wypelniac means the principal. MoznaWypelniac means other data for an import and the
    // principal for the rest. With any other answer both are dropped, so at most one of the two
    // remains.
    const TSposobWypelnienia sposob = sad.JakWypelnic(50);
    const bool inneDane = sposob == MoznaWypelniac && sad.Kontekst().SADTypuImport();
    const bool glownyZobow = sposob == Wypelniac || (sposob == MoznaWypelniac && !inneDane);
    if (!inneDane) sad.SetMaWartosc(TSADUE::nrP50InneDane, false);
    if (!glownyZobow) sad.SetMaWartosc(TSADUE::nrP50GlownyZobow, false);
}

}  // namespace

// Works from the header down to the positions, and then refreshes the sums that depend on them.
void TZerowanieSADu::ZerujPolaWgDeklaracji() {
    const TSADKontekst& kontekst = sad().P1Kontekst();
    ZerujWPR1(sad());
    if (!kontekst.JestTypu(u"FJ")) sad().ZerujDanePol({u"P1Kontekst.OpcjeObliczen.KalkulujZabezp"});
    // The rules are asked anew for each box, after the earlier ones have been cleared, so an
    // answer may depend on what has just gone.
    for (const TPolaRubryki& rubryka : PolaZgloszenia())
        if (sad().JakWypelnic(rubryka.NrPolaSAD, rubryka.Czesc) == NieWypelniac) sad().ZerujDanePol(rubryka.Pola);
    // The sets keep a package count of their own besides the sum in the header, and it follows the
    // same rule.
    if (sad().JakWypelnic(6) == NieWypelniac) sad().ZestawySADu().ZerujDanePol({TSADZestawSAD::nrP6LiczbaOpakowan});
    ZerujPole50(sad());
    // The route countries need both conditions: an export that does not go to ECS loses them too.
    if (!kontekst.DoECS() || !kontekst.SADTypuEksport()) sad().SetMaWartosc(TSADUE::nrP51KrajeTrasyECS, false);
    if (!kontekst.JestTypu(u"F")) sad().SetMaWartosc(TSADUE::nrP51PrzewUrzTranzyt, false);

    // Comes after the header because the security rules of the positions read the border transport
    // and the firms of boxes 2 and 8. It comes before the clearing of the security data, so those
    // rules still see the SCI as it was.
    ZerujPolaPozycjiWgDekl();
    sad().Bezpieczenstwo().ZerujDaneWgDekl();
    sad().ZestawySADu().ZerujDanePol({TSADZestawSAD::nrDodOplatyPotwierdzone});
    // Must stay last: the positions may have lost packages, masses, values or charges, and the
    // sums of the sets would otherwise still include them.
    sad().ZestawySADu().OdswiezDane(
        odzP6LiczbaOpakowan | odzP22WartoscZestawu | odzP35BruttoZestawu | odzSumyOplatZestawu | odzP46WartStatZestawu);
}

void TZerowanieSADu::ZerujPolaPozycjiWgDekl() {
    // Built before the loop, so that clearing one position cannot change the rules for the next.
    const TZerowaniePozycji zerowanie(sad());
    for (TPoz& pozycja : sad().Pozycje())
        zerowanie.Zeruj(pozycja);
    // Done once after the loop, when all positions have their final content.
    if (sad().Kontekst().JestWPR1lubCOM7()) sad().PozycjeSADu().OdswiezOpisyWPR1();
}
