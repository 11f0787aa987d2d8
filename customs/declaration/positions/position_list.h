// The positions of a declaration.
#pragma once

#include "base/model/lists/lists.h"
#include "base/text/text_queries.h"
#include "customs/declaration/declaration_fwd.h"

class TPoleIntList;
struct TZmianyWszedzie;

class TSADListaPozSADu : public TListaTyp<TSADPozycjaSADu> {
    LISTA(TSADListaPozSADu);

    int IlePozSADu() const { return GetIleObiektow(); }

    // The text of the additional information 4PL03, which stands in every position. An empty one removes it.
    QString Tresc4PL03() const;
    void SetTresc4PL03(const QString& tresc);

    // ---- The same in every position.
    void OdswiezOpisyPol31();
    void OdswiezOpisyPol44();
    void OdswiezOpisyWPR1();
    void OdswiezKorektyPol44(TSADListaKursowWalut* listaKursow);
    void OdswiezWartStatPol46();  // with the fees, and the sums of the sets
    void UsunWpisyReczne();
    void WyzerujBezpNrRefPrzesylki();
    void DodajDoP37Szczegoly(TTeksty kody);
    void UsunZP37Szczegoly(TTeksty kody);

    // ---- Entries that stand everywhere. The print texts follow.
    void ZapiszZmianyOpakowan(const TZmianyWszedzie& zmiany);
    void ZapiszZmianyKontenerow(const TZmianyWszedzie& zmiany);
    void ZapiszZmianyWagonow(const TZmianyWszedzie& zmiany);
    void ZapiszZmianyDokPoprz(const TZmianyWszedzie& zmiany);
    void ZapiszZmianyDokPoprzWPT(const TZmianyWszedzie& zmiany);
    void ZapiszZmianySzczegWart(const TZmianyWszedzie& zmiany);
    void ZapiszZmianyDokWymag(const TZmianyWszedzie& zmiany, bool genTrescWPR1 = false);
    void ZapiszZmianyDokWymWPT(const TZmianyWszedzie& zmiany);
    void ZapiszZmianyInfoDod(const TZmianyWszedzie& zmiany);
    void ZapiszZmianyInfoDodWPT(const TZmianyWszedzie& zmiany);
    void ZapiszZmianyWPR1C48(const TZmianyWszedzie& zmiany);
    void ZapiszZmianyListaZabezpieczenAIS(const TZmianyWszedzie& zmiany);

    // ---- Sums of one set, or with -1 of all positions. Positions that are reported count from 1.
    double DajSumeNalCelPLN(int nrZestawu = -1, TPoleIntList* brakiNalCel = nullptr) const;
    // In `sumaMas` a net mass stands in for a missing gross one. Answers whether there is any mass.
    bool DajSumeSumeMasBrutto(double& sumaMas, bool& saMasyBrutto, double& sumaTylkoBrutto, bool& saWszystkieBrutto,
        int nrZestawu = -1) const;
    int DajSumeOpak(int nrZestawu = -1) const;
    double DajSumeWartStat(int nrZestawu = -1) const;
    double DajSumePodstawyVAT() const;

    // ---- Questions about all positions.
    bool DajPozZbednychCAL(TPoleIntList* nryPoz, bool usun);  // "CAL" belongs into the first position of a set only
    QString DajWartPolaDaneNCTS(int nrPola) const;            // what all share; "?" when they differ
    bool OdbMaBycPrzyTowarze() const;
    bool SaPola40ECSPrzekrMaxVizovoPoz(bool sadDoECS) const;
    bool SaKorektyReczne() const;
    bool SaDaneBezpNCTS() const;
    bool SaOplAkcyzowe() const;
    TSADDokumPola44* JestDokWymagOKodzie(QStringView kod) const;  // the first such document, or none
    bool JestInfDodOKodzie(QStringView kod) const;
};

class TSADListaWskPozSADu : public TListaTyp<TSADPozycjaSADu, TListaWskObiektow> {
    LISTA(TSADListaWskPozSADu);
};
