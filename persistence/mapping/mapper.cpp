/*
 * Turns a declared pairing of object fields and table columns into pieces of SQL and the values
 * that go with them. Fields are declared by index or by path and kept in two lists, with relations
 * in a third; lookups, the sort clause and the save texts work from the first two. The class must
 * be set first, because setting it clears the mapper, and the key comes before any bulk
 * declaration. Texts of column lists and values of an object are made by separate methods, which
 * fit together only because they walk the lists in the same order with the same filter. The last
 * part reads an identifier, a GUID and a description from a document through configured paths.
 */
#include "persistence/mapping/mapper.h"
#include "base/records/view_data.h"
#include "base/text/text_queries.h"
#include <QStringList>

KLASA_DEF(TMaperObiektTabelaDB);  // not registered: declared in code
KLASA_DEF(TQVMetaDok);            // not registered: declared in code

static bool JestSciezka(const TStala& pole) {
    const TRodzajStalej rodzaj = pole.Rodzaj();
    return rodzaj == vtString || rodzaj == vtAnsiString || rodzaj == vtWideString || rodzaj == vtUnicodeString;
}

static TZnalezione Wyszukaj(const TListaPolMaperIndeksDB& pola, int nrPola) {
    return pola.WyszukajWgPol({TPoleMaperaIndeksDB::nrIndeksPolaOb}, {nrPola});
}

static TZnalezione Wyszukaj(const TListaPolMaperSciezkaDB& pola, const QString& sciezka) {
    return pola.WyszukajWgPol({TPoleMaperaSciezkaDB::nrSciezkaPolaOb}, {sciezka}, rlRozmLiterNiewazny);
}

// ---- Declaring

void TMaperObiektTabelaDB::SetKlasaObiektu(const TKlasa* klasa) {
    // Clearing drops what has been declared so far, so the class has to be set before the fields,
    // not after them.
    ZerujDane();
    FKlasaObiektu = klasa;
}

// FKlasaObiektu stays: a cleared mapper still serves the same class and can be declared anew.
void TMaperObiektTabelaDB::ZerujDane() {
    TObiekt::ZerujDane();
    FPolePK.clear();
    ZerujListyPolSQL();
}

// The class and the key's column are plain members, which have to be carried over by hand. The
// kept texts are dropped, since they were made from the fields held before the copy.
void TMaperObiektTabelaDB::WykonajKopiowanie(const TObiektBazowy& zrodlo, TKopierDanych& kopier) {
    TObiekt::WykonajKopiowanie(zrodlo, kopier);
    ZerujListyPolSQL();
    if (const auto* maper = Jako<TMaperObiektTabelaDB>(&zrodlo)) {
        FPolePK = maper->FPolePK;
        FKlasaObiektu = maper->FKlasaObiektu;
    }
}

void TMaperObiektTabelaDB::SprawdzKlucz() const {
    if (!Klucz()) ZglosBlad(u"Niezainicjowane pole klucza głównego!"_s);
}

const TObiekt& TMaperObiektTabelaDB::WzorObiektu() const {
    if (!FKlasaObiektu) ZglosBlad(u"Niezainicjowana klasa obiektu!"_s);
    return JakoLubBlad<TObiekt>(FKlasaObiektu->Wzor());
}

// Without a class there is nothing to check against, so the field is accepted as given.
// RozmPolaNr(-1) serves as the highest valid index, not as a count: if it is 5, index 5 passes and
// 6 is an error.
void TMaperObiektTabelaDB::SprawdzPole(const TStala& pole) const {
    if (!FKlasaObiektu) return;
    if (JestSciezka(pole)) {
        const QString sciezka = pole.Wartosc().JakoTekst();
        if (!WzorObiektu().SciezkaIstnieje(sciezka))
            ZglosBladFmt(u"brak pola %s w klasie %s", {sciezka, FKlasaObiektu->Nazwa()});
    } else if (pole.Wartosc().JakoInteger() > WzorObiektu().RozmPolaNr(-1)) {
        ZglosBladFmt(u"indeks pola %d większy od liczby pól w klasie %s", {pole, FKlasaObiektu->Nazwa()});
    }
}

