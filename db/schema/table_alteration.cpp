/*
 * Builds and runs the SQL Server statements that make a table from its template or bring an
 * existing one in line with it. Utworz serves a new table; Zastosuj takes the differences found by
 * PorownajZWzorcem and works through the columns before the indexes. An index dropped on the way
 * moves from FStojace to FUsuniete, and at the end Zastosuj makes those still waiting there anew,
 * from their definitions in the template. A change of type or size carries the values over in
 * KolumnaTymczasowa, and OdzyskajKolumneTymczasowa puts them back when such a change was left half
 * done.
 */
#include "db/schema/table_alteration.h"
#include "base/system/log_file.h"
#include "base/text/text_changes.h"
#include "db/driver/direct_calls.h"
#include "db/driver/error_numbers.h"
#include "db/schema/column_types.h"

namespace {

bool MaKolumne(const TIndexDef& indeks, const QString& kolumna) {
    return NazwyPolIndeksu(indeks).contains(kolumna, Qt::CaseInsensitive);
}

}  // namespace

// FStojace copies from the member FTablica, not from the parameter, which is already moved from by
// then; this needs FTablica declared before it. The connection and the template are held by
// reference and must outlive the object.
TPrzerobkaTablicy::TPrzerobkaTablicy(
    TPolaczenieBazy& polaczenie, TWzorzecTablicy tablica, const TWzorzecTablicy& wzorzec, bool tworzIdentity)
    : FPolaczenie(polaczenie), FTablica(std::move(tablica)), FWzorzec(wzorzec), FTworzIdentity(tworzIdentity),
      FStojace(FTablica.IndexDefs) {}

// Puts the table's name before the caller's arguments, so a pattern names the table first or,
// where the order differs, uses numbered places such as %0:s.
void TPrzerobkaTablicy::Wykonaj(QStringView wzor, TStale dane) {
    std::vector<TStala> wszystkie{FTablica.TableName};
    wszystkie.insert(wszystkie.end(), dane.begin(), dane.end());
    WykonajWprost(FPolaczenie, Format(wzor, wszystkie));
}

QString TPrzerobkaTablicy::Definicja(const TFieldDef& pole, bool nowa) const {
    QString tekst = Format(u"%s %s", {pole.Name, TypKolumny(pole.DataType).SQL});
    if (JestNapisem(pole.DataType)) tekst += Format(u"(%d) COLLATE Polish_CS_AS", {pole.Size});
    if (JestMemo(pole.DataType)) tekst += u" COLLATE Polish_CI_AS"_s;
    // IDENTITY can be given when a column is added, but ALTER COLUMN does not take it, so callers
    // that alter pass nowa = false.
    if (pole.DataType == ftAutoInc && nowa && FTworzIdentity) tekst += u" IDENTITY (1,1)"_s;
    return tekst;
}

void TPrzerobkaTablicy::Utworz() {
    // The template's first index becomes the primary key, whatever its options say; the others
    // become ordinary indexes. Without indexes klucz stays empty, matches no column, and the table
    // gets no key.
    const TIndexDef klucz = FWzorzec.IndexDefs.empty() ? TIndexDef() : FWzorzec.IndexDefs.front();
    QStringList kolumny;
    for (const TFieldDef& pole : FWzorzec.FieldDefs)
        kolumny +=
            Definicja(pole, true) + (pole.Required() || MaKolumne(klucz, pole.Name) ? u" NOT NULL"_s : QString());
    Wykonaj(u"CREATE TABLE %s (%s)", {kolumny.join(u',')});
    if (!klucz.Fields.isEmpty()) DodajKluczGlowny(klucz);
    for (size_t nr = 1; nr < FWzorzec.IndexDefs.size(); ++nr)
        UtworzZwyklyIndeks(FWzorzec.IndexDefs[nr]);
}

