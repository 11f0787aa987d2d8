// What takes the objects inside of a PDF file. Pages count from 1; a damaged file ends in a std::exception.
#pragma once

#include <QByteArray>
#include <functional>

QByteArray ZrodloStronyPDF(const QByteArray& tresc, int nrStrony);  // its drawing commands
// Whether drawing the page would take far more than any document does: a few packed bytes may stand for gigabytes,
// and forms that draw each other for years. False for a file that cannot be taken apart.
bool ZbytZlozonaStronaPDF(const QByteArray& tresc, int nrStrony);
QByteArray PDFBezStron(const QByteArray& tresc, const std::function<bool(int nrStrony)>& usunac);
