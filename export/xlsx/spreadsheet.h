// A workbook with an active sheet and a current line. sheet_interfaces.h tells what its operations do.
//     TArkuszXLSX arkusz;
//     arkusz.SetNrLinii(2);
//     arkusz.SetCelkaTxt(u"A", u"Łódź"_s);
//     arkusz.ZapiszDoPliku(u"lista.xlsx"_s);
#pragma once

#include "base/system/csv_fields.h"
#include "export/xlsx/cell_formats.h"
#include "export/xlsx/package.h"
#include "export/xlsx/sheet_interfaces.h"

class TArkuszXLSX : public TPlikXLSX, public IArkuszXLSX, public TLiczony {
    KLASA(TArkuszXLSX, TPlikXLSX);
    PODOBIEKT(4, FormatyCelek, TListaFormatowCelki);
    POLE_REF(5, RefOstUzywWiersz, TSheetDataRow);

    bool OtworzExcela(const QString& nazwaPliku, QString& blad, const TPostepOperacjiExcel& postep = {},
        bool doZapisu = false) override;
    bool OtworzExcela(
        const QString& nazwaPliku, const TPostepOperacjiExcel& postep = {}, bool doZapisu = false) override;
    bool ZapiszDoPliku(const QString& nazwaPliku, const TPostepOperacjiExcel& postep = {}) override;
    void ZamknijExcela(bool zapiszZmiany) override;

    int IleArkuszy() override;
    void AktywujArkusz(int numer) override;
    void AktywujArkusz(const QString& nazwa) override;
    void DajListeArkuszy(TStringList& lista) override;
    QString NazwaAktArkusza() override;
    void SetNazwaAktArkusza(const QString& nazwa) override;
    QString NaglowekArkusza() override;
    void SetNaglowekArkusza(const QString& naglowek) override;

    int NrLinii() const override;
    void SetNrLinii(int nrLinii) override;
    int IleLiniiArkusza() override;
    void DajNrNastKol(QString& kolumna) const override;
    QString DajOstKolLinii(int nrLinii = BiezacaLinia) override;
    bool DajIndeksKolumny(const QString& naglowek, QString& kolumna, int maxNrKol) override;
    bool DajIndeksyKolumn(
        const QStringList& naglowki, QStringList& indeksy, QString& braki, bool caseInsensitive, int maxNrKol) override;
    bool KolumnaUkryta(QStringView kolumna) override;
    void SetKolumnaUkryta(QStringView kolumna, bool ukryta) override;

    QString CelkaTxt(QStringView kolumna) override;
    QString CelkaWide(QStringView kolumna) override;
    TVariant CelkaInt(QStringView kolumna) override;
    TVariant CelkaFlo(QStringView kolumna) override;
    TVariant CelkaVar(QStringView kolumna) override;
    QString GetCelkaVarJakoTekst(QStringView kolumna) override;
    void SetCelkaTxt(QStringView kolumna, const QString& tekst) override;
    void SetCelkaWide(QStringView kolumna, const QString& tekst) override;
    void SetCelkaInt(QStringView kolumna, const TVariant& wartosc) override;
    void SetCelkaFlo(QStringView kolumna, const TVariant& wartosc) override;
    void SetCelkaVar(QStringView kolumna, const TVariant& wartosc) override;

    QString CelkaXY(QStringView kolumna, int nrLinii) override;
    QString GetCelkaSurowaXY(QStringView kolumna, int nrLinii) override;
    void SetCelkaXY(QStringView kolumna, int nrLinii, const QString& tekst) override;

    QString DajTrescWyjatku(const Exception& blad) const override;
    void ObsluzWyjatek(const Exception& blad) const override;

    double SzerKolumny(QStringView kolumna) override;
    void SetSzerKolumny(QStringView kolumna, double szerokosc) override;
    void UstawPojemnoscArkusza(int ileLinii) override;

    void UstawDefCzcionke(const TCechyCzcionki& cechy) override;
    int DajCzcionke(const TCechyCzcionki& cechy) override;
    int DajWypelnienie(TColor kolorTla, const QString& typ, TColor kolorDesenia = clNone) override;
    int DajObramowanie(const TKoloryRamki& kolory) override;
    TRef<TWyrownanieCelki> DajWyrownanie(const QString& poziome, const QString& pionowe = {},
        TUlozenieTekstu ulozenie = utDomyslne, qint16 pochylenie = 0) override;
    int DajDefStylu(const QString& nazwaStylu, const TCechyStylu& cechy) override;
    int DajStyl(int bazaStylu, const TCechyStylu& cechy) override;
    int DajStylCelki(const QString& nazwaStylu, TColor kolorTla, TColor kolorRamki) override;
    void WpiszStylCelki(int styl, QStringView kolOd, int wierszOd, QStringView kolDo, int wierszDo) override;

