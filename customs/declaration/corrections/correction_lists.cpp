/*
 * Searches, merges, removes and sums the corrections of a list. Lookups depend on the order set by
 * PosortujKorekty and, when nothing is found, still give the place where a new entry belongs,
 * which the adding methods pass on to Dodaj. Sums in zloty take their rates from the caller or
 * from the parent declaration and report failure when a rate is missing. The sum for calculations
 * is taken from a temporary print list, so it includes the merging and rounding done for print.
 */
#include "base/core/number_text.h"
#include "base/text/numbers.h"
#include "customs/declaration/corrections/corrections.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/rates/exchange_rates.h"
#include "services/access.h"
#include "services/interfaces/dictionaries.h"

// ---- Texts

QString TSADListaKorekt::OpisTekstowy() const {
    QString opis;
    for (const TSADKorekta& korekta : *this)
        opis += Format(u"%s = %s %s\r",
            {korekta.KodKorekty(), FormatFloat(u"0.00", korekta.WartKorekty(), UstawieniaUzytkownika()),
                korekta.WalutaKorekty()});
    return opis;
}

QString TSADListaKorekt::LegendaKorekt() {
    constexpr int MaxDlugOpisu = 160;
    constexpr int MinDlugZdania = 20;
    // Must come first, because the loop below skips corrections that have no description.
    WczytajBrakujaceOpisy();
    QString legenda;
    for (const TSADKorekta& korekta : *this) {
        if (JestPusty(korekta.OpisKodu())) continue;
        // Keeps the text before the first opening bracket, or the whole text if there is none.
        QString opis = korekta.OpisKodu().section(u'(', 0, 0);
        const qsizetype kropka = opis.indexOf(u'.');
        // A long text is cut at its first full stop, unless that comes so early that it would
        // leave a stub. With 200 characters and the stop at position 5, the text stays whole.
        if (opis.size() > MaxDlugOpisu && kropka >= MinDlugZdania) opis.truncate(kropka);
        legenda += Format(u"%s = %s\r", {korekta.KodKorekty(), opis});
    }
    return legenda;
}

void TSADListaKorekt::WczytajBrakujaceOpisy(const TObiektBazowy* sad, ISlowniki* slowniki) {
    TRef<ISlowniki> usluga = slowniki;
    // The empty list is tested first, so no dictionary service is looked for when there is nothing
    // to describe.
    if (ListaPusta() || !DajInterfejsObiektuGdyBrak(usluga, nullptr)) return;
    for (TSADKorekta& korekta : *this)
        korekta.WczytajBrakujacyOpis(sad, usluga.Wsk());
}

// ---- Searching

TZnalezione TSADListaKorekt::JestKorektaOKodzie(const QString& kod) const {
    // Looks at the code alone, so with several currencies under one code the caller must not rely
    // on which of them is found.
    return WyszukajWgPol({TSADKorekta::nrKodKorekty}, {kod});
}

TZnalezione TSADListaKorekt::JestKorektaOKodzieIWalucie(const QString& kod, const QString& waluta) const {
    return WyszukajWgPol({TSADKorekta::nrKodKorekty, TSADKorekta::nrWalutaKorekty}, {kod, waluta});
}

// The first of the corrections with this key that passes the test. Without one, the place is that of the first of them.
template<class TTest>
static TZnalezione SzukajWsrodTakich(
    const TSADListaKorekt& lista, const QString& kod, const QString& waluta, bool korWgFakt, TTest test) {
    const auto zakres = lista.WyszukajZakres(
        {TSADKorekta::nrKodKorekty, TSADKorekta::nrWalutaKorekty, TSADKorekta::nrKorWgFakt}, {kod, waluta, korWgFakt});
    // Both ends of the range belong to it, hence the <=. Entries with the same three keys are
    // tried one by one, so their order among themselves does not affect whether a match is found.
    for (int nr = zakres.GdziePocz; zakres && nr <= zakres.GdzieKon; ++nr)
        if (test(nr)) return {true, nr};
    return {false, zakres.GdziePocz};
}

