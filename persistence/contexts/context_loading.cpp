#include "base/text/text_changes.h"
#include "base/text/text_queries.h"
#include "persistence/contexts/control_objects.h"
#include "persistence/contexts/detail_context.h"
#include <QScopeGuard>

// ---- The query

TRef<IGenZapytSQL> TQVKontekst::DajGenZapytSQL(TQVDaneFiltraBazowe* filtr, bool nowe, bool doOdczytu) {
    TRef<IGenZapytSQL> zapytanie = TQVKontekstBazowyDB::DajGenZapytSQL(filtr, nowe || FIleOdczytow > 0, doOdczytu);
    if (DajMetaDok().MaMaper()) {
        TMaperObiektTabelaDB& maper = zapytanie->GetKtorePolaSQL().Maper();
        if (!maper.GetMaWartosc(-1)) maper.KopiujDanePrzodkow(Maper());
        if (doOdczytu) maper.OnCalcFields = Maper().OnCalcFields;
    }
    InicjujKtorePolaSQL(*zapytanie, doOdczytu);
    return zapytanie;
}

void TQVKontekst::InicjujKtorePolaSQL(IGenZapytSQL& zapytanie, bool doOdczytu) {
    if (!doOdczytu) return;
    TKtorePolaSQL& ktorePola = zapytanie.GetKtorePolaSQL();
    if (const TQVDaneFiltraBazowe* filtr = zapytanie.GetDaneFiltra())
        ktorePola.InicjujListaPol(filtr->KtoreKolumnyLubNic(), filtr->PominKolumny(), filtr->DodatkoweKolumnyLubNic());
    else
        ktorePola.InicjujListaPol();
    zapytanie.GenerujSortSQL();
}

void TQVKontekst::PrzygotujSQLWgFiltra(IGenZapytSQL& zapytanie, bool zAliasem, TObiektBazowy*) {
    if (!DajMetaDok().MaMaper())
        ZglosBlad(u"Brak pokrycia metody PrzygotujSQLWgFiltra w klasie "_s + NazwaTypu(typeid(*this)));
    zapytanie.SQLDlaID(Maper().DajPolePK(), true, zAliasem ? AliasTabeli() : QString());
    DodajWarunekQVOF(zapytanie);
}

const TKlasa& TQVKontekst::KlasaObiektuQVOF() {
    const TKlasa* klasa = Maper().DaneMaperQVOF().KlasaObiektuQVOF();
    return klasa ? *klasa : *DefTypObiekt();
}

void TQVKontekst::DodajWarunekQVOF(IGenZapytSQL& zapytanie) {
    if (!DajMetaDok().MaMaper() || !zapytanie.JestQVOF() || !Baza().ObjectFilterUDFExists()) return;
    TDaneQVOF& dane = zapytanie.GetDaneFiltra()->DaneQVOF();
    const QString warunek =
        Format(u"(QVObjectFilter (%s, '%s', '", {Maper().DaneMaperQVOF().PoleQVOF(), KlasaObiektuQVOF().Nazwa()})
        + PodwojApostrofy(dane.ZapytQVOF()) + u"',"_s;
    // A value without its placeholder would shift those of later conditions.
    if (dane.GetMaWartosc(TDaneQVOF::nrParamQVOF))
        zapytanie.DodajWarunekParam(warunek + u":parQVOF) = 1)"_s, {dane.ParamQVOF().GetJakoString()});
    else
        zapytanie.DodajWarunek(warunek + u"null) = 1)"_s);
}

bool TQVKontekst::FiltrujeWPamieci(const IGenZapytSQL& zapytanie) {
    return zapytanie.JestQVOF() && !Baza().ObjectFilterUDFExists();
}

void TQVKontekst::UstawSelektSQL(IGenZapytSQL& zapytanie, bool zKolumnaQVOF) {
    zapytanie.SetSelekt(zapytanie.GetKtorePolaSQL().DajSelectSQL(zKolumnaQVOF, zapytanie.JestQVOF()));
}

