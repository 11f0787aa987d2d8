/*
 * Answers two questions about a declaration from its kind, procedures and goods: whether a PWD has
 * to be sent under a given permit, and whether the quantity of a position is summed by permit,
 * with the document and invoice codes to use for it. The first joins the permit's additional data
 * with its goods codes and goes through the positions until one demands a PWD. The second looks up
 * a table of rules by the requested procedure of the declaration and the previous procedure of the
 * position.
 */
#include "base/text/text_queries.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/invoices/invoices.h"
#include "customs/declaration/parties/declarant.h"
#include "customs/declaration/permits/permits.h"
#include "customs/declaration/positions/position_reading.h"

namespace {

// Who lodges the declaration, as the goods codes of a permit number it.
int RodzajZglaszajacego(QStringView rodzajZglasz) {
    // These numbers are compared with PrzedstPWD of a goods code, where 0 takes anyone. An unknown
    // kind therefore meets the obligation only of entries that have 0 there.
    constexpr int nieznany = 0, wImieniuWlasnymLubBezposrednio = 1, posrednio = 2;
    if (TekstWTablicy(rodzajZglasz, {u"00300", u"00400", u"00500", u"2"})) return wImieniuWlasnymLubBezposrednio;
    return rodzajZglasz == u"3" ? posrednio : nieznany;
}

// The texts are lists with commas; an empty list of procedures takes any.
struct TRegulaSumowania {
    bool Import = {};
    QStringView Wnioskowane, Poprzednie, Dokumenty, Faktury;
};

constexpr QStringView FakturyImportu = u"N935,N325,N380", FakturyEksportu = u"N380,N325";

// The first that fits holds.
constexpr TRegulaSumowania RegulySumowania[] = {
    {true, u"51", {}, u"C601", FakturyImportu},
    {true, u"53", {}, u"C516", FakturyImportu},
    {true, u"71", {}, {}, FakturyImportu},
    {true, {}, u"51,11", u"N990,C601", {}},
    {true, {}, u"53", u"N990,C516", {}},
    {true, {}, u"71", u"N990", FakturyImportu},
    {true, {}, u"21", u"N990,C019", {}},
    {true, u"40,42,45", {}, u"N990", {}},
    {false, u"10", u"40", u"N990", {}},
    {false, u"10", u"44", {}, FakturyEksportu},
    {false, u"11", {}, u"C601", {}},
    {false, u"21", u"48,44,46,51,54,91,00", u"C019", FakturyEksportu},
    {false, u"31", u"51,53,54,71,91", {}, FakturyEksportu},
};

// Whole codes are compared, so "51,11" takes "51" but not "5". An empty procedure fits an empty
// list and no other in the table.
bool Obejmuje(QStringView procedury, QStringView procedura) {
    for (const QStringView jedna : procedury.tokenize(u','))
        if (jedna == procedura) return true;
    return procedury.isEmpty();
}

}  // namespace

bool TRegulyRodzaju::WymagaWyslaniaPWD(TPozwolenieProcUpr& pozwolenie) const {
    const TSADKontekst& kontekst = sad().Kontekst();
    if (!kontekst.SADTypuImport() || !kontekst.JestWpisemDoRejestru()) return false;

    const TDanePozwProcUpr& dane = LubPusty(pozwolenie.DaneDodatkoweLubNic());
    // The code 3PL01 is looked for on the first position only, yet it then counts for the whole
    // declaration.
    const bool poGodzinach = kontekst.WysPoGodz() || MaInfoDod(LubPusty(sad().Pozycje()[0]), u"3PL01");
    const auto wymaga = [poGodzinach](
                            int typOdprawy) { return TDanePozwProcUpr::OdprawaWymagaPWD(typOdprawy, poGodzinach); };
    if (wymaga(dane.OdprawaTowStrateg()) && LubPusty(sad().FakturySADuLubNic()).SaTowaryStrategiczne()) return true;

    const int zglaszajacy = RodzajZglaszajacego(LubPusty(sad().P14ZglaszPrzedstLubNic()).RodzajZglasz());
    const QString wnioskowana = sad().P37ProceduraCz1();
    // An item is either a previous procedure alone, such as 51, or the requested and the previous
    // one joined, such as 4051; both forms are tried below.
    const TStringList& procedury = LubPusty(dane.ProceduryPoprzPWDLubNic()).Wartosc;
    // One sort serves all positions: KodCNWymagaPWD is told below not to sort, and its search by
    // halves needs the order.
    pozwolenie.PosortujKodyCN();
    return PierwszyTaki(sad().Pozycje(), [&](TSADPozycjaSADu& pozycja) {
        const TSADPole33& pole33 = LubPusty(pozycja.P33KodTowaruLubNic());
        const QString poprzednia = pozycja.P37ProceduraCz2();
        return pozwolenie.KodCNWymagaPWD(
                   pole33.KodCN(), pole33.KodTaric(), poGodzinach, zglaszajacy, false, wnioskowana, poprzednia)
            || (NiePustyTekst(poprzednia) && procedury.IndexOf(poprzednia) >= 0)
            || (!wnioskowana.isEmpty() && !poprzednia.isEmpty()
                && procedury.IndexOf(QString(wnioskowana + poprzednia)) >= 0)
            || (wymaga(dane.OdprawaTowAkcyz()) && pozycja.SaOplatyAkcyzowe())
            || (wymaga(dane.OdprawaTowCITES()) && pozycja.SaTowaryCITES())
            || (wymaga(dane.OdprawaTowRolnych()) && pozycja.SaTowaryRolne());
    });
}

// The result tells whether a rule was found; if not, both lists stay as they were. The codes are
// written only when both lists are given, so a caller may pass null to ask just the question.
bool TRegulyRodzaju::SumujIloscWgPozw(
    const TSADPozycjaSADu& pozycja, TStringList* kodyDokum, TStringList* kodyFaktur) const {
    const bool import = sad().Kontekst().SADTypuImport();
    if (!import && !sad().Kontekst().SADTypuEksport()) return false;
    const QString wnioskowana = sad().P37ProceduraCz1(), poprzednia = pozycja.P37ProceduraCz2();
    // For an import of 40 after 51, the first three rules ask for another requested procedure, and
    // the fourth takes any requested one after 51: documents N990 and C601, no invoices. It stands
    // before the rule for 40,42,45, which thus gets only what the rules above it leave. An export
    // of 10 after 51 fits no rule.
    const TRegulaSumowania* regula = std::ranges::find_if(RegulySumowania, [&](const TRegulaSumowania& kolejna) {
        return kolejna.Import == import && Obejmuje(kolejna.Wnioskowane, wnioskowana)
            && Obejmuje(kolejna.Poprzednie, poprzednia);
    });
    if (regula == std::end(RegulySumowania)) return false;
    if (kodyDokum && kodyFaktur) {
        // The declaration itself is the application for the permit, so there is none to name yet.
        const bool wniosekOPozwolenie = MaInfoDod(pozycja, u"00100");
        kodyDokum->SetCommaText(wniosekOPozwolenie ? QString() : regula->Dokumenty.toString());
        kodyFaktur->SetCommaText((wniosekOPozwolenie ? FakturyImportu : regula->Faktury).toString());
    }
    return true;
}
