// Short texts that occur again and again in what is read: equal ones share their memory.
#pragma once

#include <QString>
#include <vector>

class TStringCache {
public:
    static constexpr qsizetype NajdluzszyTekst = 35;

    // The text as it was kept first. Longer texts are only copied.
    QString Daj(QStringView tekst);
    bool UseOn(QString& tekst);  // false: too long or empty

private:
    std::size_t Miejsce(QStringView tekst) const;
    void Powieksz();

    std::vector<QString> FTeksty;  // a hash table: each text stands at its place or behind it
    std::size_t FIle = 0;
};
