#include "platform/window_handlers.h"
#include <QScopedValueRollback>
#include <algorithm>

static bool TaSamaNazwa(QStringView jedna, QStringView druga) { return jedna.compare(druga, Qt::CaseInsensitive) == 0; }

static QString Wartosc(const std::map<QString, QString>& wartosci, const QString& nazwa) {
    const auto miejsce = wartosci.find(nazwa);
    return miejsce == wartosci.end() ? QString() : miejsce->second;
}

void TObslugaOkien::RejestrujMetode(const TMetodaObslugi& metoda) {
    const auto dotychczasowa = std::ranges::find_if(FMetody, [&](const TMetodaObslugi& inna) {
        return TaSamaNazwa(inna.NazwaOkna, metoda.NazwaOkna) && TaSamaNazwa(inna.Kontrolka, metoda.Kontrolka)
            && TaSamaNazwa(inna.Opcja, metoda.Opcja);
    });
    if (dotychczasowa == FMetody.end()) return FMetody.push_back(metoda);
    // An event is run by its exact name, so it keeps the spelling under which it was first hooked.
    const QString opcja = metoda.Zdarzenie ? dotychczasowa->Opcja : metoda.Opcja;
    *dotychczasowa = metoda;
    dotychczasowa->Opcja = opcja;
}

std::vector<TMetodaObslugi> TObslugaOkien::MetodyOkna(QStringView nazwaOkna) const {
    std::vector<TMetodaObslugi> metody;
    for (const TMetodaObslugi& metoda : FMetody)
        if (TaSamaNazwa(metoda.NazwaOkna, nazwaOkna)) metody.push_back(metoda);
    return metody;
}

// The first of each event; a menu option only when it is the first of its key.
std::vector<TMetodaObslugi> TObslugaOkien::MetodyKlucza(const QString& klucz) const {
    std::vector<TMetodaObslugi> metody;
    for (const TMetodaObslugi& metoda : FMetody) {
        const auto zastepuje = [&](const TMetodaObslugi& inna) {
            return !metoda.Zdarzenie || inna.Opcja == metoda.Opcja;
        };
        if (metoda.GUID == klucz && std::ranges::none_of(metody, zastepuje)) metody.push_back(metoda);
    }
    return metody;
}

void TObslugaOkien::UruchomMetode(QStringView zdarzenie, const QString& klucz, const QString& dane) {
    for (const TMetodaObslugi& metoda : MetodyKlucza(klucz)) {
        if (!metoda.Metoda || zdarzenie != (metoda.Zdarzenie ? metoda.Opcja : u"OnClick"_s)) continue;
        const QScopedValueRollback naCzasMetody(FDaneWgKlucza[klucz], dane);
        metoda.Metoda();
    }
}

void TObslugaOkien::UruchomOnClose(QStringView nazwaOkna, const QString& modalResult) {
    for (const TMetodaObslugi& metoda : MetodyOkna(nazwaOkna)) {
        const bool calegoOkna = metoda.Kontrolka.isEmpty() || TaSamaNazwa(metoda.Kontrolka, nazwaOkna);
        if (!metoda.Metoda || metoda.Opcja != u"OnClose" || !calegoOkna) continue;
        const QScopedValueRollback naCzasMetody(FModalResultWgOkna[metoda.NazwaOkna.toCaseFolded()], modalResult);
        metoda.Metoda();
    }
}

QString TObslugaOkien::DajModalResult(QStringView nazwaOkna) const {
    return Wartosc(FModalResultWgOkna, nazwaOkna.toString().toCaseFolded());
}

QString TObslugaOkien::DefDaneMetody(const QString& klucz) const { return Wartosc(FDaneWgKlucza, klucz); }

void TObslugaOkien::SetDefDaneMetody(const QString& klucz, const QString& dane) {
    if (MetodyKlucza(klucz).empty()) ZglosBladFmt(u"SetDefDaneMetody(%s,%s)", {klucz, dane});
    FDaneWgKlucza[klucz] = dane;
}
