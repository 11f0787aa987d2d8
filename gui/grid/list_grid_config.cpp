// The user's settings of a grid as four texts, and where they are kept.
#include "base/core/text_cuts.h"
#include "gui/grid/groups.h"
#include "gui/grid/list_grid.h"
#include "gui/grid/summaries.h"
#include <QScopedValueRollback>

// Writes the grid's columns, sorting, grouping and summaries as four texts with entries parted by
// "|", and applies such texts back to the grid. The setters skip entries that match no column, so
// a text from a differently built grid can still be applied in part. The load and save methods
// carry the texts to and from stored lists, under a key made from the owner's and the grid's
// names. Columns have to be loaded before the grouping, which hides some of them again.
static QStringList Wpisy(const QString& tekst) {
    TStringList linie;
    // Each "|" becomes a line break, so a text already split into lines is read the same way.
    linie.SetText(QString(tekst).replace(u'|', u"\r\n"_s));
    QStringList wpisy;
    for (const QString& linia : linie)
        wpisy.append(linia);
    return wpisy;
}

// The places of the entries "name=value" with this name.
static QList<qsizetype> WpisyONazwie(const QStringList& wpisy, QStringView nazwa) {
    QList<qsizetype> miejsca;
    // An entry without "=" is not counted, even if its whole text equals the name.
    for (qsizetype nr = 0; nr < wpisy.size(); ++nr)
        if (wpisy[nr].contains(u'=') && PorownajTeksty(TekstPrzedZnakiem(wpisy[nr], u'='), nazwa) == 0) miejsca += nr;
    return miejsca;
}

// Several columns may show one field, or none. Their entries are theirs in turn.
static QList<TQVLGColumn*> KolumnyPola(const TQVLGColumnList& kolumny, QStringView nazwaPola) {
    QList<TQVLGColumn*> takie;
    for (TQVLGColumn& kolumna : kolumny)
        if (PorownajTeksty(kolumna.FieldName(), nazwaPola) == 0) takie += &kolumna;
    return takie;
}

static QChar ZnakFlagi(bool flaga) { return flaga ? u'+' : u'-'; }

// Takes a leading "+" or "-" off the text.
static bool CzytajZnakFlagi(QString& tekst) {
    // Without a sign the flag is false and the text stays whole: "+A" gives true and "A", while
    // "A" gives false and "A".
    const bool flaga = tekst.startsWith(u'+');
    if (flaga || tekst.startsWith(u'-')) tekst.remove(0, 1);
    return flaga;
}

// The view is refreshed also after a text that could be applied only in part.
static void ZastosujIOdswiez(const auto& zastosuj, const auto& odswiez) {
    try {
        zastosuj();
    } catch (...) {
        odswiez();
        throw;
    }
    odswiez();
}

// ---- Columns.

static QString WpisKolumny(const TQVLGColumn& kolumna, bool widoczna) {
    const int szerokosc = qint16(kolumna.Width());
    // The sign carries the visibility: a column of width 120 is written as "Name=120" when shown
    // and "Name=-120" when hidden.
    return kolumna.FieldName() + u'=' + QString::number(widoczna ? szerokosc : -szerokosc);
}

// A column that only its grouping hides is stored as shown. The stored grouping hides it again, and so knows to show
// it.
static QString TekstKolumn(const TQVListGrid& grid, bool doZapisu) {
    QStringList wpisy;
    for (int kol = 0; const TQVLGColumn* kolumna = grid.KolumnaNaPozycji(kol); ++kol)
        wpisy.append(WpisKolumny(*kolumna, kolumna->Visible() || (doZapisu && kolumna->HiddenByGrouping)));
    return wpisy.join(u'|');
}

QString TQVListGrid::ColumnsConfig() const { return TekstKolumn(*this, false); }

