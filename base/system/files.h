// Whole files, with errors for the user: they name the file and what was done with it.
#pragma once

#include "base/system/streams.h"
#include <functional>
#include <optional>

// The new content takes the place of the old one only when `zapisz` has given all of it.
void ZapiszPlik(const QString& nazwaPliku, const std::function<void(TStream&)>& zapisz);

// Answers what `wczytaj` does.
bool WczytajPlik(const QString& nazwaPliku, const std::function<bool(TStream&)>& wczytaj);

// The same with a stream of the caller in place of the file. Errors name the file all the same.
void ZapiszPlik(const QString& nazwaPliku, TStream& strumien, const std::function<void(TStream&)>& zapisz);
bool WczytajPlik(const QString& nazwaPliku, TStream& strumien, const std::function<bool(TStream&)>& wczytaj);

// These answer failures instead of raising them.
std::optional<QString> WczytajPlikCP1250(const QString& nazwaPliku);
bool ZapiszDoPliku(QByteArrayView dane, const QString& nazwaPliku, QString& blad);
bool ZapiszPlikWlasciciela(QByteArrayView dane, const QString& nazwaPliku, QString& blad);  // nobody else may read it
// Without a receiver the text of the error goes to the log.
bool ZapiszPlikZLogiem(
    QByteArrayView dane, const QString& nazwaPliku, const std::function<void(const QString&)>& log = {});
