#include "services/object_pool.h"
#include "services/class_repository.h"
#include "services/task_thread.h"
#include <algorithm>

using std::chrono::milliseconds;

TPulaObiektow::TPulaObiektow(QString czyjaPula, TRef<IRepozytoriumBazowe> zrodlo, int coIleUsuwacObiekty)
    : FCzyjaPula(std::move(czyjaPula)), FRepozytoriumKlas(zrodlo ? std::move(zrodlo) : DajRepozytoriumKlas()),
      FCoIleUsuwacObiekty(coIleUsuwacObiekty) {}

TPulaObiektow::~TPulaObiektow() { Zakoncz(); }

// ---- Handing out

TRef<IInterface> TPulaObiektow::DajUchwyt(const TOpisInterfejsu& opis, IQVPobierzInt* dostawca, const QString& ident) {
    const TKluczInterfejsu klucz{opis.IID, ident};
    TCechyInterfejsu cechy;
    const std::lock_guard blokada(FLock);
    if (const auto wpis = FLista.find(klucz); wpis != FLista.end()) {
        if (TInstancjaInterfejsu* instancja = wpis->second.DoWydania()) return instancja->Wydaj();
        cechy = wpis->second.Cechy;
    }
    // The constructor may change the list: nothing found above is used below.
    TRef<IInterface> nowa = UtworzInstancje({.Interfejs = opis, .Ident = ident, .NowyObiekt = true}, cechy, dostawca);
    auto* liczona = dynamic_cast<TLiczony*>(nowa.Wsk());
    if (liczona && cechy.TypInstancji != tiSingleCallNoPooling && !FKoniec) Zachowaj(klucz, cechy, *liczona);
    return nowa;
}

TPulaObiektow::TInstancjaInterfejsu* TPulaObiektow::TDaneInterfejsu::DoWydania() {
    const auto pasuje = [this](const TInstancjaInterfejsu& instancja) {
        if (Cechy.TypInstancji == tiSingleCall) return instancja.Wolna();
        return Cechy.TypInstancji == tiSingleton || instancja.ThreadID == IDBiezacegoWatku();
    };
    const auto znaleziona = std::ranges::find_if(Instancje, pasuje);
    return znaleziona == Instancje.end() ? nullptr : &*znaleziona;
}

TRef<IInterface> TPulaObiektow::UtworzInstancje(
    const TZamowienie& zamowienie, TCechyInterfejsu& cechy, IQVPobierzInt* dostawca) {
    return dostawca ? dostawca->DajUchwyt(zamowienie, &cechy) : FRepozytoriumKlas->DajUchwyt(zamowienie, &cechy);
}

static void SprawdzCechy(const QUuid& iid, const TCechyInterfejsu& cechy) {
    if (cechy.TypInstancji > tiSingleCallNoPooling)
        ZglosBladFmt(u"%s: nieobsługiwany typ instancji: %d", {GUIDJakoTekst(iid), int(cechy.TypInstancji)});
    if (cechy.TypInstancji == tiSingleCall && cechy.IleMSekWCache == TCechyInterfejsu::BezKonca)
        ZglosBladFmt(u"%s: nieprawidłowa wartość IleMSekWCache dla tiSingleCall", {GUIDJakoTekst(iid)});
}

void TPulaObiektow::Zachowaj(const TKluczInterfejsu& klucz, const TCechyInterfejsu& cechy, TLiczony& obiekt) {
    SprawdzCechy(klucz.IID, cechy);
    if (!FWatek) FWatek = std::make_unique<TWatekZadan>(tpHigher, u"puli obiektów dla "_s + FCzyjaPula);
    FWatek->PlanujMetode(Metoda<&TPulaObiektow::UsunNieuzywane>(this), {}, FCoIleUsuwacObiekty, /*tylkoGdyBrak=*/true);

    TDaneInterfejsu& wpis = FLista.try_emplace(klucz, TDaneInterfejsu{cechy, {}}).first->second;
    // A ready instance that its source keeps is never free, so it comes here with every request.
    const auto jestTa = [&](const TInstancjaInterfejsu& instancja) { return instancja.Obiekt.Wsk() == &obiekt; };
    if (std::ranges::none_of(wpis.Instancje, jestTa))
        wpis.Instancje.emplace_back(obiekt, wpis.Cechy.TypInstancji).Wydaj();
}

