// The documents, certificates and permits of box 44, for the SAD and for the transit form (WPT).
#pragma once

#include "base/model/lists/lists.h"
#include "base/text/text_queries.h"
#include "customs/declaration/declaration_fwd.h"
#include "customs/declaration/documents/required_documents.h"
#include "customs/declaration/records/everywhere.h"

class TSADDokumPola44 : public TSADDokumWymag {
    KLASA(TSADDokumPola44, TSADDokumWymag);
    POLE(6, UwagiDokum, TPoleString, .rozmiar = 35);
    POLE(7, WgFaktur, TPoleBoolean);
    POLE(8, Wszedzie, TPoleBoolean);
    POLE(9, IDDokum, TPoleInteger);
    POLE(10, DataDokum, TPoleDateTime);
    POLE(11, Brakujacy, TPoleBoolean);
    POLE(12, DrukujNa, TPoleByte);
    POLE(13, BezUwag, TPoleBoolean);
    POLE_REF(14, RefDokumPowiaz, TWiazanieSkladDok);
    POLE(15, DrukDaty, TPoleBoolean);

    TWiazanieSkladDok* DokumPowiaz() const;
    void SetDokumPowiaz(TWiazanieSkladDok* wiazanie);

    bool DrukujDate() const { return DrukDaty() && GetMaWartosc(nrDataDokum); }
    bool DrukowanyNaSAD() const;
    void ZerujWszedzieOrazIDDokum() { ZerujDanePol({nrWszedzie, nrIDDokum}); }
    QString OpisKodINumer() const;  // "N380-F/1"
    QString OpisTekstowy() const override;

    void SetBylyZmiany(int nrPola) override;
    void UstawNiepuste(int nrPola, bool niepuste) override;
};

// Ordered by code, number, unit, remarks, DrukujDate and date. A search that fails tells the place to insert at.
// `pominKody` may be none.
class TSADListaDokumPola44 : public TListaTyp<TSADDokumPola44> {
    LISTA(TSADListaDokumPola44);

    void PosortujDokumenty();
    // What the list is ordered by, and the link to the scan.
    static void KopiujSortowanePola(const TSADDokumPola44& skad, TSADDokumPola44& gdzie);

    // ---- Searching.
    TZnalezione JestDokument(const TSADDokumPola44& dok) const;  // equal in all that the list is ordered by
    TZnalezione JestDokument(QStringView kod, QStringView numer) const;
    TZnalezione JestDokument(QStringView kod, QStringView numer, QStringView jmDokum) const;
    TZnalezione JestDokumentOKodzie(QStringView kod) const;
    TZnalezione JestDokumentOKodach(TTeksty kody) const;  // of the first code that any document has
    TZnalezione JestTylkoJedenDokOKodzie(QStringView kod) const;
    TZnalezionyZakres SaDokumOKodzie(QStringView kod) const;

    QString DajNumerDokum(QStringView kodDok) const;  // of the first document with this code
    // These append the numbers and answer whether they have found any.
    bool DajNumeryDokumOKodzie(QStringView kodDok, TStringList& numery, bool zeruj) const;
    bool DajNumeryDokum(TTeksty kody, bool zeruj = false, TStringList* lista = nullptr) const;

    // ---- Adding.
    // Adds a missing one in its place. None only for an empty number with `pominBezNumeru`.
    TSADDokumPola44* DajDokument(
        const QString& kod, const QString& numer, bool pominBezNumeru = false, bool* dodano = nullptr);
    // Quantities of equal documents add up, unless the one that is there came another way. Whether anything changed.
    bool DolaczDokum(const TSADDokumPola44& dok, bool wgFakt);
    void DodajDokumZFakt(const TSADListaDokumPola44& dokumZFakt, const TStringList* pominKody = nullptr);
    bool ZapiszZmianyDokWymag(const TZmianyWszedzie& zmiany);

