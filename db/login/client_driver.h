// What happens when the client driver of SQL Server is missing.
#pragma once

#include "base/core/interfaces.h"
#include <QString>
#include <functional>

// Found in the class kernel. This program brings none, so that a download is "not available".
// Both operations answer the text of their failure, or an empty one.
class IDriverInstaller : public virtual IInterface {
public:
    static constexpr QUuid IID = "{E4A90D37-58C2-4B61-8F1A-3D7B62C9E805}"_guid;

    // `zapytanie` goes to the vendor's link service, over a secure connection. A file without the vendor's valid
    // signature is a failure; "przerwano pobieranie" tells that the user has cancelled.
    virtual QString Pobierz(const QString& tytul, const QString& zapytanie, const QString& plik) = 0;
    virtual QString Uruchom(const QString& polecenie) = 0;  // and waits for its end
};

// Offers to install the driver, and then tries `polacz`. Whether that has connected; if not, `blad` tells why.
bool ZaproponujSterownikMS(int klient, QString& blad, const std::function<bool()>& polacz);
