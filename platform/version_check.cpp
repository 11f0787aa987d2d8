#include "platform/version_check.h"
#include "base/core/number_text.h"
#include "base/records/hints.h"
#include "base/text/numbers.h"
#include "services/access.h"
#include "services/interfaces/program_config.h"

static std::optional<TDaneWeryfikacjiWersji> SzukajNiezgodnosci(int minWersja, const QString& nazwaModulu) {
    if (minWersja == 0) return {};
    const auto konfig = TQVDostep::Daj<IKonfigProgramu>();
    if (!konfig) return {};
    const int wersja = TryStrToInt(konfig->OdczytajParametr(u"KontekstProg.WersjaTablic"_s)).value_or(0);
    if (wersja >= minWersja) return {};
    return {{konfig->OdczytajParametr(u"KontekstProg.Aplikacja"_s), nazwaModulu, minWersja, wersja}};
}

static QString Opisz(QStringView wzor, const TDaneWeryfikacjiWersji& dane) {
    return Format(wzor, {dane.NazwaModulu, dane.AplikacjaGlowna, WersjaNaTekst(dane.MinWersjaAplik)});
}

bool TWeryfikacjaWersji::SprawdzWersjeAplikGlownej(int minWersja, const QString& nazwaModulu, QString* blad) {
    const auto niezgodnosc = SzukajNiezgodnosci(minWersja, nazwaModulu);
    {
        const std::lock_guard blokada(FZamek);
        FNiezgodnosc = niezgodnosc;
        FSprawdzono = true;
    }
    constexpr QStringView wzor = u"Moduł %s jest niedostępny, ponieważ wymaga\raplikacji %s w wersji co najmniej %s!\r";
    if (blad) *blad = niezgodnosc ? Opisz(wzor, *niezgodnosc) : QString();
    PokazKomunikatWersji();
    return !niezgodnosc;
}

bool TWeryfikacjaWersji::WersjaZgodna(bool pokazKomunikat) const {
    const bool zgodna = !Niezgodnosc();
    if (pokazKomunikat) PokazKomunikatWersji();
    return zgodna;
}

void TWeryfikacjaWersji::PokazKomunikatWersji() const {
    const auto niezgodnosc = Niezgodnosc();
    if (!niezgodnosc) return;
    constexpr QStringView wzor = u"Uwaga!\rModuł [sclRed,fsBold]%s[clRed] jest niedostępny[], ponieważ wymaga\r"
                                 u"aplikacji [clBlue,fsBold]%s[] w wersji co najmniej [clBlue,fsBold]%s[]!";
    PokazPodpowiedz({.Tekst = Opisz(wzor, *niezgodnosc),
        .MaxSzerOkna = 450,
        .Flagi = fpNiezgodnaWersja,
        .MaxCzasWSek = CzasDoZamkniecia,
        .PozX = MiejsceUwag,
        .PozY = MiejsceUwag});
}

std::optional<TDaneWeryfikacjiWersji> TWeryfikacjaWersji::Niezgodnosc() const {
    const std::lock_guard blokada(FZamek);
    if (!FSprawdzono) ZglosBlad(u"Błąd weryfikacji wersji, nie został uruchomiony wcześniej mechanizm sprawdzający"_s);
    return FNiezgodnosc;
}

TWeryfikacjaWersji& DajWeryfikacjeWersji() {
    static TWeryfikacjaWersji weryfikacja;
    return weryfikacja;
}
