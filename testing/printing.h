// What tests of texts need: failed ones show texts as texts, errors their message.
#pragma once

#include "base/core/errors.h"
#include "base/core/format_settings.h"
#include <gtest/gtest.h>

// Tests begin with the program's own format of numbers, whatever the developer's system says.
inline const bool FormatProgramu = (ZmienUstawieniaUzytkownika({}), true);

inline void PrintTo(const QString& tekst, std::ostream* strumien) { *strumien << tekst.toStdString(); }

inline std::ostream& operator<<(std::ostream& strumien, QStringView tekst) {
    return strumien << tekst.toUtf8().toStdString();
}

inline void PrintTo(QStringView tekst, std::ostream* strumien) { *strumien << tekst; }

inline void PrintTo(const QByteArray& bajty, std::ostream* strumien) { *strumien << bajty.toStdString(); }

// The message of the error that a step ends in.
template<class TKrok> QString TrescBledu(TKrok krok) {
    try {
        krok();
    } catch (const Exception& blad) {
        return blad.Message;
    }
    return u"bez błędu"_s;
}

// A user whose numbers have a comma.
class TPolskiUzytkownik {
public:
    explicit TPolskiUzytkownik(QChar separator = u',') {
        TFormatSettings ustawienia;
        ustawienia.DecimalSeparator = separator;
        ZmienUstawieniaUzytkownika(ustawienia);
    }
    ~TPolskiUzytkownik() { ZmienUstawieniaUzytkownika(FPoprzednie); }

private:
    const TFormatSettings FPoprzednie = UstawieniaUzytkownika();
};
