// Reading and browsing. Editing stands in table_editing.cpp.
#include "db/tables/table.h"
#include "db/driver/direct_calls.h"
#include "db/tables/derived_query.h"
#include <QScopeGuard>

// Keeps all records of a query in memory and moves a current place among them. Open connects if
// needed, lets Wczytaj run the text built by Zapytanie, and then announces the result. The moves
// first finish an edit, then go through Przejdz, which sets the place with Stan, the Bof and Eof
// flags, and calls PoZmianie. PoZmianie refreshes the open details before it tells the data links,
// so a change runs down the whole chain of details. Refresh reads everything anew and looks for
// the former record by its key.
static QStringList NazwyPol(const QString& pola) { return QString(pola).remove(u' ').split(u';', Qt::SkipEmptyParts); }

static bool RowneWartosci(const TVariant& wTabeli, const TVariant& szukana, bool bezWielkosciLiter) {
    // Unlike in SQL, two empty values are equal here, so Locate can look for an empty field.
    if (wTabeli.Pusty() || szukana.Pusty()) return wTabeli.Pusty() && szukana.Pusty();
    if (wTabeli.Tekstowy())
        return wTabeli.JakoTekst().compare(
                   szukana.JakoTekst(), bezWielkosciLiter ? Qt::CaseInsensitive : Qt::CaseSensitive)
            == 0;
    if (wTabeli.Typ() == varBoolean) return wTabeli.JakoBoolean() == szukana.JakoBoolean();
    // Whole numbers are not compared as doubles, which would take 9007199254740993 and
    // 9007199254740992 for the same.
    if (wTabeli.Calkowity() && szukana.Calkowity()) return wTabeli.JakoInt64() == szukana.JakoInt64();
    return wTabeli.JakoDouble() == szukana.JakoDouble();
}

// Unlinks both ways, so neither a master nor a detail keeps a pointer to a table that has ended.
TTabelaBazy::~TTabelaBazy() {
    if (FMaster) std::erase(FMaster->FDetale, this);
    for (TTabelaBazy* detal : FDetale)
        detal->FMaster = nullptr;
}

void TTabelaBazy::SetMasterSource(TTabelaBazy* master) {
    // Walks up from the new master before anything is changed. A circle would make PoZmianie and
    // Refresh call each other without end.
    for (const TTabelaBazy* wyzsza = master; wyzsza; wyzsza = wyzsza->FMaster)
        if (wyzsza == this) ZglosBladFmt(u"tabela %s nie może zależeć od siebie samej", {TableName});
    if (FMaster) std::erase(FMaster->FDetale, this);
    FMaster = master;
    if (FMaster) FMaster->FDetale.push_back(this);
}

// ---- The query

QString TTabelaBazy::TekstSQL() const { return SQL.isEmpty() ? u"SELECT * FROM "_s + TableName : SQL; }

// Goes through the text once. Quoted parts are copied as they are, and an ORDER BY inside brackets
// is passed over, so that of a subquery stays in the first part. "select * from a order by b"
// gives "SELECT * FROM A" and "B"; without an order the second part is empty.
std::pair<QString, QString> TTabelaBazy::RozdzielPorzadek(const QString& sql) {
    constexpr QStringView OrderBy = u" ORDER BY ";
    QString tekst;
    qsizetype porzadek = -1;
    QChar cudzyslow;
    int glebokosc = 0;
    for (const QChar znak : sql) {
        if (!cudzyslow.isNull()) {
            if (znak == cudzyslow) cudzyslow = {};
            tekst += znak;
            continue;
        }
        if (znak == u'\'' || znak == u'"') cudzyslow = znak;
        glebokosc += int(znak == u'(') - int(znak == u')');
        // Makes a single space of "\r\n": the "\r" has already become one.
        if (znak == u'\n' && tekst.endsWith(u' ')) continue;
        tekst += znak == u'\r' || znak == u'\n' ? u' ' : znak.toUpper();
        // Remembers the position just behind the words, and a later ORDER BY outside brackets
        // replaces an earlier one.
        if (glebokosc == 0 && tekst.endsWith(OrderBy)) porzadek = tekst.size();
    }
    if (porzadek < 0) return {tekst.trimmed(), {}};
    return {tekst.first(porzadek - OrderBy.size()).trimmed(), tekst.sliced(porzadek).trimmed()};
}

