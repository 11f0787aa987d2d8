// The JSON form, as lists see it.
#include "base/model/lists/lists.h"
#include "base/serialization/json_form.h"

void TListaObiektow::WykonajZapisJSON(TZapisywaczJSON& zapisywacz, bool zapisanoTyp) const {
    zapisywacz.ZapiszPoczTablicy(zapisanoTyp, true);
    for (int nr = 0; nr < GetIleObiektow(); ++nr) {
        if (nr > 0) zapisywacz.ZapiszPrzecinek(true);
        FObiekty[nr]->WykonajZapisJSON(zapisywacz, false);
    }
    zapisywacz.ZapiszKonTablicy(true);
}

void TListaObiektow::WykonajOdczytJSON(TOdczytywaczJSON& odczytywacz, bool odczytanoTyp) {
    if (odczytanoTyp) odczytywacz.CzytajPropValue();
    if (odczytywacz.Parser->Token() == '{') {  // a single object in place of the list
        DodajObiekt().WykonajOdczytJSON(odczytywacz, false);
        return;
    }
    odczytywacz.ZacznijTablice(false);
    while (odczytywacz.JestElement())
        DodajObiekt().WykonajOdczytJSON(odczytywacz, false);
}

// A whole document may also be the bare array.
void TListaObiektow::WczytajJSONCalosc(TOdczytywaczJSON& odczytywacz) {
    if (odczytywacz.Parser->Token() == '{') return TListaZObiektami::WczytajJSONCalosc(odczytywacz);
    const TBlokada blokada(*this);
    ZerujDane();
    WykonajOdczytJSON(odczytywacz, false);
    odczytywacz.KorygujReferencje();
}

void TKolekcjaObiektow::WykonajZapisJSON(TZapisywaczJSON& zapisywacz, bool zapisanoTyp) const {
    zapisywacz.ZapiszPoczTablicy(zapisanoTyp, true);
    for (int nr = 0; nr < GetIleObiektow(); ++nr) {
        if (nr > 0) zapisywacz.ZapiszPrzecinek(true);
        zapisywacz.ZapiszZTypem(*FObiekty[nr]);
    }
    zapisywacz.ZapiszKonTablicy(true);
}

void TKolekcjaObiektow::WykonajOdczytJSON(TOdczytywaczJSON& odczytywacz, bool odczytanoTyp) {
    TQVParser& parser = *odczytywacz.Parser;
    const TPoziomZagniezdzenia poziom(parser);
    odczytywacz.ZacznijTablice(odczytanoTyp);
    while (odczytywacz.JestElement()) {
        parser.ExpectToken('{');
        const QString klasa = odczytywacz.OdczytajTypObiektu(true);
        TObiektBazowy* obiekt = DodajObiektKlasy(klasa);
        if (!obiekt) parser.ErrorFmt(u"%s: nieznana klasa %s", {u"TQVJSONParser", klasa});
        odczytywacz.WczytajZTypem(*obiekt);
    }
}

void TListaWskObiektow::WykonajZapisJSON(TZapisywaczJSON& zapisywacz, bool zapisanoTyp) const {
    constexpr int wLinii = 32;
    zapisywacz.ZapiszPoczTablicy(zapisanoTyp, false);
    bool pierwszy = true;
    for (int nr = 0; nr < GetIleObiektow(); ++nr) {
        const int numer = zapisywacz.Numer(FObiekty[nr]);
        if (!numer) continue;
        if (!std::exchange(pierwszy, false)) zapisywacz.ZapiszPrzecinek(nr % wLinii == 0);
        zapisywacz.ZapiszInt(numer);
    }
    zapisywacz.ZapiszKonTablicy(false);
}

void TListaWskObiektow::WykonajOdczytJSON(TOdczytywaczJSON& odczytywacz, bool odczytanoTyp) {
    odczytywacz.ZacznijTablice(odczytanoTyp);
    while (odczytywacz.JestElement()) {
        odczytywacz.SprawdzProsta();
        odczytywacz.WczytajRef(*this, odczytywacz.NoweMiejsce());
    }
}