static void SprawdzRodzajPola(const TStala& pole) {
    if (pole.Rodzaj() != vtInteger && !JestSciezka(pole))
        ZglosBlad(u"niepoprawny typ parametru (wymagany indeks lub ścieżka)"_s);
}

// The first declaration of a field wins: a repeated one passes the checks and is then ignored,
// with its column, kind and functions. So exceptions can be declared first and the rest of the
// class added in bulk.
void TMaperObiektTabelaDB::DodajPole(const TStala& pole, const QString& poleDB, int cecha, TFunWczytajPoleZDS odczyt,
    TFunZapiszPole zapis, bool sprawdz, const QString& alias) {
    SprawdzRodzajPola(pole);
    if (sprawdz) SprawdzPole(pole);
    const auto dodaj = [](auto& lista, const auto& klucz, int nrKlucza) -> TPoleMaperaBazoweDB* {
        // A failed search still tells in Gdzie where the entry belongs. Inserting there, and
        // setting the key at once, keeps the list in the order that later searches rely on.
        const TZnalezione takie = Wyszukaj(lista, klucz);
        if (takie) return nullptr;
        TPoleMaperaBazoweDB& wpis = lista.Dodaj(takie.Gdzie);
        wpis.SetVariantowo(nrKlucza, klucz);
        return &wpis;
    };
    TPoleMaperaBazoweDB* nowe = JestSciezka(pole)
        ? dodaj(PolaMaperaSciezka(), pole.Wartosc().JakoTekst(), TPoleMaperaSciezkaDB::nrSciezkaPolaOb)
        : dodaj(PolaMaperaIndeks(), pole.Wartosc().JakoInteger(), TPoleMaperaIndeksDB::nrIndeksPolaOb);
    if (!nowe) return;
    // The two flags must be taken before the functions are moved away in the lines after them; a
    // moved-from function no longer tells whether the caller gave one.
    nowe->SetFunWczytajPoleZDSDomyslna(!odczyt);
    nowe->SetFunWczytajPoleZDS(std::move(odczyt));
    nowe->SetFunZapiszPoleDomyslna(!zapis);
    nowe->SetFunZapiszPole(std::move(zapis));
    nowe->SetPoleDB(poleDB);
    nowe->SetAliasPola(alias);
    if (cecha != 0) nowe->SetCecha(qint16(cecha));
    // The kind is compared without flags: rpmKlucz | cpmBezZapisu is 0x11, and masked with 0xFC0F
    // it gives 1, still a key. If several keys are declared, the column of the last one stays in
    // FPolePK.
    if (nowe->JestTypu(rpmKlucz)) FPolePK = poleDB;
    ZerujListyPolSQL();
}

// The column's name is the field's own name. The key has to be there already, even when the list
// of fields is empty.
void TMaperObiektTabelaDB::DodajPolaKlasy(const std::vector<int>& pola, int cecha) {
    SprawdzKlucz();
    const TObiekt& wzor = WzorObiektu();
    for (const int nrPola : pola)
        DodajPole(nrPola, wzor.NazwaPolaNr(nrPola).toString(), cecha);
}

void TMaperObiektTabelaDB::DodajKluczGlownyIPolaKlasy(int klucz, const std::vector<int>& pola, const QString& polePK) {
    DodajPole(klucz, polePK, rpmKlucz);
    DodajPolaKlasy(pola);
}

// The key is declared first, so the loop's second attempt at it changes nothing. With key 0, 2
// left out and 3 as the highest index, the loop passes 0, 1 and 3; 0 keeps the column polePK,
// while 1 and 3 get columns named after the fields.
void TMaperObiektTabelaDB::DodajKluczGlownyIPolaKlasyOprocz(
    int klucz, const std::vector<int>& pomijane, const QString& polePK) {
    DodajKluczGlownyIPolaKlasy(klucz, {}, polePK);
    for (int nrPola = 0; nrPola <= WzorObiektu().RozmPolaNr(-1); ++nrPola)
        if (std::ranges::count(pomijane, nrPola) == 0) DodajPolaKlasy({nrPola});
}

void TMaperObiektTabelaDB::DodajPolaZwykle(TStale pola, const QStringList& polaDB) {
    SprawdzKlucz();
    if (std::ssize(pola) != polaDB.size()) ZglosBlad(u"DodajPolaZwykle: pola i kolumny nie są parami"_s);
    for (qsizetype i = 0; i < polaDB.size(); ++i)
        DodajPole(pola[i], polaDB[i]);
}

