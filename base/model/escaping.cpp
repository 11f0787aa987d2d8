#include "base/model/escaping.h"
#include "base/model/values.h"
#include "base/routines/basics.h"
#include <algorithm>
#include <array>
#include <charconv>
#include <string_view>

namespace {

// What a byte is written as.
struct TZapisZnaku {
    constexpr void Dopisz(std::string_view znaki) {
        for (const char znak : znaki)
            Znaki[Dlugosc++] = znak;
    }
    constexpr void DopiszLiczbe(int liczba, int podstawa, int ileCyfr = 1) {  // at least so many digits
        if (liczba >= podstawa || ileCyfr > 1) DopiszLiczbe(liczba / podstawa, podstawa, ileCyfr - 1);
        Znaki[Dlugosc++] = "0123456789ABCDEF"[liczba % podstawa];
    }

    quint8 Dlugosc = 0;
    char Znaki[7] = {};
};
using TZapisZnakow = std::array<TZapisZnaku, 256>;

constexpr TZapisZnakow ZapisXML(TOpcjeZnakowXML opcje) {
    TZapisZnakow zapis;
    for (int i = 0; i < 256; ++i) {
        const char znak = char(i);
        if (znak == '&') {
            zapis[i].Dopisz("&amp;");
        } else if (znak == '<') {
            zapis[i].Dopisz("&lt;");
        } else if (znak == '"') {
            zapis[i].Dopisz("&quot;");
        } else if (znak == '>' && !opcje.Znormalizowany) {
            zapis[i].Dopisz("&gt;");
        } else if (znak == '\'' && !opcje.Znormalizowany) {
            zapis[i].Dopisz("&apos;");
        } else if (i >= ' ') {
            zapis[i].Dopisz({&znak, 1});
        } else if (znak == '\t' || znak == '\n' || !opcje.BezSterujacych) {
            zapis[i].Dopisz(opcje.Znormalizowany ? "&#x" : "&#");
            zapis[i].DopiszLiczbe(i, opcje.Znormalizowany ? 16 : 10);
            zapis[i].Dopisz(";");
        }
    }
    return zapis;
}

constexpr TZapisZnakow ZapisyXML[2][2] = {
    {ZapisXML({false, false}), ZapisXML({false, true})}, {ZapisXML({true, false}), ZapisXML({true, true})}};

const TZapisZnakow& DajZapisXML(TOpcjeZnakowXML opcje) { return ZapisyXML[opcje.Znormalizowany][opcje.BezSterujacych]; }

// Behind a backslash a letter stands for the character at its place. The slash is read so, but not written.
constexpr std::string_view LiteryJSON = "btnfr\"\\/";
constexpr std::string_view ZnakiJSON = "\b\t\n\f\r\"\\/";

constexpr TZapisZnakow ZapisJSON = [] {
    TZapisZnakow zapis;
    for (int i = 0; i < 256; ++i) {
        const char znak = char(i);
        const std::size_t miejsce = ZnakiJSON.find(znak);
        if (miejsce != std::string_view::npos && znak != '/') {
            zapis[i].Dopisz("\\");
            zapis[i].Dopisz(LiteryJSON.substr(miejsce, 1));
        } else if (i >= ' ') {
            zapis[i].Dopisz({&znak, 1});
        } else {
            zapis[i].Dopisz("\\u");
            zapis[i].DopiszLiczbe(i, 16, 4);
        }
    }
    return zapis;
}();

qsizetype Dlugosc(QByteArrayView bajty, const TZapisZnakow& zapis) {
    qsizetype dlugosc = 0;
    for (const char bajt : bajty)
        dlugosc += zapis[quint8(bajt)].Dlugosc;
    return dlugosc;
}

QByteArray Koduj(const QByteArray& bajty, const TZapisZnakow& zapis) {
    const auto zmieniony = [&zapis](char znak) { return zapis[quint8(znak)].Dlugosc != 1; };
    const char* zmiana = std::find_if(bajty.begin(), bajty.end(), zmieniony);
    if (zmiana == bajty.end()) return bajty;

    QByteArray wynik(Dlugosc(bajty, zapis), Qt::Uninitialized);
    char* dokad = std::copy(bajty.begin(), zmiana, wynik.data());
    for (const char znak : std::span(zmiana, bajty.end())) {
        if (zmieniony(znak)) {
            const TZapisZnaku& nowy = zapis[quint8(znak)];
            dokad = std::copy_n(nowy.Znaki, nowy.Dlugosc, dokad);
        } else {
            *dokad++ = znak;
        }
    }
    return wynik;
}

[[noreturn]] void ZglosZlaStala() { ZglosBlad(u"Nieprawidłowa stała tekstowa"_s); }

char32_t OdczytajLiczbe(QStringView cyfry, char32_t podstawa) {
    if (cyfry.isEmpty()) ZglosZlaStala();
    char32_t liczba = 0;
    for (const QChar znak : cyfry) {
        const char32_t cyfra = CyfraSzesnastkowa(znak);
        if (cyfra >= podstawa) ZglosZlaStala();
        liczba = liczba * podstawa + cyfra;
        if (liczba > QChar::LastValidCodePoint) ZglosZlaStala();
    }
    return liczba;
}

}  // namespace

