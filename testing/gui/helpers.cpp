#include "testing/gui/gui_test.h"
#include <QDialog>
#include <QDir>
#include <QPointer>
#include <QTimer>
#include <QWindow>

// QTest::qWaitForWindowActive would be content with an active parent.
void PokazAktywne(QWidget& okno) {
    okno.show();
    okno.activateWindow();
    ASSERT_TRUE(QTest::qWaitFor([&] { return QApplication::activeWindow() == okno.window(); }, 60'000));
}

static QWindow* OknoKlawiatury() {
    const QWidget* okno =
        QApplication::activePopupWidget() ? QApplication::activePopupWidget() : QApplication::activeWindow();
    EXPECT_TRUE(okno) << "no window has the keyboard";
    return okno ? okno->windowHandle() : nullptr;
}

void Klawisz(Qt::Key klawisz, Qt::KeyboardModifiers mod) {
    if (QWindow* okno = OknoKlawiatury()) QTest::keyClick(okno, klawisz, mod);
}

void Pisz(QStringView tekst) {
    for (const QChar znak : tekst) {
        if (QWindow* okno = OknoKlawiatury())
            QTest::sendKeyEvent(QTest::Click, okno, Qt::Key(znak.toUpper().unicode()), QString(znak), Qt::NoModifier);
    }
}

QString DrogaTab(const QString& doKontrolki) {
    constexpr int Najdluzsza = 20;
    QStringList nazwy;
    while (nazwy.size() < Najdluzsza && !nazwy.endsWith(doKontrolki)) {
        Klawisz(Qt::Key_Tab);
        nazwy += QApplication::focusWidget() ? QApplication::focusWidget()->objectName() : QString();
    }
    return nazwy.join(u',');
}

static QPoint WOknie(const QWidget& w, QPoint punkt) {
    return w.mapTo(w.window(), punkt == QPoint(-1, -1) ? w.rect().center() : punkt);
}

void Kliknij(QWidget& w, QPoint punkt, Qt::MouseButton przycisk, Qt::KeyboardModifiers mod) {
    QTest::mouseClick(w.window()->windowHandle(), przycisk, mod, WOknie(w, punkt));
}

void KliknijDwaRazy(QWidget& w, QPoint punkt) {
    QTest::mouseDClick(w.window()->windowHandle(), Qt::LeftButton, {}, WOknie(w, punkt));
}

void Przeciagnij(QWidget& w, QPoint od, QPoint doPunktu, Qt::KeyboardModifiers mod) {
    QWindow* okno = w.window()->windowHandle();
    const QPoint start = WOknie(w, od), koniec = WOknie(w, doPunktu);
    QTest::mousePress(okno, Qt::LeftButton, mod, start);
    for (const QPoint punkt : {(start + koniec) / 2, koniec})
        QTest::mouseEvent(QTest::MouseMove, okno, Qt::NoButton, mod, punkt);
    QTest::mouseRelease(okno, Qt::LeftButton, mod, koniec);
}

void Kolko(QWidget& w, int zabki, Qt::KeyboardModifiers mod) {
    const QPoint srodek = w.rect().center();
    QWheelEvent e(srodek, w.mapToGlobal(srodek), {}, {0, zabki * QWheelEvent::DefaultDeltasPerStep}, Qt::NoButton, mod,
        Qt::NoScrollPhase, false);
    QApplication::sendEvent(&w, &e);
}

void WOknieModalnym(std::function<void(QWidget&)> akcja) {
    QTimer::singleShot(0, [akcja = std::move(akcja)] {
        const QPointer<QWidget> okno = QApplication::activeModalWidget();
        ASSERT_TRUE(okno) << "no window is shown modally";
        PokazAktywne(*okno);
        akcja(*okno);
        if (!okno || !okno->isVisible()) return;
        ADD_FAILURE() << "the modal window stayed open";
        okno->hide();
    });
}

void Zdjecie(QWidget& w, const QString& nazwa) {
    w.show();
    QApplication::processEvents();
    const QString katalog = QApplication::applicationDirPath() + u"/../gallery/"_s;
    QDir().mkpath(katalog);
    const QString odmiana = qEnvironmentVariableIsSet("TEST_DARK_DESKTOP") ? u"_dark"_s
        : w.devicePixelRatio() > 1                                         ? u"@2x"_s
                                                                           : QString();
    EXPECT_TRUE(w.grab().save(katalog + nazwa + odmiana + u".png"_s));
}
