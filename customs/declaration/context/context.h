// The context of a declaration: its kind, dates, identifiers and options.
#pragma once

#include "base/model/lists/lists.h"
#include "base/model/lists/text_list_field.h"
#include "base/model/lists/value_lists.h"
#include "customs/declaration/declaration_fwd.h"

// The values of RodzajSADu.
enum TRodzajSADu { rsadZwykly, rsadDoRejestru, rsadWRejestrze, rsadUzupelniajacy };

enum TTypSaduEksp { tseBrak, tseZwykly, tseUproszcz, tseNiekompl, tseUzup, tseUzupRej };
enum TTypSaduImp : int { tsiBrak, tsiZwykly, tsiUprZPozwl, tsiUprBezPozw, tsiUzup, tsiH7USZ };

class TSADKontekst : public TObiekt {
    KLASA(TSADKontekst, TObiekt);
    POLE(0, Dekl1, TPoleString, .rozmiar = 2);
    POLE(1, Dekl2, TPoleString, .rozmiar = 1);
    POLE(2, Dekl3, TPoleString, .rozmiar = 5);
    POLE(3, TypSADu, TPoleString, .rozmiar = 1);
    POLE(4, PodtypSADu, TPoleString, .rozmiar = 1);
    POLE(5, RodzajSADu, TPoleByte);
    POLE(6, GrupujRecznie, TPoleBoolean);
    POLE(7, DataDekl, TPoleDateTime);
    POLE(8, IDSADu, TPoleInteger);
    POLE(9, IDNruWlas, TPoleInteger);
    POLE(10, IDOddzialu, TPoleByte);
    POLE(11, KodOddzialu, TPoleString, .rozmiar = 3);
    POLE(12, IDLosowy, TPoleByte);
    POLE(13, GUIDSADu, TPoleString, .rozmiar = 22);
    POLE(14, UCZgloszenia, TPoleString, .rozmiar = 8);
    POLE(15, TypDodatk, TPoleByte);
    POLE(16, IDRejestru, TPoleInteger);
    POLE(17, NrWpisuWRej, TPoleInteger);
    POLE(18, DataWpisuWRej, TPoleDateTime);
    POLE(19, Zablokowany, TPoleBoolean);
    POLE(20, NumWgSADow, TPoleBoolean);
    POLE(21, TylkoNrWpisu, TPoleBoolean);
    POLE(22, BezWartWPolu22, TPoleBoolean);
    PODOBIEKT(23, DefMetPlatn, TSADListaDefMP);
    POLE(24, KursEURDoObl, TPoleDouble);
    POLE(25, KursEUWDoObl, TPoleDouble);
    PODOBIEKT(26, OpcjeObliczen, TSADOpcjeObliczen);
    POLE(27, JestWPR1, TPoleBoolean);
    POLE(28, DodIDSADu, TPoleString);
    POLE(29, NieDrukujMas, TPoleBoolean);
    POLE(30, DrukujKursWal, TPoleBoolean);
    POLE(31, DrukujNazKraj, TPoleBoolean);
    POLE(32, JestCOM7, TPoleBoolean);
    POLE(33, UzytkownSADu, TPoleString);
    POLE(34, DrukMasBruttoNaWPR, TPoleBoolean);
    POLE(35, NieZawieraDualUse, TPoleBoolean, .etykieta = u"nie są podwójnego zastosowania");
    PODOBIEKT(36, DaneKarty3, TSADDaneKarty3);
    POLE(37, NieZawieraDoTortur, TPoleBoolean, .etykieta = u"nie są przeznaczone do tortur");
    POLE(38, NieZawieraNiszczOZON, TPoleBoolean, .etykieta = u"nie zubażają warstwy ozonowej");
    POLE(39, NieZawieraDobrKultury, TPoleBoolean, .etykieta = u"nie są w wykazie dóbr kultury");
    POLE(40, NieZawieraObjCITES, TPoleBoolean, .etykieta = u"nie są w wykazie gatunków chronionych CITES");
    POLE(41, DoECS, TPoleBoolean);
    PODOBIEKT(42, DaneECS, TSADDaneECS);
    PODOBIEKT(43, WyslaneKom, TSADWyslaneKom);
    PODOBIEKT(44, Uwagi, TPoleStrList);
    POLE(45, DrukTranspWPolu18, TPoleBoolean);
    PODOBIEKT(46, DaneTRO, TSADDaneTRO);
    POLE(47, NieEkspCNTran, TPoleBoolean);
    POLE(48, LiczbaPozWZest, TPoleSmallint);
    POLE(49, NiePokazujOgrTar, TPoleBoolean);
    POLE(50, NieNiebezpChem, TPoleBoolean, .etykieta = u"nie zawierają niebezpiecznych chemikaliów");
    POLE(51, NieSkoryKotowPsow, TPoleBoolean, .etykieta = u"nie są zrobione ze skór kotów i psów");
    POLE(52, MusiWystapic4PL02, TPoleBoolean);
    POLE(53, NieZawieraGazCiepl, TPoleBoolean, .etykieta = u"nie zawierają gazów cieplarnianych");
    POLE(54, NiePodlKontrWywRyb, TPoleBoolean, .etykieta = u"nie podlegają kontroli wywozu ryb");
    POLE(55, NieFoki, TPoleBoolean, .etykieta = u"nie są zrobione ze skór fok (rozp. 737/2010)");
    POLE(56, Importowany, TPoleBoolean);
    POLE(57, UCZlozenia, TPoleString, .rozmiar = 8);
    POLE(58, UCUzupelnienia, TPoleString, .rozmiar = 8);
    POLE(59, SADFDomysl6CyfrCN, TPoleBoolean);
    POLE(60, SADFDomyslOgranCN, TPoleByte);
    POLE(61, IDSADuUzupPom, TPoleInteger, .zapisywane = false);
    PODOBIEKT(62, WymaganiePWD, TSADWymaganiePWD);
    POLE(63, PlatnikNalCelPod, TPoleByte);
    POLE(64, StatusCLNT, TPoleByte);
    POLE(65, MiesiacObjProcUCZ, TPoleDateTime, .etykieta = u"Miesiąc objęcia procedurą UCZ");
    POLE(66, DrukMasBruttoDlaPoz, TPoleBoolean);
    POLE(67, MRNEksportStatus, TPoleSmallint);
    POLE(68, WyslanoMRNEkspStat, TPoleBoolean);
    POLE(69, UCdlaMRNEksport, TPoleString);
    POLE(70, RodzWybMRNEksport, TPoleByte);
    POLE(71, DoPUESC, TPoleBoolean);
    POLE(72, WysPoGodz, TPoleBoolean);
    POLE(73, ZnaWpisyRPU, TPoleBoolean);
    PODOBIEKT(74, IDWpisowRPU, TPoleIntList);
    POLE(75, NieZastrzez, TPoleBoolean, .etykieta = u"nie są towarami lub technologiami zastrzeżonymi");
    PODOBIEKT(76, DaneNCTS, TSADDaneNCTS);
    POLE(77, NieOdpady, TPoleBoolean, .etykieta = u"nie są odpadami (rozp. 1013/2006)");
    POLE(78, NrDostawy, TPoleString);
    POLE(79, ProcAwarNCTS2, TPoleBoolean);
    POLE(80, StatusTransmisji, TPoleSmallint, .zapisywane = false);
    PODOBIEKT(81, DaneAIS, TDaneAIS);
    POLE(82, DoPUESCExt, TPoleSmallint);
    POLE(83, GUIDPrzedKopia, TPoleString, .etykieta = u"GUID SAD-u przed kopią");
    PODOBIEKT(84, KomunikatyDoSD, TPoleIntList);
    POLE(85, NrWlasnyWgNumeratora, TPoleBoolean);
    POLE(86, XMLDoSysCelnych, TPoleRawByteString);
    POLE(87, SADZwolniony, TPoleBoolean, .zapisywane = false);
    POLE(88, KursEURDoOblReczny, TPoleBoolean);
    POLE(89, LiczbaPozWZestAIS, TPoleSmallint);
    POLE(90, PrecyzjaZaokr, TPoleByte, .zapisywane = false);
    POLE(91, TypH6H7, TPoleByte);
    POLE(92, WykonanoPreloadTaryfy, TPoleBoolean, .zapisywane = false);

