/*
 * Turns the fields of a class into a flat row of nodes in depth-first order, so that a node and
 * all below it lie side by side, from its own position up to `Koniec`. The constructor builds the
 * whole row by asking a prototype object for its fields; afterwards only ticks and captions
 * change. Ticking writes over such a range and then works out the parents again. The query is
 * written by two methods that call each other: one makes a SELECT, the other its columns, and a
 * list among them starts a SELECT inside an EXISTS.
 */
#include "gui/views/queries/field_tree.h"
#include "base/model/lists/lists.h"
#include "base/model/lists/text_list_field.h"
#include "base/model/objects/paths.h"
#include "base/text/text_queries.h"

// The quotation marks go because the description later stands between them in an alias. Without a
// description the column is called like the field.
void TDaneWezla::Inicjuj(TRodzajWezlaPola rodzajPola, const QString& nazwaPola, QString nazwaEdycyjna) {
    dwRodzajPola = rodzajPola;
    dwNazwaPola = nazwaPola;
    nazwaEdycyjna.remove(u'"');
    dwOpisKolumny = nazwaEdycyjna.isEmpty() ? nazwaPola : nazwaEdycyjna;
    dwSzerokoscKolumny = DomyslnaSzerokosc;
}

// ---- Building

static TRodzajWezlaPola RodzajWezla(const TKlasa* klasa) {
    // The first test that fits decides, so a class that is both a list and an object counts as a
    // list.
    if (!klasa || klasa->DziedziczyPo(TPoleWskObiektu::KlasaStat())) return rwpBezDanych;
    if (klasa->DziedziczyPo(TListaObiektow::KlasaStat())) return rwpLista;
    if (klasa->DziedziczyPo(TObiekt::KlasaStat())) return rwpObiekt;
    if (klasa->DziedziczyPo(TPoleStrList::KlasaStat())) return rwpPole;
    return klasa->DziedziczyPo(TObiektBazowy::KlasaStat()) ? rwpBezDanych : rwpPole;
}

// Gives the element class of a list that names one, and otherwise the class itself, so callers
// need not know which they hold.
static const TKlasa& KlasaObiektow(const TKlasa& klasa) {
    const auto* lista = Jako<TListaBazowa>(WzorLubNic(&klasa));
    return lista && lista->KlasaElementow() ? *lista->KlasaElementow() : klasa;
}

TDrzewoPol::TDrzewoPol(const TKlasa& klasaLubLista) {
    const TKlasa& klasa = KlasaObiektow(klasaLubLista);
    const QString nazwa = klasa.Nazwa().sliced(klasa.Nazwa().startsWith(u'T') ? 1 : 0).toString();
    Dane(DodajWezel(-1)).Inicjuj(RodzajWezla(&klasa), nazwa, {});
    std::vector<const TKlasa*> rozwijane{&klasa};
    DodajPola(0, rozwijane);
}

// A node starts as a leaf, its range ending just behind it; `DodajPola` widens it. Growing the
// vector may move all nodes, so keep positions and not references across a call.
int TDrzewoPol::DodajWezel(int rodzic) {
    const int nr = Count();
    TWezelPola& wezel = FWezly.emplace_back();
    wezel.Rodzic = rodzic;
    wezel.Koniec = nr + 1;
    if (rodzic >= 0) {
        wezel.NrURodzica = int(FWezly[rodzic].Dzieci.size());
        FWezly[rodzic].Dzieci.push_back(nr);
    }
    return nr;
}

// The last of `rozwijane` is the node's class. One that stands inside itself is not opened again: it would never end.
void TDrzewoPol::DodajPola(int nrWezla, std::vector<const TKlasa*>& rozwijane) {
    const auto* obiekt = Jako<TObiekt>(WzorLubNic(&KlasaObiektow(*rozwijane.back())));
    for (int nrPola = 0; obiekt && nrPola <= obiekt->RozmPolaNr(-1); ++nrPola) {
        // The node is made even for a field that is then left without data, so the place among the
        // siblings equals the field number.
        const int nr = DodajWezel(nrWezla);
        const TKlasa* klasaPola = obiekt->TypPolaNr(nrPola);
        const TRodzajWezlaPola rodzaj = RodzajWezla(klasaPola);
        // For a list field the list class is noted, not that of its elements. A class that holds a
        // list of itself is therefore shown once more below that list, and stops there.
        if (rodzaj == rwpBezDanych || std::ranges::count(rozwijane, klasaPola) > 0) continue;
        Dane(nr).Inicjuj(rodzaj, obiekt->NazwaPolaNr(nrPola).toString(), obiekt->NazwaEdycjiPolaNr(nrPola));
        if (rodzaj == rwpPole) continue;
        rozwijane.push_back(klasaPola);
        DodajPola(nr, rozwijane);
        rozwijane.pop_back();
    }
    FWezly[nrWezla].Koniec = Count();
}

// ---- Ticks

void TDrzewoPol::Zaznacz(int nr, bool zaznaczony) {
    for (int potomek = nr; potomek < FWezly[nr].Koniec; ++potomek)
        FWezly[potomek].Stan = zaznaczony ? Qt::Checked : Qt::Unchecked;
    // Goes upwards from the nearest parent, since each state rests on the children's. With one of
    // three children ticked the parent is partial, and a partial child makes every node above it
    // partial too.
    for (int rodzic = FWezly[nr].Rodzic; rodzic >= 0; rodzic = FWezly[rodzic].Rodzic) {
        const bool zgodne = std::ranges::all_of(
            FWezly[rodzic].Dzieci, [&](int dziecko) { return FWezly[dziecko].Stan == FWezly[nr].Stan; });
        FWezly[rodzic].Stan = zgodne ? FWezly[nr].Stan : Qt::PartiallyChecked;
    }
}

