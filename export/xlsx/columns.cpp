#include "export/xlsx/columns.h"
#include "base/core/errors.h"

QString NazwaKolumnyExcela(int numer) {
    QString nazwa;
    for (; numer > 0; numer = (numer - 1) / IleLiterKolumn)
        nazwa.prepend(QChar(u'A' + (numer - 1) % IleLiterKolumn));
    return nazwa;
}

int NumerKolumnyExcela(QStringView nazwa) {
    constexpr int Najwiekszy = std::numeric_limits<int>::max() / IleLiterKolumn - 2;  // another letter may follow
    int numer = 0;
    for (const QChar znak : nazwa) {
        if (znak < u'A' || znak > u'Z' || numer > Najwiekszy)
            ZglosBladFmt(u"NumerKolExcela:\"%s\" w \"%s\"", {QString(znak), nazwa});
        numer = numer * IleLiterKolumn + znak.unicode() - u'A' + 1;
    }
    return numer;
}

void NastepnaKolumnaExcela(QString& nazwa) { nazwa = NazwaKolumnyExcela(NumerKolumnyExcela(nazwa) + 1); }
void PoprzedniaKolumnaExcela(QString& nazwa) { nazwa = NazwaKolumnyExcela(NumerKolumnyExcela(nazwa) - 1); }

int PorownajAdresyKomorek(QStringView a, QStringView b) {
    if (a.size() != b.size()) return a.size() < b.size() ? -1 : 1;
    return a < b ? -1 : a > b ? 1 : 0;
}

bool ZakresyKomorekNachodza(const TBlokKomorek& a, const TBlokKomorek& b) {
    return b.WierszDo >= a.WierszOd && a.WierszDo >= b.WierszOd && a.KolDo >= b.KolOd && a.KolOd <= b.KolDo;
}
