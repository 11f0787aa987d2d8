#include "base/model/fields/picture.h"
#include "base/core/text_cuts.h"
#include "base/model/memory.h"
#include "base/model/objects/object.h"
#include "base/system/streams.h"

KLASA_DEF(TPoleGraphic);

constexpr QByteArrayView PoczatekIkony("\0\0\1\0", 4);
constexpr QByteArrayView PoczatekMetapliku("\1\0\0\0", 4);

constexpr TFormatGrafiki FormatyGrafiki[] = {
    {u"TBitmap", u"bmp", "BM"},
    {u"TIcon", u"ico", PoczatekIkony},
    {u"TMetafile", u"emf", PoczatekMetapliku},
    {u"TMetafile", u"wmf", "\xD7\xCD\xC6\x9A"},
    {u"TJPEGImage", u"jpg", "\xFF\xD8", true},
    {u"TJPEGImage", u"jpeg", "\xFF\xD8", true},
    {u"TPNGObject", u"png", "\x89PNG", true},
};

std::span<const TFormatGrafiki> DajListeFormatowGrafiki() { return FormatyGrafiki; }

const TFormatGrafiki* DajKlaseGrafikiWgNazwy(QStringView nazwa) {
    for (const TFormatGrafiki& format : FormatyGrafiki)
        if (format.Klasa.compare(nazwa, Qt::CaseInsensitive) == 0) return &format;
    return nullptr;
}

// Readers would pass over a picture whose class they do not know.
void TPoleGraphic::SetGraphic(std::optional<TGrafika> grafika) {
    if (grafika && !DajKlaseGrafikiWgNazwy(grafika->Klasa))
        ZglosBladFmt(u"Nieznany format obrazu \"%s\"", {grafika->Klasa});
    FGraphic = std::move(grafika);
}

QString TPoleGraphic::OpisTekstowy() const { return FGraphic ? FGraphic->Klasa.sliced(1) : QString(); }

qint64 TPoleGraphic::ZajmowanaPamiec() const {
    const qint64 obraz = FGraphic ? RozmiarBlokuPamieci(sizeof(TGrafika)) + FGraphic->Dane.size() : 0;
    return TObiektBazowy::ZajmowanaPamiec() + obraz;
}

void TPoleGraphic::WykonajKopiowanie(const TObiektBazowy& zrodlo, TKopierDanych&) {
    SetGraphic(JakoLubBlad<TPoleGraphic>(zrodlo).FGraphic);
}

int TPoleGraphic::WykonajPorownanie(const TObiektBazowy& inny, TPorownywaczDanych&) const {
    const std::optional<TGrafika>& inna = JakoLubBlad<TPoleGraphic>(inny).FGraphic;
    if (FGraphic == inna) return 0;
    if (!FGraphic || !inna) return FGraphic ? 1 : -1;
    return std::tie(FGraphic->Klasa, FGraphic->Dane) < std::tie(inna->Klasa, inna->Dane) ? -1 : 1;
}