void TPrzerobkaTablicy::Zastosuj(const TRozniceTablicy& roznice) {
    const auto naDuzyObiekt = [](const TZmianaPola& zmiana) {
        return zmiana.KodZmiany == bptInnyTyp && (zmiana.TypPola == ftBlob || JestMemo(zmiana.TypPola));
    };
    // Runs at most once, and before the columns are touched, when at least one of them turns into
    // a blob or a memo.
    if (std::ranges::any_of(roznice.Pola, naDuzyObiekt)) Wykonaj(u"alter table %s rebuild", {});
    // Columns go first: a new index may need a column that is added here, and changing a column
    // drops the indexes on it.
    for (const TZmianaPola& zmiana : roznice.Pola)
        ZmienPole(zmiana);
    for (const TZmianaInd& zmiana : roznice.Indeksy)
        ZmienIndeks(zmiana);
    // The loop runs over a copy because UtworzIndeks erases from FUsuniete. An index that the
    // template does not know stays dropped.
    for (const TIndexDef& usuniety : std::vector(FUsuniete))
        if (const TIndexDef* indeks = ZnajdzIndeksTablicy(FWzorzec.IndexDefs, usuniety.Name, FTablica.TableName))
            UtworzIndeks(*indeks);
}

// ---- Columns

void TPrzerobkaTablicy::ZmienPole(const TZmianaPola& zmiana) {
    const TFieldDef pole{zmiana.NazwaPola, zmiana.TypPola, zmiana.RozmiarPola};
    switch (zmiana.KodZmiany) {
    case bptBrakPola: return DodajKolumne(pole, zmiana.Wymagane);
    case bptInnyTyp:
    case bptPoleZaMale:
    case bptPoleZaDuze: return PrzepiszKolumne(pole, zmiana);
    case bptZbednePole:
        // The server refuses to drop a column that an index or a default constraint still uses, so
        // both go first.
        UsunIndeksyKolumny(pole.Name);
        UsunDomyslna(pole.Name);
        return UsunKolumne(pole.Name);
    default:
        // Here the type and size already fit and at most the requirement differs. With no word on
        // nullability in the statement, the server makes the column nullable under the usual ANSI
        // settings.
        if (!zmiana.ZmianaWymagalnosci) return;
        UsunIndeksyKolumny(pole.Name);
        Wykonaj(u"ALTER TABLE %s ALTER COLUMN %s %s",
            {Definicja(pole, false), zmiana.Wymagane ? u"not null"_s : QString()});
    }
}

// An identity fills itself.
void TPrzerobkaTablicy::DodajKolumne(const TFieldDef& pole, bool wymagana) {
    // Rows that already exist need a value in a NOT NULL column, and the default gives them one.
    // Its constraint stays on the column and must go through UsunDomyslna before the column can be
    // dropped.
    if (wymagana && pole.DataType != ftAutoInc)
        Wykonaj(
            u"ALTER TABLE %s ADD %s not null DEFAULT %s", {Definicja(pole, true), TypKolumny(pole.DataType).Domyslna});
    else
        Wykonaj(u"ALTER TABLE %s ADD %s", {Definicja(pole, true)});
}

// Copies the values, converted, to the temporary column, drops the old column, adds it in its new
// form and copies them back, so the column ends up last in the table. From String 50 to 20 the
// value is CAST(... AS VARCHAR(20)), which cuts longer text, where a plain assignment would stop
// with an error.
void TPrzerobkaTablicy::PrzepiszKolumne(const TFieldDef& pole, const TZmianaPola& zmiana) {
    const QString wartosc = zmiana.KodZmiany == bptInnyTyp ? WartoscWInnymTypie({pole.Name, zmiana.PoprzTyp}, pole)
        : zmiana.KodZmiany == bptPoleZaDuze                ? Format(u"CAST(%s AS VARCHAR(%d))", {pole.Name, pole.Size})
                                                           : pole.Name;
    UsunIndeksyKolumny(pole.Name);
    UsunDomyslna(pole.Name);
    Wykonaj(u"ALTER TABLE %s ADD %s", {Definicja({KolumnaTymczasowa.toString(), pole.DataType, pole.Size}, false)});
    Wykonaj(u"UPDATE %s SET %s=%s", {KolumnaTymczasowa, wartosc});
    UsunKolumne(pole.Name);
    // Added as nullable, since no row has its value yet; NOT NULL follows once the values are
    // back.
    DodajKolumne(pole, false);
    OddajWartosci(pole.Name);
    if (zmiana.Wymagane) Wykonaj(u"ALTER TABLE %s ALTER COLUMN %s not null", {Definicja(pole, false)});
}

