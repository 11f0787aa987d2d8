// Which positions of a supplementary declaration may become one.
#include "base/core/value_order.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/packages/packages.h"
#include "customs/declaration/parties/box2_8_firms.h"
#include "customs/declaration/positions/position_details.h"
#include "customs/declaration/positions/position_reading.h"
#include "customs/declaration/rules/common_rules.h"
#include "customs/declaration/sets/import_data.h"
#include "customs/declaration/sets/set.h"
#include "customs/declaration/sets/set_number.h"
#include "customs/declaration/supplementary/source_position.h"
#include "customs/declaration/supplementary/supplementary_options.h"
#include <QStringList>

// Decides whether two positions may be joined and, if not, for which reason. PozycjaDoLaczenia
// judges one position alone, PozycjeDoPolaczenia compares a pair field by field and counts whether
// the joined lists would still fit, and DlaczegoNiepolaczone asks both in that order and turns the
// reason into text. The checks stop at the first obstacle, so the order of the tests decides which
// reason is reported. An empty optional means no obstacle. Where lists must be read or tidied
// before comparing, this is done on lists built locally.
constexpr int MaxWpisowPozycji = 99;  // of each kind: packages, containers, documents

// The limit follows the context that is passed in. DlaczegoNiepolaczone passes that of the source
// declaration, not that of the supplementary one.
int MaxDokumPoprzPozycji(const TSADKontekst& kontekst) {
    constexpr int WSystemieEksportowym = 9;
    return kontekst.DoECSlubZgodny() ? WSystemieEksportowym : MaxWpisowPozycji;
}

// Both the list of sets and the set itself may be absent. Each LubPusty puts an empty object in
// place of the absent one, so callers read fields without a null test.
static const TSADZestawSAD& ZestawPozycji(const TSADUE& sad, int nrPozycji) {
    return LubPusty(LubPusty(sad.ZestawySADuLubNic())[sad.KtoryZestaw(nrPozycji)]);
}

QString NrVizovoPozycji(const TSADUE& sad, int nrPozycji) { return NumerVizovoZestawu(ZestawPozycji(sad, nrPozycji)); }

// Only 6DK2 is replaced, by the default code of the supplementary declaration; other codes pass
// unchanged. ZmieszczaSieDokumWymag must look documents up under this code, or an invoice already
// on the target would be counted as new.
QString KodDokumWSADUzup(const TSADUE& sadUzup, const TSADDokumPola44& dokument) {
    return dokument.KodDokum() == u"6DK2" ? sadUzup.DefKodFakturySADu() : dokument.KodDokum();
}

bool JestPoUszlachetnianiuBiernym(const TPoz& pozycja) {
    return TekstWTablicy(pozycja.P37ProceduraCz2(), {u"21", u"22", u"23"});
}

