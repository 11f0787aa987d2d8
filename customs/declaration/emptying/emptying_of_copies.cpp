// Preparing a copy of a declaration.
#include "base/core/user_port.h"
#include "base/model/class_kernel.h"
#include "base/records/hints.h"
#include "base/records/personal_data.h"
#include "customs/declaration/boxes/header_boxes.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/corrections/corrections.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/emptying/emptying.h"
#include "customs/declaration/forms/wpr1.h"
#include "customs/declaration/invoices/invoices.h"
#include "customs/declaration/packages/packages.h"
#include "customs/declaration/parties/firms.h"
#include "customs/declaration/positions/position_details.h"
#include "customs/declaration/positions/position_reading.h"
#include "customs/declaration/records/amount_splitter.h"
#include "customs/declaration/records/customs_offices.h"
#include "customs/declaration/records/document_links.h"
#include "customs/declaration/records/errors_and_places.h"
#include "customs/declaration/requests/requests.h"
#include "customs/declaration/security/security_data.h"
#include "customs/declaration/sets/set.h"
#include "services/interfaces/customs_registers.h"

// ---- What belongs to the source alone

static void ZerujZnacznikiWgFaktur(TPoz& pozycja) {
    TSADPole31& pole31 = pozycja.P31ZnakiINumery();
    pole31.Opakowania().ZerujDanePol({TSADOpakowanie::nrWgFaktur});
    pole31.Kontenery().ZerujDanePol({TSADKontener::nrWgFaktur});
    pole31.IlosciTow().ZerujDanePol({TSADIloscTow::nrWgFaktur});
    pozycja.P40DokumPoprz().DokumPoprz().ZerujDanePol({TSADDokumPoprz::nrJestWgFaktur});
    TSADPole44& pole44 = pozycja.P44DodInfo();
    pole44.KorektyDoDruku().ZerujDanePol({TSADKorekta::nrKorWgFakt});
    pole44.KorektyZrodlowe().ZerujDanePol({TSADKorekta::nrKorWgFakt});
    pole44.DokumWymag().ZerujDanePol({TSADDokumPola44::nrWgFaktur});
}

static void ZerujPozycjeKopii(TSADUE& sad) {
    const bool uzupelniajacy = sad.Kontekst().RodzajSADu() == rsadUzupelniajacy;
    for (TPoz& pozycja : sad.Pozycje()) {
        pozycja.ZerujDanePol({TPoz::nrNaprGwarBezTow, TPoz::nrNiePokazujOgr, TPoz::nrStatusCelnyAIS});
        if (uzupelniajacy) {
            ZerujZnacznikiWgFaktur(pozycja);
            pozycja.ZerujDaneOplat(true);
        } else {
            pozycja.ZerujDaneOplatPotwierdzonych();
        }
    }
    if (uzupelniajacy) sad.ZestawySADu().OdswiezDane(odzSumyOplatZestawu | odzP46WartStatZestawu);
}

static void ZerujNumeryPrzesylek(TSADUE& sad) {
    sad.ZerujDanePol({u"Bezpieczenstwo.NrRefPrzesylki", u"P1Kontekst.DaneECS.CRNZgloszenia"});
    const auto maNumer = [](const TPoz& pozycja) {
        return !LubPusty(pozycja.BezpieczTowLubNic()).NrRefPrzesylki().isEmpty();
    };
    if (sad.Kontekst().GrupujRecznie()) {
        sad.PozycjeSADu().WyzerujBezpNrRefPrzesylki();
        sad.PozycjeSADu().ZerujDanePol({TPoz::nrCRNPozycji});
        sad.FakturySADu().ZerujDane();
    } else if (PierwszyTaki(sad.Pozycje(), maNumer)) {
        PokazPodpowiedz({.Tekst = u"Program pozostawił wypełnione dane bezpieczeństwa.\r"
                                  u"Jeśli chcesz je usunąć, w pozycjach faktur usuń CRN."_s});
    }
}