// The condition is glued on as it stands, so it has to bring its own leading space; an empty one
// means all rows.
void TPrzerobkaTablicy::OddajWartosci(const QString& kolumna, QStringView warunek) {
    Wykonaj(u"UPDATE %s SET %s=%s%s", {kolumna, KolumnaTymczasowa, warunek});
    UsunDomyslna(KolumnaTymczasowa.toString());
    UsunKolumne(KolumnaTymczasowa.toString());
}

// Columns are converted in the template's order, and a new one goes to the end of the table. So the owner of the values
// stands behind the temporary column, or else is the first of the template that is not yet as it should be.
bool TPrzerobkaTablicy::OdzyskajKolumneTymczasowa() {
    // FTablica must contain the temporary column, as the pointer is used without a test.
    const TFieldDef* tymczasowa = FTablica.ZnajdzPole(KolumnaTymczasowa);
    const auto pasuje = [&](const TFieldDef& pole) { return PorownajKolumny(*tymczasowa, pole) == bptBezBledu; };
    if (tymczasowa != &FTablica.FieldDefs.back()) {
        const TFieldDef& dodanaPonownie = *std::next(tymczasowa);
        if (!pasuje(dodanaPonownie)) return false;
        // The break came after the column had been added again. Rows that already have a value
        // keep it, and the rest are filled from the temporary column.
        OddajWartosci(dodanaPonownie.Name, Format(u" WHERE %s IS NULL", {dodanaPonownie.Name}));
        return true;
    }
    for (const TFieldDef& pole : FWzorzec.FieldDefs) {
        const TFieldDef* dawna = FTablica.ZnajdzPole(pole.Name);
        if (dawna && PorownajKolumny(*dawna, pole) == bptBezBledu) continue;
        // The temporary column has the type and size of the column it was made for. If they do not
        // fit this candidate the owner is unknown, and nothing is changed.
        if (!pasuje(pole)) return false;
        if (dawna) {  // it still has all its values
            UsunKolumne(KolumnaTymczasowa.toString());
        } else {
            DodajKolumne(pole, false);
            OddajWartosci(pole.Name);
        }
        return true;
    }
    return false;
}

// DodajKolumne gives its default constraints no name, so the server makes one up, and it has to be
// looked up in the catalogue. Without a constraint @cmd stays null and nothing is run.
void TPrzerobkaTablicy::UsunDomyslna(const QString& kolumna) {
    Wykonaj(u"declare @cmd nvarchar(255)\rselect @cmd = 'alter table [' + t.name + '] drop constraint [' + d.name + "
            "']'from sys.all_columns c\rinner join sys.tables t on c.object_id = t.object_id and t.name = '%s' and "
            "c.name = '%s'\rinner join sys.default_constraints d on c.default_object_id = d.object_id\rif @cmd is not "
            "null exec sp_executesql @cmd",
        {PodwojApostrofy(kolumna)});
}

// Indexes named QVCI_... are the customer's own: no template knows them, and they go only when they are in the way.
void TPrzerobkaTablicy::UsunKolumne(const QString& kolumna) {
    // Each failed pass drops the one index named in the error and tries again, so several such
    // indexes go one by one. Any other error leaves the loop.
    for (;;) {
        try {
            return Wykonaj(u"ALTER TABLE %s DROP COLUMN %s", {kolumna});
        } catch (const EBladSterownika& blad) {
            const qsizetype miejsce = blad.Message.indexOf(u"index 'QVCI_", 0, Qt::CaseInsensitive);
            if (blad.Numer != BladKolumnaWUzyciu || miejsce < 0) throw;
            // From "... index 'QVCI_Kod' ..." the part between the first two apostrophes is taken:
            // QVCI_Kod.
            const QString indeks = blad.Message.sliced(miejsce).section(u'\'', 1, 1);
            Wykonaj(u"drop index %s.%s", {indeks});
            DopiszDoLoguFmt(u"Usunięto indeks %s na tabeli %s w bazie danych.", {indeks, FTablica.TableName});
        }
    }
}

// ---- Indexes

