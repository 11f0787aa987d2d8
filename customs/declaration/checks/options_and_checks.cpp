#include "customs/declaration/checks/options_and_checks.h"
#include "base/model/class_kernel.h"
#include "base/text/text_changes.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/corrections/corrections.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/guarantees/box52_guarantees.h"
#include "customs/declaration/parties/box2_8_firms.h"
#include "customs/declaration/positions/position_details.h"
#include "customs/declaration/positions/position_reading.h"
#include "customs/declaration/records/error_codes.h"
#include "customs/declaration/records/errors_and_places.h"
#include "customs/declaration/sets/import_data.h"
#include "customs/declaration/sets/set.h"
#include "customs/declaration/sets/transit_export_data.h"
#include "services/interfaces/customs_registers.h"
#include "services/interfaces/program_config.h"
#include "services/interfaces/shared_settings.h"
#include "services/interfaces/tariff.h"
#include <unordered_set>

// ---- The user's options

void TOpcjeISprawdzenia::OdczytajOpcjeUzytkownika(bool tylkoGdyBrak) {
    if (tylkoGdyBrak && sad().OpcjeUzytkownika.OpcjeUzytWczytane) return;
    const TRef<IKonfigProgramu> konfiguracja = JadroKlas().DajInterfejs<IKonfigProgramu>();
    const TRef<IUstawWspolne> wspolne = JadroKlas().DajInterfejs<IUstawWspolne>();
    const auto parametr = [&](const QString& nazwa) {
        return konfiguracja ? konfiguracja->OdczytajParametr(nazwa) : QString();
    };
    const auto opcja = [&](const QString& nazwa) { return parametr(nazwa) == u"T"; };
    const auto wspolna = [&](const QString& nazwa) { return wspolne && wspolne->GetUstawWspolne(nazwa) == u"T"; };
    sad().OpcjeUzytkownika = {
        .OpcjeUzytWczytane = true,
        .BezMPZwPodlicz = opcja(u"KontekstUzyt.opBezMPZwPodlicz"_s),
        .DrukOGLWPoluA = opcja(u"KontekstProg.OpcjeWydrukuSADu.opcDrukOGLPoleA"_s),
        .WeryfTowFaktZBazaSymboli = opcja(u"KontekstProg.OpcjeWeryfikacjiSADu.opcWeryfTowFaktZBazaSymboli"_s),
        .BezDrukuPolaB = opcja(u"KontekstProg.OpcjeWydrukuSADu.opDrukPolaB"_s),
        .NieDrukPWDPoleBSADUzup = !opcja(u"KontekstProg.OpcjeWydrukuSADu.OpcDrukPWDPoleBSADUzup"_s),
        .DrukPZCdataPoleB = opcja(u"KontekstProg.OpcjeWydrukuSADu.opcDrukPZCdataPoleB"_s),
        .DrukNrWpisRejPoleB = opcja(u"KontekstProg.OpcjeWydrukuSADu.opcDrukNrWpisRejPoleB"_s),
        .BrakOstrzezCRN = opcja(u"KontekstUzyt.opcBrakOstrzezCRN"_s),
        .BrakUpowaznieniaJako = parametr(u"KontekstUzyt.opcBrakUpowaznieniaJako"_s).toInt(),
        .Dual_SprawdzWSymb = wspolna(u"DualUseSprawdzWSymb"_s),
        .Dual_KodyKlasyf = wspolna(u"DualUseKodyKlasyf"_s),
        .IgnorujFlageVAT = wspolna(u"IgnorujFlageVAT"_s),
        .PominWeryfVat = wspolna(u"PominSprStatusowVAT"_s) || wspolna(u"WylaczSprStatusowVAT"_s),
        .WeryfPrzesylkiWOndrav = {},
    };
}

void TOpcjeISprawdzenia::KopiujOpcjeUzytkownika(const TSADUE& zrodlo) {
    const std::optional<bool> weryfikacja = sad().OpcjeUzytkownika.WeryfPrzesylkiWOndrav;
    sad().OpcjeUzytkownika = zrodlo.OpcjeUzytkownika;
    sad().OpcjeUzytkownika.WeryfPrzesylkiWOndrav = weryfikacja;
}