namespace {

const TSADPole31& Pole31(const TPoz& pozycja) { return LubPusty(pozycja.P31ZnakiINumeryLubNic()); }
const TSADPole33& Pole33(const TPoz& pozycja) { return LubPusty(pozycja.P33KodTowaruLubNic()); }

// Both are as long, and their elements match one by one.
template<class TLista, class TZgodne> bool ZgodneParami(const TLista& a, const TLista& b, const TZgodne& zgodne) {
    // The loop indexes both lists by the length of the first, so unequal lengths must be refused
    // before it. Pairs are taken by index: {A, B} and {B, A} do not agree.
    if (a.GetIleObiektow() != b.GetIleObiektow()) return false;
    for (int nr = 0; nr < a.GetIleObiektow(); ++nr)
        if (!zgodne(*a[nr], *b[nr])) return false;
    return true;
}

// As sorted lists, in any letter case.
int PorownajKodyDod(const TSADListaKodowDod* jedne, const TSADListaKodowDod* drugie) {
    const auto posortowane = [](const TSADListaKodowDod* lista) {
        // Up to four codes fit in the array's own storage; more are allowed and go to the heap.
        QVarLengthArray<QString, 4> kody;
        for (const TSADKodDod& kod : LubPusty(lista))
            kody.append(kod.Kod());
        // The sort must use the same comparison as the pairwise loop below. With another order,
        // codes differing only in letter case could land at different places and equal lists would
        // seem different.
        std::sort(
            kody.begin(), kody.end(), [](const QString& a, const QString& b) { return PorownajTeksty(a, b) < 0; });
        return kody;
    };
    const auto a = posortowane(jedne), b = posortowane(drugie);
    for (qsizetype nr = 0; nr < std::min(a.size(), b.size()); ++nr)
        if (const int wynik = PorownajTeksty(a[nr], b[nr])) return wynik;
    // When the common part is equal, the shorter list comes first: {A} against {A, B} gives 0 - 1
    // = -1, and equal lengths give 0.
    return (a.size() > b.size()) - (a.size() < b.size());
}

int PorownajKodyDod(const TSADPole33& a, const TSADPole33& b) {
    // The national codes are looked at only when the EU ones are equal. The result serves both as
    // a test of equality in ZgodneKody and as a sort key in PorownajPozSADuUzup.
    const int unijne = PorownajKodyDod(a.KodDodUELubNic(), b.KodDodUELubNic());
    return unijne ? unijne : PorownajKodyDod(a.KodDodPLLubNic(), b.KodDodPLLubNic());
}

// True means that the charge bars merging. A charge without a rate bars it unless its type is 1A1,
// and a type outside the list bars it even with a rate. So A00 without a rate bars, while 1A1
// without one passes here and is judged again in ZgodneOplaty.
bool OplataNiePodlegaLaczeniu(const TSADOplataPola47& oplata) {
    if (!oplata.GetMaWartosc(TSADOplataPola47::nrStawka) && oplata.Typ() != u"1A1") return true;
    return !TekstWTablicy(
        oplata.Typ(), {u"1A1", u"1P1", u"1R1", u"1U1", u"A00", u"A10", u"A20", u"A30", u"A35", u"A40", u"A45", u"B00"});
}

// The procedure and the X/Y type are read from the declaration passed in, which is the
// supplementary one even when the position belongs to a source.
std::optional<TPowodNiepolaczenia> CzemuNieDoLaczenia(
    const TSADUE& sad, const TPoz& pozycja, const TSADOpcjeSADUzup& opcje) {
    // Either field is enough: a document with a unit but no quantity also keeps the position
    // apart.
    const auto maIlosc = [](const TSADDokumPola44& dokument) {
        return dokument.PolaMajaWartosc({TSADDokumPola44::nrIloscDokum, TSADDokumPola44::nrJmDokum}, kpdKtorekolwiek);
    };
    if (opcje.NieLaczPozycji()) return pnOpcjaNieLacz;
    if (TekstWTablicy(sad.P37ProceduraCz1(), {u"21", u"51", u"53", u"71"})) return pnObslugaRPS;
    if (sad.UzupDlaNiekomplLubUpr()) return pnTypXY;
    if (Pole31(pozycja).TowarJestSamoch()) return pnSamochod;
    if (Pole31(pozycja).SaIlosciDoEksp()) return pnIlosc;
    if (OplatyPozycji(pozycja).SaPodwojneOplaty()) return pnPodwojneOplaty;
    // One barring charge is enough to keep the whole position apart.
    if (PierwszyTaki(OplatyPozycji(pozycja), OplataNiePodlegaLaczeniu)) return pnTypyOplat;
    if (PierwszyTaki(DokumWymagPozycji(pozycja), maIlosc)) return pnAgrexAgrim;
    return {};
}

// A position of the supplementary declaration, and one of a source that might join it.
struct TParaPozycji {
    // Only references are held, so the object must not outlive the arguments it was built from.
    // PozycjeDoPolaczenia makes a temporary one for each question.
    const TSADUE& SAD;
    // The two are not interchangeable: the counts below start from the list of Cel and add what
    // Zrodlo would bring.
    const TPoz &Cel, &Zrodlo;
    const TZrodloPozycji& DaneZrodla;
    const TSADOpcjeSADUzup& Opcje;