void TPrzerobkaTablicy::ZmienIndeks(const TZmianaInd& zmiana) {
    // UsunIndeks gets a copy, because it erases from FStojace the very element that dawny points
    // to.
    if (const TIndexDef* dawny = ZnajdzIndeksTablicy(FStojace, zmiana.NazwaInd, FTablica.TableName))
        UsunIndeks(TIndexDef(*dawny), true);
    if (zmiana.KodZmiany == bptZbednyIndeks) return;

    QStringList pola;
    for (const TPoleIndeksu& pole : zmiana.PolaInd) {
        pola.append(pole.NazwaPola);
        // UtworzIndeks may have to set the key's columns to NOT NULL, which an index on them would
        // block. Those dropped here come back at the end of Zastosuj.
        if (zmiana.OpcjeInd.testFlag(ixPrimary)) UsunIndeksyKolumny(pole.NazwaPola, true);
    }
    UtworzIndeks({zmiana.NazwaInd, pola.join(u';'), zmiana.OpcjeInd});
}

void TPrzerobkaTablicy::UsunIndeksyKolumny(const QString& kolumna, bool mimoBledow) {
    for (const TIndexDef& indeks : std::vector(FStojace))
        if (MaKolumne(indeks, kolumna)) UsunIndeks(indeks, mimoBledow);
}

// A primary key is a constraint and cannot be removed by DROP INDEX. With mimoBledow a failed drop
// counts as done, and the index changes lists all the same.
void TPrzerobkaTablicy::UsunIndeks(const TIndexDef& indeks, bool mimoBledow) {
    try {
        if (indeks.Options.testFlag(ixPrimary))
            Wykonaj(u"ALTER TABLE %s DROP CONSTRAINT %s", {indeks.Name});
        else
            Wykonaj(u"DROP INDEX %s.%s", {indeks.Name});
    } catch (const EBladSterownika&) {
        if (!mimoBledow) throw;
    }
    FUsuniete.push_back(indeks);
    std::erase(FStojace, indeks);
}

void TPrzerobkaTablicy::UtworzIndeks(const TIndexDef& indeks) {
    // Taken off the list so that the last loop of Zastosuj does not make it a second time. The
    // template's nameless key finds the dropped PK_... here.
    if (const TIndexDef* dawny = ZnajdzIndeksTablicy(FUsuniete, indeks.Name, FTablica.TableName))
        std::erase(FUsuniete, TIndexDef(*dawny));
    if (!indeks.Options.testFlag(ixPrimary)) return UtworzZwyklyIndeks(indeks);

    for (const QString& nazwa : NazwyPolIndeksu(indeks)) {
        const TFieldDef* weWzorcu = FWzorzec.ZnajdzPole(nazwa);
        // FTablica still shows the table as it was before the first statement, so a column added
        // since then counts as not required.
        const TFieldDef* dawna = FTablica.ZnajdzPole(nazwa);
        // One that is required already keeps its definition, which may be wider than the template's.
        if (weWzorcu && !(dawna && dawna->Required()))
            Wykonaj(u"ALTER TABLE %s ALTER COLUMN %s NOT NULL", {Definicja(*weWzorcu, false)});
    }
    DodajKluczGlowny(indeks);
}

void TPrzerobkaTablicy::UtworzZwyklyIndeks(const TIndexDef& indeks) {
    // The direction applies to each column: "Kod;Nr" with ixDescending gives "Kod DESC,Nr DESC".
    const QString kierunek = indeks.Options.testFlag(ixDescending) ? u" DESC"_s : u" ASC"_s;
    Wykonaj(u"CREATE %1:sINDEX %2:s ON %0:s(%3:s)",
        {indeks.Options.testFlag(ixUnique) ? u"UNIQUE "_s : QString(), indeks.Name,
            NazwyPolIndeksu(indeks).join(kierunek + u',') + kierunek});
}

// The index's own name is not used. Table Faktury gets PK_Faktury, a name by which IndeksZWiersza
// knows the key when it is read back.
void TPrzerobkaTablicy::DodajKluczGlowny(const TIndexDef& indeks) {
    Wykonaj(u"ALTER TABLE %0:s ADD CONSTRAINT PK_%0:s PRIMARY KEY (%1:s)", {NazwyPolIndeksu(indeks).join(u',')});
}
