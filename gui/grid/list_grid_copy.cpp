// Copying cells and rows to the clipboard.
#include "base/core/text_cuts.h"
#include "base/text/text_changes.h"
#include "gui/grid/clipboard/copied_rows.h"
#include "gui/grid/groups.h"
#include "gui/kit/clipboard.h"
#include "gui/kit/dialogs.h"

// Turns cells, rows and group descriptions into text and puts it on the clipboard.
// KopiujDaneDoSchowka is the way with questions: a handler may forbid the copy, the handler of the
// service may take it over, and otherwise the user chooses the rows. DaneDoSchowka does the work
// without asking: it settles columns and separator, then joins what LiniaWiersza and
// OpisGrupyDoSchowka return for each row. The service is one static object, made at the first
// call, so a handler set on it serves every grid.
TQVListGrid::TUslugaSchowka& TQVListGrid::UslugaSchowka() {
    static TUslugaSchowka usluga;
    return usluga;
}

void TQVListGrid::KopiujDaneDoSchowka(bool biezCelka) {
    bool mozna = true;
    if (OnMoznaDoSchowka) OnMoznaDoSchowka(*this, mozna, biezCelka);
    if (!mozna) return;
    // The current cell is copied before the check for a list and without the choice of rows.
    if (biezCelka) return void(DaneDoSchowka(kwBiezacaKomorka));
    if (!ListaGrida()) return;
    if (UslugaSchowka().OnDoSchowka) {
        DajMenuGrida();
        return UslugaSchowka().OnDoSchowka(*this);
    }
    constexpr int wskazany = 6, zaznaczone = 1, wszystkie = 12;
    const int wybor = PokazWyborPolecenia(u"Kopiowanie do schowka"_s, {}, u"Skopiuj do schowka Windows:"_s, {},
        {u"Tylko wskazany wiersz"_s, SaZaznaczone() ? u"Zaznaczone wiersze"_s : QString(),
            u"Wszystkie wiersze tej tabeli"_s},
        {wskazany, zaznaczone, wszystkie});
    // An answer that is none of the three codes copies nothing.
    if (wybor == wskazany) DaneDoSchowka(kwBiezacyWiersz);
    if (wybor == zaznaczone) DaneDoSchowka(kwZaznaczone);
    if (wybor == wszystkie) DaneDoSchowka(kwWszystkieWiersze);
}

// The clipboard has no quoting, so there a separator inside of a cell becomes a blank.
static QString LiniaWiersza(
    TQVListGrid& grid, int wiersz, const std::vector<int>& kolumny, const QString& separator, bool doPliku) {
    QStringList teksty;
    const bool tytuly = wiersz < grid.FixedRows();
    for (const int indeksKol : kolumny) {
        QString tekst = TekstDoKopii(grid, indeksKol, wiersz);
        if (!tytuly) tekst = TekstLubIkony(grid, indeksKol, wiersz, tekst);
        // The separator is never empty here, because DaneDoSchowka puts a tab in place of an empty
        // one when the target is the clipboard.
        if (!doPliku) tekst.replace(separator, u" "_s);
        if (tytuly) tekst = PrzytnijTekst(tekst);
        teksty += doPliku ? PoleCSV(tekst, separator.isEmpty() ? QChar() : separator[0]) : tekst;
    }
    return teksty.join(separator);
}

// Returns the text that went to the clipboard. It returns nothing, and leaves the clipboard as it
// was, when the range is unknown, when several columns are asked for in one line, or when no text
// came out.
std::optional<QString> TQVListGrid::DaneDoSchowka(int ktoreWiersze, bool bezNazwKolumn,
    const std::vector<int>& nryKolumn, int kopGdzie, bool zNaglGrup, bool jako1Wiersz, const QString& separator) {
    const auto doSchowka = [](const QString& tekst) { return DajSchowek().SetAsWideText(tekst), tekst; };
    if (ktoreWiersze < kwBiezacaKomorka || ktoreWiersze > kwWszystkieWiersze) return {};
    // A group row has no cells, so a request for the current cell or row gives its description,
    // here with the counts.
    if (auto* grupa = Jako<TGrupaWierszy>(CurGridItem()); grupa && ktoreWiersze <= kwBiezacyWiersz)
        return doSchowka(OpisGrupyDoSchowka(Row(), *grupa, false));
    if (jako1Wiersz && nryKolumn.size() > 1) return {};
    if (ktoreWiersze == kwBiezacaKomorka) {
        const auto* szerokie = Jako<TPoleWideString>(DefGetPole(GetColOrder(Col()), Row()));
        return doSchowka(szerokie ? szerokie->Wartosc() : TekstBiezacejKomorki(*this));
    }

    QString miedzy = separator;
    if (miedzy.isEmpty() && kopGdzie == gkSchowek) miedzy = u"\t"_s;
    if (miedzy.isEmpty() && kopGdzie == gkCSV) miedzy = u";"_s;
    const std::vector<int> kolumny = KopiowaneKolumny(*this, nryKolumn);
    const auto linia = [&](int wiersz) { return LiniaWiersza(*this, wiersz, kolumny, miedzy, kopGdzie != gkSchowek); };
    const QString koniecLinii = u"\r\n"_s;
    QString tekst;
    for (int wiersz = 0; !bezNazwKolumn && wiersz < FixedRows(); ++wiersz)
        tekst += linia(wiersz) + koniecLinii;
    bool saDane = false;
    const auto dopisz = [&](int wiersz) {
        auto* grupa = zNaglGrup ? DefGetObiekt<TGrupaWierszy>(wiersz) : nullptr;
        if (grupa && jako1Wiersz) return;
        // The separator goes before each row except the first, so none is left at the end. Rows a,
        // b and c in one line with a semicolon give a;b;c and then a single line end.
        if (std::exchange(saDane, true)) tekst += jako1Wiersz ? miedzy : koniecLinii;
        tekst += grupa ? OpisGrupyDoSchowka(wiersz, *grupa, true) : linia(wiersz);
    };
    if (ktoreWiersze == kwBiezacyWiersz) {
        dopisz(Row());
    } else {
        DlaKopiowanychWierszy(*this, ktoreWiersze == kwZaznaczone, zNaglGrup, u"Kopiowanie do schowka"_s, dopisz);
    }
    if (saDane) tekst += koniecLinii;
    return tekst.isEmpty() ? std::nullopt : std::optional(doSchowka(tekst));
}

// Joins title and value of each grouping column, as in "Kraj : PL; Data : (brak)", then adds the
// counts if wanted and the handler's own text.
QString TQVListGrid::OpisGrupyDoSchowka(int wiersz, TGrupaWierszy& grupa, bool bezIlosci) {
    QStringList czesci;
    for (const auto& [tytul, wartosc] : CzesciOpisuGrupy(*this, wiersz, grupa))
        czesci += tytul + u" : "_s + (wartosc.isEmpty() ? u"(brak)"_s : wartosc);
    QString opis = czesci.join(u"; "_s);
    if (const QString ile = bezIlosci ? QString() : grupa.OpisTekstowy(); !ile.isEmpty()) opis += u" ("_s + ile + u')';
    if (!OnGetGroupDescr) return opis;
    QString dodatek = OnGetGroupDescr(*this, grupa);
    // Cuts blanks and control characters, line breaks among them, from the end of the handler's
    // text, so that they do not break the copied row.
    while (!dodatek.isEmpty() && dodatek.back() <= u' ')
        dodatek.chop(1);
    return opis.isEmpty() ? dodatek : opis + u' ' + dodatek;
}
