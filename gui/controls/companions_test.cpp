#include "gui/controls/companions.h"
#include "testing/gui/sample_window.h"

TEST(Towarzysze, StojaWRodzicuANalezaDoKontrolki) {
    TOknoProbne o;
    auto* e = new TQVExtEdit(&o);
    e->setGeometry(100, 50, 80, 21);
    e->show();
    e->UstawOpcje(opPrzyciskAkcji | opOpis);
    e->Opis->setFixedWidth(40);
    e->UstawOpisTekst(u"Numer:"_s);
    EXPECT_EQ(e->PrzyciskAkcji->geometry(), QRect(184, 49, 23, 23));
    EXPECT_EQ(e->ObszarGrupy(), QRect(56, 50, 151, 21));
    e->UstawObszarGrupy({10, 80, 200, 21});
    EXPECT_EQ(e->geometry(), QRect(54, 80, 129, 21));
    EXPECT_EQ(e->Opis->x(), 10);
    EXPECT_EQ(Wlasciciel(*e->PrzyciskAkcji), e);
    QPointer<QWidget> przycisk(e->PrzyciskAkcji);
    delete e;
    EXPECT_FALSE(przycisk);
    (new TQVExtComboBox(&o))->UstawOpcje(opPrzyciskAkcji | opOpis);  // here the form goes first
}
