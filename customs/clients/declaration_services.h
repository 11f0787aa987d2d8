// The client of the host's declarations and invoices. Whoever needs their operations asks for the interface:
// DajInterfejsLubBlad<IUslugiSAD>(). Only the handler uses this class, to create the client and to assign its events,
// by which the host tells and asks about declarations. It assigns them before the host asks for the masks.
#pragma once

#include "base/core/events.h"
#include "customs/clients/declaration_interfaces.h"
#include "platform/database_part.h"
#include "services/interfaces/set_operations.h"

class TDaneDodatkoweRaportuSADow;
class TDanePlugUslugiSAD;
class TPoleDod;

using TPUSZwolSADEvent = TZdarzenie<void(QByteArrayView daneZwolSAD)>;  // the text of a TZwolnionySAD, as it came
using TPUSSADEvent = TZdarzenie<void(int idSADu)>;
using TPUSPobierzDodDaneRapSADowEvent = TZdarzenie<bool(TDaneDodatkoweRaportuSADow& dane)>;  // whether to reply
using TZrzuconoPlikiEvent = TZdarzenie<int(TStringList& pliki)>;
using TPUSSADMaBledy = TZdarzenie<bool(TSADUE& sad, TListaBledowPozycji& bledy)>;  // whether to report them
using TPUSSADMaBledyPreTest = TZdarzenie<bool(const QString& daneSADu)>;           // whether to read and test it

class TPlugUslugiSAD : public TPlugBazowyDB, public IUslugiSAD, public IUslugiFakturSAD, public IOperacjeZestawSAD {
public:
    explicit TPlugUslugiSAD(const TTworzenie& tworzenie);

    TPUSZwolSADEvent OnZwolnionoSAD, OnZwolnionoSADSynchr, OnZwolnionoPWDSADu, OnZwolnionoSADwECS, OnZwolnionoDoProc,
        OnZwolnionoDoProcSynchr, OnUniewaznSADAIS, OnZmienionoOGL, OnObsluzZwolnionySAD;
    TPUSSADEvent OnUsuwamSAD, OnUsunietoSAD, OnZmianaStatSADu, OnZmianaDanychTRO, OnPoWczytaniuZBuf;
    TPUSPobierzDodDaneRapSADowEvent OnPobierzDodDaneRapSADow;
    TZrzuconoPlikiEvent OnZrzuconoPliki;
    TPUSSADMaBledy OnSADMaBledy;
    TPUSSADMaBledyPreTest OnSADMaBledyPreTest;

    void RejestrujMaski() override;
    int PrzetworzWiad(const TWiadomosc& wiadomosc) override;

    // For a caller to whom "false" is not enough: raises the error that came for this thread's last request, if any.
    void ZglosBladHosta() { ZglosBladWiad(false); }

    bool ZapiszDaneSADu(const QString& dane);  // raises as ZapiszSAD
    // The user chooses them; the three forms of the document's name are for the host's dialogs.
    bool DajSADyDoGenDokum(TSADListaSADUE& sady, const QString& nazwaDok, const QString& mianownik,
        const QString& mianownikLM, const QString& dopelniacz);

    // ---- The declaration that is open in the host's editor.
    QString GetPoleEdytowSADu(const QString& sciezka);
    void SetPoleEdytowSADu(const QString& sciezka, const QString& wartosc);
    void RozpakujDaneEdycji();
    void OdczytajPoleDodSADu(const QString& nazwa, TPoleDod& pole);
    void ZapiszPoleDodSADu(const QString& nazwa, TPoleDod* pole);  // none clears its value

