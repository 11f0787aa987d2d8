// Whole objects in files. What composite.h has for texts takes the same options.
//
//     ZapiszWPlikuXML(deklaracja, u"D1.xml"_s, {.SzablonXSL = u"dok.xsl"_s});
//     const bool wszystko = WczytajZPlikuXML(deklaracja, u"D1.xml"_s);
//
// A file gets its new content only when all of it is written. Errors name the file. Reading answers whether everything
// was understood; after an error the object has the data that it had before, in new parts.
#pragma once

#include "base/serialization/json_form.h"
#include "base/serialization/xml_form.h"

struct TOpcjeXML {
    TTypZapisuXML TypZapisu = tzxDomyslny;
    TTypKodowaniaXML TypKodowania = tkxDomyslny;
    QString SzablonXSL = {};
    bool BezPolPomijanych = false;
    bool ZChwilowymi = false;  // with the fields that their class does not store
};
struct TOpcjeOdczytuXML {
    TTypZapisuXML TypZapisu = tzxDomyslny;
    TTypKodowaniaXML TypKodowania = tkxDomyslny;  // of a document that does not tell its own
    TFunBlednyUTF8 OnBlednyUTF8 = {};
};
void ZapiszWPlikuXML(const TObiektBazowy& obiekt, const QString& nazwaPliku, const TOpcjeXML& opcje = {});
bool WczytajZPlikuXML(TObiektBazowy& obiekt, const QString& nazwaPliku, const TOpcjeOdczytuXML& opcje = {});

struct TOpcjeJSON {
    bool PominZapisTypu = false;
    bool ZChwilowymi = false;
    TFunCzyZapisac CzyZapisacPole = {};
};
void ZapiszWPlikuJSON(const TObiektBazowy& obiekt, const QString& nazwaPliku, const TOpcjeJSON& opcje = {});
bool WczytajZPlikuJSON(TObiektBazowy& obiekt, const QString& nazwaPliku);

// An object that the library carries: the text form in the Qt resource :/constants/NAZWA.
bool WczytajStalaRES(TObiektBazowy& obiekt, const QString& nazwaStalej);  // EResNotFound

// ---- Object files: an identifier, then the object in one of the forms, maybe compressed and enciphered.
//
//     const TOpcjePliku opcje = {.Forma = fpTekst, .Identyfikator = "QVUST", .Skompresowany = true, .Haslo = haslo};
//     ZapiszWPliku(ustawienia, u"ustawienia.qvu"_s, opcje);
//     WczytajZPliku(ustawienia, u"ustawienia.qvu"_s, opcje);

enum TFormaPliku {
    fpBinarna,
    fpTekst,
    fpXML,    // has no identifier
    fpZasob,  // the text form as an entry of a compiled resource; the identifier is its name
    fpJSON,
};

struct TOpcjePliku {
    TFormaPliku Forma = fpBinarna;
    QByteArray Identyfikator = {};  // a plain word, which stays readable; reading refuses files that begin otherwise
    bool Skompresowany = false;
    // None: not enciphered. Older files may have an empty one, which means the key of this installation.
    std::optional<QByteArray> Haslo = {};

    bool WszystkiePola = false;  // also those that their class does not store
    bool TekstyAnsi = false;     // binary form: texts in Windows-1250; files with an identifier tell it themselves
    bool Wierszowy = false;      // XML form: tzxWierszowy
    QString SzablonXSL = {};
    TTypKodowaniaXML TypKodowania = tkxDomyslny;  // for reading XML that does not tell its own
};
void ZapiszWPliku(const TObiektBazowy& obiekt, const QString& nazwaPliku, const TOpcjePliku& opcje);
void ZapiszWPliku(const TObiektBazowy& obiekt, TStream& plik, const TOpcjePliku& opcje);
bool WczytajZPliku(TObiektBazowy& obiekt, const QString& nazwaPliku, const TOpcjePliku& opcje);
bool WczytajZPliku(TObiektBazowy& obiekt, TStream& plik, const TOpcjePliku& opcje);

// For readers of files: when `wczytaj` fails, the object gets its data back.
bool WczytajLubPrzywroc(TObiektBazowy& obiekt, const std::function<bool()>& wczytaj);
