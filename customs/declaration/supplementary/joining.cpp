// Creating a supplementary declaration, and joining its sources.
#include "base/model/class_kernel.h"
#include "base/text/line_operations.h"
#include "base/text/unique_ids.h"
#include "customs/declaration/boxes/header_boxes.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/context/context_records.h"
#include "customs/declaration/corrections/corrections.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/invoices/goods_descriptions.h"
#include "customs/declaration/invoices/invoice_goods.h"
#include "customs/declaration/packages/packages.h"
#include "customs/declaration/parties/box2_8_firms.h"
#include "customs/declaration/positions/position_details.h"
#include "customs/declaration/positions/position_reading.h"
#include "customs/declaration/records/amount_splitter.h"
#include "customs/declaration/records/errors_and_places.h"
#include "customs/declaration/rules/common_rules.h"
#include "customs/declaration/sets/import_data.h"
#include "customs/declaration/sets/set.h"
#include "customs/declaration/supplementary/source_position.h"
#include "customs/declaration/supplementary/supplementary_options.h"
#include "customs/declaration/transport/transport.h"
#include "services/interfaces/access.h"
#include "services/interfaces/goods_services.h"
#include "services/interfaces/program_config.h"
#include <QHash>

namespace {

using TDok = TSADDokumPola44;

// The values of SposobGenPola31 in the options, other than TSADOpcjeGrupow::OpisWgKoduCN.
constexpr int OpisBezLimitu = 2;

bool JestNiekompletnyLubUproszczony(const TSADUE& sad) { return ZnakWTablicy(sad.Kontekst().Dekl2(), u"BCEF"); }

void DodajPole(TObiekt& cel, const TObiekt& zrodlo, int nrPola, double przelicznik = 1) {
    if (zrodlo.GetMaWartosc(nrPola))
        cel.Pisz<TPoleDouble>(
            nrPola, cel.Czytaj<TPoleDouble>(nrPola) + zrodlo.Czytaj<TPoleDouble>(nrPola) * przelicznik);
}

// ---- The boxes that stand once in a declaration

void PrzepiszKontekst(TSADKontekst& cel, TSADKontekst& zrodlo, const TSADOpcjeSADUzup& opcje) {
    using K = TSADKontekst;
    cel.KopiujDanePol(zrodlo,
        {K::nrDekl1, K::nrTypSADu, K::nrPodtypSADu, K::nrIDOddzialu, K::nrUCZgloszenia, K::nrOpcjeObliczen,
            K::nrMiesiacObjProcUCZ, K::nrKodOddzialu, K::nrDaneAIS, K::nrDoPUESC, K::nrDoPUESCExt,
            K::nrKomunikatyDoSD});
    if (!cel.PolaMajaWartosc({K::nrLiczbaPozWZestAIS, K::nrLiczbaPozWZest}, kpdWszystkie))
        cel.KopiujDanePol(zrodlo, {K::nrLiczbaPozWZestAIS, K::nrLiczbaPozWZest});
    cel.DaneECS().SetCRNZgloszenia(LubPusty(zrodlo.DaneECSLubNic()).CRNZgloszenia());
    if (opcje.ObowiazInstrSAD2_1()) cel.WymaganiePWD().SetWymaga(zrodlo.CzySADWymagaPWD(false));
}

void PrzepiszPierwszeZrodlo(TSADUE& sad, TSADUE& zrodlo, const TSADOpcjeSADUzup& opcje) {
    using S = TSADUE;
    using M = TSADMiejsceData;
    PrzepiszKontekst(sad.P1Kontekst(), zrodlo.P1Kontekst(), opcje);
    if (JestNiekompletnyLubUproszczony(zrodlo) && !opcje.IgnorujCwCz2SADu())
        sad.P1Kontekst().SetDekl2(zrodlo.Kontekst().DajTypZgloszUzup());
    sad.KopiujDanePol(zrodlo,
        {S::nrP22WalutaSADu, S::nrP14ZglaszPrzedst, S::nrP15KrajWysylki, S::nrP15aKodKrajuWys, S::nrP22KursyWalut,
            S::nrP20WarDostawy, S::nrP30Lokalizacja, S::nrP37ProceduraCz1, S::nrP49SkladCelny,
            S::nrP17aKodKrajuPrzeznacz, S::nrP17KrajPrzeznacz, S::nrZleceniodawca, S::nrP28AdnotFiniBank,
            S::nrFakturyTransp});
    if (sad.JakWypelnic(29) != NieWypelniac) sad.SetP29UCGraniczny(zrodlo.P29UCGraniczny());
    sad.P21TranspNaGranicy().SetRodzaj(LubPusty(zrodlo.P21TranspNaGranicyLubNic()).Rodzaj());
    if (zrodlo.Kontekst().DoAIS()) sad.KopiujDanePol(zrodlo, {S::nrP18Transport, S::nrP12SzczegDotWart});
    sad.P54MiejsceData().KopiujDanePol(LubPusty(zrodlo.P54MiejsceDataLubNic()),
        {M::nrMiejsce, M::nrNazwiskoImie, M::nrStanowisko, M::nrTelefon, M::nrImie, M::nrNazwisko, M::nrEmail});
}

void UzgodnijZKolejnymZrodlem(TSADUE& sad, const TSADUE& zrodlo) {
    for (const TSADFakturaTransp& faktura : LubPusty(zrodlo.FakturyTranspLubNic())) {
        const TZnalezione taka =
            sad.FakturyTransp().JestFakturaTransp(faktura.NrFaktury(), LubPusty(faktura.PrzewoznikLubNic()).Nazwa());
        if (!taka) sad.FakturyTransp().DopiszObiekt(faktura, taka.Gdzie);
    }
    if (!zrodlo.Kontekst().DoAIS() || sad.Kontekst().Dekl2() != u"Z") return;
    for (const int nrPola : {TSADTransport::nrZnaki, TSADTransport::nrOznSrodTransp, TSADTransport::nrKraj})
        if (sad.P18Transport().GetTekstowo(nrPola) != LubPusty(zrodlo.P18TransportLubNic()).GetTekstowo(nrPola))
            sad.P18Transport().SetMaWartosc(nrPola, false);
}

void PrzejmijOpcjeGrupowania(TSADUE& sad, const TSADUE& zrodlo, const TSADOpcjeSADUzup& opcje) {
    if (zrodlo.Kontekst().GrupujRecznie() || sad.GetMaWartosc(TSADUE::nrOpcjeGrupowania)) return;
    TSADOpcjeGrupow& grupowanie = sad.OpcjeGrupowania();
    grupowanie.KopiujDaneOprocz(LubPusty(zrodlo.OpcjeGrupowaniaLubNic()), {TSADOpcjeGrupow::nrOpcjeSter});
    if (opcje.SposobGenPola31() == TSADOpcjeGrupow::OpisWgKoduCN) {
        grupowanie.SetSposobGenPola31(TSADOpcjeGrupow::OpisWgKoduCN);
        grupowanie.SetOpisWgOpisyTow(false);
    } else {
        grupowanie.SetSposobGenPola31(0);
        grupowanie.SetMaxTowWPozycji(opcje.SposobGenPola31() == OpisBezLimitu ? TSADOpcjeGrupow::BezLimituOpisu
                                                                              : TSADOpcjeGrupow::LimitOpisuWgSystemu);
    }
}

void UstalDrukKursu(TSADUE& sad, const TSADOpcjeSADUzup& opcje) {
    if (sad.Kontekst().DrukujKursWal() || sad.Kontekst().JestTypu(u"BDFGJK")) return;
    const TRef<IKonfigProgramu> konfiguracja = JadroKlas().DajInterfejs<IKonfigProgramu>();
    if (sad.P54MiejsceData().Data() > opcje.DataWpisu()
        || (konfiguracja && konfiguracja->OdczytajParametr(u"KontekstUzyt.opDrukujKursWal"_s) == u"T"))
        sad.P1Kontekst().SetDrukujKursWal(true);
}

// Turns amounts in the source's currency into that of the supplementary declaration, which is the first source's.
double PrzelicznikWaluty(TSADUE& sad, TSADUE& zrodlo) {
    const QString waluta = sad.P22WalutaSADu(), zrodlowa = zrodlo.P22WalutaSADu();
    if (waluta == zrodlowa || waluta.isEmpty() || zrodlowa.isEmpty()) return 1;
    const auto kurs = sad.DajKurs(waluta), kursZrodla = zrodlo.DajKurs(zrodlowa);
    if (!kurs || !kursZrodla) ZglosBladFmt(u"Brak kursu do przeliczenia SAD-u z %s na %s", {zrodlowa, waluta});
    return *kursZrodla / *kurs;
}

void DolaczFirmy(TSADPole2lub8& pole, const TSADPole2lub8* zrodlo) {
    for (const TFirma& firma : LubPusty(LubPusty(zrodlo).FirmyLubNic()))
        pole.DolaczFirmeZFakt(firma);
}

// Closing chooses among the values that the sources have had.
void ZliczDaneZrodla(TSADUE& sad, TSADUE& zrodlo, double przelicznik) {
    auto& miejsce = static_cast<TWartMiejscaDost&>(sad.P20WarDostawy().SkladWarDostPom().DopiszObiektGdyBrak(
        {TWartMiejscaDost::nrMiejsce}, {LubPusty(zrodlo.P20WarDostawyLubNic()).Miejsce()}));
    miejsce.SetWartosc(miejsce.Wartosc() + zrodlo.ZestawySADu().SumaP22Wartosc() * przelicznik);
    ZliczTekst(LubPusty(zrodlo.P21TranspNaGranicyLubNic()).Kraj(), sad.KodyPom21().Wartosc);
    ZliczTekst(zrodlo.P24RodzTransakcji(), sad.KodyPom24().Wartosc);
    ZliczTekst(zrodlo.P48PlatnoscOdrocz(), sad.KodyPom48().Wartosc);
}

// ---- The positions

// A document that is there takes the remarks of an equal one.
void DolaczUwagi(TDok& cel, const TDok& dokument) {
    const QString uwagi = PrzytnijTekst(dokument.UwagiDokum()), dotad = cel.UwagiDokum();
    if (uwagi.isEmpty() || !dokument.JmDokum().isEmpty()) return;
    if (dotad.isEmpty())
        cel.SetUwagiDokum(uwagi);
    else if (dotad.compare(uwagi, Qt::CaseInsensitive) == 0)
        cel.SetWgFaktur(true);
    else if (!dotad.split(u'\r').contains(uwagi, Qt::CaseInsensitive))
        cel.SetUwagiDokum(dotad + u'\r' + uwagi);
}

void DolaczDokumWymag(TSADListaDokumPola44& dokumenty, const TDok& dokument, const QString& kod) {
    const QString numer = dokument.NrDokum();
    const TZnalezionyZakres takie = dokumenty.WyszukajZakres({TDok::nrKodDokum, TDok::nrNrDokum}, {kod, numer});
    if (takie && !dokument.GetMaWartosc(TDok::nrIloscDokum))
        for (int nr = takie.GdziePocz; nr <= takie.GdzieKon; ++nr)
            if (dokumenty[nr]->BezUwag() == dokument.BezUwag()) return DolaczUwagi(*dokumenty[nr], dokument);

    TDok& nowy = dokumenty.Dodaj(takie ? takie.GdzieKon + 1 : dokumenty.JestDokument(kod, numer).Gdzie);
    nowy.SetKodDokum(kod);
    nowy.KopiujDanePol(dokument,
        {TDok::nrNrDokum, TDok::nrUwagiDokum, TDok::nrBrakujacy, TDok::nrBezUwag, TDok::nrDataDokum, TDok::nrIloscDokum,
            TDok::nrJmDokum});
    nowy.SetWgFaktur(true);
}

// Copied fees and quantities still point at what the source position holds.
void PrzepnijNaWlasneWpisy(TPoz& pozycja) {
    const TSADListaIloscTow& ilosci = pozycja.P31ZnakiINumery().IlosciTow();
    for (TSADOplataPola47& oplata : OplatyPozycji(pozycja)) {
        if (!oplata.GetMaWartosc(TSADOplataPola47::nrIlosciTowarow)) continue;
        std::vector<TSADIloscTow*> wlasne;
        for (const TSADIloscTow& ilosc : oplata.IlosciTowarow())
            if (const TZnalezione taka = ilosci.JestIlosc(ilosc.Jm(), ilosc.KwalifJm()))
                wlasne.push_back(ilosci[taka.Gdzie]);
        oplata.IlosciTowarow().ZerujDane();
        for (TSADIloscTow* ilosc : wlasne)
            oplata.IlosciTowarow().DodajObiekt(*ilosc);
    }
    const TSADListaDokumPola44& dokumenty = DokumWymagPozycji(pozycja);
    for (const TSADIloscTow& ilosc : ilosci) {
        for (TSADIloscEksportTow& czesc : LubPusty(ilosc.ListaSADIloscEksportTowLubNic())) {
            const TDok* dokument = Jako<TDok>(czesc.Czytaj<TPoleRefObiektu>(TSADIloscEksportTow::nrRefDokumPola44));
            if (!dokument || dokument->StoiW(pozycja)) continue;
            const TZnalezione taki = dokumenty.JestDokument(dokument->KodDokum(), dokument->NrDokum());
            czesc.SetRefDokumPola44(taki ? dokumenty[taki.Gdzie] : nullptr);
        }
    }
}

// Takes the positions of one source into the supplementary declaration.
class TLaczenieSADUzup {
public:
    TLaczenieSADUzup(TSADUE& sad, TSADUE& zrodlo, const TSADOpcjeSADUzup& opcje, double przelicznik)
        : FSAD(sad), FZrodlo(zrodlo), FOpcje(opcje), FPrzelicznik(przelicznik), FDoAIS(sad.Kontekst().DoAIS()),
          FMaxDlOpisu(sad.Kontekst().MaxDlOpisuTow()),
          FMaxDlOpisuWgSys(TSADPole31::MaxDlOpisuDoEksp(sad.Kontekst().TypSADu(), sad.Kontekst().DoPUESC())) {
        FDane.MaxDokPoprz = MaxDokumPoprzPozycji(sad.Kontekst());
        FDane.EkspNiekompletny = zrodlo.Kontekst().SADEkspTypu({tseNiekompl});
        for (TPoz& pozycja : sad.Pozycje())
            FKandydaci[Klucz(pozycja)].push_back(&pozycja);
    }

