#include "gui/controls/edit_menu.h"
#include "gui/kit/any_control.h"
#include "gui/kit/menus.h"
#include <QClipboard>
#include <QGuiApplication>

TQVPopupMenu* UtworzMenuEdycji(QWidget& edycja, const TPoleceniaEdycji& polecenia) {
    auto* menu = new TQVPopupMenu(&edycja);
    const auto dodaj = [&](const QString& nazwa, const QString& napis, bool zmienia, const std::function<void()>& co) {
        return DodajPozycjeMenu(*menu, nazwa, napis, [&edycja, zmienia, co](QAction&) {
            if (!zmienia || !CzyTylkoDoOdczytu(edycja)) co();
        });
    };
    const auto wlasne = [&edycja](
                            const char* slot) { return [&edycja, slot] { QMetaObject::invokeMethod(&edycja, slot); }; };
    QAction* cofnij = dodaj(u"opcCofnij"_s, u"&Cofnij"_s, true, polecenia.Cofnij);
    menu->addSeparator();
    QAction* wytnij = dodaj(u"opcWytnij"_s, u"Wy&tnij"_s, true, wlasne("cut"));
    QAction* kopiuj = dodaj(u"opcKopiuj"_s, u"&Kopiuj"_s, false, wlasne("copy"));
    QAction* wklej = dodaj(u"opcWklej"_s, u"Wkl&ej"_s, true, polecenia.Wklej);
    QAction* usun = dodaj(u"opcUsun"_s, u"&Usuń"_s, true, [&edycja] { UstawZaznaczonyTekst(edycja, {}); });
    menu->addSeparator();
    dodaj(u"opcZaznacz"_s, u"Zaznacz &wszystko"_s, false, wlasne("selectAll"));

    menu->OnPopup = [=, &edycja, moznaCofnac = polecenia.MoznaCofnac](TQVPopupMenu&) {
        const bool zmienna = !CzyTylkoDoOdczytu(edycja), zaznaczono = !DajZaznaczonyTekst(edycja).isEmpty();
        cofnij->setEnabled(zmienna && moznaCofnac());
        wytnij->setEnabled(zmienna && zaznaczono);
        usun->setEnabled(zmienna && zaznaczono);
        kopiuj->setEnabled(zaznaczono);
        wklej->setEnabled(!QGuiApplication::clipboard()->text().isEmpty());
    };
    return menu;
}
