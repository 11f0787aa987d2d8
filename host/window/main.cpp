// The stand-in for the host application with a main window: the plug-in as its users meet it.
#include "host/window/main_window.h"
#include <QApplication>
#include <QMessageBox>
#include <iostream>

int main(int ile, char** argumenty) {
    constexpr std::string_view Katalog = "-(KatalogDanych)";
    // Copied before QApplication is made, since that takes the options it knows out of the
    // argument list.
    const std::vector<std::string> podane(argumenty, argumenty + ile);
    if (ile < 4 || !podane[3].starts_with(Katalog)) {
        std::cerr << "usage: host_window LIBRARY SCRIPTS_FOLDER '-(KatalogDanych)FOLDER' [--traffic]\n";
        return EXIT_FAILURE;
    }
    // Without a display Qt would end the process itself, before any exception could be caught.
    // QT_QPA_PLATFORM may name a platform that needs none.
    if (!getenv("DISPLAY") && !getenv("WAYLAND_DISPLAY") && !getenv("QT_QPA_PLATFORM")) {
        std::cerr << "There is no display. `make run` needs none.\n";
        return EXIT_FAILURE;
    }
    const QApplication aplikacja(ile, argumenty);
    try {
        // The window lives inside the try block, so it is gone before an error is shown, while the
        // application object outlives both.
        TOknoHosta okno(podane[1], podane[2],
            {.PokazRuch = podane.back() == "--traffic",
                .KatalogDanych = podane[3].substr(Katalog.size()),
                .Stale = {}});
        okno.show();
        okno.RozpocznijPrace();
        QApplication::exec();
        // Runs after the event loop but before the window is destroyed, so requests that the
        // plug-in makes at its end still find the window.
        okno.ZakonczPrace();
        return EXIT_SUCCESS;
    } catch (const std::exception& blad) {
        std::cerr << "FAILED: " << blad.what() << "\n";
        QMessageBox okno(QMessageBox::Critical, QString::fromUtf8("Moduł nie rozpoczął pracy"),
            QString::fromUtf8(blad.what()), QMessageBox::Ok);
        okno.setTextFormat(Qt::PlainText);
        okno.exec();
        return EXIT_FAILURE;
    }
}
