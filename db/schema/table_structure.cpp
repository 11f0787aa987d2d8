/*
 * Reads the columns and indexes of a table from the server into the form of a template, and lists
 * how they differ from the real template. CzytajStruktureTablicy joins the columns of an empty
 * query, the correction for old types and the indexes from sp_helpindex. PorownajZWzorcem then
 * gives two lists, each entry with a code, the wanted definition and a text for people;
 * TPrzerobkaTablicy works from the codes. Names are matched without regard to case throughout, and
 * primary keys are paired by the rules of ZnajdzIndeksTablicy.
 */
#include "db/schema/table_structure.h"
#include "base/text/text_changes.h"
#include "db/driver/direct_calls.h"

namespace {

bool RowneNazwy(QStringView a, QStringView b) { return a.compare(b, Qt::CaseInsensitive) == 0; }
bool JestNazwaKlucza(const QString& nazwa) { return nazwa.startsWith(u"PK_", Qt::CaseInsensitive); }

// Columns marked here fail the type comparison with a memo or blob of the template, get the code
// bptInnyTyp and are then rewritten by PrzepiszKolumne.
void OznaczStareTypy(TPolaczenieBazy& polaczenie, TWzorzecTablicy& tablica) {
    // This compares text, which is right as long as the major version has two digits: "08" < "09"
    // < "10".
    const bool zeSchema = polaczenie.ServerVersion() >= u"09"_s;
    const auto stare = OtworzWprost(polaczenie,
        Format(u"select COLUMN_NAME,DATA_TYPE,COLLATION_NAME from information_schema.columns where table_name='%s' and "
               "data_type in ('text','image')%s",
            {PodwojApostrofy(tablica.TableName), zeSchema ? u" and table_schema=schema_name()"_s : QString()}));
    for (; !stare->Eof(); stare->Next()) {
        const QString nazwa = stare->Wiersz()[0].JakoTekst();
        const auto pole =
            std::ranges::find_if(tablica.FieldDefs, [&](const TFieldDef& p) { return RowneNazwy(p.Name, nazwa); });
        if (pole != tablica.FieldDefs.end())
            pole->DataType = ftString;
        else if (zeSchema)
            ZglosBlad(u"TQVMSSQLDataSet.InitFieldDefs: brak pola "_s + nazwa);
    }
}

TIndexDef IndeksZWiersza(const TZapytanieBazy& wiersze) {
    const auto tekst = [&](QStringView kolumna) {
        const int nr = NrONazwie(wiersze.Kolumny(), kolumna);
        if (nr < 0) ZglosBladFmt(u"brak pola o nazwie: %s", {kolumna});
        return wiersze.Wiersz()[nr].JakoTekst();
    };
    TIndexDef indeks{tekst(u"INDEX_NAME"), tekst(u"INDEX_KEYS")};
    // The key is known by its name alone; the server's description is used for uniqueness.
    indeks.Options.setFlag(
        ixPrimary, JestNazwaKlucza(indeks.Name) || indeks.Name.endsWith(u"_primaryKey", Qt::CaseInsensitive));
    indeks.Options.setFlag(ixUnique, tekst(u"INDEX_DESCRIPTION").contains(u"UNIQUE", Qt::CaseInsensitive));
    // Must be read before the next step removes the marks. "Data(-), Nr" sets ixDescending and
    // leaves the fields "Data;Nr"; one descending column is enough to mark the whole index.
    indeks.Options.setFlag(ixDescending, indeks.Fields.contains(u"(-)"));
    indeks.Fields.remove(u"(-)"_s).replace(u", "_s, u";"_s);
    return indeks;
}

// ---- Comparing

QString NazwaTypuPola(TTypPolaBazy typ) {
    static const QMap<TTypPolaBazy, QString> nazwy = {{ftString, u"String"_s}, {ftSmallint, u"SmallInt"_s},
        {ftInteger, u"Integer"_s}, {ftWord, u"Word"_s}, {ftBoolean, u"Boolean"_s}, {ftFloat, u"Float"_s},
        {ftCurrency, u"Currency"_s}, {ftDate, u"Date"_s}, {ftTime, u"Time"_s}, {ftDateTime, u"DateTime"_s},
        {ftAutoInc, u"AutoInc"_s}, {ftBlob, u"Blob"_s}, {ftMemo, u"Memo"_s}, {ftFmtMemo, u"FmtMemo"_s},
        {ftWideString, u"WideString"_s}, {ftLargeint, u"LargeInt"_s}, {ftWideMemo, u"WideMemo"_s}};
    // The names go into descriptions, so a type that is not in the map does no harm beyond a vague
    // text.
    return nazwy.value(typ, u"Unknown"_s);
}

// Maps types whose difference should not lead to a conversion to one of them. A plain integer
// column thus fits an ftAutoInc field, whether it has IDENTITY or not.
TTypPolaBazy TypDoPorownania(TTypPolaBazy typ) {
    constexpr int TypXMLSterownika = 40;
    if (typ == ftAutoInc) return ftInteger;
    if (typ == ftWideString) return ftString;
    if (typ == ftWideMemo) return ftMemo;
    return int(typ) == TypXMLSterownika ? ftFmtMemo : typ;
}

QString OpisKolumny(TBladPolaTablicy kod, const TFieldDef& pole) {
    return OpisBleduPolaTablicy(kod) + Format(u"%s (%s,%d)", {pole.Name, NazwaTypuPola(pole.DataType), pole.Size});
}

// No primary key takes a column that may be empty, whatever the template says of that column.
bool JestWymagana(const TFieldDef& pole, const TWzorzecTablicy& wzorzec) {
    return pole.Required() || std::ranges::any_of(wzorzec.IndexDefs, [&](const TIndexDef& indeks) {
        return indeks.Options.testFlag(ixPrimary) && NazwyPolIndeksu(indeks).contains(pole.Name, Qt::CaseInsensitive);
    });
}

// Describes the step from the table's column, null when there is none, to the template's. TypPola
// and RozmiarPola are what is wanted, PoprzTyp what the table has now. The code may be bptBezBledu
// while ZmianaWymagalnosci is set, so callers must look at both.
TZmianaPola ZmianaKolumny(const TFieldDef* wTablicy, const TFieldDef& pole, bool wymagana) {
    TZmianaPola zmiana{
        .NazwaPola = pole.Name, .TypPola = pole.DataType, .RozmiarPola = pole.Size, .Wymagane = wymagana};
    if (!wTablicy) {
        zmiana.KodZmiany = bptBrakPola;
        zmiana.OpisZmiany = OpisKolumny(bptBrakPola, pole);
        return zmiana;
    }
    zmiana.PoprzTyp = wTablicy->DataType;
    zmiana.KodZmiany = PorownajKolumny(*wTablicy, pole);
    // The table's form comes first and the template's second, as in "Nazwa (String,50) zamiast
    // (String,20)".
    if (zmiana.KodZmiany != bptBezBledu)
        zmiana.OpisZmiany = OpisKolumny(zmiana.KodZmiany, *wTablicy)
            + Format(u" zamiast (%s,%d)", {NazwaTypuPola(pole.DataType), pole.Size});
    // The requirement of an ftAutoInc field is not compared, so it leads to no change by itself.
    zmiana.ZmianaWymagalnosci = pole.DataType != ftAutoInc && wTablicy->Required() != wymagana;
    if (zmiana.ZmianaWymagalnosci)
        zmiana.OpisZmiany += (zmiana.OpisZmiany.isEmpty() ? pole.Name + u": "_s : u", "_s) + u"zmiana wymagalności"_s;
    return zmiana;
}

TListaZmianPol ZmianyKolumn(const TWzorzecTablicy& tablica, const TWzorzecTablicy& wzorzec) {
    TListaZmianPol zmiany;
    // Surplus columns head the list, and Zastosuj keeps that order, so they are dropped before
    // others are added or changed. A leftover temporary column counts as surplus too, and applying
    // the list drops it with any values in it.
    for (const TFieldDef& pole : tablica.FieldDefs)
        if (!wzorzec.ZnajdzPole(pole.Name))
            zmiany.push_back(
                {pole.Name, pole.DataType, pole.Size, bptZbednePole, OpisKolumny(bptZbednePole, pole), pole.DataType});
    for (const TFieldDef& pole : wzorzec.FieldDefs) {
        TZmianaPola zmiana = ZmianaKolumny(tablica.ZnajdzPole(pole.Name), pole, JestWymagana(pole, wzorzec));
        if (zmiana.KodZmiany != bptBezBledu || zmiana.ZmianaWymagalnosci) zmiany.push_back(std::move(zmiana));
    }
    return zmiany;
}

// A primary key is unique, also where a template does not say so.
TIndexOptions OpcjeDoPorownania(const TIndexDef& indeks) {
    // Options outside these three are ignored. A table's key with ixPrimary and ixUnique therefore
    // equals a template's key that has just ixPrimary.
    const TIndexOptions opcje = indeks.Options & (ixPrimary | ixUnique | ixDescending);
    return opcje.testFlag(ixPrimary) ? opcje | ixUnique : opcje;
}

QString OpisPolIOpcji(const TIndexDef& indeks) {
    return Format(u"(\"%s\",[%s])", {indeks.Fields, OpcjeIndeksuJakoTekst(indeks.Options)});
}

TListaZmianInd ZmianyIndeksow(const TWzorzecTablicy& tablica, const TWzorzecTablicy& wzorzec) {
    TListaZmianInd zmiany;
    // The types and sizes of an index's fields come from the template. A field it lacks, as may
    // happen with a surplus index, gets ftUnknown and size 0.
    const auto dodaj = [&](const TIndexDef& indeks, TBladPolaTablicy kod, const QString& opis) {
        TPolaIndeksu pola;
        for (const QString& nazwa : NazwyPolIndeksu(indeks)) {
            const TFieldDef* pole = wzorzec.ZnajdzPole(nazwa);
            pola.push_back({nazwa, pole ? pole->DataType : ftUnknown, pole ? pole->Size : 0});
        }
        zmiany.push_back({indeks.Name, pola, indeks.Options, kod, OpisBleduPolaTablicy(kod) + opis});
    };
    // Surplus indexes come before new and changed ones, so Zastosuj drops the old ones first.
    for (const TIndexDef& indeks : tablica.IndexDefs)
        if (!ZnajdzIndeksTablicy(wzorzec.IndexDefs, indeks.Name, tablica.TableName))
            dodaj(indeks, bptZbednyIndeks, indeks.Name + u' ' + OpisPolIOpcji(indeks));
    for (const TIndexDef& indeks : wzorzec.IndexDefs) {
        if (NazwyPolIndeksu(indeks).isEmpty()) ZglosBladFmt(u"brak zdefiniowanych pól w indeksie %s", {indeks.Name});
        const TIndexDef* jest = ZnajdzIndeksTablicy(tablica.IndexDefs, indeks.Name, tablica.TableName);
        if (!jest) {
            dodaj(indeks, bptBrakIndeksu, indeks.Name + u' ' + OpisPolIOpcji(indeks));
            continue;
        }
        // The table's list is already in the form "A;B"; the template's is trimmed and joined
        // again to match, so "A; B;" is equal to it. The order of fields counts: "B;A" is another
        // index.
        const bool innePola = !RowneNazwy(jest->Fields, NazwyPolIndeksu(indeks).join(u';'));
        if (innePola || OpcjeDoPorownania(*jest) != OpcjeDoPorownania(indeks))
            dodaj(indeks, innePola ? bptInnePolaIndeksu : bptInneOpcjeIndeksu,
                Format(u"%s: %s zamiast %s", {jest->Name, OpisPolIOpcji(*jest), OpisPolIOpcji(indeks)}));
    }
    return zmiany;
}

}  // namespace

