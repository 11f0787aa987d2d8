// PWK2, by which the customs gateway rejects a document. It carries the rejected document with it.
#pragma once

#include "base/model/lists/lists.h"

// One error. TrescBleduVizovo shows only Tekst and, when it is filled, Wskaznik in square
// brackets.
class TPWK2Blad : public TObiekt {
    KLASA(TPWK2Blad, TObiekt);
    POLE(0, Kod, TPoleString);
    POLE(1, Wiersz, TPoleInteger);
    POLE(2, Pozycja, TPoleInteger);
    POLE(3, Wskaznik, TPoleString);
    POLE(4, Przyczyna, TPoleString);
    POLE(5, BlednaWartosc, TPoleString);
    POLE(6, Tekst, TPoleString);
};

class TPWK2ListaBlad : public TListaTyp<TPWK2Blad> {
    LISTA(TPWK2ListaBlad);
};

// The rejected document in one of two forms. When both are filled, TrescKomOdrzucWPWK2 takes
// ZawartoscB64, which keeps the original bytes.
class TICS_ECS_PWK2OdrzucenieDokument : public TObiekt {
    KLASA(TICS_ECS_PWK2OdrzucenieDokument, TObiekt);
    POLE(0, ZawartoscB64, TPoleRawByteString);
    POLE(1, Zawartosc, TPoleWideString);

    QString AliasXMLPolaNr(int nrPola) const override;
};

class TICS_ECS_PWK2OdrzucenieEmail : public TObiekt {
    KLASA(TICS_ECS_PWK2OdrzucenieEmail, TObiekt);
    // The attribute has Polish letters, so its name is given apart from the field's.
    POLE(0, Zawartosc, TPoleWideString, .xml = u"Zawartość");

    QString AliasXMLPolaNr(int nrPola) const override;
};

class TICS_ECS_PWK2OdrzucenieZalacznik : public TObiekt {
    KLASA(TICS_ECS_PWK2OdrzucenieZalacznik, TObiekt);
    POLE(0, Opis, TPoleWideString, .rozmiar = 70);
    POLE(1, Zawartosc, TPoleWideString);
};

class TListaICS_ECS_PWK2OdrzucenieZalacznik : public TListaTyp<TICS_ECS_PWK2OdrzucenieZalacznik> {
    LISTA(TListaICS_ECS_PWK2OdrzucenieZalacznik);
};

class TPWK2OdrzucenieDokumentu : public TObiekt {
    KLASA(TPWK2OdrzucenieDokumentu, TObiekt);
    // Kept as text, so that a time which cannot be read is still there to show. In XML it is the
    // attribute "Data".
    POLE(0, CzasOdrzucenia, TPoleString, .xml = u"Data");
    POLE(1, NrWlasny, TPoleString);
    POLE(2, MessageId, TPoleString);
    POLE(3, AttachmentId, TPoleString);
    // A list despite the singular name: each element Blad is one entry.
    PODOBIEKT(4, Blad, TPWK2ListaBlad);
    PODOBIEKT(5, Dokument, TICS_ECS_PWK2OdrzucenieDokument);
    PODOBIEKT(6, Zalacznik, TListaICS_ECS_PWK2OdrzucenieZalacznik);
    PODOBIEKT(7, Email, TICS_ECS_PWK2OdrzucenieEmail);
};

// The root of the message. Odrzucenie gives a reference to work on, while OdrzucenieLubNic may
// answer null and has to be checked before use.
class TPWK2 : public TObiekt {
    KLASA(TPWK2, TObiekt);
    POLE(0, Id, TPoleString);
    POLE(1, EmailPodmiotu, TPoleString);
    PODOBIEKT(2, Odrzucenie, TPWK2OdrzucenieDokumentu);

    // Empty when there is no document.
    QByteArray TrescKomOdrzucWPWK2() const;  // the rejected document
    // Empty when there are no errors, even if the time of the rejection is known.
    QString TrescBleduVizovo() const;        // the time and all errors in one line
};
