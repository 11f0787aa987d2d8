// The JSON form, as objects see it.
#include "base/serialization/json_form.h"
#include <QScopedValueRollback>

// A field with no JSON form of its own is written and read as in the text form.
void TPole::ZapiszJSON(TZapisywaczJSON& zapisywacz) const { ZapiszTekstowo(zapisywacz); }
bool TPole::WczytajJSON(TOdczytywaczJSON& odczytywacz) { return WczytajTekstowo(odczytywacz); }

void TObiektBazowy::ZapiszJSON(TZapisywaczJSON& zapisywacz) const { WykonajZapisJSON(zapisywacz, false); }

// The counter of skipped data runs through the whole document, so it is compared with its state at
// the start: the answer is false if something was skipped in this object or below it.
bool TObiektBazowy::WczytajJSON(TOdczytywaczJSON& odczytywacz) {
    const int pominieto = odczytywacz.PominietoDane;
    WykonajOdczytJSON(odczytywacz, false);
    return odczytywacz.PominietoDane == pominieto;
}

// A value without fields is written as its text.
void TObiektBazowy::WykonajZapisJSON(TZapisywaczJSON& zapisywacz, bool zapisanoTyp) const {
    // Once the type is written, a JSON object is already open, and the bare text has to become the
    // value of a property in it. Reading mirrors this.
    if (zapisanoTyp) zapisywacz.ZapiszPropValue();
    zapisywacz.ZapiszBajty(GetJakoQVAnsiString());
}

void TObiektBazowy::WykonajOdczytJSON(TOdczytywaczJSON& odczytywacz, bool odczytanoTyp) {
    if (odczytanoTyp) odczytywacz.CzytajPropValue();
    SetJakoQVAnsiString(StringNaPolskiAnsi(odczytywacz.WczytajTekst()));
}

void TObiektBazowy::ZapiszJSONCalosc(TZapisywaczJSON& zapisywacz) const {
    const TBlokada blokada(*this);
    // Numbers are given out before the first character, since each object writes its own as soon
    // as it is opened.
    zapisywacz.PrzygotujIDObiektow(*this);
    zapisywacz.PominZapisTypu ? WykonajZapisJSON(zapisywacz, false) : zapisywacz.ZapiszZTypem(*this);
}

void TObiektBazowy::WczytajJSONCalosc(TOdczytywaczJSON& odczytywacz) {
    const TBlokada blokada(*this);
    ZerujDane();
    odczytywacz.Parser->ExpectToken('{');
    const QString typ = odczytywacz.OdczytajTypObiektu();
    // A foreign type is refused before its fields are read, though the object is already empty by
    // then. A document that names no type is accepted.
    if (!typ.isEmpty() && !MoznaCzytacDaneTypu(typ)) throw EQVObcyTypError(typ, Klasa().Nazwa().toString());
    odczytywacz.WczytajZTypem(*this);
    // References wait until the end, when the objects they point to have been read.
    odczytywacz.KorygujReferencje();
}

// ---- Objects with fields.

