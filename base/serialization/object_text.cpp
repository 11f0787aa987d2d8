// The text form, as objects see it.
#include "base/serialization/reader.h"
#include "base/serialization/writer.h"
#include <QScopedValueRollback>

void TObiektBazowy::ZapiszTekstowo(TStream& strumien) const { TZapisywaczTekstu(strumien).ZapiszObiekt(*this); }
bool TObiektBazowy::WczytajTekstowo(TStream& strumien) { return TOdczytywaczTekstu(strumien).WczytajObiekt(*this); }

QString TObiektBazowy::GetJakoString() const { return PolskiAnsiNaString(GetJakoQVAnsiString()); }
void TObiektBazowy::SetJakoString(const QString& tekst) { SetJakoQVAnsiString(StringNaPolskiAnsi(tekst)); }

QByteArray TObiektBazowy::GetJakoQVAnsiString() const { return JakoQVAnsiStringPol(nullptr); }
void TObiektBazowy::SetJakoQVAnsiString(const QByteArray& tekst) { WczytajZTekstu(tekst); }

// The first byte alone chooses the form: "<" means XML, "{" JSON, anything else the text form, so
// a space before "{" leads to the text reader. Empty text is valid and empties the object. The
// string cache serves the text form only.
bool TObiektBazowy::WczytajZTekstu(const QByteArray& tekst, TStringCache* stringCache) {
    if (tekst.startsWith('<')) return WczytajZeStringuXML(tekst);
    if (tekst.startsWith('{')) return WczytajZeStringuJSON(tekst);
    if (!tekst.isEmpty()) return TOdczytywaczTekstu(tekst, stringCache).WczytajObiekt(*this);
    const TBlokada blokada(*this);
    ZerujDane();
    return true;
}

void TObiektBazowy::ZapiszTekstowo(TZapisywaczTekstu& zapisywacz) const { WykonajZapisTekstowy(zapisywacz); }

bool TObiektBazowy::WczytajTekstowo(TOdczytywaczTekstu& odczytywacz) {
    const TPoziomZagniezdzenia poziom(*odczytywacz.Parser);
    // The counter is shared by the whole document, so the difference tells whether something was
    // skipped in this object or in those inside it.
    const int pominieto = odczytywacz.PominietoDane;
    odczytywacz.OdczytywanoPole(this);
    WykonajOdczytTekstowy(odczytywacz);
    return odczytywacz.PominietoDane == pominieto;
}

void TObiektBazowy::WykonajZapisTekstowy(TZapisywaczTekstu&) const { BledneWywolanie(u"WykonajZapisTekstowy"); }
void TObiektBazowy::WykonajOdczytTekstowy(TOdczytywaczTekstu&) { BledneWywolanie(u"WykonajOdczytTekstowy"); }

void TObiekt::WykonajZapisTekstowy(TZapisywaczTekstu& zapisywacz) const {
    const QScopedValueRollback obiekt(zapisywacz.ZapisObiekt, this);
    const QScopedValueRollback numer(zapisywacz.ZapisPole);
    zapisywacz.ZwiekszAkapit();
    zapisywacz.DlaPolDoZapisu(*this, [&](int nrPola, const TPole& pole, const TPlanPola* plan) {
        // A field that is an object becomes a section from "object Name" to "end"; others take one
        // line, "Name=value". The reader tells them apart by the word "object".
        const bool sekcja = plan ? plan->Rodzaj == rpObiekt : pole.JestObiektem();
        zapisywacz.ZapisPole = nrPola;
        // The prepared line already holds all that the other branch writes: the line break,
        // "object " or "=", and the name.
        if (plan && zapisywacz.ZwyklyUklad()) {
            zapisywacz.ZapiszTxt(plan->LiniaTekstu);
        } else {
            zapisywacz.ZapiszLinie(sekcja ? "object " : "");
            zapisywacz.ZapiszTxt(NazwaPolaNr(nrPola).toLatin1());
            if (!sekcja) zapisywacz.ZapiszTxt("=");
        }
        pole.ZapiszTekstowo(zapisywacz);
        if (sekcja) zapisywacz.ZapiszLinie("end");
    });
    zapisywacz.ZmniejszAkapit();
}

static int PoleOPoprzNazwie(const TObiekt& obiekt, QByteArrayView nazwa, TOdczytywaczTekstu& odczytywacz) {
    // Stays set while the value of this field is read; the next call of WczytajNazwePola clears
    // it.
    odczytywacz.OdczTunel = true;
    return obiekt.NrPolaOPoprzNazwie(nazwa);
}

