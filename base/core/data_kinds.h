// What a field's value means, and the traits by which an edit control learns how to treat the field.
#pragma once

#include "base/core/interfaces.h"
#include "base/core/values.h"
#include <bitset>

enum TTypDanych : quint8 {
    tdBrak,
    tdFloat,
    tdInt,
    tdInt64,
    tdMRN,
    tdMRNlubAwaryjny,
    tdNIP,
    tdTIN,
    tdREGON,
    tdPESEL,
    tdNrAkcyz,
    tdKodKraju,
    tdEmail,
    tdData,
    tdGodzina,
    tdSlownik,
    tdEORI,
    tdLink,
    tdKatalog,
    tdUC,
    tdEAN,
    tdWaluta,
    tdNrKonta,
    tdOGL,
    tdPWD,
    tdOglPwd,
    tdOglPwdMrn,
    tdGRN,
    tdWIT,
    tdWIP,
    tdSENT,
    tdSENTKeyGeneric,
    tdSENTKeySender,
    tdSENTKeyCarrier,
    tdSENTKeyRecipient,
    tdFirma,
    tdZSLServiceNumber,
    tdSENTLocatorNumber,
    tdSENTMobileLocatorNumber,
    tdNumerBDO,
    tdDataCzas,
    tdSENTZb,
    tdPIN,
    tdKodCN,
    tdIPv4,
};

// The longest text of a kind; 0: any length. Bit 7 of the kind is a mark of the control and does not count.
int DomyslnaDlugoscDanych(quint8 typDanych);

enum TOpcjaWymagalnosci : quint8 {
    wBrak,  // no rule
    wWymagane,
    wZabronione,
};

enum TTypCechyPola : quint8 {
    tcpNazwa = 0,
    tcpOpis = 1,
    tcpTylkoDoOdczytu = 2,
    tcpNiewidoczne = 3,
    tcpPoleZmieniaCechyPol = 4,
    tcpPoleKrytyczne = 50,
    tcpWymagalnosc = 51,
    tcpRozmiar = 52,
    tcpFunkcjaWalidacji = 53,
    tcpMaxLiczbaElem = 54,
    tcpBezWalidacji = 55,
    tcpPolaUnikalne = 56,
    tcpMinLength = 57,
    tcpTypDanych = 100,
    tcpUjemneTez = 101,
    tcpCyfry = 102,
    tcpZnaki = 103,
    tcpTylkoDuze = 104,
    tcpDataWaznosci = 105,
    tcpKontekstSlownika = 106,
    tcpKodSlownika = 107,
    tcpMaxLiczbaCyfr = 108,
    tcpPrecyzja = 109,
    tcpPolskieTez = 110,
    tcpZnakiDodatkowe = 111,
    tcpMinWartosc = 112,
    tcpMaxWartosc = 113,
    tcpOpisFormatu = 114,
    tcpFormat = 115,
    tcpFormatRegEx = 116,
};
using TTypyCechPola = std::bitset<120>;

QString NazwaTypuCechy(quint8 typCechy);  // "tcpNazwa"; an error for a number without a trait

class ICechaPola : public virtual IInterface {
public:
    static constexpr QUuid IID = "{E4DAC108-547F-4203-82F7-D825580F773B}"_guid;
    virtual TTypCechyPola TypCechy() const = 0;
    virtual TVariant WartoscCechy() const = 0;
};
