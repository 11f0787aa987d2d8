// The readers behind TVizovoWysylkaSAD::RozpakujInne, one for each form in which a document may come.
// Each tells whether it has recognised the document, and writes what it has found into the record.
#pragma once

#include "customs/messages/transmissions/transmission.h"
#include "customs/messages/xml/xml_document.h"

bool OdczytajList(TVizovoWysylkaSAD& wysylka);
bool OdczytajPDF(TVizovoWysylkaSAD& wysylka, quint8 system);
bool OdczytajXML(TVizovoWysylkaSAD& wysylka);

// In any letter case. Some names have several rows: the search may go on behind one of them.
const TWierszRodzajuKom* WierszONazwie(QStringView nazwa, const TWierszRodzajuKom* poWierszu = nullptr);
void UstawRodzajISystem(TVizovoWysylkaSAD& wysylka, const TWierszRodzajuKom& wiersz);

// A received XML document, and the places in it that its recognition has found.
class TOdebranyXML {
public:
    bool Wczytaj(const QByteArray& xml);
    QString Blad() const { return FDokument->DokXML()->BladParsowania(); }

    // The children of this name in the namespace of the root.
    TWezelXML Element(TWezelXML rodzic, QStringView nazwa) const { return rodzic.Wybierz(FPrefiks + nazwa.toString()); }
    std::vector<TWezelXML> Elementy(TWezelXML rodzic, QStringView nazwa) const {
        return rodzic.WybierzWszystkie(FPrefiks + nazwa.toString());
    }
    TWezelXML Element(QStringView nazwa) const { return Element(Korzen, nazwa); }

    TWezelXML Korzen, Dokument, Naglowek;

private:
    const TRef<IDokumentXML> FDokument = Utworz<TDokumentXML>();
    QString FPrefiks;
};

inline TDateTime Chwila(TWezelXML wezel, QStringView atrybut) {
    return DataWgPozycji(wezel.Atrybut(atrybut), u"yyyy-mm-dd hh:nn:ss");
}
inline TDateTime Dzien(TWezelXML wezel, QStringView atrybut) {
    return DataWgPozycji(wezel.Atrybut(atrybut), u"yyyy-mm-dd");
}

// Statuses that the document itself tells. Deriving them later leaves them as they are.
inline void UstawStatusy(TVizovoWysylkaSAD& wysylka, qint16 pierwszy, qint16 drugi) {
    wysylka.SetWyznaczonyStatus1(pierwszy);
    wysylka.SetWyznaczonyStatus2(drugi);
}

bool RozpoznajDokumentPUESC(TVizovoWysylkaSAD& wysylka, TOdebranyXML& xml);
void OdczytajPolaRodzaju(TVizovoWysylkaSAD& wysylka, const TOdebranyXML& xml);
