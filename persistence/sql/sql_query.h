// The text of one query in three parts, with the values of its parameters.
//
// A condition with an `indeks` takes its value from that field of the filter data, and adds nothing when the field
// has none: so a whole filter panel is a list of calls. A `poleDB` is SQL of the program's own, never outside text.
#pragma once

#include "db/interfaces.h"

class TKtorePolaSQL;
class TObiekt;
class TPoleIntList;
class TQVDaneFiltraBazowe;
class TStringList;

enum TTypZlaczZapytSQL { twzsAnd, twzsOR };

constexpr int NajwiecejNaLiscieSQL = 1000;
// A server takes 2,098 parameters in a statement. Lists leave room for the others: longer ones stand in its text.
constexpr int NajwiecejWartosciNaListach = 1000;

class TZapytSQL : public TLiczony {
public:
    // ---- The parts.
    QString DajZapytanie() const { return FSelekt + u' ' + FWarunki + u' ' + FSort; }
    const TArrayOfVariant& DajParametry() const { return FParametry; }
    void UstawParametry(TWartosciSQL parametry) { FParametry = TArrayOfVariant(parametry.begin(), parametry.end()); }
    QString DajNastParam() const { return u" :"_s + QString::number(FParametry.size()); }
    const QString& GetSelekt() const { return FSelekt; }
    const QString& GetWarunki() const { return FWarunki; }
    const QString& GetSort() const { return FSort; }
    void SetSelekt(QString tekst) { FSelekt = std::move(tekst); }
    void SetWarunki(QString tekst) { FWarunki = std::move(tekst); }
    void SetSort(QString tekst) { FSort = std::move(tekst); }
    virtual void GenerujSortSQL();  // an error for a sort text that is more than columns and their directions
    void ZerujDane();

    // ---- The filter data, which belong to the caller.
    TQVDaneFiltraBazowe* GetDaneFiltra() const { return FDaneFiltra; }
    void SetDaneFiltra(TQVDaneFiltraBazowe* daneFiltra) { FDaneFiltra = daneFiltra; }
    bool JestQVOF() const;
    bool TylkoNaglowek() const;

    // ---- Conditions as they are.
    void ZmienTypZlacz(TTypZlaczZapytSQL typZlacz);  // an error for the one in force
    void OtworzNawias();
    void ZamknijNawias();  // an empty one is taken out
    void DodajWarunek(const QString& warunek);
    void DodajWarunekParam(const QString& warunek, TWartosciSQL parametry);  // an empty text adds only the values
    template<std::same_as<TVariant> T> void DodajWarunekParam(const QString& warunek, const T& parametr) {
        DodajWarunekParam(warunek, TWartosciSQL{parametr});
    }
    template<std::same_as<TStale> T> void DodajWarunekParam(const QString& warunek, T parametry) {
        DodajWarunek(warunek);
        for (const TStala& parametr : parametry)
            FParametry.push_back(VarRecNaVariant(parametr));
    }

    // ---- Comparisons. In the first two `poleDB` ends with the operator; they answer whether they added something.
    bool DodajWarunekPola(int indeks, const QString& poleDB);
    bool DodajWarunekPola(int indeks, const QString& poleDB, const TVariant& wartosc);
    void SQLRowne(int indeks, const QString& poleDB, bool rowne = true);
    void SQLRowneUpper(int indeks, const QString& poleDB, bool rowne = true);
    void SQLRowneLubNull(int indeks, const QString& poleDB, bool rowne = true);
    void SQLWieksze(int indeks, const QString& poleDB, bool lubRowne = false);
    void SQLMniejsze(int indeks, const QString& poleDB, bool lubRowne = false);
    void SQLDlaID(const QString& poleDB, bool obsluzListe = true, const QString& alias = {});  // IdWidok and ListaID

