// An object of the model is a row of numbered fields, each of which has a value or has none. Its class describes them
// by field lines, so stored forms, copies, comparisons, grids and SQL work on every class alike.
// A selector (TStale pola) names fields by number, name or path: {TTowar::nrKodCN, u"Skladniki[0].Ilosc"}.
//
//     TFaktura faktura;  // of example/goods.h
//     faktura.SetNumer(u"F/1"_s);
//     faktura.Towary().Dodaj().SetKodCN(u"84713000"_s);  // makes the list, and a good in it
//     kod = faktura.GetTekstowoWgSciezki(u"Towary[0].KodCN");
//     if (faktura.GetMaWartosc(TFaktura::nrNumer)) faktura.SetMaWartosc(TFaktura::nrNumer, false);
//     const QByteArray tekst = faktura.GetJakoQVAnsiString();  // SetJakoQVAnsiString reads it back
#pragma once

#include "base/core/escaping.h"
#include "base/model/class_plan.h"
#include "base/model/fields/field_kinds.h"
#include "base/model/fields/reference.h"
#include "base/text/string_list.h"

enum TTrybKopiowaniaPol {
    tkpZawsze,             // a source field without a value empties the target
    tkpGdyZrodloNiepuste,  // a source field without a value leaves the target alone
    tkpGdyCelPusty,        // a target field with a value keeps it
};
enum TKtorePolaDanych { kpdWszystkie, kpdKtorekolwiek };

// A field object of somebody else that is lent to a field.
struct TWpinane {
    int NrPola;
    TPole& Pole;
};

class TObiekt : public TObiektBazowy {
    KLASA(TObiekt, TObiektBazowy);

    // ---- Answered by the field lines. A class overrides one when the answer depends on the object or its parents;
    // whoever has only a class asks its Wzor(). -1 means the class itself.
    virtual const TKlasa* TypPolaNr(int nrPola) const;  // none: no such field. An override may only narrow the kind.
    // The Poprz… functions tell the kind and the name that the field had in older stored data.
    virtual const TKlasa* PoprzTypPolaNr(int nrPola) const;
    virtual int RozmPolaNr(int nrPola) const;           // -1: the last field number
    virtual QStringView NazwaPolaNr(int nrPola) const;  // the stored name
    virtual QStringView PoprzNazwaPolaNr(int nrPola) const;
    virtual QString AliasXMLPolaNr(int nrPola) const;
    virtual QString PrzestrzenNazwXML() const { return {}; }
    virtual QString PrefPrzestrzNazwXML() const { return {}; }
    virtual TFormDefaultXML ElemFormDefaultXML() const { return fdxDefault; }
    virtual TFormDefaultXML AttrFormDefaultXML() const { return fdxDefault; }
    virtual QStringView MaskaZapisuPolaNr(int nrPola) const;
    virtual int NrPolaONazwie(QAnyStringView nazwa, int poPolu = -1) const;  // -1: none
    virtual int NrPolaOPoprzNazwie(QAnyStringView nazwa) const;
    virtual int NrPolaOAliasieXML(QAnyStringView nazwa) const;
    virtual bool PoleZapisywane(int nrPola) const;
    virtual bool JestWymagane(int nrPola) const;
    virtual bool PominPoleWXML(int nrPola, const TZapisywaczXML& zapisywacz) const;
    virtual bool JestAtrybutem(int nrPola) const;
    virtual std::span<const qint16> DajKolejnoscPolXML() const { return {}; }  // none: by number
    virtual QString NazwaTypuFiltra() const { return {}; }
    QString NazwaEdycjiPolaNr(int nrPola) const override;
    bool PoleNrJestTypu(int nrPola, const TKlasa& klasa) const;
    // Whether older data hold a plain text, or a list of them, in this field.
    bool PoleByloTekstowe(int nrPola, bool pominNazwe = false) const;
    // Adds up the sizes of the fields; {-1} means all of them.
    int DajSumeRozmPol(std::initializer_list<int> pola) const;

