#include "gui/controls/combo.h"
#include "testing/gui/sample_window.h"
#include <QAbstractItemView>
#include <QCompleter>

TEST(ComboBox, ListaZwezaSiePodczasPisania) {
    TOknoProbne o;
    TQVComboBox k(&o);
    k.addItems({u"Anglia"_s, u"Belgia"_s, u"Czechy"_s, u"Czad"_s});
    k.setCurrentIndex(-1);
    k.UstawShowOnlyFound(sofActive | sofBlockIfNotFound);
    k.show();
    k.setFocus();
    auto* lista = k.completer()->popup();
    Klawisz(Qt::Key_C);
    EXPECT_EQ(lista->model()->rowCount(), 2);
    for (auto z : {Qt::Key_Z, Qt::Key_Q, Qt::Key_E})
        Klawisz(z);  // no item goes on with "q"
    EXPECT_EQ(k.currentText(), u"cze");
    EXPECT_EQ(lista->model()->rowCount(), 1);
    Klawisz(Qt::Key_Down);
    Klawisz(Qt::Key_Return);
    EXPECT_FALSE(lista->isVisible());
    EXPECT_EQ(k.currentIndex(), 2);  // counts the full list
}
