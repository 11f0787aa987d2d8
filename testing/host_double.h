// A host for tests: it notes what the plug-in says, and answers from a table or as a test tells it.
#pragma once

#include "base/model/class_kernel.h"
#include "base/system/version_info.h"
#include "platform/message_handler.h"
#include "platform/translators.h"
#include "services/work_mode.h"
#include "testing/threads.h"
#include <QRegularExpression>

class TTestowyHost final : public ITlumacz {
public:
    using TOdbiorca = std::function<int(const char* adres, const char* dane, ITlumacz* tlumacz)>;
    explicit TTestowyHost(TOdbiorca plugin) : FPlugin(std::move(plugin)) {}

    int Wyslij(const QString& adres, const QString& dane = {}) {
        return FPlugin(StringNaPolskiAnsi(adres).constData(), StringNaPolskiAnsi(dane).constData(), this);
    }

    // To "Usluga.Operacja." and an identifier, or to "Usluga.Operacja. data", it says `odpowiedz` and that identifier.
    void Odpowiadaj(const QString& zapytanie, const QString& odpowiedz, const QString& dane) {
        FOdpowiedzi[zapytanie] = {odpowiedz, dane};
    }
    void UstawParametr(const QString& nazwa, const QString& wartosc) {
        Odpowiadaj(u"KonfigProgramu.OdczytajParametr. "_s + nazwa, u"KonfigProgramu.WartoscParam."_s, wartosc);
    }
    static QString Ident(const QString& adres) { return adres.section(u'.', -1); }

    // What the plug-in has said since the last call, a line each: "address data", with "<" before a reply, "ID" for
    // a request's identifier and "|" for a line break of the data.
    QString Rozmowa() {
        static const QRegularExpression ident(u"(?<=\\.)[^. \"\n]{22}(?= |$)"_s, QRegularExpression::MultilineOption);
        const std::lock_guard blokada(FZamek);
        return std::exchange(FRozmowa, {}).join(u'\n').replace(ident, u"ID"_s);
    }

    std::function<void(const QString& adres, const QString& dane)> OnWiadomosc;  // before the table
    std::atomic<int> Referencje = 0;

    ITlumaczEx* Rozszerzony() override { return nullptr; }
    int AddRef() override { return ++Referencje; }
    int Release() override { return --Referencje; }
    void Odpowiedz(const char* adres, const char* dane) override {
        Przyjmij(u"<"_s, PolskiAnsiNaString(adres), PolskiAnsiNaString(dane));
    }
    std::int32_t WyslijPrzezCentrum(const char* adres, const char* dane) override {
        return Przyjmij({}, PolskiAnsiNaString(adres), PolskiAnsiNaString(dane));
    }

private:
    int Przyjmij(const QString& znak, const QString& adres, const QString& dane) {
        {
            const std::lock_guard blokada(FZamek);
            FRozmowa.append(znak + adres + (dane.isEmpty() ? dane : u' ' + QString(dane).replace(u"\r\n"_s, u"|"_s)));
        }
        if (OnWiadomosc) OnWiadomosc(adres, dane);
        const QString poczatek = adres.chopped(Ident(adres).size());
        auto odpowiedz = FOdpowiedzi.find(poczatek + u' ' + dane);
        if (odpowiedz == FOdpowiedzi.end()) odpowiedz = FOdpowiedzi.find(poczatek);
        if (odpowiedz == FOdpowiedzi.end()) return wwNieobsluzona;
        Wyslij(odpowiedz->second.first + Ident(adres), odpowiedz->second.second);
        return wwObsluzona;
    }

    const TOdbiorca FPlugin;
    std::map<QString, std::pair<QString, QString>> FOdpowiedzi;
    std::mutex FZamek;
    QStringList FRozmowa;
};

// A handler of the class T with such a host. The test itself stands inside a call of the host.
template<class T = TObslugaKomunikatow> class TTestObslugi : public TTestWatkow {
protected:
    ~TTestObslugi() override {
        Zwolnij(Obsluga);
        InicjujTrybPracy();
        UstawInfoWersjiModulu({});
    }

    static T& NowaObsluga(const QString& produkt = u"Próba"_s) {
        UstawInfoWersjiModulu(u"InternalName=Wew\nComments=Do prób\nFileVersion=2.5.0.0\nProductName="_s + produkt);
        return Nowy<T>(nullptr);
    }

    QString Maski() {
        QStringList maski;
        for (int nr = 1; nr <= Obsluga.IleMasekWiad(); ++nr)
            maski.append(PolskiAnsiNaString(Obsluga.DaneMasekWiad(nr)));
        return maski.join(u' ');
    }

    T& Obsluga = NowaObsluga();
    TTestowyHost Host{
        [this](auto adres, auto dane, auto tlumacz) { return Obsluga.OdbierzWiad(adres, dane, tlumacz); }};
    const TZTlumaczem WHoscie{Host};
};
