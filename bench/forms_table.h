// The tables that forms_bench prints.
#pragma once

#include "bench/forms_data.h"
#include <QElapsedTimer>

// Of all values with their names, whatever the order. Numbers count as their texts.
struct TSuma {
    // Prints a table that compares several readers over the same documents. TTabela has the data
    // set feed its values straight to a TSumator, which gives a reference sum without any reader
    // being involved. Wiersz then reads each document once, compares the sum with the reference,
    // and measures only a reader that agrees. The first row that passes becomes the base of the
    // ratios, and Zgodne is shared by all tables.
    void Dodaj(QByteArrayView pole, QByteArrayView wartosc) {
        if (pole == "_type_") return;
        ++Ile;
        // Adding the hashes makes the order irrelevant, yet a value that comes twice still counts
        // twice. The factor 31 keeps a name and a value from being interchangeable. Overflow wraps
        // harmlessly, as the sum is unsigned.
        Skrot += qHash(pole) * 31 + qHash(wartosc);
    }
    // Fifteen digits drop the noise of binary fractions: 0.1 + 0.2 gives "0.3", the same as a
    // reader that kept the text.
    void Dodaj(QByteArrayView pole, double wartosc) { Dodaj(pole, QByteArray::number(wartosc, 'g', 15)); }
    bool operator==(const TSuma&) const = default;

    qint64 Ile = 0;
    quint64 Skrot = 0;
};

class TSumator : public TOdbiorcaDanych {
public:
    explicit TSumator(bool zNazwami) : FZNazwami(zNazwami) {}
    void Obiekt(QByteArrayView) override {}
    void KoniecObiektu() override {}
    void Lista(QByteArrayView) override {}
    void Element() override {}
    void KoniecElementu() override {}
    void KoniecListy() override {}
    void Tekst(QByteArrayView pole, const QString& wartosc) override {
        Suma.Dodaj(FZNazwami ? pole : QByteArrayView(), wartosc.toUtf8());
    }
    void Liczba(QByteArrayView pole, double wartosc) override {
        Suma.Dodaj(FZNazwami ? pole : QByteArrayView(), wartosc);
    }

    TSuma Suma;

private:
    const bool FZNazwami;
};

// A table of readers for one set of data in one form. The others are compared with the first row.
class TTabela {
public:
    // The binary form is summed without names, so `sumuj` must pass empty names for it too. The
    // table keeps a reference to `zestaw`, which has to outlive it.
    TTabela(const TZestawDanych& zestaw, TFormaDanych forma, const char* nazwaFormy)
        : FZestaw(zestaw), FDokumenty(::Dokumenty(zestaw, forma)), FDane(forma != fdBinarna) {
        for (int nr = 1; nr <= zestaw.IleDokumentow; ++nr)
            zestaw.Dokument(nr, FDane);
        for (const QByteArray& dokument : FDokumenty)
            FMegabajty += double(dokument.size()) / 1e6;
        std::printf("\n%s, %s, %.1f MB\n%-36s%10s%10s%14s%8s\n", zestaw.Nazwa, nazwaFormy, FMegabajty, "", "ms", "MB/s",
            "objects/s", "ratio");
    }

    // `wczytaj` makes a result of a document; `sumuj` tells what the two hold.
    template<class TWczytaj, class TSumuj> void Wiersz(const char* nazwa, TWczytaj wczytaj, TSumuj sumuj) {
        TSuma suma;
        for (const QByteArray& dokument : FDokumenty)
            sumuj(dokument, wczytaj(dokument), suma);
        // A reader that fails is not timed and leaves FPierwszy alone, so the next good row
        // becomes the base.
        if (suma != FDane.Suma) {
            std::printf("%-36s reads something else\n", nazwa);
            Zgodne = false;
            return;
        }
        std::vector<double> czasy(Powtorzen);
        for (double& czas : czasy) {
            std::vector<decltype(wczytaj(FDokumenty[0]))> wyniki;  // freed when the time is taken
            // Keeps the growth of the vector out of the measured time.
            wyniki.reserve(FDokumenty.size());
            QElapsedTimer zegar;
            zegar.start();
            for (const QByteArray& dokument : FDokumenty)
                wyniki.push_back(wczytaj(dokument));
            czas = double(zegar.nsecsElapsed()) / 1e9;
        }
        std::ranges::sort(czasy);
        // Of 9 runs this is the fifth fastest. Powtorzen must be at least 1, or there is no
        // element to take.
        const double mediana = czasy[czasy.size() / 2];
        // Zero means that no row has passed yet. After a base of 10 ms, a row of 20 ms shows 2.00,
        // so more is slower.
        if (FPierwszy == 0) FPierwszy = mediana;
        std::printf("%-36s%10.2f%10.0f%14.0f%8.2f\n", nazwa, mediana * 1e3, FMegabajty / mediana,
            FZestaw.IleObiektow / mediana, mediana / FPierwszy);
    }

    const QByteArrayList& Dokumenty() const { return FDokumenty; }

    static inline bool Zgodne = true;
    static inline int Powtorzen = 9;

private:
    const TZestawDanych& FZestaw;
    const QByteArrayList FDokumenty;
    TSumator FDane;
    double FMegabajty = 0;
    double FPierwszy = 0;
};
