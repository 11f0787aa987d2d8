// Options that hold for the whole program: archiving, passwords, logging in by LDAP, limits of lists.
#pragma once

#include "base/model/lists/text_list_field.h"

class TOpcjeArchiwum : public TObiektITS {
    KLASA(TOpcjeArchiwum, TObiektITS);
    POLE(0, WykonujArchiwizacje, TPoleBoolean);

    static QString DefNazwaPlikuOpcji(const QString& nazwa);  // unless the parameter KonfigArch names another
    bool WczytajOpcjeZPliku(const QString& plik);             // a failure leaves them empty
    void ZapiszOpcjeWPliku(const QString& plik) const;
    bool WczytajOpcjeONazwie(const QString& nazwa) { return WczytajOpcjeZPliku(DefNazwaPlikuOpcji(nazwa)); }
    void ZapiszOpcjeONazwie(const QString& nazwa) const { ZapiszOpcjeWPliku(DefNazwaPlikuOpcji(nazwa)); }
    virtual void UsunDaneWrazliwe() {}
};

// These numbers are stored.
enum TOkresZmianyHasla : quint8 { ozhMiesiace, ozhTygodnie, ozhDni };

class TOpcjeHasel : public TObiekt {
    KLASA(TOpcjeHasel, TObiekt);
    POLE(0, KontrolaHasel, TPoleBoolean);
    POLE(1, CoIleZmiana, TPoleSmallint);
    POLE(2, OkresZmiany, TPoleByte);  // a TOkresZmianyHasla

    virtual void UstawDefOpcje();
    TDateTime DajDateZmianyHasla(TDateTime teraz) const;  // a password set before this day is due for a change

    void PrzedEdycja() { FWyroznik = DajWyroznikObiektu(); }
    bool BylyZmiany() const { return FWyroznik != DajWyroznikObiektu(); }

private:
    int FWyroznik = 0;
};

// For the passwords of users.
class TOpcjeHaselUzyt : public TOpcjeHasel {
    KLASA(TOpcjeHaselUzyt, TOpcjeHasel);
    POLE(3, MinIleZnakow, TPoleByte);
    POLE(4, MinIleMalych, TPoleByte);
    POLE(5, MinIleDuzych, TPoleByte);
    POLE(6, MinIleCyfr, TPoleByte);
    POLE(7, MaxPowtZnakow, TPoleByte);
    POLE(8, MinRozneHasla, TPoleByte);
    POLE(9, PoIluBlokada, TPoleSmallint);  // failed logins; 0: never
    POLE(10, IleMinBlokada, TPoleSmallint);

    void UstawDefOpcje() override;
    bool OpcjePoprawne(QString& bledy) const;
    TDateTime DajCzasBlokady() const;
    bool BlokadaKonta(int ileNieudanych, TDateTime teraz, TDateTime ostatniaNieudana) const;
    bool MoznaCzytacDaneTypu(QStringView nazwaTypu) const override;
};

class THasloUzytkownika : public TObiekt {
    KLASA(THasloUzytkownika, TObiekt);
    POLE(0, HashHasla, TPoleString);
    POLE(1, DataHasla, TPoleDateTime);
};

// For the password of the database.
class TOpcjeHaslaBazy : public TOpcjeHasel {
    KLASA(TOpcjeHaslaBazy, TOpcjeHasel);
    PODOBIEKT(3, OstHaslo, THasloUzytkownika);
};

class TLDAPKonfiguracja : public TObiekt {
    KLASA(TLDAPKonfiguracja, TObiekt);
    POLE(0, Serwer1, TPoleString);
    POLE(1, Serwer2, TPoleString);
    POLE(2, SSL, TPoleBoolean);
    POLE(3, AD, TPoleBoolean);  // the directory is an Active Directory
    PODOBIEKT(4, Grupy, TPoleStrList);
    POLE(5, NazwaIDUzyt, TPoleString);  // what stands before a name: "cn="
    POLE(6, NazwaIDGrupy, TPoleString);
    POLE(7, PrefixBaseDN, TPoleString);
    POLE(8, PoleIdentUzyt, TPoleString);

    void UstawDefOpcje();
    bool OpcjePoprawne(QString& bledy) const;

    void PrzedEdycja() { FWyroznik = DajWyroznikObiektu(); }
    bool BylyZmiany() const { return FWyroznik != DajWyroznikObiektu(); }

private:
    int FWyroznik = 0;
};

class TOpcjeWydajnosci : public TObiekt {
    KLASA(TOpcjeWydajnosci, TObiekt);
    POLE(0, WylaczSzybkiFiltr, TPoleBoolean);
    POLE(1, OgraniczDoIlosci, TPoleInteger);  // rows of a list
    POLE(2, CzyOgraniczycIlosc, TPoleBoolean);

    void UstawDomyslne();  // where there is no value
};
