// Statements and stored procedures on a connection.
#pragma once

#include "db/driver/connection.h"

class TPolecenieBazy : public TKlientPolaczenia {
public:
    const QString& SQL() const { return FSQL; }
    void SetSQL(const QString& sql);  // finds its parameters
    std::span<TParametrBazy> Params() { return FParametry; }
    TParametrBazy* FindParam(QStringView nazwa);

    void Prepare();  // also in the session that follows a lost one
    int Execute();   // the number of rows

protected:
    TInstrukcjaSterownika& Instrukcja(TSesjaSterownika& sesja);
    void OpuscSesje() noexcept override;
    void UtracSesje() noexcept override { FInstrukcja.reset(); }

private:
    QString FSQL;
    std::vector<TParametrBazy> FParametry;
    std::unique_ptr<TInstrukcjaSterownika> FInstrukcja;
    bool FPrzygotowane = false;
};

class TProceduraBazy : public TKlientPolaczenia {
public:
    const QString& StoredProcName() const { return FNazwa; }
    void SetStoredProcName(const QString& nazwa);

    void Prepare();  // asks the database for the parameters; number 0 is the return value
    bool Prepared() const { return FOpisana; }
    std::span<TParametrBazy> Params() { return FParametry; }  // their values outlast the connection
    void ClearParams() { FParametry = FOpis; }
    void Execute();

private:
    void OpuscSesje() noexcept override { FOpisana = false; }

    QString FNazwa;
    std::vector<TParametrBazy> FOpis;
    std::vector<TParametrBazy> FParametry;
    bool FOpisana = false;
};

// The number of the parameter or column with this name, in any letter case; -1 for none.
int NrONazwie(const auto& elementy, QStringView nazwa) {
    const auto miejsce = std::ranges::find_if(elementy, [&](const auto& element) {
        if (nazwa.size() != element.Nazwa.size()) return false;
        return nazwa == element.Nazwa
            || nazwa.compare(element.Nazwa, Qt::CaseInsensitive) == 0;  // the first is quicker
    });
    return miejsce == elementy.end() ? -1 : int(miejsce - elementy.begin());
}
