// Where a context meets object queries: as conditions of its SQL, and on the stored texts of its objects.
#include "persistence/contexts/context.h"
#include "persistence/queries/evaluation.h"
#include "persistence/queries/execution.h"
#include "persistence/queries/filter_to_sql.h"

static void UstawZapytanie(
    TQVObjectFilter& filtr, const TKlasa* klasa, const QString& zapytanie, TWartosciSQL parametry) {
    filtr.SetQVObjectClass(klasa);
    filtr.SetQVObjectQuery(zapytanie, {parametry.begin(), parametry.end()});
}

// ---- As SQL

void TQVKontekst::UstawWarunki(IGenZapytSQL& zapytanie, const QString& zapytanieObiektowe, TWartosciSQL parametry) {
    TQVObjectFilter filtr;
    UstawZapytanie(filtr, DefTypObiekt(), zapytanieObiektowe, parametry);
    FiltrObiektowDoSQL(filtr, zapytanie, *DajSQLWgBazy(), false, Maper());
}

bool TQVKontekst::WczytajWgWarunkow(
    TObiektBazowy* co, TQVObjectFilter& filtrObiektow, TQVDaneFiltraBazowe& filtr, TOpcje opcje) {
    const TRef<IGenZapytSQL> zapytanie = DajGenZapytSQL(&filtr, false, true);
    zapytanie->SetSort(Maper().DajSortowanie(filtr.SortowanieLubNic()));
    FiltrObiektowDoSQL(filtrObiektow, *zapytanie, *DajSQLWgBazy(), true, Maper());
    // The conditions name the mapper's columns, so a subclass's own select is of no use here.
    return WczytajZeZbioru(
        co, [&] { return TQVKontekst::OtworzZbiorWczytaj(*zapytanie, opcje); }, *zapytanie, opcje);
}

bool TQVKontekst::WczytajWgQVOF(
    TObiektBazowy* co, TQVObjectFilter& filtrObiektow, TOpcje opcje, const QString& zapytanie, TWartosciSQL parametry) {
    if (!filtrObiektow.QVObjectClass()) UstawZapytanie(filtrObiektow, DefTypObiekt(), zapytanie, parametry);
    const auto filtr = NoweDaneFiltra();
    UstawDaneFiltraZObjQuery(filtrObiektow, *filtr);
    return WczytajWgWarunkow(co, filtrObiektow, *filtr, opcje);
}

bool TQVKontekst::WczytajWgZapytania(
    TObiektBazowy* co, const QString& zapytanie, TWartosciSQL parametry, TOpcje opcje) {
    TQVObjectFilter filtr;
    return WczytajWgQVOF(co, filtr, opcje, zapytanie, parametry);
}

// The filter gets the query's columns, limit and order.
bool TQVKontekst::WczytajKlucze(
    TPoleIntList& klucze, const QString& zapytanie, TWartosciSQL parametry, TQVDaneFiltraBazowe& filtr, TOpcje opcje) {
    TQVObjectFilter filtrObiektow;
    UstawZapytanie(filtrObiektow, DefTypObiekt(), zapytanie, parametry);
    UstawDaneFiltraZObjQuery(filtrObiektow, filtr);
    return WczytajWgWarunkow(&klucze, filtrObiektow, *FiltrKluczy(filtr), opcje);
}

TRef<IQVObjSelectResult> IQVOperacje::Wczytaj(const QString& zapytanie, TWartosciSQL parametry, TOpcje opcje) {
    return WczytajWynik(zapytanie, parametry, opcje);
}

TRef<IQVObjSelectResult> TQVKontekst::WczytajWynik(const QString& zapytanie, TWartosciSQL parametry, TOpcje opcje) {
    if (!DefTypListyObiektow()) ZglosBladFmt(u"Brak klasy listy obiektów w klasie %s", {NazwaTypu(typeid(*this))});
    auto wlasna = Przejmij<TListaBazowa>(DefTypListyObiektow()->Utworz());
    TListaBazowa& lista = *wlasna;
    const auto wynik = Utworz<TImplemIQVObjSelectResult>(std::move(wlasna));
    TQVObjectFilter filtr;
    WczytajWgQVOF(&lista, filtr, opcje, zapytanie, parametry);
    // The database has applied these, and their fields need not be among the loaded ones.
    filtr.QVObjectQuery().ZerujDanePol(
        {TQVObjectQuery::nrParams, TQVObjectQuery::nrConditionsSet, TQVObjectQuery::nrOrderByFields});
    TQVObjQuery::QVObjQuery(lista, {}, {}, *wynik, true, &filtr);
    return wynik;
}

// ---- In memory

struct TQVKontekst::TFiltrWPamieci {
    TQVObjectFilter Filtr;
    TQVValuePool Pula;
    std::unique_ptr<TObiekt> ObiektDlaQVOF;
};

bool TQVKontekst::SpelniaFiltrQVOF(IQVDataSetRO& zbior, IGenZapytSQL& zapytanie) {
    if (!FiltrujeWPamieci(zapytanie)) return true;
    if (!FQVOF) {
        TDaneQVOF& dane = zapytanie.GetDaneFiltra()->DaneQVOF();
        auto nowy = std::make_shared<TFiltrWPamieci>();
        UstawZapytanie(nowy->Filtr, &KlasaObiektuQVOF(), dane.ZapytQVOF(), dane.ParamQVOF().JakoVarianty());
        nowy->Filtr.BuildExistsTrees();
        nowy->ObiektDlaQVOF = Przejmij<TObiekt>(KlasaObiektuQVOF().Utworz());
        FQVOF = std::move(nowy);
    }
    if (!FQVOF->Filtr.HasConditions()) return true;
    WczytajObiektDlaQVOF(*FQVOF->ObiektDlaQVOF, zbior, zapytanie);
    return EvaluateConditions(*FQVOF->ObiektDlaQVOF, FQVOF->Filtr.QVObjectQuery().ConditionsStructure(), &FQVOF->Pula);
}

void TQVKontekst::WczytajObiektDlaQVOF(TObiekt& obiekt, IQVDataSetRO& zbior, IGenZapytSQL& zapytanie) {
    const int kolumna = zapytanie.GetKtorePolaSQL().NrPolaZapytQVOF();
    if (kolumna < 0) ZglosBladFmt(u"Brak kolumny dla filtra obiektów w kontekście %s", {IdentKontekstu()});
    obiekt.SetJakoQVAnsiString(zbior.PoleNr(kolumna).AsAnsiString());
}
