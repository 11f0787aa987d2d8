#include "customs/declaration/grouping/everywhere_entries.h"
#include "base/core/date_text.h"
#include "base/text/customs_numbers.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/context/context_records.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/forms/wpr1.h"
#include "customs/declaration/packages/packages.h"
#include "customs/declaration/positions/position_details.h"
#include "customs/declaration/positions/position_reading.h"
#include "customs/declaration/records/reference_numbers.h"
#include "customs/declaration/security/security_data.h"
#include "customs/declaration/sets/import_data.h"
#include "customs/declaration/sets/set.h"
#include "customs/declaration/sets/set_number.h"
#include <QStringList>

// ---- The entries that stand everywhere

template<class TLista> static void Zapamietaj(TLista& pamiec, const TLista* lista, int nrFlagi) {
    pamiec.KopiujObiektyOCechach(LubPusty(lista), {nrFlagi}, {true});
}

// Where such a list stands in a position, and which of its fields say that an entry stands everywhere.
struct TMiejsceListy {
    int NrPola = -1, NrListy = -1, NrFlagi = -1, NrID = -1;
    int NrTekstu = -1;  // none
};

// Looks at all positions, because an entry of the first one loses its flag when the goods there bring an equal entry.
// Where the copies of an entry differ in their texts, it was added without one, and each position has kept its own.
template<class TLista>
static void ZapamietajZDalszych(TLista& pamiec, const TSADListaPozSADu& pozycje, const TMiejsceListy& miejsce) {
    for (const TPoz& pozycja : pozycje) {
        const auto* pole = static_cast<const TObiekt*>(pozycja.PoleLubNic(miejsce.NrPola));
        const auto* lista = pole ? static_cast<const TLista*>(pole->PoleLubNic(miejsce.NrListy)) : nullptr;
        for (const TObiekt& wpis : LubPusty(lista)) {
            if (!wpis.Czytaj<TPoleBoolean>(miejsce.NrFlagi) || !wpis.GetMaWartosc(miejsce.NrID)) continue;
            const TZnalezione taki = pamiec.JestObiekt({miejsce.NrID}, {wpis.Czytaj<TPoleInteger>(miejsce.NrID)});
            if (!taki)
                pamiec.DopiszObiekt(wpis);
            else if (miejsce.NrTekstu >= 0
                && pamiec[taki.Gdzie]->PorownajWgPol(wpis, {miejsce.NrTekstu}, rlRozmLiterWazny) != 0)
                pamiec[taki.Gdzie]->SetMaWartosc(miejsce.NrTekstu, false);
        }
    }
}

// Empty when the positions differ. But those before the first that has one may lack it.
static QString WspolnaProceduraPoprz(const TSADListaPozSADu& pozycje) {
    QString wspolna;
    for (const TPoz& pozycja : pozycje) {
        if (wspolna.isEmpty()) wspolna = pozycja.P37ProceduraCz2();
        if (wspolna != pozycja.P37ProceduraCz2()) return {};
    }
    return wspolna;
}

