// IE44, the remarks on unloading.
#pragma once

#include "base/model/lists/lists.h"
#include "customs/messages/transit/headers.h"

class TIE44ListaDokumentWymaganyWPT;
class TIE44ListaKontener;
class TIE44ListaOpakowanie;
class TIE44ListaTowar;
class TIE44ListaTowarWrazliwy;
class TIE44ListaWK;
class TIE44OpcjeEdycji;
class TIE44Przedstawiciel;
class TIE44Transport;
class TIE44UC;
class TIE44UpowaznionyOdbiorca;
class TIE44UwagiDoRozladunku;
class TIE44UwagiRozladunkowe;
class TIE44ZamknieciaCelne;

// The own number and the MRN have a place both in Naglowek and in UwagiRozladunkowe, and the form
// decides which is used for sending. Corrections are made in UwagiRozladunkowe and moved by
// UstawDaneNCTS1LUB2.
class TIE44 : public TObiekt {
    KLASA(TIE44, TObiekt);
    POLE(0, xmlns, TPoleString);
    // The XML name is given separately, since a colon cannot be part of a C++ name.
    POLE(1, typyxmlns, TPoleString, .xml = u"xmlns:typy");
    POLE(2, EmailPodmiotu, TPoleString, .rozmiar = 70);
    PODOBIEKT(3, Naglowek, TNaglowekMrnKanalZwrotny);
    PODOBIEKT(4, UwagiRozladunkowe, TIE44UwagiRozladunkowe);
    PODOBIEKT(5, OpcjeEdycji, TIE44OpcjeEdycji, .zapisywane = false);
    // Chooses the form: the root name, the prefix of nested elements and the expected beginning of
    // the own number depend on it. It is not written to XML.
    POLE(6, DoPUESC, TPoleBoolean, .pomijaneWXML = true);

    bool DokumentPoprawny(bool pokazInfo, bool pytajOIgnorowanieBledow);  // errors are always shown
    // Reads DoPUESC at the moment of the call, so set the flag first and call this before writing.
    // Changing the flag alone does not move the numbers.
    void UstawDaneNCTS1LUB2() { UstawFormeNCTS(*this, DoPUESC(), u"IE44w2r0.xsd", u"/schematy/NCTS2/IE044/2013/10/"); }
    // Reading XML calls this by itself. Call it again when a message already prepared for sending
    // is to be corrected.
    void PrzepiszDaneNCTS2DoNCTS() { PrzepiszNaglowekNCTSDoTresci(*this); }
    // Use this instead of reading one of the two MRN fields, because the form decides which of
    // them is filled.
    QString DajNrMRN() const { return DajMRNKomunikatuNCTS(*this); }

    void WczytajXMLCalosc(TOdczytywaczXML& odczytywacz) override;
    void WykonajOdczytTekstowy(TOdczytywaczTekstu& odczytywacz) override;
    QString AliasXMLPolaNr(int nrPola) const override;
    bool MoznaCzytacDaneTypu(QStringView nazwaTypu) const override;
    using TObiekt::PrzytnijPolaWgRozm;
    // The default argument is repeated because C++ takes it from the class through which the call
    // is made. The using line keeps the base's other overloads visible, which this declaration
    // would hide.
    void PrzytnijPolaWgRozm(
        bool trymuj, bool usunObceZnaki, bool doLinii, const TProcCoPrzycieto& coPrzycieto = {}) override;
};

class TIE44OpcjeEdycji : public TObiekt {
    KLASA(TIE44OpcjeEdycji, TObiekt);
    POLE(0, BylyZnakiTransp, TPoleBoolean);
    POLE(1, BylKrajTransp, TPoleBoolean);
    POLE(2, BylaLiczbaOpak, TPoleBoolean);
};

// The content of the message and the place where DokumentPoprawny looks for the numbers, in both
// forms.
class TIE44UwagiRozladunkowe : public TObiekt {
    KLASA(TIE44UwagiRozladunkowe, TObiekt);
    // The size equals the length that SprawdzNumeryNCTS demands, as does that of the MRN; change
    // them together.
    POLE(0, NrWlasny, TPoleString, .rozmiar = 14);
    POLE(1, MRN, TPoleString, .rozmiar = 18);
    POLE(2, LiczbaPozycji, TPoleSmallint);
    POLE(3, LiczbaOpakowan, TPoleInteger);
    // Rounded on trimming, like the corrected mass in a DI remark for box 35. It must be above
    // zero.
    POLE(4, MasaBrutto, TPoleDouble);
    PODOBIEKT(5, UwagiDoRozladunku, TIE44UwagiDoRozladunku);
    PODOBIEKT(6, ZamknieciaCelne, TIE44ZamknieciaCelne);
    PODOBIEKT(7, UC, TIE44UC);
    PODOBIEKT(8, UpowaznionyOdbiorca, TIE44UpowaznionyOdbiorca);
    PODOBIEKT(9, Transport, TIE44Transport);
    // The check of the message allows up to 1000 items.
    PODOBIEKT(10, Towar, TIE44ListaTowar);
    // Remarks on the declaration as a whole; those on a single item are in TIE44Towar.
    PODOBIEKT(11, WK, TIE44ListaWK);
    // Optional, but if given it must be an even number from 02 to 20 written with two digits.
    POLE(12, TIRStrona, TPoleString, .rozmiar = 2);
    POLE(13, TIRRozladunek, TPoleString, .rozmiar = 3);