    void DolaczPozycje() {
        constexpr int MiejscaMasy = 3;
        TRozbijacz masy;
        masy.NapelnijWgListy(FZrodlo.Pozycje(), TPoz::nrP35MasaBrutto, TPoz::nrP38MasaNetto);
        masy.RozbijKwote(FZrodlo.ZestawySADu().SumaP35Brutto(), wgWartosci, nullptr, MiejscaMasy);
        for (TPoz& pozycja : FZrodlo.PozycjeSADuZNum(FNrPozycji)) {
            FDane.NrCLE = FZrodlo.WyznaczNrDokumCLE(FNrPozycji, FOpcje.NrPoczWpisu(), FOpcje.NrPoczWgTow(),
                FOpcje.DataWpisu(), FOpcje.NumWgSADow() && !FDoAIS, FOpcje.TylkoNrWpisu());
            if (FDoAIS) pozycja.SetDataWpisuRPU(FOpcje.DataWpisu());
            FDane.NrVizovo = NrVizovoPozycji(FZrodlo, FNrPozycji);
            FDane.MoznaWpisacZMRN = FZrodlo.MoznaWpisacZMRN(FDane.NrVizovo);

            TPoz* istniejaca = ZnajdzCel(pozycja);
            TPoz& cel = istniejaca ? *istniejaca : NowaPozycja(pozycja);
            if (istniejaca) DodajDoIstniejacej(cel, pozycja);
            cel.PozycjeSADowZrod().DodajPozycjeSADuZrod(FZrodlo.Kontekst().IDSADu(), FNrPozycji + 1);
            cel.SetMasaBruttoPom(cel.MasaBruttoPom() + masy.Wartosci(FNrPozycji));
            DodajOpakowania(cel.P31ZnakiINumery(), LubPusty(pozycja.P31ZnakiINumeryLubNic()));
            DodajMasy(cel, pozycja);
            DodajDokumPoprz(cel.P40DokumPoprz().DokumPoprz(), pozycja);
            DodajIloscUzup(cel, pozycja);
            DodajWartosci(cel, pozycja);
            DodajPole44(cel.P44DodInfo(), LubPusty(pozycja.P44DodInfoLubNic()));
            PrzepnijNaWlasneWpisy(cel);
        }
    }

private:
    // Only positions that agree in this much can be compatible, so the others are never looked at.
    static QString Klucz(const TPoz& pozycja) {
        return LubPusty(pozycja.P33KodTowaruLubNic()).KodCNiTaric() + u'|' + pozycja.P34KrajPochodz() + u'|'
            + pozycja.P36Preferencje() + u'|' + pozycja.P37ProceduraCz2() + u'|' + QString::number(pozycja.Wyroznik());
    }

