#include "gui/controls/button.h"
#include "gui/controls/companions.h"
#include "gui/forms/form.h"
#include "gui/grid/filter_row.h"
#include "gui/kit/layout.h"
#include "testing/grid/user_test.h"

namespace {

class WierszFiltra : public TProbaObslugi {
protected:
    WierszFiltra() {
        PokazKraje();
        Filtr.SetOptions(lgfColumnChoice | lgfAnywhere | lgfFilter);
        Filtr.SetListGrid(&Grid);
        Filtr.resize(640, Filtr.height());
        PokazAktywne(Filtr);
        Filtr.setFocus();
    }
    QWidget& Czesc(const QString& nazwa) { return *Filtr.findChild<QWidget*>(nazwa); }
    QComboBox& Kolumny() { return static_cast<QComboBox&>(Czesc(u"SearchColumns"_s)); }

    TQVListGridFilter Filtr;
};

}  // namespace

TEST_F(WierszFiltra, PisanieZawezaACofanieRozszerza) {
    Pisz(u"A");
    EXPECT_EQ(Teksty(), u"Lipa,Żuraw,Sosna,Łąka");
    Pisz(u"w");
    EXPECT_EQ(Teksty(), u"Żuraw");
    Klawisz(Qt::Key_Backspace);
    EXPECT_EQ(Teksty(), u"Lipa,Żuraw,Sosna,Łąka");
    EXPECT_EQ(Biezacy(), u"Żuraw");
    Przesylka(1).SetOdbiorca(u"Staw"_s);  // it was refused a moment ago
    Grid.RefreshView();
    Pisz(u"w");
    EXPECT_EQ(Teksty(), u"Staw,Żuraw");
    Kliknij(Czesc(u"FilterOption"_s), {6, 8});
    EXPECT_EQ(Grid.IleRekordow(), 5);
    EXPECT_EQ(Biezacy(), u"Żuraw");
    Kliknij(Czesc(u"FilterOption"_s), {6, 8});
    Kliknij(Czesc(u"AnywhereOption"_s), {6, 8});
    EXPECT_EQ(Teksty(), u"");
    Filtr.SetSearchedText(u"łą"_s);
    EXPECT_EQ(Teksty(), u"Łąka");
    Kliknij(Czesc(u"PrzyciskAkcji"_s));
    EXPECT_EQ(Grid.IleRekordow(), 5);
    EXPECT_EQ(Biezacy(), u"Łąka");
}

TEST_F(WierszFiltra, SzukaWWidocznychLubWWybranejKolumnie) {
    const auto pozycje = [&] {
        QStringList teksty;
        for (int nr = 0; nr < Kolumny().count(); ++nr)
            teksty += Kolumny().itemText(nr);
        return teksty.join(u',');
    };
    EXPECT_EQ(pozycje(), u"(wszystkie widoczne),Kraj przeznaczenia,Odbiorca");
    Pisz(u"l");
    EXPECT_EQ(Teksty(), u"Lipa,Żuraw,Łąka");
    Kolumny().setCurrentIndex(2);
    Q_EMIT Kolumny().activated(2);
    EXPECT_EQ(Filtr.FieldName(), u"Odbiorca");
    EXPECT_EQ(Teksty(), u"Lipa");
    Filtr.SetFieldName(u"Kraj"_s);
    Filtr.SetSearchedText(u"de"_s);
    EXPECT_EQ(Teksty(), u"Cedr,Sosna");
    Grid.UkryjKolumne(Kolumna(kolKraj));
    EXPECT_EQ(pozycje(), u"(wszystkie widoczne),Odbiorca");
    Filtr.SetSearchedText(u"pl"_s);
    EXPECT_EQ(Teksty(), u"");
}

TEST_F(WierszFiltra, PokazanaLubUkrytaKolumnaZmieniaWynik) {
    Filtr.SetSearchedText(u"de"_s);
    EXPECT_EQ(Teksty(), u"Cedr,Sosna");
    Grid.SetRow(2);
    Kolumna(kolKraj).SetVisible(false);
    EXPECT_EQ(Teksty(), u"");
    Kolumna(kolKraj).SetVisible(true);
    EXPECT_EQ(Teksty(), u"Cedr,Sosna");
    Grid.SetRow(2);
    Kolumna(kolOdbiorca).SetVisible(false);
    EXPECT_EQ(Grid.Row(), 2);
}

