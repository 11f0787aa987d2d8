// The context of a relation's details, in detail mode for a scope. For the sources of TQVKontekst only.
#pragma once

#include "persistence/contexts/context.h"

class TQVKontekst::TKontekstDetali {
public:
    TKontekstDetali(TQVKontekst& master, const TPoleMaperaRelacjaDB& relacja);
    ~TKontekstDetali();
    Q_DISABLE_COPY(TKontekstDetali)

    IQVKontekst* operator->() const { return FKontekst.Wsk(); }
    IQVKontekst& operator*() const { return *FKontekst; }

private:
    TRef<IQVKontekst> FKontekst;
    IQVKontekstBazowyEx* FZTrybem = nullptr;
    TTrybRelacjiMasterDetail FPoprzedniTryb = ttrBezRelacji;
};
