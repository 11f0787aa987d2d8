// Filing objects into groups, ordering them, and laying the tree out as the rows of a grid.
#include "gui/grid/groups.h"
#include "gui/grid/row_order.h"
#include "gui/grid/summaries.h"

// ---- Filing.

TGrupaWierszy& TGrupaWierszy::DodajPodgrupe(TSekcjaGrupow& sekcja, int gdzie) {
    TGrupaWierszy& nowa = Podgrupy().Dodaj(gdzie);
    nowa.SetWskSekcjaGrupow(&sekcja);
    return nowa;
}

void TGrupaWierszy::UsunPustePodgrupy() {
    if (!MaPodgrupy()) return;
    // A subgroup goes when none of its leaves has an object left. Those that stay hold at least
    // one, so the recursion cannot empty them and turn a parent into a leaf.
    Podgrupy().UsunObiektyWgFun([this](int nr) { return !Podgrupy()[nr]->DajObiektGrupy(); });
    for (TGrupaWierszy& podgrupa : Podgrupy())
        podgrupa.UsunPustePodgrupy();
}

// A group that has lost its objects goes first, as a missing value does.
static int PorownajKlucze(TSekcjaGrupow& sekcja, const TObiektBazowy* a, const TObiektBazowy* b) {
    // With a missing and b present the difference is -1, so the empty group comes first; a
    // descending first column flips that to 1 and puts it last. Two empty groups compare as equal.
    if (a && b) return sekcja.PorownajObiekty(*a, *b);
    const TKolumnaGrupujaca* pierwsza = sekcja.KolGrupuj()[0];
    return (pierwsza && pierwsza->KolGrida->SortType() == stDescending ? -1 : 1) * (bool(a) - bool(b));
}

// Binary search, so the subgroups must already stand in the order of PorownajKlucze. For keys 10,
// 20, 30 and an object with 25, it looks at 20, then at 30, and returns {false, 2}, the place
// where a new group keeps the order.
TZnalezione TGrupaWierszy::ZnajdzPodgrupeDla(TObiektBazowy& obiekt) const {
    const TPoleRefObiektu zywy(&obiekt);  // a handler of the comparison may free it
    int od = 0;
    for (int za = MaPodgrupy() ? PodgrupyLubNic()->GetIleObiektow() : 0; od < za;) {
        const int srodek = od + (za - od) / 2;
        const TGrupaWierszy& podgrupa = *(*PodgrupyLubNic())[srodek];
        const int wynik = PorownajKlucze(*podgrupa.SekcjaGrupow(), zywy.Wartosc(), podgrupa.DajObiektGrupy());
        if (wynik == 0) return {true, srodek};
        if (wynik > 0) {
            od = srodek + 1;
        } else {
            za = srodek;
        }
    }
    return {false, od};
}

// Walks down one level at a time and makes the groups that are missing. A new group has no
// subgroups, so below it the search compares nothing and returns place 0. Without levels the
// object lands in the rows of the root.
void TDaneGrupowania::DodajDoGrupowania(TObiektBazowy& obiekt, bool wybrany) {
    const TPoleRefObiektu zywy(&obiekt);
    TGrupaWierszy* grupa = this;
    for (TSekcjaGrupow& sekcja : SekcjeGrupow()) {
        const TZnalezione miejsce = grupa->ZnajdzPodgrupeDla(obiekt);
        // The search may have run a handler that ended the object, so the reference must not be
        // used again before this check.
        if (!zywy.Wartosc()) return;
        grupa = miejsce ? grupa->Podgrupy()[miejsce.Gdzie] : &grupa->DodajPodgrupe(sekcja, miejsce.Gdzie);
        if (wybrany) grupa->PoZmianieWybranych(true);
    }
    grupa->DajWiersze().DodajObiekt(obiekt);
}