    void ZerujDane() override;

    TFormatSettings FormatSettings = UstawieniaUzytkownika();
    bool ScaloneCzytajZPierwszej = false;  // a merged cell reads as the first one of its block

    int NrAktArkusza() const { return FAktArkusz + 1; }
    bool AktywujArkuszONazwie(const QString& nazwa, TRozmiarLiter rozmLiter);
    void UstawWidok(QStringView kolumna, int nrLinii, int powiekszenie);
    void DajNrPoprzKol(QString& kolumna) const { PoprzedniaKolumnaExcela(kolumna); }

    // In points.
    double WysWiersza(int nrLinii);
    void SetWysWiersza(int nrLinii, double wysokosc);
    double DefWysWiersza();
    void SetDefWysWiersza(double wysokosc);

    int StylCelki(QStringView kolumna) { return StylCelkiXY(kolumna, FNrLinii); }
    int StylCelkiXY(QStringView kolumna, int nrLinii);
    void SetStylCelki(QStringView kolumna, int styl) { SetStylCelkiXY(kolumna, FNrLinii, styl); }
    void SetStylCelkiXY(QStringView kolumna, int nrLinii, int styl);
    void WpiszTresc(QStringView kolumna, const TListaExcelRun* tresc, int styl = -1);  // a rich text

    void PolaczCelki(QStringView kolOd, int wierszOd, QStringView kolDo, int wierszDo);
    // An empty target column is that of the source.
    void KopiujFragment(QStringView kolSkad, int wierszSkad, int szer, int wys, QStringView kolGdzie = {},
        int wierszGdzie = BiezacaLinia);

    // The active sheet. With `wszystkieKol` all lines are as long as the longest.
    void ZapiszWPlikuCSV(const QString& nazwaPliku, char separator, TTypKodowaniaCSV kodowanie, bool wszystkieKol);
    QString DajTrescWyjatku(const QString& komunikat) const;

    void ZaktualizujDane();  // fills the parts that tie the package together; every write begins with it
    void ZapiszWKatalogu(const QString& katalog) override;
    void WczytajZKatalogu(
        const QString& katalog, bool wierszowo, TObslugaPostepu* obslugaPostepu, int poIluPustychPrzerwac) override;

private:
    // The Znajdz… functions make nothing; the Daj… functions make what is missing.
    TListaSheetsSheet& SpisArkuszy() { return xl().workbook().sheets().sheet(); }
    TWorksheet* ZnajdzArkusz() { return xl().worksheets().sheet()[FAktArkusz]; }
    TWorksheet& DajArkusz();
    void UzupelnijArkusze();  // up to the active one
    void DodajArkusz();
    TSheetDataRow* ZnajdzWiersz(int nrLinii);
    TSheetDataRow* ZnajdzWiersz(TWorksheet& arkusz, int nrLinii);
    TSheetDataRow& DajWiersz(TWorksheet& arkusz, int nrLinii);
    TSheetDataRowC* ZnajdzCelke(int kolumna, int nrLinii);
    TSheetDataRowC& DajCelke(TWorksheet& arkusz, int kolumna, int nrLinii);
    void UsunCelke(int kolumna, int nrLinii);

    TSheetDataRowC& WpiszWartoscCelki(int kolumna, int nrLinii, const TWartoscCelki& wartosc);
    QString DajTekstCelki(const TSheetDataRowC* celka, bool surowy);

    static constexpr int DniDo1904 = 1'462;
    bool DniOd1904();
    void PrzesunDaty(int dni);
    void PrzesunDatyWiersza(TSheetDataRow& wiersz, int dni);

    QString FNazPliku;
    bool FOdczytUrwany = false;  // what is held is not that file, and must not replace it
    int FAktArkusz = 0;
    int FNrLinii = 1;
    int FGdzieRow = 0;                       // where the last row was found, and the next one is looked for first
    int FKolumnaCelki = 0, FLiniaCelki = 0;  // of the cell asked for last
};
