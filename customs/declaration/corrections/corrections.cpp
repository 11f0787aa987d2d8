/*
 * Defines how a single correction, a split and a transport invoice behave, from the sign that a
 * code implies to the texts shown for them. A share points to its split through KorektaZbiorcza,
 * and through the split it reaches the transport invoice and learns whether the split is to be
 * kept. The kind of split is held in RozbijWg, where a positive number means in force and a
 * negative one keeps the kind but switches it off. The pointer lists gather splits that need
 * refreshing.
 */
#include "customs/declaration/corrections/corrections.h"
#include "base/core/number_text.h"
#include "base/records/additional_fields.h"
#include "customs/declaration/declaration_part.h"
#include "customs/declaration/invoices/invoice_goods.h"
#include "customs/declaration/invoices/invoices.h"
#include "customs/declaration/parties/firms.h"
#include "customs/declaration/records/code_descriptions.h"
#include "customs/declaration/rules/common_rules.h"

KLASA_DEF(TSADKorektaBazowa, WLASCIWOSC(TypRozbicia, SetTypRozbicia));
LISTA_DEF(TListaSADKorektaBazowa);
KLASA_DEF(TSADKorekta, WLASCIWOSC(ZachowajRozbicie), WLASCIWOSC(KorektaZbiorcza));
LISTA_DEF(TSADListaKorekt);
LISTA_DEF(TSADListaRefKorekt);
KLASA_DEF(TSADRozbicie, WLASCIWOSC(FakturaTransp));
LISTA_DEF(TSADListaRozbic);
LISTA_DEF(TSADListaWskSADRozbicie);
KLASA_DEF(TSADFakturaTransp);
LISTA_DEF(TSADListaFakturTransp);

// ---- The kind of a split

TTypRozbicia TSADKorektaBazowa::DajTypWgRodzRozbicia(int rozbijWg) {
    // The sign is dropped, so a split that is switched off still tells its kind. Numbers outside
    // the range count as a split by value.
    const int rodzaj = std::abs(rozbijWg);
    return rodzaj >= wgMasyBrutto && rodzaj <= wgObjetosci ? TTypRozbicia(rodzaj) : wgWartosci;
}

void TSADKorektaBazowa::SetTypRozbicia(TTypRozbicia typ) {
    if (typ != wgNieznany)
        SetRozbijWg(DajTypWgRodzRozbicia(typ));
    else if (RozbijWg() > 0)
        SetRozbijWg(qint16(-RozbijWg()));
}

TSADKorektaBazowa* TListaSADKorektaBazowa::DajTypRozbiciaDla(const TSADKorektaBazowa& korekta) const {
    const TZnalezione wpis = WyszukajWgPol(
        {TSADKorekta::nrKodKorekty, TSADKorekta::nrWalutaKorekty}, {korekta.KodKorekty(), korekta.WalutaKorekty()});
    return wpis ? (*this)[wpis.Gdzie] : nullptr;
}

TTypRozbicia TListaSADKorektaBazowa::TypRozbiciaKorekty(const TSADKorektaBazowa& korekta) const {
    const TSADKorektaBazowa* wpis = DajTypRozbiciaDla(korekta);
    return wpis ? wpis->TypRozbicia() : wgNieznany;
}

void TListaSADKorektaBazowa::SetTypRozbiciaKorekty(const TSADKorektaBazowa& korekta, TTypRozbicia typ) {
    // Switching off a kind that was never stored would just create an empty entry, so it is left
    // out.
    if (typ == wgNieznany && !DajTypRozbiciaDla(korekta)) return;
    TObiekt& wpis = DodajObiektGdyBrak({TSADKorekta::nrKodKorekty, TSADKorekta::nrWalutaKorekty},
        {korekta.KodKorekty(), korekta.WalutaKorekty()}, rlRozmLiterWazny);
    static_cast<TSADKorektaBazowa&>(wpis).SetTypRozbicia(typ);
}

// ---- A correction

TSADRozbicie* TSADKorekta::KorektaZbiorcza() const { return RefKorZbiorcza(); }
void TSADKorekta::SetKorektaZbiorcza(TSADRozbicie* rozbicie) { SetRefKorZbiorcza(rozbicie); }

bool TSADKorekta::ZachowajRozbicie() const {
    const TSADRozbicie* rozbicie = KorektaZbiorcza();  // which is never a share itself
    // Either mark is enough: the correction's own, or that of the split it belongs to.
    return RozbijWg() > 0 || (rozbicie && rozbicie->RozbijWg() > 0);
}

