// How the objects of one class are kept in one table. Set the class first, then declare:
//
//     maper.SetKlasaObiektu(&TFirma::KlasaStat());
//     maper.SetNazwaTabeli(u"Firmy"_s);
//     maper.DodajKluczGlownyIPolaKlasy(TFirma::nrdbID, {TFirma::nrNazwa}, u"IdFirmy"_s);
//     maper.DodajPole(u"Adres.Ulica", u"Ulica"_s, rpmUTF8);
//     maper.DodajPoleRelacji(TFirma::nrKonta, IBazaKont::IID, TKonto::nrIdFirmy);
//
// Wherever a field is a TStala, it is a number or a path.
#pragma once

#include "persistence/mapping/mapped_fields.h"

class IQVDataSetRO;
class TKtorePolaSQL;
class TQVListaDaneSortowania;

// Runs after each read, with the object or the list.
using TOnCalcFields = std::function<void(TObiektBazowy& co, IQVDataSetRO& zbior, TKtorePolaSQL& ktorePola)>;

class TMaperObiektTabelaDB : public TObiekt {
    KLASA(TMaperObiektTabelaDB, TObiekt);
    POLE(0, NazwaTabeli, TPoleString);
    POLE(1, AliasTabeli, TPoleString);
    PODOBIEKT(2, PolaMaperaIndeks, TListaPolMaperIndeksDB);
    PODOBIEKT(3, PolaMaperaSciezka, TListaPolMaperSciezkaDB);
    PODOBIEKT(4, DaneMaperQVOF, TDaneMaperQVOF);
    PODOBIEKT(5, PolaMaperaRelacje, TListaPolMaperRelacja);

    TOnCalcFields OnCalcFields;

    // ---- Declaring. A second declaration of a field changes nothing.
    const TKlasa* KlasaObiektu() const { return FKlasaObiektu; }
    void SetKlasaObiektu(const TKlasa* klasa);  // wipes the declaration

    void DodajPole(const TStala& pole, const QString& poleDB, int cecha = rpmZwykle, TFunWczytajPoleZDS odczyt = {},
        TFunZapiszPole zapis = {}, bool sprawdz = true, const QString& alias = {});
    void DodajPolaKlasy(const std::vector<int>& pola, int cecha = rpmZwykle);  // the columns have the fields' names
    void DodajKluczGlownyIPolaKlasy(int klucz, const std::vector<int>& pola, const QString& polePK);
    void DodajKluczGlownyIPolaKlasyOprocz(int klucz, const std::vector<int>& pomijane, const QString& polePK);
    void DodajPolaZwykle(TStale pola, const QStringList& polaDB);
    void DodajPoleCalc(const TStala& pole) { DodajPole(pole, {}, rpmWyliczane); }
    IPoleMaperaRelacjaDB& DodajPoleRelacji(const TStala& pole, const QUuid& kontekst, int indeksFK, int cecha = 0);
    void DodajPoleQVOF(const QString& poleDB, const QString& dodZlacz = {}, const TKlasa* klasa = nullptr);

    // ---- Looking up.
    TPoleMaperaBazoweDB& DajPoleDBWg(const TStala& pole) const;  // an error for a field that is not mapped
    TPoleMaperaIndeksDB* ZnajdzWgIndeksu(int nrPola) const;
    TPoleMaperaSciezkaDB* ZnajdzWgSciezki(const QString& sciezka) const;
    TPoleMaperaBazoweDB* DajPoleMaperaWgPolaDB(QStringView poleDB) const;  // the last one of that column, or none
    QString DajPolePK() const;                                             // the column; empty without a key
    int DajIndeksPolaPK() const;
    TStala PoleKlucza() const;  // the object's field
    void WpiszPoleIdDoKtorePola(TQVParam& ktorePola) const;
    bool ZdefiniowanoPola() const;

    // ---- Texts and values of statements. No fields mean all of them; only those texts are kept for the next call.
    QString PrefiksKolumn() const;  // "a." for the alias a
    QString PrefiksKolumny(const TPoleMaperaBazoweDB& pole) const;
    QString DajSortowanie(const TQVListaDaneSortowania* sortowanie) const;  // "Order by a.X, a.Y desc"
    void DajSortowanie(const TQVListaDaneSortowania* sortowanie, TStringList& pozycje) const;

    std::vector<const TPoleMaperaBazoweDB*> DajPola(TStale pola) const;
    QString DajListePol(TStale pola, bool pominPolePK, bool tworzNaNowo, bool pominBezZapis);
    virtual QString DajListePolDlaUpdate(
        TStale pola, bool tworzNaNowo, bool pominBezZapis, TObiektBazowy* paramZapisz = nullptr);
    // An identifier above 0 is put last.
    TArrayOfVariant DajListeWartZObiektu(const TObiekt& obiekt, bool oproczPolaPK, int id, bool nowyObiekt) const;
    void ZerujListyPolSQL();

    void ZerujDane() override;
    void WykonajKopiowanie(const TObiektBazowy& zrodlo, TKopierDanych& kopier) override;

private:
    struct TZapamietanyTekst {
        QString Tekst;
        int Opcje = 0;
    };

    const TPoleMaperaBazoweDB* Klucz() const;
    void SprawdzKlucz() const;
    const TObiekt& WzorObiektu() const;
    void SprawdzPole(const TStala& pole) const;
    [[noreturn]] void ZglosBrakPolDoZapisu() const;

    QString FPolePK;
    TZapamietanyTekst FPolaUpdate;
    TZapamietanyTekst FPolaInsert;
    const TKlasa* FKlasaObiektu = nullptr;
};

// Where a kind of document keeps its key data. The texts are paths.
class TQVMetaDok : public TObiekt {
    KLASA(TQVMetaDok, TObiekt);
    POLE(0, PoleID, TPoleString);
    POLE(1, PoleGUID, TPoleString);
    POLE(2, PoleOpisDok, TPoleString);
    PODOBIEKT(3, MaperObiektDB, TMaperObiektTabelaDB);
    POLE(4, PoleUzytDok, TPoleString);
    POLE(5, PrawoPrzejecia, TPoleString);
    POLE(6, RozmPolaOpisDok, TPoleInteger);
    POLE(7, PoleKodOddzialu, TPoleString);

    bool MaMaper() const { return GetMaWartosc(nrMaperObiektDB); }
    TMaperObiektTabelaDB& GetMaperObiektDB() { return MaperObiektDB(); }

    // 0 or empty without a document, and where the path leads nowhere.
    int DajIdObiektu(const TObiektBazowy* dokument) const;
    QString DajGUIDObiektu(const TObiektBazowy* dokument) const;
    QString DajOpisDokObiektu(const TObiektBazowy* dokument) const;
};
