/*
 * Stores an object in a file or stream in binary, text, resource, JSON or XML form, and reads it
 * back. Writing puts an identifier or a resource header first, then the content, which is
 * compressed before it is encrypted. Reading goes the other way: it checks what stands in front,
 * decrypts, decompresses and hands the result to the reader of the chosen form. The options must
 * describe the file as it was written, since only the mark of UTF-8 is detected. If parsing
 * throws, the object gets its previous data back.
 */
#include "base/crypto/cipher.h"
#include "base/serialization/documents.h"
#include "base/system/files.h"

constexpr QByteArrayView ZnakUTF8 = "\xEF\xBB\xBF";
constexpr quint16 SuroweDane = 10;  // kind of a resource

// XML and resources have no identifier in front of the content; a resource bears it as the name in
// its header.
static bool MaIdentyfikator(const TOpcjePliku& opcje) {
    return opcje.Forma != fpXML && opcje.Forma != fpZasob && !opcje.Identyfikator.isEmpty();
}

// ---- Writing.

static QByteArray NaglowekZasobu(const QByteArray& nazwa, qint64 rozmiar) {
    constexpr quint16 zwykleCechy = 0x1030;
    TMemoryStream naglowek;
    // PominNaglowekZasobu relies on this layout: the byte FF, the kind as 0A 00, the name up to
    // its zero, then 2 bytes of a word and 4 of the size.
    naglowek.WriteBuffer("\xFF");
    naglowek.WriteWord(SuroweDane);
    naglowek.WriteBuffer(nazwa.toUpper() + '\0');
    naglowek.WriteWord(zwykleCechy);
    naglowek.WriteInt(qint32(rozmiar));
    return naglowek.Bajty();
}

static void ZapiszObiekt(const TObiektBazowy& obiekt, TZapisywaczDanych&& zapisywacz, const TOpcjePliku& opcje) {
    zapisywacz.ZapisWszystkichPol = opcje.WszystkiePola;
    if (opcje.Skompresowany) zapisywacz.OpcjeZapisu |= TZapisywaczDanych::ozSkompresowany;
    if (opcje.TekstyAnsi) zapisywacz.OpcjeZapisu |= TZapisywaczDanych::ozTekstyAnsi;
    zapisywacz.ZapiszObiekt(obiekt);
}

static void ZapiszTresc(const TObiektBazowy& obiekt, TStream& cel, const TOpcjePliku& opcje) {
    switch (opcje.Forma) {
    case fpBinarna: return ZapiszObiekt(obiekt, TZapisywaczDanych(cel), opcje);
    case fpTekst:
    case fpZasob: return ZapiszObiekt(obiekt, TZapisywaczTekstu(cel), opcje);
    case fpJSON: return ZapiszObiekt(obiekt, TZapisywaczJSON(cel), opcje);
    case fpXML:
        // A variable may be declared here without braces because no label follows; a case added
        // below would need them.
        TZapisywaczXML zapisywacz(cel);
        zapisywacz.SzablonXSL = opcje.SzablonXSL;
        if (opcje.Wierszowy) zapisywacz.TypZapisuXML = tzxWierszowy;
        return ZapiszObiekt(obiekt, std::move(zapisywacz), opcje);
    }
}

// Compression comes first, as encrypted bytes hardly shrink. The compressed data must be finished
// before the buffer is encrypted, or their end would be missing from it.
static QByteArray SpakujTresc(const TObiektBazowy& obiekt, const TOpcjePliku& opcje) {
    TQVRawByteStringMaker tresc;
    if (opcje.Skompresowany) {
        TCompressionStream spakowana(tresc);
        ZapiszTresc(obiekt, spakowana, opcje);
        spakowana.Zakoncz();
    } else {
        ZapiszTresc(obiekt, tresc, opcje);
    }
    if (opcje.Haslo) SzyfrujStrumienWgKlucza(tresc, *opcje.Haslo);
    return tresc.DajWynik();
}

void ZapiszWPliku(const TObiektBazowy& obiekt, TStream& plik, const TOpcjePliku& opcje) {
    // An empty one would mean a key that many know.
    if (opcje.Haslo && opcje.Haslo->isEmpty()) ZglosBlad(u"brak hasła do zaszyfrowania pliku"_s);
    if (MaIdentyfikator(opcje)) {
        if (opcje.Forma == fpBinarna && !opcje.TekstyAnsi) plik.WriteBuffer(ZnakUTF8);
        plik.WriteBuffer(opcje.Identyfikator);
    }
    // Plain content goes straight to the stream. The rest is built in memory: encryption works on
    // a whole buffer, and a resource header states the size before the content.
    if (!opcje.Skompresowany && !opcje.Haslo && opcje.Forma != fpZasob) return ZapiszTresc(obiekt, plik, opcje);
    const QByteArray tresc = SpakujTresc(obiekt, opcje);
    if (opcje.Forma == fpZasob) plik.WriteBuffer(NaglowekZasobu(opcje.Identyfikator, tresc.size()));
    plik.WriteBuffer(tresc);
}

void ZapiszWPliku(const TObiektBazowy& obiekt, const QString& nazwaPliku, const TOpcjePliku& opcje) {
    ZapiszPlik(nazwaPliku, [&](TStream& plik) { ZapiszWPliku(obiekt, plik, opcje); });
}

// ---- Reading.

