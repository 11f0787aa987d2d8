// What a position can hold. While goods are placed, its working lists gather the documents and information that it
// will get; those that stand everywhere are in the working lists of the declaration.
#pragma once

#include "base/core/interfaces.h"
#include "base/text/text_queries.h"
#include "customs/declaration/declaration_fwd.h"
#include <vector>

class IUslugiJednostekZwyczajowych;

class TZawartoscPozycji {
public:
    explicit TZawartoscPozycji(TSADUE& sad);  // reads the options once: it lives for one grouping at most
    ~TZawartoscPozycji();
    Q_DISABLE_COPY_MOVE(TZawartoscPozycji)

    // Adds the good to the working lists and the description. False, with nothing added, when it does not fit.
    bool Dolacz(const TSADTowarFakt& towar, TSADPozycjaSADu& pozycja);
    void DodajDoNowej(const TSADTowarFakt& towar, TSADPozycjaSADu& pozycja);  // which takes any good

private:
    bool ZgodneJednostki(const TSADTowarFakt& towar, const TSADPozycjaSADu& pozycja) const;
    bool MieszczaSieDokumenty(const TSADTowarFakt& towar, const TSADPozycjaSADu& pozycja) const;
    bool MieszczaSieDokumentyWPT(const TSADTowarFakt& towar, const TSADPozycjaSADu& pozycja) const;
    bool MieszczaSiePoprzednie(const TSADTowarFakt& towar, const TSADPozycjaSADu& pozycja) const;
    bool MieszczaSiePoprzednieWPT(const TSADTowarFakt& towar, const TSADPozycjaSADu& pozycja) const;
    bool MieszczaSieInformacje(const TSADTowarFakt& towar, const TSADPozycjaSADu& pozycja) const;

    bool DodajOpis(const TSADTowarFakt& towar, TSADPozycjaSADu& pozycja);
    void DodajWpisy(const TSADTowarFakt& towar, TSADPozycjaSADu& pozycja);
    void DodajWpisyWPT(const TSADTowarFakt& towar, TSADPozycjaSADu& pozycja);
    void DodajOdniesienia(const TSADTowarFakt& towar, TSADPozycjaSADu& pozycja) const;

    // Calls the function with the code and the number of the good's invoice and of its transport invoices.
    template<class TFunkcja> void DlaFaktur(const TSADTowarFakt& towar, const TFunkcja& funkcja) const;
    bool Pomijany(const QString& kod) const;

    TSADUE& FSAD;
    const TSADOpcjeGrupow& FOpcje;
    const TStringList& FPominKody;
    std::vector<QStringView> FPominKodyJakoTablica;
    TRef<IUslugiJednostekZwyczajowych> FJednostki;
    int FMaxTowarow, FMaxDlOpisu, FMaxDlOpisuWgSys, FMaxPoprzednich, FMaxGospodarczych;
    bool FTranzyt, FDoECS, FNiekompletny, FNieLaczJednostek, FLaczOdniesienia;
};
