/*
 * Counts back from a day by a number of periods, and fills the chooser from which a user picks
 * one. The TDefOkresyWg numbers link the two: the chooser puts one beside each text, and the date
 * function switches on it. Entries that are no periods, such as the separator, end there in an
 * error once a count and a date are given.
 */
#include "base/records/periods.h"
#include "base/text/numbers.h"

KLASA_DEF(TDaneZakresDat);
KLASA_DEF(TZakresNum);
KLASA_DEF(TUzytOkresWg);
LISTA_DEF(TListaUzytOkresWg);
KLASA_DEF(TOkresWg);
LISTA_DEF(TListaOkresWg);

TDateTime CofnijDateOOkresy(int ile, int okres, TDateTime doDnia) {
    // Comes before the switch, so with no count, unit or date even an unsupported period gives the
    // empty date and no error.
    if (!ile || !okres || doDnia == TDateTime()) return {};
    const auto cofnijDni = [&](int dni) { return TDateTime{doDnia.Dni - double(dni) * ile}; };
    // 10,000 years of months lie outside the calendar, so IncMonth still fails on a clamped count.
    // Times 12 it is 1,440,000, which fits an int; 12 times an unclamped 2^30 would not.
    constexpr int pozaKalendarzem = 10'000 * 12;
    const auto cofnijMiesiace = [&](int miesiace) {
        return IncMonth(doDnia, -miesiace * std::clamp(ile, -pozaKalendarzem, pozaKalendarzem));
    };
    switch (okres) {
    case owDzien: return cofnijDni(1);
    case owTydzien:
    case owOstTydzien: return cofnijDni(7);
    case owOstDwaTygodnie: return cofnijDni(14);
    case owMiesiac:
    case owOstMiesiac: return cofnijMiesiace(1);
    case owKwartal:
    case owOstKwartal: return cofnijMiesiace(3);
    case owRok: return cofnijMiesiace(12);
    case owWszystko: return {};
    case owDzisiaj: return doDnia;
    default: ZglosBladFmt(u"Typ okresu %d nie jest wspierany", {okres});
    }
}

QStringView OpisLiczbyOkresow(int ile, int jednostka) {
    // Polish needs three forms: 1 miesiąc, 3 miesiące, 5 miesięcy.
    switch (jednostka) {
    case owDzien: return OdmianaWgLiczby(ile, u"dzień", u"dni", u"dni");
    case owTydzien: return OdmianaWgLiczby(ile, u"tydzień", u"tygodnie", u"tygodni");
    case owMiesiac: return OdmianaWgLiczby(ile, u"miesiąc", u"miesiące", u"miesięcy");
    case owKwartal: return OdmianaWgLiczby(ile, u"kwartał", u"kwartały", u"kwartałów");
    case owRok: return OdmianaWgLiczby(ile, u"rok", u"lata", u"lat");
    default: return {};
    }
}

void TOkresWg::WczytajListeOkresow(TStringList& lista, bool konfigDostep) const {
    static constexpr std::pair<TDefOkresyWg, QStringView> stale[] = {
        {owOstTydzien, u"ostatni tydzień"},
        {owOstDwaTygodnie, u"ostat. dwa tyg."},
        {owOstMiesiac, u"ostatni miesiąc"},
        {owOstKwartal, u"ostatni kwartał"},
        {owWgZakresuDat, u"wg zakresu dat"},
        {owWszystko, u"wszystko"},
        {owDzisiaj, u"dzisiaj"},
    };
    qsizetype najdluzszy = 0;
    const auto dodaj = [&](const QString& tekst, int okres) {
        najdluzszy = std::max(najdluzszy, tekst.size());
        lista.AddObject(tekst, okres);
    };
    // As wide as the longest text added so far, 15 for "ostatni tydzień".
    const auto dodajSeparator = [&] { lista.AddObject(QString(najdluzszy, u'-'), int(owSeparator)); };

    const TBlokada blokada(*this);
    const TJednaZmiana zmiana(lista);
    lista.Clear();
    for (const auto& [okres, nazwa] : stale) {
        // Tested before the separator is added, so leaving out owDzisiaj leaves out its line too.
        if (BezStalychLubNic() && BezStalychLubNic()->JestWartosc(okres)) continue;
        if (okres == owDzisiaj) dodajSeparator();
        dodaj(nazwa.toString(), okres);
    }
    if (GetMaWartosc(nrListaUzytOkresWg)) {
        dodajSeparator();
        // The count goes into the text alone: 3 months give "3 ost. miesiące" with just owMiesiac,
        // -3, beside it.
        for (const TUzytOkresWg& okres : *ListaUzytOkresWgLubNic())
            dodaj(Format(u"%d ost. %s", {okres.Ile(), OpisLiczbyOkresow(okres.Ile(), okres.Czego())}), okres.Czego());
    }
    if (konfigDostep) {
        dodajSeparator();
        dodaj(u"Konfiguruj..."_s, owKonfiguracja);
    }
}
