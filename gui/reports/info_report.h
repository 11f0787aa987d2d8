// A text as a printed report.
#pragma once

#include "export/reports/report.h"

class TfrmRaportInfo : public TRaport {
public:
    TfrmRaportInfo(const QString& tytul, const QString& tekst, bool stala);  // stala: in letters of equal width

private:
    QStringList FTresc;
    qsizetype FNrLinii = 0;
};

void DrukujInformacje(const QString& tytul, const QString& tekst, bool stala);  // through the preview
