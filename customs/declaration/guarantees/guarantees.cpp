/*
 * Converts the amounts charged to guarantees into a sum in PLN or EUR, and answers small questions
 * about guarantees, such as the text of the excluded countries. Both sums give up at the first
 * missing rate, and an empty list sums to zero.
 */
#include "customs/declaration/guarantees/guarantees.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/records/code_descriptions.h"
#include "customs/declaration/records/common_records.h"

KLASA_DEF(TSADGwarancja);
KLASA_DEF(TSADWylaczKraj);
LISTA_DEF(TSADListaWylaczKraj);
KLASA_DEF(TSADDaneCAL);
LISTA_DEF(TSADListaDaneCAL);
KLASA_DEF(TSADDaneTRO);

int TSADGwarancja::DajKontekstSlownikaGwar(const TObiektBazowy* sad) {
    const TSADUE* zgloszenie = Jako<TSADUE>(sad);
    // Without a declaration the answer is 0 as well.
    return zgloszenie && zgloszenie->Kontekst().SADDoDakosy() ? KontekstSlownikaDakosy : 0;
}

QString TSADListaWylaczKraj::OpisTekstowy() const {
    // No empty brackets, so box 52 prints nothing for such a guarantee.
    if (ListaPusta()) return {};
    return u'(' + DajListeWartPola(TSADWylaczKraj::nrKodKraju, {.Duplikaty = dupAccept}) + u')';
}

std::optional<double> TSADListaDaneCAL::DajSumeZabezpPLN(TSADListaKursowWalut& kursyWalut) const {
    double suma = 0;
    for (const TSADDaneCAL& dane : *this) {
        double kurs = 0;
        if (!kursyWalut.DajKursWaluty(kurs, dane.Waluta())) return {};
        suma += dane.Kwota() * kurs;
    }
    return suma;
}

std::optional<double> TSADListaDaneCAL::DajSumeZabezpEUR(TSADListaKursowWalut& kursyWalut) const {
    double suma = 0;
    for (const TSADDaneCAL& dane : *this) {
        // An amount in EUR needs no rate at all. Others go through PLN: 70 PLN at 4.3 is 16.28
        // EUR.
        double kurs = 1, kursEUR = 1;
        if (dane.Waluta() != u"EUR"
            && !(kursyWalut.DajKursWaluty(kurs, dane.Waluta()) && kursyWalut.DajKursWaluty(kursEUR, u"EUR"_s)))
            return {};
        suma += dane.Kwota() * kurs / kursEUR;
    }
    return suma;
}

bool TSADListaDaneCAL::SaZabezpReczne() const { return JestInnyObiekt({TSADDaneCAL::nrWgAutom}, {true}).Jest; }
