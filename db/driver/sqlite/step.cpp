#include "db/driver/sqlite/step.h"

namespace {

class TKrokPrzekladany final : public TKrokPartii {
public:
    TKrokPrzekladany(TBazaSQLite& baza, TTekstKroku tekst, bool zNumeremWiersza)
        : FBaza(baza), FTekst(tekst), FZNumeremWiersza(zNumeremWiersza), FTypy(tekst.NazwyParametrow.size()) {}

    // The first verb outside of parentheses tells, also behind "with".
    bool DajeWiersze() const override {
        for (int glebokosc = 0; const TLeksem& leksem : FTekst.Leksemy) {
            glebokosc += int(leksem.Jest(u"(")) - int(leksem.Jest(u")"));
            if (glebokosc > 0) continue;
            if (leksem.Jest(u"select")) return true;
            if (leksem.Jest(u"insert") || leksem.Jest(u"update") || leksem.Jest(u"delete")) return false;
        }
        return true;
    }

    int Wykonaj(std::span<TParametrBazy> parametry) override {
        Uruchom(parametry);
        if (FZapisuje) return sqlite3_changes(FBaza.Uchwyt.Baza());
        int wierszy = 0;
        for (; FJestWiersz; FJestWiersz = FPolecenie->Krok())
            ++wierszy;
        return wierszy;
    }

    std::vector<TKolumnaBazy> Otworz(std::span<const TParametrBazy> parametry) override {
        Uruchom(parametry);
        FPierwszy = true;
        return FKolumny;
    }

    bool CzytajWiersz(std::span<TVariant> wiersz) override {
        if (!std::exchange(FPierwszy, false)) FJestWiersz = FPolecenie->Krok();
        const size_t ile = FJestWiersz ? std::min(wiersz.size(), FKolumny.size()) : 0;
        for (size_t nr = 0; nr < ile; ++nr)
            wiersz[nr] = FPolecenie->Pole(int(nr), FKolumny[nr].Typ);
        return FJestWiersz;
    }

    void Zamknij() noexcept override {
        if (FPolecenie) FPolecenie->Zamknij();
    }

private:
    // Up to the first row: only then does SQLite notice changed tables.
    void Uruchom(std::span<const TParametrBazy> parametry) {
        constexpr int NajwiecejProb = 50;
        UwzglednijTypy(parametry);
        for (int proba = 1;; ++proba) {
            try {
                if (!FPolecenie) Przeloz();
                FPolecenie->Powiaz(parametry);
                if (FZapisuje)
                    Zapisz();
                else
                    FJestWiersz = FPolecenie->Krok();
                return;
            } catch (const EZmianaSchematu&) {
                FPolecenie.reset();
                if (proba == NajwiecejProb) throw;
            }
        }
    }

    // A Null fits any translation, so values and Nulls may take turns at no cost.
    void UwzglednijTypy(std::span<const TParametrBazy> parametry) {
        for (size_t nr = 0; nr < FTypy.size(); ++nr) {
            const TParametrBazy& parametr = parametry[nr];
            if (parametr.Typ == FTypy[nr] || (parametr.Wartosc.Pusty() && FPolecenie)) continue;
            FTypy[nr] = parametr.Typ;
            FPolecenie.reset();
        }
    }

    // Another process that makes the table of locks commits the catalogue first, and the table a moment later.
    void DoczekajTabeliBlokad() {
        const auto jejNazwa = [](const TLeksem& leksem) { return leksem.Jest(NazwaTabeliBlokad); };
        if (std::ranges::any_of(FTekst.Leksemy, jejNazwa) && !FBaza.Katalog.TabelaBlokadAktualna())
            FBaza.Transakcja.Zapisz(pbBlokad, [this] { FBaza.Katalog.ZajmijPlikBlokad(); });
    }