void TZerowanieSADu::ZerujDaneWKopii() {
    using K = TSADKontekst;
    using Z = TSADZestawSAD;
    sad().P1Kontekst().ZerujDanePol({K::nrIDNruWlas, K::nrDaneKarty3, K::nrIDSADu, K::nrWyslaneKom, K::nrDaneTRO,
        K::nrZablokowany, K::nrGUIDSADu, K::nrImportowany, K::nrWymaganiePWD, K::nrMRNEksportStatus,
        K::nrWyslanoMRNEkspStat, K::nrUCdlaMRNEksport, K::nrRodzWybMRNEksport, K::nrWysPoGodz, K::nrZnaWpisyRPU,
        K::nrIDWpisowRPU, K::nrKomunikatyDoSD, K::nrNrWlasnyWgNumeratora, K::nrDoPUESCExt});
    sad().UsunNryWpisowWRej();
    sad().ZerujDanePol({TSADUE::nrRozliczVAT, TSADUE::nrIDSADuTranzyt, TSADUE::nrWyliczonyStatPlatn,
        TSADUE::nrIDSADowEksp, TSADUE::nrIDSADuNiekompl, TSADUE::nrIDSADuUzupDlaNiekompl});
    ZerujNieuzywaneDane();
    ZerujPozycjeKopii(sad());
    sad().ZestawySADu().ZerujDanePol({Z::nrDaneCeliny, Z::nrDaneNCTS, Z::nrDaneECS, Z::nrRozliczVAT, Z::nrPlatnosci,
        Z::nrCzyZwolniony, Z::nrStatusCelnyAIS, Z::nrIDWysylkiSysCel, Z::nrDodOplatyPotwierdzone});
    ZerujNumeryPrzesylek(sad());
    sad().ZerujDanePol({u"P1Kontekst.DaneNCTS.DataPrzedstawienia"});
    sad().DokumPowiazane().ListaWiazanSkladDok().UsunAutomWiaz();
}

void TZerowanieSADu::ZerujNieuzywaneDane() {
    constexpr int LokalizacjaZAdresem = 2;
    if (!sad().GetMaWartosc(TSADUE::nrP30Lokalizacja)) return;
    TSADLokalizacjaAIS& lokalizacja = sad().P30Lokalizacja();
    if (lokalizacja.TypLokalizacji() != LokalizacjaZAdresem || !sad().Kontekst().DoPUESC())
        lokalizacja.SetMaWartosc(TSADLokalizacjaAIS::nrAdresLokalizacji, false);
}

// ---- What the user has chosen

namespace {

// Clears the chosen data of the positions, and of the goods that they are made from.
class TZerowanieTowarow {
public:
    TZerowanieTowarow(TSADUE& sad, TSADOpcjeZerowania& opcje)
        : FSAD(sad), FOpcje(opcje), FTranzyt(sad.Kontekst().SADTypuTranzyt()) {
        // The list names the invoices by default, so it counts only when the user has chosen it.
        if (opcje.DokumWymagPole44().CzyZerowac())
            FKody.AddStrings(opcje.DokumWymagPole44().DajListeKodow(sad.Kontekst().TypSADu()).Wartosc);
    }

    bool JestCoZerowac() const {
        return FOpcje.Masy() || FOpcje.Wartosci() || FOpcje.Opakowania() || FOpcje.Ilosci() || FOpcje.NrKontenerow()
            || FOpcje.JednUzup() || FOpcje.PolaDod() || FOpcje.DokPoprz() || FOpcje.DokumWymagPole44().CzyZerowac();
    }

    void ZerujPozycje(bool generujPole44) {
        if (FKody.Count() > 0) {
            const std::vector<QStringView> kody(FKody.begin(), FKody.end());
            FSAD.FakturyTransp().UsunFakturyOKodach(kody, FTranzyt);
        }
        const std::vector<TStala> pola = Wybrane({
            {FOpcje.Masy(), {TPoz::nrP35MasaBrutto, TPoz::nrP38MasaNetto}},
            {FOpcje.Wartosci(),
                {TPoz::nrP42WartoscPozycji, TPoz::nrP47SurowceWCenie, TPoz::nrP47MatPowierzone,
                    u"P44DodInfo.KorektyDoDruku", u"P44DodInfo.KorektyZrodlowe"}},
            {FOpcje.Opakowania(), {u"P31ZnakiINumery.Opakowania"}},
            {FOpcje.Ilosci(), {u"P31ZnakiINumery.IlosciTow"}},
            {FOpcje.NrKontenerow(), {u"P31ZnakiINumery.Kontenery"}},
            {FOpcje.JednUzup(), {TPoz::nrP41NazwaUzupJm, TPoz::nrP41IloscUzupJm}},
            {FOpcje.DokPoprz(), {TPoz::nrP40DokumPoprz}},
            {FOpcje.PolaDod(), {TPoz::nrPolaDodPoz}},
        });
        for (TPoz& pozycja : FSAD.Pozycje()) {
            pozycja.ZerujDanePol(pola);
            TSADPole44& pole = pozycja.P44DodInfo();
            const bool usunieto = FTranzyt ? UsunKody(pole.DokumWymagWPT(), pole.InfoDodWPT())
                                           : UsunKodyIGwarancje(pole.DokumWymag(), pole.InfoDod());
            if (usunieto && generujPole44) pole.GenerujTrescDoDruku();
        }
    }

