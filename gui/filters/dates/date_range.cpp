/*
 * Holds a range of days in one of two forms: a period counted back from today, kept in FRuchomy
 * and worked out anew at each reading, or two fixed days in FOd and FDo. The list sets either
 * form, while the labels, the calendar and the arrows turn the range into fixed days. Od and Do
 * give whole days from whichever form is in force, and DataOd and DataDo add the times of day.
 * Changes pass through ZglosZmiane, which first has Sprawdz redraw and judge the range and then
 * calls GdyZmiana, unless the range is reversed or telling is blocked. Settings are read before a
 * first period or date is taken, so that they can't overwrite it later.
 */
#include "gui/filters/dates/date_range.h"
#include "base/core/date_text.h"
#include "base/core/number_text.h"
#include "base/text/dates.h"
#include "gui/controls/date_entry.h"
#include "gui/controls/ext_combo.h"
#include "gui/controls/plain.h"
#include "gui/filters/dates/period_windows.h"
#include "gui/kit/application.h"
#include "gui/kit/fonts.h"
#include "gui/kit/layout.h"
#include <QScopedValueRollback>
#include <QTimeEdit>

namespace {

// The list is wide enough for "ostatni kwartał" in the fonts that stand in for ours.
constexpr int SzerListy = 125, SzerObslugi = 165, SzerGodziny = 69, WysokoscRamki = 36;
// An end time covers its whole minute: 14:00 becomes 14:00:59.
constexpr int OstatniaSekunda = 59;
constexpr int SprawdzajDzienCoMs = 60'000;

// The parent owns the control. The constructor calls this in its member initialisers, so
// panObsluga must stay declared before the controls that it holds.
template<class T> T* NaRodzicu(QWidget* rodzic, const QString& nazwa, const QString& tekst = {}) {
    auto* kontrolka = Nowa<T>(nazwa, tekst);
    kontrolka->setParent(rodzic);
    return kontrolka;
}

bool Jest(TDateTime data) { return data.Dni > 0; }
// The last day is not counted: 3 to 9 February gives 6.
int DniMiedzy(TDateTime od, TDateTime doDnia) { return int(doDnia.Dni - od.Dni); }

// With no date the field is marked as having no value, so that a reader who asks GetMaWartosc does
// not take a 0 for a date.
void WpiszDate(TObiekt& dane, int nrPola, TDateTime data) {
    Jest(data) ? dane.Pisz<TPoleDateTime>(nrPola, data) : dane.SetMaWartosc(nrPola, false);
}

}  // namespace

TWyborGodziny::TWyborGodziny(const QString& nazwa, QWidget* rodzic)
    : QWidget(rodzic), Znacznik(new QCheckBox), Czas(new QTimeEdit) {
    setObjectName(nazwa);
    setLayout(BezMarginesow(Wiersz({Znacznik, Czas})));
    layout()->setSpacing(0);
    Czas->setDisplayFormat(u"H:mm"_s);
    Czas->setButtonSymbols(QAbstractSpinBox::NoButtons);
    Czas->setFont(Czcionka());
    Czas->setSizePolicy(QSizePolicy::Ignored, QSizePolicy::Ignored);
    Znacznik->setSizePolicy(QSizePolicy::Fixed, QSizePolicy::Ignored);
    // OnChange is looked up when the signal comes, because the owner assigns it after this
    // constructor has run.
    const auto zglos = [this] {
        if (OnChange) WykonajWOknie([this] { OnChange(); });
    };
    connect(Znacznik, &QCheckBox::toggled, this, zglos);
    // Ticking the box sends toggled, which reports the change. So a typed time is told once,
    // whether the box was ticked before or not.
    connect(Czas, &QTimeEdit::timeChanged, this, [this, zglos] {  // whoever types a time means it
        Znacznik->isChecked() ? zglos() : Znacznik->setChecked(true);
    });
}

std::optional<TDateTime> TWyborGodziny::Godzina() const {
    if (!Znacznik->isChecked()) return {};
    return EncodeTime(Czas->time().hour(), Czas->time().minute(), 0);
}

