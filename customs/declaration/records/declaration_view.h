// Metrics of declarations, and a row of the declaration list.
#pragma once

#include "base/model/lists/lists.h"
#include "base/model/lists/text_list_field.h"
#include "base/model/lists/value_lists.h"
#include "customs/declaration/declaration_fwd.h"

// The numbers of these three are stored.
enum TTypAtrybutuSad : quint8 {
    // The numbers are implicit, from 0 for tasMRN to 18 for tasDataZwolnienia. Since they are
    // stored, a new attribute can go only at the end: one put in the middle would shift those
    // after it and give old records another meaning. The test uses 19 as the first number that
    // DajOpisAtrybutuSAD refuses, so it has to move when the list grows.
    tasMRN,
    tasZwolniony,
    tasSpecStatCeliny,
    tasStatusWysylkiVizovo,
    tasStatusSADVizovo,
    tasSpecStanAIS,
    tasStanAIS,
    tasStatusAIS,
    tasStanKontyngAIS,
    tasStanZabezpieczAIS,
    tasStanICSAIS,
    tasSpecStatECS,
    tasStatusECS,
    tasStatusBlECS,
    tasSpecStatNCTS,
    tasStatusNCTS,
    tasStatusBledowNCTS,
    tasDataWysylki,
    tasDataZwolnienia
};
enum TTypDanejMetrykiSad : quint8 {
    // There are 9 kinds for 19 attributes, so attributes of different systems share a kind.
    // GetDanaMetrykiSAD searches by kind, which lets a caller ask for a status without knowing
    // which system supplied it.
    tdmsMRN,
    tdmsZwolniony,
    tdmsStan,
    tdmsStatus,
    tdmsKontyngent,
    tdmsZabezpieczenie,
    tdmsStanICSAIS,
    tdmsDataWysylki,
    tdmsDataZwolnienia
};
// DajOpisy takes these groups as a list, so a caller can leave out a part of the metric.
enum TNrGrupyMetrykiSad : quint8 { ngmsNaglowek, ngmsStatusy, ngmsStopka };

// A status is described only for its own system, a TKodSystemuKom; those of AIS also for no system in particular.
constexpr int BezSystemuMetryki = -1;
// One attribute may need several values and give several texts, joined with "|". For
// tasSpecStanAIS with {true, 1, 2} and no system, the leading true replaces the state 1 by -1, so
// the result is "Stan: " with the text of -1, then "|Status: " with the text of 2. A type outside
// the enum, such as 19, raises an error that names the number.
QString DajOpisAtrybutuSAD(TTypAtrybutuSad typAtrybutu, const TArrayOfVariant& wartosci, int typSystemu);

class TDanaMetrykiSAD : public TObiekt {
    KLASA(TDanaMetrykiSAD, TObiekt);
    POLE(0, TypDanejMetryki, TPoleByte);
    // The values arrive as variants but are kept here as a list of texts, so a number has to be
    // converted again by whoever reads it.
    PODOBIEKT(1, Wartosci, TPoleStrList);
    POLE(2, NrGrupy, TPoleSmallint);
    POLE(3, Opis, TPoleString);
    // Holds a TTypAtrybutuSad, which is finer than the kind in field 0: it still tells apart
    // attributes that share one kind.
    POLE(4, TypAtrybutuSAD, TPoleSmallint);

    static QString EtykietaDanej(TTypDanejMetrykiSad typDanej);
};

class TListaDanaMetrykiSAD : public TListaTyp<TDanaMetrykiSAD> {
    LISTA(TListaDanaMetrykiSAD);
};

class TNaglowekMetrykiSAD : public TObiekt {
    KLASA(TNaglowekMetrykiSAD, TObiekt);
    PODOBIEKT(0, MRN, TPoleStrList);
    // A whole datum and not a bare number, so that it carries a description of its own. When that
    // description is "Brak", DajOpisy leaves it out of the text.
    PODOBIEKT(1, Zwolniony, TDanaMetrykiSAD);
    POLE(2, Opis, TPoleString);

    QString NazwaEdycjiPolaNr(int nrPola) const override;
    void UstawOpcjeList(int nrPola) override;
    // Adds to the list of the caller and does not return a new one, as DodajDaneStopki does too,
    // so that data of several groups can be gathered in one list.
    void DodajDaneNaglowka(TListaDanaMetrykiSAD& listaDanych);
};

