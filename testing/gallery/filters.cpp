/*
 * Pictures the filter panel as first set up, with changed settings and with its menu open, then
 * the windows that edit date ranges, periods and chosen elements. The panel's window stays open
 * while the test goes on; the others hold the test until they are closed, so SfotografujNastepne
 * must come before the call that opens one.
 */
#include "gui/filters/dates/period_windows.h"
#include "gui/filters/element_window.h"
#include "gui/filters/tab_set.h"
#include "testing/gui/gui_test.h"
#include "testing/gui/sample_filters.h"

KLASA_DEF(TProbnyFiltr);  // not registered: only for the pictures

static void SfotografujNastepne(const QString& nazwa) {
    // nazwa is captured by value, because the handler runs after this function has returned.
    WOknieModalnym([nazwa](QWidget& okno) {
        Zdjecie(okno, nazwa);
        okno.close();
    });
}

TEST(Galeria, PanelFiltrow) {
    TOknoFiltrow okno(opFiltrReczny | opFiltrSzybki | opKonfig | opTworzKonfiguracje | opZapamietajOstWybrany);
    TProbnyFiltr dane;
    TListaDanychFiltrowania zapisane;
    // A bare & marks a shortcut in Qt captions, so this name shows how the panel writes one.
    zapisane.Dodaj().SetNazwaFiltrowania(u"Kowalski & syn"_s);
    okno.Panel->SetEtykietaPrzycisku(u"Pobierz"_s);
    okno.Panel->SetTypFiltra(tfReczny);
    okno.Panel->InicjujPanel(dane, &zapisane, true);
    PokazAktywne(okno);
    Zdjecie(okno, u"filters"_s);

    auto* zakladki = new TQVTabSet;
    for (const QString& napis : {u"&Wszystkie"_s, u"W &toku"_s})
        zakladki->addTab(napis);
    okno.layout()->addWidget(zakladki);
    okno.Daty->Filtrowanie.SetWyborGodzin(true);
    okno.Daty->ZakresDat->SetWybranyOkres(owWgZakresuDat);
    // From 14:00 to 10:00 on the same day: the range ends before it begins.
    okno.Daty->ZakresDat->SetDataOd(EncodeDate(2024, 2, 3).OGodzinie(EncodeTime(14, 0, 0)));
    okno.Daty->ZakresDat->SetDataDo(EncodeDate(2024, 2, 3).OGodzinie(EncodeTime(10, 0, 0)));
    okno.Nazwa->Filtrowanie.SetOpisPozycja(opLewo);
    okno.Nazwa->Filtrowanie.SetPrzyciskAkcji(true);
    okno.Nazwa->Filtrowanie.SetIkonka(ikGumka);
    okno.Nazwa->edFiltr->UstawText(u"Żuraw"_s);
    okno.resize(580, 190);
    // Lets the new size and layout take effect before the picture.
    QApplication::processEvents();
    Zdjecie(okno, u"filters_waiting"_s);

    TQVPopupMenu& menu = *okno.findChild<TQVButton*>(u"butKonfigFiltr"_s)->PopupMenu;
    menu.Popup({});
    Zdjecie(menu, u"filters_menu"_s);
    menu.close();
}

TEST(Galeria, OknaFiltrow) {
    // doDnia keeps its default value; just the beginning of the range is given.
    TDateTime od = EncodeDate(2024, 2, 1), doDnia;
    SfotografujNastepne(u"filters_dates"_s);
    EdytujZakresDat(od, doDnia, FokusNaDo);

    TOkresWg okresy;
    okresy.BezStalych().DodajWartosc(owOstDwaTygodnie);
    okresy.ListaUzytOkresWg().Dodaj().WpiszDane({TUzytOkresWg::nrIle, TUzytOkresWg::nrCzego}, {3, int(owTydzien)});
    SfotografujNastepne(u"filters_periods"_s);
    EdytujOkresWg(okresy);
    SfotografujNastepne(u"filters_user_period"_s);
    // The period edited here is the one added above with 3 and owTydzien.
    EdytujUzytOkresWg(*okresy.ListaUzytOkresWg()[0]);

    TStringList dostepne, wybrane;
    dostepne.SetText(u"Tylko otwarte"_s);
    wybrane.SetText(u"Data wpisu\rNazwa firmy"_s);
    SfotografujNastepne(u"filters_choice"_s);
    WybierzElementy(dostepne, wybrane, u"Konfiguracja filtrów"_s);
}