TFieldDef DefinicjaPolaKolumny(const TKolumnaBazy& kolumna) {
    return {kolumna.Nazwa, kolumna.Typ, kolumna.Rozmiar, kolumna.Wymagana ? faRequired : TFieldAttributes()};
}

TWzorzecTablicy CzytajStruktureTablicy(TPolaczenieBazy& polaczenie, const QString& tablica) {
    TWzorzecTablicy struktura{tablica};
    // The condition is never true, so the answer carries the descriptions of the columns and no
    // rows.
    const auto pusta = OtworzWprost(polaczenie, Format(u"select * from %s where 0=1", {tablica}));
    for (const TKolumnaBazy& kolumna : pusta->Kolumny())
        struktura.FieldDefs.push_back(DefinicjaPolaKolumny(kolumna));
    OznaczStareTypy(polaczenie, struktura);
    struktura.IndexDefs = CzytajIndeksyTablicy(polaczenie, tablica);
    return struktura;
}

std::vector<TIndexDef> CzytajIndeksyTablicy(TPolaczenieBazy& polaczenie, const QString& tablica) {
    constexpr int BrakWierszy = 34, BrakWynikow = 38;
    std::unique_ptr<TZapytanieBazy> wiersze;
    try {
        wiersze = OtworzWprost(polaczenie, Format(u"exec sp_helpindex \"%s\"", {PodwojZnak(u'"', tablica)}));
    } catch (const EBladSterownika& blad) {  // the server gives no result for a table without indexes
        // These errors mean an empty list of indexes; all others go on to the caller.
        if (blad.Numer == BrakWierszy || blad.Numer == BrakWynikow
            || blad.Message.contains(u"sql statement doesn't return rows", Qt::CaseInsensitive))
            return {};
        throw;
    }
    std::vector<TIndexDef> indeksy;
    for (; !wiersze->Eof(); wiersze->Next())
        if (TIndexDef indeks = IndeksZWiersza(*wiersze); !indeks.Name.startsWith(u"QVCI_", Qt::CaseInsensitive))
            indeksy.push_back(std::move(indeks));
    return indeksy;
}

