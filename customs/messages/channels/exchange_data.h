// What the web services of ECS, Zefir, PUESC and BCP are asked and what they answer.
#pragma once

#include "base/model/lists/lists.h"

// ---- ECS and ICS

class TWynikPodstawowy : public TObiekt {
    KLASA(TWynikPodstawowy, TObiekt);
    // The names given as .xml are those of the service's answer, and they may differ from the
    // field names.
    POLE(0, kodWyniku, TPoleInteger, .xml = u"resultCode");
    POLE(1, opisWyniku, TPoleString, .xml = u"resultDescription");
};

class TKomunikat : public TObiekt {
    KLASA(TKomunikat, TObiekt);
    // Kept as raw bytes, so that the document's own encoding is not converted on the way.
    POLE(0, daneKomunikatu, TPoleRawByteString, .xml = u"contentDocument");

    // Gives the element name of the object itself; a derived class overrides it for its own
    // element.
    QString AliasXMLPolaNr(int nrPola) const override;
};

// A message together with what the service tells about it. Its numbers go on from 1, because 0 is
// taken by the content in TKomunikat.
class TPobranyKomunikat : public TKomunikat {
    KLASA(TPobranyKomunikat, TKomunikat);
    POLE(1, typZawartosci, TPoleString, .xml = u"contentType");
    POLE(2, typKomunikatu, TPoleString, .xml = u"documentType");
    POLE(3, powiazanie, TPoleString, .xml = u"selfRef");

    QString AliasXMLPolaNr(int nrPola) const override;
};

class TListaPobranychKomunikatow : public TListaTyp<TPobranyKomunikat> {
    LISTA(TListaPobranychKomunikatow);
};

class TWynikPobraniaKomunikatow : public TWynikPodstawowy {
    KLASA(TWynikPobraniaKomunikatow, TWynikPodstawowy);
    // The list uses the name "Document", the same that TPobranyKomunikat gives to itself.
    PODOBIEKT(2, ListaKomunikatow, TListaPobranychKomunikatow, .xml = u"Document");
    POLE(3, numerPakietu, TPoleString, .xml = u"packageNumber");

    QString AliasXMLPolaNr(int nrPola) const override;
};

// One exchange with ECS in a single object: who sends, the code and description of the result, the
// raw answer and the messages taken from it.
class TWysylkaECS : public TObiekt {
    KLASA(TWysylkaECS, TObiekt);
    POLE(0, TIN, TPoleString);
    POLE(1, IDECS, TPoleString);
    POLE(2, Kod_Wyniku, TPoleInteger);
    POLE(3, Opis_Wyniku, TPoleString);
    POLE(4, Odpowiedz_XML, TPoleRawByteString);
    POLE(5, Kod_Placowki, TPoleString);
    POLE(6, NrPaczki, TPoleString);
    // Has its own result code in kodWyniku, apart from Kod_Wyniku of the whole exchange.
    PODOBIEKT(7, Komunikaty, TWynikPobraniaKomunikatow);
    POLE(8, IDDBPaczki, TPoleInteger);
    POLE(9, RowniezNaEmail, TPoleBoolean);
};

// ---- Zefir

class TMetadataType : public TObiekt {
    // A pair of name and value. TMessageMetaDataType holds a list of them next to the MessageID.
    KLASA(TMetadataType, TObiekt);
    POLE(0, Nazwa, TPoleWideString);
    POLE(1, Wartosc, TPoleWideString);
};

class TListaMetadataType : public TListaTyp<TMetadataType> {
    LISTA(TListaMetadataType);
};

class TMessageMetaDataType : public TObiekt {
    KLASA(TMessageMetaDataType, TObiekt);
    POLE(0, MessageID, TPoleWideString);
    PODOBIEKT(1, ListaMetadataType, TListaMetadataType);
};

// The Zefir counterpart of TWysylkaECS, with metadata in place of messages.
class TWysylkaZefir : public TObiekt {
    KLASA(TWysylkaZefir, TObiekt);
    POLE(0, IDZefir, TPoleWideString);
    POLE(1, Kod_Wyniku, TPoleInteger);
    POLE(2, Opis_Wyniku, TPoleWideString);
    PODOBIEKT(3, MessageMetaData, TMessageMetaDataType);
};

// ---- PUESC

// The trader's identifier.
class TPUESCIdSisc : public TObiekt {
    KLASA(TPUESCIdSisc, TObiekt);
    POLE(0, IdSiscROF, TPoleString);
    POLE(1, IdSiscROP, TPoleString);
    POLE(2, IdSiscP, TPoleString);
    // Tells which one of the three texts above counts. The others may be filled or empty without
    // any effect on the check.
    POLE(3, RodzajIdSisc, TPoleSmallint);

