/*
 * Fills an entry from a declaration, formats its numbers for lists and computes some of its fields
 * on demand. Computed fields live in a sub-object that is created on first use, also by a mere
 * read through a path, and its creation starts the calculation through the list's handler. The
 * filter recognises such columns by the same path prefix.
 */
#include "customs/clients/register_entries.h"
#include "customs/clients/registers.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/parties/box2_8_firms.h"
#include "customs/declaration/records/errors_and_places.h"
#include "customs/declaration/sets/set.h"

KLASA_DEF(TRejWpisRejestru);
LISTA_DEF(TRejListaWpisow);
KLASA_DEF(TRejWpisPolaWyliczane);
KLASA_DEF(TRejDodDaneWpisu);
KLASA_DEF(TRejGdzieWpisySADu);
KLASA_DEF(TDaneFiltraRejWpis);
KLASA_DEF(TDaneMoznaZapisacDaneSADuWgWpisuWRej);
KLASA_DEF(TDaneWynikMoznaZapisacDaneSADuWgWpisuWRej);

static constexpr QStringView SciezkaWyliczanych = u"PolaWyliczane.";

// Overwrites only what comes from the declaration; identifiers, entry numbers and the entry date
// stay. The firm descriptions are limited to the declared size of their fields.
void TRejWpisRejestru::OdczytajDaneZSADu(TSADUE& sad) {
    const TSADKontekst& kontekst = sad.Kontekst();
    SetDataDekl(kontekst.DataDekl());
    SetDoECS(kontekst.DoECS());
    SetTypSADu(kontekst.TypSADu());
    SetTypDodSADu(kontekst.TypDodatk());
    SetIlePozycji(qint16(sad.IlePozycjiSADu()));
    SetOgolnaWartosc(sad.ZestawySADu().SumaP22Wartosc());
    SetWalutaSADu(sad.P22WalutaSADu());
    SetNadawca(sad.P2Nadawca().OpisNaEkran(RozmPolaNr(nrNadawca)));
    SetOdbiorca(sad.P8Odbiorca().OpisNaEkran(RozmPolaNr(nrOdbiorca)));
    SetLiczbaPozWZest(qint16(sad.DajLiczbePozWZest()));
}

static QString Zakres(qint64 pierwszy, qint64 ostatni) {
    return pierwszy == ostatni ? QString::number(pierwszy) : Format(u"%d - %d", {pierwszy, ostatni});
}

// Positions from 101 with a count of 7 give "101 - 107", and with `numWgSADow` "12\r(101 - 107)".
// A number without a value is left out, so a new entry gives an empty text. The sum is done in 64
// bits so that it cannot overflow.
QString TRejWpisRejestru::DajNrWpisu(bool numWgSADow) const {
    QString numer;
    if (GetMaWartosc(nrNrPoczWgTow)) numer = Zakres(NrPoczWgTow(), qint64(NrPoczWgTow()) + IlePozycji() - 1);
    if (!numWgSADow) return numer;
    if (!numer.isEmpty()) numer = u"\r("_s + numer + u')';
    if (GetMaWartosc(nrNrPoczWpisu)) numer.prepend(Zakres(NrPoczWpisu(), NrKonWpisu()));
    return numer;
}

bool TRejWpisRejestru::JestZwolniony() { return PolaWyliczane().CzySADZwolniony() == 1; }

TObiektBazowy::TMiejscePola TRejWpisRejestru::ObiektIPole(QStringView sciezka, bool tworz) {
    // Without forced creation, reading a computed field of an entry not used before would find no
    // object and calculate nothing.
    return TObiekt::ObiektIPole(sciezka, tworz || sciezka.startsWith(SciezkaWyliczanych));
}

void TRejWpisRejestru::UstawOpcjeList(int nrPola) {
    if (nrPola == nrPolaWyliczane) TZrodloPolWyliczanych::Wylicz(*this);
}

TRejWpisRejestru* TRejListaWpisow::DajWpisWgIDSADu(int idSADu) const {
    for (TRejWpisRejestru& wpis : *this) {
        if (wpis.IDSADU() == idSADu) return &wpis;
    }
    return nullptr;
}

void TDaneFiltraRejWpis::UstawDefSortowanie() {
    UstawSortowanie({TRejWpisRejestru::nrIDRejestru, TRejWpisRejestru::nrLPWpisu}, {rsMalejaco, rsMalejaco});
}

bool TDaneFiltraRejWpis::CzyWczytacPolaCalc() const {
    // Null when no columns were set, which counts as no computed field.
    const TKtorePola* kolumny = KtoreKolumnyLubNic();
    for (int nr = 0; kolumny && nr < kolumny->IleParam(); ++nr) {
        if (kolumny->ParamToStr(nr).startsWith(SciezkaWyliczanych)) return true;
    }
    return false;
}
