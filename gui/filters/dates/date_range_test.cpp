/*
 * Drives the frame inside a real form, through its list, buttons, calendar and windows, and checks
 * the dates it gives and how often it tells a change. TOknoZakresu holds the frame and counts the
 * calls of GdyZmiana. Ending a form stores its settings, and UruchomPonownie then stands for a new
 * start of the program, so what is read afterwards has been through storage. Expected dates are
 * counted from today or lie in February 2024, a leap year.
 */
#include "base/core/date_text.h"
#include "gui/controls/date_entry.h"
#include "gui/controls/ext_combo.h"
#include "gui/filters/dates/period_windows.h"
#include "testing/gui/filters_test.h"
#include <QScopeGuard>

namespace {

struct TOknoZakresu : TQVForm {
    TOknoZakresu() : TQVForm(u"frmZakres"_s, {}) {
        // The layout puts the frame into the form, so Qt deletes it with the form.
        setLayout(Kolumna({Zakres}));
        Zakres->AutoKonfig = true;
        Zakres->SetKonfigurujOkresy(true);
        Zakres->GdyZmiana = [this] { ++Zmiany; };
    }
    void Wybierz(const QString& poczatek) {
        const int nr = Zakres->cmbWgOkresu->findText(poczatek, Qt::MatchStartsWith);
        // A failed ASSERT leaves only this helper, and the test goes on with the old selection.
        ASSERT_GE(nr, 0) << poczatek;
        UstawIndeksBezZdarzenia(nr, *Zakres->cmbWgOkresu, true);
    }
    // These are two separate changes, so Zmiany can grow by two. Tests that count set it to 0
    // first.
    void Ustaw(TDateTime od, TDateTime doDnia) {
        Zakres->SetDataOd(od);
        Zakres->SetDataDo(doDnia);
    }

    TQVZakresDaty* const Zakres = new TQVZakresDaty(u"fraZakres"_s);
    int Zmiany = 0;
};

struct ZakresDat : TProbaFiltrow {};

// From one to the other it is a day later, at the same time of day.
void UstawStrefe(const QByteArray& strefa) {
    qputenv("TZ", strefa);
    // The C library takes the new TZ into account only after this call.
    tzset();
}
// In TZ the sign is turned round: UTC12 is 12 hours behind UTC and UTC-12 is 12 ahead. At 10:00
// UTC on the 5th they show 22:00 on the 4th and 22:00 on the 5th.
const QByteArray DzienWczesniej = "UTC12", DzienPozniej = "UTC-12";

TDateTime Luty(int dzien, int godzina = 0) { return EncodeDate(2024, 2, dzien).OGodzinie(EncodeTime(godzina, 0, 0)); }

}  // namespace

TEST_F(ZakresDat, OkresyZListyDajaSwojeDaty) {
    TOknoZakresu okno;
    TOkresWg konfig;
    // Two periods of one unit show that the count comes from the item's text; 3 and 5 also take
    // different Polish plurals.
    for (const int ile : {3, 5})
        konfig.ListaUzytOkresWg().Dodaj().WpiszDane(
            {TUzytOkresWg::nrIle, TUzytOkresWg::nrCzego}, {ile, int(owTydzien)});
    okno.Zakres->SetKonfigZakresDat(konfig.GetJakoString());
    const std::pair<QString, TDateTime> przypadki[] = {{u"wszystko"_s, {}}, {u"ostat. dwa"_s, Dzis(-14)},
        {u"ostatni kwartał"_s, IncMonth(Dzis(), -3)}, {u"dzisiaj"_s, Dzis()}, {u"3 ost. tygodnie"_s, Dzis(-21)},
        {u"5 ost. tygodni"_s, Dzis(-35)}};
    for (const auto& [pozycja, od] : przypadki) {
        okno.Zmiany = 0;
        okno.Wybierz(pozycja);
        EXPECT_EQ(okno.Zakres->DataOd(), od) << pozycja;
        // Everything has no end either, so there the empty date is expected on both sides.
        EXPECT_EQ(okno.Zakres->DataDo(), od.Dni > 0 ? Koniec(Dzis()) : od) << pozycja;
        EXPECT_EQ(okno.Zmiany, 1) << pozycja;
    }
    // The separator can't stay selected: the list returns to the last period, and the count stays
    // at 1 from the loop's last round.
    okno.Wybierz(u"---"_s);
    EXPECT_EQ(okno.Zakres->cmbWgOkresu->currentText(), u"5 ost. tygodni");
    EXPECT_EQ(okno.Zmiany, 1);
}

