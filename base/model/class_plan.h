// What objects and their stored forms ask about each field again and again, prepared once for a class.
#pragma once

#include "base/model/class_info.h"
#include <QByteArray>

enum TRodzajPola : quint8 { rpWartosc, rpReferencja, rpObiekt };

TRodzajPola RodzajPola(const TKlasa& typ);

struct TPlanPola {
    const TKlasa* Typ;
    TRodzajPola Rodzaj;
    bool Zapisywane;
    QByteArray Nazwa;
    QByteArray LiniaTekstu;  // "\r\nNumer=" or "\r\nobject Towary"

    // Only for classes with StaleOdpowiedziWXML.
    bool AtrybutXML = false;  // also where other fields are elements
    bool TrescXML = false;    // the text of the element
    bool WgMaski = false;
    QByteArray NazwaXML = {};      // empty when another field has it, too
    QByteArray PoczAtrybutu = {};  // " Numer=\"", empty when each document has to encode the name
    QByteArray LiniaJSON = {};     // "\r\n\"Numer\":"
};

// Only for classes with StaleOdpowiedzi: the others are asked object by object.
struct TPlanKlasy {
    explicit TPlanKlasy(const TKlasa& klasa);
    static const TPlanKlasy& Klasy(const TKlasa& klasa) {
        const TPlanKlasy* plan = klasa.Plan.load(std::memory_order_acquire);
        return plan ? *plan : Utworz(klasa);
    }

    static const TPlanPola* PlanPola(const TKlasa& klasa, int nrPola) {
        return klasa.StaleOdpowiedzi() && klasa.MaPole(nrPola) ? &Klasy(klasa).Pola[nrPola] : nullptr;
    }

    // The next field of exactly this name: stored data mostly have the names as they are, in ascending order.
    // -1: there is none, or the class has to be asked.
    static int PoleDalej(const TKlasa& klasa, QByteArrayView nazwa, int poPolu);
    static int PoleDalejWXML(const TKlasa& klasa, QByteArrayView nazwa, int poPolu);  // also for JSON

    std::vector<TPlanPola> Pola;

private:
    int PoleDalej(QByteArray TPlanPola::*ktoraNazwa, QByteArrayView nazwa, int poPolu) const;
    static const TPlanKlasy& Utworz(const TKlasa& klasa);
};
