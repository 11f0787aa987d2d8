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
