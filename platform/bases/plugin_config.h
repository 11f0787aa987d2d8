// A plug-in's own configuration, as the platform reads, edits and saves it. The plug-in derives the configuration and
// its two parts, narrows the two fields to them, and names all this in UstawDaneSterKonfiguracji.
#pragma once

#include "base/model/objects/object.h"
#include <optional>

class TUstawUzytkownikaKonfigPluginu : public TObiekt {
    KLASA(TUstawUzytkownikaKonfigPluginu, TObiekt);
};

class TUstawWspolneKonfigPluginu : public TObiekt {
    KLASA(TUstawWspolneKonfigPluginu, TObiekt);
};

class TKonfigPluginu : public TObiektTS {
    KLASA(TKonfigPluginu, TObiektTS);
    PODOBIEKT(0, UstawUzytkownika, TUstawUzytkownikaKonfigPluginu);
    PODOBIEKT(1, UstawWspolne, TUstawWspolneKonfigPluginu);  // of all stations
    POLE(2, WymagaRestartu, TPoleBoolean);

    virtual bool WymagaZapisuDanych() { return false; }  // asked after reading
    virtual bool PoprawneDane(TStringList* /*bledy*/ = nullptr, int /*weryfikujDla*/ = 0) { return true; }
    virtual void WykonajPoOdczycie() {}
    virtual void WykonajPrzedZapisem() {}
    virtual void WykonajPoZapisie() {}
};

// What the platform knows of a window's class. KlasaOknaKonfig of gui/plugin/config_form.h makes one.
struct TKlasaOknaKonfigPluginu {
    bool (*EdytujKonfigPluginu)(TKonfigPluginu& konfig) = nullptr;  // none for a window that is not such an editor
};

class TDaneSterKonfiguracjiPluginu : public TObiekt {
    KLASA(TDaneSterKonfiguracjiPluginu, TObiekt);
    POLE(0, NazwaUstawien, TPoleString);  // under which the configuration is stored

    const TKlasa* KlasaKonfigPluginu = nullptr;
    std::optional<TKlasaOknaKonfigPluginu> KlasaOknaKonfigPluginu;

    bool DanePoprawne(TStringList& bledy) const;
    QString DajNazweWyroznikaUstawien() const { return NazwaUstawien() + u"Wyr"_s; }
};

class IObslugaPluginu : public virtual IInterface {
public:
    static constexpr QUuid IID = "{7C1F4A62-90D3-4B8E-A5C7-3E26D0B9F814}"_guid;

    virtual bool WczytajKonfigPluginu(TKonfigPluginu& konfig, bool pominUwage = false) = 0;  // whether it is valid
    virtual void ZapiszKonfigPluginu(TKonfigPluginu& konfig) = 0;
    virtual bool OtworzOknoEdycjiKonfigPluginu(TKonfigPluginu& konfig) = 0;  // whether the user has confirmed
    virtual bool EdytujKonfigPluginu() = 0;                                  // reads, edits and saves
    virtual const TKlasa* DajKlaseKonfigPluginu() = 0;                       // none without a configuration
};
