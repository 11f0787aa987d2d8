/*
 * Merges packages into the list of a position, finding them by kind and marks in any letter case.
 * Packages of invoice goods carry WgFaktur and add up among themselves, while an entry made by
 * hand is taken over and its count replaced. Most changes go through DajWlasne, which cuts an
 * entry loose from the copies shared by other positions. Bulk kinds keep no count when added by
 * number, yet count as one in the sum.
 */
#include "customs/declaration/packages/packages.h"
#include "base/text/text_changes.h"
#include "base/text/text_queries.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/records/code_descriptions.h"
#include "customs/declaration/records/common_records.h"
#include "customs/declaration/rules/common_rules.h"

KLASA_DEF(TSADOpakowanie);
LISTA_DEF(TSADListaOpakow);

using TOpak = TSADOpakowanie;

bool JestOpakowanieMasowe(QStringView rodzOpak) {
    return TekstWTablicy(rodzOpak, {u"VQ", u"VG", u"VL", u"VY", u"VR", u"VO", u"VS"});
}

// Setting or clearing Wszedzie passes through here, so the identifier that links the copies is
// kept in step with the flag.
void TSADOpakowanie::SetBylyZmiany(int nrPola) {
    if (nrPola == nrWszedzie) NadajIDWszedzie(*this, nrWszedzie, nrIDOpak);
}

// An identifier is reported as used whenever the field gets a value, also when it is copied or
// read and not assigned here. Emptying the field reports nothing.
void TSADOpakowanie::UstawNiepuste(int nrPola, bool niepuste) {
    TObiekt::UstawNiepuste(nrPola, niepuste);
    if (nrPola == nrIDOpak && niepuste) UwzglednijUzytyID(IDOpak());
}

// An unknown count is stored as no value, which is not the same as a count of 0.
static void UstawLiczbe(TOpak& opakowanie, int liczba, bool jestLiczba) {
    if (jestLiczba)
        opakowanie.SetLiczbaOpak(liczba);
    else
        opakowanie.SetMaWartosc(TOpak::nrLiczbaOpak, false);
}

// The package of this kind and marks, made when there is none, as one of its position alone.
static TOpak& DajWlasne(TSADListaOpakow& lista, const QString& rodzOpak, const QString& znakiOpak) {
    auto& opakowanie = static_cast<TOpak&>(
        lista.DodajObiektGdyBrak({TOpak::nrRodzOpak, TOpak::nrZnakiOpak}, {rodzOpak, znakiOpak}, rlRozmLiterNiewazny));
    // An entry found here may be a copy shared by all positions. Without its flag and identifier,
    // the change that follows concerns this position alone.
    opakowanie.ZerujDanePol({TOpak::nrWszedzie, TOpak::nrIDOpak});
    return opakowanie;
}

TZnalezione TSADListaOpakow::JestOpakowanie(const QString& rodzOpak, const QString& znakiOpak) const {
    return WyszukajWgPol({TOpak::nrRodzOpak, TOpak::nrZnakiOpak}, {rodzOpak, znakiOpak}, rlRozmLiterNiewazny);
}

void TSADListaOpakow::PosortujOpakowania() {
    PosortujWgPol({TOpak::nrRodzOpak, TOpak::nrZnakiOpak, TOpak::nrWgFaktur}, {rsRosnaco}, rlRozmLiterNiewazny);
}

// With 3 in the list and 5 given, tdloPomin leaves 3, tdloZastap makes 5 and tdloDodaj makes 8. A
// new package takes the given count whatever the decision.
bool TSADListaOpakow::DopiszOpakowanie(int liczbaOpak, bool jestLiczbaOpak, const QString& rodzOpak,
    const QString& znakiOpak, TDecyzjaLiczbaOpak coZLiczbaOpak) {
    // A count given for a bulk kind is dropped, as if it were unknown.
    jestLiczbaOpak = jestLiczbaOpak && !JestOpakowanieMasowe(rodzOpak);
    const TZnalezione takie = JestOpakowanie(rodzOpak, znakiOpak);
    // An entry that exists is changed directly and not through DajWlasne, so it keeps its
    // Wszedzie.
    TOpak& opakowanie = takie ? *(*this)[takie.Gdzie] : DajWlasne(*this, rodzOpak, znakiOpak);
    // Replacing by an unknown count empties the field, whereas adding an unknown count leaves the
    // old one as it is.
    if (!takie || coZLiczbaOpak == tdloZastap)
        UstawLiczbe(opakowanie, liczbaOpak, jestLiczbaOpak);
    else if (coZLiczbaOpak == tdloDodaj && jestLiczbaOpak)
        opakowanie.SetLiczbaOpak(opakowanie.LiczbaOpak() + liczbaOpak);
    return !takie;
}

