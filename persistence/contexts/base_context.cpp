#include "persistence/contexts/base_context.h"
#include "base/model/lists/value_lists.h"
#include <QScopeGuard>

TRef<ICentrumWiad> TQVKontekstBazowy::DajCentrumWiad() {
    DajInterfejsGdyBrak(FCentrumWiad);
    return FCentrumWiad;
}

void TQVKontekstBazowy::OddajDoPuli() {
    FCentrumWiad = {};
    TObiektPlatformyRC::OddajDoPuli();
}

// ---- The database

IQVDatabase& TQVKontekstBazowyDB::Baza() {
    const TRef<IQVDatabase> baza = DajBazeDanych();
    if (!baza) ZglosBladFmt(u"Brak bazy danych w kontekście %s", {IdentKontekstu()});
    return *baza;
}

void TQVKontekstBazowyDB::UstawBazeDanych(const TRef<IQVDatabase>& baza) {
    if (FBazaDanych && baza && baza.Wsk() != FBazaDanych.Wsk())
        ZglosBlad(u"Próba podmiany uchwytu połączenia do bazy w już otwartym module"_s);
    FBazaDanych = baza;
}

bool TQVKontekstBazowyDB::PolaczenieTejBazy(TPolaczenieLubNic polaczenie) {
    const auto* pelne = dynamic_cast<const IQVDBConnectionEx*>(polaczenie.Wsk());
    const IQVDatabase* baza = pelne ? pelne->GetDatabaseEx() : nullptr;
    return !baza || baza == DajBazeDanych().Wsk();
}

// With savepoints, or an element of a list that has failed half way would be committed with the others.
TRef<IQVDBConnection> TQVKontekstBazowyDB::DajTransakcje(
    TPolaczenieLubNic transakcja, TQVTransIsolationLevel poziomIzolacji, bool startujTransakcje) {
    TRef<IQVDBConnection> polaczenie = transakcja ? transakcja : Baza().GetDBConnectionSP();
    if (startujTransakcje) polaczenie->StartTransaction(poziomIzolacji);
    return polaczenie;
}

// ---- Locks

bool TQVKontekstBazowyDB::ZablokujZasoby(const TPoleIntList& listaID) {
    std::vector<int> zablokowane;
    auto odblokuj = qScopeGuard([&] { OdblokujMimoBledow(zablokowane); });
    for (const int id : listaID) {
        if (!ZablokujZasob(id)) return false;
        zablokowane.push_back(id);
    }
    odblokuj.dismiss();
    return true;
}

void TQVKontekstBazowyDB::OdblokujZasoby(const TPoleIntList& listaID) {
    for (const int id : listaID)
        OdblokujZasob(id);
}

void TQVKontekstBazowyDB::OdblokujMimoBledow(const std::vector<int>& identyfikatory) noexcept {
    for (const int id : identyfikatory)
        WykonajMimoBledow(u"OdblokujZasob", [&] { OdblokujZasob(id); });
}

// ---- SQL

int TQVKontekstBazowyDB::WykonajSQL(const QString& sql, TWartosciSQL wartosci, TPolaczenieLubNic transakcja) {
    return Baza().ExecSQL(sql, wartosci, BezLimituCzasu, transakcja);
}

TRef<IQVDataSetRO> TQVKontekstBazowyDB::OtworzSQL(
    const QString& sql, TWartosciSQL wartosci, TPolaczenieLubNic transakcja) {
    return Baza().OpenSQL(sql, wartosci, BezLimituCzasu, /*tylkoNaprzod=*/true, WszystkieWiersze, transakcja);
}

int TQVKontekstBazowyDB::WstawRekord(const QString& tabela, const QString& pola, TPolaczenieLubNic transakcja,
    TWartosciSQL wartosci, const QString& polePK) {
    return Baza().InsertReturningIdEx(tabela, pola, BezLimituCzasu, transakcja, wartosci, polePK);
}

TRef<IQVParamsSQLRO> TQVKontekstBazowyDB::WykonajProcedure(
    const QString& nazwa, TWartosciSQL wartosci, int timeout, TPolaczenieLubNic transakcja) {
    return Baza().ExecStoredProc(nazwa, wartosci, timeout, transakcja);
}

TRef<IGenZapytSQL> TQVKontekstBazowyDB::DajGenZapytSQL(TQVDaneFiltraBazowe* filtr, bool nowe, bool doOdczytu) {
    TRef<IGenZapytSQL> zapytanie = nowe || !FGenZapytSQL ? Utworz<TGenZapytSQL>(DajSQLWgBazy()) : FGenZapytSQL;
    if (!nowe) FGenZapytSQL = zapytanie;
    zapytanie->ZerujDane();
    zapytanie->SetDaneFiltra(filtr);
    if (filtr && doOdczytu) zapytanie->GenerujSortSQL();
    return zapytanie;
}
