// The fields of a class as a tree to tick, and the query that selects the ticked ones.
// A node is known by its position in depth-first order; 0 is the class itself.
#pragma once

#include <QStringList>
#include <vector>

class TKlasa;

enum TRodzajWezlaPola : quint8 { rwpBezDanych = 0, rwpPole = 1, rwpObiekt = 2, rwpLista = 3 };

struct TDaneWezla {
    static constexpr int DomyslnaSzerokosc = 20;
    void Inicjuj(TRodzajWezlaPola rodzajPola, const QString& nazwaPola, QString nazwaEdycyjna);

    QString dwNazwaPola;
    TRodzajWezlaPola dwRodzajPola = rwpBezDanych;  // so it stays for a field that no query can select
    QString dwOpisKolumny;
    int dwSzerokoscKolumny = 0;
};

struct TWezelPola : TDaneWezla {
    int Rodzic = -1;
    int NrURodzica = 0;
    int Koniec = 0;  // the position behind its last descendant
    std::vector<int> Dzieci;
    Qt::CheckState Stan = Qt::Unchecked;
};

struct TOpcjeZapytaniaPol {
    bool Opisy = true;  // as aliases
    bool Szerokosci = false;
    bool DoWklejenia = false;  // each line between apostrophes
};

class TDrzewoPol {
public:
    explicit TDrzewoPol(const TKlasa& klasaLubLista);  // a list stands for its elements

    int Count() const { return int(FWezly.size()); }
    const TWezelPola& operator[](int nr) const { return FWezly[nr]; }
    TDaneWezla& Dane(int nr) { return FWezly[nr]; }

    void Zaznacz(int nr, bool zaznaczony);  // its descendants follow, and its parents show it
    int IleWybranych() const;               // also those that are ticked in part
    std::vector<int> DajWybrane() const;    // only those that are fully ticked
    void UstawWybrane(const std::vector<int>& wybrane);

    QStringList LinieZapytania(const TOpcjeZapytaniaPol& opcje) const;

private:
    struct TPoziom;
    int DodajWezel(int rodzic);
    void DodajPola(int nrWezla, std::vector<const TKlasa*>& rozwijane);
    QString TekstSelect(int nrWezla, int wciecie, const TOpcjeZapytaniaPol& opcje) const;
    void DopiszKolumny(int nrWezla, const QString& prefiks, TPoziom& poziom, const TOpcjeZapytaniaPol& opcje) const;

    std::vector<TWezelPola> FWezly;
};
