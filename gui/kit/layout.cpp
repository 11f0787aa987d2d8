#include "gui/kit/layout.h"
#include <QBoxLayout>
#include <QGridLayout>
#include <QGroupBox>
#include <QRegularExpression>

namespace {

// A control takes its place together with its companions.
struct TElementGrupy : QWidgetItem {
    TKontrolkaBazowa& k;
    explicit TElementGrupy(TKontrolkaBazowa& x) : QWidgetItem(&x.Widget()), k(x) {}
    QSize Dodatek() const { return isEmpty() ? QSize(0, 0) : k.ObszarGrupy().size() - k.Widget().size(); }
    QSize sizeHint() const override { return QWidgetItem::sizeHint() + Dodatek(); }
    QSize minimumSize() const override { return QWidgetItem::minimumSize() + Dodatek(); }
    QSize maximumSize() const override {
        return (QWidgetItem::maximumSize() + Dodatek()).boundedTo({QLAYOUTSIZE_MAX, QLAYOUTSIZE_MAX});
    }
    void setGeometry(const QRect& r) override {
        if (isEmpty() || Dodatek().isNull()) return QWidgetItem::setGeometry(r);
        const QSize rozmiar = r.size().boundedTo(maximumSize());
        k.UstawObszarGrupy({QPoint(r.x(), r.y() + (r.height() - rozmiar.height()) / 2), rozmiar});
    }
};

}  // namespace

static void Dodaj(auto& l, const TElement& e, auto... gdzie) {
    if (e.uklad)
        l.addLayout(e.uklad, gdzie...);
    else if (auto* k = JakoKontrolka(e.widget))
        l.addItem(new TElementGrupy(*k), gdzie...);
    else
        l.addWidget(e.widget, gdzie...);
}

static QLayout* Pasek(QBoxLayout* l, TElementy e) {
    for (auto& x : e) {
        if (x.uklad || x.widget)
            Dodaj(*l, x);
        else
            l->addStretch();
    }
    return l;
}
QLayout* Wiersz(TElementy e) { return Pasek(new QHBoxLayout, e); }
QLayout* Kolumna(TElementy e) { return Pasek(new QVBoxLayout, e); }

QLayout* Pola(std::initializer_list<TPoleZNapisem> pola) {
    auto* l = new QGridLayout;
    int wiersz = 0;
    for (auto& p : pola) {
        auto* napis = Napis(p.napis);
        l->addWidget(napis, wiersz, 0);
        Dodaj(*l, p.pole, wiersz++, 1);
        if (!p.pole.widget) continue;
        static const QRegularExpression przedrostek(u"^[a-z]+"_s);
        napis->setObjectName(u"lab"_s + p.pole.widget->objectName().remove(przedrostek));  // edKonto: labKonto
        napis->setBuddy(p.pole.widget);
    }
    return l;
}

QLayout* Siatka(std::initializer_list<TElementy> wiersze) {
    auto* l = new QGridLayout;
    int nrWiersza = 0;
    for (const TElementy& wiersz : wiersze) {
        int nrKolumny = 0;
        for (const TElement& e : wiersz) {
            if (e.uklad || e.widget) Dodaj(*l, e, nrWiersza, nrKolumny);
            ++nrKolumny;
        }
        ++nrWiersza;
    }
    return l;
}

QLayout* BezMarginesow(QLayout* uklad) {
    uklad->setContentsMargins(0, 0, 0, 0);
    return uklad;
}

QTabWidget* Strony(const QString& nazwa, std::initializer_list<TStronaOkna> strony) {
    auto* zakladki = Nowa<QTabWidget>(nazwa);
    for (const TStronaOkna& opis : strony) {
        auto* strona = Nowa<QWidget>(opis.nazwa);
        strona->setLayout(opis.zawartosc);
        zakladki->addTab(strona, opis.tytul);
    }
    return zakladki;
}

QWidget* Grupa(const QString& tytul, QLayout* zawartosc) {
    auto* g = new QGroupBox(tytul);
    g->setLayout(zawartosc);
    return g;
}
QLabel* Napis(const QString& tekst) {
    auto* l = new QLabel(tekst);
    l->setTextFormat(Qt::PlainText);
    return l;
}
TQVButton* Zamykajacy(const QString& nazwa, const QString& tekst, int modalResult) {
    auto* b = Nowa<TQVButton>(nazwa, tekst);
    b->ModalResult = modalResult;
    b->Cancel = modalResult == mrCancel;
    return b;
}
