#include "gui/controls/ext_combo.h"
#include "gui/controls/ext_edit.h"
#include "gui/kit/layout.h"
#include "testing/gui/gui_test.h"

namespace {

template<class T> struct UkladZOpisem : testing::Test {};
using TZOpisem = testing::Types<TQVExtEdit, TQVExtComboBox>;
TYPED_TEST_SUITE(UkladZOpisem, TZOpisem, );

TYPED_TEST(UkladZOpisem, PoleWypelniaToCoZostawiaOpisIOdstep) {
    constexpr int Odstep = 9;
    QWidget okno;
    auto* pole = Nowa<TypeParam>(u"edPole"_s);
    pole->UstawOpisTekst(u"Numer:"_s);
    pole->UstawOdstepy({.OpisOdstep = Odstep});
    pole->setSizePolicy(QSizePolicy::Expanding, QSizePolicy::Expanding);
    okno.setLayout(BezMarginesow(Kolumna({pole})));
    PokazAktywne(okno);
    for (const QSize rozmiar : {QSize(400, 60), QSize(300, 80)}) {
        okno.resize(rozmiar);
        pole->UstawOpisPozycja(opLewo);
        QApplication::processEvents();
        EXPECT_EQ(pole->Opis->x(), 0);
        EXPECT_EQ(pole->geometry(), okno.rect().adjusted(pole->Opis->width() + Odstep, 0, 0, 0));

        pole->UstawOpisPozycja(opGora);
        QApplication::processEvents();
        EXPECT_EQ(pole->Opis->pos(), QPoint(0, 0));
        EXPECT_EQ(pole->geometry(), okno.rect().adjusted(0, pole->Opis->height() + Odstep, 0, 0));
    }
}

}  // namespace
