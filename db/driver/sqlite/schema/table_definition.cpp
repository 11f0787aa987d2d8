#include "db/driver/sqlite/schema/table_definition.h"
#include "db/driver/error_numbers.h"
#include "db/driver/sqlite/values/storage.h"
#include <QJsonArray>
#include <QJsonDocument>
#include <QJsonObject>

namespace {

// In SQLite tables, indexes and triggers share their names. Declared ones hold no "$".
QString PrzyrostekIndeksu(const TDefinicjaIndeksu& indeks) { return u'$' + indeks.Nazwa; }
QString PrzyrostekIndeksuPustych(const TDefinicjaIndeksu& indeks) { return u'$' + indeks.Nazwa + u"$null"_s; }

QString TypSQLite(TTypPolaBazy typ) {
    switch (KlasaZapisu(typ)) {
    case kzCalkowita: return u"INTEGER"_s;
    case kzUlamek: return u"REAL"_s;
    case kzTekst: return u"TEXT"_s;
    default: return u"BLOB"_s;
    }
}

// For the server two Nulls are the same key, for SQLite they are not: a second index holds the rows that have one.
QString TekstIndeksuPustych(const TDefinicjaTabeli& tabela, const TDefinicjaIndeksu& indeks) {
    QStringList pola, puste;
    for (const TPoleIndeksuTabeli& pole : indeks.Pola) {
        const TDefinicjaKolumny& kolumna = *ZnajdzWgNazwy(tabela.Kolumny, pole.Nazwa);
        const QString nazwa = CytujNazwe(kolumna.Nazwa);
        pola.append(u"ifnull(%1,x'')%2"_s.arg(nazwa, kolumna.SlowoPorzadku()));
        if (!kolumna.Wymagana) puste.append(nazwa + u" IS NULL"_s);
    }
    if (puste.isEmpty()) return {};
    return u"CREATE UNIQUE INDEX %1 ON %2(%3) WHERE %4;"_s.arg(tabela.NazwaSQLite(PrzyrostekIndeksuPustych(indeks)),
        CytujNazwe(tabela.Nazwa), pola.join(u','), puste.join(u" OR "));
}

QJsonObject KolumnaJakoJson(const TDefinicjaKolumny& kolumna) {
    return {{u"nazwa"_s, kolumna.Nazwa}, {u"typ"_s, int(kolumna.Typ)}, {u"typSerwera"_s, kolumna.TypSerwera},
        {u"rozmiar"_s, kolumna.Rozmiar}, {u"wymagana"_s, kolumna.Wymagana}, {u"wielkosc"_s, kolumna.RozrozniaWielkosc},
        {u"domyslna"_s, kolumna.Domyslna}};
}

QJsonObject IndeksJakoJson(const TDefinicjaIndeksu& indeks) {
    QJsonArray pola;
    for (const TPoleIndeksuTabeli& pole : indeks.Pola)
        pola.append(QJsonObject{{u"nazwa"_s, pole.Nazwa}, {u"malejaco"_s, pole.Malejaco}});
    return {{u"nazwa"_s, indeks.Nazwa}, {u"rodzaj"_s, int(indeks.Rodzaj)}, {u"pola"_s, pola}};
}

void SprawdzKatalog(bool poprawny) {
    if (!poprawny) throw EBladSterownika(BladUszkodzonaBaza, u"katalog tabel w pliku bazy jest uszkodzony"_s);
}

int NumerDo(const QJsonValue& wartosc, int najwiekszy) {
    const int numer = wartosc.toInt(-1);
    SprawdzKatalog(numer >= 0 && numer <= najwiekszy);
    return numer;
}

TDefinicjaKolumny KolumnaZJson(const QJsonObject& json) {
    TDefinicjaKolumny kolumna;
    kolumna.Nazwa = json[u"nazwa"].toString();
    kolumna.Typ = TTypPolaBazy(NumerDo(json[u"typ"], ftWideMemo));
    kolumna.TypSerwera = json[u"typSerwera"].toString();
    kolumna.Rozmiar = json[u"rozmiar"].toInt();
    kolumna.Wymagana = json[u"wymagana"].toBool();
    kolumna.RozrozniaWielkosc = json[u"wielkosc"].toBool();
    kolumna.Domyslna = json[u"domyslna"].toString();
    return kolumna;
}

TDefinicjaIndeksu IndeksZJson(const QJsonObject& json, const TDefinicjaTabeli& tabela) {
    TDefinicjaIndeksu indeks{
        json[u"nazwa"].toString(), TRodzajIndeksuTabeli(NumerDo(json[u"rodzaj"], riKluczGlowny)), {}};
    for (const QJsonValue pole : json[u"pola"].toArray()) {
        indeks.Pola.push_back({pole[u"nazwa"].toString(), pole[u"malejaco"].toBool()});
        SprawdzKatalog(ZnajdzWgNazwy(tabela.Kolumny, indeks.Pola.back().Nazwa));
    }
    SprawdzKatalog(!indeks.Pola.empty());
    return indeks;
}

}  // namespace