    // The description of the position that is found has already taken the goods in.
    TPoz* ZnajdzCel(const TPoz& pozycja) {
        TPowodNiepolaczenia powod = {};
        if (!FSAD.PozycjaDoLaczenia(pozycja, FOpcje, powod)) return nullptr;
        for (TPoz* cel : FKandydaci[Klucz(pozycja)]) {
            if (cel->P31ZnakiINumery().TowarJestSamoch()) continue;  // it would drop the packages of what joins it
            if (FSAD.PozycjeDoPolaczenia(*cel, pozycja, powod, FDane, FOpcje) && DolaczOpis(*cel, pozycja, false))
                return cel;
        }
        return nullptr;
    }

    // False, with the description as it was, when the goods do not fit into it.
    bool DolaczOpis(TPoz& cel, const TPoz& pozycja, bool bezwarunkowo) {
        if (FZrodlo.Kontekst().GrupujRecznie()) {
            const int sposob = FOpcje.SposobGenPola31();
            return cel.OpisWgFaktur().DodajNazweTow(LubPusty(pozycja.P31ZnakiINumeryLubNic()).OpisTowaru(),
                FOpcje.SkracajOpis(), sposob == TSADOpcjeGrupow::OpisWgKoduCN || sposob == OpisBezLimitu);
        }
        TSADOpisWgFaktur proba;
        proba.KopiujDane(cel.OpisWgFaktur());
        for (const TSADTowarFakt& towar : TowaryWPozycji(pozycja))
            if (!proba.DodajTowarFakt(towar, FSAD.OpcjeGrupowania(), FMaxDlOpisu, FMaxDlOpisuWgSys, bezwarunkowo)
                && !bezwarunkowo)
                return false;
        cel.OpisWgFaktur().PrzepnijLubKopiuj(proba);
        return true;
    }

