/*
 * Plays a script against the plug-in: Odegraj reads the lines and Wykonaj picks the method for
 * each command. Steps that talk to the plug-in pass through Zacznij and Poczekaj, which leave the
 * outcome in FWynik and the messages received in FOtrzymane for later commands to check. In the
 * same way show leaves its table for row and rows. An unmet expectation throws, and Odegraj puts
 * the script and the line before the text.
 */
#include "host/player.h"
#include <algorithm>
#include <cstdlib>
#include <fstream>
#include <sstream>
#include <utility>

namespace {

constexpr const char* PlikBazy = "suite.db";
constexpr const char* PlikLogu = "Errors.txt";

const TWiadomosc KoniecZycia = {"FreeLibrary", ""};

void Wymagaj(bool spelnione, const std::string& czego) {
    if (!spelnione) throw std::runtime_error("expected " + czego);
}

std::string WczytajPlik(const std::filesystem::path& nazwa) {
    std::ifstream plik(nazwa, std::ios::binary);
    Wymagaj(plik.is_open(), "the file " + nazwa.string());
    return (std::ostringstream() << plik.rdbuf()).str();
}

std::string Polacz(const std::vector<std::string>& teksty) {
    std::string wynik;
    // Gives "a | b" for two texts. Besides messages it serves sql and show, whose statements
    // arrive split into columns.
    for (const std::string& tekst : teksty)
        wynik += (wynik.empty() ? "" : " | ") + tekst;
    return wynik;
}

}  // namespace

TOdtwarzacz::~TOdtwarzacz() {
    // The destructor of a future from std::async waits for its thread, so none is still in the
    // plug-in when it hears of its end.
    FZaczete.clear();  // waits for them
    if (FWtyczka) FRozmowa.Wyslij("main", KoniecZycia);
}

void TOdtwarzacz::Odegraj(const std::filesystem::path& skrypt) {
    std::istringstream wiersze(WczytajPlik(skrypt));
    std::string wiersz;
    for (int nr = 1; std::getline(wiersze, wiersz); ++nr) {
        if (wiersz.empty() || wiersz[0] == '#') continue;
        // Without a space the whole line is the command and the rest is empty.
        const std::size_t koniec = std::min(wiersz.find(' '), wiersz.size());
        // Set again for each line, because an included script leaves its own folder here.
        FKatalog = skrypt.parent_path();
        try {
            Wykonaj(wiersz.substr(0, koniec), PodzielNaKolumny(wiersz.substr(koniec)));
        } catch (const std::exception& blad) {
            // A failure in an included script gets one such prefix from each script on the way
            // out.
            throw std::runtime_error(skrypt.string() + ":" + std::to_string(nr) + ": " + blad.what());
        }
    }
    Wymagaj(FZaczete.empty(), "a wait for all that " + skrypt.string() + " has started");
    // A failed step is otherwise noticed by the command after it, and the last step has none.
    if (FWynik.Blad) throw std::runtime_error(skrypt.string() + ": the last step failed: " + *FWynik.Blad);
}

void TOdtwarzacz::Wykonaj(const std::string& polecenie, const TKolumny& kolumny) {
    // Needs at least one column, even for commands that take none.
    const std::string& pierwsza = kolumny[0];
    if (polecenie == "error") return SprawdzBlad(pierwsza);
    // After a failed step the next command must be "error"; anything else ends the script.
    if (FWynik.Blad) throw std::runtime_error("the step before failed: " + *FWynik.Blad);

    if (polecenie == "say") return FRozmowa.Zapisz("\n" + pierwsza);
    if (polecenie == "note") return FRozmowa.Zapisz(pierwsza);
    if (polecenie == "include") return Odegraj(FKatalog / pierwsza);
    if (polecenie == "load") return Zaladuj();
    if (polecenie == "masks") return SprawdzMaski(kolumny);
    if (polecenie == "unload") return Wyladuj();
    if (polecenie == "answer") return DodajOdpowiedz(kolumny);
    if (polecenie == "send") return Rozglos(kolumny);
    if (polecenie == "tell" || polecenie == "idle") return Powiedz(kolumny);
    if (polecenie == "start") return Zacznij(kolumny);
    if (polecenie == "wait") return Poczekaj();
    // Leaves without unwinding, so the destructor doesn't run and the plug-in gets no FreeLibrary.
    if (polecenie == "exit") std::exit(EXIT_SUCCESS);
    if (polecenie == "expect") return Oczekuj(kolumny, false);
    if (polecenie == "expect-later") return Oczekuj(kolumny, true);
    if (polecenie == "silence") return Wymagaj(FOtrzymane.empty(), "no further message");
    if (polecenie == "result") return Wymagaj(std::to_string(FWynik.Liczba) == pierwsza, "the result " + pierwsza);
    if (polecenie == "new-database") return UsunBaze();
    // Drops any rows, so the table of the last show stays for row and rows.
    if (polecenie == "sql") return void(Baza().Wykonaj(Polacz(kolumny)));
    if (polecenie == "show") return PokazTabele(Polacz(kolumny));
    if (polecenie == "row") return SprawdzWiersz(kolumny);
    if (polecenie == "rows") return Wymagaj(std::to_string(FTabela.Wiersze.size()) == pierwsza, pierwsza + " rows");
    if (polecenie == "log") return SprawdzLog(pierwsza);
    throw std::runtime_error("unknown command " + polecenie);
}