QString TTabelaBazy::TTekstZWartosciami::Dodaj(TTypPolaBazy typ, TVariant wartosc) {
    // The number is the count of parameters so far, those from Params and the master included:
    // after two of them the first name is qvp2. The caller has to put the returned marker into
    // Sql.
    const QString nazwa = u"qvp"_s + QString::number(Parametry.size());
    Parametry.push_back({nazwa, typ == ftAutoInc ? ftInteger : typ, ptInput, std::move(wartosc)});
    return u':' + nazwa;
}

std::unique_ptr<TZapytanieBazy> TTabelaBazy::TTekstZWartosciami::Przygotuj(TPolaczenieBazy& polaczenie) const {
    auto zapytanie = std::make_unique<TZapytanieBazy>();
    zapytanie->SetConnection(&polaczenie);
    zapytanie->SetSQL(Sql);
    // A value whose marker does not occur in the text is skipped without an error. Of two with the
    // same name the later one holds.
    for (const TParametrBazy& parametr : Parametry)
        if (TParametrBazy* cel = zapytanie->FindParam(parametr.Nazwa)) *cel = parametr;
    return zapytanie;
}

TTabelaBazy::TTekstZWartosciami TTabelaBazy::Zapytanie(bool zPorzadkiem) const {
    TTekstZWartosciami tekst{TekstSQL()};
    for (auto parametr = Params.begin(); parametr != Params.end(); ++parametr)
        tekst.Parametry.push_back({parametr.key(), TypParametruWprost(*parametr), ptInput, *parametr});

    QStringList warunki;
    if (Filtered && !Filter.isEmpty()) warunki.append(u'(' + Filter + u')');
    const QStringList polaMastera = NazwyPol(MasterFields), polaDetalu = NazwyPol(DetailFields);
    for (qsizetype nr = 0; FMaster && nr < std::min(polaMastera.size(), polaDetalu.size()); ++nr) {
        // A closed master gives Null, and since nothing equals null in SQL, the condition added
        // below then finds no records.
        const TVariant wartosc = FMaster->Active() ? FMaster->FieldValue(polaMastera[nr]) : TVariant::Null();
        tekst.Parametry.push_back({polaDetalu[nr], TypParametruWprost(wartosc), ptInput, wartosc});
        // A query that already uses the marker places the value itself; otherwise the condition is
        // added around it.
        if (!tekst.Sql.contains(u':' + polaDetalu[nr], Qt::CaseInsensitive))
            warunki.append(Format(u"(%0:s = :%0:s)", {polaDetalu[nr]}));
    }
    if (warunki.isEmpty() && zPorzadkiem) return tekst;

    // The conditions go around the query, which may have a WHERE of its own: the filter "A > 1"
    // gives "select * from (...) as t where (A > 1)". SQL Server does not generally take an ORDER
    // BY inside such a derived table, so the order is split off and put at the very end.
    const auto [zapytanie, porzadekZapytania] = RozdzielPorzadek(tekst.Sql);
    const auto [zrodlo, porzadek] = JakoWewnetrzne(zapytanie, porzadekZapytania);
    tekst.Sql =
        warunki.isEmpty() ? zrodlo : Format(u"select * from (%s) as t where %s", {zrodlo, warunki.join(u" and ")});
    if (zPorzadkiem && !porzadek.isEmpty()) tekst.Sql += u" ORDER BY "_s + porzadek;
    return tekst;
}

// ---- Opening

