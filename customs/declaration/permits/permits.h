// Permits for simplified procedures, with their goods codes and locations.
#pragma once

#include "base/model/lists/lists.h"
#include "base/model/lists/text_list_field.h"
#include "base/records/view_data.h"
#include "customs/declaration/declaration_fwd.h"
#include "customs/declaration/records/errors_and_places.h"

// For which declarations a goods code stands on a permit. "Any" does not include transit.
enum TTypKoduCNPozw : quint8 { tkpDowolny, tkpImport, tkpEksport, tkpTranzyt };

// A permit of one firm: its number, type and dates, the goods it covers and additional data on
// clearance. The lookups that are not const may sort its goods codes, so indexes into that list do
// not survive them.
class TPozwolenieProcUpr : public TObiekt {
    KLASA(TPozwolenieProcUpr, TObiekt);
    POLE(0, GUIDFirmy, TPoleString, .rozmiar = 22);
    POLE(1, NumerPozw, TPoleString, .rozmiar = 35);
    POLE(2, TypPozw, TPoleString, .rozmiar = 15);
    // When this is not set, the permit has no lower limit in time.
    POLE(3, WazneOd, TPoleDate);
    // Holds a day without an hour, so a moment is cut to its date before the comparison: noon on
    // the last day is still in time.
    POLE(4, WazneDo, TPoleDate);
    POLE(5, StatusPozw, TPoleByte);
    PODOBIEKT(6, KodyCN, TBazaKodCNPozwProcUpr);
    // Marked as not saved, unlike the other fields here.
    POLE(7, NazwaFirmyPozw, TPoleString, .zapisywane = false);
    POLE(8, ZwolnienieZPWD, TPoleSmallint);
    POLE(9, CzasReakcji, TPoleSmallint);
    POLE(10, UCPozwolenia, TPoleString, .rozmiar = 10);
    POLE(11, CzyPowiadomONiewaznych, TPoleBoolean);
    POLE(12, Uwagi, TPoleString, .rozmiar = 50);
    // May be missing; WymagaWyslaniaPWD then goes on with empty data instead.
    PODOBIEKT(13, DaneDodatkowe, TDanePozwProcUpr);
    POLE(14, IdPozwol, TPoleInteger);
    POLE(15, UCNadzorujacy, TPoleString, .rozmiar = 10);
    POLE(16, GUIDPozw, TPoleString);
    PODOBIEKT(17, Zalaczniki, TWiazanieSkladDok);
    POLE(18, OkresSprawKonWazn, TPoleSmallint);

    // An economic permit stays valid after its end, except for processing and warehousing.
    bool PozwProcUprWazneNa(TDateTime data, bool proceduraUszlachetnianiaLubSkladowania) const;
    bool PozwolenieGospodarcze() const;

    // A list that exists but has no entries counts as none, too.
    bool SaKodyCNPozwolenia() const { return GetMaWartosc(nrKodyCN); }  // without any it holds for all goods
    // Has to come before any lookup called with posortujKodyCN false. For a series of lookups,
    // sort once and pass false.
    void PosortujKodyCN();

    // The entry of this very code, or else the nearest one that it begins with.
    TKodCNPozwProcUpr* DajKodCNPozwProcUpr(const QString& kodCN, const QString& kodTaric, bool pozaGodzUC,
        bool posortujKodyCN, bool sadImport, bool sadEksport, bool sadTranzyt, bool tylkoWGodzUC);
    // Also true when the permit has no goods codes at all.
    bool PozwProcUprMaKodCN(const QString& kodCN, const QString& kodTaric, bool pozaGodzUC, bool posortujKodyCN,
        bool sadImport, bool sadEksport, bool sadTranzyt, bool tylkoWGodzUC);
    // zglPrzedst is matched with PrzedstPWD of the entries, and the two procedure codes with their
    // ProceduryPoprzPWD. Without goods codes the answer is false.
    bool KodCNWymagaPWD(const QString& kodCN, const QString& kodTaric, bool pozaGodzUC, int zglPrzedst,
        bool posortujKodyCN, const QString& kodProcP37Cz1, const QString& kodProcPoprz);