void TWpisyWszedzie::ZapamietajWpisyWszedzie() {
    ZerujCacheWpisowWszedzie();
    TSADUE& s = sad();
    const TPoz* pierwsza = s.Pozycje()[0];
    if (!pierwsza) return;
    const TSADPole31& pole31 = LubPusty(pierwsza->P31ZnakiINumeryLubNic());
    const TSADPole40& pole40 = LubPusty(pierwsza->P40DokumPoprzLubNic());
    const TSADPole44& pole44 = LubPusty(pierwsza->P44DodInfoLubNic());

    Zapamietaj(s.KonteneryPom(), pole31.KonteneryLubNic(), TSADKontener::nrWszedzie);
    Zapamietaj(s.OpakowaniaPom(), pole31.OpakowaniaLubNic(), TSADOpakowanie::nrWszedzie);
    Zapamietaj(s.WagonyPom(), pole31.WagonyLubNic(), TSADWagon::nrWszedzie);
    ZapamietajZDalszych(s.KonteneryPom(), s.Pozycje(),
        {TPoz::nrP31ZnakiINumery, TSADPole31::nrKontenery, TSADKontener::nrWszedzie, TSADKontener::nrIDKont});
    ZapamietajZDalszych(s.WagonyPom(), s.Pozycje(),
        {TPoz::nrP31ZnakiINumery, TSADPole31::nrWagony, TSADWagon::nrWszedzie, TSADWagon::nrIDWagonu});
    if (s.Kontekst().SADTypuTranzyt()) {
        Zapamietaj(s.DokPoprzWPTPom(), pole40.DokumPoprzWPTLubNic(), TSADDokumPoprzWPT::nrJestWszedzieWPT);
    } else {
        Zapamietaj(s.DokPoprzPom(), pole40.DokumPoprzLubNic(), TSADDokumPoprz::nrJestWszedzie);
        ZapamietajZDalszych(s.DokPoprzPom(), s.Pozycje(),
            {TPoz::nrP40DokumPoprz, TSADPole40::nrDokumPoprz, TSADDokumPoprz::nrJestWszedzie,
                TSADDokumPoprz::nrIDDokPoprz});
        s.DokPoprzPom().PosortujDokumenty();
    }
    Zapamietaj(s.SzczegWartPom(), pole44.SzczegWartLubNic(), TSADSzczegWart::nrWszedzie);
    Zapamietaj(s.DokWymPom(), pole44.DokumWymagLubNic(), TSADDokumPola44::nrWszedzie);
    Zapamietaj(s.DokWymWPTPom(), pole44.DokumWymagWPTLubNic(), TSADDokWymagWPT::nrWszedzie);
    Zapamietaj(s.InfoDodPom(), pole44.InfoDodLubNic(), TSADInfoDod::nrWszedzie);
    Zapamietaj(s.InfoDodWPTPom(), pole44.InfoDodWPTLubNic(), TSADInfoDodWPT::nrWszedzieWPT);
    Zapamietaj(s.ListaZabezpieczenPom(), LubPusty(pierwsza->DaneAISLubNic()).ListaZabezpieczenLubNic(),
        TZabezpieczeniePozycjaAIS::nrWszedzie);

    const auto zPola44 = [&](auto& pamiec, int nrListy, int nrFlagi, int nrID, int nrTekstu = -1) {
        ZapamietajZDalszych(pamiec, s.Pozycje(), {TPoz::nrP44DodInfo, nrListy, nrFlagi, nrID, nrTekstu});
    };
    zPola44(s.DokWymPom(), TSADPole44::nrDokumWymag, TSADDokumPola44::nrWszedzie, TSADDokumPola44::nrIDDokum);
    zPola44(s.DokWymWPTPom(), TSADPole44::nrDokumWymagWPT, TSADDokWymagWPT::nrWszedzie, TSADDokWymagWPT::nrIDDokum);
    zPola44(s.InfoDodPom(), TSADPole44::nrInfoDod, TSADInfoDod::nrWszedzie, TSADInfoDod::nrIDInfo,
        TSADInfoDod::nrTekstInfo);
    zPola44(s.InfoDodWPTPom(), TSADPole44::nrInfoDodWPT, TSADInfoDodWPT::nrWszedzieWPT, TSADInfoDodWPT::nrIDInfoWPT,
        TSADInfoDodWPT::nrTekst);

    s.OpakowaniaPom().WpiszDaneDoPol({TSADOpakowanie::nrZerujLiczbeOpak}, {true});
    ZerujOpakowaniaLiczoneDalej();
    s.SetP37ProceduraCz2Pom(WspolnaProceduraPoprz(s.Pozycje()));
}

void TWpisyWszedzie::ZerujOpakowaniaLiczoneDalej() {
    const TSADListaPozSADu& pozycje = sad().Pozycje();
    for (TSADOpakowanie& opakowanie : sad().OpakowaniaPom()) {
        const auto policzone = [&](const TSADOpakowanie& inne) {
            return inne.GetMaWartosc(TSADOpakowanie::nrIDOpak) && inne.IDOpak() == opakowanie.IDOpak()
                && inne.LiczbaOpak() > 0;
        };
        const auto liczy = [&](const TPoz& pozycja) {
            return &pozycja != pozycje[0]
                && PierwszyTaki(LubPusty(LubPusty(pozycja.P31ZnakiINumeryLubNic()).OpakowaniaLubNic()), policzone);
        };
        if (PierwszyTaki(pozycje, liczy)) opakowanie.SetLiczbaOpak(0);
    }
}

void TWpisyWszedzie::ZerujCacheWpisowWszedzie() {
    using T = TSADUE;
    sad().ZerujDanePol({T::nrSzczegWartPom, T::nrDokWymPom, T::nrDokWymWPTPom, T::nrDokPoprzPom, T::nrInfoDodPom,
        T::nrKonteneryPom, T::nrOpakowaniaPom, T::nrWagonyPom, T::nrDokPoprzWPTPom, T::nrInfoDodWPTPom,
        T::nrListaZabezpieczenPom, T::nrP37ProceduraCz2Pom, T::nrOpisyWgKoduCNPom});
}

