#include "gui/reports/info_report.h"
#include "gui/reports/info_window.h"
#include "gui/reports/preview.h"
#include "testing/gui/fake_clock.h"
#include "testing/gui/gui_test.h"

TEST(Galeria, Raporty) {
    const QString tekst =
        u"MRN 26PL321010E0000218   zamknięto 3 sprawy\rZażółć gęślą jaźń, bez błędów\r\r"_s.repeated(40);
    TSztucznyZegar zegar;
    TfrmRaportInfo raport(u"Zamknięte sprawy"_s, tekst, true);
    WOknieModalnym([&](QWidget& okno) {
        zegar.Przesun(100);
        Zdjecie(okno, u"report_preview"_s);
        okno.close();
    });
    PodgladWydruku(raport, true);

    WOknieModalnym([&](QWidget& okno) {
        Zdjecie(okno, u"information"_s);
        okno.close();
    });
    PokazOknoInfo(u"Zamknięte sprawy\rz ostatniego tygodnia"_s, tekst, u"Czy kontynuować?"_s, false);

    TStringList wiersze;
    wiersze.SetText(tekst);
    WOknieModalnym([&](QWidget& okno) {
        Zdjecie(okno, u"information_list"_s);
        okno.close();
    });
    TfrmInfo().WyswietlOkno(u"Nagłówek\rma\rpięć\rkrótkich\rwierszy, gęsto"_s, {}, wiersze, true);
}
