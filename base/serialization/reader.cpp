#include "base/serialization/reader.h"
#include "base/model/lists/lists.h"
#include "base/system/streams.h"

constexpr qsizetype Blok = 131072;
constexpr int ZadenObiekt = -1;  // stands for an empty place in a list of references

TOdczytywaczDanych::TOdczytywaczDanych(TZrodloTekstu zrodlo, TStringCache* stringCache)
    : FZrodlo(std::move(zrodlo)), FStringCache(stringCache) {
    FBufor = FZrodlo.Tekst;
    FGdzie = FBufor.constBegin();
    FKoniec = FBufor.constEnd();
}

TOdczytywaczDanych::TOdczytywaczDanych(TStringCache* stringCache) : FZrodlo(QByteArray()), FStringCache(stringCache) {}

TOdczytywaczDanych::~TOdczytywaczDanych() {
    if (!FZrodlo.Strumien || FGdzie == FKoniec || dynamic_cast<TDecompressionStream*>(FZrodlo.Strumien)) return;
    WykonajMimoBledow(u"TOdczytywaczDanych", [this] { FZrodlo.Strumien->Seek(FGdzie - FKoniec, soCurrent); });
}

bool TOdczytywaczDanych::WczytajObiekt(TObiektBazowy& obiekt) {
    const TBlokada blokada(obiekt);
    obiekt.ZerujDane();
    obiekt.WczytajZeStrumienia(*this);
    KorygujReferencje();
    return true;
}

// So many bytes in one piece. The buffer grows only by what the stream really holds: a length that was read
// may be any number.
void TOdczytywaczDanych::Doczytaj(qsizetype ile) {
    qsizetype jest = FKoniec - FGdzie;
    if (FZrodlo.Strumien) {
        QByteArray blok(FGdzie, jest);
        while (jest < ile) {
            if (jest == blok.size()) blok.resize(jest + std::max(jest, Blok));
            const qint64 przeczytane = FZrodlo.Strumien->Read(blok.data() + jest, blok.size() - jest);
            if (przeczytane == 0) break;
            jest += przeczytane;
        }
        FBufor = std::move(blok);
        FGdzie = FBufor.constData();
        FKoniec = FGdzie + jest;
    }
    if (jest < ile) throw EReadError(u"Stream read error"_s);
}

int TOdczytywaczDanych::WczytajKrotkaLiczbe() {
    const auto pierwszy = WczytajWartosc<quint8>();
    return pierwszy < 0x80 ? pierwszy : (pierwszy & 0x7F) << 8 | WczytajWartosc<quint8>();
}

int TOdczytywaczDanych::WczytajLiczbe() {
    const auto pierwsze = WczytajWartosc<quint16>();
    return pierwsze < 0x8000 ? pierwsze : (pierwsze & 0x7FFF) << 16 | WczytajWartosc<quint16>();
}

QByteArrayView TOdczytywaczDanych::WczytajNapis() {
    qsizetype ile = WczytajWartosc<quint8>();
    if (ile >= 0xC0) {
        ile = (ile & 0x3F) << 24 | qsizetype(WczytajWartosc<quint8>()) << 16;
        ile |= WczytajWartosc<quint16>();
    } else if (ile >= 0x80) {
        ile = (ile & 0x3F) << 8 | WczytajWartosc<quint8>();
    }
    return {Bajty(ile), ile};
}

QByteArray TOdczytywaczDanych::WczytajAnsiZeStrumienia() { return WczytajNapis().toByteArray(); }

QString TOdczytywaczDanych::WczytajTekstZeStrumienia() {
    return OdczytANSI ? DekodujTrescAnsi(WczytajNapis()) : WczytajTekstUTF8ZeStrumienia();
}

QString TOdczytywaczDanych::WczytajTekstUTF8ZeStrumienia() { return DekodujTrescUTF8(WczytajNapis()); }

