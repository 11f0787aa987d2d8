// The customs declaration: its boxes as fields. Its rules stand in the classes that it derives from, one for each
// subject. docs/declaration.md leads from the goods of an invoice to the fees.
#pragma once

#include "base/model/lists/lists.h"
#include "base/model/lists/text_list_field.h"
#include "base/model/lists/value_lists.h"
#include "customs/declaration/checks/options_and_checks.h"
#include "customs/declaration/declaration_fwd.h"
#include "customs/declaration/emptying/emptying.h"
#include "customs/declaration/fees/interest.h"
#include "customs/declaration/grouping/buffered_declaration.h"
#include "customs/declaration/grouping/everywhere_entries.h"
#include "customs/declaration/grouping/goods_documents.h"
#include "customs/declaration/grouping/goods_placing.h"
#include "customs/declaration/grouping/grouping.h"
#include "customs/declaration/grouping/sheets_and_corrections.h"
#include "customs/declaration/parties/firm_refresh.h"
#include "customs/declaration/parties/firm_texts.h"
#include "customs/declaration/printing/main_form.h"
#include "customs/declaration/printing/side_forms.h"
#include "customs/declaration/rates/exchange_rates.h"
#include "customs/declaration/rules/currency_and_masses.h"
#include "customs/declaration/rules/export_rules.h"
#include "customs/declaration/rules/fill_rules.h"
#include "customs/declaration/rules/kind_rules.h"
#include "customs/declaration/rules/own_number.h"
#include "customs/declaration/rules/progress.h"
#include "customs/declaration/rules/status_rules.h"
#include "customs/declaration/sets/set_arithmetic.h"
#include "customs/declaration/supplementary/supplementary.h"
#include "customs/declaration/transport/transport_rules.h"

class ISerwerCzasu;
class IUslugiJednostekZwyczajowych;

// Which message a declaration would be sent as now.
enum TKontekstOperacji {
    koNieokreslony,
    koAIS_ZC215,
    koAIS_ZC213,
    koAIS_PW215,
    koAIS_PW213,
    koAISPWD,
    koAIS_ZC215H7,
    koAIS_ZC213H7,
    koAES
};

class IKontekstOperacji : public virtual IInterface {
public:
    static constexpr QUuid IID = "{3E0C6F58-7B14-4A92-9D63-A8215FC47B0E}"_guid;
    virtual TKontekstOperacji DajKontekstOperacji() = 0;
};

