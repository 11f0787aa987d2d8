// Entries of the host's dictionaries.
#pragma once

#include "base/records/additional_fields.h"
#include "services/interfaces/dictionaries.h"

class TZakresDat : public TObiekt {
    KLASA(TZakresDat, TObiekt);
    POLE(0, DataOd, TPoleDate);
    POLE(1, DataDo, TPoleDate);
};

class TListaZakresowDat : public TListaTyp<TZakresDat> {
    LISTA(TListaZakresowDat);

    TZakresDat* ZakresyDat(int nr) const { return (*this)[nr]; }
    bool JestZakresWaznyNa(TDateTime data) const;  // the date 0 means any day
    QString DajOpisOkresow() const;                // "od 01-05-2004, do 31-12-2020"
};

class TListaPolDodPozSl : public TListaTyp<TPoleDod, TListaPolDod> {
    LISTA(TListaPolDodPozSl);

    QString OpisPola(const TPoleDod& pole) const override;
};

class TPozycja : public TObiekt {
    KLASA(TPozycja, TObiekt);
    POLE(0, Kod, TPoleString, .rozmiar = 70);
    POLE(1, Opis, TPoleString, .rozmiar = 2395);
    POLE(2, OpisEN, TPoleString, .rozmiar = 802);
    POLE(3, WaznyOd, TPoleDateTime);
    POLE(4, WaznyDo, TPoleDateTime);
    POLE(5, Kontekst, TPoleSmallint);
    PODOBIEKT(6, PolaDod, TListaPolDodPozSl);

    static constexpr int KazdyKontekst = -1;

    bool Porzadek = false;  // for whoever orders the entries; not stored

    bool WaznaNa(TDateTime data) const;  // the time of day counts; the date 0 means any day
    bool ZgodnaPozycja(TDateTime data, int kontekst, const TFunZgodnaPozycja& funZgodnaPozycja = {}) const;
    bool PoprawTrescPol();  // leaves only Windows-1250 in the descriptions; whether they have changed
};

class TPozycjaKraj : public TPozycja {
    KLASA(TPozycjaKraj, TPozycja);
    POLE(7, KodUE, TPoleString, .rozmiar = 3);
    POLE(8, TypKraju, TPoleSmallint);
    PODOBIEKT(9, OkresyWPT, TListaZakresowDat);
    PODOBIEKT(10, OkresyUE, TListaZakresowDat);

    static constexpr int KrajWPT = 1, KrajUE = 2;  // the bits of TypKraju

    bool UE(TDateTime data) const;
    bool WPT(TDateTime data) const;

    // Sets TypKraju for the date, and compares its bits of `maska` with those of `wartosc`. A negative value asks that
    // either of the two agrees, any other that both do.
    bool SprawdzMaskeKraju(int wartosc, int maska, TDateTime data);
};
