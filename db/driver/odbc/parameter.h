// A value on its way to the driver.
#pragma once

#include "db/driver/odbc/handle.h"

// Stays in its place from Podlacz until the statement has run.
class TParametrODBC {
public:
    explicit TParametrODBC(const TParametrBazy& parametr);

    void Podlacz(const TUchwytODBC& instrukcja, int numer);

    // A large value goes in pieces, when the driver asks for it by the address of this object.
    void Wyslij(const TUchwytODBC& instrukcja) const;

private:
    struct TPostac {
        SQLSMALLINT TypC;
        SQLSMALLINT TypSQL;
        SQLULEN Rozmiar = 0;
        SQLSMALLINT Skala = 0;
    };

    void Ustaw(TPostac postac, QByteArray bajty);
    void UstawCiag(SQLSMALLINT typC, SQLSMALLINT krotki, SQLSMALLINT dlugi, QByteArray bajty);
    void UstawDate(TTypPolaBazy typ, TDateTime data);

    TPostac FPostac = {};
    QByteArray FBajty;
    SQLLEN FDlugosc = 0;  // or SQL_NULL_DATA, or the sign that pieces follow
};

// A date-time without a date. It may meet a TIME column, which the server compares with no kind of datetime, so it goes
// as a text: that takes the type of whichever column it meets.
bool JestSamaPora(const TParametrBazy& parametr);
