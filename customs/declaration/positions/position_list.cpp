#include "customs/declaration/positions/position_list.h"
#include "base/text/numbers.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/corrections/corrections.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/forms/wpr1.h"
#include "customs/declaration/packages/packages.h"
#include "customs/declaration/parties/box2_8_firms.h"
#include "customs/declaration/positions/position_details.h"
#include "customs/declaration/positions/position_reading.h"
#include "customs/declaration/records/reference_numbers.h"
#include "customs/declaration/rules/common_rules.h"
#include "customs/declaration/security/security_data.h"
#include "customs/declaration/sets/import_data.h"
#include "customs/declaration/sets/set.h"

const TKlasa* TSADListaPozSADu::KlasaElementow() const { return &TElement::KlasaStat(); }
KLASA_DEF(TSADListaPozSADu, WLASCIWOSC(IlePozSADu), WLASCIWOSC(Tresc4PL03, SetTresc4PL03));
LISTA_DEF(TSADListaWskPozSADu);

namespace {

// Its declaration, or an empty one.
const TSADUE& SADListy(const TSADListaPozSADu& pozycje) { return LubPusty(pozycje.DajRodzica<TSADUE>()); }

TOdcinekListy<TSADListaPozSADu> Zestaw(const TSADListaPozSADu& pozycje, int nrZestawu, int* nrPozycji = nullptr) {
    if (nrZestawu == WszystkieZestawy) return {pozycje, 0, NaKoniec, nrPozycji};
    const TSADUE& sad = SADListy(pozycje);
    return {pozycje, sad.PoczatekZestawu(nrZestawu), sad.KoniecZestawu(nrZestawu), nrPozycji};
}

TSADInfoDod* Info4PL03(const TPoz& pozycja) {
    return PierwszyTaki(InfoDodPozycji(pozycja), [](const TSADInfoDod& info) { return info.KodInfo() == u"4PL03"; });
}

}  // namespace

QString TSADListaPozSADu::Tresc4PL03() const { return LubPusty(Info4PL03(LubPusty((*this)[0]))).TekstInfo(); }

void TSADListaPozSADu::SetTresc4PL03(const QString& tresc) {
    const QString kod = u"4PL03"_s;
    if (tresc.isEmpty()) {
        for (TPoz& pozycja : *this)
            if (Info4PL03(pozycja) && pozycja.P44DodInfo().InfoDod().UsunInfDodOKodzie(kod))
                pozycja.P44DodInfo().GenerujTrescDoDruku();
        return;
    }
    if (ListaPusta()) return;
    TSADPole44& pole44 = (*this)[0]->P44DodInfo();
    pole44.InfoDod().DodajInfoGdyBrak(kod, {});
    TSADInfoDod& info = *Info4PL03(*(*this)[0]);
    info.SetWszedzie(true);
    if (info.TekstInfo() != tresc) {
        info.SetTekstInfo(tresc);
        pole44.GenerujTrescDoDruku();
    }
    ZapiszZmianyInfoDod({.DoDodania = Klonuj(info).get()});
}

// ---- The same in every position

void TSADListaPozSADu::OdswiezOpisyPol31() {
    for (TPoz& pozycja : *this)
        pozycja.P31ZnakiINumery().GenerujTrescDoDruku();
}

void TSADListaPozSADu::OdswiezOpisyPol44() {
    for (TPoz& pozycja : *this)
        pozycja.P44DodInfo().GenerujTrescDoDruku();
}

void TSADListaPozSADu::OdswiezOpisyWPR1() {
    int nr = 0;
    for (TPoz& pozycja : Zestaw(*this, WszystkieZestawy, &nr)) {
        pozycja.P31ZnakiINumery().GenerujTrescDlaWPR1(pozycja.DaneWPR1().P31ZnakiINumery());
        pozycja.P44DodInfo().GenerujTrescDlaWPR1(pozycja.DaneWPR1().P44DodInfo(), nr, nullptr);
    }
}

void TSADListaPozSADu::OdswiezKorektyPol44(TSADListaKursowWalut* listaKursow) {
    for (TPoz& pozycja : *this)
        pozycja.P44DodInfo().TworzKorektyDoDruku(listaKursow);
}