TRef<IQVDataSetRO> TQVKontekst::OtworzZbiorWczytaj(IGenZapytSQL& zapytanie, TOpcje opcje) {
    const bool wPamieci = FiltrujeWPamieci(zapytanie);
    UstawSelektSQL(zapytanie, wPamieci);
    if (const TQVDaneFiltraBazowe* filtr = zapytanie.GetDaneFiltra()) {
        const TDaneQVOF* dane = filtr->DaneQVOFLubNic();
        if (dane && dane->GetMaWartosc(TDaneQVOF::nrZapytObjectSQL))
            UstawWarunki(zapytanie, dane->ZapytObjectSQL(), ListaLubPusta(dane->ParamObjectSQLLubNic()).JakoVarianty());
        PrzygotujSQLWgFiltra(zapytanie, true, opcje.Param);
    }
    return OtworzZbiorDanych(zapytanie, zapytanie.DajZapytanie(), !wPamieci, opcje.Transakcja);
}

TRef<IQVDataSetRO> TQVKontekst::OtworzZbiorDanych(
    IGenZapytSQL& zapytanie, QString sql, bool zLimitemWierszy, TPolaczenieLubNic transakcja) {
    if (const TQVDaneFiltraBazowe* filtr = zapytanie.GetDaneFiltra()) {
        if (filtr->SelectDistinct()) sql.insert(QStringView(u"select ").size(), u"distinct "_s);
        if (filtr->MaxIle() > 0 && zLimitemWierszy) sql = DajSQLWgBazy()->First(sql, filtr->MaxIle());
    }
    return OtworzSQL(sql, zapytanie.DajParametry(), transakcja);
}

bool TQVKontekst::CzyPotrzebnePola(
    const TQVDaneFiltraBazowe& filtr, TStale polaFiltra, TStale pola, bool zSortowaniem) {
    if (filtr.CzyUzytoPolaFiltra(polaFiltra)) return true;
    const TKtorePola& wybrane = ListaLubPusta(filtr.KtoreKolumnyLubNic());
    return std::ranges::any_of(pola, [&](const TStala& pole) {
        if (zSortowaniem && ListaLubPusta(filtr.SortowanieLubNic()).JestPoleWSortowaniu(pole)) return true;
        const auto zwykle = [&] { return !Maper().DajPoleDBWg(pole).JestZapOdczyt(cpmDodatkowe); };
        if (filtr.PominKolumny()) return !wybrane.JestTakiParam(pole) && zwykle();
        if (wybrane.JestTakiParam(pole) || ListaLubPusta(filtr.DodatkoweKolumnyLubNic()).JestKolumna(pole)) return true;
        return wybrane.IleParam() == 0 && zwykle();
    });
}

// ---- The forms of loading

bool TQVKontekst::WczytajWgFiltra(TObiektBazowy* co, TQVDaneFiltraBazowe* filtr, TOpcje opcje) {
    std::unique_ptr<TQVDaneFiltraBazowe> wlasny;
    if (!filtr && co && co->Klasa().DziedziczyPo(*DefTypObiekt())) {
        const QString klasa = co->Klasa().Nazwa().toString();
        if (!TypDaneFiltra() || JestPusty(DajMetaDok().PoleID()))
            ZglosBlad(u"Nie podano filtra dla wczytania obiektu klasy "_s + klasa);
        const int id = DajMetaDok().DajIdObiektu(co);
        if (id <= 0) ZglosBlad(u"Nie podano filtra ani pola ID w obiekcie dla wczytania obiektu klasy "_s + klasa);
        wlasny = NoweDaneFiltra();
        filtr = &wlasny->InicjujIdWidok(id);
    }
    const bool tylkoCzyJest = filtr && !co && !filtr->GetMaWartosc(TQVDaneFiltraBazowe::nrIdWidok);
    if (tylkoCzyJest) filtr->SetMaxIle(1);
    const auto zdejmijLimit = qScopeGuard([&] {
        if (tylkoCzyJest) filtr->SetMaWartosc(TQVDaneFiltraBazowe::nrMaxIle, false);
    });
    return WczytajWewn(co, *DajGenZapytSQL(filtr, false, true), opcje);
}

bool TQVKontekst::WczytajWgKlucza(TObiektBazowy* co, int id, TStale ktoreKolumny, TOpcje opcje) {
    return Wczytaj(co, &NoweDaneFiltra()->InicjujIdWidok(id).DodajKolumny(ktoreKolumny), opcje);
}

bool TQVKontekst::WczytajWewn(TObiektBazowy* co, IGenZapytSQL& zapytanie, TOpcje opcje) {
    return WczytajZeZbioru(
        co, [&] { return OtworzZbiorWczytaj(zapytanie, opcje); }, zapytanie, opcje);
}

// ---- The read loop