    void ZerujFaktury() {
        using T = TSADTowarFakt;
        const std::vector<TStala> pola = Wybrane({
            {FOpcje.Masy(), {T::nrMasaNettoTow, T::nrMasaBruttoTow}},
            {FOpcje.Wartosci(),
                {T::nrWartoscTow, T::nrInneKosztyTow, T::nrSurowceWCenie, T::nrMatPowierzTow, T::nrKorektyTow,
                    T::nrKorektyTowOpisTekst, u"StawkaKwotaVAT.PodstawaVAT", u"StawkaKwotaVAT.KwotaVAT"}},
            {FOpcje.Opakowania(), {T::nrLiczbaOpakTow, T::nrRodzajOpakTow, T::nrZnakiOpakTow}},
            {FOpcje.Ilosci(), {T::nrIloscTow, T::nrIloscWgPozw, T::nrIlosciTowaru}},
            {FOpcje.NrKontenerow(), {T::nrNrKontenera}},
            {FOpcje.JednUzup(), {T::nrIloscUzupTow}},
            {FOpcje.DokPoprz(), {T::nrDokumPoprz}},
        });
        std::vector<int> utraconeWagi;  // the splits that went by these have to be made anew
        if (FOpcje.Masy()) utraconeWagi = {wgMasyBrutto, wgMasyNetto};
        if (FOpcje.Ilosci()) utraconeWagi.push_back(wgIlosci);
        TSADListaWskSADRozbicie doOdswiezenia;

        for (TSADFaktura& faktura : FSAD.FakturySADu()) {
            if (QString kod; FKody.Count() > 0 && FSAD.DajKodFaktury(faktura, kod, FTranzyt) && FKody.IndexOf(kod) >= 0)
                faktura.SetNrFaktury({});
            if (FOpcje.PolaDod()) faktura.SetMaWartosc(TSADFaktura::nrPolaDodFakt, false);
            for (T& towar : faktura.Towary()) {
                towar.ZerujDanePol(pola);
                if (FOpcje.PolaDod()) towar.ZerujPolaDod();
                if (FTranzyt)
                    UsunKody(towar.DokumTowWPT(), towar.InfoDodWPTTow());
                else
                    UsunKodyIGwarancje(towar.DokumTow(), towar.InfoDodTow());
                towar.SetBylyZmiany(true);  // grouping refreshes only the positions of such goods
            }
            if (!utraconeWagi.empty()) doOdswiezenia.WyznaczKorZbiorczeDoOdswiez(faktura, utraconeWagi);
        }
        if (!doOdswiezenia.ListaPusta()) FSAD.AktualizujRozbNaFakt(&doOdswiezenia);
    }

private:
    struct TGrupaPol {
        bool Wybrana;
        std::vector<TStala> Pola;
    };

    static std::vector<TStala> Wybrane(std::initializer_list<TGrupaPol> grupy) {
        std::vector<TStala> pola;
        for (const TGrupaPol& grupa : grupy)
            if (grupa.Wybrana) pola.insert(pola.end(), grupa.Pola.begin(), grupa.Pola.end());
        return pola;
    }

    template<class TDokumenty, class TInformacje> bool UsunKody(TDokumenty& dokumenty, TInformacje& informacje) const {
        if (FKody.Count() == 0) return false;
        const bool bylyDokumenty = dokumenty.UsunDokumOKodach(FKody);
        return informacje.UsunDokumOKodach(FKody) || bylyDokumenty;
    }