class TStopkaMetrykiSAD : public TObiekt {
    KLASA(TStopkaMetrykiSAD, TObiekt);
    // Each date is a separate datum, so one may be missing without the other: with only the
    // dispatch date set, DajOpisy gives "2024-03-05 00:00" and no empty part after it.
    PODOBIEKT(0, DataWysylki, TDanaMetrykiSAD);
    PODOBIEKT(1, DataZwolnienia, TDanaMetrykiSAD);

    void DodajDaneStopki(TListaDanaMetrykiSAD& listaDanych);
};

// Orders declarations by their metrics. A measure equals every longer one that begins with it.
class TMiaraMetrykiSAD : public TPoleIntList {
    KLASA(TMiaraMetrykiSAD, TPoleIntList);

    // The result depends on which side is asked. {1, 23, 65542, 196608} compared with {1, 23}
    // gives 1, yet it gives 0 against the same numbers followed by a 7. The first number that
    // differs decides: against {1, 25} the result is -1, against {0, 25} it is 1.
    int WykonajPorownanie(const TObiektBazowy& inny, TPorownywaczDanych& porownywacz) const override;
};

// Where a declaration stands in a customs system.
class TMetrykaSAD : public TObiekt {
    KLASA(TMetrykaSAD, TObiekt);
    PODOBIEKT(0, Naglowek, TNaglowekMetrykiSAD);
    PODOBIEKT(1, Dane, TListaDanaMetrykiSAD);
    PODOBIEKT(2, Stopka, TStopkaMetrykiSAD);
    // Empty until UstawMiareMetryki is called. By the rule of its class an empty measure begins
    // every other one, so a metric without this step would compare as equal to all of them.
    PODOBIEKT(3, MiaraMetryki, TMiaraMetrykiSAD);
    // A reference, unlike the four parts above, and it may be null: the test sets a system with no
    // source object.
    POLE_REF(4, DaneZrodlowe, TObiekt);
    // Signed, so that BezSystemuMetryki (-1) fits beside the codes of real systems.
    POLE(5, TypSystemu, TPoleSmallint);

    QString NazwaEdycjiPolaNr(int nrPola) const override;
    // The numbers come out sorted and without repeats, and letter case does not tell them apart:
    // "B,A,b" is read back as "A,B".
    QString MRN() const;  // all of them, with commas

    // A metric is filled once: these append to what it holds. The system has to be set first, the measure last.
    void UstawDaneZrodloweISystem(TObiekt* daneZrodlowe, int system);
    // The value of `zwolniony` becomes the first number of the measure, so it weighs more in the
    // order than the statuses do. An empty `opis` is accepted.
    void UstawNaglowekMetryki(const TStringList& mrn, int zwolniony, const QString& opis);
    // Takes the values of one attribute together, for example {1, 6} for tasSpecStatECS. tasMRN is
    // refused with an error, because those numbers enter through UstawNaglowekMetryki. A status of
    // another system than the one set is kept and measured, but gets no description.
    void UstawDanaMetryki(TTypAtrybutuSad typAtrybutuSAD, const TArrayOfVariant& wartosci);
    // An empty date is accepted and simply gives no text.
    void UstawStopkeMetryki(TDateTime dataWysylki, TDateTime dataZwolnienia);
    // Packs the values of a status into one number, the first in the upper 16 bits: {1, 6} gives 1
    // * 65536 + 6 = 65542, and {3} gives 3 * 65536 = 196608. It reads what the other methods have
    // set, so a status added afterwards would not be in the measure.
    void UstawMiareMetryki();

    TDanaMetrykiSAD* GetDanaMetrykiSAD(TTypDanejMetrykiSad typDanej);   // none for a status that it lacks
    // Data without a description leave no empty place between the separators. In the test the
    // header adds nothing, the status gives two texts and the footer one date.
    QString DajOpisy(std::initializer_list<TNrGrupyMetrykiSad> grupy);  // with "|" between them
};

