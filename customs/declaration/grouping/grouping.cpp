#include "customs/declaration/grouping/grouping.h"
#include "base/system/process.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/grouping/goods_placer.h"
#include "customs/declaration/grouping/manual_entries.h"
#include "customs/declaration/grouping/position_key.h"
#include "customs/declaration/invoices/goods_descriptions.h"
#include "customs/declaration/invoices/invoices.h"
#include "customs/declaration/packages/packages.h"
#include "customs/declaration/parties/box2_8_firms.h"
#include "customs/declaration/positions/position_details.h"
#include "customs/declaration/records/reference_numbers.h"
#include "customs/declaration/security/security_data.h"
#include "customs/declaration/sets/set.h"
#include "services/access.h"
#include "services/interfaces/goods_services.h"

namespace {

// What a run that does not come to its end puts back: half of the positions would cost the declaration its last sets,
// and with them their numbers, releases and payments.
class TStanPrzedGrupowaniem {
public:
    explicit TStanPrzedGrupowaniem(TSADUE& sad) : FSAD(sad), FDekl3(sad.Kontekst().Dekl3()) {
        FKopia.KopiujDanePol(sad, {TSADUE::nrP2Nadawca, TSADUE::nrP8Odbiorca, TSADUE::nrPozycjeSADu});
        QHash<const TPoz*, TPoz*> kopie;
        for (int nr = 0; nr < sad.IlePozycjiSADu(); ++nr)
            kopie[sad.Pozycje()[nr]] = FKopia.Pozycje()[nr];
        for (const TSADFaktura& faktura : sad.FakturySADu())
            for (TSADTowarFakt& towar : faktura.Towary())
                FTowary.push_back({&towar, kopie.value(towar.RefPozSADuTow()), towar.BylyZmiany()});
    }

    void Przywroc() {
        Zastap(FSAD.PozycjeSADu(), FKopia.PozycjeSADu());
        Zastap(FSAD.P2Nadawca(), FKopia.P2Nadawca());
        Zastap(FSAD.P8Odbiorca(), FKopia.P8Odbiorca());
        FSAD.P1Kontekst().SetDekl3(FDekl3);
        for (const TStanTowaru& stan : FTowary) {
            stan.Towar->SetRefPozSADuTow(stan.Pozycja);
            stan.Towar->WpiszTrueLubZeruj(TSADTowarFakt::nrBylyZmiany, stan.BylyZmiany);
        }
    }

private:
    struct TStanTowaru {
        TSADTowarFakt* Towar;
        TPoz* Pozycja;
        bool BylyZmiany;
    };

    // The elements move, so they keep referring to each other; the lists stay, for whoever holds them.
    static void Zastap(TListaBazowa& lista, TListaBazowa& kopia) {
        lista.ZerujDane();
        lista.PrzeniesDane(kopia);
    }
    static void Zastap(TSADPole2lub8& pole, TSADPole2lub8& kopia) {
        Zastap(pole.Firmy(), kopia.Firmy());
        pole.KopiujDanePol(kopia, {TSADPole2lub8::nrTrescDoDruku, TSADPole2lub8::nrFlagiFirmy});
    }

    TSADUE& FSAD;
    TSADUE FKopia;
    QString FDekl3;
    std::vector<TStanTowaru> FTowary;
};

template<class TLista> void DopiszReczne(TPoz& pozycja, int nrListyRoboczej, const TLista* lista) {
    for (const auto& wpis : LubPusty(lista))
        if (WpisanyRecznie(wpis)) static_cast<TLista&>(pozycja.GetPola(nrListyRoboczej)).DopiszObiekt(wpis);
}

void ZerujListyRobocze(TPoz& pozycja) {
    pozycja.ZerujDanePol({TPoz::nrDokWymPozPom, TPoz::nrDokWymWPTPozPom, TPoz::nrDokPoprzPozPom,
        TPoz::nrDokPoprzWPTPozPom, TPoz::nrInfoDodPozPom, TPoz::nrInfoDodWPTPozPom});
}

class TPrzebiegGrupowania {
public:
    TPrzebiegGrupowania(TSADUE& sad, bool odswiezWszystko, bool usunPozycje)
        : FSAD(sad), FOpcje(sad.OpcjeGrupowania()), FPozycje(sad.PozycjeSADu()), FOdswiezWszystko(odswiezWszystko),
          FUsunPozycje(usunPozycje || (FOpcje.OpcjeSter().OdswiezKolejnosc() && !FOpcje.KolejnoscWgFaktur())),
          FMoznaPrzerwac(FOpcje.MoznaPrzerwac() && JestWatekGlowny()), FTranzyt(sad.Kontekst().SADTypuTranzyt()) {}

