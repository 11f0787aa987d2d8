// Statements that are known by heart.
#pragma once

#include "db/driver/sql_tokens.h"
#include <QMap>
#include <optional>
#include <span>

// The pattern is a text of SQL in which each parameter stands for any one name, text, number or parameter; for the same
// one where it comes again. Answers these by the pattern's names for them. Blanks and the size of letters don't count.
using TLukiWzorca = QMap<QString, TLeksem>;
std::optional<TLukiWzorca> DopasujWzorzecSQL(std::span<const TLeksem> wzorzec, std::span<const TLeksem> leksemy);