class TSADPolaWyliczane : public TObiekt {
    KLASA(TSADPolaWyliczane, TObiekt);
    // The size is a limit that code can ask for at run time, as RozmPolaNr does elsewhere, so
    // changing it also changes where such code cuts a text.
    POLE(0, VizovoID, TPoleString, .rozmiar = 30);
    POLE(1, VizovoOGL, TPoleString, .rozmiar = 30);
    POLE(2, VizovoDTO, TPoleString, .rozmiar = 30);
    POLE(3, VizovoNrPowiad, TPoleString, .rozmiar = 30);
    POLE(4, MRN, TPoleString, .rozmiar = 18);
    POLE(5, MRNECS, TPoleString, .rozmiar = 18);
    POLE(6, StatusWysylkiPWD, TPoleSmallint);
    POLE(7, StatusPWD, TPoleSmallint);
    POLE(8, CzySADZwolniony, TPoleSmallint);
    POLE(9, NrWlasny, TPoleString, .rozmiar = 22);
    PODOBIEKT(10, ListaNrWlasne, TPoleStrList);
    PODOBIEKT(11, ListaMRN, TPoleStrList);
    // Lies among the computed fields, so the metric of a row comes into being with them, when they
    // are first asked for.
    PODOBIEKT(12, MetrykaSAD, TMetrykaSAD);

    void UstawOpcjeList(int nrPola) override;
};

