// Entries of a register of simplified procedures, and the filter by which they are read.
#pragma once

#include "base/core/events.h"
#include "base/model/lists/lists.h"
#include "base/model/lists/text_list_field.h"
#include "base/records/view_data.h"
#include "customs/declaration/records/computed_fields.h"

// Forward declarations are enough for the sub-objects here. Code that works with their contents
// includes the full headers, as register_entries.cpp does.
class TListaBledowPozycji;
class TRejDodDaneWpisu;
class TRejRejestr;
class TRejWpisPolaWyliczane;
class TSADUE;

// One entry of a declaration in a register. It holds two separate numberings, one of entries and
// one of goods positions, and both are needed to build the number of a set.
class TRejWpisRejestru : public TObiekt {
    KLASA(TRejWpisRejestru, TObiekt);
    POLE(0, IDWpisu, TPoleInteger);
    POLE(1, IDRejestru, TPoleInteger);
    POLE(2, IDSADU, TPoleInteger);
    POLE(3, IDSADuUzup, TPoleInteger);
    POLE(4, DataDekl, TPoleDate);
    POLE(5, DoECS, TPoleBoolean);
    POLE(6, LPWpisu, TPoleInteger);
    // First and last entry number, both inclusive; they are equal when the entry takes a single
    // number.
    POLE(7, NrPoczWpisu, TPoleInteger);
    POLE(8, NrKonWpisu, TPoleInteger);
    // Number of the first goods position. The last one is not stored but derived as NrPoczWgTow +
    // IlePozycji - 1, so a change of IlePozycji also changes the range shown.
    POLE(9, NrPoczWgTow, TPoleInteger);
    POLE(10, DataWpisu, TPoleDate);
    POLE(11, TypWpisu, TPoleSmallint);
    POLE(12, WersjaWpisu, TPoleSmallint);
    POLE(13, Wpisujacy, TPoleString, .rozmiar = 25);
    POLE(14, Podpisany, TPoleString);
    POLE(15, TypSADu, TPoleString, .rozmiar = 1);
    POLE(16, TypDodSADu, TPoleByte);
    // Sixteen bits wide; `OdczytajDaneZSADu` narrows the declaration's count to fit.
    POLE(17, IlePozycji, TPoleSmallint);
    POLE(18, OgolnaWartosc, TPoleDouble);
    POLE(19, WalutaSADu, TPoleString, .rozmiar = 3);
    PODOBIEKT(20, Uwagi, TPoleStrList, .rozmiar = 1);
    // The size is also the limit passed when the firm is described, so changing it changes where
    // long names are cut.
    POLE(21, Nadawca, TPoleString, .rozmiar = 50);
    POLE(22, Odbiorca, TPoleString, .rozmiar = 50);
    POLE(23, OperacjaUdana, TPoleBoolean, .zapisywane = false);
    POLE(24, SaPoprawki, TPoleBoolean);
    POLE(25, NazwaRejestru, TPoleString);
    // Positions per set, which decides where each set's range starts. Older entries may lack it,
    // and the number is then built with 99 per set.
    POLE(26, LiczbaPozWZest, TPoleSmallint);
    // Created on first use and filled at that moment by the handler of the list. Later reads
    // return the stored values without a new calculation.
    PODOBIEKT(27, PolaWyliczane, TRejWpisPolaWyliczane);
    POLE(28, RozeslWpisu, TPoleSmallint);
    // Excluded from saving, like OperacjaUdana, so it does not travel with the entry's text.
    PODOBIEKT(29, SADWpisu, TSADUE, .zapisywane = false);
    POLE(30, KodKrajuWys, TPoleString, .rozmiar = 2);
    POLE(31, KodOddzSADu, TPoleString, .rozmiar = 3);
    POLE(32, WersjaProg, TPoleInteger);
    PODOBIEKT(33, DodDaneWpisu, TRejDodDaneWpisu);
    POLE(34, NrDostawy, TPoleString);
    POLE(35, DoPUESC, TPoleBoolean);
    POLE(36, IDSADuUzupPrzedAnul, TPoleInteger);
    POLE(37, RejPomocniczy, TPoleBoolean);

    void OdczytajDaneZSADu(TSADUE& sad);
    QString DajNrWpisu(bool numWgSADow) const;  // as lists show it
    // Not const, because the first call may create the sub-object and run the calculation. Only
    // the value 1 counts as yes.
    bool JestZwolniony();                       // has the computed fields filled
    // Zero means no declaration. With IDSADuUzup 0 and IDSADuUzupPrzedAnul 57 the result is 57;
    // with both 0 it is 0.
    int IDSADuUzupDoPodgladu() const { return IDSADuUzup() != 0 ? IDSADuUzup() : IDSADuUzupPrzedAnul(); }
    std::unique_ptr<TRejWpisRejestru> KlonujObiekt() const { return Klonuj(*this); }

    // Paths into the computed fields create their object even when `tworz` is false, so a read can
    // change the entry.
    TMiejscePola ObiektIPole(QStringView sciezka, bool tworz = false) override;
    // Reacts to PolaWyliczane alone and starts its calculation.
    void UstawOpcjeList(int nrPola) override;
};

// Besides holding the entries, the list is the source of their computed fields: it carries the
// handler and the switch that blocks it. An entry should be reached through its list when those
// fields are wanted.
class TRejListaWpisow : public TListaTyp<TRejWpisRejestru>, public TZrodloPolWyliczanych {
    LISTA(TRejListaWpisow);

    TRejWpisRejestru& DodajWpisRej(int gdzie = NaKoniec) { return Dodaj(gdzie); }
    TRejWpisRejestru* WpisyRej(int nr) const { return (*this)[nr]; }
    // Compares IDSADU and not the entry's own identifier. The pointer leads to the entry inside
    // the list, so it must not outlive it, and it is null when nothing matches.
    TRejWpisRejestru* DajWpisWgIDSADu(int idSADu) const;  // the first one, or none
};

