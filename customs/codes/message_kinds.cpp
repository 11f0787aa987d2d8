/*
 * Answers questions about message kinds by walking the rows of TabelaRodzajowKom. A code or a name
 * can occur in several rows, so the order of the rows matters, and nowySystem tells whether a
 * newer system's row is preferred. WierszRodzajuKom finds the row on which the index, system and
 * text lookups rest, while the name lookups have loops of their own. The gateway codes take their
 * texts from a separate list.
 */
#include "customs/codes/message_kinds.h"
#include "base/model/lists/value_lists.h"
#include "customs/codes/code_texts.h"
#include <algorithm>

namespace {

// A system without a predecessor gives itself, so the comparison in UtworzListeKodowWgTypu then
// just repeats.
int PoprzednikSystemu(int system) {
    switch (system) {
    case sysEMCS2: return sysEMCS;
    case sysAES: return sysECS;
    case sysAISICS: return sysICS;
    case sysOSOZ2: return sysOSOZ;
    case sysZefir2: return sysZefir;
    default: return system;
    }
}

}  // namespace

QString NazwaSystemuKom(int system) {
    static constexpr TTekstKodu teksty[] = {
        {0, u"Nieznany"},
        {1, u"Vizovo"},
        {2, u"NCTS"},
        {3, u"OSOZ"},
        {4, u"INFOP"},
        {5, u"Bachus"},
        {6, u"ECS"},
        {7, u"ICS"},
        {8, u"PWK"},
        {9, u"EMCS"},
        {10, u"ST"},
        {12, u"Zefir"},
        {20, u"PUESC"},
        {21, u"NCTS2"},
        {22, u"EMCS2"},
        {23, u"AES"},
        {24, u"AIS-ICS"},
        {25, u"AIS"},
        {26, u"OSOZ2"},
        {27, u"Zefir2"},
        {29, u"ISZTAR4"},
        {30, u"AIS-INTRASTAT"},
        {31, u"E-Załączniki"},
        {32, u"SENT"},
        {33, u"SATOS"},
        {34, u"AIS-H7"},
        {35, u"E-STATUS"},
        {36, u"PUESC INFO"},
    };
    // A number missing from the table, such as 11, gives an empty name.
    return TekstKodu(teksty, system);
}

QString NazwaRodzajuKom(int rodzaj, bool nowySystem) {
    if (rodzaj == komIE15 && !nowySystem) return u"IE15"_s;
    QStringView nazwa;
    for (const TWierszRodzajuKom& wiersz : TabelaRodzajowKom()) {
        if (wiersz.Kod != rodzaj) continue;
        nazwa = wiersz.Nazwa;
        // For a newer system the search goes on past rows of these two systems. Code 15 first
        // meets its sysNCTS row and then takes IE015 from the sysNCTS2 one; code 70 meets no later
        // row and keeps IE140.
        if (!nowySystem || (wiersz.System != sysNCTS && wiersz.System != sysAISIntrastat)) break;
    }
    return nazwa.toString();
}

QString TekstRodzajuKom(int rodzaj, bool nowySystem) {
    static constexpr TTekstKodu bezWiersza[] = {
        {komPaczkaECS, u"Paczka ECS/ICS"},
        {komUtraconeECS, u"Utracone ECS/ICS"},
    };
    // Has to come before the row lookup, which finds no system for a code such as 449.
    if (rodzaj >= komZgloszenieBramki && rodzaj <= komPDFBramki) return DajNazweKomunikatu44x(rodzaj);
    const TWierszRodzajuKom* wiersz = WierszRodzajuKom(rodzaj);
    if (!wiersz) return TekstKodu(bezWiersza, rodzaj);
    // Null and empty differ here: a null text falls back to the name, while an empty one is
    // returned as it is.
    if (!wiersz->Tekst.isNull()) return wiersz->Tekst.toString();
    QString nazwa = NazwaRodzajuKom(rodzaj, nowySystem);
    // Turns SENT_100 into SENT100.
    return wiersz->System == sysSENT ? nazwa.remove(u'_') : nazwa;
}

