/*
 * Pictures a form with its header, the message windows, the operation window, and the calendar,
 * time and calculator windows. The form and the messages are objects of the tests themselves. The
 * operation and the calculator are reached through free functions and are not owned here, so the
 * tests that open them also have to close them.
 */
#include "gui/controls/ext_button.h"
#include "gui/forms/caption_bar.h"
#include "gui/forms/messages/message_window.h"
#include "gui/forms/messages/operation_window.h"
#include "gui/forms/messages/rich_label.h"
#include "gui/forms/page_control.h"
#include "gui/forms/pickers/calculator_window.h"
#include "gui/forms/pickers/calendar_window.h"
#include "gui/forms/pickers/time_window.h"
#include "gui/kit/layout.h"
#include "testing/gui/gui_test.h"

static void Pokaz(QWidget&& okno, const QString& nazwa) {
    PokazAktywne(okno);
    Zdjecie(okno, nazwa);
}

TEST(Galeria, Forma) {
    TQVForm okno(u"frmGaleria"_s, u"Forma"_s);
    // Square brackets switch a style on and the empty pair ends it; braces hold a link's text and,
    // after the bar, its target.
    auto* napis = Nowa<TQVRichLabel>(u"labOpis"_s,
        u"Zwykły, [fsBold,clNavy]gruby[], [Size=16,fsOutline,fsShadow,clYellow]z obrysem[] i {odsyłacz|custom:a}."_s);
    QLayout* przyciski = Wiersz({});
    // Counts through the enum, so the values from ikKalendarz to ikGumka need numbers without
    // gaps.
    for (int ikonka = ikKalendarz; ikonka <= ikGumka; ++ikonka) {
        auto* przycisk = Staly(new TExtButton, 23, 23);
        przycisk->UstawIkonka(TIkonka(ikonka));
        przyciski->addWidget(przycisk);
    }
    auto* strony = Nowa<TQVPageControl>(u"pcDane"_s);
    strony->addTab(Grupa({}, Kolumna({napis, przyciski})), u"1. Ogólne"_s);
    strony->addTab(new QWidget, u"2. Towary"_s);
    okno.setLayout(Kolumna({strony}));
    TQVNaglowek& naglowek = okno.DodajNaglowek(u"Zgłoszenie"_s);
    naglowek.SetOpcje(Prostokaty | LogoFirmy | DaneFirmy);
    naglowek.OnKodNaglowka = [](TQVNaglowek&, QString& kod) { kod = u"SAD"_s; };
    okno.resize(560, 200);
    PokazAktywne(okno);
    Zdjecie(okno, u"form"_s);
}

TEST(Galeria, Komunikaty) {
    Pokaz(TOknoKomunikat(
              tkPytanie, {.Podpowiedz = u"Czy wysłać zgłoszenie?"_s, .Przyciski = {mbYes, mbNo}, .Domyslny = mbYes}),
        u"message_question"_s);
    Pokaz(
        TOknoKomunikat(tkOstrzezenie,
            {.Komunikat = u"Podczas sprawdzania dokumentu znaleziono następujące błędy:"_s,
                .Podpowiedz =
                    u"  1. Brak kodu [fsBold]CN[] w pozycji 3\r  2. Brak waluty, zobacz {pomoc|https://example.org}"_s,
                .Szczegoly = u"pozycja 3\rpole 33"_s,
                .OtworzSzczegoly = true}),
        u"message_details"_s);
    // The sentence is repeated four times to show the window with a long text.
    Pokaz(TOknoKomunikat(tkBlad,
              {.Komunikat = u"Nie udało się zapisać zgłoszenia."_s,
                  .Podpowiedz = u"Serwer bazy danych nie odpowiada, więc zmiany nie zostały zapisane. "_s.repeated(4)}),
        u"message_error"_s);
    RozpocznijOperacje(u"Wczytywanie zgłoszeń"_s, true);
    CzyPrzerwanoOperacje();
    Zdjecie(*DajOknoOperacji(), u"operation"_s);
    ZakonczOperacje();
}

TEST(Galeria, MaleOkna) {
    TOknoKalendarza kalendarz;
    kalendarz.Inicjuj({}, {}, {}, EncodeDate(2023, 10, 17));
    PokazAktywne(kalendarz);
    Zdjecie(kalendarz, u"calendar"_s);
    // 45 is a multiple of five and 43 is not; the pictures are time_45 and time_43.
    for (const int minuta : {45, 43}) {
        TfrmEdycjaGodzMin godzina;
        godzina.RozpakujDane(EncodeTime(12, minuta, 0), true);
        PokazAktywne(godzina);
        Zdjecie(godzina, u"time_%1"_s.arg(minuta));
    }
    // Stands before the calculator and lives until it is closed, as the keys typed below use the
    // decimal comma.
    const TPolskiUzytkownik uzytkownik;
    PokazKalkulator();
    PokazAktywne(*DajKalkulator());
    // 1200 + 30,5 gives 1230,5; the *2 after it has no second =, so the picture catches a
    // calculation still open.
    Pisz(u"1200+30,5=*2");
    Zdjecie(*DajKalkulator(), u"calculator"_s);
    ZamknijKalkulator();
}
