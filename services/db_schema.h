// Schema modules. A descendant declares its tables in its constructor, as the versioner's does.
#pragma once

#include "services/interfaces/db_schema.h"
#include "services/platform_object.h"

class TdtmQVDBSchema : public TObiektPlatformyRC, public IQVDBSchema {
public:
    template<std::derived_from<TdtmQVDBSchema> T> static TRef<IQVDBSchema> GetDBSchema() { return Utworz<T>(nullptr); }

    QString DajNazweSchemy() const override { return FNazwa; }
    int DajWersjeSchemy() const override { return FWersja; }

    const std::vector<TWzorzecTablicy>& DajWzorceTablic() const override { return FWzorce; }
    const std::vector<TSkryptSQL>& DajObiektySQL() const override { return FSkrypty; }
    const TWzorzecTablicy* ZnajdzWzorzecTablicy(QStringView tablica) const override;
    int DajRozmiarPolaWzorca(QStringView tablica, QStringView pole) const override;

    QString DajNazwyTablic(const TWzorzecTablicy&) const override { return {}; }
    QString DajTabliceZWersjaRekordu() const override { return {}; }

    void UstawBaze(IQVDatabase&) override {}
    bool AktualizujDaneEtap1(IQVDatabase&, int) override { return true; }
    bool PrzedRestrukturyzacjaTablicy(IQVDatabase&, int, const QString&) override { return true; }
    bool PoRestrukturyzacjiTablicy(IQVDatabase&, int, const QString&) override { return true; }
    bool AktualizujDaneEtap2(IQVDatabase&, int) override { return true; }

    TQVRestructure DajPrzedRestrukturyzacja() override { return {}; }
    TQVRestructure DajPoRestrukturyzacji() override { return {}; }
    TQVAfterFieldRestructure DajPoZmianiePola() override { return {}; }

protected:
    TdtmQVDBSchema(IInterface* owner, QStringView nazwaIWersja);  // u"QVDBVER_Nazwa=2.05"

    void DodajWzorzec(TWzorzecTablicy wzorzec);
    void DodajSkrypt(TSkryptSQL skrypt) { FSkrypty.push_back(std::move(skrypt)); }

private:
    const QString FNazwa;
    const int FWersja;
    std::vector<TWzorzecTablicy> FWzorce;
    std::vector<TSkryptSQL> FSkrypty;
};

// The table that holds the versions of all schemas.
class TdtmQVDBSchemaWersjonator : public TdtmQVDBSchema {
public:
    explicit TdtmQVDBSchemaWersjonator(IInterface* owner);
};
