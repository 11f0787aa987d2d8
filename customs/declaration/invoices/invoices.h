// Invoices of a declaration.
#pragma once

#include "base/core/text_cuts.h"
#include "base/model/lists/lists.h"
#include "base/model/lists/text_list_field.h"
#include "base/records/view_data.h"
#include "customs/declaration/declaration_fwd.h"
#include "customs/declaration/records/computed_fields.h"

class IUslugiJednostekZwyczajowych;
struct TZmianyWszedzie;

class TSADFakturaBezTowarow : public TObiekt {
    KLASA(TSADFakturaBezTowarow, TObiekt);
    POLE(0, IDFakt, TPoleInteger);
    POLE(1, NrFaktury, TPoleString, .rozmiar = 40);
    POLE(2, DataWystawienia, TPoleDateTime);
    PODOBIEKT(3, Kontrahent, TFirma);
    POLE(4, WalutaFaktury, TPoleString, .rozmiar = 3);
    PODOBIEKT(5, Uwagi, TPoleStrList, .rozmiar = 100);
    POLE(6, KodDokWym, TPoleString, .rozmiar = 4);
    POLE(7, KodDokWPT, TPoleString, .rozmiar = 3);
    PODOBIEKT(8, PolaDodFakt, TListaPolDod);
    POLE(9, IDMSADUE, TPoleInteger);
    POLE(10, TypSADu, TPoleString);
    POLE(11, TransferZLuzem, TPoleBoolean, .zapisywane = false);
    POLE(12, ObliczWgDatyWyst, TPoleBoolean);
    PODOBIEKT(13, WgCzegoRozbito, TListaSADKorektaBazowa);
    POLE(14, UwagiDoPola44, TPoleBoolean);

    TListaPolDod& PolaDodFakt();  // when this makes them, the owner of the list of invoices may fill them
    bool WczytanoPolaDod() const { return PoleLubNic(nrPolaDodFakt); }
};

class TSADFaktura : public TSADFakturaBezTowarow {
    KLASA(TSADFaktura, TSADFakturaBezTowarow);
    PODOBIEKT(15, TowaryFakt, TSADListaTowarowFakt);

    // ---- The header.
    QString OpisTekstowy() const override;
    QString WalutaTowarow() const;                    // an empty WalutaFaktury means the currency of the declaration
    void WpiszDateWystawienia(const QString& tekst);  // an error for a text that is no date in any form
    void ZerujDateWystawGdyBledna();
    // How long its number may be as that of a document. Without the flag its present number always fits.
    int MaxDlNumeruFakt(bool sprPrzekroczenieDl) const;
    // The last date in the form YYYY-MM-DD. Positions count from 1; writing at 0 appends the date.
    static bool JestDataWUwagach(TDateTime& data, const QString& uwagi, int& pozycja);
    static QString WpiszDateDoUwag(TDateTime data, const QString& uwagi, int pozycja);

    // ---- Questions about its goods.
    const TSADListaTowarowFakt& Towary() const;  // creates nothing
    double WartoscTowFaktury(double kurs) const;
    bool SaTowNiebezpLubCRN() const;
    bool SaTowaryStrategiczne() const;
    bool SaRozneJednMiaryWgPozw(IUslugiJednostekZwyczajowych* uslugi) const;
    TQVFunResult SaOdniesPodatkowe() const;
    void DajNumOdniesPodat(TStringList& numery, const QString& rola) const;  // appends them

    // ---- Changes of all its goods. An answer tells whether any good has changed.
    void WpiszKontener(const QString& numer);
    bool WpiszBrakujNryTow();
    void PosortujListy();
    void PrzytnijSymbole();
    bool WyznaczIloscWgPozw(IUslugiJednostekZwyczajowych* uslugi, bool tylkoGdyBrak);
    void OdswiezPodstawyVAT(TSADListaKursowWalut* kursy);

    // ---- Corrections that were split over its goods.
    void UsunKorekteZbiorcza(const TSADRozbicie& rozbicie, TListaWskObiektow& zmienioneTowary);
    void ZmienionoFaktTransp(const TSADFakturaTransp& fakturaTransp);
    bool UniewaznijTypyRozbicia(const TPoleIntList* rodzaje = nullptr);  // values of RozbijWg; none means all
    void PrzedOdpieciemOdSADu();

