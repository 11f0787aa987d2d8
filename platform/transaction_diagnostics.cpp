#include "platform/transaction_diagnostics.h"
#include "base/core/number_text.h"
#include "base/core/type_names.h"
#include "base/model/class_kernel.h"
#include "base/system/files.h"
#include "base/system/log_file.h"
#include "base/system/process.h"
#include "base/system/system_info.h"
#include "base/system/version_info.h"
#include "base/text/dates.h"
#include "base/text/unique_ids.h"
#include "services/threads.h"
#include <QFile>
#include <execinfo.h>

KLASA_DEF(TDaneDiagTransakcji);       // not registered: never leaves the library
LISTA_DEF(TListaDaneDiagTransakcji);  // not registered: never leaves the library
KLASA_DEF(TDiagnostykaTransakcji);    // not registered: never leaves the library

namespace {

constexpr qint64 MsWMinucie = 60'000;
constexpr int DomyslnyLimitMinut = 10;
constexpr qint64 KazdaTransakcja = -1;  // as a limit: also one that has only just begun

constinit TDiagnostykaTransakcji* Diagnostyka = nullptr;

quint32 Takt() { return quint32(DajCzasMs64()); }
qint64 Numer(const TPolaczenieBazy& polaczenie) { return reinterpret_cast<qintptr>(&polaczenie); }
QString NazwaKroku(TKrokTransakcji krok) { return krok == ktCommit ? u"Commit"_s : u"Rollback"_s; }

QString BezBialychNaKoncu(QString tekst) {
    while (!tekst.isEmpty() && tekst.back() <= u' ')
        tekst.chop(1);
    return tekst;
}

void Loguj(const QString& wpis) {
    DopiszDoLogu(Format(u"%s\t%s\t%s\r\n%s", {DajNazweProduktu(), DajTekstWersjiModulu(), DajNazweKomputera(), wpis}),
        u"DiagTransLog.txt"_s);
}

QString ObecnyStan() { return BezBialychNaKoncu(u"wątek %1\r\n"_s.arg(IDBiezacegoWatku()) + StosWywolan()); }
QString ZObecnymStanem(const QString& wpis) { return wpis + u"\r\n---- obecny stan stosu: ----\r\n"_s + ObecnyStan(); }

void Raportuj(TDaneDiagTransakcji& dane, const QString& etykieta, qint64 limitMs) {
    const quint32 trwa = Takt() - dane.KiedyStart();
    if (trwa <= limitMs) return;
    const bool zWyjatkami = !dane.Wyjatki().isEmpty();
    QString wpis = Format(u"%s : %s %s(%s)\r\nstos wątku uruchamiającego transakcję w chwili jej startu:\r\n%s",
        {dane.GUID(), etykieta, zWyjatkami ? u"z wyjątkami "_s : QString(), FormatujCzasMs(trwa), dane.TekstStosu()});
    if (zWyjatkami) wpis += u"\r\nWyjątki:\r\n"_s + dane.Wyjatki();
    Loguj(ZObecnymStanem(wpis));
}

int WczytajLimitMinut(const QString& nazwaPliku) {
    QFile plik(nazwaPliku);
    if (!plik.open(QFile::ReadOnly)) {
        Loguj(Format(u"błąd odczytu %s : %s", {nazwaPliku, plik.errorString()}));
        return DomyslnyLimitMinut;
    }
    TStringList wiersze;
    wiersze.SetText(UTF8LubAnsiNaString(plik.readAll()).trimmed());
    if (wiersze.Count() == 0) return DomyslnyLimitMinut;
    if (const int minut = TryStrToInt(wiersze.Values(u"ileminut").trimmed()).value_or(-1); minut >= 0) return minut;
    Loguj(Format(u"Brak lub błędny wpis \"ileminut=liczba\" w pliku %s (limit czasu dla transakcji write).\r\n"
                 u"Program użył wartości domyślnej = %s min.",
        {nazwaPliku, FormatFloat(u"0.0", DomyslnyLimitMinut, UstawieniaUzytkownika())}));
    return DomyslnyLimitMinut;
}

}  // namespace

void TDaneDiagTransakcji::ZapamietajStart() {
    std::array<void*, 100> ramki{};
    const int ile = backtrace(ramki.data(), int(ramki.size()));
    SetRamkiStosu(QByteArray(reinterpret_cast<const char*>(ramki.data()), ile * qsizetype(sizeof(void*))));
    SetMaWartosc(nrZrzutStosu, false);
    SetKiedyStart(Takt());
}

