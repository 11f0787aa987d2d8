// The stored forms of lists of texts.
#include "base/model/lists/text_list_field.h"
#include "base/serialization/json_form.h"
#include "base/serialization/xml_form.h"

// ---- The binary form

void TPoleStrList::WykonajZapis(TZapisywaczDanych& zapisywacz) const {
    zapisywacz.ZapiszLiczbe(Wartosc.Count());
    for (const QString& linia : Wartosc)
        zapisywacz.ZapiszTekstDoStrumienia(linia);
}

void TPoleStrList::WykonajOdczyt(TOdczytywaczDanych& odczytywacz) {
    Wartosc.Clear();
    for (int ile = odczytywacz.WczytajLiczbe(); ile > 0; --ile)
        Wartosc.Add(odczytywacz.WczytajTekstZeStrumienia());
}

void TPoleWideStrList::WykonajZapis(TZapisywaczDanych& zapisywacz) const {
    zapisywacz.ZapiszLiczbe(Wartosc.Count());
    for (const QString& linia : Wartosc)
        zapisywacz.ZapiszTekstUTF8DoStrumienia(linia);
}

void TPoleWideStrList::WykonajOdczyt(TOdczytywaczDanych& odczytywacz) {
    Wartosc.Clear();
    for (int ile = odczytywacz.WczytajLiczbe(); ile > 0; --ile)
        Wartosc.Add(odczytywacz.WczytajTekstUTF8ZeStrumienia());
}

// ---- The text form: all lines are one text.

void TListaTekstowPola::WykonajZapisTekstowy(TZapisywaczTekstu& zapisywacz) const {
    zapisywacz.ZwiekszAkapit();
    zapisywacz.NowaLinia();
    zapisywacz.ZapiszTekst(Wartosc.Text());
    zapisywacz.ZmniejszAkapit();
}

void TPoleStrList::WykonajOdczytTekstowy(TOdczytywaczTekstu& odczytywacz) {
    TStringList linie;
    linie.SetText(odczytywacz.WczytajTekst());
    Wartosc.Clear();
    for (QString linia : linie) {
        odczytywacz.UzyjCache(linia);
        Wartosc.Add(linia);
    }
}

void TPoleWideStrList::WykonajOdczytTekstowy(TOdczytywaczTekstu& odczytywacz) {
    const TObiekt* obiekt = odczytywacz.OdczObiekt;  // none: the list is a document of its own
    const bool bylTekstem = obiekt && obiekt->PoleByloTekstowe(odczytywacz.OdczPole, odczytywacz.OdczTunel);
    Wartosc.SetText(bylTekstem ? odczytywacz.WczytajTekst() : odczytywacz.WczytajTekstWide());
}

// ---- XML: an element for each line. A document may also have them all as one text in an attribute.

void TListaTekstowPola::WykonajZapisXML(TZapisywaczXML& zapisywacz, QByteArrayView nazwaObiektu) const {
    for (int nr = 0; nr < Wartosc.Count(); ++nr)
        zapisywacz.ZapiszElementListy(nazwaObiektu, nr, Wartosc[nr]);
}

void TPoleStrList::WykonajOdczytXML(TOdczytywaczXML& odczytywacz, QByteArrayView nazwaObiektu) {
    if (odczytywacz.Parser->Token() == toBajty) return Wartosc.SetText(odczytywacz.WczytajTekst());
    WczytajElementXML(odczytywacz, nazwaObiektu, false);
}

void TPoleWideStrList::WykonajOdczytXML(TOdczytywaczXML& odczytywacz, QByteArrayView nazwaObiektu) {
    if (odczytywacz.Parser->Token() == toBajty) return Wartosc.SetText(odczytywacz.WczytajTekstWide());
    WczytajElementXML(odczytywacz, nazwaObiektu, true);
}

void TListaTekstowPola::WczytajElementXML(TOdczytywaczXML& odczytywacz, QByteArrayView nazwaObiektu, bool wide) {
    auto [miejsce, tekst] = odczytywacz.WczytajElementListy(nazwaObiektu, Wartosc.Count(), wide);
    if (Wartosc.Sorted() || miejsce == Wartosc.Count()) {
        Wartosc.Add(std::move(tekst));
        return;
    }
    while (Wartosc.Count() <= miejsce)
        Wartosc.Add({});
    Wartosc.SetStrings(miejsce, std::move(tekst));
}

// ---- JSON

void TListaTekstowPola::WykonajZapisJSON(TZapisywaczJSON& zapisywacz, bool zapisanoTyp) const {
    const bool wLiniach = Wartosc.Count() > 1;
    zapisywacz.ZapiszPoczTablicy(zapisanoTyp, wLiniach);
    for (int nr = 0; nr < Wartosc.Count(); ++nr) {
        if (nr > 0) zapisywacz.ZapiszPrzecinek(true);
        zapisywacz.ZapiszTekst(Wartosc[nr]);
    }
    zapisywacz.ZapiszKonTablicy(wLiniach);
}

void TListaTekstowPola::WykonajOdczytJSON(TOdczytywaczJSON& odczytywacz, bool odczytanoTyp) {
    odczytywacz.ZacznijTablice(odczytanoTyp);
    while (odczytywacz.JestElement()) {
        odczytywacz.Parser->CheckToken(toTekst);
        Wartosc.Add(odczytywacz.WczytajTekst());
    }
}
