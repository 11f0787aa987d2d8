#include "db/transaction.h"
#include <QScopeGuard>

TTransakcja::TTransakcja(
    TRef<IQVDBConnection> polaczenie, TStart start, TQVTransIsolationLevel poziom, bool sprawdzPoziom)
    : FPolaczenie(std::move(polaczenie)) {
    if (!FPolaczenie) ZglosBlad(u"transakcja nie ma połączenia z bazą danych"_s);
    (*FPolaczenie.*start)(poziom, sprawdzPoziom);
    FPoziom = FPolaczenie->IlePoziomow();
}

TTransakcja TTransakcja::TylkoDoOdczytu(
    TRef<IQVDBConnection> polaczenie, TQVTransIsolationLevel poziom, bool sprawdzPoziom) {
    return {std::move(polaczenie), &IQVDBConnection::StartReadOnlyTransaction, poziom, sprawdzPoziom};
}

TTransakcja::TTransakcja(TTransakcja&& inna) noexcept
    : FPolaczenie(std::move(inna.FPolaczenie)), FPoziom(std::exchange(inna.FPoziom, 0)) {}

// Cancels at once, not at the end of the scope: by then another level may have come and gone in this one's place.
void TTransakcja::Commit() {
    if (FPoziom == 0) ZglosBlad(u"transakcja nie jest aktywna"_s);
    const auto anuluj = qScopeGuard([&] { AnulujMimoBledow(); });
    // The connection commits whichever level is the innermost: another one's work, while this one's is lost.
    if (FPolaczenie->IlePoziomow() != FPoziom) ZglosBlad(u"poziomy transakcji zakończono w złej kolejności"_s);
    FPolaczenie->Commit();
}

void TTransakcja::Cancel() {
    if (std::exchange(FPoziom, 0) > 0) FPolaczenie->CancelTransaction();
}

void TTransakcja::AnulujMimoBledow() noexcept {
    if (FPoziom > 0) WykonajMimoBledow(u"CancelTransaction", [&] { Cancel(); });
}
