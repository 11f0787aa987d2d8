// What is asked of, and done to, all invoices of a declaration.
#include "base/text/line_operations.h"
#include "base/text/numbers.h"
#include "customs/declaration/corrections/corrections.h"
#include "customs/declaration/declaration_part.h"
#include "customs/declaration/documents/previous_documents.h"
#include "customs/declaration/invoices/invoice_goods.h"
#include "customs/declaration/invoices/invoices.h"
#include "customs/declaration/parties/firms.h"
#include "customs/declaration/positions/position_reading.h"
#include "customs/declaration/rates/exchange_rates.h"
#include "customs/declaration/rules/common_rules.h"

// Walks the invoices of the list to gather one answer or to pass on one change, leaving to each
// invoice the work on its own goods. Questions that a condition on a single good can express go
// through DajTowarWgFunc, which stops at the first good that fits. Goods reached through a const
// invoice can still be altered, and several changes here rely on that. Amounts in PLN need rates
// first, which KursyFaktur finds; WyznaczWartosciPLNTow then computes all results before it writes
// the first.
const TKlasa* TSADListaFaktur::KlasaElementow() const { return &TElement::KlasaStat(); }
KLASA_DEF(TSADListaFaktur, WLASCIWOSC(IleFaktur));

// ---- The invoices

bool TSADListaFaktur::JestFakturaONumerze(const QString& numer) const {
    return JestObiekt({TSADFaktura::nrNrFaktury}, {numer}, rlRozmLiterNiewazny).Jest;
}

// An empty field of a firm equals any, so two firms that both agree with a third may still differ.
bool TSADListaFaktur::SaRozneFirmy() const {
    // Each firm is compared with all kept ones, not just the first. If A leaves a field empty that
    // B and C fill differently, A agrees with both, and only comparing C with B shows the
    // difference.
    std::vector<const TFirma*> dotychczasowe;
    for (const TSADFaktura& faktura : *this) {
        // An invoice without a firm is passed over, so it never makes the firms count as
        // different.
        if (!faktura.GetMaWartosc(TSADFaktura::nrKontrahent)) continue;
        const TFirma* firma = faktura.KontrahentLubNic();
        // A run of invoices with the same firm keeps it once, which saves comparing it again with
        // all the earlier ones.
        if (!dotychczasowe.empty() && dotychczasowe.back()->Porownaj(*firma) == 0) continue;
        for (const TFirma* wczesniejsza : dotychczasowe)
            if (PorownajFirmy(wczesniejsza, firma) != 0) return true;
        dotychczasowe.push_back(firma);
    }
    return false;
}

bool TSADListaFaktur::JestWieleWalut() const {
    QString pierwsza;
    for (const TSADFaktura& faktura : *this) {
        if (pierwsza.isEmpty()) pierwsza = faktura.WalutaFaktury();
        if (faktura.WalutaFaktury() != pierwsza) return true;
    }
    return false;
}

QString TSADListaFaktur::DajWalFakt() const {
    for (const TSADFaktura& faktura : *this)
        if (!faktura.WalutaFaktury().isEmpty()) return faktura.WalutaFaktury();
    return {};
}

QString TSADListaFaktur::DajOpisWystapien(int maxLinii) const {
    QString opis;
    for (int nr = 0; nr < IleFaktur(); ++nr) {
        if (nr > maxLinii) return opis + u"\r... i inne"_s;
        const TSADFaktura& faktura = *(*this)[nr];
        // Each entry starts with its own \r, so a text that is not empty can stand directly behind
        // a heading.
        opis += faktura.IDMSADUE() <= 0 ? u"\r- luzem"_s : Format(u"\r- w SAD-zie nr %d", {faktura.IDMSADUE()});
        opis += faktura.WgMaski(TSADFaktura::nrDataWystawienia, u"\" z dnia \"YYYY-MM-DD"_s);
    }
    return opis;
}

// ---- Questions about all their goods

int TSADListaFaktur::IleTowarowFaktur() const {
    int ile = 0;
    for (const TSADFaktura& faktura : *this)
        ile += faktura.Towary().GetIleObiektow();
    return ile;
}

// The pointer leads into the invoice's own list of goods, so it holds only as long as that good
// stays there. Null means that no good fits.
TSADTowarFakt* TSADListaFaktur::DajTowarWgFunc(const TFunTowaru& warunek) const {
    for (const TSADFaktura& faktura : *this)
        if (const TZnalezione towar = faktura.Towary().DajTowarWgFunc(warunek)) return faktura.Towary()[towar.Gdzie];
    return nullptr;
}

static QString WspolnyTekst(const TSADListaFaktur& faktury, QString (TSADTowarFakt::*tekst)() const) {
    // Without a value no good has been seen yet, which differs from a first good whose text is
    // empty. Texts "A", "A", "B" set it to "A" and stop at the third good, giving "*"; an empty
    // text followed by "A" gives "*" too. With no goods the answer is an empty text.
    std::optional<QString> wspolny;
    const auto inny = [&](const TSADTowarFakt& towar) {
        if (!wspolny) wspolny = (towar.*tekst)();
        return (towar.*tekst)() != *wspolny;
    };
    return faktury.DajTowarWgFunc(inny) ? u"*"_s : wspolny.value_or(QString());
}