// Sorts all objects once by their ranks, then opens groups where neighbours in that order differ,
// instead of searching the tree for each object. Equal ranks in all grouping columns mean the same
// leaf.
void TDaneGrupowania::PogrupujWgRang(const TObiektyWierszy& obiekty) {
    std::vector<std::vector<int>> rangi;
    std::vector<int> poziomyKolumn;
    for (TSekcjaGrupow& sekcja : SekcjeGrupow()) {
        for (const TKolumnaGrupujaca& kolumna : sekcja.KolGrupuj()) {
            rangi.push_back(RangiWKierunku(*kolumna.KolGrida, obiekty));
            poziomyKolumn.push_back(sekcja.NrSekcji());
        }
    }
    const int ilePoziomow = SekcjeGrupow().GetIleObiektow();
    // The columns run from the outermost level inwards, so the first difference gives the highest
    // level that needs a new group. With levels {A, B} and {C}, poziomyKolumn is 0,0,1: a change
    // in B opens groups at levels 0 and 1, a change in C only at level 1. Equal objects give
    // ilePoziomow, and the loop below does not run.
    const auto pierwszyInnyPoziom = [&](int a, int b) {
        for (std::size_t nr = 0; nr < rangi.size(); ++nr)
            if (rangi[nr][a] != rangi[nr][b]) return poziomyKolumn[nr];
        return ilePoziomow;
    };
    // Entry 0 is the root and entry n + 1 the current group of level n.
    std::vector<TGrupaWierszy*> droga(ilePoziomow + 1, this);  // from the root to the leaf that is being filled
    std::vector<TWierszeGrupy*> liscie(obiekty.size());
    TWierszeGrupy* lisc = nullptr;
    int poprzedni = -1;
    for (const int nr : KolejnoscWgRang(rangi)) {
        for (int poziom = poprzedni < 0 ? 0 : pierwszyInnyPoziom(poprzedni, nr); poziom < ilePoziomow; ++poziom) {
            droga[poziom + 1] = &droga[poziom]->DodajPodgrupe(*SekcjeGrupow()[poziom]);
            if (poziom == ilePoziomow - 1) lisc = &droga.back()->Wiersze();
        }
        liscie[nr] = lisc;
        poprzedni = nr;
    }
    // The objects mostly lie in memory in the order of their list, so that is the quick way to visit them.
    for (std::size_t nr = 0; nr < obiekty.size(); ++nr)
        if (liscie[nr]) liscie[nr]->DodajObiekt(*obiekty[nr]);
}

// ---- Ordering.

void TGrupaWierszy::PosortujGrupy() {
    if (!MaPodgrupy()) return;
    for (TGrupaWierszy& podgrupa : Podgrupy())
        podgrupa.PosortujGrupy();
    // Siblings share one level, so the first can speak for all.
    TSekcjaGrupow& sekcja = *Podgrupy()[0]->SekcjaGrupow();
    Podgrupy().PosortujWgFun([&](const TObiektBazowy& a, const TObiektBazowy& b) {
        return PorownajKlucze(sekcja, static_cast<const TGrupaWierszy&>(a).DajObiektGrupy(),
            static_cast<const TGrupaWierszy&>(b).DajObiektGrupy());
    });
}

void TGrupaWierszy::PosortujWiersze(const TFunPorownania& porownaj) {
    DlaDrzewaGrup([&](TGrupaWierszy& grupa) {
        TWierszeGrupy& wiersze = grupa.DajWiersze();
        // The sort works on a copy, and the leaf gets the new order only if no object was lost
        // meanwhile. After a loss the comparison answers 0 without calling porownaj, and the leaf
        // keeps its old order.
        TObiektyWierszy obiekty = wiersze.Obiekty();
        const int ubylo = wiersze.IleUbylo();  // the comparison may free some
        SortujWgFun(obiekty, [&](const TObiektBazowy& a, const TObiektBazowy& b) {
            return wiersze.IleUbylo() == ubylo ? porownaj(a, b) : 0;
        });
        if (wiersze.IleUbylo() == ubylo) wiersze.UstawKolejnosc(std::move(obiekty));
    });
}

// Sorts the rows of all leaves in one go and deals them out again. The leaf number is the leading
// rank, so each leaf's rows stay together and the leaves keep their order.
void TDaneGrupowania::PosortujWierszeWgRang(const std::vector<TQVLGColumn*>& kolumny) {
    std::vector<TWierszeGrupy*> liscie;
    TObiektyWierszy obiekty;
    std::vector<std::vector<int>> rangi(1);  // the first keeps each object in its leaf
    DlaDrzewaGrup([&](TGrupaWierszy& grupa) {
        if (grupa.MaPodgrupy()) return;
        const TObiektyWierszy& wiersze = liscie.emplace_back(&grupa.DajWiersze())->Obiekty();
        obiekty.insert(obiekty.end(), wiersze.begin(), wiersze.end());
        // Only the newly added places get the current leaf number: leaves of 2 and 3 rows give
        // 1,1,2,2,2.
        rangi[0].resize(obiekty.size(), int(liscie.size()));
    });
    // Grouping columns are left out, as their values are equal within a leaf.
    for (TQVLGColumn* kolumna : kolumny)
        if (!JestKolGrida(kolumna)) rangi.push_back(RangiWKierunku(*kolumna, obiekty));
    const std::vector<int> kolejnosc = KolejnoscWgRang(rangi);
    auto nastepny = kolejnosc.begin();
    for (TWierszeGrupy* lisc : liscie) {
        TObiektyWierszy wiersze(lisc->GetIleObiektow());
        for (TObiektBazowy*& obiekt : wiersze)
            obiekt = obiekty[*nastepny++];
        lisc->UstawKolejnosc(std::move(wiersze));
    }
}

