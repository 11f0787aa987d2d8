// What the host's sending database tells about messages. Assign the events before the host asks for the masks.
#pragma once

#include "base/core/events.h"

class TWiadomosc;

using TPBWObslugaKom = TZdarzenie<void(const QString& dane)>;  // as the host has sent them
using TPBWNieWyslanoKom = TZdarzenie<void(const QString& trescKom, const QString& trescBledu)>;

class TZdarzeniaWysylek {
public:
    // A message was sent, an attempt has failed, and the host has given up.
    TPBWObslugaKom OnWyslanoWiadomosc, OnWyslanoIE07, OnWyslanoIE44, OnWyslanoIE14, OnWyslanoSAD, OnWyslanoPowiad,
        OnWyslanoICS_PDS, OnWyslanoICS_SprostPDS, OnWyslanoICS_PrzybTow, OnWyslanoDS, OnWyslanoWOU, OnWyslanoDS115,
        OnWyslanoIE347DSK, OnWyslanoDS113, OnWyslanoIET13DSK, OnWyslanoDS114, OnWyslanoSENT, OnWyslanoWDS,
        OnWyslanoSAT104;
    TPBWNieWyslanoKom OnNieWyslanoIE507, OnNieWyslanoIE07, OnNieWyslanoIE44, OnNieWyslanoIE14, OnNieWyslanoSADu,
        OnNieWyslanoPowiad, OnNieWyslanoICS_PDS, OnNieWyslanoICS_SprostPDS, OnNieWyslanoICS_PrzybTow, OnNieWyslanoDS,
        OnNieWyslanoWOU, OnNieWyslanoDS115, OnNieWyslanoIE347DSK, OnNieWyslanoDS113, OnNieWyslanoIET13DSK,
        OnNieWyslanoDS114, OnNieWyslanoWDS, OnNieWyslanoSAT104;
    TPBWNieWyslanoKom OnKoniecProbWysylIE07, OnKoniecProbWysylIE44, OnKoniecProbWysylIE14, OnKoniecProbWysylSADu,
        OnKoniecProbWysylPowiad, OnKoniecProbWysylICS_PDS, OnKoniecProbWysylICS_SprostPDS,
        OnKoniecProbWysylICS_PrzybTow, OnKoniecProbWysylDS, OnKoniecProbWysylWOU, OnKoniecProbWysylkiDS115,
        OnKoniecProbWysylkiIE347DSK, OnKoniecProbWysylkiDS113, OnKoniecProbWysylkiIET13DSK, OnKoniecProbWysylkiDS114,
        OnKoniecProbWysylWDS, OnKoniecProbWysylkiSAT104;

    // A message was received. The data are the text of its TVizovoWysylkaSAD.
    TPBWObslugaKom OnOdebranoIE08, OnOdebranoIE43, OnOdebranoIE58, OnOdebranoIE25, OnOdebranoIE45, OnOdebranoIE60,
        OnOdebranoIE140, OnOdebranoIE29, OnOdebranoIE928, OnOdebranoIE28, OnOdebranoIE16, OnOdebranoIE09,
        OnOdebranoIE15, OnOdebranoIE13, OnOdebranoIE906, OnOdebranoTDT, OnOdebranoUPO, OnOdebranoUPP, OnOdebranoNPP,
        OnOdebranoPWK1, OnOdebranoVizovo_PWK2, OnOdebranoICS_PWK2, OnOdebranoECS_PWK2, OnOdebranoNiezn_PWK2,
        OnOdebranoAIS_ICS_Odrzuc, OnOdebranoAES_Odrzuc, OnOdebranoNiezn_Odrzuc, OnOdebranoICS_IE304,
        OnOdebranoICS_IE305, OnOdebranoICS_IE316, OnOdebranoICS_IE322, OnOdebranoICS_IE328, OnOdebranoICS_IE329,
        OnOdebranoICS_IE330, OnOdebranoICS_IE348, OnOdebranoICS_IE349, OnOdebranoICS_IE351, OnOdebranoICS_IE361,
        OnOdebranoCLNB, OnOdebranoCLNE, OnOdebranoCLNN, OnOdebranoCLNR, OnOdebranoCLNW, OnOdebranoCLNZ, OnOdebranoPOD,
        OnOdebranoPZC, OnOdebranoIE504, OnOdebranoIE505, OnOdebranoIE509, OnOdebranoIE516, OnOdebranoIE528,
        OnOdebranoIE529, OnOdebranoIE551, OnOdebranoIE560, OnOdebranoIE582, OnOdebranoIE599, OnOdebranoEAD,
        OnOdebranoIE616, OnOdebranoIE628, OnOdebranoDS104, OnOdebranoDS109, OnOdebranoDS116, OnOdebranoDS122,
        OnOdebranoDS128, OnOdebranoDS130, OnOdebranoDS161, OnOdebranoPW228, OnOdebranoPW229, OnOdebranoPW261,
        OnOdebranoZC209, OnOdebranoZC216, OnOdebranoZC228, OnOdebranoZC261, OnOdebranoZC291, OnOdebranoZC299,
        OnOdebranoSENT100, OnOdebranoSENT110, OnOdebranoSENT111, OnOdebranoSENT112, OnOdebranoSENT210,
        OnOdebranoSENT500, OnOdebranoSAT001, OnOdebranoSAT002, OnOdebranoSAT005;

    // The same for one that the host has not stored.
    TPBWObslugaKom OnOdebranoNiezapisanyIE09, OnOdebranoNiezapisanyIE28, OnOdebranoNiezapisanyIE29,
        OnOdebranoNiezapisanyIE45, OnOdebranoNiezapisanyIE51;

protected:
    // The addresses of the assigned events. From now on it is settled whether received messages are listened to.
    std::vector<QStringView> ZacznijOdbior();
    bool Powiadom(const TWiadomosc& wiadomosc) const;  // whether the message was taken

private:
    bool Odebrano(const TWiadomosc& wiadomosc) const;
    bool OdebranoNiezapisany(const TWiadomosc& wiadomosc) const;

    bool FOdbierajKom = false;
    bool FOdbierajNiezapisaneKom = false;
};
