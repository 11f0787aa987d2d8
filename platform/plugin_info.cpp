#include "platform/plugin_info.h"
#include "base/core/value_texts.h"
#include "base/system/version_info.h"
#include "base/text/numbers.h"
#include "base/text/string_list.h"
#include "base/text/text_queries.h"
#include "services/interfaces/program_config.h"

void TAplikacjaTypu::UstawAplikacjeQV(const QString& nazwa) {
    constexpr QStringView nazwy[] = {
        u"Tarvex", u"Ondrav", u"Brendol", u"Prelux", u"Feltrix", u"VelmorSENT", u"Malvex", u"Crosnel", u"Dralmon"};
    const int numer = IndeksTekstuWTablicy(nazwa, nazwy, -1, zlBezWielkosci);
    if (numer < 0) ZglosBlad(u"Nieznana aplikacja - "_s + nazwa);
    FAplikacjaQV = TAplikacjeQV(numer);
}

void TDaneInfoPluginu::Inicjuj(IKonfigProgramu& konfig) {
    TDanePowitania dane;
    dane.AktUzyt = konfig.OdczytajParametr(u"KontekstUzyt.Uzytkownik"_s);
    FAplikacjaQV.UstawAplikacjeQV(konfig.OdczytajParametr(u"Aplikacja"_s));
    dane.NazwaAplikacji = konfig.OdczytajParametr(u"NazwaProduktu"_s);
    dane.IdOddzialu = TryStrToInt(konfig.OdczytajParametr(u"KontekstUzyt.IDOddzialu"_s)).value_or(0);
    dane.NowaWersjaAplikacji = konfig.OdczytajParametr(u"KontekstProg.NowaWersja"_s) == u"T";
    dane.Naprawa = dane.NowaWersjaAplikacji || konfig.OdczytajParametr(u"KontekstProg.NaprawaTablic"_s) == u"T";
    dane.WersjaAplikacji = TryStrToUInt(konfig.OdczytajParametr(u"WersjaProgramu"_s)).value_or(0);
    const std::lock_guard blokada(FSekcja);
    std::swap(FDane, dane);  // an assignment would free the old texts inside Qt, unseen by the thread checker
}

TDaneInfoPluginu::TDanePowitania TDaneInfoPluginu::Dane() const {
    const std::lock_guard blokada(FSekcja);
    return FDane;
}

void TDaneInfoPluginu::UstawOddzial(const QString& kod) {
    const std::lock_guard blokada(FSekcja);
    FKodOddzialu = kod;
}

QString TDaneInfoPluginu::KodOddzialu() {
    std::unique_lock blokada(FSekcja);
    if (FKodOddzialu) return *FKodOddzialu;
    blokada.unlock();
    const QString kod = FDostep.DajInterfejsLubBlad<IKonfigProgramu>()->OdczytajParametr(u"KodOddzialu"_s);
    blokada.lock();
    // A change that the host has told of meanwhile is newer. An empty code may mean that this thread could not ask.
    if (!FKodOddzialu && !kod.isEmpty()) FKodOddzialu = kod;
    return FKodOddzialu.value_or(kod);
}

QString TDaneInfoPluginu::DajOpisPluginu() {
    const TDanePowitania dane = Dane();
    const auto takNie = [](bool wartosc) { return BooleanWgFormatu(u"Tak;Nie", wartosc); };
    TStringList opis;
    opis.Add(Format(u"Moduł                 - %s", {DajNazweProduktu()}));
    opis.Add(Format(u"Wersja modułu         - %s", {DajTekstWersjiModulu()}));
    opis.Add(Format(u"Użytkownik            - %s", {dane.AktUzyt}));
    opis.Add(Format(u"Aplikacja             - %s", {dane.NazwaAplikacji}));
    opis.Add(Format(u"Wersja aplikacji      - %s", {WersjaNaTekst(int(dane.WersjaAplikacji))}));
    opis.Add(Format(u"Kod oddziału          - %s", {KodOddzialu()}));
    opis.Add(Format(u"ID oddziału           - %d", {dane.IdOddzialu}));
    opis.Add(Format(u"Naprawa tablic        - %s", {takNie(dane.Naprawa)}));
    opis.Add(Format(u"Nowa wersja DB modułu - %s", {takNie(NowaWersjaPluginuDB())}));
    opis.Add(Format(u"Nowa wersja aplikacji - %s", {takNie(dane.NowaWersjaAplikacji)}));
    return opis.Text();
}
