// Links between documents, and a geographic position.
#pragma once

#include "base/model/lists/lists.h"
#include "customs/declaration/declaration_fwd.h"

// How a link was made. The numbers are stored.
enum TKodPowiazaniaDok : qint16 {
    // Besides being a stored value, this is what KodPowiazaniaDok returns for a number that it
    // does not know.
    kpdNieznany,
    kpdRecznie,
    kpdReczniePole40,
    kpdReczniePole44,
    kpdAuto,
    kpdAutoPOD,
    kpdAutoPZC,
    kpdAutoIE599,
    kpdAutoN830,
    kpdWSKPrzyjecia,
    kpdBFNowosc,
    kpdBFNowoscWWW,
    // Has no text of its own: KodPowiazaniaAsString gives "Nieznany" for it, as for
    // kpdZwolnienieSAD, kpdBFTest and kdpDeclaration.
    kpdEmail,
    kpdAutoIE45,
    kpdAutoTDT,
    kpdDostawy,
    kpdKVT,
    kpdAutoEAD,
    kpdAutoCLNZ,
    kpdAutoIE29,
    kpdAutoIE43,
    kpdAutoIE44,
    kpdAutoIE25,
    kpdAutoIE529,
    kpdAutoRPU,
    kpdZwolnienieSAD,
    kpdBFTest,
    kpdAutoZC299,
    kpdAutoZC291,
    kpdAutoPW229,
    // Must stay the last and highest code, now 30. It is the upper limit in KodPowiazaniaDok and
    // sets the length of the table of texts, so a code added after it would read as kpdNieznany
    // until both use the new end.
    kdpDeclaration,
};

// A link to a document in the document store.
class TWiazanieSkladDok : public TObiekt {
    KLASA(TWiazanieSkladDok, TObiekt);
    POLE(0, DokGUID, TPoleString);
    POLE(1, Typ, TPoleString);
    POLE(2, Numer, TPoleString);
    POLE(3, Opis, TPoleString);
    POLE(4, IloscZal, TPoleInteger);
    POLE(5, Dostepny, TPoleBoolean);
    PODOBIEKT(6, Uzycia, TListaRefObiektow);
    POLE(7, IDPowiaz, TPoleInteger);
    POLE(8, TypDokPowiaz, TPoleInteger);
    POLE(9, IDDok, TPoleInteger);
    POLE(10, Uzytkownik, TPoleString);
    POLE(11, DataCzasDodania, TPoleDateTime);
    // The raw number, which may lie outside the enum. Decisions should go through
    // KodPowiazaniaDok, which maps such a number to kpdNieznany.
    POLE(12, KodPowiazania, TPoleSmallint);
    // Entries added through DopiszPowiazany are unique by KategoriaKod and Numer together.
    PODOBIEKT(13, ListaPowiazanych, TListaPowiazanych);
    PODOBIEKT(14, ListaZalacznikow, TListaZalacznikowWiazania);
    POLE(15, Status, TPoleSmallint);
    POLE(16, Zablokowany, TPoleBoolean);
    POLE(17, Nierozpoznany, TPoleBoolean);
    POLE(18, Stan, TPoleSmallint);
    POLE(19, DataWaznosci, TPoleDateTime);
    POLE(20, IDWiazaniaSD, TPoleInteger);
    POLE(21, GUIDWiazaniaSD, TPoleString);
    POLE(22, GUIDWlascDokum, TPoleString);
    POLE(23, TypWlascDokum, TPoleSmallint);
    POLE(24, CzyUzyto, TPoleBoolean);
    POLE(25, Komentarz, TPoleString);

    TKodPowiazaniaDok KodPowiazaniaDok() const;
    void SetKodPowiazaniaDok(TKodPowiazaniaDok kod) { SetKodPowiazania(kod); }
    QString KodPowiazaniaAsString() const;
    // Judged by the beginning of the text from KodPowiazaniaAsString, so rewording a text can
    // change the answer.
    bool IsAutomatic() const;
    TPowiazany& DopiszPowiazany(const QString& kategoriaKod, const QString& numer);  // unless it is there
};

class TListaWiazanSkladDok : public TListaTyp<TWiazanieSkladDok> {
    LISTA(TListaWiazanSkladDok);

    void UsunAutomWiaz();  // the links that a copy of the document must not inherit
};

class TDokumPowiazane : public TObiekt {
    KLASA(TDokumPowiazane, TObiekt);
    PODOBIEKT(0, ListaWiazanSkladDok, TListaWiazanSkladDok);

    // With `czyDopisac` the links are added to those already here, otherwise they replace them.
    void Zaktualizuj(const TDokumPowiazane& dokumPowiazane, bool czyDopisac);
};

class TPowiazany : public TObiekt {
    KLASA(TPowiazany, TObiekt);
    // The first half of the key by which DopiszPowiazany finds an entry; the same Numer may occur
    // under another category.
    POLE(0, KategoriaKod, TPoleString);
    POLE(1, Numer, TPoleString);
};

class TListaPowiazanych : public TListaTyp<TPowiazany> {
    LISTA(TListaPowiazanych);
};

class TZalacznikWiazania : public TObiekt {
    KLASA(TZalacznikWiazania, TObiekt);
    POLE(0, ZalGUID, TPoleString);
    POLE(1, Nazwa, TPoleString);
    POLE(2, Typ, TPoleString);
    POLE(3, ZalID, TPoleInteger);
};

class TListaZalacznikowWiazania : public TListaTyp<TZalacznikWiazania> {
    LISTA(TListaZalacznikowWiazania);
};

class TDanePolozeniaGeogr : public TObiekt {
    KLASA(TDanePolozeniaGeogr, TObiekt);
    // The register codes are texts because they can begin with a zero, which a number would lose.
    POLE(0, KodSIMC, TPoleString);
    POLE(1, KodTERC, TPoleString);
    POLE(2, KodULIC, TPoleString);
    POLE(3, DlGeogr, TPoleString);
    POLE(4, SzerGeogr, TPoleString);
    POLE(5, WspolGeogrZweryf, TPoleInteger);
};