// A key may be sought from either side. For table Faktury an empty name finds PK_Faktury or
// Faktury_primaryKey, PK_Faktury finds a nameless index, and Faktury_primaryKey finds whichever
// has ixPrimary. The first match wins. The pointer leads into the given vector and is good until
// that changes.
const TIndexDef* ZnajdzIndeksTablicy(
    const std::vector<TIndexDef>& indeksy, const QString& nazwa, const QString& tablica) {
    const QString nazwaKlucza = tablica + u"_primaryKey"_s;
    const auto miejsce = std::ranges::find_if(indeksy, [&](const TIndexDef& indeks) {
        return RowneNazwy(indeks.Name, nazwa)
            || (nazwa.isEmpty() && (JestNazwaKlucza(indeks.Name) || RowneNazwy(indeks.Name, nazwaKlucza)))
            || (RowneNazwy(nazwa, nazwaKlucza) && indeks.Options.testFlag(ixPrimary))
            || (JestNazwaKlucza(nazwa) && indeks.Name.isEmpty());
    });
    return miejsce == indeksy.end() ? nullptr : &*miejsce;
}

QStringList NazwyPolIndeksu(const TIndexDef& indeks) {
    QStringList nazwy = indeks.Fields.split(u';', Qt::SkipEmptyParts);
    for (QString& nazwa : nazwy)
        nazwa = nazwa.trimmed();
    return nazwy;
}

// Only strings have a size in the database.
TBladPolaTablicy PorownajKolumny(const TFieldDef& wTablicy, const TFieldDef& weWzorcu) {
    // String 50 in the table against 20 in the template gives bptPoleZaDuze, 20 against 50 gives
    // bptPoleZaMale. Whether a column is required is not judged here but in ZmianaKolumny.
    const TTypPolaBazy typ = TypDoPorownania(weWzorcu.DataType);
    if (TypDoPorownania(wTablicy.DataType) != typ) return bptInnyTyp;
    if (typ != ftString || wTablicy.Size == weWzorcu.Size) return bptBezBledu;
    return weWzorcu.Size < wTablicy.Size ? bptPoleZaDuze : bptPoleZaMale;
}

TRozniceTablicy PorownajZWzorcem(const TWzorzecTablicy& tablica, const TWzorzecTablicy& wzorzec) {
    return {ZmianyKolumn(tablica, wzorzec), ZmianyIndeksow(tablica, wzorzec)};
}
