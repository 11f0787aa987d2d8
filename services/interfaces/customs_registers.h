// The host's registers of firms, permits and customs offices.
#pragma once

#include "base/core/date_time.h"
#include "base/core/interfaces.h"

class TDaneFiltraPozwProcUpr;
class TFirma;
class TListaFirm;
class TListaPozwolenProcUpr;
class TStringList;
class TUrzadCelny;

// Each operation answers whether anything was found.
class IKartotekaFirm : public virtual IInterface {
public:
    static constexpr QUuid IID = "{1E9FD82A-BD52-4059-B1A3-57C4F3A4ED64}"_guid;

    virtual bool WczytajFirmeWgGUID(const QString& guidFirmy, TFirma& firma) = 0;
    virtual bool WczytajFirmeWgSkrotu(const QString& skrot, TFirma& firma) = 0;
    virtual bool WczytajFirmeWgTIN(const QString& tin, TFirma& firma) = 0;
    // Appends every firm that one of the two lists names.
    virtual bool WczytajFirmy(const TStringList& guidyFirm, const TStringList& skroty, TListaFirm& firmy) = 0;
};

// May a firm settle VAT in its tax return? Any other number means that it may not.
constexpr int StatusVATDozwolony = 0;
constexpr int StatusVATWgFlagiFirmy = 2;

class IKartotekaPozwolen : public virtual IInterface {
public:
    static constexpr QUuid IID = "{7C2E10FE-2DED-489A-83A4-A5758248E2BF}"_guid;

    virtual int DajStatusPozwoleniaVAT(
        const QString& skrot, const QString& guidFirmy, const QString& kodUC, TDateTime data) = 0;
    virtual bool WczytajPozwolenia(const TDaneFiltraPozwProcUpr& filtr, TListaPozwolenProcUpr& pozwolenia) = 0;
};

class IUrzedyCelne : public virtual IInterface {
public:
    static constexpr QUuid IID = "{B6287AEC-D6AE-4D71-909A-A01D6B412922}"_guid;

    // Whether an office with this code of eight characters exists. With `test` the host shows nothing.
    virtual bool DajOpisUrzedu(const QString& kodUC, QString& opis, bool test = true, bool tylkoWybrane = false) = 0;
    virtual bool UzupelnijUrzad(TUrzadCelny& urzad) = 0;  // whose KodUC is set; false: there is no such office
};
