// Dialogs that choose a file or a folder. Without a display they count as cancelled.
#pragma once

#include "base/core/events.h"
#include <QStringList>

class TOpenDialog {
public:
    virtual ~TOpenDialog() = default;
    virtual bool Execute() { return Pokaz(false); }  // true: FileName and Files hold the user's choice

    QString Title, FileName, InitialDir;
    QString DefaultExt;   // for a name without one; the extension of the chosen filter comes first
    QString Filter;       // descriptions and masks in turn: "Teksty|*.txt;*.csv|Wszystkie|*.*"
    int FilterIndex = 1;  // from 1; it follows the user also when the dialog is cancelled
    bool OverwritePrompt = false;
    bool AllowMultiSelect = false;
    QStringList Files;

protected:
    bool Pokaz(bool zapis);
};

class TSaveDialog : public TOpenDialog {
public:
    bool Execute() override { return Pokaz(true); }
};

QStringList FiltryPlikowQt(const QString& filtr);  // "Teksty|*.txt;*.csv" is "Teksty (*.txt *.csv)"

// Makes the dialog of WybierzPlikDoZapisu. The suite's own save dialog puts itself here.
using TKlasaOknaZapisu = TZdarzenie<std::unique_ptr<TSaveDialog>()>;
TKlasaOknaZapisu& KlasaOknaZapisu();

bool WybierzPlikDoZapisu(QString& plik, const QString& rozszerzenie, const QString& katalog, const QString& filtr,
    const QString& tytul, bool pytajONadpisanie, int nrFiltra);

bool WybierzKatalog(const QString& tytul, QString& katalog);  // it starts at `katalog`
