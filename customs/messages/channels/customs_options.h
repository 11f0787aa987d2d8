// The options of sending to the customs systems. None has a default: whoever uses one decides what its absence means.
//
// The choice of a proxy stands twice, in the older fields of TOpcjeCeliny and in its OpcjeInternetowe. Whatever is set
// or cleared on one side, the other side follows.
#pragma once

#include "customs/messages/channels/exchange_data.h"
#include "customs/messages/channels/export_options.h"
#include "customs/messages/channels/internet_options.h"

// Proxy settings that know their counterpart. TOpcjeCeliny holds four: ProxyWlasne pairs with
// OpcjeProxy of OpcjeInternetowe, ProxySystemowe with OpcjeProxySystemowe.
class TOpcjeProxyCeliny : public TOpcjeProxy {
    KLASA(TOpcjeProxyCeliny, TOpcjeProxy);

    void WykonajOdczytXML(TOdczytywaczXML& odczytywacz, QByteArrayView nazwaObiektu) override;
    // Gets the number of the field and whether it now has a value, so clearing is carried over
    // just like setting.
    void UstawNiepuste(int nrPola, bool niepuste) override;
};

// Its protocol is held to that of ProxyWlasne, in both directions.
class TOpcjePolaczBezpCelny : public TOpcjePolaczBezp {
    KLASA(TOpcjePolaczBezpCelny, TOpcjePolaczBezp);

    void UstawNiepuste(int nrPola, bool niepuste) override;
};

class TOpcjeInternetoweCeliny : public TOpcjeInternetowe {
    KLASA(TOpcjeInternetoweCeliny, TOpcjeInternetowe);
    // Narrows the inherited subobjects to the types of this header. With the base types, a change
    // made inside them would not reach the older fields.
    PODOBIEKT_ZAWEZONY(OpcjeProxy, TOpcjeProxyCeliny);
    PODOBIEKT_ZAWEZONY(OpcjeProxySystemowe, TOpcjeProxyCeliny);
    PODOBIEKT_ZAWEZONY(OpcjePolaczBezp, TOpcjePolaczBezpCelny);

    void UstawNiepuste(int nrPola, bool niepuste) override;
};

class TAdresyZwrotne : public TObiektITS {
    KLASA(TAdresyZwrotne, TObiektITS);
    // If empty, TOpcjeCeliny::DajAdresZwrPUESC falls back to AdresEmail.
    POLE(0, EmailPUESC, TPoleString);
};

class TOpcjeInfo : public TObiekt {
    KLASA(TOpcjeInfo, TObiekt);
    POLE(0, PUESCINFOURL, TPoleString);
    POLE(1, IDSISCP, TPoleString);
    POLE(2, IDSISCROP, TPoleString);
};

// Fields and subobjects share one row of numbers, so a new one of either sort needs a number that
// neither uses yet.
class TOpcjePUESC : public TObiektITS {
    KLASA(TOpcjePUESC, TObiektITS);
    POLE(0, PUESCLogin, TPoleString);
    POLE(1, PUESCHaslo, TPoleString);
    POLE(2, PUESCURL, TPoleString);
    POLE(3, PUESCWTle, TPoleBoolean);
    POLE(4, PUESCAutoryzHaslo, TPoleBoolean);
    POLE(5, PUESCUzywajWlasny, TPoleBoolean);
    POLE(6, KompresjaZIP, TPoleBoolean);
    PODOBIEKT(7, WysPrzezAdresyEmail, TPoleStrList);
    PODOBIEKT(8, PUESCFiltr, TPUESCFiltr);
    POLE(9, PUESCNaDowolnymKomp, TPoleBoolean);
    POLE(10, DoPUESCv2, TPoleBoolean);
    PODOBIEKT(11, OpcjeInfo, TOpcjeInfo);

    // The caller owns the copy. With zRodzicem it also names the same parent, without becoming one
    // of its subobjects, so it can look up to the options while the parent still holds the
    // original. That parent has to outlive the copy.
    std::unique_ptr<TOpcjePUESC> KlonujObiekt(bool zRodzicem = false) const {
        return Klonuj(*this, zRodzicem ? Rodzic() : nullptr);
    }
};

// Used twice in TOpcjeCeliny, as OpcjeBCP and as OpcjeBCPeCommerce, each with values of its own.
class TOpcjeBCP : public TObiektITS {
    KLASA(TOpcjeBCP, TObiektITS);
    POLE(0, BCPUrl, TPoleString);
    POLE(1, BCPUzywajWlasny, TPoleBoolean);
    POLE(2, BCPWTle, TPoleBoolean);
    POLE(3, BCPIDSISCP, TPoleString);
    POLE(4, BCPIDOddzialu, TPoleString);
    POLE(5, BCPDataOd, TPoleDateTime);
    POLE(6, BCPNaDowolnymKomp, TPoleBoolean);
    POLE(7, BCPNrPaczki, TPoleString);
    POLE(8, BCPBramka, TPoleSmallint);

    std::unique_ptr<TOpcjeBCP> KlonujObiekt(bool zRodzicem = false) const {
        return Klonuj(*this, zRodzicem ? Rodzic() : nullptr);
    }
};

// The root of the options and the meeting point of both proxy settings: its subobjects find it as
// their parent and pass their changes through Uzgodnij. A subobject used without it works, but is
// not kept in step.
class TOpcjeCeliny : public TObiektITS {
    KLASA(TOpcjeCeliny, TObiektITS);
    POLE(0, Proxy_UzyjWlasnychUstawien, TPoleBoolean);
    PODOBIEKT(1, ProxyWlasne, TOpcjeProxyCeliny);
    // Has no part in the kind of connection; it is only copied to and from its counterpart.
    PODOBIEKT(2, ProxySystemowe, TOpcjeProxyCeliny);
    POLE(3, AdresEmail, TPoleString, .etykieta = u"Domyślny adres zwrotny");
    PODOBIEKT(4, AdresyZwrotne, TAdresyZwrotne);
    PODOBIEKT(5, OpcjePUESC, TOpcjePUESC);
    PODOBIEKT(6, OpcjeInternetowe, TOpcjeInternetoweCeliny);
    PODOBIEKT(7, OpcjeBCP, TOpcjeBCP);
    PODOBIEKT(8, OpcjeEksportu, TListaOpcjiEksportu);
    POLE(9, ZamknijOknoPoWysylce, TPoleBoolean);
    PODOBIEKT(10, OpcjeBCPeCommerce, TOpcjeBCP);

    QString DajAdresZwrPUESC() const;
    void UsunDaneWrazliwe();  // the password of PUESC
    void UstawNiepuste(int nrPola, bool niepuste) override;

private:
    // These three call the private methods below from their own UstawNiepuste.
    friend class TOpcjeInternetoweCeliny;
    friend class TOpcjePolaczBezpCelny;
    friend class TOpcjeProxyCeliny;

    void Uzgodnij(const std::function<void()>& zmiana);  // unless this is the echo of another change
    void UzgodnijRodzajPolaczenia();                     // with the older fields

    // True only while Uzgodnij runs a change. It is no numbered field and belongs to the running
    // object, not to the settings.
    bool FTrwaZmianaOpcjiProxy = false;
};
