#include "base/core/text_cuts.h"
#include "base/model/fields/field.h"
#include "base/core/number_text.h"
#include <cmath>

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

double ZaokraglijLiczbe(int miejsca, double liczba) {
    // The steps before the last run in long double, as they did where the stored amounts were rounded.
    long double potega = 1;
    for (int i = 0; i < miejsca; ++i)
        potega *= 10;
    const long double modul = std::abs(liczba);
    const auto przesunieta = double(miejsca <= 2 ? (modul + 1e-8L) * potega : modul * potega + 1e-8L);
    if (!(przesunieta < 0x1p52)) return liczba;  // has no such decimals, or is no number
    const double wynik = std::round(przesunieta) / double(potega);
    return liczba < 0 && wynik > 0 ? -wynik : wynik;  // there is no -0 among amounts
}

QString OpisRozmiaru(qint64 bajty, bool bezDokladnej) {
    const auto zapis = [](QStringView maska, double liczba) {
        return PrzytnijTekst(FormatFloat(maska, liczba, UstawieniaUzytkownika()));
    };
    QString dokladnie = zapis(u"### ### ### ##0", double(bajty));
    if (bajty < 1024) return dokladnie;
    double ile = double(bajty) / 1024;
    QStringView jednostka = u" kB";
    for (const QStringView wieksza : {u" MB", u" GB"}) {
        if (ile < 1024) break;
        ile /= 1024;
        jednostka = wieksza;
    }
    const QString krotko = zapis(u"0.#", ile).append(jednostka);
    return bezDokladnej ? krotko : dokladnie + u" ("_s + krotko + u')';
}

void UstawBitWTablicy(QByteArray& tablica, int bit, bool wartosc) {
    const int bajt = bit / 8;
    if (bit < 0 || (bajt >= tablica.size() && !wartosc)) return;
    if (bajt >= tablica.size()) tablica.append(bajt + 1 - tablica.size(), '\0');
    const int maska = 1 << bit % 8;
    tablica[bajt] = char(wartosc ? tablica[bajt] | maska : tablica[bajt] & ~maska);
}

bool KlasaDziedziczyPoNazwie(const TKlasa& klasa, QStringView nazwa) {
    for (const TKlasa* przodek = &klasa; przodek; przodek = przodek->Przodek())
        if (przodek->Nazwa().compare(nazwa, Qt::CaseInsensitive) == 0) return true;
    return false;
}

QByteArray NazwaKlasyAnsi(const TKlasa& klasa) { return klasa.Nazwa().toLatin1(); }
QByteArray TekstPustegoObiektu(const TPole& obiekt) { return "object " + NazwaKlasyAnsi(obiekt.Klasa()) + " end"; }
