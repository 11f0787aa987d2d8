#include "services/access.h"
#include "base/model/class_kernel.h"
#include <mutex>

QString TObslugaInterfejsow::KodujIdentGeneryczny(const QString& nazwa, const QString& ident) {
    return nazwa + u'|' + ident;
}

TObslugaInterfejsow::TIdent TObslugaInterfejsow::DekodujIdent(const QString& ident) {
    if (const qsizetype kreska = ident.indexOf(u'|'); kreska >= 0) return {ident.left(kreska), ident.mid(kreska + 1)};
    return ident.contains(u'<') ? TIdent{ident, {}} : TIdent{{}, ident};
}

namespace {

struct TDostepDomyslny {
    std::mutex Zamek;
    TRef<IQVDostep> Dostep;
};

TDostepDomyslny& Domyslny() {
    static TDostepDomyslny& domyslny = *new TDostepDomyslny;  // never freed: it may outlive what it refers to
    return domyslny;
}

TObiekt* DajKonfigDla(IInterface* obiekt, TObiekt* (IQVDostep::*dajKonfig)()) {
    if (auto* wlasny = dynamic_cast<IQVDostep*>(obiekt))
        if (TObiekt* konfig = (wlasny->*dajKonfig)()) return konfig;
    const TRef<IQVDostep> domyslny = DostepDomyslny();
    return domyslny ? (*domyslny.*dajKonfig)() : nullptr;
}

}  // namespace

void UstawDostepDomyslny(TRef<IQVDostep> dostep) {
    const std::lock_guard blokada(Domyslny().Zamek);
    std::swap(Domyslny().Dostep, dostep);  // the previous one is let go after the lock
}

TRef<IQVDostep> DostepDomyslny() {
    const std::lock_guard blokada(Domyslny().Zamek);
    return Domyslny().Dostep;
}

TRef<IInterface> DajInterfejsObiektu(const TOpisInterfejsu& opis, IInterface* obiekt, const QString& ident) {
    if (obiekt && opis.Jest(*obiekt)) return obiekt;
    auto* wlasny = dynamic_cast<IQVDostep*>(obiekt);
    if (wlasny)
        if (TRef<IInterface> interfejs = wlasny->DajInterfejsWgOpisu(opis, ident)) return interfejs;
    if (const TRef<IQVDostep> domyslny = DostepDomyslny(); domyslny && domyslny.Wsk() != wlasny)
        if (TRef<IInterface> interfejs = domyslny->DajInterfejsWgOpisu(opis, ident)) return interfejs;
    return JadroKlas().DajInterfejs(opis);
}

bool JestInterfejsObiektu(const TOpisInterfejsu& opis, IInterface* obiekt, const QString& ident) {
    if (obiekt && opis.Jest(*obiekt)) return true;
    auto* wlasny = dynamic_cast<IQVDostep*>(obiekt);
    if (wlasny && wlasny->JestInterfejsWgOpisu(opis, ident)) return true;
    const TRef<IQVDostep> domyslny = DostepDomyslny();
    return (domyslny && domyslny->JestInterfejsWgOpisu(opis, ident)) || JadroKlas().DajInterfejs(opis);
}

TObiekt* DajKonfigProgDla(IInterface* obiekt) { return DajKonfigDla(obiekt, &IQVDostep::DajKonfigProg); }
TObiekt* DajKonfigUzytDla(IInterface* obiekt) { return DajKonfigDla(obiekt, &IQVDostep::DajKonfigUzyt); }

TDateTime DajDateZSerweraCzasu(bool wymagany) {
    if (const TRef<ISerwerCzasu> serwer = JadroKlas().DajInterfejs<ISerwerCzasu>()) return serwer->DajBiezacaDate();
    if (wymagany) ZglosBrakInterfejsu(ISerwerCzasu::IID);
    return Now().Data();
}
