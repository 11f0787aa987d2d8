// What received messages cost: a large IE599 against libxml2, and the sending database's answer to a search.
#include "base/serialization/documents.h"
#include "customs/clients/sending_database.h"
#include "customs/messages/export/exit_result.h"
#include "customs/messages/transmissions/transmission.h"
#include "platform/message_handler.h"
#include "platform/translators.h"
#include <benchmark/benchmark.h>
#include <libxml/parser.h>

// Builds messages in memory and measures how long it takes to read them back. The same IE599 goes
// into objects and into a libxml2 tree, and a small one is repeated inside a list of 10,000
// dispatches. That list is read directly and then once more as a host's answer: THost replies from
// within the call that asks, so the whole search runs on one thread without waiting. The texts are
// prepared before the loops and are not part of the times.
static QByteArray PotwierdzenieWywozu(int ileTowarow) {
    TIE599 komunikat;
    TPotwierdzenieWywozu& wywoz = komunikat.PotwierdzenieWywozu();
    wywoz.WpiszDane(
        {u"MRN", u"DataWyprowadzenia", u"Nadawca.Nazwa"}, {u"24PL301010E0000001", u"2024-03-05", u"Łoś i syn"});
    for (int nr = 1; nr <= ileTowarow; ++nr) {
        Wywoz::TIE529Towar& towar = wywoz.Towar().Dodaj();
        towar.WpiszDane({u"Nr", u"OpisTowaru", u"KodTowarowy", u"MasaNetto", u"MasaBrutto", u"WartoscTowaru.Waluta"},
            {nr, u"Części zamienne do maszyn rolniczych", u"84329000", 12.5, 13.75, u"PLN"});
        towar.Opakowanie().Dodaj().WpiszDane({u"Rodzaj", u"Znaki", u"LiczbaOpakowan"}, {u"CT", u"bez znaków", 3});
        towar.DokumentWymagany().Dodaj().WpiszDane({u"Kod", u"Nr"}, {u"N380", u"FV 12/2024"});
    }
    return komunikat.ZapiszWStringuXML({});
}

static void IE599DoObiektow(benchmark::State& stan) {
    const QByteArray xml = PotwierdzenieWywozu(999);
    // The object is a temporary, so its destruction is measured too, just as the tree is freed
    // within the time below.
    for ([[maybe_unused]] auto _ : stan)
        TIE599().WczytajZeStringuXML(xml);
}

static void IE599DoDrzewaLibxml2(benchmark::State& stan) {
    const QByteArray xml = PotwierdzenieWywozu(999);
    for ([[maybe_unused]] auto _ : stan)
        xmlFreeDoc(xmlReadMemory(xml.constData(), int(xml.size()), nullptr, nullptr, 0));
}

static QByteArray TekstListyWysylek() {
    TVizovoListaWysylek lista;
    // Made once and put into each of the 10,000 items, so the list carries that many whole
    // messages as field values.
    const QByteArray xml = PotwierdzenieWywozu(2);
    for (int nr = 0; nr < 10'000; ++nr)
        lista.DodajWysylke().WpiszDane({u"ID_Wysylki", u"Operacja", u"TypDocelowy", u"MRN", u"StatusXML"},
            {nr, int(otOdbierzEmail), int(komIE599), u"24PL301010E0000001", xml});
    return lista.GetJakoQVAnsiString();
}

static void OdczytListyWysylek(benchmark::State& stan) {
    const QByteArray tekst = TekstListyWysylek();
    for ([[maybe_unused]] auto _ : stan)
        TVizovoListaWysylek().SetJakoQVAnsiString(tekst);
}

namespace {

// Answers a search under the request's own address.
struct THost final : ITlumacz {
    ITlumaczEx* Rozszerzony() override { return nullptr; }
    // The host lives on the stack of the benchmark, so references are not counted and nothing is
    // freed through them.
    int AddRef() override { return -1; }
    int Release() override { return -1; }
    void Odpowiedz(const char*, const char*) override {}
    std::int32_t WyslijPrzezCentrum(const char* adres, const char*) override {
        // The answer is delivered before this method returns, under the address that came with the
        // request. Dane belongs to the host, so the pointer stays valid throughout.
        return Obsluga.OdbierzWiad(adres, Dane.constData(), this);
    }

    TObslugaKomunikatow& Obsluga = Nowy<TObslugaKomunikatow>(nullptr);
    // Built with the host and reused for each request, so that a pass does not pay for writing the
    // list.
    const QByteArray Dane = TekstListyWysylek();
};

}  // namespace

// The same list as the host's answer.
static void SzukanieWysylek(benchmark::State& stan) {
    THost host;
    auto& baza = Nowy<TPlugBazaWysylekVizovo>(&host.Obsluga);
    for ([[maybe_unused]] auto _ : stan) {
        // Made and destroyed in each pass, so that its cost is part of the search. The new list
        // below keeps the results of one pass from piling up on another's.
        const TZTlumaczem wHoscie(host);
        TVizovoListaWysylek lista;
        if (!baza.ZnajdzWysylkiWgWarunkow(u"1=1"_s, &lista)) stan.SkipWithError("no answer");
    }
    // THost has no destructor to do this. It comes after the loop, when the last search is over
    // and the host is still alive.
    Zwolnij(host.Obsluga);
}

// What a list asks for each row.
static void TekstyWysylki(benchmark::State& stan) {
    TVizovoWysylkaSAD wysylka;
    wysylka.WpiszDane({u"Operacja", u"TypDocelowy", u"TypSystemu", u"StatusTransmisji", u"WyznaczonyStatus1"},
        {int(otOdbierzEmail), int(komIE599), int(sysAES), int(wtWykonana), 70});
    for ([[maybe_unused]] auto _ : stan) {
        // Nobody uses the texts; without this the compiler would be free to drop the work of
        // making them.
        benchmark::DoNotOptimize(wysylka.TekstOperacji());
        benchmark::DoNotOptimize(wysylka.TekstowyStatus());
    }
}

BENCHMARK(IE599DoObiektow)->Unit(benchmark::kMillisecond);
BENCHMARK(IE599DoDrzewaLibxml2)->Unit(benchmark::kMillisecond);
BENCHMARK(OdczytListyWysylek)->Unit(benchmark::kMillisecond);
BENCHMARK(SzukanieWysylek)->Unit(benchmark::kMillisecond);
// Without a unit the time is given in nanoseconds, which suits two short texts.
BENCHMARK(TekstyWysylki);
BENCHMARK_MAIN();
