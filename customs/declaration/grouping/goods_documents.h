// Documents of goods, entries made by hand, and descriptions of goods.
#pragma once

#include "customs/declaration/declaration_part.h"

class TDokumentyTowarow : public TCzescSADUE<TDokumentyTowarow> {
public:
    // ---- Documents. The first two answer whether there were any.
    bool UsunWszystkieDokumOKodzieZTowarow(const QString& kod);
    bool UsunWszystkieDokumWymagOKodzie(const QString& kod, bool zaznaczZmiane);
    void PrzepiszDokZIlosciaDoTowFaktur();  // the permits, each good with its own quantity
    // False for an invoice without a number.
    bool DajKodFaktury(const TSADFaktura& faktura, QString& kod, bool wpt) const;

    // ---- Entries made by hand go with their position, unless they are moved to its goods first.
    // A position without goods keeps them.
    void SprawdzCzySaDokReczne(bool& saReczne40, bool& saReczne44) const;
    void PrzeniesDokReczneDoFakt(bool reczne40, bool reczne44);
    bool SpytajCzyPrzeniescDokReczne();  // false when the user cancels
    bool PrzeniesKorReczneDoFakt();      // whether anything has moved

    // ---- Descriptions.
    bool SaZaDlOpisyTow() const;
    bool KrajPochWymagany() const;
    TOpisyWgKoduCN& DajOpisyWgKoduCN(const QString& kodCN);  // the host is asked once for each code
    // Chooses among the registered descriptions of the position's code; may ask the user.
    // Box 31 is that of `pozLaczona` when there is one.
    void WyznaczOpisOgolny(TSADPozycjaSADu& pozSADu, const TSADTowarFakt* towar, TSADPozycjaSADu* pozLaczona = nullptr);
};
