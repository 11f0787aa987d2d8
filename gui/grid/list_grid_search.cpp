// Finding a value or an object and making its row current.
#include "base/core/text_cuts.h"
#include "base/core/value_texts.h"
#include "base/model/lists/text_list_field.h"
#include "base/model/objects/paths.h"
#include "base/text/text_changes.h"
#include "gui/grid/groups.h"
#include "gui/grid/list_grid.h"
#include "gui/grid/row_order.h"
#include "gui/kit/cursor.h"
#include "gui/kit/desktop.h"
#include <cmath>

namespace {

struct TWynikSzukania {
    TObiektBazowy* Obiekt = nullptr;  // without a match the nearest one, if any
    bool Pasuje = false;
};

bool JestLiczbaLubData(const TVariant& wartosc) {
    return wartosc.Calkowity() || (wartosc.Typ() >= varSingle && wartosc.Typ() <= varDate);
}

// The class of the column's field in objects of this class, also at the end of a path.
const TKlasa* RodzajPola(TQVLGColumn& kolumna, const TKlasa* klasa) {
    const auto* wzor = Jako<TObiekt>(WzorLubNic(klasa));
    const TQVFieldType typ = wzor ? kolumna.CheckFieldType(klasa) : TQVFieldType::ftUnknown;
    if (typ == ftNormal || typ == TQVFieldType::ftWideString) return wzor->TypPolaNr(kolumna.FieldID());
    if (typ != ftVolatile || !wzor->SciezkaIstnieje(kolumna.FieldName())) return nullptr;
    const TObiektBazowy::TMiejsceKlasy miejsce = wzor->KlasaIPole(kolumna.FieldName());
    const auto* wlasciciel = miejsce.NrPola >= 0 ? Jako<TObiekt>(WzorLubNic(miejsce.Klasa)) : nullptr;
    return wlasciciel ? wlasciciel->TypPolaNr(miejsce.NrPola) : nullptr;
}

class TSzukanieLiniowe {
public:
    TSzukanieLiniowe(TQVLGColumn& kolumna, const TVariant& wartosc, bool wszedzie)
        : FKolumna(kolumna), FWartosc(wartosc), FTekst(wartosc.JakoTekst()), FMaly(MaleLitery(FTekst)),
          FWszedzie(wszedzie) {}

    TWynikSzukania SzukajLiniowo(const TListaBazowa& lista, TObiektBazowy* sugerowany) {
        if (sugerowany && lista.ZnajdzObiekt(*sugerowany) >= 0 && PasujeDoSzukanego(*sugerowany))
            return {sugerowany, true};
        for (TObiektBazowy& obiekt : lista)
            if (&obiekt != sugerowany && PasujeDoSzukanego(obiekt)) return {&obiekt, true};
        return {FBliski ? FBliski : FBliskiBezWielkosci};
    }

private:
    bool PasujeDoSzukanego(TObiektBazowy& obiekt) {
        if (!FWszedzie && MaPoleLiczbowe(obiekt)) {
            if (JestLiczbaLubData(FWartosc)) return PorownajLiczbowo(obiekt);
            if (!FKolumna.Grid()->OnGetText) ZglosBlad(u"Spodziewana liczba ułamkowa"_s);
        }
        const QString tekst = FKolumna.GetTextForObj(&obiekt, 0);
        if (FWszedzie ? tekst.contains(FTekst) : RownySzukanemu(tekst)) return true;
        if (FBliski) return false;
        if (!FWszedzie && tekst.startsWith(FTekst)) {
            FBliski = &obiekt;
        } else if (!FBliskiBezWielkosci) {
            const QString maly = MaleLitery(tekst);
            if (FWszedzie ? maly.contains(FMaly) : maly.startsWith(FMaly)) FBliskiBezWielkosci = &obiekt;
        }
        return false;
    }

