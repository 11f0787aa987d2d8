#include "db/transaction.h"
#include <QScopeGuard>

TTransakcja::TTransakcja(
    TRef<IQVDBConnection> polaczenie, TStart start, TQVTransIsolationLevel poziom, bool sprawdzPoziom)
    : FPolaczenie(std::move(polaczenie)) {
    if (!FPolaczenie) ZglosBlad(u"transakcja nie ma połączenia z bazą danych"_s);
    (*FPolaczenie.*start)(poziom, sprawdzPoziom);
}

TTransakcja TTransakcja::TylkoDoOdczytu(
    TRef<IQVDBConnection> polaczenie, TQVTransIsolationLevel poziom, bool sprawdzPoziom) {
    return {std::move(polaczenie), &IQVDBConnection::StartReadOnlyTransaction, poziom, sprawdzPoziom};
}

TTransakcja::TTransakcja(TTransakcja&& inna) noexcept
    : FPolaczenie(std::move(inna.FPolaczenie)), FOtwarta(std::exchange(inna.FOtwarta, false)) {}

// Cancels at once, not at the end of the scope: by then another level may have come and gone in this one's place.
void TTransakcja::Commit() {
    if (!FOtwarta) ZglosBlad(u"transakcja nie jest aktywna"_s);
    const auto anuluj = qScopeGuard([&] { AnulujMimoBledow(); });
    FPolaczenie->Commit();
}

void TTransakcja::Cancel() {
    if (std::exchange(FOtwarta, false)) FPolaczenie->CancelTransaction();
}

void TTransakcja::AnulujMimoBledow() noexcept {
    WykonajMimoBledow(u"CancelTransaction", [&] { Cancel(); });
}