// One declaration as a row of a list.
class TSADWidok : public TObiekt {
    // The field numbers have names such as nrSpecStatCeliny, and GetMaWartosc and UstawNiepuste
    // take them. Code that refers to a field by number should use the name.
    KLASA(TSADWidok, TObiekt);
    POLE(0, Procedura, TPoleString, .rozmiar = 4);
    POLE(1, IlePozycji, TPoleSmallint);
    POLE(2, Kategoria, TPoleSmallint);
    POLE(3, Nadawca, TPoleString, .rozmiar = 50);
    POLE(4, Odbiorca, TPoleString, .rozmiar = 50);
    POLE(5, Zglaszajacy, TPoleString, .rozmiar = 50);
    POLE(6, NrAkt, TPoleString, .rozmiar = 36);
    POLE(7, StatusSADu, TPoleSmallint);
    POLE(8, StatusWysylki, TPoleSmallint);
    POLE(9, StatusNCTS, TPoleSmallint);
    POLE(10, StatusBledow, TPoleSmallint);
    POLE(11, StatusECS, TPoleSmallint);
    POLE(12, StatusBlECS, TPoleSmallint);
    POLE(13, StatusPOD, TPoleSmallint);
    POLE(14, StatusPZC, TPoleSmallint);
    POLE(15, OgolnaWartosc, TPoleDouble);
    POLE(16, Komentarz, TPoleString, .rozmiar = 50);
    POLE(17, UCWyprowadz, TPoleString, .rozmiar = 8);
    POLE(18, DataPrzyjDok, TPoleDate);
    POLE(19, CzasPrzyjDok, TPoleTime);
    POLE(20, DataZgloszenia, TPoleDate);
    POLE(21, CzasZgloszenia, TPoleTime);
    POLE(22, DataDecyzjiUC, TPoleDate);
    POLE(23, CzasDecyzjiUC, TPoleTime);
    POLE(24, DataKoncaObsl, TPoleDate);
    POLE(25, CzasKoncaObsl, TPoleTime);
    POLE(26, UwagiTRO, TPoleString, .rozmiar = 37);
    POLE(27, MasaBrutto, TPoleDouble);
    POLE(28, MasaNetto, TPoleDouble);
    POLE(29, LiczbaOpak, TPoleInteger);
    POLE(30, Dokumenty, TPoleString, .rozmiar = 150);
    POLE(31, Dokumenty2, TPoleString, .rozmiar = 150);
    POLE(32, SumaWartStat, TPoleDouble);
    POLE(33, Podpisany, TPoleString, .rozmiar = 30);
    POLE(34, SumaCla, TPoleDouble);
    POLE(35, SumaVAT, TPoleDouble);
    POLE(36, SumaAkc, TPoleDouble);
    POLE(37, SumaNalCel, TPoleDouble);
    POLE(38, DataSADu, TPoleDateTime);
    POLE(39, VATNaDeklar, TPoleBoolean);
    POLE(40, VATNaDeklarRozlicz, TPoleSmallint);
    POLE(41, VATNaDeklarData, TPoleDateTime);
    POLE(42, KrajPochodzenia, TPoleString, .rozmiar = 33);
    POLE(43, PrzepiszSAD, TPoleSmallint);
    POLE(44, PowDokumenty, TPoleInteger);
    POLE(45, PowDokumIloscZal, TPoleInteger);
    POLE(46, TowarMilitarny, TPoleBoolean);
    POLE(47, GlownyZobowiazany, TPoleString, .rozmiar = 36);
    POLE(48, NrKontenera, TPoleString, .rozmiar = 30);
    POLE(49, OstEdycja, TPoleDateTime);
    POLE(50, IleFaktur, TPoleSmallint);
    PODOBIEKT(51, PolaWyliczane, TSADPolaWyliczane);
    POLE(52, IDSADUE, TPoleInteger);
    POLE(53, DodIDSADu, TPoleString);
    POLE(54, GUIDSADu, TPoleString, .rozmiar = 22);
    POLE(55, TypSADu, TPoleString, .rozmiar = 1);
    POLE(56, PodtypSADu, TPoleString, .rozmiar = 1);
    POLE(57, RodzajSADu, TPoleByte);
    POLE(58, DataDekl, TPoleDateTime);
    POLE(59, GrupujRecznie, TPoleBoolean);
    POLE(60, KrajPrzeznacz, TPoleString, .rozmiar = 2);
    POLE(61, SrodekTransp, TPoleString, .rozmiar = 31);
    POLE(62, Uzytkownik, TPoleString);
    POLE(63, WalutaSADu, TPoleString, .rozmiar = 3);
    POLE(64, Karte3Odebrano, TPoleBoolean);
    POLE(65, DataOdbKarty3, TPoleDateTime);
    POLE(66, IE529, TPoleByte);
    POLE(67, IE599, TPoleByte);
    POLE(68, RozeslImp, TPoleByte);
    POLE(69, Zablokowany, TPoleBoolean);
    POLE(70, POD, TPoleByte);
    POLE(71, PZC, TPoleByte);
    POLE(72, RodzTrans, TPoleString);
    POLE(73, Dekl2, TPoleString, .rozmiar = 1);
    POLE(74, BezPapierVizovo, TPoleBoolean);
    POLE(75, KodKrajuWys, TPoleString, .rozmiar = 2);
    POLE(76, WarDostawy, TPoleString, .rozmiar = 3);
    POLE(77, EAD, TPoleByte);
    POLE(78, IDSADuTranzyt, TPoleInteger);
    POLE(79, UCZgloszenia, TPoleString, .rozmiar = 8);
    POLE(80, Komentarz2, TPoleString, .rozmiar = 50);
    POLE(81, RozeslImpWpis, TPoleByte);
    POLE(82, RozeslECSWpis, TPoleByte);
    POLE(83, StatusCLNT, TPoleByte);
    // Grouping key, equal to IleFaktur in the plain case. A true GrupujRecznie makes it -1, and
    // RodzajSADu 3 makes it -2 even while GrupujRecznie is still true. Like the keys below it is
    // not saved, since reading the source fields builds it again.
    POLE(84, SpecStatGrupow, TPoleInteger, .zapisywane = false);
    // StatusWysylki goes to the upper 16 bits and StatusSADu to the lower: 2 and 3 give 2 * 65536
    // + 3 = 131075. Rows are thus ordered by dispatch first. When both sources are cleared the key
    // becomes empty, not 0.
    POLE(85, SpecStatCeliny, TPoleInteger, .zapisywane = false);
    POLE(86, SpecStatECS, TPoleInteger, .zapisywane = false);
    POLE(87, SpecStatNCTS, TPoleInteger, .zapisywane = false);
    // POD is the upper half here: POD 1 with no StatusPOD gives 65536.
    POLE(88, SpecStatPOD, TPoleInteger, .zapisywane = false);
    POLE(89, SpecStatPZC, TPoleInteger, .zapisywane = false);
    POLE(90, RodzajZglasz, TPoleSmallint);
    POLE(91, WersjaProg, TPoleInteger);
    POLE(92, RozeslIE29, TPoleByte);
    POLE(93, RozeslIE09, TPoleByte);
    POLE(94, RozeslTDT, TPoleByte);
    POLE(95, RozeslTranzWpis, TPoleByte);
    POLE(96, StatusZamkTranzyt, TPoleSmallint);
    POLE(97, MRNEksportStatus, TPoleSmallint);
    POLE(98, WyslanoMRNEkspStat, TPoleBoolean);
    POLE(99, DoPUESC, TPoleBoolean);
    POLE(100, IE509, TPoleByte);
    POLE(101, StatusPlatn, TPoleSmallint);
    POLE(102, PlatnikPlatn, TPoleSmallint);
    POLE(103, NajblTermPlatn, TPoleDate);
    POLE(104, PozostaloDoZapl, TPoleDouble);
    POLE(105, CRN, TPoleString, .rozmiar = 70);
    POLE(106, Zleceniodawca, TPoleString, .rozmiar = 20);
    POLE(107, LokalizacjaTowaru, TPoleString);
    POLE(108, NrDostawy, TPoleString);
    POLE(109, KodOddzialu, TPoleString, .rozmiar = 3);
    POLE(110, ProcAwarNCTS2, TPoleBoolean);
    POLE(111, NryPrzesWOndrav, TPoleString);
    POLE(112, StatusPlatnNoty, TPoleSmallint);
    POLE(113, NajblTerminPlatnNoty, TPoleDateTime);
    POLE(114, PozostaloDoZaplatyNoty, TPoleDouble);
    POLE(115, RozeslUniew, TPoleByte);
    POLE(116, StanAIS, TPoleSmallint);
    POLE(117, StanAISMieszany, TPoleBoolean);
    POLE(118, StatusAIS, TPoleSmallint);
    POLE(119, StanKontyngAIS, TPoleSmallint);
    POLE(120, StanZabezpieczAIS, TPoleSmallint);
    POLE(121, StanICSAIS, TPoleSmallint);
    POLE(122, DoPUESCExt, TPoleSmallint);
    POLE(123, WpisRejPostep, TPoleString);
    POLE(124, IDSADuNiekompl, TPoleInteger);
    POLE(125, IDSADuUzupDlaNiekompl, TPoleInteger);
    POLE(126, DokumPoprz, TPoleString);
    // Left out of what is saved, as the next list is, so a row read from text comes without them.
    PODOBIEKT(127, ListaDodMRN, TPoleStrList, .zapisywane = false);
    PODOBIEKT(128, ListaDodNrWlasne, TPoleStrList, .zapisywane = false);
    POLE(129, PodstawaVAT, TPoleDouble);
    POLE(130, MomentZmianyMiganieSt, TPoleDateTime);
    POLE(131, P50GlownyZobTIN, TPoleString, .rozmiar = 20);
    POLE(132, P50GlownyZobNrSwiadAEO, TPoleString, .rozmiar = 40);
    POLE(133, SADZablokowanyWRPU, TPoleBoolean);
    POLE(134, TypH6H7, TPoleByte);
    POLE(135, Notatki, TPoleString, .rozmiar = 150);
    POLE(136, NryKontenerow, TPoleString);
    POLE(137, NryNadwozia, TPoleString, .etykieta = u"Numery nadwozia");

    // When this makes the object, the view's list fills it: see computed_fields.h. Copying and reading do not ask.
    TSADPolaWyliczane& PolaWyliczane();
    // A path read through the base class, such as "PolaWyliczane.MRN", has to set off the filling
    // too. Callers that know only TObiektBazowy would otherwise see empty computed fields.
    TMiejscePola ObiektIPole(QStringView sciezka, bool tworz = false) override;

    // The candidate numbers are passed in and only the type comes from the row, so the caller
    // decides where they are taken from.
    QString DajMRN(const QString& ogl, const QString& mrn, const QString& mrnECS) const;  // the one for its type
    bool SADImportowyH7() const;

    // Hooks the moment when a field gains or loses its value, which is why setting, reading from
    // text and ZerujDanePol all refresh the keys without a separate call.
    void UstawNiepuste(int nrPola, bool niepuste) override;  // keeps the sort keys SpecStat... up to date
    void UstawOpcjeList(int nrPola) override;
};
