#include "base/system/start_parameters.h"
#include "base/system/folders.h"
#include "base/system/version_info.h"
#include "base/text/string_list.h"
#include "base/text/text_queries.h"
#include <QFile>
#include <QStringList>

constexpr QStringView ParametrPlikuIni = u"IniFile";

// Written at the start of the program only, so reading needs no lock.
struct TParametry {
    QStringList Argumenty;
    TStringList Ini;  // name=value
    bool TrybUslugi = false;
};

static TParametry& Parametry() {
    static TParametry parametry;
    return parametry;
}

QStringList ArgumentyProcesu() {
    QFile plik(u"/proc/self/cmdline"_s);
    if (!plik.open(QFile::ReadOnly)) return {};
    QStringList argumenty = QString::fromLocal8Bit(plik.readAll()).split(u'\0');
    argumenty.removeFirst();
    argumenty.removeLast();  // each of them ends with a zero
    return argumenty;
}

void WczytajParametry(const QStringList& argumenty) {
    TParametry& parametry = Parametry();
    parametry.Argumenty = argumenty;
    parametry.Ini.Clear();
    parametry.TrybUslugi = DajWartoscParametru(u"Service").has_value();
}

void WczytajPlikIni(const QString& nazwa) {
    TStringList& ini = Parametry().Ini;
    ini.Clear();
    QFile plik(nazwa);
    if (!plik.open(QFile::ReadOnly)) return;
    TStringList wiersze;
    wiersze.SetText(UTF8LubAnsiNaString(plik.readAll()));
    bool wlasciwaSekcja = false;
    for (const QString& wiersz : wiersze) {
        const QStringView tresc = PrzytnijBiale(wiersz);
        if (tresc.startsWith(u'[')) wlasciwaSekcja = tresc.compare(u"[Params]", Qt::CaseInsensitive) == 0;
        const auto [nazwaWartosci, wartosc] = PodzielTekstNaZnaku(tresc, u'=', true);
        if (wlasciwaSekcja && tresc.contains(u'=')) ini.Add(nazwaWartosci.toString() + u'=' + wartosc.toString());
    }
}

static Qt::CaseSensitivity Porownywanie(bool wielkoscLiter) {
    return wielkoscLiter ? Qt::CaseSensitive : Qt::CaseInsensitive;
}

// What follows the - or /; nothing for other arguments. /home/jan is a file, not a switch.
static QStringView TrescPrzelacznika(QStringView argument) {
    const bool przelacznik =
        argument.startsWith(u'-') || (argument.startsWith(u'/') && argument.lastIndexOf(u'/') == 0);
    return przelacznik ? argument.sliced(1) : QStringView();
}

bool JestParametrProgramu(QStringView nazwa, bool wielkoscLiter) {
    const auto jestNim = [&](const QString& argument) {
        return TrescPrzelacznika(argument).compare(nazwa, Porownywanie(wielkoscLiter)) == 0;
    };
    return std::ranges::any_of(std::as_const(Parametry().Argumenty), jestNim)
        || (nazwa != ParametrPlikuIni && JestParametrWIni(nazwa));
}

std::optional<QString> DajWartoscPrzelacznika(QChar litera, bool wielkoscLiter) {
    for (const QString& argument : std::as_const(Parametry().Argumenty)) {
        const QStringView tresc = TrescPrzelacznika(argument);
        if (tresc.startsWith(litera, Porownywanie(wielkoscLiter))) return tresc.sliced(1).toString();
    }
    return {};
}

std::optional<QString> DajWartoscParametru(QStringView nazwa, bool wielkoscLiter) {
    const QString poczatek = u"-("_s + nazwa.toString() + u')';
    for (const QString& argument : std::as_const(Parametry().Argumenty))
        if (argument.startsWith(poczatek, Porownywanie(wielkoscLiter))) return argument.sliced(poczatek.size());
    if (nazwa.size() == 1)
        if (auto wartosc = DajWartoscPrzelacznika(nazwa.front(), wielkoscLiter)) return wartosc;
    if (nazwa == ParametrPlikuIni) return {};
    return DajParametrZIni(nazwa);
}

QString DajNazwePlikuIni() {
    if (const auto plik = DajWartoscParametru(ParametrPlikuIni)) return *plik;
    return DajKatalogProgramu() + DajNazweProgramu() + u".ini"_s;
}

bool JestParametrWIni(QStringView nazwa) { return Parametry().Ini.IndexOfName(nazwa) >= 0; }

std::optional<QString> DajParametrZIni(QStringView nazwa) {
    const QString wartosc = Parametry().Ini.Values(nazwa);
    return wartosc.isEmpty() ? std::nullopt : std::optional(wartosc);
}

bool JestTrybUslugi() { return Parametry().TrybUslugi; }
