// A grid on which the user may do everything, and the user's hands.
#pragma once

#include "base/records/copy_options.h"
#include "gui/kit/menus.h"
#include "testing/grid/grid_test.h"
#include <QTimer>

class TProbaObslugi : public TProbaGrida {
protected:
    static constexpr Qt::KeyboardModifiers Shift = Qt::ShiftModifier, Ctrl = Qt::ControlModifier;

    TProbaObslugi() {
        Grid.setObjectName(u"lgrPrzesylki"_s);
        Grid.resize(560, 260);
        Grid.SetLGOptions(Grid.LGOptions() | lgColumnsOnOff | lgSortingOnOff | lgAutoSearch | lgRowSelecting
            | lgGroupingOnOff | lgSummaryOnOff | lgNoLastColAlign);
        QApplication::processEvents();
    }

    // Lipa PL 100, Cedr DE 200, Żuraw PL 300, Sosna DE 400, Łąka PL 500.
    void PokazKraje() {
        Lista->DodajOdbiorcow(u"Lipa,Cedr,Żuraw,Sosna,Łąka"_s.split(u','));
        for (TPrzesylka& przesylka : *Lista) {
            przesylka.SetKraj(przesylka.Id() % 2 ? u"PL"_s : u"DE"_s);
            przesylka.SetVariantowo(TPrzesylka::nrKwota, przesylka.Id() * 100);
        }
        Grid.SetListaGrida(Lista.get());
    }

    QPoint Srodek(int indeksKol, int wiersz) const { return Grid.CellRect(Grid.FindCol(indeksKol), wiersz).center(); }
    void KliknijKomorke(int indeksKol, int wiersz, Qt::KeyboardModifiers mod = {}) {
        Kliknij(*Grid.viewport(), Srodek(indeksKol, wiersz), Qt::LeftButton, mod);
    }
    void Ciagnij(QPoint od, QPoint doPunktu) { Przeciagnij(*Grid.viewport(), od, doPunktu); }

    QMenu* OtworzMenu(QPoint punkt) {
        Kliknij(*Grid.viewport(), punkt, Qt::RightButton);
        return qobject_cast<QMenu*>(QApplication::activePopupWidget());
    }
    void WybierzZMenu(QPoint punkt, const QString& nazwa) {
        QMenu* menu = OtworzMenu(punkt);
        const QAction* pozycja = menu ? ZnajdzPozycjeMenuPoNazwie(*menu, u'_' + nazwa) : nullptr;
        ASSERT_TRUE(pozycja && pozycja->isEnabled()) << nazwa.toStdString();
        menu->setActiveAction(const_cast<QAction*>(pozycja));
        Klawisz(Qt::Key_Return);
        PokazAktywne(Grid);
    }

    // As WOknieModalnym, for a window that keys or clicks open: Qt's loop runs between them.
    void GdyOtworzySieOkno(const std::function<void(QWidget&)>& akcja) {
        auto* czujka = new QTimer(&Grid);
        QObject::connect(czujka, &QTimer::timeout, [czujka, akcja] {
            if (!QApplication::activeModalWidget()) return;
            czujka->stop();
            WOknieModalnym(akcja);
        });
        czujka->start();
    }

private:
    const TPolskiUzytkownik FUstawienia;
};