TZnalezione TSADListaKorekt::JestTakaKorekta(
    const QString& kod, const QString& waluta, bool korWgFakt, const TSADRozbicie* rozbicie) const {
    // Compares addresses, not contents: the correction must belong to this very split. A null
    // rozbicie matches corrections that belong to none.
    return SzukajWsrodTakich(
        *this, kod, waluta, korWgFakt, [&](int nr) { return (*this)[nr]->KorektaZbiorcza() == rozbicie; });
}

TZnalezione TSADListaKorekt::JestTakaKorekta(const TSADKorekta& korekta) const {
    return JestTakaKorekta(
        korekta.KodKorekty(), korekta.WalutaKorekty(), korekta.KorWgFakt(), korekta.KorektaZbiorcza());
}

TZnalezione TSADListaRozbic::JestTakaKorekta(const TSADKorekta& korekta) const {
    // The list holds splits, so the split's own invoice is compared with the one the correction
    // reaches through its split. Two missing invoices count as equal.
    return SzukajWsrodTakich(*this, korekta.KodKorekty(), korekta.WalutaKorekty(), korekta.KorWgFakt(),
        [&](int nr) { return (*this)[nr]->FakturaTransp() == korekta.MaFaktureTransp(); });
}

TZnalezione TSADListaRozbic::JestTakaKorekta(const TSADKorekta& korekta, bool agregowana) const {
    return SzukajWsrodTakich(*this, korekta.KodKorekty(), korekta.WalutaKorekty(), korekta.KorWgFakt(), [&](int nr) {
        const TSADRozbicie& rozbicie = *(*this)[nr];
        // The aggregated mark is compared just for splits made from invoices. A split entered by
        // hand matches whatever agregowana says.
        if (rozbicie.KorWgFakt() && rozbicie.Agregowana() != agregowana) return false;
        return rozbicie.FakturaTransp() == korekta.MaFaktureTransp();
    });
}

bool TSADListaKorekt::SaKorektyReczne() const {
    return JestObiektWgFun([this](int nr) { return !(*this)[nr]->KorWgFakt(); }).Jest;
}

bool TSADListaKorekt::SaKorektyOKodach(TTeksty kody) const {
    return JestObiektWgFun([&](int nr) { return TekstWTablicy((*this)[nr]->KodKorekty(), kody); }).Jest;
}

bool TSADListaKorekt::SaZbedneKorekty(bool eksport, QString* przyklad) const {
    for (const TSADKorekta& korekta : *this) {
        // A correction is out of place when its kind differs from the declaration's: + or -
        // outside export, or another code within it. The first such code goes to przyklad, which
        // is left untouched if there is none.
        if (korekta.KorektaTypuEksport() == eksport) continue;
        if (przyklad) *przyklad = korekta.KodKorekty();
        return true;
    }
    return false;
}

int TSADListaKorekt::IleFakturDoPola44(bool tranzyt, TTeksty pomijaneKody) const {
    int ile = 0;
    for (const TSADKorekta& korekta : *this) {
        const TSADFakturaTransp* faktura = korekta.MaFaktureTransp();
        if (!faktura) continue;
        const QString kod = tranzyt ? faktura->KodDokWPT() : faktura->KodDokWym();
        // The condition adds 1 or 0. The count goes by correction, so two that share an invoice
        // add 2.
        ile += !kod.isEmpty() && !TekstWTablicy(kod, pomijaneKody);
    }
    return ile;
}

// ---- Changing

