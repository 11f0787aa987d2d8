/*
 * Keeps the settings of these frames in one shared list, where each entry is found by the frame's
 * path in FKlucz. A frame reads the list when it is initialised, works on its own copy in
 * FOkresWg, and puts that copy back in ZapiszKonfig when it ends. PokazKonfig carries the copy
 * into the controls, for stored settings and for those given as text alike.
 */
#include "gui/filters/dates/date_range.h"
#include "gui/filters/dates/period_windows.h"
#include "gui/filters/stored_settings.h"
#include "gui/kit/application.h"
#include <QScopedValueRollback>

// Ordered by NazwaZakres. There is none until a frame has read it.
static std::unique_ptr<TListaOkresWg>& ListaOkresow() {
    static std::unique_ptr<TListaOkresWg> lista;
    return lista;
}

// A frame that ends after this stores nothing, since ZapiszKonfig needs the list.
void ZwolnijListeOkresow() { ListaOkresow().reset(); }

static void WczytajListeOkresow() {
    if (!ListaOkresow()) ListaOkresow() = std::make_unique<TListaOkresWg>();
    QString konfig;
    // The list is turned into text when the lambda is called, so later entries are included; once
    // the list is freed, the text is empty.
    RejestrujKonfigKontrolki(
        u"TQVZakresDaty"_s, konfig, [] { return ListaOkresow() ? TekstWJednejLinii(*ListaOkresow()) : QString(); });
    WczytajLubZeruj(*ListaOkresow(), konfig);
    // The order matters later: ZapiszKonfig inserts an entry at the place that the search by name
    // gives.
    ListaOkresow()->PosortujWgPol({TOkresWg::nrNazwaZakres});
}

// DoCreate is too early: a panel that measures the frame runs it before the frame has its options and its form.
void TQVZakresDaty::showEvent(QShowEvent* e) {
    WykonajWOknie([this] { ZapewnijInicjacje(); });
    TQVFrameBazowa::showEvent(e);
}

void TQVZakresDaty::DoDestroy() {
    // The settings are taken while the controls still stand, before the base does its part.
    if (AutoKonfig) ZapiszKonfig();
    TQVFrameBazowa::DoDestroy();
}

void TQVZakresDaty::ZapewnijInicjacje() {
    if (FZainicjowany) return;
    const QScopedValueRollback cisza(FBlokujZmiane, true);
    InicjujZakresDat(false);
}

void TQVZakresDaty::InicjujZakresDat(bool odswiezKonfig) {
    // The flag is set first: PokazKonfig calls SetWybranyOkres, which calls ZapewnijInicjacje, and
    // that would start all this again without end.
    FZainicjowany = FPoprawneDane = true;
    FKlucz = DajSciezkeDoRamki();
    if (odswiezKonfig || AutoKonfig) WczytajKonfig(odswiezKonfig);
    PokazKonfig();
}

void TQVZakresDaty::WczytajKonfig(bool odswiez) {
    if (!WczytanoKonfigKontrolek()) return;
    if (odswiez || !ListaOkresow()) WczytajListeOkresow();
    const TListaOkresWg& lista = *ListaOkresow();
    // The entry is copied, so changes here reach the list only through ZapiszKonfig. Without an
    // entry FOkresWg stays as it is.
    if (const TZnalezione wpis = lista.WyszukajWgPol({TOkresWg::nrNazwaZakres}, {FKlucz}))
        FOkresWg.KopiujDane(*lista[wpis.Gdzie]);
    ZastosujBezWszystkie();
}

void TQVZakresDaty::ZastosujBezWszystkie() {
    // Removing first keeps repeated calls from adding owWszystko twice, and drops it when the
    // option is off. Loaded settings bring their own exclusions, so this runs after each load.
    FOkresWg.BezStalych().UsunWartosc(owWszystko);
    if (FBezWszystkie) FOkresWg.BezStalych().DodajWartosc(owWszystko);
}

