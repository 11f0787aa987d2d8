// Grouping after any change must give what grouping from the beginning gives.
#include "testing/customs/grouping_fixture.h"
#include <random>

namespace {

class TWedrowkaGrupowania : public TTestGrupowania {
protected:
    int Losuj(int ile) { return int(Generator() % unsigned(ile)); }
    QString Jeden(const QStringList& wartosci) { return wartosci[Losuj(int(wartosci.size()))]; }

    void ZmienTowar(TTowar& towar) {
        towar.SetKodCNTow(Jeden({A, B, C}));
        towar.SetKrajPochTow(Jeden({u"CN"_s, u"DE"_s}));
        towar.SetWartoscTow(1 + Losuj(900));
        towar.SetBylyZmiany(true);
    }
    void NowyTowar(TSADFaktura& faktura) {
        TTowar& towar = faktura.TowaryFakt().Dodaj(Losuj(faktura.TowaryFakt().GetIleObiektow() + 1));
        towar.SetNazwaPolska(Jeden({u"koc"_s, u"kubek"_s}));
        towar.SetMasaNettoTow(1 + Losuj(9));
        ZmienTowar(towar);
    }
    void NowaFakturaZTowarami() {
        const QString numer = BezNumerow ? QString() : QString::number(SAD->FakturySADu().IleFaktur());
        TSADFaktura& faktura = NowaFaktura(numer, Jeden(Waluty));
        faktura.Kontrahent().SetNazwa(Jeden(Kontrahenci));
        for (int nr = Losuj(4); nr >= 0; --nr)
            NowyTowar(faktura);
    }
    void Rozbij() {
        bool brakMas = false;
        SAD->DodajRozbicie(NowyObiekt<TSADRozbicie>({u"KodKorekty", u"WalutaKorekty", u"WartKorekty", u"RozbijWg"},
                               {Jeden({u"031W"_s, u"032W"_s}), Jeden(Waluty), 1 + Losuj(999), 1 + Losuj(3)}),
            brakMas);
    }
    void PrzelaczGrupowanie() {
        QString uwagi;
        SAD->ZmienTypGrupowania(true, uwagi);
        SAD->ZmienTypGrupowania(false, uwagi);
    }

    // One of the first `ileRodzajow` kinds of changes, which only concern whole invoices up to the fifth.
    void Zmien(int ileRodzajow) {
        TSADListaFaktur& faktury = SAD->FakturySADu();
        TSADFaktura* faktura = faktury[Losuj(std::max(1, faktury.IleFaktur()))];
        const int nr = faktura ? Losuj(std::max(1, faktura->Towary().GetIleObiektow())) : 0;
        TTowar* towar = faktura ? faktura->Towary()[nr] : nullptr;
        switch (towar ? Losuj(ileRodzajow) : 0) {
        case 0:
        case 1: return NowaFakturaZTowarami();
        case 2:
        case 3: return void(faktury.UsunTenObiekt(*faktura));
        case 4: return faktura->Kontrahent().SetNazwa(Jeden(Kontrahenci));
        case 5:
            faktura->SetWalutaFaktury(Jeden(Waluty));
            return faktura->TowaryFakt().WpiszDaneDoPol({TTowar::nrBylyZmiany}, {true});
        case 6: return NowyTowar(*faktura);
        case 7: return faktura->TowaryFakt().UsunObiekt(nr);
        case 8: return Opcje().SetKolejnoscWgFaktur(!Opcje().KolejnoscWgFaktur());
        case 9: return Rozbij();
        case 10: return PrzelaczGrupowanie();
        default: return ZmienTowar(*towar);
        }
    }

    // The goods that are left share the whole of each split that is kept.
    void SprawdzRozbicia() {
        for (const TSADRozbicie& rozbicie : SAD->KorektyZbiorcze()) {
            std::optional<double> suma;
            for (const TSADFaktura& faktura : SAD->FakturySADu())
                for (const TTowar& towar : faktura.Towary())
                    for (const TSADKorekta& korekta : LubPusty(towar.KorektyTowLubNic()))
                        if (korekta.KorektaZbiorcza() == &rozbicie) suma = suma.value_or(0) + korekta.WartKorekty();
            if (suma) {
                ASSERT_NEAR(*suma, rozbicie.WartKorekty(), 1e-6);
            }
        }
    }

    std::mt19937 Generator;
    bool BezNumerow = false;  // then no document in box 44 names the invoices of a position
    const QStringList Waluty = {u"EUR"_s, u"USD"_s};
    const QStringList Kontrahenci = {u"Alfa"_s, u"Beta"_s, u"Gamma"_s, u"Delta"_s};
};

TEST_F(TWedrowkaGrupowania, PoKazdejZmianieJestJakOdPoczatku) {
    for (const unsigned ziarno : {1, 3, 14, 34, 136, 219, 348, 630, 659}) {
        Generator.seed(ziarno);
        BezNumerow = ziarno == 14 || ziarno == 34;
        const QString typ = QStringList{u"A"_s, u"F"_s, u"H"_s}[ziarno % 3];
        Zacznij(std::move(TBudowaSADu(typ).Kontekst({u"DoECS=1"_s}).Procedura(typ == u"H" ? u"40"_s : u"10"_s)));
        Opcje().SetMaxTowWPozycji(ziarno % 5 == 0 ? 2 : 0);
        for (int krok = 0; krok < 8; ++krok) {
            Zmien(ziarno % 2 || BezNumerow ? 14 : 5);
            Pogrupuj();
            SprawdzRozbicia();
            const auto odPoczatku = Klonuj(*SAD);
            odPoczatku->PogrupujWgFaktur(true, true);
            ASSERT_EQ(SAD->PozycjeSADu().GetJakoString(), odPoczatku->PozycjeSADu().GetJakoString())
                << "ziarno " << ziarno << ", krok " << krok;
        }
    }
}

}  // namespace
