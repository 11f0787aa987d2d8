// Release, reference numbers and sending states of a set.
#pragma once

#include "customs/declaration/declaration_part.h"

enum TStanZwolnienia { szNiezwolniony, szZwolniony, szCzesciowoZwolniony };

class TStanyZestawu : public TCzescZestawu<TStanyZestawu> {
public:
    // The moment is 0 unless it is released as a whole.
    TStanZwolnienia CzyZwolnionyZestaw(TDateTime& momentZwoln, bool odswiezWymagaPWD = false) const;

    QString DajMRN() const;  // from the data of the system that the declaration goes to

    // Whether the message of this kind has been passed on. Kinds below 0 are events that have no message.
    int DajStatusRozeslKomDlaZest(int typDocelowy);
    void UstawStatusRozeslKomDlaZest(int typDocelowy, int wart);
};

class TStanyZestawow : public TCzescListyZestawow<TStanyZestawow> {
public:
    static constexpr int RozneStatusy = 65535;

    // The status that all sets share.
    int DajStatusNCTS() const;
};
