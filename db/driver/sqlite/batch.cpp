#include "db/driver/sqlite/batch.h"
#include "db/driver/error_numbers.h"
#include "db/driver/sqlite/schema/ddl.h"
#include "db/driver/sqlite/server_statements.h"
#include <QScopeGuard>

namespace {

// A time-out that is set before other statements is meant for them: with one writer a file, the 20 ms of a row lock
// would fail the writes of whoever gets the connection next.
auto PrzywrocLimitCzekania(TTransakcjaSQLite& transakcja, size_t krokow) {
    return qScopeGuard([&transakcja, krokow, limit = transakcja.LimitCzekania()] {
        if (krokow > 1 && transakcja.LimitCzekania() != limit) transakcja.UstawLimitCzekania(limit);
    });
}

int WykonajIZamknij(TKrokPartii& krok, std::span<TParametrBazy> parametry) {
    const auto zamkniecie = qScopeGuard([&] { krok.Zamknij(); });
    return krok.Wykonaj(parametry);
}

}  // namespace

TPartiaSQLite::TPartiaSQLite(TBazaSQLite& baza, QString sql)
    : FBaza(baza), FSql(std::move(sql)), FLeksemy(PodzielSQL(FSql)), FNazwyParametrow(NazwyParametrow(FSql)) {
    for (auto poczatek = FLeksemy.begin(); poczatek != FLeksemy.end();) {
        const auto koniec = std::find_if(poczatek, FLeksemy.end(), [](const TLeksem& l) { return l.Jest(u";"); });
        if (koniec != poczatek) FKroki.push_back(Rozpoznaj({{poczatek, koniec}, FNazwyParametrow}));
        poczatek = koniec == FLeksemy.end() ? koniec : koniec + 1;
    }
    if (FKroki.empty()) throw EBladSterownika(BladSkladni, u"pusta instrukcja SQL"_s);
}

std::unique_ptr<TKrokPartii> TPartiaSQLite::Rozpoznaj(TTekstKroku tekst) {
    if (auto krok = RozpoznajInstrukcjeSerwera(FBaza, tekst)) return krok;
    const TCzytnikLeksemow czytnik(tekst.Leksemy);
    for (const QStringView slowo : {u"select", u"insert", u"update", u"delete", u"with", u"("})
        if (czytnik.Jest(slowo)) return UtworzKrokPrzekladany(FBaza, tekst);
    return UtworzKrok([zmiana = CzytajZmianeStruktury(tekst.Leksemy), this](auto) { ZmienStrukture(FBaza, zmiana); });
}

int TPartiaSQLite::Wykonaj(std::span<TParametrBazy> parametry) {
    Zacznij(parametry.size());
    const auto limit = PrzywrocLimitCzekania(FBaza.Transakcja, FKroki.size());
    int wierszy = 0;
    for (const auto& krok : FKroki)
        if (const int ile = WykonajIZamknij(*krok, parametry); ile != TKrokPartii::BezLiczbyWierszy) wierszy = ile;
    return wierszy;
}

std::vector<TKolumnaBazy> TPartiaSQLite::Otworz(std::span<const TParametrBazy> parametry) {
    Zacznij(parametry.size());
    const auto zWierszami = std::ranges::find_if(FKroki, &TKrokPartii::DajeWiersze);
    if (zWierszami == FKroki.end()) throw EBladSterownika(0, u"SQL statement doesn't return rows"_s);
    if (*zWierszami != FKroki.back()) TCzytnikLeksemow::Odmow(u"dalsze instrukcje po otwieranym zapytaniu"_s);

    const auto limit = PrzywrocLimitCzekania(FBaza.Transakcja, FKroki.size());
    for (auto krok = FKroki.begin(); krok != zWierszami; ++krok) {
        std::vector kopia(parametry.begin(), parametry.end());
        WykonajIZamknij(**krok, kopia);
    }
    FOtwarta = true;
    auto poBledzie = qScopeGuard([this] { Zamknij(); });
    std::vector<TKolumnaBazy> kolumny = FKroki.back()->Otworz(parametry);
    poBledzie.dismiss();
    return kolumny;
}

bool TPartiaSQLite::CzytajWiersz(std::span<TVariant> wiersz) {
    auto bezWiersza = qScopeGuard([this] { Zamknij(); });
    if (!FOtwarta || !FKroki.back()->CzytajWiersz(wiersz)) return false;
    bezWiersza.dismiss();
    return true;
}

void TPartiaSQLite::Zamknij() noexcept {
    if (std::exchange(FOtwarta, false)) FKroki.back()->Zamknij();
}

void TPartiaSQLite::Zacznij(size_t parametrow) {
    Zamknij();
    FBaza.Transakcja.PrzedInstrukcja();
    if (parametrow < size_t(FNazwyParametrow.size()))
        throw EBladSterownika(BladBrakParametru, u"brak wartości parametru "_s + FNazwyParametrow[int(parametrow)]);
}
