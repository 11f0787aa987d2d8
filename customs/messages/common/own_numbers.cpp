#include "customs/messages/common/own_numbers.h"
#include "base/model/class_kernel.h"
#include "base/text/dates.h"
#include "base/text/text_queries.h"
#include "services/interfaces/customs_registers.h"
#include <atomic>

int KolejnyZnacznikCzasu() {
    static constinit std::atomic<int> ostatni = 0;
    const TCzesciCzasu czas = DecodeTime(Now());
    const int teraz = czas.Godzina * 100'000 + czas.Minuta * 1000 + czas.Sekunda * 10 + czas.Milisekunda / 100;
    int poprzedni = ostatni;
    while (!ostatni.compare_exchange_weak(poprzedni, std::max(teraz, poprzedni + 1))) {
    }
    return std::max(teraz, poprzedni + 1);
}

QString CyfryBazy36(int liczba, int ile) {
    return QString::number(quint32(liczba), 36).toUpper().rightJustified(ile, u'0').right(ile);
}

QString WyznaczNrWlasnyWgWzorca(
    QStringView prefiks, int licznik, quint8 oddzial, int dlugosc, int cyfrLicznika, int rok, int sprostowanie) {
    const QString poczatek = DwieCyfryRoku(rok != 0 ? 2000 + rok % 100 : DecodeDate(Now()).Rok) + prefiks.toString();
    const QString srodek =
        CyfryBazy36(sprostowanie, sprostowanie == BezSprostowania ? 0 : 1) + CyfryBazy36(licznik, cyfrLicznika);
    const int miejsce = dlugosc - int(poczatek.size() + srodek.size());
    if (miejsce < 1) return poczatek + srodek;
    return poczatek + CyfryBazy36(oddzial, 1) + srodek + CyfryBazy36(KolejnyZnacznikCzasu(), miejsce - 1);
}

bool ZnakiZDozwolonych(QStringView znaki) {
    return std::ranges::all_of(znaki, [](QChar znak) { return JestCyfraLubDuzaLitera(znak) || znak == u'/'; });
}

bool SprawdzFormatNrDokumPoprz(QStringView numer) {
    constexpr QStringView mrn = u"00XX000000*0000000/";
    if (!PasujeDoMaski(numer.left(mrn.size()), mrn)) return false;
    const QStringView pozycja = numer.sliced(mrn.size());
    if (!SameCyfry(pozycja) || pozycja.size() > 3 || pozycja.front() == u'0') return false;
    const TRef<IUrzedyCelne> urzedy = JadroKlas().DajInterfejs<IUrzedyCelne>();
    QString nazwa;
    return !urzedy || urzedy->DajOpisUrzedu(numer.sliced(2, 8).toString(), nazwa);
}

bool SprawdzFormatNrDokumPoprz25(QStringView numer) { return PasujeDoMaski(numer, u"***/000000/00/000000/0000"); }
