// The correction of box 47, by the host's tariff or from the bases, and the methods of payment.
#include "customs/declaration/context/context.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/positions/position_details.h"
#include "customs/declaration/positions/position_reading.h"
#include "customs/declaration/rules/common_rules.h"
#include "customs/declaration/sets/set.h"
#include "services/access.h"
#include "services/interfaces/tariff.h"

namespace {

void DopiszOplate(TPoz& pozycja, const QString& typ, double podstawa) {
    TSADOplataPola47& oplata = pozycja.P47Oplaty().Dodaj();
    oplata.SetTyp(typ);
    oplata.WpiszPodstawe(pozycja, podstawa);
}

// Each base takes in the fees before it: duty, excise, VAT.
void SkorygujWgPodstaw(TPoz& pozycja, const TSADKontekst& kontekstSADu, bool dopisuj) {
    TSADListaOplatPola47& oplaty = pozycja.P47Oplaty();
    oplaty.PosortujOplaty();
    double cla = 0, akcyza = 0;
    if (!oplaty.SaOplatyCla(pozycja, cla, true, pozycja.PominOplatyM()) && dopisuj
        && !pozycja.P33KodTowaru().KodCN().isEmpty())
        DopiszOplate(pozycja, u"A00"_s, pozycja.DajPodstaweCla());
    oplaty.SaOplatyAkcyzy(pozycja, akcyza, true, cla, pozycja.PominOplatyM());

    const double podstawaVAT = pozycja.DajPodstaweVAT(cla, akcyza);
    for (TSADOplataPola47& oplata : oplaty) {
        if (oplata.Typ() != u"B00" || oplata.Automatycznie() || kontekstSADu.JestTypu(u"K")) continue;
        if (!pozycja.PrzywozPoWywozie205UKC()) oplata.WpiszPodstawe(pozycja, podstawaVAT);
        oplata.WyliczKwote(DajDateObiektu(pozycja));
    }
    if (dopisuj && !oplaty.JestOplata(u"B00")) DopiszOplate(pozycja, u"B00"_s, podstawaVAT);
}

bool PelneObliczenia(int kontekst) { return kontekst == koblPrzelicz || kontekst == koblPrzeliczTaryfa; }

void UzgodnijPominOplatyM(TPoz& pozycja) {
    bool spodziewana = false, prawdop = false, sprawdzPodstawy = false;
    if (!pozycja.SpodzWartOpcjiPola47(spodziewana, prawdop, sprawdzPodstawy) || sprawdzPodstawy
        || pozycja.PominOplatyM() == spodziewana)
        return;
    pozycja.SetPominOplatyM(spodziewana);
    pozycja.OdswiezWartStat(false);
}

}  // namespace

bool TWartosciPozycji::OplatyZnane() const {
    return PodstawyZnane() || !LubPusty(pozycja().DajSAD()).Kontekst().SADTypuImport()
        || OplatyPozycji(pozycja()).ZnaneKwoty();
}

void TWartosciPozycji::OdswiezRazem() {
    if (OplatyPozycji(pozycja()).ListaPusta() || !OplatyZnane())
        pozycja().SetMaWartosc(TPoz::nrP47Razem, false);
    else
        pozycja().SetP47Razem(OplatyPozycji(pozycja()).SumaOplat());
}

void TWartosciPozycji::SkorygujOplaty(int kontekst, TListaBledowPozycji* bledy, TSADListaDefIgnSrodki* ignSrodki,
    bool pominZapisPola33DoTow, bool pominOdswSumOplat, bool pomNieLiczWgPref) {
    TPoz& poz = pozycja();
    TSADUE* sad = poz.DajSAD();
    if (!sad) return;
    if (LubPusty(poz.P33KodTowaruLubNic()).KodCN().isEmpty() && !sad->Zbiorczy()
        && !LubPusty(poz.PodstawaOblZbiorczegoLubNic()).DaneKompletne())
        return;

    const bool taryfaDostepna = ObliczeniaTaryfyDostepne();
    const auto taryfa = TQVDostep::Daj<ITaryfaUESAD>();
    const bool taryfaGotowa = taryfa && taryfa->Gotowa();
    const bool saZTaryfy = PierwszyTaki(OplatyPozycji(poz), std::mem_fn(&TSADOplataPola47::Automatycznie));
    if (kontekst == koblOdswiez || PelneObliczenia(kontekst))
        poz.WpiszTrueLubZeruj(TPoz::nrOdswiezOplatyWgTaryfy, taryfaDostepna && saZTaryfy && !taryfaGotowa);

    try {
        if (taryfaDostepna && taryfaGotowa
            && (kontekst != koblOdswiez || saZTaryfy || OplatyPozycji(poz).ListaPusta())) {
            std::unique_ptr<TSADPole33> poprzedniePole33;
            if (!pominZapisPola33DoTow && kontekst != koblOdswiez && poz.GetMaWartosc(TPoz::nrTowaryPozycji))
                poprzedniePole33 = Klonuj(poz.P33KodTowaru());
            if (PelneObliczenia(kontekst)) poz.SetPominOplatyM(false);
            taryfa->ObliczOplaty(kontekst, poz, pomNieLiczWgPref, ignSrodki, DajDateDoObliczen(), bledy);
            if (PelneObliczenia(kontekst)) UzgodnijPominOplatyM(poz);
            if (poprzedniePole33 && poprzedniePole33->Porownaj(poz.P33KodTowaru()) != 0) poz.PrzepiszPole33DoTow();
            poz.OdswiezRazem();
        } else if (kontekst == koblOdswiez || kontekst == koblPrzelicz) {
            const TSADKontekst& kontekstSADu = sad->Kontekst();
            if (kontekstSADu.RodzajSADu() != rsadUzupelniajacy) {
                const bool reczne = poz.P37JakLiczycPoUszlBier() == jlRecznie
                    && TekstWTablicy(poz.P37ProceduraCz2(), {u"21", u"22", u"23"});
                if (reczne || !kontekstSADu.SADTypuImport()) return poz.OdswiezRazem();
                SkorygujWgPodstaw(poz, kontekstSADu, kontekst == koblPrzelicz);
            }
            poz.P47Oplaty().PosortujOplaty();
            poz.OdswiezRazem();
        }
    } catch (...) {
        poz.OdswiezRazem();
        throw;
    }
    if (!pominOdswSumOplat) sad->ZestawySADu().OdswiezDane(odzP22WartoscZestawu | odzSumyOplatZestawu);
}

