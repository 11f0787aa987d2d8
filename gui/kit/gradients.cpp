#include "gui/kit/gradients.h"
#include "gui/kit/fonts.h"
#include <QScopedValueRollback>

static void Wypelnij(TKanwa& kanwa, const QRect& r, TColor kolor) { kanwa.Malarz().fillRect(r, QColor(kolor)); }

// The rows from y1 to y2, both included.
static void RysujPasmo(TKanwa& kanwa, const QRect& r, int y1, int y2, TColor od, TColor doKoloru) {
    const int ile = y2 - y1;
    for (int i = 0; i <= ile; ++i)
        Wypelnij(kanwa, QRect(r.x(), y1 + i, r.width(), 1) & r, KolorPosredni(od, doKoloru, i, ile));
}

void RysujPasekGradientowy(TKanwa& kanwa, const QRect& r, TColor a, TColor b) {
    constexpr int ProcentBrzegu = 60, BlaskUGory = 77, BlaskWSrodku = 42;
    Wypelnij(kanwa, r, SkalujKolor(a, ProcentBrzegu));
    const int podzial = r.top() + 1 + (r.height() - 1) * 10 / 28;
    RysujPasmo(kanwa, r, r.top(), podzial, RozjasnijKolor(a, BlaskUGory), RozjasnijKolor(a, BlaskWSrodku));
    RysujPasmo(kanwa, r, podzial + 1, r.bottom(), a, b);
    Wypelnij(kanwa, QRect(r.x(), r.bottom(), r.width(), 1), SkalujKolor(b, ProcentBrzegu));
}

void RysujGradient(TKanwa& kanwa, const QRect& r, TColor a, bool pionowy, TColor b) {
    Wypelnij(kanwa, r, a);
    const QColor od = a, doKoloru = b;
    const int krokow = std::max({std::abs(doKoloru.red() - od.red()), std::abs(doKoloru.green() - od.green()),
        std::abs(doKoloru.blue() - od.blue())});
    const int rozpietosc = (pionowy ? r.height() : r.width()) + 1;
    for (int krok = 1, poczatek = 0; krok <= krokow; ++krok) {
        const int koniec = krok * rozpietosc / krokow;
        if (koniec == poczatek) continue;
        const QRect pas = pionowy ? QRect(0, poczatek, r.width(), koniec - poczatek)
                                  : QRect(poczatek, 0, koniec - poczatek, r.height());
        Wypelnij(kanwa, pas.translated(r.topLeft()) & r, KolorPosredni(a, b, krok, krokow));
        poczatek = koniec;
    }
}

// Qt folds the case character by character here, so places in the text stay true.
std::vector<TKawalekTekstu> PodzielWgFragmentu(const QString& fragment, const QString& tekst) {
    std::vector<TKawalekTekstu> kawalki;
    qsizetype od = 0;
    while (!fragment.isEmpty()) {
        const qsizetype gdzie = tekst.indexOf(fragment, od, Qt::CaseInsensitive);
        if (gdzie < 0) break;
        if (gdzie > od) kawalki.push_back({tekst.sliced(od, gdzie - od), false});
        kawalki.push_back({tekst.sliced(gdzie, fragment.size()), true});
        od = gdzie + fragment.size();
    }
    if (od < tekst.size()) kawalki.push_back({tekst.sliced(od), false});
    return kawalki;
}

void RysujTekstZWyroznieniem(
    const QString& fragment, const QString& tekst, TKanwa& kanwa, const QRect& r, bool zaznaczony) {
    kanwa.FillRect(r);
    const QScopedValueRollback czcionka(kanwa.Font);
    const QScopedValueRollback kolor(kanwa.KolorTekstu);
    int x = r.left() + 2;
    for (const TKawalekTekstu& kawalek : PodzielWgFragmentu(fragment, tekst)) {
        UstawStylCzcionki(kanwa.Font, kawalek.Wyrozniony ? fsBold : 0);
        if (kawalek.Wyrozniony)
            kanwa.KolorTekstu = zaznaczony ? clAqua : clBlue;
        else
            kanwa.KolorTekstu = zaznaczony ? clHighlightText : clWindowText;
        const int szerokosc = kanwa.TextWidth(kawalek.Tekst);
        kanwa.TextRect(QRect(x, r.top(), szerokosc, r.height()) & r, x, r.top(), kawalek.Tekst);
        x += szerokosc;
    }
}