QString TSADListaFaktur::Pole1cFaktur() const { return WspolnyTekst(*this, &TSADTowarFakt::P1c); }
QString TSADListaFaktur::KodCNTowarow() const { return WspolnyTekst(*this, &TSADTowarFakt::KodCNTaric); }

bool TSADListaFaktur::DajKodyCNTowarow(TStringList& kody) const {
    // This must come before the first Add, since the list sorts and drops repeats while it is
    // being filled.
    UstawListeSortowana(kody, true);
    for (const TSADFaktura& faktura : *this)
        for (const TSADTowarFakt& towar : faktura.Towary())
            kody.Add(towar.KodCNTaric());
    return kody.Count() > 0;
}

bool TSADListaFaktur::PoleTowNiepuste(int nrPola) const {
    return DajTowarWgFunc([nrPola](const TSADTowarFakt& towar) { return towar.GetMaWartosc(nrPola); });
}

bool TSADListaFaktur::SaDokumPoprz() const { return PoleTowNiepuste(TSADTowarFakt::nrDokumPoprz); }
bool TSADListaFaktur::SaDokumWymag() const { return PoleTowNiepuste(TSADTowarFakt::nrDokumTow); }
bool TSADListaFaktur::SaDokumWymagWPT() const { return PoleTowNiepuste(TSADTowarFakt::nrDokumTowWPT); }

bool TSADListaFaktur::SaTowNiebezpLubCRN() const {
    return PierwszyTaki(*this, std::mem_fn(&TSADFaktura::SaTowNiebezpLubCRN));
}

bool TSADListaFaktur::SaTowaryStrategiczne() const {
    return PierwszyTaki(*this, std::mem_fn(&TSADFaktura::SaTowaryStrategiczne));
}

// Each invoice is asked by itself, so units are compared within an invoice and not between two of
// them.
bool TSADListaFaktur::SaRozneJednMiaryWgPozw(IUslugiJednostekZwyczajowych* uslugi) const {
    return PierwszyTaki(*this, [uslugi](const TSADFaktura& faktura) { return faktura.SaRozneJednMiaryWgPozw(uslugi); });
}

// With `zeruj` false the sums are added to what the caller already has. The inner call must always
// pass false, or each invoice would wipe out the masses of those before it.
void TSADListaFaktur::DodajMasyTowarow(double& netto, double& brutto, bool zeruj) const {
    if (zeruj) netto = brutto = 0;
    for (const TSADFaktura& faktura : *this)
        faktura.Towary().DodajMasyTowarow(netto, brutto, false);
}

// ---- Tax references

TQVFunResult TSADListaFaktur::SaOdniesPodatkowe() const {
    // The first invoice sets the answer that all others must share; one that differs turns the
    // whole into tfrUnknown.
    const TQVFunResult pierwsza = LubPusty((*this)[0]).SaOdniesPodatkowe();
    for (const TSADFaktura& faktura : *this)
        if (faktura.SaOdniesPodatkowe() != pierwsza) return tfrUnknown;
    return pierwsza;
}

void TSADListaFaktur::DajNumOdniesPodat(TStringList& numery, const QString& rola) const {
    for (const TSADFaktura& faktura : *this)
        faktura.DajNumOdniesPodat(numery, rola);
}

void TSADListaFaktur::DajNumeryIOSS(TStringList& numery) const { DajNumOdniesPodat(numery, u"FR5"_s); }

// Adds to `usuniete` without clearing it, so the answer is kept apart from its count. With A and B
// in the source and only B here, A is added and the answer is true.
bool TSADListaFaktur::DajUsunieteNumIOSS(TStringList& usuniete, const TStringList& numeryZrodla) const {
    TStringList obecne;
    DajNumeryIOSS(SetSortedDupIgnore(obecne, false));
    bool sa = false;
    for (const QString& numer : numeryZrodla) {
        if (obecne.IndexOf(numer) >= 0) continue;
        usuniete.Add(numer);
        sa = true;
    }
    return sa;
}

bool TSADListaFaktur::DajUsunieteNumIOSS(TStringList& usuniete, const TSADListaFaktur& zrodlo) const {
    TStringList numeryZrodla;
    // Gathering the source's numbers without repeats makes each missing one reported once, even if
    // many goods carry it.
    zrodlo.DajNumeryIOSS(SetSortedDupIgnore(numeryZrodla, false));
    return DajUsunieteNumIOSS(usuniete, numeryZrodla);
}

// ---- Changes of all their goods

void TSADListaFaktur::ZerujPoleTowarow(int nrPola) {
    for (const TSADFaktura& faktura : *this)
        for (TSADTowarFakt& towar : faktura.Towary())
            towar.SetMaWartosc(nrPola, false);
}

