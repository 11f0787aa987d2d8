#include "testing/persistence/deliveries.h"

KLASA_DEF(TPozycjaProbna);
LISTA_DEF(TListaPozycjiProbnych);
KLASA_DEF(TAdresProbny);
KLASA_DEF(TDostawaProbna);
LISTA_DEF(TListaDostawProbnych);
KLASA_DEF(TFiltrPozycjiProbnych);
KLASA_DEF(TFiltrDostawProbnych);

void UtworzTabeleDostaw(IQVDatabase& baza) {
    baza.ExecSQL(u"create table Dostawy (Id int identity(1,1) primary key, GUID varchar(22), Numer varchar(20), "
                 "Wartosc money, Data datetime, Pilna smallint, Uwagi varchar(100), Nadawca varchar(100), "
                 "Skan varbinary(max), Autor varchar(20), Miasto varchar(30), Dane varchar(max))"_s);
    baza.ExecSQL(u"create table Pozycje (IdPoz int identity(1,1) primary key, GUID varchar(22), IdDostawy int, "
                 "IdZwrotu int, Towar varchar(10))"_s);
}

void TBazaPozycjiProbnych::PoUtworzeniuMetaDok(TQVMetaDok& metaDok) {
    metaDok.SetPoleID(u"dbID"_s);
    TMaperObiektTabelaDB& maper = metaDok.MaperObiektDB();
    maper.SetNazwaTabeli(u"Pozycje"_s);
    maper.DodajKluczGlownyIPolaKlasyOprocz(TObiektDB::nrdbID, {TObiektDB::nrWyroznikPocz}, u"IdPoz"_s);
}

void TBazaPozycjiProbnych::PrzygotujSQLWgFiltra(IGenZapytSQL& zapytanie, bool zAliasem, TObiektBazowy* param) {
    TQVKontekst::PrzygotujSQLWgFiltra(zapytanie, zAliasem, param);
    zapytanie.SQLRowne(TFiltrPozycjiProbnych::nrIdDostawy, u"IdDostawy"_s);
    zapytanie.SQLRowne(TFiltrPozycjiProbnych::nrTowar, u"Towar"_s);
}

void TBazaDostawProbnych::PoUtworzeniuMetaDok(TQVMetaDok& metaDok) {
    using T = TDostawaProbna;
    metaDok.SetPoleID(u"dbID"_s);
    metaDok.SetPoleGUID(u"GUID"_s);
    TMaperObiektTabelaDB& maper = metaDok.MaperObiektDB();
    maper.SetNazwaTabeli(u"Dostawy"_s);
    maper.SetAliasTabeli(u"d"_s);
    maper.DodajKluczGlownyIPolaKlasy(
        T::nrdbID, {T::nrGUID, T::nrNumer, T::nrWartosc, T::nrData, T::nrPilna, T::nrNadawca}, u"Id"_s);
    maper.DodajPolaKlasy({T::nrUwagi}, rpmUTF8);
    maper.DodajPolaKlasy({T::nrSkan}, rpmBlob);
    maper.DodajPolaKlasy({T::nrAutor}, cpmTylkoNowy);
    maper.DodajPole(u"Adres.Miasto", u"Miasto"_s);
    maper.DodajPole(-1, u"Dane"_s, rpmFmtMemo | cpmBezOdczytu);
    maper.DodajPoleQVOF(u"d.Dane"_s);
    maper.DodajPoleRelacji(T::nrPozycje, IBazaPozycjiProbnych::IID, TPozycjaProbna::nrIdDostawy)
        .UstawPolaFKNull({TPozycjaProbna::nrIdZwrotu})
        .UstawDaneFiltraDetaila(TFiltrDostawProbnych::nrPozycje, TFiltrPozycjiProbnych::nrIdDostawy);
    maper.DodajPoleRelacji(u"Zwroty", IBazaPozycjiProbnych::IID, TPozycjaProbna::nrIdZwrotu);
}

void TBazaDostawProbnych::PrzygotujSQLWgFiltra(IGenZapytSQL& zapytanie, bool zAliasem, TObiektBazowy* param) {
    TQVKontekst::PrzygotujSQLWgFiltra(zapytanie, zAliasem, param);
    zapytanie.SQLRowneLubLike(TFiltrDostawProbnych::nrNumer, u"Numer"_s);
}
