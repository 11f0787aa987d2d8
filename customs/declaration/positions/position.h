// A position: one goods item of a declaration, boxes 31 to 47.
#pragma once

#include "base/model/lists/lists.h"
#include "base/model/lists/text_list_field.h"
#include "base/model/lists/value_lists.h"
#include "base/text/text_queries.h"
#include "customs/declaration/declaration_fwd.h"
#include "customs/declaration/positions/position_refresh.h"
#include "customs/declaration/positions/position_tariff.h"
#include "customs/declaration/positions/position_values.h"

class TSADPozycjaSADu : public TObiekt,
                        public TWartosciPozycji,
                        public TOdswiezaniePozycji,
                        public TTaryfaIDrukPozycji {
    KLASA(TSADPozycjaSADu, TObiekt);
    PODOBIEKT(0, P31ZnakiINumery, TSADPole31);
    PODOBIEKT(1, P33KodTowaru, TSADPole33);
    POLE(2, P34KrajPochodz, TPoleString, .rozmiar = 2);
    POLE(3, P35MasaBrutto, TPoleDouble, .etykieta = u"Masa brutto");
    POLE(4, P36Preferencje, TPoleString, .rozmiar = 3);
    POLE(5, P37ProceduraCz2, TPoleString, .rozmiar = 2);
    POLE(6, P37Szczegoly, TPoleString, .rozmiar = 3);
    POLE(7, P38MasaNetto, TPoleDouble);
    PODOBIEKT(8, P39Kontyngent, TSADListaKontyng, .etykieta = u"Kontyngenty");
    PODOBIEKT(9, P40DokumPoprz, TSADPole40);
    POLE(10, P41NazwaUzupJm, TPoleString, .rozmiar = 10);
    POLE(11, P41IloscUzupJm, TPoleDouble);
    POLE(12, P42WartoscPozycji, TPoleDouble);
    POLE(13, P43MetWartosc, TPoleString, .rozmiar = 1);
    PODOBIEKT(14, P44DodInfo, TSADPole44);
    POLE(15, P46WartStatystyczna, TPoleDouble);
    PODOBIEKT(16, P47Oplaty, TSADListaOplatPola47);
    POLE(17, P47Razem, TPoleDouble);
    POLE(18, P47DoliczDoVAT, TPoleDouble);
    POLE(19, P47DoliczDoAkc, TPoleDouble);
    POLE(20, P47WartCelna, TPoleDouble);
    POLE(21, P47WartBanderol, TPoleDouble);
    PODOBIEKT(22, DaneNCTS, TSADDaneNCTSTow);
    PODOBIEKT(23, TowaryPozycji, TSADListaRefTowFakt);
    POLE(24, Wyroznik, TPoleSmallint);
    POLE(25, WyrSAD, TPoleSmallint);
    POLE(26, BylyZmiany, TPoleBoolean, .zapisywane = false);
    using TObiekt::SetBylyZmiany;  // with a number it is the hook, with a bool the setter of the field
    PODOBIEKT(27, OpisWgFaktur, TSADOpisWgFaktur, .zapisywane = false);
    PODOBIEKT(28, DokWymPozPom, TSADListaDokumPola44, .zapisywane = false);
    PODOBIEKT(29, DokWymWPTPozPom, TSADListaDokWymagWPT, .zapisywane = false);
    PODOBIEKT(30, DokPoprzPozPom, TSADListaDokumPoprz, .zapisywane = false);
    PODOBIEKT(31, DokPoprzWPTPozPom, TSADListaDokPoprzWPT, .zapisywane = false);
    PODOBIEKT(32, InfoDodPozPom, TSADListaInfoDod);
    PODOBIEKT(33, InfoDodWPTPozPom, TSADListaInfoDodWPT);
    POLE(34, MasaBruttoPom, TPoleDouble, .zapisywane = false);
    POLE(35, PrzeliczonaAutomatem, TPoleBoolean);
    POLE(36, NrPozycji, TPoleInteger, .zapisywane = false);
    POLE(37, P37JakLiczycPoUszlBier, TPoleSmallint);
    POLE(38, P47SurowceWCenie, TPoleDouble);
    POLE(39, P47SurowcePozaCena, TPoleDouble);
    POLE(40, P47CloZaSurowce, TPoleDouble);
    POLE(41, P47MatPowierzone, TPoleDouble);
    PODOBIEKT(42, PodstawaObliczen, TSADTypPodstawy);
    POLE(43, TowarPowracajacy, TPoleBoolean);
    POLE(44, TowarNiebezp, TPoleString, .rozmiar = 4);
    POLE(45, CRNPozycji, TPoleString, .rozmiar = 70);
    PODOBIEKT(46, DaneWPR1, TWPR1Pozycja);
    POLE(47, PominOplatyM, TPoleBoolean);
    PODOBIEKT(48, OIDySrodkowBezOplat, TPoleIntList);
    POLE(49, TypObliczenTaryfy, TPoleByte, .zapisywane = false);
    POLE(50, Kor080BPozaCena, TPoleBoolean);
    POLE(51, NiePokazujOgr, TPoleBoolean);
    POLE(52, NaprGwarBezTow, TPoleBoolean);
    PODOBIEKT(53, BezpieczTow, TSADBezpieczTow);
    PODOBIEKT(54, OIDySrodkBezOplatI3, TPoleIntList);
    PODOBIEKT(55, NumPrzesPom, TPoleStrList, .zapisywane = false);
    POLE(56, NieZaokrMas, TPoleBoolean);
    POLE(57, P47KwotaZabezpEndUse, TPoleDouble);
    PODOBIEKT(58, P37ListaSzczegolow, TPoleStrList);
    PODOBIEKT(59, DaneAIS, TSADDanePozycjaAIS);
    PODOBIEKT(60, StatusCelnyAIS, TStatusCelnyAIS);
    POLE(61, DataWpisuRPU, TPoleDateTime);
    PODOBIEKT(62, PozycjeSADowZrod, TListaPozSADuZrod);
    POLE(63, OdswiezOplatyWgTaryfy, TPoleBoolean);
    PODOBIEKT(64, PolaDodPoz, TListaPolDod);
    PODOBIEKT(65, PodstawaOblZbiorczego, TSADPodstawaOblZbiorczego);
    PODOBIEKT(66, P47OplatyPotwierdzone, TPotwierdzoneOplaty);

    // ---- The detail codes of box 37: P37Szczegoly, and then those of P37ListaSzczegolow.
    bool JestP37Szczegoly(QStringView kod) const;
    bool SaP37Szczegoly(TTeksty kody) const;  // any of these
    bool SaP37Szczegoly() const;
    bool JestP37SzczegolyInneNiz(TTeksty kody) const;  // in any letter case
    bool JestP37SzczegolyInneNiz(QStringView kod) const;
    bool JestP37SzczegolyOPocz(QStringView poczatek, QString& kod) const;  // the first such one
    int IleSzczegolowP37() const;
    QString DajSzczegolP37ONr(int nr) const;
    void DodajP37Szczegoly(const QString& kod);  // unless it is there
    void UsunZP37Szczegoly(QStringView kod);
    bool SaZwolnienia(TTeksty lista) const;
    bool SaZwolnieniaZAkcyzy() const;
    bool SaZwolnieniaZVAT() const;

    // ---- What the position holds.
    int IleDokWymag() const;
    QString DajKodCNTaricPozycji() const;  // with the CN code filled up with zeros
    bool SaKodyRefundRolnej() const;
    QString DajKodRefundRolnej() const;  // empty unless there is exactly one
    bool SaWartosciH7() const;
    bool BlednaMasaBrutto() const;
    bool MaKrajPoch(const TStringList& krajePoch) const;  // "BRAK" as the first of them stands for no country
    bool OplataObejmujePozycje(const TSADRozbicie& oplata) const;
    bool DajNumeryFaktur(bool tranzyt, TStringList& numery, bool zeruj) const;  // from box 44
    bool SaTowaryMilitarne(bool daneMilitarneTez) const;
    bool SaOplatyAkcyzowe() const;
    bool SaTowaryCITES() const;
    bool SaDaneBezpTowNCTS() const;
    void DajNumeryIOSS(TStringList& numery) const;  // appends them
    bool ZawieraPozSADuZrod(int idSADuZrod, int nrPozSADuZrod) const;

    // ---- Writing to its invoice goods. The first two leave BylyZmiany of the goods alone.
    void PrzepiszPole33DoTow();
    void PrzepiszPoleP1cDoTow(bool sadG);
    void WpiszDoTowarow(int nrPola, const QString& wartosc);
    bool UsunDokumOKodzieZTowarow(const QString& kod);
    void ZmienKodDokumZTowarow(const QString& staryKod, const QString& nowyKod);

    // ---- Emptying.
    void ZerujDaneOplat(bool pominOdswiezSumOplat);
    void ZerujDaneOplatPotwierdzonych();
    void UsunWpisyReczne();  // only the entries that stand everywhere stay

    // ---- What has not fitted into the boxes. The number counts from 1; 0 leaves the headings out.
    bool WymagaDrukuZalacznika() const;
    QString ZalacznikDoPol(int nrPozSADu);
    QString ZalacznikDoWPR1(int nrPozSADu);
};
