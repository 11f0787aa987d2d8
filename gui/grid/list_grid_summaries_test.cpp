/*
 * Checks the sums from a single aggregate fed by hand up to the texts, kinds and panel of a whole
 * grid. The grid tests call PokazSzesc to show six consignments, change a column or an option, and
 * read the total of a column through Razem. Their numbers hang together: the six amounts add up to
 * 63, and 31 of that remains without the last one. Heights build on a count line of 18 and footers
 * of 22, or 35 with titles. The last test is apart from the rest and deals with lists of icons.
 */
#include "gui/grid/count_panel.h"
#include "testing/grid/grouped_grid_test.h"

using SumyGrida = TProbaGrup;

TEST(Agregat, LiczyCoSieDa) {
    constexpr int duza = std::numeric_limits<int>::max();
    // "###" stands for a result that cannot be given: a text among the numbers or a sum beyond 64
    // bits. Nulls are left out, so the average of 1, 2 and null is 1.5. The Currency case has more
    // digits than a double can hold and must keep the last one.
    const std::tuple<TQVLGSummaryType, std::vector<TVariant>, QString> przypadki[] = {
        {suSum, {1, u"2,5", TVariant::Null()}, u"3.5"_s},
        {suSum, {duza, duza}, u"4294967294"_s},
        {suSum, {std::numeric_limits<qint64>::max(), 1}, u"###"_s},
        {suSum, {Currency::ZeSkali(9'000'000'000'000'000'001), 1}, u"900000000000001.0001"_s},
        {suSum, {1, u"dwa", 3}, u"###"_s},
        {suAvg, {1, 2, TVariant()}, u"1.5"_s},
        {suMin, {3, u"-1", 2.5}, u"-1"_s},
        {suMax, {u"x", 7}, u"###"_s},
        {suMax, {}, {}},
    };
    for (const auto& [rodzaj, wartosci, wynik] : przypadki) {
        TAgregatPola agregat;
        for (const TVariant& wartosc : wartosci)
            agregat.Agreguj(wartosc, rodzaj);
        agregat.PoAgregowaniu(rodzaj, nullptr);
        EXPECT_EQ(agregat.WartAgregatu.JakoTekst(), wynik);
    }
}

TEST_F(SumyGrida, KazdyRodzajDajeToSamoZGrupamiIBez) {
    PokazSzesc();
    const QStringList uwagi = u"łoś,żuk,łoś,mak,żuk,lis"_s.split(u',');
    for (int nr = 0; nr < 6; ++nr)
        Przesylka(nr).SetUwagi(uwagi[nr]);
    // Two goods for the first consignment and one for the second, hence a sum of 3 and a largest
    // count of 2 below.
    for (const int nr : {0, 0, 1})
        Przesylka(nr).Towary().Dodaj();
    Przesylka(0).Glowny().SetVariantowo(TTowar::nrIlosc, 5);
    Przesylka(0).SetMasa(1.0 / 3);
    // Ties go to the text that sorts first: łoś and żuk both occur twice, lis and mak once.
    // Sorted, the six notes are lis, łoś, łoś, mak, żuk, żuk, and the median is the upper of the
    // two in the middle, mak. Nulls are no variety, so the empty dates give 0.
    const std::tuple<QString, TQVLGSummaryType, QString> przypadki[] = {{u"Kwota"_s, suAvg, u"10.5"_s},
        {u"Kwota"_s, suMin, u"1"_s}, {u"Id"_s, suMax, u"6"_s}, {u"Masa"_s, suSum, u"0.33333"_s},
        {u"Kraj"_s, suNotNull, u"5"_s}, {u"Kraj"_s, suNull, u"1"_s}, {u"Kraj"_s, suVariety, u"2"_s},
        {u"Uwagi"_s, suMostFreq, u"łoś"_s}, {u"Uwagi"_s, suLeastFreq, u"lis"_s}, {u"Uwagi"_s, suMedian, u"mak"_s},
        {u"Towary"_s, suSum, u"3 elem."_s}, {u"Towary.*"_s, suMax, u"2"_s}, {u"Glowny"_s, suSum, u"###"_s},
        {u"Glowny.Ilosc"_s, suSum, u"5"_s}, {u"Glowny.Ilosc"_s, suNull, u"5"_s}, {u"Data"_s, suVariety, u"0"_s}};
    TQVLGColumn& kolumna = Grid.Columns().Add(u"Próba"_s, u"Id"_s);
    Grid.SetFooter(true);
    // The total must not depend on grouping, so the same cases run without groups and with two
    // levels.
    for (const QString& grupy : {u"-"_s, u"-Odprawiona|Kraj"_s}) {
        Grid.SetGroupingConfig(grupy);
        for (const auto& [pole, rodzaj, wynik] : przypadki) {
            // Goes through suNone between cases, since neighbours such as Glowny and Glowny.Ilosc
            // use the same kind.
            kolumna.SetSummaryType(suNone);
            kolumna.SetFieldName(pole);
            kolumna.SetSummaryType(rodzaj);
            EXPECT_EQ(Razem(kolumna.Index()), wynik) << (grupy + u' ' + pole).toStdString();
        }
    }
    // This column has not been given a summary yet, so it has no aggregate to read.
    EXPECT_EQ(Razem(kolKwota), u"???");
    // Leaves out the last consignment with its 32: 31 remains, and 31 / 5 is 6.20. The count
    // ignores the mask.
    Grid.OnCanAggregateObj = [&](QWidget&, TObiektBazowy& obiekt) { return &obiekt != &Przesylka(5); };
    Kolumna(kolKwota).SetMask(u"0.00"_s);
    for (const auto& [rodzaj, wynik] : {std::pair(suAvg, u"6.20"_s), {suSum, u"31.00"_s}, {suNotNull, u"5"_s}}) {
        Kolumna(kolKwota).SetSummaryType(rodzaj);
        EXPECT_EQ(Razem(), wynik);
    }
}