void TSADListaOpakow::DodajOpakZFakt(
    int liczbaOpak, bool jestLiczbaOpak, const QString& rodzOpak, const QString& znakiOpak) {
    // Goods without packages end here. A kind with a count of 0 is still added.
    if (liczbaOpak == 0 && rodzOpak.isEmpty()) return;
    jestLiczbaOpak = jestLiczbaOpak && !JestOpakowanieMasowe(rodzOpak);
    // The marks are cleaned before the search, so that a stray tab or space does not make a second
    // package of the same marks.
    const QString znaki = PrzytnijTekst(UsunZnakiSterujaceWide(znakiOpak));

    const TZnalezionyZakres takie =
        WyszukajZakres({TOpak::nrRodzOpak, TOpak::nrZnakiOpak}, {rodzOpak, znaki}, rlRozmLiterNiewazny);
    // Kind and marks may fit several entries, so the whole range is searched for the one from
    // invoices. Testing takie in the condition keeps the loop from running when nothing was found.
    for (int nr = takie.GdziePocz; takie && nr <= takie.GdzieKon; ++nr) {
        TOpak& opakowanie = *(*this)[nr];
        if (!opakowanie.WgFaktur()) continue;
        if (jestLiczbaOpak) opakowanie.SetLiczbaOpak(opakowanie.LiczbaOpak() + liczbaOpak);
        // The package is there already, so an unknown count changes nothing and must not add a
        // second entry.
        return;
    }
    // No entry from invoices was found, but DajWlasne may still return one made by hand. Its count
    // is replaced: 100 by hand and then 2 from goods give 2. The flag set below makes the next 3
    // add up to 5.
    TOpak& opakowanie = DajWlasne(*this, rodzOpak, znaki);
    UstawLiczbe(opakowanie, liczbaOpak, jestLiczbaOpak);
    opakowanie.SetWgFaktur(true);
}

void TSADListaOpakow::DodajListeOpak(const TSADListaOpakow& opakowania, bool ignorujZnaki) {
    for (const TOpak& dodawane : opakowania)
        DodajOpakZFakt(dodawane.LiczbaOpak(), dodawane.GetMaWartosc(TOpak::nrLiczbaOpak), dodawane.RodzOpak(),
            ignorujZnaki ? QString() : dodawane.ZnakiOpak());
}

void TSADListaOpakow::DolaczOpakowanie(const TSADOpakowanie& opakowanie, bool wgFakt) {
    TOpak& wlasne = DajWlasne(*this, opakowanie.RodzOpak(), opakowanie.ZnakiOpak());
    // The count is replaced, not added, so joining the same list twice gives the same result as
    // joining it once.
    wlasne.KopiujDanePol(opakowanie, {TOpak::nrLiczbaOpak});
    wlasne.WpiszTrueLubZeruj(TOpak::nrWgFaktur, wgFakt);
}

void TSADListaOpakow::DodajOpakowaniaZFakt(const TSADListaOpakow& opakowania) {
    for (const TOpak& opakowanie : opakowania)
        DolaczOpakowanie(opakowanie, true);
}

bool TSADListaOpakow::ZapiszZmianyOpakowan(const TZmianyWszedzie& zmiany) {
    return ZapiszZmianyWszedzie(*this, zmiany, [this] { PosortujOpakowania(); });
}

bool TSADListaOpakow::SaOpakowaniaWszedzie() const { return JestObiekt({TOpak::nrWszedzie}, {true}).Jest; }

bool TSADListaOpakow::ReczneIWgFaktur() const {
    // The second test finds an entry whose flag is not true, which includes one where it was never
    // set.
    return JestObiekt({TOpak::nrWgFaktur}, {true}) && JestInnyObiekt({TOpak::nrWgFaktur}, {true});
}

int TSADListaOpakow::SumaOpakowan() const {
    // The sum is kept in 64 bits and capped at the end, since several large counts could overflow
    // an int.
    qint64 suma = 0;
    for (const TOpak& opakowanie : *this)
        suma += opakowanie.OpakowanieMasowe() ? 1 : opakowanie.LiczbaOpak();
    return int(std::min<qint64>(suma, std::numeric_limits<int>::max()));
}

// There is one part for each entry, so a kind with two different marks appears twice. A bulk
// package shows 0 here, though it counts as one in SumaOpakowan.
QString TSADListaOpakow::SumyOpakWgTypow() const {
    QString opis;
    for (const TOpak& opakowanie : *this)
        opis = PolaczZSeparatorem(opis, Format(u"%d %s", {opakowanie.LiczbaOpak(), opakowanie.RodzOpak()}), u"; ");
    return opis;
}

void TSADListaOpakow::WczytajBrakujaceOpisy(const TObiektBazowy* sad) {
    constexpr int SlownikOpakowan = 33, KontekstTranzytu = 2;
    // Without an argument the declaration is looked up from the list itself. A list that belongs
    // to none gets the ordinary descriptions, with context 0.
    const TSADUE* wlasciciel = DajSADObiektu(sad ? *sad : *this);
    const bool tranzyt = wlasciciel && wlasciciel->Kontekst().SADTypuTranzyt();
    WczytajBrakujaceOpisyDla(
        *this, SlownikOpakowan, TOpak::nrRodzOpak, TOpak::nrOpisRodzOpak, sad, tranzyt ? KontekstTranzytu : 0);
}
