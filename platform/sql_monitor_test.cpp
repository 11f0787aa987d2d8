#include "base/model/class_kernel.h"
#include "platform/sql_monitor.h"
#include "testing/db/recorded_connections.h"

namespace {

struct TDiagnostyka : TNieliczony, IDiagnostykaTransakcji {
    TDiagnostyka() { JadroKlas().RejestrujInterfejs(*this); }
    ~TDiagnostyka() override { JadroKlas().WyrejestrujInterfejs(*this); }

    void PoKroku(const TPolaczenieBazy&, TKrokTransakcji krok) override { Slyszala += u"SCR"_s[krok]; }
    void PoBledzie(const TPolaczenieBazy&, TKrokTransakcji krok, const Exception& blad) override {
        Slyszala += u"(%1 %2)"_s.arg(u"SCR"_s[krok], blad.Message);
    }
    QString Slyszala;
};

struct MonitorSQL : TTestNagrywany {
    void Zatwierdz() {
        Polaczenie->StartTransaction(QVTILReadCommited, true);
        Polaczenie->Commit();
    }
    const TRef<IQVDBConnection> Polaczenie = Polacz();
};

}  // namespace

TEST_F(MonitorSQL, DonosiOTransakcjachKtoreMogaPisac) {
    const TQVUniSQLMonitor monitor;
    TDiagnostyka diagnostyka;
    Polaczenie->StartReadOnlyTransaction(QVTILReadCommited, true);
    Polaczenie->Commit();
    Zatwierdz();
    Serwer.Zawiedz(u"COMMIT"_s, 50000, u"awaria"_s);
    EXPECT_ANY_THROW(Zatwierdz());
    EXPECT_EQ(diagnostyka.Slyszala, u"SCS(C awaria)R"_s);
}

TEST_F(MonitorSQL, BezDiagnostykiLubMonitoraMilczy) {
    {
        const TQVUniSQLMonitor monitor;
        EXPECT_FALSE(DiagnostykaTransakcjiWlaczona());
        Zatwierdz();
    }
    TDiagnostyka diagnostyka;
    EXPECT_TRUE(DiagnostykaTransakcjiWlaczona());
    Zatwierdz();
    EXPECT_EQ(diagnostyka.Slyszala, QString());
}