// Values that the entry does not get from `OdczytajDaneZSADu`; they are supplied by the handler
// `OnPolaWyliczane`. If the calculation is blocked they stay empty.
class TRejWpisPolaWyliczane : public TObiekt {
    KLASA(TRejWpisPolaWyliczane, TObiekt);
    POLE(0, VizovoNrSADu, TPoleString, .rozmiar = 255);
    POLE(1, VizovoNrPowiad, TPoleString, .rozmiar = 100);
    POLE(2, VizovoDataPowiad, TPoleDateTime);
    POLE(3, VizovoNrPotwier, TPoleString, .rozmiar = 100);
    POLE(4, VizovoDataPotwier, TPoleDateTime);
    POLE(5, SumaCla, TPoleDouble);
    POLE(6, SumaVat, TPoleDouble);
    POLE(7, SumaAkc, TPoleDouble);
    POLE(8, MRNTranz, TPoleString, .rozmiar = 100);
    POLE(9, OGLUzup, TPoleString, .rozmiar = 100);
    POLE(10, NryWpisu, TPoleString, .rozmiar = 15);
    POLE(11, NryWgTow, TPoleString, .rozmiar = 15);
    POLE(12, ProcSADu, TPoleString, .rozmiar = 4);
    POLE(13, SrodekTransp, TPoleString, .rozmiar = 31);
    POLE(14, DataZwolTranz, TPoleDateTime);
    POLE(15, RodzTransakcji, TPoleString);
    // A byte and not a boolean, so test it for 1 as `JestZwolniony` does, not for being other than
    // zero.
    POLE(16, CzySADZwolniony, TPoleByte);
    POLE(17, StatusPlatnNoty, TPoleSmallint);
    POLE(18, SumaPodstawVAT, TPoleDouble);
    POLE(19, NajblTerminPlatnNoty, TPoleDateTime);
};

class TRejDodDaneWpisu : public TObiekt {
    KLASA(TRejDodDaneWpisu, TObiekt);
    PODOBIEKT(0, BledySADu, TListaBledowPozycji);
};

class TRejGdzieWpisySADu : public TObiekt {
    KLASA(TRejGdzieWpisySADu, TObiekt);
    POLE(0, IDFirmyRej, TPoleInteger);
    PODOBIEKT(1, WpisySADu, TRejListaWpisow);
};

// Adds the criteria of registers to the general filter. Those that are set travel to the host in
// the request of `Wczytaj`.
class TDaneFiltraRejWpis : public TQVDaneFiltraBazowe {
    KLASA(TDaneFiltraRejWpis, TQVDaneFiltraBazowe);
    POLE(17, IdRejestr, TPoleInteger);
    POLE(18, IdSAD, TPoleInteger);
    POLE(19, IDSADUzup, TPoleInteger);
    POLE(20, PelnyOpis, TPoleBoolean);
    POLE(21, TypOd, TPoleSmallint);
    POLE(22, TypDo, TPoleSmallint);
    POLE(23, MaxNum, TPoleBoolean);
    POLE(24, TypSAD, TPoleString);
    POLE(25, DataWpisOd, TPoleDateTime);
    POLE(26, DataWpisDo, TPoleDateTime);
    POLE(27, DoSADuUzup, TPoleBoolean);
    POLE(28, LPOd, TPoleInteger);
    POLE(29, LPDo, TPoleInteger);
    POLE(30, DataWpisOkres, TPoleSmallint);
    POLE(31, PelnyDostep, TPoleBoolean);
    POLE(32, NrWpisOd, TPoleInteger);
    POLE(33, NrWpisDo, TPoleInteger);
    POLE(34, NrTowarOd, TPoleInteger);
    POLE(35, NrTowarDo, TPoleInteger);
    POLE(36, UwzglPrzedBlokada, TPoleBoolean);
    POLE(37, Nadawca, TPoleString);
    POLE(38, Odbiorca, TPoleString);
    POLE(39, KodDokSAD, TPoleString);
    POLE(40, ProcSADu, TPoleString);
    POLE(41, KodOddzSADu, TPoleString);
    POLE(42, TylkoUzyt, TPoleBoolean);
    POLE(43, Uzytkownik, TPoleString);

    // Highest register identifier first, and within a register the highest LPWpisu first.
    void UstawDefSortowanie() override;
    // Lets the costlier calculation be requested only when a column path starts with
    // "PolaWyliczane."; naming the whole object does not count.
    bool CzyWczytacPolaCalc() const;  // whether a computed field is among the columns
};

// Gathers the entry, the register, the declaration and the flag that
// `MoznaZapisacDaneSADuWgWpisuWRej` takes as separate arguments.
class TDaneMoznaZapisacDaneSADuWgWpisuWRej : public TObiekt {
    KLASA(TDaneMoznaZapisacDaneSADuWgWpisuWRej, TObiekt);
    PODOBIEKT(0, Rejestr, TRejRejestr);
    PODOBIEKT(1, SAD, TSADUE);
    POLE(2, SprawdzFirme, TPoleBoolean);
    PODOBIEKT(3, WpisRej, TRejWpisRejestru);
};

// Pairs a yes or no with a text, the same two things that the method gives back as its result and
// in `coNiezgodne`.
class TDaneWynikMoznaZapisacDaneSADuWgWpisuWRej : public TObiekt {
    KLASA(TDaneWynikMoznaZapisacDaneSADuWgWpisuWRej, TObiekt);
    POLE(0, Wynik, TPoleBoolean);
    POLE(1, Bledy, TPoleString);
};