int RodzajKomONazwie(QStringView nazwa, bool nowySystem) {
    int rodzaj = BrakRodzajuKom;
    for (const TWierszRodzajuKom& wiersz : TabelaRodzajowKom()) {
        if (wiersz.Nazwa != nazwa) continue;
        rodzaj = wiersz.Kod;
        // The older systems take the first match. For a newer one the search runs on to a PUESC
        // system, and if there is none, the last match stays.
        if (!nowySystem || JestSystememPUESC(wiersz.System)) break;
    }
    return rodzaj;
}

int RodzajKomLinkuWgNazwy(QStringView nazwa) {
    if (nazwa == u"POD") return komPODLink;
    return nazwa == u"PZC" ? komPZCLink : BrakRodzajuKom;
}

const TWierszRodzajuKom* WierszRodzajuKom(int rodzaj, bool nowySystem) {
    const TWierszRodzajuKom* znaleziony = nullptr;
    for (const TWierszRodzajuKom& wiersz : TabelaRodzajowKom()) {
        if (wiersz.Kod != rodzaj) continue;
        if (!nowySystem) return &wiersz;
        // Only these two systems took over the codes of older ones.
        if (!znaleziony || wiersz.System == sysNCTS2 || wiersz.System == sysAISIntrastat) znaleziony = &wiersz;
    }
    return znaleziony;
}

// On failure the index is 0, which is also a valid row, so the result must be checked. The
// subtraction relies on TabelaRodzajowKom giving the same storage on each call.
bool IndeksRodzajuKom(int rodzaj, int& indeks, bool nowySystem) {
    const TWierszRodzajuKom* wiersz = WierszRodzajuKom(rodzaj, nowySystem);
    indeks = wiersz ? int(wiersz - TabelaRodzajowKom().data()) : 0;
    return wiersz;
}

TKodSystemuKom SystemRodzajuKom(int rodzaj, bool nowySystem) {
    const TWierszRodzajuKom* wiersz = WierszRodzajuKom(rodzaj, nowySystem);
    return wiersz ? wiersz->System : sysNieznany;
}

// Replaces whatever list the caller held. When no code is found the result is false, but the list
// exists and is empty.
bool UtworzListeKodowWgTypu(std::unique_ptr<TPoleIntList>& lista, int system) {
    lista = std::make_unique<TPoleIntList>();
    if (system == sysBramkaTranzytu) lista->DodajZakres(komZgloszenieBramki, komPDFBramki);
    for (const TWierszRodzajuKom& wiersz : TabelaRodzajowKom())
        if (wiersz.System == system || wiersz.System == PoprzednikSystemu(system)) lista->DodajWartosc(wiersz.Kod);
    // A newer system and its predecessor can both have a row for the same code.
    lista->UsunDuplikaty();
    return lista->Rozmiar() > 0;
}

bool ZawieraZnacznikPDF(QByteArrayView tresc) {
    constexpr qsizetype dlugoscNaglowka = 11;
    // The length is limited first because first() must not be asked for more bytes than there are.
    return tresc.first(std::min(tresc.size(), dlugoscNaglowka)).contains("PDF");
}

QString DajNazweKomunikatuEMCS(int kod) {
    const TKodSystemuKom system = SystemRodzajuKom(kod);
    return system == sysEMCS || system == sysEMCS2 ? TekstRodzajuKom(kod) : QString();
}

QString DajNazweKomunikatu44x(int kod) {
    static constexpr QStringView nazwy[] = {u"zgłoszenie do tranzytu", u"odpowiedź Quorbax", u"odpowiedź ATLAS-a",
        u"unieważnienie", u"nadanie numeru ANR", u"zwolnienie do tranzytu", u"informacja o statusie",
        u"zwolnienie zabezpiecz.", u"zakończenie tranzytu", u"TDT z ATLAS-a"};
    // The range check guards the index. The list needs one name for each code in order: 449 - 440
    // = 9 picks the last of the ten.
    const bool jest = kod >= komZgloszenieBramki && kod <= komPDFBramki;
    return jest ? nazwy[kod - komZgloszenieBramki].toString() : QString();
}

// A plain range test: a number between the bounds passes even if no row has it.
bool JestKodemSENT(int kod) { return kod >= komSENT100 && kod <= komSENT405; }
