// What a running program of the suite tells about itself and about its user's rights. Each derives its own classes.
#pragma once

#include "base/records/login_options.h"
#include "base/records/program_options.h"

class TKontekstProgBazowy : public TObiektTS {
    KLASA(TKontekstProgBazowy, TObiektTS);
    POLE(0, Wolne0, TPoleByte, .zapisywane = false);  // free numbers: the others are stored and cannot move up
    POLE(1, KatalogEXE, TPoleString);
    POLE(2, Komputer, TPoleString);
    POLE(3, IPKomputera, TPoleString);
    POLE(4, SessionID, TPoleString);
    POLE(5, ProcessID, TPoleCardinal);
    POLE(6, SysUserName, TPoleString);
    POLE(7, KatalogPrywatny, TPoleString);
    POLE(8, BlokadaDostepu, TPoleBoolean);
    POLE(9, NaprawaTablic, TPoleBoolean);
    POLE(10, BazaOtwarta, TPoleBoolean);
    POLE(11, ModulyOtwarte, TPoleBoolean);
    POLE(12, ZmienionoEXE, TPoleBoolean);
    POLE(13, WersjaTablic, TPoleInteger);
    POLE(14, PoprzWersja, TPoleInteger);
    POLE(15, NowaWersja, TPoleBoolean);
    POLE(16, Wolne16, TPoleByte, .zapisywane = false);
    POLE(17, Wolne17, TPoleByte, .zapisywane = false);
    POLE(18, Wolne18, TPoleByte, .zapisywane = false);
    POLE(19, OtworzWszystko, TPoleBoolean);
    PODOBIEKT(20, GdzieBaza, TOpcjeLogow);
    PODOBIEKT(21, KonfArchiwum, TOpcjeArchiwum);
    PODOBIEKT(22, NazwyPrawDod, TPoleStrList);
    PODOBIEKT(23, OpcjeKontroliHasel, TOpcjeHaselUzyt);
    PODOBIEKT(24, OpcjeHaslaBazy, TOpcjeHaslaBazy);
    POLE(25, Bezczynny, TPoleBoolean);
    POLE(26, BezczynnyOd, TPoleDateTime);
    PODOBIEKT(27, KonfiguracjaLDAP, TLDAPKonfiguracja);
    POLE(28, NazwaBazy, TPoleString);
    POLE(29, NazSerwera, TPoleString);
    POLE(30, WerSerwera, TPoleString);
    POLE(31, DBType, TPoleSmallint);
    PODOBIEKT(32, OpcjeWydajnosci, TOpcjeWydajnosci);

    // ---- Names.
    virtual QString NazwaProduktu() const = 0;
    virtual QString NazwaProgramu() const = 0;
    virtual QString RdzenNazwyProd() const = 0;
    QString Aplikacja() const { return RdzenNazwyProd(); }
    QString NazwaIWersjaProg() const;
    QString KluczWRejestrze() const { return u"Software\\VelmorSoftware\\"_s + NazwaProduktu(); }
    QString DajNazwePlikuCoNowego() const;
    QString DajOpisSrodowiska() const;  // for reports of errors
    QString NazwaEdycjiPolaNr(int nrPola) const override;

    // ---- Aliases stand for folders in paths.
    QString DefAliasProduktu() const;
    QString DefAliasBazy() const { return u'%' + RdzenNazwyProd() + u"Dane%"_s; }
    static QString RozpakujAlias(const QString& alias, const QString& katalog, const QString& sciezka);
    QString RozpakujAliasy(const QString& sciezka) const;

    // ---- Options.
    virtual bool PoleReadOnly(QStringView /*nazwaPola*/) const { return true; }
    bool DajOtworzWszystko() const;
    struct TNaprawIWszystko {
        bool Napraw, Wszystko;
    };
    TNaprawIWszystko DajNaprawIWszystko() const;
    virtual void UstawBrakujaceOpcjeProgramu();
    virtual std::vector<TStala> DajPolaDoPorownania() const;

    // ---- Secrets.
    virtual void UsunDaneWrazliwe();
    virtual void SzyfrujDaneKontekstu() {}
    virtual void DeszyfrujDaneKontekstu() {}
    static void SzyfrujPole(TObiekt& obiekt, int nrPola);  // a text, in place
    static void DeszyfrujPole(TObiekt& obiekt, int nrPola);
};

// It belongs to the caller, who takes it away again when no other thread runs any more.
void UstawKontekstProgramu(TKontekstProgBazowy* kontekst);

// In lists of rights a line is the name that users see, and beside it 1 for a right that is held.
class TPrawaUzytBazowe : public TObiektITS {
    KLASA(TPrawaUzytBazowe, TObiektITS);
    POLE(0, prwNadawaniaPraw, TPoleBoolean, .etykieta = u"Nadawanie praw");
    POLE(1, prwKonfiguracji, TPoleBoolean, .etykieta = u"Konfiguracja");
    POLE(2, prwArchiwizacja, TPoleBoolean, .etykieta = u"Archiwizacja");
    POLE(3, prwLDAP, TPoleBoolean, .etykieta = u"Autentykacja przez LDAP");
    POLE(4, prwKonfigModDod, TPoleBoolean, .etykieta = u"Konfiguracja mod. dodatkowych");
    POLE(5, prwKonfigLoguZdarzen, TPoleBoolean, .etykieta = u"Konfiguracja logu zdarzeń");
    POLE(6, prwWyborOddzialu, TPoleBoolean, .etykieta = u"Wybór oddziału");
    POLE(7, prwDaneInnegoOddz, TPoleBoolean, .etykieta = u"Podgląd danych innego oddziału");
    PODOBIEKT(8, PrawaDod, TPoleStrList);  // those held of the rights that have no field

    void UstawDefPrawa();  // the same for everybody: rights come from the host, never from the name of an account
    virtual void UstawDefGdyBrak() {}

    bool GetPrawoONazwie(const QString& nazwa) const;         // of a field, of its caption, or of another right
    void SetPrawoONazwie(const QString& nazwa, bool nadane);  // only rights that have no field
    void DajListePraw(TStringList& lista) const;
    void UstawPrawaWgListy(const TStringList& nadane);

    static TKontekstProgBazowy* DajKontekstProgramu();  // none in a process that has none

protected:
    virtual void DodajPrawaPol(TStringList& lista) const;
};