// ---- For printing a set

void TOpcjeISprawdzenia::WyznaczPodliczBIS(int nrZestawu) {
    TSADPodliczeniaBIS& podliczenia = sad().PodliczeniaBIS();
    podliczenia.ZerujDane();
    for (const TPoz& pozycja : sad().PozycjeZestawu(nrZestawu))
        for (const TSADOplataPola47& oplata : OplatyPozycji(pozycja))
            if (!oplata.MP().isEmpty() && !(sad().OpcjeUzytkownika.BezMPZwPodlicz && oplata.MP() == u"Z"))
                podliczenia.DodajOplate(oplata.Typ(), oplata.MP(), oplata.Kwota());
    podliczenia.WyznaczSume();
}

static QString ZalacznikZestawu(TSADUE& sad, int nrZestawu, QStringList czesci, QString (TPoz::*zalacznik)(int)) {
    int nr = 0;
    for (TPoz& pozycja : sad.PozycjeZestawu(nrZestawu))
        czesci += (pozycja.*zalacznik)(++nr);
    czesci.removeAll(QString());
    return czesci.join(u'\r');
}

QString TOpcjeISprawdzenia::ZalacznikDoPol(int nrZestawu) {
    return ZalacznikZestawu(sad(), nrZestawu,
        {sad().P2Nadawca().ZalacznikDoPol(false), sad().P8Odbiorca().ZalacznikDoPol(false)}, &TPoz::ZalacznikDoPol);
}

QString TOpcjeISprawdzenia::ZalacznikDoWPR1(int nrZestawu) {
    return ZalacznikZestawu(sad(), nrZestawu, {sad().P8Odbiorca().ZalacznikDoPol(false)}, &TPoz::ZalacznikDoWPR1);
}

// ---- For the host's services

static const TSADListaFirm2lub8& Firmy(const TSADPole2lub8* pole) { return LubPusty(LubPusty(pole).FirmyLubNic()); }

QString TOpcjeISprawdzenia::DajGUIDFirmyDlaSymboli() const {
    const TSADKontekst& kontekst = sad().Kontekst();
    if (!kontekst.SADTypuImport() && !kontekst.SADTypuEksport() && !kontekst.SADTypuTranzyt()) return {};
    const auto& firmy = Firmy(kontekst.SADTypuImport() ? sad().P8OdbiorcaLubNic() : sad().P2NadawcaLubNic());
    return firmy.GetIleObiektow() == 1 ? firmy[0]->GUIDFirmy() : QString();
}

static QString IdentyfikatorCelny(const TSADKontekst& kontekst, const TSADZestawSAD& zestaw) {
    if (kontekst.DoECS()) return LubPusty(zestaw.DaneECSLubNic()).MRN();
    if (kontekst.JestTypu(u"F")) return LubPusty(zestaw.DaneNCTSLubNic()).MRN();
    const TSADZestawCeliny& dane = LubPusty(zestaw.DaneCelinyLubNic());
    return dane.VizovoOGL().isEmpty() ? dane.VizovoID() : dane.VizovoOGL();
}

QString TOpcjeISprawdzenia::DajIdentDlaUpow() const {
    const QString ident = IdentyfikatorCelny(sad().Kontekst(), LubPusty(LubPusty(sad().ZestawySADuLubNic())[0]));
    return u"SAD nr "_s + QString::number(sad().Kontekst().IDSADu())
        + (ident.isEmpty() ? ident : u" ("_s + ident + u')');
}

// ---- Checks

static bool JestTypuImp(const TSADUE& sad, TTypSaduImp typ) {
    const QString dekl2 = sad.Kontekst().Dekl2();
    switch (typ) {
    case tsiBrak: return dekl2.isEmpty();
    case tsiZwykly: return ZnakWTablicy(dekl2, u"AD");
    case tsiUprZPozwl:
        return ZnakWTablicy(dekl2, u"CF")
            && DokumWymagPozycji(LubPusty(sad.Pozycje()[0])).JestDokumentOKodach({u"C512", u"C513"});
    case tsiUprBezPozw: return ZnakWTablicy(dekl2, u"BE");
    case tsiUzup: return ZnakWTablicy(dekl2, u"XYZ");
    case tsiH7USZ: return sad.Pozycje().JestInfDodOKodzie(u"USZ01");
    }
    return false;
}

