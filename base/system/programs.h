// Other programs: started by a list of arguments, never by a shell, so no text can smuggle in a command.
#pragma once

#include "base/core/values.h"
#include <QDeadlineTimer>
#include <QStringList>

struct TWynikProgramu {
    bool Udany;
    QString Tekst;  // the exit code of an awaited program, or what went wrong
};

constexpr int BezCzekania = 0;
constexpr int AzDoZakonczenia = -1;

// Waits so many seconds. A program that takes longer goes on running, but the result is a failure.
// `zKomunikatami`: windows are redrawn meanwhile.
TWynikProgramu UruchomProgram(
    const QString& program, const QStringList& parametry, int limitSekund = BezCzekania, bool zKomunikatami = false);

// What a program writes to its standard output, with `wejscie` as its standard input. One that is not done in time, or
// has written more than `najwiecej` bytes, is ended, and its answer breaks off. One that cannot be started is an error,
// also when it only lacks a library.
QByteArray ZapytajProgram(const QString& program, const QStringList& parametry, QByteArrayView wejscie,
    QDeadlineTimer koniec, qsizetype najwiecej);

// By the program that the user's desktop has for it. They tell whether it was found.
bool OtworzPlik(const QString& plik);
bool OtworzAdres(const QString& adres);  // http and https only; http:// may be missing
inline bool OtworzAdresFmt(QStringView wzor, TStale dane) { return OtworzAdres(Format(wzor, dane)); }
