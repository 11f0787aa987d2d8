#include "base/model/class_plan.h"
#include "base/model/reference.h"

TRodzajPola RodzajPola(const TKlasa& typ) {
    if (typ.DziedziczyPo(TObiektBazowy::KlasaStat())) return rpObiekt;
    return typ.DziedziczyPo(TPoleWskObiektu::KlasaStat()) ? rpReferencja : rpWartosc;
}

TPlanKlasy::TPlanKlasy(const TKlasa& klasa) {
    for (int nrPola = 0; nrPola <= klasa.OstatniePole(); ++nrPola) {
        const TOpisPola& opis = klasa.Pole(nrPola);
        const QByteArray nazwa = opis.Klucz().toLatin1();
        const TRodzajPola rodzaj = RodzajPola(opis.Typ());
        const QByteArray linia = rodzaj == rpObiekt ? "\r\nobject " + nazwa : "\r\n" + nazwa + '=';
        Pola.push_back({&opis.Typ(), rodzaj, opis.Cechy.zapisywane, nazwa, linia});
    }
}

// Two threads may meet here: then one plan is for nothing. The other lives as long as the class.
const TPlanKlasy& TPlanKlasy::Utworz(const TKlasa& klasa) {
    auto nowy = std::make_unique<TPlanKlasy>(klasa);
    const TPlanKlasy* jest = nullptr;
    return klasa.Plan.compare_exchange_strong(jest, nowy.get()) ? *nowy.release() : *jest;
}

int TPlanKlasy::PoleDalej(const TKlasa& klasa, QByteArrayView nazwa, int poPolu) {
    if (!klasa.StaleOdpowiedzi()) return -1;
    const std::vector<TPlanPola>& pola = Klasy(klasa).Pola;
    int nrPola = poPolu + 1;
    while (nrPola < int(pola.size()) && pola[nrPola].Nazwa != nazwa)
        ++nrPola;
    return nrPola < int(pola.size()) ? nrPola : -1;
}