    ~TPrzebiegGrupowania() {
        WykonajMimoBledow(u"PogrupujWgFaktur", [this] {
            FOpcje.OpcjeSter().ZerujDane();
            FSAD.ZerujCacheWpisowWszedzie();
        });
    }
    Q_DISABLE_COPY_MOVE(TPrzebiegGrupowania)

    void Wykonaj() {
        FOpcje.SetMaWartosc(TSADOpcjeGrupow::nrPrzerwano, false);
        std::optional<TStanPrzedGrupowaniem> poprzedni;
        if (FMoznaPrzerwac || FUsunPozycje) poprzedni.emplace(FSAD);
        bool gotowe = false;
        try {
            gotowe = PrzebudujPozycje();
        } catch (...) {
            if (poprzedni) poprzedni->Przywroc();
            throw;
        }
        if (gotowe) {
            Podsumuj();
        } else if (poprzedni) {
            poprzedni->Przywroc();
            FOpcje.SetPrzerwano(true);
        }
    }

private:
    bool Przerwano() const { return FMoznaPrzerwac && TSADUE::PrzerwanoOperacje(); }

    // This and the steps below answer false when the user has stopped them.
    bool PrzebudujPozycje() {
        const TOchronaZestawow ochrona(FSAD);
        FSAD.UstawDefKodFaktPom();
        FSAD.ZapamietajWpisyWszedzie();
        OdswiezFirmyZFaktur();
        if (FUsunPozycje) FPozycje.ZerujDane();
        for (TPoz& pozycja : FPozycje)
            Przygotuj(pozycja);
        UstawOpcje();
        if (!UmiescTowary()) return false;
        if (!FTranzyt) FSAD.UstalPotrzebneDokAEO(FSAD.DokWymPom());

        TSADUE::ZmianaOperacji(u"Generowanie treści pozycji SAD-u"_s);
        FPozycje.UsunObiektyWgFun([this](int nr) { return TowaryWPozycji(*FPozycje[nr]).ListaPusta(); });
        PrzenumerujRownePozycje();
        if (!ZapiszPozycje()) return false;
        UsunWspolnegoOdbiorce();
        return PrzeliczPozycje();
    }

    // A firm that stays is the same object as before, so the positions that refer to it keep it.
    void OdswiezFirmyZFaktur() {
        std::vector<TSADFirma2lub8*> dotychczasowe;
        for (TSADPole2lub8* pole : {&FSAD.P2Nadawca(), &FSAD.P8Odbiorca()}) {
            for (TSADFirma2lub8& firma : pole->Firmy()) {
                if (!firma.WgFaktur()) continue;
                firma.ZerujDaneOprocz({TFirma::nrNazwa, TFirma::nrRodzKon, TFirma::nrREGON, TFirma::nrTIN,
                    TFirma::nrNIP, TFirma::nrKraj, TFirma::nrKod});
                dotychczasowe.push_back(&firma);
            }
        }
        TSADPole2lub8* kontrahenci = FSAD.PoleSADuDlaKontrahZFakt();
        for (const TSADFaktura& faktura : FSAD.FakturySADu())
            if (kontrahenci && faktura.GetMaWartosc(TSADFaktura::nrKontrahent) && !faktura.Towary().ListaPusta())
                kontrahenci->DolaczFirmeZFakt(*faktura.KontrahentLubNic());

        for (TSADPole2lub8* pole : {&FSAD.P2Nadawca(), &FSAD.P8Odbiorca()}) {
            WyprowadzWpisy(pole->Firmy(), [&](const TSADFirma2lub8& firma) {
                return !firma.WgFaktur() && std::ranges::find(dotychczasowe, &firma) != dotychczasowe.end();
            });
            pole->GenerujTrescDoDruku();
        }
        if (!kontrahenci || !FSAD.Kontekst().NCTSlubECS()) return;
        int ileZFaktur = 0;
        for (const TSADFirma2lub8& firma : kontrahenci->Firmy())
            ileZFaktur += firma.WgFaktur();
        FOdbiorcyWgFaktur = ileZFaktur > 1;
    }

