// A received PDF: a transit or an export document with its MRN, or a confirmation that the platform has printed.
#include "base/records/error_reporting.h"
#include "base/text/text_queries.h"
#include "customs/messages/transmissions/received/readers.h"
#include "export/pdf/customs_documents.h"
#include "export/pdf/reading_time.h"

static bool UstawDaneKomZPUESCPDF(TVizovoWysylkaSAD& wysylka) {
    QString system, nrWlasny, skrot, identyfikator;
    TDateTime data;
    const bool odczytany = CzytajDaneZPDF(system, nrWlasny, skrot, wysylka.StatusXML(), data, identyfikator);
    wysylka.SetTypSystemu(odczytany && TakiSamTekst(system, u"INTRASTAT") ? sysAISIntrastat : sysPUESC);
    if (!odczytany) return false;
    wysylka.SetTypDocelowy(komUPOPDF);
    wysylka.SetNrWlasny(nrWlasny);
    wysylka.SetSHA1(skrot);
    wysylka.SetData1(data);
    wysylka.SetIDwCelinie(identyfikator);
    return true;
}

// Without a system it tries both kinds of document, and tells which one it is.
static QString OdczytajMRN(const QByteArray& pdf, quint8& system) {
    QString mrn, blad;
    if (system != sysAES && OdczytajTDTzPDF(mrn, pdf, blad) && !mrn.isEmpty()) system = sysNCTS2;
    if (system != sysNCTS2) {
        mrn.clear();
        DajNrMRNZPDF(pdf, blad, /*skompresowany=*/false, mrn);
        if (!mrn.isEmpty()) system = sysAES;
    }
    if (!blad.isEmpty()) ZapiszWyjatek(blad);
    return mrn;
}

bool OdczytajPDF(TVizovoWysylkaSAD& wysylka, quint8 system) {
    const TCzasCzytaniaPDF czas;
    if (system == sysNCTS) system = sysNCTS2;
    if (system == sysECS) system = sysAES;
    wysylka.SetDoPUESC(wysylka.CzyPochodziZPUESC() || LiczbaWTablicy(system, {sysPUESC, sysNCTS2, sysAES}));
    if (system == sysPUESC && wysylka.NrWlasny().isEmpty()) return UstawDaneKomZPUESCPDF(wysylka);
    if (system == sysAISIntrastat && UstawDaneKomZPUESCPDF(wysylka)) system = sysPUESC;

    const bool dowolny = system == sysNieznany && wysylka.DoPUESC();
    if (dowolny || ((system == sysNCTS2 || system == sysAES) && wysylka.MRN().isEmpty())) {
        const QString mrn = OdczytajMRN(wysylka.StatusXML(), system);
        if (wysylka.MRN().isEmpty()) wysylka.SetMRN(mrn);
    }
    if (dowolny && system == sysNieznany) {
        if (UstawDaneKomZPUESCPDF(wysylka)) return true;
        const bool czeka = TCzasCzytaniaPDF::BrakProgramu();  // UstalTypSystemu reads a confirmation again
        wysylka.SetTypDocelowy(czeka ? komUPOPDF : komNieznanyPDF);
        return !czeka;
    }

    const TWierszRodzajuKom* wiersz = WierszONazwie(u"PDF");
    while (wiersz && wiersz->System != system)
        wiersz = WierszONazwie(u"PDF", wiersz);
    if (wiersz) UstawRodzajISystem(wysylka, *wiersz);
    return wiersz;
}
