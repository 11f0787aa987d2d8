/*
 * Decides how the boxes for means of transport are to be filled and converts the transport code
 * when a declaration moves between systems. JakWypelnicPola gathers the answers for one box: it
 * finds the parent declaration, lets a short-lived TRegulyPolaTransportu judge the three parts,
 * and loosens the result where editing without printing is allowed. The dictionary context chosen
 * by DajKontekstSlownikaTransportu serves both that answer and SkorygujDaneWgECS.
 */
#include "customs/declaration/transport/transport.h"
#include "base/model/class_kernel.h"
#include "base/text/text_queries.h"
#include "customs/declaration/boxes/header_boxes.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/positions/position_reading.h"
#include "customs/declaration/rules/common_rules.h"
#include "customs/declaration/security/security_data.h"
#include "services/interfaces/dictionaries.h"

KLASA_DEF(TSADTransport);
KLASA_DEF(TSADWarDostawy);

namespace {

constexpr int SlownikRodzajowTransportu = 5;
constexpr int KontekstKrajowy = 0, KontekstEksportu = 4, KontekstTranzytu = 8, KontekstNiemiecki = 9;

// The fill rules of one of the two boxes of a declaration.
class TRegulyPolaTransportu {
public:
    // Keeps references to the declaration, its context and the transport, so the object must not
    // outlive them.
    TRegulyPolaTransportu(const TSADUE& sad, const TSADTransport& transport, bool naGranicy)
        : FSAD(sad), FKontekst(sad.Kontekst()), FTransport(transport), FNaGranicy(naGranicy) {}

    TSposobWypelnienia Rodzaj() const {
        if (FKontekst.JestTypu(u"G")) return NieWypelniac;
        if (FNaGranicy) return FKontekst.SADTypuTranzyt() ? NieWiadomo : Wypelniac;
        if (!DoSystemuEksportu()) return MoznaWypelniac;
        // In these exports the mode becomes compulsory as soon as the vehicle is named.
        if (FKontekst.SADEkspUprLubNiekompl()) return JestPusty(FTransport.Znaki()) ? MoznaWypelniac : Wypelniac;
        // For other exports the mode is wanted just when the office of the declaration differs
        // from the border office in box 29.
        return RozneUrzedy() ? Wypelniac : NieWypelniac;
    }

    TSposobWypelnienia Znaki() const {
        // The refund rule comes first because it overrides the reasons for leaving the marks out
        // that the two functions below would find.
        if (ZRefundacja()) return Wypelniac;
        return FNaGranicy ? ZnakiNaGranicy() : ZnakiPrzyWyjsciu();
    }

    TSposobWypelnienia Kraj() const {
        const bool bezKraju = ZnakWTablicy(FTransport.Rodzaj().left(1), u"257");  // rail, post, pipelines and cables
        if (!FNaGranicy) {
            if (!FKontekst.SADTypuTranzyt() || bezKraju) return NieWypelniac;
            // Transit goods in containers without loading lists may leave the country out; other
            // transits must give it.
            return TranzytWKontenerach() ? MoznaWypelniac : Wypelniac;
        }
        if (FKontekst.SADTypuTranzyt()) return Wypelniac;
        // Even where the country is superfluous at the border, a declaration for ECS may still
        // give it.
        const bool zbedny =
            bezKraju || FKontekst.JestTypu(u"GJK") || (!DoSystemuEksportu() && FKontekst.JestTypu(u"BD"));
        if (!zbedny) return Wypelniac;
        return FKontekst.DoECS() ? MoznaWypelniac : NieWypelniac;
    }

private:
    static bool BezZnakow(QStringView rodzaj) { return ZnakWTablicy(rodzaj, u"57"); }  // post, pipelines and cables
    bool DoSystemuEksportu() const { return FKontekst.DoECS() && FKontekst.TypDlaECS(); }
    bool RozneUrzedy() const { return FKontekst.UCZgloszenia() != FSAD.P29UCGraniczny(); }
    bool TranzytWKontenerach() const { return FSAD.P19Kontenery() == 1 && FSAD.P4ListyTowarowe() == 0; }

    // An export of goods with an agricultural refund code always names its vehicle.
    bool ZRefundacja() const {
        // The border box qualifies at once, the other one when the two offices differ. After that
        // one position with a refund code is enough, provided that the procedure is 10, 11 or 23.
        if (!FKontekst.DoECS() || !(FNaGranicy || RozneUrzedy()) || BezZnakow(FTransport.Rodzaj())) return false;
        return TekstWTablicy(FSAD.P37ProceduraCz1(), {u"10", u"11", u"23"})
            && PierwszyTaki(FSAD.Pozycje(), [](const TSADPozycjaSADu& pozycja) {
                   return TSADUE::JestKodDodUE9(LubPusty(pozycja.P33KodTowaruLubNic()));
               });
    }

    TSposobWypelnienia ZnakiPrzyWyjsciu() const {
        if (FKontekst.JestTypu(u"GJK") || (!DoSystemuEksportu() && FKontekst.JestTypu(u"BD"))) return NieWypelniac;
        if ((FKontekst.SADTypuTranzyt() || FKontekst.DoAES()) && BezZnakow(FTransport.Rodzaj().left(1)))
            return NieWypelniac;
        // Asks for the mode of the same box: if a mode is entered although it should not be, the
        // marks are not wanted either. With an empty mode the later rules still decide.
        if ((Rodzaj() == NieWypelniac && !FTransport.Rodzaj().isEmpty()) || FKontekst.SADImportowyH7())
            return NieWypelniac;
        if (FKontekst.SADTypuTranzyt() && !TranzytWKontenerach()) return Wypelniac;
        // Marks are compulsory here for procedure 40 outside AES, unless the declaration is a
        // supplementary document.
        return FKontekst.DoAES() || FSAD.P37ProceduraCz1() != u"40" || FSAD.JestDokumentemUzup() ? MoznaWypelniac
                                                                                                 : Wypelniac;
    }