    TPoz& NowaPozycja(TPoz& pozycja) {
        TPoz& cel = FSAD.PozycjeSADu().Dodaj();
        cel.KopiujDanePol(pozycja,
            {TPoz::nrP33KodTowaru, TPoz::nrP34KrajPochodz, TPoz::nrP36Preferencje, TPoz::nrP37ProceduraCz2,
                TPoz::nrP37Szczegoly, TPoz::nrP37ListaSzczegolow, TPoz::nrP37JakLiczycPoUszlBier, TPoz::nrP39Kontyngent,
                TPoz::nrP43MetWartosc, TPoz::nrWyroznik, TPoz::nrPodstawaObliczen, TPoz::nrKor080BPozaCena,
                TPoz::nrPominOplatyM, TPoz::nrDaneAIS});
        FKandydaci[Klucz(cel)].push_back(&cel);
        if (FDoAIS) cel.SetDataWpisuRPU(FOpcje.DataWpisu());
        if (cel.GetMaWartosc(TPoz::nrDaneAIS)) OdlaczOdZrodla(cel.DaneAIS());
        if (!FZrodlo.Kontekst().GrupujRecznie()) FSAD.WyznaczOpisOgolny(cel, nullptr, &pozycja);
        DolaczOpis(cel, pozycja, true);

        TSADPole44& pole44 = cel.P44DodInfo();
        pole44.InfoDod().KopiujDaneOprocz(InfoDodPozycji(pozycja), {TSADInfoDod::nrWszedzie, TSADInfoDod::nrIDInfo});
        PrzepiszOplaty(cel.P47Oplaty(), OplatyPozycji(pozycja));
        const QString procedura = FSAD.P37ProceduraCz1();
        if (cel.WyliczanieWgB05(procedura))
            cel.SetKor080BPozaCena(true);
        else if (!JestPoUszlachetnianiuBiernym(cel)
            || CzySzczegB02lubB03(procedura, cel.P37ProceduraCz2(), cel.P37Szczegoly()))
            cel.SetKor080BPozaCena(false);

        const TSADPole31& pole31 = LubPusty(pozycja.P31ZnakiINumeryLubNic());
        if (pole31.TowarJestSamoch()) {
            cel.P31ZnakiINumery().KopiujDane(pole31);
        } else {
            cel.P31ZnakiINumery().KopiujDanePol(pole31, {TSADPole31::nrIlosciTow});
            cel.P31ZnakiINumery().IlosciTow().WpiszDaneDoPol({TSADIloscTow::nrWgFaktur}, {true});
        }
        return cel;
    }