IPoleMaperaRelacjaDB& TMaperObiektTabelaDB::DodajPoleRelacji(
    const TStala& pole, const QUuid& kontekst, int indeksFK, int cecha) {
    SprawdzRodzajPola(pole);
    const bool wgSciezki = JestSciezka(pole);
    if (wgSciezki) SprawdzPole(pole);
    // A relation by path has -1 for its index, and one by index has an empty path, so the pair
    // tells them apart in one list.
    const int nrPola = wgSciezki ? -1 : pole.Wartosc().JakoInteger();
    const QString sciezka = wgSciezki ? pole.Wartosc().JakoTekst() : QString();

    // The list is ordered by index, then by path without regard to case. Entries that come before
    // the new one are counted to find its place: for index 3 among -1, 1 and 5 the differences are
    // -4, -2 and 2, so it goes in at 2.
    int miejsce = 0;
    for (TPoleMaperaRelacjaDB& relacja : PolaMaperaRelacje()) {
        const int porzadek = relacja.IndeksPola() != nrPola
            ? relacja.IndeksPola() - nrPola
            : PorownajWgCp1250(relacja.IndeksPolaSciezka(), sciezka, rlRozmLiterNiewazny);
        // A relation that is already declared is answered as it is; the context, foreign key and
        // flags given now are not applied to it.
        if (porzadek == 0) return relacja;
        if (porzadek < 0) ++miejsce;
    }
    TPoleMaperaRelacjaDB& nowa = PolaMaperaRelacje().Dodaj(miejsce);
    nowa.SetIndeksPola(nrPola);
    nowa.SetIndeksPolaSciezka(sciezka);
    nowa.SetGUIDIntKontekstu(kontekst);
    nowa.SetIndeksPolaFK(indeksFK);
    if (cecha != 0) nowa.SetCecha(qint16(cecha));
    return nowa;
}

void TMaperObiektTabelaDB::DodajPoleQVOF(const QString& poleDB, const QString& dodZlacz, const TKlasa* klasa) {
    TDaneMaperQVOF& dane = DaneMaperQVOF();
    // This clears the other fields of the entry, so it has to come before they are set.
    dane.SetKlasaObiektuQVOF(klasa);
    dane.SetPoleQVOF(poleDB);
    dane.SetDodZlaczQVOF(dodZlacz);
}

// ---- Looking up

TPoleMaperaIndeksDB* TMaperObiektTabelaDB::ZnajdzWgIndeksu(int nrPola) const {
    // Reading goes through the LubNic getter, so that a lookup in a const mapper does not depend
    // on the list having been made.
    const auto& pola = ListaLubPusta(PolaMaperaIndeksLubNic());
    const TZnalezione takie = Wyszukaj(pola, nrPola);
    return takie ? pola[takie.Gdzie] : nullptr;
}

TPoleMaperaSciezkaDB* TMaperObiektTabelaDB::ZnajdzWgSciezki(const QString& sciezka) const {
    const auto& pola = ListaLubPusta(PolaMaperaSciezkaLubNic());
    const TZnalezione takie = Wyszukaj(pola, sciezka);
    return takie ? pola[takie.Gdzie] : nullptr;
}

// For callers that cannot go on without the column: a missing entry is an error here, while the
// two ZnajdzWg methods answer null. Index and path are separate keys, so a field declared by path
// is not found by its index.
TPoleMaperaBazoweDB& TMaperObiektTabelaDB::DajPoleDBWg(const TStala& pole) const {
    if (JestSciezka(pole)) {
        const QString sciezka = pole.Wartosc().JakoTekst();
        if (TPoleMaperaBazoweDB* wpis = ZnajdzWgSciezki(sciezka)) return *wpis;
        ZglosBladFmt(u"Nie zdefiniowano w danych mapera %s pola DB dla pola obiektu %s.", {NazwaTabeli(), sciezka});
    }
    const int nrPola = pole.Wartosc().JakoInteger();
    if (TPoleMaperaBazoweDB* wpis = ZnajdzWgIndeksu(nrPola)) return *wpis;
    ZglosBladFmt(u"Nie zdefiniowano w danych mapera %s pola DB dla pola obiektu %d (%s.%s).",
        {NazwaTabeli(), nrPola, FKlasaObiektu ? FKlasaObiektu->Nazwa() : QStringView(),
            FKlasaObiektu ? WzorObiektu().NazwaPolaNr(nrPola) : QStringView()});
}

