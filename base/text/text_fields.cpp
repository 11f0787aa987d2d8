#include "base/text/text_fields.h"
#include "base/core/code_pages.h"
#include "base/core/values.h"
#include "base/text/string_list.h"
#include "base/text/text_changes.h"
#include <QStringList>

template<class TWidok, class TZnak> static qsizetype KoniecPola(TWidok tekst, qsizetype i, TZnak separator) {
    for (bool wCudzyslowie = false; i < tekst.size() && (wCudzyslowie || tekst[i] != separator); ++i)
        if (tekst[i] == TZnak(u'"')) wCudzyslowie = !wCudzyslowie;
    return i;
}

template<class TWidok, class TZnak> static TWidok DajPola(TWidok tekst, int pierwsze, int ostatnie, TZnak separator) {
    if (ostatnie == -1) ostatnie = pierwsze;
    if (pierwsze < 1 || ostatnie < pierwsze) return {};
    qsizetype poczatek = 0;
    qsizetype i = 0;
    for (int nr = 1;; ++nr, ++i) {
        if (nr == pierwsze) poczatek = i;
        i = KoniecPola(tekst, i, separator);
        if (nr < ostatnie && i < tekst.size()) continue;
        if (nr < pierwsze) return {};
        const bool zSeparatorem = ostatnie != pierwsze && i < tekst.size();
        return tekst.sliced(poczatek, i - poczatek + zSeparatorem);
    }
}

QStringView DajCzescTekstu(QStringView tekst, int pierwsze, int ostatnie, QChar separator) {
    return DajPola(tekst, pierwsze, ostatnie, separator);
}

QByteArrayView DajCzescTekstuAnsi(QByteArrayView tekst, int pierwsze, int ostatnie, char separator) {
    return DajPola(tekst, pierwsze, ostatnie, separator);
}

QString DajPolaTekstuAnsi(QByteArrayView tekst, int pierwsze, int ostatnie, char separator) {
    return PolskiAnsiNaString(DajCzescTekstuAnsi(tekst, pierwsze, ostatnie, separator));
}

QStringView DajIdentSluch(QStringView adres) {
    const QStringView naglowek = DajCzescTekstu(adres, 1);
    const qsizetype gdzie = naglowek.indexOf(u"QVIdentSluch");
    return gdzie < 0 ? QStringView() : naglowek.sliced(gdzie);
}

QString UsunIdentSluch(QString adres) {
    const QStringView ident = DajIdentSluch(adres);
    return ident.isEmpty() ? adres : adres.remove(ident.data() - adres.constData(), ident.size());
}

QString DopiszDoNaglowkaWiad(QString adres, QStringView dodatek) {
    const qsizetype dlugosc = DajCzescTekstu(adres, 1).size();
    return dlugosc ? adres.insert(dlugosc, dodatek) : adres;
}

QByteArray DopiszDoNaglowkaWiadAnsi(QByteArray adres, QByteArrayView dodatek) {
    const qsizetype dlugosc = DajCzescTekstuAnsi(adres, 1).size();
    return dlugosc ? adres.insert(dlugosc, dodatek) : adres;
}

QStringView DajZTablicyTekstow(TTeksty tablica, int indeks, QStringView domyslny) {
    return indeks >= 0 && indeks < int(tablica.size()) ? tablica[indeks] : domyslny;
}

int LiczbaWierszy(QStringView tekst) { return tekst.isEmpty() ? 0 : int(tekst.count(u'\r')) + 1; }

std::vector<QStringView> PodzielNaSlowa(QStringView tekst, int szerokosc) {
    if (szerokosc < 1) ZglosBladFmt(u"Niepoprawna szerokość wiersza: %d", {szerokosc});
    constexpr QChar TwardaSpacja = u'\xA0';
    std::vector<QStringView> slowa;
    qsizetype poczatek = 0;
    for (qsizetype i = 0; i <= tekst.size(); ++i) {
        const bool zeZnakiem = i < tekst.size() && QStringView(u",:;").contains(tekst[i]);
        const bool koniec = i == tekst.size() || zeZnakiem || tekst[i] <= u' ';
        if (!koniec || (i + 1 < tekst.size() && tekst[i + 1] == TwardaSpacja)) continue;
        for (QStringView slowo = tekst.sliced(poczatek, i - poczatek + zeZnakiem); !slowo.isEmpty();) {
            const qsizetype ile = std::min<qsizetype>(szerokosc, slowo.size());
            slowa.push_back(slowo.first(ile));
            slowo = slowo.sliced(ile);
        }
        poczatek = i + 1;
    }
    return slowa;
}

