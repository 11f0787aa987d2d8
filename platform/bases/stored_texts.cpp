#include "platform/bases/stored_texts.h"
#include "base/core/errors.h"
#include "base/core/text_cuts.h"
#include "services/interfaces/program_config.h"
#include <array>
#include <optional>

namespace {

constexpr std::array<QStringView, tuKonfigVirtualTrees + 1> Przyrostki = {u"KonfigGridow", u"KonfigListGridow",
    u"KonfigLGSorting", u"KonfigLGGrouping", u"KonfigLGSummary", u"UstawQVKontrolki", u"KonfigFiltrow", u"KonfigQVForm",
    u"KonfigSchowka", u"KonfigVirtualTrees"};

struct TTekst {
    TWlascicielTekstu Wlasciciel;
    QString Odczytany;
    std::optional<QString> ZamiastOdczytanego;  // what the owner had when it got none, or none that it could read

    QString DoZapisu() const;
    bool NicNieUstawiono() const;
};

auto& Teksty() {
    static std::array<TTekst, Przyrostki.size()> teksty;
    return teksty;
}

// One that nobody could read goes back as it came, unless the user has made new settings since.
QString TTekst::DoZapisu() const {
    if (!Wlasciciel.Daj) return Odczytany;
    const QString biezacy = Wlasciciel.Daj();
    return !Odczytany.isEmpty() && biezacy == ZamiastOdczytanego ? Odczytany : biezacy;
}

bool TTekst::NicNieUstawiono() const {
    return Odczytany.isEmpty() && (!Wlasciciel.Daj || Wlasciciel.Daj() == ZamiastOdczytanego);
}

// The looks of a window are not worth a plug-in that does not open. So a text that the host fails to give counts as one
// that it does not have, and a damaged one is only logged.
QString OdczytajTekst(IKonfigProgramu& konfig, const QString& klucz) {
    try {
        return konfig.OdczytajParametr(klucz);
    } catch (const std::exception& blad) {
        ZapiszWLogu(klucz, blad);
        return {};
    }
}

void PrzekazWlascicielowi(TTekst& tekst, QStringView nazwa) {
    const TWlascicielTekstu& wlasciciel = tekst.Wlasciciel;
    tekst.ZamiastOdczytanego.reset();
    if (!wlasciciel.Ustaw) return;
    bool czytelny = false;
    WykonajMimoBledow(nazwa, [&] {
        wlasciciel.Ustaw(tekst.Odczytany);
        czytelny = !tekst.Odczytany.isEmpty() && (!wlasciciel.Daj || !wlasciciel.Daj().isEmpty());
    });
    if (czytelny) return;
    WykonajMimoBledow(nazwa, [&] {
        wlasciciel.Ustaw({});  // or the settings of the user before would stay
        if (wlasciciel.Daj) tekst.ZamiastOdczytanego = wlasciciel.Daj();
    });
}

}  // namespace

void UstawWlascicielaTekstu(TTekstUstawien tekst, TWlascicielTekstu wlasciciel) {
    Teksty()[tekst].Wlasciciel = std::move(wlasciciel);
}

void ZapomnijTekstyUstawien() { Teksty() = {}; }

void WczytajTekstyUstawien(IKonfigProgramu& konfig, const QString& produkt) {
    for (std::size_t nr = 0; nr < Przyrostki.size(); ++nr) {
        TTekst& tekst = Teksty()[nr];
        tekst.Odczytany = OdczytajTekst(konfig, produkt + Przyrostki[nr].toString());
        PrzekazWlascicielowi(tekst, Przyrostki[nr]);
    }
}

// A host that does not answer looks like one that has no settings. One that has them by now only failed to answer then.
void ZapiszTekstyUstawien(IKonfigProgramu& konfig, const QString& produkt) {
    for (std::size_t nr = 0; nr < Przyrostki.size(); ++nr) {
        WykonajMimoBledow(Przyrostki[nr], [&] {
            const TTekst& tekst = Teksty()[nr];
            const QString klucz = produkt + Przyrostki[nr].toString();
            if (tekst.NicNieUstawiono() && !konfig.OdczytajParametr(klucz).isEmpty()) return;
            const QString tresc = tekst.DoZapisu();
            konfig.ZapiszParametr(klucz, nr == tuUstawQVKontrolki ? PrzytnijTekst(tresc) : tresc);
        });
    }
}