// Goes past the name. It may hold a colon, which is a token of its own.
static int WczytajNazwePola(const TObiekt& obiekt, TOdczytywaczTekstu& odczytywacz) {
    TQVParser& parser = *odczytywacz.Parser;
    parser.CheckToken(toSymbol);
    odczytywacz.OdczTunel = false;
    // Searching starts from the field read last, as fields usually come in the order in which they
    // were written. Only when that gives nothing is the name looked up in the whole class.
    int nrPola = TPlanKlasy::PoleDalej(obiekt.Klasa(), parser.TokenView(), odczytywacz.OdczPole);
    if (nrPola < 0) nrPola = obiekt.NrPolaONazwie(parser.TokenView());
    if (nrPola >= 0) {
        parser.NextToken();
        return nrPola;
    }
    // Copied before the parser moves on. For "a:b" the tokens are a, the colon and b, and they are
    // joined again for the lookup. Without a colon the parser already stands behind the name.
    QByteArray nazwa = parser.TokenString();
    if (parser.NextToken() == ':') {
        parser.NextToken();
        parser.CheckToken(toSymbol);
        nazwa += ':' + parser.TokenString();
        parser.NextToken();
        nrPola = obiekt.NrPolaONazwie(nazwa);
    }
    // Current names win: the other lookup comes last, so it cannot hide a field that bears the
    // name now.
    return nrPola >= 0 ? nrPola : PoleOPoprzNazwie(obiekt, nazwa, odczytywacz);
}

void TObiekt::WykonajOdczytTekstowy(TOdczytywaczTekstu& odczytywacz) {
    TQVParser& parser = *odczytywacz.Parser;
    const QScopedValueRollback obiekt(odczytywacz.OdczObiekt, this);
    const QScopedValueRollback numer(odczytywacz.OdczPole, -1);
    // The document gives a plain value, "Name=value", where the class has an object. The value
    // then goes to the field "_Value_", if the class has one.
    if (odczytywacz.PoleProste) {
        int nrPola = NrPolaONazwie("_Value_");
        if (nrPola < 0) nrPola = PoleOPoprzNazwie(*this, "_Value_", odczytywacz);
        if (nrPola < 0) odczytywacz.ZglosWartoscDlaObiektu();
        SetTekstowo(nrPola, odczytywacz.WczytajTekst());
        return;
    }
    // The loop stops at "end" without taking it; that is left to whoever read the word "object",
    // as in the last line of the loop. After a requested break the parser may stand anywhere, so
    // no "end" is expected then.
    while (!parser.TokenSymbolIs("end") && !odczytywacz.PrzerwijOdczyt) {
        const bool sekcja = parser.TokenSymbolIs("object");
        if (sekcja) parser.NextToken();
        const int nrPola = WczytajNazwePola(*this, odczytywacz);
        if (!sekcja) parser.ExpectToken('=');
        if (nrPola >= 0) {
            odczytywacz.OdczPole = nrPola;
            // Tells an object read by this field whether its value is plain or a section. The old
            // setting returns after each field.
            const QScopedValueRollback proste(odczytywacz.PoleProste, !sekcja);
            TPole& pole = GetPola(nrPola);
            if (pole.WczytajTekstowo(odczytywacz) && !pole.JestObiektem()) UstawNiepuste(nrPola, true);
        } else {
            // An unknown field is passed over whole, so that the next name is found where it
            // should be.
            sekcja ? PominObiektTekstowy(odczytywacz) : PominWartoscTekstowa(odczytywacz);
        }
        if (sekcja && !odczytywacz.PrzerwijOdczyt) parser.ExpectTokenSymbol("end");
    }
}

void TObiekt::PominWartoscTekstowa(TOdczytywaczTekstu& odczytywacz) {
    ++odczytywacz.PominietoDane;
    const char token = odczytywacz.Parser->Token();
    if (token == toBajty || token == toTekst) {
        odczytywacz.WczytajTekstAnsi();
    } else if (odczytywacz.Parser->NextToken() == ',') {  // 12,5
        odczytywacz.Parser->NextToken();
        odczytywacz.Parser->NextToken();
    }
}

// Up to its "end". The objects inside use up their numbers, or references would miss their objects.
void TObiekt::PominObiektTekstowy(TOdczytywaczTekstu& odczytywacz) {
    TQVParser& parser = *odczytywacz.Parser;
    ++odczytywacz.PominietoDane;
    odczytywacz.OdczytywanoPole(nullptr);
    // Counts the sections open inside. In "object B end end" the word "object" raises the count to
    // 1, the first "end" lowers it to 0 and the second stops the loop, still unread for the
    // caller.
    for (int wSrodku = 0; wSrodku > 0 || !parser.TokenSymbolIs("end"); parser.NextToken()) {
        // Without this check a missing "end" would keep the loop running at the end of the file.
        if (parser.Token() == toKoniec) parser.Error(u"Nieoczekiwany koniec pliku");
        if (parser.Token() == '=') {
            // This moves to the value, and the step of the loop then goes past it, so in
            // "Name=end" the last word does not close a section.
            parser.NextToken();  // a value may look like one of these words
        } else if (parser.TokenSymbolIs("end")) {
            --wSrodku;
        } else if (parser.TokenSymbolIs("object")) {
            ++wSrodku;
            odczytywacz.OdczytywanoPole(nullptr);
        }
    }
}