void TSADListaPozSADu::OdswiezWartStatPol46() {
    TSADUE* sad = DajRodzica<TSADUE>();
    if (!sad) return;  // a position has no values outside of a declaration
    const TOperacjaSADu operacja(u"Odświeżanie wart. stat."_s);
    int nr = 0;
    for (TPoz& pozycja : Zestaw(*this, WszystkieZestawy, &nr)) {
        pozycja.OdswiezWartStat(true);
        TSADUE::KrokOperacji(nr + 1, IlePozSADu());
    }
    sad->ZestawySADu().OdswiezDane(odzSumyOplatZestawu | odzP46WartStatZestawu);
}

void TSADListaPozSADu::UsunWpisyReczne() {
    for (TPoz& pozycja : *this)
        pozycja.UsunWpisyReczne();
    if (TSADUE* sad = DajRodzica<TSADUE>())
        sad->ZestawySADu().OdswiezDane(odzP6LiczbaOpakowan | odzSumyOplatZestawu | odzP46WartStatZestawu);
}

void TSADListaPozSADu::WyzerujBezpNrRefPrzesylki() {
    for (TPoz& pozycja : *this)
        if (pozycja.BezpieczTowLubNic()) pozycja.BezpieczTow().SetNrRefPrzesylki({});
}

void TSADListaPozSADu::DodajDoP37Szczegoly(TTeksty kody) {
    for (TPoz& pozycja : *this)
        for (const QStringView kod : kody)
            pozycja.DodajP37Szczegoly(kod.toString());
}

void TSADListaPozSADu::UsunZP37Szczegoly(TTeksty kody) {
    for (TPoz& pozycja : *this)
        for (const QStringView kod : kody)
            pozycja.UsunZP37Szczegoly(kod);
}

// ---- Entries that stand everywhere

template<class TPolePozycji> using TZapisZmian = bool (TPolePozycji::*)(const TZmianyWszedzie&);

template<class TPolePozycji>
static void ZapiszWPolach(
    TSADListaPozSADu& pozycje, int nrPola, TZapisZmian<TPolePozycji> zapisz, const TZmianyWszedzie& zmiany) {
    if (!zmiany.SaZmiany()) return;
    for (TPoz& pozycja : pozycje)
        (static_cast<TPolePozycji&>(pozycja.GetPola(nrPola)).*zapisz)(zmiany);
}

static void ZapiszWPolach31ZWPR1(
    TSADListaPozSADu& pozycje, TZapisZmian<TSADPole31> zapisz, const TZmianyWszedzie& zmiany) {
    if (!zmiany.SaZmiany()) return;
    const bool jestWPR1 = SADListy(pozycje).Kontekst().JestWPR1();
    for (TPoz& pozycja : pozycje) {
        TSADPole31& pole31 = pozycja.P31ZnakiINumery();
        if ((pole31.*zapisz)(zmiany) && jestWPR1) pole31.GenerujTrescDlaWPR1(pozycja.DaneWPR1().P31ZnakiINumery());
    }
}

void TSADListaPozSADu::ZapiszZmianyOpakowan(const TZmianyWszedzie& zmiany) {
    ZapiszWPolach31ZWPR1(*this, &TSADPole31::ZapiszZmianyOpakowan, zmiany);
}
void TSADListaPozSADu::ZapiszZmianyKontenerow(const TZmianyWszedzie& zmiany) {
    ZapiszWPolach31ZWPR1(*this, &TSADPole31::ZapiszZmianyKontenerow, zmiany);
}
void TSADListaPozSADu::ZapiszZmianyWagonow(const TZmianyWszedzie& zmiany) {
    ZapiszWPolach(*this, TPoz::nrP31ZnakiINumery, &TSADPole31::ZapiszZmianyWagonow, zmiany);
}
void TSADListaPozSADu::ZapiszZmianyDokPoprz(const TZmianyWszedzie& zmiany) {
    ZapiszWPolach(*this, TPoz::nrP40DokumPoprz, &TSADPole40::ZapiszZmianyDokPoprz, zmiany);
}
void TSADListaPozSADu::ZapiszZmianyDokPoprzWPT(const TZmianyWszedzie& zmiany) {
    ZapiszWPolach(*this, TPoz::nrP40DokumPoprz, &TSADPole40::ZapiszZmianyDokPoprzWPT, zmiany);
}
void TSADListaPozSADu::ZapiszZmianySzczegWart(const TZmianyWszedzie& zmiany) {
    ZapiszWPolach(*this, TPoz::nrP44DodInfo, &TSADPole44::ZapiszZmianySzczegWart, zmiany);
}
void TSADListaPozSADu::ZapiszZmianyDokWymWPT(const TZmianyWszedzie& zmiany) {
    ZapiszWPolach(*this, TPoz::nrP44DodInfo, &TSADPole44::ZapiszZmianyDokWymWPT, zmiany);
}
void TSADListaPozSADu::ZapiszZmianyInfoDod(const TZmianyWszedzie& zmiany) {
    ZapiszWPolach(*this, TPoz::nrP44DodInfo, &TSADPole44::ZapiszZmianyInfoDod, zmiany);
}
void TSADListaPozSADu::ZapiszZmianyInfoDodWPT(const TZmianyWszedzie& zmiany) {
    ZapiszWPolach(*this, TPoz::nrP44DodInfo, &TSADPole44::ZapiszZmianyInfoDodWPT, zmiany);
}

