// Finds transactions that stay open too long or end unexpectedly, and tells of them in DiagTransLog.txt in the data
// folder. A file DiagTrans.txt beside the library switches it on; its line "ileminut=10" is the limit.
#pragma once

#include "base/model/lists/lists.h"
#include "base/model/lists/text_list_field.h"
#include "platform/sql_monitor.h"

constexpr int LimitZUstawien = -1;

// A transaction that is open.
class TDaneDiagTransakcji : public TObiekt {
    KLASA(TDaneDiagTransakcji, TObiekt);
    POLE(0, Transakcja, TPoleInt64);  // tells its connection from the others
    POLE(1, GUID, TPoleString);
    POLE(2, KiedyStart, TPoleCardinal);  // a tick in milliseconds
    POLE(3, RamkiStosu, TPoleRawByteString);
    PODOBIEKT(4, ZrzutStosu, TPoleStrList);  // made from the frames only for a report: that is slow
    POLE(5, Wyjatki, TPoleString);

    void ZapamietajStart();
    QString TekstStosu();
};

class TListaDaneDiagTransakcji : public TListaTyp<TDaneDiagTransakcji> {
    LISTA(TListaDaneDiagTransakcji);
};

class TDiagnostykaTransakcji : public TObiektTS, public TNieliczony, public IDiagnostykaTransakcji {
    KLASA(TDiagnostykaTransakcji, TObiektTS);
    PODOBIEKT(0, DaneTransakcji, TListaDaneDiagTransakcji);

    qint64 LimitMs = 0;

    void PoKroku(const TPolaczenieBazy& polaczenie, TKrokTransakcji krok) override;
    void PoBledzie(const TPolaczenieBazy& polaczenie, TKrokTransakcji krok, const Exception& blad) override;
    void Weryfikuj(int limitMs);  // 0 reports all transactions and forgets them

private:
    TZnalezione Znajdz(const TPolaczenieBazy& polaczenie);
};

// For the start list. The folder is the one that may hold DiagTrans.txt.
void WlaczDiagnostykeTransakcji(const QString& katalog);
void WylaczDiagnostykeTransakcji();

void WeryfikujTransakcje(int limitMs);  // does nothing while the diagnostics are off
