#include "platform/bases/stored_texts.h"
#include "base/core/errors.h"
#include "base/core/text_cuts.h"
#include "services/interfaces/program_config.h"
#include <array>

namespace {

constexpr std::array<QStringView, tuKonfigVirtualTrees + 1> Przyrostki = {u"KonfigGridow", u"KonfigListGridow",
    u"KonfigLGSorting", u"KonfigLGGrouping", u"KonfigLGSummary", u"UstawQVKontrolki", u"KonfigFiltrow", u"KonfigQVForm",
    u"KonfigSchowka", u"KonfigVirtualTrees"};

struct TTekst {
    TWlascicielTekstu Wlasciciel;
    QString Odczytany;
};

auto& Teksty() {
    static std::array<TTekst, Przyrostki.size()> teksty;
    return teksty;
}

}  // namespace

void UstawWlascicielaTekstu(TTekstUstawien tekst, TWlascicielTekstu wlasciciel) {
    Teksty()[tekst].Wlasciciel = std::move(wlasciciel);
}

void ZapomnijTekstyUstawien() { Teksty() = {}; }

// The looks of a window are not worth a plug-in that does not open, so a damaged text is only logged.
void WczytajTekstyUstawien(IKonfigProgramu& konfig, const QString& produkt) {
    for (std::size_t nr = 0; nr < Przyrostki.size(); ++nr) {
        TTekst& tekst = Teksty()[nr];
        tekst.Odczytany = konfig.OdczytajParametr(produkt + Przyrostki[nr].toString());
        if (tekst.Wlasciciel.Ustaw) WykonajMimoBledow(Przyrostki[nr], [&] { tekst.Wlasciciel.Ustaw(tekst.Odczytany); });
    }
}

void ZapiszTekstyUstawien(IKonfigProgramu& konfig, const QString& produkt) {
    for (std::size_t nr = 0; nr < Przyrostki.size(); ++nr) {
        const TTekst& tekst = Teksty()[nr];
        QString tresc = tekst.Wlasciciel.Daj ? tekst.Wlasciciel.Daj() : tekst.Odczytany;
        if (tekst.Wlasciciel.Daj && nr == tuUstawQVKontrolki) tresc = PrzytnijTekst(tresc);
        konfig.ZapiszParametr(produkt + Przyrostki[nr].toString(), tresc);
    }
}
