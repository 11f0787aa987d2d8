#include "persistence/sql/sql_query.h"
#include "base/records/periods.h"
#include "base/text/sql_conditions.h"
#include "base/text/text_changes.h"
#include "persistence/mapping/field_selection.h"
#include "persistence/sql/sort_text.h"
#include <QScopeGuard>

static QString Upper(const QString& poleDB, bool upper = true) { return upper ? u"Upper ("_s + poleDB + u')' : poleDB; }
static QString Duzymi(const QString& tekst, bool upper) { return upper ? DuzeLitery(tekst) : tekst; }
static QString Rownosc(bool rowne) { return rowne ? u" = "_s : u" <> "_s; }
static QString PustyTekst(const QString& poleDB) { return Format(u"(%0:s is null or %0:s = '')", {poleDB}); }

// ---- The parts

void TZapytSQL::ZerujDane() {
    FSelekt.clear();
    FWarunki.clear();
    FSort.clear();
    FParametry.clear();
    FAktTypZlacz = twzsAnd;
    FDaneFiltra = nullptr;
    FNawiasy.clear();  // one that an error has left open would spoil all later uses
}

void TZapytSQL::GenerujSortSQL() {
    const QString sort = FDaneFiltra ? FDaneFiltra->SortWidok() : QString();
    FSort.clear();
    if (CzyFragmentPusty(sort)) return;
    if (!PoprawnyTekstSortowania(sort)) ZglosBladFmt(u"Niedozwolony tekst sortowania: %s", {sort});
    FSort = u"Order by "_s + BezPowtorzenWSortowaniu(sort);
}

bool TZapytSQL::JestQVOF() const {
    const TDaneQVOF* dane = FDaneFiltra ? FDaneFiltra->DaneQVOFLubNic() : nullptr;
    return dane && dane->GetMaWartosc(TDaneQVOF::nrZapytQVOF);
}

bool TZapytSQL::TylkoNaglowek() const { return FDaneFiltra && FDaneFiltra->TylkoNaglowek(); }

// ---- Conditions as they are

void TZapytSQL::ZmienTypZlacz(TTypZlaczZapytSQL typZlacz) {
    if (typZlacz == FAktTypZlacz)
        ZglosBladFmt(u"Błąd składni zapytania SQL - próba ponownego ustawienia  typu %d", {int(typZlacz)});
    FAktTypZlacz = typZlacz;
}

void TZapytSQL::DodajWarunek(const QString& warunek) {
    if (warunek.isEmpty()) return;
    const bool pierwszyWNawiasie = !FNawiasy.empty() && !std::exchange(FNawiasy.back().JestWarunek, true);
    if (FWarunki.isEmpty())
        FWarunki = u" WHERE "_s;
    else if (!pierwszyWNawiasie)
        FWarunki += FAktTypZlacz == twzsAnd ? u" AND "_s : u" OR "_s;
    FWarunki += warunek;
}

void TZapytSQL::OtworzNawias() {
    const qsizetype odkad = FWarunki.size();
    DodajWarunek(u"("_s);
    FNawiasy.push_back({odkad, false});
}

void TZapytSQL::ZamknijNawias() {
    if (FNawiasy.empty()) return;
    const TNawias nawias = FNawiasy.back();
    FNawiasy.pop_back();
    if (nawias.JestWarunek) {
        FWarunki += u')';
        return;
    }
    FWarunki.truncate(nawias.Odkad);
    if (!FNawiasy.empty() && FWarunki.endsWith(u'('))
        FNawiasy.back().JestWarunek = false;
    else if (!FWarunki.isEmpty())
        FWarunki += u' ';
}

void TZapytSQL::DodajWarunekParam(const QString& warunek, TWartosciSQL parametry) {
    DodajWarunek(warunek);
    FParametry.insert(FParametry.end(), parametry.begin(), parametry.end());
}

void TZapytSQL::DodajZParametrem(const QString& poczatek, const TVariant& wartosc, const QString& koniec) {
    DodajWarunekParam(poczatek + DajNastParam() + koniec, wartosc);
}