    // ---- The kind of the declaration. The types are A to E for export, F for transit, G, and H to K for import.
    char16_t LiteraTypu() const;              // a blank without a type
    bool JestTypu(QStringView litery) const;  // one of these: JestTypu(u"FG")
    bool SADTypuEksport() const;
    bool SADTypuTranzyt() const;
    bool SADTypuImport() const;
    bool JestWpisemDoRejestru() const { return RodzajSADu() == rsadDoRejestru || RodzajSADu() == rsadWRejestrze; }
    bool MoznaDrukowacDW1() const { return SADTypuImport(); }
    bool SADEkspTypu(std::initializer_list<TTypSaduEksp> typy) const;  // only of those that go to the export system
    bool SADEkspUprLubNiekompl() const;
    bool SADTypuEkspWirtualny() const;
    bool SADImportowyH7() const;
    bool SADProcUprBezWpisuDoRej() const;
    bool CzySprawdzGodzPracUC() const;
    bool JestWPR1lubCOM7() const { return JestWPR1() || JestCOM7(); }
    QString DajTypPowiadomieniaWImp() const;
    QString DajTypZgloszUzup() const;

    // ---- The system that receives it.
    bool TypDlaECS() const;
    bool NCTSlubECS() const { return SADTypuTranzyt() || DoECS(); }
    QString NazwaNCTSlubECS() const;
    bool DoECSlubZgodny() const { return DoECS() && (SADTypuEksport() || SADTypuTranzyt()); }
    bool SADDoDakosy() const;  // a transit that is lodged in Germany
    bool DoAIS() const { return DoPUESC() && SADTypuImport(); }
    bool DoAES() const { return DoPUESC() && SADTypuEksport(); }
    bool DoBCP() const;
    int DajSystemEksportuSADu() const;  // a TKodSystemuKom

