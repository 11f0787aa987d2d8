// A class with every kind of field, for the generated edit window. Include it in one file of a program.
#pragma once

#include "base/model/lists/text_list_field.h"
#include "example/goods.h"

class TKazdePole : public TObiekt {
    KLASA(TKazdePole, TObiekt);
    POLE(0, Nazwa, TPoleString, .rozmiar = 12);
    PODOBIEKT(1, Towary, TListaTowarow);
    PODOBIEKT(2, Uwagi, TPoleStrList);
    POLE(3, Adres, TPoleWideString, .rozmiar = 70);
    POLE(4, Bajt, TPoleByte);
    POLE(5, Mala, TPoleSmallint);
    POLE(6, Slowo, TPoleWord);
    POLE(7, Liczba, TPoleInteger);
    POLE(8, Dodatnia, TPoleCardinal);
    POLE(9, Wielka, TPoleInt64);
    POLE(10, Masa, TPoleDouble);
    POLE(11, Kwota, TPoleCurrency);
    POLE(12, Dzien, TPoleDate);
    POLE(13, Godzina, TPoleTime);
    POLE(14, Chwila, TPoleDateTime);
    POLE(15, Bajty, TPoleRawByteString);
    POLE(16, Pilne, TPoleBoolean);
    POLE(17, Nieznane, TPoleBoolean);
    PODOBIEKT(18, Opis, TPoleWideStrList);
    PODOBIEKT(19, Opakowanie, TTowar);
    POLE_REF(20, RefGlowny, TTowar);
    PODOBIEKT(21, Wybrane, TListaRefObiektow);
    POLE(22, Chwilowe, TPoleInteger, .zapisywane = false);

    // With values that do not survive the way through a text, or are longer than their editors.
    void Wypelnij() {
        SetNazwa(u"Dłuższa niż jej pole"_s);
        for (const QString& kod : {u"0101"_s, u"0202"_s, u"0303"_s})
            Towary().Dodaj().SetKodCN(kod);
        Uwagi().Wartosc.SetText(u"Kruche\r\nNie rzucać"_s);
        SetAdres(u"Київ, Łąkowa 7"_s);
        SetBajt(255);
        SetMala(-32768);
        SetSlowo(65535);
        SetLiczba(INT_MIN);
        SetDodatnia(4'000'000'000);
        SetWielka(9'000'000'000);
        SetMasa(1.0 / 3);
        SetTekstowo(nrKwota, u"1234"_s);
        SetDzien({45418});
        SetGodzina({0.50000123});
        SetChwila({45418.50000123});
        SetBajty("a\0\r\n\xff"_qba);
        SetPilne(true);
        Opis().Wartosc.SetText(u"Ελλάδα\r\n<b>zwykły</b>"_s);
        SetRefGlowny(Towary()[0]);
    }
};
KLASA_DEF(TKazdePole);  // not registered: only for tests
