// Where files of the program stand. Folders end with a delimiter; an empty text stands for one that cannot be had.
#pragma once

#include "base/core/text.h"

QString DajKatalogProgramu();      // of the running program
QString DajKatalogKonfiguracji();  // settings and keys of this user
QString DajKatalogWspolnychDanych();
QString DajKatalogDanychDomyslny();

// The data folder is settled at the start of the program.
QString DajKatalogDanych();
void UstawKatalogDanych(const QString& katalog);

// Others may write into the temporary folder of the system too, so ours are open to this user only.
QString DajKatalogTymczasowy();
QString DajKatalogTymczasowyFirmy();
QString DajKatalogTymczasowyProcesu();
QString DajPodkatalogDanych(const QString& nazwa, bool sprawdzZapis = false);  // temporary, in spite of its name
QString DajPlikTymczasowy(const QString& rozszerzenie, const QString& nazwa);

bool UtworzKatalog(const QString& katalog);  // with those above it; true also when it exists
bool CzyKatalogZapisywalny(const QString& katalog);
// With all that it holds. The user sees that it takes its time, unless `poCichu`.
bool UsunKatalog(const QString& katalog, bool doKosza = false, bool poCichu = true);

qint64 WolneMiejsceNaDysku(const QString& katalog);  // in bytes; -1 when unknown
QByteArray RodzajDysku(const QString& plik);         // such as "ext4" or "nfs4"; empty when unknown
