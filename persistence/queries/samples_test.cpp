#include "base/model/class_kernel.h"
#include "persistence/queries/class_functions.h"
#include "testing/query_samples.h"

KLASA_DEF(TPrzesylkaProbna, WLASCIWOSC(Podwojony));
LISTA_DEF(TListaPrzesylekProbnych);

static TTowar& DodajTowar(TListaTowarow& towary, QStringView kod, int ilosc) {
    TTowar& towar = towary.Dodaj();
    towar.SetKodCN(kod.toString());
    towar.SetIlosc(ilosc);
    return towar;
}

TTestZapytan::TTestZapytan() {
    const TKlasa& klasa = TPrzesylkaProbna::KlasaStat();
    JadroKlas().RejestrujKlase(klasa);
    Filtr.SetQVObjectClass(&klasa);
    RejestrujFunkcjeZapytan(klasa,
        {u"Tekst"_s, qdtString, {{u"Pole"_s, qdtInteger}, {u"Dopisek"_s, qdtString}},
            [](TObiektBazowy& obiekt, const TArrayOfVariant& a) -> TVariant {
                return QString(static_cast<TObiekt&>(obiekt).GetTekstowo(a[0].JakoInteger()) + a[1].JakoTekst());
            }});
    RejestrujFunkcjeZapytan(klasa, {u"Usun"_s, qdtUnknown, {}, {}});

    const auto dodaj = [&](TStale wartosci) -> TPrzesylkaProbna& {
        TPrzesylkaProbna& przesylka = Lista.Dodaj();
        przesylka.WpiszDane({0, 1, 2, 3, 4, 5}, wartosci);
        return przesylka;
    };
    auto& pierwsza = dodaj({1, u"ABC", 1.5, EncodeDate(2024, 1, 1), true, u"Жук"});
    auto& druga = dodaj({2, u"abc", 2.5, EncodeDate(2024, 6, 1), false, u"Łódź"});
    auto& trzecia = dodaj({3, u"O'Brien from X", 2.5, EncodeDate(2025, 1, 1), true, nullptr});
    dodaj({4, nullptr, nullptr, nullptr, nullptr, nullptr});
    pierwsza.SetDuza(5'000'000'000);
    pierwsza.SetKwota(Currency::ZeSkali(1000));
    pierwsza.Tagi().Wartosc.SetText(u"a\nxyz"_s);
    druga.Liczby().KopiujZArray({7, 8});
    druga.Glowny().WpiszDane({0, 1}, {u"G", 9});
    DodajTowar(DodajTowar(pierwsza.Towary(), u"T1", 1).Skladniki(), u"S1", 10);
    DodajTowar(DodajTowar(pierwsza.Towary(), u"T2", 2).Skladniki(), u"S2", 20);
    DodajTowar(pierwsza.Towary(), u"T3", 3);
    DodajTowar(trzecia.Towary(), u"T4", 1);
    DodajTowar(pierwsza.Zwroty(), u"Z1", 1);
    DodajTowar(pierwsza.Zwroty(), u"Z2", 2);
}

static QString Przefiltruj(
    TListaBazowa& lista, QStringView tekst, const TArrayOfVariant& parametry, TQVObjectFilter* filtr) {
    const auto wynik = Utworz<TImplemIQVObjFilterResult>();
    TQVObjQuery::QVObjQuery(lista, tekst.toString(), parametry, *wynik, false, filtr);
    QStringList numery;
    for (int nr = 0; nr < wynik->Count(); ++nr)
        numery += wynik->GetObject(nr)->GetTekstowo(TPrzesylkaProbna::nrNr);
    return numery.join(u' ');
}

QString TTestZapytan::Numery(QStringView zapytanie, const TArrayOfVariant& parametry) {
    return Przefiltruj(Lista, zapytanie, parametry, nullptr);
}

QString TTestZapytan::Numery(TQVObjectFilter& filtr) { return Przefiltruj(Lista, {}, {}, &filtr); }

TRef<IQVObjSelectResult> TTestZapytan::Wybierz(QStringView zapytanie, bool czysc) {
    const auto wynik = Utworz<TImplemIQVObjSelectResult>();
    TQVObjQuery::QVObjQuery(Lista, zapytanie.toString(), {}, *wynik, true, nullptr, 0, NaKoniec, czysc);
    return wynik;
}

QString TTestZapytan::Tabela(QStringView zapytanie) {
    const TRef<IQVObjSelectResult> wynik = Wybierz(zapytanie);
    QStringList wiersze;
    for (const TQVObjectRecord& rekord : wynik->ObjectRecords()) {
        QStringList pola;
        for (const TQVFieldRec& pole : rekord.GetFieldRecList())
            pola += pole.JakoTekst();
        wiersze += pola.join(u',');
    }
    return wiersze.join(u'|');
}

QString TTestZapytan::Blad(QStringView zapytanie) {
    return TrescBledu([&] {
        zapytanie.startsWith(u"select") ? Tabela(zapytanie) : Numery(zapytanie);
    }).section(u"\rThe object query string parser has stopped at:"_s, 0, 0);
}
