// What the window of sent and received messages shall show. The host's sending database evaluates the filter.
#pragma once

#include "base/records/view_data.h"
#include "customs/messages/transmissions/sql_filter.h"

// The numbers run from 17 to 59 in the order of declaration, without a gap and without a repeat,
// so a further field would take 60. Single values are declared with POLE; members that are objects
// themselves, such as the integer lists, are declared with PODOBIEKT.
class TFiltrWysylkiKom : public TQVDaneFiltraBazoweOgolne<TFiltrWysylkiKom> {
    KLASA(TFiltrWysylkiKom, TQVDaneFiltraBazoweOgolne);
    PODOBIEKT(17, FiltrWgAnd, TFiltrujWg);
    PODOBIEKT(18, SortujWg, TSortujWg);
    POLE(19, NrWlasny, TPoleString, .rozmiar = 22);
    POLE(20, MRN, TPoleString, .rozmiar = 25);
    POLE(21, FiltrujTypDok, TPoleBoolean);
    POLE(22, TypDokOd, TPoleSmallint);
    POLE(23, TypDokDo, TPoleSmallint);
    POLE(24, TypDokZrodl, TPoleSmallint);
    POLE(25, IdDokZrod, TPoleInteger);
    POLE(26, BezPWK, TPoleBoolean);
    POLE(27, KomSys, TPoleBoolean);
    PODOBIEKT(28, ListaPWK, TPoleIntList);
    PODOBIEKT(29, ListaSys, TPoleIntList);
    POLE(30, SzybkiFiltr, TPoleBoolean);
    POLE(31, IdWysylki, TPoleInteger);
    POLE(32, TylkoZMrn, TPoleBoolean);
    PODOBIEKT(33, TypDokLista, TPoleIntList);
    POLE(34, DodWhere, TPoleString);
    POLE(35, BezOSOZ, TPoleBoolean);
    PODOBIEKT(36, ListaOSOZ, TPoleIntList);
    POLE(37, DataWysOd, TPoleDateTime);
    POLE(38, DataWysDo, TPoleDateTime);
    POLE(39, NrOkresWg, TPoleSmallint);
    POLE(40, Uzytkownik, TPoleString);
    POLE(41, Przypisano, TPoleBoolean);
    POLE(42, Odpowiedziano, TPoleBoolean);
    POLE(43, Odrzucono, TPoleBoolean);
    POLE(44, Przetworzony, TPoleBoolean);
    POLE(45, IE43bezIE44, TPoleBoolean);
    POLE(46, RodzajKom, TPoleSmallint);
    POLE(47, TypDokDoc, TPoleSmallint);
    POLE(48, DolaczTypyDok, TPoleBoolean);
    POLE(49, NrWlasnyDokLike, TPoleString);
    POLE(50, DlaWidoku, TPoleBoolean);
    POLE(51, DoPUESC, TPoleBoolean);
    POLE(52, KodOddzialu, TPoleString, .rozmiar = 3);
    POLE(53, KomBezOddzialu, TPoleBoolean);
    POLE(54, WgSHA1, TPoleString);
    POLE(55, NrZestawu, TPoleSmallint);
    POLE(56, TylkoTejBazy, TPoleBoolean);
    POLE(57, NieOdrzucono, TPoleBoolean);
    PODOBIEKT(58, ListaHaszKom, TPoleStrList);
    POLE(59, DodatkoweID, TPoleString, .rozmiar = 44);
};

// Carries one complete filter together with two lists and three flags of the window. It derives
// directly from TObiekt, so its own numbers start again at 0.
class TDaneSterOknaWysKom : public TObiekt {
    KLASA(TDaneSterOknaWysKom, TObiekt);
    POLE(0, WyswJakoHistoria, TPoleBoolean);
    PODOBIEKT(1, DaneFiltra, TFiltrWysylkiKom);
    // UstawOpcjeList has this list sorted without regard to case and with dupIgnore, so its order
    // is that of the sorting and not that of adding.
    PODOBIEKT(2, ListaDok, TPoleStrList);
    POLE(3, ZwrocListeDok, TPoleBoolean);
    PODOBIEKT(4, SystemyCelne, TPoleIntList);
    POLE(5, BezOdbierania, TPoleBoolean);

    // Receives the number of a field and acts for nrListaDok alone. SystemyCelne gets no options
    // here, and the lists inside DaneFiltra belong to the filter's own class.
    void UstawOpcjeList(int nrPola) override;
};
