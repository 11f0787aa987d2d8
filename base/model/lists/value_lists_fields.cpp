// Lists of numbers filled from fields of objects.
#include "base/model/lists/value_lists.h"
#include "base/model/objects/paths.h"
#include <algorithm>

bool TListaWartBazowa::DolaczZObiektu(const TObiekt& obiekt, TStale ktorePola, TJakDolaczyc jak) {
    const TBlokada blokada(obiekt, *this);
    const QString operacja = Klasa().Nazwa().toString() + u".DolaczZObiektu"_s;
    bool dodano = false;
    for (const TStala& pole : ktorePola) {
        const auto [gdzie, nrPola] = obiekt.ZnajdzPoleWg(pole, operacja);
        if (gdzie && gdzie->GetMaWartosc(nrPola)) dodano |= DolaczWartosc(*gdzie, nrPola, jak);
    }
    return dodano;
}

// Each list takes the numbers of those before it.
static int Szerokosc(const TKlasa& klasa) {
    const TKlasa* const kolejne[] = {&TPoleIntList::KlasaStat(), &TPoleInt64List::KlasaStat(),
        &TPoleDoubleList::KlasaStat(), &TPoleCurrencyList::KlasaStat()};
    const auto ta = std::ranges::find_if(kolejne, [&](const TKlasa* lista) { return klasa.DziedziczyPo(*lista); });
    return int(ta - kolejne);
}

template<class TWart>
bool TListaLiczb<TWart>::DolaczWartosc(const TObiektBazowy& obiekt, int nrPola, TJakDolaczyc jak) {
    const TPole* zrodlo = &obiekt;
    if (const auto* rodzic = nrPola >= 0 ? Jako<TObiekt>(&obiekt) : nullptr) {
        zrodlo = rodzic->PoleLubNic(nrPola);
        if (!zrodlo) zrodlo = WzorLubNic(rodzic->TypPolaNr(nrPola));
    }
    if (const auto* pole = Jako<TPoleCalkowitoliczbowe>(zrodlo)) return DodajWartosc(TWart(pole->JakoInt64()), jak);
    if (const auto* lista = dynamic_cast<const TListaLiczb*>(zrodlo)) return DolaczDane(*lista, jak);
    if (!zrodlo || Szerokosc(zrodlo->Klasa()) > Szerokosc(Klasa())) ZglosBlad(u"błędne użycie metody"_s);
    const auto& lista = static_cast<const TListaWartBazowa&>(*zrodlo);
    const int przedtem = Rozmiar();
    for (int nr = 0; nr < lista.IleWartosci(); ++nr)
        DodajWartosc(ZVariantu<TWart>(lista.VariantowoElemNr(nr)), jak);
    return Rozmiar() > przedtem;
}

// No list takes TPoleCardinal or dates, and only that of its own kind takes TPoleInt64.
template<class TWart> static bool PrzyjmujePole(const TKlasa& klasa) {
    const auto jednoZ = [&](std::initializer_list<const TKlasa*> kolejne) {
        return std::ranges::any_of(kolejne, [&](const TKlasa* pole) { return klasa.DziedziczyPo(*pole); });
    };
    if (jednoZ({&TPoleInteger::KlasaStat(), &TPoleSmallint::KlasaStat(), &TPoleWord::KlasaStat(),
            &TPoleByte::KlasaStat()}))
        return true;
    if constexpr (std::is_same_v<TWart, qint64>) return jednoZ({&TPoleInt64::KlasaStat()});
    return !std::integral<TWart> && jednoZ({&TPoleDouble::KlasaStat(), &TPoleCurrency::KlasaStat()});
}

[[noreturn]] static void ZglosBladKopiowania(const TObiektBazowy& lista, QStringView typZrodla) {
    ZglosBladFmt(u"Błąd kopiowania w %s:\rźródło danych jest typu %s", {lista.Klasa().Nazwa(), typZrodla});
}

template<class TWart, class TFunMiejsca>
static std::vector<TWart> WartosciPola(const TObiektBazowy& cel, const TListaBazowa& lista, TFunMiejsca miejscePola) {
    std::vector<TWart> wartosci(lista.GetIleObiektow());
    for (int nr = 0; nr < lista.GetIleObiektow(); ++nr) {
        const auto [obiekt, nrPola] = miejscePola(*lista.GetObiekty(nr));
        if (!obiekt) continue;
        if (nrPola < 0) ZglosBladKopiowania(cel, obiekt->Klasa().Nazwa());
        if (!obiekt->GetMaWartosc(nrPola)) continue;
        const TPole& pole = *static_cast<const TObiekt&>(*obiekt).PoleLubNic(nrPola);
        if (!PrzyjmujePole<TWart>(pole.Klasa())) ZglosBladKopiowania(cel, pole.Klasa().Nazwa());
        wartosci[nr] = ZVariantu<TWart>(pole.GetJakoVariant());
    }
    return wartosci;
}

// The object that answers for the elements, when they are all of one class.
static const TObiekt* WzorElementow(const TListaBazowa& lista) {
    return Jako<TObiekt>(WzorLubNic(lista.KlasaElementow()));
}

template<class TWart> void TListaLiczb<TWart>::KopiujZPola(const TListaBazowa& lista, int nrPola) {
    const TObiekt* wzor = lista.ListaPusta() ? nullptr : WzorElementow(lista);
    const TKlasa* typ = wzor ? wzor->TypPolaNr(nrPola) : nullptr;
    if (typ && !PrzyjmujePole<TWart>(*typ)) ZglosBladKopiowania(*this, typ->Nazwa());
    FWartosci = WartosciPola<TWart>(*this, lista, [&](TObiektBazowy& obiekt) {
        return TMiejscePola{&JakoLubBlad<TObiekt>(obiekt), nrPola};
    });
}

template<class TWart> void TListaLiczb<TWart>::KopiujZPola(const TListaBazowa& lista, QStringView sciezka) {
    const TObiekt* wzor = WzorElementow(lista);
    const int nrPola = wzor ? wzor->NrPolaONazwie(sciezka) : -1;
    if (nrPola >= 0) return KopiujZPola(lista, nrPola);
    FWartosci = WartosciPola<TWart>(*this, lista, [&](TObiektBazowy& obiekt) { return obiekt.ZnajdzPole(sciezka); });
}

template<class TWart> static bool PrzyjmujeStala(TRodzajStalej rodzaj) {
    if (rodzaj == vtExtended || rodzaj == vtCurrency) return !std::integral<TWart>;
    return rodzaj == vtInteger || (rodzaj == vtInt64 && std::is_same_v<TWart, qint64>);
}

template<class TWart> void TListaLiczb<TWart>::KopiujZArrayOfConst(TStale stale) {
    std::vector<TWart> wartosci;
    for (const TStala& stala : stale) {
        if (!PrzyjmujeStala<TWart>(stala.Rodzaj())) ZglosBladKopiowania(*this, QString::number(stala.Rodzaj()));
        wartosci.push_back(ZVariantu<TWart>(stala.Wartosc()));
    }
    FWartosci = std::move(wartosci);
}

#define POLA_LISTY(TWART) \
    template void TListaLiczb<TWART>::KopiujZArrayOfConst(TStale); \
    template bool TListaLiczb<TWART>::DolaczWartosc(const TObiektBazowy&, int, TJakDolaczyc); \
    template void TListaLiczb<TWART>::KopiujZPola(const TListaBazowa&, int); \
    template void TListaLiczb<TWART>::KopiujZPola(const TListaBazowa&, QStringView)

POLA_LISTY(int);
POLA_LISTY(qint64);
POLA_LISTY(double);
POLA_LISTY(Currency);