    // Numbered from 0 for riBrak to 3 for riP. A new kind belongs at the end, so that the present
    // numbers keep their meaning.
    enum TRodzaj : qint16 { riBrak, riROF, riROP, riP };  // RodzajIdSisc
    bool CzyDobryIDSISC() const;                          // the identifier of the chosen kind is given
};

// Which documents to fetch.
class TPUESCFiltr : public TObiekt {
    KLASA(TPUESCFiltr, TObiekt);
    // May be missing. The filter is then checked without it.
    PODOBIEKT(0, IDSisc, TPUESCIdSisc);
    POLE(1, SysRef, TPoleString);
    POLE(2, IDWysylki, TPoleString);
    POLE(3, IDDocSysZew, TPoleString);
    POLE(4, IDSprawy, TPoleString);
    POLE(5, Pobrany, TPoleSmallint);
    // DataOd has to be earlier than DataDo. Without SysRef, IDWysylki or IDDocSysZew both are
    // needed and must lie fewer than 10 days apart.
    POLE(6, DataOd, TPoleDateTime);
    POLE(7, DataDo, TPoleDateTime);
    POLE(8, KorelacjaSysref, TPoleString);
    POLE(9, PUESCver, TPoleSmallint);

    // Writes to blad each time: the reason for a refusal, or an empty text for a good filter.
    // Nothing is kept from an earlier call.
    bool CzyDobryFiltr(QString& blad) const;
};

// The kind of a received file. These numbers are stored.
enum TTypPlikuWS : qint16 { tpwNieznany, tpwPDF, tpwXML, tpwEmail };

// The result of an exchange with a web service, also the base of TWysylkaBCP. Its fields take the
// numbers 0 to 6.
class TWysylkaWS : public TObiekt {
    KLASA(TWysylkaWS, TObiekt);
    POLE(0, Kod_Wyniku, TPoleInteger);
    POLE(1, PUESC_IDDokumentu, TPoleWideString);
    POLE(2, PUESC_KodBledu, TPoleWideString);
    POLE(3, PUESC_OpisBledu, TPoleWideString);
    POLE(4, NazwaPliku, TPoleString);
    // One of TTypPlikuWS.
    POLE(5, TypPliku, TPoleSmallint);
    POLE(6, NieSaJeszczeKom, TPoleBoolean);

    // Special values of Kod_Wyniku, with their numbers written out because they are not
    // consecutive.
    enum TKodWyniku { kwBrakKomunikatow = 0, kwNieWszystkie = -3 };
};

class TWysylkaINFO : public TObiekt {
    KLASA(TWysylkaINFO, TObiekt);
    POLE(0, IDSISCP, TPoleString);
    POLE(1, IDSISCROP, TPoleString);
};

// ---- BCP

class TMetadata : public TObiekt {
    KLASA(TMetadata, TObiekt);
    POLE(0, docNo, TPoleString);
    POLE(1, name_, TPoleString);
    POLE(2, refNo, TPoleString);
    POLE(3, selfRef, TPoleString);
};

class TZawartoscKomBCP : public TObiekt {
    KLASA(TZawartoscKomBCP, TObiekt);
    // Raw bytes; mimeType and TypKompresji tell how they are to be read, so the three belong
    // together.
    POLE(0, Text, TPoleRawByteString);
    POLE(1, mimeType, TPoleString);
    POLE(2, Opis, TPoleString);
    PODOBIEKT(3, Metadata, TMetadata);
    POLE(4, TypKompresji, TPoleSmallint);
};

// The document and its attachment have the same type, each with its own metadata and compression.
class TKomunikatBCP : public TObiekt {
    KLASA(TKomunikatBCP, TObiekt);
    POLE(0, correlationOrderId, TPoleString);
    PODOBIEKT(1, Dokument, TZawartoscKomBCP);
    PODOBIEKT(2, Zalacznik, TZawartoscKomBCP);
};

class TListaKomunikatBCP : public TListaTyp<TKomunikatBCP> {
    LISTA(TListaKomunikatBCP);
};

// Takes the result code and the file's data from TWysylkaWS and adds what BCP needs. The numbers
// go on from 7, and a new field in the base would collide with them.
class TWysylkaBCP : public TWysylkaWS {
    KLASA(TWysylkaBCP, TWysylkaWS);
    POLE(7, IDSISCP, TPoleString);
    POLE(8, KodPlacowki, TPoleString);
    POLE(9, Opis_Wyniku, TPoleString);
    POLE(10, DocumentHash, TPoleString);
    POLE(11, OrderId, TPoleString);
    POLE(12, NrPaczki, TPoleString);
    POLE(13, DataOd, TPoleDateTime);
    PODOBIEKT(14, KomunikatyBCP, TListaKomunikatBCP);
    POLE(15, Bramka, TPoleSmallint);

    // Puts a zero before a single character: "5" becomes "05". "12", longer codes and an empty
    // text come back unchanged.
    static QString FormatKodPlacowki(const QString& kod) { return kod.size() == 1 ? u'0' + kod : kod; }
};
