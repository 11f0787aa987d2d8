#include "base/model/class_kernel.h"
#include "base/model/lists/lists.h"
#include "base/model/memory.h"
#include "base/model/memory_tracer.h"
#include "base/model/objects/copying.h"
#include <algorithm>
#include <thread>

KLASA_POLA_DEF(TObiektBazowy);

// Names an object that stands in another one by its path, which says more than its class.
void TObiektBazowy::BledneWywolanie(QStringView metoda) const {
    ZglosBladFmt(u"Błędne wywołanie %s.%s", {FRodzic ? DajSciezkeDoSiebie() : Klasa().Nazwa().toString(), metoda});
}

bool TObiektBazowy::GetMaWartosc(int nrPola) const {
    const TBlokada blokada(*this);
    return PoleNiepuste(nrPola);
}

void TObiektBazowy::SetMaWartosc(int nrPola, bool ma) {
    const TBlokada blokada(*this);
    UstawNiepuste(nrPola, ma);
}

bool TObiektBazowy::SaJakiesDane(int nrPola) const {
    const TBlokada blokada(*this);
    return PoleMaDaneDoZapisu(nrPola);
}

QString TObiektBazowy::NazwaEdycjiPolaNr(int) const { return Klasa().Nazwa().sliced(1).toString(); }

qint64 TObiektBazowy::ZajmowanaPamiec() const { return TPole::ZajmowanaPamiec() + PamiecTablicy(4, FListaRef.Ile()); }

bool TObiektBazowy::StoiW(const TObiektBazowy& calosc) const {
    const TObiektBazowy* rodzic = FRodzic;
    while (rodzic && rodzic != &calosc)
        rodzic = rodzic->FRodzic;
    return rodzic;
}

TObiektBazowy::TObiektBazowy(TObiektBazowy* rodzic) : FRodzic(rodzic) {
    if (rodzic) rodzic->DodajReferencje(*this);
    if (TQVOKMemTracer* sledzenie = TQVOKMemTracer::Aktywny()) sledzenie->UtworzonoObiekt(*this);
}

void TObiektBazowy::ZglosKoniec() const {
    if (TQVOKMemTracer* sledzenie = TQVOKMemTracer::Aktywny()) sledzenie->ZwolnionoObiekt(*this);
}

const TObiektBazowy& TObiektBazowy::DajKorzen() const {
    const TObiektBazowy* korzen = this;
    while (korzen->FRodzic)
        korzen = korzen->FRodzic;
    return *korzen;
}

TObiektBazowy* TObiektBazowy::DajRodzica(const TKlasa& klasa) const {
    TObiektBazowy* rodzic = FRodzic;
    while (rodzic && !rodzic->Klasa().DziedziczyPo(klasa))
        rodzic = rodzic->FRodzic;
    return rodzic;
}

// What fails is logged, and the end goes on.
static void WykonajKrokKonca(const TObiektBazowy& obiekt, QStringView nazwa, auto krok) noexcept {
    try {
        krok();
    } catch (const std::exception& blad) {
        WykonajMimoBledow(obiekt.Klasa().Nazwa(), [&] {
            const QString sciezka = obiekt.DajSciezkeDoSiebie();
            ZapiszWLogu(Format(u"Wyjątek w %s w %s.Destroy (%s)", {nazwa, obiekt.Klasa().Nazwa(), sciezka}), blad);
        });
    }
}

// Called by the destructor of the object's own class: later its virtual functions and members would be gone.
void TObiektBazowy::Zakoncz() noexcept {
    if (std::exchange(FZakonczony, true)) return;
    ZglosKoniec();
    ZwolnijReferencje();
    WykonajKrokKonca(*this, u"ZerujDane", [&] { ZerujDane(); });  // first: a part needs the lock of its parent for it
    const TBlokada blokada(*this);
    UstawWlasciciela(nullptr);
}

void TObiektBazowy::ZwolnijReferencje() {
    for (;;) {
        std::unique_lock<std::recursive_mutex> jegoBlokada;
        TWskazujacy* kto = WyjmijWskazujacego(jegoBlokada);
        if (!kto) return;
        WykonajKrokKonca(*this, u"ZwolnijReferencje", [&] { kto->ZerujRefDo(*this); });
    }
}

void TObiektBazowy::UstawWlasciciela(TObiektBazowy* wlasciciel) {
    if (FRodzic) FRodzic->UsunReferencje(*this);
    FRodzic = wlasciciel;
}

