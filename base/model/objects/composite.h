// What objects and lists have in common: a parent, those who refer to them, an end of life, a lock,
// paths to what stands in them, comparing, copying and the stored forms as a whole.
#pragma once

#include "base/model/fields/field.h"
#include "base/model/objects/referrers.h"
#include <QVarLengthArray>
#include <functional>
#include <mutex>
#include <unordered_set>

class TObiekt;
class TStream;
class TStringCache;
struct TOpcjeJSON;
struct TOpcjeOdczytuXML;
struct TOpcjeXML;

using TFunWykonaj = std::function<bool(TObiektBazowy&)>;  // false: go no further
using TProcWykonaj = std::function<void(TObiektBazowy&)>;
using TProcCoPrzycieto =
    std::function<void(TObiekt& obiekt, int nrPola, const QString& nowyTekst, const QString& poprzedni)>;
using TFunCzyZapisac = std::function<bool(const TObiekt& obiekt, int nrPola)>;

class TObiektBazowy : public TPole {
    KLASA_POLA(TObiektBazowy, TPole);

    // A parent given here is one in name only: the object belongs to whoever creates it.
    explicit TObiektBazowy(TObiektBazowy* rodzic = nullptr);
    ~TObiektBazowy() override {
        if (!FZakonczony) ZglosKoniec();  // the constructor of its class has failed
    }

    bool JestObiektem() const final { return true; }
    [[noreturn]] void BledneWywolanie(QStringView metoda) const override;
    qint64 ZajmowanaPamiec() const override;

    // The place in the tree.
    TObiektBazowy* Rodzic() const { return FRodzic; }
    // The topmost parent; an object without a parent is its own root.
    const TObiektBazowy& DajKorzen() const;
    bool StoiW(const TObiektBazowy& calosc) const;  // at any depth
    TObiektBazowy* DajRodzica(const TKlasa& klasa) const;
    template<class T> T* DajRodzica() const;           // the nearest parent that is a T; T may be an interface
    void UstawWlasciciela(TObiektBazowy* wlasciciel);  // called by the object or list that takes it in or lets it go

    // Those who refer to this object and are told of its end.
    bool DodajReferencje(TWskazujacy& kto);  // false: it is there already, and stays there once
    void UsunReferencje(TWskazujacy& kto);
    bool MaRefOd(const TWskazujacy& kto) const;
    bool MaJakiesRef() const { return FListaRef.Dowolny(); }
    void ZwolnijReferencje();  // all of them forget this object, as at its end; its parent stays
    void ZwolnijLinki();       // the same for its whole tree, in which nothing points at others any more
    void ZerujRefDo(TObiektBazowy& obiekt) override;

    // Whether field nrPola has a value; -1: any field. Taking the value away also clears the field.
    bool GetMaWartosc(int nrPola) const;
    void SetMaWartosc(int nrPola, bool ma);
    bool SaJakiesDane(int nrPola) const;  // the same, for what is stored
    virtual bool PoleNiepuste(int nrPola) const = 0;
    virtual bool PoleMaDaneDoZapisu(int nrPola) const { return PoleNiepuste(nrPola); }
    virtual void UstawNiepuste(int nrPola, bool niepuste) = 0;

    // The value of an object is its text form.
    TVariant GetJakoVariant() const override { return GetJakoString(); }
    void SetJakoVariant(const TVariant& wartosc) override { SetJakoString(wartosc.JakoTekst()); }
    QString GetJakoString() const override;  // the bytes of the object text, each widened to a character
    void SetJakoString(const QString& tekst) override;
    QByteArray GetJakoQVAnsiString() const override;
    void SetJakoQVAnsiString(const QByteArray& tekst) override;
    TVariant DajPustaWartosc() const override { return QString(); }
    bool MaDefWartosc() const override { return false; }
    QString WartWgMaski(const QString&, const TFormatSettings* = nullptr) const override { return OpisTekstowy(); }
    virtual QString OpisTekstowy() const { return u"?"_s; }                  // one line for people
    virtual QString NazwaEdycjiPolaNr(int nrPola) const;                     // the caption of a field
    QString DrzewoObiektu(int rozmiarAkapitu = 0, int typZapisu = 1) const;  // 1 text, 2 XML, 4 JSON; to look at

