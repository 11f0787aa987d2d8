#include "gui/kit/application.h"
#include "base/core/errors.h"
#include "base/records/error_reporting.h"
#include "base/system/process.h"
#include "gui/kit/screen_events.h"
#include "gui/kit/window_palette.h"
#include <QApplication>
#include <QEvent>
#include <QLibraryInfo>
#include <QPointer>
#include <QThread>
#include <QTranslator>
#include <dlfcn.h>

// Qt ends the process when it cannot reach the display, so the server is asked first.
static bool OdpowiadaSerwerX() {
    if (qEnvironmentVariableIsEmpty("DISPLAY")) return false;
    void* xcb = dlopen("libxcb.so.1", RTLD_LAZY);
    if (!xcb) return false;
    const auto polacz = reinterpret_cast<void* (*)(const char*, int*)>(dlsym(xcb, "xcb_connect"));
    const auto blad = reinterpret_cast<int (*)(void*)>(dlsym(xcb, "xcb_connection_has_error"));
    const auto rozlacz = reinterpret_cast<void (*)(void*)>(dlsym(xcb, "xcb_disconnect"));
    if (!polacz || !blad || !rozlacz) return false;
    void* polaczenie = polacz(nullptr, nullptr);
    const bool odpowiada = blad(polaczenie) == 0;
    rozlacz(polaczenie);
    return odpowiada;
}

// On a screen that nobody sees, a question would wait for ever. Tests make an application of their own for it.
static bool JestEkran() {
    const QByteArray platforma = qgetenv("QT_QPA_PLATFORM");
    if (platforma.startsWith("offscreen") || platforma.startsWith("minimal")) return false;
    return platforma.isEmpty() || platforma.startsWith("xcb") ? OdpowiadaSerwerX() : true;
}

static void UtworzAplikacje() {
    static int ile = 1;
    static char nazwa[] = "wtyczka";
    static char* argumenty[] = {nazwa, nullptr};
    new QApplication(ile, argumenty);  // never deleted: the host may call until the end
    QApplication::setQuitOnLastWindowClosed(false);
    QApplication::setStyle(u"Fusion"_s);
}

static void SpolszczQt() {
    static QPointer<QTranslator> tlumacz;
    if (tlumacz) return;
    tlumacz = new QTranslator(qApp);
    if (tlumacz->load(u"qtbase_pl"_s, QLibraryInfo::path(QLibraryInfo::TranslationsPath)))
        QApplication::installTranslator(tlumacz);
}

// Until the host greets, the first thread passes for the main one, though the host's windows may live on another.
bool JestAplikacjaOkien() {
    const auto* aplikacja = JestWatekGlowny() ? qobject_cast<QApplication*>(QCoreApplication::instance()) : nullptr;
    return aplikacja && aplikacja->thread() == QThread::currentThread();
}

bool ZapewnijAplikacje() {
    if (JestWatekGlowny() && !QCoreApplication::instance() && JestEkran()) UtworzAplikacje();
    if (!JestAplikacjaOkien()) return false;
    SpolszczQt();
    SledzEkran();
    PilnujPalety();
    if (GdyJestAplikacja) GdyJestAplikacja();
    return true;
}

bool MalujeOkno(const QEvent& e) {
    return e.type() == QEvent::Paint || e.type() == QEvent::Expose || e.type() == QEvent::UpdateRequest;
}

void ZglosBladOkna(const std::exception& blad, bool pokaz) noexcept {
    WykonajMimoBledow(u"ZglosBladOkna", [&] { ZapiszWyjatek(QString::fromUtf8(blad.what()), pokaz); });
}
