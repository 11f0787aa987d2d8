// Structure, connections, locks and bookmarks. Order and ranges stand in mssql_data_set_order.cpp.
#include "db/tables/mssql_data_set.h"
#include "base/core/date_text.h"
#include "base/core/number_text.h"
#include "db/database_error.h"
#include "db/driver/direct_calls.h"
#include "db/driver/error_numbers.h"
#include "db/driver/server_texts.h"
#include "db/driver/server_types.h"
#include <QScopeGuard>
#include <QScopedValueRollback>
#include <QtEndian>

TQVMSSQLDataSet::TQVMSSQLDataSet() { Options.RefreshBeforeEdit = Options.SetEmptyStrToNull = true; }

// A record lock may still be held there by an open transaction, and it ends with the connection.
TQVMSSQLDataSet::~TQVMSSQLDataSet() { ZamknijPrywatnePolaczenie(); }

// ---- Opening

void TQVMSSQLDataSet::DoBeforeOpen() {
    // Runs once for a given template. The flag is set only after the check succeeded, so a failed
    // one is repeated at the next opening. The check itself fills FIndexDefs.
    if (Restrukturyzuj && !BylaRestrukturyzacja) {
        SprawdzTablice();
        BylaRestrukturyzacja = true;
    } else if (FWzorzec) {
        // The structure was already checked against the template, or checking is off, so the
        // server is not asked again.
        FIndexDefs = FWzorzec->IndexDefs;
    } else if (!TableName.isEmpty()) {
        FIndexDefs = CzytajIndeksyTablicy(Polaczenie(), TableName);
    }
    if (Sortuj) ZastosujSortowanie();
}

void TQVMSSQLDataSet::DoAfterOpen() {
    // From here on the definitions describe the columns of the query, in place of those read from
    // the table.
    FDBFieldDefs.clear();
    for (const TKolumnaBazy& kolumna : KolumnyZapytania())
        FDBFieldDefs.push_back(DefinicjaPolaKolumny(kolumna));

    // Chooses what bookmarks store. KeyFields goes first, then the first ftAutoInc field of the
    // template. If neither names an integer column of the query, the index is -1 and bookmarks
    // store positions.
    QString klucz = KeyFields;
    if (klucz.isEmpty() && FWzorzec) {
        const auto tozsamosc = std::ranges::find(FWzorzec->FieldDefs, ftAutoInc, &TFieldDef::DataType);
        if (tozsamosc != FWzorzec->FieldDefs.end()) klucz = tozsamosc->Name;
    }
    FBookmarkFieldIdx = klucz.isEmpty() ? -1 : NrONazwie(KolumnyZapytania(), klucz);
    // The index was found among the query's columns but is used on Kolumny, so both lists must
    // number those columns alike.
    if (FBookmarkFieldIdx >= 0 && !JestTypemCalkowitym(Kolumny()[FBookmarkFieldIdx].Typ)) FBookmarkFieldIdx = -1;
    if (ClosePrivateConnection) ZamknijPrywatnePolaczenie();
}

void TQVMSSQLDataSet::DoAfterClose() {
    if (ClosePrivateConnection) ZamknijPrywatnePolaczenie();
    const bool bezposredni =
        Connection() && Connection()->Ustawienia.SpecificOptions.value(u"Provider"_s) == u"prDirect";
    // Values survive closing in two cases: while the SQL text is being changed, and with the
    // prDirect provider.
    if (!FTrwaZmianaSQL && !bezposredni) Params.clear();
}

void TQVMSSQLDataSet::DodajPolaWyliczane() {
    // The handler may call DodajPoleCalc, so it has to run before the list is gone through.
    if (OnAddCalcFields) OnAddCalcFields(*this);
    for (const TKolumnaBazy& pole : FPolaCalc)
        DodajKolumneWyliczana(pole);
}