void TOdczytywaczDanych::WczytajVariantZeStrumienia(TVariant& wartosc) {
    wartosc = TVariant::Null();
    ZglosBladFmt(u"Brak implementacji %s", {u"WczytajVariantZeStrumienia"});
}

void TOdczytywaczDanych::WczytajBufor(void* bufor, qsizetype ile) {
    if (ile) std::memcpy(bufor, Bajty(ile), std::size_t(ile));
}

QString TOdczytywaczDanych::DekodujTrescUTF8(QByteArrayView bajty) const {
    const bool utf8 = bajty.isValidUtf8();
    QString tekst = utf8 ? QString::fromUtf8(bajty) : PolskiAnsiNaString(bajty);
    // Qt takes the first character for the mark of a file, and drops it.
    if (utf8 && bajty.startsWith("\xEF\xBB\xBF")) tekst.prepend(QChar::ByteOrderMark);
    UzyjCache(tekst);
    return tekst;
}

QString TOdczytywaczDanych::DekodujTrescAnsi(QByteArrayView bajty) const {
    QString tekst = PolskiAnsiNaString(bajty);
    UzyjCache(tekst);
    return tekst;
}

QString TOdczytywaczDanych::DekodujASCII(QByteArrayView bajty) const {
    return FStringCache ? FStringCache->DajASCII(bajty) : QString::fromLatin1(bajty);
}

void TOdczytywaczDanych::OdczytywanoPole(TPole* pole) {
    if (!pole) {
        FObiekty.PominNumer();
    } else if (auto* obiekt = Jako<TObiektBazowy>(pole)) {
        FObiekty.Dodaj(*obiekt);
    }
}

void TOdczytywaczDanych::DodajRef(TObiektBazowy& gdzie, int miejsce, int cel) {
    FReferencje.push_back({FObiekty.NumerLubDodaj(gdzie), miejsce, cel});
}

TObiektBazowy* TOdczytywaczDanych::CelReferencji(int cel) {
    if (cel == ZadenObiekt) return nullptr;
    if (cel < 1 || cel > FObiekty.Ile()) throw EListError(Format(u"List index out of bounds (%d)", {qint64(cel) - 1}));
    return FObiekty.Obiekt(cel);
}

void TOdczytywaczDanych::KorygujReferencje() {
    const auto miejsce = [](const TReferencja& ref) { return std::pair(ref.NrObiektu, ref.Miejsce); };
    std::vector<TReferencja> referencje = std::exchange(FReferencje, {});
    std::ranges::stable_sort(referencje, {}, miejsce);
    for (std::size_t nr = 0; nr < referencje.size(); ++nr) {
        const bool zastapiona = nr + 1 < referencje.size() && miejsce(referencje[nr]) == miejsce(referencje[nr + 1]);
        if (zastapiona) continue;
        TObiektBazowy* gdzie = FObiekty.Obiekt(referencje[nr].NrObiektu);
        TObiektBazowy* cel = CelReferencji(referencje[nr].Cel);
        if (gdzie && cel) Polacz(*gdzie, referencje[nr].Miejsce, *cel);
    }
}

// What the data name as the target may be of any class.
void TOdczytywaczDanych::Polacz(TObiektBazowy& gdzie, int miejsce, TObiektBazowy& cel) {
    if (auto* lista = Jako<TListaWskObiektow>(&gdzie)) {
        const TKlasa* klasa = lista->KlasaElementow();
        if (klasa && !cel.Klasa().DziedziczyPo(*klasa))
            ZglosBladFmt(u"%s: obcy element %s", {lista->Klasa().Nazwa(), cel.Klasa().Nazwa()});
        lista->DodajObiekt(cel);
    } else if (auto* pole = Jako<TPoleWskObiektu>(JakoLubBlad<TObiekt>(gdzie).PoleLubNic(miejsce))) {
        pole->UstawWartosc(&cel);
        gdzie.SetMaWartosc(miejsce, true);
    }
}
