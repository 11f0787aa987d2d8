// The codes that a transmission record holds: operations and their groups, connections, outcomes, kinds of message.
// All these numbers are stored.
#pragma once

#include "customs/codes/message_kinds.h"

// Those that have rules of their own. The others are sendings, one for each system and way.
enum TOperacjaTransmisji : quint8 {
    otWyslijDoVizovo = 2,
    otStatusWVizovo = 3,
    otKolejkaVizovo = 4,
    otWyslijDoNCTS = 16,
    otOdbierzEmail = 17,
    otSprawdzSkrzynke = 18,
    otWyslijDoOSOZ = 20,
    otWyslijDoECS = 33,
    otStatusWECS = 34,
    otPobierzKomunikaty = 35,
    otPobierzUtracone = 36,
    otPobranyKomunikat = 37,
    otWyslijDoICS = 39,
    otStatusWICS = 40,
    otWyslijDoEMCS = 41,
    otWyslijDoQuorbax = 43,
    otOdpowiedzQuorbax = 44,
    otWyslijDoZefira = 45,
    otStatusWZefirze = 46,
    otOdbierzZPUESC = 51,
    otWyslijEmailDoEMCS2 = 56,
    otWyslijEmailDoBCP = 80,
    otWyslijDoBCP = 81,
    otStatusWBCP = 82,
    otOdbierzZBCP = 83,
    otOdbierzZBCP2 = 84,
    otAnalizaWiadomosci = 85,
    otOdbierz = 95,
};

class TGrupaOperacji {
public:
    constexpr TGrupaOperacji(std::initializer_list<int> operacje) {
        for (const int operacja : operacje)
            FBity[operacja / 64] |= quint64(1) << operacja % 64;
    }
    constexpr bool Ma(quint8 operacja) const { return FBity[operacja / 64] >> operacja % 64 & 1; }
    constexpr TGrupaOperacji operator|(TGrupaOperacji inna) const {
        for (int i = 0; i < 4; ++i)
            inna.FBity[i] |= FBity[i];
        return inna;
    }

private:
    quint64 FBity[4] = {};
};

inline constexpr TGrupaOperacji WysylkiECS = {otWyslijDoECS, otWyslijDoICS};
inline constexpr TGrupaOperacji StatusyECS = {otStatusWECS, otStatusWICS};
inline constexpr TGrupaOperacji PobraniaECS = {otPobierzKomunikaty, otPobierzUtracone};
inline constexpr TGrupaOperacji OperacjeECS =
    WysylkiECS | StatusyECS | PobraniaECS | TGrupaOperacji{otPobranyKomunikat};
inline constexpr TGrupaOperacji OperacjeZefira = {otWyslijDoZefira, otStatusWZefirze};

inline constexpr TGrupaOperacji WysylkiUslugaPUESC = {53, 55, 57, 59, 61, 63, 65, 67, 68, 70, 75, 78, 91};
inline constexpr TGrupaOperacji WysylkiEmailemPUESC = {52, 54, 56, 58, 60, 62, 64, 66, 69, 74, 77, 90};
inline constexpr TGrupaOperacji WysylkiPUESC = WysylkiUslugaPUESC | WysylkiEmailemPUESC;
inline constexpr TGrupaOperacji OperacjePUESC = WysylkiPUESC | TGrupaOperacji{otOdbierzZPUESC};

inline constexpr TGrupaOperacji WysylkiBCP = {otWyslijEmailDoBCP, otWyslijDoBCP};
inline constexpr TGrupaOperacji OdbioryBCP = {otStatusWBCP, otOdbierzZBCP, otOdbierzZBCP2};
inline constexpr TGrupaOperacji OperacjeBCP = WysylkiBCP | OdbioryBCP;

// Through the web services of PUESC and BCP.
inline constexpr TGrupaOperacji OdbioryUsluga = OdbioryBCP | TGrupaOperacji{otOdbierzZPUESC};
inline constexpr TGrupaOperacji WysylkiUsluga = WysylkiUslugaPUESC | TGrupaOperacji{otWyslijDoBCP};
inline constexpr TGrupaOperacji OperacjeUslug = OdbioryUsluga | WysylkiUsluga;

inline constexpr TGrupaOperacji WysylkiEmailemDawne = {
    otWyslijDoNCTS, otWyslijDoOSOZ, 30, 31, 32, 38, otWyslijDoEMCS, 72};
inline constexpr TGrupaOperacji WysylkiEmailem =
    WysylkiEmailemDawne | WysylkiEmailemPUESC | TGrupaOperacji{otWyslijEmailDoBCP};

inline constexpr TGrupaOperacji OperacjeOdbioru =
    OdbioryUsluga | TGrupaOperacji{otOdbierzEmail, otPobranyKomunikat, otOdbierz};
inline constexpr TGrupaOperacji OperacjeWysylki =
    WysylkiEmailem | WysylkiUsluga | WysylkiECS | TGrupaOperacji{otWyslijDoVizovo, otWyslijDoQuorbax, otWyslijDoZefira};

enum TPolaczenieTransmisji : qint16 {
    ptVizovoOPUS = 0,
    ptVizovoWEBCEL = 1,
    ptEmail = 2,
    ptPlikLokalny = 3,
    ptECS = 4,
    ptICS = 5,
    ptQuorbax = 7,
    ptPUESC = 10,
    ptBCP = 11,
    ptPUESCv2 = 13,
    ptBCPeCommerce = 14,
};

enum TWynikTransmisji : qint16 {
    wtNieustalony = 0,
    wtBladLogowania = 1,
    wtPrzerwana = 2,
    wtBlad = 255,
    wtWykonana = 256,
    wtWykonanaRecznie = 257,
};

// What the mail component says of an account that needs SSL and has none.
inline constexpr QStringView BladBrakuSSL = u"SSL IOHandler is required for this setting";

// Derived statuses of the downloads from ECS and ICS.
enum TStatusPobrania : qint16 { spBrakDokumentow = 46, spOdbieranie, spOdebrano, spOdebranoUtracone };

// Whether a kind belongs to a system or to its predecessor. Quick: lists ask for every row.
bool JestRodzajemSystemu(int rodzaj, TKodSystemuKom system);
constexpr bool JestRodzajemLinku(int rodzaj) { return rodzaj == komPODLink || rodzaj == komPZCLink; }
constexpr bool BezDanychCelnych(int rodzaj) { return rodzaj == komBezDanychCelnych || rodzaj == komSkladnica; }

// What a view of transmissions shows.
enum TTypKomWysylki : quint8 {
    tkwWszystkie,
    tkwWywozu,
    tkwPrzywozu,
    tkwOSOZ,
    tkwINFOP,
    tkwVizovoWysl,
    tkwVizovoOdeb,
    tkwVizovoOdebZLink,
    tkwECS,
    tkwICS,
    tkwEMCS,
    tkwTranzytDE,
    tkwZefir,
    tkwAIS,
    tkwNCTS2,
    tkwAIS_INTRASTAT,
    tkwSENT,
    tkwSATOS,
    tkwAIS_H7,
    tkwEzalaczniki,
};

// In the excise application "all transmissions" are others. The start of the program tells the host's file.
void RozpoznajAplikacjeAkcyzowa(const QString& plikProgramu);