void TQVMSSQLDataSet::DodajPoleCalc(const QString& nazwa, TTypPolaBazy typ, int rozmiar) {
    // The list outlives closing, so a handler that declares the same field at every opening adds
    // it once. The first type and size given for a name stay.
    if (NrONazwie(FPolaCalc, nazwa) < 0) FPolaCalc.push_back({nazwa, typ, rozmiar});
}

QString TQVMSSQLDataSet::DisplayFormat(QStringView pole) const {
    const TFieldDef* weWzorcu = FWzorzec ? FWzorzec->ZnajdzPole(pole) : nullptr;
    // Such a field is a time according to the template but a full date and time in the query, so
    // only its time part is to be shown.
    const bool samaPora = Kolumny()[NrPola(pole)].Typ == ftDateTime && weWzorcu && weWzorcu->DataType == ftTime;
    return samaPora ? UstawieniaUzytkownika().LongTimeFormat : QString();
}

QStringList TQVMSSQLDataSet::KluczGlowny() const {
    const TIndexDef* klucz = ZnajdzIndeksTablicy(FIndexDefs, {}, TableName);
    return klucz ? NazwyPolIndeksu(*klucz) : QStringList();
}

// ---- The structure

void TQVMSSQLDataSet::SetWzorzec(const TWzorzecTablicy* wzorzec) {
    // Keeps a copy. A null pointer removes the template and leaves the table name and the flags as
    // they were.
    FWzorzec = wzorzec ? std::optional(*wzorzec) : std::nullopt;
    if (!FWzorzec) return;
    // Takes the part before the first dot, in capitals: "Osoby.db" gives "OSOBY". A name set
    // earlier is kept.
    if (TableName.isEmpty()) TableName = FWzorzec->TableName.section(u'.', 0, 0).toUpper();
    Restrukturyzuj = true;
    BylaRestrukturyzacja = false;
}

void TQVMSSQLDataSet::SprawdzZamkniecie() const {
    if (Active()) ZglosBlad(u"nie można wykonać operacji na otwartym datasecie"_s);
}

// Changes of a table never run inside the caller's transaction.
void TQVMSSQLDataSet::NaPolaczeniuRestrukturyzacji(
    bool zawszePrywatne, const std::function<void(TPolaczenieBazy&)>& praca) {
    TPolaczenieBazy& wlasne = Polaczenie();
    // The table's own connection will do only when it is open and has no transaction. Otherwise a
    // temporary one with the same settings does the work and goes away with this call.
    if (!zawszePrywatne && wlasne.Connected() && !wlasne.InTransaction()) return praca(wlasne);
    TPolaczenieBazy prywatne;
    prywatne.PrzejmijUstawienia(wlasne);
    prywatne.OnConnectionLost = {};
    prywatne.Connect();
    praca(prywatne);
}

void TQVMSSQLDataSet::OdswiezFieldDefs() {
    // An open data set holds the definitions of its query's columns, which reading the table would
    // overwrite.
    SprawdzZamkniecie();
    TWzorzecTablicy struktura = CzytajStruktureTablicy(Polaczenie(), TableName);
    FDBFieldDefs = std::move(struktura.FieldDefs);
    FIndexDefs = std::move(struktura.IndexDefs);
}

void TQVMSSQLDataSet::SprawdzTablice() {
    SprawdzZamkniecie();
    NaPolaczeniuRestrukturyzacji(UseRestructConnection, [&](TPolaczenieBazy& polaczenie) {
        TWzorzecTablicy struktura = SprawdzTabliceWgWzorca(polaczenie, TableName, Wzorzec(), Zasady);
        FDBFieldDefs = std::move(struktura.FieldDefs);
        FIndexDefs = std::move(struktura.IndexDefs);
    });
}

void TQVMSSQLDataSet::OtworzTablice() {
    SprawdzTablice();
    // Tells DoBeforeOpen that the check is done, or else Open would repeat it.
    BylaRestrukturyzacja = true;
    Open();
}

