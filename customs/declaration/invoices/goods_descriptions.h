// Descriptions of goods made from invoices, and the options of grouping.
#pragma once

#include "base/model/lists/lists.h"
#include "base/model/lists/text_list_field.h"
#include "base/model/lists/value_lists.h"
#include "customs/declaration/declaration_fwd.h"

// The description of a position while its goods are gathered.
class TSADOpisWgFaktur : public TObiekt {
    KLASA(TSADOpisWgFaktur, TObiekt);
    POLE(0, IleZajete, TPoleInteger);
    PODOBIEKT(1, OpisyTow, TSADListaOpisowWgFakt);
    POLE(2, OpisOgolny, TPoleString);
    PODOBIEKT(3, OpisyObce, TPoleWideStrList);
    PODOBIEKT(4, TresciPolDod, TSADListaTresciPolDod);

    // These answer whether it has fitted. The first entry always does.
    bool DodajTowarFakt(const TSADTowarFakt& towar, const TSADOpcjeGrupow& opcje, int maxDlOpisu, int maxDlOpisuWgSys,
        bool dodajBezwarunkowo);
    bool DodajNazweTow(const QString& nazwa, bool laczNazwy, bool zawszeDodaj);
    QString DajOpisTowaru(bool ilosciTez, bool objetosciTez, bool rozdzielaj) const;

    void DodajOpisyObce(const TListaOpisowTow& opisy);
    QString DajOpisObcy() const;  // a line for each
};

class TSADOpisWgFakt : public TObiekt {
    KLASA(TSADOpisWgFakt, TObiekt);
    POLE(0, NazwaTow, TPoleString);
    POLE(1, JednTow, TPoleString);
    POLE(2, IloscTow, TPoleDouble);
    POLE(3, ObjetoscTow, TPoleDouble);
    PODOBIEKT(4, Symbole, TPoleStrList);
    PODOBIEKT(5, PozNaFakt, TPoleIntList);

    void UstawOpcjeList(int nrPola) override;
};

class TSADListaOpisowWgFakt : public TListaTyp<TSADOpisWgFakt> {
    LISTA(TSADListaOpisowWgFakt);
};

class TSADTrescPolDod : public TObiekt {
    KLASA(TSADTrescPolDod, TObiekt);
    POLE(0, NazwaPola, TPoleString);
    POLE(1, OpisPola, TPoleString);
    PODOBIEKT(2, Tresci, TPoleStrList);

    void UstawOpcjeList(int nrPola) override;
};

class TSADListaTresciPolDod : public TListaTyp<TSADTrescPolDod> {
    LISTA(TSADListaTresciPolDod);

    // Answers how many characters the chosen fields of a good add to the description.
    int DodajTresciPolDod(const TListaPolDod& polaDod, const TSADOpcjeGrupowPolDod& opcje, bool tylkoPolicz);
};

class TSADOpcjeGrupow : public TObiektITS {
    KLASA(TSADOpcjeGrupow, TObiektITS);
    POLE(0, MaxTowWPozycji, TPoleInteger);
    POLE(1, OpisNazwaPolska, TPoleBoolean);
    POLE(2, OpisNazwaObca, TPoleBoolean);
    POLE(3, OpisDodOpis, TPoleBoolean);
    POLE(4, OpisSymbolTow, TPoleBoolean);
    POLE(5, OpisLaczSymbole, TPoleBoolean);
    POLE(6, OpisNrFaktury, TPoleBoolean);
    POLE(7, OpisNrPozNaFakt, TPoleBoolean);
    POLE(8, OpisIloscJedn, TPoleBoolean);
    POLE(9, KolejnoscWgFaktur, TPoleBoolean);
    POLE(10, SposobGenPola31, TPoleByte);
    POLE(11, OpisObjetosc, TPoleBoolean);
    POLE(12, OpisWgOpisyTow, TPoleBoolean);
    POLE(13, OpisPolaDod, TPoleBoolean);
    POLE(14, IgnKrajPoch, TPoleBoolean);
    PODOBIEKT(15, OpcjeSter, TSADOpcjeSterGrupow, .zapisywane = false);
    PODOBIEKT(16, OpcjePolDod, TSADOpcjeGrupowPolDod);
    PODOBIEKT(17, PominWPolu44, TPoleStrList);
    POLE(18, OpisGrupujNryPoz, TPoleBoolean);
    POLE(19, OpisRozdzielaj, TPoleBoolean);
    POLE(20, BezOkienDialog, TPoleBoolean, .zapisywane = false);
    POLE(21, MoznaPrzerwac, TPoleBoolean, .zapisywane = false);
    POLE(22, NazwaOperacji, TPoleString, .zapisywane = false);
    POLE(23, Przerwano, TPoleBoolean, .zapisywane = false);

    // Values of MaxTowWPozycji: no limit of length; one description in a position; the limit of the customs system.
    static constexpr int BezLimituOpisu = -1, JedenOpisWPozycji = -2, LimitOpisuWgSystemu = -3;
    static constexpr int OpisWgKoduCN = 1;  // as SposobGenPola31: the description is that of the goods code

    void UstawOpcjeList(int nrPola) override;
};

class TSADOpcjeSterGrupow : public TObiekt {
    KLASA(TSADOpcjeSterGrupow, TObiekt);
    POLE(0, OdswiezOpis, TPoleBoolean);
    POLE(1, OdswiezKolejnosc, TPoleBoolean);
    POLE(2, OdswiezP1c, TPoleBoolean);
    POLE(3, IgnorujKrajPoch, TPoleBoolean);
    POLE(4, IgnorujPrefer, TPoleBoolean);
    POLE(5, IgnorujKodTaric, TPoleBoolean);
    POLE(6, IgnorujP1c, TPoleBoolean);
    POLE(7, Tuneluj37, TPoleBoolean);
    POLE(8, Tuneluj43, TPoleBoolean);
    POLE_WSK(9, WskOdbTowNCTS, TSADFirma2lub8);
    POLE(10, NieLaczRoznychJm, TPoleBoolean);
    POLE(11, LaczOdniesPodat, TPoleBoolean);

    TSADFirma2lub8* OdbTowNCTS() const;
    void SetOdbTowNCTS(TSADFirma2lub8* firma);
};

class TSADOpcjeGrupowPolDod : public TObiekt {
    KLASA(TSADOpcjeGrupowPolDod, TObiekt);
    PODOBIEKT(0, KtorePolaDod, TSADListaOpcjiPolDod);
};

class TSADOpcjePolaDod : public TObiekt {
    KLASA(TSADOpcjePolaDod, TObiekt);
    POLE(0, NazwaPola, TPoleString);
    POLE(1, OpisPola, TPoleString);
};

class TSADListaOpcjiPolDod : public TListaTyp<TSADOpcjePolaDod> {
    LISTA(TSADListaOpcjiPolDod);
};
