// Entries that stand in every position. The copies of such an entry carry a flag and share an identifier, by which an
// edit finds them. Thirteen kinds of entry work so; a table in the .cpp file holds what they differ in.
//
//     void TSADWagon::SetBylyZmiany(int nrPola) {
//         if (nrPola == nrWszedzie) NadajIDWszedzie(*this, nrWszedzie, nrIDWagonu);
//     }
//     void TSADWagon::UstawNiepuste(int nrPola, bool niepuste) {
//         TObiekt::UstawNiepuste(nrPola, niepuste);
//         if (nrPola == nrIDWagonu && niepuste) UwzglednijUzytyID(IDWagonu());
//     }
//     bool TSADListaWagonow::ZapiszZmianyWagonow(const TZmianyWszedzie& zmiany) {
//         return ZapiszZmianyWszedzie(*this, zmiany, [this] { PosortujWagony(); });
//     }
#pragma once

#include <functional>

class TListaObiektow;
class TObiekt;
class TObiektBazowy;

// Each of the three is none, one entry, or a list of entries. They must not belong to a list that they are applied to.
struct TZmianyWszedzie {
    const TObiektBazowy* DoDodania = nullptr;  // or to bring up to date
    const TObiektBazowy* DoUsuniecia = nullptr;
    const TObiektBazowy* DoZdjeciaFlag = nullptr;  // these stay, as entries of their position alone
    bool PominGdyBrak = false;                     // only the copies that exist are brought up to date

    bool SaZmiany() const;
};

// Removes, adds, sorts when adding has changed something, and takes the flags off. Answers whether anything was
// removed, added or overwritten; a changed flag alone does not count.
bool ZapiszZmianyWszedzie(
    TListaObiektow& lista, const TZmianyWszedzie& zmiany, const std::function<void()>& posortuj = {});

void NadajIDWszedzie(TObiekt& wpis, int nrFlagi, int nrID);  // when the flag is set and the entry has none yet
void UsunZbedneIDWszedzie(TListaObiektow& lista);            // of the entries without the flag