void TZapytSQL::DodajAlternatywe(const std::function<void()>& warunki) {
    OtworzNawias();
    ZmienTypZlacz(twzsOR);
    warunki();
    ZmienTypZlacz(twzsAnd);
    ZamknijNawias();
}

// ---- Comparisons

bool TZapytSQL::MaWartosc(int indeks) const { return FDaneFiltra && FDaneFiltra->GetMaWartosc(indeks); }

bool TZapytSQL::DodajWarunekPola(int indeks, const QString& poleDB) {
    return MaWartosc(indeks) && DodajWarunekPola(indeks, poleDB, FDaneFiltra->GetVariantowo(indeks));
}

bool TZapytSQL::DodajWarunekPola(int indeks, const QString& poleDB, const TVariant& wartosc) {
    if (!FDaneFiltra) ZglosBlad(u"nie określono danych widoku"_s);
    if (!MaWartosc(indeks)) return false;
    DodajZParametrem(poleDB, wartosc);
    return true;
}

void TZapytSQL::SQLRowne(int indeks, const QString& poleDB, bool rowne) {
    DodajWarunekPola(indeks, poleDB + Rownosc(rowne));
}

void TZapytSQL::SQLRowneUpper(int indeks, const QString& poleDB, bool rowne) {
    if (MaWartosc(indeks))
        DodajZParametrem(Upper(poleDB) + Rownosc(rowne), DuzeLitery(FDaneFiltra->GetTekstowo(indeks)));
}

void TZapytSQL::SQLRowneLubNull(int indeks, const QString& poleDB, bool rowne) {
    if (!MaWartosc(indeks)) return;
    const bool tekstowe = FDaneFiltra->PoleNrJestTypu(indeks, TPoleString::KlasaStat())
        || FDaneFiltra->PoleNrJestTypu(indeks, TPoleWideString::KlasaStat());
    DodajAlternatywe([&] {
        SQLRowne(indeks, poleDB, rowne);
        DodajWarunek(tekstowe ? PustyTekst(poleDB) : Format(u"%0:s is null", {poleDB}));
    });
}

void TZapytSQL::SQLWieksze(int indeks, const QString& poleDB, bool lubRowne) {
    DodajWarunekPola(indeks, poleDB + (lubRowne ? u" >="_s : u" >"_s));
}

void TZapytSQL::SQLMniejsze(int indeks, const QString& poleDB, bool lubRowne) {
    DodajWarunekPola(indeks, poleDB + (lubRowne ? u" <="_s : u" <"_s));
}

void TZapytSQL::SQLDlaID(const QString& poleDB, bool obsluzListe, const QString& alias) {
    SQLRowne(TQVDaneFiltraBazowe::nrIdWidok, alias + poleDB);
    if (obsluzListe) SQLWZbiorze(TQVDaneFiltraBazowe::nrListaID, alias + poleDB);
}

// ---- Patterns

QString TZapytSQL::NormalizujLike(const QString& wartosc) const { return PodwojApostrofy(wartosc); }

void TZapytSQL::DodajLike(int indeks, const QString& poleDB, bool upper, bool zgodnyPoczatek, int rozmiar) {
    if (!MaWartosc(indeks)) return;
    QString wartosc = Duzymi(FDaneFiltra->GetTekstowo(indeks), upper);
    const QString kolumna = Upper(poleDB, upper);
    if (rozmiar == 0) rozmiar = FDaneFiltra->RozmPolaNr(indeks);
    if (rozmiar > 0) wartosc.truncate(rozmiar);
    if (wartosc.size() != rozmiar) {
        if (!zgodnyPoczatek && !wartosc.startsWith(u'%')) wartosc.prepend(u'%');
        if (!wartosc.endsWith(u'%') && (rozmiar == 0 || wartosc.size() < rozmiar)) wartosc += u'%';
    }
    if (wartosc.startsWith(u'%'))
        DodajZParametrem(kolumna + u" Like "_s, wartosc.replace(u'[', u"[[]"_s));  // a bracket stands for itself
    else if (wartosc.endsWith(u'%'))  // as a literal, so that the server can use an index
        DodajWarunek(Format(u"%s like '%s'", {kolumna, NormalizujLike(wartosc)}));
    else
        DodajZParametrem(kolumna + u" = "_s, wartosc);
}