void TQVListGrid::SetColumnsConfig(const QString& tekst) {
    constexpr int najszersza = std::numeric_limits<qint16>::max();
    const QStringList wpisy = Wpisy(tekst);
    // The chooser orders also columns that cannot be dragged, and that order has to come back.
    const bool tylkoZOkna = FLGOptions.testFlag(lgColumnsOnOff) && !Options().testFlag(goColMoving);
    int kol = 0;
    for (qsizetype nr = 0; nr < wpisy.size(); ++nr) {
        const QStringView nazwa = TekstPrzedZnakiem(wpisy[nr], u'=');
        const QList<qsizetype> miejsca = WpisyONazwie(wpisy, nazwa);
        const QList<TQVLGColumn*> kolumny = KolumnyPola(FColumns, nazwa);
        // The n-th entry of a name belongs to the n-th column of that field. Surplus entries fall
        // to the last such column: with two columns and three entries, the third places the second
        // column again, with the width from the second entry. The result is -1 for an entry
        // without "=" or without a column.
        const qsizetype ktora = std::min(miejsca.indexOf(nr), kolumny.size() - 1);
        if (ktora < 0) continue;
        const std::optional<int> szerokosc = TryStrToInt(TekstPoZnaku(wpisy[miejsca[ktora]], u'='));
        // An entry with an unreadable width is dropped before kol grows, so it leaves no hole in
        // the order.
        if (!szerokosc) continue;
        TQVLGColumn* kolumna =
            kolumny[ktora + std::max<qsizetype>(kolumny.size() - miejsca.size(), 0)];  // the last ones
        tylkoZOkna ? DefMoveCol(FindCol(kolumna->Index()), kol++) : SetColOrder(kol++, kolumna->Index());
        // The limits are symmetric, so the absolute value always fits in 16 bits: -40000 becomes
        // 32767, and the column is hidden. The width goes straight to the field, and the layout is
        // refreshed once, after the loop.
        kolumna->FWidth = std::abs(std::clamp(*szerokosc, -najszersza, najszersza));
        kolumna->SetVisible(*szerokosc > 0);
    }
    OdswiezUkladKolumn();
    PoszerzPierwszaKolumne();
    WyrownajDoPrawej();
    SetCol(Col());  // it may be hidden now
}

bool TQVListGrid::UstawKonfigKolumn(const QString& tekst) {
    QStringList wpisy = Wpisy(tekst);
    for (TQVLGColumn& kolumna : FColumns) {
        const QString& pole = kolumna.FieldName();
        // True for a column left without an entry of its own: with two columns of one field and a
        // single entry, the second column gets one here. It describes the present state and goes
        // in at the column's own index, so a column unknown to the text does not drift to the end.
        // An empty text thus yields an entry for every column.
        if (WpisyONazwie(wpisy, pole).size() <= KolumnyPola(FColumns, pole).indexOf(&kolumna))
            wpisy.insert(std::min<qsizetype>(kolumna.Index(), wpisy.size()), WpisKolumny(kolumna, kolumna.Visible()));
    }
    SetColumnsConfig(wpisy.join(u'|'));
    return !CzyFragmentPusty(ColumnsConfig());
}

// Goes back to the columns and sorting that LoadAllConfigs noted before applying stored settings.
// Grouping and summaries stay as they are.
void TQVListGrid::PrzywrocDefKolumny() {
    SetColumnsConfig(DefColumnsConfig);
    SetSortingConfig(DefSortingConfig);
}

// ---- Sorting.

constexpr QStringView WpisBlokady = u"[B]";

QString TQVListGrid::SortingConfig() const {
    QString tekst;
    for (int nr = 0; nr < int(SortedCols.size()); ++nr) {
        const QString& pole = SortedCols[nr]->FieldName();
        // A column without a field name cannot be found again by the reader, so it is left out. A
        // field sorted by twice is written once, at the place SortedByColName gives. Ascending
        // Name, then descending Date, reads "+Name|-Date".
        if (CzyFragmentPusty(pole) || SortedByColName(pole).Gdzie != nr) continue;
        if (nr > 0) tekst += u'|';
        tekst += ZnakFlagi(SortedCols[nr]->SortType() != stDescending) + pole;
    }
    // With no sorted columns the text is "|[B]"; the reader passes over the empty entry in front.
    if (BlokadaZmianySort) tekst.append(u'|').append(WpisBlokady);
    return tekst;
}

