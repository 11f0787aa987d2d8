// Building and closing supplementary declarations.
#pragma once

#include "customs/declaration/declaration_part.h"

// Why two positions stay apart.
enum TPowodNiepolaczenia {
    pnOpcjaNieLacz,
    pnSamochod,
    pnTypyOplat,
    pnKrajPochodzenia,
    pnPreferencje,
    pnProcedury,
    pnSzczegoly,
    pnNaprawaGwar,
    pnUszlBierne,
    pnMetodaWartosc,
    pnTypPodstawy,
    pnKodyTaryfy,
    pnKontyngenty,
    pnInfoDod,
    pnOkolicznosci,
    pnOplaty,
    pnWyrozniki,
    pnZaDuzoOpakowan,
    pnZaDuzoKontenerow,
    pnZaDuzoDokWymag,
    pnZaDuzoDokPoprz,
    pnZaDlugiOpis,
    pnIlosc,
    pnPominOplatyM,
    pnDaneAIS,
    pnDatyWpisu,
    pnAgrexAgrim,
    pnTypXY,
    pnPodwojneOplaty,
    pnObslugaRPS,
};

// What the rules need to know of a source position's own declaration.
struct TZrodloPozycji {
    QString NrCLE;
    QString NrVizovo;  // of its set
    int MaxDokPoprz = 99;
    bool EkspNiekompletny = false;
    bool MoznaWpisacZMRN = false;
};

// These are asked of the supplementary declaration. The host creates it, joins each source, and closes it.
class TSADUzupelniajacy : public TCzescSADUE<TSADUzupelniajacy> {
public:
    void UtworzSADUzup(const TSADOpcjeSADUzup& opcje);
    // Each position joins the first compatible one, or is appended. For the import system the source's positions
    // get the date of the entry.
    void DolaczDoSADUzup(TSADUE& zrodlo, const TSADOpcjeSADUzup& opcje);
    void ZamknijSADUzup(const TSADOpcjeSADUzup& opcje);

    // ---- The rules of merging. `powod` is written when the answer is false.
    bool UzupDlaNiekomplLubUpr() const;
    bool PozycjaDoLaczenia(
        const TSADPozycjaSADu& pozycja, const TSADOpcjeSADUzup& opcje, TPowodNiepolaczenia& powod) const;
    bool PozycjeDoPolaczenia(const TSADPozycjaSADu& cel, const TSADPozycjaSADu& zrodlo, TPowodNiepolaczenia& powod,
        const TZrodloPozycji& daneZrodla, const TSADOpcjeSADUzup& opcje) const;
    bool DokPoprzDoSADuUzup(const TSADDokumPoprz& dokument, const TSADOpcjeSADUzup& opcje) const;  // it is carried over
    // For the user: the first position is one of this declaration, the second one of a source.
    QString DlaczegoNiepolaczone(
        const TSADPozycjaSADu& poz1, const TSADPozycjaSADu& poz2, const TSADOpcjeSADUzup& opcje) const;
};

// By goods code, additional codes, origin, preference and Wyroznik.
int PorownajPozSADuUzup(const TSADPozycjaSADu& poz1, const TSADPozycjaSADu& poz2);