void TWyborGodziny::UstawGodzine(std::optional<TDateTime> godzina) {
    const TBezZdarzenia cisza(OnChange);
    const TCzesciCzasu czas = DecodeTime(godzina.value_or(TDateTime()));
    Czas->setTime({czas.Godzina, czas.Minuta});
    // The tick comes last: setTime may run the handler that ticks the box, and a missing time
    // would then be left ticked as 0:00.
    Znacznik->setChecked(godzina.has_value());
}

void TWyborGodziny::UstawKolor(TColor kolor) { UstawKolorTekstu(*Czas->findChild<QLineEdit*>(), kolor); }

// ---- The controls

TQVZakresDaty::TQVZakresDaty(const QString& nazwa, QWidget* rodzic)
    : TQVFrameBazowa(nazwa, rodzic), cmbWgOkresu(NaRodzicu<TQVExtComboBox>(this, u"cmbWgOkresu"_s)),
      panObsluga(NaRodzicu<TQVPanel>(this, u"panObsluga"_s)),
      butPoprzedni(NaRodzicu<TQVBitBtn>(panObsluga, u"butPoprzedni"_s)),
      labEtOd(NaRodzicu<TQVLabel>(panObsluga, u"labEtOd"_s, u"Od:"_s)),
      labEtDo(NaRodzicu<TQVLabel>(panObsluga, u"labEtDo"_s, u"Do:"_s)),
      labOd(NaRodzicu<TQVLabel>(panObsluga, u"labOd"_s)), labDo(NaRodzicu<TQVLabel>(panObsluga, u"labDo"_s)),
      dtGodzOd(new TWyborGodziny(u"dtGodzOd"_s, panObsluga)), dtGodzDo(new TWyborGodziny(u"dtGodzDo"_s, panObsluga)),
      butNastepny(NaRodzicu<TQVBitBtn>(panObsluga, u"butNastepny"_s)),
      butKalDo(NaRodzicu<TQVBitBtn>(panObsluga, u"butKalDo"_s)) {
    cmbWgOkresu->UstawStyle(csDropDownList);
    cmbWgOkresu->UstawFontID(CzcionkaZwyklejEdycji);
    cmbWgOkresu->UstawDropDownWidth(WgNajszerszejPozycji);
    cmbWgOkresu->UstawOdstepy({.OpisOdstep = 1});
    cmbWgOkresu->UstawOpisPozycja(opGora);
    cmbWgOkresu->OnDropDown = Metoda<&TQVZakresDaty::cmbWgOkresuDropDown>(this);
    // Qt sends activated for a user's choice, not for an index set by code, so the selecting done
    // in ZaznaczOkres does not come back here.
    connect(cmbWgOkresu, &QComboBox::activated, this, [this] { WykonajWOknie([this] { cmbWgOkresuChange(); }); });

    for (TQVLabel* napis : {labEtOd, labEtDo}) {
        UstawCzcionkeWgID(*napis, CzcionkaOpisu);
        napis->setAlignment(Qt::AlignRight | Qt::AlignVCenter);
    }
    for (TQVLabel* napis : {labOd, labDo}) {
        napis->setFont(Czcionka());
        napis->setAlignment(Qt::AlignCenter);
        napis->setCursor(Qt::PointingHandCursor);
        napis->installEventFilter(this);
        connect(napis, &TQVLabel::clicked, this, [this, napis] { WybierzDate(napis == labOd); });
    }
    // The pickers hold the times themselves. DataOd and DataDo read them when asked, so a changed
    // time needs only to be told.
    dtGodzOd->OnChange = dtGodzDo->OnChange = Metoda<&TQVZakresDaty::ZglosZmiane>(this);

    const auto przycisk = [this](TQVBitBtn* b, const QString& ikona, const QString& hint, auto czynnosc) {
        b->setIcon(Ikona(ikona));
        UstawHintKontrolki(*b, hint);
        connect(b, &QPushButton::clicked, this, czynnosc);
    };
    przycisk(butPoprzedni, u"choice/left"_s, u"Poprzedni okres"_s, [this] { PrzesunZakres(false); });
    przycisk(butNastepny, u"choice/right"_s, u"Następny okres"_s, [this] { PrzesunZakres(true); });
    przycisk(butKalDo, u"forms/DATA"_s, u"Pozwala wybrać zakres dat"_s, [this] { butKalDoClick(); });

    SetEtykieta(u"Wg okresu:"_s);
    WypelnijListe();
    Sprawdz();
    // Only the labels and buttons are refreshed when the day turns. GdyZmiana is not called for
    // it, though DataOd and DataDo already give the new dates.
    FZmianaDnia.OnTimer = Metoda<&TQVZakresDaty::Sprawdz>(this);
    FZmianaDnia.Start(SprawdzajDzienCoMs);
}

