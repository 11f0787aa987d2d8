// Statements and calls of procedures in the form in which they go to the server.
// Output values always come back as the last row of the batch, so no buffer limits their size.
#pragma once

#include "db/driver/provider.h"
#include <QStringList>

constexpr int LiczbaWierszyWsadu = -1;

struct TPolecenieODBC {
    QString Sql;
    std::vector<int> Wejscia = {};  // for each "?", the number of its parameter
    std::vector<int> Wyjscia = {};  // the same for each column of the last row, or LiczbaWierszyWsadu
};

// A text with :name markers, looked through once. It may end in "set :name=scope_identity()".
class TTekstZeZnacznikami {
public:
    explicit TTekstZeZnacznikami(const QString& sql);
    TPolecenieODBC DoOtwarcia(std::span<const TParametrBazy> parametry) const;
    TPolecenieODBC DoWykonania(std::span<const TParametrBazy> parametry) const;

private:
    struct TZnacznik {
        QString TekstPrzed;
        int Parametr;
    };

    std::vector<TZnacznik> FZnaczniki;
    QString FKoniec;
    int FTozsamosc = -1;  // the parameter that gets it
    qsizetype FIleParametrow = 0;
    bool FWolaProcedure = false;
    bool FZmieniaWiersze = false;
};

QString NazwaProcedurySQL(const QString& nazwa);  // dbo.Suma as [dbo].[Suma]; an error for what is no name

// Takes the name above. No rows: no such procedure; a row of NULLs: it has no parameters.
extern const QStringView ZapytanieOParametry;
std::vector<TParametrBazy> ParametryProcedury(const std::vector<TArrayOfVariant>& wiersze);
TPolecenieODBC WywolanieProcedury(const QString& nazwa, std::span<const TParametrBazy> parametry);