    // Equal fields are required first, and room in the lists is checked after most of them. Some
    // later tests rely on earlier ones, as ZgodnaNaprawa does, so moving a line can change more
    // than the reported reason.
    std::optional<TPowodNiepolaczenia> CzemuNiezgodne() const {
        if (SAD.Kontekst().DoAIS() && Cel.DataWpisuRPU() != Zrodlo.DataWpisuRPU()) return pnDatyWpisu;
        if (Cel.PominOplatyM() != Zrodlo.PominOplatyM()) return pnPominOplatyM;
        // Only Cel is asked. In DlaczegoNiepolaczone the source has already passed the same test
        // in CzemuNieDoLaczenia.
        if (Pole31(Cel).SaIlosciDoEksp()) return pnIlosc;
        if (Cel.P34KrajPochodz() != Zrodlo.P34KrajPochodz()) return pnKrajPochodzenia;
        if (Cel.P36Preferencje() != Zrodlo.P36Preferencje()) return pnPreferencje;
        if (Cel.P37ProceduraCz2() != Zrodlo.P37ProceduraCz2()) return pnProcedury;
        if (!ZgodneSzczegoly()) return pnSzczegoly;
        if (!ZgodnaNaprawa()) return pnNaprawaGwar;
        if (Cel.P37JakLiczycPoUszlBier() != Zrodlo.P37JakLiczycPoUszlBier()) return pnUszlBierne;
        if (Cel.P43MetWartosc() != Zrodlo.P43MetWartosc()) return pnMetodaWartosc;
        if (Cel.WyliczenieWgWartStd()) return pnTypPodstawy;
        if (!ZgodneKody()) return pnKodyTaryfy;
        if (!ZgodneKontyngenty()) return pnKontyngenty;
        if (InformacjeDod(Cel) != InformacjeDod(Zrodlo)) return pnInfoDod;
        if (!ZgodneOkolicznosci()) return pnOkolicznosci;
        if (!ZgodneOplaty()) return pnOplaty;
        if (Cel.Wyroznik() != Zrodlo.Wyroznik()) return pnWyrozniki;
        if (!ZmieszczaSieOpakowania()) return pnZaDuzoOpakowan;
        if (!ZmieszczaSieKontenery()) return pnZaDuzoKontenerow;
        if (!ZmieszczaSieDokumWymag()) return pnZaDuzoDokWymag;
        // Reaching the limit is allowed: with a limit of 9, nine documents fit and ten do not.
        if (IleDokumPoprzRazem() > DaneZrodla.MaxDokPoprz) return pnZaDuzoDokPoprz;
        if (!ZgodneDaneAIS()) return pnDaneAIS;
        return {};
    }

    bool ZgodneSzczegoly() const {
        return Cel.P37Szczegoly() == Zrodlo.P37Szczegoly()
            && LubPusty(Cel.P37ListaSzczegolowLubNic())
                   .Wartosc.Equals(LubPusty(Zrodlo.P37ListaSzczegolowLubNic()).Wartosc);
    }

    // A different Kor080BPozaCena matters only for a source with procedure 21, 22 or 23 that
    // CzySzczegB02lubB03 does not accept. Asking Zrodlo alone is enough because CzemuNiezgodne has
    // already found the second part of the procedure and the details equal in both positions.
    bool ZgodnaNaprawa() const {
        return Cel.Kor080BPozaCena() == Zrodlo.Kor080BPozaCena() || !JestPoUszlachetnianiuBiernym(Zrodlo)
            || CzySzczegB02lubB03(SAD.P37ProceduraCz1(), Zrodlo.P37ProceduraCz2(), Zrodlo.P37Szczegoly());
    }

    // Additional codes agree whatever their order or letter case, since PorownajKodyDod sorts them
    // first.
    bool ZgodneKody() const {
        const TSADPole33 &a = Pole33(Cel), &b = Pole33(Zrodlo);
        return a.KodCN() == b.KodCN() && a.KodTaric() == b.KodTaric() && PorownajKodyDod(a, b) == 0;
    }

    bool ZgodneKontyngenty() const {
        if (!Cel.GetMaWartosc(TPoz::nrP39Kontyngent) && !Zrodlo.GetMaWartosc(TPoz::nrP39Kontyngent)) return true;
        // The field is read into lists so that quotas are compared by type, number, units and
        // qualifier, pair by pair, rather than as one raw value.
        TSADListaWskKontyng celu, zrodla;
        celu.WczytajDaneZ(LubPusty(Cel.P39KontyngentLubNic()));
        zrodla.WczytajDaneZ(LubPusty(Zrodlo.P39KontyngentLubNic()));
        return ZgodneParami(celu, zrodla, [](const TSADKontyngent& a, const TSADKontyngent& b) {
            return a.Typ() == b.Typ() && a.NumerKontyng() == b.NumerKontyng() && a.Jm() == b.Jm()
                && a.JmNowa() == b.JmNowa() && a.KwalifJm() == b.KwalifJm();
        });
    }