void TOdtwarzacz::Zaladuj() {
    Wymagaj(!FWtyczka, "the plug-in not to be loaded yet");
    // Values picked up by expect don't outlive a reload; those from the switches do.
    FZmienne = FOpcje.Stale;
    FWtyczka = std::make_unique<TWtyczka>(FBiblioteka);
    for (const std::string& maska : FWtyczka->Maski())
        if (FOpcje.PokazRuch) FRozmowa.Zapisz("  plug-in wants: " + maska);
}

void TOdtwarzacz::SprawdzMaski(const TKolumny& kolumny) const {
    TZmienne pominiete;
    const auto pasuje = [&](const auto& wzor, const auto& maska) { return Pasuje(wzor, maska, pominiete); };
    // The number and the order of the masks must agree too.
    Wymagaj(std::ranges::equal(kolumny, Wtyczka().Maski(), pasuje), "the masks " + Polacz(kolumny));
}

void TOdtwarzacz::Wyladuj() {
    Powiedz({"main", KoniecZycia.Adres});
    FWtyczka.reset();
    // Looked at after the unloading, by when no thread of the plug-in may be left.
    const std::vector<std::string> watki = WatkiWtyczki();
    Wymagaj(watki.empty(), "the end of the threads " + Polacz(watki));
    Wymagaj(FRozmowa.IleReferencji() == 0, "the translator to be released as often as it was taken");
}

void TOdtwarzacz::DodajOdpowiedz(const TKolumny& kolumny) {
    std::vector<TWiadomosc> odpowiedzi;
    // Columns 0 and 1 are the pattern and each further pair is one answer, so six columns make
    // two. With none the request still counts as handled, but nothing is sent back.
    for (std::size_t od = 2; od < kolumny.size(); od += 2)
        odpowiedzi.push_back(Wiadomosc(kolumny, od));
    FRozmowa.DodajOdpowiedz(Wiadomosc(kolumny, 0), std::move(odpowiedzi));
}

void TOdtwarzacz::Rozglos(const TKolumny& kolumny) {
    const std::string adres = Wiadomosc(kolumny, 1).Adres;
    const auto obejmuje = [&](const std::string& maska) { return MaskaObejmuje(maska, adres); };
    // Unlike tell, send refuses an address that no mask of the plug-in covers. Column 0 names the
    // thread, so the address is in column 1.
    Wymagaj(std::ranges::any_of(Wtyczka().Maski(), obejmuje), "a mask for " + adres);
    Powiedz(kolumny);
}

void TOdtwarzacz::Powiedz(const TKolumny& kolumny) {
    Zacznij(kolumny);
    Poczekaj();
}

void TOdtwarzacz::Zacznij(const TKolumny& kolumny) {
    // Called for its check alone: a missing plug-in must be reported here, before any thread
    // starts.
    Wtyczka();
    const std::string& watek = kolumny[0];
    const bool glowny = watek == "main";
    // A deferred step runs inside wait() on the calling thread, so all steps of "main" share one
    // thread, while others get their own. The message is built here, before the thread starts,
    // because it reads the variables and the folder of the script.
    FZaczete.push_back(std::async(glowny ? std::launch::deferred : std::launch::async,
        [this, watek, wiadomosc = Wiadomosc(kolumny, 1)] { return FRozmowa.Wyslij(watek, wiadomosc); }));
    if (glowny) FZaczete.back().wait();
}

void TOdtwarzacz::Poczekaj() {
    // The first failure is kept: if the second of three steps fails, the result of the third is
    // dropped, though its thread is still waited for. Without a failure the result of the step
    // started last remains.
    for (auto& krok : std::exchange(FZaczete, {}))
        if (!FWynik.Blad) FWynik = krok.get();
    // Replaces the earlier messages, so those not yet expected are forgotten.
    FOtrzymane = FRozmowa.ZabierzOtrzymane();
}

