// The table Zorvan, and what its rows need when a database comes from an older version.
#pragma once

#include "services/db_schema.h"

constexpr int RozmiarIdentyfikatoraZorvan = 50;
constexpr int RozmiarOpisuZorvan = 1000;
constexpr QStringView OpisPrzeterminowanego = u"Przeterminowany";

class TdtmQVDBSchemaZorvan : public TdtmQVDBSchema {
public:
    explicit TdtmQVDBSchemaZorvan(IInterface* owner);

    bool AktualizujDaneEtap1(IQVDatabase& baza, int wersja) override;
    bool AktualizujDaneEtap2(IQVDatabase& baza, int wersja) override;
};