// It is called in this body because a virtual call made from the base destructor would no longer
// reach this class's DoDestroy.
TQVZakresDaty::~TQVZakresDaty() { BeforeDestruction(); }

void TQVZakresDaty::Rozmiesc() {
    constexpr int WysPrzycisku = TGrupaTowarzyszy::WysokoscPrzycisku, SzerStrzalki = 18;
    const int szerGodziny = FWyborGodzin ? SzerGodziny : 0, szerListy = FBezWyborZListy ? 0 : SzerListy;
    // The caption over the list counts in the group's area, so a taller caption raises the frame
    // above WysokoscRamki. The list and the buttons stay at the bottom edge.
    const int wysokosc =
        std::max(WysokoscRamki, cmbWgOkresu->ObszarGrupy().height() - cmbWgOkresu->height() + WysPrzycisku);
    const int gora = wysokosc - WysPrzycisku, wiersz = wysokosc / 2;
    // The width is 125 + 165 = 290, with times 359, and without the list 165 or 234.
    setFixedSize(szerListy + SzerObslugi + szerGodziny, wysokosc);
    cmbWgOkresu->SetBounds({0, gora, SzerListy, WysPrzycisku});
    panObsluga->setGeometry(szerListy, 0, SzerObslugi + szerGodziny, wysokosc);
    butPoprzedni->setGeometry(3, gora, SzerStrzalki, WysPrzycisku);
    labEtOd->setGeometry(22, 0, 24, wiersz);
    labEtDo->setGeometry(22, wiersz, 24, wiersz);
    labOd->setGeometry(47, 0, 73, wiersz);
    labDo->setGeometry(47, wiersz, 73, wiersz);
    dtGodzOd->setGeometry(120, 0, szerGodziny, wiersz);
    dtGodzDo->setGeometry(120, wiersz, szerGodziny, wiersz);
    dtGodzOd->setVisible(FWyborGodzin);
    dtGodzDo->setVisible(FWyborGodzin);
    // The date labels end at 47 + 73 = 120, where the time pickers begin, so the two right-hand
    // buttons move by the pickers' width.
    butNastepny->setGeometry(szerGodziny + 121, gora, SzerStrzalki, WysPrzycisku);
    butKalDo->setGeometry(szerGodziny + 142, gora, WysPrzycisku, WysPrzycisku);
}

// A date looks like a button while the mouse is over it.
bool TQVZakresDaty::eventFilter(QObject* obiekt, QEvent* e) {
    if (auto* napis = qobject_cast<TQVLabel*>(obiekt);
        napis && (e->type() == QEvent::Enter || e->type() == QEvent::Leave))
        napis->setFrameStyle(e->type() == QEvent::Enter && isEnabled() ? int(QFrame::Panel) | QFrame::Raised : 0);
    // The event is passed on in either case; the hover only changes the look. A Leave takes the
    // frame off even if the control was disabled under the mouse.
    return TQVFrameBazowa::eventFilter(obiekt, e);
}

QString TQVZakresDaty::Etykieta() const { return cmbWgOkresu->OpisTekst(); }

void TQVZakresDaty::SetEtykieta(const QString& etykieta) {
    cmbWgOkresu->UstawOpisTekst(etykieta);
    Rozmiesc();
}

void TQVZakresDaty::SetKonfigurujOkresy(bool dostepny) {
    FKonfigDostepny = dostepny;
    WypelnijListe();
}

// The hidden list keeps its items and its selection, which WybranyOkres still reads. PokazKonfig
// selects owWgZakresuDat for such a frame.
void TQVZakresDaty::SetBezWyboruZListy(bool bez) {
    FBezWyborZListy = bez;
    cmbWgOkresu->setHidden(bez);
    Rozmiesc();
}

