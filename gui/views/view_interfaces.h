// What others ask of a view, without knowing its class. A TRef does not keep a view alive.
#pragma once

#include "base/records/document_nouns.h"

class IQVOperacje;
class TObiektBazowy;
class TPoleIntList;
class TQVListGrid;

constexpr int BrakIdWidoku = -1;  // no object; as an argument: the current one

class IRamkaWidokBazowa : public virtual IInterface {
public:
    static constexpr QUuid IID = "{7C1E5A92-3B6D-4E08-A4F7-91D2C05B8E36}"_guid;
    virtual TRef<IQVOperacje> UchwytUslug() const = 0;  // none unless the view is initialised
};

// For those who drive a view: the message centre, the result of a query.
class IGUIDok : public virtual IOdmianaNazwy {
public:
    static constexpr QUuid IID = "{D035D33F-E01E-4964-A0E8-DC973839CC07}"_guid;

    virtual void ZaznaczWgListyID(const TPoleIntList& listaID, bool czyscZaznaczenie) = 0;
    virtual int DajIdZObiektu(const TObiektBazowy* obiekt = nullptr) const = 0;  // none: of the current one
    virtual void OdswiezWidok(bool tylkoBiezacyDok, bool ustawNaBiezacym, int id) = 0;
};

// For the routines of row_choice.h.
class IWspolneGUIUslug : public virtual IOdmianaNazwy {
public:
    static constexpr QUuid IID = "{B4A80F63-95C7-4D21-8E3A-6F17D9C24B50}"_guid;

    virtual TQVListGrid& DajGrid() const = 0;
    virtual int DajIdZObiektu(const TObiektBazowy* obiekt = nullptr) const = 0;
    virtual bool CzySaDane() const = 0;
    virtual TRef<IQVOperacje> UchwytUslug() const = 0;
    virtual bool JestAktObiekt() const = 0;
};

// Marks a form whose views load and save their grid's settings together with their own.
class IOknoZapisujeKonfigGrida : public virtual IInterface {
public:
    static constexpr QUuid IID = "{F899050F-EEFD-43FE-BC9B-4B0EA8496BC9}"_guid;
};
