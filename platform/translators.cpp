#include "platform/translators.h"
#include "platform/handler_base.h"
#include <QScopedValueRollback>

static constinit thread_local ITlumacz* Biezacy = nullptr;

ITlumacz* AktTlumacz() { return Biezacy; }

TZTlumaczem::TZTlumaczem(ITlumacz& tlumacz) : FTlumacz(&tlumacz), FPoprzedni(std::exchange(Biezacy, &tlumacz)) {}

TZTlumaczem::~TZTlumaczem() { Biezacy = FPoprzedni; }

TTlumaczObslKom::TTlumaczObslKom(TObslugaKomunikatowBazowa& obsluga, TRef<ICentrumWiad> centrum)
    : FObsluga(obsluga), FCentrum(std::move(centrum)) {}

int TTlumaczObslKom::OdbierzWiad(const QByteArray& adres, const QByteArray& dane, IOdbiorcaWiad* nadawca) {
    const TZTlumaczem zTlumaczem(*this);
    const QScopedValueRollback naCzasDoreczenia(FNadawca, nadawca);
    return FObsluga.OdebranieWiad(adres, dane);
}

void TTlumaczObslKom::Odpowiedz(const char* adres, const char* dane) {
    if (FNadawca) FNadawca->OdbierzWiad(adres, dane, this);
}

std::int32_t TTlumaczObslKom::WyslijPrzezCentrum(const char* adres, const char* dane) {
    return WyslijPrzezCentrumDo(adres, dane, this);
}

std::int32_t TTlumaczObslKom::WyslijPrzezCentrumDo(const char* adres, const char* dane, IOdbiorcaWiad* odbiorca) {
    return FCentrum->WyslijWiad(PolskiAnsiNaString(adres), PolskiAnsiNaString(dane), odbiorca);
}

void TTlumaczObslKom::NadajPrzezCentrum(const char* adres, const char* dane) {
    FCentrum->NadajWiad(PolskiAnsiNaString(adres), PolskiAnsiNaString(dane));
}
