// Lists that own their elements.
#include "base/model/class_kernel.h"
#include "base/model/lists/lists.h"
#include "base/model/objects/copying.h"
#include "base/model/objects/paths.h"
#include <algorithm>

KLASA_DEF(TListaZObiektami);  // not registered: a base of others
KLASA_DEF(TListaObiektow);    // not registered: a base of others
KLASA_DEF(TKolekcjaObiektow);

TObiektBazowy& TListaZObiektami::DodajObiekt(std::unique_ptr<TObiektBazowy> obiekt, int gdzie) {
    Wstaw(*obiekt, gdzie);
    obiekt->UstawWlasciciela(this);
    return *obiekt.release();
}

std::unique_ptr<TObiektBazowy> TListaZObiektami::WyjmijObiekt(int nrObiektu) {
    std::unique_ptr<TObiektBazowy> obiekt(Wytnij(nrObiektu));
    if (obiekt) obiekt->UstawWlasciciela(nullptr);
    return obiekt;
}

void TListaZObiektami::Przyjmij(TObiektBazowy& obiekt, int gdzie) {
    DodajObiekt(std::unique_ptr<TObiektBazowy>(&obiekt), gdzie);
}

void TListaZObiektami::PoPrzeniesieniu(TListaBazowa&, int odPozycji, int ile) {
    for (int nr = odPozycji; nr < odPozycji + ile; ++nr)
        FObiekty[nr]->UstawWlasciciela(this);
}

bool TListaZObiektami::PrzeniesTeObiekty(const TListaWskObiektow& obiekty, int gdzie) {
    int nastepny = std::clamp(gdzie, 0, GetIleObiektow());
    const int pierwszy = nastepny;
    for (TObiektBazowy& obiekt : obiekty) {
        auto* lista = Jako<TListaZObiektami>(obiekt.Rodzic());
        if (lista && lista != this && PrzeniesZListy(*lista, lista->ZnajdzObiekt(obiekt), nastepny)) ++nastepny;
    }
    return nastepny > pierwszy;
}

qint64 TListaZObiektami::ZajmowanaPamiec() const {
    qint64 suma = TListaBazowa::ZajmowanaPamiec();
    for (const TObiektBazowy& obiekt : *this)
        suma += obiekt.ZajmowanaPamiec();
    return suma;
}

// ---- All of one class.

std::unique_ptr<TObiektBazowy> TListaObiektow::TworzElemListy(bool zRodzicem) {
    return Przejmij<TObiektBazowy>(TypObiektowListy().Utworz(zRodzicem ? this : nullptr));
}

TObiektBazowy& TListaObiektow::DodajObiekt(std::unique_ptr<TObiektBazowy> obiekt, int gdzie) {
    if (!obiekt) obiekt = TworzElemListy();
    return TListaZObiektami::DodajObiekt(std::move(obiekt), gdzie);
}

TObiektBazowy& TListaObiektow::DopiszObiekt(const TObiektBazowy& obiekt, int gdzie) {
    TObiektBazowy& nowy = DodajObiekt(nullptr, gdzie);
    nowy.KopiujDane(obiekt);
    return nowy;
}

TObiektBazowy* TListaObiektow::DajLubDodaj(int nrObiektu) {
    constexpr int najwiecejNowych = 1'000'000;
    while (nrObiektu >= GetIleObiektow() && nrObiektu - GetIleObiektow() < najwiecejNowych)
        DodajObiekt();
    return GetObiekty(nrObiektu);
}

TObiekt& TListaObiektow::DodajZDanymi(TStale pola, TStale wartosci, int gdzie) {
    auto nowy = TworzElemListy(true);
    auto& obiekt = JakoLubBlad<TObiekt>(*nowy).WpiszDane(pola, wartosci);
    DodajObiekt(std::move(nowy), gdzie);
    return obiekt;
}

TObiekt& TListaObiektow::DopiszObiektGdyBrak(
    TStale pola, TStale wartosci, TRozmiarLiter rozmLiter, TRodzajWyszukiwania jakSzukac, int* gdzie) {
    const TZnalezione taki = JestObiekt(pola, wartosci, rozmLiter, {jakSzukac});
    if (gdzie) *gdzie = taki ? taki.Gdzie : GetIleObiektow();
    return taki ? JakoLubBlad<TObiekt>(*FObiekty[taki.Gdzie]) : DodajZDanymi(pola, wartosci, NaKoniec);
}