// Several fields may share a column. The entry nearest the end of its list is taken, and paths are
// tried only when no indexed field has the column.
TPoleMaperaBazoweDB* TMaperObiektTabelaDB::DajPoleMaperaWgPolaDB(QStringView poleDB) const {
    for (TPoleMaperaBazoweDB& pole : ListaLubPusta(PolaMaperaIndeksLubNic()).OdKonca())
        if (PorownajWgCp1250(pole.PoleDB(), poleDB, rlRozmLiterNiewazny) == 0) return &pole;
    for (TPoleMaperaBazoweDB& pole : ListaLubPusta(PolaMaperaSciezkaLubNic()).OdKonca())
        if (PorownajWgCp1250(pole.PoleDB(), poleDB, rlRozmLiterNiewazny) == 0) return &pole;
    return nullptr;
}

// Looked for, not kept: so a copy has its own, and so has a mapper that was read from a text.
const TPoleMaperaBazoweDB* TMaperObiektTabelaDB::Klucz() const {
    // With FPolePK set, only the key with exactly that column counts, which settles the choice
    // among several. When it is empty, the first entry of the key kind is taken.
    for (const TPoleMaperaBazoweDB* pole : DajPola({}))
        if (pole->JestTypu(rpmKlucz) && (FPolePK.isEmpty() || pole->PoleDB() == FPolePK)) return pole;
    return nullptr;
}

QString TMaperObiektTabelaDB::DajPolePK() const {
    const TPoleMaperaBazoweDB* klucz = FPolePK.isEmpty() ? Klucz() : nullptr;
    return klucz ? klucz->PoleDB() : FPolePK;
}

// Only for a key declared by index; one declared by path ends in an error. PoleKlucza handles
// both.
int TMaperObiektTabelaDB::DajIndeksPolaPK() const {
    SprawdzKlucz();
    return JakoLubBlad<TPoleMaperaIndeksDB>(*Klucz()).IndeksPolaOb();
}

TStala TMaperObiektTabelaDB::PoleKlucza() const {
    if (const auto* wgSciezki = Jako<TPoleMaperaSciezkaDB>(Klucz())) return wgSciezki->SciezkaPolaOb();
    return DajIndeksPolaPK();
}

void TMaperObiektTabelaDB::WpiszPoleIdDoKtorePola(TQVParam& ktorePola) const {
    ktorePola.DodajParamGdyBrak({PoleKlucza()});
}

bool TMaperObiektTabelaDB::ZdefiniowanoPola() const {
    return GetMaWartosc(nrPolaMaperaIndeks) || GetMaWartosc(nrPolaMaperaSciezka) || GetMaWartosc(nrPolaMaperaRelacje);
}

// ---- Texts and values of statements

QString TMaperObiektTabelaDB::PrefiksKolumn() const {
    return JestPusty(AliasTabeli()) ? QString() : AliasTabeli() + u'.';
}

// An expression is not a column of the table, so an alias in front of it would spoil the SQL.
QString TMaperObiektTabelaDB::PrefiksKolumny(const TPoleMaperaBazoweDB& pole) const {
    return pole.JestTypu(rpmWyrazenie) ? QString() : PrefiksKolumn();
}

// Direction takes no part in finding repeats: KOD followed by KOD desc gives only KOD, so the
// first mention decides. Fields with no column text are passed over, but a field that is not
// mapped is an error.
void TMaperObiektTabelaDB::DajSortowanie(const TQVListaDaneSortowania* sortowanie, TStringList& pozycje) const {
    pozycje.Clear();
    QStringList kolumny;
    for (const TQVDaneSortowania& klucz : ListaLubPusta(sortowanie)) {
        const QString sciezka = klucz.SciezkaPola();
        const TPoleMaperaBazoweDB& pole = DajPoleDBWg(sciezka.isEmpty() ? TStala(klucz.IndeksPola()) : sciezka);
        const QString kolumna = PrefiksKolumny(pole) + pole.PoleDB();
        // A second mention would change nothing, and the server refuses it.
        if (JestPusty(pole.PoleDB()) || kolumny.contains(kolumna, Qt::CaseInsensitive)) continue;
        kolumny += kolumna;
        pozycje.Add(kolumna + (klucz.Desc() ? u" desc"_s : QString()));
    }
}