bool TOpcjeISprawdzenia::SADImpTypu(std::initializer_list<TTypSaduImp> typy) const {
    return sad().Kontekst().SADTypuImport()
        && std::ranges::any_of(typy, [this](TTypSaduImp typ) { return JestTypuImp(sad(), typ); });
}

void TOpcjeISprawdzenia::PorownajPola2_8(TListaBledowPozycji& bledy) const {
    using F = TFirma;
    if (sad().Zbiorczy()) return;
    for (TFirma& nadawca : Firmy(sad().P2NadawcaLubNic())) {
        if (Firmy(sad().P8OdbiorcaLubNic())
                .JestObiektTakiJak(nadawca,
                    {F::nrNazwa, F::nrUlicaDom, F::nrMiasto, F::nrKod, F::nrKraj, F::nrREGON, F::nrPESEL, F::nrNIP})) {
            bledy.DodajFmt(0, bsIdentNadOdb, {}, &nadawca, {}, TypBleduZwykly, 2);
            return;
        }
    }
}

// The captions of the fields in which a firm differs from its record in the register.
static QString RozniceWobecKartoteki(const TSADFirma2lub8& firma, IKartotekaFirm& kartoteka, TDateTime data) {
    using F = TFirma;
    if (JestPusty(firma.Skrot())) return {};
    TFirma wczytana;
    if (!kartoteka.WczytajFirmeWgSkrotu(firma.Skrot(), wczytana)
        && (firma.GUIDFirmy().isEmpty() || !kartoteka.WczytajFirmeWgGUID(firma.GUIDFirmy(), wczytana)))
        return {};
    TSADFirma2lub8 wzor(firma.Rodzic());  // the limit of its name and its permit depend on the declaration
    wzor.KopiujDanePrzodkow(wczytana);
    wzor.PrzytnijNazweFirmy();
    if (!wzor.FirmaZgodna(firma)) return {};

    QStringList roznice;
    for (const int nrPola : {F::nrAEO, F::nrNrSwiadAEO, F::nrNazwa, F::nrUlicaDom, F::nrMiasto, F::nrKod, F::nrKraj,
             F::nrREGON, F::nrPESEL, F::nrNIP, F::nrTIN, F::nrEORI})
        if (firma.PorownajWgPol(wzor, {nrPola}) != 0) roznice += firma.NazwaEdycjiPolaNr(nrPola);
    if (firma.ReprezPDR() != wzor.ReprezPDR()) roznice += firma.NazwaEdycjiPolaNr(F::nrReprezPDR);
    if (firma.VatNaDekl() != wzor.JestPozwolenieNaVatNaDekl(data)) roznice += firma.NazwaEdycjiPolaNr(F::nrVatNaDekl);
    return roznice.join(u", ");
}

void TOpcjeISprawdzenia::PorownajPola2_8_ZBazaFirm(TListaBledowPozycji& bledy) const {
    const TRef<IKartotekaFirm> kartoteka = JadroKlas().DajInterfejs<IKartotekaFirm>();
    if (!kartoteka) return;
    const auto porownaj = [&](const TSADPole2lub8* pole, int nrPola, TKodBleduSADu kod) {
        for (TSADFirma2lub8& firma : Firmy(pole)) {
            const QString roznice = RozniceWobecKartoteki(firma, *kartoteka, sad().DataSADu());
            if (JestPusty(roznice)) continue;
            bledy.DodajFmt(
                0, kod, {}, &firma, {firma.Nazwa(), QString(roznice + u" (popraw dane)"_s)}, TypBleduZwykly, nrPola);
        }
    };
    porownaj(sad().P2NadawcaLubNic(), 2, bsInneDanePola2NizwBF);
    porownaj(sad().P8OdbiorcaLubNic(), 8, bsInneDanePola8NizwBF);
}

