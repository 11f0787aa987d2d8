/*
 * Keeps message masks and schema classes beside the class entries of the base repository, and
 * makes instances from all three. Registration only stores pointers to class descriptions; objects
 * are made on request, with FOwner as their owner. FLock guards the two lists kept here and is let
 * go before a constructor runs, so a constructor may call back into the registrar.
 */
#include "services/service_registrar.h"
#include "base/text/text_fields.h"

// The event comes after the entry is recorded, so its handler can already find it; if recording
// throws, there is no event.
void TQVRejestratorUslug::RejestrujInterfejs(const TDaneObiektu& dane) {
    RejestrujObiekt(dane);
    if (OnGdyRejestrujInterfejs) OnGdyRejestrujInterfejs(dane.GUID, dane.Klasa, dane.Identyfikator);
}

void TQVRejestratorUslug::RejestrujSluchacza(const TKlasaUslugi& klasa) {
    // A class without masks is passed over without an error.
    if (!klasa.MaskiWiad) return;
    // Asked before the lock, so that the class's own code does not run under it.
    const QStringList maski = klasa.MaskiWiad();
    const std::lock_guard blokada(FLock);
    for (const QString& maska : maski)
        FMaskiSluchaczy.append({maska, &klasa});
}

void TQVRejestratorUslug::RejestrujDBScheme(const TKlasaUslugi& klasa) {
    const std::lock_guard blokada(FLock);
    FKlasyDBSchem.append(&klasa);
}

void TQVRejestratorUslug::WyrejestrujUslugi() {
    WyrejestrujObiekty();
    const std::lock_guard blokada(FLock);
    // Lists already handed out by Maski keep their contents, because QList shares its data until
    // one side changes.
    FMaskiSluchaczy = {};
    FKlasyDBSchem = {};
}

// ---- Instances

// Made outside the lock. The pool calls this under its own, and constructors call the pool: with both locks held,
// two threads could wait for each other.
TQVRejestratorUslug::TInstancja TQVRejestratorUslug::DajInstancje(const TOpisInterfejsu& opis, const QString& ident) {
    const TWpis wpis = ZnajdzWpis(opis.IID, ident);
    // An unknown interface is an empty answer, not an error.
    if (!wpis) return {};
    TRef<IInterface> obiekt = wpis->Utworz({opis, ident, FOwner});
    // A factory may return none, and that passes; an object of the wrong kind does not.
    if (obiekt && !opis.Jest(*obiekt)) ZglosBlad(u"zarejestrowana klasa nie realizuje deklarowanego interfejsu"_s);
    return {std::move(obiekt), wpis->Klasa};
}

TQVRejestratorUslug::TWpis TQVRejestratorUslug::ZnajdzWpis(const QUuid& iid, const QString& ident) const {
    const auto [nazwaGeneryczna, zwykly] = TObslugaInterfejsow::DekodujIdent(ident);
    // A generic interface needs an exact match: by its name alone when there is no plain
    // identifier, otherwise by the whole identifier.
    if (!nazwaGeneryczna.isEmpty()) return Wpis(iid, zwykly.isEmpty() ? nazwaGeneryczna : ident);

    // For other interfaces the identifier is ignored and the first entry of the IID serves.
    TWpis wpis = PierwszyWpis(iid);
    if (wpis && wpis->InterfejsGeneryczny) {
        ZglosBladFmt(u"Brak identyfikatora interfejsu generycznego %s.\rDo pobrania interfejsu generycznego można użyć "
                     u"tylko metody generycznej DajInterfejs <Interfejs>.",
            {GUIDJakoTekst(iid)});
    }
    return wpis;
}

std::vector<const TKlasaUslugi*> TQVRejestratorUslug::DajListeKlas() const {
    std::vector<const TKlasaUslugi*> klasy;
    // A class appears once for each of its entries; entries made with a bare factory have no class
    // and are left out.
    for (const TWpis& wpis : Wpisy())
        if (wpis->Klasa) klasy.push_back(wpis->Klasa);
    return klasy;
}

// ---- Listeners

QString TQVRejestratorUslug::DaneMasekWiad(int nrMaski) const { return Maski().value(qsizetype(nrMaski) - 1).Tekst; }

TQVRejestratorUslug::TSluchacz TQVRejestratorUslug::DajSluchacza(QStringView adres) {
    // Only the first part of the address counts, with its dot: "Kurs.Daj" gives "Kurs.", which
    // does not begin "Kursy.*". A quoted part stays whole, so "A.B" in quotes is one part.
    const QString prefiks = DajCzescTekstu(adres, 1).toString() + u'.';
    const QList<TMaska> maski = Maski();
    for (const auto& [maska, klasa] : maski) {
        if (!maska.startsWith(prefiks)) continue;
        // A singleton service must not get a second instance here, so the caller receives its
        // class instead.
        if (klasa->Rodzina == TRodzinaKlasy::Uslugi && klasa->MaxTypInstancji == tiSingleton)
            return {.KlasaSingletona = klasa};
        // A class that turns out not to listen is dropped, and the search goes on to the next
        // mask.
        if (TRef<ISluchaczWiad> sluchacz = JakoInterfejs<ISluchaczWiad>(klasa->Utworz(FOwner)))
            return {.Nowy = std::move(sluchacz)};
    }
    return {};
}

QList<TQVRejestratorUslug::TMaska> TQVRejestratorUslug::Maski() const {
    const std::lock_guard blokada(FLock);
    return FMaskiSluchaczy;
}

// ---- Schemas

int TQVRejestratorUslug::DajIleDBSchem() const {
    const std::lock_guard blokada(FLock);
    return int(FKlasyDBSchem.size());
}

TRef<IQVDBSchema> TQVRejestratorUslug::DajDBSchema(int nr) {
    std::unique_lock blokada(FLock);
    // value gives null for a number out of range, negative ones included.
    const TKlasaUslugi* klasa = FKlasyDBSchem.value(nr);
    blokada.unlock();
    return klasa ? JakoInterfejs<IQVDBSchema>(klasa->Utworz(FOwner)) : nullptr;
}