TSADKorekta* TSADListaKorekt::DodajNowaKorekte(const QString& kod, const QString& waluta, double wartosc,
    bool korWgFakt, TSADRozbicie* rozbicie, bool tylkoDodatnia) {
    // Written as a negation so that NaN is refused together with zero and negative values. The
    // caller then gets null.
    if (tylkoDodatnia && !(wartosc > 0)) return nullptr;
    const TZnalezione taka = JestTakaKorekta(kod, waluta, korWgFakt, rozbicie);
    // Gdzie is the place of the match or, without one, the place for the new entry, so the list
    // stays in order once the keys are filled in below.
    TSADKorekta& korekta = taka ? *(*this)[taka.Gdzie] : Dodaj(taka.Gdzie);
    // A match is increased and not replaced: 100 in the list and 50 passed in give 150.
    korekta.SetWartKorekty(korekta.WartKorekty() + wartosc);
    if (!taka) {
        korekta.SetKodKorekty(kod);
        korekta.SetWalutaKorekty(waluta);
        korekta.SetKorWgFakt(korWgFakt);
        korekta.SetKorektaZbiorcza(rozbicie);
    }
    return &korekta;
}

TSADKorekta& TSADListaKorekt::DodajKorekteZbiorcza(TSADRozbicie& rozbicie, double wartosc) {
    // The share has no KorWgFakt, whatever its split has, and must stand where a search will look for it.
    TSADKorekta& korekta =
        Dodaj(JestTakaKorekta(rozbicie.KodKorekty(), rozbicie.WalutaKorekty(), false, &rozbicie).Gdzie);
    // Does not merge with an earlier share of the same split. Each call adds another entry.
    korekta.WypelnijWgKorektyZbiorczej(rozbicie, wartosc);
    return korekta;
}

void TSADListaKorekt::DodajKorektyZFakt(const TSADListaKorekt& korekty) {
    // All of them are entered as made from invoices, even those without that mark in the source
    // list. Equal ones merge into a single entry.
    for (const TSADKorekta& korekta : korekty)
        DodajNowaKorekte(
            korekta.KodKorekty(), korekta.WalutaKorekty(), korekta.WartKorekty(), true, korekta.KorektaZbiorcza());
}

void TSADListaKorekt::DodajKorektyUzup(const TSADListaKorekt& korekty) {
    for (const TSADKorekta& dodawana : korekty) {
        // Matches by code alone and adds the value as it stands, with no exchange rate applied. A
        // code not yet listed starts in PLN.
        const TZnalezione taka = JestKorektaOKodzie(dodawana.KodKorekty());
        TSADKorekta& korekta = taka ? *(*this)[taka.Gdzie] : Dodaj(taka.Gdzie);
        if (!taka) {
            korekta.SetKodKorekty(dodawana.KodKorekty());
            korekta.SetWalutaKorekty(u"PLN"_s);
        }
        korekta.SetWartKorekty(korekta.WartKorekty() + dodawana.WartKorekty());
        korekta.SetKorWgFakt(true);
    }
}

void TSADListaKorekt::UsunZbedneKorekty(bool eksport) {
    // For export this leaves just the + and - corrections, and otherwise it removes exactly those.
    UsunObiektyWgFun([&](int nr) { return (*this)[nr]->KorektaTypuEksport() != eksport; });
}

bool TSADListaKorekt::UsunKorektyOKodach(TTeksty kody) {
    return UsunObiektyWgFun([&](int nr) { return TekstWTablicy((*this)[nr]->KodKorekty(), kody); });
}

void TSADListaKorekt::PosortujKorekty() {
    // The searches count on this order of fields. After a change to one of them in place, the list
    // must be sorted again before the next search.
    PosortujWgPol({TSADKorekta::nrKodKorekty, TSADKorekta::nrWalutaKorekty, TSADKorekta::nrKorWgFakt,
        TSADKorekta::nrRefKorZbiorcza});
}

void TSADListaKorekt::KopiujSortowanePola(const TSADKorekta& skad, TSADKorekta& dokad) {
    dokad.SetKodKorekty(skad.KodKorekty());
    dokad.SetWalutaKorekty(skad.WalutaKorekty());
    dokad.SetKorektaZbiorcza(skad.KorektaZbiorcza());
}