void TOdtwarzacz::Oczekuj(const TKolumny& kolumny, bool pomijajInne) {
    const TWiadomosc wzor = Wiadomosc(kolumny, 0);
    while (!FOtrzymane.empty()) {
        const TWiadomosc wiadomosc = std::move(FOtrzymane.front());
        // A message is used up whether it fits or not; expect stops at the first misfit,
        // expect-later goes on to the next.
        FOtrzymane.pop_front();
        TZmienne nowe;
        if (Pasuje(wzor.Adres, wiadomosc.Adres, nowe) && Pasuje(wzor.Dane, wiadomosc.Dane, nowe)) {
            nowe.erase("<id>");  // each request has its own
            // merge doesn't overwrite, so a name keeps its first value until the next load.
            FZmienne.merge(nowe);
            return;
        }
        if (!pomijajInne) break;
    }
    throw std::runtime_error("expected the message " + Polacz({wzor.Adres, wzor.Dane}));
}

void TOdtwarzacz::SprawdzBlad(const std::string& wzor) {
    TZmienne pominiete;
    Wymagaj(FWynik.Blad && Pasuje(wzor, *FWynik.Blad, pominiete), "the error " + wzor);
    // Once checked, the error is cleared and the script can go on.
    FWynik.Blad.reset();
}

// ---- The database and the log

std::filesystem::path TOdtwarzacz::PlikDanych(const char* nazwa) const {
    Wymagaj(!FOpcje.KatalogDanych.empty(), "the switch -(KatalogDanych)");
    std::filesystem::create_directories(FOpcje.KatalogDanych);
    return FOpcje.KatalogDanych / nazwa;
}

TBazaHosta& TOdtwarzacz::Baza() {
    // Opened at first use and then kept until new-database.
    if (!FBaza) FBaza = std::make_unique<TBazaHosta>(PlikDanych(PlikBazy));
    return *FBaza;
}

void TOdtwarzacz::UsunBaze() {
    // The connection must be closed before its files are removed; the next use makes a new
    // database.
    FBaza.reset();
    TBazaHosta::Usun(PlikDanych(PlikBazy));
    std::filesystem::remove(PlikDanych(PlikLogu));
}

void TOdtwarzacz::PokazTabele(const std::string& sql) {
    FTabela = Baza().Wykonaj(sql);
    FSprawdzoneWiersze = 0;
    FRozmowa.Zapisz('\n' + FTabela.JakoTekst());
}

void TOdtwarzacz::SprawdzWiersz(const TKolumny& wzory) {
    TZmienne pominiete;
    const auto pasuje = [&](const auto& wzor, const auto& wartosc) { return Pasuje(wzor, wartosc, pominiete); };
    // Each row command checks the next row since the last show, so the third looks at index 2. One
    // past the end fails.
    const std::size_t nr = FSprawdzoneWiersze++;
    Wymagaj(nr < FTabela.Wiersze.size() && std::ranges::equal(wzory, FTabela.Wiersze[nr], pasuje),
        "the row " + Polacz(wzory));
}

void TOdtwarzacz::SprawdzLog(const std::string& wzor) {
    std::istringstream wiersze(WczytajPlik(PlikDanych(PlikLogu)));
    std::string ostatni;
    TZmienne pominiete;
    for (std::string wiersz; std::getline(wiersze, wiersz);) {
        // Takes what follows the last tab. Without a tab rfind gives npos, which plus 1 is 0, so
        // the whole line is used.
        const std::string tresc = PodzielNaKolumny(wiersz.substr(wiersz.rfind('\t') + 1))[0];
        // Later lines replace earlier ones, so the newest fitting entry is shown.
        if (Pasuje(wzor, tresc, pominiete)) ostatni = tresc;
    }
    Wymagaj(!ostatni.empty(), "in the log " + wzor);
    FRozmowa.Zapisz("    > " + Podstaw(ostatni.substr(ostatni.find_first_not_of(": ")), {{"\r", " "}}));
}

TWiadomosc TOdtwarzacz::Wiadomosc(const TKolumny& kolumny, std::size_t od) const {
    // A column left out counts as empty, so a message may be given by its address alone.
    const auto kolumna = [&](std::size_t nr) { return nr < kolumny.size() ? Podstaw(kolumny[nr], FZmienne) : ""; };
    const std::string dane = kolumna(od + 1);
    // Data starting with @ names a file beside the current script. Variables are filled in within
    // the name, but not within what the file holds.
    return {kolumna(od), dane.starts_with('@') ? WczytajPlik(FKatalog / dane.substr(1)) : dane};
}

const TWtyczka& TOdtwarzacz::Wtyczka() const {
    Wymagaj(bool(FWtyczka), "the plug-in to be loaded");
    return *FWtyczka;
}
