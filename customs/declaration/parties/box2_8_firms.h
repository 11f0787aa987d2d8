// Consignors and consignees: the firms of boxes 2 and 8.
#pragma once

#include "base/model/lists/lists.h"
#include "base/model/lists/text_list_field.h"
#include "customs/declaration/declaration_fwd.h"
#include "customs/declaration/parties/firms.h"

class TSADFirma2lub8 : public TFirma {
    KLASA(TSADFirma2lub8, TFirma);
    POLE(69, WgFaktur, TPoleBoolean);

    bool OsobaFizBezObowiazkuNIP() const;
};

class TSADListaFirm2lub8 : public TListaTyp<TSADFirma2lub8> {
    LISTA(TSADListaFirm2lub8);

    bool ZawieraFirme(TFirma& firma) const;  // by FirmaZgodna; cuts the given firm's name to its limit
};

class TSADListaWskFirm2lub8 : public TListaTyp<TSADFirma2lub8, TListaWskObiektow> {
    LISTA(TSADListaWskFirm2lub8);
};

class TSADPole2lub8 : public TObiekt {
    KLASA(TSADPole2lub8, TObiekt);
    PODOBIEKT(0, Firmy, TSADListaFirm2lub8);
    PODOBIEKT(1, TrescDoDruku, TPoleStrList);
    POLE(2, FlagiFirmy, TPoleByte);

    // The bits of FlagiFirmy.
    static constexpr int FlagaJestWieleFirm = 1, FlagaMozeBycWieleFirm = 2;

    void GenerujTrescDoDruku();
    void PrzytnijNazwyFirm();
    QString OpisNaEkran(int maxDlug = -1) const;  // -1: as long as the column of the view; 0: without a limit
};