// Fewer at the end of the file.
static QByteArray WczytajNajwyzej(TStream& plik, qsizetype ile) {
    QByteArray bajty;
    // The count is tested before the read, so no byte beyond the limit is taken from the stream. A
    // limit of zero or less reads nothing.
    for (char znak = 0; bajty.size() < ile && plik.Read(&znak, 1);)
        bajty += znak;
    return bajty;
}

static void PominNaglowekZasobu(TStream& plik) {
    constexpr int najdluzszaNazwa = 255;
    constexpr int cechyIRozmiar = 6;
    // The length 3 is given because the literal holds a zero, which would otherwise end it.
    if (WczytajNajwyzej(plik, 3) != QByteArray("\xFF\x0A\0", 3)) throw EReadError(u"Invalid stream format"_s);
    // Up to 255 characters and the closing zero. At the end of the file the read gives an empty
    // array, which is not the zero, so the loop runs out and the error is thrown.
    for (int i = 0; i <= najdluzszaNazwa; ++i) {
        if (WczytajNajwyzej(plik, 1) != QByteArray(1, '\0')) continue;
        WczytajNajwyzej(plik, cechyIRozmiar);
        return;
    }
    throw EReadError(u"Invalid stream format"_s);
}

// Answers whether the texts of a binary file are in Windows-1250: then the mark of UTF-8 is missing before its
// identifier, which is plain ASCII and cannot be taken for the mark.
static bool SprawdzIdentyfikator(TStream& plik, const TOpcjePliku& opcje) {
    QByteArray poczatek = WczytajNajwyzej(plik, 1);
    const bool ansi = opcje.Forma != fpBinarna || !poczatek.startsWith(ZnakUTF8.front());
    // The stream is not moved back, so the rest of the mark is read only after its first byte has
    // been seen. For the identifier "ABC", a file without the mark gives A, then BC; one with it
    // gives the three bytes of the mark, which are dropped, then ABC.
    if (!ansi) poczatek += WczytajNajwyzej(plik, ZnakUTF8.size() - 1);
    if (poczatek == ZnakUTF8) poczatek.clear();
    poczatek += WczytajNajwyzej(plik, opcje.Identyfikator.size() - poczatek.size());
    if (poczatek != opcje.Identyfikator)
        ZglosBladFmt(u"Niewłaściwy typ pliku: \"%s\" zamiast \"%s\"", {poczatek, opcje.Identyfikator});
    return ansi;
}

static QByteArray RozpakujTresc(TStream& plik, const TOpcjePliku& opcje) {
    TMemoryStream tresc(plik.ReadToEnd());
    if (opcje.Haslo) OdszyfrujStrumienWgKlucza(tresc, *opcje.Haslo);
    // Decompression starts at the current position, which reading or decrypting may have moved.
    tresc.SetPosition(0);
    return opcje.Skompresowany ? TDecompressionStream(tresc).ReadToEnd() : tresc.Bajty();
}

static bool WczytajTresc(TObiektBazowy& obiekt, const TZrodloTekstu& zrodlo, const TOpcjePliku& opcje, bool ansi) {
    switch (opcje.Forma) {
    case fpTekst:
    case fpZasob: return TOdczytywaczTekstu(zrodlo).WczytajObiekt(obiekt);
    case fpJSON: return TOdczytywaczJSON(zrodlo).WczytajObiekt(obiekt);
    case fpXML: {
        TOdczytywaczXML odczytywacz(zrodlo);
        odczytywacz.KodowanieXML = opcje.TypKodowania;
        return odczytywacz.WczytajObiekt(obiekt);
    }
    case fpBinarna: break;
    }
    // Only the binary reader needs to be told the encoding found in front of the content.
    TOdczytywaczDanych odczytywacz(zrodlo);
    odczytywacz.OdczytANSI = ansi;
    return odczytywacz.WczytajObiekt(obiekt);
}

// Only an exception brings back the old data: when wczytaj returns false, the object keeps what
// was read. An object without a value is not cloned and simply ends up empty after a failure.
bool WczytajLubPrzywroc(TObiektBazowy& obiekt, const std::function<bool()>& wczytaj) {
    const TBlokada blokada(obiekt);
    const std::unique_ptr<TObiektBazowy> poprzedni = obiekt.GetMaWartosc(-1) ? Klonuj(obiekt) : nullptr;
    try {
        return wczytaj();
    } catch (...) {
        obiekt.ZerujDane();
        if (poprzedni) obiekt.KopiujDane(*poprzedni);
        throw;
    }
}

// A wrong header or identifier, or a failure to decrypt or decompress, throws before the object is
// touched.
bool WczytajZPliku(TObiektBazowy& obiekt, TStream& plik, const TOpcjePliku& opcje) {
    bool ansi = opcje.TekstyAnsi;
    if (opcje.Forma == fpZasob) {
        PominNaglowekZasobu(plik);
    } else if (MaIdentyfikator(opcje)) {
        ansi = SprawdzIdentyfikator(plik, opcje);
    }
    // The whole content first: its checksum and its padding stand at the end.
    const TZrodloTekstu tresc = opcje.Skompresowany || opcje.Haslo ? TZrodloTekstu(RozpakujTresc(plik, opcje)) : plik;
    return WczytajLubPrzywroc(obiekt, [&] { return WczytajTresc(obiekt, tresc, opcje, ansi); });
}

bool WczytajZPliku(TObiektBazowy& obiekt, const QString& nazwaPliku, const TOpcjePliku& opcje) {
    return WczytajPlik(nazwaPliku, [&](TStream& plik) { return WczytajZPliku(obiekt, plik, opcje); });
}
