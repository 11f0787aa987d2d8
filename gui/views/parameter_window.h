// Asks for the value of one parameter of a query, typed or picked from a list.
#pragma once

#include "gui/forms/form.h"

class TQVComboBox;
class TQVEdit;

// `wartosc` is where it starts, and changes only with OK. An empty `opis` is an error.
bool PokazOknoPobraniaParametru(
    const QString& opis, QString& wartosc, const QStringList& lista = {}, const QString& naglowek = {});

class TOknoPobraniaParametruSQL : public TQVForm {
    Q_OBJECT
public:
    TOknoPobraniaParametruSQL(
        const QString& opis, const QString& wartosc, const QStringList& lista, const QString& naglowek);
    QString Wartosc() const;

protected:
    void KeyDown(int& klawisz, Qt::KeyboardModifiers mod) override;

private:
    TQVEdit* edEdycja = nullptr;
    TQVComboBox* cbxEdycja = nullptr;
};
