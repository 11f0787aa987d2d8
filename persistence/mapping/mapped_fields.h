// The entries of a mapping: which field of an object goes to which column, and which fields hold related objects.
#pragma once

#include "base/core/events.h"
#include "base/model/lists/value_lists.h"

class IQVFieldRO;
class TQVParam;

// `Cecha` is one kind with any flags added: rpmMemo | cpmBezZapisu.
constexpr int rpmZwykle = 0;
constexpr int rpmKlucz = 1;
constexpr int rpmWyliczane = 2;  // has no column
constexpr int rpmBlob = 3;
constexpr int rpmMemo = 4;
constexpr int rpmWyrazenie = 5;  // stands without the table's alias
constexpr int rpmUTF8 = 6;
constexpr int rpmFmtMemo = 7;
constexpr int cpmBezZapisu = 0x10;
constexpr int cpmBezOdczytu = 0x20;
constexpr int cpmBezPrzepisania = 0x40;  // selected, but not taken into the object
constexpr int cpmDodatkowe = 0x80;       // selected only on request
constexpr int cpmTylkoNowy = 0x100;      // saved only with a new object
constexpr int MaskaRodzajuPolaMapera = 0xFC0F;

using TFunWczytajPoleZDS = TZdarzenie<void(TObiekt& obiekt, int nrPola, IQVFieldRO& kolumna)>;
using TFunZapiszPole = TZdarzenie<void(const TObiekt& obiekt, int nrPola, TVariant& wartosc)>;

// A value of any C++ type as a field. It is copied and compared, but has no stored form.
template<class T> class TPoleOgolne : public TPole {
public:
    using TWartosc = T;
    static bool Pusta(const T& wartosc) { return wartosc == T(); }
    const T& Wartosc() const { return FWartosc; }
    void UstawWartosc(T wartosc) { FWartosc = std::move(wartosc); }

    TVariant GetJakoVariant() const override { return GetJakoString(); }
    void SetJakoVariant(const TVariant& wartosc) override { SetJakoString(wartosc.JakoTekst()); }
    QString GetJakoString() const override { return MaDefWartosc() ? QString() : u"(funkcja)"_s; }
    void SetJakoString(const QString&) override { BledneWywolanie(u"SetJakoString"); }
    void ZerujDane() override { FWartosc = T(); }
    bool MaDefWartosc() const override { return Pusta(FWartosc); }
    TVariant DajPustaWartosc() const override { return QString(); }
    void KopiujDane(const TPole& zrodlo, TKopierDanych* = nullptr) override { FWartosc = Takie(zrodlo).FWartosc; }
    int Porownaj(const TPole& inne, TPorownywaczDanych* = nullptr) const override {
        if (FWartosc == Takie(inne).FWartosc) return 0;
        return MaDefWartosc() || inne.MaDefWartosc() ? -1 : 1;
    }

    void ZapiszWStrumieniu(TZapisywaczDanych&) const override {}
    void WczytajZeStrumienia(TOdczytywaczDanych&) override {}
    void ZapiszTekstowo(TZapisywaczTekstu&) const override {}
    bool WczytajTekstowo(TOdczytywaczTekstu&) override { return false; }
    void ZapiszXMLowo(TZapisywaczXML&) const override {}
    bool WczytajXMLowo(TOdczytywaczXML&) override { return false; }

private:
    static const TPoleOgolne& Takie(const TPole& pole) { return dynamic_cast<const TPoleOgolne&>(pole); }

    T FWartosc{};
};

class TPoleFunWczytaj : public TPoleOgolne<TFunWczytajPoleZDS> {
    KLASA_POLA(TPoleFunWczytaj, TPole);
};

class TPoleFunZapisz : public TPoleOgolne<TFunZapiszPole> {
    KLASA_POLA(TPoleFunZapisz, TPole);
};

class TPoleGUIDInterfejsu : public TPoleOgolne<QUuid> {
    KLASA_POLA(TPoleGUIDInterfejsu, TPole);
    QString GetJakoString() const override;
    void SetJakoString(const QString& tekst) override { UstawWartosc(QUuid::fromString(tekst)); }
};

