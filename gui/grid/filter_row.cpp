// The filter row: following its grid, searching, and its settings.
#include "gui/grid/filter_row.h"
#include "base/core/value_order.h"
#include "base/model/lists/text_list_field.h"
#include "base/model/objects/paths.h"
#include "base/text/text_changes.h"
#include "base/text/text_queries.h"
#include "gui/controls/companions.h"
#include "gui/controls/plain.h"
#include "gui/grid/filter_row_settings.h"
#include <QScopedValueRollback>

constexpr QStringView WszystkieKolumny = u"*";
// Both are negative, so neither can be mistaken for the index of a column.
constexpr int ZadnaKolumna = -1, KazdaKolumna = -2;  // in place of an index

TQVListGridFilter::TQVListGridFilter(QWidget* rodzic) : TKontrolka(rodzic) { UtworzPoleFrazy(); }

TQVListGridFilter::~TQVListGridFilter() {
    // From here on KluczUstawien uses the path kept by Loaded instead of asking the owners for
    // their names. Without a kept path nothing is saved, so a row that was never loaded leaves the
    // stored settings alone.
    FKonczy = true;
    Odepnij();
    if (FSciezka && FOptions.testFlag(lgfStoreFilterConfig))
        WykonajMimoBledow(objectName(), [this] { SaveFilterConfig(); });
}

// ---- The grid.

void TQVListGridFilter::SetListGrid(TQVListGrid* grid) {
    if (grid == FListGrid) return;
    Odepnij();
    // The place below is given up only if the old grid held it, and taken further down only if it
    // is free, so another neighbour stays.
    if (FListGrid && DajSasiada(sasDol) == FListGrid) UstawSasiada(sasDol, nullptr);
    FListGrid = grid;
    if (!DajSasiada(sasDol)) UstawSasiada(sasDol, grid);
    FSearchInitialized = false;
    Podepnij();
    WypelnijKolumny();
    if (grid && FFilter) grid->SetFiltered(true);
}

void TQVListGridFilter::Podepnij() {
    if (!FListGrid) return;
    FListGrid->ListaGridaChangeEvent().Add(Metoda<&TQVListGridFilter::PoZmianieListy>(this));
    FListGrid->ColumnOnOffEvent().Add(Metoda<&TQVListGridFilter::PoWlaczeniuKolumny>(this));
    FListGrid->AfterColsChoosingEvent().Add(Metoda<&TQVListGridFilter::PoWyborzeKolumn>(this));
    if (FFilter) FListGrid->FilterRowsEvent().Add(Metoda<&TQVListGridFilter::FiltrujWiersz>(this));
    // A drawing handler that is already set is kept. Odepnij compares in the same way and removes
    // the handler only if it is this one.
    if (!FListGrid->OnDrawText) FListGrid->OnDrawText = Metoda<&TQVListGridFilter::RysujTekst>(this);
}

void TQVListGridFilter::Odepnij() {
    FLastFound.UstawWartosc(nullptr);
    if (!FListGrid) return;
    FListGrid->ListaGridaChangeEvent().Remove(Metoda<&TQVListGridFilter::PoZmianieListy>(this));
    FListGrid->ColumnOnOffEvent().Remove(Metoda<&TQVListGridFilter::PoWlaczeniuKolumny>(this));
    FListGrid->AfterColsChoosingEvent().Remove(Metoda<&TQVListGridFilter::PoWyborzeKolumn>(this));
    FListGrid->FilterRowsEvent().Remove(Metoda<&TQVListGridFilter::FiltrujWiersz>(this));
    if (FListGrid->OnDrawText == Metoda<&TQVListGridFilter::RysujTekst>(this)) FListGrid->OnDrawText = {};
}

void TQVListGridFilter::PoZmianieListy(QWidget&) {
    FLastFound.UstawWartosc(nullptr);
    WypelnijKolumny();
}

// What is searched are the visible columns.
void TQVListGridFilter::PoWlaczeniuKolumny(QWidget&, int) {
    WypelnijKolumny();
    if (JestPusty(FSearchedText)) return;
    // Szukaj may make a found element current, so the one that was current before the column
    // changed is put back.
    const TPoleRefObiektu biezacy(FListGrid->CurListItem());
    Szukaj();
    if (biezacy.Wartosc()) FListGrid->SetCurListItem(biezacy.Wartosc());
}

