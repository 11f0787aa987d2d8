// The previous documents of box 40, for the SAD and for the transit form (WPT).
#pragma once

#include "base/model/lists/lists.h"
#include "base/model/lists/value_lists.h"
#include "base/text/text_queries.h"
#include "customs/declaration/declaration_fwd.h"
#include "customs/declaration/records/everywhere.h"

class TSADDokumPoprz : public TObiekt {
    KLASA(TSADDokumPoprz, TObiekt);
    POLE(0, Kategoria, TPoleString, .rozmiar = 1);
    POLE(1, Kod, TPoleString, .rozmiar = 5);
    POLE(2, Typ, TPoleString, .rozmiar = 2);
    POLE(3, Numer, TPoleString, .rozmiar = 35);
    POLE(4, NrVizovo, TPoleString, .rozmiar = 35);
    POLE(5, JestWgFaktur, TPoleBoolean);
    POLE(6, JestWszedzie, TPoleBoolean);
    POLE(7, IDDokPoprz, TPoleInteger);
    POLE(8, ProcGosp, TPoleBoolean, .etykieta = u"Procedura gospodarcza");
    POLE_REF(9, RefDokumPowiaz, TWiazanieSkladDok);
    POLE(10, DataDok, TPoleDateTime);
    PODOBIEKT(11, DaneDokPoprzAIS, TDaneDokumPoprzAIS);
    POLE(12, JM, TPoleString);
    POLE(13, Ilosc, TPoleDouble);
    PODOBIEKT(14, Opakowanie, TSADOpakowanie);
    POLE_REF(15, RefOpakZPola31SAD, TSADOpakowanie);

    TWiazanieSkladDok* DokumPowiaz() const;
    void SetDokumPowiaz(TWiazanieSkladDok* wiazanie);
    TSADOpakowanie* OpakZPola31SAD() const;
    void SetOpakZPola31SAD(TSADOpakowanie* opakowanie);

    bool MoznaPrzeniescDoP40WPT() const;
    bool DokZZZIMlubMRN() const;
    bool JestDokumentemPWD() const { return Numer().startsWith(u"PWD"); }
    bool JestDokumentemOGL() const { return Numer().startsWith(u"OGL"); }
    bool JestDokumentemPWDLubOGL() const { return JestDokumentemPWD() || JestDokumentemOGL(); }
    double DajMaseWkg() const;  // 0 unless the quantity is in kilograms or tonnes
    QString OpisKategoriaIKod() const { return Kategoria() + u'-' + Kod(); }
    QString OpisPozycji() const;                                 // those of the earlier declaration: " (1-3,7)"
    void DajKontekstEdycji(int& maxDlKod, int& kontekst) const;  // the second is for the dictionary

    void SetBylyZmiany(int nrPola) override;
    void UstawNiepuste(int nrPola, bool niepuste) override;
};

// Ordered by category, code, type and number. A search by these that fails tells the place to insert at.
class TSADListaDokumPoprz : public TListaTyp<TSADDokumPoprz> {
    LISTA(TSADListaDokumPoprz);

    void PosortujDokumenty();

    // ---- Searching.
    TZnalezione JestDokument(QStringView kategoria, QStringView kod) const;
    TZnalezione JestDokument(QStringView kategoria, QStringView kod, QStringView typ) const;
    TZnalezione JestDokument(QStringView kategoria, QStringView kod, QStringView typ, QStringView numer) const;
    TZnalezione JestDokumentOKodzie(QStringView kod) const;  // of any category
    TZnalezione JestDokumCLE(QStringView nrCLE) const { return JestDokument(u"Y", u"CLE", {}, nrCLE); }
    TZnalezione JestDokumMRN(QStringView nrVizovo) const { return JestDokument(u"Z", u"MRN", {}, nrVizovo); }
    // Appends the numbers, and answers whether it has found any.
    bool DajNumeryDokum(QStringView kategoria, TTeksty kody, bool zeruj = false, TStringList* lista = nullptr) const;
    void ZliczDokumenty(int& liczbaPoprz, int& liczbaGosp) const;  // adds to both counters

