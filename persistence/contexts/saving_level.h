// A level of a transaction in which objects get their keys. When it or an enclosing level is rolled back, they lose
// them again: the database gives such a key to the next row, and saving the object anew would overwrite that one.
#pragma once

#include "base/model/fields/reference.h"
#include "db/transaction.h"
#include <list>

class TPoziomZapisu {
public:
    explicit TPoziomZapisu(TTransakcja transakcja);
    ~TPoziomZapisu();
    Q_DISABLE_COPY(TPoziomZapisu)

    const TRef<IQVDBConnection>& Polaczenie() const { return FTransakcja.Polaczenie(); }
    void WpiszKlucz(TObiekt& obiekt, const QString& sciezka, int klucz);
    void Commit();

private:
    struct TNadanyKlucz {
        TNadanyKlucz(TObiektBazowy* obiekt, int nrPola, int klucz) : Obiekt(obiekt), NrPola(nrPola), Klucz(klucz) {}

        TPoleRefObiektu Obiekt;
        int NrPola;
        int Klucz;
    };
    using TNadaneKlucze = std::list<TNadanyKlucz>;
    static void Odbierz(const TNadaneKlucze& klucze);

    TTransakcja FTransakcja;
    const int FPoziom;
    TPoziomZapisu* const FZewnetrzny;  // of this thread
    TNadaneKlucze FKlucze;
};
