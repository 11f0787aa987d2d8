// Dates and times as texts and back.
#pragma once

#include "base/core/date_time.h"
#include "base/core/format_settings.h"

// Masks: d dd ddd dddd, m mm mmm mmmm, yy yyyy, h hh, n nn (or m behind an h), s ss, z zzz, am/pm a/p ampm, "/" ":"
// separators, c t tt ddddd dddddd the formats of the settings, 'text' or "text". Capitals mean the same.
QString FormatDateTime(QStringView maska, TDateTime data, const TFormatSettings& ustawienia);

QString DateToStr(TDateTime data, const TFormatSettings& ustawienia);
QString TimeToStr(TDateTime data, const TFormatSettings& ustawienia);
QString DateTimeToStr(TDateTime data, const TFormatSettings& ustawienia);  // at midnight the date alone

// The order of day, month and year is that of the short date format.
std::optional<TDateTime> TryStrToDate(QStringView tekst, const TFormatSettings& ustawienia);
std::optional<TDateTime> TryStrToTime(QStringView tekst, const TFormatSettings& ustawienia);
std::optional<TDateTime> TryStrToDateTime(QStringView tekst, const TFormatSettings& ustawienia);

// EConvertError for a text that is no such date or time.
TDateTime StrToDate(QStringView tekst, const TFormatSettings& ustawienia);
TDateTime StrToTime(QStringView tekst, const TFormatSettings& ustawienia);
TDateTime StrToDateTime(QStringView tekst, const TFormatSettings& ustawienia);
