// The least that a host must be for the plug-in to open, on a database of its own.
#pragma once

#include "base/core/text.h"
#include "closer/exports.h"
#include "closer/start_up.h"
#include <QDir>
#include <QTemporaryDir>
#include <algorithm>
#include <cstring>
#include <vector>

struct THost final : ITlumacz {
    THost() { ProgramZastepujeHosta = true; }
    ~THost() { Wyslij("FreeLibrary"); }
    ITlumaczEx* Rozszerzony() override { return nullptr; }
    int AddRef() override { return -1; }
    int Release() override { return -1; }
    void Odpowiedz(const char*, const char* dane) override { Otwarta = !std::strstr(dane, "BladOtwarcia"); }
    std::int32_t WyslijPrzezCentrum(const char* adres, const char* dane) override {
        const auto odpowiedz = [&](const char* poczatek, const QByteArray& tresc) {
            return Wyslij((QByteArray(poczatek) + std::strrchr(adres, '.')).constData(), tresc.constData());
        };
        if (qstrcmp(dane, "OpcjeZorvan") == 0) return odpowiedz("UstawWspolne.DaneUstaw", "object TZorvanKonfig end");
        if (qstrcmp(dane, "Aplikacja") == 0) return odpowiedz("KonfigProgramu.WartoscParam", "Tarvex");
        if (qstrcmp(dane, "KontekstProg.GdzieBaza") != 0) return wwNieobsluzona;
        return odpowiedz(
            "KonfigProgramu.WartoscParam", "object TOpcjeLogowMSSQL AdresBazy=\"sqlite:" + Plik("suite.db") + "\" end");
    }

    int Wyslij(const char* adres, const char* dane = "") { return OdbierzWiad(adres, dane, this); }
    QByteArray Plik(const char* nazwa) const { return Katalog.path().toUtf8() + '/' + nazwa; }

    QTemporaryDir Katalog{
        QDir::current().filePath(u"closer_bench"_s)};  // on a real disk, which the temporary folder need not be
    bool Otwarta = false;
};

inline double Mediana(std::vector<qint64> czasy) {
    std::ranges::sort(czasy);
    return double(czasy[czasy.size() / 2]);
}
