// ZIP archives in memory. The same content gives the same bytes: archives tell no time.
#pragma once

#include <QByteArray>
#include <QString>

QByteArray SpakujTekstDoZip(const QByteArray& tekst, const QString& nazwaPliku);

// An error when the file is not there, or is longer than `limit` bytes; 0 is the usual limit of unpacked data.
QByteArray RozpakujPlikZZip(const QByteArray& archiwum, const QString& nazwaPliku, qint64 limit = 0);