    // Codes and texts, without those that tell of the declaration and not of its goods.
    static QStringList InformacjeDod(const TPoz& pozycja) {
        // Codes and texts alternate in one flat list, so positions agree only when they have the
        // same entries in the same order.
        QStringList informacje;
        for (const TSADInfoDod& info : InfoDodPozycji(pozycja))
            if (!TekstWTablicy(info.KodInfo(), {u"1PL03", u"1PL05", u"4PL02"}))
                informacje << info.KodInfo() << PrzytnijTekst(info.TekstInfo());
        return informacje;
    }

    bool ZgodneOkolicznosci() const {
        const auto okolicznosci = [this](const TPoz& pozycja) {
            QStringList kody;
            for (const TSADSzczegWart& szczegol : LubPusty(LubPusty(pozycja.P44DodInfoLubNic()).SzczegWartLubNic()))
                kody += szczegol.Kod();
            // With this option a position without codes agrees with one whose only code is A00PL;
            // without it the two differ. The substitution is made for both sides.
            if (kody.isEmpty() && Opcje.BrakOTJakoA00PL()) kody += u"A00PL"_s;
            return kody;
        };
        return okolicznosci(Cel) == okolicznosci(Zrodlo);
    }

    bool ZgodneOplaty() const {
        // Charges are gathered in local lists, and zero ones are merged before comparing, because
        // ZgodneParami needs equal lengths and pairs by index.
        TSADListaOplatPola47 celu, zrodla;
        celu.DolaczOplaty(OplatyPozycji(Cel));
        celu.ScalZeroweOplaty();
        zrodla.DolaczOplaty(OplatyPozycji(Zrodlo));
        zrodla.ScalZeroweOplaty();
        return ZgodneParami(celu, zrodla, [](const TSADOplataPola47& a, const TSADOplataPola47& b) {
            // Type 1A1 needs a rate on both sides, although CzemuNieDoLaczenia lets it through
            // without one. A different MP is tolerated only when one amount is zero: amounts 0 and
            // 120 agree, 50 and 120 do not.
            const bool zeStawkami =
                a.GetMaWartosc(TSADOplataPola47::nrStawka) && b.GetMaWartosc(TSADOplataPola47::nrStawka);
            return a.Typ() == b.Typ() && a.Stawka() == b.Stawka() && (zeStawkami || a.Typ() != u"1A1")
                && (a.MP() == b.MP() || a.Kwota() == 0 || b.Kwota() == 0);
        });
    }

    template<class TLista, class TJest> static bool ZmieszczaSie(const TLista& celu, const TLista& zrodla, TJest jest) {
        // If the plain sum fits, no lookups are made. Otherwise only source entries absent from
        // the target count: 60 and 50 make 110, but if 20 of the 50 are already there, the result
        // is 60 + 30 = 90 and they fit.
        int ile = celu.GetIleObiektow();
        if (ile + zrodla.GetIleObiektow() <= MaxWpisowPozycji) return true;
        for (const auto& wpis : zrodla)
            ile += !jest(wpis);
        return ile <= MaxWpisowPozycji;
    }

    bool ZmieszczaSieOpakowania() const {
        const TSADListaOpakow& celu = LubPusty(Pole31(Cel).OpakowaniaLubNic());
        // A package counts as present when kind and marks match; its quantity plays no part.
        return ZmieszczaSie(celu, LubPusty(Pole31(Zrodlo).OpakowaniaLubNic()),
            [&](const TSADOpakowanie& opak) { return celu.JestOpakowanie(opak.RodzOpak(), opak.ZnakiOpak()); });
    }

    bool ZmieszczaSieKontenery() const {
        const TSADListaKontenerow& celu = LubPusty(Pole31(Cel).KonteneryLubNic());
        return ZmieszczaSie(celu, LubPusty(Pole31(Zrodlo).KonteneryLubNic()),
            [&](const TSADKontener& kontener) { return celu.JestKontener(kontener.Numer()); });
    }

