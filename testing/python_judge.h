// Asks a Python library what it finds in a file of ours, or has it write one.
#pragma once

#include "testing/printing.h"
#include <QFile>
#include <QStringList>

// What the script prints. Debian's own interpreter is the one that knows the python3-… packages.
inline QString Python(const char* skrypt, const QStringList& argumenty) {
    // Not by QProcess: the thread checker does not survive the way in which it forks.
    std::string polecenie = "/usr/bin/python3 -X utf8 -c";
    for (QString argument : QStringList{QString::fromUtf8(skrypt)} + argumenty)
        polecenie += " '" + argument.replace(u'\'', u"'\\''"_s).toStdString() + "'";
    FILE* python = popen(polecenie.c_str(), "r");
    QFile wyjscie;
    EXPECT_TRUE(wyjscie.open(python, QFile::ReadOnly));
    const QString tekst = QString::fromUtf8(wyjscie.readAll());
    wyjscie.close();
    EXPECT_EQ(pclose(python), 0);
    return tekst.trimmed();
}
