// The changes of a table's current record, and the statements that store them.
#include "db/driver/server_types.h"
#include "db/interfaces.h"
#include "db/tables/table.h"

// Edit, Insert, Post and Delete call this before their Before event, so a refused change sends no
// statement of its own. With AutoCommit off the caller must already have a transaction open, as
// nothing here starts one.
void TTabelaBazy::SprawdzZmiane() const {
    if (Options.ReadOnly) ZglosBladFmt(u"tabela %s jest tylko do odczytu", {TableName});
    if (!Options.AutoCommit && !Polaczenie().InTransaction()) ZglosBlad(u"transakcja nie jest aktywna"_s);
}

// An edit without a changed field is cancelled, so an untouched new record does not reach the
// database. Otherwise Post runs, and its error stops the caller. Details come second, because an
// inserted master gets its key in its own Post.
void TTabelaBazy::ZakonczEdycje() {
    SprawdzOtwarcie();
    if (Edytowana()) FZmienione.empty() ? Cancel() : Post();
    ZakonczEdycjeDetali();
}

// Before another record becomes the current one: a new detail takes its master's key when it is posted.
void TTabelaBazy::ZakonczEdycjeDetali() {
    // Walks over a copy, so a detail attached or detached while another one posts does not break
    // the loop.
    for (TTabelaBazy* detal : std::vector(FDetale))
        if (detal->Active()) detal->ZakonczEdycje();
}

// Calculated columns have the indices from FIleKolumnZapytania up and can be set without Edit: the
// value then goes straight into the current row.
void TTabelaBazy::SetFieldValue(QStringView pole, TVariant wartosc) {
    const int nr = NrPola(pole);
    const bool wyliczane = size_t(nr) >= FIleKolumnZapytania;
    if (!wyliczane && !Edytowana()) ZglosBladFmt(u"tabela %s nie jest w trybie edycji", {TableName});
    if (wartosc.Pusty() || (Options.SetEmptyStrToNull && wartosc.Tekstowy() && wartosc.JakoTekst().isEmpty()))
        wartosc = TVariant::Null();
    (Edytowana() || IsEmpty() ? FBufor : FWiersze[FBiezacy])[nr] = std::move(wartosc);
    // Calculated columns stay out of FZmienione and so out of the SQL. Leaving here also keeps a
    // calculation that sets them from starting Wylicz again.
    if (wyliczane) return;
    // One entry for a column, since insert and update take no column twice; the value is read from
    // FBufor later, so the last one set counts.
    if (std::ranges::count(FZmienione, nr) == 0) FZmienione.push_back(nr);
    if (Options.AutoCalcFields) Wylicz();
}

void TTabelaBazy::Edit() {
    SprawdzOtwarcie();
    if (Edytowana()) return;
    if (IsEmpty()) return Insert();
    SprawdzZmiane();
    DoBeforeEdit();
    // Must come before the copy below: WczytajRekord writes to FWiersze, and FBufor would
    // otherwise start from old values.
    if (Options.RefreshBeforeEdit) WDostepieDoRekordu([&] { WczytajRekord(); });
    // FWiersze keeps the values as read, for WarunekRekordu to find the record by.
    FBufor = FWiersze[FBiezacy];
    FWiersz = FBufor;
    FZmienione.clear();
    UstawStan(dsEdit);
}

void TTabelaBazy::Insert() {
    ZakonczEdycje();
    SprawdzZmiane();
    DoBeforeInsert();
    // FBiezacy stays on the old record until Post has stored the new one, so Cancel returns there.
    FBufor.assign(FKolumny.size(), TVariant::Null());
    FWiersz = FBufor;
    FZmienione.clear();
    UstawStan(dsInsert);
}