// Nothing to sort by gives an empty text, without the words Order by, so the result can be
// appended to a query in either case.
QString TMaperObiektTabelaDB::DajSortowanie(const TQVListaDaneSortowania* sortowanie) const {
    TStringList pozycje;
    DajSortowanie(sortowanie, pozycje);
    QString tekst;
    for (const QString& pozycja : pozycje)
        tekst += (tekst.isEmpty() ? u"Order by "_s : u", "_s) + pozycja;
    return tekst;
}

// An empty argument means all fields: indexed ones first, then those with paths.
// DajListeWartZObiektu repeats this order, so a change here must be made there too. Named fields
// come in the order in which they were asked for.
std::vector<const TPoleMaperaBazoweDB*> TMaperObiektTabelaDB::DajPola(TStale pola) const {
    std::vector<const TPoleMaperaBazoweDB*> wpisy;
    for (const TStala& pole : pola)
        wpisy.push_back(&DajPoleDBWg(pole));
    if (!pola.empty()) return wpisy;
    for (const TPoleMaperaBazoweDB& pole : ListaLubPusta(PolaMaperaIndeksLubNic()))
        wpisy.push_back(&pole);
    for (const TPoleMaperaBazoweDB& pole : ListaLubPusta(PolaMaperaSciezkaLubNic()))
        wpisy.push_back(&pole);
    return wpisy;
}

// The one filter for both column texts and values. If they used different ones, values would shift
// against their columns.
static bool DoZapisu(const TPoleMaperaBazoweDB& pole, bool pominKlucz, int pomijaneCechy) {
    const int rodzaj = pole.Rodzaj();
    return rodzaj != rpmWyliczane && !(pominKlucz && rodzaj == rpmKlucz) && !pole.JestZapOdczyt(pomijaneCechy);
}

void TMaperObiektTabelaDB::ZglosBrakPolDoZapisu() const {
    ZglosBlad(u"Nie określono pól dla wykonania zapytania Update w maperze "_s + NazwaTabeli());
}

// Values are bound by position: a text kept for other fields or options would send them to the wrong columns.
QString TMaperObiektTabelaDB::DajListePol(TStale pola, bool pominPolePK, bool tworzNaNowo, bool pominBezZapis) {
    const int pomijane = pominBezZapis ? cpmBezZapisu : 0;
    // The kind of the key and the flag share no bits, so the sum tells the four combinations
    // apart: 0, 1, 0x10 and 0x11. Fields with cpmTylkoNowy are not left out, as this list serves
    // new objects.
    const int opcje = pomijane | (pominPolePK ? rpmKlucz : 0);
    if (pola.empty() && !tworzNaNowo && !FPolaInsert.Tekst.isEmpty() && FPolaInsert.Opcje == opcje)
        return FPolaInsert.Tekst;
    TStringList kolumny;
    for (const TPoleMaperaBazoweDB* pole : DajPola(pola))
        if (DoZapisu(*pole, pominPolePK, pomijane)) kolumny.Add(pole->PoleDBzAliasemPola());
    if (kolumny.Count() == 0) ZglosBrakPolDoZapisu();
    QString tekst = kolumny.CommaText();
    // Only the text for all fields is kept; one for chosen fields would be wrong for the next
    // caller who names none.
    if (pola.empty()) FPolaInsert = {tekst, opcje};
    return tekst;
}