void TZapytSQL::SQLLike(int indeks, const QString& poleDB, bool zgodnyPoczatek, int rozmiarPola) {
    DodajLike(indeks, poleDB, false, zgodnyPoczatek, rozmiarPola);
}

void TZapytSQL::SQLLikeUpper(int indeks, const QString& poleDB, bool zgodnyPoczatek, int rozmiarPola) {
    DodajLike(indeks, poleDB, true, zgodnyPoczatek, rozmiarPola);
}

void TZapytSQL::SQLLikeUpperMulti(int indeks, const QString& listaPolDB, const QString& alias, bool zgodnyPoczatek) {
    if (!MaWartosc(indeks)) return;
    const QString prefiks = alias.isEmpty() ? QString() : alias + u'.';
    if (!listaPolDB.contains(u',')) return SQLLikeUpper(indeks, prefiks + listaPolDB, zgodnyPoczatek);
    TStringList pola;
    pola.SetCommaText(listaPolDB);
    DodajAlternatywe([&] {
        for (const QString& pole : pola)
            SQLLikeUpper(indeks, prefiks + pole, zgodnyPoczatek);
    });
}

// The text is cut before it is escaped: a cut between two apostrophes would end the literal.
void TZapytSQL::SQLLikeBezPar(int indeks, const QString& poleDB, bool upper, bool zgodnyPoczatek) {
    if (!MaWartosc(indeks)) return;
    QString wartosc = Duzymi(FDaneFiltra->GetTekstowo(indeks), upper);
    const int rozmiar = FDaneFiltra->RozmPolaNr(indeks);
    if (rozmiar > 0) wartosc.truncate(rozmiar);
    const auto jestMiejsce = [&] { return rozmiar == 0 || wartosc.size() < rozmiar; };
    if (jestMiejsce()) wartosc += u'%';
    if (jestMiejsce() && !zgodnyPoczatek) wartosc.prepend(u'%');
    DodajWarunek(Format(u"%s%s%s like '%s'",
        {upper ? u"Upper("_s : QString(), poleDB, upper ? u")"_s : QString(), NormalizujLike(wartosc)}));
}

void TZapytSQL::SQLRowneLubLike(int indeks, const QString& poleDB, int) {
    if (!MaWartosc(indeks)) return;
    FDaneFiltra->GetTekstowo(indeks).contains(u'%') ? SQLLike(indeks, poleDB, true) : SQLRowne(indeks, poleDB);
}

void TZapytSQL::SQLRowneLubLikeUpper(int indeks, const QString& poleDB, int) {
    if (!MaWartosc(indeks)) return;
    FDaneFiltra->GetTekstowo(indeks).contains(u'%') ? SQLLikeUpper(indeks, poleDB, true)
                                                    : SQLRowneUpper(indeks, poleDB);
}

// ---- Ranges

// "Before the next day", never "up to 23:59:59.999": the server rounds that to the next midnight.
void TZapytSQL::DodajGornaGranice(const QString& poleDB, const TVariant& granica, const QString& koniec) {
    const TDateTime data = granica.JakoDataCzas();
    if (data == data.Data())
        DodajZParametrem(poleDB + u" < "_s, TDateTime{data.Dni + 1}, koniec);
    else
        DodajZParametrem(poleDB + u" <= "_s, data, koniec);
}

void TZapytSQL::DodajZakres(
    const TObiekt& dane, int indeksOd, int indeksDo, const QString& poleDBOd, const QString& poleDBDo, bool daty) {
    const TVariant od = dane.GetVariantowo(indeksOd), granica = dane.GetVariantowo(indeksDo);
    const bool obie = !od.Pusty() && !granica.Pusty();
    if (!od.Pusty()) DodajZParametrem((obie ? u"("_s : QString()) + poleDBOd + u" >= "_s, od);
    if (granica.Pusty()) return;
    const auto przywroc = qScopeGuard([this, poprzedni = FAktTypZlacz] { FAktTypZlacz = poprzedni; });
    if (obie) FAktTypZlacz = twzsAnd;  // within the range, not between it and its neighbour
    const QString koniec = obie ? u")"_s : QString();
    daty ? DodajGornaGranice(poleDBDo, granica, koniec) : DodajZParametrem(poleDBDo + u" <= "_s, granica, koniec);
}