    void Przeloz() {
        DoczekajTabeliBlokad();
        TKatalogPrzekladu katalog(FBaza.Uchwyt, FZNumeremWiersza);
        const TPrzeklad przeklad = Przetlumacz(FTekst.Leksemy, FTekst.NazwyParametrow, FTypy, katalog);
        FKolumny.assign(przeklad.Kolumny.begin(), przeklad.Kolumny.end());
        FZapisuje = przeklad.Zapisuje;
        if (FZapisuje) {
            FPlik = katalog.Opisana(przeklad.Tabela).Plik();
            FMaTozsamosc = katalog.Opisana(przeklad.Tabela).MaTozsamosc();
        }
        FPolecenie.emplace(FBaza.Uchwyt, przeklad.Sql, TStale{}, pzZglosZmiane);
    }

    void Zapisz() {
        sqlite3* baza = FBaza.Uchwyt.Baza();
        sqlite3_set_last_insert_rowid(baza, 0);
        FBaza.Transakcja.Zapisz(FPlik, [this] { FPolecenie->Krok(); });
        if (const qint64 wiersz = sqlite3_last_insert_rowid(baza))
            FBaza.NadanaTozsamosc = FMaTozsamosc ? std::optional(wiersz) : std::nullopt;
    }

    TBazaSQLite& FBaza;
    const TTekstKroku FTekst;
    const bool FZNumeremWiersza;

    std::vector<TTypPolaBazy> FTypy;  // of the parameters, as translated
    std::optional<TPolecenieSQLite> FPolecenie;
    std::vector<TKolumnaBazy> FKolumny;
    TPlikBazy FPlik = pbGlowny;
    bool FZapisuje = false;
    bool FMaTozsamosc = false;

    bool FJestWiersz = false;
    bool FPierwszy = false;  // is fetched, and not read yet
};

class TKrokZDzialaniem final : public TKrokPartii {
public:
    explicit TKrokZDzialaniem(TDzialanieKroku dzialanie) : FDzialanie(std::move(dzialanie)) {}

    bool DajeWiersze() const override { return false; }

    int Wykonaj(std::span<TParametrBazy> parametry) override {
        FDzialanie(parametry);
        return BezLiczbyWierszy;
    }

    std::vector<TKolumnaBazy> Otworz(std::span<const TParametrBazy>) override { return {}; }
    bool CzytajWiersz(std::span<TVariant>) override { return false; }
    void Zamknij() noexcept override {}

private:
    const TDzialanieKroku FDzialanie;
};

class TKrokZOdpowiedzia final : public TKrokPartii {
public:
    TKrokZOdpowiedzia(std::vector<TKolumnaBazy> kolumny, TOdpowiedzKroku odpowiedz)
        : FKolumny(std::move(kolumny)), FOdpowiedz(std::move(odpowiedz)) {}

    bool DajeWiersze() const override { return true; }
    int Wykonaj(std::span<TParametrBazy> parametry) override { return int(FOdpowiedz(parametry).size()); }

    std::vector<TKolumnaBazy> Otworz(std::span<const TParametrBazy> parametry) override {
        FWiersze = FOdpowiedz(parametry);
        FNastepny = 0;
        return FKolumny;
    }

    bool CzytajWiersz(std::span<TVariant> wiersz) override {
        if (FNastepny >= FWiersze.size()) return false;
        std::copy_n(FWiersze[FNastepny++].begin(), std::min(wiersz.size(), FKolumny.size()), wiersz.begin());
        return true;
    }

    void Zamknij() noexcept override { FWiersze.clear(); }

private:
    const std::vector<TKolumnaBazy> FKolumny;
    const TOdpowiedzKroku FOdpowiedz;
    TWierszeKroku FWiersze;
    size_t FNastepny = 0;
};

}  // namespace

std::unique_ptr<TKrokPartii> UtworzKrokPrzekladany(TBazaSQLite& baza, TTekstKroku tekst, bool zNumeremWiersza) {
    return std::make_unique<TKrokPrzekladany>(baza, tekst, zNumeremWiersza);
}

std::unique_ptr<TKrokPartii> UtworzKrok(TDzialanieKroku dzialanie) {
    return std::make_unique<TKrokZDzialaniem>(std::move(dzialanie));
}

std::unique_ptr<TKrokPartii> UtworzKrok(std::vector<TKolumnaBazy> kolumny, TOdpowiedzKroku odpowiedz) {
    return std::make_unique<TKrokZOdpowiedzia>(std::move(kolumny), std::move(odpowiedz));
}
