// The cells of a spreadsheet: finding, reading, writing, merging and copying them.
#include "base/core/value_texts.h"
#include "export/xlsx/spreadsheet.h"
#include <cmath>

// ---- Finding

TSheetDataRow* TArkuszXLSX::ZnajdzWiersz(int nrLinii) {
    TWorksheet* arkusz = ZnajdzArkusz();
    return arkusz ? ZnajdzWiersz(*arkusz, nrLinii) : nullptr;
}

TSheetDataRow* TArkuszXLSX::ZnajdzWiersz(TWorksheet& arkusz, int nrLinii) {
    const TListaSheetDataRow& wiersze = arkusz.sheetData().row();
    if (!wiersze[FGdzieRow] || wiersze[FGdzieRow]->r() != nrLinii) {
        const TZnalezione miejsce = wiersze.WyszukajWiersz(nrLinii);
        FGdzieRow = miejsce.Gdzie;
        if (!miejsce) return nullptr;
    }
    TSheetDataRow* wiersz = wiersze[FGdzieRow];
    if (Wierszowo() && wiersz != RefOstUzywWiersz()) {
        if (RefOstUzywWiersz()) RefOstUzywWiersz()->ZwolnijPamiecCelek();
        SetRefOstUzywWiersz(wiersz);
        arkusz.WczytajWiersz(*wiersz);
        if (DniOd1904()) PrzesunDatyWiersza(*wiersz, DniDo1904);
    }
    return wiersz;
}

TSheetDataRow& TArkuszXLSX::DajWiersz(TWorksheet& arkusz, int nrLinii) {
    if (TSheetDataRow* wiersz = ZnajdzWiersz(arkusz, nrLinii)) return *wiersz;
    if (nrLinii < 1) ZglosBladFmt(u"błędny numer linii = %d", {nrLinii});
    TListaSheetDataRow& wiersze = arkusz.sheetData().row();
    TSheetDataRow& wiersz = wiersze.Dodaj(FGdzieRow);
    wiersz.Setr(nrLinii);
    // A new last row is mostly as long as the one before it. Others get no room in advance: many of them behind one
    // long row would each take as much.
    if (FGdzieRow > 0 && !wiersze[FGdzieRow + 1]) wiersz.c().Rezerwuj(wiersze[FGdzieRow - 1]->c().IleCelek());
    return wiersz;
}

TSheetDataRowC* TArkuszXLSX::ZnajdzCelke(int kolumna, int nrLinii) {
    TWorksheet* arkusz = ScaloneCzytajZPierwszej ? ZnajdzArkusz() : nullptr;
    const TBlokKomorek* polaczone = arkusz ? arkusz->mergeCells().DajPolaczona(kolumna, nrLinii) : nullptr;
    FKolumnaCelki = polaczone ? polaczone->KolOd : kolumna;
    FLiniaCelki = polaczone ? polaczone->WierszOd : nrLinii;
    TSheetDataRow* wiersz = ZnajdzWiersz(FLiniaCelki);
    return wiersz ? wiersz->ZnajdzCelke(FKolumnaCelki) : nullptr;
}

TSheetDataRowC& TArkuszXLSX::DajCelke(TWorksheet& arkusz, int kolumna, int nrLinii) {
    FKolumnaCelki = kolumna;
    FLiniaCelki = nrLinii;
    return DajWiersz(arkusz, nrLinii).DajCelke(kolumna);
}

void TArkuszXLSX::UsunCelke(int kolumna, int nrLinii) {
    if (TSheetDataRow* wiersz = ZnajdzWiersz(nrLinii)) wiersz->UsunCelke(kolumna);
}

// ---- Reading

QString TArkuszXLSX::DajTekstCelki(const TSheetDataRowC* celka, bool surowy) {
    if (!celka) return {};
    const int styl = celka->s();  // the handler may read other rows, which frees this one
    QString tekst;
    if (celka->t() == CelkaTekstu) {
        tekst = xl().sharedStrings().DajTekstWspolny(celka->v());
    } else if (celka->t() == CelkaBledu && OnNDValue) {
        OnNDValue(*this, NazwaKolumnyExcela(celka->Kolumna), tekst);
    } else {
        tekst = celka->Tekst();
    }
    if (surowy || styl == 0 || tekst.isEmpty()) return tekst;
    return FormatyCelek().DajFormatCelki(styl, xl().styles()).Formatuj(tekst, FormatSettings);
}

QString TArkuszXLSX::CelkaXY(QStringView kolumna, int nrLinii) {
    return DajTekstCelki(ZnajdzCelke(NumerKolumnyExcela(kolumna), nrLinii), false);
}

QString TArkuszXLSX::GetCelkaSurowaXY(QStringView kolumna, int nrLinii) {
    return DajTekstCelki(ZnajdzCelke(NumerKolumnyExcela(kolumna), nrLinii), true);
}

QString TArkuszXLSX::CelkaTxt(QStringView kolumna) { return CelkaXY(kolumna, FNrLinii); }

