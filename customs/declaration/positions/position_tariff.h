// The tariff basis of a position, its print texts and the documents of its invoices.
#pragma once

#include "customs/declaration/declaration_part.h"

class ITaryfaUESAD;

class TTaryfaIDrukPozycji : public TCzescPozycji<TTaryfaIDrukPozycji> {
public:
    TSADUE* DajSAD() const;                                // none for a position that stands in no declaration
    void WyznaczTypPodstawyZTaryfy(ITaryfaUESAD& taryfa);  // the standard value, if the tariff has one
    void PrzygotujDoDruku(TSADUE& sad, int nrPozycji);
};

// The transport invoices behind the corrections become documents, unless their code is to be left out.
void DodajDokumPola44ZKorekt(
    TSADListaDokumPola44& dokumenty, const TSADListaKorekt& korekty, bool wgFaktur, const TStringList* pominKody);
void DodajDokWymagWPTZKorekt(
    TSADListaDokWymagWPT& dokumenty, const TSADListaKorekt& korekty, bool wgFaktur, const TStringList* pominKody);

void DodajOpakowaniaZTowaru(TSADListaOpakow& opakowania, const TSADTowarFakt& towar);
