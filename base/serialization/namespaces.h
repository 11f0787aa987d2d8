// What writers of documents are told besides the object: its XML namespaces, and which of its fields to write.
#pragma once

#include "base/model/lists/lists.h"

class TPrzestrzNazwXML : public TObiekt {
    KLASA(TPrzestrzNazwXML, TObiekt);
    POLE(0, Przestrzen, TPoleString);
    POLE(1, Prefiks, TPoleRawByteString);
    POLE(2, Qualified, TPoleBoolean);  // names of elements or attributes bear the prefix
};

// The namespaces of a document, in their order without regard to letter case.
class TListaPrzestrzNazwXML : public TListaTyp<TPrzestrzNazwXML> {
    LISTA(TListaPrzestrzNazwXML);

    // What the class of an object says of its namespace, if it has one, and whether attributes or elements of the
    // class are written.
    void DodajPrzestrzen(const TObiekt& obiekt, bool zapisAttr, bool zapisElem);
    TPrzestrzNazwXML* DajPrzestrzen(const QString& przestrzen) const;
    QByteArray DajPrefiksPrzestrzNazw(const QString& przestrzen) const;
};

// Picks fields of the object that is written; what stands inside of them is written whole.
//
//     zapisywacz.CzyZapisacPole = TObslugaZapisuDanych(towar, {TTowar::nrKodCN}, true);
class TObslugaZapisuDanych {
public:
    // Writes only these fields, or all but these. Those that are empty now do not count as listed.
    TObslugaZapisuDanych(const TObiekt& korzen, TStale pola, bool zapisz, int maxNrPola = NaKoniec);
    bool operator()(const TObiekt& obiekt, int nrPola) const;

private:
    const TObiekt* FKorzen;
    bool FZapisz;
    int FMaxNrPola;
    std::vector<int> FPola;
};
