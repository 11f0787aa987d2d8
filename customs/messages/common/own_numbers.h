// The sender's own numbers of messages, by which the answers are matched to them, and the forms of others' numbers.
#pragma once

#include <QString>

constexpr int BezSprostowania = -1;

// Year, prefix, branch, correction, counter and a time stamp that fills the length: 24 DS 1 0011 02LKF.
// All but the year is in base 36. The year 0 is the current one. Without room there is neither branch nor stamp.
QString WyznaczNrWlasnyWgWzorca(QStringView prefiks, int licznik, quint8 oddzial, int dlugosc, int cyfrLicznika,
    int rok = 0, int sprostowanie = BezSprostowania);
inline QString WyznaczNrWlasny14Zn(
    QStringView prefiks, int licznik, quint8 oddzial, int rok = 0, int sprostowanie = BezSprostowania) {
    return WyznaczNrWlasnyWgWzorca(prefiks, licznik, oddzial, 14, 4, rok, sprostowanie);
}
inline QString WyznaczNrWlasny22Zn(
    QStringView prefiks, int licznik, quint8 oddzial, int rok = 0, int sprostowanie = BezSprostowania) {
    return WyznaczNrWlasnyWgWzorca(prefiks, licznik, oddzial, 22, 5, rok, sprostowanie);
}

int KolejnyZnacznikCzasu();  // the time of day as the digits HHMMSSt, yet greater at each call, on any thread
QString CyfryBazy36(int liczba, int ile);  // the lowest ones

bool ZnakiZDozwolonych(QStringView znaki);            // digits, capitals and "/", or nothing
bool SprawdzFormatNrDokumPoprz(QStringView numer);    // "10PL351010P0000218/5", of an office that the host knows
bool SprawdzFormatNrDokumPoprz25(QStringView numer);  // "OGL/351010/00/000218/2010"