    bool UsunKodyIGwarancje(TSADListaDokumPola44& dokumenty, TSADListaInfoDod& informacje) const {
        const bool bylyGwarancje = FOpcje.KasujDaneGwarDlaSAD() && dokumenty.UsunDokumOKodzie(u"5DK5");
        return UsunKody(dokumenty, informacje) || bylyGwarancje;
    }

    TSADUE& FSAD;
    TSADOpcjeZerowania& FOpcje;
    const bool FTranzyt;
    TStringList FKody;  // of the documents and information that go
};

// This much is done even when nothing is to be cleared.
void WpiszDaneUzytkownika(
    TSADUE& sad, const TSADOpcjeZerowania& opcje, const QString& domyslnyUC, const TDaneOsoboweUzytBazowe* osoba) {
    if (opcje.OdswDaneFirm()) sad.OdswiezDaneFirm();
    if (!domyslnyUC.isEmpty() && !opcje.NieZerujUC()) sad.P1Kontekst().SetUCZgloszenia(domyslnyUC);
    if (!osoba || !opcje.DanePola54zOpcjiProg()) return;
    TSADMiejsceData& pole54 = sad.P54MiejsceData();
    pole54.ZerujDaneOprocz({TSADMiejsceData::nrData});
    pole54.SetImie(osoba->Imie());
    pole54.SetNazwisko(osoba->Nazwisko());
    pole54.GenerujNazwiskoImieZImieINazwisko();
    pole54.SetMiejsce(osoba->Miasto());
    pole54.SetStanowisko(osoba->Stanowisko());
    pole54.SetTelefon(osoba->Telefon());
    pole54.SetEmail(osoba->Email());
}

void ZerujTowary(TSADUE& sad, TSADOpcjeZerowania& opcje, const std::function<void(TSADUE&)>& grupuj) {
    TZerowanieTowarow zerowanie(sad, opcje);
    if (!zerowanie.JestCoZerowac()) return;
    const bool recznie = sad.Kontekst().GrupujRecznie();
    zerowanie.ZerujPozycje(recznie);
    if (recznie) return;
    zerowanie.ZerujFaktury();
    if (grupuj)
        grupuj(sad);
    else
        sad.PogrupujWgFaktur();
}

void ZerujGlownegoZobowiazanego(TSADUE& sad) {
    sad.P50GlownyZobow().ZerujDane();
    sad.P50GlownyZobow().GenerujTrescDoDruku();
    if (!sad.Kontekst().JestWPR1()) return;
    sad.WPR1().P50GlownyZobow().KopiujDanePrzodkow(sad.P50GlownyZobow());
    sad.WPR1().P50GlownyZobow().GenerujTrescDoDruku();
}

void OdswiezPoZerowaniu(TSADUE& sad, const TSADOpcjeZerowania& opcje) {
    if (opcje.Wartosci() || opcje.Masy()) sad.AktualizujRozbicia();
    if (opcje.Wartosci() || opcje.Masy() || opcje.Waluta()) sad.OdswiezObliczenia();
    if (opcje.Ilosci() || opcje.Opakowania() || opcje.NrKontenerow()) sad.PozycjeSADu().OdswiezOpisyPol31();
    if (sad.Kontekst().JestWPR1lubCOM7()) sad.PozycjeSADu().OdswiezOpisyWPR1();
    sad.ZestawySADu().OdswiezDane((opcje.Wartosci() ? odzP22WartoscZestawu : 0)
        | (opcje.Masy() ? odzP35BruttoZestawu : 0) | (opcje.Opakowania() ? odzP6LiczbaOpakowan : 0));
}

}  // namespace