    bool ZmieszczaSieDokumWymag() const {
        const TSADListaDokumPola44 &celu = DokumWymagPozycji(Cel), &zrodla = DokumWymagPozycji(Zrodlo);
        const QString& numer = DaneZrodla.NrVizovo;
        int zwykle = 0, brakujace = 0;
        celu.ZliczDokumWymag(zwykle, brakujace);
        // The set's number would add one 9DK8 document. It is not added here when the source
        // already has it, because the loop below deals with the source's own documents.
        zwykle += Opcje.NrWCelinieDo44() && !JestPusty(numer) && !celu.JestDokument(u"9DK8", numer)
            && !zrodla.JestDokument(u"9DK8", numer);
        // Documents not printed on the declaration take no place, so they are skipped.
        for (const TSADDokumPola44& dokument : zrodla)
            if (dokument.DrukowanyNaSAD() && !celu.JestDokument(KodDokumWSADUzup(SAD, dokument), dokument.NrDokum()))
                ++(dokument.Brakujacy() ? brakujace : zwykle);
        // Missing documents have a count of their own, which is limited only for an incomplete
        // export source.
        return zwykle <= MaxWpisowPozycji && (!DaneZrodla.EkspNiekompletny || brakujace <= MaxWpisowPozycji);
    }

    int IleDokumPoprzRazem() const {
        const TSADListaDokumPoprz& celu = DokumPoprzPozycji(Cel);
        const QString& numer = DaneZrodla.NrVizovo;
        // Each negated lookup below adds 1 when the target lacks the document. Seven documents
        // plus a new CLE and a new MRN make 9, which still fits a limit of 9; one more carried
        // document makes 10.
        int ile = celu.GetIleObiektow();
        if (SAD.UzupDlaNiekomplLubUpr()) {
            ile += !celu.JestDokument(u"Y", SAD.Kontekst().DoAIS() ? u"SDE"_s : u"IM"_s, {}, numer);
        } else {
            // The CLE is counted here and not in the loop, where DokPoprzDoSADuUzup turns Y-CLE
            // away, so it is not counted twice.
            ile += !celu.JestDokumCLE(DaneZrodla.NrCLE);
            ile += DaneZrodla.MoznaWpisacZMRN && !celu.JestDokumMRN(numer);
        }
        // With this option the source's own previous documents add nothing to the count.
        if (Opcje.TylkoYCLE()) return ile;
        using T = TSADDokumPoprz;
        for (const T& dokument : DokumPoprzPozycji(Zrodlo)) {
            // NrVizovo is no part of the list's order.
            const TZnalezionyZakres takie = celu.WyszukajZakres({T::nrKategoria, T::nrKod, T::nrTyp, T::nrNumer},
                {dokument.Kategoria(), dokument.Kod(), dokument.Typ(), dokument.Numer()});
            bool jest = false;
            // The search finds the range equal in the four sorted fields, and NrVizovo is then
            // compared one by one within it. GdzieKon is the last match itself, hence <=, and an
            // empty result skips the loop.
            for (int nr = takie.GdziePocz; takie && nr <= takie.GdzieKon; ++nr)
                jest |= celu[nr]->NrVizovo() == dokument.NrVizovo();
            // Only a document that is both new to the target and due to be carried over takes a
            // place.
            ile += !jest && SAD.DokPoprzDoSADuUzup(dokument, Opcje);
        }
        return ile;
    }