void TZapytSQL::SQLZakresDat(int indeksOd, int indeksDo, const QString& poleDB) {
    SQLZakresDat(indeksOd, indeksDo, poleDB, poleDB);
}

void TZapytSQL::SQLZakresDat(int indeksOd, int indeksDo, const QString& poleDBOd, const QString& poleDBDo) {
    if (FDaneFiltra) DodajZakres(*FDaneFiltra, indeksOd, indeksDo, poleDBOd, poleDBDo, true);
}

void TZapytSQL::SQLZakresDat(int indeksZakresu, const QString& poleDB) {
    if (!MaWartosc(indeksZakresu)) return;
    const auto& zakres = JakoLubBlad<TDaneZakresDat>(FDaneFiltra->GetPola(indeksZakresu));
    DodajZakres(zakres, TDaneZakresDat::nrDataOd, TDaneZakresDat::nrDataDo, poleDB, poleDB, true);
}

void TZapytSQL::SQLZakresDat(int indeksZakresu, const QString& poleDBOd, const QString& poleDBDo) {
    if (!MaWartosc(indeksZakresu)) return;
    const auto& zakres = JakoLubBlad<TDaneZakresDat>(FDaneFiltra->GetPola(indeksZakresu));
    if (zakres.GetMaWartosc(TDaneZakresDat::nrDataOd)) DodajZParametrem(poleDBOd + u" >= "_s, zakres.DataOd());
    if (zakres.GetMaWartosc(TDaneZakresDat::nrDataDo)) DodajGornaGranice(poleDBDo, zakres.DataDo(), {});
}

void TZapytSQL::SQLZakresLiczb(int indeksOd, int indeksDo, const QString& poleDB) {
    // Joined by OR, both ends together would mean every number.
    if (FDaneFiltra && FAktTypZlacz == twzsOR)
        return DodajZakres(*FDaneFiltra, indeksOd, indeksDo, poleDB, poleDB, false);
    DodajWarunekPola(indeksOd, poleDB + u" >= "_s);
    DodajWarunekPola(indeksDo, poleDB + u" <= "_s);
}

void TZapytSQL::SQLZakresLiczb(int indeksZakresu, const QString& poleDB) {
    if (!MaWartosc(indeksZakresu)) return;
    const auto& zakres = JakoLubBlad<TZakresNum>(FDaneFiltra->GetPola(indeksZakresu));
    DodajZakres(zakres, TZakresNum::nrNumerOd, TZakresNum::nrNumerDo, poleDB, poleDB, false);
}

// ---- Sets

static QString WZbiorzeTekstow(const QString& poleDB, const TStringList& lista, bool upper) {
    QStringList teksty;
    for (const QString& element : lista)
        if (!CzyFragmentPusty(element)) teksty += PodwojApostrofy(Duzymi(PrzytnijTekst(element), upper));
    return Upper(poleDB, upper) + u" in ('"_s + teksty.join(u"','") + u"')"_s;
}

// None when a value is neither a whole number nor a text.
static QString WarunekWTresci(const QString& poleDB, TWartosciSQL wartosci) {
    std::vector<int> liczby;
    QStringList teksty;
    for (const TVariant& wartosc : wartosci) {
        if (wartosc.Calkowity() && std::in_range<int>(wartosc.JakoInt64())) liczby.push_back(wartosc.JakoInteger());
        if (wartosc.Calkowity()) teksty += wartosc.JakoTekst();
        if (wartosc.Tekstowy()) teksty += u'\'' + PodwojApostrofy(wartosc.JakoTekst()) + u'\'';
    }
    if (liczby.size() == wartosci.size())
        return WarunekSQLDlaListyLiczb(poleDB, std::move(liczby), NajwiecejNaLiscieSQL);
    if (teksty.size() != std::ssize(wartosci)) return {};
    return WarunekSQLDlaListyWartosci(poleDB, teksty, NajwiecejNaLiscieSQL);
}