    void OdlaczOdZrodla(TSADDanePozycjaAIS& dane) {
        dane.ListaZabezpieczen().ZerujDanePol(
            {TZabezpieczeniePozycjaAIS::nrWszedzie, TZabezpieczeniePozycjaAIS::nrIDDokum});
        if (const TFirma* eksporter = dane.EksporterTow()) {
            const TZnalezione wlasny = FSAD.P2Nadawca().ZnajdzFirme(*eksporter);
            dane.SetEksporterTow(wlasny ? FSAD.P2Nadawca().Firmy()[wlasny.Gdzie] : nullptr);
        }
    }

    void PrzepiszOplaty(TSADListaOplatPola47& cel, const TSADListaOplatPola47& oplaty) const {
        if (oplaty.SaPodwojneOplaty())
            cel.KopiujDane(oplaty);
        else
            cel.DolaczOplaty(oplaty);
        if (!JestNiekompletnyLubUproszczony(FZrodlo))
            cel.ZerujDanePol({TSADOplataPola47::nrOIDySrodkowI3, TSADOplataPola47::nrNrWyrDlaOIDI3});
    }

    static void DodajDoIstniejacej(TPoz& cel, const TPoz& pozycja) {
        TSADListaIloscTow& ilosci = cel.P31ZnakiINumery().IlosciTow();
        if (ilosci.DopiszDane(LubPusty(LubPusty(pozycja.P31ZnakiINumeryLubNic()).IlosciTowLubNic())))
            ilosci.PosortujIlosci();
        cel.DaneAIS().DopiszDaneAIS(LubPusty(pozycja.DaneAISLubNic()));
        // The two hold the same quotas, but perhaps in another order.
        TSADListaWskKontyng celu, zrodla;
        celu.WczytajDaneZ(LubPusty(cel.P39KontyngentLubNic()));
        zrodla.WczytajDaneZ(LubPusty(pozycja.P39KontyngentLubNic()));
        for (int nr = 0; nr < celu.GetIleObiektow(); ++nr)
            DodajPole(*celu[nr], *zrodla[nr], TSADKontyngent::nrWnioskIlosc);
        cel.P47Oplaty().DolaczOplaty(OplatyPozycji(pozycja));
    }

