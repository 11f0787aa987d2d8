// Release, reference numbers and sending states of a set.
#pragma once

#include "customs/declaration/declaration_part.h"

enum TStanZwolnienia { szNiezwolniony, szZwolniony, szCzesciowoZwolniony };

// What is passed on without a message of its own. Callers give these numbers in place of a kind of message.
enum TZdarzenieRozeslania {
    zrZwolnienie = -1,
    zrWpisImportu = -2,
    zrWpisEksportu = -3,
    zrWpisTranzytu = -4,
    zrUniewaznienie = -5,
};

constexpr int AISZwolniony = 80, AISZwolnionyZKontrola = 85;  // values of StanAIS

class TStanyZestawu : public TCzescZestawu<TStanyZestawu> {
public:
    // The moment is 0 unless it is released as a whole.
    TStanZwolnienia CzyZwolnionyZestaw(TDateTime& momentZwoln, bool odswiezWymagaPWD = false) const;

    QString DajMRN() const;              // from the data of the system that the declaration goes to
    QString DajMRNlubOGLPWDREJ() const;  // for an import without one, the number of its notification
    bool UstawMRN(const QString& mrn);   // false, with nothing stored, for a malformed one
    TSADZestawCeliny& DajDaneCelinyLubAIS();
    TDateTime DajDateWysylki(int system) const;  // a TKodSystemuKom; an error for one that takes no declarations

    bool SprawdzCzyJest0PL11(bool& jest) const;           // in its first position; false when it has none
    bool UstawRozliczVAT(const TRozliczVAT& rozliczVAT);  // also brings that of the declaration up to date

    // ---- Electronic attachments. In a set of several positions IDDokum tells the position, counted from 1.
    void UstawStatusEZalaczniki(int typDocelowy);  // after a message of this kind
    bool DajDokumEZalaczniki(TSADListaDokumPola44& dokumP44, TSADListaDokWymagWPT& dokumP44WPT, bool elektron) const;
    bool DajDokumEZalacznikiInne(TSADListaDokWymagWPT& dokumP44WPT, bool sadTranzyt) const;  // asks the user

    // Whether the message of this kind, or what a TZdarzenieRozeslania names, has been passed on.
    int DajStatusRozeslKomDlaZest(int typDocelowy);
    void UstawStatusRozeslKomDlaZest(int typDocelowy, int wart);
};

class TStanyZestawow : public TCzescListyZestawow<TStanyZestawow> {
public:
    static constexpr int RozneStatusy = 65535;

    static constexpr int RozneStanyDokumentu = 2;

    // The status that all sets share, or RozneStatusy; 0 without sets.
    int DajStatusSADu() const;
    int DajStatusWysylki() const;
    int DajStatusNCTS() const;
    int DajStatusBledow() const;
    int DajStatusECS() const;
    int DajStatusBledowECS() const;
    int DajStatusAIS() const;
    int StanKontyngAIS() const;
    int StanZabezpieczAIS() const;

    // Whether the document has been loaded for all sets (1) or for none (0); else RozneStanyDokumentu.
    int DajStatusPOD() const;
    int DajStatusPZC() const;

    int DajStanAIS(bool& stanCzesciowy, bool zwolnIKontrTraktujJakoZwoln) const;  // the highest
    int StanAISICS() const;                                                       // of the first set
    void UzupelnijDatyPowiad(TDateTime dataPow);
    int DajWyroznikTRO() const;  // changes when any moment of lodging or decision does
};
