// The currency and the masses of a declaration, and the limits of its forms.
#pragma once

#include "customs/declaration/declaration_part.h"
#include <optional>

class TWalutaIMasy : public TCzescSADUE<TWalutaIMasy> {
public:
    // ---- The currency of box 22.
    double P23KursWaluty();  // these two are 0 for a currency that is not in the list of rates, as PLN is not
    int P23MnoznikWaluty();
    double KursSADu();               // for one unit; 1 for PLN, and -1 when there is no rate
    bool DajKursSADu(double& kurs);  // false when there is none
    // Of any currency, for one unit; none when it is missing. The host may be asked for it at any time, the user only
    // where windows are allowed.
    std::optional<double> DajKurs(const QString& waluta);

    // ---- Masses. The position -1 means the whole declaration.
    bool SADEkspZgodnyZEMCS(int nrPozycji) const;
    int DajPrecyzjeZaokrMasy(bool netto, int nrPozycji) const;
    bool CzyMasaDokladna();  // with decimals; may ask the tariff
    QString DajTekstMasy(bool doXML, bool netto, int nrPozycji, double masa);

    // ---- The WPR1 form.
    bool ZaDuzoWPolu44WPR1(int nrPozycji) const;
    bool ZaDuzoWPoluC47WPR1(int nrPozycji) const;
    bool ZaDuzoWPoluC48WPR1(int nrPozycji) const;
    void OdswiezKrajPochWPR(int nrPozycji);  // it follows the first position only

    // ---- What goes to the import system.
    bool CzyEksportujDaneNadawcyAIS() const;
    bool CzyEksportujOplatyAIS() const;

    // ---- For the printed form.
    QString NumerPolaSADDoDruku(int nrPozycji, int nrPola) const;
    QString NazwaPolaSADDoDruku(int nrPozycji, int nrPola) const;  // of the boxes whose names depend on the type
    bool CzyPoleDrukowane(int nrPola) const;
    QString DajTekstRejestru(int nrPozycjiOd1) const;  // the short name of the register and the number of the entry
    static QString NumerNa6Cyfr(int numer);
};
