// The rows of a sheet in the order of their numbers, and their cells in the order of their columns.
#pragma once

#include "base/model/lists/lists.h"
#include <string>

// The types of cells.
constexpr std::string_view CelkaLiczby = {};
constexpr std::string_view CelkaTekstu = "s";  // the value is the index of a shared text
constexpr std::string_view CelkaWlasnegoTekstu = "inlineStr";
constexpr std::string_view CelkaTekstuFormuly = "str";
constexpr std::string_view CelkaBledu = "e";

// A sheet may have millions of cells, so a cell has no field objects, and writes and reads its XML by itself.
class TSheetDataRowC : public TObiekt {
    KLASA(TSheetDataRowC, TObiekt);

    int Kolumna = 0;  // 0: the file gave the cell no address

    QString r() const;             // "B12"
    void Setr(QStringView adres);  // takes the letters only

    bool MaStyl() const { return FMaStyl; }
    int s() const { return Fs; }
    void Sets(int styl);
    void UsunStyl();

    std::string_view t() const { return std::string_view(FTresc).substr(0, FDlugoscTypu); }
    QString v() const;
    QString Tekst() const;  // the same; of the type "inlineStr", which has no v, the text that the cell holds itself
    bool Pusta() const { return FTresc.size() == FDlugoscTypu; }
    void UstawWartosc(std::string_view typ, std::string_view wartosc);  // in UTF-8
    void KopiujTresc(const TSheetDataRowC& inna);                       // its style, type and value

    void ZerujDane() override;
    qint64 ZajmowanaPamiec() const override;
    void WykonajZapisXML(TZapisywaczXML& zapisywacz, QByteArrayView nazwaObiektu) const override;
    void WykonajOdczytXML(TOdczytywaczXML& odczytywacz, QByteArrayView nazwaObiektu) override;

    // What works on fields would take every cell for an empty one, so these are errors.
    bool PoleNiepuste(int) const override { Odmow(u"PoleNiepuste"); }
    QByteArray GetJakoQVAnsiString() const override { Odmow(u"GetJakoQVAnsiString"); }
    QString GetJakoString() const override { Odmow(u"GetJakoString"); }
    int WykonajPorownanie(const TObiektBazowy&, TPorownywaczDanych&) const override { Odmow(u"WykonajPorownanie"); }
    void WykonajKopiowanie(const TObiektBazowy&, TKopierDanych&) override { Odmow(u"WykonajKopiowanie"); }
    void WykonajZapis(TZapisywaczDanych&) const override { Odmow(u"WykonajZapis"); }
    void WykonajOdczyt(TOdczytywaczDanych&) override { Odmow(u"WykonajOdczyt"); }
    void WykonajZapisTekstowy(TZapisywaczTekstu&) const override { Odmow(u"WykonajZapisTekstowy"); }
    void WykonajOdczytTekstowy(TOdczytywaczTekstu&) override { Odmow(u"WykonajOdczytTekstowy"); }
    void WykonajZapisJSON(TZapisywaczJSON&, bool) const override { Odmow(u"WykonajZapisJSON"); }
    void WykonajOdczytJSON(TOdczytywaczJSON&, bool) override { Odmow(u"WykonajOdczytJSON"); }

private:
    [[noreturn]] void Odmow(QStringView operacja) const;
    int NrWiersza() const;

    int Fs = 0;
    bool FMaStyl = false;
    quint8 FDlugoscTypu = 0;
    std::string FTresc;  // the type, then the value: mostly short enough to need no block of its own
};

class TListaSheetDataRowC : public TListaTyp<TSheetDataRowC> {
    LISTA(TListaSheetDataRowC);

    TZnalezione WyszukajCelke(int kolumna) const;
    bool SaNiepusteCelki() const;
};

class TSheetDataRowBase : public TObiekt {
    KLASA(TSheetDataRowBase, TObiekt);
    POLE(0, r, TPoleInteger, .atrybut = true);
};

class TSheetDataRow : public TSheetDataRowBase {
    KLASA(TSheetDataRow, TSheetDataRowBase);
    POLE(1, spans, TPoleString, .atrybut = true);
    POLE(2, s, TPoleInteger, .atrybut = true);
    POLE(3, customFormat, TPoleString, .atrybut = true);
    PODOBIEKT(4, c, TListaSheetDataRowC);
    POLE(5, ht, TPoleDouble, .atrybut = true);
    POLE(6, dyDescent, TPoleDouble, .xml = u"x14ac:dyDescent", .atrybut = true);
    POLE(7, customHeight, TPoleString, .atrybut = true);

    // Cells without addresses stand side by side, from the first column that `spans` names.
    int KolumnaCelki(int nrCelki);
    TSheetDataRowC* ZnajdzCelke(int kolumna);
    TSheetDataRowC& DajCelke(int kolumna);  // makes a missing one
    void UsunCelke(int kolumna);

    bool Niepusty() const;                                 // whether a cell has a value
    qint64 PozWPliku() const { return FPozWPliku; }        // 0 unless the row was only passed over
    void ZwolnijPamiecCelek() { ZerujDaneOprocz({nrr}); }  // only the number stays
    void WykonajOdczytXML(TOdczytywaczXML& odczytywacz, QByteArrayView nazwaObiektu) override;

private:
    bool MaAdresy();
    void NadajAdresy();
    void Przejrzyj(TOdczytywaczXML& odczytywacz, QByteArrayView nazwaObiektu);

    qint64 FPozWPliku = 0;
    bool FNiepusty = false;
};

class TListaSheetDataRow : public TListaTyp<TSheetDataRow> {
    LISTA(TListaSheetDataRow);

    TZnalezione WyszukajWiersz(int nrWiersza) const;
    void WykonajOdczytXML(TOdczytywaczXML& odczytywacz, QByteArrayView nazwaObiektu) override;
};

class TSheetData : public TObiekt {
    KLASA(TSheetData, TObiekt);
    PODOBIEKT(0, row, TListaSheetDataRow);

    bool PoleNiepuste(int nrPola) const override;  // a sheet must have this element, even an empty one
};
