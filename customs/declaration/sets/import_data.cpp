/*
 * Holds the logic behind the import records of a set: shortening a reference, judging expiry,
 * comparing sent flags, matching guarantees and checking the number of an AEO certificate. The
 * comparisons read both records and change neither. Most results are computed from the fields on
 * each call, so nothing has to be refreshed beforehand.
 */
#include "customs/declaration/sets/import_data.h"
#include "base/text/text_changes.h"
#include "base/text/text_queries.h"
#include "customs/declaration/records/small_records.h"
#include <QStringList>

KLASA_DEF(TSADZestawCeliny);
LISTA_DEF(TListaSADZestawCeliny);
KLASA_DEF(TStatusWyslaniaKomImp);
KLASA_DEF(TStatusCelnyAIS);
KLASA_DEF(TStatusCelnyZestawuAIS);
KLASA_DEF(TStatusWyslaniaPowAIS);
KLASA_DEF(TZabezpieczeniePozycjaAIS);
LISTA_DEF(TListaZabezpieczeniePozycjaAIS);

QString TSADZestawCeliny::DajSkrotVizovoOGL() const {
    // The prefix is first cut to two letters and then the slashes go: "PWD/3/4" becomes "PW/3/4"
    // and then "PW34". Text with another prefix comes back whole, slashes included.
    for (const QStringView rodzaj : {u"OGL", u"PWD"})
        if (VizovoOGL().startsWith(rodzaj)) return UsunZnak(ZamienTekst(VizovoOGL(), rodzaj, rodzaj.first(2)), u'/');
    return VizovoOGL();
}

bool TSADZestawCeliny::CzyPrzeterminCLNT(TDateTime czas) const {
    // Only a status of 0 can expire. A time that was not set does not count as past, and one equal
    // to czas has not expired yet.
    return StatusCLNT() == 0 && StatusCLNTCzas() > TDateTime() && StatusCLNTCzas() < czas;
}

bool TStatusWyslaniaKomImp::ZmianyFlagWyslany(bool& kom, bool& wpis, const TStatusWyslaniaKomImp& zmiany) const {
    // Both flags are written on each call, so callers need not clear them. A change of WyslanyImp
    // alone gives true with both flags false.
    kom = WyslanyPOD() != zmiany.WyslanyPOD() || WyslanyPZC() != zmiany.WyslanyPZC();
    wpis = WyslanyWpisImp() != zmiany.WyslanyWpisImp();
    return kom || wpis || WyslanyImp() != zmiany.WyslanyImp();
}

bool TStatusWyslaniaPowAIS::ZmianyFlagWyslany(bool& kom, bool& wpis, const TStatusWyslaniaPowAIS& zmiany) const {
    kom = WyslanyZC291() != zmiany.WyslanyZC291() || WyslanyZC299() != zmiany.WyslanyZC299();
    wpis = WyslanyWpisAIS() != zmiany.WyslanyWpisAIS();
    // The release and the cancellation have no flag of their own and show only in the result.
    return kom || wpis || WyslanyZwol() != zmiany.WyslanyZwol() || WyslanyUniew() != zmiany.WyslanyUniew();
}

// ---- Guarantees of a position

QString TZabezpieczeniePozycjaAIS::TrescDlaPolaSAD() const {
    QStringList czesci;
    // Only fields with a value appear, so the separators never surround a gap: GRN and TIN give
    // "GRN: G1; TIN: T1", and TIN alone gives "TIN: T1".
    if (GetMaWartosc(nrGRN)) czesci << Format(u"GRN: %s", {GRN()});
    if (GetMaWartosc(nrTIN)) czesci << Format(u"TIN: %s", {TIN()});
    if (GetMaWartosc(nrKwota)) czesci << WgMaski(nrKwota, u"0.##"_s);
    return czesci.join(u"; ");
}

bool TZabezpieczeniePozycjaAIS::ZgodneZ(const TZabezpieczeniePozycjaAIS& inne) const {
    // Letter case is ignored. The amount, the document id and Wszedzie are left out of the
    // comparison.
    return PorownajWgPol(inne, {nrKodDostepu, nrTIN, nrGRN, nrInnyRodzajZabezp}, rlRozmLiterNiewazny) == 0;
}

void TZabezpieczeniePozycjaAIS::SetBylyZmiany(int nrPola) {
    if (nrPola == nrWszedzie) NadajIDWszedzie(*this, nrWszedzie, nrIDDokum);
}

TZabezpieczeniePozycjaAIS* TListaZabezpieczeniePozycjaAIS::DajZabezpieczenieZgodneZ(
    const TZabezpieczeniePozycjaAIS& zgodne) const {
    const TZnalezione takie = JestObiektWgFun([&](int nr) { return (*this)[nr]->ZgodneZ(zgodne); });
    // The pointer leads into the list, which keeps the object; nullptr means that nothing matched.
    return takie ? (*this)[takie.Gdzie] : nullptr;
}

// ---- Certificates

bool SprawdzNumerAEO(const QString& numer, QString& blad) {
    constexpr QStringView maska = u"PLXXXX000000000000", maskaZLitera = u"PLXXXX000000000000X";
    constexpr int MaxDlugosc = 35;
    blad.clear();
    // The type is sought in the four characters after the country code, as in "PLAEOF...", before
    // the rules of a country are applied, so at most one message is set.
    if (!TekstWTablicy(QStringView(numer).mid(2, 4), TypySwiadectwAEO)) {
        blad =
            u"błędny numer AEO - powinien się zaczynać od dwuliterowego kodu kraju,\rpo którym powinien wystąpić czteroliterowy typ świadectwa AEO (np. AEOF)"_s;
    } else if (numer.startsWith(u"PL")) {
        // The longer mask is tried on the number in capitals, so a small letter at its end is
        // accepted too. Numbers from other countries are limited only in length.
        if (!PasujeDoMaski(numer, maska) && !PasujeDoMaski(DuzeLitery(numer), maskaZLitera))
            blad = Format(u"błędny numer AEO (spodziewany format %s lub %s)", {maska, maskaZLitera});
    } else if (numer.size() > MaxDlugosc) {
        blad = Format(u"za długi numer AEO (max. %d znaków)", {MaxDlugosc});
    }
    return blad.isEmpty();
}