// ---- Sums

static bool NalezyDo(const TSADKorekta& korekta, TKtoreKorekty ktore) {
    // Any choice other than kkWszystkie splits the list in two by JestKosztemH7, so the two
    // partial sums together cover all corrections.
    return ktore == kkWszystkie || korekta.JestKosztemH7() == (ktore == kkTylkoTransp);
}

// 1, -1 or 0.
static int ZnakWSumie(const TSADKorekta& korekta, bool doliczKorektyVAT) {
    const char16_t znak = korekta.ZnakKorekty();
    // For example 001W gives -1 and 021W gives 1. 071V has no sign, so it gives 1 when VAT
    // corrections are to be included and 0 otherwise, which drops it from the sum.
    return znak == u'-' ? -1 : znak == u'+' || (doliczKorektyVAT && korekta.KorektaDoVAT());
}

static TSADListaKursowWalut* KursyDla(const TSADListaKorekt& lista, TSADListaKursowWalut* podane) {
    // Rates passed by the caller take precedence over those of the parent declaration. The result
    // is null when there are neither.
    if (podane) return podane;
    auto* sad = lista.DajRodzica<TSADUE>();
    return sad ? &sad->P22KursyWalut() : nullptr;
}

static std::optional<double> WartoscPLN(const TSADKorekta& korekta, TSADListaKursowWalut* kursy) {
    double kurs = 0;
    // An empty result means that no rate was found, which callers must keep apart from a value of
    // zero.
    if (!kursy || !kursy->DajKursWaluty(kurs, korekta.WalutaKorekty())) return {};
    return korekta.WartKorekty() * kurs;
}

// Adds the amounts with no regard to currency, so the result means something just for a list in a
// single currency.
double TSADListaKorekt::DajSumeKorektWWalucieOryg(bool doliczKorektyVAT, TKtoreKorekty ktore) const {
    double suma = 0;
    for (const TSADKorekta& korekta : *this)
        if (NalezyDo(korekta, ktore)) suma += ZnakWSumie(korekta, doliczKorektyVAT) * korekta.WartKorekty();
    return suma;
}

bool TSADListaKorekt::DajSumeKorektPLN(
    double& suma, TSADListaKursowWalut* kursy, bool doliczKorektyVAT, TKtoreKorekty ktore) const {
    suma = 0;
    kursy = KursyDla(*this, kursy);
    if (!kursy) return false;
    for (const TSADKorekta& korekta : *this) {
        // Skipped before the rate is looked up, so a missing rate matters only for corrections
        // that take part in the sum.
        if (!NalezyDo(korekta, ktore)) continue;
        const auto wartosc = WartoscPLN(korekta, kursy);
        // At this point suma holds a partial sum, so callers may use it only after a true result.
        if (!wartosc) return false;
        suma += ZnakWSumie(korekta, doliczKorektyVAT) * *wartosc;
    }
    return true;
}

