// VAT settlement, AEO certificates and the statuses of a declaration.
#pragma once

#include "customs/declaration/declaration_part.h"
#include <functional>

class TRegulyStatusow : public TCzescSADUE<TRegulyStatusow> {
public:
    // ---- VAT settled in the tax return.
    bool ObowiazekRozliczVAT(bool rowniezWpisyDoRej) const;
    bool ObowiazekNIPPLOdbiorcaAIS() const;
    int DajStatusRozlicVatSADu();  // 2 when the sets differ

    // ---- Certificates of authorised economic operators, which box 44 of every position has to name.
    void UstalPotrzebneDokAEO(TSADListaDokumPola44& dokumenty) const;
    // Adds the missing ones, or with `bledy` only tells of them. `poprzDokumAEO` are those that were needed before the
    // firms changed: what is no longer needed of them is removed, and the list is emptied.
    void UzupCertAEO(TListaBledowPozycji* bledy = nullptr, TSADListaDokumPola44* poprzDokumAEO = nullptr);

    // ---- States of the whole declaration from those of its sets. A `wart` below 0 changes no set.
    // `typDocelowy` is a kind of message or a TZdarzenieRozeslania.
    int UstawStatusRozeslKom(int typDocelowy, int nrZestawu, int wart);
    void UstawStatusRozeslKomDlaSADu();
    bool UstawStatusCLNT(TDateTime czas, int nrZestawu, int wart);  // whether the state of the whole changed
    int CzyZwolnionySAD(TDateTime& momentZwoln);                    // a TStanZwolnienia
    int CzyZwolnionySAD();
    bool DajNrZestawuWg(int& nrZestawu, const std::function<bool(TSADZestawSAD&)>& warunek);

    // ---- Guarantees. Without a list of sets all are meant.
    bool JestInfOGwar(
        const TPoleIntList* zwolnZest = nullptr, const std::function<bool(TSADPozycjaSADu&)>& sprawdzGwar = {}) const;
    void WyznaczObcGwar(TListaKwotObcGwar& listaKwot, int nrZestawu) const;

    // ---- Kinds of an H7 import.
    bool CzySADIOSS() const;
    bool CzySADUSZ() const;
    bool CzySADC08() const;
    void DajNumeryIOSS(TStringList& numery) const;

    // ---- Fees and corrections of the positions, spread over their invoice goods.
    void RozbijOplatySADNaTow();
    void RozbijOplatyZestNaTow(int nrZestawu);
    void RozbijKorektyDoDrukuNaTow();
    void ZerujDaneOplatTow();
    void ZerujKosztyTranspLotn();

    bool JestKodWPolu40(QStringView kod, const TSADPozycjaSADu* dlaPozycji = nullptr) const;
    bool DopiszDateDoDokSADu(TDateTime data, QStringView dlaNumeru);  // to the transit declaration with that number
    void UsunZbedneFaktury();
    bool KursDoObliczenOk(QStringView kodWalutyPodst, double& kurs) const;  // whether the user has set that rate
    QString DajKodKrajuDoObliczen(const QString& krajZPozycji) const;
    static bool JestKodDodUE9(const TSADPole33& pole33);
};
