#include "services/class_repository.h"
#include "base/core/user_port.h"
#include "services/controller.h"

void IRepozytoriumKlas::ZglosBrakWpisu(const QUuid& iid, const QString& ident) {
    const QString tekst = Format(u"interfejs %s nieodnaleziony w repozytorium", {GUIDJakoTekst(iid)});
    ZglosBlad(ident.isEmpty() ? tekst : tekst + u" z identyfikatorem: "_s + ident);
}

void TRepozytoriumKlas::RejestrujObiekt(TDaneObiektu dane) {
    if (!dane.Klasa && !dane.Konstruktor)
        ZglosBladFmt(u"brak klasy i konstruktora interfejsu %s", {GUIDJakoTekst(dane.GUID)});
    const TWpis wpis = std::make_shared<const TDaneObiektu>(std::move(dane));
    const std::lock_guard blokada(FLock);
    FLista.try_emplace({wpis->GUID, wpis->Identyfikator}, wpis);
}

void TRepozytoriumKlas::WyrejestrujObiekt(const QUuid& iid, const QString& ident) {
    decltype(FLista)::node_type wyjety;  // freed after the lock
    const std::lock_guard blokada(FLock);
    wyjety = FLista.extract({iid, ident});
}

void TRepozytoriumKlas::WyrejestrujInterfejsyKlasy(const TKlasaUslugi& klasa) {
    WyrejestrujObiekty([&](const TDaneObiektu& dane) { return dane.Klasa == &klasa && dane.Identyfikator.isEmpty(); });
}

void TRepozytoriumKlas::WyrejestrujObiekty(const std::function<bool(const TDaneObiektu&)>& warunek) {
    for (std::vector<TWpis> wpisy = Wpisy(); !wpisy.empty(); wpisy.pop_back()) {
        const TDaneObiektu& dane = *wpisy.back();
        if (!warunek || warunek(dane)) WyrejestrujObiekt(dane.GUID, dane.Identyfikator);
    }
}

TRef<IInterface> TRepozytoriumKlas::DajUchwyt(const TZamowienie& zamowienie, TCechyInterfejsu*) {
    const TWpis wpis = Wpis(zamowienie.Interfejs.IID, zamowienie.Ident);
    if (!wpis) return nullptr;
    TZamowienie zOwnerem = zamowienie;
    if (!zOwnerem.Owner) zOwnerem.Owner = FOwner;
    TRef<IInterface> instancja = wpis->Utworz(zOwnerem);
    if (!instancja || !zamowienie.Interfejs.Jest(*instancja)) return nullptr;
    return instancja;
}

bool TRepozytoriumKlas::JestZarejestrowany(const QUuid& iid, const QString& ident) const {
    return Wpis(iid, ident) != nullptr;
}

TKonstruktor TRepozytoriumKlas::DajKonstruktor(const QUuid& iid, const QString& ident) const {
    const TWpis wpis = Wpis(iid, ident);
    return wpis ? wpis->Konstruktor : nullptr;
}

QStringList TRepozytoriumKlas::DajListeIdentyfikatorow(const QUuid& iid) const {
    QStringList identyfikatory;
    for (const TWpis& wpis : Wpisy())
        if (wpis->GUID == iid) identyfikatory += wpis->Identyfikator;
    return identyfikatory;
}

std::optional<QUuid> TRepozytoriumKlas::DajIIDWgKlasy(const TKlasaUslugi& klasa) const {
    for (const TWpis& wpis : Wpisy())
        if (wpis->Klasa == &klasa) return wpis->GUID;
    return std::nullopt;
}

TRepozytoriumKlas::TWpis TRepozytoriumKlas::Wpis(const QUuid& iid, const QString& ident) const {
    const std::lock_guard blokada(FLock);
    const auto miejsce = FLista.find({iid, ident});
    return miejsce != FLista.end() ? miejsce->second : nullptr;
}

TRepozytoriumKlas::TWpis TRepozytoriumKlas::PierwszyWpis(const QUuid& iid) const {
    const std::lock_guard blokada(FLock);
    const auto miejsce = FLista.lower_bound({iid, {}});
    return miejsce != FLista.end() && miejsce->first.IID == iid ? miejsce->second : nullptr;
}

std::vector<TRepozytoriumKlas::TWpis> TRepozytoriumKlas::Wpisy() const {
    const std::lock_guard blokada(FLock);
    std::vector<TWpis> wpisy;
    wpisy.reserve(FLista.size());
    for (const auto& [klucz, wpis] : FLista)
        wpisy.push_back(wpis);
    return wpisy;
}

// ---- Of the process

namespace {

struct TWspolneRepozytorium {
    TRef<TKontroler> Kontroler;
    TRef<TRepozytoriumKlas> Repozytorium;
};

constinit std::mutex ZamekWspolnych;
constinit TWspolneRepozytorium* WspolneRepozytorium = nullptr;

TWspolneRepozytorium DajWspolne() {
    const std::lock_guard blokada(ZamekWspolnych);
    if (!WspolneRepozytorium) {
        const TRef<TKontroler> kontroler = Utworz<TKontroler>();
        WspolneRepozytorium = new TWspolneRepozytorium{kontroler, Utworz<TRepozytoriumKlas>(kontroler.Wsk())};
    }
    return *WspolneRepozytorium;
}

}  // namespace

TRef<IRepozytoriumKlas> DajRepozytoriumKlas() { return DajWspolne().Repozytorium; }
TRef<TKontroler> DajKontroler() { return DajWspolne().Kontroler; }

void InicjujRepozytoriumKlas() { DajWspolne(); }

void ZwolnijRepozytoriumKlas() {
    // Emptied while they can still be asked for: what ends now may want to unregister itself.
    const TWspolneRepozytorium wspolne = DajWspolne();
    try {
        wspolne.Repozytorium->WyrejestrujObiekty();
        wspolne.Kontroler->Zakoncz();
    } catch (const std::exception& blad) {
        const QString tekst = u"Błąd zwalniania repozytorium klas w finalization"_s;
        ZapiszWLogu(tekst, blad);
        PortUzytkownika().PokazKomunikat(u"Uwaga!"_s, tekst, rkOstrzezenie);
    }
    const std::lock_guard blokada(ZamekWspolnych);
    delete std::exchange(WspolneRepozytorium, nullptr);
}
