#include "platform/register_numbers.h"
#include "base/core/date_text.h"

// The numbers come from a message, so they are added up in 64 bits.
QString ZbudujNumerIDate(int pierwszyNumer, int pierwszyKolejny, int nrZestawu, TDateTime data, bool tylkoKolejny,
    bool zKolejnym, int numerowWZestawie, int ileNumerow) {
    QString numer = FormatDateTime(u"YYYYMMDD", data, UstawieniaProgramu()) + u'-';
    if (zKolejnym) {
        numer += QString::number(qint64(pierwszyKolejny) + nrZestawu);
        if (tylkoKolejny) return numer;
        numer += u'/';
    }
    const qint64 poczatek = pierwszyNumer + qint64(nrZestawu) * numerowWZestawie;
    // An entry may tell no number of positions, or a smaller one than the declaration has by now.
    const qint64 ostatni = std::min(poczatek + numerowWZestawie, qint64(pierwszyNumer) + ileNumerow) - 1;
    const qint64 koniec = std::max(poczatek, ostatni);
    return numer + (koniec == poczatek ? QString::number(poczatek) : u"%1..%2"_s.arg(poczatek).arg(koniec));
}