static QStringList Zlam(QStringView tekst, int szerokosc) {
    QStringList linie;
    for (const QStringView slowo : PodzielNaSlowa(tekst, szerokosc))
        if (!linie.isEmpty() && linie.back().size() + 1 + slowo.size() <= szerokosc)
            linie.back().append(u' ').append(slowo);
        else
            linie.append(slowo.toString());
    return linie;
}

QString ZawinTekst(const QString& tekst, int ileWierszy, int szerokosc, bool wypelnijOstatni) {
    if (ileWierszy <= 0 || szerokosc <= 0) return {};
    TStringList wiersze;
    wiersze.SetText(tekst);
    QStringList linie;
    for (const QString& wiersz : wiersze)
        linie += wiersz.size() > szerokosc ? Zlam(wiersz, szerokosc) : QStringList(wiersz);
    if (linie.size() > ileWierszy) linie = Zlam(tekst, szerokosc);  // the text's own line breaks cost too much room

    if (linie.size() > ileWierszy) {
        const QString nastepna = linie[ileWierszy];
        linie.resize(ileWierszy);
        QString& ostatnia = linie.back();
        const QString znakReszty = u"(...)"_s;
        if (wypelnijOstatni)
            ostatnia = (ostatnia + u' ' + nastepna).left(szerokosc);
        else if (ostatnia.size() + znakReszty.size() < szerokosc)
            ostatnia += znakReszty;
        else
            ostatnia = DopelnijDoDlugosci(ostatnia, std::max<int>(szerokosc - 5, 0), true) + znakReszty;
    }
    return PrzytnijTekst(linie.join(u"\r\n"));
}

QString DajCzescTekstuDoDruku(const QString& tekst, int szerokosc, TCzescDruku czesc, bool bezSkrotow) {
    const bool miesciSie = tekst.size() <= szerokosc;
    if (czesc == cdCalosc) return miesciSie ? tekst : QString();
    if (miesciSie) return {};

    QStringList wiersze = ZawinTekst(tekst, 2, szerokosc).split(u"\r\n"_s);
    if (wiersze.back().endsWith(u"(...)")) {
        if (bezSkrotow) {
            const QString calosc = PrzytnijTekst(UsunKonceLinii(tekst));
            if (czesc == cdPierwszyWiersz) return calosc.left(szerokosc);
            return PrzytnijTekst(calosc.mid(szerokosc), szerokosc);
        }
        wiersze = ZawinTekst(SkrocTekst(tekst, 6), 2, szerokosc, true).split(u"\r\n"_s);
    }
    return wiersze.value(czesc == cdPierwszyWiersz ? 0 : 1);  // one is left where only blanks made the text too long
}

static bool MaCyfre(QStringView tekst) { return std::ranges::any_of(tekst, JestCyfra); }

// The text before the last word, and that word.
static std::pair<QStringView, QStringView> OddzielSlowo(QStringView tekst) {
    tekst = PrzytnijBiale(tekst);
    const qsizetype odstep = tekst.lastIndexOf(u' ');
    return {PrzytnijBiale(tekst.first(std::max<qsizetype>(odstep, 0))), tekst.sliced(odstep + 1)};
}

TCzesciAdresu PodzielAdres(const QString& adres) {
    const QStringView calosc = PrzytnijBiale(adres);
    const qsizetype kreska = calosc.lastIndexOf(u'/');
    const auto [ulica, numer] = OddzielSlowo(kreska < 0 ? calosc : calosc.first(kreska));
    if (kreska < 0) {
        if (numer.size() <= 6 && MaCyfre(numer)) return {ulica.toString(), numer.toString(), {}};
        return {calosc.toString(), {}, {}};
    }

    const QStringView lokal = PrzytnijBiale(calosc.sliced(kreska + 1));
    if (numer == u"k") {  // "Zielona 12 k/Warszawy": the place belongs to the street
        const auto [nazwa, numerUlicy] = OddzielSlowo(ulica);
        if (!MaCyfre(numerUlicy)) return {calosc.toString(), {}, {}};
        const auto [dom, mieszkanie] = PodzielTekstNaZnaku(numerUlicy, u'/');
        return {nazwa.toString() + u" k/"_s + lokal.toString(), dom.toString(), mieszkanie.toString()};
    }

    const qsizetype litera = std::ranges::find_if(lokal, JestLitera) - lokal.begin();
    const QStringView przedLitera = PrzytnijBiale(lokal.first(litera));
    if (litera == lokal.size() || przedLitera.isEmpty()) return {ulica.toString(), numer.toString(), lokal.toString()};
    return {ulica.toString(), numer.toString() + u'/' + przedLitera.toString(), lokal.sliced(litera).toString()};
}