void TQVListGrid::SetSortingConfig(const QString& tekst) {
    SortedCols.clear();
    for (TQVLGColumn& kolumna : FColumns)  // a grouping one may have a direction without being among them
        kolumna.FSortType = stNotSorted;
    const QStringList wpisy = Wpisy(tekst);
    BlokadaZmianySort = wpisy.contains(WpisBlokady);
    for (const QString& wpis : wpisy) {
        // The first character is dropped whatever it is, so each entry needs its sign. Only "-"
        // means descending.
        const QString pole = wpis.mid(1);
        // Of two entries for one field the first one counts.
        if (wpis == WpisBlokady || CzyFragmentPusty(pole) || JestSortowaniePo(pole)) continue;
        if (TQVLGColumn* kolumna = ColByFieldName(pole)) {
            kolumna->FSortType = wpis.startsWith(u'-') ? stDescending : stAscending;
            SortedCols.push_back(kolumna);
        }
    }
    RefreshSorting();
}

// ---- Grouping.

QString TQVListGrid::GroupingConfig() const {
    QStringList wpisy;
    for (const TKolumnaGrupujaca& kolumna : FDaneGrupow->KolumnyGrupuj())
        wpisy.append((kolumna.KolGrida->JoinToPrev() ? u"+"_s : QString()) + kolumna.KolGrida->FieldName());
    // The sign of the group bar is always written, so the reader can take exactly one sign off
    // before it looks at the entries. With the bar shown and B joined to A the text is "+A|+B";
    // with A itself joined it would begin with "++A".
    return ZnakFlagi(FGroupBarVisible) + wpisy.join(u'|');
}

// An empty text is applied as well: it removes all grouping and hides the bar.
void TQVListGrid::SetGroupingConfig(const QString& tekst) {
    QString reszta = tekst;
    const bool pasek = CzytajZnakFlagi(reszta);
    const auto zastosuj = [&] {
        const QScopedValueRollback wstrzymane(FTrwaRefreshGrouping, true);
        // The mark is cleared before the column is shown. Columns hidden for another reason have
        // no mark and stay hidden.
        for (TQVLGColumn& kolumna : FColumns)
            if (std::exchange(kolumna.HiddenByGrouping, false)) kolumna.SetVisible(true);
        for (const TKolumnaGrupujaca& kolumna : FDaneGrupow->KolumnyGrupuj())
            kolumna.KolGrida->FGrouping = false;
        FDaneGrupow->KolumnyGrupuj().ZerujDane();
        for (const QString& wpis : Wpisy(reszta)) {
            const bool zlaczona = wpis.startsWith(u'+');
            // The flag serves as a number here: 1 cuts off the leading "+", 0 leaves the name
            // whole.
            TQVLGColumn* kolumna = FColumns.DajKolONazPola(wpis.mid(zlaczona));
            if (!kolumna) continue;
            AddGroupingCol(kolumna);
            kolumna->SetJoinToPrev(zlaczona);
        }
    };
    // The rollback inside zastosuj has ended by the time the refresh runs, also after an
    // exception, so this RefreshGrouping is no longer held back by it.
    ZastosujIOdswiez(zastosuj, [&] {
        RefreshGrouping();
        SetGroupBarVisible(pasek);
    });
}

// ---- Summaries.

QString TQVListGrid::SummaryConfig() const {
    QString flagi;
    // The order of these four flags is part of the format, and SetSummaryConfig has to assign them
    // in the same one. The entries follow directly after the fourth sign, as "kind=field".
    for (const bool flaga : {FFooter, FGroupFooters, FAlwaysFooters, FShowSumTitles})
        flagi += ZnakFlagi(flaga);
    QStringList wpisy;
    for (const TKolumnaAgregujaca& kolumna : FDaneAgregow->KolumnyAgreguj())
        wpisy.append(NazwaRodzajuSumy(kolumna.KolGrida->SummaryType()) + u'=' + kolumna.KolGrida->FieldName());
    return flagi + wpisy.join(u'|');
}

