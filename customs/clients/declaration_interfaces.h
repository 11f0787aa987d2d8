// The host's declarations and invoices. A result of false, 0 or an empty text also means that the host has not
// answered. With a `transakcja` the host works on that connection.
#pragma once

#include "base/core/date_time.h"
#include "base/core/interfaces.h"
#include "base/core/text_cuts.h"
#include "customs/declaration/declaration_fwd.h"

class IQVDBConnection;
class TKonfExpSadDoPdf;
class TObiekt;
class TObiektBazowy;
class TPoleIntList;
class TStringList;

class IUslugiFakturSAD : public virtual IInterface {
public:
    static constexpr QUuid IID = "{BE982289-B92B-44DD-84AF-9528DDE316E3}"_guid;

    virtual bool TransferFakturSAD(TSADListaFaktur& faktury) = 0;  // the host's answer takes their place
    virtual void PokazFakturyLuzem() = 0;
    virtual bool UslugiFakturSADDostepne(bool pokazKomunikat) = 0;
};

class IOperacjeSADBazowe : public virtual IInterface {
public:
    static constexpr QUuid IID = "{12C7974B-C526-4C8E-8382-5E7E5BB03E56}"_guid;

    // Both clear their target when nothing comes.
    virtual bool WczytajSADWgID(TSADUE* sad, int idSADu, IQVDBConnection* transakcja = nullptr) = 0;
    virtual bool WczytajSADyWgID(
        TSADListaSADUE& sady, const TPoleIntList& idSADow, IQVDBConnection* transakcja = nullptr) = 0;
};

class IUslugiSAD : public IOperacjeSADBazowe {
public:
    static constexpr QUuid IID = "{1EF0AD04-7086-4C5E-8B7C-42A8965D2207}"_guid;

    // ---- Searching. A list is replaced, and the result tells whether it holds anything.
    virtual bool DajIDSADuWgGUID(int& idSADu, const QString& guid, IQVDBConnection* transakcja = nullptr) = 0;
    virtual bool DajIDSADowWgMRN(TPoleIntList& idSADow, const QString& mrn, IQVDBConnection* transakcja = nullptr) = 0;
    virtual bool DajIDSADowWgMRNECS(
        TPoleIntList& idSADow, const QString& mrn, IQVDBConnection* transakcja = nullptr) = 0;
    virtual bool DajIDSADowWgNrWlasn(
        TPoleIntList& idSADow, const QString& nrWlasny, IQVDBConnection* transakcja = nullptr) = 0;
    virtual bool DajIDSADowWgDodIDSADu(
        TPoleIntList& idSADow, const QString& dodIDSADu, IQVDBConnection* transakcja = nullptr) = 0;
    virtual bool DajIDSADowWgOGL(
        const QString& nrOGL, TPoleIntList& idSADow, IQVDBConnection* transakcja = nullptr) = 0;
    virtual bool DajIDSADowWgDanychWidok(
        TDaneFiltraSAD& filtr, TPoleIntList& idSADow, IQVDBConnection* transakcja = nullptr) = 0;
    virtual bool DajDaneCelinyWgGUIDSADu(TListaSADZestawCeliny* zestawy, const QString& guid) = 0;

    // ---- Loading and saving.
    virtual bool WczytajDaneSADuWgID(QString& dane, int idSADu, IQVDBConnection* transakcja = nullptr) = 0;
    // Into a declaration, a list of them or a view. Without a target it only tells whether there is one.
    virtual bool Wczytaj(TObiektBazowy* cel, TDaneFiltraSAD& filtr, IQVDBConnection* transakcja = nullptr) = 0;
    // These two read back what was saved, and raise the host's error when it does not answer.
    virtual bool ZapiszSAD(
        TSADUE& sad, IQVDBConnection* transakcja = nullptr, TDaneZapisuSAD* daneZapisu = nullptr) = 0;
    virtual bool ZapiszSADBiezacy(TSADUE& sad, IQVDBConnection* transakcja = nullptr) = 0;
    virtual void ZwolnijSAD(int idSADu) = 0;
    virtual void InicjujSAD(TSADUE& sad) = 0;
    virtual bool SprawdzSAD(const TSADUE& sad, TListaBledowPozycji& bledy) = 0;
    virtual void PokazSADWgID(int idSADu) = 0;
    virtual void EdytujSADWgID(int idSADu) = 0;
    virtual bool UsunSADWgID(int idSADu, IQVDBConnection* transakcja = nullptr) = 0;
    virtual bool DajIDSADowWgZakresu(TPoleIntList& idSADow, TObiekt& zakres, IQVDBConnection* transakcja = nullptr) = 0;
    virtual bool DajGUIDySADowWgID(
        TStringList& guidy, const TPoleIntList& idSADow, IQVDBConnection* transakcja = nullptr) = 0;

