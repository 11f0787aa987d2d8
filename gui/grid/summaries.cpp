#include "gui/grid/summaries.h"
#include "base/core/value_order.h"
#include "base/core/value_texts.h"
#include "gui/grid/list_grid.h"
#include "gui/grid/row_order.h"
#include <deque>

KLASA_DEF(TAgregatPola);              // not registered: never stored
LISTA_DEF(TListaAgregatowPola);       // not registered: never stored
KLASA_DEF(TWierszSum);                // not registered: never stored
KLASA_DEF(TKolumnaAgregujaca);        // not registered: never stored
LISTA_DEF(TListaKolumnAgregujacych);  // not registered: never stored
KLASA_DEF(TDaneAgregowania);          // not registered: never stored

// ---- One aggregate.

static TVariant BlednyWynik() { return u"###"; }

// Whole numbers and amounts stay exact.
static TVariant Suma(const TVariant& a, const TVariant& b) {
    const auto dokladna = [](const TVariant& liczba) { return liczba.Calkowity() || liczba.Typ() == varCurrency; };
    if (!dokladna(a) || !dokladna(b)) return a.JakoDouble() + b.JakoDouble();
    qint64 suma = 0;
    if (a.Calkowity() && b.Calkowity())
        return __builtin_add_overflow(a.JakoInt64(), b.JakoInt64(), &suma) ? BlednyWynik() : suma;
    return __builtin_add_overflow(a.JakoCurrency().Skala, b.JakoCurrency().Skala, &suma) ? BlednyWynik()
                                                                                         : Currency::ZeSkali(suma);
}

void TAgregatPola::Agreguj(const TVariant& wartosc, TQVLGSummaryType rodzaj, int ileWierszy) {
    if (wartosc.Pusty()) return;
    if (wartosc.Tekstowy() && rodzaj >= suSum && rodzaj <= suAvg) {
        if (const std::optional<double> liczba = ProbujTekstNaDouble(wartosc.JakoTekst()))
            return Agreguj(*liczba, rodzaj, ileWierszy);
        WartAgregatu = BlednyWynik();
    }
    IleWierszy += ileWierszy;
    if (WartAgregatu.Tekstowy()) return;
    try {
        if (WartAgregatu.Pusty()) {
            WartAgregatu = wartosc;
        } else if (rodzaj == suSum || rodzaj == suAvg) {
            WartAgregatu = Suma(WartAgregatu, wartosc);
        } else if (rodzaj == suMin || rodzaj == suMax) {
            const int wynik = PorownajVariantyDokladnie(wartosc, WartAgregatu);
            if (rodzaj == suMin ? wynik < 0 : wynik > 0) WartAgregatu = wartosc;
        }
    } catch (const Exception&) {
        WartAgregatu = BlednyWynik();
    }
}

static bool TekstWczesniejszy(const QString& a, const QString& b) {
    const int wynik = PorownajTekstyWgJezykaDokladnie(a, b, lokUzytkownika);
    return wynik ? wynik < 0 : a < b;
}

static TVariant WynikZTekstow(const QHash<QString, int>& teksty, TQVLGSummaryType rodzaj) {
    if (rodzaj == suVariety) return int(teksty.size());
    if (teksty.isEmpty()) return {};
    if (rodzaj == suMedian) {
        QStringList rozne = teksty.keys();
        const auto srodek = rozne.begin() + rozne.size() / 2;
        std::nth_element(rozne.begin(), srodek, rozne.end(), TekstWczesniejszy);
        return *srodek;
    }
    auto wybrany = teksty.begin();
    for (auto tekst = teksty.begin(); tekst != teksty.end(); ++tekst) {
        const int przewaga = rodzaj == suMostFreq ? *tekst - *wybrany : *wybrany - *tekst;
        if (przewaga > 0 || (przewaga == 0 && TekstWczesniejszy(tekst.key(), wybrany.key()))) wybrany = tekst;
    }
    return wybrany.key();
}

