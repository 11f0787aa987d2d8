#include "base/records/copy_options.h"

KLASA_DEF(TDaneKolumny);
LISTA_DEF(TListaDaneKolumny);
KLASA_DEF(TKonfKopiowania);
LISTA_DEF(TListaKonfKopiowania);
KLASA_DEF(TKonfKopiowaniaUzyt);
LISTA_DEF(TListaKonfKopiowaniaUzyt);
KLASA_DEF(TOpcjeKopiowDlaGrida);
KLASA_DEF(TKonfKopiowaniaCudza);
LISTA_DEF(TListaKonfKopiowaniaCudza);
KLASA_DEF(TKonfKopiowDlaGrida);
LISTA_DEF(TListaKonfDlaGrida);
KLASA_DEF(TKonfigKopiowDoSchowka);

static TKonfigKopiowDoSchowka* Konfiguracja = nullptr;

TKonfigKopiowDoSchowka& DajKonfigKopiowDoSchowka() {
    if (!Konfiguracja) Konfiguracja = new TKonfigKopiowDoSchowka;
    return *Konfiguracja;
}

void ZwolnijKonfigKopiowDoSchowka() { delete std::exchange(Konfiguracja, nullptr); }
