/*
 * Each level lists the keys it wrote into objects and takes them back in its destructor, unless
 * Commit emptied the list first. Commit passes the list outward: to the enclosing level of this
 * thread on the same connection or, inside a caller's transaction, to the connection, which runs
 * it on a rollback.
 */
#include "persistence/contexts/saving_level.h"
#include "base/model/objects/object.h"
#include "db/connection_handle.h"

// The levels of a master and of its details belong to different contexts, which meet only here.
static thread_local TPoziomZapisu* NajglebszyPoziom = nullptr;

TPoziomZapisu::TPoziomZapisu(TTransakcja transakcja)
    : FTransakcja(std::move(transakcja)), FPoziom(Polaczenie()->IlePoziomow()),
      FZewnetrzny(std::exchange(NajglebszyPoziom, this)) {}

TPoziomZapisu::~TPoziomZapisu() {
    NajglebszyPoziom = FZewnetrzny;
    WykonajMimoBledow(u"TPoziomZapisu", [this] { Odbierz(FKlucze); });
}

void TPoziomZapisu::WpiszKlucz(TObiekt& obiekt, const QString& sciezka, int klucz) {
    const TObiektBazowy::TMiejscePola miejsce = obiekt.ObiektIPole(sciezka, true);
    if (!miejsce.Obiekt || miejsce.NrPola < 0) return;
    FKlucze.emplace_back(miejsce.Obiekt, miejsce.NrPola, klucz);
    miejsce.SetVariantowo(klucz);
}

void TPoziomZapisu::Commit() {
    FTransakcja.Commit();
    TPoziomZapisu* zewnetrzny = FZewnetrzny;
    while (zewnetrzny && zewnetrzny->Polaczenie().Wsk() != Polaczenie().Wsk())
        zewnetrzny = zewnetrzny->FZewnetrzny;
    // The numbers must be adjacent. With levels 1 and 3 here, someone else began level 2, and its
    // rollback must take the keys back even if level 1 commits, so the list goes to the
    // connection.
    if (zewnetrzny && zewnetrzny->FPoziom == FPoziom - 1) {
        zewnetrzny->FKlucze.splice(zewnetrzny->FKlucze.end(), FKlucze);
    } else if (Polaczenie()->InTransaction() && !FKlucze.empty()) {  // a caller may still roll it back
        const auto klucze = std::make_shared<TNadaneKlucze>(std::move(FKlucze));
        dynamic_cast<TImplemIQVDBConnection&>(*Polaczenie()).DodajCofniecie([klucze] { Odbierz(*klucze); });
    }
    FKlucze.clear();
}

void TPoziomZapisu::Odbierz(const TNadaneKlucze& klucze) {
    for (const TNadanyKlucz& nadany : klucze) {
        auto* obiekt = Jako<TObiekt>(nadany.Obiekt.Wartosc());
        if (obiekt && obiekt->GetVariantowo(nadany.NrPola).JakoInteger() == nadany.Klucz)
            obiekt->SetMaWartosc(nadany.NrPola, false);
    }
}
