// Which mapped fields take part in one query. It writes the select list, numbers its columns, and reads rows by them.
#pragma once

#include "base/records/view_data.h"
#include "persistence/mapping/mapper.h"

class TKtorePolaSQL : public TObiekt {
    KLASA(TKtorePolaSQL, TObiekt);
    POLE(0, WyroznikPol, TPoleInteger);  // of the chosen fields that it was made for; -1: none
    PODOBIEKT(1, ListaPol, TArrayOfConst);
    PODOBIEKT(2, PolaSQLWgIndeksu, TPolaSQLWgIndeksu);
    PODOBIEKT(3, PolaSQLWgSciezki, TPolaSQLWgSciezki);
    PODOBIEKT(4, PolaSQLRelacyjne, TPolaSQLRelacyjne);
    PODOBIEKT(5, Maper, TMaperObiektTabelaDB);
    POLE(6, PominPola, TPoleBoolean);  // ListaPol names what is left out
    POLE(7, WyroznikPolDod, TPoleInteger);
    PODOBIEKT(8, DodatkoweKolumny, TListaDodatkowaKolumna);

    // Without chosen fields all are taken. What was built stays as long as the choice is the same.
    void InicjujListaPol(const TQVParam* ktorePola = nullptr, bool pominPola = false,
        const TListaDodatkowaKolumna* dodatkoweKolumny = nullptr, bool odswiezWyroz = false);
    bool WskazanoPola() const { return GetMaWartosc(nrListaPol) || GetMaWartosc(nrDodatkoweKolumny); }

    QString DajPolaSQL(int numerujOd = 0);
    QString DajSelectSQL(bool dolaczQVOF = false, bool dodZlacz = false, bool distinct = false);

    // Each answers the query's copy. A path below a mapped field takes that field; none when it is there already.
    TPoleSQLWgIndeksu& DodajPoleDBDoZapyt(const TPoleMaperaIndeksDB& pole);
    TPoleSQLWgSciezki& DodajPoleDBDoZapyt(const TPoleMaperaSciezkaDB& pole);
    TPoleSQLWgIndeksu* DodajPoleDBDoZapyt(int nrPola, bool zglosBlad);
    TPoleMaperaBazoweDB* DodajPoleDBDoZapyt(const QString& sciezka);

    std::optional<int> DajNrPolaZapyt(int nrPola) const;
    std::optional<int> DajNrPolaZapyt(const QString& sciezka) const;
    bool JestPoleDB(int nrPola) const { return DajNrPolaZapyt(nrPola).has_value(); }
    bool JestPoleDB(const QString& sciezka) const { return DajNrPolaZapyt(sciezka).has_value(); }
    int AktNrPolaZapyt() const { return FAktNrPolaZap; }
    int NrPolaZapytQVOF() const { return FNrPolaZapytQVOF; }  // -1: the select has no such column

    // The current row into an object, or all that are left into a list. NULL leaves a field as it is.
    void WczytajZDSDoObiektu(IQVDataSetRO& zbior, TObiektBazowy& cel);

    void UstawNiepuste(int nrPola, bool niepuste) override;
    void ZerujDane() override;

private:
    // What is asked of a copy for each row.
    struct TKrokOdczytu {
        TPoleMaperaBazoweDB* Pole;
        int NrKolumny;
        int NrPola;
        QString Sciezka;
        TFunWczytajPoleZDS Wlasny;
        TPoleMaperaBazoweDB::TOdczytKolumny Domyslny = nullptr;
    };

    void ZacznijOdNowa(int wyroznikPol, int wyroznikPolDod, bool pominPola);
    bool NaLiscie(const TStala& pole);
    std::vector<TPoleMaperaBazoweDB*> WezWszystkie();
    std::vector<TPoleMaperaBazoweDB*> WezWybrane();
    template<class TLista> typename TLista::TElement& DodajKopie(TLista& lista, const TPoleMaperaBazoweDB& pole);
    void UlozKroki();
    void WczytajWiersz(IQVDataSetRO& zbior, TObiekt& obiekt);

    int FAktNrPolaZap = 0;
    int FNrPolaZapytQVOF = -1;
    QString FPolaSelectSQL;
    std::vector<TKrokOdczytu> FKroki;  // empty whenever the copies have changed
};