void TTabelaBazy::Open() {
    if (Active()) return;
    if (!Polaczenie().Connected() && !Polaczenie().InTransaction()) Polaczenie().Connect();
    DoBeforeOpen();
    // Has to come before the reading: NrPola refuses a closed table, so the events could not read
    // fields, and Close would do nothing after a failure. The links hear of the state only after
    // success.
    FState = dsBrowse;
    auto poBledzie = qScopeGuard([this] { Close(); });
    Wczytaj();
    DoAfterOpen();
    poBledzie.dismiss();
    UstawStan(dsBrowse);
    PoZmianie();
}

void TTabelaBazy::Close() noexcept {
    if (!Active()) return;
    // Cancels while the records are still there. This method is noexcept, so an exception that got
    // out would end the program.
    if (Edytowana()) WykonajMimoBledow(u"TTabelaBazy.Close", [&] { Cancel(); });
    FKolumny.clear();
    FIleKolumnZapytania = 0;
    FWiersze.clear();
    FWiersz = {};
    FBiezacy = 0;
    FBof = FEof = true;
    // The contents are gone before the links are told, so they find an empty table.
    WykonajMimoBledow(u"TTabelaBazy.Close", [&] {
        UstawStan(dsInactive);
        DoAfterClose();
    });
}

// The events see each record in turn as the current one.
void TTabelaBazy::Wczytaj() {
    const auto wynik = Zapytanie(true).Przygotuj(Polaczenie());
    // Runs before the old contents are touched, so a query that fails during Refresh leaves the
    // former records in place.
    wynik->Open();
    FKolumny.assign(wynik->Kolumny().begin(), wynik->Kolumny().end());
    // Counted before DodajPolaWyliczane appends its columns, since KolumnyZapytania relies on this
    // border.
    FIleKolumnZapytania = FKolumny.size();
    FWiersze.clear();
    // Returns to the first record on every way out, also when an event throws.
    const auto naPoczatek = qScopeGuard([this] {
        Stan(0);
        FBof = true;
        FEof = IsEmpty();
    });
    DodajPolaWyliczane();
    for (; !wynik->Eof(); wynik->Next()) {
        // The row is widened to the calculated columns, which start as Null; that is why they must
        // be added before this loop.
        FWiersze.emplace_back(wynik->Wiersz().begin(), wynik->Wiersz().end()).resize(FKolumny.size(), TVariant::Null());
        Stan(RecordCount() - 1);
        // Comes before the filter, so OnFilterRecord can judge by calculated fields.
        Wylicz();
        if (Filtered && OnFilterRecord && !OnFilterRecord(*this)) FWiersze.pop_back();
    }
}

void TTabelaBazy::Refresh() {
    ZakonczEdycje();
    QStringList pola;
    TArrayOfVariant klucz;
    // The key has to be saved now, because Wczytaj replaces the records.
    for (const int nr : NumeryKlucza()) {
        pola.append(FKolumny[nr].Nazwa);
        klucz.push_back(FWiersz[nr]);
    }
    Wczytaj();
    // Names the base version, so an override of Locate is not called. A successful Locate calls
    // PoZmianie itself; otherwise the table stays on its first record and this has to be told
    // here. Without key fields the comparison of nothing holds for the first record.
    if (!TTabelaBazy::Locate(pola.join(u';'), klucz)) PoZmianie();
    DoAfterRefresh();
}

void TTabelaBazy::DodajKolumneWyliczana(TKolumnaBazy kolumna) { FKolumny.push_back(std::move(kolumna)); }

void TTabelaBazy::Wylicz() {
    if (OnCalcFields) OnCalcFields(*this);
}

int TTabelaBazy::NrPola(QStringView pole) const {
    SprawdzOtwarcie();
    const int nr = NrONazwie(FKolumny, pole);
    if (nr < 0) ZglosBladFmt(u"brak pola o nazwie: %s", {pole});
    return nr;
}

