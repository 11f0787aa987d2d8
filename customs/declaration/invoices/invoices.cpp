/*
 * Handles one invoice: its header fields, questions about its goods and changes made to all of
 * them. Reading and changing both go through Towary(), which yields an empty list if the invoice
 * has none, so the loops need no test for null. Changes that must report back run through
 * ZmienTowary, which joins the answers of the goods. Edits meant for every good arrive as
 * TZmianyWszedzie and pass through ZapiszWTowarach, except that permits with a quantity are split
 * off first and written good by good.
 */
#include "customs/declaration/invoices/invoices.h"
#include "base/core/value_texts.h"
#include "base/records/additional_fields.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/corrections/corrections.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/documents/box44_documents.h"
#include "customs/declaration/documents/previous_documents.h"
#include "customs/declaration/invoices/invoice_goods.h"
#include "customs/declaration/parties/firms.h"
#include "customs/declaration/records/small_records.h"
#include "services/interfaces/goods_services.h"

KLASA_DEF(TSADFakturaBezTowarow, WLASCIWOSC(WczytanoPolaDod));
KLASA_DEF(TSADFaktura);
KLASA_DEF(TDaneFiltraFakturySAD);

// ---- The header

TListaPolDod& TSADFakturaBezTowarow::PolaDodFakt() {
    // The fields are computed once. Creating the list makes WczytanoPolaDod true before Wylicz
    // runs, so a call from inside the computation gets the list as filled so far instead of
    // starting the computation again without end.
    if (!WczytanoPolaDod()) {
        PolaDodFakt<>();  // the handler asks for it too
        TZrodloPolWyliczanych::Wylicz(*this);
    }
    return PolaDodFakt<>();
}

QString TSADFaktura::OpisTekstowy() const {
    return GetMaWartosc(nrDataWystawienia) ? NrFaktury() + u" z dnia "_s + GetTekstowo(nrDataWystawienia) : NrFaktury();
}

QString TSADFaktura::WalutaTowarow() const {
    const QString waluta = WalutaFaktury();
    // An invoice that stands in no declaration has no parent; LubPusty then supplies an empty one
    // to read from.
    return waluta.isEmpty() ? LubPusty(DajRodzica<TSADUE>()).P22WalutaSADu() : waluta;
}

void TSADFaktura::WpiszDateWystawienia(const QString& tekst) {
    // The field's own reading is tried first and the more lenient one only after it fails. If both
    // fail, the bare throw passes on the first error unchanged.
    try {
        SetTekstowo(nrDataWystawienia, tekst);
    } catch (const Exception&) {
        const auto data = ProbujTekstNaDate(tekst);
        if (!data) throw;
        SetDataWystawienia(*data);
    }
}

void TSADFaktura::ZerujDateWystawGdyBledna() {
    // Year 0 is the sign of a date that cannot be used. The field is then emptied rather than
    // corrected.
    if (DecodeDate(DataWystawienia()).Rok == 0) SetMaWartosc(nrDataWystawienia, false);
}

int TSADFaktura::MaxDlNumeruFakt(bool sprPrzekroczenieDl) const {
    int limit = RozmPolaNr(nrNrFaktury);
    // Within a declaration the limit is the size of the number field in the kind of document that
    // the invoice becomes there. The temporary documents are made only to read that size.
    if (const TSADUE* sad = DajRodzica<TSADUE>())
        limit = sad->Kontekst().JestTypu(u"F") ? TSADDokWymagWPT().RozmPolaNr(TSADDokWymagWPT::nrNr)
                                               : TSADDokumWymag().RozmPolaNr(TSADDokumWymag::nrNrDokum);
    // With a limit of 35 and a present number of 38 characters, the answer is 35 with the flag and
    // 38 without it.
    return sprPrzekroczenieDl ? limit : std::max(limit, int(NrFaktury().size()));
}

// The length of YYYY-MM-DD. Search and replacement must share it, or writing a date back would cut
// the wrong stretch of text.
constexpr int DlugoscDaty = 10;

