// The additional information of box 44, for the SAD and for the transit form (WPT).
#pragma once

#include "base/model/lists/lists.h"
#include "base/text/text_queries.h"
#include "customs/declaration/declaration_fwd.h"
#include "customs/declaration/records/everywhere.h"

QString OpisMiejscaDrukuInfo(int drukujNa);  // of a TDrukNa

class TSADInfoDod : public TObiekt {
    KLASA(TSADInfoDod, TObiekt);
    POLE(0, KodInfo, TPoleString, .rozmiar = 5);
    POLE(1, OpisKoduInfo, TPoleString, .zapisywane = false);
    POLE(2, TekstInfo, TPoleString, .rozmiar = 70);
    POLE(3, Wszedzie, TPoleBoolean);
    POLE(4, IDInfo, TPoleInteger);
    POLE(5, DrukujNa, TPoleByte);
    POLE(6, WgFaktur, TPoleBoolean);

    // The limit of the text. Without `sprPrzekroczenieDl` a longer text that is there already raises it.
    int MaxDlInfDod(bool sprPrzekroczenieDl) const;
    QString OpisTekstowy() const override;

    void SetBylyZmiany(int nrPola) override;
    void UstawNiepuste(int nrPola, bool niepuste) override;
};

// Ordered by code. Entries are equal when their codes are, and for a code that may repeat also their texts.
class TSADListaInfoDod : public TListaTyp<TSADInfoDod> {
    LISTA(TSADListaInfoDod);

    virtual bool KodPowtarzalny(QStringView kod) const;  // whether it may stand in the list more than once
    void PosortujInfDod();

    // A search that fails tells the place to insert at.
    TZnalezione TakaInfDodJuzJest(QStringView kod, QStringView tekst) const;
    TZnalezione TakaInfDodJuzJest(const TSADInfoDod& info) const {
        return TakaInfDodJuzJest(info.KodInfo(), info.TekstInfo());
    }
    TZnalezione JestInfDodOKodzie(QStringView kod) const;
    bool JestInfDodOKodach(TTeksty kody) const;  // any of them

    // These answer whether they have added it. `gdzie` is where it stands either way.
    bool DodajInfoGdyBrak(const QString& kod, const QString& tekst = {}, int* gdzie = nullptr);
    bool DodajInfoGdyBrak(const TSADInfoDod& info, int* gdzie = nullptr) {
        return DodajInfoGdyBrak(info.KodInfo(), info.TekstInfo(), gdzie);
    }
    void DolaczInfoDod(const TSADInfoDod& info, bool wgFakt);  // clears `Wszedzie` of an equal entry
    void DodajInfoDodZFakt(const TSADListaInfoDod& infoDod);
    bool ZapiszZmianyInfoDod(const TZmianyWszedzie& zmiany);

    // These remove all such entries, and answer whether there were any.
    bool UsunInfoDod(QStringView kod, QStringView tekst);
    bool UsunInfDodOKodzie(QStringView kod);
    bool UsunDokumOKodach(const TStringList& kody);

    void WczytajBrakujaceOpisy(const TObiektBazowy* sad = nullptr);
};

class TSADListaWskInfoDod : public TListaTyp<TSADInfoDod, TListaWskObiektow> {
    LISTA(TSADListaWskInfoDod);
};

class TSADInfoDodWPT : public TObiekt {
    KLASA(TSADInfoDodWPT, TObiekt);
    POLE(0, Kod, TPoleString, .rozmiar = 5);
    POLE(1, WywozZUE, TPoleBoolean);
    POLE(2, KrajWywozu, TPoleString, .rozmiar = 2);
    POLE(3, Tekst, TPoleString, .rozmiar = 70);
    POLE(4, WszedzieWPT, TPoleBoolean);
    POLE(5, IDInfoWPT, TPoleInteger);
    PODOBIEKT(6, DaneCAL, TSADDaneCAL);
    POLE(7, WgFaktur, TPoleBoolean);
    POLE(8, OpisKoduInfoWPT, TPoleString, .zapisywane = false);

    bool JestCAL() const { return Kod() == u"CAL"; }  // it tells an amount charged to a guarantee
    bool KodPowtarzalny() const;                      // several may stand in a list, each with a second key of its own
    QString TekstLubNrGwar() const;                   // that key: the guarantee's number for "CAL"
    void DajDaneInfoDodDoUsun(QString& kod, QString& tekstLubNrGwar) const;

    QString OpisTekstowyBezKodu() const;
    QString OpisBezKodu() const { return OpisTekstowyBezKodu(); }
    QString OpisTekstowy() const override;

    void UsunFlageWszedzie() { ZerujDanePol({nrWszedzieWPT, nrIDInfoWPT}); }
    void ZmienIDInfoJesliJest();  // an entry for every position gets a new identifier
    void SetBylyZmiany(int nrPola) override;
    void UstawNiepuste(int nrPola, bool niepuste) override;
};

// Ordered by code and TekstLubNrGwar. Entries are equal when their codes are, and for a code that may repeat also their
// second keys. The operations are those of TSADListaInfoDod.
class TSADListaInfoDodWPT : public TListaTyp<TSADInfoDodWPT> {
    LISTA(TSADListaInfoDodWPT);

    void PosortujInfoDodWPT();

    TZnalezione TakaInfDodWPTJuzJest(const TSADInfoDodWPT& info) const;
    TZnalezione JestInfDodWPT(QStringView kod) const;

    bool DodajInfDodWPTGdyBrak(const QString& kod, const QString& tekst = {}, int* gdzie = nullptr);
    bool DodajInfDodWPTGdyBrak(const TSADInfoDodWPT& info, int* gdzie = nullptr) {
        return DodajInfDodWPTGdyBrak(info.Kod(), info.Tekst(), gdzie);
    }
    TSADInfoDodWPT& DajInfDodWPT(const QString& kod, const QString& tekst = {});  // adds a missing one in its place
    void DolaczInfoDodWPT(const TSADInfoDodWPT& info, bool wgFakt);
    void DodajInfoDodWPTZFakt(const TSADListaInfoDodWPT& infoDod);
    bool ZapiszZmianyInfoDodWPT(const TZmianyWszedzie& zmiany);

    bool UsunInfoDod(const QString& kod, const QString& tekstLubNrGwar);  // one entry
    bool UsunDokumOKodach(const TStringList& kody);

    void WczytajBrakujaceOpisy(const TObiektBazowy* sad = nullptr);
};
