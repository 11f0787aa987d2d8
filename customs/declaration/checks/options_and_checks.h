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

class TListaNumPozw;

class TOpcjeISprawdzenia : public TCzescSADUE<TOpcjeISprawdzenia> {
public:
    // The permits that box 44 names, and the identifiers of the firms that may hold them. Whether there are any.
    bool DajNumeryPozwPU(
        TListaNumPozw& numPozw, TTeksty kodyProcUpr, bool dodKodyPUTez, bool ignorujKodCN, bool ignorujPozwJednMRN);
    bool DajGUIDyFirm(TStringList& guidyFirm, bool sprawdzWBazieFirm, bool tranzyt = false, bool wszystkie = false);
};