    // ---- Entries that stand everywhere. A permit goes to each good with that good's own quantity.
    bool ZapiszZmianyDokumTow(const TZmianyWszedzie& zmiany);
    bool ZapiszZmianyDokumTowWPT(const TZmianyWszedzie& zmiany);
    bool ZapiszZmianyDokPoprz(const TZmianyWszedzie& zmiany);
    bool ZapiszZmianyDokPoprzWPT(const TZmianyWszedzie& zmiany);
    bool ZapiszZmianyInfoDod(const TZmianyWszedzie& zmiany);
    bool ZapiszZmianyInfoDodWPT(const TZmianyWszedzie& zmiany);
    bool ZapiszZmianyWagonow(const TZmianyWszedzie& zmiany);
    bool ZapiszZmianyOdniesPodat(const TZmianyWszedzie& zmiany);
};

// Its owner may compute the additional fields of an invoice when they are first asked for.
class TSADListaFaktur : public TListaTyp<TSADFaktura>, public TZrodloPolWyliczanych {
    LISTA(TSADListaFaktur);

    // ---- The invoices.
    int IleFaktur() const { return GetIleObiektow(); }
    bool JestFakturaONumerze(const QString& numer) const;  // in any letter case
    bool SaRozneFirmy() const;
    bool JestWieleWalut() const;
    QString DajWalFakt() const;                    // the first currency
    QString DajOpisWystapien(int maxLinii) const;  // in which declarations they stand

    // ---- Questions about all their goods.
    int IleTowarowFaktur() const;
    TSADTowarFakt* DajTowarWgFunc(const std::function<bool(TSADTowarFakt&)>& warunek) const;  // the first one
    QString Pole1cFaktur() const;  // these two answer what all goods share, or "*" when they differ
    QString KodCNTowarow() const;
    bool DajKodyCNTowarow(TStringList& kody) const;  // sorted, each once; whether there are any
    bool PoleTowNiepuste(int nrPola) const;
    bool SaDokumPoprz() const;
    bool SaDokumWymag() const;
    bool SaDokumWymagWPT() const;
    bool SaTowNiebezpLubCRN() const;
    bool SaTowaryStrategiczne() const;
    bool SaRozneJednMiaryWgPozw(IUslugiJednostekZwyczajowych* uslugi) const;
    void DodajMasyTowarow(double& netto, double& brutto, bool zeruj) const;

    // ---- Tax references. The numbers are appended to the given lists.
    TQVFunResult SaOdniesPodatkowe() const;
    void DajNumOdniesPodat(TStringList& numery, const QString& rola) const;
    void DajNumeryIOSS(TStringList& numery) const;
    // Those of the source that these invoices no longer have; whether there are any.
    bool DajUsunieteNumIOSS(TStringList& usuniete, const TStringList& numeryZrodla) const;
    bool DajUsunieteNumIOSS(TStringList& usuniete, const TSADListaFaktur& zrodlo) const;

    // ---- Changes of all their goods.
    void ZerujPoleTowarow(int nrPola);
    void UsunPole1c();
    void UsunDokumPoprz();
    void UsunDokumWymag();
    void UsunDokumWymagWPT();
    void UsunDokumPoprzZZZIMlubMRN();
    void PosortujListy();
    void PrzytnijSymbole();
    void ZmienionoFaktTransp(const TSADFakturaTransp& fakturaTransp);
    bool WyznaczIloscWgPozw(IUslugiJednostekZwyczajowych* uslugi, bool tylkoGdyBrak);

    // No `kursy` means those of the list's owner. When the rate of an invoice is missing, nothing is written.
    bool WyznaczWartosciPLNTow(bool odswiez, TSADListaKursowWalut* kursy = nullptr);
    void OdswiezPodstawyVAT(TSADListaKursowWalut* kursy = nullptr);
};

class TDaneFiltraFakturySAD : public TQVDaneFiltraBazowe {
    KLASA(TDaneFiltraFakturySAD, TQVDaneFiltraBazowe);
    POLE(17, DataOd, TPoleDateTime);
    POLE(18, DataDo, TPoleDateTime);
    POLE(19, NrFakt, TPoleString, .rozmiar = 40);
    POLE(20, TestujNumer, TPoleBoolean);
    POLE(21, PominSADoID, TPoleInteger);
    POLE(22, Kontrahent, TPoleString, .rozmiar = 20);
    POLE(23, NrOkresu, TPoleSmallint);
    POLE(24, NumerLike, TPoleBoolean);
    POLE(25, IDSAD, TPoleInteger);
    POLE(26, KontrahentLike, TPoleString, .rozmiar = 20);
    POLE(27, DajTypSADu, TPoleBoolean);
    POLE(28, PustyNrFaktTez, TPoleBoolean);
    POLE(29, QVDBConnection, TPoleString);
};

bool JestKodPozwoleniaZIloscia(QStringView kod);  // box 44 tells the quantity that is used of such a permit
