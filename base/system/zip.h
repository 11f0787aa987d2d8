// ZIP archives.
#pragma once

#include <QByteArray>
#include <QString>
#include <functional>

// The same content gives the same bytes: such an archive tells no time.
QByteArray SpakujTekstDoZip(const QByteArray& tekst, const QString& nazwaPliku);

// An error when the file is not there, or is longer than `limit` bytes; 0 is the usual limit of unpacked data.
QByteArray RozpakujPlikZZip(const QByteArray& archiwum, const QString& nazwaPliku, qint64 limit = 0);

// These answer false when `postep` has stopped them by answering false.
using TPostepZip = std::function<bool(int procent)>;

// An earlier file of that name stays until the new one is complete.
bool SpakujKatalogDoZip(
    const QString& katalog, const QString& nazwaPliku, const QString& komentarz, const TPostepZip& postep = {});

// Refuses names that would leave the folder, and archives that unpack to far more than data do.
bool RozpakujZipDoKatalogu(const QString& nazwaPliku, const QString& katalog, const TPostepZip& postep = {});