void TQVListGrid::SetSummaryConfig(const QString& tekst) {
    // An empty text leaves the present summaries alone; LoadSummaryConfig passes one when nothing
    // is stored.
    if (tekst.isEmpty()) return;
    QString reszta = tekst;
    std::array<bool, 4> flagi{};
    // The signs are taken off one by one, and a missing one counts as false.
    for (bool& flaga : flagi)
        flaga = CzytajZnakFlagi(reszta);
    const auto zastosuj = [&] {
        const QScopedValueRollback wstrzymane(FTrwaRefreshAggregates, true);
        // The kinds are reset while the list still names its columns, and directly in the field,
        // without going through SetSummaryType.
        for (const TKolumnaAgregujaca& kolumna : FDaneAgregow->KolumnyAgreguj())
            kolumna.KolGrida->FSummaryType = suNone;
        FDaneAgregow->KolumnyAgreguj().ZerujDane();
        for (const QString& wpis : Wpisy(reszta)) {
            const std::optional<TQVLGSummaryType> rodzaj = RodzajSumyONazwie(TekstPrzedZnakiem(wpis, u'='));
            TQVLGColumn* kolumna = FColumns.DajKolONazPola(TekstPoZnaku(wpis, u'='));
            // An entry with an unknown kind or field is skipped and the rest still apply.
            if (rodzaj && kolumna) kolumna->SetSummaryType(*rodzaj);
        }
    };
    ZastosujIOdswiez(zastosuj, [&] {
        std::tie(FFooter, FGroupFooters, FAlwaysFooters, FShowSumTitles) = std::tuple_cat(flagi);
        // Without a list there are no rows to sum, so only the footer panel is set up.
        ListaGrida() ? RefreshAggregates(true) : UstawPanelStopki();
    });
}

// ---- Where the texts are kept.

// From the outermost one down to the grid's own.
QStringList TQVListGrid::NazwyWlascicieli() const {
    QStringList nazwy;
    for (const QWidget* w = Wlasciciel(*this); w; w = Wlasciciel(*w))
        nazwy.prepend(w->objectName());
    return nazwy;
}

QString TQVListGrid::DajIdKonfiguracji() const {
    // A set ConfigGUID replaces the owners' names, so the settings no longer depend on where the
    // grid stands.
    if (!ConfigGUID.isEmpty()) return ConfigGUID;
    // Once FKonczy is set, the names come from FWlasciciele instead of a walk through the owners.
    const QStringList nazwy = FKonczy ? FWlasciciele : NazwyWlascicieli();
    // For owners Main and Panel the full path is "Main.Panel" and the short form "Panel". With no
    // owners the index is -1, for which value() gives an empty text, and the name becomes "nil".
    const QString id = FLGOptions.testFlag(lgFullPathConfig) ? nazwy.join(u'.') : nazwy.value(nazwy.size() - 1);
    return id.isEmpty() ? u"nil"_s : id;
}

QString TQVListGrid::KluczKonfiguracji(const QString& id) const {
    const QString klucz = DajIdKonfiguracji() + u'\\' + objectName();
    // A grid named Lista in Panel gets the key "Panel\Lista", and with the id "x" the key
    // "Panel\Lista.x". Renaming either widget therefore cuts the grid off from what was stored.
    return id.isEmpty() ? klucz : klucz + u'.' + id;
}

QString TQVListGrid::Zapamietane(TRodzajKonfGrida rodzaj, const QString& id) const {
    const TStringList* lista = KonfiguracjeGridow(rodzaj);
    // With no list for this kind the answer is an empty text, which the load methods treat as
    // nothing stored.
    return lista ? lista->Values(KluczKonfiguracji(id)) : QString();
}

