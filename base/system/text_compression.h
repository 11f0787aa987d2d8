// Byte texts made small for database columns and messages: zlib format, the length before the text.
#pragma once

#include <QByteArray>

QByteArray KompresujTekst(QByteArrayView tekst);
QByteArray DekompresujTekst(const QByteArray& skompresowany);  // EZlibError, EReadError: damaged
