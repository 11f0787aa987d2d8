// Computes the neighbours of controls from where they stand, for windows that are built or rearranged at run time.
// Qt places controls only once their window is shown: call it after that.
#pragma once

#include "gui/kit/control.h"
#include <climits>

// A grid of equal cells whose rows may begin and end at different places. Its outline is stepped.
class IKontrolkaSiatka : public virtual IInterface {
public:
    struct TWiersz {
        int PierwszaKomorka = 0, IleKomorek = 0;
    };
    virtual std::vector<TWiersz> WierszeSiatki() const = 0;
    virtual QRect KomorkaSiatki() const = 0;  // cell 0 of the first row, in the control
};

class TGeneratorLinkow {
public:
    // Globally all controls of the form take part; otherwise those beside `biezaca` and beside its neighbours.
    void ZnajdzWszystkichSasiadow(QWidget& biezaca, bool globalnie, const QWidget* bezTej = nullptr);
    void ZnajdzSasiadowDla(
        QWidget& biezaca, bool globalnie, const QWidget* bezTej = nullptr);  // and its old neighbours

private:
    struct TPunkt {
        int PozX = 0, PozY = 0;
        TSasiad Pion = sasGora, Poziom = sasLewo;  // the two directions that the corner faces
    };
    struct TWpis;
    struct TParamKontrolki {
        int MinOdl = INT_MAX, MinWsp = INT_MAX;
        TWpis* MinCel = nullptr;
        bool GorszyOd(int odl, int wsp) const { return odl < MinOdl || (odl == MinOdl && wsp > MinWsp); }
    };
    struct TWpis {
        explicit TWpis(TKontrolkaBazowa& kontrolka);
        void ObrysujSiatke(const IKontrolkaSiatka& siatka);
        void Zeruj(int kierunek);

        TKontrolkaBazowa* ObiektKontr;
        int Lewa = 0, Prawa = 0, Gorna = 0, Dolna = 0;
        std::vector<TPunkt> Obrys;
        std::vector<const QWidget*> Zakladki;  // the pages around it, innermost first
        std::array<TParamKontrolki, sasDol> ParamKontr;
    };

    void Zbierz(QWidget& biezaca, bool globalnie, const QWidget* bezTej);
    void ZbierzZ(QWidget& w, const QWidget* bezTej);
    TWpis* Znajdz(const QWidget* w);
    void WyznaczOdsylacze(TWpis& od);
    void Wyznacz(TWpis& od, int kierunek);
    static std::optional<int> OdlegloscObrysow(const TWpis& od, const TWpis& cel, int kierunek, int najlepsza);

    std::vector<TWpis> FKontrolki;
    QHash<const QWidget*, std::size_t> FUchwyty;
};

inline void WyznaczSasiadowKontrolek(QWidget& biezaca, bool globalnie, const QWidget* bezTej = nullptr) {
    TGeneratorLinkow().ZnajdzWszystkichSasiadow(biezaca, globalnie, bezTej);
}