void TQVMSSQLDataSet::UsunTablice() {
    Close();
    // Dropping asks for a private connection even when the table's own is idle.
    NaPolaczeniuRestrukturyzacji(true, [&](TPolaczenieBazy& polaczenie) {
        WTransakcjiWprost(polaczenie, [&] { WykonajWprost(polaczenie, u"drop table "_s + TableName); });
    });
}

void TQVMSSQLDataSet::ZastosujZmiany(const TListaZmianPol& pola, const TListaZmianInd& indeksy) {
    // Tested before closing, so a call without a template leaves the data set open.
    if (!FWzorzec) ZglosBlad(u"brak wzorca tablicy "_s + TableName);
    Close();
    NaPolaczeniuRestrukturyzacji(UseRestructConnection, [&](TPolaczenieBazy& polaczenie) {
        ZastosujZmianyTablicy(polaczenie, TableName, *FWzorzec, {pola, indeksy}, Zasady);
    });
}

// ---- Connections

void TQVMSSQLDataSet::SetSourceConnection(TPolaczenieBazy* polaczenie) {
    if (polaczenie == SourceConnection()) return;
    if (Active())
        ZglosBladFmt(u"(%s, %s): Nie można ustawić SourceConnection. Dataset jest aktywny.", {Name, TableName});
    // It was opened with the settings of the former source, and ZablokujRekord takes over new ones
    // only when it finds it disconnected.
    ZamknijPrywatnePolaczenie();
    FZrodlo.SetConnection(polaczenie);
    SetConnection(polaczenie);
    // Locking needs a source connection, as SetProtectedEdit also demands.
    if (!polaczenie) FProtectedEdit = false;
}

void TQVMSSQLDataSet::UstawParamDomyslne(TPolaczenieBazy* polaczenie, const TWzorzecTablicy* wzorzec) {
    // With the same connection nothing below is applied, not even a new template.
    if (polaczenie == SourceConnection()) return;
    const bool bylaOtwarta = Active();
    Close();
    SetSourceConnection(polaczenie);
    if (wzorzec) SetWzorzec(wzorzec);
    ClosePrivateConnection = Options.RefreshBeforeEdit = Zasady.TworzIdentity = true;
    // Must come after SetWzorzec, which turns Restrukturyzuj on.
    Options.FetchAll = Options.QueryRecCount = Restrukturyzuj = Sortuj = false;
    // Needs the source connection set above, so a null one ends in an exception here.
    SetProtectedEdit(true);
    if (bylaOtwarta) Open();
}

void TQVMSSQLDataSet::UstawParamDlaTransakcji(TPolaczenieBazy* polaczenie) {
    // Compared with the connection in use, not with the source. Unlike UstawParamDomyslne, this
    // does not open the data set again.
    if (polaczenie == Connection()) return;
    Close();
    SetSourceConnection(polaczenie);
    Options.FetchAll = Options.AutoCommit = false;
}

void TQVMSSQLDataSet::ZamknijPrywatnePolaczenie() { FProtEditConnection.Disconnect(); }

void TQVMSSQLDataSet::ZamknijZPrywatnymi() {
    // DoAfterClose reads this flag. Its former value returns even if Close throws.
    const QScopedValueRollback zamykaj(ClosePrivateConnection, true);
    Close();
}

// ---- The lock of the edited record

void TQVMSSQLDataSet::SetProtectedEdit(bool chron) {
    if (chron && !SourceConnection()) ZglosBlad(u"Niepodpięte SourceConnection!"_s);
    FProtectedEdit = chron;
}

void TQVMSSQLDataSet::DoBeforeEdit() {
    // The lock comes before the event: when the record is taken, the exception leaves from here
    // and listeners hear nothing of an edit.
    if (FProtectedEdit) ZablokujRekord();
    DataEvent(deKrokTabeli, ktPrzedEdycja);
}