// A damaged period gives no date, and a view that has it chosen would never open again.
static void UsunNiemozliweOkresy(TOkresWg& konfig) {
    TListaUzytOkresWg& okresy = konfig.ListaUzytOkresWg();
    // A count must lie between 1 and the most its unit allows, so 5000 years or a negative number
    // of days is dropped.
    okresy.UsunObiektyWgFun(
        [&](int nr) { return okresy[nr]->Ile() < 1 || okresy[nr]->Ile() > NajwiecejOkresow(okresy[nr]->Czego()); });
}

void TQVZakresDaty::PokazKonfig() {
    UsunNiemozliweOkresy(FOkresWg);
    const auto zapisana = [this](int nrPola) -> std::optional<TDateTime> {
        const TDateTime chwila = FOkresWg.Czytaj<TPoleDateTime>(nrPola);
        return FOkresWg.GetMaWartosc(nrPola) && chwila.Dni > 0 ? std::optional(chwila) : std::nullopt;
    };
    JakoJednaZmiana([&] {
        WypelnijListe();
        // Both dates are read before SetWybranyOkres, which for a user's period writes today's
        // dates over them.
        const auto od = zapisana(TOkresWg::nrDataOdDef), doDnia = zapisana(TOkresWg::nrDataDoDef);
        ZaznaczOkresWgDat(FOkresWg.Wybrany(), od.value_or(TDateTime()), doDnia.value_or(TDateTime()));
        SetWybranyOkres(FBezWyborZListy ? qint16(owWgZakresuDat) : DajOkresDlaKonf(FOkresWg.Wybrany()));
        // A stored date wins; a missing one leaves the end as it was.
        if (WybranyOkres() == owWgZakresuDat) UstalDni(od.value_or(Od()), doDnia.value_or(Do()));
        // This leaves only the lambda; JakoJednaZmiana still tells the change.
        if (!FWyborGodzin) return;
        dtGodzOd->UstawGodzine(zapisana(TOkresWg::nrGodzinaOdDef));
        dtGodzDo->UstawGodzine(zapisana(TOkresWg::nrGodzinaDoDef));
    });
}

QString TQVZakresDaty::KonfigZakresDat() {
    ZapewnijInicjacje();
    FOkresWg.SetNazwaZakres(FKlucz);
    return TekstWJednejLinii(FOkresWg);
}

void TQVZakresDaty::SetKonfigZakresDat(const QString& konfig) {
    // Otherwise the first showing would later read the stored settings over the ones given here.
    ZapewnijInicjacje();
    WczytajLubZeruj(FOkresWg, konfig);
    ZastosujBezWszystkie();
    PokazKonfig();
}

// A frame that has never read its settings would overwrite them with none.
void TQVZakresDaty::ZapiszKonfig() {
    if (!ListaOkresow() || !FZainicjowany) return;
    FOkresWg.SetNazwaZakres(FKlucz);
    if (WybranyOkres() == owWgZakresuDat) {
        // The time in DataOd is cut off again by UstalDni on loading; times of day have fields of
        // their own.
        FOkresWg.SetDataOdDef(DataOd());
        FOkresWg.SetDataDoDef(Do());
    }
    const auto zapiszGodzine = [this](int nrPola, std::optional<TDateTime> godzina) {
        godzina ? FOkresWg.Pisz<TPoleDateTime>(nrPola, *godzina) : FOkresWg.SetMaWartosc(nrPola, false);
    };
    // With times off, the times stored earlier are left as they are.
    if (FWyborGodzin) {
        zapiszGodzine(TOkresWg::nrGodzinaOdDef, dtGodzOd->Godzina());
        zapiszGodzine(TOkresWg::nrGodzinaDoDef, dtGodzDo->Godzina());
    }
    TListaOkresWg& lista = *ListaOkresow();
    const TZnalezione wpis = lista.WyszukajWgPol({TOkresWg::nrNazwaZakres}, {FKlucz});
    // The old entry goes first, so a name is not doubled. Its place stays right for the new one:
    // an entry taken from 4 is put back at 4.
    if (wpis) lista.UsunObiekt(wpis.Gdzie);
    if (FOkresWg.GetMaWartosc(-1)) lista.DopiszObiekt(FOkresWg, wpis.Gdzie);
}
