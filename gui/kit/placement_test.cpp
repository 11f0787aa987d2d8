#include "gui/kit/placement.h"
#include "testing/gui/sample_window.h"
#include <QComboBox>
#include <QScreen>
#include <QScrollBar>

TEST(Polozenie, OdcinekMiesciSieWObszarze) {
    const int przypadki[][4] = {{30, 500, 0, 400}, {-50, 100, 0, 100}, {350, 100, 300, 100}, {20, 100, 20, 100}};
    for (auto [pozycja, dlugosc, nowaPozycja, nowaDlugosc] : przypadki) {
        int p = pozycja, d = dlugosc;
        DopasujOdcinek(0, 400, p, d);
        EXPECT_EQ(std::pair(p, d), std::pair(nowaPozycja, nowaDlugosc));
    }
    TPolozenie polozenie{0, 7, 300, 103};
    WysrodkujWProstokacie({100, 0, 600, 100}, polozenie);
    EXPECT_EQ(PolozenieNaProstokat(polozenie), QRect(250, 6, 300, 103));
}

TEST(Polozenie, FormaStajeNadOknemProgramu) {
    TQVFormBazowe nowa;
    nowa.resize(100, 50);
    QWidget obce;
    PokazAktywne(obce);
    const QRect ekran = QApplication::primaryScreen()->availableGeometry();
    EXPECT_EQ(DajOknoOdniesienia(&nowa), nullptr);
    EXPECT_EQ(DajObszarDlaFormy(nowa), ekran);

    TOknoProbne o;
    o.move(100, 100);
    PokazAktywne(obce);
    EXPECT_EQ(DajOknoOdniesienia(&o), nullptr);
    WysrodkujForme(nowa);
    EXPECT_EQ(SrodekPoziomy(nowa.frameGeometry()), SrodekPoziomy(o.frameGeometry()));
    EXPECT_TRUE(CzyFormaWObszarzeMonitora(nowa));
    o.move(ekran.right() - 10, 100);
    WysrodkujForme(nowa);
    EXPECT_EQ(nowa.frameGeometry().right(), ekran.right());
    EXPECT_FALSE(CzyFormaWObszarzeMonitora(nowa));
    EXPECT_TRUE(CzyProstokatWObszarzeMonitora(nowa.frameGeometry()));

    EXPECT_TRUE(TQVFormBazowe::IsQVForm(o.winId()));
    EXPECT_FALSE(TQVFormBazowe::IsQVForm(obce.winId()) || TQVFormBazowe::InheritsFrom(o.winId(), "TInna"));
    EXPECT_EQ(CzyOknoPodpowiedzi(nowa), ZnacznikOknaPodpowiedzi);
    nowa.setModal(true);
    EXPECT_EQ(CzyOknoPodpowiedzi(nowa), 0);
}

TEST(Polozenie, PasekZadanKolkoIPunkt) {
    const TProbnyPulpit pulpit;
    pulpit->PasekZadan = [] { return QRect(0, 560, 800, 40); };
    EXPECT_EQ(std::pair(DajWysokoscPaskaZadan(), DajSzerokoscPaskaZadan()), std::pair(38, 0));

    QScrollBar pasek;
    PrzewinKolkiem(pasek, false);
    EXPECT_EQ(pasek.value(), 4);
    PrzewinKolkiem(pasek, true, 10);
    EXPECT_EQ(pasek.value(), 0);

    TOknoProbne o;
    QComboBox lista(&o);
    lista.setEditable(true);
    lista.setGeometry(200, 100, 100, 24);
    lista.setEnabled(false);
    lista.show();
    EXPECT_EQ(&DajKontrolkeWPunkcie(o, 220, 110), &lista);
    EXPECT_EQ(&DajKontrolkeWPunkcie(o, 390, 190), &o);
}