void TAgregatPola::PoAgregowaniu(TQVLGSummaryType rodzaj, TAgregatPola* sumaRodzica) {
    if (rodzaj == suNone) return;
    if (rodzaj <= suAvg) {
        if (IleWierszy <= 0) return;
        if (sumaRodzica) sumaRodzica->Agreguj(WartAgregatu, rodzaj, IleWierszy);
        if (rodzaj == suAvg && !WartAgregatu.Tekstowy()) WartAgregatu = WartAgregatu.JakoDouble() / IleWierszy;
    } else if (rodzaj <= suNull) {
        WartAgregatu = IleWierszy;
        if (sumaRodzica) sumaRodzica->IleWierszy += IleWierszy;
    } else {
        const QHash<QString, int> teksty = std::exchange(Wartosci, {});
        WartAgregatu = WynikZTekstow(teksty, rodzaj);
        IleWierszy = int(teksty.size());
        for (auto tekst = teksty.begin(); sumaRodzica && tekst != teksty.end(); ++tekst)
            sumaRodzica->Wartosci[tekst.key()] += *tekst;
    }
}

void TAgregatPola::ZerujDane() {
    TObiekt::ZerujDane();
    WartAgregatu = {};
    IleWierszy = 0;
    Wartosci = {};
}

// ---- What a column gives for one object.

namespace {

class TOdczytKolumny {
public:
    explicit TOdczytKolumny(TQVLGColumn& kolumna) : FKolumna(kolumna) {}

    bool BylyListy = false;

    TVariant Liczba(TObiektBazowy& obiekt) {
        if (!Znajdz(obiekt)) return WartoscBezPola(obiekt);
        const TPole* pole = FMiejsce.PoleLubNic();
        if (pole && !pole->JestObiektem()) return MaWartosc() ? pole->GetJakoVariant() : TVariant();
        if (!PoleJest(TListaBazowa::KlasaStat()))
            return FMiejsce.NrPola >= 0 && PoleJest(TObiektBazowy::KlasaStat()) ? TVariant(u"?") : TVariant();
        BylyListy |= FMiejsce.NrPola < 0 || MaWartosc();
        return pole ? static_cast<const TListaBazowa*>(pole)->GetIleObiektow() : 0;
    }

    std::optional<bool> MaWartosc(TObiektBazowy& obiekt) {  // none: the column has no values
        if (Znajdz(obiekt)) return MaWartosc();
        return FTyp == ftRowNumber ? std::nullopt : std::optional(!WartoscBezPola(obiekt).Pusty());
    }

    QString Tekst(TObiektBazowy& obiekt) {
        if (!Znajdz(obiekt)) return WartoscBezPola(obiekt).JakoTekst();
        const TPole* pole = FMiejsce.PoleLubNic();
        if (!pole || !MaWartosc()) return {};
        if (const auto* lista = Jako<TListaBazowa>(pole)) return QString::number(lista->GetIleObiektow());
        return pole->JestObiektem() ? QString() : Wlasciciel().GetTekstowoWide(FMiejsce.NrPola);
    }

private:
    bool Znajdz(TObiektBazowy& obiekt) {
        if (FKlasa != &obiekt.Klasa()) {
            FKlasa = &obiekt.Klasa();
            FTyp = FKolumna.CheckFieldType(FKlasa);
            FMaPole = (FTyp == ftNormal || FTyp == TQVFieldType::ftWideString) && Jako<TObiekt>(&obiekt);
        }
        if (FTyp == ftVolatile) {
            FMiejsce = FKolumna.ZnajdzPole(obiekt);
        } else {
            FMiejsce = {FMaPole ? &obiekt : nullptr, FKolumna.FieldID()};
        }
        return FMiejsce.Obiekt;
    }

    TVariant WartoscBezPola(const TObiektBazowy& obiekt) const {
        if (FTyp == ftCount) return FKolumna.GetCountForObj(obiekt);
        return FTyp == ftVolatile ? obiekt.GetVariantowoWgSciezki(FKolumna.FieldName()) : TVariant();
    }

    const TObiekt& Wlasciciel() const { return static_cast<const TObiekt&>(*FMiejsce.Obiekt); }
    bool MaWartosc() const { return FMiejsce.Obiekt->GetMaWartosc(FMiejsce.NrPola); }

    bool PoleJest(const TKlasa& klasa) const {  // also one that was never made
        if (FMiejsce.NrPola < 0) return FMiejsce.Obiekt->Klasa().DziedziczyPo(klasa);
        return Wlasciciel().PoleNrJestTypu(FMiejsce.NrPola, klasa);
    }