void TZapytSQL::SQLWZbiorze(const QString& poleDB, TWartosciSQL wartosci) {
    if (wartosci.empty()) return;
    if (FParametry.size() + wartosci.size() > NajwiecejWartosciNaListach) {
        if (const QString warunek = WarunekWTresci(poleDB, wartosci); !warunek.isEmpty()) return DodajWarunek(warunek);
    }
    QStringList znaczniki;
    for (size_t i = 0; i < wartosci.size(); ++i)
        znaczniki += u':' + QString::number(FParametry.size() + i);
    DodajWarunekParam(poleDB + u" in ("_s + znaczniki.join(u',') + u')', wartosci);
}

void TZapytSQL::SQLWZbiorze(const QString& poleDB, const TPoleIntList& lista, int ograniczenie) {
    DodajWarunek(WarunekSQLDlaListyLiczb(poleDB, lista.Wartosci(), ograniczenie));
}

void TZapytSQL::SQLWZbiorze(int indeks, const QString& poleDB, int) {
    if (!MaWartosc(indeks)) return;
    const auto* lista = Jako<TPoleIntList>(FDaneFiltra->PoleLubNic(indeks));
    if (!lista) ZglosBlad(u"Niewłaściwy typ pola dla SQLWZbiorze, spodziewany TPOleIntList"_s);
    SQLWZbiorze(poleDB, *lista, NajwiecejNaLiscieSQL);
}

void TZapytSQL::SQLWZbiorze(const QString& poleDB, const QString& lista, bool upper) {
    TStringList elementy;
    elementy.SetCommaText(lista);
    SQLWZbiorze(poleDB, elementy, upper);
}

void TZapytSQL::SQLWZbiorze(const QString& poleDB, const TStringList& lista, bool upper) {
    if (lista.Count() == 1) DodajZParametrem(Upper(poleDB, upper) + u" = "_s, Duzymi(lista[0], upper));
    if (lista.Count() > 1) DodajWarunek(WZbiorzeTekstow(poleDB, lista, upper));
}

void TZapytSQL::SQLNieWZbiorze(const QString& poleDB, const TPoleIntList& lista, int ograniczenie) {
    if (lista.Rozmiar() > 0)
        DodajWarunek(u"not ("_s + WarunekSQLDlaListyLiczb(poleDB, lista.Wartosci(), ograniczenie) + u')');
}

void TZapytSQL::SQLNieWZbiorze(const QString& poleDB, const TStringList& lista, bool upper) {
    if (lista.Count() > 0) DodajWarunek(u"not ("_s + WZbiorzeTekstow(poleDB, lista, upper) + u')');
}

void TZapytSQL::SQLNieWZbiorzeLubNull(const QString& poleDB, const TStringList& lista, bool upper) {
    if (lista.Count() == 0) return;  // every row is outside of an empty set, not only the empty ones
    DodajAlternatywe([&] {
        SQLNieWZbiorze(poleDB, lista, upper);
        DodajWarunek(PustyTekst(poleDB));
    });
}

// ---- With a dialect and a field selection

TGenZapytSQL::TGenZapytSQL(TRef<ISQLWgBazy> sqlWgBazy) : FSQLWgBazy(std::move(sqlWgBazy)) {}
TGenZapytSQL::~TGenZapytSQL() = default;

TKtorePolaSQL& TGenZapytSQL::GetKtorePolaSQL() {
    if (!FKtorePolaSQL) FKtorePolaSQL = std::make_unique<TKtorePolaSQL>();
    return *FKtorePolaSQL;
}

QString TGenZapytSQL::NormalizujLike(const QString& wartosc) const {
    return FSQLWgBazy->NormalizujWartoscLike(wartosc);
}

void TGenZapytSQL::GenerujSortSQL() {
    const TQVDaneFiltraBazowe* filtr = GetDaneFiltra();
    const bool jestMaper = FKtorePolaSQL && FKtorePolaSQL->GetMaWartosc(TKtorePolaSQL::nrMaper);
    if (jestMaper && filtr && filtr->GetMaWartosc(TQVDaneFiltraBazowe::nrSortowanie))
        SetSort(FKtorePolaSQL->Maper().DajSortowanie(filtr->SortowanieLubNic()));
    else
        TZapytSQL::GenerujSortSQL();
}