TEST_F(WierszFiltra, TabIdzieOdLewejDoPrawej) {
    for (const bool opcjePoUlozeniu : {false, true}) {
        TQVForm okno(u"frmProba"_s, {});
        auto *przed = Nowa<TQVButton>(u"przed"_s), *za = Nowa<TQVButton>(u"za"_s);
        auto* filtr = Nowa<TQVListGridFilter>(u"lgfProba"_s);
        if (!opcjePoUlozeniu) filtr->SetOptions(lgfColumnChoice | lgfAnywhere | lgfFilter);
        okno.setLayout(::Kolumna({przed, filtr, za}));
        if (opcjePoUlozeniu) filtr->SetOptions(lgfColumnChoice | lgfAnywhere | lgfFilter);
        PokazAktywne(okno);
        przed->setFocus();
        EXPECT_EQ(DrogaTab(u"za"_s), u"SearchPhrase,PrzyciskAkcji,SearchColumns,AnywhereOption,FilterOption,za");
    }
}

TEST_F(WierszFiltra, ZnaczyFrazeIPrzezywaSwojGrid) {
    const auto jestZolty = [&] {
        const QImage obraz = Grid.grab().toImage().convertToFormat(QImage::Format_RGB32);
        const std::span piksele(reinterpret_cast<const QRgb*>(obraz.bits()), obraz.sizeInBytes() / sizeof(QRgb));
        return std::ranges::count(piksele, qRgb(255, 255, 0)) > 0;
    };
    EXPECT_FALSE(jestZolty());
    Pisz(u"sos");
    EXPECT_TRUE(jestZolty());
    auto inny = std::make_unique<TQVListGrid>();
    Filtr.SetListGrid(inny.get());
    EXPECT_FALSE(Grid.OnDrawText || Grid.FilterRowsEvent().Hooked());
    EXPECT_EQ(Filtr.SearchPhrase().DajSasiada(sasDol), inny.get());
    inny.reset();
    Pisz(u"na");
    EXPECT_EQ(Filtr.ListGrid(), nullptr);
}

TEST_F(WierszFiltra, PamietaWyborPodNazwaOkna) {
    const auto otworz = [&](const QString& nazwaOkna, bool zmien) {
        TQVForm okno(nazwaOkna, {});
        auto* filtr = new TQVListGridFilter(&okno);
        filtr->setObjectName(u"lgfSzukaj"_s);
        filtr->SetOptions(lgfStoreFilterConfig);
        okno.show();
        if (zmien) filtr->SetFieldName(u"Kraj"_s);
        if (zmien) filtr->SetAnywhere(false);
        return std::tuple(filtr->FieldName(), filtr->Anywhere(), filtr->Filter());
    };
    otworz(u"frmA"_s, true);
    EXPECT_EQ(otworz(u"frmA"_s, false), std::tuple(u"Kraj"_s, false, true));
    EXPECT_EQ(otworz(u"frmB"_s, false), std::tuple(u"*"_s, true, true));
    ZwolnijKonfiguracjeFiltrowGridow();
}

TEST_F(WierszFiltra, ZnajdujeWierszWZamknietejGrupie) {
    Grid.SetGroupingConfig(u"+Kraj"_s);
    Pisz(u"sos");
    EXPECT_EQ(Biezacy(), u"Sosna");
    Filtr.SetFilter(false);
    Filtr.SetSearchedText(u"łą"_s);
    EXPECT_EQ(Biezacy(), u"Łąka");
}

TEST_F(WierszFiltra, ZaznaczoneKtoreUkrylNieBlokujaZaznaczaniaWszystkich) {
    for (const QString& fraza : {u"lipa"_s, u"cedr"_s}) {
        Filtr.SetSearchedText(fraza);
        PokazAktywne(Grid);
        Klawisz(Qt::Key_A, Qt::ControlModifier);
        EXPECT_TRUE(Grid.CurRowSelected()) << fraza;
    }
}
