// Both sides of the JSON form.
//
//     {"_type_":"TFaktura",
//     "Numer":"F/1",
//     "Towary":[
//     {"ID":1,
//     "KodCN":"01020304"
//     }
//     ],
//     "RefGlowny":1
//     }
#pragma once

#include "base/forms/id_writer.h"
#include "base/forms/reader.h"

class TZapisywaczJSON : public TZapisywaczTekstuZRef {
public:
    using TZapisywaczTekstuZRef::TZapisywaczTekstuZRef;

    bool PominZapisTypu = false;  // of the whole document; elements of collections always tell their class

    void ZapiszObiekt(const TObiektBazowy& obiekt, QByteArrayView naglowek = {}) override;

    // ---- For objects, lists and fields.
    void ZapiszTekst(QStringView tekst) override;
    void ZapiszBajty(QByteArrayView bajty) override;
    void ZapiszBoolean(bool wartosc) override;
    void ZapiszRef(const TObiektBazowy* cel) override;

    // An object with its class. What is no object with fields stands inside under the key "value".
    void ZapiszPoczTypu(const TObiektBazowy& obiekt);
    void ZapiszKonTypu();
    void ZapiszPropValue();

    // Lists: the key "value" when the class was written, then the bracket.
    void ZapiszPoczTablicy(bool zapisanoTyp);
    void ZapiszKonTablicy();
};

class TOdczytywaczJSON : public TOdczytywaczTekstuZRef {
public:
    explicit TOdczytywaczJSON(TZrodloTekstu zrodlo, TStringCache* stringCache = nullptr);

    bool WczytajObiekt(TObiektBazowy& obiekt) override;

    // ---- For objects, lists and fields. Each goes past its value.
    QByteArray WczytajTekstAnsi() override;  // as it stands in the document
    QString WczytajTekst() override;

    QString OdczytajTypObiektu(bool wymagany = false);  // behind "{"; empty when there is none
    void CzytajPropValue();

    //     odczytywacz.ZacznijTablice(odczytanoTyp);
    //     while (odczytywacz.JestElement()) Dodaj(odczytywacz.WczytajTekst());
    void ZacznijTablice(bool odczytanoTyp);
    bool JestElement();  // goes past "," and past the closing bracket

    void PominWartosc();  // with all that it contains
};