void TTabelaBazy::SprawdzOtwarcie() const {
    if (!Active()) ZglosBlad(u"nie można wykonać operacji na zamkniętym datasecie"_s);
}

// ---- Moving

void TTabelaBazy::Stan(int nr) {
    // Callers may pass a place outside the table: of three records, 7 becomes 2 and -1 becomes 0.
    // An empty table gets 0, and its record is a row of Nulls, so fields can still be read.
    FBiezacy = std::clamp(nr, 0, std::max(RecordCount() - 1, 0));
    if (IsEmpty()) FBufor.assign(FKolumny.size(), TVariant::Null());
    FWiersz = IsEmpty() ? FBufor : FWiersze[FBiezacy];
}

void TTabelaBazy::Przejdz(int nr, bool poczatek, bool koniec) {
    Stan(nr);
    FBof = poczatek || IsEmpty();
    FEof = koniec || IsEmpty();
    PoZmianie();
}

void TTabelaBazy::First() {
    ZakonczEdycje();
    Przejdz(0, true, false);
}

void TTabelaBazy::Last() {
    ZakonczEdycje();
    Przejdz(RecordCount() - 1, false, true);
}

void TTabelaBazy::Next() {
    ZakonczEdycje();
    // Eof comes only with a step beyond the last record: of three, the step to the third leaves it
    // false and the next one sets it while the place stays. A loop until Eof thus sees the last
    // record too.
    Przejdz(FBiezacy + 1, false, FBiezacy + 1 >= RecordCount());
}

void TTabelaBazy::Prior() {
    ZakonczEdycje();
    Przejdz(FBiezacy - 1, FBiezacy == 0, false);
}

void TTabelaBazy::SetRecNo(int nr) {
    ZakonczEdycje();
    // Record numbers start at 1, places at 0; a number below 1 means the first record.
    Przejdz(std::max(nr, 1) - 1, false, false);
}

bool TTabelaBazy::Locate(const QString& pola, const TArrayOfVariant& wartosci, bool bezWielkosciLiter) {
    ZakonczEdycje();
    std::vector<int> numery;
    for (const QString& pole : pola.split(u';', Qt::SkipEmptyParts))
        numery.push_back(NrPola(pole.trimmed()));
    if (numery.size() != wartosci.size()) ZglosBladFmt(u"niewłaściwa liczba wartości pól: %s", {pola});
    // Searches from the first record, not from the current one, so the first match wins. Without a
    // match the place stays, though the edit has already been finished.
    const auto miejsce = std::ranges::find_if(FWiersze, [&](const TArrayOfVariant& wiersz) {
        return std::ranges::equal(numery, wartosci,
            [&](int nr, const TVariant& wartosc) { return RowneWartosci(wiersz[nr], wartosc, bezWielkosciLiter); });
    });
    if (miejsce == FWiersze.end()) return false;
    Przejdz(int(miejsce - FWiersze.begin()), false, false);
    return true;
}

// ---- Telling others

void TTabelaBazy::PoZmianie() {
    if (FWylaczenia > 0) return;
    // Goes through a copy, because the events of a detail's refresh may link or unlink tables.
    for (TTabelaBazy* detal : std::vector(FDetale))
        if (detal->Active()) detal->Refresh();
    DataEvent(deDataSetChange);
}

void TTabelaBazy::UstawStan(TDataSetState stan) {
    FState = stan;
    DataEvent(deUpdateState);
}

void TTabelaBazy::DataEvent(TDataEvent zdarzenie, int info) {
    if (FWylaczenia > 0) return;
    // A copy again: a link may change the list while it is being called.
    for (const auto& lacze : std::vector(DataLinks))
        lacze(zdarzenie, info);
}

void TTabelaBazy::EnableControls() {
    // Calls may be nested, and only the last one announces, with one change in place of all that
    // were held back. A call too many does nothing.
    if (FWylaczenia > 0 && --FWylaczenia == 0 && Active()) PoZmianie();
}
