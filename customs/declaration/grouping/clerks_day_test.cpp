// Whatever a clerk does to a declaration, one that is newly typed with the same data has the same amounts.
#include "customs/declaration/positions/position_details.h"
#include "testing/customs/grouping_fixture.h"
#include "testing/customs/position_samples.h"
#include <map>
#include <random>
#include <set>

namespace {

// What the clerk has typed, kept apart from the program.
struct TWpisanyTowar {
    int Numer;
    QString KodCN;
    double Wartosc, Masa;
};
struct TWpisanaFaktura {
    QString Waluta;
    std::vector<TWpisanyTowar> Towary;
};
struct TWpisanyKoszt {
    QString Kod;
    double Kwota;
    int Wg;
    std::set<int> Towary;  // the numbers of those that were there, and still are
};

class TDzienAgenta : public TTestGrupowania {
protected:
    int Losuj(int ile) { return int(Generator() % unsigned(ile)); }
    QString Jeden(const QStringList& wartosci) { return wartosci[Losuj(int(wartosci.size()))]; }

    static void Wpisz(TTowar& towar, const TWpisanyTowar& dane) {
        towar.WpiszDane({TTowar::nrKodCNTow, TTowar::nrWartoscTow, TTowar::nrMasaNettoTow, TTowar::nrBylyZmiany},
            {dane.KodCN, dane.Wartosc, dane.Masa, true});
    }
    TWpisanyTowar LosowyTowar(int numer) { return {numer, Jeden({A, B, C}), 1.0 + Losuj(900), 1.0 + Losuj(9)}; }
    void NowaFakturaZTowarami() {
        TWpisanaFaktura& faktura = Faktury.emplace_back(TWpisanaFaktura{Jeden(Waluty), {}});
        NowaFaktura({}, faktura.Waluta);
        for (int nr = Losuj(3); nr >= 0; --nr)
            Wpisz(Towar({}), faktura.Towary.emplace_back(LosowyTowar(++IleTowarow)));
    }

    void NowyKoszt() {
        TWpisanyKoszt koszt = {Jeden({u"031W"_s, u"032W"_s, u"071V"_s}), 1.0 + Losuj(900), 1 + Losuj(3), {}};
        if (std::ranges::any_of(Koszty, [&](const TWpisanyKoszt& inny) { return inny.Kod == koszt.Kod; })) return;
        for (const TWpisanaFaktura& faktura : Faktury)
            for (const TWpisanyTowar& towar : faktura.Towary)
                koszt.Towary.insert(towar.Numer);
        bool brakMas = false;
        SAD->DodajRozbicie(Rozbicie(koszt), brakMas);
        Koszty.push_back(koszt);
    }
    static std::unique_ptr<TSADRozbicie> Rozbicie(const TWpisanyKoszt& koszt) {
        return NowyObiekt<TSADRozbicie>({u"KodKorekty", u"WalutaKorekty", u"WartKorekty", u"RozbijWg", u"KorWgFakt"},
            {koszt.Kod, u"PLN", koszt.Kwota, koszt.Wg, true});
    }

    // While grouping is manual, a cost that loses all its goods becomes the user's own, so the last one stays.
    void UsunTowar(int nrFaktury, int nr) {
        std::vector<TWpisanyTowar>& towary = Faktury[nrFaktury].Towary;
        const int numer = towary[nr].Numer;
        const auto traciWszystkie = [&](const TWpisanyKoszt& koszt) { return koszt.Towary == std::set{numer}; };
        if (SAD->Kontekst().GrupujRecznie() && std::ranges::any_of(Koszty, traciWszystkie)) return;
        for (TWpisanyKoszt& koszt : Koszty)
            koszt.Towary.erase(numer);
        if (towary.size() == 1) {
            Faktury.erase(Faktury.begin() + nrFaktury);
            return void(SAD->FakturySADu().UsunObiekt(nrFaktury));
        }
        towary.erase(towary.begin() + nr);
        SAD->FakturySADu()[nrFaktury]->TowaryFakt().UsunObiekt(nr);
    }
    void ZmienTowary() {
        if (Faktury.empty() || Losuj(5) == 0) return NowaFakturaZTowarami();
        const int nrFaktury = Losuj(int(Faktury.size()));
        std::vector<TWpisanyTowar>& towary = Faktury[nrFaktury].Towary;
        const int nr = Losuj(int(towary.size()));
        if (Losuj(2)) return UsunTowar(nrFaktury, nr);
        towary[nr] = LosowyTowar(towary[nr].Numer);
        Wpisz(TowarNr(*SAD, nrFaktury, nr), towary[nr]);
    }

