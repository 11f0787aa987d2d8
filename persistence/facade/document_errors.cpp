/*
 * Turns a list of errors into one numbered text, prepares a shortened and a full form of it, and
 * shows it to the user. The window function put in beforehand is held for the whole process; while
 * it is empty, the port to the user takes its place. Once the display is switched on, errors of
 * database objects come through the same function.
 */
#include "persistence/facade/document_errors.h"
#include "base/core/user_port.h"
#include "base/records/database_object.h"

constexpr int NajwiecejPokazanychBledow = 28;

static std::function<bool(const TOknoBledowDokumentu&)>& Okno() {
    static auto& okno = *new std::function<bool(const TOknoBledowDokumentu&)>;  // never freed: its code may be gone
    return okno;
}

void UstawOknoBledowDokumentu(std::function<bool(const TOknoBledowDokumentu& okno)> okno) { Okno() = std::move(okno); }

static void Ponumeruj(const TStringList& bledy, bool zachowajWciecia, TStringList& linie) {
    const QString wciecie = u"      "_s;
    for (int numer = 0; QString linia : bledy) {
        const bool podpunkt = zachowajWciecia && (linia.startsWith(u"* ") || linia.startsWith(u"   - "));
        if (!podpunkt) ++numer;
        const QString prefiks = podpunkt ? wciecie : (numer < 10 ? u"  %1. "_s : u"%1. "_s).arg(numer);
        // Pairs of \r\n are replaced first, or each would end as two breaks. Further lines of one
        // error are then indented: "a\r\nb" as number 1 gives "  1. a\r      b".
        linie.Add(prefiks + linia.replace(u"\r\n"_s, u"\r"_s).replace(u'\n', u'\r').replace(u'\r', u'\r' + wciecie));
    }
}

static bool PokazPrzezPort(const TOknoBledowDokumentu& okno) {
    const QString tekst = okno.Naglowek + u'\r' + okno.Tresc;
    if (okno.Pytaj) return PortUzytkownika().ZadajPytanie(okno.Tytul, tekst, {odpTak, odpNie}, odpNie) == odpTak;
    PortUzytkownika().PokazKomunikat(okno.Tytul, tekst, rkInformacja);
    return false;
}

bool PokazBledyDokumentu(
    const TStringList& bledy, bool pytaj, const QString& naglowek, bool zachowajWciecia, const QString& zakonczenie) {
    TStringList linie;
    Ponumeruj(bledy, zachowajWciecia, linie);
    TOknoBledowDokumentu okno{u"Uwaga!"_s, naglowek, linie.Text(), {}, pytaj};
    if (naglowek.isEmpty()) okno.Naglowek = u"Podczas sprawdzania dokumentu znaleziono następujące błędy:"_s;
    // Taken before the cut below, so the details keep the complete list; the closing text and the
    // question are not in them.
    okno.Szczegoly = okno.Naglowek + u'\r' + okno.Tresc;
    // A list of 28 lines is shown whole; of 29 lines the last is left out and the mark for more is
    // added.
    if (linie.Count() > NajwiecejPokazanychBledow) {
        okno.Tresc.clear();
        for (int nr = 0; nr < NajwiecejPokazanychBledow; ++nr)
            okno.Tresc += linie[nr] + u'\r';
        okno.Tresc += u"... i inne.\r"_s;
    }
    if (!zakonczenie.isEmpty()) okno.Tresc += u'\r' + zakonczenie;
    if (pytaj) okno.Tresc += u"\rCzy chcesz zignorować te błędy i kontynuować?"_s;
    // The window is called even when nothing is asked, but its yes then counts for nothing.
    return (Okno() ? Okno()(okno) : PokazPrzezPort(okno)) && pytaj;
}

void WlaczPokazywanieBledowDokumentu() {
    UstawWyswietlanieBledow([](const TStringList& bledy, bool pytaj) { return PokazBledyDokumentu(bledy, pytaj); });
}

void WylaczPokazywanieBledowDokumentu() { UstawWyswietlanieBledow({}); }