void TSADListaPozSADu::ZapiszZmianyDokWymag(const TZmianyWszedzie& zmiany, bool genTrescWPR1) {
    ZapiszWPolach(*this, TPoz::nrP44DodInfo, &TSADPole44::ZapiszZmianyDokWymag, zmiany);
    if (!genTrescWPR1 || !zmiany.SaZmiany()) return;
    int nr = 0;
    for (TPoz& pozycja : Zestaw(*this, WszystkieZestawy, &nr))
        pozycja.P44DodInfo().GenerujTrescDlaWPR1(pozycja.DaneWPR1().P44DodInfo(), nr, nullptr);
}

void TSADListaPozSADu::ZapiszZmianyWPR1C48(const TZmianyWszedzie& zmiany) {
    if (!zmiany.SaZmiany()) return;
    for (TPoz& pozycja : *this)
        pozycja.DaneWPR1().PC48SwiadRefun().ZapiszZmianyWPR1C48(zmiany);
}

void TSADListaPozSADu::ZapiszZmianyListaZabezpieczenAIS(const TZmianyWszedzie& zmiany) {
    if (!zmiany.SaZmiany()) return;
    for (TPoz& pozycja : *this)
        pozycja.DaneAIS().ListaZabezpieczen().ZapiszZmianyZabezpAIS(zmiany);
}

// ---- Sums

double TSADListaPozSADu::DajSumeNalCelPLN(int nrZestawu, TPoleIntList* brakiNalCel) const {
    if (brakiNalCel) brakiNalCel->ZerujDane();
    double suma = 0;
    int nr = 0;
    for (const TPoz& pozycja : Zestaw(*this, nrZestawu, &nr)) {
        suma += pozycja.P47Razem();
        if (brakiNalCel && !pozycja.GetMaWartosc(TPoz::nrP47Razem)) brakiNalCel->DodajWartosc(nr + 1);
    }
    return suma;
}

bool TSADListaPozSADu::DajSumeSumeMasBrutto(
    double& sumaMas, bool& saMasyBrutto, double& sumaTylkoBrutto, bool& saWszystkieBrutto, int nrZestawu) const {
    constexpr int calySAD = -1, precyzjaSum = 3;
    const TSADUE& sad = SADListy(*this);
    const int precyzjaBrutto = sad.DajPrecyzjeZaokrMasy(false, calySAD);
    double sumaNetto = 0;
    bool saMasyNetto = false;
    sumaTylkoBrutto = 0;
    saMasyBrutto = false;
    saWszystkieBrutto = true;
    int nr = 0;
    for (const TPoz& pozycja : Zestaw(*this, nrZestawu, &nr)) {
        if (pozycja.GetMaWartosc(TPoz::nrP35MasaBrutto)) {
            sumaTylkoBrutto += ZaokraglijDoMiejsc(precyzjaBrutto, pozycja.P35MasaBrutto());
            saMasyBrutto = true;
            continue;
        }
        saWszystkieBrutto = false;
        if (!pozycja.GetMaWartosc(TPoz::nrP38MasaNetto)) continue;
        const int precyzja = sad.DajPrecyzjeZaokrMasy(true, sad.Kontekst().SADTypuEksport() ? nr : calySAD);
        sumaNetto += ZaokraglijDoMiejsc(precyzja, pozycja.P38MasaNetto());
        saMasyNetto = true;
    }
    sumaMas = ZaokraglijDoMiejsc(precyzjaSum, sumaTylkoBrutto + sumaNetto);
    sumaTylkoBrutto = ZaokraglijDoMiejsc(precyzjaSum, sumaTylkoBrutto);
    return saMasyBrutto || saMasyNetto;
}

int TSADListaPozSADu::DajSumeOpak(int nrZestawu) const {
    qint64 suma = 0;
    for (const TPoz& pozycja : Zestaw(*this, nrZestawu))
        suma += LubPusty(LubPusty(pozycja.P31ZnakiINumeryLubNic()).OpakowaniaLubNic()).SumaOpakowan();
    return int(std::clamp<qint64>(suma, -NaKoniec, NaKoniec));
}

