// The data of forms_bench as objects of the model: what our readers fill, and what must be filled from the trees of the
// other libraries before they have done the same work.
#pragma once

#include "base/model/lists/lists.h"
#include "bench/forms_table.h"

class TPozycjaPomiaru : public TObiekt {
    KLASA(TPozycjaPomiaru, TObiekt);
    POLE(0, NrPozycji, TPoleInteger);
    POLE(1, KodCN, TPoleString);
    POLE(2, Opis, TPoleString);
    POLE(3, KrajPochodzenia, TPoleString);
    POLE(4, MasaBrutto, TPoleDouble);
    POLE(5, MasaNetto, TPoleDouble);
    POLE(6, IloscSztuk, TPoleInteger);
    POLE(7, Wartosc, TPoleDouble);
    POLE(8, Waluta, TPoleString);
    POLE(9, Kurs, TPoleDouble);
    POLE(10, WartoscPLN, TPoleDouble);
    POLE(11, KwotaCla, TPoleDouble);
    POLE(12, KwotaVAT, TPoleDouble);
    POLE(13, Procedura, TPoleString);
    POLE(14, DataPrzyjecia, TPoleString);
    POLE(15, NrFaktury, TPoleString);
    POLE(16, Nadawca, TPoleString);
    POLE(17, Miejscowosc, TPoleString);
    POLE(18, Odbiorca, TPoleString);
    POLE(19, Uwagi, TPoleString);
};
class TPozycjePomiaru : public TListaTyp<TPozycjaPomiaru> {
    LISTA(TPozycjePomiaru);
};

class TGaleziePomiaru;
class TGalazPomiaru : public TObiekt {
    KLASA(TGalazPomiaru, TObiekt);
    POLE(0, Nazwa, TPoleString);
    POLE(1, RefGlowny, TPoleInteger);
    POLE(2, RefPoprzedni, TPoleInteger);
    PODOBIEKT(3, Galezie, TGaleziePomiaru);
};
class TGaleziePomiaru : public TListaTyp<TGalazPomiaru> {
    LISTA(TGaleziePomiaru);
};

// The root of each set of data.
class TDanePomiaru : public TGalazPomiaru {
    KLASA(TDanePomiaru, TGalazPomiaru);
    POLE(4, Szerokosc, TPoleInteger);
    POLE(5, Wysokosc, TPoleInteger);
    POLE(6, Uzytkownik, TPoleString);
    POLE(7, Kolumny, TPoleString);
    POLE(8, Tresc, TPoleString);
    PODOBIEKT(9, Pozycje, TPozycjePomiaru);
};
using TWynikPomiaru = std::unique_ptr<TDanePomiaru>;

void Sumuj(const TObiekt& obiekt, TSuma& suma, bool zNazwami = true);

// Fields by their names in the order of the document, as quickly as the model allows.
class TWypelniacz {
public:
    explicit TWypelniacz(TObiekt& obiekt) : FObiekt(obiekt) {}
    void Tekst(QByteArrayView pole, QString wartosc);  // also of a number, as XML has it
    void Liczba(QByteArrayView pole, double wartosc) { Liczba(Numer(pole), wartosc); }
    TObiekt& NowyElement(QByteArrayView pole);

private:
    void Liczba(int nrPola, double wartosc);
    int Numer(QByteArrayView pole) { return FNrPola = FObiekt.NrPolaONazwie(pole, FNrPola); }

    TObiekt& FObiekt;
    int FNrPola = -1;
};

template<class TWypelnij> TWynikPomiaru NoweDane(TWypelnij wypelnij) {
    auto dane = std::make_unique<TDanePomiaru>();
    wypelnij(*dane);
    return dane;
}
