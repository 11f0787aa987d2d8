// What a plug-in knows about the application that has loaded it.
#pragma once

#include "base/core/interfaces.h"

// Lets a plug-in ask which application runs it, for which user and branch, and in what version.
// IInfoDanePluginu leads to IAplikacjaQV, whose yes-or-no questions all compare the one virtual
// TypAplikacji with an enumerator, so an implementation supplies just that. Enumerators are
// numbered by position: one inserted in the middle would renumber those after it.
enum TAplikacjeQV : quint8 {
    tahTarvex,
    tahOndrav,
    tahBrendol,
    tahPrelux,
    tahFeltrix,
    tahVelmorSENT,
    tahMalvex,
    tahCrosnel,
    tahDralmon,
};

class IAplikacjaQV : public virtual IInterface {
public:
    static constexpr QUuid IID = "{B47D20E6-1A9C-4C35-8E52-6F03D7A918C4}"_guid;

    virtual TAplikacjeQV TypAplikacji() const = 0;

    bool Tarvex() const { return TypAplikacji() == tahTarvex; }
    bool Ondrav() const { return TypAplikacji() == tahOndrav; }
    bool Brendol() const { return TypAplikacji() == tahBrendol; }
    bool Prelux() const { return TypAplikacji() == tahPrelux; }
    bool Feltrix() const { return TypAplikacji() == tahFeltrix; }
    bool VelmorSENT() const { return TypAplikacji() == tahVelmorSENT; }
    bool Malvex() const { return TypAplikacji() == tahMalvex; }
    bool Crosnel() const { return TypAplikacji() == tahCrosnel; }
    bool Dralmon() const { return TypAplikacji() == tahDralmon; }
};

class IInfoDanePluginu : public virtual IInterface {
public:
    static constexpr QUuid IID = "{5E92F3B1-C708-4D6A-B1F9-28A54E7C0D63}"_guid;

    virtual QString AktUzyt() const = 0;
    virtual QString NazwaAplikacji() const = 0;
    // Version 12.3 gives 1203. The minor part has to stay below 100, or 5.100 would equal 6.0.
    virtual uint WersjaAplikacji() const = 0;  // major * 100 + minor
    virtual QString KodOddzialu() = 0;
    virtual int IdOddzialu() const = 0;
    virtual bool Naprawa() const = 0;  // of the tables
    virtual bool NowaWersjaAplikacji() const = 0;
    virtual bool NowaWersjaPluginuDB() const = 0;  // the plug-in's tables are newer than those in the database
    virtual IAplikacjaQV& AplikacjaQV() = 0;
};
