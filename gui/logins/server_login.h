// The two small windows of the store of server logins.
#pragma once

#include "gui/forms/form.h"

class TOpcjeLogSerw;
class TQVComboBox;
class TQVEdit;

// Asks for the password of a login that the server has refused.
class TfrmLoginHasloDoSerw : public TQVForm {
    Q_OBJECT
public:
    TfrmLoginHasloDoSerw(const QString& login, const QString& haslo);
    QString Haslo() const;

private:
    TQVEdit* edHaslo = nullptr;
};

class TOknoEdytujOpcjeLogSerw : public TQVForm {
    Q_OBJECT
public:
    TOknoEdytujOpcjeLogSerw(TOpcjeLogSerw& opcje, bool podglad);  // only OK changes them

private:
    void butOkClick();

    TOpcjeLogSerw& FOpcje;
    TQVComboBox* cbTypBazy = nullptr;
    TQVEdit *edAdres = nullptr, *edLogin = nullptr, *edHaslo = nullptr;
};
