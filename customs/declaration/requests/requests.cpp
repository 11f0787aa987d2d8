#include "customs/declaration/requests/requests.h"
#include "base/records/periods.h"
#include "customs/codes/declaration_types.h"
#include "customs/declaration/declaration_part.h"

KLASA_DEF(TDaneFiltraSAD);
KLASA_DEF(TDaneWczytSAD);
KLASA_DEF(TDaneZapisuSAD);
KLASA_DEF(TDaneFiltraDokSAD);
KLASA_DEF(TFiltrDokSAD);
LISTA_DEF(TListaFiltrDokSAD);
KLASA_DEF(TDaneDokSADTypKodDok);
LISTA_DEF(TListaDaneDokSADTypKodDok);
KLASA_DEF(TZerowanieDokWymPole44);
KLASA_DEF(TOpisyWgKoduCN);
LISTA_DEF(TListaOpisyWgKoduCN);

TDaneZapisuSAD& TDaneZapisuSAD::Inicjuj(TStale ktorePola, TStale jakieWartosci) {
    TObiekt::Inicjuj(ktorePola, jakieWartosci);
    return *this;
}

void TZerowanieDokWymPole44::UstawBrakujaceOpcje() {
    if (GetMaWartosc(nrCzyZerowac)) return;
    SetCzyZerowac(false);
    KodyDokNTranzPole44().Wartosc.SetCommaText(u"N935,N325,N380"_s);
    KodyDokTranzytPole44().Wartosc.SetCommaText(u"325,380"_s);
}

TPoleStrList& TZerowanieDokWymPole44::DajListeKodow(QStringView typSADu) {
    return JestTypSADuF(typSADu) ? KodyDokTranzytPole44() : KodyDokNTranzPole44();
}

void TZerowanieDokWymPole44::DajKodySlownikow(QStringView typSADu, TPoleIntList& kody) {
    constexpr int dokumenty = 34, informacje = 36, dokumentyWPT = 90, informacjeWPT = 39;
    kody.KopiujZArray(
        JestTypSADuF(typSADu) ? std::vector{dokumentyWPT, informacjeWPT} : std::vector{dokumenty, informacje});
}

QString TZerowanieDokWymPole44::DajEtykiete(QStringView typSADu) {
    return Format(u"dokumenty wym./inf. dodatk.%s w polu 44 (lub w fakturach SAD-u)",
        {JestTypSADuF(typSADu) ? u" WPT"_s : QString()});
}

void TZerowanieDokWymPole44::UstawOpcjeList(int nrPola) {
    if (nrPola == nrKodyDokNTranzPole44 || nrPola == nrKodyDokTranzytPole44)
        UstawSortowanieListy(nrPola, dupIgnore, rlRozmLiterNiewazny);
}

bool TOpisyWgKoduCN::JestTakiOpis(QStringView opis) const { return LubPusty(OpisyLubNic()).Wartosc.IndexOf(opis) >= 0; }
