/*
 * Checks the date arithmetic against a table, the chooser against its full text and codes, and the
 * behaviour on a huge count.
 */
#include "base/core/date_text.h"
#include "base/records/periods.h"
#include "base/text/cases.h"
#include "testing/printing.h"

TEST(Okresy, PoczatekOkresu) {
    struct TPrzypadek {
        int Ile, Okres;
        QStringView DoDnia, OdDnia;
    };
    // The time of day survives, and a day that the target month lacks becomes its last: one month
    // before 31 March 2024 is 29 February.
    const TPrzypadek przypadki[] = {
        {1, owOstTydzien, u"2024-03-15 12:00:00", u"2024-03-08 12:00:00"},
        {1, owOstDwaTygodnie, u"2024-03-15", u"2024-03-01"},
        {1, owOstMiesiac, u"2024-03-31", u"2024-02-29"},
        {1, owOstKwartal, u"2024-03-31", u"2023-12-31"},
        {1, owDzisiaj, u"2024-03-31", u"2024-03-31"},
        {3, owDzien, u"2024-03-01", u"2024-02-27"},
        {2, owTydzien, u"2024-03-15", u"2024-03-01"},
        {2, owMiesiac, u"2024-04-30", u"2024-02-29"},
        {2, owKwartal, u"2024-03-15", u"2023-09-15"},
        {2, owRok, u"2024-02-29", u"2022-02-28"},
    };
    const auto data = [](QStringView tekst) { return StrToDateTime(tekst, UstawieniaProgramu()); };
    for (const auto& [ile, okres, doDnia, odDnia] : przypadki)
        EXPECT_EQ(CofnijDateOOkresy(ile, okres, data(doDnia)), data(odDnia)) << okres;
    EXPECT_EQ(CofnijDateOOkresy(1, owWszystko, data(u"2024-03-15")), TDateTime());
    // A count of zero or an empty date is answered before the kind is looked at, so owWgZakresuDat
    // throws only in the last call.
    EXPECT_EQ(CofnijDateOOkresy(0, owWgZakresuDat, data(u"2024-03-15")), TDateTime());
    EXPECT_EQ(CofnijDateOOkresy(1, owWgZakresuDat, {}), TDateTime());
    EXPECT_EQ(TrescBledu([&] { CofnijDateOOkresy(1, owWgZakresuDat, data(u"2024-03-15")); }),
        u"Typ okresu 9 nie jest wspierany");
}

TEST(Okresy, ListaDoWyboru) {
    TOkresWg okresy;
    // Leaves out 9 and 10, both ends included.
    okresy.BezStalych().DodajZakres(owWgZakresuDat, owWszystko);
    TUzytOkresWg& wlasny = okresy.ListaUzytOkresWg().Dodaj();
    wlasny.SetIle(3);
    wlasny.SetCzego(owMiesiac);
    TStringList lista;
    // This old line must be gone afterwards.
    lista.Add(u"poprzednia"_s);
    okresy.WczytajListeOkresow(lista, true);
    EXPECT_EQ(lista.CommaText(),
        u"\"ostatni tydzień\",\"ostat. dwa tyg.\",\"ostatni miesiąc\",\"ostatni kwartał\",---------------,dzisiaj,"
        "---------------,\"3 ost. miesiące\",---------------,Konfiguruj...");
    // 1 marks a separator, 100 today, -3 the unit of the user's own three months, and 2 the
    // configuration entry.
    const int rodzaje[] = {5, 6, 7, 8, 1, 100, 1, -3, 1, 2};
    for (int i = 0; i < lista.Count(); ++i)
        EXPECT_EQ(lista.Objects(i).Liczba(), rodzaje[i]) << lista[i];
}

TEST(Okresy, IchLiczbaZUstawienMozeBycDowolna) {
    // The count is cut to 120,000 first; IncMonth then rejects the resulting 1,440,000 months.
    EXPECT_THROW(CofnijDateOOkresy(1 << 30, owRok, EncodeDate(2024, 3, 15)), EConvertError);
}
