// A control with companions: a label and a button that it owns, that stand in its parent and move with it.
#pragma once

#include "gui/controls/button.h"
#include "gui/controls/combo.h"
#include "gui/controls/edit.h"
#include <QEvent>
#include <QLabel>

enum TOpcjaTowarzyszy { opPrzyciskAkcji = 1, opOpis = 2 };

template<class B> class TZTowarzyszami : public B {
public:
    using B::B;
    static constexpr int Odstep = 4;
    QPointer<QLabel> Opis;
    QPointer<TQVButton> PrzyciskAkcji;

    void UstawOpcje(int opcje) {
        if (!(opcje & opOpis))
            delete Opis;
        else if (!Opis)
            Opis = Towarzysz<TKontrolka<QLabel>>();
        if (!(opcje & opPrzyciskAkcji))
            delete PrzyciskAkcji;
        else if (!PrzyciskAkcji) {
            PrzyciskAkcji = Towarzysz<TQVButton>();
            PrzyciskAkcji->setObjectName(u"PrzyciskAkcji"_s);
            PrzyciskAkcji->resize(23, 23);
            if (!this->DajSasiada(sasPrawo)) this->UstawSasiada(sasPrawo, PrzyciskAkcji);
            QWidget::setTabOrder(this, PrzyciskAkcji);
        }
        Rozmiesc();
        this->updateGeometry();
    }
    void UstawOpisTekst(const QString& t) {
        if (!Opis) Opis = Towarzysz<TKontrolka<QLabel>>();
        Opis->setText(t);
        UstawOpcje(opOpis | (PrzyciskAkcji ? opPrzyciskAkcji : 0));
    }
    QRect ObszarGrupy() const override {
        return this->geometry().adjusted(-Miejsce(Opis), 0, Miejsce(PrzyciskAkcji), 0);
    }
    void UstawObszarGrupy(const QRect& r) override {
        this->setGeometry(r.adjusted(Miejsce(Opis), 0, -Miejsce(PrzyciskAkcji), 0));
        Rozmiesc();  // Qt tells a control of its new place only once it is shown
    }

protected:
    bool event(QEvent* e) override {
        const QPointer<QWidget> ja = this;
        const bool wynik = B::event(e);
        if (!ja) return wynik;
        for (QWidget* t : {static_cast<QWidget*>(Opis), static_cast<QWidget*>(PrzyciskAkcji)}) {
            if (!t) continue;
            if (e->type() == QEvent::ParentChange) t->setParent(this->parentWidget());
            if (e->type() == QEvent::EnabledChange) t->setEnabled(this->isEnabled());
            if (e->type() == QEvent::ParentChange || e->type() == QEvent::ShowToParent
                || e->type() == QEvent::HideToParent)
                t->setVisible(!this->isHidden());
        }
        if (e->type() == QEvent::Move || e->type() == QEvent::Resize) Rozmiesc();
        return wynik;
    }

private:
    static int Miejsce(const QWidget* t) { return t && !t->isHidden() ? t->width() + Odstep : 0; }
    template<class T> T* Towarzysz() {
        auto* t = new T(this->parentWidget());
        t->UstawWlasciciela(*this);
        if (this->isVisible()) t->show();  // Qt hides what is added to a window that is already shown
        return t;
    }
    void Rozmiesc() {
        const int srodek = this->y() + this->height() / 2;
        if (Opis) {
            Opis->adjustSize();
            Opis->move(this->x() - Opis->width() - Odstep, srodek - Opis->height() / 2 - 1);
        }
        if (PrzyciskAkcji)
            PrzyciskAkcji->move(this->x() + this->width() + Odstep, srodek - PrzyciskAkcji->height() / 2);
    }
};

class TQVExtEdit : public TZTowarzyszami<TQVEdit> {
    Q_OBJECT
public:
    using TZTowarzyszami::TZTowarzyszami;
};

class TQVExtComboBox : public TZTowarzyszami<TQVComboBox> {
    Q_OBJECT
public:
    using TZTowarzyszami::TZTowarzyszami;
};