// ---- The column that is searched.

static bool MozeBycTekstem(const TQVLGColumn& kolumna, const TKlasa* klasaWierszy) {
    // A column is turned down only when its field is known and is none of the four text types. A
    // name with a caret, a missing pattern object or a field that cannot be resolved counts as
    // text.
    const TPole* wzor = kolumna.FieldName().startsWith(u'^') ? nullptr : WzorLubNic(klasaWierszy);
    if (!Jako<TObiekt>(wzor)) return true;
    const auto [wlasciciel, nrPola] = Jako<TObiekt>(wzor)->KlasaIPole(kolumna.FieldName());
    const auto* wzorWlasciciela = nrPola >= 0 ? Jako<TObiekt>(WzorLubNic(wlasciciel)) : nullptr;
    if (!wzorWlasciciela) return true;
    return std::ranges::any_of(std::array{&TPoleString::KlasaStat(), &TPoleWideString::KlasaStat(),
                                   &TPoleStrList::KlasaStat(), &TPoleWideStrList::KlasaStat()},
        [&, nr = nrPola](const TKlasa* tekstowa) { return wzorWlasciciela->PoleNrJestTypu(nr, *tekstowa); });
}

void TQVListGridFilter::WypelnijKolumny() {
    FOdrzucone.clear();
    if (!FSearchColumns) return;
    FSearchColumns->clear();
    FSearchInitialized = FListGrid && FListGrid->ListaGrida();
    if (!FSearchInitialized) return;
    std::vector<std::pair<QString, QString>> pozycje;  // the title and the field
    for (TQVLGColumn& kolumna : FListGrid->Columns()) {
        if (!kolumna.Visible() || kolumna.JestNumeremWiersza()) continue;
        bool przyjeta = MozeBycTekstem(kolumna, FListGrid->KlasaWierszy());
        if (OnAcceptSearchCol) OnAcceptSearchCol(*this, kolumna, przyjeta);
        if (przyjeta) pozycje.emplace_back(kolumna.ColTitle(), kolumna.FieldName());
    }
    std::ranges::stable_sort(pozycje,
        [](const auto& a, const auto& b) { return PorownajTekstyWgJezyka(a.first, b.first, lokUzytkownika) < 0; });
    // This item is added after the sorting so that it has index 0, which WeWszystkich tests. A
    // field that is not in the box gives -1 from findData, and max turns that into this item.
    FSearchColumns->addItem(u"(wszystkie widoczne)"_s, WszystkieKolumny.toString());
    for (const auto& [tytul, pole] : pozycje)
        FSearchColumns->addItem(tytul, pole);
    FSearchColumns->setCurrentIndex(
        std::max(0, FSearchColumns->findData(FFieldName, Qt::UserRole, Qt::MatchFixedString)));
}

// Once the box has been filled it decides; before that, or without a box, FFieldName does. Null
// stands for all columns as well as for none, so callers ask WeWszystkich first.
TQVLGColumn* TQVListGridFilter::GetSelectedCol() const {
    const bool zListy = FSearchColumns && FSearchInitialized;
    const QString pole = zListy ? FSearchColumns->currentData().toString() : FFieldName;
    return FListGrid && !pole.isEmpty() && pole != WszystkieKolumny ? FListGrid->ColByFieldName(pole) : nullptr;
}

// The box falls back to its first item when the column is hidden, and the search does what the box says.
bool TQVListGridFilter::WeWszystkich() const {
    return FFieldName == WszystkieKolumny || (FSearchColumns && FSearchColumns->currentIndex() == 0);
}

int TQVListGridFilter::PrzeszukiwanaKolumna() const {
    if (WeWszystkich()) return KazdaKolumna;
    const TQVLGColumn* kolumna = GetSelectedCol();
    return kolumna ? kolumna->Index() : ZadnaKolumna;
}

void TQVListGridFilter::WybranoKolumne() {
    if (FSearchColumns->currentIndex() >= 0) FFieldName = FSearchColumns->currentData().toString();
    Szukaj();
}

void TQVListGridFilter::SetFieldName(const QString& nazwa) {
    if (std::exchange(FFieldName, nazwa) == nazwa) return;
    if (FSearchColumns)
        FSearchColumns->setCurrentIndex(FSearchColumns->findData(nazwa, Qt::UserRole, Qt::MatchFixedString));
    Szukaj();
}

