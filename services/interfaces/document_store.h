// The host's repository of documents.
#pragma once

#include "base/core/interfaces.h"

// Declares how a document reaches the host: GotowaDoZapisu answers for a kind of document, while
// ZapiszPlik takes the file and returns no result.
class IZapisDoSkladDok : public virtual IInterface {
public:
    static constexpr QUuid IID = "{C7C16D9D-34D1-45E2-81E1-AF09EA5DEA03}"_guid;
    static constexpr int RodzajWydruk = 1;

    virtual bool GotowaDoZapisu(int rodzajDokumentu) = 0;
    virtual void ZapiszPlik(
        const QString& nazwa, const QString& opis, const QString& plik, const QString& proponowanaNazwaPliku) = 0;
};
