/*
 * Keeps the records of a window's frames: adds one per hosted frame, finds the main one and runs a
 * procedure over the frames. The list refers to frames through guarded pointers, so an entry can
 * outlive its frame and its pointer is then null.
 */
#include "gui/views/frame_records.h"

KLASA_DEF(TDaneOpisRamkiWidok);   // not registered: never stored
KLASA_DEF(TDaneRamkiWidok);       // not registered: never stored
LISTA_DEF(TListaDaneRamkiWidok);  // not registered: never stored

TDaneOpisRamkiWidok& TDaneOpisRamkiWidok::Inicjuj(
    const TOpisInterfejsu& uslugi, TKlasaRamki klasaRamki, const QString& opisOkna) {
    ZerujDane();
    GUIDIntUslug = uslugi;
    KlasaRamki = klasaRamki;
    SetOpisOkna(opisOkna);
    return *this;
}

static const TDaneRamkiWidok* WpisGlownej(const TListaDaneRamkiWidok& lista) {
    for (const TDaneRamkiWidok& wpis : lista)
        if (wpis.Glowna()) return &wpis;
    return nullptr;
}

TDaneRamkiWidok& TListaDaneRamkiWidok::DodajRamke(
    TQVFrame& ramka, const TOpisInterfejsu& uslugi, TObiektBazowy* obiektSter, bool ramkaGlowna) {
    // The list is searched just when the new frame is to be the main one. The check stands before
    // Dodaj, so the error leaves the list as it was.
    if (const TDaneRamkiWidok* glowna = ramkaGlowna ? WpisGlownej(*this) : nullptr) {
        const QString nazwa = glowna->UchwytRamki ? glowna->UchwytRamki->objectName() : QString();
        ZglosBladFmt(u"Istnieje już ramka główna (%s)", {nazwa});
    }
    TDaneRamkiWidok& wpis = Dodaj();
    wpis.UchwytRamki = &ramka;
    wpis.GUIDIntUslug = uslugi;
    wpis.SetObiektSter(obiektSter);
    wpis.SetGlowna(ramkaGlowna);
    return wpis;
}

TQVFrame* TListaDaneRamkiWidok::DajRamkeGlowna() const {
    // A main entry whose frame has ended gives null; the first entry is not tried instead.
    if (const TDaneRamkiWidok* glowna = WpisGlownej(*this)) return glowna->UchwytRamki;
    return ListaPusta() ? nullptr : (*this)[0]->UchwytRamki.data();
}

void TListaDaneRamkiWidok::WykonajDlaRamek(const std::function<void(TQVFrame&)>& proc) const {
    for (const TDaneRamkiWidok& wpis : *this)
        if (wpis.UchwytRamki) proc(*wpis.UchwytRamki);
}
