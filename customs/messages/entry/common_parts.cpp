/*
 * Checks the data of a party and puts ready error sentences in the caller's list. The role of the
 * party comes in as text already inflected to fit the sentence, and the goods item number is added
 * only when the party belongs to an item. SprawdzDanePodmICS runs the three single checks one
 * after another. A null list switches each of them off.
 */
#include "customs/messages/entry/common_parts.h"
#include "base/text/text_queries.h"

KLASA_DEF(TKomICS_ECS_SEAP);
KLASA_DEF(TOsobaICS_ECS);
KLASA_DEF(TICS_ECSTransportNaGranDekl);

// Turns the index into the number shown to the user: 0 gives "nr 1", below 0 gives nothing. The
// leading space is part of the result, so the patterns join it as %s%s.
static QString WPozycji(int pozTowarowa) {
    return pozTowarowa < 0 ? QString() : Format(u" w pozycji towarowej nr %d", {pozTowarowa + 1});
}

// The address matters only as a substitute for the TIN, so a party with a TIN or with no data at
// all passes. However many of the five fields are missing, there is one message.
void TOsobaICS_ECS::SprawdzPelneDane(TStringList* listaBledow, QStringView rolaDopelniacz, int pozTowarowa) const {
    if (!listaBledow || !GetMaWartosc(-1) || !JestPusty(TIN())) return;
    if (JestPusty(KodPocztowy()) || JestPusty(Miejscowosc()) || JestPusty(Kraj()) || JestPusty(UlicaNumer())
        || JestPusty(Nazwa())) {
        listaBledow->Add(Format(u"Nie podano numeru EORI %s%s - trzeba wypełnić nazwę i wszystkie dane adresowe %s",
            {rolaDopelniacz, WPozycji(pozTowarowa), rolaDopelniacz}));
    }
}

// Applies to Kraj equal to PL only; postcodes of other countries pass unchecked.
void TOsobaICS_ECS::ICSSprawdzKodPoczt(TStringList* listaBledow, QStringView rolaDopelniacz, int pozTowarowa) const {
    constexpr QStringView maska = u"00-000";
    if (!listaBledow || Kraj() != u"PL" || PasujeDoMaski(KodPocztowy(), maska)) return;
    listaBledow->Add(Format(
        u"Niepoprawny format kodu pocztowego %s%s, oczekiwany to %s", {rolaDopelniacz, WPozycji(pozTowarowa), maska}));
}

void TOsobaICS_ECS::SprawdzEORI(TStringList* listaBledow, QStringView rolaMianownik, int pozTowarowa) const {
    if (!listaBledow || PrzytnijTekst(TIN()) != u"NATURAL PERSON") return;
    listaBledow->Add(Format(
        u"Jeśli %s%s nie posiada numeru EORI, pole należy pozostawić puste.", {rolaMianownik, WPozycji(pozTowarowa)}));
}

// The two role texts have the same type, so the compiler won't notice if a caller swaps them: the
// nominative comes first, the genitive last.
void TOsobaICS_ECS::SprawdzDanePodmICS(
    TStringList* listaBledow, QStringView rolaMianownik, int pozTowarowa, QStringView rolaDopelniacz) const {
    SprawdzPelneDane(listaBledow, rolaDopelniacz, pozTowarowa);
    ICSSprawdzKodPoczt(listaBledow, rolaDopelniacz, pozTowarowa);
    SprawdzEORI(listaBledow, rolaMianownik, pozTowarowa);
}

// Number -1 means the object itself, not one of its fields. Derived parties that don't override
// this inherit the same name.
QString TOsobaICS_ECS::AliasXMLPolaNr(int nrPola) const {
    return nrPola == -1 ? u"Nadawca"_s : TPrzodek::AliasXMLPolaNr(nrPola);
}

QString TOsobaICS_ECS::NazwaEdycjiPolaNr(int nrPola) const {
    return nrPola == -1 ? u"Nadawca"_s : TPrzodek::NazwaEdycjiPolaNr(nrPola);
}
