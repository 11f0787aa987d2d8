// Fields that users add to invoices, goods and declarations: a name and a value, which is kept as text.
#pragma once

#include "base/model/lists/lists.h"

// These numbers are stored.
enum TTypPolaDod : quint8 {
    pdNieokreslony,
    pdString,
    pdInteger,
    pdBoolean,
    pdDouble,
    pdDate,
    pdMemo,
    pdGraphic,
    pdWideStr,
    pdObiekt,
    pdRawByteString,
};

class TPoleDod : public TObiekt {
    KLASA(TPoleDod, TObiekt);
    POLE(0, NazwaPola, TPoleString);
    POLE(1, WartoscPola, TPoleString);
    POLE(2, WartoscRaw, TPoleRawByteString);  // in place of WartoscPola for bytes and packed objects
    POLE(3, TypPola, TPoleByte);              // a TTypPolaDod
    POLE(4, RozmiarPola, TPoleSmallint);
    POLE(5, NazwaTypu, TPoleString);  // the class of an object
    POLE(6, WartNull, TPoleBoolean);  // the empty text is no value

    // A value that is not of the kind asked for is an error that names the field; as a Boolean it is false.
    QString OdczytajString() const;
    QByteArray OdczytajRawByteString() const;
    QString OdczytajWideString() const;
    int OdczytajInteger() const;
    bool OdczytajBoolean() const;
    double OdczytajDouble() const;
    TDateTime OdczytajDateTime() const;
    TVariant OdczytajVariant() const;  // by TypPola
    void OdczytajObiekt(TObiektBazowy& obiekt) const;
    QByteArray OdczytajObiekt() const;  // still packed

    void ZapiszString(const QString& wartosc, bool zapisujTyp = false);
    void ZapiszMemo(const QString& wartosc, bool zapisujTyp = false);
    void ZapiszRawByteString(const QByteArray& wartosc, bool zapisujTyp = false);
    void ZapiszWideString(const QString& wartosc, bool zapisujTyp = false);
    void ZapiszInteger(qint64 wartosc, bool zapisujTyp = false);
    void ZapiszBoolean(bool wartosc, bool zapisujTyp = false);
    void ZapiszDouble(double wartosc, bool zapisujTyp = false);
    void ZapiszDateTime(TDateTime wartosc, bool zapisujTyp = false);
    void ZapiszVariant(const TVariant& wartosc, bool zapisujTyp = false);
    void ZapiszObiekt(const TObiektBazowy& obiekt, bool zapisujTyp = false);
    void ZapiszObiekt(const QByteArray& spakowany, bool zapisujTyp = false);

    bool PoleJestPuste() const { return WartoscPola().isEmpty() && WartoscRaw().isEmpty(); }
    void ZerujWartoscPola();
    QString DajNazweTypu() const;  // empty for what is no object
    QString OpisPola() const;
    QVException Wyjatek(QStringView doTypu) const;

    // Only objects use the mask; "Kod@mask" shows one of their fields.
    QString WartWgMaski(const QString& maska, const TFormatSettings* ustawienia = nullptr) const override;

private:
    void Zapisz(const QString& tekst, const QByteArray& bajty, TTypPolaDod typ, bool zapisujTyp);
    QString ObiektWgMaski(const TKlasa& klasa, const QString& maska, const TFormatSettings* ustawienia) const;
};

// How an object of a class that is not registered here is shown. Set at the start.
using TFunOpisuPolaDod = std::function<QString(const TPoleDod& pole, const QString& maska, const TFormatSettings*)>;
void UstawOpisNieznanychObiektow(TFunOpisuPolaDod funkcja);

// An index is a name, in any letter case, or a position. Paths: "Nazwa" is the value, "['Nazwa']" the whole field.
class TListaPolDod : public TListaTyp<TPoleDod> {
    LISTA(TListaPolDod);

    bool ZapisujTyp = false;  // the writers also set TypPola
    bool PolaNullOk = false;  // a field stays in the list without a value

    bool Sortowana() const { return FSortowana; }
    void SetSortowana(bool sortowana);