    static void DodajOpakowania(TSADPole31& cel, const TSADPole31& zrodlo) {
        if (cel.TowarJestSamoch()) return;
        cel.Opakowania().DodajListeOpak(LubPusty(zrodlo.OpakowaniaLubNic()), false);
        cel.Kontenery().DodajKontZFakt(LubPusty(zrodlo.KonteneryLubNic()));
        cel.Wagony().DodajWagonyZFakt(LubPusty(zrodlo.WagonyLubNic()));
    }

    // Once any part has a gross mass, the net masses of the others stand in for theirs.
    void DodajMasy(TPoz& cel, const TPoz& pozycja) const {
        const TSADZestawSAD& zestaw = *FZrodlo.ZestawySADu()[0];
        std::optional<double> brutto;
        if (pozycja.GetMaWartosc(TPoz::nrP35MasaBrutto))
            brutto = pozycja.P35MasaBrutto();
        else if (FZrodlo.IlePozycjiSADu() == 1 && zestaw.GetMaWartosc(TSADZestawSAD::nrP35BruttoZestawu))
            brutto = zestaw.P35BruttoZestawu();
        if (cel.GetMaWartosc(TPoz::nrP35MasaBrutto))
            cel.SetP35MasaBrutto(cel.P35MasaBrutto() + brutto.value_or(pozycja.P38MasaNetto()));
        else if (brutto)
            cel.SetP35MasaBrutto(cel.P38MasaNetto() + *brutto);
        DodajPole(cel, pozycja, TPoz::nrP38MasaNetto);
    }