// After a failure the record is still being edited.
void TTabelaBazy::Post() {
    if (!Edytowana()) ZglosBladFmt(u"tabela %s nie jest w trybie edycji", {TableName});
    SprawdzZmiane();
    DoBeforePost();
    // Runs while the state and FWiersze are still untouched, so after an exception the same
    // changes can be corrected and posted again.
    WDostepieDoRekordu([&] { FState == dsInsert ? Wstaw() : Zmien(); });
    if (FState == dsInsert) {
        FBiezacy = RecordCount();
        FWiersze.emplace_back();
    }
    FWiersze[FBiezacy] = FBufor;
    Stan(FBiezacy);
    UstawStan(dsBrowse);
    Wylicz();
    Przejdz(FBiezacy, false, false);
    DoAfterPost();
}

void TTabelaBazy::Cancel() {
    if (!Edytowana()) return;
    Stan(FBiezacy);
    UstawStan(dsBrowse);
    DoAfterCancel();
}

void TTabelaBazy::Delete() {
    SprawdzOtwarcie();
    if (FState == dsInsert) return Cancel();
    if (IsEmpty()) ZglosBladFmt(u"tabela %s jest pusta", {TableName});
    SprawdzZmiane();
    // Details are stored while their master's key can still be read.
    ZakonczEdycjeDetali();
    DoBeforeDelete();
    WDostepieDoRekordu([&] { WykonajNaRekordzie({u"delete from "_s + TableName}); });
    FWiersze.erase(FWiersze.begin() + FBiezacy);
    Stan(FBiezacy);
    UstawStan(dsBrowse);
    Przejdz(FBiezacy, false, false);
    DoAfterDelete();
}

void TTabelaBazy::RefreshRecord() {
    ZakonczEdycje();
    if (IsEmpty()) return;
    WDostepieDoRekordu([&] { WczytajRekord(); });
    PoZmianie();
}

// ---- Statements

// A table without any key knows its records by all that can be compared.
std::vector<int> TTabelaBazy::NumeryKlucza() const {
    // The order of choice is KeyFields, the identity column, KluczGlowny(), then the columns other
    // than blobs and long texts. The last choice may match twin records, which StrictUpdate
    // reports.
    const auto kolumny = KolumnyZapytania();
    const auto tozsamosc = std::ranges::find(kolumny, ftAutoInc, &TKolumnaBazy::Typ);
    if (KeyFields.isEmpty() && tozsamosc != kolumny.end()) return {int(tozsamosc - kolumny.begin())};
    std::vector<int> numery;
    for (const QString& pole : KeyFields.isEmpty() ? KluczGlowny() : KeyFields.split(u';', Qt::SkipEmptyParts))
        numery.push_back(NrPola(pole.trimmed()));
    if (!numery.empty()) return numery;
    for (int nr = 0; nr < std::ssize(kolumny); ++nr)
        if (kolumny[nr].Typ != ftBlob && !JestDlugimTekstem(kolumny[nr].Typ)) numery.push_back(nr);
    return numery;
}

// By the values that the record had when it was read.
QString TTabelaBazy::WarunekRekordu(TTekstZWartosciami& tekst) const {
    QStringList warunki;
    for (const int nr : NumeryKlucza()) {
        // Taken from FWiersze, not FBufor: a key changed from 5 to 6 must still be searched as 5.
        // Null needs "is null", as "= null" matches nothing.
        const TVariant& wartosc = FWiersze[FBiezacy][nr];
        warunki +=
            FKolumny[nr].Nazwa + (wartosc.Pusty() ? u" is null"_s : u'=' + tekst.Dodaj(FKolumny[nr].Typ, wartosc));
    }
    // Without a condition the statement would touch the whole table.
    if (warunki.isEmpty()) ZglosBladFmt(u"tabela %s nie ma klucza", {TableName});
    return u" where "_s + warunki.join(u" and ");
}

