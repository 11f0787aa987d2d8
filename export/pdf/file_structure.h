// What takes the objects inside of a PDF file. Pages count from 1; a damaged file ends in a std::exception.
#pragma once

#include <QByteArray>
#include <functional>

QByteArray ZrodloStronyPDF(const QByteArray& tresc, int nrStrony);  // its drawing commands
QByteArray PDFBezStron(const QByteArray& tresc, const std::function<bool(int nrStrony)>& usunac);
