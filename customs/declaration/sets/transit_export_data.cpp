#include "customs/declaration/sets/transit_export_data.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/documents/previous_documents.h"
#include "customs/declaration/positions/position.h"
#include "customs/declaration/positions/position_boxes.h"
#include "customs/declaration/positions/position_list.h"
#include "customs/declaration/records/small_records.h"
#include "customs/declaration/sets/set.h"

KLASA_DEF(TSADZestawNCTS);
KLASA_DEF(TStatusWyslaniaKomNCTS);
KLASA_DEF(TSADZestawECS);
KLASA_DEF(TStatusWyslaniaKomECS);

constexpr int StatusNowegoMRNEksport = 1;

void TSADZestawNCTS::DajMRNEksportSADTranz(TListaMRNEksport* listaMRNEksport, bool zerujListe) {
    const auto* sad = DajRodzica<TSADUE>();
    const auto* zestaw = DajRodzica<TSADZestawSAD>();
    if (!sad || !zestaw || !sad->Kontekst().JestTypu(u"F")) return;
    const int nrZestawu = LubPusty(sad->ZestawySADuLubNic()).ZnajdzObiekt(*zestaw);
    if (nrZestawu < 0) return;

    TListaMRNEksport& lista = listaMRNEksport ? *listaMRNEksport : ListaMRNEksport();
    if (zerujListe) lista.ZerujDane();
    constexpr int WybierajWszystkie = 1;
    const bool wszystkie = sad->Kontekst().RodzWybMRNEksport() == WybierajWszystkie;
    const QString uc = sad->Kontekst().UCZgloszenia();
    for (const TSADPozycjaSADu& pozycja : sad->PozycjeZestawu(nrZestawu)) {
        for (const TSADDokumPoprzWPT& dok : LubPusty(LubPusty(pozycja.P40DokumPoprzLubNic()).DokumPoprzWPTLubNic())) {
            if (!wszystkie && !TSADDokumPoprzWPT::DokMRNEkspWymagObslugiwTranz(dok.KodDok(), dok.NrDok(), uc)) continue;
            static_cast<TMRNEksport&>(lista.DopiszObiektGdyBrak({TMRNEksport::nrMRN}, {dok.NrDok()}))
                .SetStatus(StatusNowegoMRNEksport);
        }
    }
}

int TSADZestawNCTS::WyznaczMRNEksportStatus() {
    TListaMRNEksport aktualne;
    DajMRNEksportSADTranz(&aktualne, true);

    TListaMRNEksport& lista = ListaMRNEksport();
    for (TMRNEksport& eksport : lista)
        eksport.SetPozostawWLiscie(false);
    for (TMRNEksport& aktualny : aktualne)
        static_cast<TMRNEksport&>(lista.DopiszObiektGdyBrak(aktualny, {TMRNEksport::nrMRN})).SetPozostawWLiscie(true);
    lista.UsunObiektyWgFun([&](int nr) { return !lista[nr]->PozostawWLiscie(); });

    SetMRNEksportStatus(lista.ListaPusta() ? qint16(0) : lista[0]->Status());
    for (const TMRNEksport& eksport : lista)
        if (eksport.Status() != lista[0]->Status()) SetMRNEksportStatus(RozneStatusyMRNEksport);
    return MRNEksportStatus();
}

bool TStatusWyslaniaKomNCTS::ZmianyFlagWyslany(bool& kom, bool& wpis, const TStatusWyslaniaKomNCTS& zmiany) const {
    kom = WyslanyIE29() != zmiany.WyslanyIE29() || WyslanyIE09() != zmiany.WyslanyIE09()
        || WyslanyTDT() != zmiany.WyslanyTDT();
    wpis = WyslanyWpisNCTS() != zmiany.WyslanyWpisNCTS();
    return kom || wpis;
}

bool TStatusWyslaniaKomECS::ZmianyFlagWyslany(bool& kom, bool& wpis, const TStatusWyslaniaKomECS& zmiany) const {
    kom = WyslanyIE529() != zmiany.WyslanyIE529() || WyslanyIE599() != zmiany.WyslanyIE599()
        || WyslanyEAD() != zmiany.WyslanyEAD() || WyslanyIE509() != zmiany.WyslanyIE509();
    wpis = WyslanyWpisECS() != zmiany.WyslanyWpisECS();
    return kom || wpis;
}
