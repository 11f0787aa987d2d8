// For the tests of positions.
#pragma once

#include "base/text/line_operations.h"
#include "customs/declaration/corrections/corrections.h"
#include "customs/declaration/invoices/goods_descriptions.h"
#include "customs/declaration/invoices/invoices.h"
#include "customs/declaration/packages/packages.h"
#include "customs/declaration/positions/position_details.h"
#include "customs/declaration/positions/position_reading.h"
#include "testing/customs/declaration_builder.h"
#include "testing/customs/host_services.h"
#include "testing/printing.h"

// Shortcuts for tests that prepare a position and then compare its contents as one line of text.
// TowarNr and PozycjaZTowarami reach into a declaration that is already built, with indexes from
// zero, and Stawka adds a charge to a position. Spis turns a list into text, and Oplaty applies it
// to the charges.
inline TSADTowarFakt& TowarNr(TSADUE& sad, int nrFaktury, int nrTowaru) {
    return *sad.FakturySADu()[nrFaktury]->TowaryFakt()[nrTowaru];
}

// The first position, with all invoice goods in it.
inline TSADPozycjaSADu& PozycjaZTowarami(TSADUE& sad) {
    // The declaration must already have a position, as none is created here.
    TSADPozycjaSADu& pozycja = *sad.PozycjeSADu()[0];
    for (const TSADFaktura& faktura : sad.FakturySADu())
        for (TSADTowarFakt& towar : faktura.Towary())
            pozycja.TowaryPozycji().DodajObiekt(towar);
    return pozycja;
}

inline TSADOplataPola47& Stawka(
    TSADPozycjaSADu& pozycja, const QString& typ, double stawka, const QString& mp = u"H"_s) {
    // Every call appends a row, so the same type given twice makes two charges. Base and amount
    // are not filled in here.
    TSADOplataPola47& oplata = pozycja.P47Oplaty().Dodaj();
    oplata.WpiszDane({u"Typ", u"Stawka", u"MP"}, {typ, stawka, mp});
    return oplata;
}

// The given fields of each element: "A00 100 5|B00 105 24"
inline QString Spis(const TListaBazowa& lista, std::initializer_list<QStringView> pola) {
    QStringList wiersze;
    for (const TObiektBazowy& element : lista) {
        QStringList teksty;
        for (const QStringView pole : pola)
            teksty += element.GetTekstowoWgSciezki(pole);
        // Only the ends are trimmed: "A00" with two empty fields after it gives "A00", while an
        // empty field in the middle leaves two blanks, as in "A00  5".
        wiersze += teksty.join(u' ').trimmed();
    }
    return wiersze.join(u'|');
}

inline QString Oplaty(TSADPozycjaSADu& pozycja) { return Spis(pozycja.P47Oplaty(), {u"Typ", u"Podstawa", u"Kwota"}); }
inline QString Linie(const TListaTekstowPola& tresc) { return PolaczTekstyListy(tresc.Wartosc, u"|"); }
