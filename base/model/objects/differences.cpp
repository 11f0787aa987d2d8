#include "base/model/objects/differences.h"
#include "base/model/lists/text_list_field.h"
#include "base/model/objects/paths.h"

namespace {

class TSzukanieRoznic {
public:
    TSzukanieRoznic(const TObiektBazowy& bylo, const TObiektBazowy& jest, const TOpcjeRoznic& opcje)
        : FOpcje(opcje), FPorownywacz(&bylo, &jest,
                             {.Pola = opcje.WszystkiePola ? rpWszystkiePola : rpBezChwilowych,
                                 .RozmLiter = rlRozmLiterWazny,
                                 .Referencje = tprRefJakoSciezki}) {}

    void PorownajPare(const TObiektBazowy& bylo, const TObiektBazowy& jest, TStale pola, TListaRoznic& roznice);

private:
    void PorownajPola(const TObiekt& bylo, const TObiekt& jest, TStale pola, TListaRoznic& roznice);
    void PorownajOproczPol(const TObiekt& bylo, const TObiekt& jest, TStale pomijane, TListaRoznic& roznice);
    void PorownajPole(TObiektBazowy::TMiejscePola bylo, TObiektBazowy::TMiejscePola jest, const QString& nazwa,
        TListaRoznic& roznice);
    void PorownajListy(const TListaBazowa& bylo, const TListaBazowa& jest, TStale pola, TListaRoznic& roznice);

    // What was added or removed, with all that it holds. References are told from the root that they stand in.
    void WpiszTresc(const TPole& pole, const TObiektBazowy* korzen, TRoznica& roznica) const;
    void WpiszTrescObiektu(const TObiektBazowy& obiekt, const TObiektBazowy* korzen, TListaRoznic& roznice) const;

    bool Rozne(const TPole& bylo, const TPole& jest) {
        FPorownywacz.ZerujListy();
        return bylo.Porownaj(jest, &FPorownywacz) != 0;
    }
    bool Ma(const TObiektBazowy* obiekt, int nrPola) const {
        return obiekt && (FOpcje.WszystkiePola ? obiekt->GetMaWartosc(nrPola) : obiekt->SaJakiesDane(nrPola));
    }

    const TOpcjeRoznic& FOpcje;
    TPorownywaczDanych FPorownywacz;
};

// The elements of a list that are compared as texts.
struct TTekstyElementow {
    explicit TTekstyElementow(const TObiektBazowy& lista) {
        if (const auto* wskazniki = Jako<TListaWskObiektow>(&lista)) {
            for (const TObiektBazowy& obiekt : *wskazniki)
                Teksty.push_back(obiekt.DajSciezkeDoSiebie());
        } else if (const auto* linie = Jako<TListaTekstowPola>(&lista)) {
            Wide = Jako<TPoleWideStrList>(&lista);
            for (const QString& linia : linie->Wartosc)
                Teksty.push_back(Wide ? PolskiAnsiNaString(linia.toUtf8()) : linia);
        }
    }
    static bool Dotyczy(const TObiektBazowy& lista) {
        return Jako<TListaWskObiektow>(&lista) || Jako<TListaTekstowPola>(&lista);
    }

