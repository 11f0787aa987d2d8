#include "customs/declaration/sets/set_arithmetic.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/positions/position.h"
#include "customs/declaration/positions/position_list.h"
#include "customs/declaration/sets/set.h"

constexpr int PozycjiNaStronie = 3;

int TArytmetykaZestawow::IlePozycjiSADu() const { return sad().Pozycje().GetIleObiektow(); }

int TArytmetykaZestawow::DajLiczbePozWZest() const {
    const TSADKontekst& kontekst = sad().Kontekst();
    const bool doAIS = kontekst.DoAIS();
    if (!doAIS && !sad().CzySADZgodnyZ999()) return DomyslnaLiczbaPozWZest;
    const int nrPola = doAIS ? TSADKontekst::nrLiczbaPozWZestAIS : TSADKontekst::nrLiczbaPozWZest;
    return kontekst.GetMaWartosc(nrPola) ? kontekst.Czytaj<TPoleSmallint>(nrPola) : DomyslnaLiczbaPozWZest;
}

int TArytmetykaZestawow::MaxLiczbaPozSADu() const {
    const int liczba = DajLiczbePozWZest();
    return liczba > 0 ? liczba : DomyslnaLiczbaPozWZest;
}

int TArytmetykaZestawow::IleZestawowSADu(int ilePozycji) const {
    return ilePozycji > 0 ? KtoryZestaw(ilePozycji - 1) + 1 : 1;
}

int TArytmetykaZestawow::PoczatekZestawu(int nrZestawu) const {
    if (nrZestawu == WszystkieZestawy) return 0;
    // The number may come from a message.
    return int(std::clamp<qint64>(qint64(nrZestawu) * MaxLiczbaPozSADu(), -NaKoniec, NaKoniec));
}

int TArytmetykaZestawow::KoniecZestawu(int nrZestawu) const {
    if (nrZestawu == WszystkieZestawy) return IlePozycjiSADu() - 1;
    return int(std::min<qint64>(qint64(PoczatekZestawu(nrZestawu)) + MaxLiczbaPozSADu(), IlePozycjiSADu())) - 1;
}

int TArytmetykaZestawow::IlePozWZestawie(int ilePozycji, int nrZestawu) const {
    const int ostatni = IleZestawowSADu(ilePozycji) - 1;
    if (ilePozycji <= 0 || nrZestawu > ostatni) return 0;
    return nrZestawu == ostatni ? KtoraPozWZestawie(ilePozycji - 1) + 1 : MaxLiczbaPozSADu();
}

int TArytmetykaZestawow::KtoryZestaw(int nrPozycji) const { return nrPozycji > 0 ? nrPozycji / MaxLiczbaPozSADu() : 0; }
int TArytmetykaZestawow::KtoraPozWZestawie(int nrPozycji) const {
    return nrPozycji > 0 ? nrPozycji % MaxLiczbaPozSADu() : 0;
}
int TArytmetykaZestawow::KtoraStrWZestawie(int nrPozycji) const {
    return (KtoraPozWZestawie(nrPozycji) + PozycjiNaStronie - 1) / PozycjiNaStronie;
}

TOdcinekListy<TSADListaPozSADu> TArytmetykaZestawow::PozycjeZestawu(int nrZestawu) const {
    return {sad().Pozycje(), PoczatekZestawu(nrZestawu), KoniecZestawu(nrZestawu)};
}

TOdcinekListy<TSADListaPozSADu> TArytmetykaZestawow::PozycjeSADuZNum(int& nrPozycji) const {
    return {sad().Pozycje(), 0, NaKoniec, &nrPozycji};
}
TOdcinekListy<TSADListaZestawowSAD> TArytmetykaZestawow::ZestawySADuZNum(int& nrZestawu) {
    return {sad().ZestawySADu(), 0, NaKoniec, &nrZestawu};
}

bool TArytmetykaZestawow::DajPozWgSADuZrod(int& nrPozycji, int idSADuZrod, int nrPozSADuZrod) const {
    if (sad().Kontekst().RodzajSADu() != rsadUzupelniajacy || !sad().Kontekst().ZnaWpisyRPU()) return false;
    int nr = 0;
    for (TSADPozycjaSADu& pozycja : PozycjeSADuZNum(nr)) {
        if (!pozycja.ZawieraPozSADuZrod(idSADuZrod, nrPozSADuZrod)) continue;
        nrPozycji = nr + 1;
        return true;
    }
    return false;
}