// A singleton does not clean itself: another thread may be given it at that very moment.
TPulaObiektow::TInstancjaInterfejsu::TInstancjaInterfejsu(TLiczony& obiekt, TTypInstancjiInt typ)
    : Obiekt(&obiekt), ThreadID(IDBiezacegoWatku()),
      FPulowany(typ == tiSingleton ? nullptr : dynamic_cast<IPulowany*>(&obiekt)) {}

TPulaObiektow::TInstancjaInterfejsu::~TInstancjaInterfejsu() {
    if (FPulowany) FPulowany->OdlaczOdPuli();
}

TRef<IInterface> TPulaObiektow::TInstancjaInterfejsu::Wydaj() {
    TRef<IInterface> wydana = Obiekt;
    OstUzywana = TZegar::now();
    if (FPulowany) FPulowany->OznaczZPuli();
    return wydana;
}

// ---- Letting go

void TPulaObiektow::OproznijPuleObiektow() {
    decltype(FLista) wyjete;
    const std::lock_guard blokada(FLock);
    wyjete.swap(FLista);
}

void TPulaObiektow::UsunWgIID(const std::vector<QUuid>& iidy) {
    TListaInstancjiInt wyjete;
    const std::lock_guard blokada(FLock);
    for (auto& [klucz, wpis] : FLista)
        if (std::ranges::find(iidy, klucz.IID) != iidy.end()) wyjete.splice(wyjete.end(), wpis.Instancje);
    std::erase_if(FLista, [](const auto& para) { return para.second.Instancje.empty(); });
}

void TPulaObiektow::Zakoncz() {
    std::unique_ptr<TWatekZadan> watek;
    {
        const std::lock_guard blokada(FLock);
        FKoniec = true;
        watek = std::move(FWatek);
    }
    // An instance that the cleaning frees may hold the pool's last reference, and no thread can wait for itself.
    if (watek && watek->ThreadID() == IDBiezacegoWatku())
        TWatekZadan::Autodestrukcja(std::move(watek));
    else
        watek.reset();
    OproznijPuleObiektow();
}

// On the pool's thread. The instances are freed last of all, since the pool itself may end with them.
void TPulaObiektow::UsunNieuzywane(IWatekZadan& watek, const TVariant&) {
    TListaInstancjiInt wyjete;
    const std::lock_guard blokada(FLock);
    if (FKoniec) return;

    // Never later than the interval: one planned cleaning then serves all entries, also those yet to come.
    TZegar::duration nastepne = milliseconds(FCoIleUsuwacObiekty);
    for (auto& [klucz, wpis] : FLista)
        nastepne = std::min(nastepne, wpis.WyjmijPrzeterminowane(wyjete));
    std::erase_if(FLista, [](const auto& para) { return para.second.Instancje.empty(); });
    if (FLista.empty()) return;

    const int opoznienie =
        wyjete.empty() ? int(std::chrono::ceil<milliseconds>(nastepne).count()) : 0;  // what those held is free now
    watek.Przeplanuj(Metoda<&TPulaObiektow::UsunNieuzywane>(this), {}, opoznienie, /*dodajGdyBrak=*/true);
}

TPulaObiektow::TZegar::duration TPulaObiektow::TDaneInterfejsu::WyjmijPrzeterminowane(TListaInstancjiInt& wyjete) {
    TZegar::duration najblizszy = TZegar::duration::max();
    if (Cechy.IleMSekWCache == TCechyInterfejsu::BezKonca) return najblizszy;

    const TZegar::time_point teraz = TZegar::now();
    for (auto nastepna = Instancje.begin(); nastepna != Instancje.end();) {
        const auto instancja = nastepna++;
        const TZegar::duration zostalo = instancja->OstUzywana + milliseconds(Cechy.IleMSekWCache) - teraz;
        if (!instancja->Wolna())
            instancja->OstUzywana = teraz;
        else if (zostalo < TZegar::duration::zero())
            wyjete.splice(wyjete.end(), Instancje, instancja);
        else
            najblizszy = std::min(najblizszy, zostalo);
    }
    return najblizszy;
}