// ---- Matching.

// Every character of a million cells comes here, and Qt's own answer is a call into its tables.
static QChar MalaLitera(QChar znak) {
    // Below 0x80 the shift is plain arithmetic: K is 0x4B, and 0x4B - 0x41 + 0x61 = 0x6B is k.
    if (znak >= u'\x80') return znak.toLower();
    return JestDuzaLitera(znak) ? QChar(znak.unicode() - u'A' + u'a') : znak;
}

// The phrase is already in small letters, so only the cell is converted, character by character
// and without a copy. Unless FAnywhere is set, only the start of the cell is compared: an is found
// in Jan with it, but not without, where just Ja is looked at. The length test must come first, as
// `first` needs that many characters.
bool TQVListGridFilter::Pasuje(const TObiektBazowy& obiekt, TQVLGColumn& kolumna) const {
    const QString tekst = kolumna.GetTextForObj(&obiekt, 0);
    const QStringView fraza = FSearchedTextLower;
    if (tekst.size() < fraza.size()) return false;
    const QStringView gdzie = FAnywhere ? QStringView(tekst) : QStringView(tekst).first(fraza.size());
    const auto takaSama = [](QChar znak, QChar szukany) { return MalaLitera(znak) == szukany; };
    return fraza.isEmpty()
        || std::search(gdzie.begin(), gdzie.end(), fraza.begin(), fraza.end(), takaSama) != gdzie.end();
}

bool TQVListGridFilter::PasujeGdziekolwiek(const TObiektBazowy& obiekt) {
    for (int kol = 0; TQVLGColumn* kolumna = FListGrid->KolumnaNaPozycji(kol); ++kol) {
        if (!kolumna->Visible() || kolumna->JestNumeremWiersza()) continue;
        // This starts as true without asking MozeBycTekstem, so a column of another type is
        // searched too unless OnAcceptSearchCol turns it down.
        bool przyjeta = true;
        if (OnAcceptSearchCol) OnAcceptSearchCol(*this, *kolumna, przyjeta);
        if (przyjeta && Pasuje(obiekt, *kolumna)) return true;
    }
    return false;
}

// Returns true for a row that stays. FOdrzucone holds, under each row number, the object turned
// down there, and is used only while SzukajFrazy runs; a call from elsewhere empties it and tests
// afresh. Comparing the object as well as the number means that a row which has shifted is tested
// again. With no column to search, the row stays.
bool TQVListGridFilter::FiltrujWiersz(QWidget&, int nrWLiscie) {
    if (!FTrwaSzukanie) FOdrzucone.clear();
    const TObiektBazowy* obiekt = FListGrid->ListaGrida() ? FListGrid->ListaGrida()->GetObiekty(nrWLiscie) : nullptr;
    if (!obiekt || JestPusty(FSearchedText)) return true;
    const auto zPamieci = [&] { return nrWLiscie < std::ssize(FOdrzucone); };
    if (zPamieci() && FOdrzucone[nrWLiscie] == obiekt) return false;
    const int nrKolumny = FTrwaSzukanie ? FPrzeszukiwana : PrzeszukiwanaKolumna();
    TQVLGColumn* kolumna = FListGrid->Columns().KolumnaLubNic(nrKolumny);
    if (nrKolumny == KazdaKolumna ? PasujeGdziekolwiek(*obiekt) : !kolumna || Pasuje(*obiekt, *kolumna)) return true;
    if (zPamieci()) FOdrzucone[nrWLiscie] = obiekt;
    return false;
}

// ---- The search.

