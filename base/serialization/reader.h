// What reads objects back. TOdczytywaczDanych reads the binary form and is the base of the others.
//
//     TOdczytywaczTekstu odczytywacz(tekst);  // or a stream
//     const bool wszystko = odczytywacz.WczytajObiekt(faktura);
#pragma once

#include "base/model/objects/copying.h"
#include "base/model/objects/object.h"
#include "base/serialization/parser.h"
#include "base/serialization/string_cache.h"

class TOdczytywaczDanych {
public:
    explicit TOdczytywaczDanych(TZrodloTekstu zrodlo, TStringCache* stringCache = nullptr);
    virtual ~TOdczytywaczDanych();  // leaves the stream behind the last byte that was read
    Q_DISABLE_COPY_MOVE(TOdczytywaczDanych)

    bool OdczytANSI = false;  // the texts of the binary form are in Windows-1250

    // A whole document into an object, which is locked meanwhile and emptied first.
    // Whether everything was understood.
    virtual bool WczytajObiekt(TObiektBazowy& obiekt);

    // ---- References. Their objects may stand further on, so they wait in here until the end: a field never holds
    // a number that was read. Objects that a hook frees meanwhile are forgotten.
    virtual void OdczytywanoPole(TPole* pole);  // each object before its body; none for one that is skipped
    virtual void CofnijOdczytywanoPole() { FObiekty.CofnijNumer(); }  // the last of these was none
    int NoweMiejsce() const { return int(FReferencje.size()); }       // in a list of references: behind all read so far
    void KorygujReferencje();
    void ZerujReferencje() { FReferencje.clear(); }

    // ---- Values of the binary form. EReadError when the data end too early.
    int WczytajKrotkaLiczbe();
    int WczytajLiczbe();
    QByteArray WczytajAnsiZeStrumienia();
    QString WczytajTekstZeStrumienia();
    QString WczytajTekstUTF8ZeStrumienia();
    [[noreturn]] void WczytajVariantZeStrumienia(TVariant& wartosc);
    void WczytajBufor(void* bufor, qsizetype ile);
    QByteArray WczytajBajty(qsizetype ile) { return {Bajty(ile), ile}; }  // `ile` may come from the data
    template<class T> T WczytajWartosc() {
        static_assert(std::is_arithmetic_v<T>);
        T wartosc;
        std::memcpy(&wartosc, Bajty(sizeof wartosc), sizeof wartosc);
        return wartosc;
    }
    void WczytajRefZeStrumienia(TObiektBazowy& gdzie, int miejsce) { DodajRef(gdzie, miejsce, WczytajLiczbe()); }

    // ---- Texts. With a cache, equal short ones share their memory.
    QString DekodujTrescUTF8(QByteArrayView bajty) const;  // Windows-1250 when it is no UTF-8
    QString DekodujTrescAnsi(QByteArrayView bajty) const;
    QString DekodujASCII(QByteArrayView bajty) const;
    void UzyjCache(QString& tekst) const {
        if (FStringCache) FStringCache->UseOn(tekst);
    }

    int Glebokosc = 0;  // for TPoziomZagniezdzenia

protected:
    explicit TOdczytywaczDanych(TStringCache* stringCache);  // for forms that read through a parser

    // `miejsce` is the number of a field, or a place in a list of references.
    void DodajRef(TObiektBazowy& gdzie, int miejsce, int cel);
    virtual TObiektBazowy* CelReferencji(int cel);

    TSpisObiektow FObiekty;

private:
    struct TReferencja {
        int NrObiektu, Miejsce, Cel;
    };

    const char* Bajty(qsizetype ile) {
        if (FKoniec - FGdzie < ile) Doczytaj(ile);
        return std::exchange(FGdzie, FGdzie + ile);
    }
    void Doczytaj(qsizetype ile);
    QByteArrayView WczytajNapis();
    static void Polacz(TObiektBazowy& gdzie, int miejsce, TObiektBazowy& cel);

    const TZrodloTekstu FZrodlo;
    QByteArray FBufor;
    const char* FGdzie = nullptr;
    const char* FKoniec = nullptr;
    TStringCache* const FStringCache;
    std::vector<TReferencja> FReferencje;
};

class TOdczytywaczTekstu : public TOdczytywaczDanych {
public:
    explicit TOdczytywaczTekstu(TZrodloTekstu zrodlo, TStringCache* stringCache = nullptr);

    bool WczytajObiekt(TObiektBazowy& obiekt) override;

    // ---- For objects, lists and fields.
    const std::unique_ptr<TQVParser> Parser;
    TObiekt* OdczObiekt = nullptr;  // whose fields are being read
    int OdczPole = -1;
    bool OdczTunel = false;       // the field was found by its previous name
    bool PoleProste = false;      // Name=value is being read
    int PominietoDane = 0;        // how many fields and objects were skipped
    bool PrzerwijOdczyt = false;  // set by a field: enough was read

    // The current text with its continuations behind "+"; the parser goes past them.
    virtual QByteArray WczytajTekstAnsi();
    virtual QString WczytajTekst();      // double quotes hold UTF-8, single ones Windows-1250; a number is a text, too
    virtual QString WczytajTekstWide();  // for wide texts, which older data have as UTF-8 in single quotes

    virtual void WczytajRef(TObiektBazowy& gdzie, int miejsce);
    [[noreturn]] void ZglosWartoscDlaObiektu() const;  // Name=value stands where an object should

protected:
    TOdczytywaczTekstu(std::unique_ptr<TQVParser> parser, TStringCache* stringCache);  // for other dialects

private:
    QByteArray PolaczNapisy(QByteArray napis, bool& utf8);
};

// References by identifiers, which objects bear where they are meant by one: for XML and JSON.
class TOdczytywaczTekstuZRef : public TOdczytywaczTekstu {
public:
    void OdczytywanoPole(TPole*) override {}
    void CofnijOdczytywanoPole() override {}

    void PrzypiszObiektDoID(TObiektBazowy& obiekt, const QByteArray& id);  // an error when it is taken

    // The field of such a name or alias in XML, also without its prefix and with "_" for "-".
    enum { nieznanePole = -1, idObiektu = -2 };
    int NrPolaDokumentu(const TObiekt& obiekt, QAnyStringView nazwa, bool mozeID = true);
    void WczytajRef(TObiektBazowy& gdzie, int miejsce) override;

protected:
    using TOdczytywaczTekstu::TOdczytywaczTekstu;
    TObiektBazowy* CelReferencji(int cel) override;

private:
    int NrIdentyfikatora(const QByteArray& id);

    std::unordered_map<QByteArray, int> FIdentyfikatory;
    std::vector<int> FNumeryObiektow;  // of each identifier
};

// The class that an object text names at its beginning; empty when it is no object text.
QString NazwaZDeklaracjiObiektu(QByteArrayView tekst);
inline QString NazwaZDeklaracjiObiektu(QStringView tekst) {
    return NazwaZDeklaracjiObiektu(QByteArrayView(tekst.first(std::min<qsizetype>(tekst.size(), 64)).toLatin1()));
}
