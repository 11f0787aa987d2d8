// A provider without a database, for exact tests of what is sent. It writes down each step as one line:
//   connect serwer:baza                       with " as login" where there is one; never the password
//   BEGIN TRANSACTION                         and the other texts of server_texts.h: SAVE TRANSACTION [T1] ...
//   prepare update T set A=:0
//   update T set A=:0 <- ftString 'żółw'      values in order: ftInteger 5, ftDateTime 2024-01-02 10:05:00.000,
//                                             ftCurrency 1.5, ftBlob 0x00ff, ftMemo NULL, out ftInteger NULL
//   describe PROCEDURA
//   exec PROCEDURA <- result ftInteger NULL, ftInteger 5
//   disconnect
// It has to outlive its sessions. Any thread may ask and script it at any time.
#pragma once

#include "db/driver/provider.h"
#include <QStringList>
#include <functional>
#include <mutex>

struct TOdpowiedzBazy {
    std::vector<TKolumnaBazy> Kolumny = {};
    std::vector<TArrayOfVariant> Wiersze = {};
    int IleWierszy = 1;            // what Wykonaj answers
    TArrayOfVariant Wyjscia = {};  // for the parameters that are no plain inputs, in their order
};

class TDostawcaNagrywajacy : public TDostawcaBazy {
public:
    std::unique_ptr<TSesjaSterownika> Polacz(const TUstawieniaPolaczenia& ustawienia) override;

    QStringList Zapis() const;           // of all sessions, in the order of time
    QStringList Zapis(int sesja) const;  // sessions count from 0, refused ones too
    QStringList ZabierzZapis();          // and begin anew
    int IleOtwartychSesji() const;
    TUstawieniaPolaczenia OstatnieUstawienia() const;  // without the password

    // For every statement or procedure whose line contains the text; the newest answer that fits holds.
    // Without one, a query has no columns and no rows.
    void Odpowiadaj(const QString& tekst, TOdpowiedzBazy odpowiedz);
    void DodajProcedure(const QString& nazwa, std::vector<TParametrBazy> parametry);

    // The next step whose line contains the text is written down, and fails. As on the server, number 11 breaks the
    // session for good and 1205 ends its transaction.
    void Zawiedz(const QString& tekst, int numer, const QString& komunikat = u"błąd serwera"_s);

    // Set before the first session. Called in the thread of each step, under no lock: it may wait or throw.
    std::function<void(int sesja, const QString& linia)> PrzyKroku;
    QString WersjaSerwera = u"15.00.2000"_s;

private:
    class TSesja;
    class TInstrukcja;

    struct TLinia {
        int Sesja;
        QString Tekst;
    };

    void Zapisz(int sesja, const QString& linia);
    void Krok(int sesja, const QString& linia);
    TOdpowiedzBazy Odpowiedz(const QString& linia) const;

    mutable std::mutex FBlokada;
    std::vector<TLinia> FZapis;
    std::vector<std::pair<QString, TOdpowiedzBazy>> FOdpowiedzi;
    std::vector<std::pair<QString, EBladSterownika>> FBledy;
    QMap<QString, std::vector<TParametrBazy>> FProcedury;  // by the name in capitals
    TUstawieniaPolaczenia FUstawienia;
    int FIleSesji = 0;
    int FIleOtwartych = 0;
};