void TQVListGridFilter::SzukajFrazy(bool poPisaniu) {
    FSearchedText = FSearchPhrase->text();
    const QString poprzednia = std::exchange(FSearchedTextLower, MaleLitery(FSearchedText));
    // A longer phrase with the same beginning cannot match a row that the shorter one failed, so
    // going from an to ann keeps the rejected rows and skips their texts. Going back to an, or
    // searching for another reason than typing, starts over.
    if (!poPisaniu || !FSearchedTextLower.startsWith(poprzednia)) FOdrzucone.clear();
    if (!FListGrid || !FListGrid->ListaGrida()) return;
    if (FFilter) {
        // Emptying the phrase brings hidden rows back, so the current element is remembered and
        // made current again after the refresh.
        const TPoleRefObiektu biezacy(FSearchedText.isEmpty() ? FListGrid->CurListItem() : nullptr);
        FOdrzucone.resize(JestPusty(FSearchedText) ? 0 : FListGrid->ListaGrida()->GetIleObiektow());
        FPrzeszukiwana = PrzeszukiwanaKolumna();
        {
            // The flag tells FiltrujWiersz that FOdrzucone and FPrzeszukiwana are valid. It is
            // restored even if the refresh throws.
            const QScopedValueRollback trwa(FTrwaSzukanie, true);
            FListGrid->Filtered() ? FListGrid->RefreshView() : FListGrid->SetFiltered(true);
        }
        if (biezacy.Wartosc()) FListGrid->SetCurListItem(biezacy.Wartosc());
    }
    WeWszystkich() ? SzukajWeWszystkich() : SzukajWKolumnie();
    FListGrid->Invalidate();
}

void TQVListGridFilter::SzukajWeWszystkich() {
    TObiektBazowy* znaleziony = FLastFound.Wartosc();
    TListaWskObiektow grupowane;  // filtering has closed all groups
    const TListaBazowa* lista = FSearchedText.isEmpty() ? nullptr : FListGrid->ListaRobocza(grupowane);
    // The last found element is kept while it still matches and is still in the list, so typing on
    // does not jump back to the first match. An empty phrase leaves `lista` null, which clears
    // FLastFound.
    if (!lista || (znaleziony && (!PasujeGdziekolwiek(*znaleziony) || lista->ZnajdzObiekt(*znaleziony) < 0)))
        znaleziony = nullptr;
    for (int nr = 0; lista && !znaleziony && nr < lista->GetIleObiektow(); ++nr)
        if (PasujeGdziekolwiek(*lista->GetObiekty(nr))) znaleziony = lista->GetObiekty(nr);
    FLastFound.UstawWartosc(znaleziony);
    if (znaleziony) FListGrid->SetCurGridItem(znaleziony);
}

void TQVListGridFilter::SzukajWKolumnie() {
    const TQVLGColumn* kolumna = GetSelectedCol();
    const bool wszedzie = FAnywhereOption && FAnywhereOption->isChecked();
    const bool jest = kolumna && !JestPusty(FSearchedText)
        && FListGrid->FindValueByFieldName(FSearchedText, kolumna->FieldName(), wszedzie, FLastFound.Wartosc());
    // The search tells only whether it succeeded, so the element is taken from the grid's current
    // item. Nothing may move the grid between these two steps.
    FLastFound.UstawWartosc(jest ? FListGrid->CurGridItem() : nullptr);
}

void TQVListGridFilter::SetSearchedText(const QString& tekst) {
    if (tekst != FSearchPhrase->text()) {
        FSearchPhrase->setText(tekst);
    } else if (FListGrid && FListGrid->CurGridItem() != FLastFound.Wartosc()) {
        // The text is the same, so the search is repeated only if the grid has moved off the last
        // found element.
        Szukaj();
    }
}

void TQVListGridFilter::SetAnywhere(bool wszedzie) {
    if (std::exchange(FAnywhere, wszedzie) == wszedzie) return;
    if (FAnywhereOption) FAnywhereOption->setChecked(wszedzie);
    Szukaj();
}

void TQVListGridFilter::SetFilter(bool filtruj) {
    if (std::exchange(FFilter, filtruj) == filtruj) return;
    if (FFilterOption) FFilterOption->setChecked(filtruj);
    if (!FListGrid) return;
    if (filtruj) {
        FListGrid->FilterRowsEvent().Add(Metoda<&TQVListGridFilter::FiltrujWiersz>(this));
        return Szukaj();
    }
    // The handler has to go before the refresh, or the rows it hides would stay hidden. The
    // current element is kept across the refresh.
    FListGrid->FilterRowsEvent().Remove(Metoda<&TQVListGridFilter::FiltrujWiersz>(this));
    const TPoleRefObiektu biezacy(FListGrid->CurListItem());
    FListGrid->RefreshView();
    FListGrid->SetCurListItem(biezacy.Wartosc());
}

void TQVListGridFilter::RysujTekst(
    QWidget& nadawca, int indeksKol, int wiersz, const QRect& r, TCellState stan, QPoint poz, const QString& tresc) {
    ListGridDrawText(nadawca, indeksKol, wiersz, r, stan, poz, tresc, true);
}