    // Comparing: -1 when this object goes first, 0 or 1.
    bool MoznaPorownywacZ(const TPole& inne, const TPorownywaczDanych* porownywacz = nullptr) const override;
    int Porownaj(const TPole& inne, TPorownywaczDanych* porownywacz = nullptr) const final;
    // Compares only the fields that the common ancestor of both classes has.
    int PorownajDanePrzodkow(const TPole& inne, TPorownywaczDanych* porownywacz = nullptr) const;
    int PorownajZObiektem(const TObiektBazowy& obiekt, const TOpcjePorownania& opcje) const;
    // The first of the chosen fields that differs decides; the second form takes all the other fields.
    int PorownajWgPol(const TObiektBazowy& obiekt, TStale pola, TRozmiarLiter rozmLiter = rlRozmLiterNiewazny,
        quint32 localeID = lokProgramu, TPorownywaczDanych* porownywacz = nullptr) const;
    int PorownajOproczPol(const TObiektBazowy& obiekt, TStale pomijane, TRozmiarLiter rozmLiter = rlRozmLiterNiewazny,
        quint32 localeID = lokProgramu, TPorownywaczDanych* porownywacz = nullptr) const;
    virtual int WykonajPorownanie(const TObiektBazowy& inny, TPorownywaczDanych& porownywacz) const = 0;
    virtual int WykonajPorownWgPol(const TObiektBazowy& inny, TStale pola, TPorownywaczDanych& porownywacz) const;
    virtual int WykonajPorownOproczPol(
        const TObiektBazowy& inny, TStale pomijane, TPorownywaczDanych& porownywacz) const;

    // Traits: a field, given by number, name or path, and the value that it shall have.
    virtual bool MaCechy(TStale, TStale, TRozmiarLiter = rlRozmLiterNiewazny) const { return false; }
    virtual int PorownajCechy(TStale, TStale, TRozmiarLiter = rlRozmLiterNiewazny, quint32 = lokProgramu) const {
        return -1;
    }
    virtual bool PoleNrMaCeche(int, const TStala&, TRozmiarLiter) const { return false; }
    virtual bool PoleMaCeche(QStringView, const TStala&, TRozmiarLiter) const { return false; }
    virtual int PorownajPoleNrZCecha(int nrPola, const TStala& cecha, TRozmiarLiter rozmLiter, quint32 localeID) const;
    virtual int PorownajPoleONazwieZCecha(
        QStringView sciezka, const TStala& cecha, TRozmiarLiter rozmLiter, quint32 localeID) const;

    // Copying. References inside the copied tree point into the copy afterwards.
    void KopiujDane(const TPole& zrodlo, TKopierDanych* kopier = nullptr) final;
    // Copies only the fields that the common ancestor of both classes has, and empties the others.
    void KopiujDanePrzodkow(const TObiektBazowy& zrodlo, TKopierDanych* kopier = nullptr);
    virtual void WykonajKopiowanie(const TObiektBazowy& zrodlo, TKopierDanych& kopier) = 0;
    virtual void PrzepnijReferencje(const TKopierDanych&) {}

    // Paths: "Pozycje[2].Kod", "^Numer" from the parent, "Self".
    struct TMiejscePola {
        TObiektBazowy* Obiekt = nullptr;  // none: the path leads nowhere
        int NrPola = -1;                  // -1: the object itself

        TPole* PoleLubNic() const;
        QString GetTekstowo() const;
        TVariant GetVariantowo() const;
        void SetVariantowo(const TVariant& wartosc) const;
    };
    struct TMiejsceKlasy {
        const TKlasa* Klasa = nullptr;
        int NrPola = -1;
    };
    // The object and the field number at the end of a path. With `tworz`, objects on the way are made.
    virtual TMiejscePola ObiektIPole(QStringView sciezka, bool tworz = false);
    TMiejscePola ZnajdzPole(QStringView sciezka) const;           // the same; creates nothing
    virtual TMiejsceKlasy KlasaIPole(QStringView sciezka) const;  // asked of Klasa().Wzor(); creates nothing
    bool SciezkaIstnieje(QStringView sciezka) const;              // likewise
    TPole* PoleONazwie(QStringView sciezka, bool tworz = false);