    std::vector<QString> Teksty;
    bool Wide = false;
};

TRoznica& DodajElement(TListaRoznic& roznice, int nrElem, TOperRoznicy oper = orZmieniono) {
    TRoznica& roznica = roznice.Dodaj();
    roznica.SetElem(nrElem);
    if (oper != orZmieniono) roznica.SetOper(oper);
    return roznica;
}

void DodajTeksty(const TTekstyElementow& elementy, std::size_t od, TOperRoznicy oper, TListaRoznic& roznice) {
    for (std::size_t i = od; i < elementy.Teksty.size(); ++i) {
        TRoznica& roznica = DodajElement(roznice, int(i), oper);
        roznica.SetJest(elementy.Teksty[i]);
        if (elementy.Wide) roznica.SetWide(true);
    }
}

void PorownajElementyTekstow(const TTekstyElementow& bylo, const TTekstyElementow& jest, TListaRoznic& roznice) {
    const std::size_t wspolne = std::min(bylo.Teksty.size(), jest.Teksty.size());
    for (std::size_t i = 0; i < wspolne; ++i) {
        if (bylo.Teksty[i] == jest.Teksty[i]) continue;
        TRoznica& roznica = DodajElement(roznice, int(i));
        roznica.SetBylo(bylo.Teksty[i]);
        roznica.SetJest(jest.Teksty[i]);
        if (bylo.Wide) roznica.SetWide(true);
    }
    DodajTeksty(bylo, wspolne, orUsunieto, roznice);
    DodajTeksty(jest, wspolne, orDodano, roznice);
}

// A list of numbers and its like differs as a whole: what is told of it belongs to the difference around.
TRoznica& RoznicaCalosci(TListaRoznic& roznice) {
    auto* wlasciciel = Jako<TRoznica>(roznice.Rodzic());
    return wlasciciel ? *wlasciciel : roznice.Dodaj();
}

QString TekstPola(const TPole& pole, const TObiektBazowy* korzen) {
    const auto* wskaznik = Jako<TPoleWskObiektu>(&pole);
    return wskaznik ? wskaznik->SciezkaDoPolaWskazanego(korzen) : pole.GetJakoString();
}

const TPole& PoleMiejsca(const TObiektBazowy::TMiejscePola& miejsce) {
    return miejsce.NrPola < 0 ? *miejsce.Obiekt : static_cast<TObiekt*>(miejsce.Obiekt)->GetPola(miejsce.NrPola);
}

void TSzukanieRoznic::PorownajPare(
    const TObiektBazowy& bylo, const TObiektBazowy& jest, TStale pola, TListaRoznic& roznice) {
    if (const auto* obiekt = Jako<TObiekt>(&bylo)) {
        PorownajPola(*obiekt, JakoLubBlad<TObiekt>(jest), pola, roznice);
    } else if (const auto* lista = Jako<TListaZObiektami>(&bylo)) {
        PorownajListy(*lista, JakoLubBlad<TListaZObiektami>(jest), pola, roznice);
    } else if (TTekstyElementow::Dotyczy(bylo)) {
        PorownajElementyTekstow(TTekstyElementow(bylo), TTekstyElementow(jest), roznice);
    } else if (Rozne(bylo, jest)) {
        TRoznica& roznica = RoznicaCalosci(roznice);
        roznica.SetBylo(bylo.GetJakoString());
        roznica.SetJest(jest.GetJakoString());
    }
}

void TSzukanieRoznic::PorownajListy(
    const TListaBazowa& bylo, const TListaBazowa& jest, TStale pola, TListaRoznic& roznice) {
    const int wspolne = std::min(bylo.GetIleObiektow(), jest.GetIleObiektow());
    for (int i = 0; i < wspolne; ++i) {
        if (Rozne(*bylo.GetObiekty(i), *jest.GetObiekty(i)))
            PorownajPare(*bylo.GetObiekty(i), *jest.GetObiekty(i), pola, DodajElement(roznice, i).Podp());
    }
    for (int i = wspolne; i < bylo.GetIleObiektow(); ++i)
        WpiszTresc(*bylo.GetObiekty(i), FPorownywacz.ObiektCo, DodajElement(roznice, i, orUsunieto));
    for (int i = wspolne; i < jest.GetIleObiektow(); ++i)
        WpiszTresc(*jest.GetObiekty(i), FPorownywacz.ObiektZCzym, DodajElement(roznice, i, orDodano));
}

[[noreturn]] void ZglosBlednyIndeks(const TStala& pole) {
    ZglosBladFmt(u"WyznaczRozniceObiekt: błędny typ indeksu = %d", {int(pole.Rodzaj())});
}

bool JestSciezka(const TStala& pole) {
    return pole.Rodzaj() == vtString || pole.Rodzaj() == vtAnsiString || pole.Rodzaj() == vtUnicodeString;
}

void TSzukanieRoznic::PorownajPola(const TObiekt& bylo, const TObiekt& jest, TStale pola, TListaRoznic& roznice) {
    if (pola.empty() || FOpcje.OproczPol) return PorownajOproczPol(bylo, jest, pola, roznice);
    for (const TStala& pole : pola) {
        if (pole.Rodzaj() == vtInteger) {
            const QStringView nazwa = bylo.NazwaPolaNr(pole.Wartosc().JakoInteger());
            PorownajPole(bylo.ZnajdzPoleWg(pole), jest.ZnajdzPoleWg(pole), nazwa.toString(), roznice);
        } else if (JestSciezka(pole)) {
            const QString sciezka = pole.Wartosc().JakoTekst();
            PorownajPole(bylo.ZnajdzPole(sciezka), jest.ZnajdzPole(sciezka), sciezka, roznice);
        } else {
            ZglosBlednyIndeks(pole);
        }
    }
}

void TSzukanieRoznic::PorownajOproczPol(
    const TObiekt& bylo, const TObiekt& jest, TStale pomijane, TListaRoznic& roznice) {
    TNumeryPol pominiete;
    for (const TStala& pole : pomijane) {
        if (pole.Rodzaj() != vtInteger && !JestSciezka(pole)) ZglosBlednyIndeks(pole);
        const QString sciezka = pole.Wartosc().JakoTekst();
        const auto [nazwa, reszta] = PodzielSciezke(sciezka);
        if (!reszta.isEmpty()) ZglosBladFmt(u"WyznaczRozniceObiekt: błędne podpole = %s", {reszta});
        pominiete.append(pole.Rodzaj() == vtInteger ? pole.Wartosc().JakoInteger() : bylo.NrPolaONazwie(nazwa));
    }
    const int ostatnie = std::max(bylo.OstUzywanePole(), jest.OstUzywanePole());
    for (int nrPola = 0; nrPola <= ostatnie; ++nrPola) {
        if (pominiete.contains(nrPola)) continue;
        const QString nazwa = bylo.NazwaPolaNr(nrPola).toString();
        PorownajPole(bylo.ZnajdzPoleWg(nrPola), jest.ZnajdzPoleWg(nrPola), nazwa, roznice);
    }
}

void TSzukanieRoznic::PorownajPole(
    TObiektBazowy::TMiejscePola bylo, TObiektBazowy::TMiejscePola jest, const QString& nazwa, TListaRoznic& roznice) {
    const TPole* poleBylo = Ma(bylo.Obiekt, bylo.NrPola) ? &PoleMiejsca(bylo) : nullptr;
    const TPole* poleJest = Ma(jest.Obiekt, jest.NrPola) ? &PoleMiejsca(jest) : nullptr;
    if (!poleBylo && !poleJest) return;
    if (poleBylo && poleJest && !Rozne(*poleBylo, *poleJest)) return;

    TRoznica& roznica = roznice.Dodaj();
    roznica.SetPole(nazwa);
    const auto* obiektBylo = Jako<TObiektBazowy>(poleBylo);
    const auto* obiektJest = Jako<TObiektBazowy>(poleJest);
    if (obiektBylo && obiektJest) return PorownajPare(*obiektBylo, *obiektJest, {}, roznica.Podp());
    if (obiektBylo || obiektJest) roznica.SetOper(obiektBylo ? orUsunieto : orDodano);
    if (poleJest) WpiszTresc(*poleJest, FPorownywacz.ObiektZCzym, roznica);
    if (obiektBylo) {
        WpiszTresc(*obiektBylo, FPorownywacz.ObiektCo, roznica);
    } else if (poleBylo) {
        roznica.SetBylo(TekstPola(*poleBylo, FPorownywacz.ObiektCo));
        if (Jako<TPoleWideString>(poleBylo)) roznica.SetWide(true);
    }
}

void TSzukanieRoznic::WpiszTresc(const TPole& pole, const TObiektBazowy* korzen, TRoznica& roznica) const {
    if (const auto* obiekt = Jako<TObiektBazowy>(&pole)) return WpiszTrescObiektu(*obiekt, korzen, roznica.Podp());
    roznica.SetJest(TekstPola(pole, korzen));
    if (Jako<TPoleWideString>(&pole)) roznica.SetWide(true);
}

void TSzukanieRoznic::WpiszTrescObiektu(
    const TObiektBazowy& obiekt, const TObiektBazowy* korzen, TListaRoznic& roznice) const {
    if (const auto* zPolami = Jako<TObiekt>(&obiekt)) {
        for (int nrPola = 0; nrPola <= zPolami->OstUzywanePole(); ++nrPola) {
            if (!Ma(zPolami, nrPola) || !(FOpcje.WszystkiePola || zPolami->PoleZapisywane(nrPola))) continue;
            TRoznica& roznica = roznice.Dodaj();
            roznica.SetPole(zPolami->NazwaPolaNr(nrPola).toString());
            WpiszTresc(*zPolami->PoleLubNic(nrPola), korzen, roznica);
        }
    } else if (const auto* lista = Jako<TListaZObiektami>(&obiekt)) {
        for (int i = 0; i < lista->GetIleObiektow(); ++i)
            WpiszTresc(*lista->GetObiekty(i), korzen, DodajElement(roznice, i));
    } else if (TTekstyElementow::Dotyczy(obiekt)) {
        DodajTeksty(TTekstyElementow(obiekt), 0, orZmieniono, roznice);
    } else {
        RoznicaCalosci(roznice).SetJest(obiekt.GetJakoString());
    }
}

}  // namespace

bool PorownajObiekty(const TObiektBazowy& bylo, const TObiektBazowy& jest, TListaRoznic& roznice, TStale pola,
    const TOpcjeRoznic& opcje) {
    const TBlokada blokada(bylo, jest);
    roznice.ZerujDane();
    TSzukanieRoznic(bylo, jest, opcje).PorownajPare(bylo, jest, pola, roznice);
    return !roznice.ListaPusta();
}
