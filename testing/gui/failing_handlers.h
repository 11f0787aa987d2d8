// Handlers that raise an error, for tests of where it ends.
#pragma once

#include "base/core/events.h"
#include <QApplication>
#include <QMetaMethod>
#include <QPalette>
#include <QSet>

// Of the leak checker; a build without it has none.
extern "C" __attribute__((weak)) void __lsan_disable();
extern "C" __attribute__((weak)) void __lsan_enable();

// Every second call raises, so that what follows a handler is reached as well. Make it before the controls, and switch
// it off before they end. While it lives nobody looks for leaks: Qt frees nothing when an error passes through it.
class TZawodzace : public QObject {
public:
    TZawodzace() {
        static const auto* const wspolna = new QPalette(QApplication::palette());  // else it would seem lost as well
        Q_UNUSED(wspolna);
        if (__lsan_disable) __lsan_disable();
    }
    ~TZawodzace() override {
        if (__lsan_enable) __lsan_enable();
    }

    template<class TWynik, class... TArgumenty> void Przypnij(TZdarzenie<TWynik(TArgumenty...)>& zdarzenie) {
        zdarzenie = [this](TArgumenty...) -> TWynik {
            Zawiedz();
            return TWynik();
        };
    }

    // To all signals of the class and its ancestors, but those that Qt sends while it is changing or painting a text.
    void PrzypnijSygnaly(const QObject& nadawca) {
        static const QSet<QByteArray> wTrakcieZmiany = {
            "undoAvailable", "redoAvailable", "modificationChanged", "copyAvailable", "updateRequest"};
        const QMetaObject& klasa = *nadawca.metaObject();
        for (int nr = QObject::staticMetaObject.methodCount(); nr < klasa.methodCount(); ++nr) {
            const QMetaMethod metoda = klasa.method(nr);
            if (metoda.methodType() == QMetaMethod::Signal && !wTrakcieZmiany.contains(metoda.name()))
                QMetaObject::connect(&nadawca, nr, this, QObject::staticMetaObject.methodCount(), Qt::DirectConnection);
        }
    }

    void OdNowa() { Bledy = FWywolania = 0; }

    bool Czynne = true;
    int Bledy = 0;

    int qt_metacall(QMetaObject::Call co, int nr, void** argumenty) override {
        nr = QObject::qt_metacall(co, nr, argumenty);
        if (co == QMetaObject::InvokeMetaMethod && nr == 0) Zawiedz();
        return nr;
    }

private:
    void Zawiedz() {
        if (!Czynne || FWywolania++ % 2) return;
        ++Bledy;
        ZglosBlad(u"usterka"_s);
    }

    int FWywolania = 0;
};
