/*
 * Stands between callers and the context that does the work on one kind of object. The context is
 * looked up at the first call that needs it, kept in FQVOperacje, and released when the service
 * goes back to the pool. The methods that pass on hold no logic of their own: they go through
 * DajOperacje, so each of them can fail with its error when no context answers. Only the message
 * about failed opening and the search for control classes work without one.
 */
#include "persistence/facade/services.h"
#include "base/core/user_port.h"
#include "persistence/contexts/control_objects.h"
#include "persistence/queries/results.h"

IQVOperacje& TQVUslugi::DajOperacje() {
    // A context put in with UstawOperacje is found here too, and is used without being compared
    // with InterfejsOperacji.
    if (FQVOperacje) return *FQVOperacje;
    const TOpisInterfejsu opis = InterfejsOperacji();
    // The service may be its own context. It then keeps no reference to itself, and this test is
    // repeated at each call. Such a subclass must override the methods it uses from those passed
    // on, for here they would call themselves without end.
    if (opis.Jest(*this)) return *this;
    FQVOperacje = JakoInterfejs<IQVOperacje>(DajInterfejsWgOpisu(opis, GetIdentyfikacja()));
    // Reporting leaves the method by an exception, so the empty reference is not followed below.
    // Nothing has been kept, and the next call looks for the context again.
    if (!FQVOperacje) ZglosBlad(u"Błąd otwarcia modułu logiki "_s + NazwaTypu(typeid(*this)));
    return *FQVOperacje;
}

// The context goes back as well: the next user, maybe on another thread, gets one from the pool, with a clean filter.
void TQVUslugi::OddajDoPuli() {
    FQVOperacje = {};
    TQVUslugiCW::OddajDoPuli();
}

void TQVUslugi::PokazInfoWynikOtworz(TWynikOtworz wynik, int id) {
    PortUzytkownika().PokazKomunikat(
        u"Błąd wczytania danych"_s, KomunikatBleduWczytania(wynik, id, this), rkOstrzezenie);
}

const TKlasa* TQVUslugi::DajKlaseSterKontekstu(QStringView nazwaKlasy) {
    // These names must match to the letter: "tobiektsterusun" finds nothing. They are tried first
    // and need no context.
    for (const TKlasa* klasa :
        {&TObiektSterUsun::KlasaStat(), &TObiektSterWczytaj::KlasaStat(), &TObiektSterZapisz::KlasaStat()})
        if (klasa->Nazwa() == nazwaKlasy) return klasa;
    // Here case does not matter, and a kind that the context does not have is null and skipped.
    // Building this list already asks the context for its three classes, so an unknown name
    // without a context ends in an error, not in null.
    for (const TKlasa* klasa : {TypDaneFiltra(), TypListyObiektow(), TypObiektu()})
        if (klasa && klasa->Nazwa().compare(nazwaKlasy, Qt::CaseInsensitive) == 0) return klasa;
    return nullptr;
}

// ---- Passed on

TRef<IQVDBConnection> TQVUslugi::DajTransakcje(
    TPolaczenieLubNic transakcja, TQVTransIsolationLevel poziomIzolacji, bool startujTransakcje) {
    return DajOperacje().DajTransakcje(transakcja, poziomIzolacji, startujTransakcje);
}

bool TQVUslugi::WczytajWgFiltra(TObiektBazowy* co, TQVDaneFiltraBazowe* filtr, TOpcje opcje) {
    // The types of the arguments pick the overload in the context: a filter here, a key or the
    // text of a query in the next two.
    return DajOperacje().Wczytaj(co, filtr, opcje);
}

bool TQVUslugi::WczytajWgKlucza(TObiektBazowy* co, int id, TStale ktoreKolumny, TOpcje opcje) {
    return DajOperacje().Wczytaj(co, id, ktoreKolumny, opcje);
}

bool TQVUslugi::WczytajWgZapytania(TObiektBazowy* co, const QString& zapytanie, TWartosciSQL parametry, TOpcje opcje) {
    return DajOperacje().Wczytaj(co, zapytanie, parametry, opcje);
}

TRef<IQVObjSelectResult> TQVUslugi::WczytajWynik(const QString& zapytanie, TWartosciSQL parametry, TOpcje opcje) {
    return DajOperacje().Wczytaj(zapytanie, parametry, opcje);
}

int TQVUslugi::Wstaw(TStale pola, TWartosciSQL wartosci, TOpcje opcje) {
    return DajOperacje().Wstaw(pola, wartosci, opcje);
}

int TQVUslugi::AktualizujWgFiltra(TStale pola, TWartosciSQL wartosci, TQVDaneFiltraBazowe& filtr, TOpcje opcje) {
    return DajOperacje().Aktualizuj(pola, wartosci, filtr, opcje);
}

int TQVUslugi::AktualizujWgKlucza(TStale pola, TWartosciSQL wartosci, int id, TOpcje opcje) {
    return DajOperacje().Aktualizuj(pola, wartosci, id, opcje);
}

int TQVUslugi::AktualizujWgZapytania(
    TStale pola, TWartosciSQL wartosci, const QString& zapytanie, TWartosciSQL parametry, TOpcje opcje) {
    return DajOperacje().Aktualizuj(pola, wartosci, zapytanie, parametry, opcje);
}

bool TQVUslugi::UsunWgZapytania(const QString& zapytanie, TWartosciSQL parametry, TOpcje opcje) {
    return DajOperacje().Usun(zapytanie, parametry, opcje);
}

TWynikOtworz TQVUslugi::OtworzWgFiltra(TObiektBazowy* co, TQVDaneFiltraBazowe& filtr, TOpcje opcje) {
    return DajOperacje().Otworz(co, filtr, opcje);
}

TWynikOtworz TQVUslugi::OtworzWgZapytania(
    TObiektBazowy* co, const QString& zapytanie, TWartosciSQL parametry, TOpcje opcje) {
    return DajOperacje().Otworz(co, zapytanie, parametry, opcje);
}

TWynikOtworz TQVUslugi::OtworzWgKlucza(TObiektBazowy* co, int id, TOpcje opcje) {
    return DajOperacje().Otworz(co, id, opcje);
}

TWynikOtworz TQVUslugi::OtworzWgKluczy(TObiektBazowy* co, const TPoleIntList& listaID, TOpcje opcje) {
    return DajOperacje().Otworz(co, listaID, opcje);
}

TWynikOtworz TQVUslugi::OtworzWgPol(TObiektBazowy* co, TStale polaFiltra, TStale wartosci, TOpcje opcje) {
    return DajOperacje().OtworzWgPol(co, polaFiltra, wartosci, opcje);
}

bool TQVUslugi::WykonajOperacjeDla(
    const TFunWykonajOperacje& operacja, TQVDaneFiltraBazowe& filtr, bool blokujZasob, TOpcje opcje) {
    return DajOperacje().WykonajOperacjeDla(operacja, filtr, blokujZasob, opcje);
}