QByteArray KodujZnakiXMLAnsi(const QByteArray& bajty, TOpcjeZnakowXML opcje) {
    return Koduj(bajty, DajZapisXML(opcje));
}

qsizetype DlugoscAnsiWXML(QByteArrayView bajty, TOpcjeZnakowXML opcje) { return Dlugosc(bajty, DajZapisXML(opcje)); }

qsizetype DlugoscTekstuWXML(QStringView tekst, TOpcjeZnakowXML opcje) {
    const TZapisZnakow& zapis = DajZapisXML(opcje);
    qsizetype dlugosc = 0;
    for (const QChar znak : tekst)
        dlugosc += znak.unicode() < zapis.size() ? zapis[znak.unicode()].Dlugosc : 1;
    return dlugosc;
}

QString DekodujZnakiXML(const QString& tekst) {
    qsizetype poczatek = tekst.indexOf(u'&');
    if (poczatek < 0) return tekst;

    QString wynik;
    wynik.reserve(tekst.size());
    qsizetype skad = 0;
    for (; poczatek >= 0; poczatek = tekst.indexOf(u'&', skad)) {
        wynik += QStringView(tekst).sliced(skad, poczatek - skad);
        const qsizetype srednik = tekst.indexOf(u';', poczatek);
        skad = srednik < 0 ? tekst.size() : srednik + 1;
        const QStringView referencja = QStringView(tekst).sliced(poczatek, skad - poczatek);
        if (referencja.startsWith(u"&#")) {
            if (srednik < 0) ZglosZlaStala();
            const bool szesnastkowa = referencja.startsWith(u"&#x");
            const QStringView cyfry = referencja.sliced(szesnastkowa ? 3 : 2).chopped(1);
            wynik += QChar::fromUcs4(OdczytajLiczbe(cyfry, szesnastkowa ? 16 : 10));
        } else if (referencja == u"&amp;") {
            wynik += u'&';
        } else if (referencja == u"&apos;") {
            wynik += u'\'';
        } else if (referencja == u"&gt;") {
            wynik += u'>';
        } else if (referencja == u"&lt;") {
            wynik += u'<';
        } else if (referencja == u"&quot;") {
            wynik += u'"';
        } else {
            wynik += referencja;
        }
    }
    return wynik += QStringView(tekst).sliced(skad);
}

QByteArray KodujZnakiJSONAnsi(const QByteArray& bajty) { return Koduj(bajty, ZapisJSON); }
qsizetype DlugoscAnsiWJSON(QByteArrayView bajty) { return Dlugosc(bajty, ZapisJSON); }

QString DekodujZnakiJSON(const QString& tekst) {
    qsizetype kreska = tekst.indexOf(u'\\');
    if (kreska < 0) return tekst;

    QString wynik;
    wynik.reserve(tekst.size());
    qsizetype skad = 0;
    for (; kreska >= 0; kreska = tekst.indexOf(u'\\', skad)) {
        wynik += QStringView(tekst).sliced(skad, kreska - skad);
        const QStringView reszta = QStringView(tekst).sliced(kreska + 1);
        if (reszta.startsWith(u'u') && reszta.size() >= 5) {
            wynik += QChar(char16_t(OdczytajLiczbe(reszta.sliced(1, 4), 16)));
            skad = kreska + 6;
        } else {
            const std::size_t miejsce = reszta.isEmpty() ? LiteryJSON.npos : LiteryJSON.find(reszta[0].toLatin1());
            if (miejsce == LiteryJSON.npos) ZglosZlaStala();
            wynik += QLatin1Char(ZnakiJSON[miejsce]);
            skad = kreska + 2;
        }
    }
    return wynik += QStringView(tekst).sliced(skad);
}

QByteArray IntNaAnsi(qint64 liczba) {
    char cyfry[20];
    return QByteArray(cyfry, std::to_chars(std::begin(cyfry), std::end(cyfry), liczba).ptr - cyfry);
}
