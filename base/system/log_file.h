// Log files in UTF-8, an entry a line: "-> 2024-05-17 09:30:00", a tab and the text.
#pragma once

#include "base/core/date_time.h"
#include "base/core/values.h"
#include <functional>

constexpr qint64 ZwyklyLimitLogu = 0;  // 2 MB
constexpr qint64 BezLimituLogu = -1;

// Answers whether the entry was written. A `plik` without a folder stands in the data folder; an empty one means the
// error file. A file beyond the limit loses its oldest lines, until it is half as large (with the usual limit a
// quarter).
bool DopiszDoLogu(const QString& tekst, const QString& plik = {}, qint64 limit = ZwyklyLimitLogu, bool zWersja = false,
    TDateTime chwila = {});  // without a moment: now
bool DopiszDoLoguFmt(QStringView wzor, TStale dane);

// Lets a program choose what its logs lose: asked for the oldest line and the size of what is left, until it says no.
void UstawPrzycinanieLogu(std::function<bool(const QString& linia, qint64 rozmiar)> czyUsunac);

QString DajPlikBledow();   // Errors.txt in the data folder
void InicjujPlikBledow();  // reports of errors go there as well