void TQVListGrid::Zapamietaj(TRodzajKonfGrida rodzaj, const QString& id, const QString& tekst) {
    if (TStringList* lista = KonfiguracjeGridow(rodzaj)) lista->SetValues(KluczKonfiguracji(id), tekst);
}

bool TQVListGrid::LoadColumnsConfig(const QString& id, bool ustawGdyBrakKonf) {
    const QString tekst = GetColumnsData(id);
    // With ustawGdyBrakKonf an empty text is applied too: UstawKonfigKolumn fills it from the
    // present columns, so the layout is still put in order.
    return (!tekst.isEmpty() || ustawGdyBrakKonf) && UstawKonfigKolumn(tekst);
}

// Unlike ColumnsConfig, this writes a column hidden only by grouping with a positive width.
void TQVListGrid::SaveColumnsConfig(const QString& id) { SetColumnsData(id, TekstKolumn(*this, true)); }

// An empty text would remove the line, so a blank stands for "not sorted".
void TQVListGrid::LoadSortingConfig(const QString& id) {
    const QString tekst = GetSortingData(id);
    // Nothing stored leaves the sorting as it is, while the stored blank clears it.
    if (!tekst.isEmpty()) SetSortingConfig(tekst == u" " ? QString() : tekst);
}

void TQVListGrid::SaveSortingConfig(const QString& id) {
    const QString tekst = SortingConfig();
    SetSortingData(id, tekst.isEmpty() ? u" "_s : tekst);
}

// In stored settings the grouping and the summaries stand under the key written twice.
void TQVListGrid::LoadGroupingConfig(const QString& id) {
    const QString tekst = GetGroupingData(KluczKonfiguracji(id));
    if (!tekst.isEmpty()) SetGroupingConfig(tekst);
}

void TQVListGrid::SaveGroupingConfig(const QString& id) { SetGroupingData(KluczKonfiguracji(id), GroupingConfig()); }

void TQVListGrid::LoadSummaryConfig(const QString& id) {
    const QString tekst = GetSummaryData(KluczKonfiguracji(id));
    // Records whether a summary text was found at all, which cannot be told from the grid once the
    // text is applied.
    FBylyDefAgregaty = !tekst.isEmpty();
    SetSummaryConfig(tekst);
}

void TQVListGrid::SaveSummaryConfig(const QString& id) { SetSummaryData(KluczKonfiguracji(id), SummaryConfig()); }

void TQVListGrid::LoadAllConfigs() {
    // The defaults have to be taken before any stored text is applied, or PrzywrocDefKolumny would
    // bring back the user's settings.
    DefColumnsConfig = ColumnsConfig();
    DefSortingConfig = SortingConfig();
    if (FLGOptions.testFlag(lgAutoConfig)) {
        LoadColumnsConfig({}, true);
    } else {
        // The other branch does this inside SetColumnsConfig.
        WyrownajDoPrawej();
    }
    if (FLGOptions.testFlag(lgStoreSorting)) LoadSortingConfig();
    // This has to follow the columns: their stored text shows those hidden by grouping, and the
    // grouping hides them again.
    if (FLGOptions.testFlag(lgStoreGrouping)) LoadGroupingConfig();
    // This option works the other way round: summaries are stored unless it is set.
    if (!FLGOptions.testFlag(lgDontStoreSummary)) LoadSummaryConfig();
}

// Each kind is saved under the same option that lets LoadAllConfigs read it, so the two conditions
// have to change together.
void TQVListGrid::SaveAllConfigs() {
    if (FLGOptions.testFlag(lgAutoConfig)) SaveColumnsConfig();
    if (FLGOptions.testFlag(lgStoreSorting)) SaveSortingConfig();
    if (FLGOptions.testFlag(lgStoreGrouping)) SaveGroupingConfig();
    if (!FLGOptions.testFlag(lgDontStoreSummary)) SaveSummaryConfig();
}