static QString PorownanieZWartoscia(TTypPolaBazy typ, const TVariant& wartosc) {
    // In SQL a comparison "= null" matches no row.
    if (wartosc.Pusty()) return u" is null"_s;
    if (JestTypemDaty(typ))
        return Format(u" = {ts '%s'}",
            {FormatDateTime(u"yyyy-mm-dd hh:nn:ss.zzz", wartosc.JakoDataCzas(), UstawieniaProgramu())});
    const bool ulamek = typ == ftFloat || typ == ftCurrency;
    // The text of a fraction may carry a decimal comma, so 1,5 is sent with a point as 1.5.
    return u" = "_s + LiteralSQL(ulamek ? wartosc.JakoTekst().replace(u',', u'.') : wartosc.JakoTekst());
}

// Empty when the table has no key by which to lock.
QString TQVMSSQLDataSet::WarunekBlokady() const {
    // An identity column in the query is enough by itself, with or without a template.
    for (const TKolumnaBazy& kolumna : KolumnyZapytania())
        if (kolumna.Typ == ftAutoInc) return kolumna.Nazwa + u'=' + FieldValue(kolumna.Nazwa).JakoTekst();
    if (!FWzorzec || FWzorzec->FieldDefs.empty() || FWzorzec->IndexDefs.empty()) return {};

    const QStringList klucz = NazwyPolIndeksu(FWzorzec->IndexDefs.front());
    const TFieldDef& pierwsze = FWzorzec->FieldDefs.front();
    // The joined text equals the field's name only if the index consists of that one column.
    if (pierwsze.DataType == ftAutoInc && klucz.join(u';').compare(pierwsze.Name, Qt::CaseInsensitive) == 0)
        return pierwsze.Name + u" = "_s + FieldValue(pierwsze.Name).JakoTekst();
    QStringList warunki;
    for (const QString& pole : klucz) {
        const int nr = NrONazwie(Kolumny(), pole);
        // Leaving the missing column out would widen the condition to rows other than the edited
        // one.
        if (nr < 0) ZglosBladFmt(u"DoAfterOpen: brak pola %s.%s", {TableName, pole});
        warunki += pole + PorownanieZWartoscia(Kolumny()[nr].Typ, Wiersz()[nr]);
    }
    return warunki.join(u" and ");
}

// The lock lives as long as a transaction: the table's own when there is one, or else that of a private connection.
void TQVMSSQLDataSet::ZablokujRekord() {
    if (!SourceConnection()) ZglosBlad(u"DoBeforeEdit: null source connection"_s);
    // Worked out before any connection is touched, so a table without a key fails with nothing to
    // undo.
    const QString warunek = WarunekBlokady();
    if (warunek.isEmpty())
        ZglosBladFmt(u"tabela %s nie ma klucza, według którego można zablokować rekord", {TableName});

    // A lock taken on another connection would collide with rows that the table's own transaction
    // has already changed.
    const bool wlasne = Polaczenie().InTransaction();
    TPolaczenieBazy& polaczenie = wlasne ? Polaczenie() : FProtEditConnection;
    if (!wlasne) {
        // The private connection guards one record at a time, so the former lock goes first. If
        // the connection is still open afterwards, it is used again.
        OdblokujRekord();
        if (!polaczenie.Connected()) polaczenie.PrzejmijUstawienia(Polaczenie());
        polaczenie.OnConnectionLost = {};
        polaczenie.IsolationLevel = QVTILReadCommited;
        polaczenie.Connect();
        polaczenie.StartTransaction();
    }
    // The short time-out must not stay on a connection that others use. The embedded database restores it by itself.
    const auto przywrocLimit = qScopeGuard([&] {
        if (!wlasne || JestSerweremWbudowanym(polaczenie.Ustawienia.Server)) return;
        // Without a setting the value is -1, which for SQL Server means waiting without limit.
        const int limitMs = polaczenie.Ustawienia.SpecificOptions.value(u"LockTimeout"_s, u"-1"_s).toInt();
        // The guard also runs while an exception is on its way, when a second one would end the
        // program.
        WykonajMimoBledow(
            u"lock_timeout", [&] { WykonajWprost(polaczenie, Format(u"set lock_timeout %d", {limitMs})); });
    });
    try {
        // With a limit of 20 ms a record held by someone else shows up as an error almost at once.
        // The hint updlock collides with another edit's lock but lets ordinary readers through,
        // and holdlock keeps it until the transaction ends.
        WykonajWprost(polaczenie,
            Format(u"set lock_timeout 20;\rselect 0 from %s with (rowlock,updlock,holdlock) where %s",
                {TableName, warunek}));
    } catch (const EBladSterownika& blad) {
        // Affects the private connection only; a transaction of the table's own is left for its
        // owner to end.
        OdblokujRekord();
        if (blad.Numer == BladCzasBlokady) throw EQVDBError(kbRekordZablokowany, std::current_exception());
        throw;
    }
}