    // ---- Fields as objects.
    // The highest number for which a field object was made so far, or -1.
    int OstUzywanePole() const { return int(FPola.size()) - 1; }
    TPole& GetPola(int nrPola);  // creates the field when it is used for the first time
    TPole* PoleLubNic(int nrPola) const {
        return nrPola >= 0 && nrPola <= OstUzywanePole() ? FPola[nrPola].Pole.get() : nullptr;
    }
    bool MaZnacznik(int nrPola) const { return FPola[nrPola].MaWartosc; }  // of a plain field that is there
    int NrTegoPola(const TPole& pole) const;                               // -1: not one of this object
    // These put a field object in, freeing the one before it, and take one out.
    void UstawPole(int nrPola, std::unique_ptr<TPole> pole);
    std::unique_ptr<TPole> WyjmijPole(int nrPola);

    // ---- Values by number. Reading creates nothing; an unknown number is an error when it is written.
    template<class TPola> typename TPola::TWartosc Czytaj(int nrPola) const;
    template<class TPola> void Pisz(int nrPola, typename TPola::TWartosc wartosc);

    // These convert between any kind of field and a text or a variant. A value that does not fit is an error.
    QString GetTekstowo(int nrPola) const;
    void SetTekstowo(int nrPola, const QString& tekst);
    QByteArray GetTekstowoAnsi(int nrPola) const;
    void SetTekstowoAnsi(int nrPola, const QByteArray& tekst);
    // Unicode. For a TPoleWideString GetTekstowo gives its UTF-8 bytes as Windows-1250 letters instead.
    QString GetTekstowoWide(int nrPola) const;
    void SetTekstowoWide(int nrPola, const QString& tekst);
    TVariant GetVariantowo(int nrPola) const;
    void SetVariantowo(int nrPola, const TVariant& wartosc);
    QString GetLiniaPola(int nrPola, int nrLinii) const;  // lines count from 1
    void SetLiniaPola(int nrPola, int nrLinii, const QString& tekst);
    QString GetLiniaPolaWide(int nrPola, int nrLinii) const;
    void SetLiniaPolaWide(int nrPola, int nrLinii, const QString& tekst);
    // A text that does not fit empties the field, and the answer is false.
    bool WpiszLubZeruj(int nrPola, const QString& wartosc);
    // False takes the value away instead of being stored.
    void WpiszTrueLubZeruj(int nrPola, bool wartosc);
    // Formats the value for people; `gdyPuste` stands for a field without one.
    virtual QString WgMaski(int nrPola, const QString& maska, const QString& gdyPuste = {},
        const TFormatSettings* ustawienia = nullptr) const;

    // ---- Several fields at once. A field is given by number, name or path, and paired with a value by position.
    TObiekt& Inicjuj(TStale ktorePola, TStale jakieWartosci);  // clears all first
    TObiekt& WpiszDane(TStale ktorePola, TStale jakieWartosci);
    // Whether all of the fields have a value, or any of them.
    bool PolaMajaWartosc(TStale ktorePola, TKtorePolaDanych ktorychDotyczy) const;
    bool PolaPusteOprocz(std::initializer_list<int> pola) const;
    // A path that leads nowhere gives Null, and one to an object gives its description.
    TVariant DajJakoVariant(QStringView sciezka) const;
    QString DajSciezkeWgPol(std::initializer_list<int> indeksyPol) const;
    bool WpiszDoStrings(TStringList& lista, TStale ktorePola, bool zerujListe = true, bool pominPuste = false) const;

    // The object and the field number that `pole` leads to, for writing. Without `tworz` a path may lead nowhere; a
    // number is not checked. A field that points at an object stands for the pointer: the object belongs to others.
    TMiejscePola DajObiektIPoleWg(const TStala& pole, bool tworz, QStringView operacja = u"DajObiektIPoleWg");
    TMiejscePola ZnajdzPoleWg(const TStala& pole, QStringView operacja = u"DajObiektIPoleWg") const;

    // ZerujDane frees the field objects. The others keep them and only take their values away.
    void ZerujDane() override;
    void ZerujDanePol(TStale ktorePola) override;
    void ZerujDaneOprocz(TStale pomijane) override;
    void ZerujPole(QStringView sciezka) override;
    // Empties the fields that hold 0, false or an empty text, and tells whether there were any.
    bool ZerujDanePolZDefWart();
    void ZerujDaneBezZwalniania();

