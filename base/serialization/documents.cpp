/*
 * Turns objects into text, XML or JSON, in strings and in files, reads XML and JSON back, and
 * computes a checksum of the binary form. The overloads of Ustaw copy the options into a writer or
 * reader before it starts. JakoTekstObiektu then runs the writer for the forms kept in memory,
 * while the file functions let it write straight to the stream. Files are read through
 * WczytajDokument, which gives the object its data back on failure and adds the place in the file
 * to the error.
 */
#include "base/serialization/documents.h"
#include "base/core/format_settings.h"
#include "base/core/number_text.h"
#include "base/crypto/checksum_stream.h"
#include "base/system/files.h"
#include <QDir>

// Takes the writer by its base class, so the XML and JSON writers go through here too. Their
// options have to be set before the call, because the writing happens in it.
static QByteArray JakoTekstObiektu(const TObiektBazowy& obiekt, TZapisywaczTekstu& zapisywacz) {
    zapisywacz.ZapiszObiekt(obiekt);
    return zapisywacz.Cel.DajWynik();
}

// ---- The text form, and checksums of the binary one.

QByteArray TObiektBazowy::JakoQVAnsiStringPol(const TFunCzyZapisac& czyZapisacPole) const {
    const TBlokada blokada(*this);
    // Asks about the object as a whole and not about `czyZapisacPole`: an object whose only values
    // are in fields left out still goes to the writer.
    if (!PoleNiepuste(-1)) return {};
    TZapisywaczTekstu zapisywacz;
    zapisywacz.CzyZapisacPole = czyZapisacPole;
    return JakoTekstObiektu(*this, zapisywacz);
}

QByteArray TObiektBazowy::JakoQVAnsiStringZChwilowymi(bool zawszeNazwaKlasy) const {
    const TBlokada blokada(*this);
    if (!PoleNiepuste(-1)) return zawszeNazwaKlasy ? "object " + Klasa().Nazwa().toLatin1() + " end" : QByteArray();
    TZapisywaczTekstu zapisywacz;
    zapisywacz.ZapisWszystkichPol = true;
    return JakoTekstObiektu(*this, zapisywacz);
}

// The writer sends the binary form into a stream that yields its checksum. Different data can
// share a number, so equal results do not prove that two objects are equal.
int TObiektBazowy::DajWyroznikObiektu(const TFunCzyZapisac& czyZapisacPole) const {
    TQVCRCStream suma;
    TZapisywaczDanych zapisywacz(suma);
    zapisywacz.CzyZapisacPole = czyZapisacPole;
    zapisywacz.ZapiszObiekt(*this);
    return suma.DataCRC();
}

bool WczytajStalaRES(TObiektBazowy& obiekt, const QString& nazwaStalej) {
    // Going through the directory lets the name match in any case; opening the path directly would
    // need the exact spelling.
    for (const QFileInfo& zasob : QDir(u":/constants"_s).entryInfoList(QDir::Files)) {
        if (zasob.fileName().compare(nazwaStalej, Qt::CaseInsensitive) != 0) continue;
        TFileStream strumien(zasob.filePath(), fmOpenRead);
        return obiekt.WczytajTekstowo(strumien);
    }
    throw EResNotFound(Format(u"Resource %s not found", {nazwaStalej}));
}

QString TObiektBazowy::DrzewoObiektu(int rozmiarAkapitu, int typZapisu) const {
    const auto drzewo = [&](TZapisywaczTekstu&& zapisywacz) {
        zapisywacz.ZapisWszystkichPol = true;
        zapisywacz.PominAkapity = false;
        // Kept in eight bits, so the size has to lie between 0 and 255, where 0 asks for the
        // default of 2.
        zapisywacz.RozmAkapitu = quint8(rozmiarAkapitu ? rozmiarAkapitu : 2);
        return QString::fromUtf8(JakoTekstObiektu(*this, zapisywacz));
    };
    switch (typZapisu) {
    case 1: return drzewo(TZapisywaczTekstu());
    case 2: return drzewo(TZapisywaczXML());
    case 4: return drzewo(TZapisywaczJSON());
    // An unknown form, 3 among them, gives this message as the result and throws nothing.
    default: return u"błędne użycie metody"_s;
    }
}

// ---- XML and JSON.

static void Ustaw(TZapisywaczXML& zapisywacz, const TOpcjeXML& opcje) {
    zapisywacz.TypZapisuXML = opcje.TypZapisu;
    zapisywacz.KodowanieXML = opcje.TypKodowania;
    zapisywacz.SzablonXSL = opcje.SzablonXSL;
    zapisywacz.BezPomijanych = opcje.BezPolPomijanych;
    zapisywacz.ZapisWszystkichPol = opcje.ZChwilowymi;
}

static void Ustaw(TZapisywaczJSON& zapisywacz, const TOpcjeJSON& opcje) {
    zapisywacz.PominZapisTypu = opcje.PominZapisTypu;
    zapisywacz.CzyZapisacPole = opcje.CzyZapisacPole;
    zapisywacz.ZapisWszystkichPol = opcje.ZChwilowymi;
}

