// The stored forms of lists of numbers.
#include "base/model/lists/value_lists.h"
#include "base/serialization/json_form.h"
#include "base/serialization/xml_form.h"

template<class TWart> void TListaLiczb<TWart>::WykonajZapis(TZapisywaczDanych& zapisywacz) const {
    zapisywacz.ZapiszLiczbe(Rozmiar());
    zapisywacz.Cel.Dopisz({reinterpret_cast<const char*>(FWartosci.data()), Rozmiar() * qsizetype(sizeof(TWart))});
}

template<class TWart> void TListaLiczb<TWart>::WykonajOdczyt(TOdczytywaczDanych& odczytywacz) {
    ZerujDane();
    constexpr int porcja = 16384;  // the count may be any number: memory is taken for what is really there
    for (int zostalo = odczytywacz.WczytajLiczbe(); zostalo > 0; zostalo -= porcja) {
        const int ile = std::min(zostalo, porcja);
        FWartosci.resize(FWartosci.size() + ile);
        odczytywacz.WczytajBufor(&*(FWartosci.end() - ile), ile * qsizetype(sizeof(TWart)));
    }
}

static void ZapiszLiczbe(TZapisywaczTekstu& zapisywacz, std::integral auto liczba) { zapisywacz.ZapiszInt(liczba); }
static void ZapiszLiczbe(TZapisywaczTekstu& zapisywacz, double liczba) { zapisywacz.ZapiszDouble(liczba); }
static void ZapiszLiczbe(TZapisywaczTekstu& zapisywacz, Currency liczba) { zapisywacz.ZapiszCurrency(liczba); }

template<class TWart> static QString TekstDoZapisu(std::span<const TWart> wartosci) {
    TZapisywaczTekstu tekst;
    for (const char* odstep = ""; const TWart wartosc : wartosci) {
        tekst.ZapiszTxt(std::exchange(odstep, " "));
        ZapiszLiczbe(tekst, wartosc);
    }
    return QString::fromLatin1(tekst.Cel.DajWynik());
}

template<class TWart> void TListaLiczb<TWart>::WykonajZapisTekstowy(TZapisywaczTekstu& zapisywacz) const {
    zapisywacz.NowaLinia();
    zapisywacz.ZapiszTekst(TekstDoZapisu<TWart>(FWartosci));
}

template<class TWart> void TListaLiczb<TWart>::WykonajOdczytTekstowy(TOdczytywaczTekstu& odczytywacz) {
    SetJakoString(odczytywacz.WczytajTekst());
}

template<class TWart>
void TListaLiczb<TWart>::WykonajZapisXML(TZapisywaczXML& zapisywacz, QByteArrayView nazwaObiektu) const {
    for (int nr = 0; nr < Rozmiar(); ++nr)
        zapisywacz.ZapiszElementListy(nazwaObiektu, nr, TekstDoZapisu(std::span(&FWartosci[nr], 1)));
}

template<class TWart>
void TListaLiczb<TWart>::WykonajOdczytXML(TOdczytywaczXML& odczytywacz, QByteArrayView nazwaObiektu) {
    const auto [miejsce, tekst] = odczytywacz.WczytajElementListy(nazwaObiektu, Rozmiar());
    if (tekst.isEmpty()) return;
    const TWart liczba = LiczbaZTekstu(tekst);
    if (miejsce >= Rozmiar()) FWartosci.resize(miejsce + 1);
    FWartosci[miejsce] = liczba;
}

template<class TWart> void TListaLiczb<TWart>::WykonajZapisJSON(TZapisywaczJSON& zapisywacz, bool zapisanoTyp) const {
    constexpr int wLinii = 32;
    zapisywacz.ZapiszPoczTablicy(zapisanoTyp, false);
    for (int nr = 0; nr < Rozmiar(); ++nr) {
        if (nr > 0) zapisywacz.ZapiszPrzecinek(nr % wLinii == 0);
        ZapiszLiczbe(zapisywacz, FWartosci[nr]);
    }
    zapisywacz.ZapiszKonTablicy(false);
}

template<class TWart> void TListaLiczb<TWart>::WykonajOdczytJSON(TOdczytywaczJSON& odczytywacz, bool odczytanoTyp) {
    TQVParser& parser = *odczytywacz.Parser;
    odczytywacz.ZacznijTablice(odczytanoTyp);
    while (odczytywacz.JestElement()) {
        try {
            FWartosci.push_back(LiczbaZTekstu(QString::fromUtf8(parser.TokenView())));
        } catch (const EConvertError&) {
            if constexpr (std::integral<TWart>) parser.Error(u"Spodziewana liczba całkowita");
            throw;
        }
        parser.NextToken();
    }
}

#define FORMY_LISTY(TWART) \
    template void TListaLiczb<TWART>::WykonajZapis(TZapisywaczDanych&) const; \
    template void TListaLiczb<TWART>::WykonajOdczyt(TOdczytywaczDanych&); \
    template void TListaLiczb<TWART>::WykonajZapisTekstowy(TZapisywaczTekstu&) const; \
    template void TListaLiczb<TWART>::WykonajOdczytTekstowy(TOdczytywaczTekstu&); \
    template void TListaLiczb<TWART>::WykonajZapisXML(TZapisywaczXML&, QByteArrayView) const; \
    template void TListaLiczb<TWART>::WykonajOdczytXML(TOdczytywaczXML&, QByteArrayView); \
    template void TListaLiczb<TWART>::WykonajZapisJSON(TZapisywaczJSON&, bool) const; \
    template void TListaLiczb<TWART>::WykonajOdczytJSON(TOdczytywaczJSON&, bool)

FORMY_LISTY(int);
FORMY_LISTY(qint64);
FORMY_LISTY(double);
FORMY_LISTY(Currency);
