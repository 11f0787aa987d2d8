// The main function of every test with windows: an application without a display.
#include "gui/kit/application.h"
#include "resources/resources.h"
#include <QApplication>
#include <QPalette>
#include <gtest/gtest.h>

// The font library keeps its tables until the process ends.
extern "C" Q_DECL_EXPORT const char* __lsan_default_suppressions() { return "leak:libfontconfig\n"; }
extern "C" Q_DECL_EXPORT const char* __lsan_default_options() { return "print_suppressions=0"; }

static QPalette CiemnyPulpit() {
    QPalette paleta(QColor(0x35, 0x35, 0x35));
    for (const QPalette::ColorRole rola : {QPalette::WindowText, QPalette::Text, QPalette::ButtonText})
        paleta.setColor(rola, Qt::white);
    paleta.setColor(QPalette::Base, QColor(0x23, 0x23, 0x23));
    return paleta;
}

// On a small screen windows have other places and sizes, so the tests do not take over how the developer's desktop
// enlarges its windows. The gallery chooses its screen and its scale itself.
static void WybierzEkran() {
    const bool galeria = qEnvironmentVariableIsSet("TEST_QPA_PLATFORM");
    qputenv("QT_QPA_PLATFORM", galeria ? qgetenv("TEST_QPA_PLATFORM") : "offscreen");
    if (galeria) return;
    for (const char* zmienna : {"QT_SCALE_FACTOR", "QT_SCREEN_SCALE_FACTORS", "QT_FONT_DPI", "QT_QPA_PLATFORMTHEME"})
        qunsetenv(zmienna);
}

int main(int argc, char** argv) {
    testing::InitGoogleTest(&argc, argv);
    WybierzEkran();
    static const QtMessageHandler zwykly =
        qInstallMessageHandler([](QtMsgType typ, const QMessageLogContext& skad, const QString& tekst) {
            if (!tekst.startsWith(u"This plugin does not support") && !tekst.contains(u"XDG_RUNTIME_DIR"))
                zwykly(typ, skad, tekst);
        });
    const QApplication aplikacja(argc, argv);
    QApplication::setStyle(QStringLiteral("Fusion"));
    if (qEnvironmentVariableIsSet("TEST_DARK_DESKTOP")) QApplication::setPalette(CiemnyPulpit());
    QApplication::setQuitOnLastWindowClosed(false);
    ZapewnijAplikacje();
    RejestrujZasoby();
    return RUN_ALL_TESTS();
}

// Qt paints large areas on threads of its own. The thread checker cannot see how they wait for each other, nor
// how GLib, which gives each of them its loop of events, hands memory from one to the next. Nor does it see the lock
// of Qt's queue of events, through which `Obudz` wakes the main thread.
extern "C" Q_DECL_EXPORT const char* __tsan_default_suppressions() {
    return "called_from_lib:libQt6Core.so\ncalled_from_lib:libQt6Gui.so\ncalled_from_lib:libglib-2.0.so\n"
           "race:TLacznik::Obudz\n";
}