void TSADListaFaktur::UsunPole1c() { ZerujPoleTowarow(TSADTowarFakt::nrP1c); }
void TSADListaFaktur::UsunDokumPoprz() { ZerujPoleTowarow(TSADTowarFakt::nrDokumPoprz); }
void TSADListaFaktur::UsunDokumWymag() { ZerujPoleTowarow(TSADTowarFakt::nrDokumTow); }
void TSADListaFaktur::UsunDokumWymagWPT() { ZerujPoleTowarow(TSADTowarFakt::nrDokumTowWPT); }

void TSADListaFaktur::UsunDokumPoprzZZZIMlubMRN() {
    for (const TSADFaktura& faktura : *this)
        for (TSADTowarFakt& towar : faktura.Towary())
            if (towar.DokumPoprzLubNic() && towar.DokumPoprz().UsunWszystkieDokZZZIMlubMRN()) towar.SetBylyZmiany(true);
}

void TSADListaFaktur::PosortujListy() {
    for (TSADFaktura& faktura : *this)
        faktura.PosortujListy();
}

void TSADListaFaktur::PrzytnijSymbole() {
    for (TSADFaktura& faktura : *this)
        faktura.PrzytnijSymbole();
}

void TSADListaFaktur::ZmienionoFaktTransp(const TSADFakturaTransp& fakturaTransp) {
    for (TSADFaktura& faktura : *this)
        faktura.ZmienionoFaktTransp(fakturaTransp);
}

bool TSADListaFaktur::WyznaczIloscWgPozw(IUslugiJednostekZwyczajowych* uslugi, bool tylkoGdyBrak) {
    // Without the service nothing is computed and no good is touched.
    if (!uslugi) return false;
    bool zmiana = false;
    for (TSADFaktura& faktura : *this)
        zmiana |= faktura.WyznaczIloscWgPozw(uslugi, tylkoGdyBrak);
    return zmiana;
}

// ---- Amounts in PLN

// The given rates, or those of the owner, or new ones for the owner's date, which `wlasne` then keeps.
static TSADListaKursowWalut* KursyFaktur(
    TSADListaFaktur& faktury, TSADListaKursowWalut* kursy, std::unique_ptr<TSADListaKursowWalut>& wlasne) {
    TDateTime data;
    if (!kursy) DajKursyWalutFaktur(kursy, data, &faktury);
    // The result may still be null, when there are neither rates nor a date to make them for.
    // Callers have to cope with that.
    if (kursy || data.Dni == 0) return kursy;
    wlasne = std::make_unique<TSADListaKursowWalut>(data, nullptr);
    return wlasne.get();
}

bool TSADListaFaktur::WyznaczWartosciPLNTow(bool odswiez, TSADListaKursowWalut* kursy) {
    // Must live until the end of the method, because `kursy` may point to what it owns.
    std::unique_ptr<TSADListaKursowWalut> wlasne;
    kursy = KursyFaktur(*this, kursy, wlasne);

    // Results wait here until every rate has been found. Leaving early then drops them and leaves
    // all goods untouched.
    struct TWynik {
        TSADTowarFakt* Towar;
        double Wartosc;
        std::unique_ptr<TSADListaKorekt> Korekty;
    };
    std::vector<TWynik> wyniki;
    for (const TSADFaktura& faktura : *this) {
        // Zero means not looked up yet. The rate is fetched at the first good that needs it, so an
        // invoice whose goods are all skipped cannot fail for want of a rate.
        double kurs = 0;
        for (TSADTowarFakt& towar : faktura.Towary()) {
            if (!odswiez && towar.GetMaWartosc(TSADTowarFakt::nrWartoscTowWPLN)) continue;
            if (kurs == 0 && (!kursy || !kursy->DajKursWaluty(kurs, faktura.WalutaTowarow()))) return false;
            // Each good is rounded by itself: 10.00 at a rate of 4.3219 gives 43.219, stored as
            // 43.22.
            wyniki.push_back({&towar, ZaokraglijDoGroszy(towar.WartoscTow() * kurs), nullptr});
            if (!towar.GetMaWartosc(TSADTowarFakt::nrKorektyTow)) continue;
            wyniki.back().Korekty = std::make_unique<TSADListaKorekt>();
            // Corrections that cannot be converted stop everything just as a missing rate does.
            if (!wyniki.back().Korekty->TworzKorektyDoDruku(towar.KorektyTow(), kursy)) return false;
        }
    }
    for (const TWynik& wynik : wyniki) {
        wynik.Towar->SetWartoscTowWPLN(wynik.Wartosc);
        // The old printed corrections go first, also for a good that has no corrections now, so
        // none are left from an earlier run.
        wynik.Towar->SetMaWartosc(TSADTowarFakt::nrKorektyDoDrukuTow, false);
        if (wynik.Korekty) wynik.Towar->KorektyDoDrukuTow().PrzeniesDane(*wynik.Korekty);
    }
    return true;
}

void TSADListaFaktur::OdswiezPodstawyVAT(TSADListaKursowWalut* kursy) {
    std::unique_ptr<TSADListaKursowWalut> wlasne;
    // If no rates can be found, null is passed on to the invoices as it is.
    kursy = KursyFaktur(*this, kursy, wlasne);
    for (TSADFaktura& faktura : *this)
        faktura.OdswiezPodstawyVAT(kursy);
}