void TObiekt::WykonajZapisJSON(TZapisywaczJSON& zapisywacz, bool zapisanoTyp) const {
    // Objects nest, so the outer object and its field number have to come back when this one is
    // done.
    const QScopedValueRollback obiekt(zapisywacz.ZapisObiekt, this);
    const QScopedValueRollback numer(zapisywacz.ZapisPole);
    // What goes before the next item: nothing for the first one after "{", then a comma, which
    // std::exchange leaves behind. With the number 3 and one field the output runs
    // {"ID":3,"Ilosc":2}. If the type is already written, even the first item needs a comma.
    const char* przecinek = zapisanoTyp ? "," : "";
    if (!zapisanoTyp) {
        zapisywacz.ZapiszTxt("{");
        zapisywacz.ZwiekszAkapit();
    }
    if (const int id = zapisywacz.Numer(this)) {
        zapisywacz.ZapiszTxt(std::exchange(przecinek, ","));
        zapisywacz.ZapiszTxt("\"ID\":");
        zapisywacz.ZapiszInt(id);
    }
    const auto zapiszPole = [&](int nrPola, const TPole* pole, const TPlanPola* plan) {
        zapisywacz.ZapisPole = nrPola;
        zapisywacz.ZapiszTxt(std::exchange(przecinek, ","));
        // The prepared text replaces the line break, the name and the colon, so it fits only the
        // ordinary layout.
        if (plan && zapisywacz.ZwyklyUklad()) {
            zapisywacz.ZapiszTxt(plan->LiniaJSON);
        } else {
            zapisywacz.NowaLinia();
            zapisywacz.ZapiszTekst(NazwaPolaNr(nrPola));
            zapisywacz.ZapiszTxt(":");
        }
        if (!pole) {
            zapisywacz.ZapiszTxt("null");
        } else if (plan && !plan->WgMaski) {
            pole->ZapiszJSON(zapisywacz);
        } else {
            FormatujWartoscPolaJSON(zapisywacz, nrPola);
        }
    };
    if (zapisywacz.CzyZapisacPole) {  // it may ask for fields without a value
        for (int nrPola = 0; nrPola <= OstUzywanePole(); ++nrPola) {
            const auto* referencja = Jako<TPoleWskObiektu>(PoleLubNic(nrPola));
            // A reference to an object that has no number in this document could not be resolved
            // on reading, so it is left out even if the filter asks for it.
            const bool obca = referencja && referencja->Wartosc() && !zapisywacz.Numer(referencja->Wartosc());
            if (!obca && zapisywacz.CzyZapisacPoleObiektu(*this, nrPola))
                zapiszPole(nrPola, PoleNiepuste(nrPola) ? PoleLubNic(nrPola) : nullptr, nullptr);
        }
    } else {
        const bool wgPlanu = Klasa().StaleOdpowiedziWXML();
        zapisywacz.DlaPolDoZapisu(*this, [&](int nrPola, const TPole& pole, const TPlanPola* plan) {
            zapiszPole(nrPola, &pole, wgPlanu ? plan : nullptr);
        });
    }
    // With the type written, the caller opened the object and closes it too.
    if (!zapisanoTyp) zapisywacz.ZapiszKonObiektu();
}

// The field must have a value: without a mask its pointer is used unchecked. The method above
// writes null for empty fields itself.
void TObiekt::FormatujWartoscPolaJSON(TZapisywaczJSON& zapisywacz, int nrPola) const {
    if (!zapisywacz.ZapiszWgMaski(*this, nrPola)) PoleLubNic(nrPola)->ZapiszJSON(zapisywacz);
}

void TObiekt::WykonajOdczytJSON(TOdczytywaczJSON& odczytywacz, bool odczytanoTyp) {
    TQVParser& parser = *odczytywacz.Parser;
    const TPoziomZagniezdzenia poziom(parser);
    const QScopedValueRollback obiekt(odczytywacz.OdczObiekt, this);
    const QScopedValueRollback numer(odczytywacz.OdczPole, -1);
    if (!odczytanoTyp) parser.ExpectToken('{');
    while (odczytywacz.JestElement('}')) {
        parser.CheckToken(toTekst);
        // The name is looked up before the parser moves on, as the view shows the current token.
        // Decoding, which makes a new string, is done only for names with escapes.
        const int nrPola = parser.HasEscapes()
            ? odczytywacz.NrPolaDokumentu(*this, DekodujZnakiJSON(UTF8LubAnsiNaString(parser.TokenView())))
            : odczytywacz.NrPolaDokumentu(*this, parser.TokenView());
        parser.NextToken();
        parser.ExpectToken(':');
        // Both "" and null leave the field as it was. This is tested before the name, so an
        // unknown field with such a value does not count as skipped.
        const bool pusta = parser.Token() == toTekst ? parser.TokenStringLength() == 0 : parser.TokenSymbolIs("null");
        if (pusta) {
            parser.NextToken();
        } else if (nrPola >= 0) {
            TPole& pole = GetPola(nrPola);
            if (!pole.JestObiektem()) odczytywacz.SprawdzProsta();
            odczytywacz.OdczPole = nrPola;
            odczytywacz.OdczytywanoPole(&pole);
            // Only simple fields are marked as filled here, and only if nothing in them was
            // skipped.
            if (pole.WczytajJSON(odczytywacz) && !pole.JestObiektem()) UstawNiepuste(nrPola, true);
        } else if (nrPola == TOdczytywaczJSON::idObiektu) {
            odczytywacz.SprawdzProsta();
            odczytywacz.PrzypiszObiektDoID(*this, odczytywacz.WczytajTekstAnsi());
        } else {
            ++odczytywacz.PominietoDane;
            odczytywacz.PominWartosc();
        }
    }
}
