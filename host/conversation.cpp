/*
 * Carries messages both ways between the host and the plug-in and writes them down. Wyslij goes
 * through Dostarcz into the plug-in, which may call back on the same thread; Przyjmij then looks
 * up answers and delivers them before it returns, so calls nest. FZamek guards the table, the
 * received messages and the transcript, and is not held while the plug-in or the listener runs,
 * since nested calls lock it again.
 */
#include "host/conversation.h"
#include <sstream>
#include <utility>

namespace {

// Wyslij gives a thread its name; one that has never been there keeps this.
thread_local std::string NazwaWatku = "plug-in's own";
thread_local std::size_t Glebokosc = 0;  // of calls within calls

std::string JedenWiersz(std::string_view dane) {
    constexpr std::size_t Najwiecej = 400;
    std::string wiersz = UkryjHasla(dane);
    if (wiersz.size() > Najwiecej) {
        // The cut must fall before the first byte of a UTF-8 letter. With a letter in bytes 399
        // and 400, byte 400 is a continuation, so the cut moves back to 399 and leaves the letter
        // out whole.
        std::size_t koniec = Najwiecej;
        while ((wiersz[koniec] & 0xC0) == 0x80)  // not within a letter
            --koniec;
        wiersz = wiersz.substr(0, koniec) + "... (" + std::to_string(dane.size()) + " bytes)";
    }
    // Done after the cut, so that no escape is split in two.
    return Podstaw(wiersz, {{"\r", "\\r"}, {"\n", "\\n"}});
}

std::string WcieteWiersze(const std::string& tekst, const std::string& wciecie) {
    std::string wynik;
    std::istringstream wiersze(Podstaw(tekst, {{"\r", ""}}));
    for (std::string wiersz; std::getline(wiersze, wiersz);)
        wynik.append("\n").append(wciecie).append(JedenWiersz(wiersz));
    return wynik;
}

}  // namespace

void TRozmowa::DodajOdpowiedz(TWiadomosc wzor, std::vector<TWiadomosc> odpowiedzi) {
    const std::lock_guard blokada(FZamek);
    // DajOdpowiedzi takes the first row that fits, so a newer row must stand before the older
    // ones.
    FTabela.insert(FTabela.begin(), {std::move(wzor), std::move(odpowiedzi)});
}

TWynik TRozmowa::Wyslij(const std::string& watek, const TWiadomosc& wiadomosc) {
    NazwaWatku = watek;
    TWynik wynik = Dostarcz(wiadomosc);
    if (wynik.Liczba != 0) Zanotuj("  result:", {std::to_string(wynik.Liczba), ""});
    return wynik;
}

std::deque<TWiadomosc> TRozmowa::ZabierzOtrzymane() {
    const std::lock_guard blokada(FZamek);
    return std::exchange(FOtrzymane, {});
}

void TRozmowa::Zapisz(const std::string& wiersz) {
    const std::lock_guard blokada(FZamek);
    FZapis << Podstaw(wiersz, FNumeryProsb) << std::endl;
}

void TRozmowa::Odpowiedz(const char* adres, const char* dane) {
    // A reply is kept and may be answered just as a request is; its outcome has nobody to go to.
    Przyjmij("plug-in replies:", {ZLacza(adres), ZLacza(dane)});
}

std::int32_t TRozmowa::WyslijPrzezCentrum(const char* adres, const char* dane) {
    return Przyjmij("plug-in sends:", {ZLacza(adres), ZLacza(dane)});
}

TWynik TRozmowa::Dostarcz(const TWiadomosc& wiadomosc) {
    Zanotuj("host:", wiadomosc.Adres.empty() ? TWiadomosc{"(idle cycle)", ""} : wiadomosc);
    TWynik wynik;
    ++Glebokosc;
    try {
        wynik.Liczba = FWtyczka->Odbierz(wiadomosc.Adres, wiadomosc.Dane, this);
    } catch (const std::exception& blad) {
        // The failure becomes data, so the depth is restored and Przyjmij can still deliver the
        // remaining answers.
        wynik.Blad = blad.what();
        Zanotuj("error:", {JedenWiersz(*wynik.Blad), ""});
    }
    --Glebokosc;
    return wynik;
}

TWynikWiad TRozmowa::Przyjmij(std::string_view jak, const TWiadomosc& wiadomosc) {
    TOdpowiedzi odpowiedzi = Sluchacz ? Sluchacz(wiadomosc) : std::nullopt;
    // An empty list from the listener is an answer too and keeps the table out. The message is
    // then not stored for ZabierzOtrzymane either.
    if (!odpowiedzi) odpowiedzi = DajOdpowiedzi(wiadomosc);
    // Written after the lookup, which may have just given the request its number, so this line
    // already shows it.
    Zanotuj(jak, wiadomosc);
    if (!odpowiedzi) return wwNieobsluzona;
    bool blad = false;
    ++Glebokosc;
    for (const TWiadomosc& odpowiedz : *odpowiedzi)
        blad |= Dostarcz(odpowiedz).Blad.has_value();
    --Glebokosc;
    return blad ? wwBlad : wwObsluzona;
}

TRozmowa::TOdpowiedzi TRozmowa::DajOdpowiedzi(const TWiadomosc& prosba) {
    const std::lock_guard blokada(FZamek);
    FOtrzymane.push_back(prosba);
    for (const TWiersz& wiersz : FTabela) {
        // Fresh for each row, so that a half-fitting row leaves no values to the next.
        TZmienne zmienne;
        if (!Pasuje(wiersz.Wzor.Adres, prosba.Adres, zmienne) || !Pasuje(wiersz.Wzor.Dane, prosba.Dane, zmienne))
            continue;
        if (const auto id = zmienne.find("<id>"); id != zmienne.end())
            FNumeryProsb.emplace(id->second, '<' + std::to_string(FNumeryProsb.size() + 1) + '>');
        std::vector<TWiadomosc> odpowiedzi = wiersz.Odpowiedzi;
        for (TWiadomosc& odpowiedz : odpowiedzi)
            odpowiedz = {Podstaw(odpowiedz.Adres, zmienne), Podstaw(odpowiedz.Dane, zmienne)};
        return odpowiedzi;
    }
    return {};
}

void TRozmowa::Zanotuj(std::string_view kto, const TWiadomosc& wiadomosc) {
    if (!FPokazRuch) return;
    // At depth 0 the indent is 2; what the plug-in sends from within that call gets 4, and the
    // host's answer to it 6.
    const std::string wciecie(2 + 2 * Glebokosc, ' ');
    std::string wiersz = wciecie;
    if (NazwaWatku != "main") wiersz += "[" + NazwaWatku + "] ";
    wiersz.append(kto).append(" ").append(wiadomosc.Adres);
    if (wiadomosc.Dane.starts_with("object "))
        wiersz += WcieteWiersze(UkryjHasla(wiadomosc.Dane), wciecie + "    ");
    else if (!wiadomosc.Dane.empty())
        wiersz += " | " + JedenWiersz(wiadomosc.Dane);
    Zapisz(wiersz);
}
