/*
 * Runs a query over a list in steps that build on each other. QVObjQuery settles the range, the
 * filter and the class, then Wykonaj walks the list with TPrzeglad, in the caller's thread or
 * split among workers, and collects references to the passing objects. Sorting, the cut to the TOP
 * count and the matching up of EXISTS results follow. Only then may objects be removed from the
 * list or cleared, since that depends on the final rows. For a selection the cursor is set up
 * last.
 */
#include "persistence/queries/execution.h"
#include "base/model/lists/list_order.h"
#include "persistence/queries/evaluation.h"
#include "services/ole_thread.h"
#include <QHashFunctions>
#include <cmath>
#include <latch>

constexpr int NajwiecejBezWatkow = 10'000;

int TQVObjQuery::WorkerCount(int ileObiektow, int ileProcesorow) {
    constexpr int OdIluWszystkie = 40'000, NajwiecejWatkow = 4;
    // 10,000 objects stay with the caller, 10,001 get 2 workers, and from 40,000 on there is one
    // for each processor up to 4. A processor count of 0, which the standard library gives when it
    // does not know, also means no workers.
    if (ileProcesorow < 2 || ileObiektow <= NajwiecejBezWatkow) return 0;
    return ileObiektow < OdIluWszystkie ? 2 : std::min(ileProcesorow, NajwiecejWatkow);
}

namespace {

TVariant WartoscPola(TQVObjectField& pole, TObiektBazowy& obiekt) {
    const TFieldRef wartosc = pole.GetFieldValue(obiekt);
    return wartosc ? wartosc->GetJakoVariant() : TVariant::Null();
}

// The keys that DISTINCT has met. Only those of the same hash are compared.
class TRozneKlucze {
public:
    TRozneKlucze(const TListaBazowa& lista, const TQVObjectFieldRefList& wybrane) : FLista(lista) {
        for (TQVObjectField& pole : wybrane)
            if (!pole.ExistsField()) FPola.push_back(&pole);
    }

    bool Nowy(int nrObiektu) {
        TObiektBazowy& obiekt = *FLista.GetObiekty(nrObiektu);
        FKlucz.clear();
        std::size_t skrot = 0;
        for (TQVObjectField* pole : FPola) {
            const TVariant& wartosc = FKlucz.emplace_back(WartoscPola(*pole, obiekt));
            // Values that compare as equal must hash alike, or a duplicate would be missed.
            // Through JakoDouble an integer 5 and a double 5 get the same hash.
            skrot =
                wartosc.Tekstowy() ? qHashMulti(skrot, wartosc.JakoTekst()) : qHashMulti(skrot, wartosc.JakoDouble());
        }
        // Grows before the search so that at most half of the places are taken and Znajdz has a
        // free one to stop at. The table starts with 16 places and goes to 64 when 8 keys are
        // stored and another object arrives.
        if (2 * FIle >= FMiejsca.size()) Powieksz();
        TMiejsce& miejsce = Znajdz(quint32(skrot), [&](TObiektBazowy& inny) {
            for (std::size_t nr = 0; nr < FPola.size(); ++nr)
                if (PorownajVariantyZapytania(FKlucz[nr], WartoscPola(*FPola[nr], inny)) != 0) return false;
            return true;
        });
        if (miejsce.NrObiektu >= 0) return false;
        miejsce = {quint32(skrot), nrObiektu};
        ++FIle;
        return true;
    }

private:
    // One flat table: a node for each key would make a long list several times slower for each row.
    struct TMiejsce {
        quint32 Skrot = 0;
        int NrObiektu = -1;  // -1: free
    };

    template<class TRowny> TMiejsce& Znajdz(quint32 skrot, const TRowny& rowny) {
        for (std::size_t nr = skrot;; ++nr) {
            // The mask works as a remainder because the size is a power of two: 16, 64, 256. With
            // 16 places the hash 35 starts at 3, then tries 4, 5 and so on, and goes round to 0
            // after 15.
            TMiejsce& miejsce = FMiejsca[nr & (FMiejsca.size() - 1)];
            if (miejsce.NrObiektu < 0 || (miejsce.Skrot == skrot && rowny(*FLista.GetObiekty(miejsce.NrObiektu))))
                return miejsce;
        }
    }

