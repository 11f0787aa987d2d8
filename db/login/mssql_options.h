// How the program reaches one database of SQL Server, or an embedded one.
#pragma once

#include "base/records/login_options.h"

enum TKlientMSSQL : quint8 { kmNativeClient, kmMSOLEDB };

// AdresBazy is "server:database". The database may be the path of its file: "srv\inst:D:\Bazy\Clo.mdf".
// "sqlite:/srv/clo.db" is an embedded database, which needs no login.
class TOpcjeLogowMSSQL : public TOpcjeLogowBazy {
    KLASA(TOpcjeLogowMSSQL, TOpcjeLogowBazy);
    POLE(10, AutentykacjaWin, TPoleBoolean);
    POLE(11, Klient, TPoleByte);  // a TKlientMSSQL; the switch MSSQLKlient forces it
    POLE(12, OpisBazy, TPoleString, .zapisywane = false);

    QString NazwaSerwera() const;
    QString NazwaBazy() const;   // without folder and extension
    QString NazwaPliku() const;  // empty when the address names no file
    bool JestWbudowana() const;
    QString NazwaBazyDlaSterownika() const;  // NazwaBazy; of an embedded one its file, by default in the data folder
    QString DajAdresSerwera() const override { return NazwaSerwera(); }
    QString DajTypBazy() const override { return u"MS"_s; }

    // An unknown Klient is an error for both.
    int DajProvidera() const;
    QString DajProvideraJakoString() const;

    QString OpisOpcji() const override;
    QString DajDefKodszyfru() const override;
    bool OpcjeLogowPoprawne(QString& bledy) const override;
    bool OpcjeTakieSame(const TOpcjeLogow& inne) const override;
    bool TenSamLogin(const TOpcjeLogow& inne) const;  // the same, whatever the client driver
    void WyznaczOpcjeLogGdyBrak(const TOpcjeLogow& domyslne, const QString& nazwa, bool komunikaty) override;

    // Also reads a file of login data. Of several entries the user chooses one, which `kluczRejestru` remembers.
    bool WczytajOpcjeZPliku(const QString& plik, QString& blad, bool komunikaty, const QString& kluczRejestru) override;
    void ZapiszOpcjeWPliku(const QString& plik) const override;
    void WczytajOpcjeZRejestru(const QString& klucz) override;
    void ZapiszOpcjeWRejestrze(const QString& klucz) const override;

    QString AliasXMLPolaNr(int nrPola) const override;
    void UstawNiepuste(int nrPola, bool niepuste) override;

private:
    QString CzescBazy() const;
    bool BrakAdresuILoginu() const;
    void WybierzZDanychLogowania(const QString& plik, const QString& kluczRejestru);
};

class TListaOpcjiLogowMSSQL : public TListaTyp<TOpcjeLogowMSSQL, TListaOpcjiLogowBazy> {
    LISTA(TListaOpcjiLogowMSSQL);

    TZnalezione ZnajdzOpcjeLogow(const TOpcjeLogow& opcje) const override;  // by TenSamLogin
    TOpcjeLogowMSSQL& DodajOpcjeLogowMSSQL(std::unique_ptr<TOpcjeLogowMSSQL> opcje = nullptr, int gdzie = NaKoniec);
};

class TDaneLogowMSSQL : public TDaneLogowaniaBazy {
    KLASA(TDaneLogowMSSQL, TDaneLogowaniaBazy);
    PODOBIEKT_ZAWEZONY(ListaOpcjiLogow, TListaOpcjiLogowMSSQL);
};
