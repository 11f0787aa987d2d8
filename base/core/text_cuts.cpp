#include "base/core/text_cuts.h"
#include "base/core/code_pages.h"

static constexpr bool JestBialy(QChar znak) { return znak <= u' '; }
static constexpr bool JestBialyBajt(char bajt) { return uchar(bajt) <= ' '; }
static constexpr bool JestKoncemWiersza(QChar znak) { return znak == u'\r' || znak == u'\n'; }

template<class TWidok, class TBialy> static TWidok BezPoczatkowych(TWidok tekst, TBialy bialy) {
    return {std::find_if_not(tekst.begin(), tekst.end(), bialy), tekst.end()};
}

template<class TWidok, class TBialy> static TWidok BezKoncowych(TWidok tekst, TBialy bialy) {
    while (!tekst.empty() && bialy(tekst.back()))
        tekst.chop(1);
    return tekst;
}

QStringView PrzytnijBiale(QStringView tekst, qsizetype ile) {
    tekst = BezPoczatkowych(tekst, JestBialy);
    if (ile > 0 && ile < tekst.size()) tekst.truncate(ile);
    return BezKoncowych(tekst, JestBialy);
}

QString PrzytnijTekst(const QString& tekst, qsizetype ile) {
    const QStringView przyciety = PrzytnijBiale(tekst, ile);
    return przyciety.size() == tekst.size() ? tekst : przyciety.toString();
}

bool CzyFragmentPusty(QStringView tekst, qsizetype odPozycji, qsizetype doPozycji) {
    odPozycji = std::max<qsizetype>(odPozycji, 1);
    doPozycji = std::min(doPozycji, tekst.size());
    return odPozycji > doPozycji || std::all_of(tekst.begin() + odPozycji - 1, tekst.begin() + doPozycji, JestBialy);
}

QString ZlaczWiersze(const QString& tekst, bool zostawBiale) {
    const QStringView srodek = PrzytnijBiale(tekst);
    const auto dwaBiale = [](QChar jeden, QChar drugi) { return JestBialy(jeden) && JestBialy(drugi); };
    if (srodek.size() == tekst.size() && std::none_of(srodek.begin(), srodek.end(), JestKoncemWiersza)
        && (zostawBiale || std::adjacent_find(srodek.begin(), srodek.end(), dwaBiale) == srodek.end()))
        return tekst;

    QString wynik;
    wynik.reserve(srodek.size());
    for (auto slowo = srodek.begin();;) {
        const auto przerwa = std::find_if(slowo, srodek.end(), JestBialy);
        wynik += QStringView(slowo, przerwa);
        if (przerwa == srodek.end()) return wynik;
        slowo = std::find_if_not(przerwa, srodek.end(), JestBialy);
        if (zostawBiale && std::none_of(przerwa, slowo, JestKoncemWiersza)) {
            wynik += QStringView(przerwa, slowo);
        } else {
            wynik += u' ';
        }
    }
}

QString UsunZnakiSterujace(QString tekst) {
    tekst.removeIf([](QChar znak) { return znak < u' ' && znak != u'\t' && !JestKoncemWiersza(znak); });
    return tekst;
}

static QChar DuzaAZ(QChar znak) { return znak >= u'a' && znak <= u'z' ? QChar(znak.unicode() - u'a' + u'A') : znak; }

int PorownajBezWielkosciLiter(QStringView pierwszy, QStringView drugi, qsizetype ile) {
    const auto duza = [](QStringView tekst, qsizetype i) {  // behind the end there is a 0
        return i < tekst.size() ? int(tekst[i].toUpper().unicode()) : 0;
    };
    const qsizetype koniec = std::min(ile, std::max(pierwszy.size(), drugi.size()));
    for (qsizetype i = 0; i < koniec; ++i)
        if (const int roznica = duza(pierwszy, i) - duza(drugi, i)) return roznica;
    return 0;
}

// Elements of both kinds of text as characters.
static QChar JakoZnak(QChar znak) { return znak; }
static QChar JakoZnak(char bajt) { return ZnakPolskiAnsi(bajt); }

template<class TWidok> static bool SaZgodne(TWidok jeden, TWidok drugi, TZgodnoscLiter litery) {
    const auto zgodneWg = [&](auto litera) {
        return std::equal(jeden.begin(), jeden.end(), drugi.begin(), drugi.end(),
            [&](auto a, auto b) { return a == b || litera(JakoZnak(a)) == litera(JakoZnak(b)); });
    };
    switch (litery) {
    case zlBezWielkosciAZ: return zgodneWg(DuzaAZ);
    case zlBezWielkosci: return zgodneWg([](QChar znak) { return znak.toUpper(); });
    default: return jeden == drugi;
    }
}

template<class TWidok> static bool ZaczynaSie(TWidok tekst, TWidok poczatek, TZgodnoscLiter litery) {
    return tekst.size() >= poczatek.size() && SaZgodne(tekst.first(poczatek.size()), poczatek, litery);
}

bool TekstZaczynaSieOd(QStringView tekst, QStringView poczatek, TZgodnoscLiter litery, bool pominBiale) {
    return ZaczynaSie(pominBiale ? BezPoczatkowych(tekst, JestBialy) : tekst, poczatek, litery);
}

bool AnsiZaczynaSieOd(QByteArrayView tekst, QByteArrayView poczatek, TZgodnoscLiter litery, bool pominBiale) {
    return ZaczynaSie(pominBiale ? BezPoczatkowych(tekst, JestBialyBajt) : tekst, poczatek, litery);
}

bool TekstKonczySieNa(QStringView tekst, QStringView koniec, TZgodnoscLiter litery, bool pominSterujace) {
    if (pominSterujace) tekst = BezKoncowych(tekst, [](QChar znak) { return znak < u' '; });
    return tekst.size() >= koniec.size() && SaZgodne(tekst.last(koniec.size()), koniec, litery);
}

bool TekstMaNaPozycji(QStringView tekst, qsizetype pozycja, QStringView czesc, TZgodnoscLiter litery) {
    return pozycja >= 1 && pozycja <= tekst.size() && ZaczynaSie(tekst.sliced(pozycja - 1), czesc, litery);
}

std::pair<QStringView, QStringView> PodzielTekstNaZnaku(QStringView tekst, QChar znak, bool przytnij) {
    const qsizetype miejsce = tekst.indexOf(znak);
    const QStringView przed = miejsce < 0 ? tekst : tekst.first(miejsce);
    const QStringView po = miejsce < 0 ? QStringView() : tekst.sliced(miejsce + 1);
    return przytnij ? std::pair(PrzytnijBiale(przed), PrzytnijBiale(po)) : std::pair(przed, po);
}

QStringView TekstPrzedZnakiem(QStringView tekst, QChar znak, bool przytnij) {
    return tekst.contains(znak) ? PodzielTekstNaZnaku(tekst, znak, przytnij).first : QStringView();
}

QStringView TekstPoZnaku(QStringView tekst, QChar znak, bool przytnij) {
    const QStringView po = tekst.sliced(tekst.indexOf(znak) + 1);
    return przytnij ? PrzytnijBiale(po) : po;
}

QByteArrayView AnsiPoZnaku(QByteArrayView tekst, char znak, bool przytnij) {
    const QByteArrayView po = tekst.sliced(tekst.indexOf(znak) + 1);
    return przytnij ? BezKoncowych(BezPoczatkowych(po, JestBialyBajt), JestBialyBajt) : po;
}