TEST_F(SumyGrida, SumaKodowNiePokazujeSamejMaski) {
    PokazSzesc();
    TQVLGColumn& kolumna = Grid.Columns().Add(u"Stan"_s, u"Id"_s);
    kolumna.SetMask(u"?nowa;wysłana;przyjęta"_s);
    Grid.SetFooter(true);
    // The words count from 0, so the lowest Id, 1, reads "wysłana". The sum lies past the third
    // word and gives an empty text, not the mask itself.
    for (const auto& [rodzaj, wynik] : {std::pair(suMin, u"wysłana"_s), {suSum, u""_s}}) {
        kolumna.SetSummaryType(rodzaj);
        EXPECT_EQ(Razem(kolumna.Index()), wynik);
    }
}

TEST_F(SumyGrida, DostepneRodzajeZalezaOdPola) {
    // Before a list is shown there is no class to judge the field by, so only suNone is offered.
    EXPECT_EQ(Grid.DajDostepneAgregaty(Kolumna(kolKwota)), TQVLGSummaryTypes{suNone});
    PokazSzesc();
    // Ten kinds for numbers, counts and lists, eight for dates, six for texts, booleans and
    // unknown paths, two for single objects, one for the row number.
    const std::pair<QString, std::size_t> przypadki[] = {{u"*"_s, 1}, {u"Kwota"_s, 10}, {u"Towary"_s, 10},
        {u"Towary.*"_s, 10}, {u"Glowny.Ilosc"_s, 10}, {u"Data"_s, 8}, {u"Odprawiona"_s, 6}, {u"Uwagi"_s, 6},
        {u"Nie.Ma"_s, 6}, {u"Glowny"_s, 2}};
    for (const auto& [pole, ile] : przypadki)
        EXPECT_EQ(Grid.DajDostepneAgregaty(Grid.Columns().Add(pole, pole)).size(), ile) << pole.toStdString();
}

TEST_F(SumyGrida, PanelRosnieZeStopkami) {
    PokazSzesc();
    EXPECT_FALSE(Grid.PnlLiczbaRek());
    Grid.SetCurRowSelected(true);
    EXPECT_EQ(Grid.SummaryConfig(), u"---+Sum=Kwota");  // the first selection switches the sums on
    EXPECT_EQ(Grid.PnlLiczbaRek()->FLbOdswiezIleRek->text(), u"Liczba wierszy: 1 / 6");
    Grid.SetFooter(true);
    // The footer and the selection take 35 each below the count line, so the panel is 88 high and
    // starts at 112 in a grid of 200.
    EXPECT_EQ(Grid.PnlLiczbaRek()->geometry(), QRect(0, 200 - 88, 500, 18 + 2 * 35));
    EXPECT_TRUE(Grid.VertScrBarVisible());
    int zmiany = 0;
    Grid.OnResize = [&](QWidget&) { ++zmiany; };
    Kolumna(kolKwota).SetSummaryType(suNone);
    // Without a summed column there are no titles, and both strips shrink from 35 to 22.
    EXPECT_EQ(Grid.PnlLiczbaRek()->height(), 18 + 2 * 22);
    EXPECT_GT(zmiany, 0);
    Grid.OnResize = {};
    Grid.SetFooter(false);
    // The panel goes only when both footers are gone, since the count of rows was not asked for
    // here.
    Grid.AnulujWszystkie();
    EXPECT_FALSE(Grid.PnlLiczbaRek());
    EXPECT_TRUE(BezSladow(Grid));

    Grid.SetPokazIleRekordow(true);
    // A panel deleted from outside takes the option with it, through its destroyed signal.
    delete Grid.PnlLiczbaRek();
    EXPECT_FALSE(Grid.PokazIleRekordow());
}

