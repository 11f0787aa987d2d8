#include "gui/kit/owners.h"
#include "gui/kit/control.h"
#include <QStackedWidget>

static bool JestForma(const QWidget& w) { return w.inherits("TQVFormBazowe"); }
static bool JestRamka(const QWidget& w) { return w.inherits("TQVFrameBazowa"); }

QWidget* Wlasciciel(const QWidget& w) {
    if (auto* k = dynamic_cast<const TKontrolkaBazowa*>(&w); k && k->FWlasciciel) return k->FWlasciciel;
    if (w.isWindow() || JestForma(w)) return nullptr;
    QWidget* rodzic = w.parentWidget();
    while (!rodzic->isWindow() && !JestForma(*rodzic) && !JestRamka(*rodzic))
        rodzic = rodzic->parentWidget();
    return rodzic;
}

QWidget* FormaKontrolki(const QWidget& w) {
    auto* forma = const_cast<QWidget*>(&w);
    while (forma && !JestForma(*forma))
        forma = forma->isWindow() ? nullptr : forma->parentWidget();
    return forma;
}

std::vector<QWidget*> Komponenty(const QWidget& wlasciciel) {
    std::vector<QWidget*> wynik;
    for (auto* w : wlasciciel.findChildren<QWidget*>()) {
        const QString nazwa = w->objectName();
        if (!nazwa.isEmpty() && !nazwa.startsWith(u"qt_") && Wlasciciel(*w) == &wlasciciel) wynik.push_back(w);
    }
    return wynik;
}

QWidget* Komponent(const QWidget& wlasciciel, const QString& nazwa) {
    for (auto* w : Komponenty(wlasciciel)) {
        if (w->objectName().compare(nazwa, Qt::CaseInsensitive) == 0) return w;
    }
    return nullptr;
}

QString SciezkaWlascicieli(const QWidget& w) {
    const QWidget* wlasciciel = Wlasciciel(w);
    if (!wlasciciel) return w.objectName();
    return (JestRamka(*wlasciciel) ? SciezkaWlascicieli(*wlasciciel) : wlasciciel->objectName()) + u'\\'
        + w.objectName();
}

void DajSciezkeKomponentu(const QWidget& w, bool zRamkami, QString& sciezka) {
    for (const QWidget* wlasciciel = Wlasciciel(w); wlasciciel; wlasciciel = Wlasciciel(*wlasciciel)) {
        const bool ramka = JestRamka(*wlasciciel);
        if (zRamkami || !ramka) sciezka = wlasciciel->objectName() + (sciezka.isEmpty() ? QString() : u'\\' + sciezka);
        if (!ramka) break;
    }
    if (sciezka.isEmpty()) sciezka = u"nil"_s;
}

QString DajPelnaNazweKomponentu(const QWidget& w) {
    const QWidget* wyzej = Wlasciciel(w);
    const QWidget* rodzic = w.isWindow() ? nullptr : w.parentWidget();
    if (!wyzej && rodzic && qobject_cast<QStackedWidget*>(rodzic->parentWidget())) wyzej = rodzic;
    return wyzej ? DajPelnaNazweKomponentu(*wyzej) + u'.' + w.objectName() : w.objectName();
}
