// The user's options, and the checks of a declaration.
#pragma once

#include "base/text/text_queries.h"
#include "customs/declaration/declaration_part.h"
#include <optional>

// What a declaration keeps of its user's settings. They are neither stored nor copied with it.
struct TOpcjeUzytkownikaSADu {
    bool OpcjeUzytWczytane = false;
    bool BezMPZwPodlicz = false;
    bool DrukOGLWPoluA = false;
    bool WeryfTowFaktZBazaSymboli = false;
    bool BezDrukuPolaB = false;
    bool NieDrukPWDPoleBSADUzup = false;
    bool DrukPZCdataPoleB = false;
    bool DrukNrWpisRejPoleB = false;
    bool BrakOstrzezCRN = false;
    int BrakUpowaznieniaJako = 0;
    bool Dual_SprawdzWSymb = false;
    bool Dual_KodyKlasyf = false;
    bool IgnorujFlageVAT = false;
    bool PominWeryfVat = false;
    std::optional<bool> WeryfPrzesylkiWOndrav;  // read when it is first asked for
};

enum TTypSaduImp : int;
class TListaNumPozw;

class TOpcjeISprawdzenia : public TCzescSADUE<TOpcjeISprawdzenia> {
public:
    // ---- The user's options.
    void OdczytajOpcjeUzytkownika(bool tylkoGdyBrak = false);
    void KopiujOpcjeUzytkownika(const TSADUE& zrodlo);

    // ---- For printing a set.
    void WyznaczPodliczBIS(int nrZestawu);  // box 80 only reads these sums
    QString ZalacznikDoPol(int nrZestawu);  // what has not fitted into the boxes
    QString ZalacznikDoWPR1(int nrZestawu);

    // ---- For the host's services.
    // The permits that box 44 names, and the identifiers of the firms that may hold them. Whether there are any.
    bool DajNumeryPozwPU(
        TListaNumPozw& numPozw, TTeksty kodyProcUpr, bool dodKodyPUTez, bool ignorujKodCN, bool ignorujPozwJednMRN);
    bool DajGUIDyFirm(TStringList& guidyFirm, bool sprawdzWBazieFirm, bool tranzyt = false, bool wszystkie = false);
    QString DajGUIDFirmyDlaSymboli() const;  // of the only consignee of an import, or consignor of other declarations
    QString DajIdentDlaUpow() const;         // "SAD nr 12 (24PL...)"

    // ---- Checks. They add to the list of errors.
    bool SADImpTypu(std::initializer_list<TTypSaduImp> typy) const;  // any of these
    void PorownajPola2_8(TListaBledowPozycji& bledy) const;          // nobody sends goods to himself
    void PorownajPola2_8_ZBazaFirm(TListaBledowPozycji& bledy) const;
    bool WPR1MaBledy(TListaBledowPozycji& bledy, bool dolaczBledy) const;  // without the flag it empties the list first
    bool SaNieuzywaneFaktTransp(TStringList* listaFaktTransp = nullptr) const;  // no collective correction names them
    bool SaNiepotwierdzoneOplaty() const;
    bool SADzAkcyzaPoGodzUrzed(QString& nrCNzAkcyza) const;
    // Gives PominOplatyM its expected value. `tylkoPrawdop`: only guessed values, else only certain ones.
    void UstawOpcjePola47(bool tylkoPrawdop);

    // ---- Currency and grouping. Notes for the user are appended to `uwagi`.
    bool WybierzWaluteSADu();  // asks the user
    // The invoices take the currency of box 22. With a rate other than 1 their values are converted; when they have
    // several currencies, each by its own rate. `pominZKursem` leaves those that grouping can convert as they are.
    void SkorygujWalutyFaktur(QString& uwagi, double przeliczPoKursie = 1, bool pominZKursem = false);
    void ZmienTypGrupowania(bool reczne, QString& uwagi);
    void OdswiezObliczenia();  // corrections, the text of box 44, values and fees
    void OdswiezNumeryEORI();  // in the print texts of boxes 2, 8 and 14
};
