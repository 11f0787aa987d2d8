// Tests that look at what is sent to the server.
#pragma once

#include "testing/db/connections.h"
#include "testing/db/recording_provider.h"
#include "testing/threads.h"

class TTestNagrywany : public TTestWatkow {
protected:
    // Since the last time, in short: "BEGIN; SAVE [T1]; COMMIT". The probe behind each start is left out.
    QString Wyslano() {
        QStringList linie = Serwer.ZabierzZapis();
        linie.removeAll(u"select 0 where 0=1");
        return linie.join(u"; ").remove(u" TRANSACTION"_s);
    }

    TRef<IQVDBConnectionEx> Polacz(bool savepoints = false) {
        auto polaczenie = Baza.Polaczenie(savepoints);
        Serwer.ZabierzZapis();
        return polaczenie;
    }

    TDostawcaNagrywajacy Serwer;
    TBazaTestowa Baza{{u"srv"_s, 0, u"cło"_s, {}, u"tajne"_s, {}}, &Serwer};
};
