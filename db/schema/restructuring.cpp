#include "db/schema/restructuring.h"
#include "base/core/user_port.h"
#include "base/records/error_reporting.h"
#include "db/driver/direct_calls.h"
#include "db/driver/error_numbers.h"
#include "db/driver/long_work.h"
#include "db/schema/table_alteration.h"
#include <atomic>

namespace {

std::atomic<bool> Pytaj = true;

bool Zgoda(const QString& pytanie) {
    const TOdpowiedz odpowiedz =
        PortUzytkownika().ZadajPytanie({}, pytanie, {odpTak, odpNie, odpTakDlaWszystkich}, odpNie);
    if (odpowiedz == odpTakDlaWszystkich) Pytaj = false;
    return odpowiedz == odpTak || odpowiedz == odpTakDlaWszystkich;
}

class TRestrukturyzacja {
public:
    TRestrukturyzacja(TPolaczenieBazy& polaczenie, const QString& tablica, const TZasadyRestrukturyzacji& zasady)
        : FPolaczenie(polaczenie), FNazwa(tablica), FZasady(zasady) {}

    const TWzorzecTablicy& Czytaj() { return FTablica = CzytajStruktureTablicy(FPolaczenie, FNazwa); }
    const TWzorzecTablicy& Sprawdz(const TWzorzecTablicy* wzorzec);
    void Zastosuj(const TWzorzecTablicy& wzorzec, const TRozniceTablicy& roznice);

private:
    bool Istnieje(bool jestWzorzec);
    void Utworz(const TWzorzecTablicy& wzorzec);
    void Odzyskaj(const TWzorzecTablicy& wzorzec);
    void Uzgodnij(const TWzorzecTablicy& wzorzec);
    bool Zaakceptowano(const TRozniceTablicy& roznice) const;
    TRozniceTablicy Roznice(const TWzorzecTablicy& wzorzec) const;
    void Powiadom(const TQVRestructure& kogo, TRozniceTablicy& roznice) const {
        if (kogo) kogo(FNazwa, roznice.Pola, roznice.Indeksy);
    }

