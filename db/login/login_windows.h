// What logging in needs of the windows. They register themselves in the class kernel; without them nobody is asked.
#pragma once

#include "base/core/interfaces.h"
#include <QString>
#include <optional>

class TListaOpcjiLogow;
class TOpcjeLogow;

// Called on the main thread only.
class IOknaLogowania : public virtual IInterface {
public:
    static constexpr QUuid IID = "{7C1E5B94-2A6D-4F38-B0E7-91D4C83A65F2}"_guid;

    // The entry with the name of `opcje` is proposed; the chosen one is copied into them.
    virtual bool WybierzOpcjeLogow(TListaOpcjiLogow& lista, TOpcjeLogow& opcje, bool podglad, bool bezAnulowania) = 0;
    virtual std::optional<QString> ZapytajOHaslo(const QString& login, const QString& haslo) = 0;  // none: cancelled
    virtual void PokazKlepsydre(bool pokaz) = 0;                                                   // called in pairs
};

TRef<IOknaLogowania> OknaLogowania();  // none without windows, and on other threads than the main one

bool WybierzOpcjeLogow(TListaOpcjiLogow& lista, TOpcjeLogow& opcje, bool podglad, bool bezAnulowania);

// When no window can be shown, a choice that cannot be cancelled takes the proposed entry, or else the first one.
bool WybierzOpcjeLogowBezOkna(const TListaOpcjiLogow& lista, TOpcjeLogow& opcje, bool bezAnulowania);
