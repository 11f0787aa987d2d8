// Errors that an operation collects instead of stopping at the first. Its caller decides what becomes of them.
#pragma once

#include "base/model/lists/text_list_field.h"

constexpr quint8 BladKrytyczny = 1;  // as TypBledu
constexpr int BezKoduBledu = -1;

class TQVBladBazowy : public TObiekt {
    KLASA(TQVBladBazowy, TObiekt);
    POLE(0, TypBledu, TPoleByte);
    POLE(1, KodBledu, TPoleInteger);
    POLE(2, TrescBledu, TPoleString);  // for the user
    POLE(3, SzczegolyBledu, TPoleString);
    POLE(4, KlasaBledu, TPoleString);
};

class TQVListaBledowBazowa : public TListaTyp<TQVBladBazowy> {
    LISTA(TQVListaBledowBazowa);
};

class TQVBledyBazowe : public TObiekt {
    KLASA(TQVBledyBazowe, TObiekt);
    PODOBIEKT(0, Bledy, TQVListaBledowBazowa);
    PODOBIEKT(1, OpisBledow, TPoleStrList);

    TQVBladBazowy& DodajTrescBlad(const QString& tresc, int kod = BezKoduBledu, int gdzie = NaKoniec);
    TQVBladBazowy& DodajTrescBlad(
        const QString& tresc, const QString& szczegoly, int kod = BezKoduBledu, int gdzie = NaKoniec);
    TQVBladBazowy& DodajTrescBladFmt(QStringView wzor, TStale dane, int kod = BezKoduBledu, int gdzie = NaKoniec);
    TQVBladBazowy& DodajTrescBladFmt(QStringView wzor, TStale dane, QStringView wzorSzczegolow, TStale daneSzczegolow,
        int kod = BezKoduBledu, int gdzie = NaKoniec);
    void DodajTrescBlad(const TStringList& linie, int kod = BezKoduBledu, int gdzie = NaKoniec);  // each at `gdzie`
    void DodajNaglowekBledow(const QString& tekst) { DodajTrescBlad(tekst, BezKoduBledu, 0); }

    int IleBledow() const { return BledyLubNic() ? BledyLubNic()->GetIleObiektow() : 0; }
    bool SaBledy() const { return IleBledow() > 0; }
    bool SaBledyOKodzie(int kod) const { return JestBlad(TQVBladBazowy::nrKodBledu, kod); }
    bool SaBledyTypu(quint8 typ) const { return JestBlad(TQVBladBazowy::nrTypBledu, typ); }
    bool SaBledyKrytyczne() const { return SaBledyTypu(BladKrytyczny); }

    // An error a line.
    void WpiszDoStringList(TStringList& lista) const;  // appends
    QString OpisTekstowy() const override { return Linie(TQVBladBazowy::nrTrescBledu); }
    QString OpisTekstowySzczegoly() const { return Linie(TQVBladBazowy::nrSzczegolyBledu); }
    virtual QString DajPelnaTrescBledow() const;  // the description, then the errors

private:
    bool JestBlad(int nrPola, int wartosc) const;
    QString Linie(int nrPola) const;
};