double TSADListaPozSADu::DajSumeWartStat(int nrZestawu) const {
    double suma = 0;
    for (const TPoz& pozycja : Zestaw(*this, nrZestawu))
        suma += pozycja.P46WartStatystyczna();
    return suma;
}

double TSADListaPozSADu::DajSumePodstawyVAT() const {
    double suma = 0;
    for (const TPoz& pozycja : *this)
        for (const TSADOplataPola47& oplata : OplatyPozycji(pozycja))
            if (oplata.Typ() == u"B00") suma += oplata.Podstawa();
    return suma;
}

// ---- Questions about all positions

bool TSADListaPozSADu::DajPozZbednychCAL(TPoleIntList* nryPoz, bool usun) {
    const TSADUE& sad = SADListy(*this);
    bool sa = false;
    int nr = 0;
    for (TPoz& pozycja : Zestaw(*this, WszystkieZestawy, &nr)) {
        const TSADListaInfoDodWPT& informacje = LubPusty(LubPusty(pozycja.P44DodInfoLubNic()).InfoDodWPTLubNic());
        if (sad.KtoraPozWZestawie(nr) == 0 || !informacje.JestObiekt({TSADInfoDodWPT::nrKod}, {u"CAL"})) continue;
        sa = true;
        if (nryPoz) nryPoz->DodajWartosc(nr + 1);
        if (!usun) continue;
        pozycja.P44DodInfo().InfoDodWPT().UsunObiekty({TSADInfoDodWPT::nrKod}, {u"CAL"});
        pozycja.P44DodInfo().GenerujTrescDoDruku();
    }
    return sa;
}

QString TSADListaPozSADu::DajWartPolaDaneNCTS(int nrPola) const {
    const auto tekst = [nrPola](const TPoz& pozycja) { return LubPusty(pozycja.DaneNCTSLubNic()).GetTekstowo(nrPola); };
    const QString pierwszy = tekst(LubPusty((*this)[0]));
    return PierwszyTaki(*this, [&](const TPoz& pozycja) { return tekst(pozycja) != pierwszy; }) ? u"?"_s : pierwszy;
}

bool TSADListaPozSADu::OdbMaBycPrzyTowarze() const {
    const TSADUE& sad = SADListy(*this);
    if (sad.Kontekst().DoECS() || LubPusty(LubPusty(sad.P8OdbiorcaLubNic()).FirmyLubNic()).GetIleObiektow() < 2)
        return false;
    return PierwszyTaki(*this, [&](const TPoz& pozycja) {
        const TSADDaneNCTSTow& dane = LubPusty(pozycja.DaneNCTSLubNic());
        return !dane.OdbiorcaTow() && CzyPoprawnyKodKraju(dane.P17KrajPrzeznTow(), sad.Kontekst().DataDekl());
    });
}

bool TSADListaPozSADu::SaPola40ECSPrzekrMaxVizovoPoz(bool) const {
    constexpr int maxDokumentow = 99;
    return PierwszyTaki(
        *this, [](const TPoz& pozycja) { return DokumPoprzPozycji(pozycja).GetIleObiektow() > maxDokumentow; });
}

bool TSADListaPozSADu::SaKorektyReczne() const {
    return PierwszyTaki(*this, [](const TPoz& pozycja) {
        return LubPusty(LubPusty(pozycja.P44DodInfoLubNic()).KorektyZrodloweLubNic()).SaKorektyReczne();
    });
}

bool TSADListaPozSADu::SaDaneBezpNCTS() const { return PierwszyTaki(*this, std::mem_fn(&TPoz::SaDaneBezpTowNCTS)); }
bool TSADListaPozSADu::SaOplAkcyzowe() const { return PierwszyTaki(*this, std::mem_fn(&TPoz::SaOplatyAkcyzowe)); }

TSADDokumPola44* TSADListaPozSADu::JestDokWymagOKodzie(QStringView kod) const {
    for (const TPoz& pozycja : *this)
        for (TSADDokumPola44& dokument : DokumWymagPozycji(pozycja))
            if (dokument.KodDokum() == kod) return &dokument;
    return nullptr;
}

bool TSADListaPozSADu::JestInfDodOKodzie(QStringView kod) const {
    return PierwszyTaki(*this, [kod](const TPoz& pozycja) { return MaInfoDod(pozycja, kod); });
}
