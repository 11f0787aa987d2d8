// Objects that are locked while somebody works on them.
#include "base/records/database_object.h"
#include "base/records/error_lists.h"
#include "persistence/contexts/context.h"
#include <QScopeGuard>

static TOpcjeOperacji WPoziomie(TOpcjeOperacji opcje, const TTransakcja& poziom) {
    opcje.Transakcja = poziom.Polaczenie();
    return opcje;
}

static std::vector<int> Identyfikatory(const TObiektBazowy& co, const TQVMetaDok& metaDok) {
    if (const auto* liczby = Jako<TPoleIntList>(&co)) return liczby->Wartosci();
    if (Jako<TObiekt>(&co)) return {metaDok.DajIdObiektu(&co)};
    std::vector<int> identyfikatory;
    if (const auto* lista = Jako<TListaBazowa>(&co))
        for (const TObiektBazowy& element : *lista)
            identyfikatory.push_back(metaDok.DajIdObiektu(&element));
    return identyfikatory;
}

// The filter has to select no rows but those of the keys.
TWynikOtworz TQVKontekst::ZablokujIWczytaj(
    TObiektBazowy* co, const TPoleIntList& klucze, TQVDaneFiltraBazowe& filtr, TTransakcja& poziom, TOpcje opcje) {
    TPoleIntList rozne;  // a lock is refused to its own holder too
    std::unordered_set<int> znane;
    for (const int id : klucze)
        if (znane.insert(id).second) rozne.DodajWartosc(id);
    if (!ZablokujZasoby(rozne)) return woBladBlokady;
    std::vector<int> doOdblokowania = rozne.Wartosci();
    const auto odblokuj = qScopeGuard([&] { OdblokujMimoBledow(doOdblokowania); });

    if (!filtr.PominKolumny() && filtr.GetMaWartosc(TQVDaneFiltraBazowe::nrKtoreKolumny)) WpiszKluczDoKolumn(filtr);
    if (!Wczytaj(co, &filtr, WPoziomie(opcje, poziom))) return woBrakDanych;
    if (auto* obiektDB = Jako<TObiektDB>(co)) {
        obiektDB->UstalWyroznik();
        obiektDB->PrzygotujPoWczytaniu();
    }
    const std::vector<int> wczytane = co ? Identyfikatory(*co, DajMetaDok()) : std::vector{filtr.IdWidok()};
    poziom.Commit();
    znane = {wczytane.begin(), wczytane.end()};
    std::erase_if(doOdblokowania, [&](int id) { return znane.contains(id); });
    return woOK;
}

static void SprawdzMiejsce(const TObiektBazowy* co, const TPoleIntList& klucze) {
    if (Jako<TObiekt>(co) && klucze.Rozmiar() > 1) ZglosBlad(u"parametr p_Co nie może być klasy TObiekt"_s);
}

TWynikOtworz TQVKontekst::OtworzWgFiltra(TObiektBazowy* co, TQVDaneFiltraBazowe& filtr, TOpcje opcje) {
    const bool jestLista = filtr.GetMaWartosc(TQVDaneFiltraBazowe::nrListaID);
    if (Jako<TObiekt>(co) && jestLista) ZglosBlad(u"Nieprawidłowe dane - lista ID filtra i obiekt"_s);
    if (PustaListaID(filtr)) return woBrakDanych;
    TTransakcja poziom = NowyPoziom(opcje.Transakcja);
    const auto kopia = Klonuj(filtr);
    TPoleIntList klucze;
    if (jestLista || filtr.GetMaWartosc(TQVDaneFiltraBazowe::nrIdWidok)) {
        if (filtr.IdWidok() > 0) klucze.DodajWartosc(filtr.IdWidok());
        if (jestLista) klucze.DodajZArray(filtr.ListaID().Wartosci());
    } else {
        if (!Wczytaj(&klucze, FiltrKluczy(filtr).get(), WPoziomie(opcje, poziom))) return woBrakDanych;
        SprawdzMiejsce(co, klucze);
        kopia->ListaID().KopiujDane(klucze);  // a row that came meanwhile would be loaded without its lock
    }
    return ZablokujIWczytaj(co, klucze, *kopia, poziom, opcje);
}

TWynikOtworz TQVKontekst::OtworzWgZapytania(
    TObiektBazowy* co, const QString& zapytanie, TWartosciSQL parametry, TOpcje opcje) {
    const auto filtr = NoweDaneFiltra();
    TTransakcja poziom = NowyPoziom(opcje.Transakcja);
    TPoleIntList klucze;
    if (!WczytajKlucze(klucze, zapytanie, parametry, *filtr, WPoziomie(opcje, poziom))) return woBrakDanych;
    SprawdzMiejsce(co, klucze);
    filtr->ListaID().KopiujDane(klucze);
    return ZablokujIWczytaj(co, klucze, *filtr, poziom, opcje);
}

