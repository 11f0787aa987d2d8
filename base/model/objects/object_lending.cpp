// Field objects that are lent to an object.
#include "base/model/objects/object.h"

static TObiektBazowy* RodzicPola(TPole& pole) {
    if (auto* obiekt = Jako<TObiektBazowy>(&pole)) return obiekt->Rodzic();
    auto* wskaznik = Jako<TPoleWskObiektu>(&pole);
    return wskaznik ? wskaznik->Rodzic() : nullptr;
}

TWpiecie::TWpiecie(TObiekt& obiekt, int nrPola, TPole& cudze)
    : FObiekt(obiekt), FNrPola(nrPola), FCudze(cudze), FRodzicCudzego(RodzicPola(cudze)) {
    if (!cudze.Klasa().DziedziczyPo(obiekt.TypPolaLubBlad(nrPola)))
        ZglosBladFmt(u"%s: Błędny typ pola %d", {obiekt.Klasa().Nazwa(), nrPola});
    if (nrPola > obiekt.OstUzywanePole()) obiekt.FPola.resize(nrPola + 1);
    if (auto* wskaznik = Jako<TPoleWskObiektu>(obiekt.PoleLubNic(nrPola))) wskaznik->UstawRodzica(nullptr, -1);
    FMiejsce.Pole.reset(&cudze);
    FMiejsce.Zlozone = cudze.JestObiektem();
    FMiejsce.MaWartosc = true;
    FMiejsce.Wpiete = true;
    FMiejsce.Zamien(obiekt.FPola[nrPola]);
    if (auto* calosc = Jako<TObiektBazowy>(&cudze)) calosc->FRodzic = &obiekt;
    PrzyjmijWskaznik(obiekt, nrPola);
}

TWpiecie::~TWpiecie() {
    if (FObiekt.PoleLubNic(FNrPola) == &FCudze) {
        FMiejsce.Zamien(FObiekt.FPola[FNrPola]);
        PrzyjmijWskaznik(FObiekt, FNrPola);
    }
    TObiektBazowy* rodzic = FRodzicCudzego.Wartosc();
    if (auto* calosc = Jako<TObiektBazowy>(&FCudze)) calosc->FRodzic = rodzic;
    if (auto* wskaznik = Jako<TPoleWskObiektu>(&FCudze)) {
        wskaznik->UstawRodzica(nullptr, -1);
        if (auto* obiekt = static_cast<TObiekt*>(rodzic)) PrzyjmijWskaznik(*obiekt, obiekt->NrTegoPola(FCudze));
    }
}

// A pointer field tells its object when it becomes empty. While it was away it could not, so the mark is set anew.
void TWpiecie::PrzyjmijWskaznik(TObiekt& obiekt, int nrPola) {
    auto* wskaznik = Jako<TPoleWskObiektu>(obiekt.PoleLubNic(nrPola));
    if (!wskaznik) return;
    wskaznik->UstawRodzica(&obiekt, nrPola);
    obiekt.FPola[nrPola].MaWartosc = wskaznik->Wartosc();
}

// Each call lends one, so that they are taken back in the opposite order: the same field may be given twice.
static void WykonajPoWpieciuReszty(
    TObiekt& obiekt, std::span<const TWpinane> wpinane, const std::function<void()>& procedura) {
    if (wpinane.empty()) return procedura();
    const TWpiecie wpiecie(obiekt, wpinane.front().NrPola, wpinane.front().Pole);
    WykonajPoWpieciuReszty(obiekt, wpinane.subspan(1), procedura);
}

void TObiekt::WykonajPoWpieciu(std::initializer_list<TWpinane> wpinane, const std::function<void()>& procedura) {
    WykonajPoWpieciuReszty(*this, {std::data(wpinane), wpinane.size()}, procedura);
}

QByteArray TObiekt::JakoQVAnsiStringPoWpieciu(std::initializer_list<TWpinane> wpinane, bool zChwilowymi) {
    QByteArray tekst;
    WykonajPoWpieciu(wpinane, [&] { tekst = zChwilowymi ? JakoQVAnsiStringZChwilowymi() : GetJakoQVAnsiString(); });
    return tekst;
}
