// ZIP archives in memory. The same content gives the same bytes: archives tell no time.
#pragma once

#include <QByteArray>
#include <QString>

QByteArray SpakujTekstDoZip(const QByteArray& tekst, const QString& nazwaPliku);
QByteArray RozpakujPlikZZip(const QByteArray& archiwum, const QString& nazwaPliku);  // an error when it is not there
