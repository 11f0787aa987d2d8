#include "persistence/mapping/mapped_fields.h"
#include "base/model/lists/parameters.h"
#include "base/text/text_queries.h"

KLASA_POLA_DEF(TPoleFunWczytaj);      // not registered: declared in code
KLASA_POLA_DEF(TPoleFunZapisz);       // not registered: declared in code
KLASA_POLA_DEF(TPoleGUIDInterfejsu);  // not registered: declared in code
KLASA_DEF(TPoleMaperaBazoweDB);       // not registered: declared in code
KLASA_DEF(TPoleMaperaIndeksDB);       // not registered: declared in code
KLASA_DEF(TPoleSQLWgIndeksu);         // not registered: declared in code
KLASA_DEF(TPoleMaperaSciezkaDB);      // not registered: declared in code
KLASA_DEF(TPoleSQLWgSciezki);         // not registered: declared in code
KLASA_DEF(TPoleMaperaRelacjaDB);      // not registered: declared in code
KLASA_DEF(TPoleSQLRelacyjne);         // not registered: declared in code
KLASA_DEF(TDaneMaperQVOF);            // not registered: declared in code
LISTA_DEF(TListaPolMaperIndeksDB);    // not registered: declared in code
LISTA_DEF(TListaPolMaperSciezkaDB);   // not registered: declared in code
LISTA_DEF(TListaPolMaperRelacja);     // not registered: declared in code
LISTA_DEF(TPolaSQLWgIndeksu);         // not registered: declared in code
LISTA_DEF(TPolaSQLWgSciezki);         // not registered: declared in code
LISTA_DEF(TPolaSQLRelacyjne);         // not registered: declared in code

QString TPoleGUIDInterfejsu::GetJakoString() const {
    return MaDefWartosc() ? QString() : Wartosc().toString().toUpper();
}

QString TPoleMaperaBazoweDB::PoleDBzAliasemPola() const {
    return JestPusty(AliasPola()) ? PoleDB() : PoleDB() + u" as "_s + AliasPola();
}

TPoleObiektuMapera TPoleObiektuMapera::Z(const TObiektBazowy::TMiejscePola& miejsce) {
    if (miejsce.Obiekt && miejsce.NrPola < 0) {
        auto* rodzic = Jako<TObiekt>(miejsce.Obiekt->Rodzic());
        if (const int nrPola = rodzic ? rodzic->NrTegoPola(*miejsce.Obiekt) : -1; nrPola >= 0) return {rodzic, nrPola};
    }
    return {Jako<TObiekt>(miejsce.Obiekt), miejsce.NrPola};
}

// ---- Relations

IPoleMaperaRelacjaDB& TPoleMaperaRelacjaDB::UstawPolaFKNull(std::initializer_list<int> pola) {
    PolaFKNull().DodajZArray(pola);
    return *this;
}

IPoleMaperaRelacjaDB& TPoleMaperaRelacjaDB::UstawDaneFiltraDetaila(int poleFiltraMastera, int poleFKFiltraDetaila) {
    SetIndeksPolaFiltraWFiltrzeMastera(poleFiltraMastera);
    SetIndeksPolaFKWFiltrzeDetaila(poleFKFiltraDetaila);
    return *this;
}

bool TPoleMaperaRelacjaDB::JestZapOdczyt(int maska, const TQVParam* ktorePola) const {
    if (Cecha() & maska) return true;
    return maska == cpmBezOdczytu && ktorePola && (Cecha() & cpmDodatkowe) && !ktorePola->JestTakiParam(IndeksPola());
}

static QString NazwaPolaKlasy(const TKlasa& klasa, int nrPola) {
    return JakoLubBlad<TObiekt>(klasa.Wzor()).NazwaPolaNr(nrPola).toString();
}

QString TPoleMaperaRelacjaDB::DajWarunekDlaPolFKNull(const TKlasa& klasaDetali) const {
    QString warunek;
    for (const int nrPola : ListaLubPusta(PolaFKNullLubNic()))
        warunek += u" and "_s + NazwaPolaKlasy(klasaDetali, nrPola) + u" is null"_s;
    return warunek;
}

QString TPoleMaperaRelacjaDB::DajWarunekDetali(const TKlasa& klasaDetali) const {
    return NazwaPolaKlasy(klasaDetali, IndeksPolaFK()) + u"=:0"_s + DajWarunekDlaPolFKNull(klasaDetali);
}

// ---- The filter's column

void TDaneMaperQVOF::SetKlasaObiektuQVOF(const TKlasa* klasa) {
    ZerujDane();
    FKlasaObiektuQVOF = klasa;
}

void TDaneMaperQVOF::WykonajKopiowanie(const TObiektBazowy& zrodlo, TKopierDanych& kopier) {
    TObiekt::WykonajKopiowanie(zrodlo, kopier);
    if (const auto* dane = Jako<TDaneMaperQVOF>(&zrodlo)) FKlasaObiektuQVOF = dane->FKlasaObiektuQVOF;
}