// Nothing but the locking select runs on this connection, so rolling back loses no data. A lock
// taken inside the table's own transaction is not released here.
void TQVMSSQLDataSet::OdblokujRekord() { WycofajLubRozlacz(FProtEditConnection); }

void TQVMSSQLDataSet::OdblokujIPowiadom(TKrokTabeli krok) {
    OdblokujRekord();
    DataEvent(deKrokTabeli, krok);
}

// ---- Records

void TQVMSSQLDataSet::WDostepieDoRekordu(const std::function<void()>& krok) {
    try {
        krok();
    } catch (const Exception& blad) {
        OdblokujRekord();
        const auto* sterownika = dynamic_cast<const EBladSterownika*>(&blad);
        const int numer = sterownika ? sterownika->Numer : 0;
        if (numer == BladBrakWartosci) throw EQVDBError(kbWymaganaWartosc, std::current_exception());
        if (numer == BladPowtorzonyWIndeksie || numer == BladPowtorzonyKlucz)
            throw EQVDBError(kbJuzIstnieje, std::current_exception());
        // These failures are told apart by their exact text, so a change of wording would let them
        // pass untranslated.
        if (blad.Message == u"Refresh failed. Found 0 records" || blad.Message == u"Update failed. Found 0 records")
            throw EQVDBError(kbBrakRekordu, std::current_exception());
        throw;
    }
}

void TQVMSSQLDataSet::ZPowiadomieniem(TKrokTabeli przed, const std::function<void()>& krok) {
    DataEvent(deKrokTabeli, przed);
    // The step after must directly follow its step before in TKrokTabeli, as it is reached by
    // adding 1. It is announced even when the work throws, but not when a listener to the first
    // event does, since the guard does not exist yet.
    const auto po = qScopeGuard([&] { WykonajMimoBledow(u"DataEvent", [&] { DataEvent(deKrokTabeli, przed + 1); }); });
    krok();
}

void TQVMSSQLDataSet::RefreshRecord() {
    ZPowiadomieniem(ktPrzedOdswiezeniemRekordu, [&] { TTabelaBazy::RefreshRecord(); });
}

void TQVMSSQLDataSet::OdswiezRekord() {
    // A full and lenient refresh for this one call; both options return to their values at the
    // end, also after an exception.
    const QScopedValueRollback pelne(Options.FullRefresh, true), lagodne(Options.StrictUpdate, false);
    RefreshRecord();
}

void TQVMSSQLDataSet::SetRecNo(int nr) {
    ZPowiadomieniem(ktPrzedRecNo, [&] { TTabelaBazy::SetRecNo(nr); });
}

bool TQVMSSQLDataSet::Locate(const QString& pola, const TArrayOfVariant& wartosci, bool bezWielkosciLiter) {
    bool jest = false;
    ZPowiadomieniem(ktPrzedLocate, [&] { jest = TTabelaBazy::Locate(pola, wartosci, bezWielkosciLiter); });
    return jest;
}