    TSposobWypelnienia ZnakiNaGranicy() const {
        if (FKontekst.DoAIS()) return BezZnakow(FTransport.Rodzaj()) ? NieWypelniac : MoznaWypelniac;
        if (FKontekst.JestTypu(u"GHIJK") || (!DoSystemuEksportu() && FKontekst.JestTypu(u"BCD"))) return NieWypelniac;
        // In transit the marks must be given once the country is given or the security indicator
        // is D. Missing security data is read as an empty record.
        if (FKontekst.SADTypuTranzyt())
            return !FTransport.Kraj().isEmpty() || LubPusty(FSAD.BezpieczenstwoLubNic()).SCI() == u"D" ? Wypelniac
                                                                                                       : MoznaWypelniac;
        return FKontekst.DoAES() ? MoznaWypelniac : NieWiadomo;
    }

    const TSADUE& FSAD;
    const TSADKontekst& FKontekst;
    const TSADTransport& FTransport;
    const bool FNaGranicy;
};

}  // namespace

int TSADTransport::DajKontekstSlownikaTransportu(const TSADUE* sad) {
    // ECS is tested first, so it wins over the German and transit contexts. A transport without a
    // declaration gets the export context too.
    if (!sad || sad->Kontekst().DoECS()) return KontekstEksportu;
    if (sad->Kontekst().SADDoDakosy()) return KontekstNiemiecki;
    return sad->Kontekst().SADTypuTranzyt() ? KontekstTranzytu : KontekstKrajowy;
}

// Changes the code only if the dictionary gives the same text for the old and the new form. With
// an empty code, no dictionary, an unknown code or different texts it returns false and leaves the
// code alone. True means that the new form was set, even if it equals the old one.
bool TSADTransport::SkorygujDaneWgECS(bool doECS) {
    const TRef<ISlowniki> slowniki = JadroKlas().DajInterfejs<ISlowniki>();
    if (Rodzaj().isEmpty() || !slowniki) return false;
    const TSADUE* sad = DajRodzica<TSADUE>();
    QString nowy = Rodzaj().left(1);
    // Transit outside ECS uses two characters, so 3 becomes 30, and a code that already has two is
    // kept. In the other cases the first character remains and 30 becomes 3.
    if (!doECS && sad && sad->Kontekst().SADTypuTranzyt()) nowy = Rodzaj().leftJustified(2, u'0');

    const auto opis = [&](QString kod, int kontekst) -> std::optional<QString> {
        QString tekst;
        if (!slowniki->DajOpisWgKodu(SlownikRodzajowTransportu, kod, tekst, true, DajDateObiektu(*this), kontekst))
            return {};
        return tekst;
    };
    // The present code is looked up in the context that is being left, which follows from doECS.
    // The new one is looked up by what the declaration says now, so its context must be switched
    // before this call.
    const auto opisObecnego = opis(Rodzaj(), doECS ? KontekstKrajowy : KontekstEksportu);
    const auto opisNowego = opis(nowy, DajKontekstSlownikaTransportu(sad));
    if (!opisObecnego || !opisNowego || !TakiSamTekst(*opisObecnego, *opisNowego)) return false;
    SetRodzaj(nowy);
    return true;
}

QString TSADTransport::DajNumerSamochodu() const {
    // Looks at the first character, so 3 and 30 both count as road.
    return Rodzaj().startsWith(u'3') ? PrzytnijTekst(Znaki() + u' ' + Kraj()) : QString();
}

TWypelnienieTransportu TSADTransport::JakWypelnicPola(int nrPolaSAD) const {
    const TSADUE* sad = DajRodzica<TSADUE>();
    TWypelnienieTransportu wynik{.KontekstSlownika = DajKontekstSlownikaTransportu(sad)};
    // Without a parent declaration the defaults apply: the three parts are optional and the code
    // may have two characters.
    if (!sad) return wynik;

    const TRegulyPolaTransportu reguly(*sad, *this, nrPolaSAD == 21);
    // Turns a ban into permission where the box may be edited without being printed. It is applied
    // to marks and country but not to the mode.
    const auto doEdycji = [&](TSposobWypelnienia sposob) {
        return sposob == NieWypelniac && sad->EdycjaPolaBezDruku(nrPolaSAD) ? MoznaWypelniac : sposob;
    };
    wynik.Rodzaj = reguly.Rodzaj();
    wynik.Znaki = doEdycji(reguly.Znaki());
    wynik.Kraj = doEdycji(reguly.Kraj());
    // Has to agree with the form that SkorygujDaneWgECS produces: two characters for transit
    // outside ECS, otherwise one.
    wynik.DlugoscRodzaju = sad->Kontekst().SADTypuTranzyt() && !sad->Kontekst().DoECS() ? 2 : 1;
    return wynik;
}

bool TSADTransport::MoznaCzytacDaneTypu(QStringView nazwaTypu) const {
    return TekstWTablicy(nazwaTypu, {u"TDSTransport"}, zlBezWielkosciAZ)
        || TTransportZOznacz::MoznaCzytacDaneTypu(nazwaTypu);
}

TDateTime TSADWarDostawy::DajDateWazn() const { return DajDateObiektu(*this); }