// Draws the cell with the phrase marked if its column is searched. If it is not, or
// DefDrawSearchedText returns false, the plain text is drawn, but only when `rysujDomyslnie` is
// set; otherwise the cell is left to the caller.
void TQVListGridFilter::ListGridDrawText(QWidget&, int indeksKol, int wiersz, const QRect& r, TCellState stan,
    QPoint poz, const QString& tresc, bool rysujDomyslnie) {
    if (!FListGrid) return;
    const bool szukana = !JestPusty(FSearchedTextLower)
        && (WeWszystkich() || GetSelectedCol() == FListGrid->Columns().KolumnaLubNic(indeksKol));
    if (szukana
        && FListGrid->DefDrawSearchedText(indeksKol, wiersz, r, stan, poz, tresc, FSearchedTextLower, FAnywhere, true))
        return;
    if (rysujDomyslnie) FListGrid->DefDrawText(indeksKol, wiersz, r, stan, poz, tresc);
}

// ---- The settings.

KLASA_DEF(TQVLGFilterData);       // not registered: never stored
LISTA_DEF(TListaQVLGFilterData);  // not registered: never stored
KLASA_DEF(TQVLGFilterConfig);     // not registered: never stored

// One store shared by all filter rows, made at first use. Freeing it also resets the pointer, so a
// later use makes an empty one, but references into the old store are dead.
static TQVLGFilterConfig* Konfiguracja = nullptr;

static TListaQVLGFilterData& Zapamietane() {
    if (!Konfiguracja) Konfiguracja = new TQVLGFilterConfig;
    return Konfiguracja->Filters();
}

void ZwolnijKonfiguracjeFiltrowGridow() { delete std::exchange(Konfiguracja, nullptr); }

void TQVListGridFilter::Loaded() {
    // The path is refreshed at each call, but settings are loaded only at the first, so a later
    // call does not undo the user's changes.
    const bool pierwszyRaz = !std::exchange(FSciezka, SciezkaUstawien());
    if (pierwszyRaz && FOptions.testFlag(lgfStoreFilterConfig)) LoadFilterConfig();
}

// Joins the owners' names, the outermost first. For a row owned by panel, itself owned by window,
// the full path is window.panel; without lgfFullPathConfig the loop stops after panel.
QString TQVListGridFilter::SciezkaUstawien() const {
    QStringList nazwy;
    for (const QWidget* w = Wlasciciel(*this); w; w = FOptions.testFlag(lgfFullPathConfig) ? Wlasciciel(*w) : nullptr)
        nazwy.prepend(w->objectName());
    return nazwy.join(u'.');
}

// ConfigGUID wins over any path. For the path panel, a row named filter and the id x, the key is
// panel\filter.x; without an id the dot is left out too.
QString TQVListGridFilter::KluczUstawien(const QString& id) const {
    QString sciezka = !ConfigGUID.isEmpty() ? ConfigGUID : FKonczy ? FSciezka.value_or(QString()) : SciezkaUstawien();
    if (sciezka.isEmpty()) sciezka = u"nil"_s;
    return sciezka + u'\\' + objectName() + (id.isEmpty() ? QString() : u'.' + id);
}

void TQVListGridFilter::LoadFilterConfig(const QString& id) {
    const TZnalezione miejsce = Zapamietane().JestObiekt({TQVLGFilterData::nrFilterPath}, {KluczUstawien(id)});
    // With no entry under this key the current settings stay as they are.
    if (!miejsce) return;
    const TQVLGFilterData& dane = *Zapamietane()[miejsce.Gdzie];
    SetFieldName(dane.FieldName());
    SetAnywhere(dane.Anywhere());
    SetFilter(dane.Filter());
}

void TQVListGridFilter::SaveFilterConfig(const QString& id) {
    auto& dane = static_cast<TQVLGFilterData&>(
        Zapamietane().DopiszObiektGdyBrak({TQVLGFilterData::nrFilterPath}, {KluczUstawien(id)}));
    dane.SetFieldName(FFieldName);
    dane.WpiszTrueLubZeruj(TQVLGFilterData::nrAnywhere, FAnywhere);
    dane.WpiszTrueLubZeruj(TQVLGFilterData::nrFilter, FFilter);
}