// An empty list is not passed on: the position would only get an empty one of its own.
template<class TCel>
static bool Wpisz(TCel& cel, bool (TCel::*zapisz)(const TZmianyWszedzie&), const TListaBazowa* wpisy) {
    return wpisy && !wpisy->ListaPusta() && (cel.*zapisz)({.DoDodania = wpisy});
}

bool TWpisyWszedzie::WpiszWpisyWszedzieDoPoz(TPoz& pozSADu, bool& zmianaOpak, bool odswiezTrescDoDruku) {
    const TSADUE& s = sad();
    TSADPole31& pole31 = pozSADu.P31ZnakiINumery();
    zmianaOpak = Wpisz(pole31, &TSADPole31::ZapiszZmianyOpakowan, s.OpakowaniaPomLubNic());
    bool zmiana31 = zmianaOpak;
    zmiana31 |= Wpisz(pole31, &TSADPole31::ZapiszZmianyKontenerow, s.KonteneryPomLubNic());
    zmiana31 |= Wpisz(pole31, &TSADPole31::ZapiszZmianyWagonow, s.WagonyPomLubNic());
    if (zmiana31 && odswiezTrescDoDruku) {
        pole31.GenerujTrescDoDruku();
        if (s.Kontekst().JestWPR1()) pole31.GenerujTrescDlaWPR1(pozSADu.DaneWPR1().P31ZnakiINumery());
    }

    TSADPole40& pole40 = pozSADu.P40DokumPoprz();
    const bool zmiana40 = s.Kontekst().SADTypuTranzyt()
        ? Wpisz(pole40, &TSADPole40::ZapiszZmianyDokPoprzWPT, s.DokPoprzWPTPomLubNic())
        : Wpisz(pole40, &TSADPole40::ZapiszZmianyDokPoprz, s.DokPoprzPomLubNic());
    if (zmiana40 && odswiezTrescDoDruku) pole40.GenerujTrescDoDruku();

    TSADPole44& pole44 = pozSADu.P44DodInfo();
    bool zmiana44 = Wpisz(pole44, &TSADPole44::ZapiszZmianySzczegWart, s.SzczegWartPomLubNic());
    zmiana44 |= Wpisz(pole44, &TSADPole44::ZapiszZmianyDokWymag, s.DokWymPomLubNic());
    zmiana44 |= Wpisz(pole44, &TSADPole44::ZapiszZmianyDokWymWPT, s.DokWymWPTPomLubNic());
    zmiana44 |= Wpisz(pole44, &TSADPole44::ZapiszZmianyInfoDod, s.InfoDodPomLubNic());
    zmiana44 |= Wpisz(pole44, &TSADPole44::ZapiszZmianyInfoDodWPT, s.InfoDodWPTPomLubNic());
    if (zmiana44 && odswiezTrescDoDruku) pole44.GenerujTrescDoDruku();

    if (s.GetMaWartosc(TSADUE::nrListaZabezpieczenPom))
        pozSADu.DaneAIS().ListaZabezpieczen().ZapiszZmianyZabezpAIS({.DoDodania = s.ListaZabezpieczenPomLubNic()});
    return zmiana31 || zmiana40 || zmiana44;
}

// ---- Over all positions

void TWpisyWszedzie::ZerujBezpWgDekl() {
    sad().Bezpieczenstwo().ZerujDaneWgDekl();
    sad().ZerujPolaPozycjiWgDekl();
}

void TWpisyWszedzie::WyznaczKodyPom17() {
    sad().SetKodyPom17(sad().Pozycje().DajWartPolaDaneNCTS(TSADDaneNCTSTow::nrP17KrajPrzeznTow));
}

void TWpisyWszedzie::WyznaczOdbMaBycPrzyTow() { sad().SetOdbPrzyTowPom(sad().PozycjeSADu().OdbMaBycPrzyTowarze()); }

bool TWpisyWszedzie::DajPozDokWymWPTzKodem4Cyfr(TPoleIntList& nryPoz) const {
    constexpr int ZwyklaDlugoscKodu = 3;
    const auto dlugi = [](const TSADDokWymagWPT& dok) { return dok.Kod().size() > ZwyklaDlugoscKodu; };
    nryPoz.ZerujDane();
    int nr = 0;
    for (const TPoz& pozycja : sad().PozycjeSADuZNum(nr))
        if (PierwszyTaki(DokumWymagWPTPozycji(pozycja), dlugi)) nryPoz.DodajWartosc(nr + 1);
    return nryPoz.Rozmiar() > 0;
}

