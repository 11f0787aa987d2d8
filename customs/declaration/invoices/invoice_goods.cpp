#include "customs/declaration/invoices/invoice_goods.h"
#include "base/records/additional_fields.h"
#include "base/text/numbers.h"
#include "customs/declaration/corrections/corrections.h"
#include "customs/declaration/declaration_part.h"
#include "customs/declaration/documents/additional_information.h"
#include "customs/declaration/documents/box44_documents.h"
#include "customs/declaration/documents/previous_documents.h"
#include "customs/declaration/documents/required_documents.h"
#include "customs/declaration/invoices/invoices.h"
#include "customs/declaration/packages/packages.h"
#include "customs/declaration/positions/position.h"
#include "customs/declaration/rates/exchange_rates.h"
#include "customs/declaration/records/small_records.h"

KLASA_DEF(TSADTowarFakt, WLASCIWOSC(KodCNTaric, SetKodCNTaric), WLASCIWOSC(FakturaTow));
LISTA_DEF(TSADListaTowarowFakt);
LISTA_DEF(TSADListaRefTowFakt);
LISTA_DEF(TSADListaWskTowFakt);
KLASA_DEF(TSADDaneTowarAIS);
KLASA_DEF(TPartiaProd);
LISTA_DEF(TListaPartiiProd);

QString TPartiaProd::NazwaEdycjiPolaNr(int nrPola) const {
    return nrPola == -1 ? u"Partia produkcyjna"_s : TObiekt::NazwaEdycjiPolaNr(nrPola);
}

void TSADListaRefTowFakt::ZerujRefDo(TObiektBazowy& obiekt) {
    const int ile = GetIleObiektow();
    TListaTyp::ZerujRefDo(obiekt);
    if (GetIleObiektow() == ile) return;
    if (auto* towar = Jako<TSADTowarFakt>(GetObiekty(0))) towar->SetBylyZmiany(true);
}

TSADFaktura* TSADTowarFakt::FakturaTow() const { return DajRodzica<TSADFaktura>(); }

void TSADTowarFakt::SetKodCNTaric(const QString& kod) {
    SetKodCNTow(kod.left(8));
    SetKodTaricTow(kod.mid(8, 2));
}

void TSADTowarFakt::ZerujKodyDodatkowe() {
    ZerujDanePol({nrKodDodUE1, nrKodDodUE2, nrKodDodUE3, nrKodDodPL1, nrKodDodPL2, nrKodDodPL3});
}

bool TSADTowarFakt::SaDaneOpakDlaSAD(bool& jestLiczbaOpak) const {
    jestLiczbaOpak = GetMaWartosc(nrLiczbaOpakTow);
    return jestLiczbaOpak || MaOpakMasowe();
}

bool TSADTowarFakt::MaOpakMasowe() const { return JestOpakowanieMasowe(RodzajOpakTow()); }

bool JestWsrodKrajowPoch(const QString& kraj, const TStringList& kraje) {
    return JestPusty(kraj) ? kraje.IndexOf(u"BRAK") == 0 : kraje.IndexOf(kraj) >= 0;
}

bool TSADTowarFakt::MaKrajPoch(const TStringList& kraje) const { return JestWsrodKrajowPoch(KrajPochTow(), kraje); }

bool OplataObejmujeKorekty(const TSADRozbicie& oplata, const TSADListaKorekt& korekty) {
    if (oplata.Agregowana())
        return korekty.JestKorektaOKodzieIWalucie(oplata.KodKorekty(), oplata.WalutaKorekty()).Jest;
    for (const TSADKorekta& korekta : korekty)
        if (korekta.KorektaZbiorcza() == &oplata) return true;
    return false;
}

bool TSADTowarFakt::OplataObejmujeTowar(const TSADRozbicie& oplata) const {
    return OplataObejmujeKorekty(oplata, LubPusty(KorektyTowLubNic()));
}

bool TSADTowarFakt::SaOdniesPodatIOSS() const {
    for (const TSADOdniesieniePodatkowe& odniesienie : LubPusty(OdniesPodatTowLubNic()))
        if (odniesienie.Rola() == u"FR5") return true;
    return false;
}

// ---- Entries that stand everywhere

static bool Odnotuj(TSADTowarFakt& towar, bool zmiana) {
    if (zmiana) towar.SetBylyZmiany(true);
    return zmiana;
}

bool TSADTowarFakt::ZapiszZmianyDokumTow(const TZmianyWszedzie& zmiany) {
    return Odnotuj(*this, DokumTow().ZapiszZmianyDokWymag(zmiany));
}
bool TSADTowarFakt::ZapiszZmianyDokTowWPT(const TZmianyWszedzie& zmiany) {
    return Odnotuj(*this, DokumTowWPT().ZapiszZmianyDokWymWPT(zmiany));
}
bool TSADTowarFakt::ZapiszZmianyDokPoprz(const TZmianyWszedzie& zmiany) {
    return Odnotuj(*this, DokumPoprz().ZapiszZmianyDokPoprz(zmiany));
}
bool TSADTowarFakt::ZapiszZmianyDokPoprzWPT(const TZmianyWszedzie& zmiany) {
    return Odnotuj(*this, DokPoprzWPT().ZapiszZmianyDokPoprzWPT(zmiany));
}
bool TSADTowarFakt::ZapiszZmianyInfoDod(const TZmianyWszedzie& zmiany) {
    return Odnotuj(*this, InfoDodTow().ZapiszZmianyInfoDod(zmiany));
}
bool TSADTowarFakt::ZapiszZmianyInfoDodWPT(const TZmianyWszedzie& zmiany) {
    return Odnotuj(*this, InfoDodWPTTow().ZapiszZmianyInfoDodWPT(zmiany));
}
bool TSADTowarFakt::ZapiszZmianyWagonow(const TZmianyWszedzie& zmiany) {
    return Odnotuj(*this, Wagony().ZapiszZmianyWagonow(zmiany));
}
bool TSADTowarFakt::ZapiszZmianyOdniesPodat(const TZmianyWszedzie& zmiany) {
    return Odnotuj(*this, OdniesPodatTow().ZapiszZmianyOdniesPodat(zmiany));
}