TEST_F(ZakresDat, RuchomyOkresIdzieZaDniemAStaleDatyZostaja) {
    // The guard puts the zone back even when an ASSERT ends the test early. A null value means
    // that TZ was not set, and then it is removed, since an empty TZ is not the same as none.
    const auto przywroc = qScopeGuard([strefa = qgetenv("TZ")] {
        strefa.isNull() ? void(qunsetenv("TZ")) : void(qputenv("TZ", strefa));
        tzset();
    });
    UstawStrefe(DzienWczesniej);
    TOknoZakresu dzisiaj, tydzien, reczny;
    for (TOknoZakresu* okno : {&dzisiaj, &tydzien, &reczny})
        PokazAktywne(*okno);
    dzisiaj.Wybierz(u"dzisiaj"_s);
    // These days are fixed, so this window must still show the old end after the day turns.
    reczny.Ustaw(Dzis(-1), Dzis());
    const TDateTime wczoraj = Dzis();

    UstawStrefe(DzienPozniej);
    // The rest makes sense only if exactly one day has passed.
    ASSERT_EQ(Dzis(-1), wczoraj);
    // The dates are right before any timer has run, because they are worked out at each reading.
    EXPECT_EQ(dzisiaj.Zakres->DataOd(), Dzis());
    EXPECT_EQ(tydzien.Zakres->DataOd(), Dzis(-7));
    EXPECT_EQ(tydzien.Zakres->DataDo(), Koniec(Dzis()));
    EXPECT_EQ(reczny.Zakres->DataDo(), Koniec(wczoraj));
    // The labels do wait for the timer, which fires after 60,000 ms.
    Zegar.Przesun(60'000);
    EXPECT_EQ(dzisiaj.Zakres->labOd->text(), DateToStr(Dzis(), UstawieniaUzytkownika()));
    // A range of one day steps back by one day and ends yesterday.
    Kliknij(*dzisiaj.Zakres->butPoprzedni);
    EXPECT_EQ(dzisiaj.Zakres->DataDo(), Koniec(wczoraj));
}

// The kind that is stored means the unit only.
TEST_F(ZakresDat, OkresUzytkownikaWracaZeSwojaLiczba) {
    TOkresWg konfig;
    // All three share one kind, so a search by kind alone would stop at 1 month.
    for (const int ile : {1, 3, 5})
        konfig.ListaUzytOkresWg().Dodaj().WpiszDane(
            {TUzytOkresWg::nrIle, TUzytOkresWg::nrCzego}, {ile, int(owMiesiac)});
    TDaneZakresDat dane;
    {
        TOknoZakresu okno;
        okno.Zakres->SetKonfigZakresDat(konfig.GetJakoString());
        okno.Wybierz(u"5 ost."_s);
        okno.Zakres->SpakujDane(dane);
        // The data now hold 5 months and the frame's settings 3, so each must find its own count
        // from its own dates.
        okno.Wybierz(u"3 ost."_s);
    }
    UruchomPonownie();
    TOknoZakresu okno;
    PokazAktywne(okno);
    EXPECT_EQ(okno.Zakres->DataOd(), IncMonth(Dzis(), -3));
    okno.Zakres->RozpakujDane(dane);
    EXPECT_EQ(okno.Zakres->DataOd(), IncMonth(Dzis(), -5));
}

TEST_F(ZakresDat, UszkodzonyOkresUzytkownikaUstepujeDomyslnemu) {
    // The first pair has an odd unit, the other two a count out of range. Each must give the
    // default, the last week.
    constexpr std::pair<int, int> Okresy[] = {{3, 50}, {5000, owRok}, {-2'000'000'000, owDzien}};
    for (const auto& [ile, czego] : Okresy) {
        TOknoZakresu okno;
        TOkresWg konfig;
        konfig.ListaUzytOkresWg().Dodaj().WpiszDane({TUzytOkresWg::nrIle, TUzytOkresWg::nrCzego}, {ile, czego});
        // The damaged period is also the chosen one, so loading has to deal with it at once.
        konfig.SetWybrany(qint16(czego));
        okno.Zakres->SetKonfigZakresDat(konfig.GetJakoString());
        EXPECT_EQ(okno.Zakres->DataOd(), Dzis(-7)) << ile;
    }
}

TEST_F(ZakresDat, PrzyciskiIKalendarzDajaStalyZakres) {
    TOknoZakresu okno;
    PokazAktywne(okno);
    // Showing the form reads the settings, which must not count as a change.
    EXPECT_EQ(okno.Zmiany, 0);
    okno.Ustaw(Luty(1), Luty(29));
    // A whole month moves to a whole month: 29 days of February become 31 of March.
    Kliknij(*okno.Zakres->butNastepny);
    EXPECT_EQ(okno.Zakres->DataOd(), EncodeDate(2024, 3, 1));
    EXPECT_EQ(okno.Zakres->DataDo(), Koniec(EncodeDate(2024, 3, 31)));
    EXPECT_EQ(okno.Zakres->WybranyOkres(), owWgZakresuDat);
    // Other ranges move by their length: 10 to 16 February is 7 days, so the start goes back to
    // the 3rd.
    okno.Ustaw(Luty(10), Luty(16));
    Kliknij(*okno.Zakres->butPoprzedni);
    EXPECT_EQ(okno.Zakres->DataOd(), Luty(3));

    okno.Wybierz(u"dzisiaj"_s);
    const TBezZdarzenia przywroc(ObslugaKalendarza());
    ObslugaKalendarza() = [](TDateTime& data, const QString&, TDateTime, TDateTime) { return data = Luty(5), true; };
    Kliknij(*okno.Zakres->labOd);
    EXPECT_EQ(okno.Zakres->labOd->text(), u"2024-02-05");
    // Choosing a start turns the moving "dzisiaj" into fixed days, with today as the end.
    EXPECT_EQ(okno.Zakres->DataDo(), Koniec(Dzis()));
    EXPECT_EQ(okno.Zakres->WybranyOkres(), owWgZakresuDat);

    // The range since February 2024 is far below 100,000 days, some 273 years, so it stays. With
    // the limit of 30 it is replaced by the last week.
    okno.Zakres->UstawOkresGdyZaDuzy(100'000, owOstTydzien);
    EXPECT_EQ(okno.Zakres->DataOd(), Luty(5));
    okno.Zakres->UstawOkresGdyZaDuzy(30, owOstTydzien);
    EXPECT_EQ(okno.Zakres->DataOd(), Dzis(-7));
}

TEST_F(ZakresDat, OdwroconeGodzinySaCzerwoneINieZglaszajaZmiany) {
    TOknoZakresu okno;
    // Times must be on before the dates are set, or the hours in them would be dropped.
    okno.Zakres->SetWyborGodzin(true);
    okno.Zakres->SetDataOd(Luty(3, 14));
    okno.Zmiany = 0;
    // The end, 10:00:59, comes before 14:00 on the same day.
    okno.Zakres->SetDataDo(Luty(3, 10));
    EXPECT_EQ(okno.Zmiany, 0);
    EXPECT_EQ(DajKolorTekstu(*okno.Zakres->labDo), clRed);
    EXPECT_FALSE(okno.Zakres->butNastepny->isEnabled());
    // Equal times are in order, since the end reaches the last second of its minute.
    okno.Zakres->SetDataDo(Luty(3, 14));
    EXPECT_EQ(okno.Zmiany, 1);
    EXPECT_EQ(okno.Zakres->DataDo(), Luty(3).OGodzinie(EncodeTime(14, 0, 59)));
    okno.Wybierz(u"wszystko"_s);
    EXPECT_EQ(okno.Zakres->DataOd(), TDateTime());  // a time alone is no date
}

TEST_F(ZakresDat, UstawieniaPrzezywajaKoniecProgramu) {
    {
        TOknoZakresu okno;
        okno.Zakres->SetWyborGodzin(true);
        okno.Zakres->SetWybranyOkres(owWgZakresuDat);
        okno.Ustaw(Luty(3, 8), Luty(9, 16));
    }
    { const TOknoZakresu nigdyNiePokazane; }
    // The window that was never shown has ended after the first one, under the same key. It must
    // not have stored its empty settings over the real ones.
    UruchomPonownie();
    EXPECT_ANY_THROW(UstawListeKonfigKontrolek(u"object TLis"_s));  // what was read before stays
    TOknoZakresu okno;
    // The stored times are taken over only if times are on when the form is first shown.
    okno.Zakres->SetWyborGodzin(true);
    PokazAktywne(okno);
    EXPECT_EQ(okno.Zakres->DataOd(), Luty(3, 8));
    EXPECT_EQ(okno.Zakres->DataDo(), Luty(9).OGodzinie(EncodeTime(16, 0, 59)));

    UstawListeKonfigKontrolek(u"object TListaKonfigKontrolek end"_s);
    TOknoZakresu odNowa;
    // Passing true reads the list again. Without it the frame would use the list already in memory
    // and find the old dates there.
    odNowa.Zakres->InicjujZakresDat(true);
    EXPECT_EQ(odNowa.Zakres->WybranyOkres(), owOstTydzien);
}

TEST_F(ZakresDat, KonfigurowanieZmieniaListeINiePrzywracaWszystkiego) {
    TOknoZakresu okno;
    okno.Zakres->SetBezWszystkie(true);
    PokazAktywne(okno);
    const auto dodaj = [](QWidget& okresy, const QString& ile) {
        WOknieModalnym([ile](QWidget& okres) {
            okres.findChild<QComboBox*>(u"cmbDotyczy"_s)->setCurrentText(u"rok"_s);
            auto* pole = okres.findChild<TQVExtEdit*>(u"edIle"_s);
            // 31 is over the limit of 30, so the window refuses it and stays open for the second
            // try. Three calls give the three messages counted below.
            for (const QString& tekst : {u"31"_s, ile}) {
                pole->UstawText(tekst);
                Nacisnij(okres, u"butOk"_s);
            }
        });
        // The modal window blocks inside this press, so its handler has to be set up before it.
        Nacisnij(okresy, u"butDodaj"_s);
    };
    WOknieModalnym([&](QWidget& okresy) {
        okresy.findChild<TQVCheckListBox*>()->UstawChecked(0, false);
        EXPECT_FALSE(okresy.findChild<QWidget*>(u"butUsun"_s)->isEnabled());
        // The second "2" is refused as a repeat, which gives the one message about it.
        for (const QString& ile : {u"2"_s, u"4"_s, u"2"_s})
            dodaj(okresy, ile);
        Nacisnij(okresy, u"butUsun"_s);  // the one that was there already is the current one
        Nacisnij(okresy, u"butOk"_s);
    });
    okno.Wybierz(u"Konfiguruj"_s);
    EXPECT_EQ(Komunikaty.count(u"Ilość lat musi mieścić się między 1 a 30"), 3);
    EXPECT_EQ(Komunikaty.count(u"Taki element jest już na liście!"), 1);
    const QComboBox& lista = *okno.Zakres->cmbWgOkresu;
    // The last week was unticked and so left the list; the next period has become the first and
    // with it the default.
    EXPECT_EQ(lista.currentText(), u"ostat. dwa tyg.");
    EXPECT_EQ(okno.Zakres->DataOd(), Dzis(-14));
    // The configuration window knows nothing of BezWszystkie, so the exclusion must survive its
    // confirmation.
    EXPECT_LT(lista.findText(u"wszystko"_s), 0);
    EXPECT_LT(lista.findText(u"2 ost. lata"_s), 0);
    EXPECT_GT(lista.findText(u"4 ost. lata"_s), 0);
}

TEST_F(ZakresDat, OknoZakresuOdmawiaBlednychDat) {
    TDateTime od = Luty(10), doDnia = Luty(12);
    WOknieModalnym([](QWidget& okno) {
        EXPECT_EQ(okno.focusWidget()->objectName(), u"edDo");
        // The first three pairs are refused, each for its own reason: a day that doesn't exist, an
        // unfinished date, an end before the start. The fourth leaves the start empty, which is
        // allowed, and closes the window.
        const std::pair<QString, QString> proby[] = {
            {u"2024-02-30"_s, {}}, {{}, u"2024-1"_s}, {u"2024-02-10"_s, u"2024-02-09"_s}, {{}, u"2024-02-09"_s}};
        for (const auto& [poczatek, koniec] : proby) {
            okno.findChild<TQVExtEdit*>(u"edOd"_s)->UstawText(poczatek);
            okno.findChild<TQVExtEdit*>(u"edDo"_s)->UstawText(koniec);
            Klawisz(Qt::Key_Return, Qt::ShiftModifier);
        }
    });
    EXPECT_TRUE(EdytujZakresDat(od, doDnia, FokusNaDo));
    EXPECT_EQ(Komunikaty,
        QStringList({u"Niepoprawna data początkowa."_s, u"Niepoprawna data końcowa."_s,
            u"Data końcowa jest mniejsza od daty początkowej."_s}));
    // The accepted pair has come back through the arguments, with the empty start as no date.
    EXPECT_EQ(od, TDateTime());
    EXPECT_EQ(doDnia, Luty(9));
}
