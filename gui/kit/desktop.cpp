#include "gui/kit/desktop.h"
#include "base/system/programs.h"
#include "gui/kit/application.h"
#include "gui/kit/owner_window.h"
#include <QApplication>
#include <QFileDialog>
#include <QInputMethod>
#include <QPointer>
#include <QProcess>
#include <QScreen>
#include <QStandardPaths>

static bool WybierzKatalogWOknie(const QString& tytul, QString& katalog) {
    if (!ZapewnijAplikacje()) return false;
    QFileDialog okno(nullptr, tytul, katalog);
    okno.setFileMode(QFileDialog::Directory);
    okno.setOption(QFileDialog::ShowDirsOnly);
    PrzypnijDoWlasciciela(okno);
    if (okno.exec() != QDialog::Accepted || okno.selectedFiles().isEmpty()) return false;
    katalog = okno.selectedFiles().constFirst();
    return true;
}

static bool OtworzCel(const QString& cel) {
    for (const QString& poczatek : {u"http://"_s, u"https://"_s, u"www."_s}) {
        if (cel.startsWith(poczatek, Qt::CaseInsensitive)) return OtworzAdres(cel);
    }
    const QFileInfo plik(cel);
    const bool program = plik.isFile() && (plik.isExecutable() || cel.endsWith(u".desktop", Qt::CaseInsensitive));
    return plik.exists() && !program && OtworzPlik(plik.absoluteFilePath());
}

// The desktop's own player does it. Without one the user at least hears a beep.
static void Graj(const QString& plik, bool wPetli) {
    static QPointer<QProcess> gracz;
    if (gracz) {
        gracz->disconnect();
        gracz->kill();
        gracz->waitForFinished();
        delete gracz;
    }
    if (plik.isEmpty() || !ZapewnijAplikacje()) return;
    QString program = QStandardPaths::findExecutable(u"paplay"_s);
    if (program.isEmpty()) program = QStandardPaths::findExecutable(u"aplay"_s);
    if (program.isEmpty()) return QApplication::beep();
    gracz = new QProcess(qApp);
    QObject::connect(gracz, &QProcess::finished, gracz, [wPetli](int kod, QProcess::ExitStatus stan) {
        if (wPetli && kod == 0 && stan == QProcess::NormalExit) gracz->start();
    });
    gracz->start(program, {QFileInfo(plik).absoluteFilePath()});
}

static int JezykWpisywania() {
    switch (JestAplikacjaOkien() ? QApplication::inputMethod()->locale().language() : QLocale::Polish) {
    case QLocale::Polish: return 0x0415;
    case QLocale::Greek: return 0x0408;
    case QLocale::Bulgarian: return 0x0402;
    default: return 0x0409;
    }
}

// The taskbar is what the work area leaves of the screen.
static QRect ObszarPaskaZadan() {
    const QScreen* ekran = JestAplikacjaOkien() ? QApplication::primaryScreen() : nullptr;
    if (!ekran) return {};
    const QRegion reszta = QRegion(ekran->geometry()) - ekran->availableGeometry();
    return reszta.isEmpty() ? QRect() : *(reszta.end() - 1);
}

TPulpit& Pulpit() {
    static TPulpit pulpit = {
        .WybierzKatalog = WybierzKatalogWOknie,
        .Otworz = OtworzCel,
        .Dzwiek = Graj,
        .DzwiekSystemowy = [](const QString&) { JestAplikacjaOkien() ? QApplication::beep() : void(); },
        .JezykKlawiatury = JezykWpisywania,
        .UstawJezykKlawiatury = [](int) {},  // this desktop lets only the user switch the layout
        .PasekZadan = ObszarPaskaZadan,
        .OtworzSchowek = [] { return ZapewnijAplikacje(); },
        .Modyfikatory = [] { return JestAplikacjaOkien() ? QApplication::keyboardModifiers() : Qt::NoModifier; },
    };
    return pulpit;
}
