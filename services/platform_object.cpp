#include "services/platform_object.h"
#include "base/records/error_reporting.h"

TObiektPlatformy::~TObiektPlatformy() {
    WykonajMimoBledow(u"Zwolniono obiekt w użyciu", [this] { SprawdzZwolnienie(); });
}

void TObiektPlatformy::SprawdzZwolnienie() const {
    if (FRefCount != 0) ZglosBlad(NazwaTypu(typeid(*this)) + u".Destroy"_s);
}

int TObiektPlatformy::ZapiszWyjatek(const QString& tekst, bool pokaz, const QString& naglowek, bool logujStos) {
    // Looked for each time: errors are rare, and a singleton records them on several threads.
    if (const TRef<IZapisWyjatku> zapis = DajInterfejs<IZapisWyjatku>())
        return zapis->ZapiszWyjatek(tekst, pokaz, naglowek, logujStos);
    ZapiszWyjatekWLogu(tekst, naglowek);
    return 0;
}

TRef<IInterface> TObiektPlatformy::DajInterfejsWgOpisu(const TOpisInterfejsu& opis, const QString& ident) {
    return JestCacheInterfejsow() ? FCacheInterfejsy.DajInterfejs(opis, FOwner, ident)
                                  : DajInterfejsObiektu(opis, FOwner, ident);
}

bool TObiektPlatformy::JestInterfejsWgOpisu(const TOpisInterfejsu& opis, const QString& ident) {
    return FCacheInterfejsy.JestInterfejs(opis, FOwner, ident);
}

int TObiektPlatformy::AddRef() {
    ++FRefCount;
    return -1;
}

int TObiektPlatformy::Release() {
    --FRefCount;
    return -1;
}

void TObiektPlatformy::OddajDoPuli() { FCacheInterfejsy.Oproznij(); }

TObiektPlatformyRC::TObiektPlatformyRC(IInterface* owner) : TObiektPlatformy(owner) {
    FRefCount = 1;  // the reference that Utworz returns
}

TObiektPlatformyRC::~TObiektPlatformyRC() {
    FRefCount = 0;  // that reference is still counted when a descendant's constructor fails
}

int TObiektPlatformyRC::AddRef() {
    ++FRefCount;
    return TLiczony::AddRef();
}

// Two counts, because the pool takes an object for free once TLiczony's is 1. Ours falls first and tells who is the
// last user; that one cleans the object while the pool still sees it in use.
int TObiektPlatformyRC::Release() {
    if (--FRefCount == 1 && FZPuli.exchange(false))
        WykonajMimoBledow(u"Błąd zwalniania interfejsu", [this] { OddajDoPuli(); });
    return TLiczony::Release();
}

TRef<IInterface> TObiektPlatformyAggregate::DajInterfejsWgOpisu(const TOpisInterfejsu& opis, const QString& ident) {
    return DajInterfejsObiektu(opis, FKontroler, ident);
}

bool TObiektPlatformyAggregate::JestInterfejsWgOpisu(const TOpisInterfejsu& opis, const QString& ident) {
    if (FKontroler && opis.Jest(*FKontroler)) return true;
    IQVDostep* dostep = DostepKontrolera();
    return dostep && dostep->JestInterfejsWgOpisu(opis, ident);
}

TObiekt* TObiektPlatformyAggregate::DajKonfigProg() {
    IQVDostep* dostep = DostepKontrolera();
    return dostep ? dostep->DajKonfigProg() : nullptr;
}

TObiekt* TObiektPlatformyAggregate::DajKonfigUzyt() {
    IQVDostep* dostep = DostepKontrolera();
    return dostep ? dostep->DajKonfigUzyt() : nullptr;
}