TSADFakturaTransp* TSADKorekta::MaFaktureTransp() const {
    const TSADRozbicie* rozbicie = KorektaZbiorcza();
    return rozbicie ? rozbicie->FakturaTransp() : nullptr;
}

bool TSADKorekta::KorektaBanderol() const { return KodKorekty() == u"072X"; }
// 070P is also among the codes of KorektaDoVAT, so the two groups overlap and must not be treated
// as alternatives.
bool TSADKorekta::KorektaDoAkc() const { return TekstWTablicy(KodKorekty(), {u"070P", u"074A"}); }
bool TSADKorekta::KorektaDoVAT() const { return TekstWTablicy(KodKorekty(), {u"070P", u"071V", u"073V"}); }
bool TSADKorekta::KorektaTypuEksport() const { return ZnakWTablicy(KodKorekty(), u"+-"); }

bool TSADKorekta::JestKosztemTransp() const {
    // These codes differ in sign: ZnakKorekty subtracts 004W and 041W and adds the other four.
    return TekstWTablicy(KodKorekty(), {u"004W", u"031W", u"033W", u"034W", u"041W", u"059W"});
}

char16_t TSADKorekta::ZnakKorekty() const {
    const QString tekst = KodKorekty();
    // The view borrows the characters of tekst, which therefore has to be a named variable that
    // lives as long as the view.
    const QStringView kod = tekst;
    // Compares texts, not numbers. This works because the codes have the same shape, three digits
    // and a letter, so 045W falls between 041W and 047W.
    const auto miedzy = [kod](QStringView pierwszy, QStringView ostatni) { return kod >= pierwszy && kod <= ostatni; };
    if (kod == u"-" || kod == u"2STW" || miedzy(u"001W", u"020W") || miedzy(u"041W", u"047W")) return u'-';
    // Codes in neither group get a space: 048W and 049W, which lie between the ranges, and also
    // 071V.
    if (kod == u"+" || kod == u"1STW" || miedzy(u"021W", u"040W") || miedzy(u"050W", u"059W")) return u'+';
    return u' ';
}

QString TSADKorekta::OpisTekstowy() const {
    const QString kwota = PrzytnijTekst(FormatFloat(u"# ### ### ##0.0##", WartKorekty(), UstawieniaUzytkownika()));
    return Format(u"%s = %s %s", {KodKorekty(), kwota, WalutaKorekty()});
}

void TSADKorekta::DodajWartosc(double wartosc) {
    // The count and the value change together, so IleObejmuje tells how many amounts the value is
    // made of.
    SetIleObejmuje(IleObejmuje() + 1);
    SetWartKorekty(WartKorekty() + wartosc);
}

void TSADKorekta::WypelnijWgKorektyZbiorczej(TSADRozbicie& rozbicie, double wartosc) {
    SetKorektaZbiorcza(&rozbicie);
    SetKodKorekty(rozbicie.KodKorekty());
    SetOpisKodu(rozbicie.OpisKodu());
    SetWalutaKorekty(rozbicie.WalutaKorekty());
    SetWartKorekty(wartosc);
    // A kind that is switched off is not handed down. KorWgFakt is not set here either, and
    // DodajKorekteZbiorcza counts on that when it picks the place.
    if (rozbicie.RozbijWg() > 0) SetRozbijWg(rozbicie.RozbijWg());
}

void TSADKorekta::WczytajBrakujacyOpis(const TObiektBazowy* sad, ISlowniki* slowniki) {
    constexpr int SlownikKorekt = 87;
    // A description that is already there is never overwritten.
    if (!BrakOpisuKodu(OpisKodu())) return;
    const QString kod = KodKorekty();
    // The texts of these three codes are fixed, so they are filled in even without a dictionary
    // service.
    if (kod == u"+") return SetOpisKodu(u"korekta dodawana do wartości pozycji"_s);
    if (kod == u"-") return SetOpisKodu(u"korekta odejmowana od wartości pozycji"_s);
    if (kod == u"QV0")
        return SetOpisKodu(
            u"wartość robocizny wykonanej w Polsce przed wywozem za granicę (dotyczy wyłącznie proc. 5121)"_s);
    if (!slowniki) return;
    if (const auto opis =
            DajOpisZeSlownika(*slowniki, SlownikKorekt, kod, DajDateSADuRodzica(sad ? *sad : *this, true)))
        SetOpisKodu(*opis);
}

