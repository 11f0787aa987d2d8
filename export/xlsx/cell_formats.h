// How the cells of a style are shown as text: the style's format code, turned into masks of our own routines.
#pragma once

#include "base/model/lists/lists.h"

class TStyleSheet;

enum TTypFormatuCelki : quint8 { tfcBrak, tfcLiczba, tfcData, tfcMieszany };

class TFormatCelki : public TObiekt {
    KLASA(TFormatCelki, TObiekt);
    POLE(0, NrFormatu, TPoleInteger);
    POLE(1, TypFormatu, TPoleByte);
    POLE(2, IleMasek, TPoleByte);
    POLE(3, Maska, TPoleString);
    POLE(4, MaskaNeg, TPoleString);
    POLE(5, MaskaZero, TPoleString);
    POLE(6, MaskaTxt, TPoleString);

    void UstawFormat(TTypFormatuCelki typ, QStringView kod);  // the letters of the code may change the type
    QString DajMaskeWgWartosci(double wartosc) const;
    QString Formatuj(
        const QString& tekst, const TFormatSettings& ustawienia) const;  // what is no number stays as it is
};

// In the order of the styles.
class TListaFormatowCelki : public TListaTyp<TFormatCelki> {
    LISTA(TListaFormatowCelki);

    const TFormatCelki& DajFormatCelki(int nrStylu, TStyleSheet& style);  // made when it is first asked for
    bool StylDnia(int nrStylu, TStyleSheet& style);  // of a date; not of a time that goes beyond 24 hours
};

QString LiczbaCalkowitaNaTekst(double wartosc);  // all digits of the whole part, however many
