// Windows that somebody may own before there is an application and after it has gone.
#pragma once

#include "gui/kit/application.h"
#include <QApplication>
#include <QPointer>

// One window for the process.
template<class T> class TPozne {
public:
    static T* Daj() {  // none before the application exists, and on other threads
        if (!JestAplikacjaOkien()) return nullptr;
        if (Okno()) return Okno();
        qAddPostRoutine(Zwolnij);  // a widget must not outlive the application
        return Okno() = new T;
    }
    static T* DajLubNic() { return Okno(); }
    static void Zwolnij() { delete Okno().data(); }

private:
    static QPointer<T>& Okno() {
        static QPointer<T> okno;
        return okno;
    }
};