    void Powieksz() {
        constexpr std::size_t NaPoczatek = 16;
        const auto stare = std::exchange(FMiejsca, std::vector<TMiejsce>(std::max(NaPoczatek, 4 * FMiejsca.size())));
        // The stored keys are known to differ, so the comparison is answered with no and each goes
        // to the first free place from its hash.
        for (const TMiejsce& miejsce : stare)
            if (miejsce.NrObiektu >= 0) Znajdz(miejsce.Skrot, [](TObiektBazowy&) { return false; }) = miejsce;
    }

    const TListaBazowa& FLista;
    std::vector<TQVObjectField*> FPola;
    TArrayOfVariant FKlucz;
    std::vector<TMiejsce> FMiejsca;
    std::size_t FIle = 0;
};

// One walk over a part of the list, by the caller or by a worker.
struct TPrzeglad {
    const TListaBazowa& Lista;
    int Od, Koniec;
    const TQVConditionNode* Warunki;  // none: all pass
    // Must belong to the same filter as Warunki: evaluation leaves the EXISTS matches in the
    // fields of that filter, and the walk collects them from here.
    const TQVObjectFieldRefList* PolaExists;
    bool CzyscNiewybrane;
    TRozneKlucze* Rozne = nullptr;
    int Najwiecej = NaKoniec;

    void Wykonaj(TListaWskObiektow& wynik, const std::atomic<bool>& przerwij) const {
        TQVValuePool pula;
        for (int nr = Od; nr <= Koniec && wynik.GetIleObiektow() < Najwiecej && !przerwij; ++nr) {
            TObiektBazowy& obiekt = *Lista.GetObiekty(nr);
            // DISTINCT is asked last. An object that fails the conditions must not record its key,
            // or a later one with the same key that passes would be dropped.
            const bool przeszedl = (!Warunki || EvaluateConditions(obiekt, *Warunki, &pula, CzyscNiewybrane))
                && (!Rozne || Rozne->Nowy(nr));
            if (przeszedl) wynik.DodajObiekt(JakoLubBlad<TObiekt>(obiekt));
            for (TQVObjectField& pole : *PolaExists) {
                // Taken out even when the object failed, so that its matches cannot be credited to
                // a later object.
                auto znalezione = std::move(pole.FTempExistsResult);
                if (przeszedl && znalezione) pole.ExistsResults().Add(std::move(znalezione)).SetQVObjRef(&obiekt);
            }
        }
    }
};

// Walks one part of the list in a thread. Its result and error are its own and need no lock;
// besides the list it shares the latch, the stop flag and, when there are no EXISTS fields, the
// caller's filter.
class TQVObjFilterThread : public TQVOLEThread {
public:
    // Selected EXISTS fields keep what they find, so then each worker has a filter of its own.
    TQVObjFilterThread(
        const TPrzeglad& przeglad, const TQVObjectFilter& filtr, std::latch& koniec, std::atomic<bool>& przerwij)
        : TQVOLEThread(u"filtra obiektów"_s), Przeglad(przeglad), FKoniec(koniec), FPrzerwij(przerwij) {
        if (przeglad.PolaExists->ListaPusta()) return;
        FQVObjectFilter = Klonuj(filtr);
        FQVObjectFilter->BuildExistsTrees();
        Przeglad.Warunki = &FQVObjectFilter->QVObjectQuery().ConditionsStructure();
        Przeglad.PolaExists = &FQVObjectFilter->QVObjectQuery().SelectFields().ExistsFields();
    }
    ~TQVObjFilterThread() override { Zatrzymaj(); }

    TPrzeglad Przeglad;
    TListaWskObiektow Wynik;
    std::exception_ptr Blad;

private:
    void CoInitializeFail(bool& wykonac) override { wykonac = true; }  // the caller is waiting

