// Types of columns and of parameters in the database.
#pragma once

// The numbers appear in messages. The compiler names the switches that a new type must join. It also needs a row in
// db/schema/column_types.cpp and db/driver/server_types.cpp, a name in db/schema/table_structure.cpp, a rank in
// db/driver/sqlite/translator/expressions.cpp, and a place in the lists of db/schema/restructuring_test.cpp.
enum TTypPolaBazy {
    ftUnknown = 0,
    ftString = 1,  // 8-bit text, Windows-1250
    ftSmallint = 2,
    ftInteger = 3,
    ftWord = 4,
    ftBoolean = 5,
    ftFloat = 6,
    ftCurrency = 7,
    ftDate = 9,
    ftTime = 10,
    ftDateTime = 11,
    ftAutoInc = 14,
    ftBlob = 15,
    ftMemo = 16,
    ftFmtMemo = 18,
    ftWideString = 24,
    ftLargeint = 25,
    ftWideMemo = 39,
    ftObject = 50,  // a parameter that writes itself
};
