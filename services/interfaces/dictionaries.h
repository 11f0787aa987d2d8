// The host's numbered dictionaries of codes, and its countries.
#pragma once

#include "base/core/date_time.h"
#include "base/core/interfaces.h"
#include <functional>

class TDaneFiltraSlownikow;
class TPozycja;
class TPozycjaKraj;
class TSlownik;

using TFunZgodnaPozycja = std::function<bool(const TPozycja&)>;

// Each operation answers whether the entry was found. The date 0 means any day, the context 0 none in particular.
// With `test` the host shows nothing; without it, it may let the user choose, starting at the given code.
class ISlowniki : public virtual IInterface {
public:
    static constexpr QUuid IID = "{AECF1D07-DCDE-40EF-B6DE-055D5AE94A37}"_guid;

    virtual bool DajSlownik(int kodSlown, TSlownik& slownik, const TDaneFiltraSlownikow* filtr = nullptr) = 0;
    virtual bool DajKodWgOpisu(int kodSlown, QString& kod, QString& opis, bool test, TDateTime dataWaznosci = {},
        int kontekst = 0, const TFunZgodnaPozycja& funZgodnaPozycja = {}) = 0;
    virtual bool DajOpisWgKodu(int kodSlown, QString& kod, QString& opis, bool test, TDateTime dataWaznosci = {},
        int kontekst = 0, const TFunZgodnaPozycja& funZgodnaPozycja = {}) = 0;
    virtual bool DajPozycjeWgKodu(int kodSlown, TPozycja& pozycja, bool test, TDateTime dataWaznosci = {},
        int kontekst = 0, const TFunZgodnaPozycja& funZgodnaPozycja = {}, bool wszystkoZgodne = false) = 0;
    virtual bool DajKodPozycji(int kodSlown, QString& kod, bool test, TDateTime dataWaznosci = {}, int kontekst = 0,
        const TFunZgodnaPozycja& funZgodnaPozycja = {}) = 0;
    virtual bool JestKod(int kodSlown, const QString& kod, TDateTime dataWaznosci = {}, int kontekst = 0,
        const TFunZgodnaPozycja& funZgodnaPozycja = {}) = 0;
    virtual bool JestKodIOpis(int kodSlown, const QString& kod, const QString& opis, TDateTime dataWaznosci = {},
        int kontekst = 0, const TFunZgodnaPozycja& funZgodnaPozycja = {}) = 0;
    virtual bool WybierzPozycjeSlownika(TPozycja& pozycja, const TSlownik& slownik, TDateTime dataWaznosci = {},
        int kontekst = 0, const TFunZgodnaPozycja& funZgodnaPozycja = {}, bool wszystkoZgodne = false) = 0;
};

class INazwyKrajow : public virtual IInterface {
public:
    static constexpr QUuid IID = "{B89810DB-89B4-4D94-88BE-09242A11D557}"_guid;

    // False for a code that is not valid on that day. The date 0 means any day.
    virtual bool DajNazweKraju(const QString& kod, QString& nazwa, TDateTime data = {}, bool poAngielsku = false) = 0;
};

class ITabelaKrajow : public virtual IInterface {
public:
    static constexpr QUuid IID = "{5C1B7E42-93A6-4D0F-8B27-E4D06A39F1C8}"_guid;

    // Completes an entry whose code is set. False for a code that is not valid on that day.
    virtual bool DajKraj(TPozycjaKraj& kraj, TDateTime data) = 0;
};
