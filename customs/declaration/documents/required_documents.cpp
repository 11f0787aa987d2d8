/*
 * Keeps valuation details and tax references findable by key, and gives both the same handling of
 * `Wszedzie`. Adding goes through a find-or-add on the key fields, and saving changes passes a
 * sort on those same fields to the shared helper. Changing the flag leads to an identifier, and an
 * identifier that gets a value is reported as used. For seals there are only texts for display.
 */
#include "customs/declaration/documents/required_documents.h"
#include "base/text/text_changes.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/records/code_descriptions.h"
#include "customs/declaration/records/common_records.h"
#include "customs/declaration/rules/common_rules.h"

// Each KLASA or LISTA of the header has its counterpart here, so a new type is entered in both
// places.
KLASA_DEF(TSADDokumWymag);
LISTA_DEF(TSADListaDokumWymag);
KLASA_DEF(TSADSzczegWart);
LISTA_DEF(TSADListaSzczegWart);
KLASA_DEF(TSADOdniesieniePodatkowe);
LISTA_DEF(TListaSADOdniesieniePodatkowe);
KLASA_DEF(TStawkaKwotaVAT);
KLASA_DEF(TSADUCKontrolny);
KLASA_DEF(TSADZamkniecie);
LISTA_DEF(TSADListaZamkniec);

using TOdnies = TSADOdniesieniePodatkowe;

// ---- Valuation details

void TSADSzczegWart::SetBylyZmiany(int nrPola) {
    if (nrPola == nrWszedzie) NadajIDWszedzie(*this, nrWszedzie, nrIDSzczeg);
}

void TSADSzczegWart::UstawNiepuste(int nrPola, bool niepuste) {
    // The base class deals with the field first. An identifier that becomes empty is not reported
    // as used.
    TObiekt::UstawNiepuste(nrPola, niepuste);
    if (nrPola == nrIDSzczeg && niepuste) UwzglednijUzytyID(IDSzczeg());
}

bool TSADListaSzczegWart::DodajSzczegGdyBrak(const QString& kod, const QString& opis, int* gdzie) {
    bool dodano = false;
    TObiekt& szczegol = DodajObiektGdyBrak({TSADSzczegWart::nrKod}, {kod}, rlRozmLiterWazny, rsRosnaco, gdzie, &dodano);
    // A code that was already in the list keeps its own description; `opis` serves a new entry
    // only.
    if (dodano) static_cast<TSADSzczegWart&>(szczegol).SetOpisKodu(opis);
    return dodano;
}

bool TSADListaSzczegWart::ZapiszZmianySzczegWart(const TZmianyWszedzie& zmiany) {
    return ZapiszZmianyWszedzie(*this, zmiany, [this] { PosortujWgPol({TSADSzczegWart::nrKod}); });
}

void TSADListaSzczegWart::WczytajBrakujaceOpisy(const TObiektBazowy* sad) {
    constexpr int SlownikSzczegolowWartosci = 86;
    WczytajBrakujaceOpisyDla(*this, SlownikSzczegolowWartosci, TSADSzczegWart::nrKod, TSADSzczegWart::nrOpisKodu, sad);
}

// ---- Tax references

QString TSADOdniesieniePodatkowe::TrescDlaPolaSAD() const {
    // With the role "FR1" and no number the joined text is " Rola: FR1"; the trimming is there for
    // that spare space.
    const QString numer = NumerVAT().isEmpty() ? QString() : Format(u"VAT: %s", {NumerVAT()});
    const QString rola = Rola().isEmpty() ? QString() : Format(u"Rola: %s", {Rola()});
    return PrzytnijTekst(numer + u' ' + rola);
}

QString TSADOdniesieniePodatkowe::InfoOdniesWgFaktur(const QString& operacja) const {
    // The second gap takes a verb: "usunąć" gives "Jeśli chcesz je usunąć, skoryguj dane faktur".
    return Format(u"To odniesienie podatkowe zostało wygenerowane\rna podstawie danych z %s. Jeśli chcesz\rje %s, "
                  u"skoryguj dane faktur.",
        {OpisRejestruSADow(DajRodzica<TSADUE>()), operacja});
}

void TSADOdniesieniePodatkowe::SetBylyZmiany(int nrPola) {
    if (nrPola == nrWszedzie) NadajIDWszedzie(*this, nrWszedzie, nrIDOdnies);
}

void TSADOdniesieniePodatkowe::UstawNiepuste(int nrPola, bool niepuste) {
    TObiekt::UstawNiepuste(nrPola, niepuste);
    if (nrPola == nrIDOdnies && niepuste) UwzglednijUzytyID(IDOdnies());
}

// The search and the adding below name the same two fields in the same order; change all three
// together.
void TListaSADOdniesieniePodatkowe::PosortujOdniesienia() { PosortujWgPol({TOdnies::nrNumerVAT, TOdnies::nrRola}); }

TZnalezione TListaSADOdniesieniePodatkowe::JestOdniesienie(const QString& numerVAT, const QString& rola) const {
    return WyszukajWgPol({TOdnies::nrNumerVAT, TOdnies::nrRola}, {numerVAT, rola});
}

TSADOdniesieniePodatkowe& TListaSADOdniesieniePodatkowe::DajOdniesienie(const QString& numerVAT, const QString& rola) {
    return static_cast<TOdnies&>(DodajObiektGdyBrak({TOdnies::nrNumerVAT, TOdnies::nrRola}, {numerVAT, rola}));
}

void TListaSADOdniesieniePodatkowe::DajNumOdniesPodat(TStringList& numery, QStringView rola) const {
    // Goes through the whole list, as the role is only the second key. With an empty role, a
    // number held under two roles is passed to Add twice.
    for (const TOdnies& odniesienie : *this)
        if (rola.isEmpty() || odniesienie.Rola() == rola) numery.Add(odniesienie.NumerVAT());
}

bool TListaSADOdniesieniePodatkowe::ZapiszZmianyOdniesPodat(const TZmianyWszedzie& zmiany) {
    return ZapiszZmianyWszedzie(*this, zmiany, [this] { PosortujOdniesienia(); });
}

// ---- Seals

QString TSADZamkniecie::NazwaEdycjiPolaNr(int nrPola) const {
    // -1 is no field's number; it asks for the name of the seal as a whole.
    return nrPola == -1 ? u"Zamknięcie"_s : TObiekt::NazwaEdycjiPolaNr(nrPola);
}

QString TSADListaZamkniec::OpisTekstowy() const {
    // Equal numbers are all kept: "A1", "A1" and "B2" give "A1, A1, B2".
    return DajListeWartPola(TSADZamkniecie::nrNumer, {.Separator = u", "_s, .Duplikaty = dupAccept});
}