    // With false the goods codes are left out, which keeps the text to one line.
    QString OpisPozwolenia(bool kodyCNTez) const;
    QString OpisTekstowy() const override { return OpisPozwolenia(true); }
};

class TListaPozwolenProcUpr : public TListaTyp<TPozwolenieProcUpr> {
    LISTA(TListaPozwolenProcUpr);
};

class TBazaKodCNPozwProcUpr : public TObiekt {
    KLASA(TBazaKodCNPozwProcUpr, TObiekt);
    PODOBIEKT(0, DaneKodCNPozwProcUpr, TListaKodowCNPozwProcUpr);
};

// A goods code of a permit, or the beginning of such codes.
class TKodCNPozwProcUpr : public TObiekt {
    KLASA(TKodCNPozwProcUpr, TObiekt);
    // Ten characters hold a code of eight with its TARIC part of two, such as 84713000 and 10.
    // Shorter texts cover all codes that begin with them.
    POLE(0, KodCN, TPoleString, .rozmiar = 10);
    // With neither this nor the next flag set, the entry holds at any hour.
    POLE(1, TylkoWGodzUC, TPoleBoolean);
    POLE(2, TylkoPozaGodzUC, TPoleBoolean);
    // Counts only together with the hours and PrzedstPWD; the procedures below can demand a PWD
    // without it.
    POLE(3, ObowiazekPWD, TPoleBoolean);
    // 0 takes anyone; otherwise it has to equal the number worked out by RodzajZglaszajacego.
    POLE(4, PrzedstPWD, TPoleByte);
    // Holds a TTypKoduCNPozw. It is the second key of the order, so changing it on a sorted list
    // calls for a new sort.
    POLE(5, TypKodu, TPoleByte);
    // Previous procedures such as 71, or pairs of requested and previous such as 4051.
    PODOBIEKT(6, ProceduryPoprzPWD, TPoleStrList);
    // Beginnings of codes that the entry leaves out although they begin with its own code.
    PODOBIEKT(7, PomijaneKodyCN, TPoleStrList);
    PODOBIEKT(8, PomijaneKodyLok, TPoleStrList);

    void UstawOpcjeList(int nrPola) override;
    bool PomijanyKodCN(QStringView kodCN) const;
    bool PomijanyKodLokalizacji(QStringView kodLokalizacji) const;
};

// Searched by halves, so it has to be sorted first.
class TListaKodowCNPozwProcUpr : public TListaTyp<TKodCNPozwProcUpr> {
    // The order is by code, then by kind, without regard to letter case. Adding an entry does not
    // restore it.
    LISTA(TListaKodowCNPozwProcUpr);

    void PosortujKodyCNPozw();
    // An entry of the same code whose kinds of declaration and hours overlap with those of the given one.
    TZnalezione JestTakiKodCNPozw(
        const TKodCNPozwProcUpr& kodCNPozw, const TKodCNPozwProcUpr* roznyOdKodCNPozw = nullptr) const;
    // Takes the letter of the declaration type and works out the kind from it; hours are not
    // considered.
    bool JestKodCNNaPozw(const QString& kodCN, QStringView typSADu) const;
    QString OpisTekstowy() const override;
};