bool TSADFaktura::JestDataWUwagach(TDateTime& data, const QString& uwagi, int& pozycja) {
    // Going backwards makes the last date win. A text shorter than ten characters gives a negative
    // start, so the loop does not run and the position stays 0.
    for (int poczatek = int(uwagi.size()) - DlugoscDaty; poczatek >= 0; --poczatek) {
        const QStringView fragment = QStringView(uwagi).mid(poczatek, DlugoscDaty);
        // The mask is tested first because the reading of dates accepts other forms as well.
        // Digits of the right shape that make no date, such as month 13, are skipped and the
        // search goes on to the left.
        const auto odczytana = PasujeDoMaski(fragment, u"0000-00-00") ? ProbujTekstNaDate(fragment) : std::nullopt;
        if (!odczytana) continue;
        data = *odczytana;
        // In a text of 12 characters that ends with a date, the date starts at index 2 and is
        // reported as position 3. WpiszDateDoUwag then keeps left(2), puts in the new date and
        // goes on from index 12.
        pozycja = poczatek + 1;
        return true;
    }
    data = {};
    pozycja = 0;
    return false;
}

QString TSADFaktura::WpiszDateDoUwag(TDateTime data, const QString& uwagi, int pozycja) {
    const QString tekst = FormatDateTime(u"YYYY-MM-DD", data, UstawieniaProgramu());
    if (pozycja > 0) return uwagi.left(pozycja - 1) + tekst + uwagi.mid(qsizetype(pozycja) - 1 + DlugoscDaty);
    // When appending, a space is put in only if there is text before it that does not already end
    // in one.
    return uwagi.isEmpty() || uwagi.endsWith(u' ') ? uwagi + tekst : uwagi + u' ' + tekst;
}

// ---- Questions about its goods

const TSADListaTowarowFakt& TSADFaktura::Towary() const { return LubPusty(TowaryFaktLubNic()); }

// The products are not rounded, unlike the PLN values stored by the list. Two goods of 0.10 at
// 4.33 give 0.866 here, while rounding each would give 0.86.
double TSADFaktura::WartoscTowFaktury(double kurs) const {
    double suma = 0;
    for (const TSADTowarFakt& towar : Towary())
        suma += towar.WartoscTow() * kurs;
    return suma;
}

bool TSADFaktura::SaTowNiebezpLubCRN() const {
    const auto ma = [](const TSADTowarFakt& towar) {
        return !towar.TowNiebezp().isEmpty() || !towar.CRNTow().isEmpty();
    };
    return Towary().DajTowarWgFunc(ma).Jest;
}

bool TSADFaktura::SaTowaryStrategiczne() const { return Towary().DajTowarWgFunc(&TSADTowarFakt::Militarny).Jest; }

bool TSADFaktura::SaRozneJednMiaryWgPozw(IUslugiJednostekZwyczajowych* uslugi) const {
    QString pierwsza;
    for (const TSADTowarFakt& towar : Towary()) {
        const QString jednostka = towar.DajJednWgPozw(uslugi);
        // Goods without a unit are left out of the comparison: "kg", empty, "kg" counts as one
        // unit, while "kg", empty, "l" counts as different ones.
        if (pierwsza.isEmpty()) pierwsza = jednostka;
        if (!jednostka.isEmpty() && jednostka != pierwsza) return true;
    }
    return false;
}

TQVFunResult TSADFaktura::SaOdniesPodatkowe() const { return Towary().SaOdniesPodatkowe(); }

void TSADFaktura::DajNumOdniesPodat(TStringList& numery, const QString& rola) const {
    for (const TSADTowarFakt& towar : Towary())
        LubPusty(towar.OdniesPodatTowLubNic()).DajNumOdniesPodat(numery, rola);
}

// ---- Changes of all its goods

// Asks every good, also after one has answered true.
template<class TZmiana> static bool ZmienTowary(const TSADFaktura& faktura, const TZmiana& zmien) {
    bool zmiana = false;
    for (TSADTowarFakt& towar : faktura.Towary())
        zmiana |= zmien(towar);
    return zmiana;
}

void TSADFaktura::WpiszKontener(const QString& numer) {
    for (TSADTowarFakt& towar : Towary())
        towar.SetNrKontenera(numer);
}

bool TSADFaktura::WpiszBrakujNryTow() {
    int numer = 0;
    return ZmienTowary(*this, [&numer](TSADTowarFakt& towar) {
        // Counts the goods that already have a number too, so a new number is the good's place on
        // the invoice. With the second of three goods numbered 5, the result is 1, 5, 3.
        ++numer;
        if (towar.GetMaWartosc(TSADTowarFakt::nrNrPozNaFakt)) return false;
        towar.SetNrPozNaFakt(numer);
        return true;
    });
}

