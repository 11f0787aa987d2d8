// The rejection of a message by a customs platform. NazwaSystemuWydajacego tells which system has issued it.
#pragma once

#include "base/model/lists/lists.h"

class TOdrzKomDokument : public TObiekt {
    KLASA(TOdrzKomDokument, TObiekt);
    POLE(0, xmlns, TPoleString);
    POLE(1, Typ, TPoleString, .rozmiar = 6);
    POLE(2, Skrot, TPoleString, .rozmiar = 100);
    POLE(3, Tresc, TPoleString, .rozmiar = 6);
    POLE(4, NrWlasny, TPoleString);
};

class TOdrzKomWskaznikXpath : public TObiekt {
    KLASA(TOdrzKomWskaznikXpath, TObiekt);
    // The path is the text inside the element, as in <WskaznikXpath>/a/b</WskaznikXpath>, and not
    // an attribute.
    POLE(0, Xpath, TPoleString, .poprzNazwa = u"_Value_");
};

class TListaOdrzKomWskaznikXpath : public TListaTyp<TOdrzKomWskaznikXpath> {
    LISTA(TListaOdrzKomWskaznikXpath);
};

// One text in one language. Jezyk may be missing, and the gathering of texts does not look at it.
class TOdrzKomInformacjaTresc : public TObiekt {
    KLASA(TOdrzKomInformacjaTresc, TObiekt);
    POLE(0, Tekst, TPoleString, .rozmiar = 100);
    POLE(1, Jezyk, TPoleString, .rozmiar = 2);
};

class TListaOdrzKomInformacjaTresc : public TListaTyp<TOdrzKomInformacjaTresc> {
    LISTA(TListaOdrzKomInformacjaTresc);
};

// One piece of information, which may point to several places and carry several texts. A piece
// without texts is passed over by WpiszTrescBledowDoStrings.
class TOdrzKomInformacja : public TObiekt {
    KLASA(TOdrzKomInformacja, TObiekt);
    POLE(0, xmlns, TPoleString);
    POLE(1, Rodzaj, TPoleString, .rozmiar = 20);
    PODOBIEKT(2, WskaznikXpath, TListaOdrzKomWskaznikXpath);
    PODOBIEKT(3, Tresc, TListaOdrzKomInformacjaTresc);

    // Gives "Informacja" as the element name for -1, since the class is named differently.
    QString AliasXMLPolaNr(int nrPola) const override;
};

class TListaOdrzKomInformacja : public TListaTyp<TOdrzKomInformacja> {
    LISTA(TListaOdrzKomInformacja);

    // The list is emptied first. The texts keep the order of the message.
    bool WpiszTrescBledowDoStrings(TStringList& lista) const;  // the texts of all languages; whether there are any
};

// The root of the message: one Dokument and any number of entries in Informacja. The namespace
// declarations are ordinary fields, so they are read and kept like other attributes.
class TOdrzucenieKomunikatu : public TObiekt {
    KLASA(TOdrzucenieKomunikatu, TObiekt);
    POLE(0, NazwaSystemuWydajacego, TPoleString, .rozmiar = 10);
    POLE(1, IdentyfikatorECIPSEAP, TPoleString, .rozmiar = 40);
    POLE(2, NumerIdentyfikacyjny, TPoleString, .rozmiar = 40);
    // The attribute's name contains "ą", so it is given apart from the field's.
    POLE(3, NazwaPodmiotuWydajacego, TPoleString, .rozmiar = 100, .xml = u"NazwaPodmiotuWydającego");
    POLE(4, DataDoreczenia, TPoleDateTime);
    POLE(5, DataWytworzenia, TPoleDateTime);
    // A name with a colon cannot be a C++ identifier, so the field has a short name and the full
    // one stands in .xml. The same goes for the three prefixed declarations below.
    POLE(6, schemaLocation, TPoleString, .rozmiar = 72, .xml = u"xsi:schemaLocation");
    POLE(7, xmlns, TPoleString, .rozmiar = 28);
    POLE(8, n2, TPoleString, .rozmiar = 47, .xml = u"xmlns:n2");
    POLE(9, ds, TPoleString, .rozmiar = 34, .xml = u"xmlns:ds");
    POLE(10, xsi, TPoleString, .rozmiar = 41, .xml = u"xmlns:xsi");
    PODOBIEKT(11, Dokument, TOdrzKomDokument);
    PODOBIEKT(12, Informacja, TListaOdrzKomInformacja);

    // Compares the beginning only, whereas WydanePrzezAES needs the whole name. An empty name
    // gives false in both.
    bool WydanePrzezAIS() const { return NazwaSystemuWydajacego().startsWith(u"AIS"); }  // also AIS-ICS
    bool WydanePrzezAES() const { return NazwaSystemuWydajacego() == u"AES"; }
};
