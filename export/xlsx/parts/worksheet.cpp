#include "export/xlsx/parts/worksheet.h"
#include "base/core/number_text.h"
#include "export/xlsx/parts/part_xml.h"
#include <QScopeGuard>

// None of these classes is registered: no message names them.
KLASA_DEF(TDimension);
KLASA_DEF(TShViewsShViewSelect);
KLASA_DEF(TSheetViewsSheetView);
KLASA_DEF(TSheetViews);
KLASA_DEF(TSheetFormatPr);
KLASA_DEF(TColsCol);
LISTA_DEF(TListaColsCol);
KLASA_DEF(TCols);
LISTA_DEF(TListaDimension);
KLASA_DEF(TMergeCells);
KLASA_DEF(TPhoneticPr);
KLASA_DEF(TPageMargins);
KLASA_DEF(THeaderFooter);
KLASA_DEF(TWorksheet);
LISTA_DEF(TListaWorksheet);

// ---- Ranges

void TDimension::WpiszZakres(const TBlokKomorek& zakres) {
    Set_ref(Format(u"%s%d:%s%d",
        {NazwaKolumnyExcela(zakres.KolOd), zakres.WierszOd, NazwaKolumnyExcela(zakres.KolDo), zakres.WierszDo}));
    FZakres = zakres;
}

static std::pair<int, int> KolumnaIWiersz(QStringView adres) {
    const auto cyfry = std::ranges::find_if(adres, [](QChar znak) { return znak < u'A' || znak > u'Z'; });
    return {NumerKolumnyExcela({adres.begin(), cyfry}), StrToInt({cyfry, adres.end()})};
}

const TBlokKomorek& TDimension::DajZakres() const {
    if (!FZakres) {
        const auto [kolOd, wierszOd] = KolumnaIWiersz(_ref().section(u':', 0, 0));
        const auto [kolDo, wierszDo] = KolumnaIWiersz(_ref().section(u':', 1));
        FZakres = {kolOd, wierszOd, kolDo, wierszDo};
    }
    return *FZakres;
}

void TDimension::UstawNiepuste(int nrPola, bool niepuste) {
    TObiekt::UstawNiepuste(nrPola, niepuste);
    FZakres.reset();
}

void TDimension::ZerujDane() {
    TObiekt::ZerujDane();
    FZakres.reset();
}

const TBlokKomorek* TMergeCells::DajPolaczona(int kolumna, int wiersz) const {
    if (!mergeCellLubNic()) return nullptr;
    for (const TDimension& polaczone : *mergeCellLubNic())
        if (ZakresyKomorekNachodza(polaczone.DajZakres(), {kolumna, wiersz, kolumna, wiersz}))
            return &polaczone.DajZakres();
    return nullptr;
}

TBlokKomorek TMergeCells::Polacz(TBlokKomorek zakres) {
    TListaDimension& lista = mergeCell();
    if (lista.GetIleObiektow() != FIlePolaczonych) FOstatniWiersz = std::numeric_limits<int>::max();
    // Blocks mostly come in the order of their rows, and one below all others needs no search.
    // A block that has grown may reach one that it did not reach before.
    for (int nr = lista.GetIleObiektow() - 1; nr >= 0 && zakres.WierszOd <= FOstatniWiersz; --nr) {
        const TBlokKomorek inny = lista[nr]->DajZakres();
        if (!ZakresyKomorekNachodza(zakres, inny)) continue;
        zakres = {std::min(zakres.KolOd, inny.KolOd), std::min(zakres.WierszOd, inny.WierszOd),
            std::max(zakres.KolDo, inny.KolDo), std::max(zakres.WierszDo, inny.WierszDo)};
        lista.UsunObiekt(nr);
        nr = lista.GetIleObiektow();
    }
    lista.Dodaj().WpiszZakres(zakres);
    FIlePolaczonych = lista.GetIleObiektow();
    FOstatniWiersz = std::max(FOstatniWiersz, zakres.WierszDo);
    Setcount(FIlePolaczonych);
    return zakres;
}

// ---- Reading

QString TWorksheet::AliasXMLPolaNr(int nrPola) const {
    return nrPola == -1 ? u"worksheet"_s : TObiekt::AliasXMLPolaNr(nrPola);
}

std::unique_ptr<TStream> OtworzCzescXLSX(const QString& nazwaPliku) {
    try {
        return std::make_unique<TFileStream>(nazwaPliku, fmOpenRead);
    } catch (const EFOpenError& blad) {
        throw EFCreateError(Format(u"Błąd otwarcia pliku %s:\r%s", {nazwaPliku, blad.Message}));
    }
}