    void Execute() override {
        try {
            Przeglad.Wykonaj(Wynik, FPrzerwij);
        } catch (...) {
            // An exception that left here would skip the countdown, and the caller would wait for
            // ever. It is kept for the caller instead, and the flag ends the other walks before
            // their next object.
            Blad = std::current_exception();
            FPrzerwij = true;
        }
        FKoniec.count_down();
    }

    std::unique_ptr<TQVObjectFilter> FQVObjectFilter;
    std::latch& FKoniec;
    std::atomic<bool>& FPrzerwij;
};

void PrzegladajWWatkach(const TPrzeglad& calosc, TQVObjectFilter& filtr, int ileWatkow, TListaWskObiektow& wynik) {
    filtr.BuildExistsTrees();
    // The latch and the flag stand before the vector, so they are destroyed after the threads that
    // refer to them, also when an exception is thrown.
    std::latch koniec(ileWatkow);
    std::atomic<bool> przerwij = false;
    std::vector<std::unique_ptr<TQVObjFilterThread>> watki;
    const int naWatek = (calosc.Koniec - calosc.Od + 1) / ileWatkow;
    for (int nr = 0; nr < ileWatkow; ++nr) {
        TPrzeglad czesc = calosc;
        czesc.Od += nr * naWatek;
        // The last part takes the remainder. For objects 0 to 10,002 and 2 workers naWatek is
        // 5,001, which gives 0 to 5,000 and 5,001 to 10,002.
        if (nr < ileWatkow - 1) czesc.Koniec = czesc.Od + naWatek - 1;
        watki.push_back(std::make_unique<TQVObjFilterThread>(czesc, filtr, koniec, przerwij));
    }
    for (const auto& watek : watki) {
        watek->SetPriority(tpHigher);
        watek->Start();
    }
    koniec.wait();  // WaitFor would let calls from other threads change the list meanwhile
    // Raised only after the wait, when the walks are over. If several failed, the error of the
    // earliest part wins.
    for (const auto& watek : watki)
        if (watek->Blad) std::rethrow_exception(watek->Blad);
    // Joining in the order of the parts gives the same row order as a walk by the caller, and the
    // EXISTS results move in that order too.
    for (const auto& watek : watki) {
        for (TObiektBazowy& obiekt : watek->Wynik)
            wynik.DodajObiekt(obiekt);
        for (int nr = 0; nr < calosc.PolaExists->Count(); ++nr)
            (*calosc.PolaExists)[nr]->ExistsResults().PrzeniesDane((*watek->Przeglad.PolaExists)[nr]->ExistsResults());
    }
}

// Fields that learn their type from an object are written to while they are read.
bool MoznaDzielicNaWatki(TQVObjectFilter& filtr) {
    TQVWhereConditions& warunki = filtr.QVObjectQuery().ConditionsSet();
    for (const TObiektBazowy& wpis : warunki.Conditions()) {
        const auto* odwolanie = Jako<TQVObjectFieldRef>(&wpis);
        // Workers may share one filter, so a single reference to a field that is computed or still
        // has no type keeps the query in the caller's thread.
        if (odwolanie && (odwolanie->OFRef()->FCompiledExpression || odwolanie->OFRef()->QVDataType() == qdtUnknown))
            return false;
    }
    for (TQVFunctionExists& funkcja : warunki.FunExistsRefList())
        if (!MoznaDzielicNaWatki(funkcja.QVOFExists())) return false;
    return true;
}

// The model's sorting cannot see a computed field.
void SortujWgObliczonych(TListaWskObiektow& obiekty, const TQVSortingList& sortowania) {
    std::vector<std::pair<TObiektBazowy*, TArrayOfVariant>> wiersze;
    for (TObiektBazowy& obiekt : obiekty) {
        TArrayOfVariant& klucz = wiersze.emplace_back(&obiekt, TArrayOfVariant()).second;
        for (const TQVSorting& sortowanie : sortowania)
            klucz.push_back(WartoscPola(*sortowanie.ObjectFieldRef(), obiekt));
    }
    std::ranges::stable_sort(wiersze, [&](const auto& a, const auto& b) {
        for (int nr = 0; nr < sortowania.Count(); ++nr) {
            const TVariant &x = a.second[nr], &y = b.second[nr];
            const int wynik = x.Tekstowy() && y.Tekstowy()
                ? PorownajWgCp1250(x.JakoTekst(), y.JakoTekst(), rlRozmLiterWazny)
                : PorownajVariantyZapytania(x, y);
            // Ascending, a negative result puts the first row ahead; with Desc a positive one
            // does. An equal key leaves the decision to the next.
            if (wynik != 0) return (wynik < 0) != sortowania[nr]->Desc();
        }
        return false;
    });
    obiekty.ZerujDane();
    for (const auto& wiersz : wiersze)
        obiekty.DodajObiekt(*wiersz.first);
}

// The model's order for a first key that is a number. The numbers are fetched once, since in a long list asking the
// fields means waiting for memory at each comparison. False when they are no numbers.
bool SortujWgLiczby(TListaWskObiektow& obiekty, const TQVSortingList& sortowania, TPorzadekListy porzadek) {
    TQVObjectField& pierwsze = *sortowania[0]->ObjectFieldRef();
    // Descending order comes from the sign: 3 and 8 become -3 and -8, and the ascending sort puts
    // 8 first.
    const double znak = sortowania[0]->Desc() ? -1 : 1;
    std::vector<std::pair<double, TObiektBazowy*>> wiersze;
    wiersze.reserve(obiekty.GetIleObiektow());
    for (TObiektBazowy& obiekt : obiekty) {
        PobierzZawczasu(obiekty, int(wiersze.size()));
        const TFieldRef pole = pierwsze.GetFieldValue(obiekt);
        const auto* liczba = Jako<TPoleNumeryczne>(pole.Wsk());
        // A NaN has no consistent place in an order by <. The list is still untouched here, so the
        // caller can sort it the general way.
        if (pole && (!liczba || std::isnan(liczba->JakoDouble()))) return false;
        wiersze.emplace_back(liczba ? znak * liczba->JakoDouble() : 0, &obiekt);
    }
    const int typ = pierwsze.QVDataType();
    // A double holds whole numbers exactly only up to 2^53: 9007199254740993 and 9007199254740992
    // become the same one. Such a tie goes to porzadek, as do ties when there are more sort keys.
    const bool rozstrzyga = sortowania.Count() == 1 && typ != qdtInt64 && typ != qdtCurrency;  // these have more digits
    std::ranges::stable_sort(wiersze, [&](const auto& a, const auto& b) {
        return a.first != b.first || rozstrzyga ? a.first < b.first : porzadek.Porownaj(*a.second, *b.second) < 0;
    });
    obiekty.ZerujDane();
    for (const auto& wiersz : wiersze)
        obiekty.DodajObiekt(*wiersz.second);
    return true;
}

void Sortuj(TListaWskObiektow& obiekty, const TQVSortingList& sortowania) {
    std::vector<TStala> pola;
    std::vector<TRodzajSortowania> kierunki;
    for (const TQVSorting& sortowanie : sortowania) {
        const TQVObjectField& pole = *sortowanie.ObjectFieldRef();
        if (!pole.IsQVField() || pole.Indexes().empty()) return SortujWgObliczonych(obiekty, sortowania);
        pola.push_back(pole.NumberOrPath());
        kierunki.push_back(sortowanie.Desc() ? rsMalejaco : rsRosnaco);
    }
    if (obiekty.GetIleObiektow() > NajwiecejBezWatkow
        && SortujWgLiczby(obiekty, sortowania, {pola, kierunki, rlRozmLiterWazny, lokProgramu}))
        return;
    obiekty.PosortujWgPol(pola, kierunki, rlRozmLiterWazny, lokProgramu);
}

void UlozWynikiExists(TQVObjectField& pole, const TListaWskObiektow& obiekty) {
    TListaQVObjExistsResult& lista = pole.ExistsResults();
    // Looked up by object address. An object may occur more than once, so each row takes out one
    // entry of its own. Entries of rows that TOP cut off stay behind and end with the map.
    std::unordered_multimap<const TObiektBazowy*, std::unique_ptr<TObiektBazowy>> wpisy;
    for (const TQVObjExistsResult& wpis : lista.OdKonca()) {
        const TObiektBazowy* czyj = wpis.QVObjRef();
        // The loop walks from the end and takes out each entry as it goes, so the last one is the
        // one it stands at.
        wpisy.emplace(czyj, lista.WyjmijObiekt(lista.Count() - 1));
    }
    for (const TObiektBazowy& obiekt : obiekty) {
        auto wpis = wpisy.extract(&obiekt);
        if (!wpis) ZglosBladFmt(u"EXISTS result not found for field \"%s\"", {pole.QVFieldName()});
        lista.DodajObiekt(std::move(wpis.mapped()));
    }
}

void UsunPozostale(TListaBazowa& lista, int od, int koniec, const TListaWskObiektow& wynik) {
    std::unordered_set<const TObiektBazowy*> zostaja;
    for (const TObiektBazowy& obiekt : wynik)
        zostaja.insert(&obiekt);
    lista.UsunObiektyWgFun([&](int nr) { return nr >= od && nr <= koniec && !zostaja.contains(lista.GetObiekty(nr)); });
}

void CzyscNiewybranePola(TListaBazowa& lista, TQVObjectFieldRefList& wybrane) {
    // Nobody knows which fields a computed one will read when its value is asked for.
    for (const TQVObjectField& pole : wybrane)
        if (!pole.IsQVField() || pole.Indexes().empty()) return;
    wybrane.QVFieldIndexList().ClearUnselectedFields(lista);
}

void PrzygotujKursor(
    IQVObjSelectResult& wynik, const TQVObjectFieldRefList& wybrane, const TQVSortingList* sortowania) {
    for (const TQVObjectField& pole : wybrane) {
        // The filter may end with the query, so the cursor gets copies of the fields instead of
        // references.
        TQVObjectField& kopia = wynik.ObjectFields().Add(Klonuj(pole));
        for (int nr = 0; sortowania && nr < sortowania->Count(); ++nr) {
            // Matched by address, not by name: a sort key that is not one of the selected fields
            // is left out of the cursor's order.
            if ((*sortowania)[nr]->ObjectFieldRef() != &pole) continue;
            wynik.OrderByFields().AddSorting(kopia, (*sortowania)[nr]->Desc());
            break;
        }
    }
    wynik.First();
}

void SprawdzTryb(TQVObjectFilter& filtr, bool select, const TObiektBazowy& pierwszy) {
    TQVSelectFields& wybor = filtr.QVObjectQuery().SelectFields();
    const bool maSelect = wybor.SelectAll() || !wybor.FieldsToSelect().ListaPusta();
    if (!select && maSelect) ZglosBlad(u"select query is not allowed within QVObjFilter method"_s);
    if (!select && !filtr.HasConditions()) ZglosBlad(u"WHERE clause not found"_s);
    if (select && wybor.SelectAll()) ZglosBlad(u"select * is not allowed within QVObjSelect method"_s);
    if (select && !maSelect) ZglosBlad(u"no select statement"_s);
    for (TQVObjectField& pole : wybor.FieldsToSelect()) {
        if (pole.ExistsField()) continue;
        pole.CheckQVDataType(pierwszy);
        if (pole.QVDataType() == qdtObjectList)
            ZglosBladFmt(u"cannot select object list \"%s\" without using EXISTS", {pole.QVFieldName()});
    }
}

void Wykonaj(TListaBazowa& lista, TQVObjectFilter& filtr, TImplemIQVObjFilterResult& wynik, bool select, int od,
    int koniec, bool czyscNiewybrane) {
    TQVObjectQuery& zapytanie = filtr.QVObjectQuery();
    TQVSelectFields& wybor = zapytanie.SelectFields();
    const TQVSortingList& sortowania = zapytanie.OrderByFields().FieldsToOrderBy();
    const int top = select ? wybor.TopCount() : 0;
    const bool sortuj = !sortowania.ListaPusta() && koniec > od;
    const bool zWarunkami = filtr.HasConditions();
    for (TQVObjectField& pole : wybor.ExistsFields()) {  // of an earlier run
        pole.ExistsResults().ZerujDane();
        pole.FTempExistsResult.reset();
    }

    std::optional<TRozneKlucze> rozne;
    if (select && wybor.Distinct()) rozne.emplace(lista, wybor.FieldsToSelect());
    // With TOP 10 and no sorting the walk ends at the tenth row. With sorting it has to collect
    // each match, since the first ten are known only afterwards.
    const TPrzeglad przeglad{lista, od, koniec, zWarunkami ? &zapytanie.ConditionsStructure() : nullptr,
        &wybor.ExistsFields(), czyscNiewybrane, rozne ? &*rozne : nullptr, top > 0 && !sortuj ? top : NaKoniec};
    TListaWskObiektow& obiekty = wynik.ObjList();
    static const int ileProcesorow = int(std::thread::hardware_concurrency());
    const int ileWatkow = TQVObjQuery::WorkerCount(koniec - od + 1, ileProcesorow);
    // DISTINCT needs one table of keys and a TOP limit one count over the whole walk, so such
    // queries are not split.
    if (ileWatkow > 0 && zWarunkami && !rozne && !filtr.IsExistsFilter() && przeglad.Najwiecej == NaKoniec
        && MoznaDzielicNaWatki(filtr)) {
        PrzegladajWWatkach(przeglad, filtr, ileWatkow, obiekty);
    } else {
        przeglad.Wykonaj(obiekty, false);
    }

    if (sortuj) {
        Sortuj(obiekty, sortowania);
        // Cut before the EXISTS results are matched up, so that results are kept only for the
        // remaining rows.
        if (top > 0 && top < wynik.Count()) obiekty.SkrocListe(top);
        for (TQVObjectField& pole : wybor.ExistsFields())
            UlozWynikiExists(pole, obiekty);
    }
    if (czyscNiewybrane) {
        // With conditions or TOP and at least one match, the whole list is cut down to the result.
        // For the range 2 to 5 of 10 objects, 0, 1 and 6 to 9 go as well; without a match only 2
        // to 5 do.
        const bool zCalejListy = !wynik.IsEmpty() && (top > 0 || zWarunkami);
        UsunPozostale(lista, zCalejListy ? 0 : od, zCalejListy ? NaKoniec : koniec, obiekty);
    }
    if (!select || wynik.IsEmpty()) return;
    if (czyscNiewybrane) CzyscNiewybranePola(lista, wybor.FieldsToSelect());
    if (auto* kursor = dynamic_cast<IQVObjSelectResult*>(&wynik))
        PrzygotujKursor(*kursor, wybor.FieldsToSelect(), sortuj ? &sortowania : nullptr);
}

}  // namespace

