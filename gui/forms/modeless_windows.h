// The register of modeless windows, so that a window of a kind is opened once and found again. Main thread only.
// A class is its staticMetaObject. A window that has been deleted is registered no more.
#pragma once

class QWidget;
struct QMetaObject;

class TObslugaOkienNiemodalnych {
public:
    static void RejestrujOkno(QWidget& okno);         // a TQVForm leaves this list by itself when it closes
    static void RejestrujOknoWgKlasy(QWidget& okno);  // a second window of the class is an error, as in the next one
    static void RejestrujRamke(const QMetaObject& klasaRamki, QWidget& okno);

    static void WyrejestrujOkno(const QWidget& okno);
    static void WyrejestrujOknoWgKlasy(const QWidget& okno);
    static void WyrejestrujRamke(const QMetaObject& klasaRamki);

    static bool ZarejestrowanoOkno(const QWidget& okno);
    static QWidget* ZarejestrowanoOknoWgKlasy(const QMetaObject& klasa);  // the window, or none
    static QWidget* ZarejestrowanoRamke(const QMetaObject& klasaRamki);

    static void ZamknijOkna();  // each is asked once; one that refuses stays open
};
