#include "customs/codes/message_kinds.h"
#include "base/model/lists/value_lists.h"
#include "customs/codes/code_texts.h"
#include <algorithm>

namespace {

QString NazwaKolejnegoKodu(std::span<const QStringView> nazwy, int pierwszy, int kod) {
    return kod >= pierwszy && kod < pierwszy + std::ssize(nazwy) ? nazwy[kod - pierwszy].toString() : QString();
}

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

// The kinds of temporary storage and of the arrival of goods.
bool JestKodemSkladowania(int kod) {
    static constexpr int przybycie[] = {
        komIE322, komIE329, komIE348, komIE349, komIE351, komIE361, komIET04, komIET05, komIET13, komIE330};
    return (kod >= komDS115 && kod <= komIET13DSK) || std::ranges::binary_search(przybycie, kod);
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
    return TekstKodu(teksty, system);
}

QString NazwaRodzajuKom(int rodzaj, bool nowySystem) {
    if (rodzaj == komIE15 && !nowySystem) return u"IE15"_s;
    QStringView nazwa;
    for (const TWierszRodzajuKom& wiersz : TabelaRodzajowKom()) {
        if (wiersz.Kod != rodzaj) continue;
        nazwa = wiersz.Nazwa;
        if (!nowySystem || (wiersz.System != sysNCTS && wiersz.System != sysAISIntrastat)) break;
    }
    return nazwa.toString();
}

QString TekstRodzajuKom(int rodzaj, bool nowySystem) {
    static constexpr TTekstKodu teksty[] = {
        {komTDT, u"TDT"},
        {komUPOPDF, u"UPO (pdf)"},
        {komUPPSzprot, u"UPP Szprot"},
        {komNPPSzprot, u"NPP Szprot"},
        {komUPDSzprot, u"UPD Szprot"},
        {komObciazeniaOrazBiezaceSaldoRequest, u"Question OSOZ2"},
        {komObciazeniaOrazBiezaceSaldoResponse, u"QuestionResult OSOZ2"},
        {komObciazeniaNiezwolnioneOrazBiezaceSaldoResponse, u"QuestionResultNiezwolnione OSOZ2"},
        {komPDFBachusa, u"PDF"},
        {komPaczkaECS, u"Paczka ECS/ICS"},
        {komUtraconeECS, u"Utracone ECS/ICS"},
        {komEAD, u"EAD"},
        {komPSW, u"PSW"},
        {komUPOSzprot, u"UPO Szprot"},
        {komOdrzucenie, u"Odrzucenie"},
        {komAkceptacjaZefir, u"Akceptacja Zefir"},
        {komRejectionZefir, u"Odrzucenie Zefir (err)"},
        {komINFO, u"Odrzucenie Zefir (info)"},
        {komPotwierdzenie, u"UPO z Zefir"},
    };
    if (rodzaj >= komZgloszenieBramki && rodzaj <= komPDFBramki) return DajNazweKomunikatu44x(rodzaj);
    const TKodSystemuKom system = SystemRodzajuKom(rodzaj);
    if (system == sysEMCS || system == sysEMCS2) return DajNazweKomunikatuEMCS(rodzaj);
    if (system == sysSENT || JestKodemSkladowania(rodzaj)) return NazwaRodzajuKom(rodzaj, true).remove(u'_');
    const QString tekst = TekstKodu(teksty, rodzaj);
    return tekst.isEmpty() ? NazwaRodzajuKom(rodzaj, nowySystem) : tekst;
}

int RodzajKomONazwie(QStringView nazwa, bool nowySystem) {
    int rodzaj = BrakRodzajuKom;
    for (const TWierszRodzajuKom& wiersz : TabelaRodzajowKom()) {
        if (wiersz.Nazwa != nazwa) continue;
        rodzaj = wiersz.Kod;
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

bool IndeksRodzajuKom(int rodzaj, int& indeks, bool nowySystem) {
    const TWierszRodzajuKom* wiersz = WierszRodzajuKom(rodzaj, nowySystem);
    indeks = wiersz ? int(wiersz - TabelaRodzajowKom().data()) : 0;
    return wiersz;
}

TKodSystemuKom SystemRodzajuKom(int rodzaj, bool nowySystem) {
    const TWierszRodzajuKom* wiersz = WierszRodzajuKom(rodzaj, nowySystem);
    return wiersz ? wiersz->System : sysNieznany;
}

bool UtworzListeKodowWgTypu(std::unique_ptr<TPoleIntList>& lista, int system) {
    lista = std::make_unique<TPoleIntList>();
    if (system == sysBramkaTranzytu) lista->DodajZakres(komZgloszenieBramki, komPDFBramki);
    for (const TWierszRodzajuKom& wiersz : TabelaRodzajowKom())
        if (wiersz.System == system || wiersz.System == PoprzednikSystemu(system)) lista->DodajWartosc(wiersz.Kod);
    lista->UsunDuplikaty();
    return lista->Rozmiar() > 0;
}

bool ZawieraZnacznikPDF(QByteArrayView tresc) {
    constexpr qsizetype dlugoscNaglowka = 11;
    return tresc.first(std::min(tresc.size(), dlugoscNaglowka)).contains("PDF");
}

QString DajNazweKomunikatuEMCS(int kod) {
    static constexpr QStringView unijne[] = {u"EMCS", u"IE801", u"IE802", u"IE803", u"IE810", u"IE813", u"IE818",
        u"IE829", u"IE837", u"IE839", u"PL704", u"PL705", u"PL716", u"PL733", u"PL814", u"PL815", u"PL817", u"IE905",
        u"IE829pack", u"IE839pack", u"IE807", u"IE819", u"IE840", u"IE871", u"PL809", u"PL812", u"PL825", u"PZ",
        u"PL818", u"IE881"};
    static constexpr QStringView krajowe[] = {u"DD704", u"DD716", u"DD801", u"DD801B", u"DD802", u"DD803", u"DD810",
        u"DD813", u"DD815", u"DD815B", u"DD817", u"DD818", u"DD818B", u"DD905", u"DD812", u"DD813B", u"DD829", u"DD839",
        u"DD829pack", u"DD839pack"};
    return kod < komDD704 ? NazwaKolejnegoKodu(unijne, komOdpEMCS, kod) : NazwaKolejnegoKodu(krajowe, komDD704, kod);
}

QString DajNazweKomunikatu44x(int kod) {
    static constexpr QStringView nazwy[] = {u"zgłoszenie do tranzytu", u"odpowiedź Quorbax", u"odpowiedź ATLAS-a",
        u"unieważnienie", u"nadanie numeru ANR", u"zwolnienie do tranzytu", u"informacja o statusie",
        u"zwolnienie zabezpiecz.", u"zakończenie tranzytu", u"TDT z ATLAS-a"};
    return NazwaKolejnegoKodu(nazwy, komZgloszenieBramki, kod);
}

bool JestKodemSENT(int kod) { return kod >= komSENT100 && kod <= komSENT405; }
