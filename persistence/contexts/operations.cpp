/*
 * Short forms of loading and deleting: an id, a list of ids or field values become a fresh filter,
 * which is passed on to the general operation. The filter's class comes from TypDaneFiltra and
 * must descend from TQVDaneFiltraBazowe.
 */
#include "persistence/contexts/operations.h"
#include "base/records/error_lists.h"
#include "base/records/view_data.h"

std::unique_ptr<TQVDaneFiltraBazowe> IQVOperacje::NoweDaneFiltra() {
    const TKlasa* klasa = TypDaneFiltra();
    if (!klasa || !klasa->DziedziczyPo(TQVDaneFiltraBazowe::KlasaStat()))
        ZglosBladFmt(u"Brak klasy danych filtra w klasie %s", {NazwaTypu(typeid(*this))});
    return Przejmij<TQVDaneFiltraBazowe>(klasa->Utworz());
}

bool IQVOperacje::WczytajWgPol(TObiektBazowy* co, TStale polaFiltra, TStale wartosci, TOpcje opcje) {
    return Wczytaj(co, &NoweDaneFiltra()->Inicjuj(polaFiltra, wartosci), opcje);
}

bool IQVOperacje::Usun(int id, TOpcje opcje) { return Usun(NoweDaneFiltra()->InicjujIdWidok(id), opcje); }

bool IQVOperacje::Usun(const TPoleIntList& listaID, TOpcje opcje) {
    return Usun(NoweDaneFiltra()->InicjujListaId(listaID), opcje);
}

// A field without a value adds no condition, and so more would be deleted than was asked for.
bool IQVOperacje::UsunWgPol(TStale polaFiltra, TStale wartosci, TOpcje opcje) {
    const auto filtr = NoweDaneFiltra();
    filtr->Inicjuj(polaFiltra, wartosci);
    // A filter whose id list is there but empty goes on to Usun; it is not reported as a condition
    // without a value.
    const bool pustaLista = filtr->ListaIDLubNic() && !filtr->GetMaWartosc(TQVDaneFiltraBazowe::nrListaID);
    if (pustaLista || polaFiltra.empty() || filtr->PolaMajaWartosc(polaFiltra, kpdWszystkie))
        return Usun(*filtr, opcje);
    const QString blad = u"Błąd usuwania danych: pole warunku nie ma wartości"_s;
    // Without an error list the failure is thrown; with one it is added there and the caller gets
    // false.
    if (!opcje.Bledy) ZglosBlad(blad);
    opcje.Bledy->DodajTrescBlad(blad);
    return false;
}
