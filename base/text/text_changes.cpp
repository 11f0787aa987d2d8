#include "base/text/text_changes.h"
#include "base/core/errors.h"
#include "base/core/values.h"
#include "base/text/text_queries.h"
#include <QStringList>
#include <charconv>
#include <numeric>
#include <vector>

QString ZamienTekst(QString tekst, QStringView szukany, QStringView nowy, bool doSkutku) {
    if (szukany.isEmpty()) return tekst;
    const auto zamien = [&] { tekst.replace(szukany.data(), szukany.size(), nowy.data(), nowy.size()); };
    if (!doSkutku || (szukany.size() == 1 && nowy.size() == 1)) {
        zamien();
        return tekst;
    }
    if (nowy.contains(szukany)) ZglosBladFmt(u"Zamiana tekstu \"%s\" na \"%s\" nie miałaby końca", {szukany, nowy});
    while (tekst.contains(szukany))
        zamien();
    return tekst;
}

QString ZostawZnaki(QString tekst, QStringView dozwolone) {
    tekst.removeIf([dozwolone](QChar znak) { return !dozwolone.contains(znak); });
    return tekst;
}

QString TylkoCyfry(QString tekst) {
    tekst.removeIf([](QChar znak) { return !JestCyfra(znak); });
    return tekst;
}

QString TylkoLitery(QString tekst) {
    tekst.removeIf([](QChar znak) { return !JestLitera(znak); });
    return tekst;
}

QString TylkoCyfryILitery(QString tekst) {
    tekst.removeIf([](QChar znak) { return !JestCyfra(znak) && !JestLitera(znak); });
    return tekst;
}

QString UsunZnaki(QString tekst, QStringView zbedne) {
    tekst.removeIf([zbedne](QChar znak) { return zbedne.contains(znak); });
    return tekst;
}

QString UsunZnak(QString tekst, QChar zbedny) { return tekst.remove(zbedny); }

QString UsunKonceLinii(QString tekst) { return UsunZnaki(std::move(tekst), u"\r\n"); }

QString UsunZnakiSterujaceWide(QString tekst) {
    tekst.removeIf([](QChar znak) { return znak < u' '; });
    return tekst;
}

QString UsunOstatniZnak(QChar znak, QString tekst) {
    if (tekst.endsWith(znak)) tekst.chop(1);
    return tekst;
}

QString UsunZnakiSkrotu(QString napis) {
    for (qsizetype i = napis.indexOf(u'&'); i >= 0; i = napis.indexOf(u'&', i))
        if (QStringView(napis).sliced(i).startsWith(u"&&"))
            i += 2;
        else
            napis.remove(i, 1);
    return napis;
}

static bool ZakazanyWXML(quint32 kod) { return kod < 32 && kod != 9 && kod != 10 && kod != 13; }

bool UsunZakazaneEncjeXML(QByteArray& xml) {
    QByteArray wynik;
    const char* przepisane = xml.constData();
    const char* const koniec = xml.constData() + xml.size();
    for (qsizetype i = xml.indexOf("&#"); i >= 0; i = xml.indexOf("&#", i + 2)) {
        const char* const encja = xml.constData() + i;
        const bool szesnastkowo = encja[2] == 'x';
        quint32 kod = 0;
        const auto [za, blad] = std::from_chars(encja + (szesnastkowo ? 3 : 2), koniec, kod, szesnastkowo ? 16 : 10);
        if (blad == std::errc::invalid_argument || za == koniec || *za != ';') ZglosBlad(u"błędna treść XML"_s);
        if (blad == std::errc::result_out_of_range || kod > QChar::LastValidCodePoint)
            throw ERangeError(u"Range check error"_s);
        if (!ZakazanyWXML(kod)) continue;
        wynik.append(przepisane, encja - przepisane);
        przepisane = za + 1;
    }
    if (przepisane == xml.constData()) return false;
    xml = wynik.append(przepisane, koniec - przepisane);
    return true;
}

QString PodwojZnak(QChar znak, QString tekst) {
    const QChar dwa[] = {znak, znak};
    return tekst.replace(&znak, 1, dwa, 2);
}

QString PoleCSV(QString tekst, QChar separator) {
    const bool zwykly = std::ranges::none_of(std::as_const(tekst),
        [separator](QChar znak) { return znak == u'\r' || znak == u'\n' || znak == u'"' || znak == separator; });
    return zwykly ? tekst : u'"' + PodwojZnak(u'"', std::move(tekst)) + u'"';
}

QString PolaczZSeparatorem(const QString& jeden, const QString& drugi, QStringView separator) {
    if (jeden.isEmpty()) return drugi;
    return drugi.isEmpty() ? jeden : QString(jeden).append(separator).append(drugi);
}