// ---- Sums.

TWierszSum* TGrupaWierszy::PrzygotujWierszSum(TDaneAgregowania* dane) {
    // Without data the old summary row is dropped; callers take the null result to mean that
    // nothing is summed.
    if (!dane) {
        SetMaWartosc(nrWierszSum, false);
        return nullptr;
    }
    WierszSum().PrzedAgregowaniem(*dane);
    return &WierszSum();
}

void TGrupaWierszy::AgregujGrupe(TDaneAgregowania& dane, TWierszSum* sumyRodzica) {
    TWierszSum& sumy = *PrzygotujWierszSum(&dane);
    if (!MaPodgrupy()) return sumy.AgregujDane(DajWiersze(), dane, sumyRodzica);
    for (TGrupaWierszy& podgrupa : Podgrupy())
        podgrupa.AgregujGrupe(dane, &sumy);
    // Comes after the loop, when the subgroups have already been given this row as their parent's.
    sumy.PoAgregowaniu(dane, sumyRodzica);
}

void TGrupaWierszy::UsunAgregat(int ktory) {
    DlaDrzewaGrup([&](TGrupaWierszy& grupa) {
        if (grupa.WierszSumLubNic()) grupa.WierszSum().UsunAgregat(ktory);
    });
}

// ---- The display list.

void TGrupaWierszy::DopiszDoDisplisty(
    TListaWskObiektow& lista, TPoleIntList& numery, const TUkladGrup& uklad, TWierszSum* sumyRodzica) {
    // With NumCiagla, numbering carries on from the last entry, so headings and footers must pass
    // the number along. A closed group of 3 rows gets 3 on its heading; an open one after it gets
    // 3 too, and its rows 4 and 5. Without NumCiagla headings get 0 and each leaf starts at 1.
    const auto ostatniNumer = [&] { return uklad.NumCiagla ? numery[numery.Rozmiar() - 1] : 0; };
    // Both lists grow together, so an element and its number share an index.
    const auto dopisz = [&](TObiektBazowy& element, int numer) {
        lista.DodajObiekt(element);
        numery.DodajWartosc(numer);
    };
    // A sole subgroup has the same sums as its parent, so its footer may be left out.
    const auto maRodzenstwo = [](TGrupaWierszy& grupa) {
        return grupa.Nadgrupa() && grupa.Nadgrupa()->Podgrupy().GetIleObiektow() > 1;
    };
    TWierszSum* sumy = PrzygotujWierszSum(uklad.DaneAgregow);
    if (!MaPodgrupy()) {
        int numer = ostatniNumer();
        for (TObiektBazowy& obiekt : DajWiersze())
            dopisz(obiekt, ++numer);
        if (sumy) sumy->AgregujDane(DajWiersze(), *uklad.DaneAgregow, sumyRodzica);
        if (sumy && uklad.StopkiGrup && maRodzenstwo(*this)) dopisz(*sumy, ostatniNumer());
        return;
    }
    for (TGrupaWierszy& podgrupa : Podgrupy()) {
        const bool otwarta = podgrupa.Otwarta();
        // Relies on IleWierszy, so OdswiezIleWierszy has to run before the display list is built.
        dopisz(podgrupa, ostatniNumer() + (uklad.NumCiagla && !otwarta ? podgrupa.IleWierszy() : 0));
        if (otwarta) {
            podgrupa.DopiszDoDisplisty(lista, numery, uklad, sumy);
        } else if (sumy) {
            // The rows of a closed group are not listed, but they still count in the sums of the
            // groups above.
            podgrupa.AgregujGrupe(*uklad.DaneAgregow, sumy);
            if (uklad.StopkiZamkGrup && (maRodzenstwo(podgrupa) || !Nadgrupa()))
                dopisz(podgrupa.WierszSum(), ostatniNumer());
        }
    }
    if (sumy) sumy->PoAgregowaniu(*uklad.DaneAgregow, sumyRodzica);
    // The root has no sumyRodzica and so gets no footer; OdswiezDispListe hands its sums to
    // DaneAgregow instead.
    if (sumy && uklad.StopkiGrup && sumyRodzica) dopisz(*sumy, ostatniNumer());
}

void TDaneGrupowania::OdswiezDispListe(TListaWskObiektow& lista, const TUkladGrup& uklad) {
    lista.ZerujDane();  // both give their memory back
    // The numbers must go together with the list, or old ones would break the pairing and the
    // running count.
    NumWierszy().ZerujDane();
    if (uklad.DaneAgregow) uklad.DaneAgregow->PrzedAgregowaniem();
    DopiszDoDisplisty(lista, NumWierszy(), uklad, nullptr);
    if (uklad.DaneAgregow) uklad.DaneAgregow->SetRefSumyWierszy(&WierszSum());
}
