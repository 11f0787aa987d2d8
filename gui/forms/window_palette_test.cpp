#include "gui/controls/ext_combo.h"
#include "gui/controls/ext_edit.h"
#include "gui/forms/form.h"
#include "gui/kit/any_control.h"
#include "gui/kit/layout.h"
#include "gui/kit/popup_menu.h"
#include "testing/gui/gui_test.h"
#include <QScopeGuard>
#include <cmath>

namespace {

double Jasnosc(const QColor& kolor) {
    const auto kanal = [](double x) { return x <= 0.03928 ? x / 12.92 : std::pow((x + 0.055) / 1.055, 2.4); };
    return 0.2126 * kanal(kolor.redF()) + 0.7152 * kanal(kolor.greenF()) + 0.0722 * kanal(kolor.blueF());
}

double Kontrast(const QColor& a, const QColor& b) {
    const auto [ciemniejszy, jasniejszy] = std::minmax({Jasnosc(a), Jasnosc(b)});
    return (jasniejszy + 0.05) / (ciemniejszy + 0.05);
}

}  // namespace

// The desktop, or the host, has dark colours, and our texts have fixed ones.
TEST(PaletaOkien, NieZalezyOdPulpitu) {
    const auto przywroc = qScopeGuard([dawna = QApplication::palette()] { QApplication::setPalette(dawna); });
    QPalette ciemna(QColor(0x35, 0x35, 0x35));
    ciemna.setColor(QPalette::Base, Qt::black);
    for (const QPalette::ColorRole rola : {QPalette::WindowText, QPalette::Text, QPalette::ButtonText})
        ciemna.setColor(rola, Qt::white);
    QApplication::setPalette(ciemna);

    TQVForm okno(u"frmProba"_s, u"Próba"_s);
    auto *numer = Nowa<TQVExtEdit>(u"edNumer"_s), *kwota = Nowa<TQVExtEdit>(u"edKwota"_s);
    auto* kraj = Nowa<TQVExtComboBox>(u"cmbKraj"_s);
    auto* etykieta = Nowa<TQVLabel>(u"labKraj"_s, u"Kraj"_s);
    okno.setLayout(Kolumna({etykieta, numer, kwota, kraj, Zamykajacy(u"butOk"_s, u"&Ok"_s, mrOk)}));
    UstawKolorTekstu(*etykieta, clNavy);
    numer->UstawWymagalnosc(wWymagane);
    kwota->UstawWymagalnosc(wWymagane);
    kwota->setText(u"1"_s);
    kraj->addItems({u"Polska"_s, u"Niemcy"_s});
    TQVPopupMenu menu(&okno);
    menu.addAction(u"Kopiuj"_s);
    PokazAktywne(okno);
    kraj->showPopup();
    menu.popup({});

    for (const QWidget* w : QApplication::allWidgets()) {
        if (!w->isVisible()) continue;
        for (const auto& [tekst, tlo] : {std::pair(QPalette::WindowText, QPalette::Window),
                 {QPalette::Text, QPalette::Base}, {QPalette::ButtonText, QPalette::Button}})
            EXPECT_GT(Kontrast(w->palette().color(tekst), w->palette().color(tlo)), 4.5)
                << w->metaObject()->className() << " " << w->objectName().toStdString() << " " << tekst;
    }
}