QString TDaneDiagTransakcji::TekstStosu() {
    constexpr qsizetype Ramka = sizeof(void*), WlasneRamki = 2;  // ZapamietajStart and PoKroku
    TStringList& wiersze = ZrzutStosu().Wartosc;
    if (wiersze.Count() > 0) return wiersze.Text();
    const QByteArray ramki = RamkiStosu();
    for (qsizetype od = WlasneRamki * Ramka; od + Ramka <= ramki.size(); od += Ramka) {
        void* adres = nullptr;
        std::memcpy(&adres, ramki.constData() + od, Ramka);
        wiersze.Add(OpisAdresuKodu(adres));
    }
    return wiersze.Text();
}

TZnalezione TDiagnostykaTransakcji::Znajdz(const TPolaczenieBazy& polaczenie) {
    return DaneTransakcji().WyszukajWgPol({TDaneDiagTransakcji::nrTransakcja}, {Numer(polaczenie)});
}

void TDiagnostykaTransakcji::PoKroku(const TPolaczenieBazy& polaczenie, TKrokTransakcji krok) {
    const TBlokada blokada(*this);
    const auto [jest, gdzie] = Znajdz(polaczenie);
    if (krok != ktStart) {
        if (!jest) return Loguj(u"### nieoczekiwany koniec transakcji:\r\n"_s + ObecnyStan());
        Raportuj(*DaneTransakcji()[gdzie], NazwaKroku(krok) + u" długotrwałej transakcji"_s, LimitMs);
        DaneTransakcji().UsunObiekt(gdzie);
    } else if (jest) {
        TDaneDiagTransakcji& dane = *DaneTransakcji()[gdzie];
        const QString poprzedni = dane.TekstStosu();
        dane.ZapamietajStart();
        Loguj(ZObecnymStanem(dane.GUID() + u" : ponowny start transakcji, poprz.stos:\r\n"_s + poprzedni));
    } else {
        TDaneDiagTransakcji& dane = DaneTransakcji().Dodaj(gdzie);
        dane.SetTransakcja(Numer(polaczenie));
        dane.SetGUID(NowyIdentyfikator());
        dane.ZapamietajStart();
    }
}

void TDiagnostykaTransakcji::PoBledzie(const TPolaczenieBazy& polaczenie, TKrokTransakcji krok, const Exception& blad) {
    const QString tekst =
        BezBialychNaKoncu(Format(u"%s: %s = %s", {NazwaKroku(krok), NazwaTypu(typeid(blad)), blad.Message}));
    const TBlokada blokada(*this);
    const auto [jest, gdzie] = Znajdz(polaczenie);
    if (!jest) return Loguj(u"### nieoczekiwany wyjątek transakcji:\r\n"_s + tekst + u"\r\n"_s + ObecnyStan());
    TDaneDiagTransakcji& dane = *DaneTransakcji()[gdzie];
    dane.SetWyjatki(dane.Wyjatki().isEmpty() ? tekst : dane.Wyjatki() + u"\r\n"_s + tekst);
}

void TDiagnostykaTransakcji::Weryfikuj(int limitMs) {
    const TBlokada blokada(*this);
    const qint64 limit = limitMs == 0 ? KazdaTransakcja : limitMs < 0 ? LimitMs : limitMs;
    for (TDaneDiagTransakcji& dane : DaneTransakcji())
        Raportuj(dane, u"długotrwała transakcja"_s, limit);
    if (limitMs == 0) DaneTransakcji().ZerujDane();
}

void WlaczDiagnostykeTransakcji(const QString& katalog) {
    const QString plik = katalog + u"DiagTrans.txt"_s;
    const int minut = QFile::exists(plik) ? WczytajLimitMinut(plik) : 0;
    if (minut == 0) return;
    Diagnostyka = new TDiagnostykaTransakcji;
    Diagnostyka->LimitMs = minut * MsWMinucie;
    JadroKlas().RejestrujInterfejs(*Diagnostyka);
}

void WylaczDiagnostykeTransakcji() {
    const std::unique_ptr<TDiagnostykaTransakcji> ostatnia(std::exchange(Diagnostyka, nullptr));
    if (!ostatnia) return;
    JadroKlas().WyrejestrujInterfejs(*ostatnia);
    ostatnia->Weryfikuj(0);
}

void WeryfikujTransakcje(int limitMs) {
    if (Diagnostyka) Diagnostyka->Weryfikuj(limitMs);
}