void TSADFaktura::PosortujListy() {
    for (TSADTowarFakt& towar : Towary()) {
        // Each list is looked for before it is used, since asking for it directly would create an
        // empty one in goods that have none.
        if (towar.KorektyTowLubNic()) towar.KorektyTow().PosortujKorekty();
        if (towar.DokumTowLubNic()) towar.DokumTow().PosortujDokumenty();
        if (towar.DokumTowWPTLubNic()) towar.DokumTowWPT().PosortujDokumenty();
        if (towar.DokumPoprzLubNic()) towar.DokumPoprz().PosortujDokumenty();
        if (towar.WagonyLubNic()) towar.Wagony().PosortujWagony();
    }
}

void TSADFaktura::PrzytnijSymbole() {
    for (TSADTowarFakt& towar : Towary())
        towar.SetSymbolTow(PrzytnijTekst(towar.SymbolTow()));
}

bool TSADFaktura::WyznaczIloscWgPozw(IUslugiJednostekZwyczajowych* uslugi, bool tylkoGdyBrak) {
    return ZmienTowary(*this, [&](TSADTowarFakt& towar) { return towar.WyznaczIloscWgPozw(uslugi, tylkoGdyBrak); });
}

void TSADFaktura::OdswiezPodstawyVAT(TSADListaKursowWalut* kursy) {
    for (TSADTowarFakt& towar : Towary())
        towar.WyznaczPodstaweIKwoteVAT(kursy);
}

// ---- Corrections that were split over its goods

template<class TWarunek> static bool UsunKorektyTowaru(TSADTowarFakt& towar, const TWarunek& warunek) {
    if (!towar.KorektyTowLubNic()) return false;
    TSADListaKorekt& korekty = towar.KorektyTow();
    // The condition gets the collective correction from which an entry was split. That is null for
    // an entry that comes from none, so conditions must accept null.
    return korekty.UsunObiektyWgFun([&](int nr) { return warunek(korekty[nr]->KorektaZbiorcza()); });
}

void TSADFaktura::UsunKorekteZbiorcza(const TSADRozbicie& rozbicie, TListaWskObiektow& zmienioneTowary) {
    for (TSADTowarFakt& towar : Towary())
        if (UsunKorektyTowaru(towar, [&](const TSADRozbicie* zbiorcza) { return zbiorcza == &rozbicie; }))
            zmienioneTowary.DodajObiekt(towar);
}

void TSADFaktura::ZmienionoFaktTransp(const TSADFakturaTransp& fakturaTransp) {
    // Only marks the goods whose corrections refer to this very transport invoice; no amount is
    // computed again here.
    for (TSADTowarFakt& towar : Towary())
        for (const TSADKorekta& korekta : LubPusty(towar.KorektyTowLubNic()))
            if (korekta.MaFaktureTransp() == &fakturaTransp) towar.SetBylyZmiany(true);
}

bool TSADFaktura::UniewaznijTypyRozbicia(const TPoleIntList* rodzaje) {
    bool zmiana = false;
    for (TSADKorektaBazowa& wpis : LubPusty(WgCzegoRozbitoLubNic())) {
        // Entries whose RozbijWg is zero or less are left alone. Given a list with only 2, entries
        // of 0, 2 and 3 lose the type of the second alone; without a list the third loses it too.
        if (wpis.RozbijWg() <= 0 || (rodzaje && !rodzaje->JestWartosc(wpis.RozbijWg()))) continue;
        wpis.SetTypRozbicia(wgNieznany);
        zmiana = true;
    }
    return zmiana;
}

void TSADFaktura::PrzedOdpieciemOdSADu() {
    SetMaWartosc(nrIDFakt, false);
    // Removes the shares of collective corrections; corrections that belong to the good alone
    // stay.
    for (TSADTowarFakt& towar : Towary())
        UsunKorektyTowaru(towar, [](const TSADRozbicie* zbiorcza) { return zbiorcza != nullptr; });
}

// ---- Entries that stand everywhere

static bool ZapiszWTowarach(
    const TSADFaktura& faktura, const TZmianyWszedzie& zmiany, bool (TSADTowarFakt::*zapisz)(const TZmianyWszedzie&)) {
    // Without changes no good is asked at all and the answer is false.
    return zmiany.SaZmiany() && ZmienTowary(faktura, [&](TSADTowarFakt& towar) { return (towar.*zapisz)(zmiany); });
}