    TQVLGColumn& FKolumna;
    const TKlasa* FKlasa = nullptr;  // of the last object; the next two belong to it
    TQVFieldType FTyp = TQVFieldType::ftUnknown;
    bool FMaPole = false;
    TObiektBazowy::TMiejscePola FMiejsce;
};

void AgregujKolumne(TAgregatPola& agregat, TKolumnaAgregujaca& kolumna, const TObiektyWierszy& obiekty) {
    const TQVLGSummaryType rodzaj = kolumna.KolGrida->SummaryType();
    if (rodzaj == suNone) return;
    TOdczytKolumny odczyt(*kolumna.KolGrida);
    for (TObiektBazowy* obiekt : obiekty) {
        if (rodzaj <= suAvg) {
            agregat.Agreguj(odczyt.Liczba(*obiekt), rodzaj);
        } else if (rodzaj <= suNull) {
            agregat.IleWierszy += odczyt.MaWartosc(*obiekt) == (rodzaj == suNotNull);
        } else if (const QString tekst = odczyt.Tekst(*obiekt); !tekst.isEmpty()) {
            ++agregat.Wartosci[tekst];
        }
    }
    if (odczyt.BylyListy) kolumna.SetTypWyniku(TKolumnaAgregujaca::LiczbaElementow);
}

// The handler may free objects or change the list, so it is asked before any field is read.
void WybierzAgregowane(TQVListGrid& grid, const TListaWierszy& wiersze, TListaWierszy& agregowane) {
    std::deque<TPoleRefObiektu> zywe;
    for (TObiektBazowy& obiekt : wiersze)
        zywe.emplace_back(&obiekt);
    for (const TPoleRefObiektu& obiekt : zywe) {
        if (!obiekt.Wartosc() || (grid.OnCanAggregateObj && !grid.OnCanAggregateObj(grid, *obiekt.Wartosc()))) continue;
        if (obiekt.Wartosc()) agregowane.DodajObiekt(*obiekt.Wartosc());
    }
}

}  // namespace

// ---- A row of aggregates.

void TWierszSum::PrzedAgregowaniem(TDaneAgregowania& dane) {
    Agregaty().WyrownajDoListy(dane.KolumnyAgreguj());
    for (TAgregatPola& agregat : Agregaty())
        agregat.ZerujDane();
}

void TWierszSum::AgregujDane(TListaWierszy& wiersze, TDaneAgregowania& dane, TWierszSum* sumyRodzica) {
    if (dane.KolumnyAgreguj().ListaPusta()) return;
    TQVListGrid* grid = dane.KolumnyAgreguj()[0]->KolGrida->Grid();
    const bool pytaj = grid && grid->OnCanAggregateObj;
    TListaWierszy agregowane;
    if (pytaj) WybierzAgregowane(*grid, wiersze, agregowane);
    TListaWierszy& obiekty = pytaj ? agregowane : wiersze;
    obiekty.Uporzadkuj();
    PrzedAgregowaniem(dane);  // the handler may have changed the columns, or had this row filled meanwhile
    for (int nr = 0; TKolumnaAgregujaca* kolumna = dane.KolumnyAgreguj()[nr]; ++nr)
        AgregujKolumne(*Agregaty()[nr], *kolumna, obiekty.Obiekty());
    PoAgregowaniu(dane, sumyRodzica);
}

void TWierszSum::PoAgregowaniu(TDaneAgregowania& dane, TWierszSum* sumyRodzica) {
    for (int nr = 0; dane.KolumnyAgreguj()[nr] && Agregaty()[nr]; ++nr) {
        Agregaty()[nr]->PoAgregowaniu(
            dane.KolumnyAgreguj()[nr]->KolGrida->SummaryType(), sumyRodzica ? sumyRodzica->Agregaty()[nr] : nullptr);
    }
}

void TDaneAgregowania::PrzedAgregowaniem() {
    SetRefSumyWierszy(nullptr);
    for (TKolumnaAgregujaca& kolumna : KolumnyAgreguj())
        kolumna.SetTypWyniku(0);
    WierszSum().PrzedAgregowaniem(*this);
}

bool TDaneAgregowania::UsunKolGrida(const TQVLGColumn& kolumna) {
    const TZnalezione miejsce = JestKolGrida(&kolumna);
    if (!miejsce) return false;
    KolumnyAgreguj().UsunObiekt(miejsce.Gdzie);
    WierszSum().UsunAgregat(miejsce.Gdzie);
    SumyZaznacz().UsunAgregat(miejsce.Gdzie);
    return true;
}