    bool MaPoleLiczbowe(const TObiektBazowy& obiekt) {
        if (std::exchange(FKlasa, &obiekt.Klasa()) != &obiekt.Klasa()) {
            FTyp = FKolumna.CheckFieldType(FKlasa);
            const TKlasa* rodzaj = RodzajPola(FKolumna, FKlasa);
            FLiczbowe = rodzaj && rodzaj->DziedziczyPo(TPoleNumeryczne::KlasaStat());
        }
        return FTyp == ftVolatile ? Jako<TPoleNumeryczne>(FKolumna.PoleObiektu(&obiekt)) != nullptr : FLiczbowe;
    }

    bool PorownajLiczbowo(TObiektBazowy& obiekt) {
        const auto* pole = Jako<TPoleNumeryczne>(FKolumna.PoleObiektu(&obiekt));
        if (!pole) return false;
        const double odleglosc = std::abs(pole->JakoDouble() - FWartosc.JakoDouble());
        if (odleglosc < FOdleglosc) {
            FOdleglosc = odleglosc;
            FBliski = &obiekt;
        }
        return odleglosc == 0;
    }

    bool RownySzukanemu(const QString& tekst) const {
        return JestLiczbaLubData(FWartosc) ? ProbujTekstNaDouble(tekst) == FWartosc.JakoDouble() : tekst == FTekst;
    }

    TQVLGColumn& FKolumna;
    const TVariant FWartosc;
    const QString FTekst;
    const QString FMaly;
    const bool FWszedzie;
    const TKlasa* FKlasa = nullptr;  // of the last object; the next two belong to it
    TQVFieldType FTyp = TQVFieldType::ftUnknown;
    bool FLiczbowe = false;
    TObiektBazowy* FBliski = nullptr;  // its text begins so, or its number is the nearest
    TObiektBazowy* FBliskiBezWielkosci = nullptr;
    double FOdleglosc = std::numeric_limits<int>::max();
};

// Texts are searched by their beginnings, which bisection cannot do.
bool MoznaSzukacBinarnie(const TKlasa* rodzaj) {
    return rodzaj && !rodzaj->DziedziczyPo(TObiektBazowy::KlasaStat())
        && !rodzaj->DziedziczyPo(TPoleString::KlasaStat());
}

// In the grid's own order, in which rows without a value come first and wide texts on a path go as people sort.
int PorownajZSzukanym(TQVLGColumn& kolumna, const TObiektBazowy& obiekt, const TVariant& wartosc) {
    const TPole* pole = kolumna.PoleObiektu(&obiekt);
    if (!pole) return -1;
    if (wartosc.Tekstowy() && pole->GetJakoVariant().Tekstowy()
        && kolumna.CheckFieldType(&obiekt.Klasa()) == ftVolatile)
        return PorownajWartosciKomorek(pole->GetJakoVariant(), wartosc);
    return -pole->PorownajZCecha(wartosc);
}

// The first row that does not stand before the value.
TZnalezione Bisekcja(const TListaBazowa& lista, TQVLGColumn& kolumna, const TVariant& wartosc) {
    const int kierunek = kolumna.SortType() == stDescending ? -1 : 1;
    int od = 0;
    for (int za = lista.GetIleObiektow(); od < za;) {
        const int srodek = od + (za - od) / 2;
        if (kierunek * PorownajZSzukanym(kolumna, *lista.GetObiekty(srodek), wartosc) < 0) {
            od = srodek + 1;
        } else {
            za = srodek;
        }
    }
    const TObiektBazowy* obiekt = lista.GetObiekty(od);
    return {obiekt && PorownajZSzukanym(kolumna, *obiekt, wartosc) == 0, od};
}

TWynikSzukania SzukajBinarnie(const TListaBazowa& lista, TQVLGColumn& kolumna, const TKlasa& rodzaj, TVariant wartosc,
    TObiektBazowy* sugerowany) {
    if (wartosc.Tekstowy() && rodzaj.DziedziczyPo(TPoleNumeryczne::KlasaStat())) {
        if (const std::optional<double> liczba = ProbujTekstNaDouble(wartosc.JakoTekst())) wartosc = *liczba;
    }
    if (sugerowany && lista.ZnajdzObiekt(*sugerowany) >= 0 && PorownajZSzukanym(kolumna, *sugerowany, wartosc) == 0)
        return {sugerowany, true};
    auto [jest, nr] = Bisekcja(lista, kolumna, wartosc);
    if (wartosc.Typ() == varDouble || wartosc.Typ() == varSingle) {
        const auto odleglosc = [&](int ktory) {
            const auto* pole = Jako<TPoleNumeryczne>(kolumna.PoleObiektu(lista.GetObiekty(ktory)));
            return pole ? std::abs(pole->JakoDouble() - wartosc.JakoDouble()) : HUGE_VAL;
        };
        if (nr == lista.GetIleObiektow() || odleglosc(nr - 1) < odleglosc(nr)) --nr;
    }
    return {lista.GetObiekty(nr), jest};
}

}  // namespace

