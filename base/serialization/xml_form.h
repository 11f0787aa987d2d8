// Both sides of the XML form.
//
//     <?xml version="1.0" encoding="utf-8" ?>
//     <Faktura Numer="F/1" RefGlowny="1">
//     <Towary ID="1" KodCN="01020304"/>
//     <Towary KodCN="05060708"/>
//     </Faktura>
#pragma once

#include "base/serialization/id_writer.h"
#include "base/serialization/namespaces.h"
#include "base/serialization/reader.h"
#include <optional>

QString NazwaElementuKlasy(const TKlasa& klasa);  // "Faktura" for TFaktura

enum TTypZapisuXML : quint8 {
    tzxDomyslny,   // the standard one
    tzxWierszowy,  // plain fields are elements, except those that their class makes attributes
    tzxStandard,   // plain fields are attributes
    // The same for other systems: Booleans are 1 and 0, control characters are dropped, texts of lists are attributes,
    // fractions are written without an exponent, and a nested object that writes no field has no element.
    tzxVizovo,  // elements of lists tell their position: PozId="1"
    tzxOSOZ,    // ItemId="1"
    tzxECS,
};
QByteArrayView NazwaPozycji(TTypZapisuXML typ);  // empty: elements have none

// What a field becomes in the element of its object. The field "_Value_" is the text of the element.
enum TMiejsceWXML : quint8 { mxAtrybut, mxElement, mxPodobiekt, mxTresc };
struct TPoleXML {
    int NrPola;
    TMiejsceWXML Miejsce;
    const TPole* Pole;
    const TPlanPola* Plan;  // none: the class has to be asked
};

class TZapisywaczXML : public TZapisywaczTekstuZRef {
public:
    using TZapisywaczTekstuZRef::TZapisywaczTekstuZRef;

    TTypZapisuXML TypZapisuXML = tzxStandard;
    TTypKodowaniaXML KodowanieXML = tkxUTF8;
    QString SzablonXSL;             // a file, an address, or the whole line
    bool Znormalizowany = false;    // escaped as canonical XML does it
    bool BezPomijanych = false;     // without the fields that their class leaves out of such documents
    bool ZapisujPustyCzas = false;  // dates tell the time 00:00:00, too

    void ZapiszObiekt(const TObiektBazowy& obiekt, QByteArrayView naglowek = {}) override;
    bool CzyZapisacPoleObiektu(const TObiekt& obiekt, int nrPola) override;
    using TPolaXML = QVarLengthArray<TPoleXML, 32>;
    TPolaXML DajPolaDoZapisu(const TObiekt& obiekt);  // in their order; references only to objects of the document

    // ---- For objects, lists and fields. A value looks the same in an attribute and in an element.
    void ZapiszTekst(QStringView tekst) override;
    void ZapiszBajty(QByteArrayView bajty) override;
    void ZapiszBoolean(bool wartosc) override;
    void ZapiszDouble(double liczba) override;
    QByteArray Przekoduj(QStringView tekst) const;  // in the document's encoding, without escaping

    // One value of a list: <Kody>a</Kody>, or <Kody PozId="1" Txt="a"/>. The second and the following stand on a
    // line of their own. nrElementu counts from 0.
    void ZapiszElementListy(QByteArrayView nazwa, int nrElementu, QStringView tekst);

    // ---- For whoever writes a start tag.
    QByteArray PozIdObiektu;                          // an attribute for the next one
    QByteArray AtrybutPozycji(int nrElementu) const;  // from 0; empty when this layout has none

    // How the names of an object begin: that of its element, of its attributes and of its plain fields.
    struct TPrefiksy {
        QByteArray Elementu, Atrybutow, Pol;
    };
    TPrefiksy DajPrefiksy(const TObiekt& obiekt) const;
    void ZapiszNazwe(QByteArrayView prefiks, QByteArrayView nazwa);
    void ZapiszPrzestrzenNazw(const TObiektBazowy& obiekt);  // once for each document
    void ZapiszIDObiektu(const TObiektBazowy& obiekt, QByteArrayView prefiks = {});

    void ZapiszNaglowekPliku();
    void PrzygotujIDObiektow(const TObiektBazowy& korzen) override;

protected:
    virtual QByteArray DajNaglowekXML() const;  // %s is the encoding

private:
    bool DlaInnychSystemow() const { return TypZapisuXML >= tzxVizovo; }
    bool MaCoZapisac(const TPole* pole);
    TMiejsceWXML MiejscePola(const TObiekt& obiekt, int nrPola, const TPlanPola* plan) const;
    void NapotkanoObiekt(const TObiekt& obiekt) override;
    void UstalPrefiksy(const TObiekt* korzen);
    bool MaAtrybut(const TObiekt& obiekt, const QByteArray& nazwa);

