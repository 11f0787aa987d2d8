// How the parts of a workbook are written and read. Each is a tree of model objects whose field lines give the names.
#pragma once

#include "base/serialization/xml_form.h"

// The names that the Office Open XML standard gives to its namespaces and relationships.
inline QString NazwaOOXML(QStringView sciezka) { return u"http://schemas.openxmlformats.org"_s.append(sciezka); }
inline QString PrzestrzenArkuszy() { return NazwaOOXML(u"/spreadsheetml/2006/main"); }
inline QString PrzestrzenRelacji() { return NazwaOOXML(u"/officeDocument/2006/relationships"); }

// The whole part stands on one line behind the declaration.
class TZapisywaczXML_XSLX : public TZapisywaczXML {
public:
    explicit TZapisywaczXML_XSLX(TStream& strumien);

    void ZapiszTekst(QStringView tekst) override;               // without the control characters that XML cannot hold
    void PrzygotujIDObiektow(const TObiektBazowy&) override {}  // no part has references

protected:
    QByteArray DajNaglowekXML() const override;
};

// In the mode tzxWierszowy, rows are only passed over, to be read one by one later.
class TOdczytywaczXML_XLSXBazowy : public TOdczytywaczXML {
public:
    TOdczytywaczXML_XLSXBazowy(TStream& strumien, TTypZapisuXML tryb, int poIluPustych);

    void OdczytanoWiersz(bool niepusty);

    int PoIluPustych;  // so many empty rows in a row end the reading; 0: no number of them does
    int IlePustych = 0;
};

// ---- For rows and cells, which read their XML by themselves.

// Calls the function with the name of each attribute, while the parser stands at its value. A name of more than one
// letter is given as 0. The function answers whether it has read the value.
template<class TFunkcja> void DlaAtrybutow(TOdczytywaczXML& odczytywacz, TFunkcja funkcja) {
    TQVParser& parser = *odczytywacz.Parser;
    while (parser.Token() == toSymbol) {
        const char litera = parser.TokenStringLength() == 1 ? char(parser.TokenView()[0] | 0x20) : '\0';
        parser.NextToken();
        parser.ExpectToken('=');
        parser.CheckToken(toBajty);
        if (!funkcja(litera)) parser.NextToken();
    }
}

// The same for the elements inside; those that the function does not read are passed over.
template<class TFunkcja>
void DlaElementow(
    const TObiektBazowy& obiekt, TOdczytywaczXML& odczytywacz, QByteArrayView nazwaObiektu, TFunkcja funkcja) {
    while (odczytywacz.NastepnyElement(nazwaObiektu)) {
        const QByteArray nazwa = odczytywacz.Parser->TokenString();
        odczytywacz.Parser->NextToken();
        if (!funkcja(nazwa)) odczytywacz.PominElementXML(obiekt, nazwa);
    }
}

// Documents may give all their elements a prefix.
inline bool JestElementem(QByteArrayView nazwa, QByteArrayView szukana) {
    return nazwa.sliced(nazwa.indexOf(':') + 1).compare(szukana, Qt::CaseInsensitive) == 0;
}
