#include "base/model/class_plan.h"
#include "base/model/fields/reference.h"
#include <algorithm>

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
        TPlanPola& pole = Pola.emplace_back(TPlanPola{&opis.Typ(), rodzaj, opis.Cechy.zapisywane, nazwa, linia});
        pole.AtrybutXML = opis.Cechy.atrybut;
        pole.TrescXML = nazwa == "_Value_";
        pole.WgMaski = !opis.Cechy.maska.isEmpty();
        const QByteArray alias = opis.Cechy.xml.isEmpty() ? nazwa : opis.Cechy.xml.toUtf8();
        const int zTymAliasem = klasa.NrPolaOAliasieXML(alias);
        if (zTymAliasem < 0 || zTymAliasem == nrPola) pole.NazwaXML = alias;
        if (std::ranges::all_of(alias, [](char znak) { return quint8(znak) < 0x80; }))
            pole.PoczAtrybutu = ' ' + alias + "=\"";
        pole.LiniaJSON = "\r\n\"" + nazwa + "\":";
    }
}

// Two threads may make a plan at once: the first one lives as long as the class, the other is thrown away.
const TPlanKlasy& TPlanKlasy::Utworz(const TKlasa& klasa) {
    auto nowy = std::make_unique<TPlanKlasy>(klasa);
    const TPlanKlasy* jest = nullptr;
    return klasa.Plan.compare_exchange_strong(jest, nowy.get()) ? *nowy.release() : *jest;
}

int TPlanKlasy::PoleDalej(QByteArray TPlanPola::*ktoraNazwa, QByteArrayView nazwa, int poPolu) const {
    for (int nrPola = poPolu + 1; nrPola < int(Pola.size()); ++nrPola)
        if (std::ranges::equal(Pola[nrPola].*ktoraNazwa, nazwa)) return nrPola;
    return -1;
}

int TPlanKlasy::PoleDalej(const TKlasa& klasa, QByteArrayView nazwa, int poPolu) {
    return klasa.StaleOdpowiedzi() ? Klasy(klasa).PoleDalej(&TPlanPola::Nazwa, nazwa, poPolu) : -1;
}

int TPlanKlasy::PoleDalejWXML(const TKlasa& klasa, QByteArrayView nazwa, int poPolu) {
    return klasa.StaleOdpowiedziWXML() ? Klasy(klasa).PoleDalej(&TPlanPola::NazwaXML, nazwa, poPolu) : -1;
}
