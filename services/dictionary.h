// A dictionary of the host with its entries, and what travels to and from its service of dictionaries.
#pragma once

#include "base/model/lists/lists.h"
#include "base/records/view_data.h"
#include "services/dictionary_entries.h"

using TPoOdczyciePozycji = std::function<bool(TPozycja& pozycja)>;

class TListaPozycja : public TListaTyp<TPozycja> {
    LISTA(TListaPozycja);

    // For XML that is too large to keep: each entry is read into the same object and handed to this function.
    // Its false ends the reading of the dictionary, or of this list.
    TPoOdczyciePozycji PoOdczyciePozycji;

    TPozycja& DodajPozycja(int gdzie = NaKoniec) { return Dodaj(gdzie); }
    TPozycja* Pozycja(int nr) const { return (*this)[nr]; }

    void WykonajOdczytXML(TOdczytywaczXML& odczytywacz, QByteArrayView nazwaObiektu) override;
    void WczytajXMLCalosc(TOdczytywaczXML& odczytywacz) override;
};

class TSlownikBazowy : public TObiekt {
    KLASA(TSlownikBazowy, TObiekt);
    POLE(0, Kod, TPoleSmallint);
    POLE(1, Nazwa, TPoleString);
    POLE(2, QVWersja, TPoleInteger);

    // For whoever keeps dictionaries in memory; not stored.
    bool Aktualny = false;
    int LicznikBlokad = 0;
};

class TSlownik : public TSlownikBazowy {
    KLASA(TSlownik, TSlownikBazowy);
    POLE(3, Opis, TPoleString, .rozmiar = 195);
    PODOBIEKT(4, Pozycja, TListaPozycja);
    POLE(5, xmlns, TPoleString, .rozmiar = 53);
    POLE(6, NazwaEN, TPoleString, .rozmiar = 105);
    POLE(7, TypKoduPozycji, TPoleString, .rozmiar = 5);
    POLE(8, Publiczny, TPoleByte);
    POLE(9, DataEdycji, TPoleDateTime);
    POLE(10, OpisEN, TPoleString, .rozmiar = 113);

    bool PoprawTrescPolPozycji();  // whether any entry has changed

    void ZerujDane() override;  // keeps a list that has a PoOdczyciePozycji
    void WczytajXMLCalosc(TOdczytywaczXML& odczytywacz) override;
};

class TDaneFiltraSlownikow : public TQVDaneFiltraBazowe {
    KLASA(TDaneFiltraSlownikow, TQVDaneFiltraBazowe);
    POLE(17, KodRowny, TPoleString, .rozmiar = 70);
    POLE(18, OpisRowny, TPoleString, .rozmiar = 1000);
    POLE(19, OpisENRowny, TPoleString, .rozmiar = 1000);
    POLE(20, OpisLike, TPoleString, .rozmiar = 1000);
    POLE(21, OpisENLike, TPoleString, .rozmiar = 1000);
    POLE(22, Kontekst, TPoleSmallint);
};

class TDanePlugSlowniki : public TObiekt {
    KLASA(TDanePlugSlowniki, TObiekt);
    POLE(0, KodSlown, TPoleSmallint);
    POLE(1, Kod, TPoleString);
    POLE(2, Opis, TPoleString);
    POLE(3, WynikBoolean, TPoleBoolean);
    POLE(4, Test, TPoleBoolean);
    POLE(5, DataWaznosci, TPoleDateTime);
    POLE(6, Kontekst, TPoleSmallint);
    POLE(7, Buforuj, TPoleBoolean);
    POLE(8, TylkoPodglad, TPoleBoolean);
    POLE(9, BylyZmiany, TPoleBoolean);
    PODOBIEKT(10, PozycjaSlownika, TPozycja);
    POLE(11, WszystkoZgodne, TPoleBoolean);
    PODOBIEKT(12, DaneFiltraSlownikow, TDaneFiltraSlownikow);
    PODOBIEKT(13, Slownik, TSlownik);
    POLE(14, DaneSter, TPoleRawByteString);

    using TObiekt::SetBylyZmiany;  // the hook, which the setter of that field would hide
};