// ---- The entry in the register

bool TWpisyWszedzie::PodlegaWpisowiYCLE(QStringView typSADu) { return !ZnakWTablicy(typSADu, u"FHIJK"); }
bool TWpisyWszedzie::MoznaWpisacYCLE() const { return PodlegaWpisowiYCLE(sad().Kontekst().TypSADu()); }

bool TWpisyWszedzie::MoznaWpisacZMRN(const QString& nrMRN) const {
    constexpr int PozycjaRodzajuMRN = 11;
    const TSADKontekst& kontekst = sad().Kontekst();
    if (!kontekst.DoAIS()) return false;
    return !kontekst.GetMaWartosc(TSADKontekst::nrWymaganiePWD) || kontekst.WymaganiePWDLubNic()->Wymaga()
        || (CzyPoprawnyMRN(nrMRN) && TekstMaNaPozycji(nrMRN, PozycjaRodzajuMRN, u"M"));
}

QString TWpisyWszedzie::WyznaczNrDokumCLE(
    int nrPozSADu, int nrWpisu, int nrWgTow, TDateTime dataWpisu, bool numWgSADow, bool tylkoNrWpisu) const {
    QString numer = QString::number(qint64(nrPozSADu) + nrWgTow);
    if (numWgSADow) {
        const QString wpis = QString::number(qint64(nrWpisu) + sad().KtoryZestaw(nrPozSADu));
        numer = tylkoNrWpisu ? wpis : wpis + u'/' + numer;
    }
    return FormatDateTime(u"YYYYMMDD", dataWpisu, UstawieniaProgramu()) + u'-' + numer;
}

void TWpisyWszedzie::WpiszNryWpisowWRej(int idRejestru, int idWpisu, int nrWpisu, int nrWgTow, TDateTime dataWpisu,
    bool numWgSADow, bool tylkoNrWpisu, bool pominYCLE) {
    TSADKontekst& kontekst = sad().P1Kontekst();
    kontekst.SetIDRejestru(idRejestru);
    kontekst.SetNrWpisuWRej(numWgSADow ? nrWpisu : nrWgTow);
    kontekst.SetDataWpisuWRej(dataWpisu);
    kontekst.SetNumWgSADow(numWgSADow);
    kontekst.SetTylkoNrWpisu(tylkoNrWpisu);
    kontekst.SetZnaWpisyRPU(true);
    kontekst.IDWpisowRPU().DodajWartosc(idWpisu, {.DuplikatyOk = false});
    if (pominYCLE || !MoznaWpisacYCLE()) return;

    QStringList numeryVizovo;
    for (const TSADZestawSAD& zestaw : sad().ZestawySADu())
        numeryVizovo += NumerVizovoZestawu(zestaw);
    const bool doAIS = kontekst.DoAIS();
    int nr = 0;
    for (TPoz& pozycja : sad().PozycjeSADuZNum(nr)) {
        const QString nrCLE = WyznaczNrDokumCLE(nr, nrWpisu, nrWgTow, dataWpisu, numWgSADow && !doAIS, tylkoNrWpisu);
        const QString nrVizovo = numeryVizovo.value(sad().KtoryZestaw(nr));
        const int nrWZestawie = sad().KtoraPozWZestawie(nr) + 1;
        TSADListaDokumPoprz& dokumenty = pozycja.P40DokumPoprz().DokumPoprz();
        dokumenty.UsunDokumCLE(doAIS);
        dokumenty.WpiszDokumCLE(nrCLE, nrVizovo, doAIS ? nrWZestawie : 0);
        if (MoznaWpisacZMRN(nrVizovo)) dokumenty.WpiszDokumMRN(nrVizovo, nrWZestawie);
        pozycja.P40DokumPoprz().GenerujTrescDoDruku();
    }
}

void TWpisyWszedzie::UsunNryWpisowWRej() {
    using T = TSADKontekst;
    TSADKontekst& kontekst = sad().P1Kontekst();
    const bool bylWpis = kontekst.GetMaWartosc(T::nrIDRejestru);
    kontekst.ZerujDanePol({T::nrIDRejestru, T::nrNrWpisuWRej, T::nrDataWpisuWRej, T::nrNumWgSADow});
    if (!bylWpis) return;
    for (TPoz& pozycja : sad().Pozycje()) {
        pozycja.P40DokumPoprz().DokumPoprz().UsunDokumCLE(kontekst.DoAIS());
        pozycja.P40DokumPoprz().GenerujTrescDoDruku();
    }
}
