// What callers know of a spreadsheet. One belongs to the thread that uses it.
#pragma once

#include "base/core/events.h"
#include "export/xlsx/parts/style_sheet.h"
#include "export/xlsx/progress.h"
#include <QStringList>

constexpr int BiezacaLinia = -1;

// Files, sheets, lines and the values of cells.
class IArkuszExcel : public virtual IInterface {
public:
    static constexpr QUuid IID = "{7A4C1E52-90B3-4D6F-8E27-C5F1A03B9D64}"_guid;

    // These answer failures instead of raising them; the second form shows the reason to the user.
    virtual bool OtworzExcela(
        const QString& nazwaPliku, QString& blad, const TPostepOperacjiExcel& postep = {}, bool doZapisu = false) = 0;
    virtual bool OtworzExcela(
        const QString& nazwaPliku, const TPostepOperacjiExcel& postep = {}, bool doZapisu = false) = 0;
    // As .xlsx or .csv, whichever the name says. False when `postep` has stopped it.
    virtual bool ZapiszDoPliku(const QString& nazwaPliku, const TPostepOperacjiExcel& postep = {}) = 0;
    // Saves to the file that was opened last. After a read that broke off this is an error.
    virtual void ZamknijExcela(bool zapiszZmiany) = 0;

    // Sheets count from 1. A missing one reads as empty, and is made by the first write.
    virtual int IleArkuszy() = 0;
    virtual void AktywujArkusz(int numer) = 0;
    virtual void AktywujArkusz(const QString& nazwa) = 0;
    virtual void DajListeArkuszy(TStringList& lista) = 0;
    virtual QString NazwaAktArkusza() = 0;
    // An error for more than 31 characters, for any of : \ / ? * [ ] and for the name of another sheet.
    virtual void SetNazwaAktArkusza(const QString& nazwa) = 0;
    virtual QString NaglowekArkusza() = 0;
    virtual void SetNaglowekArkusza(const QString& naglowek) = 0;

    // Lines count from 1; columns have their letters.
    virtual int NrLinii() const = 0;
    virtual void SetNrLinii(int nrLinii) = 0;
    // The number of the last line with a value.
    virtual int IleLiniiArkusza() = 0;
    virtual void DajNrNastKol(QString& kolumna) const = 0;
    virtual QString DajOstKolLinii(int nrLinii = BiezacaLinia) = 0;
    // These find columns by their headers in the current line. `braki` names the headers that are missing.
    virtual bool DajIndeksKolumny(const QString& naglowek, QString& kolumna, int maxNrKol) = 0;
    virtual bool DajIndeksyKolumn(
        const QStringList& naglowki, QStringList& indeksy, QString& braki, bool caseInsensitive, int maxNrKol) = 0;
    virtual bool KolumnaUkryta(QStringView kolumna) = 0;
    virtual void SetKolumnaUkryta(QStringView kolumna, bool ukryta) = 0;

    // The cells of the current line. Texts are read as their style shows them; an empty text or Null removes a cell.
    virtual QString CelkaTxt(QStringView kolumna) = 0;
    virtual QString CelkaWide(QStringView kolumna) = 0;
    virtual TVariant CelkaInt(QStringView kolumna) = 0;
    virtual TVariant CelkaFlo(QStringView kolumna) = 0;
    virtual TVariant CelkaVar(QStringView kolumna) = 0;
    virtual QString GetCelkaVarJakoTekst(QStringView kolumna) = 0;
    virtual void SetCelkaTxt(QStringView kolumna, const QString& tekst) = 0;
    virtual void SetCelkaWide(QStringView kolumna, const QString& tekst) = 0;
    virtual void SetCelkaInt(QStringView kolumna, const TVariant& wartosc) = 0;
    virtual void SetCelkaFlo(QStringView kolumna, const TVariant& wartosc) = 0;
    virtual void SetCelkaVar(QStringView kolumna, const TVariant& wartosc) = 0;

    // The cells of any line.
    virtual QString CelkaXY(QStringView kolumna, int nrLinii) = 0;
    virtual QString GetCelkaSurowaXY(QStringView kolumna, int nrLinii) = 0;
    virtual void SetCelkaXY(QStringView kolumna, int nrLinii, const QString& tekst) = 0;

    // These put the line, the cell and the file before the text of an error; the second raises the result.
    virtual QString DajTrescWyjatku(const Exception& blad) const = 0;
    virtual void ObsluzWyjatek(const Exception& blad) const = 0;

    // May give a text for a cell that holds an error, such as #N/A.
    using TOnNDValueEvent = TZdarzenie<void(IArkuszExcel& arkusz, const QString& kolumna, QString& wartosc)>;
    TOnNDValueEvent OnNDValue;
    bool BuforujOdczyt = false, BuforujZapis = false;  // wishes that a sheet in memory has no use for
};

// The layout and the styles.
class IArkuszXLSX : public IArkuszExcel {
public:
    static constexpr QUuid IID = "{E1D85B07-36FA-4C92-A4B8-2F6D7C0E5A13}"_guid;

    virtual double SzerKolumny(QStringView kolumna) = 0;
    // In characters.
    virtual void SetSzerKolumny(QStringView kolumna, double szerokosc) = 0;
    virtual void UstawPojemnoscArkusza(int ileLinii) = 0;

    // The Daj… functions give an index, the same one for the same features.
    virtual void UstawDefCzcionke(const TCechyCzcionki& cechy) = 0;
    virtual int DajCzcionke(const TCechyCzcionki& cechy) = 0;
    virtual int DajWypelnienie(TColor kolorTla, const QString& typ, TColor kolorDesenia = clNone) = 0;
    virtual int DajObramowanie(const TKoloryRamki& kolory) = 0;
    // None when all is left as it is. The caller holds it for as long as a TCechyStylu points at it.
    virtual TRef<TWyrownanieCelki> DajWyrownanie(const QString& poziome, const QString& pionowe = {},
        TUlozenieTekstu ulozenie = utDomyslne, qint16 pochylenie = 0) = 0;
    // A named style, on which the styles of cells may stand.
    virtual int DajDefStylu(const QString& nazwaStylu, const TCechyStylu& cechy) = 0;
    // A style for cells; `bazaStylu` is a named style, or -1.
    virtual int DajStyl(int bazaStylu, const TCechyStylu& cechy) = 0;
    // A ready one, filled and framed.
    virtual int DajStylCelki(const QString& nazwaStylu, TColor kolorTla, TColor kolorRamki) = 0;
    virtual void WpiszStylCelki(int styl, QStringView kolOd, int wierszOd, QStringView kolDo, int wierszDo) = 0;

    virtual void ZerujDane() = 0;
};