// A text in which nothing changes comes back without a copy.
template<class TZamiana> static QString ZamienKazdyZnak(QString tekst, TZamiana zamiana) {
    for (qsizetype i = 0; i < tekst.size(); ++i) {
        const QChar znak = tekst.at(i);
        if (const QChar nowy = zamiana(znak); nowy != znak) tekst[i] = nowy;
    }
    return tekst;
}

// The capital of the micro sign is the Greek M: "5 µg" would read as megagrams, and Windows-1250 has no such letter.
QChar DuzaLitera(QChar znak) { return znak == u'µ' ? znak : znak.toUpper(); }

QString DuzeLitery(QString tekst) { return ZamienKazdyZnak(std::move(tekst), DuzaLitera); }

QString MaleLitery(QString tekst) {
    return ZamienKazdyZnak(std::move(tekst), [](QChar znak) { return znak.toLower(); });
}

constexpr QStringView LiteryPolskie = u"ąćęłńóśźżĄĆĘŁŃÓŚŹŻ";
constexpr QStringView ZwyklePolskich = u"acelnoszzACELNOSZZ";
constexpr QStringView LiteryObce = u"µúüůűáâäăçčďđéëěíîĺľňôöőŕřßşšţťýžÁÂÄĂÇČĎĐÉËĚÍÎĹĽŇÔÖŐŔŘŞŠŢŤÚŮŰÝŽ";
constexpr QStringView ZwykleObcych = u"uuuuuaaaaccddeeeiillnooorrSssttyzAAAACCDDEEEIILLNOOORRSSTTUUUYZ";
static_assert(LiteryPolskie.size() == ZwyklePolskich.size() && LiteryObce.size() == ZwykleObcych.size());

static QChar ZwyklaLitera(QChar znak, QStringView litery, QStringView zwykle) {
    const qsizetype i = znak < u'\x80' ? -1 : litery.indexOf(znak);
    return i < 0 ? znak : zwykle[i];
}

QChar BezPolskiegoZnaku(QChar znak) { return ZwyklaLitera(znak, LiteryPolskie, ZwyklePolskich); }

static QChar BezObcegoZnaku(QChar znak) { return ZwyklaLitera(znak, LiteryObce, ZwykleObcych); }

QString UsunPolskieZnaki(QString tekst) { return ZamienKazdyZnak(std::move(tekst), BezPolskiegoZnaku); }

QString UsunObceZnaki(QString tekst) { return ZamienKazdyZnak(std::move(tekst), BezObcegoZnaku); }

QString UproscTekstZeZnakami(QString tekst, QStringView dozwolone) {
    tekst = ZamienKazdyZnak(std::move(tekst), [](QChar znak) {
        const QChar zwykla = BezObcegoZnaku(BezPolskiegoZnaku(znak));
        return JestLitera(zwykla) ? DuzaLitera(zwykla) : zwykla;
    });
    tekst.removeIf([dozwolone](QChar znak) { return !JestCyfraLubDuzaLitera(znak) && !dozwolone.contains(znak); });
    return tekst;
}

QString UproscTekst(QString tekst, bool zOdstepami) {
    return UproscTekstZeZnakami(std::move(tekst), zOdstepami ? u" " : u"");
}

int OdlegloscEdycyjna(QStringView jeden, QStringView drugi, int wstawienie, int zamiana, int usuniecie) {
    // The cost of making each beginning of the second text from the part of the first one read so far.
    std::vector<int> koszty(drugi.size() + 1);
    for (qsizetype i = 0; i <= drugi.size(); ++i)
        koszty[i] = int(i) * wstawienie;
    for (const QChar znak : jeden) {
        int poprzedni = koszty[0];
        koszty[0] += usuniecie;
        for (qsizetype i = 1; i <= drugi.size(); ++i) {
            const int zamieniony = poprzedni + (znak == drugi[i - 1] ? 0 : zamiana);
            poprzedni = koszty[i];
            koszty[i] = std::min({zamieniony, koszty[i] + usuniecie, koszty[i - 1] + wstawienie});
        }
    }
    return koszty.back();
}

bool PodobneTeksty(const QString& jeden, const QString& drugi, bool uprosc) {
    if (uprosc) return PodobneTeksty(UproscTekst(jeden), UproscTekst(drugi));
    return OdlegloscEdycyjna(jeden, drugi, 1, 3, 6) < 5;
}