bool JestKodPozwoleniaZIloscia(QStringView kod) { return TekstWTablicy(kod, {u"C601", u"C516", u"C019"}); }

bool TSADFaktura::ZapiszZmianyDokumTow(const TZmianyWszedzie& zmiany) {
    std::vector<const TSADDokumPola44*> zIloscia;
    TListaWskSADDokumPola44 zwykle;
    // A copy, so that the caller's changes keep their own DoDodania while the permits are taken
    // out here. The other parts of the changes go on to the goods as they came.
    TZmianyWszedzie pozostale = zmiany;
    if (const auto* lista = Jako<TListaBazowa>(zmiany.DoDodania)) {
        for (TObiektBazowy& element : *lista) {
            const auto* dokument = Jako<TSADDokumPola44>(&element);
            // An element of another type counts as ordinary, so nothing in the list is lost by the
            // split.
            if (dokument && JestKodPozwoleniaZIloscia(dokument->KodDokum()))
                zIloscia.push_back(dokument);
            else
                zwykle.DodajObiekt(element);
        }
        pozostale.DoDodania = &zwykle;
    } else if (const auto* dokument = Jako<TSADDokumPola44>(zmiany.DoDodania);
               dokument && JestKodPozwoleniaZIloscia(dokument->KodDokum())) {
        // A single permit leaves nothing else to add, but other changes in `pozostale` still have
        // to reach the goods.
        zIloscia.push_back(dokument);
        pozostale.DoDodania = nullptr;
    }

    // Has to run while `zwykle` exists, as `pozostale` may point to it. The ordinary changes are
    // written before the permits.
    const bool zmiana = ZapiszWTowarach(*this, pozostale, &TSADTowarFakt::ZapiszZmianyDokumTow);
    if (zIloscia.empty()) return zmiana;
    const TRef<IUslugiJednostekZwyczajowych> uslugi = TSADUE::DajUslugiJednZwycz();
    // Each permit is written to each good, so 3 goods and 2 permits make 6 calls. The service is
    // fetched once and held until the loops end.
    for (TSADTowarFakt& towar : Towary())
        for (const TSADDokumPola44* dokument : zIloscia)
            towar.WpiszDokWymZIloscia(*dokument, TSADUE::DajPrecyzjeIlosciDokWym(), uslugi.Wsk());
    return zmiana;
}

// This method and those below differ only in the method of the good that they name. Their changes
// are passed on whole, without the split that permits need, and one good that reports a change is
// enough for true.
bool TSADFaktura::ZapiszZmianyDokumTowWPT(const TZmianyWszedzie& zmiany) {
    return ZapiszWTowarach(*this, zmiany, &TSADTowarFakt::ZapiszZmianyDokTowWPT);
}
bool TSADFaktura::ZapiszZmianyDokPoprz(const TZmianyWszedzie& zmiany) {
    return ZapiszWTowarach(*this, zmiany, &TSADTowarFakt::ZapiszZmianyDokPoprz);
}
bool TSADFaktura::ZapiszZmianyDokPoprzWPT(const TZmianyWszedzie& zmiany) {
    return ZapiszWTowarach(*this, zmiany, &TSADTowarFakt::ZapiszZmianyDokPoprzWPT);
}
bool TSADFaktura::ZapiszZmianyInfoDod(const TZmianyWszedzie& zmiany) {
    return ZapiszWTowarach(*this, zmiany, &TSADTowarFakt::ZapiszZmianyInfoDod);
}
bool TSADFaktura::ZapiszZmianyInfoDodWPT(const TZmianyWszedzie& zmiany) {
    return ZapiszWTowarach(*this, zmiany, &TSADTowarFakt::ZapiszZmianyInfoDodWPT);
}
bool TSADFaktura::ZapiszZmianyWagonow(const TZmianyWszedzie& zmiany) {
    return ZapiszWTowarach(*this, zmiany, &TSADTowarFakt::ZapiszZmianyWagonow);
}
bool TSADFaktura::ZapiszZmianyOdniesPodat(const TZmianyWszedzie& zmiany) {
    return ZapiszWTowarach(*this, zmiany, &TSADTowarFakt::ZapiszZmianyOdniesPodat);
}