// The pickers' times start or stop counting here, so the range is judged again, but no change is
// told.
void TQVZakresDaty::SetWyborGodzin(bool wybor) {
    FWyborGodzin = wybor;
    Rozmiesc();
    Sprawdz();
}

void TQVZakresDaty::SetBezWszystkie(bool bez) {
    FBezWszystkie = bez;
    ZastosujBezWszystkie();
    WypelnijListe();
}

// ---- The list of periods

// The selected item stays selected if it is still there.
void TQVZakresDaty::WypelnijListe() {
    // The text is taken before Assign replaces the items. It is matched by text because several
    // user's periods can share one kind. If it is gone, the index is -1 and WybranyOkres gives the
    // default.
    const QString wybrany = cmbWgOkresu->currentText();
    TStringList okresy;
    FOkresWg.WczytajListeOkresow(okresy, FKonfigDostepny);
    cmbWgOkresu->Items().Assign(okresy);
    FOstIndex = cmbWgOkresu->findText(wybrany);
    cmbWgOkresu->UstawItemIndex(FOstIndex);
}

qint16 TQVZakresDaty::OkresPozycji(int nr) const { return qint16(cmbWgOkresu->itemData(nr).toInt()); }

// The first item is the default only if its kind is owOstTydzien or above in the enum; otherwise
// the default is a range of dates, and for an empty list everything.
qint16 TQVZakresDaty::DomyslnyOkres() const {
    if (cmbWgOkresu->count() == 0) return owWszystko;
    return OkresPozycji(0) >= owOstTydzien ? OkresPozycji(0) : qint16(owWgZakresuDat);
}

// With nothing selected the answer is the default, so a caller can't tell the two apart.
qint16 TQVZakresDaty::WybranyOkres() const {
    const int nr = cmbWgOkresu->ItemIndex();
    return nr < 0 ? DomyslnyOkres() : OkresPozycji(nr);
}

// Two stretches of the enum pass unchanged: the user's units and the ready periods. A number
// outside both, which a stored setting may hold, becomes the default.
qint16 TQVZakresDaty::DajOkresDlaKonf(qint16 okresWg) const {
    const bool uzytkownika = okresWg >= owRok && okresWg <= owDzien;
    return uzytkownika || (okresWg >= owOstTydzien && okresWg <= owDzisiaj) ? okresWg : DomyslnyOkres();
}

// The count is read from the item's text: "3 ost. tygodnie" gives 3. A user's item must therefore
// begin with its number and a space, or it counts as 1.
int TQVZakresDaty::IleOkresow(int nr) const {
    const bool uzytkownika = OkresPozycji(nr) < 0;
    return uzytkownika ? TryStrToInt(cmbWgOkresu->itemText(nr).section(u' ', 0, 0)).value_or(1) : 1;
}

// Only selects. The user's periods of one unit share their kind, so the selected one of them stays.
bool TQVZakresDaty::ZaznaczOkres(qint16 okres) {
    int nr = cmbWgOkresu->ItemIndex();
    // findData returns the first item of a kind. With 1, 3 and 5 months listed in that order and 3
    // selected, searching at once would jump back to 1.
    if (nr < 0 || OkresPozycji(nr) != okres) nr = cmbWgOkresu->findData(int(okres));
    if (nr < 0) return false;
    cmbWgOkresu->UstawItemIndex(FOstIndex = nr);
    FOkresWg.SetWybrany(okres);
    return true;
}

// The kind that is stored does not tell "1 ost. miesiąc" from "3 ost. miesiące". The dates do.
void TQVZakresDaty::ZaznaczOkresWgDat(qint16 okres, TDateTime od, TDateTime doDnia) {
    // Each count is tried back from the stored end, not from today, as the data may be old. For 15
    // January to 15 June, 1 month gives 15 May, 3 give 15 March, and 5 match. Call it before
    // SetWybranyOkres, which then keeps the item found here. Without a match the selection is left
    // alone.
    for (int nr = 0; okres < 0 && Jest(od) && Jest(doDnia) && nr < cmbWgOkresu->count(); ++nr) {
        if (OkresPozycji(nr) != okres || CofnijDateOOkresy(IleOkresow(nr), okres, doDnia.Data()) != od.Data()) continue;
        cmbWgOkresu->UstawItemIndex(FOstIndex = nr);
        return;
    }
}

