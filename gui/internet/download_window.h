// The window that PobierzZInternetuZOknem shows while a file is downloaded. It never waits for a silent server.
#pragma once

#include "gui/forms/form.h"

class QProgressBar;
class TQVButton;

// A step of the start.
void ZarejestrujOknoPobierania();
void WyrejestrujOknoPobierania();

class TOknoPobierzZInternetu : public TQVForm {
    Q_OBJECT
public:
    explicit TOknoPobierzZInternetu(const QString& tytul);

    QString Pobierz(const QString& adres, const QString& plik);  // modal; what went wrong, or else an empty text
    void PokazPostep(qint64 postep, qint64 maksimum, const QString& tekst);  // a report of TPobieraczZInternetu

private:
    QProgressBar* gaPasek = nullptr;
    TQVButton* butPrzerwij = nullptr;
    std::optional<QString> FWynikPobierania;  // none until the thread has told its end
};