// The event of a filter knows only the records that were read, so with a filter those are counted.
int TQVMSSQLDataSet::LiczbaRekordow(bool odswiez) {
    if (Filtered) {
        // Refreshed before counting, since only records already read are counted here. Below, the
        // server counts by itself and the refresh can come last.
        if (odswiez) Refresh();
        return RecordCount();
    }
    int ile = RecordCount();
    // Without these options RecordCount may cover just what was read: 50 of 1000 rows, say. The
    // server then counts the whole query.
    if (!Options.QueryRecCount && !Options.FetchAll) {
        TTekstZWartosciami tekst = Zapytanie(false);
        tekst.Sql = Format(u"select count(*) from (%s) as ile", {tekst.Sql});
        const auto wynik = tekst.Przygotuj(Polaczenie());
        wynik->Open();
        // A count without grouping gives exactly one row, even for an empty table, so front is
        // valid.
        ile = wynik->Wiersz().front().JakoInteger();
    }
    if (odswiez) Refresh();
    return ile;
}

// ---- Bookmarks

static bool JestZakladka(const TBookmark& zakladka) { return zakladka.size() == sizeof(qint32); }
static int WartoscZakladki(const TBookmark& zakladka) { return qFromLittleEndian<qint32>(zakladka.constData()); }

TBookmark TQVMSSQLDataSet::GetBookmark() const {
    // An empty bookmark fails the size test, so it is refused wherever one is used.
    if (IsEmpty()) return {};
    TBookmark zakladka(sizeof(qint32), '\0');
    qToLittleEndian<qint32>(
        FBookmarkFieldIdx < 0 ? RecNo() - 1 : Wiersz()[FBookmarkFieldIdx].JakoInteger(), zakladka.data());
    return zakladka;
}

void TQVMSSQLDataSet::GotoBookmark(const TBookmark& zakladka) {
    SprawdzOtwarcie();
    ZPowiadomieniem(ktPrzedZakladka, [&] {
        if (!JestZakladka(zakladka)) ZglosBlad(u"Invalid bookmark"_s);
        const int wartosc = WartoscZakladki(zakladka);
        // Without a key, a position outside the records read falls through to the error below.
        // With a key, the value is looked up, and a record not found is the same error. SetRecNo
        // and Locate send their own events inside this pair.
        if (FBookmarkFieldIdx < 0 && wartosc >= 0 && wartosc < RecordCount())
            SetRecNo(wartosc + 1);
        else if (FBookmarkFieldIdx < 0 || !Locate(Kolumny()[FBookmarkFieldIdx].Nazwa, {wartosc}))
            ZglosBlad(u"Invalid bookmark"_s);
    });
}

bool TQVMSSQLDataSet::BookmarkValid(const TBookmark& zakladka) {
    if (!JestZakladka(zakladka) || !Active()) return false;
    const int wartosc = WartoscZakladki(zakladka);
    // Counts on the server where needed, so a position not yet read is valid too.
    if (FBookmarkFieldIdx < 0) return wartosc >= 0 && wartosc < LiczbaRekordow(false);
    const QString klucz = Kolumny()[FBookmarkFieldIdx].Nazwa;
    // Asks the table itself, so a row that the query leaves out still makes the bookmark valid.
    return !OtworzWprost(Polaczenie(), Format(u"select %0:s from %1:s where %0:s=%2:d", {klucz, TableName, wartosc}))
                ->IsEmpty();
}

int TQVMSSQLDataSet::CompareBookmarks(const TBookmark& pierwsza, const TBookmark& druga) {
    if (!JestZakladka(pierwsza) || !JestZakladka(druga)) ZglosBlad(u"invalid bookmark"_s);
    const int a = WartoscZakladki(pierwsza), b = WartoscZakladki(druga);
    // Gives -1, 0 or 1 and cannot overflow as a subtraction could. With a key this is the order of
    // key values, which need not be the order of the records shown.
    return int(a > b) - int(a < b);
}