bool TOpcjeISprawdzenia::WPR1MaBledy(TListaBledowPozycji& bledy, bool dolaczBledy) const {
    if (!dolaczBledy) bledy.ZerujDane();
    if (!sad().Kontekst().JestWPR1lubCOM7()) return false;
    bool sa = false;
    for (int nr = 0; nr < sad().IlePozycjiSADu(); ++nr) {
        const auto zglos = [&](TKodBleduSADu kod, int nrPola) {
            bledy.DodajFmt(nr + 1, kod, {}, nullptr, {sad().DajNazDokWPR1()}, TypBleduZwykly, nrPola);
            sa = true;
        };
        if (sad().ZaDuzoWPolu44WPR1(nr)) zglos(bsWPR1ZaDuzoWPolu44, 44);
        if (sad().ZaDuzoWPoluC47WPR1(nr)) zglos(bsWPR1ZaDuzoWPoluC47, 47);
        if (sad().ZaDuzoWPoluC48WPR1(nr)) zglos(bsWPR1ZaDuzoWPoluC48, 48);
    }
    return sa;
}

bool TOpcjeISprawdzenia::SaNieuzywaneFaktTransp(TStringList* listaFaktTransp) const {
    std::unordered_set<const TSADFakturaTransp*> uzywane;
    for (const TSADRozbicie& rozbicie : LubPusty(sad().KorektyZbiorczeLubNic()))
        uzywane.insert(rozbicie.FakturaTransp());
    if (listaFaktTransp) listaFaktTransp->Clear();
    for (const TSADFakturaTransp& faktura : LubPusty(sad().FakturyTranspLubNic())) {
        if (uzywane.contains(&faktura)) continue;
        if (!listaFaktTransp) return true;
        listaFaktTransp->Add(faktura.OpisTekstowy());
    }
    return listaFaktTransp && listaFaktTransp->Count() > 0;
}

bool TOpcjeISprawdzenia::SaNiepotwierdzoneOplaty() const {
    constexpr int OplatyPotwierdzone = 1;
    return PierwszyTaki(sad().Pozycje(), [](const TPoz& pozycja) {
        return LubPusty(pozycja.P47OplatyPotwierdzoneLubNic()).StatusOplat() != OplatyPotwierdzone;
    });
}

bool TOpcjeISprawdzenia::SADzAkcyzaPoGodzUrzed(QString& nrCNzAkcyza) const {
    nrCNzAkcyza.clear();
    const TSADKontekst& kontekst = sad().Kontekst();
    if (kontekst.JestTypu(u"F") || (!kontekst.SADTypuEksport() && kontekst.Dekl2() != u"C")) return false;
    if (!sad().Pozycje().JestInfDodOKodzie(u"3PL01")) return false;
    TRef<ITaryfaUESAD> taryfa;
    const TPoz* zAkcyza =
        PierwszyTaki(sad().Pozycje(), [&](const TPoz& pozycja) { return pozycja.TowarZAkcyza(taryfa); });
    if (zAkcyza) nrCNzAkcyza = LubPusty(zAkcyza->P33KodTowaruLubNic()).KodCN();
    return zAkcyza;
}

void TOpcjeISprawdzenia::UstawOpcjePola47(bool tylkoPrawdop) {
    bool zmieniono = false;
    for (TPoz& pozycja : sad().Pozycje()) {
        bool spodziewana = false, prawdopodobna = false, sprawdzPodstawy = false;
        if (!pozycja.SpodzWartOpcjiPola47(spodziewana, prawdopodobna, sprawdzPodstawy) || sprawdzPodstawy
            || prawdopodobna != tylkoPrawdop || spodziewana == pozycja.PominOplatyM())
            continue;
        pozycja.SetPominOplatyM(spodziewana);
        pozycja.OdswiezWartStat(true);
        zmieniono = true;
    }
    if (zmieniono) sad().ZestawySADu().OdswiezDane(odzSumyOplatZestawu | odzP46WartStatZestawu);
}