int TDrzewoPol::IleWybranych() const {
    return Count() - int(std::ranges::count(FWezly, Qt::Unchecked, &TWezelPola::Stan));
}

std::vector<int> TDrzewoPol::DajWybrane() const {
    std::vector<int> wybrane;
    for (int nr = 0; nr < Count(); ++nr)
        if (FWezly[nr].Stan == Qt::Checked) wybrane.push_back(nr);
    return wybrane;
}

void TDrzewoPol::UstawWybrane(const std::vector<int>& wybrane) {
    Zaznacz(0, false);
    // Positions outside the tree are ignored, so {-1} ticks nothing. A node already ticked through
    // its parent is passed over.
    for (const int nr : wybrane)
        if (nr >= 0 && nr < Count() && FWezly[nr].Stan != Qt::Checked) Zaznacz(nr, true);
}

// ---- The query

constexpr int WciecieKolumn = 7;       // behind "SELECT "
constexpr int WcieciePodzapytan = 15;  // behind " WHERE EXISTS ("

// One SELECT while it is being written. Fields of nested objects go into the level of their owner;
// a list gets a level of its own.
struct TDrzewoPol::TPoziom {
    int Wciecie = 0;
    int NrKolumny = 1;
    QString Kolumny, BlokiExists;
};

static QString Spacje(int ile) { return {ile, u' '}; }

static QString Alias(const TDaneWezla& pole, const TOpcjeZapytaniaPol& opcje) {
    if (!opcje.Opisy || JestPusty(pole.dwOpisKolumny)) return {};
    if (opcje.Szerokosci) return Format(u" AS \"%s[%d]\"", {pole.dwOpisKolumny, pole.dwSzerokoscKolumny});
    return Format(u" AS \"%s\"", {pole.dwOpisKolumny});
}

void TDrzewoPol::DopiszKolumny(
    int nrWezla, const QString& prefiks, TPoziom& poziom, const TOpcjeZapytaniaPol& opcje) const {
    for (const int nr : FWezly[nrWezla].Dzieci) {
        const TWezelPola& wezel = FWezly[nr];
        if (wezel.Stan == Qt::Unchecked || wezel.dwRodzajPola == rwpBezDanych) continue;
        const QString sciezka = prefiks + wezel.dwNazwaPola;
        const int wciecie = poziom.Wciecie + WcieciePodzapytan;
        // Written before the list itself is added, because an empty result means that neither its
        // column nor its EXISTS may appear.
        const QString podzapytanie = wezel.dwRodzajPola == rwpLista ? TekstSelect(nr, wciecie, opcje) : QString();
        if (wezel.dwRodzajPola == rwpLista && podzapytanie.isEmpty()) continue;  // nothing of it can be selected
        // An object gives no column, only a prefix: `Adres` with a ticked `Miasto` becomes
        // "Adres.Miasto".
        if (wezel.dwRodzajPola == rwpObiekt) {
            DopiszKolumny(nr, sciezka + u'.', poziom, opcje);
        } else {
            if (poziom.NrKolumny > 1) poziom.Kolumny += u'\n' + Spacje(poziom.Wciecie + WciecieKolumn);
            poziom.Kolumny += sciezka + (wezel.dwRodzajPola == rwpPole ? Alias(wezel, opcje) : QString()) + u',';
        }
        ++poziom.NrKolumny;
        if (wezel.dwRodzajPola != rwpLista) continue;
        // Both words take seven characters, so the EXISTS blocks stand under each other.
        const QString spojnik = poziom.BlokiExists.isEmpty() ? u" WHERE "_s : u"   AND "_s;
        poziom.BlokiExists += Spacje(poziom.Wciecie) + spojnik + u"EXISTS ("_s + sciezka + u", \n"_s + podzapytanie
            + Spacje(wciecie - 1) + u")\n\n"_s;
    }
}

QString TDrzewoPol::TekstSelect(int nrWezla, int wciecie, const TOpcjeZapytaniaPol& opcje) const {
    TPoziom poziom;
    poziom.Wciecie = wciecie;
    DopiszKolumny(nrWezla, {}, poziom, opcje);
    if (poziom.Kolumny.isEmpty()) return {};
    // The columns end with a comma each, and the last one is cut off here. Paths in a subquery
    // start anew from the list's element, without the outer prefix.
    return Spacje(wciecie) + u"SELECT "_s + poziom.Kolumny.chopped(1) + u'\n' + poziom.BlokiExists;
}

QStringList TDrzewoPol::LinieZapytania(const TOpcjeZapytaniaPol& opcje) const {
    // With nothing to select the text is empty, splits into one empty line, and the result is an
    // empty list.
    QStringList linie = TekstSelect(0, 0, opcje).split(u'\n');
    linie.removeLast();  // every line has its end
    for (qsizetype nr = 0; opcje.DoWklejenia && nr < linie.size(); ++nr)
        linie[nr] = u'\'' + linie[nr] + (nr + 1 < linie.size() ? u"' +"_s : u"',"_s);
    return linie;
}