// ---- Methods of payment

// Whether the procedure suspends the duty, so that lines paid by "L" are only there to be shown.
static bool CloMozeBycZawieszone(const TPoz& pozycja, const TSADUE& sad) {
    const TSADKontekst& kontekst = sad.Kontekst();
    const QString procedura = sad.P37ProceduraCz1();
    if (procedura == u"71" && kontekst.JestTypu(u"K")) return true;
    const auto wypelnione4PL07 = [](const TSADInfoDod& info) {
        return info.KodInfo() == u"4PL07" && NiePustyTekst(info.TekstInfo());
    };
    if (kontekst.DoAIS() && PierwszyTaki(InfoDodPozycji(pozycja), wypelnione4PL07)) return false;
    if (procedura == u"51") return true;
    if (procedura == u"53") {
        constexpr int ostatnieZwolnienieCalkowite = 29;  // D01 to D29
        for (int nr = 0; nr < pozycja.IleSzczegolowP37(); ++nr) {
            const QString kod = pozycja.DajSzczegolP37ONr(nr);
            const int numer = kod.mid(1, 2).toInt();
            if (kod.startsWith(u'D') && numer >= 1 && numer <= ostatnieZwolnienieCalkowite) return true;
        }
        if (pozycja.JestP37Szczegoly(u"D51")) return false;
    }
    return kontekst.JestTypu(u"HI") && procedura != u"91" && !MaInfoDod(pozycja, u"1PL04");
}

bool TWartosciPozycji::SpodzWartOpcjiPola47(bool& spodzWart, bool& prawdop, bool& sprawdzPodstawy) const {
    spodzWart = prawdop = sprawdzPodstawy = false;
    const TSADUE* sad = pozycja().DajSAD();
    const TSADListaOplatPola47& oplaty = OplatyPozycji(pozycja());
    if (!sad || oplaty.ListaPusta()) return false;
    spodzWart = CloMozeBycZawieszone(pozycja(), *sad) && !oplaty.ZadnaMPWsrod({u"A00", u"A10"}, {u"L"});

    const auto jestVAT = [&](QStringView mp) {
        return PierwszyTaki(oplaty, [mp](const TSADOplataPola47& oplata) {
            return oplata.Typ() == u"B00" && oplata.Kwota() != 0 && oplata.MP() == mp;
        }) != nullptr;
    };
    const bool vatL = jestVAT(u"L"), vatM = jestVAT(u"M");
    sprawdzPodstawy = vatL && vatM;
    spodzWart = spodzWart && vatL;
    prawdop = vatM && !vatL;
    return true;
}

QString TWartosciPozycji::DajMPDlaOplaty0(QStringView typOplaty) const {
    const TPoz& poz = pozycja();
    const TSADUE* sad = poz.DajSAD();
    if (!sad) return u"L"_s;
    const bool doAIS = sad->Kontekst().DoAIS();
    if (doAIS && TekstWTablicy(sad->P37ProceduraCz1(), {u"51", u"53"}) && !MaInfoDod(poz, u"4PL07")) return u"D"_s;
    if (poz.SaP37Szczegoly({u"F01", u"F02", u"F03", u"F04"})
        || TekstWTablicy(LubPusty(poz.P33KodTowaruLubNic()).KodCN().left(4), {u"9905", u"9919"}))
        return u"Z"_s;
    return doAIS && typOplaty == u"B00" && MaInfoDod(poz, u"4PL05") ? u"G"_s : u"L"_s;
}

bool TWartosciPozycji::CzyEksportujZabezpieczenie() const {
    const TSADUE* sad = pozycja().DajSAD();
    return sad && sad->P37ProceduraCz1() != u"71"
        && PierwszyTaki(OplatyPozycji(pozycja()),
            [](const TSADOplataPola47& oplata) { return oplata.Kwota() > 0 && ZnakWTablicy(oplata.MP(), u"MDFRE"); });
}
