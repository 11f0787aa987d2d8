// Lists of objects as CSV files: a row for each object, a column for each field.
//
//     ZapiszWPlikuCSV(towary, u"towary.csv"_s, {.KtorePola = {TTowar::nrKodCN, u"Skladniki[0].Opis"}});
//     WczytajZPlikuCSV(towary, u"towary.csv"_s, {.KtorePola = {TTowar::nrKodCN}, .KtoreKolumny = {u"KodCN"}});
//
// Fields are given by number, name or path; none means the fields by number.
#pragma once

#include "base/model/lists/lists.h"
#include "base/system/csv_fields.h"

struct TOpcjeZapisuCSV {
    std::vector<TStala> KtorePola = {};
    std::vector<TStala> NazwyKolumn = {};  // texts, or fields by number; none: those of the fields
    char Separator = ';';
    bool ZapiszNaglowek = true;
    TTypKodowaniaCSV TypKodowania = tkcDomyslny;
    bool WszystkiePola = false;                   // without chosen fields: all of the class, not only those in use
    const TFormatSettings* FormatDaty = nullptr;  // none: DefFormatDatyCSV
    bool ZawszeCudzyslow = false;                 // also around plain values, but not around missing ones
    TStream* Strumien = nullptr;                  // to write to instead of the file, which errors still name
};
void ZapiszWPlikuCSV(const TListaBazowa& lista, const QString& nazwaPliku, const TOpcjeZapisuCSV& opcje = {});

struct TOpcjeOdczytuCSV {
    std::vector<TStala> KtorePola = {};
    std::vector<TStala> KtoreKolumny = {};  // for each field the number of its column, or the name; none: in order
    char Separator = ';';
    bool JestNaglowek = true;
    TTypKodowaniaCSV TypKodowania = tkcDomyslny;  // UTF-16 is recognised by its mark
    bool ZglosBrakKol = false;                    // a missing column is an error, otherwise its field stays empty
    const TFormatSettings* FormatDaty = nullptr;
    bool IgnorujCudzyslow = false;
    TStream* Strumien = nullptr;
};

// In place of what the list held. After an error it holds the rows before it.
void WczytajZPlikuCSV(TListaObiektow& lista, const QString& nazwaPliku, const TOpcjeOdczytuCSV& opcje = {});