TPlikBazy TDefinicjaTabeli::Plik() const { return TaSamaNazwa(Nazwa, NazwaTabeliBlokad) ? pbBlokad : pbGlowny; }

bool TDefinicjaTabeli::MaTozsamosc() const { return std::ranges::count(Kolumny, ftAutoInc, &TKolumnaBazy::Typ) > 0; }

QString TDefinicjaTabeli::NazwaSQLite(const QString& przyrostek) const {
    return QLatin1StringView(SchematyPlikow[Plik()]) + u'.' + CytujNazwe(Nazwa + przyrostek);
}

TOpisTabeli TDefinicjaTabeli::Opis() const { return {NazwaSQLite(), {Kolumny.begin(), Kolumny.end()}}; }

QString TDefinicjaTabeli::TekstTabeli(const QString& przyrostek) const {
    QStringList kolumny;
    for (const TDefinicjaKolumny& kolumna : Kolumny)
        kolumny.append(TekstKolumny(kolumna));
    return u"CREATE TABLE %1(%2) STRICT;"_s.arg(NazwaSQLite(przyrostek), kolumny.join(u", "));
}

QString TDefinicjaTabeli::TekstUsuniecia() const { return u"DROP TABLE IF EXISTS %1;"_s.arg(NazwaSQLite()); }

QString TDefinicjaTabeli::TekstKolumny(const TDefinicjaKolumny& kolumna) const {
    const QString nazwa = CytujNazwe(kolumna.Nazwa);
    QString tekst = nazwa + u' ' + TypSQLite(kolumna.Typ) + kolumna.SlowoPorzadku();
    if (kolumna.Typ == ftAutoInc) return tekst + u" PRIMARY KEY AUTOINCREMENT"_s;
    if (kolumna.Wymagana) tekst += u" NOT NULL"_s;
    if (!kolumna.Domyslna.isEmpty()) tekst += u" DEFAULT "_s + kolumna.Domyslna;
    // Few bytes settle it quickly; SQLite's own length of a text stops at a zero character. As on the server, blanks at
    // the end never make a text too long.
    if (kolumna.Rozmiar > 0)
        tekst += u" CONSTRAINT %1 CHECK (length(CAST(%2 AS BLOB))<=%3 OR qv_len(%2)<=%3)"_s.arg(
            CytujNazwe(Nazwa + u'.' + kolumna.Nazwa), nazwa, QString::number(kolumna.Rozmiar));
    return tekst;
}