TEST_F(SumyGrida, PanelAniMniejszeOknoNieZakrywajaBiezacegoWiersza) {
    const std::pair<const char*, std::function<void()>> zmiany[] = {
        {"selection", [&] { Grid.ToggleCurRow(); }},
        {"group bar", [&] { Grid.SetGroupBarVisible(true); }},
        {"size", [&] { Grid.resize(500, 160); }},
    };
    Pokaz(60);
    Grid.ToggleCurRow();  // the first selection rebuilds the view
    Grid.ToggleCurRow();
    // Every change leaves less room for the rows. The current row must keep its number and still
    // end above the panel.
    for (const auto& [co, zmiana] : zmiany) {
        SCOPED_TRACE(co);
        Klawisz(Qt::Key_PageDown);
        const int wiersz = Grid.Row();
        zmiana();
        QApplication::processEvents();
        EXPECT_EQ(Grid.Row(), wiersz);
        EXPECT_LE(Grid.CellRect(0, wiersz).bottom(), Grid.ClientHeight());
    }
    // The opposite case: a current row that was already out of sight must not pull the view back
    // to itself.
    Grid.SetStartY(0);  // the user has scrolled away
    Grid.resize(500, 140);
    EXPECT_EQ(Grid.StartY(), 0);
}

TEST_F(SumyGrida, KolumnaMiesciSumeWszystkich) {
    PokazSzesc();
    Przesylka(0).SetKwota(qint64(123'456'789'012'345));
    Grid.SetSummaryConfig(u"+--+Sum=Kwota"_s);
    EXPECT_GT(Kolumna(kolKwota).Width(), Grid.TextWidth(Razem()) + RozmiarZnakuSumy.width());
}

TEST_F(SumyGrida, OgraniczenieMaOdnosnik) {
    bool wszystkie = false;
    Grid.OnOgraniczLiczbeRek = [&] {
        return wszystkie ? std::nullopt : std::optional(TOgraniczenieLiczbyRek{6, u"listów"_s, u"listy"_s});
    };
    Grid.OnPokazWszystkie = [&](QWidget&) {
        // The limit is asked for again by RefreshView, so the flag has to be set first.
        wszystkie = true;
        Grid.RefreshView();
    };
    Grid.resize(800, 200);
    Grid.SetPokazIleRekordow(true);
    PokazSzesc();
    EXPECT_TRUE(Grid.OgraniczonoLiczbeRek());
    const QLabel& odnosnik = *Grid.PnlLiczbaRek()->FLbPokazWszystkie;
    EXPECT_EQ(odnosnik.palette().color(odnosnik.foregroundRole()), QColor(clBlue));
    Kliknij(*Grid.PnlLiczbaRek()->FLbPokazWszystkie);
    EXPECT_FALSE(Grid.OgraniczonoLiczbeRek());
}

TEST_F(SumyGrida, MyszWybieraKolumneStopki) {
    PokazSzesc();
    Grid.SetFooter(true);
    TQVPanelLiczbaRek& panel = *Grid.PnlLiczbaRek();
    // The count line takes the top 18 pixels, so 25 falls in the footer and 10 in the count line,
    // where a click removes the frame from the column.
    Kliknij(panel, {200, 25});
    EXPECT_EQ(panel.ColUnderCursor(), &Kolumna(kolKraj));
    const QImage zRamka = NaEkranie(Grid);
    Kliknij(panel, {200, 10});
    EXPECT_FALSE(panel.GetPopupMenu());
    EXPECT_NE(NaEkranie(Grid), zRamka);
    Kliknij(panel, {200, 25});
    // The panel remembers a column by pointer and has to forget it when the column is deleted.
    Grid.Columns().Delete(kolKraj);
    EXPECT_FALSE(panel.ColUnderCursor());
}

TEST(ListaIkon, LukiZnikajaLubDostajaZastepcza) {
    std::map<QChar, TObrazGrida> obrazy = {{u'-', {}}};
    for (const QChar nazwa : u"ABR"_s)
        obrazy[nazwa] = QImage(nazwa.unicode(), 1, QImage::Format_RGB32);
    // Gaps take the replacement, and replacements at the end are dropped, but one stays if nothing
    // else is left. An empty replacement just closes the gaps.
    const std::tuple<QString, char16_t, QString> przypadki[] = {
        {u"A-R-"_s, u'R', u"A"_s}, {u"-A-B"_s, u'R', u"RARB"_s}, {u"-A-B"_s, u'-', u"AB"_s}, {u"RR"_s, u'R', u"R"_s}};
    for (const auto& [przed, zastepcza, po] : przypadki) {
        TQVListGridIconList lista;
        // The width of an image is the code of its letter, 65 for A, so the order can be read back
        // from the list.
        for (const QChar nazwa : przed)
            lista.push_back(obrazy[nazwa]);
        lista.RemoveNullIcons(obrazy[zastepcza]);
        QString wynik;
        for (const TObrazGrida& obraz : lista)
            wynik += QChar(std::get<QImage>(obraz).width());
        EXPECT_EQ(wynik, po);
    }
}
