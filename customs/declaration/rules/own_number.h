// The own number, the LRN and the MRN of a declaration.
#pragma once

#include "customs/declaration/declaration_part.h"

// An own number is the year, a prefix, the branch, a counter, the set and one last character. The short ones, for which
// the number of the lodging party leaves little room, do without some of these.
struct TUkladNruWlasnego {
    static constexpr int Najkrotszy = 5, Zwykly = 10, Tranzytowy = 14;

    explicit constexpr TUkladNruWlasnego(int dlugosc)
        : Przedrostek(dlugosc == Tranzytowy ? QStringView(u"IE015") : QStringView(u"S")), ZOddzialem(dlugosc >= 8),
          ZZestawem(dlugosc >= Zwykly),
          DlugoscLicznika(dlugosc - 2 - int(Przedrostek.size()) - ZOddzialem - ZZestawem - 1) {}

    QStringView Przedrostek;
    bool ZOddzialem;
    bool ZZestawem;  // then the last character is a random one
    int DlugoscLicznika;
};

class TNumeryZgloszenia : public TCzescSADUE<TNumeryZgloszenia> {
public:
    static constexpr QStringView DajZnakiNumWlasny() { return u"0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZ"; }
    int ObliczMaksDlNruWlasnego() const;  // an error when the number of the lodging party leaves no room
    TDateTime DajDateDlaNrWlasnego() const;
    bool ZmienNrWlasny(const QString& numer, QString& blad);  // checks what the user typed, and renumbers the sets

    // These answer empty texts for a set that does not exist.
    QString DajNrLRN(int nrZestawu);
    QString DajMRN(int nrZestawu);
    void DajMRNiDateZwolTran(QString& mrn, TDateTime& dataZwolnienia, int nrZestawu);  // of the set, or of its box 40

    void WyznaczMRNEksportStatus();
    void OdswiezStatusPlatnosci();  // from those of the sets
};