    TListaPrzestrzNazwXML FPrzestrzNazw;
    bool FPrzestrzZapisana = false;
};

// Bytes that are no UTF-8, though the document says so: the text to take for them, if any.
using TFunBlednyUTF8 = std::function<std::optional<QString>(const QByteArray& bajty)>;

// Objects and lists read their elements themselves. They get the parser behind the name in the start tag, and leave it
// at the ">" that ends the element: what follows may be a text, and tokens would cut it. So the last step is
// Parser->CheckToken('>'), without going on.
//
// Plain fields find their value as one token and go past it, as in the text form.
class TOdczytywaczXML : public TOdczytywaczTekstuZRef {
public:
    explicit TOdczytywaczXML(TZrodloTekstu zrodlo, TStringCache* stringCache = nullptr);

    TTypZapisuXML TypZapisuXML = tzxStandard;
    TTypKodowaniaXML KodowanieXML = tkxUTF8;  // when the document does not tell its own
    TFunBlednyUTF8 OnBlednyUTF8;              // none: an error
    TStringList* CoPominieto = nullptr;       // gets the paths of what the classes do not know

    bool WczytajObiekt(TObiektBazowy& obiekt) override;

    // ---- For objects, lists and fields.
    QByteArray WczytajTekstAnsi() override;  // as it stands in the document
    QString WczytajTekst() override;
    QString WczytajTekstWide() override;  // UTF-8 or Windows-1250, unless the document names a code page
    void PominTekstAnsi();                // goes past the value of an attribute

    // Goes on to the next element inside of the one that bears this name: true with the parser at the name of the
    // next one, false at the end. It begins behind the attributes, and goes on where the inner one ended.
    struct TTresc {
        QString Tekst;  // between the elements
        bool Wide = false;
        bool SaElementy = false;
    };
    bool NastepnyElement(QByteArrayView nazwa, TTresc* tresc = nullptr);  // without tresc a text counts as skipped
    bool JestPustyElement();                                              // goes past "/"
    void ZakonczElement(QByteArrayView nazwa);                            // behind a value: "</nazwa>" must follow

    // The content up to the end tag, elements inside of it as they are written; or the whole element.
    QString WczytajTrescPodpola(QByteArrayView nazwa, bool wide = false);
    QString WczytajElementJakoTekst(bool wide = false);  // from its name on

    // The text of an element as one token, like the value of an attribute.
    void WczytajTrescProsta(bool zOdstepami);

    // One value of a list, whichever way the document lays it out. Another value may have its place already;
    // places before it may be free.
    struct TElementListy {
        int Miejsce = 0;  // from 0
        QString Tekst;
    };
    TElementListy WczytajElementListy(QByteArrayView nazwa, int ileJest, bool wide = false);

    // The place of an element that tells it by an attribute PozId or ItemId; from "=" on. An error when too many
    // places would stay free.
    int WczytajPozycje(int ileJest);
    int MiejsceWgPozycji(qint64 pozycja, int ileJest);
    int PozListy = 0;  // such an attribute that stood among the others

    // What a class does not know is counted, and listed in CoPominieto.
    void PominAtrybutXML(const TObiektBazowy& obiekt, QByteArrayView nazwa);  // from "=" on
    void PominElementXML(const TObiektBazowy& obiekt, QByteArrayView nazwa);  // from behind its name on
    void PominAtrybuty();                                                     // up to "/" or ">", without counting

    QAnyStringView NazwaWDokumencie();  // of the element or attribute where the parser stands; for this moment
    QString Przekoduj(QByteArrayView bajty) const;
    static void KorygujTrescWyjatku(QString& tekst, const QString& nazwaPola);  // tells which field was being read

    void WczytajNaglowekXML();  // up to the name of the root, or to the end of the input
    void PominDodatki();        // the same behind a root

private:
    QString Dekoduj(QByteArrayView bajty, bool wide) const;
    QString DekodujToken(bool wide) const;
    QString WczytajWartosc(bool wide);
    void DodajTresc(QByteArrayView tekst, TTresc* tresc);
    QByteArray WczytajDo(QByteArrayView koniec);
    QByteArray WczytajDodatek();
    void PominDeklaracje(char znak);
    QByteArray WczytajZnacznik();
    void WczytajTypKodowaniaTekstu();
    void KoniecElementu(QByteArrayView nazwa);
    void PominTrescElementu(QByteArrayView nazwa);

    QString FNazwa;
    bool FPodanoKodowanie = false;  // by the document itself
    int FWolneMiejsca = 1'000'000;  // so many places of lists may the positions of a document leave free
};