TObiekt& TListaObiektow::DodajObiektGdyBrak(
    TStale pola, TStale wartosci, TRozmiarLiter rozmLiter, TRodzajSortowania sortowanie, int* gdzie, bool* dodano) {
    const TZnalezione taki = WyszukajWgPol(pola, wartosci, rozmLiter, sortowanie);
    if (gdzie) *gdzie = taki.Gdzie;
    if (dodano) *dodano = !taki;
    return taki ? JakoLubBlad<TObiekt>(*FObiekty[taki.Gdzie]) : DodajZDanymi(pola, wartosci, taki.Gdzie);
}

void TListaObiektow::WyrownajDoListy(const TListaBazowa& lista) {
    SkrocListe(lista.GetIleObiektow());
    while (GetIleObiektow() < lista.GetIleObiektow())
        DodajObiekt();
}

bool TListaObiektow::MoznaKopiowacZListy(const TKlasa& klasaListy) const {
    const auto* lista = Jako<TListaObiektow>(WzorLubNic(&klasaListy));
    if (!lista) return false;
    const TKlasa& obca = lista->TypObiektowListy();
    return obca.DziedziczyPo(TypObiektowListy()) || TypObiektowListy().DziedziczyPo(obca);
}

// Each element with its counterpart in another list of the same length.
template<class TKrok> static void WykonajParami(TListaObiektow& lista, const TListaObiektow& zrodlo, TKrok krok) {
    if (&lista == &zrodlo) return;
    lista.WyrownajDoListy(zrodlo);
    for (int nr = 0; nr < std::min(lista.GetIleObiektow(), zrodlo.GetIleObiektow()); ++nr)
        krok(JakoLubBlad<TObiekt>(*lista.GetObiekty(nr)), JakoLubBlad<TObiekt>(*zrodlo.GetObiekty(nr)));
}

void TListaObiektow::KopiujDanePol(const TListaObiektow& zrodlo, TStale pola, bool zerujPozostale) {
    WykonajParami(*this, zrodlo, [&](TObiekt& obiekt, const TObiekt& wzor) {
        try {
            if (zerujPozostale) obiekt.ZerujDaneOprocz(pola);
        } catch (const std::exception&) {
            obiekt.ZerujDane();  // paths can be copied, but not left out
        }
        obiekt.KopiujDanePol(wzor, pola);
    });
}

void TListaObiektow::KopiujDaneOprocz(const TListaObiektow& zrodlo, TStale pomijane) {
    if (&zrodlo == this) return;
    TKopierDanych kopier;  // one for all: they may refer to each other
    const auto& czytana = static_cast<const TListaObiektow&>(kopier.ZrodloDla(*this, zrodlo));
    kopier.KopiowanoCzesc(czytana, *this);
    WykonajParami(*this, czytana,
        [&](TObiekt& obiekt, const TObiekt& wzor) { obiekt.KopiujDaneOprocz(wzor, pomijane, tkpZawsze, &kopier); });
}

void TListaObiektow::KopiujDaneKlas(
    const TListaObiektow& zrodlo, std::initializer_list<const TKlasa*> klasy, bool zerujPozostale) {
    WykonajParami(*this, zrodlo, [&](TObiekt& obiekt, const TObiekt& wzor) {
        if (zerujPozostale) obiekt.ZerujDane();
        obiekt.KopiujDaneKlas(wzor, klasy);
    });
}

void TListaObiektow::PrzepnijLubKopiuj(TListaObiektow& dane) {
    if (&dane == this) return;
    if (&dane.TypObiektowListy() != &TypObiektowListy() || StoiW(dane)) return KopiujDane(dane);
    const int poprzednich = GetIleObiektow();
    PrzeniesDane(dane);
    UsunTe(Pierwsze(poprzednich));  // only now: `dane` may stand in one of them
}

bool TListaObiektow::MoznaCzytacDaneTypu(QStringView nazwaTypu) const {
    for (const QStringView przedrostek : {u"TArrayOf", u"ArrayOf"}) {
        if (!nazwaTypu.startsWith(przedrostek, Qt::CaseInsensitive)) continue;
        const QStringView nazwa = nazwaTypu.sliced(przedrostek.size());
        const TKlasa& moja = TypObiektowListy();
        if (nazwa.compare(moja.Nazwa(), Qt::CaseInsensitive) == 0) return true;
        const TKlasa* klasa = JadroKlas().JestKlasaONazwie(nazwa);
        if (klasa && (moja.DziedziczyPo(*klasa) || klasa->DziedziczyPo(moja))) return true;
    }
    return TListaZObiektami::MoznaCzytacDaneTypu(nazwaTypu);
}

