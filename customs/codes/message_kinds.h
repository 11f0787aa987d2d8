// The catalogue of the kinds of electronic messages, and of the customs systems that they belong to. Thread-safe.
// Some kinds have a row in an older system and another in its successor; `nowySystem` asks for the successor's.
#pragma once

#include "base/core/text.h"
#include <memory>
#include <span>

class TPoleIntList;

// The numbers are stored.
enum TKodSystemuKom : quint8 {
    sysNieznany = 0,
    sysVizovo = 1,
    sysNCTS = 2,
    sysOSOZ = 3,
    sysINFOP = 4,
    sysBachus = 5,
    sysECS = 6,
    sysICS = 7,
    sysPWK = 8,
    sysEMCS = 9,
    sysST = 10,
    sysBramkaTranzytu = 11,
    sysZefir = 12,
    sysPUESC = 20,
    sysNCTS2 = 21,
    sysEMCS2 = 22,
    sysAES = 23,
    sysAISICS = 24,
    sysAIS = 25,
    sysOSOZ2 = 26,
    sysZefir2 = 27,
    sysSzprot = 28,
    sysISZTAR4 = 29,
    sysAISIntrastat = 30,
    sysEZalaczniki = 31,
    sysSENT = 32,
    sysSATOS = 33,
    sysAISH7 = 34,
    sysEStatus = 35,
    sysPUESCInfo = 36,
};

// The systems that are reached through the platform PUESC and its web service.
constexpr bool JestSystememPUESC(int system) {
    return system >= sysPUESC && system <= sysEStatus && system != sysEZalaczniki;
}

constexpr int BrakRodzajuKom = -1;

struct TWierszRodzajuKom {
    QStringView Nazwa;
    qint16 Kod = {};
    TKodSystemuKom System = {};
    bool Wysylany = {};
    // The statuses that such a message gives to its document; 0 is none.
    qint16 Status1 = {};
    qint16 Status2 = {};
};
std::span<const TWierszRodzajuKom> TabelaRodzajowKom();

QString NazwaSystemuKom(int system);
QString NazwaRodzajuKom(int rodzaj, bool nowySystem = false);
QString TekstRodzajuKom(int rodzaj, bool nowySystem = false);  // as lists show it
int RodzajKomONazwie(QStringView nazwa, bool nowySystem = false);
int RodzajKomLinkuWgNazwy(QStringView nazwa);

const TWierszRodzajuKom* WierszRodzajuKom(int rodzaj, bool nowySystem = false);  // none for an unknown kind
bool IndeksRodzajuKom(int rodzaj, int& indeks, bool nowySystem = false);         // of that row in the table
TKodSystemuKom SystemRodzajuKom(int rodzaj, bool nowySystem = false);

// A new list of the kinds of a system and of its predecessor. Whether there are any.
bool UtworzListeKodowWgTypu(std::unique_ptr<TPoleIntList>& lista, int system);

bool ZawieraZnacznikPDF(QByteArrayView tresc);

// These answer an empty text for the kinds of other systems.
QString DajNazweKomunikatuEMCS(int kod);
QString DajNazweKomunikatu44x(int kod);  // of the transit gateway
bool JestKodemSENT(int kod);