// The key is left out whatever the options, so values for this text must be taken with
// oproczPolaPK. The text ends with a space and has no condition; the caller has to add one.
QString TMaperObiektTabelaDB::DajListePolDlaUpdate(TStale pola, bool tworzNaNowo, bool pominBezZapis, TObiektBazowy*) {
    const int pomijane = pominBezZapis ? cpmBezZapisu | cpmTylkoNowy : 0;
    if (pola.empty() && !tworzNaNowo && !FPolaUpdate.Tekst.isEmpty() && FPolaUpdate.Opcje == pomijane)
        return FPolaUpdate.Tekst;
    QStringList przypisania;
    for (const TPoleMaperaBazoweDB* pole : DajPola(pola))
        if (DoZapisu(*pole, true, pomijane))
            przypisania += Format(u"%s = :pu%d", {pole->PoleDB(), int(przypisania.size())});
    if (przypisania.isEmpty()) ZglosBrakPolDoZapisu();
    QString tekst = Format(u"Update %s set %s ", {NazwaTabeli(), przypisania.join(u", ")});
    if (pola.empty()) FPolaUpdate = {tekst, pomijane};
    return tekst;
}

// The values match the texts made for all fields with pominBezZapis: nowyObiekt set goes with
// DajListePol, unset with DajListePolDlaUpdate. They do not match a text made for chosen fields.
TArrayOfVariant TMaperObiektTabelaDB::DajListeWartZObiektu(
    const TObiekt& obiekt, bool oproczPolaPK, int id, bool nowyObiekt) const {
    const int pomijane = nowyObiekt ? cpmBezZapisu : cpmBezZapisu | cpmTylkoNowy;
    const auto& wgIndeksu = ListaLubPusta(PolaMaperaIndeksLubNic());
    const auto& wgSciezki = ListaLubPusta(PolaMaperaSciezkaLubNic());
    TArrayOfVariant wartosci;
    wartosci.reserve(size_t(wgIndeksu.GetIleObiektow()) + wgSciezki.GetIleObiektow() + 1);
    for (const TPoleMaperaIndeksDB& pole : wgIndeksu)
        if (DoZapisu(pole, oproczPolaPK, pomijane))
            wartosci.push_back(pole.WartoscZObiektu(obiekt, pole.IndeksPolaOb()));
    for (const TPoleMaperaSciezkaDB& pole : wgSciezki) {
        if (!DoZapisu(pole, oproczPolaPK, pomijane)) continue;
        const auto [cel, nrPola] = TPoleObiektuMapera::Z(obiekt.ZnajdzPole(pole.SciezkaPolaOb()));
        // A path that leads nowhere in this object still takes its place in the list; without
        // that, each later value would go one column too early.
        wartosci.push_back(cel ? pole.WartoscZObiektu(*cel, nrPola) : TVariant::BrakParametru());
    }
    // The identifier comes last, after the values of all columns, where a condition that follows
    // them can use it. Zero or less adds nothing.
    if (id > 0) wartosci.emplace_back(id);
    return wartosci;
}

// Has to be called after any change to the mapped fields, since both texts are reused as long as
// they are not empty and the options agree.
void TMaperObiektTabelaDB::ZerujListyPolSQL() { FPolaUpdate = FPolaInsert = {}; }

// ---- The meta document

static const TPole* PoleDokumentu(const TObiektBazowy* dokument, const QString& sciezka) {
    // No document, no configured path and a path that leads nowhere all give null, which the
    // callers turn into 0 or an empty text.
    if (!dokument || sciezka.isEmpty()) return nullptr;
    const TObiektBazowy::TMiejscePola miejsce = dokument->ZnajdzPole(sciezka);
    return miejsce.Obiekt ? miejsce.PoleLubNic() : nullptr;
}

// The field has to be an integer one; another type is an error, unlike in the two methods below,
// which take the text of any field.
int TQVMetaDok::DajIdObiektu(const TObiektBazowy* dokument) const {
    const TPole* pole = PoleDokumentu(dokument, PoleID());
    return pole ? JakoLubBlad<TPoleInteger>(*pole).Wartosc() : 0;
}

QString TQVMetaDok::DajGUIDObiektu(const TObiektBazowy* dokument) const {
    const TPole* pole = PoleDokumentu(dokument, PoleGUID());
    return pole ? pole->GetJakoString() : QString();
}

QString TQVMetaDok::DajOpisDokObiektu(const TObiektBazowy* dokument) const {
    const TPole* pole = PoleDokumentu(dokument, PoleOpisDok());
    return pole ? pole->GetJakoString() : QString();
}