    void PrzelaczGrupowanie() {
        QString uwagi;
        SAD->ZmienTypGrupowania(true, uwagi);
        for (int ile = Losuj(4); ile > 0; --ile)
            ZmienTowary();
        if (Losuj(2)) SAD->AktualizujRozbicia();
        if (Losuj(2)) SAD->PogrupujWgFaktur();
        SAD->ZmienTypGrupowania(false, uwagi);
    }

    void Zmien() {
        switch (Losuj(10)) {
        case 0: return NowyKoszt();
        case 1: return PrzelaczGrupowanie();
        case 2: return ZapiszIWczytaj();
        case 3:
            SAD->ZerujKosztyTranspLotn();
            std::erase_if(Koszty, [](const TWpisanyKoszt& koszt) { return koszt.Kod != u"032W"; });
            return;
        case 4: {
            QString uwagi;
            SAD->SetP22WalutaSADu(Jeden(Waluty));
            return SAD->SkorygujWalutyFaktur(uwagi, 1, true);
        }
        default: return ZmienTowary();
        }
    }

    void ZacznijBezFaktur() {
        Zacznij(TBudowaSADu::Import());
        SAD->FakturySADu().ZerujDane();
    }
    std::unique_ptr<TSADUE> NowoWpisany() {
        auto dotychczasowy = std::exchange(SAD, nullptr);
        ZacznijBezFaktur();
        SAD->SetP22WalutaSADu(dotychczasowy->P22WalutaSADu());
        std::map<int, TTowar*> wgNumeru;
        for (const TWpisanaFaktura& faktura : Faktury) {
            NowaFaktura({}, faktura.Waluta);
            for (const TWpisanyTowar& towar : faktura.Towary)
                Wpisz(*(wgNumeru[towar.Numer] = &Towar({})), towar);
        }
        for (const TWpisanyKoszt& koszt : Koszty) {
            TSADListaWskTowFakt towary;
            for (const auto& [numer, towar] : wgNumeru)
                if (koszt.Towary.contains(numer)) towary.DodajObiekt(*towar);
            if (towary.ListaPusta()) continue;
            TSADListaRozbic& zbiorcze = SAD->KorektyZbiorcze();
            auto rozbicie = Rozbicie(koszt);
            TSADRozbicie& dodane = *rozbicie;
            zbiorcze.DodajObiekt(std::move(rozbicie), zbiorcze.JestTakaKorekta(dodane).Gdzie);
            bool brakMas = false;
            SAD->WykonajRozbicieNaTow(dodane, brakMas, towary);
        }
        SAD->PogrupujWgFaktur();
        return std::exchange(SAD, std::move(dotychczasowy));
    }

    static QString Kwoty(TSADUE& sad) {
        sad.OdswiezObliczenia();
        QString kwoty;
        for (TPoz& pozycja : sad.Pozycje())
            kwoty += Format(u"%s: %.4f, %.2f kg, %.2f PLN\n%s",
                {pozycja.P33KodTowaru().KodCN(), pozycja.P42WartoscPozycji(), pozycja.P38MasaNetto(),
                    pozycja.P46WartStatystyczna(), pozycja.P44DodInfo().KorektyZrodlowe().OpisTekstowy()});
        return kwoty;
    }

    std::mt19937 Generator;
    std::vector<TWpisanaFaktura> Faktury;
    std::vector<TWpisanyKoszt> Koszty;
    int IleTowarow = 0;
    const QStringList Waluty = {u"EUR"_s, u"USD"_s};
};

TEST_F(TDzienAgenta, NowoWpisaneZgloszenieMaTeSameKwoty) {
    for (unsigned ziarno = 0; ziarno < 30; ++ziarno) {
        Generator.seed(ziarno);
        Faktury.clear();
        Koszty.clear();
        ZacznijBezFaktur();
        for (int krok = 0; krok < 12; ++krok) {
            Zmien();
            SAD->PogrupujWgFaktur();
            ASSERT_EQ(Kwoty(*SAD), Kwoty(*NowoWpisany())) << "ziarno " << ziarno << ", krok " << krok;
        }
    }
}

}  // namespace
