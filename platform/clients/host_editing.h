// Objects without an editor of their own are edited in a window of the host: their text goes there and comes back.
#pragma once

#include "base/model/lists/lists.h"
#include "base/model/objects/object.h"
#include "platform/plugin_part.h"

// An object with the parameters of its editing, as they travel.
class TDanePlugDefOknoEdycji : public TObiekt {
    KLASA(TDanePlugDefOknoEdycji, TObiekt);
    PODOBIEKT(0, Dane, TKolekcjaObiektow);  // the object, then the parameters unless they stand in it
    POLE(1, ParamByRef, TPoleString);       // their path when they do
    POLE(2, Podglad, TPoleBoolean);

    QByteArray RozpakujZ(TObiektBazowy& obiekt, bool podglad, TObiektBazowy* parametry);  // the text to send

    // From the text that has come back; false for an empty one.
    bool SpakujDo(const QByteArray& tekst, TObiektBazowy& obiekt, TObiektBazowy* parametry);
    bool SpakujDo(const QString& tekst, TObiektBazowy& obiekt, TObiektBazowy* parametry) {
        return SpakujDo(StringNaPolskiAnsi(tekst), obiekt, parametry);
    }

    // On the side that shows the window: edits what it carries.
    using TObiekt::EdytujDane;
    bool EdytujDane(TObiektBazowy* parametry = nullptr, bool podglad = false) override;
};

// Lives for one editing.
class TPlugDefOknoEdycji : public TPlugBazowy {
public:
    TPlugDefOknoEdycji(const TTworzenie& tworzenie, QString oczekiwanaOdp);

    QByteArray Zapytaj(const QByteArray& adres, const QByteArray& dane);  // empty when the user has cancelled
    int PrzetworzWiad(const TWiadomosc& wiadomosc) override;

private:
    const QString FOczekiwanaOdp;
};

// The default editor of the object model. On the main thread.
bool EdytujDaneWOknieHosta(TPole& pole, bool podglad, TObiektBazowy* parametry);