// Rules of a permit that go by the sort of goods or by procedure, whatever the goods code. The
// first four fields hold a type of clearance, which OdprawaWymagaPWD and OdprawaWGodzUC interpret.
class TDanePozwProcUpr : public TObiekt {
    KLASA(TDanePozwProcUpr, TObiekt);
    POLE(0, OdprawaTowStrateg, TPoleByte);
    POLE(1, OdprawaTowAkcyz, TPoleByte);
    POLE(2, OdprawaTowCITES, TPoleByte);
    POLE(3, OdprawaTowRolnych, TPoleByte);
    // Checked for each position next to the list of the same name in the goods codes; a hit in
    // either is enough to demand a PWD.
    PODOBIEKT(4, ProceduryPoprzPWD, TPoleStrList);
    PODOBIEKT(5, Lokalizacje, TSADListaLokalizacjiPozwProcUpr);
    POLE(6, ZakazPrzedstBezpImpWGodzUC, TPoleBoolean);
    POLE(7, ZakazPrzedstBezpImpPoGodzUC, TPoleBoolean);
    POLE(8, ZakazPrzedstBezpEkspWGodzUC, TPoleBoolean);
    POLE(9, ZakazPrzedstBezpEkspPoGodzUC, TPoleBoolean);

    void UstawOpcjeList(int nrPola) override;
    static bool OdprawaWymagaPWD(int typOdprawy, bool pozaGodzUC);
    static bool OdprawaWGodzUC(int typOdprawy);

    // This type is in none of the sets tested by OdprawaWymagaPWD and OdprawaWGodzUC, so both
    // answer false for it.
    static constexpr int OdprawaZakazana = 1;
    bool ZakazOdprawyStrateg() const { return OdprawaTowStrateg() == OdprawaZakazana; }
    bool ZakazOdprawyAkcyz() const { return OdprawaTowAkcyz() == OdprawaZakazana; }
    bool ZakazOdprawyCITES() const { return OdprawaTowCITES() == OdprawaZakazana; }
    bool ZakazOdprawyRolnych() const { return OdprawaTowRolnych() == OdprawaZakazana; }
};

class TSADLokalizacjaPozwProcUpr : public TSADLokalizacja {
    KLASA(TSADLokalizacjaPozwProcUpr, TSADLokalizacja);
    POLE(2, KodUCKontrolaTow, TPoleString);
    POLE(3, TylkoUprZgl, TPoleBoolean);
};

class TSADListaLokalizacjiPozwProcUpr : public TListaTyp<TSADLokalizacjaPozwProcUpr> {
    LISTA(TSADListaLokalizacjiPozwProcUpr);
};

// UstawOpcjeList gets the number of any field, inherited ones included, so the numbers here must
// not meet those of the base class.
class TDaneFiltraPozwProcUpr : public TQVDaneFiltraBazoweOgolne<TDaneFiltraPozwProcUpr> {
    KLASA(TDaneFiltraPozwProcUpr, TQVDaneFiltraBazoweOgolne);
    POLE(17, GUIDFirmy, TPoleString);
    POLE(18, TypPozw, TPoleString);
    POLE(19, NumerPozw, TPoleString);
    POLE(20, WazneOd, TPoleDateTime);
    POLE(21, WazneDo, TPoleDateTime);
    PODOBIEKT(22, FiltrFirmy, TDaneFiltraFirmy);
    POLE(23, DolaczFirme, TPoleBoolean);
    POLE(24, NumerPozwLike, TPoleString);
    POLE(25, TypPozwLike, TPoleString);
    POLE(26, StatusPozw, TPoleSmallint);
    PODOBIEKT(27, ListaNumerPozw, TPoleStrList);
    POLE(28, TylkoWazne, TPoleBoolean);
    POLE(29, WazneNaDzien, TPoleDateTime);
    POLE(30, WczytajZalaczniki, TPoleBoolean);
    // Sorted and without duplicates, with letter case counting; the option is set by field number
    // in UstawOpcjeList.
    PODOBIEKT(31, ListaGUIDyFirm, TPoleStrList);

    void UstawOpcjeList(int nrPola) override;
};

// False without the host's dictionaries.
bool JestKodWSlowniku84(const QString& kod, TDateTime data);
inline bool JestKod33WSlowniku84(TDateTime data) { return JestKodWSlowniku84(u"33"_s, data); }
inline bool JestKod37WSlowniku84(TDateTime data) { return JestKodWSlowniku84(u"37"_s, data); }
