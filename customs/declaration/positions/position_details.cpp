/*
 * Implements the small records that hang on a position: containers, codes, quotas, calculation
 * bases, source positions and import data. The lists look an entry up by its key before adding, so
 * a repeated container number, additional code or source position does not make a second entry.
 * Containers also carry a flag and an identifier for entries that stand everywhere, and these two
 * are kept in step when the flag changes or a container is joined locally. Calculations and texts
 * are derived on demand from the fields and, where needed, from the parent position.
 */
#include "customs/declaration/positions/position_details.h"
#include "base/core/number_text.h"
#include "customs/declaration/declaration_part.h"
#include "customs/declaration/parties/box2_8_firms.h"
#include "customs/declaration/positions/position.h"
#include "customs/declaration/records/code_descriptions.h"
#include "customs/declaration/records/common_records.h"
#include "customs/declaration/records/small_records.h"
#include "customs/declaration/sets/import_data.h"

KLASA_DEF(TSADKontener);
LISTA_DEF(TSADListaKontenerow);
LISTA_DEF(TListaWskSADKontener);
KLASA_DEF(TSADTowarWrazliwy);
LISTA_DEF(TSADListaTowWraz);
KLASA_DEF(TSADKodDod);
LISTA_DEF(TSADListaKodowDod);
KLASA_DEF(TSADKontyngent);
LISTA_DEF(TSADListaKontyng);
LISTA_DEF(TSADListaWskKontyng);
KLASA_DEF(TSADTypPodstawy);
KLASA_DEF(TSADPodstawaOblZbiorczego);
KLASA_DEF(TPotwierdzoneOplaty);
LISTA_DEF(TListaPotwierdzoneOplaty);
KLASA_DEF(TPozSADuZrod);
LISTA_DEF(TListaPozSADuZrod);
KLASA_DEF(TSADDanePozycjaAIS, WLASCIWOSC(EksporterTow));
KLASA_DEF(TSADDefIgnSrodki);
LISTA_DEF(TSADListaDefIgnSrodki);

// ---- Containers

void TSADKontener::SetBylyZmiany(int nrPola) {
    // Only a change of the Wszedzie flag touches the identifier; editing the number leaves it as
    // it is.
    if (nrPola == nrWszedzie) NadajIDWszedzie(*this, nrWszedzie, nrIDKont);
}

void TSADKontener::UstawNiepuste(int nrPola, bool niepuste) {
    TObiekt::UstawNiepuste(nrPola, niepuste);
    // An identifier can also arrive by being set directly, not through the flag. It is reported as
    // used here, after the base class has recorded the field as filled.
    if (nrPola == nrIDKont && niepuste) UwzglednijUzytyID(IDKont());
}

// Letter case does not matter, so "abc1" finds "ABC1".
TZnalezione TSADListaKontenerow::JestKontener(const QString& numer) const {
    return WyszukajWgPol({TSADKontener::nrNumer}, {numer}, rlRozmLiterNiewazny);
}

// Reuses a container with the same number or adds a new one. Either way it becomes local to this
// position: a container that stood everywhere loses its flag and identifier, and later changes
// made everywhere should not be expected to treat it as theirs.
TSADKontener& TSADListaKontenerow::DolaczKontener(const QString& numer, bool wgFakt) {
    auto& kontener =
        static_cast<TSADKontener&>(DodajObiektGdyBrak({TSADKontener::nrNumer}, {numer}, rlRozmLiterNiewazny));
    kontener.ZerujDanePol({TSADKontener::nrWszedzie, TSADKontener::nrIDKont});
    // False empties the field, so joining by hand a container that came from an invoice also
    // removes its invoice mark.
    kontener.WpiszTrueLubZeruj(TSADKontener::nrWgFaktur, wgFakt);
    return kontener;
}

// Carries over just the numbers. A container already entered by hand under the same number is then
// marked as coming from invoices.
void TSADListaKontenerow::DodajKontZFakt(const TSADListaKontenerow& kontZFakt) {
    for (const TSADKontener& kontener : kontZFakt)
        DolaczKontener(kontener.Numer(), true);
}

void TSADListaKontenerow::PosortujKontenery() {
    PosortujWgPol({TSADKontener::nrNumer}, {rsRosnaco}, rlRozmLiterNiewazny);
}

bool TSADListaKontenerow::ZapiszZmianyKontenerow(const TZmianyWszedzie& zmiany) {
    // The sorting is handed over as a callback, which keeps the list in number order: K1 added
    // beside K2 comes before it.
    return ZapiszZmianyWszedzie(*this, zmiany, [this] { PosortujKontenery(); });
}

QString TSADListaKontenerow::OpisTekstowy() const {
    // Sorts the numbers in the text alone; the method is const and the list keeps its order.
    return DajListeWartPola(TSADKontener::nrNumer, {.Separator = u", "_s, .Trymuj = true, .Posortuj = true});
}

// ---- Codes

void TSADListaTowWraz::WczytajBrakujaceOpisy(const TObiektBazowy* sad) {
    constexpr int slownikTowarowWrazliwych = 37;
    WczytajBrakujaceOpisyDla(
        *this, slownikTowarowWrazliwych, TSADTowarWrazliwy::nrKodTowWraz, TSADTowarWrazliwy::nrOpisKodTowWraz, sad);
}