    TPolaczenieBazy& FPolaczenie;
    const QString& FNazwa;
    const TZasadyRestrukturyzacji& FZasady;
    TWzorzecTablicy FTablica;
};

const TWzorzecTablicy& TRestrukturyzacja::Sprawdz(const TWzorzecTablicy* wzorzec) {
    const bool istnieje = Istnieje(wzorzec);
    if (!wzorzec) return FTablica;
    if (!istnieje) Utworz(*wzorzec);
    try {
        Odzyskaj(*wzorzec);
        Uzgodnij(*wzorzec);
    } catch (Exception& blad) {
        blad.Message = Format(u"Błąd restrukturyzacji tablicy %s:\r%s", {FNazwa, blad.Message});
        throw;
    }
    return FTablica;
}

// False for a table that is to be created.
bool TRestrukturyzacja::Istnieje(bool jestWzorzec) {
    constexpr int BladSkladniStarszegoSerwera = 170;
    try {
        Czytaj();
        return true;
    } catch (EBladSterownika& blad) {
        if (blad.Numer == BladSkladniStarszegoSerwera)
            blad.Message = Format(u"błąd weryfikacji struktury tablicy: %s\r\n%s", {FNazwa, blad.Message});
        else if (!jestWzorzec)
            blad.Message = u"brak wzorca tablicy "_s + FNazwa;
        if (!jestWzorzec || blad.Numer != BladBrakTabeli) throw;
        if (Pytaj && FZasady.PokazujKomunikaty && !Zgoda(Format(u"Brak tablicy: %s\rCzy mam ją utworzyć?", {FNazwa})))
            throw;
        return false;
    }
}

void TRestrukturyzacja::Utworz(const TWzorzecTablicy& wzorzec) {
    const TDlugaPraca praca;
    TRozniceTablicy roznice{{{.NazwaPola = FNazwa, .KodZmiany = bptBrakTablicy}}, {}};
    Powiadom(FZasady.PrzedRestrukturyzacja, roznice);
    try {
        WTransakcjiWprost(
            FPolaczenie, [&] { TPrzerobkaTablicy(FPolaczenie, {FNazwa}, wzorzec, FZasady.TworzIdentity).Utworz(); });
    } catch (const EBladSterownika& blad) {
        // Another station may have been quicker. If the name is taken by something else, this error tells it best.
        if (blad.Numer != BladObiektIstnieje || !Istnieje(true)) throw;
    }
    Czytaj();
    Powiadom(FZasady.PoRestrukturyzacji, roznice);
}

void TRestrukturyzacja::Odzyskaj(const TWzorzecTablicy& wzorzec) {
    if (!FTablica.ZnajdzPole(KolumnaTymczasowa)) return;
    bool odzyskana = false;
    const TDlugaPraca praca;
    WTransakcjiWprost(FPolaczenie, [&] {
        odzyskana =
            TPrzerobkaTablicy(FPolaczenie, FTablica, wzorzec, FZasady.TworzIdentity).OdzyskajKolumneTymczasowa();
    });
    if (odzyskana)
        Czytaj();
    else
        ZapiszWyjatekFmt(
            u"W tabeli %s pozostała kolumna %s z danymi po przerwanej restrukturyzacji.", {FNazwa, KolumnaTymczasowa});
}

TRozniceTablicy TRestrukturyzacja::Roznice(const TWzorzecTablicy& wzorzec) const {
    TRozniceTablicy roznice = PorownajZWzorcem(FTablica, wzorzec);
    std::erase_if(roznice.Pola, [](const TZmianaPola& zmiana) { return zmiana.NazwaPola == KolumnaTymczasowa; });
    return roznice;
}

bool TRestrukturyzacja::Zaakceptowano(const TRozniceTablicy& roznice) const {
    if (!FZasady.PokazujKomunikaty) Pytaj = false;  // nobody to ask counts as "Yes to all"
    return !Pytaj || Zgoda(Format(u"Czy w tablicy %s akceptujesz następujące zmiany:\r\r%s", {FNazwa, roznice.Opis()}));
}

void TRestrukturyzacja::Uzgodnij(const TWzorzecTablicy& wzorzec) {
    TRozniceTablicy roznice = Roznice(wzorzec);
    if (roznice.Puste()) return;
    if (!Zaakceptowano(roznice)) ZglosBlad(u"Błąd struktury tablic."_s);
    std::optional<TPostep> postep;
    if (FZasady.PokazujKomunikaty) postep.emplace(u"Restrukturyzacja tablicy "_s + FNazwa);

    Powiadom(FZasady.PrzedRestrukturyzacja, roznice);
    if (!roznice.Puste()) Zastosuj(wzorzec, roznice);
    Czytaj();
    roznice = Roznice(wzorzec);
    if (!FZasady.PoRestrukturyzacji && !roznice.Puste()) ZglosBlad(roznice.Opis());
    Powiadom(FZasady.PoRestrukturyzacji, roznice);
}

void TRestrukturyzacja::Zastosuj(const TWzorzecTablicy& wzorzec, const TRozniceTablicy& roznice) {
    const TDlugaPraca praca;
    WTransakcjiWprost(FPolaczenie,
        [&] { TPrzerobkaTablicy(FPolaczenie, FTablica, wzorzec, FZasady.TworzIdentity).Zastosuj(roznice); });
    if (!FZasady.PoZmianiePola) return;
    for (const TZmianaPola& zmiana : roznice.Pola)
        FZasady.PoZmianiePola(FNazwa, zmiana);
}

}  // namespace

TWzorzecTablicy SprawdzTabliceWgWzorca(TPolaczenieBazy& polaczenie, const QString& tablica,
    const TWzorzecTablicy* wzorzec, const TZasadyRestrukturyzacji& zasady) {
    return TRestrukturyzacja(polaczenie, tablica, zasady).Sprawdz(wzorzec);
}

void ZastosujZmianyTablicy(TPolaczenieBazy& polaczenie, const QString& tablica, const TWzorzecTablicy& wzorzec,
    const TRozniceTablicy& roznice, const TZasadyRestrukturyzacji& zasady) {
    TRestrukturyzacja restrukturyzacja(polaczenie, tablica, zasady);
    restrukturyzacja.Czytaj();
    restrukturyzacja.Zastosuj(wzorzec, roznice);
}

void PrzebudujTablice(TPolaczenieBazy& polaczenie, const QString& tablica, bool pokazBlad, bool pominZablokowana) {
    constexpr int BladTabeliWPamieci = 10794;
    const TDlugaPraca praca;
    try {
        WykonajWprost(polaczenie, Format(u"alter table %s rebuild", {tablica}));
        WykonajWprost(polaczenie, Format(u"alter index all on %s rebuild", {tablica}));
    } catch (const EBladSterownika& blad) {
        if (blad.Numer == BladBrakZmienianejTabeli || blad.Numer == BladTabeliWPamieci) return;
        if (blad.Numer == BladCzasBlokady && pominZablokowana) return;
        ZapiszWyjatekFmt(u"Błąd wykonania rebuild tabeli %s:\r%s", {tablica, blad.Message}, pokazBlad);
    }
}

void UstawPytanieORestrukturyzacje(bool pytaj) { Pytaj = pytaj; }