    // These copy the chosen fields, or all but the chosen ones, to the same places here.
    void KopiujDanePol(const TObiekt& zrodlo, TStale ktorePola, TTrybKopiowaniaPol tryb = tkpZawsze);
    void KopiujDaneOprocz(
        const TObiekt& zrodlo, TStale pomijane, TTrybKopiowaniaPol tryb = tkpZawsze, TKopierDanych* kopier = nullptr);
    // Copies the fields that these very classes declare, without those of their ancestors.
    void KopiujDaneKlas(const TObiekt& zrodlo, std::initializer_list<const TKlasa*> klasy);
    // Copies each of `zPol` to its partner in `doPol`, one pair after the other, and converts between kinds.
    void PrzepiszDane(const TObiekt& zrodlo, TStale zPol, TStale doPol, TTrybKopiowaniaPol tryb = tkpZawsze);
    // Moves the field objects themselves out of the source where their classes agree, and copies the others.
    void PrzepnijLubKopiuj(TObiekt& zrodlo) { PrzepnijLubKopiuj(zrodlo, -1, -1); }
    void PrzepnijLubKopiuj(TObiekt& zrodlo, int skad, int dokad);  // -1 means the whole object
    void PrzepnijLubKopiuj(TObiekt& zrodlo, TStale ktorePola);

    // A trait is a field with the value that it shall have. Lists search by traits.
    bool MaCechy(TStale pola, TStale wartosci, TRozmiarLiter rozmLiter = rlRozmLiterNiewazny) const override;
    int PorownajCechy(TStale pola, TStale wartosci, TRozmiarLiter rozmLiter = rlRozmLiterNiewazny,
        quint32 localeID = lokProgramu) const override;
    bool PoleNrMaCeche(int nrPola, const TStala& cecha, TRozmiarLiter rozmLiter) const override;
    bool PoleMaCeche(QStringView sciezka, const TStala& cecha, TRozmiarLiter rozmLiter) const override;
    int PorownajPoleNrZCecha(int nrPola, const TStala& cecha, TRozmiarLiter rozmLiter, quint32 localeID) const override;
    int PorownajPoleONazwieZCecha(
        QStringView sciezka, const TStala& cecha, TRozmiarLiter rozmLiter, quint32 localeID) const override;

    // ---- Descriptions and cleaning.
    QString OpisTekstowy() const override;
    virtual QString OpisTekstowyPol(std::initializer_list<int> pola) const;
    virtual QString OpisTekstowyOprocz(std::initializer_list<int> pomijane) const;
    using TObiektBazowy::JakoQVAnsiStringPol;
    using TObiektBazowy::JakoStringPol;
    // The object text with the chosen fields only, or without them.
    QByteArray JakoQVAnsiStringPol(TStale pola) const;
    QByteArray JakoQVAnsiStringOprocz(TStale pomijane) const;
    QString JakoStringPol(TStale pola) const { return PolskiAnsiNaString(JakoQVAnsiStringPol(pola)); }
    QString JakoStringOprocz(TStale pomijane) const { return PolskiAnsiNaString(JakoQVAnsiStringOprocz(pomijane)); }
    // A checksum of the stored data of these fields: it changes when they do.
    int DajWyroznikPol(TStale pola) const;
    int DajWyroznikOprocz(TStale pomijane) const;

    // As if other objects stood in some fields: JakoQVAnsiStringPoWpieciu({{nrWysylka, wysylka}})
    void WykonajPoWpieciu(std::initializer_list<TWpinane> wpinane, const std::function<void()>& procedura);
    QByteArray JakoQVAnsiStringPoWpieciu(std::initializer_list<TWpinane> wpinane, bool zChwilowymi = false);
    QString JakoStringPoWpieciu(std::initializer_list<TWpinane> wpinane, bool zChwilowymi = false) {
        return PolskiAnsiNaString(JakoQVAnsiStringPoWpieciu(wpinane, zChwilowymi));
    }

