// Settings of an account that works through Exchange or Outlook in place of servers of its own.
#pragma once

#include "base/model/lists/lists.h"

class TAkcjaFiltra : public TObiekt {
    KLASA(TAkcjaFiltra, TObiekt);
    POLE(0, Akcja, TPoleSmallint);
    POLE(1, NazwaKatalogu, TPoleString, .rozmiar = 70);
    POLE(2, NazwaAkcji, TPoleString);
};

// A rule for incoming letters.
class TFiltrExchange : public TObiekt {
    KLASA(TFiltrExchange, TObiekt);
    POLE(0, Nazwa, TPoleString, .rozmiar = 30);
    POLE(1, ZakresDat, TPoleBoolean);
    POLE(2, DataOd, TPoleDate);
    POLE(3, DataDo, TPoleDate);
    POLE(4, TematZawiera, TPoleString, .rozmiar = 70);
    POLE(5, NadawcaZawiera, TPoleString, .rozmiar = 70);
    POLE(6, OdbiorcaZawiera, TPoleString, .rozmiar = 70);
    POLE(7, KopiaZawiera, TPoleString, .rozmiar = 70);
    POLE(8, TrescEmailZawiera, TPoleString, .rozmiar = 200);
    PODOBIEKT(9, Akcja, TAkcjaFiltra);
    POLE(10, Wlaczony, TPoleBoolean);
    POLE(11, UzyjTematZawiera, TPoleBoolean);
    POLE(12, UzyjNadawcaZawiera, TPoleBoolean);
    POLE(13, UzyjOdbiorcaZawiera, TPoleBoolean);
    POLE(14, UzyjKopiaZawiera, TPoleBoolean);
    POLE(15, UzyjTresEmailZawiera, TPoleBoolean);
};

class TListaFiltr : public TListaTyp<TFiltrExchange> {
    LISTA(TListaFiltr);
};

class TKonfigExchange : public TObiekt {
    KLASA(TKonfigExchange, TObiekt);
    POLE(0, UzyjProxy, TPoleBoolean);
    POLE(1, PrzeniesDoFolderu, TPoleString);
    POLE(2, ZapInfoOBledach, TPoleBoolean);
    POLE(3, DraftFolder, TPoleString);
    POLE(4, MailFrom, TPoleString);
    POLE(5, UsunPoPrzecz, TPoleBoolean);
    POLE(6, ZaznaczJakoPrzecz, TPoleBoolean);
    POLE(7, OdbierzWszystkie, TPoleBoolean);
    POLE(8, SSL, TPoleBoolean);
    POLE(9, Serwer, TPoleString);
    POLE(10, Haslo, TPoleString);
    POLE(11, Login, TPoleString);
    PODOBIEKT(12, Filtry, TListaFiltr);
    POLE(13, OdbierzTylkoNowe, TPoleBoolean);
    POLE(14, OdbierzTylkoPrzeczytane, TPoleBoolean);
    POLE(15, KontoWspoldzielone, TPoleString, .rozmiar = 40);
};

// The fields from PokazOknoWys to NowyInterfejs are those of an earlier form; reading the binary form carries them
// over.
class TKonfiguracjaProgPocztowy : public TObiekt {
    KLASA(TKonfiguracjaProgPocztowy, TObiekt);
    POLE(0, Login, TPoleString);
    POLE(1, Haslo, TPoleString);
    POLE(2, LogujWys, TPoleBoolean);
    POLE(3, LogujOdb, TPoleBoolean);
    POLE(4, PokazOknoWys, TPoleBoolean);
    POLE(5, OdbierzWszystkie, TPoleBoolean);
    POLE(6, NieZaznaczJakoPrz, TPoleBoolean);
    POLE(7, UsunPoPrzecz, TPoleBoolean);
    POLE(8, NowyInterfejs, TPoleBoolean, .zapisywane = false);
    POLE(9, UzytyProtokol, TPoleSmallint);
    POLE(10, PokazOknoWysOOM, TPoleBoolean);
    POLE(11, OdbierzWszystkieOOM, TPoleBoolean);
    POLE(12, ZaznaczJakoPrzeczOOM, TPoleBoolean);
    POLE(13, UsunPoPrzeczOOM, TPoleBoolean);
    POLE(14, NazwaSkrzynkiOOM, TPoleString);
    POLE(15, KatalogPocztyOOM, TPoleString);
    POLE(16, WspoldzieloneZOdbZewn, TPoleBoolean);
    POLE(17, UstawieniaIndywidualne, TPoleBoolean, .zapisywane = false);
    POLE(18, PodpowiedzPokazana, TPoleBoolean);
    POLE(19, KatalogPoczty, TPoleString);
    PODOBIEKT(20, KonfigExchange, TKonfigExchange);

    // Both passwords, in place.
    void SzyfrujDane();
    void DeszyfrujDane();  // EDecipherError leaves both as they were

    // `blad` names what is missing.
    bool KonfiguracjaExchangePoprawna(QString& blad) const;
    bool KonfiguracjaOOMPoprawna(QString& blad) const;

    void WykonajOdczyt(TOdczytywaczDanych& odczytywacz) override;
};