    // ---- Patterns. The size 0 means that of the filter's field; the last two always take that one.
    void SQLLike(int indeks, const QString& poleDB, bool zgodnyPoczatek = false, int rozmiarPola = 0);
    void SQLLikeUpper(int indeks, const QString& poleDB, bool zgodnyPoczatek = false, int rozmiarPola = 0);
    void SQLLikeUpperMulti(
        int indeks, const QString& listaPolDB, const QString& alias = {}, bool zgodnyPoczatek = false);
    void SQLLikeBezPar(int indeks, const QString& poleDB, bool upper = false, bool zgodnyPoczatek = false);
    void SQLRowneLubLike(int indeks, const QString& poleDB, int rozmiarPola = 0);
    void SQLRowneLubLikeUpper(int indeks, const QString& poleDB, int rozmiarPola = 0);

    // ---- Ranges, from two fields or from one TDaneZakresDat or TZakresNum. A last day without a time counts whole.
    void SQLZakresDat(int indeksOd, int indeksDo, const QString& poleDB);
    void SQLZakresDat(int indeksOd, int indeksDo, const QString& poleDBOd, const QString& poleDBDo);
    void SQLZakresDat(int indeksZakresu, const QString& poleDB);
    void SQLZakresDat(int indeksZakresu, const QString& poleDBOd, const QString& poleDBDo);
    void SQLZakresLiczb(int indeksOd, int indeksDo, const QString& poleDB);
    void SQLZakresLiczb(int indeksZakresu, const QString& poleDB);

    // ---- Sets. An empty one adds nothing.
    void SQLWZbiorze(const QString& poleDB, TWartosciSQL wartosci);
    void SQLWZbiorze(const QString& poleDB, const TPoleIntList& lista, int ograniczenie);
    void SQLWZbiorze(int indeks, const QString& poleDB, int ograniczenie = NajwiecejNaLiscieSQL);
    void SQLWZbiorze(const QString& poleDB, const QString& lista, bool upper);  // a comma text
    void SQLWZbiorze(const QString& poleDB, const TStringList& lista, bool upper);
    void SQLNieWZbiorze(const QString& poleDB, const TPoleIntList& lista, int ograniczenie);
    void SQLNieWZbiorze(const QString& poleDB, const TStringList& lista, bool upper);
    void SQLNieWZbiorzeLubNull(const QString& poleDB, const TStringList& lista, bool upper);

protected:
    virtual QString NormalizujLike(const QString& wartosc) const;  // for a literal

private:
    struct TNawias {
        qsizetype Odkad;  // the length of the conditions before it
        bool JestWarunek;
    };

    bool MaWartosc(int indeks) const;
    void DodajZParametrem(const QString& poczatek, const TVariant& wartosc, const QString& koniec = {});
    void DodajAlternatywe(const std::function<void()>& warunki);
    void DodajLike(int indeks, const QString& poleDB, bool upper, bool zgodnyPoczatek, int rozmiar);
    void DodajGornaGranice(const QString& poleDB, const TVariant& granica, const QString& koniec);
    void DodajZakres(
        const TObiekt& dane, int indeksOd, int indeksDo, const QString& poleDBOd, const QString& poleDBDo, bool daty);

    TArrayOfVariant FParametry;
    QString FSelekt;
    QString FWarunki;
    QString FSort;
    TQVDaneFiltraBazowe* FDaneFiltra = nullptr;
    TTypZlaczZapytSQL FAktTypZlacz = twzsAnd;
    std::vector<TNawias> FNawiasy;  // that are open
};

// The same for one database's dialect, with a selection of mapped fields: it can sort by the filter's sort list.
class TGenZapytSQL : public TZapytSQL {
public:
    explicit TGenZapytSQL(TRef<ISQLWgBazy> sqlWgBazy);
    ~TGenZapytSQL() override;

    TRef<TGenZapytSQL> SelfGenZapytSQL() { return this; }
    TKtorePolaSQL& GetKtorePolaSQL();  // made on first use; ZerujDane leaves it
    void GenerujSortSQL() override;

protected:
    QString NormalizujLike(const QString& wartosc) const override;

private:
    std::unique_ptr<TKtorePolaSQL> FKtorePolaSQL;
    const TRef<ISQLWgBazy> FSQLWgBazy;
};

// Nothing else answers these interfaces, and nobody looks them up.
using IZapytSQL = TZapytSQL;
using IGenZapytSQL = TGenZapytSQL;