    // Cuts texts to the sizes of their fields. The flags first trim them, replace foreign letters, and join lines.
    // `coPrzycieto` hears of each text that was changed.
    void PrzytnijPoleWgRozm(
        int nrPola, bool trymuj, bool usunObceZnaki, bool doLinii, const TProcCoPrzycieto& coPrzycieto = {});
    void PrzytnijPolaWgRozm(
        bool trymuj, bool usunObceZnaki, bool doLinii, const TProcCoPrzycieto& coPrzycieto = {}) override;
    void PrzytnijPolaWgRozm(
        TStale ktorePola, bool trymuj, bool usunObceZnaki, bool doLinii, const TProcCoPrzycieto& coPrzycieto = {});
    void TrymujPola(TStale ktorePola);
    void TrymujPolaTekstowe(bool podobiektyTez) override;
    void UsunZnakiSterujZPol(bool podobiektyTez) override;
    // The fields must be of the kind TPoleDouble. Halves go away from zero.
    void ZaokraglPola(TStale ktorePola, int ileMiejscPoPrzecinku);

    // ---- Hooks. Every way to set or clear a field comes through the first once the value is in:
    // setters, texts, copies, readers.
    void UstawNiepuste(int nrPola, bool niepuste) override;
    virtual void SetBylyZmiany(int) {}   // after a setter, but not after reading or copying
    virtual void UstawOpcjeList(int) {}  // after a field was created: the place to make a list of texts sorted...
    void UstawSortowanieListy(int nrPola, TDuplicates duplikaty, TRozmiarLiter rozmLiter);  // ...by this

    // ---- The common walk over the fields.
    bool PoleNiepuste(int nrPola) const override;
    bool PoleMaDaneDoZapisu(int nrPola) const override;
    qint64 ZajmowanaPamiec() const override;
    bool WykonajDlaDrzewa(const TFunWykonaj& funkcja, const TKlasa* dlaKlasy, TOdwiedzone* odwiedzone) override;
    TMiejscePola ObiektIPole(QStringView sciezka, bool tworz = false) override;
    TMiejsceKlasy KlasaIPole(QStringView sciezka) const override;
    int WykonajPorownanie(const TObiektBazowy& inny, TPorownywaczDanych& porownywacz) const override;
    int WykonajPorownWgPol(const TObiektBazowy& inny, TStale pola, TPorownywaczDanych& porownywacz) const override;
    int WykonajPorownOproczPol(
        const TObiektBazowy& inny, TStale pomijane, TPorownywaczDanych& porownywacz) const override;
    void WykonajKopiowanie(const TObiektBazowy& zrodlo, TKopierDanych& kopier) override;
    void PrzepnijReferencje(const TKopierDanych& kopier) override;
    void PrzepnijReferencje(const TKopierDanych& kopier, int nrPola);

    void DajObiektyDoZapisu(TZapisywaczDanych& zapisywacz) const override;
    void WykonajZapis(TZapisywaczDanych& zapisywacz) const override;
    void WykonajOdczyt(TOdczytywaczDanych& odczytywacz) override;
    void WykonajZapisTekstowy(TZapisywaczTekstu& zapisywacz) const override;
    void WykonajOdczytTekstowy(TOdczytywaczTekstu& odczytywacz) override;
    void WykonajZapisXML(TZapisywaczXML& zapisywacz, QByteArrayView nazwaObiektu) const override;
    void WykonajOdczytXML(TOdczytywaczXML& odczytywacz, QByteArrayView nazwaObiektu) override;
    void WykonajZapisJSON(TZapisywaczJSON& zapisywacz, bool zapisanoTyp) const override;
    void WykonajOdczytJSON(TOdczytywaczJSON& odczytywacz, bool odczytanoTyp) override;
    virtual void FormatujWartoscPola(TZapisywaczXML& zapisywacz, int nrPola) const;
    virtual void FormatujWartoscPolaJSON(TZapisywaczJSON& zapisywacz, int nrPola) const;
    virtual void PominWartoscTekstowa(TOdczytywaczTekstu& odczytywacz);
    virtual void PominObiektTekstowy(TOdczytywaczTekstu& odczytywacz);
    virtual void PominNieznanyAtrybutXML(TOdczytywaczXML& odczytywacz, QByteArrayView nazwa);

private:
    friend class TWpiecie;