    // These also find what KLASA_DEF lists besides the fields.
    QString GetTekstowoWgSciezki(QStringView sciezka) const;
    void SetTekstowoWgSciezki(QStringView sciezka, const QString& tresc);
    TVariant GetVariantowoWgSciezki(QStringView sciezka) const;
    void SetVariantowoWgSciezki(QStringView sciezka, const TVariant& wartosc);
    TVariant DajTrescWgSciezki(QStringView sciezka, bool preferujTekst, bool sprawdzSciezke) const;
    virtual void ZerujPole(QStringView) {}

    struct TOpcjeSciezki {
        const TObiektBazowy* OdObiektu = nullptr;
        bool NaEkran = false;
        int NrPodpola = -1;
        bool BezIndeksow = false;
    };
    // The path that leads here from the root, or from OdObiektu.
    QString DajSciezkeDoSiebie(const TOpcjeSciezki& opcje) const;
    QString DajSciezkeDoSiebie() const { return DajSciezkeDoSiebie(TOpcjeSciezki()); }
    // A path in the captions that users know, with elements counted from 1.
    QString SciezkaNaEkran(QStringView sciezka) const;  // asked of Klasa().Wzor()

    // Over the whole tree; with references each object once.
    bool WykonajWDrzewie(const TFunWykonaj& funkcja, const TKlasa* dlaKlasy = nullptr, bool referencjeTez = false);
    using TOdwiedzone = std::unordered_set<const TObiektBazowy*>;  // met already; only when references are followed
    virtual bool WykonajDlaDrzewa(const TFunWykonaj& funkcja, const TKlasa* dlaKlasy, TOdwiedzone* odwiedzone);
    virtual bool WykonajFun(const TFunWykonaj& funkcja) { return funkcja(*this); }
    virtual void WykonajProc(const TProcWykonaj& procedura) { procedura(*this); }

    // For objects with fields and lists of them.
    virtual void ZerujDanePol(TStale) {}
    virtual void ZerujDaneOprocz(TStale) {}
    virtual void PrzytnijPolaWgRozm(bool, bool, bool, const TProcCoPrzycieto& = {}) {}
    virtual void TrymujPolaTekstowe(bool) {}
    virtual void UsunZnakiSterujZPol(bool) {}

    // Whole documents; base/serialization/documents.h has the options and the files. Reading answers whether all was
    // understood.
    void ZapiszWStrumieniu(TStream& strumien) const;
    void WczytajZeStrumienia(TStream& strumien);
    void ZapiszTekstowo(TStream& strumien) const;
    bool WczytajTekstowo(TStream& strumien);
    QByteArray JakoQVAnsiStringPol(const TFunCzyZapisac& czyZapisacPole) const;
    // The object text with the fields that are not stored, too. It may hold passwords: never log it.
    QByteArray JakoQVAnsiStringZChwilowymi(bool zawszeNazwaKlasy = false) const;
    QString JakoStringPol(const TFunCzyZapisac& czyZapisacPole) const {
        return PolskiAnsiNaString(JakoQVAnsiStringPol(czyZapisacPole));
    }
    QString JakoStringZChwilowymi(bool zawszeNazwaKlasy = false) const {
        return PolskiAnsiNaString(JakoQVAnsiStringZChwilowymi(zawszeNazwaKlasy));
    }
    int DajWyroznikObiektu(const TFunCzyZapisac& czyZapisacPole = {}) const;            // equal for equal stored data
    bool WczytajZTekstu(const QByteArray& tekst, TStringCache* stringCache = nullptr);  // text form, XML or JSON
    bool WczytajZTekstu(const QString& tekst, TStringCache* stringCache = nullptr) {
        return WczytajZTekstu(StringNaPolskiAnsi(tekst), stringCache);
    }
    QByteArray ZapiszWStringuXML(const TOpcjeXML& opcje) const;
    bool WczytajZeStringuXML(const QByteArray& tresc);
    bool WczytajZeStringuXML(const QByteArray& tresc, const TOpcjeOdczytuXML& opcje);
    QByteArray ZapiszWStringuJSON(const TOpcjeJSON& opcje) const;
    bool WczytajZeStringuJSON(const QByteArray& tresc);
    virtual void ZapiszXMLCalosc(TZapisywaczXML& zapisywacz) const;
    virtual void WczytajXMLCalosc(TOdczytywaczXML& odczytywacz);
    virtual void ZapiszJSONCalosc(TZapisywaczJSON& zapisywacz) const;
    virtual void WczytajJSONCalosc(TOdczytywaczJSON& odczytywacz);

