// From login options to an open connection: the checks of the server, and the making of a database that is missing.
#pragma once

#include "db/interfaces.h"

class TOpcjeLogowMSSQL;

struct TSposobOtwarciaBazy {
    int ConnectionTimeout = 30;  // seconds
    int LockTimeoutMs = 10'000;
    bool WersjonowanieWierszy = true;  // is switched on in the database when nobody else works in it
    bool Komunikaty = true;
    TTworzenieBazy Tworzenie = tbNie;
};

// The options get the password that the store of server logins or the user has given. Only errors of that store are
// raised.
TWynikOtwarciaBazy OtworzBazeMS(
    TPolaczenieBazy& polaczenie, TOpcjeLogowMSSQL& opcje, const TSposobOtwarciaBazy& sposob);

void UstawPolaczenieMS(TPolaczenieBazy& polaczenie, const TOpcjeLogowMSSQL* opcje);  // closes it
void ZamknijPolaczenieMS(TPolaczenieBazy& polaczenie, bool zamknijTabele);

// The parameter is the name of the database.
constexpr QStringView ZapytanieOWolneMiejsceMS =
    u"SELECT DISTINCT CONVERT(INT,dovs.available_bytes/1048576.0) FROM sys.master_files mf CROSS APPLY "
    "sys.dm_os_volume_stats(mf.database_id, mf.FILE_ID) dovs where DB_NAME(dovs.database_id) = :0";
// Of the current database: its data files, in pages of 8 KB.
constexpr QStringView ZapytanieORozmiarBazyMS =
    u"SELECT sum(cast(size as bigint)) * 8 / 1024 FROM sys.database_files where type = 0";

// Each asks on a connection of its own; -1 when that fails.
qint64 WolneMiejsceBazyMB(const TOpcjeLogowMSSQL& opcje, TDostawcaBazy* dostawca = nullptr);
qint64 RozmiarBazyMB(const TOpcjeLogowMSSQL& opcje, TDostawcaBazy* dostawca = nullptr);
