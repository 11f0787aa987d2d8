// The tariff basis of a position, its print texts and the documents of its invoices.
#pragma once

#include "customs/declaration/declaration_part.h"

class TTaryfaIDrukPozycji : public TCzescPozycji<TTaryfaIDrukPozycji> {
public:
};
