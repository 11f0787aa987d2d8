#include "base/text/sql_conditions.h"
#include <algorithm>

using namespace Qt::StringLiterals;

namespace {

class TWarunek {
public:
    TWarunek(QStringView pole, int najwiecejNaLiscie) : FPole(pole.toString()), FNajwiecejNaLiscie(najwiecejNaLiscie) {}

    void DodajCiag(int pierwsza, int ostatnia) {
        if (LepiejZakresem(pierwsza, ostatnia)) {
            FCzesci += FPole + u" between "_s + QString::number(pierwsza) + u" and "_s + QString::number(ostatnia);
            return;
        }
        for (qint64 liczba = pierwsza; liczba <= ostatnia; ++liczba)
            Dodaj(QString::number(liczba));
    }

    void Dodaj(const QString& wartosc) {
        if (FLista.size() == FNajwiecejNaLiscie) ZakonczListe();
        FLista += wartosc;
    }

    // Databases limit how deep a chain of "or" may get, so a long one is made of shorter ones.
    QString DajWynik() {
        constexpr qsizetype najdluzszy = 300;
        ZakonczListe();
        while (FCzesci.size() > najdluzszy) {
            QStringList grupy;
            for (qsizetype nr = 0; nr < FCzesci.size(); nr += najdluzszy)
                grupy += Polacz(FCzesci.mid(nr, najdluzszy));
            FCzesci = grupy;
        }
        return Polacz(FCzesci);
    }

private:
    static QString Polacz(const QStringList& czesci) {
        const QString warunek = czesci.join(u" or ");
        return czesci.size() > 1 ? u'(' + warunek + u')' : warunek;
    }

    // Compares what both would add to the text. A list that is open already has its frame paid.
    bool LepiejZakresem(qint64 pierwsza, qint64 ostatnia) const {
        constexpr qsizetype tyleCoZakres = 12;
        if (ostatnia - pierwsza > 5) return true;
        if (ostatnia - pierwsza < 2) return false;
        qsizetype koszt = FLista.isEmpty() ? 5 : -FPole.size() - 5;
        for (qint64 liczba = pierwsza + 1; liczba < ostatnia; ++liczba)
            koszt += QString::number(liczba).size() + 1;
        return koszt > tyleCoZakres;
    }

    void ZakonczListe() {
        if (FLista.isEmpty()) return;
        FCzesci += FLista.size() == 1 ? FPole + u'=' + FLista.front() : FPole + u" in("_s + FLista.join(u',') + u')';
        FLista.clear();
    }

    const QString FPole;
    const int FNajwiecejNaLiscie;
    QStringList FLista;
    QStringList FCzesci;
};

}  // namespace

QString WarunekSQLDlaListyLiczb(QStringView pole, std::vector<int> liczby, int najwiecejNaLiscie) {
    std::ranges::sort(liczby);
    TWarunek warunek(pole, najwiecejNaLiscie);
    for (auto pierwsza = liczby.begin(); pierwsza != liczby.end();) {
        auto ostatnia = pierwsza;
        while (ostatnia + 1 != liczby.end() && qint64(*ostatnia) + 1 == ostatnia[1])
            ++ostatnia;
        warunek.DodajCiag(*pierwsza, *ostatnia);
        pierwsza = ostatnia + 1;
    }
    return warunek.DajWynik();
}

QString WarunekSQLDlaListyWartosci(QStringView pole, const QStringList& wartosci, int najwiecejNaLiscie) {
    TWarunek warunek(pole, najwiecejNaLiscie);
    for (const QString& wartosc : wartosci)
        warunek.Dodaj(wartosc);
    return warunek.DajWynik();
}