// ---- VAT

bool TSADTowarFakt::WyznaczPodstaweVAT(TSADListaKursowWalut* kursy, bool tylkoGdyBrak, const QString& waluta) {
    TStawkaKwotaVAT& vat = StawkaKwotaVAT();
    if (tylkoGdyBrak && vat.GetMaWartosc(TStawkaKwotaVAT::nrPodstawaVAT)) return true;
    const auto bezPodstawy = [&vat](bool wynik) {
        vat.SetMaWartosc(TStawkaKwotaVAT::nrPodstawaVAT, false);
        return wynik;
    };
    const TSADFaktura* faktura = FakturaTow();
    if (!kursy || !PolaMajaWartosc({nrWartoscTow, nrInneKosztyTow, nrKorektyTow}, kpdKtorekolwiek)
        || (waluta.isEmpty() && !faktura))
        return bezPodstawy(true);

    const double wartosc = WartoscTow() + InneKosztyTow();
    double kurs = 1;
    if (wartosc != 0 && !kursy->DajKursWaluty(kurs, waluta.isEmpty() ? faktura->WalutaTowarow() : waluta))
        return bezPodstawy(false);
    double korekty = 0;
    if (GetMaWartosc(nrKorektyTow) && !KorektyTow().DajSumeKorektPLNDoObliczen(korekty, kursy)) return false;
    vat.SetPodstawaVAT(ZaokraglijDoCalych(std::max(0.0, ZaokraglijDoCalych(wartosc * kurs) + korekty)));
    return true;
}

void TSADTowarFakt::WyznaczKwoteVAT() {
    TStawkaKwotaVAT& vat = StawkaKwotaVAT();
    if (vat.PolaMajaWartosc({TStawkaKwotaVAT::nrPodstawaVAT, TStawkaKwotaVAT::nrStawkaVAT}, kpdWszystkie))
        vat.SetKwotaVAT(ZaokraglijDoCalych(vat.StawkaVAT() * vat.PodstawaVAT() * 0.01));
    else
        vat.SetMaWartosc(TStawkaKwotaVAT::nrKwotaVAT, false);
}

bool TSADTowarFakt::WyznaczPodstaweIKwoteVAT(TSADListaKursowWalut* kursy) {
    const bool wyznaczono = WyznaczPodstaweVAT(kursy);
    WyznaczKwoteVAT();
    return wyznaczono;
}

// ---- The list

QString TSADListaTowarowFakt::KodCNTowarow() const {
    QString pierwszy = LubPusty((*this)[0]).KodCNTaric();
    if (DajTowarWgFunc([&](const TSADTowarFakt& towar) { return towar.KodCNTaric() != pierwszy; })) return u"*"_s;
    return pierwszy;
}

bool TSADListaTowarowFakt::ZrenumerujTowary(int odTowaru, bool zaznaczZmiany) {
    bool zmiana = false;
    for (int nr = std::max(odTowaru, 0); nr < GetIleObiektow(); ++nr) {
        TSADTowarFakt& towar = *(*this)[nr];
        const int numer = std::min(LubPusty((*this)[nr - 1]).NrPozNaFakt(), NaKoniec - 1) + 1;
        if (towar.NrPozNaFakt() == numer) continue;
        towar.SetNrPozNaFakt(numer);
        Odnotuj(towar, zaznaczZmiany);
        zmiana = true;
    }
    return zmiana;
}

void TSADListaTowarowFakt::DodajMasyTowarow(double& netto, double& brutto, bool zeruj) const {
    if (zeruj) netto = brutto = 0;
    for (const TSADTowarFakt& towar : *this) {
        netto += towar.MasaNettoTow();
        brutto += towar.GetMaWartosc(TSADTowarFakt::nrMasaBruttoTow) ? towar.MasaBruttoTow() : towar.MasaNettoTow();
    }
}

TQVFunResult TSADListaTowarowFakt::SaOdniesPodatkowe() const {
    bool sa = false, brak = false;
    for (const TSADTowarFakt& towar : *this)
        (towar.GetMaWartosc(TSADTowarFakt::nrOdniesPodatTow) ? sa : brak) = true;
    return sa == brak ? tfrUnknown : sa ? tfrTrue : tfrFalse;
}

bool TSADListaTowarowFakt::SaOdniesPodatIOSS() const { return DajTowarWgFunc(&TSADTowarFakt::SaOdniesPodatIOSS).Jest; }

TZnalezione TSADListaTowarowFakt::DajTowarWgFunc(const TFunTowaru& warunek) const {
    for (int nr = 0; nr < GetIleObiektow(); ++nr)
        if (warunek(*(*this)[nr])) return {true, nr};
    return {};
}