// ---- Columns

class TPoleMaperaBazoweDB : public TObiekt {
    KLASA(TPoleMaperaBazoweDB, TObiekt);
    POLE(0, PoleDB, TPoleString);
    POLE(1, Cecha, TPoleSmallint);
    POLE(2, MetWczytPoleZDS, TPoleFunWczytaj, .zapisywane = false);
    POLE(3, MetZapPole, TPoleFunZapisz, .zapisywane = false);
    POLE(4, AliasPola, TPoleString);
    POLE(5, FunWczytajPoleZDSDomyslna, TPoleBoolean);
    POLE(6, FunZapiszPoleDomyslna, TPoleBoolean);

    TFunWczytajPoleZDS FunWczytajPoleZDS() const { return MetWczytPoleZDS(); }
    TFunZapiszPole FunZapiszPole() const { return MetZapPole(); }
    void SetFunWczytajPoleZDS(TFunWczytajPoleZDS funkcja) { SetMetWczytPoleZDS(std::move(funkcja)); }
    void SetFunZapiszPole(TFunZapiszPole funkcja) { SetMetZapPole(std::move(funkcja)); }

    int Rodzaj() const { return Cecha() & MaskaRodzajuPolaMapera; }
    bool JestTypu(int rodzaj) const { return Rodzaj() == rodzaj; }
    bool JestZapOdczyt(int maska) const { return Cecha() & maska; }  // any of these flags
    bool MaKolumneWZapytaniu() const { return !JestTypu(rpmWyliczane) && !JestZapOdczyt(cpmBezOdczytu); }
    QString PoleDBzAliasemPola() const;

    // Installs the reader that suits a field of this class, and answers it.
    using TOdczytKolumny = void (*)(TObiekt& obiekt, int nrPola, IQVFieldRO& kolumna);
    TOdczytKolumny UstawFunWczytajPole(const TKlasa* klasaPola);

    TVariant WartoscZObiektu(const TObiekt& obiekt, int nrPola) const;  // as a parameter; -1 means the whole object
    TVariant WartoscDoZapisu(const TVariant& wartosc) const;            // the same for a value that a caller gives
};

class TPoleMaperaIndeksDB : public TPoleMaperaBazoweDB {
    KLASA(TPoleMaperaIndeksDB, TPoleMaperaBazoweDB);
    POLE(7, IndeksPolaOb, TPoleInteger);
    POLE(8, TypPolaNum, TPoleSmallint);
};

class TPoleSQLWgIndeksu : public TPoleMaperaIndeksDB {
    KLASA(TPoleSQLWgIndeksu, TPoleMaperaIndeksDB);
    POLE(9, NrPolaWZapyt, TPoleSmallint);
};

class TPoleMaperaSciezkaDB : public TPoleMaperaBazoweDB {
    KLASA(TPoleMaperaSciezkaDB, TPoleMaperaBazoweDB);
    POLE(7, SciezkaPolaOb, TPoleString);
};

class TPoleSQLWgSciezki : public TPoleMaperaSciezkaDB {
    KLASA(TPoleSQLWgSciezki, TPoleMaperaSciezkaDB);
    POLE(8, NrPolaWZapyt, TPoleSmallint);
};

// Where a path leads, as readers and writers take it: a nested object is a field of its parent.
struct TPoleObiektuMapera {
    TObiekt* Obiekt = nullptr;  // none: nowhere
    int NrPola = -1;

    static TPoleObiektuMapera Z(const TObiektBazowy::TMiejscePola& miejsce);
};

// ---- Relations

// What a declaration of a relation may go on with.
class IPoleMaperaRelacjaDB {
public:
    virtual IPoleMaperaRelacjaDB& UstawPolaFKNull(std::initializer_list<int> pola) = 0;
    virtual IPoleMaperaRelacjaDB& UstawDaneFiltraDetaila(int poleFiltraMastera, int poleFKFiltraDetaila) = 0;

protected:
    ~IPoleMaperaRelacjaDB() = default;
};

