// Plays scripts. A line is a command and its columns, parted by " | "; a line that begins with # is a comment.
// DATA may be left out; "@name" stands for the content of that file beside the script.
//
//     say TEXT                             into the transcript
//     note TEXT                            the same, without an empty line before it
//     include FILE
//     load                                 if its version note fits this host; then ask for the masks
//     masks MASK | MASK ...                what they must be, in this order
//     unload                               with the last message; no thread of the plug-in may stay
//     answer REQUEST | DATA | ADDRESS | DATA ...   a row of the table: patterns of a request, then what it brings about
//     send THREAD | ADDRESS | DATA         over the bus: a mask must want it
//     tell THREAD | ADDRESS | DATA         straight to the plug-in, as with the messages about its life
//     idle THREAD
//     start THREAD | ADDRESS | DATA        as tell, but goes on at once; an empty address is the idle cycle
//     wait                                 for all that was started
//     exit                                 without a last message, and whatever is still running
//     expect ADDRESS | DATA                patterns: the next message of the plug-in, of those in the last step
//     expect-later ADDRESS | DATA          the same, passing over others
//     silence                              the plug-in sent nothing more
//     result NUMBER                        of the last step
//     error PATTERN                        the last step must have failed; without this line it must not
//
//     new-database                         deletes suite.db and the log in the data folder
//     sql STATEMENT                        on that file, past the plug-in
//     show QUERY                           prints its rows, which the next two commands check
//     row VALUE | VALUE ...                patterns: the next row
//     rows NUMBER                          how many there are in all
//     log PATTERN                          the plug-in's log must have such a line; prints the last one
//
// THREAD is "main", or any other name for a new thread. What an expectation keeps as <name> later lines may use, until
// the next load.
#pragma once

#include "host/conversation.h"
#include "host/database.h"
#include <filesystem>
#include <future>

struct TOpcjeOdtwarzania {
    bool PokazRuch = false;
    std::filesystem::path KatalogDanych;
    TZmienne Stale;
};

class TOdtwarzacz {
public:
    TOdtwarzacz(std::string biblioteka, std::ostream& zapis, TOpcjeOdtwarzania opcje)
        : FBiblioteka(std::move(biblioteka)), FOpcje(std::move(opcje)), FRozmowa(zapis, FWtyczka, FOpcje.PokazRuch),
          FZmienne(FOpcje.Stale) {}
    ~TOdtwarzacz();

    void Odegraj(const std::filesystem::path& skrypt);  // an error names the line
    TRozmowa& Rozmowa() { return FRozmowa; }

private:
    using TKolumny = std::vector<std::string>;

    void Wykonaj(const std::string& polecenie, const TKolumny& kolumny);
    void Zaladuj();
    void SprawdzMaski(const TKolumny& kolumny) const;
    void Wyladuj();
    void DodajOdpowiedz(const TKolumny& kolumny);
    void Rozglos(const TKolumny& kolumny);
    void Powiedz(const TKolumny& kolumny);
    void Zacznij(const TKolumny& kolumny);
    void Poczekaj();
    void Oczekuj(const TKolumny& kolumny, bool pomijajInne);
    void SprawdzBlad(const std::string& wzor);
    void UsunBaze();
    void PokazTabele(const std::string& sql);
    void SprawdzWiersz(const TKolumny& wzory);
    void SprawdzLog(const std::string& wzor);

    std::filesystem::path PlikDanych(const char* nazwa) const;
    TBazaHosta& Baza();
    TWiadomosc Wiadomosc(const TKolumny& kolumny, std::size_t od) const;
    const TWtyczka& Wtyczka() const;

    const std::string FBiblioteka;
    const TOpcjeOdtwarzania FOpcje;
    std::unique_ptr<TWtyczka> FWtyczka;
    TRozmowa FRozmowa;
    std::filesystem::path FKatalog;  // of the script being played
    TZmienne FZmienne;
    std::vector<std::future<TWynik>> FZaczete;

    std::unique_ptr<TBazaHosta> FBaza;
    TTabela FTabela;  // shown last
    std::size_t FSprawdzoneWiersze = 0;

    // Of the last step.
    TWynik FWynik;
    std::deque<TWiadomosc> FOtrzymane;
};