std::array<char, 256> BudujTabliceZnakow(int zKodowania, int naKodowanie) {
    // The letters ąćęłńóśźżĄĆĘŁŃÓŚŹŻ.
    static constexpr std::array<std::array<quint8, 18>, 8> Kodowania = {{
        {'a', 'c', 'e', 'l', 'n', 'o', 's', 'z', 'z', 'A', 'C', 'E', 'L', 'N', 'O', 'S', 'Z', 'Z'},
        {0xB9, 0xE6, 0xEA, 0xB3, 0xF1, 0xF3, 0x9C, 0x9F, 0xBF, 0xA5, 0xC6, 0xCA, 0xA3, 0xD1, 0xD3, 0x8C, 0x8F, 0xAF},
        {0x86, 0x8D, 0x91, 0x92, 0xA4, 0xA2, 0x9E, 0xA6, 0xA7, 0x8F, 0x95, 0x90, 0x9C, 0xA5, 0xA3, 0x98, 0xA0, 0xA1},
        {0xA5, 0x86, 0xA9, 0x88, 0xE4, 0xA2, 0x98, 0xAB, 0xBE, 0xA4, 0x8F, 0xA8, 0x9D, 0xE3, 0xE0, 0x97, 0x8D, 0xBD},
        {0xB1, 0xE6, 0xEA, 0xB3, 0xF1, 0xF3, 0xB6, 0xBC, 0xBF, 0xA1, 0xC6, 0xCA, 0xA3, 0xD1, 0xD3, 0xA6, 0xAC, 0xAF},
        {0xC6, 0xA5, 0xA6, 0xBF, 0xC0, 0xF3, 0xBA, 0xDE, 0xD5, 0xD2, 0xB1, 0xB3, 0xE5, 0xE6, 0xD3, 0xC8, 0xE3, 0xD9},
        {0xB5, 0xF1, 0xEA, 0xAA, 0xBA, 0xF3, 0xAB, 0xBC, 0xA5, 0xA3, 0xD1, 0xCA, 0xAC, 0x7C, 0xD3, 0xA1, 0xBE, 0xA9},
        {0xE6, 0x8F, 0xC5, 0xE5, 0xA5, 0xF3, 0xD7, 0x8E, 0x9E, 0xC6, 0xBC, 0xC9, 0x9D, 0xB9, 0xFA, 0x9C, 0xE1, 0xED},
    }};
    std::array<char, 256> tablica{};
    std::iota(tablica.begin(), tablica.end(), char(0));
    if (zKodowania == 0) return tablica;  // which plain letter was a Polish one is not known
    const auto& stare = Kodowania.at(zKodowania);
    const auto& nowe = Kodowania.at(naKodowanie);
    for (std::size_t i = 0; i < stare.size(); ++i)
        tablica[stare[i]] = char(nowe[i]);
    return tablica;
}

QString ObnizKodyZnakow(QString tekst) {
    if (tekst.size() > 255) throw ERangeError(u"Range check error"_s);
    for (QChar& znak : tekst)
        znak = QChar(char16_t(znak.unicode() - 1));
    return tekst;
}

QString Spacje(int ile) { return QString(ile, u' '); }

QString Zera(int ile) { return QString(ile, u'0'); }

QString WysrodkujTekst(const QString& tekst, int szerokosc, bool utnij) {
    const int brakuje = std::max(szerokosc - int(tekst.size()), 0);
    const QString wynik = Spacje(brakuje / 2) + tekst + Spacje(brakuje - brakuje / 2);
    return utnij ? wynik.left(szerokosc) : wynik;
}

QString SkrocWyraz(const QString& wyraz, int maxDlugosc, bool bezKropki) {
    if (wyraz.size() <= maxDlugosc) return wyraz;
    if (TekstWTablicy(wyraz, {u"według"}, zlBezWielkosciAZ)) return u"wg"_s;
    const auto srodek = wyraz.begin() + std::max<qsizetype>(wyraz.size() / 2 - 1, 0);
    const auto spolgloski = std::find_if_not(srodek, wyraz.end(), JestSamogloska);
    const auto samogloska = std::find_if(spolgloski, wyraz.end(), JestSamogloska);
    if (wyraz.end() - samogloska < 2) return wyraz;  // nothing worth a dot would go
    const QString poczatek = wyraz.first(samogloska - wyraz.begin());
    return bezKropki ? poczatek : poczatek + u'.';
}

QString SkrocTekst(QStringView tekst, int maxDlugosc, bool bezKropki) {
    QString wynik;
    for (QStringView reszta = PrzytnijBiale(tekst); !reszta.isEmpty();) {
        const auto koniec = std::ranges::find_if(reszta, [](QChar znak) { return znak <= u' '; });
        if (!wynik.isEmpty()) wynik += u' ';
        wynik += SkrocWyraz(QStringView(reszta.begin(), koniec).toString(), maxDlugosc, bezKropki);
        reszta = PrzytnijBiale(QStringView(koniec, reszta.end()));
    }
    return wynik;
}