bool TQVKontekst::WczytajZeZbioru(
    TObiektBazowy* co, const TOtwarcieZbioru& otworz, IGenZapytSQL& zapytanie, TOpcje opcje) {
    if (co) co->ZerujDane();
    auto zewnetrzny = std::exchange(FQVOF, nullptr);
    ++FIleOdczytow;
    const auto koniec = qScopeGuard([&] {
        --FIleOdczytow;
        FQVOF = std::move(zewnetrzny);
    });
    const TRef<IQVDataSetRO> zbior = otworz();
    if (zbior->JestPusty()) return false;
    if (!co) return true;

    // Keys are filtered as well: rows are locked, changed and deleted by them.
    const auto dlaPasujacych = [&](auto dodaj) {
        for (; !zbior->JestKoniec(); zbior->Nastepny())
            if (SpelniaFiltrQVOF(*zbior, zapytanie)) dodaj(zbior->PoleNr(0));
        return co->GetMaWartosc(-1);
    };
    if (auto* liczby = Jako<TPoleIntList>(co))
        return dlaPasujacych([&](const IQVFieldRO& pole) { liczby->DodajWartosc(pole.AsInteger()); });
    if (auto* teksty = Jako<TPoleStrList>(co))
        return dlaPasujacych([&](const IQVFieldRO& pole) { teksty->Wartosc.Add(pole.AsString()); });

    if (auto* obiekt = Jako<TObiekt>(co))
        WczytajObiekt(*obiekt, *zbior, zapytanie, opcje);
    else
        WczytajListe(JakoLubBlad<TListaObiektow>(*co), *zbior, zapytanie, opcje);
    return !opcje.FuncWczyt || co->GetMaWartosc(-1);
}

void TQVKontekst::WczytajObiekt(TObiekt& obiekt, IQVDataSetRO& zbior, IGenZapytSQL& zapytanie, TOpcje opcje) {
    for (; !zbior.JestKoniec(); zbior.Nastepny()) {
        const bool pasuje = SpelniaFiltrQVOF(zbior, zapytanie);
        if (pasuje) WczytajDokZWidoku(obiekt, zbior, zapytanie, opcje);
        if (!opcje.FuncWczyt) return;
        const TDecyzjaWczytania decyzja = pasuje ? opcje.FuncWczyt(obiekt) : dwPomin;
        if (decyzja != dwZachowaj) obiekt.ZerujDane();
        if (decyzja != dwPomin) return;
    }
}

void TQVKontekst::WczytajListe(TListaObiektow& lista, IQVDataSetRO& zbior, IGenZapytSQL& zapytanie, TOpcje opcje) {
    for (; !zbior.JestKoniec(); zbior.Nastepny()) {
        if (!SpelniaFiltrQVOF(zbior, zapytanie)) continue;
        if (!opcje.FuncWczyt) {
            WczytajDokZWidoku(JakoLubBlad<TObiekt>(lista.DodajObiekt()), zbior, zapytanie, opcje);
            continue;
        }
        std::unique_ptr<TObiektBazowy> element = lista.TworzElemListy();
        auto& obiekt = JakoLubBlad<TObiekt>(*element);
        WczytajDokZWidoku(obiekt, zbior, zapytanie, opcje);
        const TDecyzjaWczytania decyzja = opcje.FuncWczyt(obiekt);
        if (decyzja == dwPrzerwij) return;
        if (decyzja == dwZachowaj) lista.DodajObiekt(std::move(element));
    }
}

bool TQVKontekst::WczytajKolumneLiczb(
    TPoleIntList& lista, IQVDataSetRO& zbior, bool zeruj, int kolumna, bool tylkoNowe) {
    if (zeruj) lista.ZerujDane();
    std::unordered_set<int> znane;
    if (tylkoNowe) znane.insert(lista.Wartosci().begin(), lista.Wartosci().end());
    const int bylo = lista.Rozmiar();
    for (; !zbior.JestKoniec(); zbior.Nastepny()) {
        const int liczba = zbior.PoleNr(kolumna).AsInteger();
        if (!tylkoNowe || znane.insert(liczba).second) lista.DodajWartosc(liczba);
    }
    return tylkoNowe ? lista.Rozmiar() > bylo : !zbior.JestPusty();
}

bool TQVKontekst::WczytajKolumneTekstow(TPoleStrList& lista, IQVDataSetRO& zbior, bool zeruj, int kolumna) {
    if (zeruj) lista.ZerujDane();
    const int bylo = lista.IleWartosci();
    for (; !zbior.JestKoniec(); zbior.Nastepny())
        lista.Wartosc.Add(zbior.PoleNr(kolumna).AsString());
    return lista.IleWartosci() > bylo;
}