QString TArkuszXLSX::CelkaWide(QStringView kolumna) {
    const TSheetDataRowC* celka = ZnajdzCelke(NumerKolumnyExcela(kolumna), FNrLinii);
    return celka && celka->t() != CelkaTekstu ? celka->Tekst() : DajTekstCelki(celka, true);
}

TVariant TArkuszXLSX::CelkaInt(QStringView kolumna) {
    const QString tekst = CelkaTxt(kolumna);
    if (tekst.isEmpty()) return TVariant::Null();
    if (const auto calkowita = TryStrToInt64(tekst)) return *calkowita;
    const double liczba = TekstNaFloat(tekst);
    return liczba == std::trunc(liczba) && std::abs(liczba) < 0x1p63 ? qint64(liczba) : StrToInt64(tekst);
}

TVariant TArkuszXLSX::CelkaFlo(QStringView kolumna) {
    const QString tekst = GetCelkaSurowaXY(kolumna, FNrLinii);
    return tekst.isEmpty() ? TVariant::Null() : TekstNaFloat(tekst);
}

TVariant TArkuszXLSX::CelkaVar(QStringView kolumna) {
    const TSheetDataRowC* celka = ZnajdzCelke(NumerKolumnyExcela(kolumna), FNrLinii);
    if (!celka) return TVariant::Null();
    if (celka->t() == CelkaTekstu || celka->t() == CelkaTekstuFormuly || celka->t() == CelkaWlasnegoTekstu)
        return DajTekstCelki(celka, true);
    const std::optional<double> liczba = celka->Pusta() ? std::nullopt : ProbujTekstNaDouble(celka->v());
    return liczba ? *liczba : TVariant::Null();
}

QString TArkuszXLSX::GetCelkaVarJakoTekst(QStringView kolumna) { return CelkaVar(kolumna).JakoTekst(); }

int TArkuszXLSX::StylCelkiXY(QStringView kolumna, int nrLinii) {
    const TSheetDataRowC* celka = ZnajdzCelke(NumerKolumnyExcela(kolumna), nrLinii);
    return celka ? celka->s() : 0;
}

// ---- Writing

TSheetDataRowC& TArkuszXLSX::WpiszWartoscCelki(int kolumna, int nrLinii, const TWartoscCelki& wartosc) {
    TWorksheet& arkusz = DajArkusz();
    TSheetDataRowC& celka = DajCelke(arkusz, kolumna, nrLinii);
    celka.UstawWartosc(wartosc);
    arkusz.WpiszStylKolGdyBrak(kolumna, celka);
    return celka;
}

void TArkuszXLSX::SetCelkaXY(QStringView kolumna, int nrLinii, const QString& tekst) {
    const int numer = NumerKolumnyExcela(kolumna);
    if (tekst.isEmpty()) return UsunCelke(numer, nrLinii);
    WpiszWartoscCelki(numer, nrLinii, TIndeksTekstu{xl().sharedStrings().DajIndeksTekstu(tekst)});
}

void TArkuszXLSX::SetCelkaTxt(QStringView kolumna, const QString& tekst) { SetCelkaXY(kolumna, FNrLinii, tekst); }
void TArkuszXLSX::SetCelkaWide(QStringView kolumna, const QString& tekst) { SetCelkaTxt(kolumna, tekst); }

void TArkuszXLSX::SetCelkaInt(QStringView kolumna, const TVariant& wartosc) {
    if (wartosc.Pusty()) return UsunCelke(NumerKolumnyExcela(kolumna), FNrLinii);
    WpiszWartoscCelki(NumerKolumnyExcela(kolumna), FNrLinii, wartosc.JakoInt64());
}

void TArkuszXLSX::SetCelkaFlo(QStringView kolumna, const TVariant& wartosc) {
    if (wartosc.Pusty()) return UsunCelke(NumerKolumnyExcela(kolumna), FNrLinii);
    const double liczba = wartosc.JakoDouble();
    if (!std::isfinite(liczba))
        return SetCelkaTxt(kolumna, FloatNaTekst(liczba));  // as a number it would spoil the file
    WpiszWartoscCelki(NumerKolumnyExcela(kolumna), FNrLinii, liczba);
}

void TArkuszXLSX::SetCelkaVar(QStringView kolumna, const TVariant& wartosc) {
    const TVariant& cel = wartosc.Cel();
    if (cel.Tekstowy()) return SetCelkaTxt(kolumna, cel.JakoTekst());
    if (cel.Typ() == varBoolean) return SetCelkaTxt(kolumna, BooleanNaZnak(cel.JakoBoolean()));
    SetCelkaFlo(kolumna, cel);
}

void TArkuszXLSX::WpiszTresc(QStringView kolumna, const TListaExcelRun* tresc, int styl) {
    const int numer = NumerKolumnyExcela(kolumna);
    if (!tresc || tresc->ListaPusta()) return UsunCelke(numer, FNrLinii);
    const TIndeksTekstu indeks = {xl().sharedStrings().DajIndeksTresci(*tresc)};
    TSheetDataRowC& celka = WpiszWartoscCelki(numer, FNrLinii, indeks);
    if (styl >= 0) celka.Sets(styl);
}