    struct TMiejsce {
        TMiejsce() = default;
        TMiejsce(TMiejsce&& inne) noexcept { Zamien(inne); }
        ~TMiejsce() {
            if (Wpiete) (void)Pole.release();
        }
        void Zamien(TMiejsce& inne) {
            std::swap(Pole, inne.Pole);
            std::swap(Zlozone, inne.Zlozone);
            std::swap(MaWartosc, inne.MaWartosc);
            std::swap(Wpiete, inne.Wpiete);
        }

        std::unique_ptr<TPole> Pole;
        bool Zlozone = false;  // an object or a list: knows itself whether it has a value
        bool MaWartosc = false;
        bool Wpiete = false;  // belongs to somebody else: see TWpiecie
    };

    void WpiszStala(const TMiejscePola& miejsce, const TStala& wartosc) const;
    bool JakiesPoleNiepuste() const;
    void KopiujPole(int nrPola, const TPole& zrodlo, TKopierDanych& kopier);
    template<class TKtore>
    void KopiujPola(
        const TObiekt& zrodlo, TTrybKopiowaniaPol tryb, TKopierDanych& kopier, TKtore ktore, bool calosc = false);
    static void PrzepiszPole(const TMiejscePola& dokad, const TMiejscePola& skad, TKopierDanych& kopier);
    bool MoznaPrzepiac(const TObiekt& zrodlo, int skad, int dokad) const;
    void PrzepnijCalosc(TObiekt& zrodlo);
    void PrzepnijPole(TObiekt& zrodlo, int skad, int dokad);
    const TKlasa& TypPolaLubBlad(int nrPola) const;
    void WstawPole(int nrPola, std::unique_ptr<TPole> pole, TRodzajPola rodzaj);

    std::vector<TMiejsce> FPola;
};

template<class TPola> typename TPola::TWartosc TObiekt::Czytaj(int nrPola) const {
    const TBlokada blokada(*this);
    const auto* pole = static_cast<const TPola*>(PoleLubNic(nrPola));
    return pole ? pole->Wartosc() : typename TPola::TWartosc{};
}

template<class TPola> void TObiekt::Pisz(int nrPola, typename TPola::TWartosc wartosc) {
    const TBlokada blokada(*this);
    const bool niepuste = !TPola::Pusta(wartosc);
    if (niepuste) {
        TPole* pole = PoleLubNic(nrPola);  // quicker than GetPola, and mostly enough
        static_cast<TPola&>(pole ? *pole : GetPola(nrPola)).UstawWartosc(std::move(wartosc));
    }
    UstawNiepuste(nrPola, niepuste);
    SetBylyZmiany(nrPola);
}

// A new object with some values: NowyObiekt<TTowar>({TTowar::nrKodCN, u"Opis"}, {u"8471", u"laptop"})
template<std::derived_from<TObiekt> T>
std::unique_ptr<T> NowyObiekt(TStale ktorePola, TStale jakieWartosci, TObiektBazowy* rodzic = nullptr) {
    auto obiekt = std::make_unique<T>(rodzic);
    obiekt->WpiszDane(ktorePola, jakieWartosci);
    return obiekt;
}

// Puts somebody else's field object into a field for a scope. Clearing the object meanwhile does not free it.
class TWpiecie {
public:
    TWpiecie(TObiekt& obiekt, int nrPola, TPole& cudze);
    ~TWpiecie();
    Q_DISABLE_COPY(TWpiecie)

private:
    static void PrzyjmijWskaznik(TObiekt& obiekt, int nrPola);

    TObiekt& FObiekt;
    const int FNrPola;
    TPole& FCudze;
    const TPoleRefObiektu FRodzicCudzego;  // may go away meanwhile
    TObiekt::TMiejsce FMiejsce;            // what stood in the field
};

// Shared between threads: every operation holds the object's own lock.
class TObiektTS : public TObiekt {
    KLASA(TObiektTS, TObiekt);

private:
    std::recursive_mutex* Zamek() const override { return &FZamek; }
    mutable std::recursive_mutex FZamek;
};

// Stands inside a shared object and is guarded by the same lock.
class TObiektITS : public TObiekt {
    KLASA(TObiektITS, TObiekt);

private:
    std::recursive_mutex* Zamek() const override { return ZamekRodzica(); }
};