static void Ustaw(TOdczytywaczXML& odczytywacz, const TOpcjeOdczytuXML& opcje) {
    odczytywacz.TypZapisuXML = opcje.TypZapisu;
    odczytywacz.KodowanieXML = opcje.TypKodowania;
    odczytywacz.OnBlednyUTF8 = opcje.OnBlednyUTF8;
}

QByteArray TObiektBazowy::ZapiszWStringuXML(const TOpcjeXML& opcje) const {
    TZapisywaczXML zapisywacz;
    Ustaw(zapisywacz, opcje);
    return JakoTekstObiektu(*this, zapisywacz);
}

QByteArray TObiektBazowy::ZapiszWStringuJSON(const TOpcjeJSON& opcje) const {
    TZapisywaczJSON zapisywacz;
    Ustaw(zapisywacz, opcje);
    return JakoTekstObiektu(*this, zapisywacz);
}

bool TObiektBazowy::WczytajZeStringuXML(const QByteArray& tresc) { return WczytajZeStringuXML(tresc, {}); }

bool TObiektBazowy::WczytajZeStringuXML(const QByteArray& tresc, const TOpcjeOdczytuXML& opcje) {
    // An empty text is no XML document, so it goes to WczytajZTekstu and not to the XML reader;
    // the JSON variant does the same.
    if (tresc.isEmpty()) return WczytajZTekstu(tresc);
    TOdczytywaczXML odczytywacz(tresc);
    Ustaw(odczytywacz, opcje);
    return odczytywacz.WczytajObiekt(*this);
}

bool TObiektBazowy::WczytajZeStringuJSON(const QByteArray& tresc) {
    return tresc.isEmpty() ? WczytajZTekstu(tresc) : TOdczytywaczJSON(tresc).WczytajObiekt(*this);
}

void ZapiszWPlikuXML(const TObiektBazowy& obiekt, const QString& nazwaPliku, const TOpcjeXML& opcje) {
    ZapiszPlik(nazwaPliku, [&](TStream& plik) {
        TZapisywaczXML zapisywacz(plik);
        Ustaw(zapisywacz, opcje);
        zapisywacz.ZapiszObiekt(obiekt);
    });
}

void ZapiszWPlikuJSON(const TObiektBazowy& obiekt, const QString& nazwaPliku, const TOpcjeJSON& opcje) {
    ZapiszPlik(nazwaPliku, [&](TStream& plik) {
        TZapisywaczJSON zapisywacz(plik);
        Ustaw(zapisywacz, opcje);
        zapisywacz.ZapiszObiekt(obiekt);
    });
}

static QString GdzieStoi(TStream& plik) {
    const qint64 pozycja = plik.Position();
    const qint64 rozmiar = plik.Size();
    // The percentage is left out for an empty stream, where it would divide by zero. Position 50
    // of 200 gives 25 %, with one decimal place.
    const QString czesc =
        rozmiar ? FormatFloat(u"0.0\" %\"", 100.0 * double(pozycja) / double(rozmiar), UstawieniaUzytkownika()) : u""_s;
    return Format(u" at %d / %d (%s)", {pozycja, rozmiar, czesc});
}

// `ustaw` gives the reader its options.
template<class TOdczytywacz> static bool WczytajDokument(TObiektBazowy& obiekt, const QString& nazwaPliku, auto ustaw) {
    constexpr qint64 duzyPlik = 31457280;  // its texts repeat often enough to be looked up
    return WczytajPlik(nazwaPliku, [&](TStream& plik) {
        // Declared before the reader, which may get a pointer to it, so that it is destroyed after
        // the reader. A file of exactly 31457280 bytes still goes without it.
        TStringCache napisy;
        try {
            TOdczytywacz odczytywacz(plik, plik.Size() > duzyPlik ? &napisy : nullptr);
            ustaw(odczytywacz);
            return WczytajLubPrzywroc(obiekt, [&] { return odczytywacz.WczytajObiekt(obiekt); });
        } catch (Exception& blad) {
            // The stream belongs to the caller of this lambda and is still there when the reader
            // is gone, so its position can be asked here.
            blad.Message += GdzieStoi(plik);
            throw;
        }
    });
}

bool WczytajZPlikuXML(TObiektBazowy& obiekt, const QString& nazwaPliku, const TOpcjeOdczytuXML& opcje) {
    return WczytajDokument<TOdczytywaczXML>(
        obiekt, nazwaPliku, [&](TOdczytywaczXML& odczytywacz) { Ustaw(odczytywacz, opcje); });
}

bool WczytajZPlikuJSON(TObiektBazowy& obiekt, const QString& nazwaPliku) {
    return WczytajDokument<TOdczytywaczJSON>(obiekt, nazwaPliku, [](TOdczytywaczJSON&) {});
}