    // ---- The interfaces.
    void WyznaczNrWlasnyZestawuSAD(TSADZestawSAD& zestaw, bool wymusGenerowanieNumeru) override;
    QString DajNrWlasnyZestawuSAD(TSADZestawSAD& zestaw, int nrSprostowania, bool wymusGenerowanieNumeru) override;
    bool TransferFakturSAD(TSADListaFaktur& faktury) override;
    void PokazFakturyLuzem() override;
    bool UslugiFakturSADDostepne(bool pokazKomunikat) override;
    bool WczytajSADWgID(TSADUE* sad, int idSADu, IQVDBConnection* transakcja = nullptr) override;
    bool WczytajSADyWgID(
        TSADListaSADUE& sady, const TPoleIntList& idSADow, IQVDBConnection* transakcja = nullptr) override;
    bool DajIDSADuWgGUID(int& idSADu, const QString& guid, IQVDBConnection* transakcja = nullptr) override;
    bool DajIDSADowWgMRN(TPoleIntList& idSADow, const QString& mrn, IQVDBConnection* transakcja = nullptr) override;
    bool DajIDSADowWgMRNECS(TPoleIntList& idSADow, const QString& mrn, IQVDBConnection* transakcja = nullptr) override;
    bool DajIDSADowWgNrWlasn(
        TPoleIntList& idSADow, const QString& nrWlasny, IQVDBConnection* transakcja = nullptr) override;
    bool DajIDSADowWgDodIDSADu(
        TPoleIntList& idSADow, const QString& dodIDSADu, IQVDBConnection* transakcja = nullptr) override;
    bool DajIDSADowWgOGL(const QString& nrOGL, TPoleIntList& idSADow, IQVDBConnection* transakcja = nullptr) override;
    bool DajIDSADowWgDanychWidok(
        TDaneFiltraSAD& filtr, TPoleIntList& idSADow, IQVDBConnection* transakcja = nullptr) override;
    bool DajDaneCelinyWgGUIDSADu(TListaSADZestawCeliny* zestawy, const QString& guid) override;
    bool WczytajDaneSADuWgID(QString& dane, int idSADu, IQVDBConnection* transakcja = nullptr) override;
    bool Wczytaj(TObiektBazowy* cel, TDaneFiltraSAD& filtr, IQVDBConnection* transakcja = nullptr) override;
    bool ZapiszSAD(TSADUE& sad, IQVDBConnection* transakcja = nullptr, TDaneZapisuSAD* daneZapisu = nullptr) override;
    bool ZapiszSADBiezacy(TSADUE& sad, IQVDBConnection* transakcja = nullptr) override;
    void ZwolnijSAD(int idSADu) override;
    void InicjujSAD(TSADUE& sad) override;
    bool SprawdzSAD(const TSADUE& sad, TListaBledowPozycji& bledy) override;
    void PokazSADWgID(int idSADu) override;
    void EdytujSADWgID(int idSADu) override;
    bool UsunSADWgID(int idSADu, IQVDBConnection* transakcja = nullptr) override;
    bool DajIDSADowWgZakresu(TPoleIntList& idSADow, TObiekt& zakres, IQVDBConnection* transakcja = nullptr) override;
    bool DajGUIDySADowWgID(
        TStringList& guidy, const TPoleIntList& idSADow, IQVDBConnection* transakcja = nullptr) override;
    QString DajKomentarzSADu(int idSADu, IQVDBConnection* transakcja = nullptr) override;
    bool WpiszKomentarzSADu(int idSADu, const QString& tekst, IQVDBConnection* transakcja = nullptr) override;
    QString DajKomentarzDodSADu(int idSADu, IQVDBConnection* transakcja = nullptr) override;
    bool WpiszKomentarzDodSADu(int idSADu, const QString& tekst, IQVDBConnection* transakcja = nullptr) override;
    QString DajNotatkiSADu(int idSADu, IQVDBConnection* transakcja = nullptr) override;
    bool WpiszNotatkiSADu(int idSADu, const QString& tekst, IQVDBConnection* transakcja = nullptr) override;
    TQVFunResult SaSADyDoprzepisania(int kategoria, TDateTime data) override;
    QString DajKodOddzialuSADu(int idSADu) override;
    bool OdswiezPogrSADu(TSADUE& sad) override;
    bool OdswiezObliczenia(TSADUE& sad) override;
    bool DodajDokumentyDomyslne(TSADUE& sad) override;
    bool TworzSADPdfDoWys(TSADUE& sad, TKonfExpSadDoPdf& konf, qint16 nrZestawu, const QString& nazwaPliku) override;
    bool TworzQrptPdfDoWys(TSADUE& sad, qint16 nrZestawu, const QString& nazwaPliku) override;
    bool OtworzSADWgID(TSADUE* sad, int idSADu, IQVDBConnection* transakcja = nullptr) override;
    bool DajIDSADowDlaDok(
        TPoleIntList& idSADow, TDaneFiltraDokSAD& filtr, IQVDBConnection* transakcja = nullptr) override;
    bool GenerujSADTranzytZSadowEksp(const TPoleIntList& idSADowEksp, int& idSADuTranzyt) override;
    bool DajDokumPowiazaneSADu(int idSADu, TDokumPowiazane* dokumenty, IQVDBConnection* transakcja = nullptr) override;
    bool ZapiszDokumPowiazaneSADu(
        int idSADu, TDokumPowiazane& dokumenty, bool dopisz, IQVDBConnection* transakcja = nullptr) override;
    bool ZapiszFakture(TSADFaktura& faktura, IQVDBConnection* transakcja = nullptr) override;
    bool SaFakturyONumerze(const QString& nrFaktury, TSADListaFaktur* znalezione, int bezSADuNr = 0,
        TDateTime dataPocz = {}, TDateTime dataKon = {}, bool test = false, int dlaSADuNr = 0,
        IQVDBConnection* transakcja = nullptr) override;
    qint16 UsunFaktureWgID(
        int idFaktury, const QString& identWywolania = {}, IQVDBConnection* transakcja = nullptr) override;
    bool WczytajFaktureWgID(TSADFaktura& faktura, int idFaktury, IQVDBConnection* transakcja = nullptr) override;
    bool WczytajFaktury(
        TSADListaFaktur& faktury, TDaneFiltraFakturySAD& filtr, IQVDBConnection* transakcja = nullptr) override;
    void OdswiezListeFaktur() override;
    void OdswiezListeSADow() override;
    void ZapiszStatusPlatnosciNoty(
        TStatusPlatnosciNoty& status, int idSADu, IQVDBConnection* transakcja = nullptr) override;
    bool DajGUIDBiezSADu(QString& guid, bool pokazKomunikat) override;
    bool DajIDBiezSADu(int& idSADu, bool pokazKomunikat) override;
    bool DajIDZaznaczSADow(TPoleIntList& idSADow, bool pokazKomunikat, bool biezacyGdyBrak) override;
    bool ZnajdzSADWgCech(const QString& cechy) override;
    bool WybierzSADZBazy(TSADUE* sad, int kategoria) override;
    void DodajDoWybranych(int idSADu, bool pokazZakladke, bool zaznacz) override;
    void DodajDoWybranych(const TPoleIntList& idSADow, bool pokazZakladke, bool zaznacz) override;
    void ZakladkaWybrane(bool pokaz) override;
    void CzyscWybrane() override;
    bool CzySaWybrane(TPoleIntList* idSADow = nullptr) override;

private:
    // A request about one key: bare, or with a connection inside a record.
    QByteArray PytajWgID(QStringView adres, int idSADu, IQVDBConnection* transakcja);
    QByteArray PytajWgKlucza(QStringView adres, const QString& klucz, IQVDBConnection* transakcja);
    QByteArray PytajOFakture(QStringView adres, int idFaktury, IQVDBConnection* transakcja, const QString& ident = {});
    bool Zapisz(QStringView adres, TSADUE& sad, IQVDBConnection* transakcja, TDaneZapisuSAD* daneZapisu);
    bool Przetworz(QStringView adres, TSADUE& sad);
    bool WpiszTekst(QStringView adres, int idSADu, const QString& tekst, IQVDBConnection* transakcja);

    void OdpowiedzOBledach(const TWiadomosc& pytanie);
    void OdpowiedzORaporcie(const TWiadomosc& pytanie);
    void OdpowiedzOPlikach(const TWiadomosc& pytanie);
};