bool TQVListGrid::FindValue(const TVariant& wartosc, int indeksKol, bool wszedzie, TObiektBazowy* sugerowany) {
    TQVLGColumn* kolumna = indeksKol == -1 ? CurGridColumn() : FColumns.KolumnaLubNic(indeksKol);
    if (!kolumna || !DispLista() || DispLista()->ListaPusta()) return false;
    if (kolumna->JestNumeremWiersza()) return IdzDoNumeru(wartosc);
    const TZKursorem klepsydra;
    TWynikSzukania wynik;
    try {
        TListaWskObiektow grupowane;
        const TListaBazowa& lista = *ListaRobocza(grupowane);
        const bool posortowana =
            !SaKolumnyGrupuj() && !SortedCols.empty() && SortedCols[0] == kolumna && !OnCompareFields;
        const TKlasa* rodzaj = posortowana && !wszedzie ? RodzajPola(*kolumna, &lista.GetObiekty(0)->Klasa()) : nullptr;
        wynik = MoznaSzukacBinarnie(rodzaj)
            ? SzukajBinarnie(lista, *kolumna, *rodzaj, wartosc, sugerowany)
            : TSzukanieLiniowe(*kolumna, wartosc, wszedzie).SzukajLiniowo(lista, sugerowany);
    } catch (const Exception&) {
        Pulpit().DzwiekSystemowy({});
        return false;
    }
    SetCurGridItem(wynik.Obiekt);
    return wynik.Pasuje;
}

bool TQVListGrid::FindValueByFieldName(
    const TVariant& wartosc, QStringView nazwaPola, bool wszedzie, TObiektBazowy* sugerowany) {
    const TQVLGColumn* kolumna = ColByFieldName(nazwaPola);
    return kolumna && FindValue(wartosc, kolumna->Index(), wszedzie, sugerowany);
}

bool TQVListGrid::IdzDoNumeru(const TVariant& numer) {
    const std::optional<int> nr = TryStrToInt(PrzytnijTekst(numer.JakoTekst()));
    if (nr && *nr <= 0) return false;
    if (nr && !SaKolumnyGrupuj()) {
        SetRow(std::min(*nr, RowCount()) + FixedRows() - 1);
        return *nr <= RowCount() - FixedRows();
    }
    TListaWskObiektow numerowane;
    if (nr && FLGOptions.testFlag(lgContinuousNumbering)) {
        FDaneGrupow->DajGrupowaneObiekty(numerowane);
    } else if (nr) {
        const TGrupaWierszy* grupa = DajBiezGrupe();
        if (!grupa) return false;
        if (!grupa->MaPodgrupy()) grupa->DajGrupowaneObiekty(numerowane);
    }
    TObiektBazowy* obiekt = nr ? numerowane.GetObiekty(*nr - 1) : nullptr;
    if (!obiekt) Pulpit().DzwiekSystemowy({});
    SetCurGridItem(obiekt);
    return obiekt;
}

