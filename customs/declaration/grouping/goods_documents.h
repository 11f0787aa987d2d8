// Documents of goods, entries made by hand, and descriptions of goods.
#pragma once

#include "customs/declaration/declaration_part.h"

class TDokumentyTowarow : public TCzescSADUE<TDokumentyTowarow> {
public:
    TOpisyWgKoduCN& DajOpisyWgKoduCN(const QString& kodCN);
};