    bool ZgodneDaneAIS() const {
        using TDane = TSADDanePozycjaAIS;
        const TDane &celu = LubPusty(Cel.DaneAISLubNic()), &zrodla = LubPusty(Zrodlo.DaneAISLubNic());
        // Each declaration has its own copy of an exporter.
        if (celu.PorownajOproczPol(zrodla, {TDane::nrListaZabezpieczen, TDane::nrRefEksporterTow}) != 0
            || PorownajFirmy(celu.EksporterTow(), zrodla.EksporterTow()) != 0)
            return false;
        // Unlike in ZgodneParami, order does not matter here: each security of the source is
        // looked up anywhere in the target's list.
        const auto &a = LubPusty(celu.ListaZabezpieczenLubNic()), &b = LubPusty(zrodla.ListaZabezpieczenLubNic());
        return a.GetIleObiektow() == b.GetIleObiektow()
            && !PierwszyTaki(b, [&](const TZabezpieczeniePozycjaAIS& z) { return !a.DajZabezpieczenieZgodneZ(z); });
    }
};

// In the order of TPowodNiepolaczenia.
constexpr QStringView OpisyPowodow[] = {
    u"wybrano opcję \"nie łącz pozycji różnych SAD-ów\"",
    u"towar w pozycji jest samochodem",
    u"typy opłat w polu 47 nie podlegają łączeniu",
    u"kraje pochodzenia w polu 34 są różne",
    u"preferencje w polu 36 są różne",
    u"procedury w polu 37 są różne",
    u"szczegóły w polu 37 są różne",
    u"warunki naprawy gwarancyjnej są różne",
    u"sposób obliczeń po uszl. biernym jest inny",
    u"metody wartościowania w polu 43 są różne",
    u"typy podstaw obliczeń są różne",
    u"kody taryfy w polu 33 są różne",
    u"kontyngenty w polu 39 są różne",
    u"informacje dodatkowe w polu 44 są niezgodne",
    u"okoliczności transakcji w polu 44 są niezgodne",
    u"opłaty w polu 47 są niezgodne",
    u"są różne wyróżniki w towarach pozycji",
    u"jest za dużo opakowań w polu 31",
    u"jest za dużo kontenerów w polu 31",
    u"jest za dużo dokumentów wymaganych w polu 44",
    u"jest za dużo dokumentów poprzednich w polu 40",
    u"opis towaru w polu 31 jest za długi",
    u"w polu 31 wpisano ilość (cło zależy od ilości)",
    u"opcje \"nie wliczaj opłat L,M do podstawy VAT\" w polu 47 mają różny stan",
    u"dane AIS są różne",
    u"daty wpisu w rej. proc. upr. są różne",
    u"występują AGREX/AGRIM",
    u"SAD uzupełniający jest typu X/Y",
    u"w polu 47 jest kilka opłat o tym samym typie i stawce",
    u"dla pewnych procedur wymaga tego obsługa RPS",
};
// This checks the number of texts, not their order. A new reason needs its text at the same place
// in the table, and pnObslugaRPS must stay the last value.
static_assert(std::size(OpisyPowodow) == pnObslugaRPS + 1);

// The storage document goes with the notification of its set, where there was one.
bool PrzenosicDokument337(const TSADDokumPoprz& dokument) {
    const TPoz* pozycja = dokument.DajRodzica<TPoz>();
    const TSADUE* sad = dokument.DajRodzica<TSADUE>();
    // A document that does not belong to a position within a declaration has no set to consult, so
    // it is carried over.
    if (!pozycja || !sad) return true;
    if (sad->UzupDlaNiekomplLubUpr()) return false;
    const TSADZestawSAD& zestaw = ZestawPozycji(*sad, sad->Pozycje().ZnajdzObiekt(*pozycja));
    // The notification number may stand in either of two records of the set; one of them is enough
    // to hold the document back.
    return !LubPusty(zestaw.StatusCelnyAISLubNic()).GetMaWartosc(TSADZestawCeliny::nrVizovoNrPowiad)
        && !LubPusty(zestaw.DaneCelinyLubNic()).GetMaWartosc(TSADZestawCeliny::nrVizovoNrPowiad);
}

}  // namespace

bool TSADUzupelniajacy::UzupDlaNiekomplLubUpr() const { return ZnakWTablicy(sad().Kontekst().Dekl2(), u"XY"); }

bool TSADUzupelniajacy::PozycjaDoLaczenia(
    const TPoz& pozycja, const TSADOpcjeSADUzup& opcje, TPowodNiepolaczenia& powod) const {
    const auto przeszkoda = CzemuNieDoLaczenia(sad(), pozycja, opcje);
    // On success powod keeps what the caller put there. DlaczegoNiepolaczone relies on this to
    // report its initial reason when no rule objects.
    if (przeszkoda) powod = *przeszkoda;
    return !przeszkoda;
}