    // ---- Adding. The first three find the document or add it; `nrWgTow` is a position of the earlier declaration.
    TSADDokumPoprz& DajDokument(
        const QString& kategoria, const QString& kod, const QString& numer, const QString& typ = {});
    TSADDokumPoprz& WpiszDokumCLE(const QString& nrCLE, const QString& nrWCelinie, int nrWgTow);
    TSADDokumPoprz& WpiszDokumMRN(const QString& nrVizovo, int nrWgTow);
    // Clears `Wszedzie` of one that is there. Quantities in the same unit add up, unless it came another way, and so do
    // packages of the same kind.
    void DolaczDokum(const TSADDokumPoprz& dok, bool wgFakt);
    void DodajDokumZFakt(const TSADListaDokumPoprz& dokumZFakt);
    bool ZapiszZmianyDokPoprz(const TZmianyWszedzie& zmiany);

    // ---- Removing all such documents. Whether there were any.
    bool UsunDokum(const QString& kodDok, const QString& nrDok);
    bool UsunDokumWgKatIKodu(QStringView kategoria, QStringView kod);
    bool UsunDokumCLE(bool doAIS);  // for the import system those with an MRN too
    bool UsunDokumZZZlubMRN(const TSADDokumPoprz& dokum);
    bool UsunWszystkieDokZZZIMlubMRN();
    void UsunZbedneIDDokum() { UsunZbedneIDWszedzie(*this); }
};

class TListaWskSADDokumPoprz : public TListaTyp<TSADDokumPoprz, TListaWskObiektow> {
    LISTA(TListaWskSADDokumPoprz);
};

// Which positions of an earlier declaration a previous document covers.
class TDaneDokumPoprzAIS : public TObiekt {
    KLASA(TDaneDokumPoprzAIS, TObiekt);
    PODOBIEKT(0, ListaPozycji, TPoleIntList);
    POLE(1, GUIDSADu, TPoleString, .rozmiar = 22);
    POLE(2, NrZestawu, TPoleSmallint);
    POLE(3, Obsluzono, TPoleBoolean);
    PODOBIEKT(4, PoprzListaPoz, TPoleIntList);
};

class TSADDokumPoprzWPT : public TObiekt {
    KLASA(TSADDokumPoprzWPT, TObiekt);
    POLE(0, KodDok, TPoleString, .rozmiar = 6);
    POLE(1, NrDok, TPoleString, .rozmiar = 20);
    POLE(2, JestWszedzieWPT, TPoleBoolean);
    POLE(3, IDDokPoprzWPT, TPoleInteger);
    POLE(4, UwagiDok, TPoleString, .rozmiar = 26);
    POLE(5, WgFakturWPT, TPoleBoolean);
    POLE(6, ATLASNrPozATB, TPoleInteger);
    POLE(7, ATLASIleSztukPozATB, TPoleInteger);
    POLE(8, DataDokWPT, TPoleDateTime);

    // An export whose MRN another office than `uc` has issued.
    static bool DokMRNEkspWymagObslugiwTranz(QStringView kodDok, QStringView nrDok, QStringView uc);
    int DajKontekstSlow() const;

    void SetBylyZmiany(int nrPola) override;
    void UstawNiepuste(int nrPola, bool niepuste) override;
};

// Ordered by code, number, remarks and date. The last two tell documents apart only for some codes.
class TSADListaDokPoprzWPT : public TListaTyp<TSADDokumPoprzWPT> {
    LISTA(TSADListaDokPoprzWPT);

    static bool DokMozeMiecUwagiIDate(QStringView kod);
    void PosortujDokumenty();

    TZnalezione JestDokument(
        const QString& kod, const QString& numer, TDateTime dataDok = {}, const QString& uwagi = {}) const;
    TZnalezione JestDokument(const TSADDokumPoprzWPT& dok) const;
    TZnalezione JestDokumentOKodzie(QStringView kod) const;

    // Adds a missing one in its place.
    TSADDokumPoprzWPT& DajDokument(
        const QString& kod, const QString& numer, TDateTime dataDok = {}, const QString& uwagi = {});
    void DolaczDokumenty(const TSADListaDokPoprzWPT& dokumenty);  // copies of the missing ones
    void DodajDokumZFakt(const TSADListaDokumPoprz& dokumZFakt);  // those that may be carried over, as "ZZZ"
    void DodajDokWPTZFakt(const TSADListaDokPoprzWPT& dokWPTZFakt);
    bool ZapiszZmianyDokPoprzWPT(const TZmianyWszedzie& zmiany);

    bool UsunDokum(const QString& kod, const QString& numer);
    bool UsunDokumOKodzie(QStringView kod) { return UsunDokumOKodach({kod}); }
    bool UsunDokumOKodach(TTeksty kody);
    bool UsunDokumOKodach(const TStringList& kody);
    void UsunZbedneIDDokum() { UsunZbedneIDWszedzie(*this); }
};
