// The procedures, views, triggers and the like of a schema: dropped before its tables change, and made anew afterwards.
#pragma once

#include "services/table_template.h"

class TdtmQVDatabase;

// Each works in one transaction. A failure is shown or logged.
bool UsunObiektySQL(TdtmQVDatabase& baza, const std::vector<TSkryptSQL>& skrypty, const QString& schema);
bool UtworzObiektySQL(TdtmQVDatabase& baza, const std::vector<TSkryptSQL>& skrypty, const QString& schema);