bool TSADUzupelniajacy::PozycjeDoPolaczenia(const TPoz& cel, const TPoz& zrodlo, TPowodNiepolaczenia& powod,
    const TZrodloPozycji& daneZrodla, const TSADOpcjeSADUzup& opcje) const {
    // The tests of a single position are not repeated here, so the caller has to ask
    // PozycjaDoLaczenia as well.
    const auto przeszkoda = TParaPozycji{sad(), cel, zrodlo, daneZrodla, opcje}.CzemuNiezgodne();
    if (przeszkoda) powod = *przeszkoda;
    return !przeszkoda;
}

bool TSADUzupelniajacy::DokPoprzDoSADuUzup(const TSADDokumPoprz& dokument, const TSADOpcjeSADUzup& opcje) const {
    const QString rodzaj = dokument.OpisKategoriaIKod();
    if (rodzaj == u"Y-CLE") return false;
    // For AIS the presence of nrGUIDSADu alone decides about Z-MRN. Elsewhere Z-MRN falls through
    // to the last line, which accepts it because it is not X-337.
    if (rodzaj == u"Z-MRN" && sad().Kontekst().DoAIS())
        return LubPusty(dokument.DaneDokPoprzAISLubNic()).GetMaWartosc(TDaneDokumPoprzAIS::nrGUIDSADu);
    // X-337 is the only kind still in question: it is held back only when the option is on and
    // PrzenosicDokument337 refuses it.
    return rodzaj != u"X-337" || !opcje.ObowiazInstrSAD2_1() || PrzenosicDokument337(dokument);
}

QString TSADUzupelniajacy::DlaczegoNiepolaczone(
    const TPoz& poz1, const TPoz& poz2, const TSADOpcjeSADUzup& opcje) const {
    const TSADUE& zrodlo = LubPusty(poz2.DajSAD());
    const TSADListaDokumPoprz& dokumenty = DokumPoprzPozycji(poz2);
    const TZnalezione cle = dokumenty.JestDokument(u"Y", u"CLE");
    const QString nrVizovo = NrVizovoPozycji(zrodlo, zrodlo.Pozycje().ZnajdzObiekt(poz2));
    // The designated initialisers must follow the order of the fields in TZrodloPozycji. Without a
    // Y-CLE document the number stays empty.
    const TZrodloPozycji daneZrodla = {.NrCLE = cle ? dokumenty[cle.Gdzie]->Numer() : QString(),
        .NrVizovo = nrVizovo,
        .MaxDokPoprz = MaxDokumPoprzPozycji(zrodlo.Kontekst()),
        .EkspNiekompletny = zrodlo.Kontekst().SADEkspTypu({tseNiekompl}),
        .MoznaWpisacZMRN = zrodlo.MoznaWpisacZMRN(nrVizovo)};
    TPowodNiepolaczenia powod = pnZaDlugiOpis;  // the only other ground on which positions stay apart
    // The second position is asked only if the first passes, and the pair only if both do, so
    // powod holds the first obstacle found. The result of the last call is not needed, since powod
    // already carries the answer.
    if (PozycjaDoLaczenia(poz1, opcje, powod) && PozycjaDoLaczenia(poz2, opcje, powod))
        PozycjeDoPolaczenia(poz1, poz2, powod, daneZrodla, opcje);
    return OpisyPowodow[powod].toString();
}

// These keys are also compared in CzemuNiezgodne, so positions that may be joined compare as equal
// here. The reverse does not hold: 0 does not mean that they may be joined.
int PorownajPozSADuUzup(const TPoz& poz1, const TPoz& poz2) {
    if (const int wynik = PorownajTeksty(Pole33(poz1).KodCNiTaric(), Pole33(poz2).KodCNiTaric())) return wynik;
    if (const int wynik = PorownajKodyDod(Pole33(poz1), Pole33(poz2))) return wynik;
    if (const int wynik = PorownajTeksty(poz1.P34KrajPochodz(), poz2.P34KrajPochodz())) return wynik;
    if (const int wynik = PorownajTeksty(poz1.P36Preferencje(), poz2.P36Preferencje())) return wynik;
    // Gives -1, 0 or 1 without subtracting the values: 2 against 5 gives 0 - 1 = -1.
    return (poz1.Wyroznik() > poz2.Wyroznik()) - (poz1.Wyroznik() < poz2.Wyroznik());
}
