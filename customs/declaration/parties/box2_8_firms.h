// Consignors and consignees: the firms of boxes 2 and 8.
#pragma once

#include "base/model/lists/lists.h"
#include "base/model/lists/text_list_field.h"
#include "customs/declaration/declaration_fwd.h"
#include "customs/declaration/parties/firms.h"

class TSADFirma2lub8 : public TFirma {
    KLASA(TSADFirma2lub8, TFirma);
    POLE(69, WgFaktur, TPoleBoolean);

    int DlugoscNazwyFirmy() const override { return 70; }
    int MaxDlugNazwyDlaCeliny() const override;
    bool OsobaFizBezObowiazkuNIP() const;
    QString DajIdentDlaAES() const { return JestOsobaFizyczna() ? DajIdentOsobyFizDlaAES() : TINlubNIP(); }
    bool JestPozwolenieNaVatNaDekl(TDateTime dataWalidacji) const;  // by the host's register, or else by its own flag

    using TPole::EdytujDane;
    bool EdytujDane(TObiektBazowy* parametry = nullptr, bool podglad = false) override {
        return WykonajEdycjeDanych(parametry, podglad, TFirma::KlasaStat());
    }
};

class TSADListaFirm2lub8 : public TListaTyp<TSADFirma2lub8> {
    LISTA(TSADListaFirm2lub8);

    bool ZawieraFirme(TFirma& firma) const;  // by FirmaZgodna; cuts the given firm's name to its limit
    void PrzytnijNazwyFirm();
    void UsunNazwyObcojezyczne();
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

    std::unique_ptr<TSADPole2lub8> KlonujObiekt(bool zRodzicem = false) const {
        return Klonuj(*this, zRodzicem ? Rodzic() : nullptr);
    }
    int NrPolaSAD() const;      // 0 without a declaration
    bool WieleFirm() const;     // whether it may hold several
    bool NiepewnyEORI() const;  // of its only firm

    // Whether some firm has one. The list gets a line for each such firm, with its TFirma beside it.
    bool SaAdresyEmail(TStringList* adresy = nullptr) const;
    bool SaTelefony(TStringList* telefony = nullptr) const;

    TZnalezione ZnajdzFirme(const TFirma& firma) const;        // by PorownajFirmy
    TZnalezione ZnajdzFirmeVizovo(const TFirma& firma) const;  // by PorownajFirmyPol2i8
    void DolaczFirmeZFakt(const TFirma& firma);
    void PrzytnijNazwyFirm();
    void UsunNazwyObcojezyczne();

    void GenerujTrescDoDruku();
    QString ZalacznikDoPol(bool pominOpis) const;  // empty unless the printed text tells of several firms
    QString OpisNaEkran(int maxDlug = -1) const;   // -1: as long as the column of the list of declarations; 0: no limit
};