void TTabelaBazy::Wstaw() {
    const QStringList polaMastera = MasterFields.split(u';'), polaDetalu = DetailFields.split(u';', Qt::SkipEmptyParts);
    // Pairs go by position: "a;b" and "x;y" fill x from a and y from b, unless already set.
    // SetFieldValue adds the column to FZmienione, so this must precede the loop below.
    for (qsizetype nr = 0; FMaster && nr < std::min(polaMastera.size(), polaDetalu.size()); ++nr)
        if (FieldValue(polaDetalu[nr].trimmed()).Pusty())
            SetFieldValue(polaDetalu[nr].trimmed(), FMaster->FieldValue(polaMastera[nr].trimmed()));

    TTekstZWartosciami tekst;
    QStringList pola, wartosci;
    for (const int nr : FZmienione) {
        if (FKolumny[nr].Typ == ftAutoInc) continue;
        pola += FKolumny[nr].Nazwa;
        wartosci += tekst.Dodaj(FKolumny[nr].Typ, FBufor[nr]);
    }
    tekst.Sql = pola.isEmpty()
        ? Format(u"insert into %s default values", {TableName})
        : Format(u"insert into %s (%s) values (%s)", {TableName, pola.join(u','), wartosci.join(u',')});
    const auto tozsamosc = std::ranges::find(FKolumny, ftAutoInc, &TKolumnaBazy::Typ);
    if (tozsamosc != FKolumny.end()) {
        // Sent in one batch with the insert, because scope_identity() answers for the current
        // scope only.
        tekst.Sql += Format(u";\r\nset :%s=scope_identity()", {ParametrNowegoId});
        tekst.Parametry.push_back({ParametrNowegoId.toString(), ftInteger, ptOutput});
    }
    const auto polecenie = tekst.Przygotuj(Polaczenie());
    polecenie->Execute();
    // Post copies FBufor into the row, which gives details and later conditions the new key.
    if (tozsamosc != FKolumny.end())
        FBufor[tozsamosc - FKolumny.begin()] = polecenie->FindParam(ParametrNowegoId)->Wartosc;
}

void TTabelaBazy::Zmien() {
    if (FZmienione.empty()) return;
    TTekstZWartosciami tekst;
    QStringList przypisania;
    for (const int nr : FZmienione)
        przypisania += FKolumny[nr].Nazwa + u'=' + tekst.Dodaj(FKolumny[nr].Typ, FBufor[nr]);
    tekst.Sql = Format(u"update %s set %s", {TableName, przypisania.join(u',')});
    WykonajNaRekordzie(std::move(tekst));
}

void TTabelaBazy::WykonajNaRekordzie(TTekstZWartosciami tekst) {
    tekst.Sql += WarunekRekordu(tekst);
    const int wierszy = tekst.Przygotuj(Polaczenie())->Execute();
    // 0 means that the record is gone or its key has changed, more than 1 that the key is not
    // unique. Without StrictUpdate both pass unreported.
    if (wierszy != 1 && Options.StrictUpdate) ZglosBladFmt(u"Update failed. Found %d records", {wierszy});
}

void TTabelaBazy::WczytajRekord() {
    TTekstZWartosciami tekst = Options.FullRefresh ? Zapytanie(false) : TTekstZWartosciami();
    tekst.Sql = Options.FullRefresh ? Format(u"select * from (%s) as r", {tekst.Sql}) : u"select * from "_s + TableName;
    tekst.Sql += WarunekRekordu(tekst);
    const auto wynik = tekst.Przygotuj(Polaczenie());
    wynik->Open();
    if (wynik->RecordCount() != 1) {
        if (Options.StrictUpdate) ZglosBladFmt(u"Refresh failed. Found %d records", {wynik->RecordCount()});
        return;
    }
    // FullRefresh repeats the set's own query, so positions agree. The plain select is matched by
    // name, and a column that the table lacks keeps its old value.
    for (size_t nr = 0; nr < FIleKolumnZapytania; ++nr)
        if (const int wWyniku = Options.FullRefresh ? int(nr) : NrONazwie(wynik->Kolumny(), FKolumny[nr].Nazwa);
            wWyniku >= 0)
            FWiersze[FBiezacy][nr] = wynik->Wiersz()[wWyniku];
    Wylicz();
}
