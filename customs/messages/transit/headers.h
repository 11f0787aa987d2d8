// A transit message has two forms in one object. In the older one its body carries the own number and the MRN; in the
// newer one, for PUESC, its header does. The program keeps them in the body, and moves them just before it sends.
#pragma once

#include "base/model/lists/lists.h"

class TKanalEmail;
class TKanalEpuap;
class TKanalSeap;
class TKanalWebService;
class TKanalZwrotny;

class TNaglowekBase : public TObiekt {
    KLASA(TNaglowekBase, TObiekt);
    POLE(0, NrWlasny, TPoleString, .rozmiar = 14, .etykieta = u"Nr własny");
    POLE(1, DataUtworzenia, TPoleDateTime, .etykieta = u"Data utworzenia");
};

class TNaglowekMrn : public TNaglowekBase {
    KLASA(TNaglowekMrn, TNaglowekBase);
    POLE(2, MRN, TPoleString, .rozmiar = 18);
};

class TNaglowekMrnKanalZwrotny : public TNaglowekMrn {
    KLASA(TNaglowekMrnKanalZwrotny, TNaglowekMrn);
    PODOBIEKT(3, KanalZwrotny, TKanalZwrotny, .xml = u"typy:KanalZwrotny");
};

class TKanalZwrotny : public TObiekt {
    KLASA(TKanalZwrotny, TObiekt);
    PODOBIEKT(0, Email, TKanalEmail, .xml = u"typy:Email");
    PODOBIEKT(1, WebService, TKanalWebService, .xml = u"typy:WebService");
    PODOBIEKT(2, Seap, TKanalSeap, .xml = u"typy:Seap");
    PODOBIEKT(3, Epuap, TKanalEpuap, .xml = u"typy:Epuap");
};

class TKanalEmail : public TObiekt {
    KLASA(TKanalEmail, TObiekt);
    POLE(0, Email, TPoleString, .rozmiar = 70, .etykieta = u"Adres e-mail");
};

class TKanalWebService : public TObiekt {
    KLASA(TKanalWebService, TObiekt);
    POLE(0, Url, TPoleString, .rozmiar = 400);
};

class TKanalSeap : public TObiekt {
    KLASA(TKanalSeap, TObiekt);
    POLE(0, SeapId, TPoleString, .rozmiar = 40, .etykieta = u"Seap ID");
};

class TKanalEpuap : public TObiekt {
    KLASA(TKanalEpuap, TObiekt);
    POLE(0, PodmiotId, TPoleString, .rozmiar = 100);
    POLE(1, SkrytkaId, TPoleString, .rozmiar = 200);
};

// An own number begins with the year and the message's name: 24IE007... for PUESC, else 24IE07...
void SprawdzPoczatekNrWlasnego(bool doPUESC, QStringView nrWlasny, QStringView kod, TStringList& listaBledow);

// For the classes of the messages, whose first five fields are alike. The start parameters AdresSchematowVizovo and
// AdresSchematowNCTS2 give the scheme and host of their namespaces.
void UstawFormeNCTS(TObiekt& komunikat, bool doPUESC, QStringView plikSchematuNCTS1, QStringView sciezkaNCTS2);
void PrzepiszNaglowekNCTSDoTresci(TObiekt& komunikat);  // the way back: one that was sent is corrected in its body
// Older stored messages hold the same numbers in the header, too, where they would outlast a correction of the body.
void UsunPowtorzoneNumeryNCTS(TObiekt& komunikat);
QString DajMRNKomunikatuNCTS(const TObiekt& komunikat);

// The older form does not declare the prefix "typy:" of the shared types, so their elements go without it.
template<class TKomunikat> QString NazwaXMLWgFormyNCTS(const TObiekt& obiekt, const QString& nazwa) {
    const auto* komunikat = obiekt.DajRodzica<TKomunikat>();
    return komunikat && !komunikat->DoPUESC() ? nazwa.section(u':', -1) : nazwa;
}