    void Przygotuj(TPoz& pozycja) const {
        // One that now belongs to another declaration is still in the list.
        const auto zabrany = [this](const TSADTowarFakt& towar) { return towar.DajRodzica<TSADUE>() != &FSAD; };
        if (PierwszyTaki(TowaryWPozycji(pozycja), zabrany)) pozycja.SetBylyZmiany(true);
        pozycja.ZerujDanePol({TPoz::nrOpisWgFaktur, TPoz::nrTowaryPozycji});
        ZerujListyRobocze(pozycja);
        const TSADPole40& pole40 = LubPusty(pozycja.P40DokumPoprzLubNic());
        const TSADPole44& pole44 = LubPusty(pozycja.P44DodInfoLubNic());
        DopiszReczne(pozycja, TPoz::nrDokWymPozPom, pole44.DokumWymagLubNic());
        DopiszReczne(pozycja, TPoz::nrDokWymWPTPozPom, pole44.DokumWymagWPTLubNic());
        if (FTranzyt) {
            DopiszReczne(pozycja, TPoz::nrDokPoprzWPTPozPom, pole40.DokumPoprzWPTLubNic());
            DopiszReczne(pozycja, TPoz::nrInfoDodWPTPozPom, pole44.InfoDodWPTLubNic());
            return;
        }
        DopiszReczne(pozycja, TPoz::nrDokPoprzPozPom, pole40.DokumPoprzLubNic());
        DopiszReczne(pozycja, TPoz::nrInfoDodPozPom, pole44.InfoDodLubNic());
        if (pozycja.DaneAISLubNic())
            pozycja.DaneAIS().OdniesieniaPodatkowe().UsunObiekty({TSADOdniesieniePodatkowe::nrWgFaktur}, {true});
    }

    void UstawOpcje() {
        FSAD.UstawOpcjeSterGrupowania();
        FSAD.PrzygotujKodyPomAB();
        if (FOpcje.OpisWgOpisyTow() || FOpcje.SposobGenPola31() == TSADOpcjeGrupow::OpisWgKoduCN)
            FUslugiOpisowTow = TQVDostep::Daj<IUslugiOpisowTowarow>();

        // Setting the options has moved the status of the goods between box 1 and the positions. The keys follow at
        // once, or goods of different statuses would share a position, and no position would find its goods again.
        TSADOpcjeSterGrupow& opcje = FOpcje.OpcjeSter();
        if (FTranzyt) {
            opcje.SetIgnorujP1c(FSAD.Kontekst().Dekl3() != u"T-");
        } else if (!opcje.IgnorujP1c() && !opcje.OdswiezP1c()) {
            const QString wspolny = FSAD.FakturySADu().Pole1cFaktur();
            for (TPoz& pozycja : FPozycje)
                pozycja.P33KodTowaru().SetP1c(wspolny);
        }
    }

    TSADFirma2lub8* OdbiorcaTowarow(const TSADFaktura& faktura) const {
        if (!FOdbiorcyWgFaktur) return nullptr;
        const TZnalezione firma = FSAD.P8Odbiorca().ZnajdzFirme(LubPusty(faktura.KontrahentLubNic()));
        return firma ? FSAD.P8Odbiorca().Firmy()[firma.Gdzie] : nullptr;
    }

    bool UmiescTowary() {
        TUmieszczanieTowarow umieszczanie(FSAD);
        const bool wgFaktur = FOpcje.KolejnoscWgFaktur();
        const TRef<IUslugiJednostekZwyczajowych> jednostki = TSADUE::DajUslugiJednZwycz();
        const int ileTowarow = FSAD.IleTowarowSADu();
        int nrTowaru = 0, ileUstawionych = 0;
        for (const TSADFaktura& faktura : FSAD.FakturySADu()) {
            FOpcje.OpcjeSter().SetOdbTowNCTS(OdbiorcaTowarow(faktura));
            for (TSADTowarFakt& towar : faktura.Towary()) {
                if (Przerwano()) return false;
                // Goods whose permits count in different units do not share a position.
                if (towar.BylyZmiany() || FOdswiezWszystko) towar.OdswiezIlosciPozwolen(jednostki.Wsk());
                TPoz& pozycja = umieszczanie.Umiesc(towar);
                if (wgFaktur && pozycja.TowaryPozycji().ListaPusta())
                    FPozycje.PrzeniesObiekt(FPozycje.ZnajdzObiekt(pozycja), ileUstawionych++);
                Powiaz(towar, pozycja);
                TSADUE::KrokOperacji(++nrTowaru, ileTowarow);
            }
        }
        return true;
    }