class TSADUE : public TObiekt,
               public TNieliczony,            // its owner frees it, not its references
               public IZrodloKursowWalut,     // the exchange rates of its date
               public IKontekstOperacji,      // the message that it would be sent as
               public TPostepSADu,            // the progress of long operations
               public TArytmetykaZestawow,    // which positions belong to which set
               public TRegulyRodzaju,         // what follows from its kind and procedure
               public TRegulyWypelniania,     // which boxes it fills
               public TNumeryZgloszenia,      // own number, LRN and MRN
               public TOdswiezanieFirm,       // firms, TRO data and payments brought up to date
               public TRegulyTransportu,      // transport and safety data
               public TZerowanieSADu,         // emptying fields: in a copy, or for another kind
               public TWalutaIMasy,           // currency, masses, and the limits of its forms
               public TDrukSADu,              // printed texts of the main form
               public TDrukInnychFormularzy,  // printed texts of the other forms
               public TTresciFirm,            // firms as printed texts
               public TOpcjeISprawdzenia,     // the user's options, checks, OdswiezObliczenia
               public TDokumentyTowarow,      // documents and descriptions of goods
               public TBuforowanieSADu,       // one declaration made of several; converted documents
               public TRegulyEksportu,        // what the customs systems get
               public TArkuszeIKorekty,       // collective corrections, such as freight
               public TRegulyStatusow,        // statuses, VAT settlement, AEO certificates
               public TPozycjeZTowarow,       // the position of a single good
               public TGrupowanieSADu,        // grouping all goods into positions
               public TWpisyWszedzie,         // entries that stand in every position; the register
               public TOdsetkiSADu,           // compensatory interest
               public TSADUzupelniajacy {     // supplementary declarations
    KLASA(TSADUE, TObiekt);
    PODOBIEKT(0, P1Kontekst, TSADKontekst, .etykieta = u"Kontekst SAD-u");
    PODOBIEKT(1, P2Nadawca, TSADPole2lub8, .etykieta = u"Nadawcy");
    PODOBIEKT(2, P8Odbiorca, TSADPole2lub8, .etykieta = u"Odbiorcy");
    POLE(3, P4ListyTowarowe, TPoleInteger, .etykieta = u"Listy tow.");
    POLE(4, P6SumaOpakowan, TPoleInteger);
    POLE(5, P12SzczegDotWart, TPoleString, .rozmiar = 1, .etykieta = u"Pole 12");
    PODOBIEKT(6, P14ZglaszPrzedst, TSADZglaszPrzedst, .etykieta = u"Zgłasz. przedst.");
    POLE(7, P15KrajWysylki, TPoleString, .rozmiar = 27, .etykieta = u"Kraj wysyłki");
    POLE(8, P15aKodKrajuWys, TPoleString, .rozmiar = 2, .etykieta = u"Kod kraju wys.");
    POLE(9, P17KrajPrzeznacz, TPoleString, .rozmiar = 27, .etykieta = u"Kraj przeznacz.");
    POLE(10, P17aKodKrajuPrzeznacz, TPoleString, .rozmiar = 2);
    PODOBIEKT(11, P18Transport, TSADTransport, .etykieta = u"Transport");
    POLE(12, P19Kontenery, TPoleByte, .etykieta = u"Kontenery");
    PODOBIEKT(13, P20WarDostawy, TSADWarDostawy, .etykieta = u"War. dostawy");
    PODOBIEKT(14, P21TranspNaGranicy, TSADTransport);
    POLE(15, P22WalutaSADu, TPoleString, .rozmiar = 3, .etykieta = u"Waluta");
    PODOBIEKT(16, P22KursyWalut, TSADListaKursowWalut);
    POLE(17, P24RodzTransakcji, TPoleString, .rozmiar = 2);
    POLE(18, P29UCGraniczny, TPoleString, .rozmiar = 8);
    PODOBIEKT(19, P30Lokalizacja, TSADLokalizacjaAIS);
    POLE(20, P37ProceduraCz1, TPoleString, .rozmiar = 2);
    PODOBIEKT(21, P44UCKontrolny, TSADUCKontrolny);
    POLE(22, P48PlatnoscOdrocz, TPoleString, .rozmiar = 17);
    PODOBIEKT(23, P49SkladCelny, TSADSkladCelny);
    PODOBIEKT(24, P50GlownyZobow, TSADPole50);
    PODOBIEKT(25, P50InneDane, TSADPole50InneDane);
    PODOBIEKT(26, P51PrzewUrzTranzyt, TSADListaPrzewUrzTranz);
    PODOBIEKT(27, P51KrajeTrasyECS, TSADListaKrajTrasyECS);
    PODOBIEKT(28, P52Gwarancje, TSADGwarZgloszP52);
    PODOBIEKT(29, P53UCPrzeznacz, TSADPole53);
    PODOBIEKT(30, P54MiejsceData, TSADMiejsceData);
    PODOBIEKT(31, PAUCPrzeznacz, TPoleStrList);
    PODOBIEKT(32, PBElemKalkul, TPoleStrList);
    PODOBIEKT(33, PCUCWyjscia, TPoleStrList);
    PODOBIEKT(34, PDKontrolaPrzezUC, TSADDanePolaD);
    PODOBIEKT(35, ZestawySADu, TSADListaZestawowSAD);
    PODOBIEKT(36, PozycjeSADu, TSADListaPozSADu);
    PODOBIEKT(37, PodliczeniaBIS, TSADPodliczeniaBIS, .zapisywane = false);
    PODOBIEKT(38, FakturySADu, TSADListaFaktur);
    PODOBIEKT(39, OpcjeGrupowania, TSADOpcjeGrupow);
    PODOBIEKT(40, WPR1, TWPR1);
    PODOBIEKT(41, PolaDodSADu, TListaPolDod);
    PODOBIEKT(42, PolaDodSADuNieZeruj, TListaPolDod);
    PODOBIEKT(43, DokWymPom, TSADListaDokumPola44, .zapisywane = false);
    PODOBIEKT(44, DokWymWPTPom, TSADListaDokWymagWPT);
    PODOBIEKT(45, DokPoprzPom, TSADListaDokumPoprz, .zapisywane = false);
    PODOBIEKT(46, DokPoprzWPTPom, TSADListaDokPoprzWPT, .zapisywane = false);
    PODOBIEKT(47, KodyPomA, TPoleStrList, .zapisywane = false);
    PODOBIEKT(48, KodyPomB, TPoleStrList, .zapisywane = false);
    PODOBIEKT(49, KodyPom21, TPoleStrList, .zapisywane = false);
    PODOBIEKT(50, KodyPom24, TPoleStrList, .zapisywane = false);
    PODOBIEKT(51, KodyPom48, TPoleStrList, .zapisywane = false);
    POLE(52, DefKodFaktPom, TPoleString, .zapisywane = false);
    PODOBIEKT(53, KonteneryPom, TSADListaKontenerow, .zapisywane = false);
    PODOBIEKT(54, SzczegWartPom, TSADListaSzczegWart, .zapisywane = false);
    PODOBIEKT(55, InfoDodPom, TSADListaInfoDod, .zapisywane = false);
    PODOBIEKT(56, InfoDodWPTPom, TSADListaInfoDodWPT);
    PODOBIEKT(57, OpakowaniaPom, TSADListaOpakow, .zapisywane = false);
    PODOBIEKT(58, OpisyWgKoduCNPom, TListaOpisyWgKoduCN, .zapisywane = false);
    POLE(59, KodyPom15, TPoleString, .zapisywane = false);
    POLE(60, KodyPom17, TPoleString, .zapisywane = false);
    POLE(61, IleSADowPom, TPoleInteger, .zapisywane = false);
    POLE(62, P37ProceduraCz2Pom, TPoleString);
    PODOBIEKT(63, KorektyZbiorcze, TSADListaRozbic);
    PODOBIEKT(64, KorektaPusta, TSADKorekta, .zapisywane = false);
    PODOBIEKT(65, Bezpieczenstwo, TSADBezpieczZgl);
    PODOBIEKT(66, WagonyPom, TSADListaWagonow, .zapisywane = false);
    POLE(67, OdbPrzyTowPom, TPoleBoolean);
    POLE(68, ObliczonaZawartPolaB, TPoleBoolean, .zapisywane = false);
    POLE(69, ObliczonaWartStatZestawow, TPoleBoolean);
    POLE(70, SADdlaPDSK, TPoleBoolean, .zapisywane = false);
    POLE(71, ECSAwaryjny, TPoleBoolean);
    PODOBIEKT(72, ZnakiOpakDlaPDS, TPoleStrList, .zapisywane = false);
    POLE(73, ByloInfoOpakDrew, TPoleBoolean, .zapisywane = false);
    POLE(74, BladAkcProcUpr, TPoleBoolean);
    PODOBIEKT(75, RozliczVAT, TRozliczVAT);
    PODOBIEKT(76, DokumPowiazane, TDokumPowiazane);
    POLE(77, IDSADuTranzyt, TPoleInteger);
    POLE(78, Komentarz1, TPoleString, .rozmiar = 50);
    POLE(79, Komentarz2, TPoleString, .rozmiar = 50);
    PODOBIEKT(80, WyliczonyStatPlatn, TStatusPlatnosci);
    PODOBIEKT(81, IDSADowEksp, TPoleIntList);
    PODOBIEKT(82, Zleceniodawca, TFirma);
    PODOBIEKT(83, P28AdnotFiniBank, TSADAdnotFinIBank);
    PODOBIEKT(84, FakturyTransp, TSADListaFakturTransp);
    POLE(85, P17KrajPrzeznaczRegion, TPoleString, .rozmiar = 2);
    PODOBIEKT(86, ListaZabezpieczenPom, TListaZabezpieczeniePozycjaAIS);
    PODOBIEKT(87, KorZbiorczeDoOdswiez, TSADListaWskSADRozbicie, .zapisywane = false);
    POLE(88, IDSADuNiekompl, TPoleInteger);
    POLE(89, IDSADuUzupDlaNiekompl, TPoleInteger);
    POLE(90, Notatki, TPoleString, .rozmiar = 150);
    POLE(91, SaNotatkiKomentarze, TPoleBoolean, .zapisywane = false);
    POLE(92, ZaniechanoOperacji, TPoleBoolean, .zapisywane = false);

    // For reading: these create nothing.
    const TSADKontekst& Kontekst() const;
    const TSADListaPozSADu& Pozycje() const;

    // As many sets as the positions need: missing ones are added and numbered, and those beyond are dropped.
    // ZestawySADuLubNic() is the list as it stands.
    TSADListaZestawowSAD& ZestawySADu();
    // The same without numbers for those that are added. For each number the whole declaration goes to the host.
    TSADListaZestawowSAD& ZestawyBezNumerowania();

    // These two tell the object which box it stands in.
    TSADTransport& P18Transport();
    TSADTransport& P21TranspNaGranicy();

    TDateTime DataSADu() const;  // of box 54, or else of the context
    bool TenSADJuzZaStary() const;
    TDateTime DataSprawdzPoprSADu(ISerwerCzasu* serwerCzasu = nullptr) const;  // that date, but not before today
    bool MaIdentyfikator() const;                                              // from which its own number can be made

    TKontekstOperacji DajKontekstOperacji() override;
    TDateTime DajDateKursow() override;
    TSADListaKursowWalut& DajKursyWalut() override;

    static TRef<IUslugiJednostekZwyczajowych> DajUslugiJednZwycz();  // none when the host has no such service
    bool GetWeryfPrzesylkiWOndrav();                                 // the host is asked once
    TOpcjeUzytkownikaSADu OpcjeUzytkownika;

    // For grouping.
    void ZerujKodyPomAB();
    void PrzygotujKodyPomAB();  // empty and sorted, with duplicates
    int PorownajKodyPomAB() const;
    void UstawDefKodFaktPom();  // from the user's settings
    QString DefKodFakturySADu() const;
    QString WyzerowaneOpak;  // a line for each kind of package whose number the last grouping has set to 0

    QString NazwaEdycjiPolaNr(int nrPola) const override;
    void UstawOpcjeList(int nrPola) override;

private:
    friend class TDrukInnychFormularzy;
    friend class TOchronaZestawow;

    int FOchronaZestawow = 0;
    bool FPokazanoBladSSD = false;
};

// While it lives no set is dropped. Whoever takes positions away for a while holds one: a set keeps its MRN, its
// release and its payments.
class TOchronaZestawow {
public:
    explicit TOchronaZestawow(TSADUE& sad) : FSAD(sad) { ++FSAD.FOchronaZestawow; }
    ~TOchronaZestawow() { --FSAD.FOchronaZestawow; }
    Q_DISABLE_COPY_MOVE(TOchronaZestawow)

private:
    TSADUE& FSAD;
};
