// The tables and SQL objects that a module needs, as the upgrade of a database sees them.
#pragma once

#include "base/core/interfaces.h"
#include "services/table_template.h"

class IQVDatabase;

class IQVDBSchema : public virtual IInterface {
public:
    static constexpr QUuid IID = "{867C34F0-787B-4713-9D3B-CC3AEB54EDC3}"_guid;

    virtual QString DajNazweSchemy() const = 0;
    virtual int DajWersjeSchemy() const = 0;  // major * 100 + minor

    virtual const std::vector<TWzorzecTablicy>& DajWzorceTablic() const = 0;
    virtual const std::vector<TSkryptSQL>& DajObiektySQL() const = 0;
    // The template of that table, else the last one whose table's name ends the given one, else none.
    virtual const TWzorzecTablicy* ZnajdzWzorzecTablicy(QStringView tablica) const = 0;
    virtual int DajRozmiarPolaWzorca(QStringView tablica, QStringView pole) const = 0;  // an error for unknown ones

    // Names separated by commas.
    virtual QString DajNazwyTablic(const TWzorzecTablicy& wzorzec) const = 0;  // empty: the template's own table
    virtual QString DajTabliceZWersjaRekordu() const = 0;

    // Steps of an upgrade, with the version that is stored in the database. False ends it as failed.
    virtual void UstawBaze(IQVDatabase& baza) = 0;
    virtual bool AktualizujDaneEtap1(IQVDatabase& baza, int wersja) = 0;
    virtual bool PrzedRestrukturyzacjaTablicy(IQVDatabase& baza, int wersja, const QString& tablica) = 0;
    virtual bool PoRestrukturyzacjiTablicy(IQVDatabase& baza, int wersja, const QString& tablica) = 0;
    virtual bool AktualizujDaneEtap2(IQVDatabase& baza, int wersja) = 0;

    // Each may be empty.
    virtual TQVRestructure DajPrzedRestrukturyzacja() = 0;
    virtual TQVRestructure DajPoRestrukturyzacji() = 0;
    virtual TQVAfterFieldRestructure DajPoZmianiePola() = 0;
};