    void Powiaz(TSADTowarFakt& towar, TPoz& pozycja) const {
        TPoz* poprzednia = towar.RefPozSADuTow();
        if (poprzednia && poprzednia != &pozycja) poprzednia->SetBylyZmiany(true);
        if (poprzednia != &pozycja || towar.BylyZmiany() || FOdswiezWszystko) pozycja.SetBylyZmiany(true);
        towar.SetMaWartosc(TSADTowarFakt::nrBylyZmiany, false);
        towar.SetRefPozSADuTow(&pozycja);
        pozycja.TowaryPozycji().DodajObiekt(towar);
    }

    // Goods look for their position from number 0 on. Behind a gap they would get a new one at the next grouping, and
    // what the user has entered in the old one would be lost.
    void PrzenumerujRownePozycje() const {
        std::vector<TPoz*> pozycje;
        for (TPoz& pozycja : FPozycje)
            pozycje.push_back(&pozycja);
        std::ranges::stable_sort(pozycje, {}, [](const TPoz* pozycja) { return pozycja->WyrSAD(); });
        if (pozycje.empty() || pozycje.back()->WyrSAD() == 0) return;
        QHash<QString, std::vector<std::pair<TKluczPozycji, int>>> ileRownych;
        for (TPoz* pozycja : pozycje) {
            TKluczPozycji klucz = TKluczPozycji::Pozycji(*pozycja, FSAD.Kontekst());
            klucz.WyrSAD = 0;
            auto& podobne = ileRownych[klucz.Skrot()];
            auto rowne = std::ranges::find_if(podobne, [&](const auto& p) { return klucz.Porownaj(p.first) == 0; });
            if (rowne == podobne.end()) rowne = podobne.insert(rowne, {klucz, 0});
            const int numer = rowne->second++;
            if (pozycja->WyrSAD() == numer) continue;
            pozycja->SetWyrSAD(qint16(numer));
            pozycja->SetMaWartosc(TPoz::nrWyrSAD, numer > 0);
        }
    }

    bool ZapiszPozycje() {
        const int ile = FPozycje.GetIleObiektow();
        for (int nr = ile - 1; nr >= 0; --nr) {
            if (Przerwano()) return false;
            TPoz& pozycja = *FPozycje[nr];
            ZerujListyRobocze(pozycja);
            if (!FUslugiOpisowTow) pozycja.P31ZnakiINumery().SetMaWartosc(TSADPole31::nrOpisWgBazyOpisow, false);
            if (nr == 0) PrzygotujOpakowaniaPierwszej();
            bool zmianaOpak = false;
            if (FSAD.WpiszWpisyWszedzieDoPoz(pozycja, zmianaOpak, false)) pozycja.SetBylyZmiany(true);
            FZmianaOpak |= zmianaOpak;
            if (pozycja.P37ProceduraCz2().isEmpty()) pozycja.SetP37ProceduraCz2(FSAD.P37ProceduraCz2Pom());

            // Box 44 and the values wait for the shares of the collective corrections.
            if (pozycja.BylyZmiany())
                pozycja.OdswiezDaneWgFaktur(nr, true);
            else if (FOpcje.OpcjeSter().OdswiezOpis())
                pozycja.OdswiezOpisWgFaktur(true);
            TSADUE::KrokOperacji(ile - nr, ile);
        }
        return true;
    }

    // A package that stands everywhere is counted in the first position, unless the one that was first still does so.
    void PrzygotujOpakowaniaPierwszej() {
        FSAD.ZerujOpakowaniaLiczoneDalej();
        for (TSADOpakowanie& opakowanie : FSAD.OpakowaniaPom())
            opakowanie.SetZerujLiczbeOpak(opakowanie.LiczbaOpak() == 0);
    }

    void UsunWspolnegoOdbiorce() {
        if (FPozycje.ListaPusta() || !(FTranzyt || FSAD.Kontekst().SADTypuEksport())) return;
        const auto odbiorca = [](const TPoz& pozycja) { return LubPusty(pozycja.DaneNCTSLubNic()).OdbiorcaTow(); };
        const TSADFirma2lub8* wspolny = odbiorca(*FPozycje[0]);
        if (!wspolny || PierwszyTaki(FPozycje, [&](const TPoz& pozycja) { return odbiorca(pozycja) != wspolny; }))
            return;
        for (TPoz& pozycja : FPozycje)
            pozycja.DaneNCTS().SetMaWartosc(TSADDaneNCTSTow::nrRefOdbiorcaTow, false);
    }

