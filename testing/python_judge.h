// Asks a Python library what it finds in a file of ours, or has it write one.
#pragma once

#include "testing/printing.h"
#include <QProcess>

// What the script prints. Debian's own interpreter is the one that knows the python3-… packages.
inline QString Python(const char* skrypt, const QStringList& argumenty) {
    QProcess proces;
    proces.setChildProcessModifier([] {});  // then Qt forks in the plain way, which the thread checker survives
    proces.start(
        u"/usr/bin/python3"_s, QStringList{u"-X"_s, u"utf8"_s, u"-c"_s, QString::fromUtf8(skrypt)} + argumenty);
    proces.waitForFinished(-1);
    EXPECT_TRUE(proces.exitStatus() == QProcess::NormalExit && proces.exitCode() == 0)
        << proces.readAllStandardError().toStdString();
    return QString::fromUtf8(proces.readAllStandardOutput()).trimmed();
}