// ---- One row and its details

void TQVKontekst::WczytajDokZWidoku(TObiekt& obiekt, IQVDataSetRO& zbior, IGenZapytSQL& zapytanie, TOpcje opcje) {
    TKtorePolaSQL& ktorePola = zapytanie.GetKtorePolaSQL();
    ktorePola.WczytajZDSDoObiektu(zbior, obiekt);
    if (ktorePola.PoleNiepuste(TKtorePolaSQL::nrPolaSQLRelacyjne) && !zapytanie.TylkoNaglowek())
        WczytajRelacje(obiekt, zapytanie, opcje);
}

bool TQVKontekst::CzyWczytacRelacje(TObiekt&, const TPoleMaperaRelacjaDB& relacja, bool wszystkie,
    const TQVParam* ktoreKolumny, IGenZapytSQL& zapytanie) {
    if (!wszystkie && relacja.JestZapOdczyt(cpmBezOdczytu, ktoreKolumny)) return false;
    const TQVDaneFiltraBazowe* filtr = zapytanie.GetDaneFiltra();
    if (!filtr || !filtr->PominKolumny() || !ktoreKolumny) return true;
    const QString sciezka = relacja.IndeksPolaSciezka();
    return !ktoreKolumny->JestTakiParam(sciezka.isEmpty() ? TStala(relacja.IndeksPola()) : sciezka);
}

// The master's filter may hold one for these details.
static std::unique_ptr<TQVDaneFiltraBazowe> FiltrDetali(
    const TQVDaneFiltraBazowe* filtr, const TPoleMaperaRelacjaDB& relacja, int idMastera) {
    const int nrPola = relacja.IndeksPolaFiltraWFiltrzeMastera();
    const bool wskazany = relacja.GetMaWartosc(TPoleMaperaRelacjaDB::nrIndeksPolaFiltraWFiltrzeMastera);
    if (!filtr || !wskazany || nrPola < 0 || !filtr->GetMaWartosc(nrPola)) return nullptr;
    auto kopia = Klonuj(JakoLubBlad<TQVDaneFiltraBazowe>(*filtr->PoleLubNic(nrPola)));
    kopia->SetVariantowo(relacja.IndeksPolaFKWFiltrzeDetaila(), idMastera);
    return kopia;
}

void TQVKontekst::WczytajRelacje(TObiekt& obiekt, IGenZapytSQL& zapytanie, TOpcje opcje) {
    const TQVDaneFiltraBazowe* filtr = zapytanie.GetDaneFiltra();
    auto* podany = Jako<TObiektSterObslugaKontekst>(opcje.Param);
    if (podany && !podany->WywolanieRelacji()) podany = nullptr;
    const bool wszystkie = podany || (filtr && filtr->DolaczRelacjeBezOdczytu());
    const TKtorePola* kolumny = filtr ? &ListaLubPusta(filtr->KtoreKolumnyLubNic()) : nullptr;
    const auto wczytac = [&](const TPoleMaperaRelacjaDB& relacja) {
        return CzyWczytacRelacje(obiekt, relacja, wszystkie, kolumny, zapytanie);
    };
    const TPolaSQLRelacyjne& relacje = zapytanie.GetKtorePolaSQL().PolaSQLRelacyjne();
    if (!relacje.JestObiektWgFun([&](int nr) { return wczytac(*relacje[nr]); })) return;

    TObiektSterObslugaKontekst wlasny;
    wlasny.SetWywolanieRelacji(true);
    const int id = DajMetaDok().DajIdObiektu(&obiekt);
    TTransakcja poziom = NowyPoziom(opcje.Transakcja);
    const TOpcjeOperacji opcjeDetali{.Transakcja = poziom.Polaczenie(), .Param = podany ? podany : &wlasny};
    for (const TPoleMaperaRelacjaDB& relacja : relacje) {
        if (!wczytac(relacja)) continue;
        const TKontekstDetali kontekst(*this, relacja);
        TObiektBazowy& detale = DajObiektRelacji(obiekt, relacja);
        if (const auto filtrDetali = FiltrDetali(filtr, relacja, id))
            kontekst->Wczytaj(&detale, filtrDetali.get(), opcjeDetali);
        else
            kontekst->Wczytaj(&detale, relacja.DajWarunekDetali(*kontekst->TypObiektu()), {id}, opcjeDetali);
    }
    poziom.Commit();
}