    // ---- Removing all such documents. Whether there were any.
    bool UsunDokum(const QString& kodDok, const QString& nrDok);
    bool UsunDokumOKodzie(QStringView kod) { return UsunDokumOKodach({kod}); }
    bool UsunDokumOKodach(TTeksty kody);
    bool UsunDokumOKodach(const TStringList& kody);
    bool UsunDokumPrzesylek();
    void UsunZbedneIDDokum() { UsunZbedneIDWszedzie(*this); }

    // ---- Counting what is printed on the SAD.
    void ZliczDokumWymag(int& zwykle, int& brakujace, const TStringList* pominKody = nullptr) const;
    int IleDokumBezBrakuj() const;

    bool SaBrakujace() const;
    void WczytajBrakujaceOpisy(const TObiektBazowy* sad = nullptr);
};

class TListaWskSADDokumPola44 : public TListaTyp<TSADDokumPola44, TListaWskObiektow> {
    LISTA(TListaWskSADDokumPola44);
};

class TSADDokWymagWPT : public TObiekt {
    KLASA(TSADDokWymagWPT, TObiekt);
    POLE(0, Kod, TPoleString, .rozmiar = 4);
    POLE(1, Nr, TPoleString, .rozmiar = 35);
    POLE(2, Uwagi, TPoleString, .rozmiar = 26);
    POLE(3, OpisKodu, TPoleString, .zapisywane = false);
    POLE(4, WgFaktur, TPoleBoolean);
    POLE(5, Wszedzie, TPoleBoolean);
    POLE(6, IDDokum, TPoleInteger);
    POLE(7, DataDokWPT, TPoleDateTime);

    QString OpisTekstowy() const override;
    void SetBylyZmiany(int nrPola) override;
    void UstawNiepuste(int nrPola, bool niepuste) override;
};

// Ordered by code and number. The operations are those of TSADListaDokumPola44.
class TSADListaDokWymagWPT : public TListaTyp<TSADDokWymagWPT> {
    LISTA(TSADListaDokWymagWPT);

    void PosortujDokumenty();

    TZnalezione JestDokumWPT(QStringView kod) const;
    TZnalezione JestDokumWPT(QStringView kod, QStringView numer) const;
    TZnalezionyZakres SaDokumOKodzie(QStringView kod) const;
    bool DajNumeryDokum(TTeksty kody, bool zeruj = false, TStringList* lista = nullptr) const;

    TSADDokWymagWPT& DajDokumWPT(const QString& kod, const QString& numer);  // adds a missing one in its place
    void DolaczDokum(const TSADDokWymagWPT& dok, bool wgFakt);  // one that is there keeps its remarks and date
    void DodajDokumZFakt(const TSADListaDokWymagWPT& dokumZFakt, const TStringList* pominKody = nullptr);
    bool ZapiszZmianyDokWymWPT(const TZmianyWszedzie& zmiany);

    bool UsunDokum(const QString& kodDok, const QString& nrDok);
    bool UsunDokumOKodzie(QStringView kod) { return UsunDokumOKodach({kod}); }
    bool UsunDokumOKodach(TTeksty kody);
    bool UsunDokumOKodach(const TStringList& kody);
    bool UsunDokumPrzesylek();
    void UsunZbedneIDDokum() { UsunZbedneIDWszedzie(*this); }

    int ZliczDokWymWPT(const TStringList* pominKody = nullptr) const;
    void WczytajBrakujaceOpisy(const TObiektBazowy* sad = nullptr);
};

// Where a position names a permit: in a document, or in the additional information of a transit.
class TDaneDokPola44 : public TObiekt {
    KLASA(TDaneDokPola44, TObiekt);
    POLE(0, NrPozycjiSAD, TPoleInteger);
    POLE_WSK(1, WskSADDokumPola44, TSADDokumPola44);
    POLE_WSK(2, WskSADInfoDodWPT, TSADInfoDodWPT);

    TSADDokumPola44* SADDokumPola44() const;
    TSADInfoDodWPT* SADInfoDodWPT() const;
};

class TListaDanychDokPola44 : public TListaTyp<TDaneDokPola44> {
    LISTA(TListaDanychDokPola44);
};