void TWorksheet::WczytajZPlikuXML(const QString& nazwaPliku, const TOpcjeOdczytuXML& opcje, TStream* strumien) {
    const bool wierszowo = opcje.TypZapisu == tzxWierszowy;
    if (wierszowo && strumien) ZglosBlad(u"Błędne wywołanie"_s);
    std::unique_ptr<TStream> plik = strumien ? nullptr : OtworzCzescXLSX(nazwaPliku);
    const QScopeGuard zachowaj([&] {
        if (wierszowo) PrzejmijPlik(std::move(plik));
    });
    TOdczytywaczXML odczytywacz(strumien ? *strumien : *plik);
    odczytywacz.TypZapisuXML = opcje.TypZapisu;
    odczytywacz.KodowanieXML = opcje.TypKodowania;
    odczytywacz.OnBlednyUTF8 = opcje.OnBlednyUTF8;
    odczytywacz.WczytajObiekt(*this);
}

void TWorksheet::PrzejmijPlik(std::unique_ptr<TStream> plik) { FPlikDanych = std::move(plik); }

void TWorksheet::WczytajWiersz(TSheetDataRow& wiersz) {
    if (!FPlikDanych) ZglosBladFmt(u"Brak pliku arkusza w %s", {DajSciezkeDoSiebie()});
    if (wiersz.PozWPliku() == 0) return;  // it is not from the file
    wiersz.ZwolnijPamiecCelek();
    FPlikDanych->SetPosition(wiersz.PozWPliku());
    TOdczytywaczXML odczytywacz(*FPlikDanych);
    wiersz.WykonajOdczytXML(odczytywacz, "row");
}

void TWorksheet::ZerujDane() {
    TObiekt::ZerujDane();
    FPlikDanych.reset();
}

// ---- Before writing

void TWorksheet::UsunPusteWiersze() {
    TListaSheetDataRow& wiersze = sheetData().row();
    wiersze.UsunObiektyWgFun([&](int nr) { return !wiersze[nr]->GetMaWartosc(TSheetDataRow::nrc); });
}

void TWorksheet::ZaktualizujDane() {
    UsunPusteWiersze();
    const TListaSheetDataRow& wiersze = sheetData().row();
    if (wiersze.ListaPusta()) return dimension().ZerujDane();
    TBlokKomorek zakres = {wiersze[0]->KolumnaCelki(0), wiersze[0]->r(), 0, 0};
    for (TSheetDataRow& wiersz : wiersze) {
        zakres.KolOd = std::min(zakres.KolOd, wiersz.KolumnaCelki(0));
        zakres.KolDo = std::max(zakres.KolDo, wiersz.KolumnaCelki(wiersz.c().IleCelek() - 1));
        zakres.WierszDo = wiersz.r();
    }
    dimension().WpiszZakres(zakres);
}

void TWorksheet::UzupelnijDane() {
    if (!xmlns().isEmpty()) return;
    Setxmlns(PrzestrzenArkuszy());
    Setr(PrzestrzenRelacji());
}

// ---- Columns: ranges in their order, which do not overlap

static int PierwszyNieWczesniejszy(const TListaColsCol& zakresy, int kolumna) {
    int nr = 0;
    while (nr < zakresy.GetIleObiektow() && zakresy[nr]->max() < kolumna)
        ++nr;
    return nr;
}

TColsCol* TWorksheet::DajDaneKolumny(int kolumna) {
    if (!GetMaWartosc(nrcols)) return nullptr;
    TColsCol* zakres = cols().col()[PierwszyNieWczesniejszy(cols().col(), kolumna)];
    return zakres && zakres->min() <= kolumna ? zakres : nullptr;
}

// Takes the column out of the range at this place, and gives the place for an entry of its own.
static int WytnijKolumne(TListaColsCol& zakresy, int nr, int kolumna) {
    TColsCol& zakres = *zakresy[nr];
    if (kolumna == zakres.min()) {
        zakres.Setmin(kolumna + 1);
        return nr;
    }
    if (kolumna < zakres.max()) static_cast<TColsCol&>(zakresy.DopiszObiekt(zakres, nr + 1)).Setmin(kolumna + 1);
    zakres.Setmax(kolumna - 1);
    return nr + 1;
}

void TWorksheet::WpiszDaneKolumny(int kolumna, int nrPola, const QString& wartosc) {
    TListaColsCol& zakresy = cols().col();
    TColsCol* dane = DajDaneKolumny(kolumna);
    if (dane && dane->GetTekstowo(nrPola) == wartosc) return;
    if (!dane || dane->min() != dane->max()) {
        const int nr = PierwszyNieWczesniejszy(zakresy, kolumna);
        dane = &zakresy.Dodaj(dane ? WytnijKolumne(zakresy, nr, kolumna) : nr);
        dane->Setmin(kolumna);
        dane->Setmax(kolumna);
    }
    dane->SetTekstowo(nrPola, wartosc);
    if (nrPola == TColsCol::nrwidth) dane->SetcustomWidth(wartosc.isEmpty() ? QString() : u"1"_s);
}

void TWorksheet::WpiszStylKolGdyBrak(int kolumna, TSheetDataRowC& celka) {
    const TColsCol* dane = celka.MaStyl() ? nullptr : DajDaneKolumny(kolumna);
    if (dane && dane->GetMaWartosc(TColsCol::nrstyle)) celka.Sets(dane->style());
}