    TPoleDod* DajPoleONazwie(const QString& nazwa) const;  // of equal names in an unsorted list the last
    TPoleDod* DajPoleONazwie(const QString& nazwa, bool tworz, TTypPolaDod typ = pdNieokreslony);
    TPoleDod* DajPoleOIndeksie(const TVariant& indeks) const;  // an error for a position that is not there
    TPoleDod* DajPoleOIndeksie(const TVariant& indeks, bool tworz);
    // The value is that of a new field only; for an object it is the name of its class.
    TPoleDod& DodajPoleGdyBrak(const QString& nazwa, TTypPolaDod typ, int rozmiar = 0, const QString& wartosc = {});
    std::optional<QString> DajTrescPola(const QString& nazwa, bool tylkoNiepuste = false) const;
    void UsunPustePola();

    bool ReadPoleMaWartosc(const TVariant& indeks) const;
    void WritePoleMaWartosc(const TVariant& indeks, bool ma);  // true changes nothing: only a writer gives a value

    // A missing field reads as empty, 0, false or Null.
    QString ReadPoleString(const TVariant& indeks) const;
    QString ReadPoleMemo(const TVariant& indeks) const { return ReadPoleString(indeks); }
    QByteArray ReadPoleRawByteString(const TVariant& indeks) const;
    QString ReadPoleWideString(const TVariant& indeks) const;
    int ReadPoleInteger(const TVariant& indeks) const;
    bool ReadPoleBoolean(const TVariant& indeks) const;
    double ReadPoleDouble(const TVariant& indeks) const;
    TDateTime ReadPoleDateTime(const TVariant& indeks) const;
    TVariant ReadPoleVariant(const TVariant& indeks) const;
    bool OdczytajObiekt(const QString& nazwa, TObiektBazowy& obiekt) const;  // whether it has any value now
    bool OdczytajObiekt(const QString& nazwa, QByteArray& spakowany) const;

    // An empty text or object removes the field, unless PolaNullOk.
    void WritePoleString(const TVariant& indeks, const QString& wartosc);
    void WritePoleMemo(const TVariant& indeks, const QString& wartosc);
    void WritePoleRawByteString(const TVariant& indeks, const QByteArray& wartosc);
    void WritePoleWideString(const TVariant& indeks, const QString& wartosc);
    void WritePoleInteger(const TVariant& indeks, int wartosc);
    void WritePoleBoolean(const TVariant& indeks, bool wartosc);
    void WritePoleDouble(const TVariant& indeks, double wartosc);
    void WritePoleDateTime(const TVariant& indeks, TDateTime wartosc);
    void WritePoleVariant(const TVariant& indeks, const TVariant& wartosc);
    void ZapiszObiekt(const QString& nazwa, const TObiektBazowy* obiekt, bool zapisujTyp = false);
    void ZapiszObiekt(const QString& nazwa, const QByteArray& spakowany, bool zapisujTyp = false);

    virtual QString OpisPola(const TPoleDod& pole) const { return pole.NazwaPola(); }
    QString OpisTekstowy() const override;
    TMiejscePola ObiektIPole(QStringView sciezka, bool tworz = false) override;
    void WykonajKopiowanie(const TObiektBazowy& zrodlo, TKopierDanych& kopier) override;
    void PrzepnijLubKopiuj(TListaObiektow& dane) override;

private:
    TZnalezione Znajdz(const TVariant& indeks) const;
    TPoleDod* PoleDoZapisu(const TVariant& indeks, bool pustaWartosc);

    bool FSortowana = false;
};

// The additional fields that the objects at an address offer from the start.
class TKonfPolDod : public TObiekt {
    KLASA(TKonfPolDod, TObiekt);
    POLE(0, Nazwa, TPoleString);
    POLE(1, Adres, TPoleString);
    PODOBIEKT(2, DefPolaDod, TListaPolDod);
};

class TListaKonfPolDod : public TListaTyp<TKonfPolDod> {
    LISTA(TListaKonfPolDod);

    TKonfPolDod& DodajGdyBrak(const QString& adres, const QString& nazwa = {});
    TPoleDod& DodajDefPolaDod(
        const QString& adres, const QString& nazwa, TTypPolaDod typ, int rozmiar = 0, const QString& wartosc = {});
    TListaPolDod* PolaDodDlaAdresu(const QString& adres);

private:
    TKonfPolDod* KonfDlaAdresu(const QString& adres) const;
};
