#include "platform/sql_monitor.h"
#include "base/model/class_kernel.h"

bool DiagnostykaTransakcjiWlaczona() { return bool(JadroKlas().DajInterfejs<IDiagnostykaTransakcji>()); }

// A failure is news in any transaction.
static void Powiadom(const TPolaczenieBazy& polaczenie, TKrokTransakcji krok, const Exception* blad) {
    const auto diagnostyka = JadroKlas().DajInterfejs<IDiagnostykaTransakcji>();
    if (!diagnostyka) return;
    if (blad)
        diagnostyka->PoBledzie(polaczenie, krok, *blad);
    else if (!polaczenie.ReadOnly)
        diagnostyka->PoKroku(polaczenie, krok);
}

TQVUniSQLMonitor::TQVUniSQLMonitor() { UstawMonitorTransakcji(Powiadom); }

TQVUniSQLMonitor::~TQVUniSQLMonitor() { UstawMonitorTransakcji({}); }