void TQVListGrid::ZnajdzNaLiscie(TObiektBazowy* element, int oczekiwanyY) {
    if (!element || Jako<TStopka>(element) || !DispLista()) return;
    int wiersz = WierszElementu(*element);
    if (wiersz < 0 && SaKolumnyGrupuj()) {
        bool otwarto = false;
        if (const auto* grupa = Jako<TGrupaWierszy>(element)) {
            for (TGrupaWierszy* wyzsza = grupa->Nadgrupa(); wyzsza && wyzsza->Nadgrupa(); wyzsza = wyzsza->Nadgrupa()) {
                otwarto |= !wyzsza->Otwarta();
                wyzsza->SetOtwarta(true);
            }
        } else {
            otwarto = FDaneGrupow->OtworzGrupyObiektu(*element);
        }
        const TPoleRefObiektu zywy(element);
        if (otwarto) OdswiezWidokGrup();
        if (zywy.Wartosc()) wiersz = WierszElementu(*element);
    }
    GoToRow(wiersz, true, oczekiwanyY);  // one that is not displayed leads to the first row
    ZglosInnyObiekt();
}

bool TQVListGrid::ZnajdzNaLiscieWgID(int nrPola, int id, int oczekiwanyY) {
    const auto* wzor = Jako<TObiekt>(WzorLubNic(KlasaWierszy()));
    return ZnajdzWgPola(nrPola, wzor ? wzor->NazwaPolaNr(nrPola).toString() : QString(), id, oczekiwanyY);
}

bool TQVListGrid::ZnajdzNaLiscieWgID(const QString& nazwaPola, int id, int oczekiwanyY) {
    const auto* wzor = Jako<TObiekt>(WzorLubNic(KlasaWierszy()));
    return ZnajdzWgPola(wzor ? wzor->NrPolaONazwie(nazwaPola) : -1, nazwaPola, id, oczekiwanyY);
}

bool TQVListGrid::ZnajdzWgPola(int nrPola, const QString& nazwaPola, int id, int oczekiwanyY) {
    if (!DispLista()) return false;
    const bool grupuje = SaKolumnyGrupuj();
    const TListaBazowa& lista = grupuje ? *ListaGrida() : *DispLista();
    const bool posortowana = !grupuje && SortedByColName(nazwaPola).Gdzie == 0 && !OnCompareFields
        && MoznaSzukacBinarnie(RodzajPola(*SortedCols[0], KlasaWierszy()));
    const TZnalezione taki = posortowana ? Bisekcja(lista, *SortedCols[0], id)
                                         : lista.JestObiekt({nrPola >= 0 ? TStala(nrPola) : TStala(nazwaPola)}, {id},
                                             rlRozmLiterNiewazny, {rwOdPoczatku});
    if (!taki) return false;
    const TPoleRefObiektu obiekt(lista.GetObiekty(taki.Gdzie));
    if (grupuje && FDaneGrupow->OtworzGrupyObiektu(*obiekt.Wartosc())) OdswiezWidokGrup();
    const int wiersz = !grupuje ? FixedRows() + taki.Gdzie : obiekt.Wartosc() ? WierszElementu(*obiekt.Wartosc()) : -1;
    if (wiersz < 0) return false;  // the filter hides it
    GoToRow(wiersz, true, oczekiwanyY);
    ZglosInnyObiekt();
    return true;
}

TObiektBazowy* TQVListGrid::DajKolejnyWiersz(bool wGore) const {
    const int krok = wGore ? -1 : 1;
    if (!SaKolumnyGrupuj()) return CurListItem() ? DefGetObiekt(Row() + krok) : nullptr;
    const auto* grupa = Jako<TGrupaWierszy>(CurGridItem());
    const TObiektBazowy* poczatek = grupa ? grupa->DajObiektGrupy() : CurGridItem();
    TListaWskObiektow grupowane;
    FDaneGrupow->DajGrupowaneObiekty(grupowane);
    return poczatek ? grupowane.GetObiekty(grupowane.ZnajdzObiekt(*poczatek) + krok) : nullptr;
}
