// How the program reaches the services of the customs systems: directly or through a proxy, and by which protocol.
#pragma once

#include "base/model/objects/object.h"

// These numbers are stored.
enum TRodzajPolaczeniaInternetowego : quint8 { rpiSystemowe, rpiBezposrednie, rpiPrzezProxy };
inline constexpr QStringView NazwyRodzajowPolaczenia[] = {
    u"Zgodnie z ustawieniami systemowymi (w opcjach przeglądarki)",
    u"Połączenie bezpośrednie",
    u"Połączenie przez serwer proxy",
};

struct TUstawieniaProxy {
    bool Proxy_Uzywaj = false;
    QString Proxy_Adres = {};
    QString Proxy_Port = {};
    bool Proxy_Autentykacja = false;
    bool Proxy_NTLM = false;
    QString Proxy_Uzytkownik = {};
    QString Proxy_Haslo = {};
    qint16 Proxy_Protokol = 0;
    qint16 Proxy_TypSerwera = 0;

    bool operator==(const TUstawieniaProxy&) const = default;
};

// The fields Proxy_... are the older names of the first nine, and always equal them.
// The password is clear in memory and enciphered in every stored form.
class TOpcjeProxy : public TObiektITS {
    KLASA(TOpcjeProxy, TObiektITS);
    POLE(0, Uzywaj, TPoleBoolean);
    POLE(1, Adres, TPoleString);
    POLE(2, Port, TPoleInteger);
    POLE(3, Autentykacja, TPoleBoolean);
    POLE(4, NTLM, TPoleBoolean);
    POLE(5, Uzytkownik, TPoleString);
    POLE(6, Haslo, TPoleString);
    POLE(7, Protokol, TPoleSmallint);
    POLE(8, TypSerwera, TPoleSmallint);
    POLE(9, Proxy_Uzywaj, TPoleBoolean, .zapisywane = false);
    POLE(10, Proxy_Adres, TPoleString, .zapisywane = false);
    POLE(11, Proxy_Port, TPoleString, .zapisywane = false);
    POLE(12, Proxy_Autentykacja, TPoleBoolean, .zapisywane = false);
    POLE(13, Proxy_NTLM, TPoleBoolean, .zapisywane = false);
    POLE(14, Proxy_Uzytkownik, TPoleString, .zapisywane = false);
    POLE(15, Proxy_Haslo, TPoleString, .zapisywane = false);
    POLE(16, Proxy_Protokol, TPoleSmallint, .zapisywane = false);
    POLE(17, Proxy_TypSerwera, TPoleSmallint, .zapisywane = false);
    POLE(18, HasloSzyfrowane, TPoleBoolean);
    POLE(19, AutoryzLoginemProg, TPoleBoolean);

    TUstawieniaProxy UstawieniaProxy() const;
    void SetUstawieniaProxy(const TUstawieniaProxy& ustawienia);

    const TKlasa* TypPolaNr(int nrPola) const override;
    void UstawNiepuste(int nrPola, bool niepuste) override;

protected:
    bool FTrwaZmianaProxy = false;
};

class TOpcjePolaczBezp : public TObiektITS {
    KLASA(TOpcjePolaczBezp, TObiektITS);
    POLE(0, Protokol, TPoleByte);
};

class TOpcjeInternetowe : public TObiektITS {
    KLASA(TOpcjeInternetowe, TObiektITS);
    POLE(0, RodzajPolaczenia, TPoleByte);
    PODOBIEKT(1, OpcjeProxy, TOpcjeProxy);
    PODOBIEKT(2, OpcjeProxySystemowe, TOpcjeProxy);
    PODOBIEKT(3, OpcjePolaczBezp, TOpcjePolaczBezp);
};