    // ---- Comments and notes.
    virtual QString DajKomentarzSADu(int idSADu, IQVDBConnection* transakcja = nullptr) = 0;
    virtual bool WpiszKomentarzSADu(int idSADu, const QString& tekst, IQVDBConnection* transakcja = nullptr) = 0;
    virtual QString DajKomentarzDodSADu(int idSADu, IQVDBConnection* transakcja = nullptr) = 0;
    virtual bool WpiszKomentarzDodSADu(int idSADu, const QString& tekst, IQVDBConnection* transakcja = nullptr) = 0;
    virtual QString DajNotatkiSADu(int idSADu, IQVDBConnection* transakcja = nullptr) = 0;
    virtual bool WpiszNotatkiSADu(int idSADu, const QString& tekst, IQVDBConnection* transakcja = nullptr) = 0;

    // ---- Work that the host does on a declaration. Without an answer it stays as it is.
    virtual TQVFunResult SaSADyDoprzepisania(int kategoria, TDateTime data) = 0;
    virtual QString DajKodOddzialuSADu(int idSADu) = 0;
    virtual bool OdswiezPogrSADu(TSADUE& sad) = 0;
    virtual bool OdswiezObliczenia(TSADUE& sad) = 0;
    virtual bool DodajDokumentyDomyslne(TSADUE& sad) = 0;
    virtual bool TworzSADPdfDoWys(TSADUE& sad, TKonfExpSadDoPdf& konf, qint16 nrZestawu, const QString& nazwaPliku) = 0;
    virtual bool TworzQrptPdfDoWys(TSADUE& sad, qint16 nrZestawu, const QString& nazwaPliku) = 0;
    virtual bool OtworzSADWgID(TSADUE* sad, int idSADu, IQVDBConnection* transakcja = nullptr) = 0;
    virtual bool DajIDSADowDlaDok(
        TPoleIntList& idSADow, TDaneFiltraDokSAD& filtr, IQVDBConnection* transakcja = nullptr) = 0;
    virtual bool GenerujSADTranzytZSadowEksp(const TPoleIntList& idSADowEksp, int& idSADuTranzyt) = 0;
    virtual bool DajDokumPowiazaneSADu(
        int idSADu, TDokumPowiazane* dokumenty, IQVDBConnection* transakcja = nullptr) = 0;
    virtual bool ZapiszDokumPowiazaneSADu(
        int idSADu, TDokumPowiazane& dokumenty, bool dopisz, IQVDBConnection* transakcja = nullptr) = 0;

    // ---- Invoices.
    virtual bool ZapiszFakture(
        TSADFaktura& faktura, IQVDBConnection* transakcja = nullptr) = 0;  // it gets its identifier
    virtual bool SaFakturyONumerze(const QString& nrFaktury, TSADListaFaktur* znalezione, int bezSADuNr = 0,
        TDateTime dataPocz = {}, TDateTime dataKon = {}, bool test = false, int dlaSADuNr = 0,
        IQVDBConnection* transakcja = nullptr) = 0;
    virtual qint16 UsunFaktureWgID(
        int idFaktury, const QString& identWywolania = {}, IQVDBConnection* transakcja = nullptr) = 0;
    virtual bool WczytajFaktureWgID(
        TSADFaktura& faktura, int idFaktury, IQVDBConnection* transakcja = nullptr) = 0;  // raises as ZapiszSAD
    virtual bool WczytajFaktury(
        TSADListaFaktur& faktury, TDaneFiltraFakturySAD& filtr, IQVDBConnection* transakcja = nullptr) = 0;
    virtual void OdswiezListeFaktur() = 0;

    // ---- The host's windows. With `pokazKomunikat` the user hears that there is no declaration.
    virtual void OdswiezListeSADow() = 0;
    virtual void ZapiszStatusPlatnosciNoty(
        TStatusPlatnosciNoty& status, int idSADu, IQVDBConnection* transakcja = nullptr) = 0;
    virtual bool DajGUIDBiezSADu(QString& guid, bool pokazKomunikat) = 0;
    virtual bool DajIDBiezSADu(int& idSADu, bool pokazKomunikat) = 0;
    virtual bool DajIDZaznaczSADow(TPoleIntList& idSADow, bool pokazKomunikat, bool biezacyGdyBrak) = 0;
    virtual bool ZnajdzSADWgCech(const QString& cechy) = 0;
    virtual bool WybierzSADZBazy(TSADUE* sad, int kategoria) = 0;

    // ---- The tab of chosen declarations.
    virtual void DodajDoWybranych(int idSADu, bool pokazZakladke, bool zaznacz) = 0;
    virtual void DodajDoWybranych(const TPoleIntList& idSADow, bool pokazZakladke, bool zaznacz) = 0;
    virtual void ZakladkaWybrane(bool pokaz) = 0;
    virtual void CzyscWybrane() = 0;
    virtual bool CzySaWybrane(TPoleIntList* idSADow = nullptr) = 0;
};
