#include "gui/forms/navigation.h"
#include <QStackedWidget>
#include <QTabWidget>
#include <cmath>

constexpr int PierwszenstwoNachodzacych = 10'000;
constexpr int Kierunki[] = {sasGora, sasLewo, sasPrawo, sasDol};

static bool Pionowy(int kierunek) { return kierunek == sasGora || kierunek == sasDol; }

TGeneratorLinkow::TWpis::TWpis(TKontrolkaBazowa& kontrolka) : ObiektKontr(&kontrolka) {
    const QWidget& w = kontrolka.Widget();
    const QPoint rog = w.mapToGlobal(QPoint());
    Lewa = rog.x();
    Gorna = rog.y();
    Prawa = Lewa + w.width();
    Dolna = Gorna + (qobject_cast<const QTabWidget*>(&w) ? 0 : w.height());  // pages count as a line along their top
    for (const QWidget* wyzej = &w; !wyzej->isWindow(); wyzej = wyzej->parentWidget()) {
        if (qobject_cast<QStackedWidget*>(wyzej->parentWidget())) Zakladki.push_back(wyzej);
    }
    if (const auto* siatka = dynamic_cast<const IKontrolkaSiatka*>(&w)) {
        ObrysujSiatke(*siatka);
        return;
    }
    Obrys = {{Lewa, Gorna, sasGora, sasLewo}, {Lewa, Dolna, sasDol, sasLewo}, {Prawa, Dolna, sasDol, sasPrawo},
        {Prawa, Gorna, sasGora, sasPrawo}};
}

void TGeneratorLinkow::TWpis::ObrysujSiatke(const IKontrolkaSiatka& siatka) {
    const QRect komorka = siatka.KomorkaSiatki().translated(Lewa, Gorna);
    int y = komorka.y(), bylaLewa = INT_MAX, bylaPrawa = INT_MIN;
    for (const IKontrolkaSiatka::TWiersz& wiersz : siatka.WierszeSiatki()) {
        const int lewa = komorka.x() + wiersz.PierwszaKomorka * komorka.width();
        const int prawa = lewa + wiersz.IleKomorek * komorka.width();
        if (lewa != bylaLewa)
            Obrys.push_back({std::min(lewa, bylaLewa), y, lewa < bylaLewa ? sasGora : sasDol, sasLewo});
        if (prawa != bylaPrawa)
            Obrys.push_back({std::max(prawa, bylaPrawa), y, prawa > bylaPrawa ? sasGora : sasDol, sasPrawo});
        bylaLewa = lewa;
        bylaPrawa = prawa;
        y += komorka.height();
    }
    if (!Obrys.empty()) Obrys.insert(Obrys.end(), {{bylaLewa, y, sasDol, sasLewo}, {bylaPrawa, y, sasDol, sasPrawo}});
}

void TGeneratorLinkow::TWpis::Zeruj(int kierunek) {
    ParamKontr[kierunek - 1] = {};
    ObiektKontr->UstawSasiada(kierunek, nullptr);
}

// ---- Collecting

void TGeneratorLinkow::ZbierzZ(QWidget& w, const QWidget* bezTej) {
    TKontrolkaBazowa* kontrolka = JakoKontrolka(&w);
    if (kontrolka && kontrolka->IleSasiadow() > 0 && &w != bezTej && !FUchwyty.contains(&w)) {
        FUchwyty.insert(&w, FKontrolki.size());
        FKontrolki.emplace_back(*kontrolka);
    }
    const auto dzieci = w.findChildren<QWidget*>(Qt::FindDirectChildrenOnly);
    for (auto dziecko = dzieci.rbegin(); dziecko != dzieci.rend(); ++dziecko) {
        if (!(*dziecko)->isWindow()) ZbierzZ(**dziecko, bezTej);
    }
}

void TGeneratorLinkow::Zbierz(QWidget& biezaca, bool globalnie, const QWidget* bezTej) {
    FKontrolki.clear();
    FUchwyty.clear();
    if (globalnie) return ZbierzZ(*biezaca.window(), bezTej);
    ZbierzZ(biezaca.isWindow() ? biezaca : *biezaca.parentWidget(), bezTej);
    const TKontrolkaBazowa* kontrolka = JakoKontrolka(&biezaca);
    for (const int kierunek : Kierunki) {
        const QWidget* sasiad = kontrolka ? kontrolka->DajSasiada(kierunek) : nullptr;
        if (sasiad && !sasiad->isWindow()) ZbierzZ(*sasiad->parentWidget(), bezTej);
    }
}

TGeneratorLinkow::TWpis* TGeneratorLinkow::Znajdz(const QWidget* w) {
    const auto miejsce = FUchwyty.constFind(w);
    return miejsce == FUchwyty.constEnd() ? nullptr : &FKontrolki[*miejsce];
}

void TGeneratorLinkow::ZnajdzWszystkichSasiadow(QWidget& biezaca, bool globalnie, const QWidget* bezTej) {
    Zbierz(biezaca, globalnie, bezTej);
    for (TWpis& wpis : FKontrolki) {
        for (const int kierunek : Kierunki)
            wpis.Zeruj(kierunek);
    }
    for (TWpis& wpis : FKontrolki)
        WyznaczOdsylacze(wpis);
}