bool TSADListaKodowDod::JestKodDod(const QString& kodDod) const {
    return JestObiekt({TSADKodDod::nrKod}, {kodDod}).Jest;
}

// An empty or repeated code leaves the list untouched and gives false.
bool TSADListaKodowDod::DodajKodGdyBrak(const QString& kodDod) {
    if (kodDod.isEmpty() || JestKodDod(kodDod)) return false;
    Dodaj().SetKod(kodDod);
    return true;
}

QString TSADListaKodowDod::DajListeKodow() const {
    // The codes stay in list order, unlike container numbers. That order has meaning:
    // PrzepiszPole33DoTow hands out the first three by their place.
    return DajListeWartPola(TSADKodDod::nrKod, {.Separator = u", "_s, .Trymuj = true});
}

// ---- Quotas

bool TSADKontyngent::ObslugiwanyPrzezTaric() const { return !NumerKontyng().startsWith(u"094"); }

QString TSADKontyngent::OpisTekstowy() const {
    const QString rodzaj = JestPlafonem() ? u"Plafon"_s : u"Kontyngent"_s;
    // Trimming covers the part before the unit, and the space is added afterwards. Without a unit
    // description the code itself is shown in brackets, such as "(KGM)".
    return PrzytnijTekst(rodzaj + u" nr "_s + NumerKontyng() + u"; "_s + GetTekstowo(nrWnioskIlosc)) + u' '
        + (OpisJm().isEmpty() ? QString(u'(' + Jm() + u')') : OpisJm());
}

void TSADListaWskKontyng::WczytajDaneZ(const TSADListaKontyng& lista) {
    // Emptied first, so a repeated call does not pile up entries. Sorting then puts quotas of the
    // same type, number and units side by side.
    ZerujDane();
    DopiszDane(lista);
    PosortujWgPol({TSADKontyngent::nrTyp, TSADKontyngent::nrNumerKontyng, TSADKontyngent::nrJm,
        TSADKontyngent::nrJmNowa, TSADKontyngent::nrKwalifJm});
}

// ---- Bases

double TSADTypPodstawy::DajKwoteTransakc100kg() const {
    const TSADPozycjaSADu& pozycja = LubPusty(DajRodzica<TSADPozycjaSADu>());
    // The rate is tested as "not above zero", which also stops a NaN. Together with the zero mass
    // test this keeps both divisions below from dividing by zero.
    if (KodWaluty().isEmpty() || !(KursWaluty() > 0) || pozycja.P38MasaNetto() == 0) return 0;
    // Customs value in the foreign currency per 100 kg: a value of 4000 at a rate of 4 and a net
    // mass of 200 kg gives 4000 / 4 / 2 = 500.
    return pozycja.P47WartCelna() / KursWaluty() / (pozycja.P38MasaNetto() / 100);
}

bool TSADPodstawaOblZbiorczego::DaneKompletne() const {
    // Goes by whether the rate and the amount are filled in, not by how large they are.
    return Uzyj() && GetMaWartosc(nrStawkaVAT) && GetMaWartosc(nrKwotaVAT);
}

// ---- Source positions and the import system

TZnalezione TListaPozSADuZrod::JestPozycjaSADuZrod(int idSADu, int nrPoz) const {
    return WyszukajWgPol({TPozSADuZrod::nrIDSADu, TPozSADuZrod::nrNrPoz}, {idSADu, nrPoz});
}

// The declaration and the position number form the key together: position 2 of the same
// declaration is a new entry beside position 1, while a repeated pair adds nothing.
void TListaPozSADuZrod::DodajPozycjeSADuZrod(int idSADu, int nrPoz) {
    DodajObiektGdyBrak({TPozSADuZrod::nrIDSADu, TPozSADuZrod::nrNrPoz}, {idSADu, nrPoz});
}

TSADFirma2lub8* TSADDanePozycjaAIS::EksporterTow() const { return RefEksporterTow(); }
void TSADDanePozycjaAIS::SetEksporterTow(TSADFirma2lub8* firma) { SetRefEksporterTow(firma); }

// Adds the amounts of the other position's securities to the matching ones here: 100 here and 50
// there become 150. Each call adds again, so the same data must not be passed twice.
void TSADDanePozycjaAIS::DopiszDaneAIS(const TSADDanePozycjaAIS& daneAIS) {
    for (const TZabezpieczeniePozycjaAIS& dodawane : LubPusty(daneAIS.ListaZabezpieczenLubNic())) {
        // A security without an amount is skipped, so it cannot turn an empty amount here into a
        // filled one.
        if (!dodawane.GetMaWartosc(TZabezpieczeniePozycjaAIS::nrKwota)) continue;
        // Where no match is found, the amount is not taken over.
        if (TZabezpieczeniePozycjaAIS* wlasne = ListaZabezpieczen().DajZabezpieczenieZgodneZ(dodawane))
            wlasne->SetKwota(wlasne->Kwota() + dodawane.Kwota());
    }
}
