// The mail accounts through which customs messages are sent and received.
#pragma once

#include "customs/messages/channels/mail_program.h"
#include "customs/messages/channels/oauth.h"
#include "customs/messages/flags.h"

class TKonfSerweraEmail : public TObiektITS {
    KLASA(TKonfSerweraEmail, TObiektITS);
    POLE(0, TypSerwera, TPoleByte);
    POLE(1, Adres, TPoleString);
    POLE(2, Port, TPoleInteger);
    POLE(3, FlagiKonfSerwera, TPoleByte);
    POLE(4, TypSocks, TPoleSmallint);
    POLE(5, FolderIMAP, TPoleString);
    POLE(6, ConnectTimeOut, TPoleInteger);
    POLE(7, ReadTimeOut, TPoleInteger);
    POLE(8, OdstepWysyl, TPoleCardinal);
    POLE(9, CzasOstWysyl, TPoleCardinal);
    POLE(10, MaxRozmiar, TPoleInt64);

    FLAGA_POLA(PolaczenieSSL, FlagiKonfSerwera, 1);
    FLAGA_POLA(ZalacznikiQuotedPrint, FlagiKonfSerwera, 2);

    QString OpisTekstowy() const override;
    void OpoznijJesliTrzeba();                // keeps OdstepWysyl between two sendings; blocks the thread
    quint32 IleCzekac(quint32 teraz) const;   // that wait in milliseconds; 0 in place of half a minute or more
    void UstalMaxRozmiar(qint64 maxRozmiar);  // the smallest positive limit stays
};

// These numbers are stored in Protokol.
enum TRodzajSkrzynki : quint8 { rskSerwery, rskExchange, rskOutlook };

enum TWynikDeszyfrowania : qint16 {
    wdNieudane = -1,
    wdBiezacymKluczem = 0,
    wdZapiszPonownie = 1,  // by an earlier key, or it was not enciphered at all
};

class TKonfEmail : public TObiektITS {
    KLASA(TKonfEmail, TObiektITS);
    POLE(0, NazwaKonta, TPoleString);
    POLE(1, NazwaUzytkownika, TPoleString);
    POLE(2, AdresEmail, TPoleString);
    PODOBIEKT(3, SerwerPrzych, TKonfSerweraEmail);
    PODOBIEKT(4, SerwerWych, TKonfSerweraEmail);
    POLE(5, Login, TPoleString);
    POLE(6, Haslo, TPoleString);
    POLE(7, FlagiKonta, TPoleSmallint);
    POLE(8, UzyjZewnKonta, TPoleBoolean);
    POLE(9, AlternMetodaWys, TPoleBoolean);
    POLE(10, WspolZOdbZewn, TPoleBoolean);
    POLE(11, KopiujWysMaileDoFolderuIMAP, TPoleBoolean);
    POLE(12, FolderWiadWysIMAP, TPoleString);
    POLE(13, CoIleSprawdzaj, TPoleInteger);
    POLE(14, AutoryzLoginemProg, TPoleBoolean);
    POLE(15, HasloZaszyfrowano, TPoleBoolean);
    POLE(16, Wspolne, TPoleBoolean);
    PODOBIEKT(17, OAuth, TKonfOAuth);
    POLE(18, UzytoOAuth20, TPoleBoolean);
    POLE(19, UzytkownikAplikacji, TPoleString);
    POLE(20, Protokol, TPoleByte);
    POLE(21, UzytoExchange, TPoleBoolean);
    PODOBIEKT(22, KonfOOMiExchange, TKonfiguracjaProgPocztowy);

    FLAGA_POLA(UwzglednijPrzySynchr, FlagiKonta, 1);
    FLAGA_POLA(Uwierzytelnianie, FlagiKonta, 2);
    FLAGA_POLA(UzyjEHLO, FlagiKonta, 4);
    FLAGA_POLA(PozostawOdebWiadNaSerw, FlagiKonta, 8);
    FLAGA_POLA(PobierajWszystkie, FlagiKonta, 16);
    FLAGA_POLA(NieOznaczajJakoPrzeczytane, FlagiKonta, 32);

    bool DaneKompletne(QString& opis) const;  // `opis` lists what is missing
    bool KompletDanychWysylka(bool powiadamiaj) const;
    QString OpisTekstowyWyswietl() const;  // with stars for the secrets
    bool ToSamoKonto(const TKonfEmail& konto) const;
    void UsunDaneWrazliwe();  // passwords and codes

    // In place. A private account takes the context's password as its key, a shared one a key of the installation,
    // and keeps its login clear. A failure leaves all as it was, and is reported.
    void SzyfrujDane(const QString& hasloKontekstu, bool bezLoginu = false);
    TWynikDeszyfrowania DeszyfrujDane(const QString& hasloKontekstu, bool bezLoginu = false);
};

class TListaKonfEmail : public TListaTyp<TKonfEmail> {
    LISTA(TListaKonfEmail);

    // The account of the first of these addresses that has one; without addresses the given one, or the only one.
    bool UstalKontoDoWysylki(int& nrKonta, bool& przezAdresyEmail, const TStringList* wysPrzezAdresyEmail) const;
    void SzyfrujDane(const QString& hasloKontekstu);
    TWynikDeszyfrowania DeszyfrujDane(const QString& hasloKontekstu);  // stops at the first failure
};

// A set of accounts: those of a user, or those that all share.
class TKonfEmaili : public TObiektITS {
    KLASA(TKonfEmaili, TObiektITS);
    PODOBIEKT(0, KontaEmail, TListaKonfEmail);
    POLE(1, NrKontaDoWysylki, TPoleByte);
    POLE(2, UzyjZewnKonta, TPoleBoolean);
    POLE(3, SprawdzajNCTSWTle, TPoleBoolean);
    POLE(4, CoIleSprawdzajNCTS, TPoleInteger);
    POLE(5, UzyjZewnKontaWys, TPoleBoolean);
};