// One lock for the referrers of all shared objects, not the object's own: two objects that start to refer
// to each other at the same time would wait for each other. Nothing else is waited for while it is held.
std::unique_lock<std::mutex> TObiektBazowy::ZablokujReferencje() const {
    static std::mutex zamek;
    return Zamek() ? std::unique_lock(zamek) : std::unique_lock<std::mutex>();
}

bool TObiektBazowy::DodajReferencje(TWskazujacy& kto) {
    const auto blokada = ZablokujReferencje();
    return FListaRef.Dodaj(kto);
}

void TObiektBazowy::UsunReferencje(TWskazujacy& kto) {
    const auto blokada = ZablokujReferencje();
    FListaRef.Usun(kto);
}

void TObiektBazowy::ZwolnijLinki() {
    ZwolnijReferencje();
    if (auto* wskazniki = Jako<TListaWskObiektow>(this)) {
        wskazniki->ZerujDane();
    } else if (auto* lista = Jako<TListaZObiektami>(this)) {
        for (TObiektBazowy& element : *lista)
            element.ZwolnijLinki();
    } else if (auto* obiekt = Jako<TObiekt>(this)) {
        for (int nrPola = 0; nrPola <= obiekt->OstUzywanePole(); ++nrPola) {
            TPole* pole = obiekt->PoleLubNic(nrPola);
            if (auto* podobiekt = Jako<TObiektBazowy>(pole)) podobiekt->ZwolnijLinki();
            if (Jako<TPoleWskObiektu>(pole)) obiekt->SetMaWartosc(nrPola, false);
        }
    }
}

bool TObiektBazowy::MaRefOd(const TWskazujacy& kto) const {
    const auto blokada = ZablokujReferencje();
    return FListaRef.Zawiera(kto);
}

// A referrer is sure to live only while it is in the list or its lock is held, so it goes from the one to the other.
// Its lock cannot be waited for: whoever holds it may be about to free the referrer, and the lock with it.
TWskazujacy* TObiektBazowy::WyjmijWskazujacego(std::unique_lock<std::recursive_mutex>& jegoBlokada) {
    for (;; std::this_thread::sleep_for(std::chrono::microseconds(50))) {
        const auto blokada = ZablokujReferencje();
        TWskazujacy* kto = FListaRef.Dowolny();
        if (!kto) return nullptr;
        if (std::recursive_mutex* zamek = kto->Zamek()) {
            jegoBlokada = std::unique_lock(*zamek, std::try_to_lock);
            if (!jegoBlokada) continue;
        }
        FListaRef.Usun(*kto);
        return kto;
    }
}

void TObiektBazowy::ZerujRefDo(TObiektBazowy& obiekt) {
    if (&obiekt == FRodzic) FRodzic = nullptr;
}

bool TObiektBazowy::MoznaPorownywacZ(const TPole& inne, const TPorownywaczDanych* porownywacz) const {
    return TPole::MoznaPorownywacZ(inne, porownywacz) || (porownywacz && porownywacz->Opcje.Tryb == tpdPolaPrzodka);
}

int TObiektBazowy::Porownaj(const TPole& inne, TPorownywaczDanych* porownywacz) const {
    if (&inne == this) return 0;
    const auto* obiekt = Jako<TObiektBazowy>(&inne);
    if (!obiekt) return PorownajZInnymRodzajem(inne, porownywacz);
    return porownywacz ? WykonajPorownanie(*obiekt, *porownywacz) : PorownajZObiektem(*obiekt, {});
}

int TObiektBazowy::PorownajDanePrzodkow(const TPole& inne, TPorownywaczDanych* porownywacz) const {
    const auto& obiekt = JakoLubBlad<TObiektBazowy>(inne);
    return porownywacz ? WykonajPorownanie(obiekt, *porownywacz) : PorownajZObiektem(obiekt, {.Tryb = tpdPolaPrzodka});
}

int TObiektBazowy::PorownajZObiektem(const TObiektBazowy& obiekt, const TOpcjePorownania& opcje) const {
    if (&obiekt == this) return 0;
    const TBlokada blokada(*this, obiekt);
    TPorownywaczDanych porownywacz(this, &obiekt, opcje);
    return WykonajPorownanie(obiekt, porownywacz);
}

