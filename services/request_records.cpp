#include "services/request_records.h"
#include "base/text/numbers.h"
#include "base/text/unique_ids.h"

KLASA_DEF(TDanePlugBazowe);  // not registered: a base of others
KLASA_DEF(TDanePlugBazoweDB);

TRef<IInterface> TDanePlugBazoweDB::Polaczenie(const TOpisInterfejsu& opis) const {
    if (QVDBConnection().isEmpty()) return nullptr;
    TRef<IInterface> polaczenie = TekstNaPolaczenie(QVDBConnection());
    // "None" would let the service work outside the transaction that the caller relies on.
    if (polaczenie && !opis.Jest(*polaczenie)) ZglosBrakInterfejsu(opis.IID);
    return polaczenie;
}