void TQVObjQuery::QVObjQuery(TListaBazowa& lista, const QString& zapytanie, const TArrayOfVariant& parametry,
    TImplemIQVObjFilterResult& wynik, bool select, TQVObjectFilter* filtr, int od, int koniec, bool czyscNiewybrane) {
    SprawdzZakresListy(od, koniec);
    wynik.Clear();
    if (Jako<TListaObiektow>(&lista)) wynik.SetObjectClass(lista.KlasaElementow());
    const int ostatni = lista.GetIleObiektow() - 1;
    if (od == NaKoniec) od = ostatni;
    // An empty list or a start beyond its end gives an empty result, and the query text is not
    // looked at.
    if (ostatni < 0 || od > ostatni) return;

    std::optional<TQVObjectFilter> tymczasowy;
    if (!filtr) filtr = &tymczasowy.emplace();
    if (!filtr->QVObjectClass()) filtr->SetQVObjectClass(&lista.GetObiekty(0)->Klasa());
    wynik.SetObjectClass(filtr->QVObjectClass());
    if (!zapytanie.isEmpty()) filtr->SetQVObjectQuery(zapytanie, parametry);
    SprawdzTryb(*filtr, select, *lista.GetObiekty(0));
    try {
        Wykonaj(lista, *filtr, wynik, select, od, std::min(koniec, ostatni), czyscNiewybrane);
    } catch (...) {
        wynik.Clear();  // a part of the rows must not pass for all of them
        throw;
    }
}