void TArkuszXLSX::SetStylCelkiXY(QStringView kolumna, int nrLinii, int styl) {
    DajCelke(DajArkusz(), NumerKolumnyExcela(kolumna), nrLinii).Sets(styl);
}

// ---- Blocks

template<class TFunkcja> static void DlaZakresu(const TBlokKomorek& zakres, TFunkcja funkcja) {
    for (int wiersz = zakres.WierszOd; wiersz <= zakres.WierszDo; ++wiersz)
        for (int kolumna = zakres.KolOd; kolumna <= zakres.KolDo; ++kolumna)
            funkcja(kolumna, wiersz);
}

void TArkuszXLSX::WpiszStylCelki(int styl, QStringView kolOd, int wierszOd, QStringView kolDo, int wierszDo) {
    DlaZakresu({NumerKolumnyExcela(kolOd), wierszOd, NumerKolumnyExcela(kolDo), wierszDo},
        [&](int kolumna, int wiersz) { DajCelke(DajArkusz(), kolumna, wiersz).Sets(styl); });
}

void TArkuszXLSX::PolaczCelki(QStringView kolOd, int wierszOd, QStringView kolDo, int wierszDo) {
    // The columns may come in either order, but other programs refuse a range that runs backwards.
    const auto [pierwsza, ostatnia] = std::minmax({NumerKolumnyExcela(kolOd), NumerKolumnyExcela(kolDo)});
    if (wierszDo < wierszOd || (pierwsza == ostatnia && wierszOd == wierszDo)) return;
    TWorksheet& arkusz = DajArkusz();
    const TBlokKomorek zakres = arkusz.mergeCells().Polacz({pierwsza, wierszOd, ostatnia, wierszDo});
    const TSheetDataRowC& glowna = DajCelke(arkusz, zakres.KolOd, zakres.WierszOd);
    const bool maStyl = glowna.MaStyl();
    const int styl = glowna.s();
    // The block may have grown over one from a file, which can be as large as the sheet.
    constexpr double NajwiecejNowychCelek = 1 << 20;
    if (maStyl
        && (1.0 + zakres.KolDo - zakres.KolOd) * (1.0 + zakres.WierszDo - zakres.WierszOd) <= NajwiecejNowychCelek)
        DlaZakresu(zakres, [&](int kolumna, int nrLinii) { DajCelke(arkusz, kolumna, nrLinii); });
    const TListaSheetDataRow& wiersze = arkusz.sheetData().row();
    for (int nr = wiersze.WyszukajWiersz(zakres.WierszOd).Gdzie; wiersze[nr] && wiersze[nr]->r() <= zakres.WierszDo;
         ++nr) {
        TSheetDataRow& wiersz = *wiersze[nr];
        for (int nrCelki = 0; nrCelki < wiersz.c().IleCelek(); ++nrCelki) {
            TSheetDataRowC& celka = *wiersz.c()[nrCelki];
            const int kolumna = wiersz.KolumnaCelki(nrCelki);
            const bool jestGlowna = kolumna == zakres.KolOd && wiersz.r() == zakres.WierszOd;
            if (jestGlowna || kolumna < zakres.KolOd || kolumna > zakres.KolDo) continue;
            celka.UstawWartosc({});
            maStyl ? celka.Sets(styl) : celka.UsunStyl();
        }
    }
}

// Where the blocks overlap, it goes from the far end, so that no cell is overwritten before it is read.
void TArkuszXLSX::KopiujFragment(
    QStringView kolSkad, int wierszSkad, int szer, int wys, QStringView kolGdzie, int wierszGdzie) {
    const int pierwsza = NumerKolumnyExcela(kolSkad);
    const int oKolumn = kolGdzie.isEmpty() ? 0 : NumerKolumnyExcela(kolGdzie) - pierwsza;
    const int oWierszy = (wierszGdzie == BiezacaLinia ? FNrLinii : wierszGdzie) - wierszSkad;
    if (oKolumn == 0 && oWierszy == 0) return;
    const bool odDolu = oWierszy > 0 && oWierszy < wys, odPrawej = oWierszy == 0 && oKolumn > 0;
    DlaZakresu({0, 0, szer - 1, wys - 1}, [&](int x, int y) {
        const int kolumna = pierwsza + (odPrawej ? szer - 1 - x : x), nrLinii = wierszSkad + (odDolu ? wys - 1 - y : y);
        TSheetDataRow* wiersz = ZnajdzWiersz(nrLinii);
        const TSheetDataRowC* zrodlo = wiersz ? wiersz->ZnajdzCelke(kolumna) : nullptr;
        const std::optional<TSheetDataRowC> kopia = zrodlo ? std::optional(*zrodlo) : std::nullopt;
        if (wiersz) DajWiersz(DajArkusz(), nrLinii + oWierszy);
        if (!kopia) return UsunCelke(kolumna + oKolumn, nrLinii + oWierszy);
        DajCelke(DajArkusz(), kolumna + oKolumn, nrLinii + oWierszy).KopiujTresc(*kopia);
    });
}