    // ---- What its kind demands and allows.
    bool WymaganaWalutaSADu() const;
    int RodzJednUzupDlaSAD() const;  // as the tariff numbers them: 1 for import, 2 for export, else 0
    int LiczbaCyfrTaryfy() const;
    double MaxMasa() const;
    int MaxDlOpisuTow() const;

    void SkorygujDeklWgTypu();  // brings box 1 in line with the type
    void UstawNiepuste(int nrPola, bool niepuste) override;

    // ---- Permits, and the prior notification (PWD) that they may spare.
    // `danePozw` is none, a permit that receives the valid one, or a list that receives all valid ones.
    bool SaWaznePozwProcUpr(TObiektBazowy* danePozw = nullptr);
    int DajObowWyslPWD(bool& wymagaPWD, QString& nrPozw);  // the permit's ZwolnienieZPWD
    bool CzySADWymagaPWD(bool odswiezWymagaPWD);           // the stored answer, if there is one; stores nothing
    // Whether a consignee without a registered representative keeps this import from being lodged without paper.
    bool SADImpNieMozeBycBezpap(TListaBledowPozycji* bledy = nullptr);

    // ---- The user's twelve statements that the goods are not of some restricted kind.
    static std::array<int, 12> NryPolTowaryNieSa();
    void UstawWszystkieNieSa(bool wartosc);
    bool EdytujTowaryNieSa(bool podglad);
    QString OpisPolaTowaryNieSa(int nrPola) const;
};
