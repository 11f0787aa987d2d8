#include "db/driver/sqlite/step.h"
#include "db/driver/error_numbers.h"

namespace {

class TKrokPrzekladany final : public TKrokPartii {
public:
    TKrokPrzekladany(TBazaSQLite& baza, TTekstKroku tekst, bool zNumeremWiersza)
        : FBaza(baza), FTekst(tekst), FZNumeremWiersza(zNumeremWiersza), FTypy(tekst.NazwyParametrow.size()) {}

    bool DajeWiersze() const override { return Czasownik() == u"select"; }

    int Wykonaj(std::span<TParametrBazy> parametry) override {
        Uruchom(parametry);
        if (FZapisuje) return FZmienionych;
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
    // The first verb outside of parentheses, also behind "with".
    QStringView Czasownik() const {
        for (int glebokosc = 0; const TLeksem& leksem : FTekst.Leksemy) {
            glebokosc += int(leksem.Jest(u"(")) - int(leksem.Jest(u")"));
            for (const QStringView czasownik : {u"select", u"insert", u"update", u"delete"})
                if (glebokosc <= 0 && leksem.Jest(czasownik)) return czasownik;
        }
        return u"select";
    }

    // Up to the first row: only then does SQLite notice changed tables.
    void Uruchom(std::span<const TParametrBazy> parametry) {
        constexpr int NajwiecejProb = 50;
        for (int proba = 1;; ++proba) {
            try {
                UwzglednijTypy(parametry);
                if (!FPolecenie) Przeloz();
                FPolecenie->Powiaz(parametry);
                if (FZapisuje)
                    Zapisz(parametry);
                else
                    FJestWiersz = FPolecenie->Krok();
                return;
            } catch (const EZmianaSchematu&) {
                FPolecenie.reset();
                if (proba == NajwiecejProb) throw;
            }
        }
    }

    // A Null fits any translation, so values and Nulls may take turns at no cost. For a new one its own type counts:
    // the table may have changed since the last value.
    void UwzglednijTypy(std::span<const TParametrBazy> parametry) {
        for (size_t nr = 0; nr < FTypy.size(); ++nr) {
            const TParametrBazy& parametr = parametry[nr];
            if (parametr.Typ == FTypy[nr] || (parametr.Wartosc.Pusty() && FPolecenie)) continue;
            FTypy[nr] = parametr.Typ;
            FPolecenie.reset();
        }
    }

    // Another process that changes the table of locks commits the catalogue first, and the table a moment later. The
    // look at the table counts only while the catalogue is held as the translation will read it.
    std::unique_ptr<TKatalogPrzekladu> OtworzKatalog() {
        constexpr int NajwiecejProb = 5;  // a difference that stays is nobody's unfinished change
        const auto jejNazwa = [](const TLeksem& leksem) { return leksem.Jest(NazwaTabeliBlokad); };
        const bool zBlokadami = std::ranges::any_of(FTekst.Leksemy, jejNazwa);
        for (int proba = 1;; ++proba) {
            auto katalog = std::make_unique<TKatalogPrzekladu>(FBaza.Uchwyt, FZNumeremWiersza);
            if (!zBlokadami) return katalog;
            katalog->Otworz();
            if (FBaza.Katalog.TabelaBlokadAktualna() || proba == NajwiecejProb) return katalog;
            katalog.reset();  // who reads a file cannot wait for its writer
            FBaza.Transakcja.Zapisz(pbBlokad, [this] { FBaza.Katalog.ZajmijPlikBlokad(); });
        }
    }

    void Przeloz() {
        const auto katalog = OtworzKatalog();
        const TPrzeklad przeklad = Przetlumacz(FTekst.Leksemy, FTekst.NazwyParametrow, FTypy, *katalog);
        FKolumny.assign(przeklad.Kolumny.begin(), przeklad.Kolumny.end());
        FZapisuje = przeklad.Zapisuje;
        if (FZapisuje) {
            FTabela = katalog->Zapisywana(przeklad.Tabela);
            FPlik = FTabela.Plik();
            FMaTozsamosc = FTabela.MaTozsamosc();
        }
        FSql = przeklad.Sql;
        FLaczy = przeklad.Laczy;
        FPolecenie.emplace(FBaza.Uchwyt, FSql, TStale{}, pzZglosZmiane);
    }

    void Zapisz(std::span<const TParametrBazy> parametry) {
        sqlite3* baza = FBaza.Uchwyt.Baza();
        sqlite3_set_last_insert_rowid(baza, 0);
        try {
            FBaza.Transakcja.Zapisz(FPlik, [this] { FPolecenie->Krok(); });
        } catch (const EBladSterownika& blad) {
            if (blad.Numer != BladPowtorzonyKlucz || Czasownik() != u"update") throw;
            return ZapiszISprawdzKlucze(parametry, blad);
        }
        FZmienionych = sqlite3_changes(baza);
        if (const qint64 wiersz = sqlite3_last_insert_rowid(baza))
            FBaza.NadanaTozsamosc = FMaTozsamosc ? std::optional(wiersz) : std::nullopt;
    }

    // SQLite looks for repeated keys after each row, the server when the statement has ended: "set Lp = Lp + 1" is no
    // fault. So the rows change without the unique indexes, and these are made anew, which fails when keys do repeat.
    void ZapiszISprawdzKlucze(std::span<const TParametrBazy> parametry, const EBladSterownika& powtorzonyKlucz) {
        QString usuniecie, utworzenie;
        for (TDefinicjaIndeksu indeks : FTabela.Indeksy) {
            if (indeks.Rodzaj == riZwykly) continue;
            usuniecie += FTabela.TekstUsunieciaIndeksu(indeks);
            utworzenie += FTabela.TekstUsunieciaIndeksu(indeks) + FTabela.TekstIndeksu(indeks);
            indeks.Rodzaj = riZwykly;
            if (FLaczy) usuniecie += FTabela.TekstIndeksu(indeks);  // a join may need it
        }
        FBaza.Transakcja.ZapiszRazem(FPlik, [&] {
            FBaza.Uchwyt.Wykonaj(usuniecie);
            const auto tabela = FBaza.Katalog.Tabela(FTabela.Nazwa);  // somebody may have changed it since
            if (!tabela || tabela->JakoJson() != FTabela.JakoJson()) throw EZmianaSchematu();
            TPolecenieSQLite polecenie(FBaza.Uchwyt, FSql);
            polecenie.Powiaz(parametry);
            polecenie.Krok();
            FZmienionych = sqlite3_changes(FBaza.Uchwyt.Baza());
            if (FZmienionych == 1) throw EBladSterownika(powtorzonyKlucz);  // the key of a row that stays as it is
            FBaza.Uchwyt.Wykonaj(utworzenie);
        });
    }

    TBazaSQLite& FBaza;
    const TTekstKroku FTekst;
    const bool FZNumeremWiersza;

    std::vector<TTypPolaBazy> FTypy;  // of the parameters, as translated
    QString FSql;
    bool FLaczy = false;
    std::optional<TPolecenieSQLite> FPolecenie;
    std::vector<TKolumnaBazy> FKolumny;
    TDefinicjaTabeli FTabela;  // to which it writes
    TPlikBazy FPlik = pbGlowny;
    bool FZapisuje = false;
    bool FMaTozsamosc = false;
    int FZmienionych = 0;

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
