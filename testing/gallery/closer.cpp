/*
 * Takes three pictures of the closer's windows: its view, one record and the options. The records
 * are put into the database before the view opens.
 */
#include "testing/closer_windows.h"

using Galeria = TTestOkienZamykacza;

TEST_F(Galeria, Zamykacz) {
    Zwolnij(*ZwolnionySAD(u"C"_s, u"3171"_s, 2, u"24PL30101E17"_s));
    Zwolnij(*ZwolnionySAD(u"E"_s, u"2100"_s, 1, u"24PL30101E25"_s));
    Zwolnij(*ZwolnionySAD(u"H"_s, u"4071"_s, 3, u"OGL/301010/42"_s));
    Baza()->ExecSQL(u"UPDATE Zorvan SET Przetw_Cz2 = :0 WHERE Id_Zorvan = 2"_s, {Now()});
    WWidoku([&](TfrmWidokZorvan& okno) {
        const auto wykonaj = [&](const QString& akcja) { okno.findChild<QAction*>(akcja)->trigger(); };
        okno.fraZorvan->OdswiezWgId(1);
        wykonaj(u"aPrzeterminowany"_s);
        okno.resize(1480, 380);
        Zdjecie(okno, u"closer_view"_s);
        WOknieOtwartymPrzez([&] { wykonaj(u"aPokaz"_s); },
            [](QWidget& wpis) {
                Zdjecie(wpis, u"closer_record"_s);
                wpis.close();
            });
    });
    // Set after the view and the record have been pictured, so it can show in the options picture
    // alone.
    MaOpcje(u"PrzenosSADyTypuI='T'"_s);
    WOpcjach([](QWidget& okno) {
        Zdjecie(okno, u"closer_options"_s);
        okno.close();
    });
}