    void UstawNiepuste(int nrPola, bool niepuste) override;  // an own number 24IE44x... becomes 24IE044...
};

// What the remarks on an item make of it.
enum TTypTowaruIE44 : quint8 {
    // The values are indexes into the table of codes in UstawTypTowaru, and the last one is the
    // limit tested there. A new type has to be added in both places.
    ttBezUwag,
    ttOryginalny,  // the remark OR
    ttZRoznicami,  // DI
    ttNowy,        // NE
    ttBrakujacy,   // nothing is told of the goods
    ttZInnaUwaga,  // OT
};

// An item whose type depends on its own fields and on the codes in its WK.
class TIE44Towar : public TObiekt {
    KLASA(TIE44Towar, TObiekt);
    // Derived and not saved, so it has to be worked out again after reading.
    POLE(0, TypTowaru, TPoleByte, .zapisywane = false);
    POLE(1, SposobUtwTowaru, TPoleByte, .zapisywane = false);
    // The one field that UstawTypTowaru keeps when the goods are marked as missing.
    POLE(2, PozId, TPoleSmallint);
    POLE(3, OpisTowaru, TPoleWideString, .rozmiar = 280);
    POLE(4, KodTowarowy, TPoleString, .rozmiar = 10);
    POLE(5, MasaBrutto, TPoleDouble);
    POLE(6, MasaNetto, TPoleDouble);
    PODOBIEKT(7, TowarWrazliwy, TIE44ListaTowarWrazliwy);
    PODOBIEKT(8, Opakowanie, TIE44ListaOpakowanie);
    PODOBIEKT(9, Kontener, TIE44ListaKontener);
    PODOBIEKT(10, DokumentWymaganyWPT, TIE44ListaDokumentWymaganyWPT);
    PODOBIEKT(11, WK, TIE44ListaWK);

    bool DokumentPoprawny(bool pokazInfo, bool pytajOIgnorowanieBledow);  // errors are always shown
    void UstawTypTowaru(quint8 typ);  // changes the remarks to those of this TTypTowaruIE44
    // To be called after the description or the remarks were changed directly, as setting those
    // fields does not touch TypTowaru.
    void OdswiezTypTowaru();

    using TObiekt::PrzytnijPolaWgRozm;
    void PrzytnijPolaWgRozm(
        bool trymuj, bool usunObceZnaki, bool doLinii, const TProcCoPrzycieto& coPrzycieto = {}) override;
};

class TIE44ListaTowar : public TListaTyp<TIE44Towar> {
    LISTA(TIE44ListaTowar);

    // One more than the number of the last item, or 1 for an empty list.
    int WyznaczPozIDTowaru() const;  // for the next item
};

// A remark. With the code DI, Wskaznik names the box whose value is corrected.
class TIE44WK : public TObiekt {
    KLASA(TIE44WK, TObiekt);
    // The codes used here are OR, DI, NE and OT; OdswiezTypTowaru reads the type of an item from
    // them.
    POLE(0, Kod, TPoleString, .rozmiar = 2);
    POLE(1, Uwagi, TPoleString, .rozmiar = 140);
    POLE(2, Wskaznik, TPoleString, .rozmiar = 35);
    // Text, because the corrected box need not hold a number. A mass is brought to a form such as
    // 1200.5 when the message is trimmed.
    POLE(3, PoprawionaWartosc, TPoleString, .rozmiar = 27);

    bool DokumentPoprawny(bool pokazInfo, bool pytajOIgnorowanieBledow);  // errors are always shown
};

class TIE44ListaWK : public TListaTyp<TIE44WK> {
    LISTA(TIE44ListaWK);

    // Null when no remark has this code and this box. The remark stays in the list, so the pointer
    // must not outlive it there.
    TIE44WK* OstatniaUwaga(const QString& kod, const QString& wskaznik) const;
    // Returns whether there was such a remark; without one poprWart is not touched.
    bool DajPoprWartDla(const QString& kod, const QString& wskaznik, QString& poprWart) const;
};