    void DodajDokumPoprz(TSADListaDokumPoprz& dokumenty, const TPoz& pozycja) const {
        if (!FOpcje.TylkoYCLE())
            for (const TSADDokumPoprz& dokument : DokumPoprzPozycji(pozycja))
                if (FSAD.DokPoprzDoSADuUzup(dokument, FOpcje)) dokumenty.DolaczDokum(dokument, true);

        const int nrWZestawie = FZrodlo.KtoraPozWZestawie(FNrPozycji) + 1;
        if (FSAD.UzupDlaNiekomplLubUpr()) {
            TSADDokumPoprz& dokument = dokumenty.DajDokument(u"Y"_s, FDoAIS ? u"SDE"_s : u"IM"_s, FDane.NrVizovo);
            if (FDoAIS) dokument.DaneDokPoprzAIS().ListaPozycji().DodajWartoscGdyBrak(nrWZestawie);
            return dokument.SetJestWgFaktur(true);
        }
        dokumenty.WpiszDokumCLE(FDane.NrCLE, FDane.NrVizovo, FDoAIS ? nrWZestawie : 0).SetJestWgFaktur(true);
        if (FDane.MoznaWpisacZMRN) dokumenty.WpiszDokumMRN(FDane.NrVizovo, nrWZestawie).SetJestWgFaktur(true);
    }

    // A sum that lacks some of the goods would be a wrong quantity. A unit without one stands for an unknown quantity.
    void DodajIloscUzup(TPoz& cel, const TPoz& pozycja) const {
        const auto znana = [](const TPoz& poz) {
            return poz.P41NazwaUzupJm().isEmpty() || poz.GetMaWartosc(TPoz::nrP41IloscUzupJm);
        };
        const bool znane = znana(cel) && znana(pozycja);
        if (cel.P41NazwaUzupJm().isEmpty()) cel.SetP41NazwaUzupJm(pozycja.P41NazwaUzupJm());
        if (znane && !pozycja.GetMaWartosc(TPoz::nrP41IloscUzupJm)) return;
        const auto ilosc = TSADTowarFakt::PrzeliczIloscUzup(
            pozycja.P41IloscUzupJm(), pozycja.P41NazwaUzupJm(), cel.P41NazwaUzupJm(), FJednostki.Wsk());
        if (znane && ilosc)
            cel.SetP41IloscUzupJm(cel.P41IloscUzupJm() + *ilosc);
        else
            cel.SetMaWartosc(TPoz::nrP41IloscUzupJm, false);
    }

    void DodajWartosci(TPoz& cel, const TPoz& pozycja) const {
        if (!cel.WyliczanieWgB05(FSAD.P37ProceduraCz1()) || pozycja.Kor080BPozaCena())
            DodajPole(cel, pozycja, TPoz::nrP42WartoscPozycji, FPrzelicznik);
        else
            cel.SetP42WartoscPozycji(cel.P42WartoscPozycji() + pozycja.WartoscP42DoDruku() * FPrzelicznik);
        DodajPole(cel, pozycja, TPoz::nrP47MatPowierzone, FPrzelicznik);
        DodajPole(cel, pozycja, TPoz::nrP47SurowceWCenie);  // in PLN
    }

    void DodajPole44(TSADPole44& cel, const TSADPole44& zrodlo) const {
        if (!cel.GetMaWartosc(TSADPole44::nrSzczegWart))
            cel.SzczegWart().KopiujDaneOprocz(
                LubPusty(zrodlo.SzczegWartLubNic()), {TSADSzczegWart::nrWszedzie, TSADSzczegWart::nrIDSzczeg});
        for (const TDok& dokument : LubPusty(zrodlo.DokumWymagLubNic()))
            DolaczDokumWymag(cel.DokumWymag(), dokument, KodDokumWSADUzup(FSAD, dokument));
        if (FOpcje.NrWCelinieDo44() && !JestPusty(FDane.NrVizovo))
            cel.DokumWymag().DajDokument(u"9DK8"_s, FDane.NrVizovo)->SetWgFaktur(true);
        cel.KorektyDoDruku().DodajKorektyUzup(LubPusty(zrodlo.KorektyDoDrukuLubNic()));
    }