bool TZerowanieSADu::ZerujDaneWgOpcji(TSADOpcjeZerowania& opcje, const QString& domyslnyUC,
    const std::function<void(TSADUE&)>& grupuj, const TDaneOsoboweUzytBazowe* daneOsobowe) {
    if (opcje.NieZeruj()) {
        WpiszDaneUzytkownika(sad(), opcje, domyslnyUC, daneOsobowe);
        return true;
    }
    if (opcje.KasujDaneGwarDlaSAD() && sad().Kontekst().DoAIS())
        for (TPoz& pozycja : sad().Pozycje())
            pozycja.DaneAIS().SetMaWartosc(TSADDanePozycjaAIS::nrListaZabezpieczen, false);
    if (opcje.DanePola52() && sad().Kontekst().SADTypuTranzyt()) sad().SetMaWartosc(TSADUE::nrP52Gwarancje, false);
    QString uwagi;
    if (opcje.Waluta()) {
        if (!sad().WybierzWaluteSADu()) return false;
        sad().SkorygujWalutyFaktur(uwagi);
    }
    WpiszDaneUzytkownika(sad(), opcje, domyslnyUC, daneOsobowe);

    if (opcje.Wartosci()) sad().KorektyZbiorcze().ZerujDane();
    if (opcje.DaneBezp()) sad().UsunDaneBezpieczenstwa(true);
    if (opcje.PolaDod()) sad().SetMaWartosc(TSADUE::nrPolaDodSADu, false);
    ZerujTowary(sad(), opcje, grupuj);
    if (opcje.GlZobow()) ZerujGlownegoZobowiazanego(sad());
    if (opcje.Pole7()) sad().ZestawySADu().ZerujDanePol({TSADZestawSAD::nrP7NrAkt});
    if (opcje.Zleceniodawca()) sad().SetMaWartosc(TSADUE::nrZleceniodawca, false);
    OdswiezPoZerowaniu(sad(), opcje);

    if (!uwagi.isEmpty()) PortUzytkownika().PokazKomunikat({}, u"UWAGA!\r"_s + uwagi, rkOstrzezenie);
    if (opcje.DokumPowiazane()) sad().SetMaWartosc(TSADUE::nrDokumPowiazane, false);
    if (opcje.ZnakiSrodkowTransportu()) sad().ZerujDanePol({u"P18Transport.Znaki", u"P21TranspNaGranicy.Znaki"});
    return true;
}

// ---- The notification of a WPR1

static void WpiszUrzad(TWPR1ZawiadPole2& pole, const QString& kodUC) {
    const TRef<IUrzedyCelne> urzedy = JadroKlas().DajInterfejs<IUrzedyCelne>();
    if (kodUC.isEmpty() || !urzedy) return;
    pole.UrzadCelny().SetKodUC(kodUC);
    if (urzedy->UzupelnijUrzad(pole.UrzadCelny()))
        pole.GenerujTrescDoDruku();
    else
        pole.ZerujDane();
}

static void WpiszWywozacego(TWPR1ZawiadPole5& pole, const QString& guidFirmy) {
    const TRef<IKartotekaFirm> kartoteka = JadroKlas().DajInterfejs<IKartotekaFirm>();
    if (guidFirmy.isEmpty() || !kartoteka) return;
    if (!kartoteka->WczytajFirmeWgGUID(guidFirmy, pole.DaneOsoby())) return pole.ZerujDane();
    pole.DaneOsoby().PrzytnijNazweFirmy();
    pole.GenerujTrescDoDruku();
}

void TZerowanieSADu::WypelnijZawiadWgOpcji(const TWPR1ZawiadOpcje& opcje) {
    WykonajMimoBledow(u"WypelnijZawiadWgOpcji", [&] {
        TWPR1Zawiadom& zawiadomienie = sad().WPR1().Zawiadomienie();
        WpiszUrzad(zawiadomienie.WskazanieUC(), opcje.WskazUrzCel());
        WpiszWywozacego(zawiadomienie.KtoWywozi(), opcje.OsobaDokWyw());
        zawiadomienie.PrzepiszDane(opcje, {TWPR1ZawiadOpcje::nrDataWaznDecyz}, {TWPR1Zawiadom::nrDataWaznDec});
        const TDateTime dzis = Now().Data();
        zawiadomienie.NrIdata().SetDataZawiad(dzis);
        TWPR1ZawiadPole10& zaladunek = zawiadomienie.KiedyZaladunek();
        if (opcje.AutoDataZalad()) zaladunek.SetData({dzis.Dni + opcje.ZaIleDniZalad()});
        zaladunek.PrzepiszDane(opcje, {TWPR1ZawiadOpcje::nrGodzinaZalad}, {TDataGodzina::nrGodzina});
        zawiadomienie.SzacowCzasZal().SetTrescDoDruku(opcje.SzacCzasZalad());
    });
}
