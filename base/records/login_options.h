// How a program reaches its database, and the files that keep this. Each kind of server has descendants of its own.
// Some functions are an error here, and only the descendants answer them.
#pragma once

#include "base/model/lists/lists.h"

// Passwords are plain in memory and enciphered in files. So the object text of options never goes into a log or an
// error text: OpisTekstowy does.
class TOpcjeLogow : public TObiektITS {
    KLASA(TOpcjeLogow, TObiektITS);
    POLE(0, Nazwa, TPoleString);
    POLE(1, LoginUzyt, TPoleString, .zapisywane = false);
    POLE(2, HasloUzyt, TPoleString, .zapisywane = false);
    POLE(3, GUIDBazy, TPoleString);
    POLE(4, TylkoDoOdczytu, TPoleBoolean);
    POLE(5, TrybPracyBazy, TPoleSmallint);
    POLE(6, BazaZewnetrzna, TPoleBoolean);

    virtual QString OpisOpcji() const { TPrzodek::BledneWywolanie(u"OpisOpcji"); }
    virtual QString DajAdresBazy() const { TPrzodek::BledneWywolanie(u"DajAdresBazy"); }
    virtual QString DajTypBazy() const { TPrzodek::BledneWywolanie(u"DajTypBazy"); }
    virtual QString DajDyskLokalnejBazy() const { return {}; }
    QString DajOpisBazy() const { return DajTypBazy() + u'|' + DajAdresBazy(); }
    QString OpisTekstowy() const override { return OpisOpcji(); }

    virtual bool OpcjeLogowPoprawne(QString& /*bledy*/) const { TPrzodek::BledneWywolanie(u"OpcjeLogowPoprawne"); }
    virtual bool OpcjeTakieSame(const TOpcjeLogow& /*inne*/) const { TPrzodek::BledneWywolanie(u"OpcjeTakieSame"); }
    virtual void WyznaczOpcjeLogGdyBrak(
        const TOpcjeLogow& /*domyslne*/, const QString& /*nazwa*/, bool /*komunikaty*/) {}

    // ---- Keeping them.
    virtual bool WczytajOpcjeZPliku(const QString& plik, QString& blad, bool komunikaty, const QString& kluczRejestru);
    virtual void ZapiszOpcjeWPliku(const QString& /*plik*/) const { TPrzodek::BledneWywolanie(u"ZapiszOpcjeWPliku"); }
    virtual void WczytajOpcjeZRejestru(const QString& /*klucz*/) {
        TPrzodek::BledneWywolanie(u"WczytajOpcjeZRejestru");
    }
    virtual void ZapiszOpcjeWRejestrze(const QString& /*klucz*/) const {
        TPrzodek::BledneWywolanie(u"ZapiszOpcjeWRejestrze");
    }
    static QString DefNazwaPlikuOpcji(const QString& nazwa, const QString& katalog = {});  // none: the data folder
    bool WczytajOpcjeONazwie(const QString& nazwa, QString& blad, bool komunikaty);
    void ZapiszOpcjeONazwie(const QString& nazwa) const { ZapiszOpcjeWPliku(DefNazwaPlikuOpcji(nazwa)); }

    // ---- Secrets. Without a cipher code that of the class is used.
    // A password that cannot be deciphered is reported and comes back sealed: it opens nothing, but enciphering it
    // gives the stored text again, so that saving under a wrong key loses nothing.
    QString SzyfrujHaslo(const QString& haslo, const QString& kodSzyfru = {}) const;
    QString DeszyfrujHaslo(const QString& zaszyfrowane, const QString& kodSzyfru = {}) const;
    static bool JestNieodszyfrowane(const QString& haslo);
    virtual QString DajDefKodszyfru() const;
    virtual void SzyfrujDaneOpcji() {}
    virtual void DeszyfrujDaneOpcji() {}
    virtual void UsunDaneWrazliwe() { SetMaWartosc(nrHasloUzyt, false); }

private:
    QByteArray KluczSzyfru(const QString& kodSzyfru) const;
};

// Of a database server.
class TOpcjeLogowBazy : public TOpcjeLogow {
    KLASA(TOpcjeLogowBazy, TOpcjeLogow);
    POLE(7, AdresBazy, TPoleString);
    POLE(8, LoginBazy, TPoleString);
    POLE(9, HasloBazy, TPoleString);

    QString DajAdresBazy() const override { return AdresBazy(); }
    virtual QString DajAdresSerwera() const { return AdresBazy(); }
    QString DajIDSerwera() const { return DajTypBazy() + u'|' + DajAdresSerwera(); }
    QString DajWyroznikBazy() const;  // a number for the address

    bool OpcjeTakieSame(const TOpcjeLogow& inne) const override;  // letter case counts in the password only
    void SzyfrujDaneOpcji() override;
    void DeszyfrujDaneOpcji() override;
    void UsunDaneWrazliwe() override;
};

class TListaOpcjiLogow : public TListaTyp<TOpcjeLogow> {
    LISTA(TListaOpcjiLogow);

    virtual TZnalezione ZnajdzOpcjeLogow(const TOpcjeLogow& /*opcje*/) const {
        TPrzodek::BledneWywolanie(u"ZnajdzOpcjeLogow");
    }

    // Asks the user for their name. None when equal ones are there already, or the user gives up.
    TOpcjeLogow* DodajOpcjeDoListy(std::unique_ptr<TOpcjeLogow> opcje, const QString& opis = {});

    using TPole::EdytujDane;
    bool EdytujDane(TObiektBazowy* parametry = nullptr, bool podglad = false) override {
        return WykonajEdycjeDanych(parametry, podglad, KlasaStat());  // one editor serves all kinds of server
    }

private:
    std::optional<QString> ZapytajONazwe(const QString& tytul) const;
};

class TListaOpcjiLogowBazy : public TListaTyp<TOpcjeLogowBazy, TListaOpcjiLogow> {
    LISTA(TListaOpcjiLogowBazy);

    TZnalezione ZnajdzOpcjeLogow(const TOpcjeLogow& opcje) const override;  // by address, login and password
};

// What a file of login data holds.
class TDaneLogowania : public TObiekt {
    KLASA(TDaneLogowania, TObiekt);
    PODOBIEKT(0, ListaOpcjiLogow, TListaOpcjiLogow);

    virtual bool WczytajDaneLogowZPliku(const QString& plik, QString& blad);
    virtual void ZapiszDaneLogowWPliku(const QString& plik) const;

    // An empty `katalog` means the data folder.
    bool WczytajDaneLogowONazwie(const QString& nazwa, QString& blad, const QString& katalog = {});
    void ZapiszDaneLogowONazwie(const QString& nazwa, const QString& katalog = {}) const;
};

class TDaneLogowaniaBazy : public TDaneLogowania {
    KLASA(TDaneLogowaniaBazy, TDaneLogowania);
    PODOBIEKT_ZAWEZONY(ListaOpcjiLogow, TListaOpcjiLogowBazy);

    bool WczytajDaneLogowZPliku(const QString& plik, QString& blad) override;  // also one that holds bare options
    void ZapiszDaneLogowWPliku(const QString& plik) const override;

private:
    bool JestNazwaOpcji(QStringView nazwaTypu);
};
