// The host's side of the talk: sends messages, answers requests from a table, and may write down all that passes.
// Any thread may use it.
#pragma once

#include "host/plugin.h"
#include "host/texts.h"
#include <atomic>
#include <deque>
#include <functional>
#include <mutex>
#include <optional>
#include <ostream>

struct TWiadomosc {
    std::string Adres, Dane;
};

struct TWynik {
    int Liczba = 0;
    std::optional<std::string> Blad = {};  // what the call threw instead
};

class TRozmowa final : public ITlumacz {
public:
    TRozmowa(std::ostream& zapis, std::unique_ptr<TWtyczka>& wtyczka, bool pokazRuch)
        : FZapis(zapis), FWtyczka(wtyczka), FPokazRuch(pokazRuch) {}

    // Of the rows that fit a request the last one holds. Its messages are sent before the request returns.
    void DodajOdpowiedz(TWiadomosc wzor, std::vector<TWiadomosc> odpowiedzi);

    // Hears each message first, on the thread that sends it. What it answers takes the place of the table.
    using TOdpowiedzi = std::optional<std::vector<TWiadomosc>>;
    std::function<TOdpowiedzi(const TWiadomosc&)> Sluchacz;

    TWynik Wyslij(const std::string& watek, const TWiadomosc& wiadomosc);  // on the calling thread, known by this name
    std::deque<TWiadomosc> ZabierzOtrzymane();                             // all that the plug-in has sent since
    int IleReferencji() const { return FReferencje; }
    void Zapisz(const std::string& wiersz);

    ITlumaczEx* Rozszerzony() override { return nullptr; }
    int AddRef() override { return ++FReferencje; }
    int Release() override { return --FReferencje; }
    void Odpowiedz(const char* adres, const char* dane) override;
    std::int32_t WyslijPrzezCentrum(const char* adres, const char* dane) override;

private:
    struct TWiersz {
        TWiadomosc Wzor;
        std::vector<TWiadomosc> Odpowiedzi;
    };

    TWynik Dostarcz(const TWiadomosc& wiadomosc);
    TWynikWiad Przyjmij(std::string_view jak, const TWiadomosc& wiadomosc);
    TOdpowiedzi DajOdpowiedzi(const TWiadomosc& prosba);
    void Zanotuj(std::string_view kto, const TWiadomosc& wiadomosc);

    std::ostream& FZapis;
    std::unique_ptr<TWtyczka>& FWtyczka;
    const bool FPokazRuch;
    std::atomic<int> FReferencje = 0;

    std::mutex FZamek;
    std::vector<TWiersz> FTabela;
    std::deque<TWiadomosc> FOtrzymane;
    TZmienne FNumeryProsb;  // identifiers differ from run to run; the transcript numbers them
};