    bool PrzeliczPozycje() {
        const bool zmianaRozbic = FSAD.AktualizujRozbicia();
        int nr = 0;
        for (TPoz& pozycja : FSAD.PozycjeSADuZNum(nr)) {
            if (Przerwano()) return false;
            if (zmianaRozbic || pozycja.BylyZmiany()) pozycja.PrzygotujDoDruku(FSAD, nr);
            pozycja.SetMaWartosc(TPoz::nrBylyZmiany, false);
            pozycja.BezpieczTow().SetUNDG(pozycja.TowarNiebezp());
            pozycja.BezpieczTow().SetNrRefPrzesylki(pozycja.CRNPozycji());
        }
        return true;
    }

    void Podsumuj() {
        FSAD.ZestawySADu().OdswiezDane(odzP6LiczbaOpakowan | odzP22WartoscZestawu | odzP35BruttoZestawu
            | odzSumyOplatZestawu | odzListaPWDPoleB | odzP46WartStatZestawu);
        FSAD.OdswiezKrajPochWPR(-1);
        QStringList wyzerowane;
        for (const TSADOpakowanie& opakowanie : FSAD.OpakowaniaPom())
            if (FZmianaOpak && opakowanie.LiczbaOpak() == 0)
                wyzerowane += opakowanie.RodzOpak() + u": "_s + opakowanie.ZnakiOpak();
        FSAD.WyzerowaneOpak = wyzerowane.join(u'\r');
    }

    TSADUE& FSAD;
    TSADOpcjeGrupow& FOpcje;
    TSADListaPozSADu& FPozycje;
    TRef<IUslugiOpisowTowarow> FUslugiOpisowTow;
    const bool FOdswiezWszystko, FUsunPozycje, FMoznaPrzerwac, FTranzyt;
    bool FOdbiorcyWgFaktur = false, FZmianaOpak = false;
};

}  // namespace

void TGrupowanieSADu::PogrupujWgFaktur(bool odswiezWszystko, bool usunPozycje) {
    const TOperacjaSADu operacja(u"Grupowanie wg faktur"_s);
    if (sad().Kontekst().GrupujRecznie()) OddajWpisyFakturom(sad());
    sad().OdswiezRozbiciaNaFakt();
    TPrzebiegGrupowania(sad(), odswiezWszystko, usunPozycje).Wykonaj();
    ZapamietajKorektyTowarow(sad());
}

// Stored data may make either side refer to an object of another class.
bool TGrupowanieSADu::PrzywrocBrakujaceRef() {
    if (sad().Kontekst().GrupujRecznie()) return false;
    bool naprawiono = false;
    for (const TSADFaktura& faktura : sad().FakturySADu()) {
        for (TSADTowarFakt& towar : faktura.Towary()) {
            if (!towar.GetMaWartosc(TSADTowarFakt::nrRefPozSADuTow)) continue;
            if (TPoz* pozycja = towar.RefPozSADuTow()) {
                if (pozycja->TowaryPozycji().ZnajdzObiekt(towar) < 0) pozycja->TowaryPozycji().DodajObiekt(towar);
            } else {
                towar.SetMaWartosc(TSADTowarFakt::nrRefPozSADuTow, false);
                naprawiono = true;
            }
        }
    }
    for (TPoz& pozycja : sad().Pozycje()) {
        TListaBazowa& towary = pozycja.TowaryPozycji();
        naprawiono |= towary.UsunObiektyWgFun([&](int nr) { return !Jako<TSADTowarFakt>(towary.GetObiekty(nr)); });
        for (TSADTowarFakt& towar : pozycja.TowaryPozycji()) {
            if (towar.RefPozSADuTow() == &pozycja) continue;
            naprawiono |= towar.RefPozSADuTow() != nullptr;
            towar.SetRefPozSADuTow(&pozycja);
        }
    }
    return naprawiono;
}

int TGrupowanieSADu::IleTowarowSADu() const { return LubPusty(sad().FakturySADuLubNic()).IleTowarowFaktur(); }