void TQVZakresDaty::SetWybranyOkres(qint16 okres) {
    ZapewnijInicjacje();
    // These two items are commands in the list, not periods, and cmbWgOkresuChange would open the
    // configuration window for the second.
    if (okres == owSeparator || okres == owKonfiguracja) okres = DomyslnyOkres();
    if (!ZaznaczOkres(okres)) ZaznaczOkres(DomyslnyOkres());
    cmbWgOkresuChange();
}

void TQVZakresDaty::cmbWgOkresuChange() {
    const qint16 okres = WybranyOkres();
    // FOstIndex is the last real period, so the list falls back to it. A separator tells no
    // change.
    if (okres == owSeparator || okres == owKonfiguracja) {
        cmbWgOkresu->UstawItemIndex(FOstIndex);
        return okres == owSeparator ? Sprawdz() : KonfigurujListe();
    }
    if (okres == owWszystko) {
        UstalDni({}, {});
    } else if (okres == owWgZakresuDat) {
        // This freezes a moving period. Both dates are worked out before UstalDni drops FRuchomy:
        // a last week read on 15 February stays 8 to 15 February.
        UstalDni(Od(), Do());
    } else {
        FRuchomy = {IleOkresow(cmbWgOkresu->ItemIndex()), okres};
        // A user's kind does not hold its count, so the dates are kept for ZaznaczOkresWgDat to
        // find it by. FRuchomy must be set first, because ZapamietajDaty reads Od and Do.
        if (okres < 0) ZapamietajDaty();
    }
    FOstIndex = cmbWgOkresu->ItemIndex();
    FOkresWg.SetWybrany(okres);
    ZglosZmiane();
}

void TQVZakresDaty::KonfigurujListe() {
    const qint16 poprzedni = WybranyOkres();
    if (EdytujOkresWg(FOkresWg)) {
        ZastosujBezWszystkie();  // the window does not know of it
        WypelnijListe();
    }
    // This also runs if the window was refused. A period that has been removed there gives way to
    // the default, and a range of dates keeps its days.
    SetWybranyOkres(poprzedni);
}

void TQVZakresDaty::cmbWgOkresuDropDown() {
    constexpr int NajwiecejWierszy = 15;
    // With 8 items and 10 visible rows the list gets 8 rows; with 20 items it gets 15 and scrolls.
    const bool zaDuzo = std::max(cmbWgOkresu->count(), cmbWgOkresu->maxVisibleItems()) > NajwiecejWierszy;
    cmbWgOkresu->setMaxVisibleItems(zaDuzo ? NajwiecejWierszy : cmbWgOkresu->count());
}

// ---- The dates

TDateTime TQVZakresDaty::Do() const { return FRuchomy ? Now().Data() : FDo; }
TDateTime TQVZakresDaty::Od() const {
    return FRuchomy ? CofnijDateOOkresy(FRuchomy->Ile, FRuchomy->Okres, Now().Data()) : FOd;
}

// The times are cut off. Callers pass Od() or Do() for an end that stays, which turns a moving
// period's end into a fixed day.
void TQVZakresDaty::UstalDni(TDateTime od, TDateTime doDnia) {
    FRuchomy.reset();
    FOd = Jest(od) ? od.Data() : TDateTime();
    FDo = Jest(doDnia) ? doDnia.Data() : TDateTime();
}

// A hidden picker may still hold a ticked time; it doesn't count while times are off.
std::optional<TDateTime> TQVZakresDaty::Godzina(const TWyborGodziny& wybor) const {
    return FWyborGodzin ? wybor.Godzina() : std::nullopt;
}

TDateTime TQVZakresDaty::DataOd() const {
    const TDateTime od = Od();
    return Jest(od) ? od.OGodzinie(Godzina(*dtGodzOd).value_or(TDateTime())) : TDateTime();
}

TDateTime TQVZakresDaty::DataDo() const {
    const TDateTime doDnia = Do();
    if (!Jest(doDnia)) return {};
    // Without a time the day ends at 23:59:59; with 14:00 it ends at 14:00:59.
    const TCzesciCzasu czas = DecodeTime(Godzina(*dtGodzDo).value_or(EncodeTime(23, 59, 0)));
    return doDnia.OGodzinie(EncodeTime(czas.Godzina, czas.Minuta, OstatniaSekunda));
}

