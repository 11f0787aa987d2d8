// How a window describes the view frames that it hosts, and how a window or a master keeps track of them.
#pragma once

#include "base/model/lists/lists.h"
#include "gui/forms/nested_frame.h"

// A class of frames, KlasaRamkiWidoku<TfraFaktury>. Calling it makes a frame.
struct TKlasaRamki {
    TQVFrame* operator()(QWidget* rodzic) const {
        TQVFrame* ramka = Utworz();
        ramka->setParent(rodzic);
        return ramka;
    }

    const QMetaObject* Opis = nullptr;
    TQVFrame* (*Utworz)() = nullptr;
};
template<std::derived_from<TQVFrame> T>
constexpr TKlasaRamki KlasaRamkiWidoku{&T::staticMetaObject, []() -> TQVFrame* { return new T; }};

class TDaneOpisRamkiWidok : public TObiekt {
    KLASA(TDaneOpisRamkiWidok, TObiekt);
    POLE(0, OpisOkna, TPoleString);

    TDaneOpisRamkiWidok& Inicjuj(const TOpisInterfejsu& uslugi, TKlasaRamki klasaRamki, const QString& opisOkna);

    TKlasaRamki KlasaRamki;
    TOpisInterfejsu GUIDIntUslug;  // OpisInterfejsu<IUslugiFaktur>
};

class TDaneRamkiWidok : public TObiekt {
    KLASA(TDaneRamkiWidok, TObiekt);
    POLE_REF(0, ObiektSter, TObiektBazowy);
    POLE(1, Glowna, TPoleBoolean);

    QPointer<TQVFrame> UchwytRamki;  // belongs to its window
    TOpisInterfejsu GUIDIntUslug;
};

class TListaDaneRamkiWidok : public TListaTyp<TDaneRamkiWidok> {
    LISTA(TListaDaneRamkiWidok);

    // A second main frame is an error.
    TDaneRamkiWidok& DodajRamke(
        TQVFrame& ramka, const TOpisInterfejsu& uslugi, TObiektBazowy* obiektSter, bool ramkaGlowna);
    TQVFrame* DajRamkeGlowna() const;                                        // or else the first one
    void WykonajDlaRamek(const std::function<void(TQVFrame&)>& proc) const;  // leaves out those that have ended
};
