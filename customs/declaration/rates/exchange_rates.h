// Exchange rates, and the list of those that a declaration uses.
#pragma once

#include "base/core/interfaces.h"
#include "base/model/lists/lists.h"
#include "base/records/database_object.h"
#include "customs/declaration/declaration_fwd.h"
#include <functional>

constexpr double BrakKursu = -1;  // never a factor: callers take every rate that is not above 0 for a missing one

// A rate as the host's tables keep it.
class TKursWaluty : public TObiektDB {
    KLASA(TKursWaluty, TObiektDB);
    POLE(3, Kraj, TPoleString);
    POLE(4, Mnoznik, TPoleInteger);
    POLE(5, Waluta, TPoleString, .rozmiar = 3);
    POLE(6, KursWaluty, TPoleDouble);
    POLE(7, NazwaKraju, TPoleString, .rozmiar = 80, .zapisywane = false);
    POLE(8, RodzajKursu, TPoleString, .rozmiar = 1);
    POLE(9, NrNBP, TPoleString, .rozmiar = 16);
    POLE(10, DataKursu, TPoleDateTime, .zapisywane = false);
    POLE(11, ZmianaKC, TPoleBoolean, .zapisywane = false);
    PODOBIEKT(12, OstatniKurs, TKursWaluty, .zapisywane = false);
    POLE(13, IndeksTabeliKursow, TPoleInteger);

    double KursWalutyWgMnoznika() const;  // of one unit; BrakKursu without a multiplier
};

class TSADKursWaluty : public TObiekt {
    KLASA(TSADKursWaluty, TObiekt);
    POLE(0, Waluta, TPoleString, .rozmiar = 3);
    POLE(1, Kurs, TPoleDouble);
    POLE(2, Mnoznik, TPoleInteger);

    double KursWalutyWgMnoznika() const;  // of one unit; BrakKursu without a multiplier
};

// One rate for each currency, in the order of their codes.
class TSADListaKursowWalut : public TListaTyp<TSADKursWaluty> {
    LISTA(TSADListaKursowWalut);

    TSADListaKursowWalut(TDateTime dataKursow, TObiektBazowy* rodzicRzekomy)
        : TListaTyp(rodzicRzekomy), FDataKursow(dataKursow) {}

    TDateTime DataKursow() const { return FDataKursow; }  // 0: that of the declaration
    void SetDataKursow(TDateTime data);                   // another date empties the list
    virtual bool DajDateKursow(TDateTime& data) const;
    virtual void PoprosORecznyKurs(const QString& waluta);

    TSADKursWaluty& DopiszKurs(
        const QString& kodWaluty, double kursWaluty, int mnoznikWaluty);  // an error for bad ones
    TZnalezione JestKursWaluty(const QString& waluta) const;

    // With `dodajGdyBrak` a missing rate is asked of the host, or of the user while rates are entered by hand.
    TSADKursWaluty* DajDaneKursu(const QString& nazwaWaluty, bool dodajGdyBrak = true);
    // Of one unit; 1 for PLN and for no currency. A missing rate gives BrakKursu and turns the entry by hand on.
    double KursWaluty(const QString& nazwaWaluty, bool dodajGdyBrak = true);
    bool DajKursWaluty(double& kurs, const QString& nazwaWaluty, bool dodajGdyBrak = true);

    bool OdswiezKursy();  // from the host; whether any has changed
    void PosortujKursy();

private:
    TSADKursWaluty* ZapytajOKurs(const QString& waluta);

    TDateTime FDataKursow;
};

// Offered by an object that keeps the rates for everything below it.
class IZrodloKursowWalut : public virtual IInterface {
public:
    static constexpr QUuid IID = "{78FB6D67-B378-45A3-9CF9-3CF5E39A8067}"_guid;
    virtual TDateTime DajDateKursow() = 0;
    virtual TSADListaKursowWalut& DajKursyWalut() = 0;
};

IZrodloKursowWalut* DajZrodloKursow(TObiektBazowy* obiekt);  // the object itself or its nearest parent that is one
bool DajKursyWalutFaktur(TSADListaKursowWalut*& kursy, TDateTime& dataKursow, TObiektBazowy* faktury);

// One switch for the whole process. Thread-safe; the function is called on the thread that has changed the switch.
bool CzyRecznaEdycjaKursow();
void UstawRecznaEdycjeKursow(bool wartosc);
void UstawPoZmianieRecznejEdycjiKursow(std::function<void()> funkcja);
