// Short texts that occur again and again in what is read: equal ones mostly share their memory.
#pragma once

#include <QString>
#include <array>

class TStringCache {
public:
    static constexpr qsizetype NajdluzszyTekst = 35;

    QString DajASCII(QByteArrayView tekst);
    bool UseOn(QString& tekst);  // exchanges it for an equal one; false: it is empty or too long

private:
    // Each text has one place and drives out what stands there. So the table stays small enough for the processor's
    // cache, while frequent texts return to it at once.
    QString& Miejsce(QByteArrayView bajty);

    std::array<QString, 4096> FTeksty;
};