bool TSADListaKorekt::TworzKorektyDoDruku(const TSADListaKorekt& zrodlo, TSADListaKursowWalut* kursy) {
    const QString saldoEksportu = u"?"_s;  // until its sign is known
    // The list is emptied before the source is read, so zrodlo must be a different list.
    SkrocListe(0);
    // Rates are looked for through the source, since this list may stand outside any declaration.
    kursy = KursyDla(zrodlo, kursy);
    for (const TSADKorekta& korekta : zrodlo) {
        if (korekta.KodKorekty() == u"QV0") continue;
        const auto wartosc = WartoscPLN(korekta, kursy);
        if (!wartosc) {
            SkrocListe(0);
            return false;
        }
        const QString kod = korekta.KorektaTypuEksport() ? saldoEksportu : korekta.KodKorekty();
        // Entries merge by code across currencies, which works because the values are already in
        // zloty.
        auto& suma =
            static_cast<TSADKorekta&>(DodajObiektGdyBrak({TSADKorekta::nrKodKorekty}, {kod}, rlRozmLiterWazny));
        // The + and - corrections share one balance. A + of 100 and a - of 130 give -30, which
        // becomes a - of 30 below. Other codes are added without a sign.
        suma.SetWartKorekty(suma.WartKorekty() + (korekta.KodKorekty() == u"-" ? -*wartosc : *wartosc));
    }
    bool jestSaldo = false;
    for (TSADKorekta& suma : *this) {
        double wartosc = suma.WartKorekty();
        if (suma.KodKorekty() == saldoEksportu) {
            suma.SetKodKorekty(wartosc < 0 ? u"-"_s : u"+"_s);
            wartosc = std::abs(wartosc);
            jestSaldo = true;
        }
        // Rounding comes after the adding, so small amounts are not lost one by one. 072X goes to
        // whole units and the rest to tenths, so 12.34 becomes 12.3.
        suma.SetWartKorekty(suma.KorektaBanderol() ? ZaokraglijDoCalych(wartosc) : ZaokraglijDoDziesiatych(wartosc));
    }
    // Removes balances that cancel out and also sums that the rounding brought down to zero, such
    // as 0.04.
    UsunObiektyWgFun([this](int nr) { return (*this)[nr]->WartKorekty() == 0; });
    if (jestSaldo) PosortujKorekty();  // its code has changed
    return true;
}

bool TSADListaKorekt::DajSumeKorektPLNDoObliczen(double& suma, TSADListaKursowWalut* kursy, TKtoreKorekty ktore) const {
    suma = 0;
    // Settled here because the temporary list below has no parent declaration through which to
    // find the rates.
    kursy = KursyDla(*this, kursy);
    TSADListaKorekt drukowane;
    if (!drukowane.TworzKorektyDoDruku(*this, kursy) || !drukowane.DajSumeKorektPLN(suma, kursy, false, ktore))
        return false;
    // The sum above was asked to leave VAT corrections out, so they enter here once. They are
    // added whatever ktore selects.
    for (const TSADKorekta& korekta : drukowane)
        if (korekta.KorektaDoVAT()) suma += korekta.WartKorekty();
    return true;
}

bool TSADListaKorekt::DodajWartoscKorektyPLN(
    double poczatkowa, double& suma, const TSADKorekta& korekta, TSADListaKursowWalut* kursy) const {
    const auto wartosc = WartoscPLN(korekta, KursyDla(*this, kursy));
    // With 004W, a start of 10 and a converted value of 2.346, the result is 10 - 2.35 = 7.65.
    // Without a rate suma equals poczatkowa and the method returns false.
    suma = poczatkowa + ZnakWSumie(korekta, true) * ZaokraglijDoGroszy(wartosc.value_or(0));
    return wartosc.has_value();
}

std::optional<double> TSADListaKorekt::DajSumeWPLN(const QString& kod) const {
    TSADListaKursowWalut* kursy = KursyDla(*this, nullptr);
    double suma = 0;
    for (const TSADKorekta& korekta : *this) {
        // Without any rates everything is skipped and the result is 0, not an empty one.
        // DajSumeWWalSADu relies on this.
        if (!kursy || korekta.KodKorekty() != kod) continue;
        const auto wartosc = WartoscPLN(korekta, kursy);
        if (!wartosc) return {};
        suma += *wartosc;
    }
    return suma;
}

std::optional<double> TSADListaKorekt::DajSumeWWalSADu(const QString& kod) const {
    const auto suma = DajSumeWPLN(kod);
    // Zero needs no rate. A sum other than zero also proves that rates were found through the
    // parent declaration, so the call on DajRodzica below cannot meet a null.
    if (!suma || *suma == 0) return suma;
    double kurs = 0;
    // Converts back by division: 430 zloty at a rate of 4.3 give 100.
    return DajRodzica<TSADUE>()->DajKursSADu(kurs) ? std::optional(*suma / kurs) : std::nullopt;
}