// The end is fixed as it stands at this moment. The list's selection is not touched; PrzyjmijDaty
// changes it for dates set by the user.
void TQVZakresDaty::SetDataOd(TDateTime chwila) {
    ZapewnijInicjacje();
    UstalDni(chwila, Do());
    PrzyjmijGodzine(*dtGodzOd, chwila);
}

void TQVZakresDaty::SetDataDo(TDateTime chwila) {
    ZapewnijInicjacje();
    UstalDni(Od(), chwila);
    PrzyjmijGodzine(*dtGodzDo, chwila);
}

void TQVZakresDaty::PrzyjmijGodzine(TWyborGodziny& wybor, TDateTime chwila) {
    // A given moment ticks its time even at 0:00, so with times on, an end passed as a bare day
    // means 0:00:59 of that day. No date unticks the box.
    if (FWyborGodzin) wybor.UstawGodzine(Jest(chwila) ? std::optional(chwila.Czas()) : std::nullopt);
    ZglosZmiane();
}

void TQVZakresDaty::ZapamietajDaty() {
    FOkresWg.SetDataOdDef(Od());
    FOkresWg.SetDataDoDef(Do());
}

// Dates that the user has set: the period is no longer a moving one.
void TQVZakresDaty::PrzyjmijDaty(TDateTime od, TDateTime doDnia) {
    UstalDni(od, doDnia);
    // ZaznaczOkres only selects. SetWybranyOkres would tell a change of its own before the one
    // below.
    ZaznaczOkres(owWgZakresuDat);
    ZapamietajDaty();
    ZglosZmiane();
}

void TQVZakresDaty::WybierzDate(bool poczatek) {
    TDateTime dzien = poczatek ? Od() : Do();
    // With no date yet, the calendar starts from today. A refused calendar changes nothing.
    if (!Jest(dzien)) dzien = Now().Data();
    if (WybierzDateZKalendarza(dzien)) PrzyjmijDaty(poczatek ? dzien : Od(), poczatek ? Do() : dzien);
}

void TQVZakresDaty::butKalDoClick() {
    TDateTime od = Od(), doDnia = Do();
    if (EdytujZakresDat(od, doDnia, FokusNaOd)) PrzyjmijDaty(od, doDnia);
}

void TQVZakresDaty::PrzesunZakres(bool wPrzod) {
    TDateTime od = Od(), doDnia = Do();
    // A range open at one side has no length to move by.
    if (!Jest(od) || !Jest(doDnia)) return;
    PrzesunOkres(od, doDnia, wPrzod);
    PrzyjmijDaty(od, doDnia);
}

void TQVZakresDaty::PrzesunOkresDoDnia(TDateTime chwila) {
    constexpr int Tydzien = 7;
    ZapewnijInicjacje();
    const TDateTime dzien = chwila.Data();
    if (Do() == dzien) return;
    JakoJednaZmiana([&] {
        if (Jest(Od()) && Jest(Do())) {  // a range without an end has no length, and keeps its start
            const int dni = DniMiedzy(Od(), Do());
            // The length was taken before this call, which may put the start after the old end for
            // a moment. JakoJednaZmiana hides that from the owner. For 3 to 9 February moved to
            // the 20th, the start becomes the 14th.
            SetDataOd({dzien.Dni - dni});
            // Only the list shows the week or the two weeks; the dates stay fixed, as ZaznaczOkres
            // does not set FRuchomy.
            if (dni == Tydzien || dni == 2 * Tydzien) ZaznaczOkres(dni == Tydzien ? owOstTydzien : owOstDwaTygodnie);
        }
        // The last minute is passed because, with times on, midnight would end the range at
        // 0:00:59.
        SetDataDo(dzien.OGodzinie(EncodeTime(23, 59, OstatniaSekunda)));
    });
}

void TQVZakresDaty::UstawOkresGdyZaDuzy(int gdyWiekszyNizDni, qint16 okres) {
    ZapewnijInicjacje();
    const bool ograniczony = Jest(Od()) && Jest(Do()) && WybranyOkres() != owWszystko;
    // An open range counts as too long whatever the limit. With a limit of 30, 1 February to 2
    // March 2024 is exactly 30 days and stays; to 3 March it is replaced.
    if (!ograniczony || DniMiedzy(Od(), Do()) > gdyWiekszyNizDni) SetWybranyOkres(okres);
}

