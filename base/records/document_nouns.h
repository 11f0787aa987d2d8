// What messages call the documents of a service or a context: "dokument", unless it has a noun of its own.
#pragma once

#include "base/core/interfaces.h"
#include "base/text/cases.h"

class IOdmianaNazwy : public virtual IInterface {
public:
    static constexpr QUuid IID = "{0B6036BD-B2F2-49BA-9BA7-F32412888B03}"_guid;

    virtual QString DajOdmianeNazwy(TPrzypadekRzeczownika przypadek, bool mnoga) const = 0;
};

QString DajOdmianeNazwy(const IInterface* obiekt, TPrzypadekRzeczownika przypadek, bool mnoga);

// How opening an object for editing has ended.
enum TWynikOtworz { woBrakDanych, woBladBlokady, woOK };

// For a result other than woOK. The number 0 stands for several documents.
QString KomunikatBleduWczytania(TWynikOtworz wynik, int id, const IInterface* obiekt);

// Kinds of objects that control a context.
enum TTypOperSterKonteksty { toskZapisz, toskUsun, toskWczytaj };