void TSADListaRefKorekt::WpiszKorekte(TSADKorekta& korekta, int pozycja, TSADKorekta& wypelniacz) {
    // Fills the gap so that the index equals pozycja. With 2 entries and pozycja 4, the filler
    // goes to 2 and 3 and the correction to 4. The same filler object is added each time.
    while (GetIleObiektow() < pozycja)
        DodajObiekt(wypelniacz);
    // The place is already taken, so its entry is removed first and the later ones keep their
    // indexes.
    if (pozycja < GetIleObiektow()) UsunObiekt(pozycja);
    DodajObiekt(korekta, pozycja);
}

// ---- Splits

TSADFakturaTransp* TSADRozbicie::FakturaTransp() const { return RefFakturaTransp(); }
void TSADRozbicie::SetFakturaTransp(TSADFakturaTransp* faktura) { SetRefFakturaTransp(faktura); }

TSADFakturaTransp* TSADRozbicie::MaFaktureTransp() const {
    // The split's own invoice comes first. The base version, which looks through KorektaZbiorcza,
    // is the fallback.
    return FakturaTransp() ? FakturaTransp() : TSADKorekta::MaFaktureTransp();
}

QString TSADRozbicie::OpisTekstowy() const {
    const QString opis = KodKorekty() + u" ["_s + WalutaKorekty() + u']';
    return FakturaTransp() ? opis + u"; "_s + FakturaTransp()->OpisTekstowy() : opis;
}

// Replaces the split's value with the sum of its shares, so it has to be called again after a
// share changes.
void TSADRozbicie::ObliczIWpiszSumeKorekt() { SetWartKorekty(KorektySkojarzone().DajSumeWartPola(nrWartKorekty)); }

void TSADListaWskSADRozbicie::WyznaczKorZbiorczeDoOdswiez(const TSADTowarFakt& towar, TTablica<int> rodzaje) {
    for (const TSADKorekta& korekta : LubPusty(towar.KorektyTowLubNic())) {
        TSADRozbicie* rozbicie = korekta.KorektaZbiorcza();
        // Many goods can have shares in the same split, so one that is already listed is not added
        // again. Splits that are not to be kept are passed over.
        if (!rozbicie || !rozbicie->ZachowajRozbicie() || ZnajdzObiekt(*rozbicie) >= 0) continue;
        // An empty rodzaje means that every kind is wanted.
        if (rodzaje.empty() || LiczbaWTablicy(rozbicie->RozbijWg(), rodzaje)) DodajObiekt(*rozbicie);
    }
}

// Adds to what the list already holds, so calls for several invoices can be made one after
// another.
void TSADListaWskSADRozbicie::WyznaczKorZbiorczeDoOdswiez(const TSADFaktura& faktura, TTablica<int> rodzaje) {
    for (const TSADTowarFakt& towar : LubPusty(faktura.TowaryFaktLubNic()))
        WyznaczKorZbiorczeDoOdswiez(towar, rodzaje);
}

// ---- Transport invoices

QString TSADFakturaTransp::OpisTekstowy() const {
    // The carrier is used only after the check that the field has a value, because
    // PrzewoznikLubNic may give null.
    return GetMaWartosc(nrPrzewoznik) ? NrFaktury() + u"; "_s + PrzewoznikLubNic()->Nazwa() : NrFaktury();
}

TZnalezione TSADListaFakturTransp::JestFakturaTransp(const QString& nrFaktury, const QString& nazwaPrzewoznika) const {
    // The number alone is not the key: two carriers may use the same one. PosortujFakturyTransp
    // sorts by these same two fields, and they have to stay in step.
    return WyszukajWgPol({TSADFakturaTransp::nrNrFaktury, u"Przewoznik.Nazwa"}, {nrFaktury, nazwaPrzewoznika});
}

void TSADListaFakturTransp::PosortujFakturyTransp() {
    PosortujWgPol({TSADFakturaTransp::nrNrFaktury, u"Przewoznik.Nazwa"});
}

bool TSADListaFakturTransp::UsunFakturyOKodach(TTeksty kody, bool wpt) {
    // An invoice has two document codes, and wpt chooses which of them is compared.
    // IleFakturDoPola44 makes the same choice by its tranzyt argument.
    return UsunObiektyWgFun(
        [&](int nr) { return TekstWTablicy(wpt ? (*this)[nr]->KodDokWPT() : (*this)[nr]->KodDokWym(), kody); });
}