QString TDefinicjaTabeli::TekstIndeksu(const TDefinicjaIndeksu& indeks) const {
    // SQLite keeps the rows themselves by their identity.
    if (indeks.Pola.size() == 1 && ZnajdzWgNazwy(Kolumny, indeks.Pola[0].Nazwa)->Typ == ftAutoInc) return {};

    QStringList pola;
    for (const TPoleIndeksuTabeli& pole : indeks.Pola)
        pola.append(CytujNazwe(pole.Nazwa) + (pole.Malejaco ? u" DESC"_s : QString()));
    const QString tekst =
        u"INDEX %1 ON %2(%3);"_s.arg(NazwaSQLite(PrzyrostekIndeksu(indeks)), CytujNazwe(Nazwa), pola.join(u','));
    if (indeks.Rodzaj == riZwykly) return u"CREATE "_s + tekst;
    return u"CREATE UNIQUE "_s + tekst + TekstIndeksuPustych(*this, indeks);
}

QString TDefinicjaTabeli::TekstUsunieciaIndeksu(const TDefinicjaIndeksu& indeks) const {
    return u"DROP INDEX IF EXISTS %1; DROP INDEX IF EXISTS %2;"_s.arg(
        NazwaSQLite(PrzyrostekIndeksu(indeks)), NazwaSQLite(PrzyrostekIndeksuPustych(indeks)));
}

// The trigger of inserts makes an update, which sets off the other trigger. That one knows it by a version that no row
// ever has otherwise, and lets the versions begin at 0.
QString TDefinicjaTabeli::TekstWyzwalacza() const {
    const QString poWstawieniu = NazwaSQLite(u"$$insert"_s), poZmianie = NazwaSQLite(u"$$update"_s);
    QString tekst = u"DROP TRIGGER IF EXISTS %1; DROP TRIGGER IF EXISTS %2;"_s.arg(poWstawieniu, poZmianie);
    if (Wyzwalacz.isEmpty()) return tekst;
    return tekst
        + u"CREATE TRIGGER %1 AFTER INSERT ON %3 BEGIN UPDATE %3 SET %4=%5 WHERE _rowid_=new._rowid_; END;"
          "CREATE TRIGGER %2 AFTER UPDATE ON %3 BEGIN UPDATE %3 SET %4=iif(new.%4=%5,0,coalesce(old.%4+1,0))"
          " WHERE _rowid_=new._rowid_; END;"_s.arg(
              poWstawieniu, poZmianie, CytujNazwe(Nazwa), CytujNazwe(KolumnaWersji), u"-9223372036854775807"_s);
}

QString TDefinicjaTabeli::TekstDodatkow() const {
    QString tekst;
    for (const TDefinicjaIndeksu& indeks : Indeksy)
        tekst += TekstIndeksu(indeks);
    return tekst + TekstWyzwalacza();
}

QString TDefinicjaTabeli::JakoJson() const {
    QJsonArray kolumny, indeksy;
    std::ranges::transform(Kolumny, std::back_inserter(kolumny), KolumnaJakoJson);
    std::ranges::transform(Indeksy, std::back_inserter(indeksy), IndeksJakoJson);
    const QJsonObject json{{u"nazwa"_s, Nazwa}, {u"kolumny"_s, kolumny}, {u"indeksy"_s, indeksy},
        {u"wyzwalacz"_s, Wyzwalacz}, {u"kolumnaWersji"_s, KolumnaWersji}};
    return QString::fromUtf8(QJsonDocument(json).toJson(QJsonDocument::Compact));
}

TDefinicjaTabeli TDefinicjaTabeli::ZJson(const QString& json) {
    const QJsonObject opis = QJsonDocument::fromJson(json.toUtf8()).object();
    TDefinicjaTabeli tabela{
        opis[u"nazwa"].toString(), {}, {}, opis[u"wyzwalacz"].toString(), opis[u"kolumnaWersji"].toString()};
    for (const QJsonValue kolumna : opis[u"kolumny"].toArray())
        tabela.Kolumny.push_back(KolumnaZJson(kolumna.toObject()));
    for (const QJsonValue indeks : opis[u"indeksy"].toArray())
        tabela.Indeksy.push_back(IndeksZJson(indeks.toObject(), tabela));
    SprawdzKatalog(!tabela.Kolumny.empty());
    return tabela;
}