void TGeneratorLinkow::ZnajdzSasiadowDla(QWidget& biezaca, bool globalnie, const QWidget* bezTej) {
    Zbierz(biezaca, globalnie, bezTej);
    TWpis* const wlasny = Znajdz(&biezaca);
    if (!wlasny) return;
    std::vector<TWpis*> wyznaczDla = {wlasny};
    for (const int kierunek : Kierunki) {
        TWpis* const sasiad = Znajdz(wlasny->ObiektKontr->DajSasiada(kierunek));
        wlasny->Zeruj(kierunek);
        if (!sasiad) continue;
        for (const int jego : Kierunki)
            sasiad->Zeruj(jego);
        wyznaczDla.push_back(sasiad);
    }
    for (TWpis* wpis : wyznaczDla)
        WyznaczOdsylacze(*wpis);
}

void TGeneratorLinkow::WyznaczOdsylacze(TWpis& od) {
    for (const int kierunek : Kierunki)
        Wyznacz(od, kierunek);
}

// ---- Computing

// From corner to corner. It grows with the angle off the direction, and beyond 45 degrees there is none.
std::optional<int> TGeneratorLinkow::OdlegloscObrysow(const TWpis& od, const TWpis& cel, int kierunek, int najlepsza) {
    const auto patrzy = [](const TPunkt& p, int dokad) { return p.Pion == dokad || p.Poziom == dokad; };
    double granica = najlepsza == INT_MAX ? INT_MAX : double(najlepsza) * najlepsza;
    std::optional<double> najmniejsza;
    for (const TPunkt& a : od.Obrys) {
        for (const TPunkt& b : cel.Obrys) {
            if (!patrzy(a, kierunek) || !patrzy(b, PrzeciwnyKierunek(kierunek))) continue;
            const double dx = b.PozX - a.PozX, dy = b.PozY - a.PozY;
            const double wzdluz = (Pionowy(kierunek) ? dy : dx) * (kierunek <= sasLewo ? -1 : 1);
            const double wPoprzek = std::abs(Pionowy(kierunek) ? dx : dy), kwadrat = dx * dx + dy * dy;
            if (wzdluz <= 0 || wPoprzek > wzdluz || kwadrat > granica) continue;
            const double kandydat = kwadrat + std::nearbyint(wPoprzek / wzdluz * kwadrat);
            najmniejsza = std::min(kandydat, najmniejsza.value_or(kandydat));
            granica = std::min(granica, kandydat);
        }
    }
    return najmniejsza ? std::optional(int(std::nearbyint(std::sqrt(*najmniejsza)))) : std::nullopt;
}

void TGeneratorLinkow::Wyznacz(TWpis& od, int kierunek) {
    if (kierunek != sasGora && od.ObiektKontr->Widget().inherits("TQVPageControl")) return;
    TParamKontrolki najlepszy = od.ParamKontr[kierunek - 1];
    const TWpis* const zapisany = najlepszy.MinCel;
    const bool pion = Pionowy(kierunek);
    for (auto wpis = FKontrolki.rbegin(); wpis != FKontrolki.rend(); ++wpis) {
        TWpis& c = *wpis;
        const auto [jego, moja] = std::ranges::mismatch(c.Zakladki, od.Zakladki);
        if (&c == &od || &c == zapisany || (jego != c.Zakladki.end() && moja != od.Zakladki.end())) continue;
        const bool lezy[] = {c.Gorna < od.Gorna, c.Lewa < od.Lewa, od.Prawa < c.Prawa, od.Dolna < c.Dolna};
        if (!lezy[kierunek - 1]) continue;

        const int wspolna = std::max(0,
            pion ? std::min(c.Prawa, od.Prawa) - std::max(c.Lewa, od.Lewa)
                 : std::min(c.Dolna, od.Dolna) - std::max(c.Gorna, od.Gorna));
        const int przerwy[] = {od.Gorna - c.Dolna, od.Lewa - c.Prawa, c.Lewa - od.Prawa, c.Gorna - od.Dolna};
        const std::optional<int> przerwa =
            wspolna > 0 ? przerwy[kierunek - 1] : OdlegloscObrysow(od, c, kierunek, najlepszy.MinOdl);
        if (!przerwa) continue;
        const int odl = *przerwa < 0 ? -*przerwa - PierwszenstwoNachodzacych
                                     : *przerwa + std::abs(pion ? c.Lewa - od.Lewa : c.Gorna - od.Gorna);
        if (najlepszy.GorszyOd(odl, wspolna)) najlepszy = {odl, wspolna, &c};
    }
    if (najlepszy.MinCel && najlepszy.MinCel->ObiektKontr->Widget().inherits("TExtButton"))
        najlepszy.MinCel = Znajdz(Wlasciciel(najlepszy.MinCel->ObiektKontr->Widget()));
    od.ParamKontr[kierunek - 1] = najlepszy;
    if (!najlepszy.MinCel || najlepszy.MinCel == &od) return;  // an edit has found its own button

    TKontrolkaBazowa& cel = *najlepszy.MinCel->ObiektKontr;
    const int powrot = PrzeciwnyKierunek(kierunek);
    od.ObiektKontr->UstawSasiada(kierunek, &cel.Widget());
    if (powrot != sasGora && cel.Widget().inherits("TQVPageControl")) cel.UstawSasiada(powrot, nullptr);
    TParamKontrolki& zwrotny = najlepszy.MinCel->ParamKontr[powrot - 1];
    if (zwrotny.GorszyOd(najlepszy.MinOdl, najlepszy.MinWsp)) zwrotny = {najlepszy.MinOdl, najlepszy.MinWsp, &od};
}