void TQVZakresDaty::SpakujDane(TDaneZakresDat& daneZakresDat) {
    ZapewnijInicjacje();
    const qint16 okres = DajOkresDlaKonf(WybranyOkres());
    // A range of dates with neither date is stored as everything. The dates written below also
    // serve a user's period, whose count is found from them.
    daneZakresDat.SetWgOkresu(okres == owWgZakresuDat && !Jest(Od()) && !Jest(Do()) ? qint16(owWszystko) : okres);
    WpiszDate(daneZakresDat, TDaneZakresDat::nrDataOd, DataOd());
    WpiszDate(daneZakresDat, TDaneZakresDat::nrDataDo, DataDo());
}

void TQVZakresDaty::RozpakujDane(TDaneZakresDat& daneZakresDat) {
    const auto zapisana = [&](int nrPola) {
        return daneZakresDat.GetMaWartosc(nrPola) ? daneZakresDat.Czytaj<TPoleDateTime>(nrPola) : TDateTime();
    };
    JakoJednaZmiana([&] {
        ZapewnijInicjacje();
        const bool jestOkres = daneZakresDat.GetMaWartosc(TDaneZakresDat::nrWgOkresu);
        const qint16 okres = jestOkres ? daneZakresDat.WgOkresu() : DefOkres;
        // It must come before SetWybranyOkres, and before the writes below replace the old dates
        // that it measures.
        ZaznaczOkresWgDat(okres, zapisana(TDaneZakresDat::nrDataOd), zapisana(TDaneZakresDat::nrDataDo));
        SetWybranyOkres(okres);
        // The selected period is asked, not the stored one, since a stored kind that is not
        // offered has given way to the default.
        if (WybranyOkres() == owWgZakresuDat) {
            SetDataOd(zapisana(TDaneZakresDat::nrDataOd));
            SetDataDo(zapisana(TDaneZakresDat::nrDataDo));
        } else {
            WpiszDate(daneZakresDat, TDaneZakresDat::nrDataOd, DataOd());
            WpiszDate(daneZakresDat, TDaneZakresDat::nrDataDo, DataDo());
        }
    });
}

// ---- Showing and telling

void TQVZakresDaty::Sprawdz() {
    const TDateTime od = Od(), doDnia = Do();
    const bool obie = Jest(od) && Jest(doDnia);
    // An open range can't be reversed. On one day, 14:00 to 10:00 fails, while 14:00 to 14:00
    // passes because the end is 14:00:59.
    FPoprawneDane = !obie || DataDo() >= DataOd();
    const TColor kolor = FPoprawneDane ? clBlue : clRed;
    for (const auto& [napis, dzien] : {std::pair(labOd, od), std::pair(labDo, doDnia)}) {
        napis->setText(Jest(dzien) ? DateToStr(dzien, UstawieniaUzytkownika()) : u"-------------"_s);
        UstawKolorTekstu(*napis, kolor);
    }
    // A time that is not ticked stays blue, as it takes no part in the range.
    for (TWyborGodziny* wybor : {dtGodzOd, dtGodzDo})
        wybor->UstawKolor(wybor->Godzina() ? kolor : clBlue);
    butPoprzedni->setEnabled(obie && FPoprawneDane);
    butNastepny->setEnabled(obie && FPoprawneDane);
}

void TQVZakresDaty::ZglosZmiane() {
    // Sprawdz goes first: it sets FPoprawneDane, which decides whether the change is told.
    Sprawdz();
    if (GdyZmiana && FPoprawneDane && !FBlokujZmiane) GdyZmiana();
}

// The block is lifted before the final ZglosZmiane, so the steps give one change at most. The old
// value is put back, not false, so inside ZapewnijInicjacje even that last one stays silent.
void TQVZakresDaty::JakoJednaZmiana(const std::function<void()>& kroki) {
    {
        const QScopedValueRollback cisza(FBlokujZmiane, true);
        kroki();
    }
    ZglosZmiane();
}
