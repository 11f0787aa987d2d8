// Values and tax bases of a position, and the correction of its fees.
#pragma once

#include "base/core/interfaces.h"
#include "customs/declaration/declaration_part.h"

class ITaryfaUESAD;

// Why the fees of a position are corrected. A full calculation may add lines and derives PominOplatyM anew.
enum TKontekstObliczen {
    koblOdswiez,         // only corrects the lines that are there
    koblPrzelicz,        // in full, by the tariff or else by hand
    koblTylkoTaryfa,     // nothing happens without the tariff
    koblPrzeliczTaryfa,  // in full, by the tariff only
};

// The values of P37JakLiczycPoUszlBier: how the bases are found after outward processing.
enum TJakLiczycPoUszlBier { jlZwyczajnie, jlBezSurowcow, jlBezClaZaSurowce, jlRecznie };

class TWartosciPozycji : public TCzescPozycji<TWartosciPozycji> {
public:
    // ---- What follows from its procedure and its goods.
    bool PrzywozPoWywozie205UKC() const;
    bool ObliczeniaTaryfyDostepne() const;
    bool SaTowaryRolne() const;  // asks the host's dictionaries
    static bool WyliczanieWgB05(QStringView p37ProcCz1, QStringView p37ProcCz2, QStringView p37Szczeg);
    bool WyliczanieWgB05(QStringView p37ProcCz1) const;
    bool WyliczanieWgB02B03(QStringView p37ProcCz1, TDateTime data = {}) const;
    static bool PoprNaprGwar(
        bool kor080BPozaCena, bool uszlBierBezSur, QStringView proc1, QStringView proc2, QStringView szczeg);
    bool PreferencjaEndUse() const;
    bool ObszaryWspolnotyWylaczoneZVat() const;
    bool ZwolnienieZPlatnAkcyzy4PL10() const;
    QString DajKodKrajuDoObliczen() const;

    // ---- The variants of special procedures in the import system, from 1 to 11; 0 is none.
    int KtoryWariantProcSpecAIS() const;
    static QString DajOpisWariantuProcSpecAIS(int wariant);
    static bool CzySpodziewaneRowneDatyKalkulacji(int wariantAIS);
    static bool CzySpodziewaneRozneDatyKalkulacji(int wariantAIS);
    static bool CzyNalezyPodawacAkcyzeiVAT(int wariantAIS);
    TDateTime DajDateDoObliczen() const;

    // ---- Values. An amount that lacks a rate counts as 0 here; OdswiezWartStat then leaves the values empty.
    bool WyliczenieWgWartStd() const;
    bool CenaBezKursu() const;          // its goods have prices, but a missing rate has left box 42 without a value
    double DajKwoteWartStd() const;     // at the rate of the basis
    double DajKwoteWartStdP46() const;  // at the rate of the declaration
    double DajWartoscCelna() const;
    double WartoscSurowcowWCenie(TDateTime data = {}) const;  // these three are in PLN
    double Wartosc080BWCenie(TDateTime data = {}) const;
    double Wartosc080BPozaCena(TDateTime data = {}) const;
    double WyliczWartoscTowB05() const;  // these three are in the currency of the declaration
    double WartoscP42DoDruku() const;
    double DajWartoscZInneKosztyH7() const;

    // ---- Bases in PLN. `dataObliczen` is passed on through all of them, and changes no result.
    bool PodstawyZnane() const;  // not while a rate is missing: the others then answer 0
    double DajPodstaweDoObliczen(bool vatLubAkc, TDateTime dataObliczen = {}) const;
    double DajPodstaweCla(TDateTime dataObliczen = {}) const;
    double DajPodstaweAkcyzy(double cla, TDateTime dataObliczen = {}) const;
    double DajPodstaweVAT(double cla, double akcyza, TDateTime dataObliczen = {}) const;

    // ---- Computing. A loop over positions skips the sums of the sets, and refreshes them once at its end.
    void OdswiezWartStat(bool pominOdswiezSumOplat, int kontekst = koblOdswiez);  // the values, and then the fees
    bool WyliczWartosciPozycji(bool pominTaryfe = false);  // false, with the values empty, when a rate is missing
    void SkorygujOplaty(int kontekst, TListaBledowPozycji* bledy = nullptr, TSADListaDefIgnSrodki* ignSrodki = nullptr,
        bool pominZapisPola33DoTow = false, bool pominOdswSumOplat = false, bool pomNieLiczWgPref = false);
    bool OplatyZnane() const;  // not while a missing rate leaves a fee of an import without its amount
    void OdswiezRazem();       // the sum of the fees; no value without any, or when one is not known

    // ---- Methods of payment.
    // What PominOplatyM ought to be. `prawdop`: VAT is paid by "M"; `sprawdzPodstawy`: by both "L" and "M".
    bool SpodzWartOpcjiPola47(bool& spodzWart, bool& prawdop, bool& sprawdzPodstawy) const;
    QString DajMPDlaOplaty0(QStringView typOplaty) const;
    bool CzyEksportujZabezpieczenie() const;

    // ---- Questions to the host's tariff. An empty `taryfa` is looked up, and handed back where it is a reference.
    bool IstniejaStawkiAntydump(TDateTime dataObl, ITaryfaUESAD* taryfa = nullptr) const;
    bool TowarZAkcyza(TRef<ITaryfaUESAD>& taryfa) const;
    bool OdczytajFormRefZTaryfy(QString& formula, TRef<ITaryfaUESAD>& taryfa) const;
};
