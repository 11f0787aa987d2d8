/*
 * Gives services the interfaces they share, fetched on first use and kept until the instance
 * returns to its pool, the current time, and new objects. These are created under one overlay that
 * points back to the service.
 */
#include "persistence/facade/base_services.h"
#include "services/interfaces/task_thread.h"
#include "services/object_overlay.h"

TQVUslugiBazowe::TQVUslugiBazowe(IInterface* owner) : TObiektPlatformyRC(owner) {}

TQVUslugiBazowe::~TQVUslugiBazowe() {
    // The overlay may outlive the service, so its pointer back is cleared.
    if (FNakladkaObiekt) FNakladkaObiekt->QVDostep = nullptr;
}

// A reference to itself is not kept: the service would never be freed.
template<class I> TRef<I> TQVUslugiBazowe::DajZachowany(TRef<I>& zachowany) {
    if (auto* wlasny = dynamic_cast<I*>(this)) return wlasny;
    DajInterfejsGdyBrak(zachowany);
    return zachowany;
}

TRef<ICentrumWiad> TQVUslugiBazowe::DajCentrumWiad() { return DajZachowany(FCentrumWiad); }
TRef<IWatekZadan> TQVUslugiBazowe::DajWatekZadan() { return DajZachowany(FWatekZadan); }

TDateTime TQVUslugiBazowe::DajBiezacyCzas() {
    // The database's clock comes first, then a time server, and the local clock only without
    // either.
    if (const TRef<IQVDatabase> baza = DajBaze()) return baza->GetServerDateTime();
    if (const TRef<ISerwerCzasu> serwer = DajInterfejs<ISerwerCzasu>()) return serwer->DajBiezacyCzas();
    return Now();
}

std::unique_ptr<TPole> TQVUslugiBazowe::QVCreateObject(const TKlasa& klasa) {
    if (!FNakladkaObiekt) {
        FNakladkaObiekt = Utworz<TNakladkaObiekt>();
        FNakladkaObiekt->QVDostep = this;
    }
    return klasa.Utworz(FNakladkaObiekt.Wsk());
}

void TQVUslugiBazowe::OddajDoPuli() {
    FCentrumWiad = {};
    FWatekZadan = {};
    TObiektPlatformyRC::OddajDoPuli();
}