    // The stored forms. The bodies are what a class writes of itself between the marks of its beginning and end.
    // Readers ask this of the class name that they find in the data.
    virtual bool MoznaCzytacDaneTypu(QStringView nazwaTypu) const;
    void ZapiszWStrumieniu(TZapisywaczDanych& zapisywacz) const final;
    void WczytajZeStrumienia(TOdczytywaczDanych& odczytywacz) final;
    void ZapiszTekstowo(TZapisywaczTekstu& zapisywacz) const final;
    bool WczytajTekstowo(TOdczytywaczTekstu& odczytywacz) final;
    void ZapiszXMLowo(TZapisywaczXML& zapisywacz) const final;
    bool WczytajXMLowo(TOdczytywaczXML& odczytywacz) final;
    void ZapiszJSON(TZapisywaczJSON& zapisywacz) const final;
    bool WczytajJSON(TOdczytywaczJSON& odczytywacz) final;

    virtual void DajObiektyDoZapisu(TZapisywaczDanych& zapisywacz) const;
    virtual void WykonajZapis(TZapisywaczDanych& zapisywacz) const;
    virtual void WykonajOdczyt(TOdczytywaczDanych& odczytywacz);
    virtual void WykonajZapisTekstowy(TZapisywaczTekstu& zapisywacz) const;
    virtual void WykonajOdczytTekstowy(TOdczytywaczTekstu& odczytywacz);
    virtual void WykonajZapisXML(TZapisywaczXML& zapisywacz, QByteArrayView nazwaObiektu) const;
    virtual void WykonajOdczytXML(TOdczytywaczXML& odczytywacz, QByteArrayView nazwaObiektu);
    virtual void WykonajZapisJSON(TZapisywaczJSON& zapisywacz, bool zapisanoTyp) const;
    virtual void WykonajOdczytJSON(TOdczytywaczJSON& odczytywacz, bool odczytanoTyp);

protected:
    friend class TPoleRefObiektu;
    friend class TWpiecie;

    // Several objects may answer the same Zamek: what stands in a shared object is guarded by it.
    std::recursive_mutex* ZamekRodzica() const { return FRodzic ? FRodzic->Zamek() : nullptr; }

    void Zakoncz() noexcept;

private:
    void ZglosKoniec() const;
    std::unique_lock<std::mutex> ZablokujReferencje() const;
    TWskazujacy* WyjmijWskazujacego(std::unique_lock<std::recursive_mutex>& jegoBlokada);

    TObiektBazowy* FRodzic = nullptr;
    TZbiorWskazujacych FListaRef;
    bool FZakonczony = false;
};

template<class T> T* TObiektBazowy::DajRodzica() const {
    for (TObiektBazowy* rodzic = FRodzic; rodzic; rodzic = rodzic->FRodzic) {
        if (T* szukany = Jako<T>(rodzic)) return szukany;
    }
    return nullptr;
}

// With its own parent only in name, or with none.
template<std::derived_from<TObiektBazowy> T>
std::unique_ptr<T> Klonuj(const T& obiekt, TObiektBazowy* rodzic = nullptr) {
    auto kopia = Przejmij<T>(obiekt.Klasa().Utworz(rodzic));
    kopia->KopiujDane(obiekt);
    return kopia;
}

// Holds the lock of an object, or of two at once, for a scope. Keeps the locks themselves:
// an object may get another parent, and with it another lock, in between.
class TBlokada {
public:
    explicit TBlokada(const TPole& obiekt) : FPierwszy(obiekt.Zamek()) {
        if (FPierwszy) FPierwszy->lock();
    }
    TBlokada(const TObiektBazowy& jeden, const TObiektBazowy& drugi);
    ~TBlokada() {
        if (FPierwszy) FPierwszy->unlock();
        if (FDrugi) FDrugi->unlock();
    }
    Q_DISABLE_COPY(TBlokada)

private:
    std::recursive_mutex* FPierwszy = nullptr;
    std::recursive_mutex* FDrugi = nullptr;
};
