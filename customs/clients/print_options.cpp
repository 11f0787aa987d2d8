/*
 * Keeps the available and the chosen cards as two bytes with one bit per card, and derives default
 * print settings from the kind of declaration. Setters and getters share the same mask, so they
 * agree on which bit belongs to a card.
 */
#include "customs/clients/print_options.h"

KLASA_DEF(TOpcjeDrukuSAD);
KLASA_DEF(TKonfExpSadDoPdf);

// Card 3 gives 4 and card 8 gives 128. Cards 0 and 9 land on bits that the cast drops, so their
// mask is 0.
static quint8 BitKarty(int karta) { return quint8(1U << ((unsigned(karta) - 1) & 31)); }

static quint8 ZKarta(quint8 flagi, int karta, bool jest) {
    return quint8(jest ? flagi | BitKarty(karta) : flagi & ~BitKarty(karta));
}

bool TOpcjeDrukuSAD::DostepneKarty(int karta) const { return FlagiDostKart() & BitKarty(karta); }
bool TOpcjeDrukuSAD::WybraneKarty(int karta) const { return FlagiWybrKart() & BitKarty(karta); }

void TOpcjeDrukuSAD::SetDostepneKarty(int karta, bool dostepna) {
    SetFlagiDostKart(ZKarta(FlagiDostKart(), karta, dostepna));
}

void TOpcjeDrukuSAD::SetWybraneKarty(int karta, bool wybrana) {
    SetFlagiWybrKart(ZKarta(FlagiWybrKart(), karta, wybrana));
}

static std::vector<int> KartyTypu(QChar typ) {
    if (QStringView(u"ACDE").contains(typ)) return {1, 2, 3};
    if (typ == u'F') return {1, 4, 5};
    if (typ == u'G') return {4};
    if (QStringView(u"BHIJK").contains(typ)) return {6, 7, 8};
    return {};
}

void TKonfExpSadDoPdf::DajDefKonf(const QString& typSadu) {
    constexpr int KartaEksportera = 3, KartaOdbiorcy = 8;
    if (const QString typ = typSadu.isEmpty() ? TypSADu() : typSadu; !typ.isEmpty()) {
        for (const int karta : KartyTypu(typ.front()))
            SetDostepneKarty(karta, true);
    }
    SetWybrOpcja(2);
    SetKartaDlaKsieg(qint16(DostepneKarty(KartaEksportera) ? KartaEksportera : KartaOdbiorcy));
    SetDwustronnie(2);
    // Must follow the loop above, which adds to the available cards: kind A adds 7, kind H adds
    // 224.
    SetFlagiWybrKart(FlagiDostKart());
    SetTylkoPierwszeStrony(true);
    SetCzcionkaDrukuPDF(u"Lucida Console"_s);
}