TWynikOtworz TQVKontekst::OtworzWgKlucza(TObiektBazowy* co, int id, TOpcje opcje) {
    return Otworz(co, NoweDaneFiltra()->InicjujIdWidok(id), opcje);
}

TWynikOtworz TQVKontekst::OtworzWgKluczy(TObiektBazowy* co, const TPoleIntList& listaID, TOpcje opcje) {
    return Otworz(co, NoweDaneFiltra()->InicjujListaId(listaID), opcje);
}

TWynikOtworz TQVKontekst::OtworzWgPol(TObiektBazowy* co, TStale polaFiltra, TStale wartosci, TOpcje opcje) {
    return Otworz(co, NoweDaneFiltra()->Inicjuj(polaFiltra, wartosci), opcje);
}

void TQVKontekst::ZwolnijObiekt(const TObiektBazowy& co) {
    // An element that has no lock, such as one added since, must not keep the others locked.
    std::vector<int> identyfikatory = Identyfikatory(co, DajMetaDok());
    std::stable_partition(identyfikatory.begin(), identyfikatory.end(), [](int id) { return id > 0; });
    for (const int id : identyfikatory)
        Zwolnij(id);
}

void TQVKontekst::ZwolnijKlucz(int id) {
    if (id <= 0) ZglosBlad(u"Próba usunięcia blokady dla ID "_s + QString::number(id));
    OdblokujZasob(id);
}

// ---- An operation for each object

// False when the object cannot be had. With `zablokowane` it is locked, and stays there unless it was left as it is.
bool TQVKontekst::WykonajOperacje(const TFunWykonajOperacje& operacja, TObiekt& obiekt, int id,
    std::vector<int>* zablokowane, bool& przerwij, TOpcje opcje) {
    TWynikOtworz wynik = woBrakDanych;
    if (zablokowane)
        wynik = Otworz(&obiekt, id, opcje);
    else if (Wczytaj(&obiekt, id, {}, opcje))
        wynik = woOK;
    if (wynik != woOK) {
        const QString czego = wynik == woBrakDanych ? u"wczytać"_s : u"zablokować"_s;
        if (opcje.Bledy) opcje.Bledy->DodajTrescBladFmt(u"Nie udało się %s danych dla obiektu o ID = %d", {czego, id});
        return false;
    }
    if (zablokowane) zablokowane->push_back(id);
    const TDecyzjaOperacji decyzja = operacja(obiekt, przerwij, opcje.Param, opcje.Bledy);
    if (decyzja == doZapisz) Zapisz(obiekt, opcje);
    if (decyzja == doUsun) Usun(id, opcje);
    if (decyzja == doNic && zablokowane) {
        zablokowane->pop_back();
        Zwolnij(id);
    }
    return true;
}

bool TQVKontekst::WykonajOperacjeDla(
    const TFunWykonajOperacje& operacja, TQVDaneFiltraBazowe& filtr, bool blokujZasob, TOpcje opcjeWolajacego) {
    if (PustaListaID(filtr)) return false;
    const auto filtrKluczy = FiltrKluczy(filtr);
    filtrKluczy->KopiujDanePol(filtr, {TQVDaneFiltraBazowe::nrSortowanie, TQVDaneFiltraBazowe::nrSortWidok});
    // Until the level ends, another station would open a changed row as it was, and save that over the change.
    std::vector<int> zablokowane;
    const auto zwolnij = qScopeGuard([&] {
        for (const int id : zablokowane)
            WykonajMimoBledow(u"Zwolnij", [&] { Zwolnij(id); });
    });
    TTransakcja poziom = NowyPoziom(opcjeWolajacego.Transakcja);
    const TOpcjeOperacji opcje{poziom.Polaczenie(), opcjeWolajacego.Bledy, opcjeWolajacego.Param};
    TPoleIntList klucze;
    if (!Wczytaj(&klucze, filtrKluczy.get(), opcje)) return false;

    const auto obiekt = Przejmij<TObiekt>(TypObiektu()->Utworz());
    bool przerwij = false;
    for (int nr = 0; nr < klucze.Rozmiar() && !przerwij; ++nr) {
        try {
            if (!WykonajOperacje(operacja, *obiekt, klucze[nr], blokujZasob ? &zablokowane : nullptr, przerwij, opcje))
                return false;
        } catch (Exception& blad) {
            const QString gdzie = NazwaTypu(typeid(*this)) + u".WykonajOperacjeDla"_s;
            blad.Message.prepend(Format(u"Błąd wykonania operacji (%s) dla ID=%d:\r", {gdzie, klucze[nr]}));
            throw;
        }
    }
    poziom.Commit();
    return true;
}
