#include "base/serialization/byte_sink.h"
#include "base/core/errors.h"
#include "base/system/streams.h"

constexpr qsizetype PierwszyRozmiar = 256;
constexpr qsizetype PelnyBlok = 65536;

TUjscie::~TUjscie() {
    WykonajMimoBledow(u"TUjscie", [this] { Oproznij(); });
}

QByteArray TUjscie::DajWynik() {
    FBufor.resize(FGdzie - FPoczatek);
    FPoczatek = FGdzie = FKoniec = nullptr;
    return std::exchange(FBufor, {});
}

void TUjscie::Oproznij() {
    if (!FStrumien || FGdzie == FPoczatek) return;
    const char* koniec = std::exchange(FGdzie, FPoczatek);  // first: what a stream has refused is not offered again
    FStrumien->WriteBuffer({FPoczatek, koniec});
}

void TUjscie::Powieksz(qsizetype ile) {
    if (FBufor.size() >= PelnyBlok) Oproznij();
    if (FKoniec - FGdzie >= ile) return;
    const qsizetype zajete = FGdzie - FPoczatek;
    FBufor.resize(std::max({PierwszyRozmiar, zajete + ile, 2 * FBufor.size()}));
    FPoczatek = FBufor.data();
    FGdzie = FPoczatek + zajete;
    FKoniec = FPoczatek + FBufor.size();
}

void TUjscie::DopiszDuze(QByteArrayView bajty) {
    if (FStrumien && bajty.size() >= PelnyBlok) {
        Oproznij();
        FStrumien->WriteBuffer(bajty);
    } else {
        std::memcpy(Miejsce(bajty.size()), bajty.data(), std::size_t(bajty.size()));
        FGdzie += bajty.size();
    }
}
