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

#include "base/serialization/id_writer.h"
#include "base/serialization/reader.h"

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

    // With its class in front: {"_type_":"TTowar", ... }. What is no object with fields stands inside under "value".
    void ZapiszZTypem(const TObiektBazowy& obiekt);
    void ZapiszKonObiektu();  // on a line of its own

    // [1,2], or with each element on a line. zapisanoTyp: the class stands in front, so the key "value" must follow.
    void ZapiszPoczTablicy(bool zapisanoTyp, bool wLiniach);
    void ZapiszPrzecinek(bool wLiniach);
    void ZapiszKonTablicy(bool wLiniach);

    void ZapiszPropValue();

    using TZapisywaczTekstuZRef::PrzygotujIDObiektow;
};

class TOdczytywaczJSON : public TOdczytywaczTekstuZRef {
public:
    explicit TOdczytywaczJSON(TZrodloTekstu zrodlo, TStringCache* stringCache = nullptr);

    bool WczytajObiekt(TObiektBazowy& obiekt) override;

    // ---- For objects, lists and fields. Each goes past its value.
    QByteArray WczytajTekstAnsi() override;  // as it stands in the document
    QString WczytajTekst() override;

    QString OdczytajTypObiektu(bool wymagany = false);  // behind "{"; empty when there is none
    void WczytajZTypem(TObiektBazowy& obiekt);          // the rest of such an object, with its "}"
    void CzytajPropValue();

    //     odczytywacz.ZacznijTablice(odczytanoTyp);
    //     while (odczytywacz.JestElement()) Dodaj(odczytywacz.WczytajTekst());
    void ZacznijTablice(bool odczytanoTyp);
    bool JestElement(char koniec = ']');  // goes past "," and past the closing bracket

    void SprawdzProsta() const;  // an error unless a text, a number or a word stands here
    void PominWartosc();         // with all that it contains
};
