// For rules that look through all positions: the lists of a position, read without creating them.
#pragma once

#include "customs/declaration/documents/additional_information.h"
#include "customs/declaration/documents/box44_documents.h"
#include "customs/declaration/documents/previous_documents.h"
#include "customs/declaration/fees/box47_fees.h"
#include "customs/declaration/invoices/invoice_goods.h"
#include "customs/declaration/positions/position.h"
#include "customs/declaration/positions/position_boxes.h"
#include "customs/declaration/positions/position_list.h"
#include "customs/declaration/records/small_records.h"

inline const TSADListaDokumPoprz& DokumPoprzPozycji(const TSADPozycjaSADu& pozycja) {
    return LubPusty(LubPusty(pozycja.P40DokumPoprzLubNic()).DokumPoprzLubNic());
}

inline const TSADListaDokumPola44& DokumWymagPozycji(const TSADPozycjaSADu& pozycja) {
    return LubPusty(LubPusty(pozycja.P44DodInfoLubNic()).DokumWymagLubNic());
}

inline const TSADListaDokWymagWPT& DokumWymagWPTPozycji(const TSADPozycjaSADu& pozycja) {
    return LubPusty(LubPusty(pozycja.P44DodInfoLubNic()).DokumWymagWPTLubNic());
}

inline const TSADListaInfoDod& InfoDodPozycji(const TSADPozycjaSADu& pozycja) {
    return LubPusty(LubPusty(pozycja.P44DodInfoLubNic()).InfoDodLubNic());
}

inline const TSADListaOplatPola47& OplatyPozycji(const TSADPozycjaSADu& pozycja) {
    return LubPusty(pozycja.P47OplatyLubNic());
}

inline const TSADListaRefTowFakt& TowaryWPozycji(const TSADPozycjaSADu& pozycja) {
    return LubPusty(pozycja.TowaryPozycjiLubNic());
}

// The first element of a list, or of a run of one, that meets the condition; none when there is no such element.
template<class TLista, class TWarunek>
auto PierwszyTaki(const TLista& lista, const TWarunek& warunek) -> decltype(&*lista.begin()) {
    for (auto& element : lista)
        if (warunek(element)) return &element;
    return nullptr;
}

inline bool MaInfoDod(const TSADPozycjaSADu& pozycja, QStringView kod) {
    return PierwszyTaki(InfoDodPozycji(pozycja), [kod](const TSADInfoDod& info) { return info.KodInfo() == kod; });
}
