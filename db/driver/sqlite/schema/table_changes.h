// Changes of a table and of its entry in the catalogue, by the server's rules. The caller makes them all or nothing.
#pragma once

#include "db/driver/sqlite/database.h"

class TZmianaTabeli {
public:
    TZmianaTabeli(TBazaSQLite& baza, TDefinicjaTabeli tabela) : FBaza(baza), FTabela(std::move(tabela)) {}

    void Utworz();  // its indexes are checked and added one by one
    void Usun();

    void DodajKolumne(TDefinicjaKolumny kolumna);
    void ZmienKolumne(TDefinicjaKolumny kolumna);
    void UsunKolumne(const QString& nazwa);

    void DodajIndeks(TDefinicjaIndeksu indeks);
    void UsunIndeks(const QString& nazwa);
    void UsunOgraniczenie(const QString& nazwa);
    void OdbudujIndeksy();

    void UstawWyzwalacz(const QString& nazwa, const QString& kolumnaWersji, const QString& klucz);
    void UsunWyzwalacz();

private:
    TDefinicjaKolumny& Kolumna(const QString& nazwa, int numerBledu);
    void DopiszKolumne(TDefinicjaKolumny kolumna);
    void SprawdzIndeks(TDefinicjaIndeksu& indeks);
    void UsunIndeks(const TDefinicjaIndeksu& indeks);
    void Przepisz(const TDefinicjaTabeli& dawna);
    void Zastosuj(const QString& sql);

    TBazaSQLite& FBaza;
    TDefinicjaTabeli FTabela;
};
