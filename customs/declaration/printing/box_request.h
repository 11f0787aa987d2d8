// What the tables of printed boxes share: a request for one box, and the ways to write its text. For this folder only.
#pragma once

#include "base/text/numbers.h"
#include "base/text/text_changes.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/positions/position_reading.h"
#include "customs/declaration/sets/set.h"
#include <QStringList>

struct TPytanieOPole {
    TPytanieOPole(TWydrukSADu& wydruk, int nrPozSADu, int nrPola, int nrPodpola, QChar znakPola, bool naEkran);

    TWydrukSADu& Wydruk;
    TSADUE& SAD;
    const TSADKontekst& Kontekst;
    const TSADPozycjaSADu& Pozycja;  // an empty one when the request names none
    const int NrPozycji;             // from 1
    const int NrPola;
    const int Podpole;
    const QChar Litera;
    const bool NaEkran;
    const int NrZestawu;  // these two count from 0
    const int NrWZestawie;

    bool JestPozycja() const { return NrPozycji >= 1; }
    const TSADZestawSAD& Zestaw() const { return LubPusty(SAD.ZestawySADu()[NrZestawu]); }
    const TSADDanePozycjaAIS& DaneAISPozycji() const;
    int IleWZestawie() const { return SAD.IlePozWZestawie(NrZestawu); }

    bool BezDruku() const { return !NaEkran && Wydruk.BezDruku(NrPola); }  // the paper does not show what is edited
    bool DrukujWyliczone() const;                                          // the same, unless the duties are asked for

    // The line that is asked for.
    QString Linia(const TObiekt& obiekt, int nrPola) const { return obiekt.GetLiniaPola(nrPola, Podpole); }
    template<class T> QString Tresc(const T* obiekt) const {
        return obiekt ? Linia(*obiekt, T::nrTrescDoDruku) : QString();
    }
    QString Jedno(std::initializer_list<QString> podpola) const;

    QString TekstMasy(const TObiekt& obiekt, int nrPola, bool netto = false) const;  // empty without a value
    // This sheet (part 1) and the number of sheets (part 2) of a set that has several positions.
    QString NumerArkusza(int podpole, int pozycjiNaArkuszu = 3) const;

    QString TekstSAD(int nrPola) const { return Wydruk.DaneDrukuPola(NrPozycji, nrPola, Podpole, Litera, NaEkran); }
    QString TekstSAD() const { return TekstSAD(NrPola); }
};

struct TPoleDruku {
    int NrPola;
    QString (*Tekst)(const TPytanieOPole&);
};
using TPolaDruku = std::span<const TPoleDruku>;

// Empty for a box that the table lacks, and for a position beyond the last one.
QString TekstPolaDruku(TPolaDruku pola, const TPytanieOPole& pytanie);

// The declaration's own form.
TPolaDruku PolaNaglowkaSADu();  // 1 to 30, 48 to 54
TPolaDruku PolaPozycjiSADu();   // 31 to 47, 60, 61
TPolaDruku PolaUrzedoweSADu();  // 80, and A to D

// ---- Sheets. The first holds one position of a set; the hundreds of a box's code choose one on the others.
constexpr int MnoznikKolumny = 100;
int PozycjaNaArkuszu(
    const TSADUE& sad, int nrZestawu, int nrDokum, int kolumna, int kolumnNaArkuszu);  // 0: beyond the set
QString Krzyzyki(int ile);  // "XX  XX": they cross out the box of a position that is not there

// ---- Texts.
inline QString TekstGdy(bool warunek, const QString& tekst) { return warunek ? tekst : QString(); }
inline QString TekstKwoty(double kwota, int szerokosc, QStringView wzor) {
    return FormatujLiczbeZSeparatorem(wzor, szerokosc, u',', kwota);
}
QString TekstKwoty(const TObiekt& obiekt, int nrPola, int szerokosc, QStringView wzor);  // empty without a value
const TSADDokumPoprz* OstatniWpisDoRejestru(const TSADPozycjaSADu& pozycja);