class TIE44UwagiDoRozladunku : public TObiekt {
    KLASA(TIE44UwagiDoRozladunku, TObiekt);
    POLE(0, RozladunekZakonczony, TPoleBoolean);
    POLE(1, DataRozladunku, TPoleDateTime);
    // Says that there is nothing to remark. It then forbids items and remarks in the message, and
    // when false, at least one of them is required.
    POLE(2, Zgodnosc, TPoleBoolean);
    // Must be set when Zgodnosc is set and seals are entered.
    POLE(3, StanZamkniecPrawidlowy, TPoleBoolean);
    POLE(4, Uwagi, TPoleString, .rozmiar = 350);
};

class TIE44UC : public TObiekt {
    KLASA(TIE44UC, TObiekt);
    POLE(0, UCPrzedstawienia, TPoleString, .rozmiar = 8);
};

class TIE44Transport : public TObiekt {
    KLASA(TIE44Transport, TObiekt);
    POLE(0, Znaki, TPoleString, .rozmiar = 27);
    POLE(1, Kraj, TPoleString, .rozmiar = 2);
};

// The names of the address fields are a contract with SprawdzAdresOdbiorcyNCTS, a template that
// finds them by name; renaming one breaks its compilation.
class TIE44UpowaznionyOdbiorca : public TObiekt {
    KLASA(TIE44UpowaznionyOdbiorca, TObiekt);
    POLE(0, Nazwa, TPoleString, .rozmiar = 35);
    POLE(1, UlicaNumer, TPoleString, .rozmiar = 35);
    POLE(2, KodPocztowy, TPoleString, .rozmiar = 9);
    POLE(3, Miejscowosc, TPoleString, .rozmiar = 35);
    POLE(4, Kraj, TPoleString, .rozmiar = 2);
    POLE(5, TIN, TPoleString, .rozmiar = 17);
    // The name given here is that of the newer form; AliasXMLPolaNr adapts it to the older.
    PODOBIEKT(6, Przedstawiciel, TIE44Przedstawiciel, .xml = u"typy:Przedstawiciel");

    QString AliasXMLPolaNr(int nrPola) const override;  // without the prefix in a message of the older form
};

class TIE44Przedstawiciel : public TObiekt {
    KLASA(TIE44Przedstawiciel, TObiekt);
    POLE(0, TIN, TPoleString);
};

class TIE44TowarWrazliwy : public TObiekt {
    KLASA(TIE44TowarWrazliwy, TObiekt);
    POLE(0, Kod, TPoleString, .rozmiar = 2);
    // Required, and rounded to as many places as the masses.
    POLE(1, Ilosc, TPoleDouble);

    bool DokumentPoprawny(bool pokazInfo, bool pytajOIgnorowanieBledow);  // errors are always shown

    using TObiekt::PrzytnijPolaWgRozm;
    void PrzytnijPolaWgRozm(
        bool trymuj, bool usunObceZnaki, bool doLinii, const TProcCoPrzycieto& coPrzycieto = {}) override;
};

class TIE44ListaTowarWrazliwy : public TListaTyp<TIE44TowarWrazliwy> {
    LISTA(TIE44ListaTowarWrazliwy);
};

// Rodzaj decides which counts may be given: neither for goods in bulk, only IloscSztuk for NE, and
// LiczbaOpakowan together with Znaki for the other kinds.
class TIE44Opakowanie : public TObiekt {
    KLASA(TIE44Opakowanie, TObiekt);
    POLE(0, Rodzaj, TPoleString, .rozmiar = 3);
    POLE(1, Znaki, TPoleString, .rozmiar = 42);
    POLE(2, LiczbaOpakowan, TPoleInteger);
    POLE(3, IloscSztuk, TPoleInteger);

    bool DokumentPoprawny(bool pokazInfo, bool pytajOIgnorowanieBledow);  // errors are always shown
};

class TIE44ListaOpakowanie : public TListaTyp<TIE44Opakowanie> {
    LISTA(TIE44ListaOpakowanie);
};

class TIE44DokumentWymaganyWPT : public TObiekt {
    KLASA(TIE44DokumentWymaganyWPT, TObiekt);
    POLE(0, Kod, TPoleString, .rozmiar = 4);
    POLE(1, Nr, TPoleString, .rozmiar = 35);
    POLE(2, Uwagi, TPoleString, .rozmiar = 26);

    bool DokumentPoprawny(bool /*pokazInfo*/, bool /*pytajOIgnorowanieBledow*/) { return true; }  // any will do
};

class TIE44ListaDokumentWymaganyWPT : public TListaTyp<TIE44DokumentWymaganyWPT> {
    LISTA(TIE44ListaDokumentWymaganyWPT);

    // The result says whether a document with this code exists; if not, nrDok keeps its earlier
    // text.
    bool DajNrDokOKOdzie(QString& nrDok, const QString& kod) const;  // of the last one
};