// A field that holds details: objects of another context, whose foreign key is the master's identifier.
class TPoleMaperaRelacjaDB : public TObiekt, public IPoleMaperaRelacjaDB {
    KLASA(TPoleMaperaRelacjaDB, TObiekt);
    POLE(0, IndeksPola, TPoleInteger);  // -1 for one that has a path
    POLE(1, IndeksPolaSciezka, TPoleString);
    POLE(2, IndeksPolaFK, TPoleInteger);
    POLE(3, GUIDIntKontekstuProp, TPoleGUIDInterfejsu, .zapisywane = false);
    PODOBIEKT(4, PolaFKNull, TPoleIntList);  // fields that are empty in the details
    POLE(5, Cecha, TPoleSmallint);
    POLE(6, IndeksPolaFiltraWFiltrzeMastera, TPoleInteger);
    POLE(7, IndeksPolaFKWFiltrzeDetaila, TPoleInteger);

    QUuid GUIDIntKontekstu() const { return GUIDIntKontekstuProp(); }
    void SetGUIDIntKontekstu(const QUuid& guid) { SetGUIDIntKontekstuProp(guid); }
    IPoleMaperaRelacjaDB& UstawPolaFKNull(std::initializer_list<int> pola) override;
    IPoleMaperaRelacjaDB& UstawDaneFiltraDetaila(int poleFiltraMastera, int poleFKFiltraDetaila) override;

    bool JestTypu(int rodzaj) const { return (Cecha() & MaskaRodzajuPolaMapera) == rodzaj; }
    // An additional relation that the chosen fields do not name counts as not read.
    bool JestZapOdczyt(int maska, const TQVParam* ktorePola = nullptr) const;

    // Conditions of an object query. The second chooses the details of the master that parameter 0 names.
    QString DajWarunekDlaPolFKNull(const TKlasa& klasaDetali) const;
    QString DajWarunekDetali(const TKlasa& klasaDetali) const;
};

class TPoleSQLRelacyjne : public TPoleMaperaRelacjaDB {
    KLASA(TPoleSQLRelacyjne, TPoleMaperaRelacjaDB);
    POLE(8, NrPolaWZapyt, TPoleInteger);
};

// The column with the object's text, on which object filters are evaluated.
class TDaneMaperQVOF : public TObiekt {
    KLASA(TDaneMaperQVOF, TObiekt);
    POLE(0, PoleQVOF, TPoleString);
    POLE(1, DodZlaczQVOF, TPoleString);  // the join that reaches it

    const TKlasa* KlasaObiektuQVOF() const { return FKlasaObiektuQVOF; }
    void SetKlasaObiektuQVOF(const TKlasa* klasa);  // clears the fields
    void WykonajKopiowanie(const TObiektBazowy& zrodlo, TKopierDanych& kopier) override;

private:
    const TKlasa* FKlasaObiektuQVOF = nullptr;
};

class TListaPolMaperIndeksDB : public TListaTyp<TPoleMaperaIndeksDB> {
    LISTA(TListaPolMaperIndeksDB);
};
class TListaPolMaperSciezkaDB : public TListaTyp<TPoleMaperaSciezkaDB> {
    LISTA(TListaPolMaperSciezkaDB);
};
class TListaPolMaperRelacja : public TListaTyp<TPoleMaperaRelacjaDB> {
    LISTA(TListaPolMaperRelacja);
};
class TPolaSQLWgIndeksu : public TListaTyp<TPoleSQLWgIndeksu> {
    LISTA(TPolaSQLWgIndeksu);
};
class TPolaSQLWgSciezki : public TListaTyp<TPoleSQLWgSciezki> {
    LISTA(TPolaSQLWgSciezki);
};
class TPolaSQLRelacyjne : public TListaTyp<TPoleSQLRelacyjne> {
    LISTA(TPolaSQLRelacyjne);
};

// A list that was never made is as good as an empty one.
template<class TLista> const TLista& ListaLubPusta(const TLista* lista) {
    return lista ? *lista : static_cast<const TLista&>(TLista::KlasaStat().Wzor());
}