int TObiektBazowy::PorownajWgPol(const TObiektBazowy& obiekt, TStale pola, TRozmiarLiter rozmLiter, quint32 localeID,
    TPorownywaczDanych* porownywacz) const {
    if (&obiekt == this) return 0;
    if (porownywacz) return WykonajPorownWgPol(obiekt, pola, *porownywacz);
    const TBlokada blokada(*this, obiekt);
    TPorownywaczDanych wlasny(this, &obiekt, {.RozmLiter = rozmLiter, .LocaleID = localeID});
    return WykonajPorownWgPol(obiekt, pola, wlasny);
}

int TObiektBazowy::PorownajOproczPol(const TObiektBazowy& obiekt, TStale pomijane, TRozmiarLiter rozmLiter,
    quint32 localeID, TPorownywaczDanych* porownywacz) const {
    if (&obiekt == this) return 0;
    if (porownywacz) return WykonajPorownOproczPol(obiekt, pomijane, *porownywacz);
    const TBlokada blokada(*this, obiekt);
    TPorownywaczDanych wlasny(this, &obiekt, {.RozmLiter = rozmLiter, .LocaleID = localeID});
    return WykonajPorownOproczPol(obiekt, pomijane, wlasny);
}

int TObiektBazowy::WykonajPorownWgPol(const TObiektBazowy&, TStale, TPorownywaczDanych&) const {
    TObiektBazowy::BledneWywolanie(u"WykonajPorownWgPol");
}

int TObiektBazowy::WykonajPorownOproczPol(const TObiektBazowy&, TStale, TPorownywaczDanych&) const {
    TObiektBazowy::BledneWywolanie(u"WykonajPorownOproczPol");
}

int TObiektBazowy::PorownajPoleNrZCecha(int, const TStala&, TRozmiarLiter, quint32) const {
    ZglosBlad(u"błędne użycie metody"_s);
}

int TObiektBazowy::PorownajPoleONazwieZCecha(QStringView, const TStala&, TRozmiarLiter, quint32) const {
    ZglosBlad(u"błędne użycie metody"_s);
}

// Data of other versions stand under the names of ancestors and descendants, or of the class with "_" before it.
bool TObiektBazowy::MoznaCzytacDaneTypu(QStringView nazwaTypu) const {
    const auto takaSama = [&](QStringView nazwa) { return nazwa.compare(nazwaTypu, Qt::CaseInsensitive) == 0; };
    if (nazwaTypu == Klasa().Nazwa() || takaSama(Klasa().Nazwa())) return true;  // the first is much quicker
    const auto* obiekt = Jako<TObiekt>(this);
    if (obiekt && takaSama(obiekt->AliasXMLPolaNr(-1))) return true;
    while (nazwaTypu.size() > 1 && nazwaTypu.startsWith(u'_'))
        nazwaTypu = nazwaTypu.sliced(1);
    if (nazwaTypu == Klasa().Nazwa()) return true;
    if (const TKlasa* znana = JadroKlas().JestKlasaONazwie(nazwaTypu))
        return Klasa().DziedziczyPo(*znana) || znana->DziedziczyPo(Klasa());
    const TKlasa* przodek = Klasa().Przodek();
    while (przodek && !takaSama(przodek->Nazwa()))
        przodek = przodek->Przodek();
    return przodek;
}

bool TObiektBazowy::WykonajWDrzewie(const TFunWykonaj& funkcja, const TKlasa* dlaKlasy, bool referencjeTez) {
    const TBlokada blokada(*this);
    TOdwiedzone odwiedzone;
    return WykonajDlaDrzewa(funkcja, dlaKlasy, referencjeTez ? &odwiedzone : nullptr);
}

bool TObiektBazowy::WykonajDlaDrzewa(const TFunWykonaj& funkcja, const TKlasa* dlaKlasy, TOdwiedzone* odwiedzone) {
    if (odwiedzone && !odwiedzone->insert(this).second) return true;
    return (dlaKlasy && !Klasa().DziedziczyPo(*dlaKlasy)) || funkcja(*this);
}

TBlokada::TBlokada(const TObiektBazowy& jeden, const TObiektBazowy& drugi) {
    std::recursive_mutex* zamek1 = jeden.Zamek();
    std::recursive_mutex* zamek2 = drugi.Zamek();
    FPierwszy = zamek1 ? zamek1 : zamek2;
    FDrugi = zamek2 != FPierwszy ? zamek2 : nullptr;
    if (FDrugi) {
        std::lock(*FPierwszy, *FDrugi);  // other threads may name the two in opposite order
    } else if (FPierwszy) {
        FPierwszy->lock();
    }
}