    TSADUE& FSAD;
    TSADUE& FZrodlo;
    const TSADOpcjeSADUzup& FOpcje;
    const double FPrzelicznik;
    const bool FDoAIS;
    const int FMaxDlOpisu, FMaxDlOpisuWgSys;
    const TRef<IUslugiJednostekZwyczajowych> FJednostki = TSADUE::DajUslugiJednZwycz();
    QHash<QString, std::vector<TPoz*>> FKandydaci;  // each in the order of the declaration
    int FNrPozycji = 0;                             // of the source position that is being joined
    TZrodloPozycji FDane;                           // of the same
};

}  // namespace

void TSADUzupelniajacy::UtworzSADUzup(const TSADOpcjeSADUzup& opcje) {
    sad().ZerujDane();
    const TRef<ISerwerCzasu> serwerCzasu = JadroKlas().DajInterfejs<ISerwerCzasu>();
    const TDateTime dzis = serwerCzasu ? serwerCzasu->DajBiezacaDate() : Now().Data();
    sad().P54MiejsceData().SetData(dzis);
    TSADKontekst& kontekst = sad().P1Kontekst();
    kontekst.SetGUIDSADu(NowyIdentyfikator());
    kontekst.SetDataDekl(opcje.NajpoznDataDekl() > TDateTime() ? opcje.NajpoznDataDekl() : dzis);
    if (opcje.DataWpisu() > TDateTime()) kontekst.SetDataWpisuWRej(opcje.DataWpisu());
    kontekst.SetDekl2(u"Z"_s);
    kontekst.SetRodzajSADu(rsadUzupelniajacy);
    kontekst.SetGrupujRecznie(true);
    kontekst.SetZnaWpisyRPU(true);
    if (opcje.GetMaWartosc(TSADOpcjeSADUzup::nrLiczbaPozWZestSADu)) {
        kontekst.SetLiczbaPozWZest(opcje.LiczbaPozWZestSADu());
        kontekst.SetLiczbaPozWZestAIS(opcje.LiczbaPozWZestSADu());
    }
    sad().UstawDefKodFaktPom();
}

void TSADUzupelniajacy::DolaczDoSADUzup(TSADUE& zrodlo, const TSADOpcjeSADUzup& opcje) {
    const double przelicznik = PrzelicznikWaluty(sad(), zrodlo);  // first: it refuses one without a rate
    if (sad().IleSADowPom() > 0)
        UzgodnijZKolejnymZrodlem(sad(), zrodlo);
    else
        PrzepiszPierwszeZrodlo(sad(), zrodlo, opcje);
    PrzejmijOpcjeGrupowania(sad(), zrodlo, opcje);
    sad().SetIleSADowPom(sad().IleSADowPom() + 1);
    if (TSADZestawSAD& zestaw = *sad().ZestawySADu()[0]; zestaw.P7NrAkt().isEmpty())
        zestaw.SetP7NrAkt(zrodlo.ZestawySADu()[0]->P7NrAkt());
    UstalDrukKursu(sad(), opcje);
    sad().P1Kontekst().KomunikatyDoSD().DolaczDane(
        LubPusty(zrodlo.Kontekst().KomunikatyDoSDLubNic()), {.DuplikatyOk = false});
    if (zrodlo.JakWypelnic(2) != NieWypelniac) DolaczFirmy(sad().P2Nadawca(), zrodlo.P2NadawcaLubNic());
    if (zrodlo.JakWypelnic(8) != NieWypelniac) DolaczFirmy(sad().P8Odbiorca(), zrodlo.P8OdbiorcaLubNic());
    ZliczDaneZrodla(sad(), zrodlo, przelicznik);
    TLaczenieSADUzup(sad(), zrodlo, opcje, przelicznik).DolaczPozycje();
}