int TListaObiektow::WykonajPorownanie(const TObiektBazowy& inny, TPorownywaczDanych& porownywacz) const {
    return PorownajParami(
        inny, [&](const TObiektBazowy& a, const TObiektBazowy& b) { return a.Porownaj(b, &porownywacz); });
}

void TListaObiektow::WykonajKopiowanie(const TObiektBazowy& zrodlo, TKopierDanych& kopier) {
    const auto& lista = JakoLubBlad<TListaBazowa>(zrodlo);
    // Whoever referred to an element did not mean the one that it becomes.
    for (int nr = std::min(GetIleObiektow(), lista.GetIleObiektow()) - 1; nr >= 0; --nr)
        if (TObiektBazowy* obiekt = GetObiekty(nr)) obiekt->ZwolnijReferencje();
    WyrownajDoListy(lista);
    for (int nr = 0; nr < std::min(GetIleObiektow(), lista.GetIleObiektow()); ++nr)
        FObiekty[nr]->KopiujDane(*lista.GetObiekty(nr), &kopier);
}

// ---- Each of its own class.

const TKlasa* TKolekcjaObiektow::DajKlaseONazwie(QStringView nazwaKlasy) const {
    return JadroKlas().JestKlasaONazwie(nazwaKlasy);
}

TObiektBazowy& TKolekcjaObiektow::DopiszObiekt(const TObiektBazowy& obiekt, int gdzie) {
    TObiektBazowy& nowy = DodajObiekt(Przejmij<TObiektBazowy>(obiekt.Klasa().Utworz()), gdzie);
    nowy.KopiujDane(obiekt);
    return nowy;
}

int TKolekcjaObiektow::WykonajPorownanie(const TObiektBazowy& inny, TPorownywaczDanych& porownywacz) const {
    return PorownajParami(inny, [&](const TObiektBazowy& a, const TObiektBazowy& b) {
        return &a.Klasa() == &b.Klasa() ? a.Porownaj(b, &porownywacz) : 1;
    });
}

void TKolekcjaObiektow::WykonajKopiowanie(const TObiektBazowy& zrodlo, TKopierDanych& kopier) {
    const auto& lista = JakoLubBlad<TListaBazowa>(zrodlo);
    SkrocListe(lista.GetIleObiektow());
    for (int nr = 0; nr < lista.GetIleObiektow(); ++nr) {
        const TKlasa& klasa = lista.GetObiekty(nr)->Klasa();
        const TObiektBazowy* obiekt = GetObiekty(nr);
        if (obiekt && &obiekt->Klasa() == &klasa) continue;
        UsunObiekt(nr);
        DodajObiekt(Przejmij<TObiektBazowy>(klasa.Utworz()), nr);
    }
    for (int nr = 0; nr < std::min(GetIleObiektow(), lista.GetIleObiektow()); ++nr)
        FObiekty[nr]->KopiujDane(*lista.GetObiekty(nr), &kopier);
}

// ---- Objects lent to a list.

TWpiecieObiektow::TWpiecieObiektow(TListaZObiektami& lista, const TListaBazowa& obiekty) : FLista(lista) {
    for (const TObiektBazowy& obiekt : obiekty)
        lista.SprawdzElement(obiekt);  // before any of them is lent
    for (TObiektBazowy& obiekt : obiekty) {
        TObiektBazowy* rodzic = obiekt.Rodzic();
        FWpiete.push_back({&obiekt, rodzic, rodzic && rodzic->MaRefOd(obiekt)});
        lista.Wstaw(obiekt, NaKoniec);
        obiekt.UstawWlasciciela(&lista);
    }
}

TWpiecieObiektow::~TWpiecieObiektow() {
    for (const TWpiety& wpiety : FWpiete) {
        const int nr = FLista.ZnajdzObiekt(*wpiety.Obiekt);
        if (nr < 0) continue;
        TObiektBazowy* obiekt = FLista.WyjmijObiekt(nr).release();
        obiekt->UstawWlasciciela(wpiety.Rodzic);
        if (wpiety.TylkoZNazwy) wpiety.Rodzic->DodajReferencje(*obiekt);
    }
}
