// Clearing, copying and moving the fields of objects.
// What becomes empty is emptied before anything is copied, or it would undo what hooks set meanwhile.
#include "base/model/objects/copying.h"
#include "base/model/objects/object.h"
#include "base/model/objects/paths.h"

using TMiejscePola = TObiektBazowy::TMiejscePola;

// ---- Clearing. The field objects stay.

void TObiekt::ZerujPole(QStringView sciezka) {
    const TBlokada blokada(*this);
    const auto [nazwa, reszta] = PodzielSciezke(sciezka);
    const int nrPola = NrPolaONazwie(nazwa);
    TPole* pole = PoleLubNic(nrPola);
    if (!pole) return;
    if (reszta.isEmpty()) return UstawNiepuste(nrPola, false);
    auto* obiekt = Jako<TObiektBazowy>(pole);
    if (!obiekt) ZglosBladFmt(u"%s: Błędny typ pola %s", {u"ZP", nazwa});
    obiekt->ZerujPole(reszta);
}

void TObiekt::ZerujDanePol(TStale ktorePola) {
    const TBlokada blokada(*this);
    for (const TStala& pole : ktorePola) {
        if (pole.Rodzaj() == vtInteger) {
            UstawNiepuste(pole.Wartosc().JakoInteger(), false);
        } else {
            ZerujPole(SciezkaPola(pole, u"ZDP"));
        }
    }
}

void TObiekt::ZerujDaneOprocz(TStale pomijane) {
    const TBlokada blokada(*this);
    const TNumeryPol pominiete = NumeryPol(*this, pomijane, u"ZDO");
    for (int nrPola = 0; nrPola <= OstUzywanePole(); ++nrPola)
        if (!pominiete.contains(nrPola)) UstawNiepuste(nrPola, false);
}

bool TObiekt::ZerujDanePolZDefWart() {
    const TBlokada blokada(*this);
    bool zerowano = false;
    for (int nrPola = 0; nrPola <= OstUzywanePole(); ++nrPola) {
        if (!PoleNiepuste(nrPola) || !PoleLubNic(nrPola)->MaDefWartosc()) continue;
        UstawNiepuste(nrPola, false);
        zerowano = true;
    }
    return zerowano;
}

void TObiekt::ZerujDaneBezZwalniania() { TObiekt::ZerujDaneOprocz({}); }

// ---- Copying by number.

void TObiekt::KopiujPole(int nrPola, const TPole& zrodlo, TKopierDanych& kopier) {
    GetPola(nrPola).KopiujDane(zrodlo, &kopier);
    UstawNiepuste(nrPola, true);
}

template<class TKtore>
void TObiekt::KopiujPola(
    const TObiekt& zrodlo, TTrybKopiowaniaPol tryb, TKopierDanych& kopier, TKtore ktore, bool calosc) {
    if (tryb == tkpZawsze) {
        for (int nrPola = 0; nrPola <= OstUzywanePole(); ++nrPola)
            if (ktore(nrPola) && !zrodlo.PoleNiepuste(nrPola)) UstawNiepuste(nrPola, false);
    }
    const int ostatnie = std::min(zrodlo.OstUzywanePole(), Klasa().OstatniePole());  // a related class may have more
    for (int nrPola = 0; nrPola <= ostatnie; ++nrPola) {
        if (!ktore(nrPola)) continue;
        if (!zrodlo.PoleNiepuste(nrPola)) {
            if (const TPole* puste = zrodlo.PoleLubNic(nrPola)) kopier.Pominieto(*puste);
            continue;
        }
        if (tryb == tkpGdyCelPusty && PoleNiepuste(nrPola)) continue;
        KopiujPole(nrPola, *zrodlo.PoleLubNic(nrPola), kopier);
        if (!calosc) kopier.KopiowanoPole(*this, nrPola);
    }
}

void TObiekt::WykonajKopiowanie(const TObiektBazowy& zrodlo, TKopierDanych& kopier) {
    const auto& obiekt = JakoLubBlad<TObiekt>(zrodlo);
    const int ostatnie =
        kopier.Tryb == tkdPolaPrzodka ? Klasa().WspolnyPrzodek(obiekt.Klasa()).OstatniePole() : Klasa().OstatniePole();
    for (int nrPola = ostatnie + 1; nrPola <= OstUzywanePole(); ++nrPola)
        UstawNiepuste(nrPola, false);
    const auto wspolne = [=](int nrPola) { return nrPola <= ostatnie; };
    KopiujPola(obiekt, tkpZawsze, kopier, wspolne, true);
    for (int nrPola = ostatnie + 1; nrPola <= obiekt.OstUzywanePole(); ++nrPola)
        if (const TPole* obce = obiekt.PoleLubNic(nrPola)) kopier.Pominieto(*obce);
}

void TObiekt::PrzepnijReferencje(const TKopierDanych& kopier) {
    for (int nrPola = 0; nrPola <= OstUzywanePole(); ++nrPola)
        PrzepnijReferencje(kopier, nrPola);
}

void TObiekt::PrzepnijReferencje(const TKopierDanych& kopier, int nrPola) {
    auto* pole = Jako<TPoleWskObiektu>(PoleLubNic(nrPola));
    if (!pole || !PoleNiepuste(nrPola)) return;
    // A pointer that was copied from a field of another kind has a value, but points at nothing.
    TObiektBazowy* cel = pole->Wartosc() ? kopier.KopiaLubOryginal(pole->Wartosc()) : nullptr;
    cel ? pole->UstawWartosc(cel) : UstawNiepuste(nrPola, false);
}

void TObiekt::KopiujDaneOprocz(const TObiekt& zrodlo, TStale pomijane, TTrybKopiowaniaPol tryb, TKopierDanych* kopier) {
    if (&zrodlo == this) return;
    const TBlokada blokada(*this, zrodlo);
    if (!kopier) {
        TKopierDanych wlasny;
        return KopiujDaneOprocz(static_cast<const TObiekt&>(wlasny.ZrodloDla(*this, zrodlo)), pomijane, tryb, &wlasny);
    }
    kopier->KopiowanoCzesc(zrodlo, *this);
    const QString operacja = Klasa().Nazwa().toString() + u".KDO"_s;
    TCzesciPol czesci;
    const TNumeryPol pominiete = NumeryPol(*this, pomijane, operacja, &czesci);
    for (const auto& [nrPola, podpola] : czesci)
        if (!PoleNrJestTypu(nrPola, TObiekt::KlasaStat()))
            ZglosBladFmt(u"%s: Błędne podpole = \"%s\"", {operacja, NazwaPolaNr(nrPola)});

    KopiujPola(
        zrodlo, tryb, *kopier, [&](int nrPola) { return !pominiete.contains(nrPola) && !czesci.contains(nrPola); });
    for (const auto& [nrPola, podpola] : czesci) {
        if (pominiete.contains(nrPola)) continue;
        auto& czesc = static_cast<TObiekt&>(GetPola(nrPola));
        const TPole* zrodloCzesci = zrodlo.PoleLubNic(nrPola);
        const TPole& pole = zrodloCzesci ? *zrodloCzesci : czesc.Klasa().Wzor();  // empty as well
        czesc.KopiujDaneOprocz(JakoLubBlad<TObiekt>(pole), podpola, tryb, kopier);
    }
}

void TObiekt::KopiujDaneKlas(const TObiekt& zrodlo, std::initializer_list<const TKlasa*> klasy) {
    if (&zrodlo == this) return;
    const TBlokada blokada(*this, zrodlo);
    TKopierDanych kopier;
    const auto jestKlas = [&](int nrPola) {
        return std::ranges::any_of(
            klasy, [&](const TKlasa* klasa) { return klasa->MaPole(nrPola) && !klasa->Przodek()->MaPole(nrPola); });
    };
    KopiujPola(static_cast<const TObiekt&>(kopier.ZrodloDla(*this, zrodlo)), tkpZawsze, kopier, jestKlas);
}

// ---- Copying chosen fields, also to other places and between kinds.

// None when the field has no value.
static TMiejscePola PelnePole(const TObiekt& obiekt, const TStala& pole, QStringView operacja) {
    const auto miejsce = obiekt.ZnajdzPoleWg(pole, operacja);
    return miejsce.Obiekt && miejsce.Obiekt->PoleNiepuste(miejsce.NrPola) ? miejsce : TMiejscePola{};
}

static void OproznijPole(TObiekt& obiekt, const TStala& pole, QStringView operacja) {
    const auto miejsce = obiekt.ZnajdzPoleWg(pole, operacja);
    if (miejsce.Obiekt) miejsce.Obiekt->SetMaWartosc(miejsce.NrPola, false);
}

// Does something to a field of the target and its counterpart, unless the mode keeps the target's value.
template<class TKrok>
static void DlaPary(TObiekt& cel, const TStala& pole, const TMiejscePola& skad, TTrybKopiowaniaPol tryb,
    QStringView operacja, TKrok krok) {
    const auto dokad = cel.DajObiektIPoleWg(pole, true, operacja);
    const TBlokada blokada(*dokad.Obiekt, *skad.Obiekt);
    if (tryb != tkpGdyCelPusty || !dokad.Obiekt->PoleNiepuste(dokad.NrPola)) krok(dokad, skad);
}

// The same for the fields of one name in both objects.
template<class TKrok>
static void DlaPol(
    TObiekt& cel, const TObiekt& zrodlo, TStale pola, TTrybKopiowaniaPol tryb, QStringView operacja, TKrok krok) {
    for (const TStala& pole : pola)
        if (tryb == tkpZawsze && !PelnePole(zrodlo, pole, operacja).Obiekt) OproznijPole(cel, pole, operacja);
    for (const TStala& pole : pola) {
        const auto skad = PelnePole(zrodlo, pole, operacja);
        if (skad.Obiekt) DlaPary(cel, pole, skad, tryb, operacja, krok);
    }
}

void TObiekt::PrzepiszPole(const TMiejscePola& dokad, const TMiejscePola& skad, TKopierDanych& kopier) {
    auto* obiekt = static_cast<TObiekt*>(dokad.Obiekt);
    if (dokad.NrPola >= 0 && !obiekt->TypPolaNr(dokad.NrPola)) return;
    TPole& cel = dokad.NrPola < 0 ? *dokad.Obiekt : obiekt->GetPola(dokad.NrPola);
    const TPole* wartosc =
        skad.NrPola < 0 ? skad.Obiekt : static_cast<const TObiekt*>(skad.Obiekt)->PoleLubNic(skad.NrPola);
    if (wartosc == &cel) return;
    const auto *calyCel = Jako<TObiektBazowy>(&cel), *calaWartosc = Jako<TObiektBazowy>(wartosc);
    if (calyCel && calaWartosc) wartosc = &kopier.ZrodloDla(*calyCel, *calaWartosc);
    kopier.Tryb = cel.Klasa().DziedziczyPo(wartosc->Klasa()) ? tkdDomyslny : tkdPolaPrzodka;
    if (dokad.NrPola < 0) return cel.KopiujDane(*wartosc, &kopier);
    obiekt->KopiujPole(dokad.NrPola, *wartosc, kopier);
    kopier.KopiowanoPole(*obiekt, dokad.NrPola);
}

void TObiekt::KopiujDanePol(const TObiekt& zrodlo, TStale ktorePola, TTrybKopiowaniaPol tryb) {
    if (&zrodlo == this) return;
    const TBlokada blokada(*this, zrodlo);
    TKopierDanych kopier;
    DlaPol(*this, static_cast<const TObiekt&>(kopier.ZrodloDla(*this, zrodlo)), ktorePola, tryb, u"KDP",
        [&](const TMiejscePola& dokad, const TMiejscePola& skad) { PrzepiszPole(dokad, skad, kopier); });
}

// Each pair sees what the pairs before it have done.
void TObiekt::PrzepiszDane(const TObiekt& zrodlo, TStale zPol, TStale doPol, TTrybKopiowaniaPol tryb) {
    constexpr QStringView operacja = u"PD";
    SprawdzPary(zPol, doPol, operacja);
    const TBlokada blokada(*this, zrodlo);
    TKopierDanych kopier;
    // A source inside of this object could be freed by one of the pairs.
    const auto& czytane = zrodlo.StoiW(*this) ? static_cast<const TObiekt&>(kopier.ZrodloDla(*this, zrodlo)) : zrodlo;
    const auto przepisz = [&](const TMiejscePola& dokad, const TMiejscePola& skad) {
        PrzepiszPole(dokad, skad, kopier);
    };
    for (std::size_t i = 0; i < zPol.size(); ++i) {
        if (const auto skad = PelnePole(czytane, zPol[i], operacja); skad.Obiekt) {
            DlaPary(*this, doPol[i], skad, tryb, operacja, przepisz);
        } else if (tryb == tkpZawsze) {
            OproznijPole(*this, doPol[i], operacja);
        }
    }
}

// ---- Moving the field objects themselves. Where one of them cannot leave its place, all are copied: references among
// them would otherwise point at what stays behind.

bool TObiekt::MoznaPrzepiac(const TObiekt& zrodlo, int skad, int dokad) const {
    const TPole* pole = zrodlo.PoleLubNic(skad);
    if (!pole || !zrodlo.PoleNiepuste(skad)) return true;
    const auto* obiekt = Jako<TObiektBazowy>(pole);
    const bool jestemWNim = obiekt && (obiekt == this || StoiW(*obiekt));
    return &pole->Klasa() == TypPolaNr(dokad) && !zrodlo.FPola[skad].Wpiete && !jestemWNim && !zrodlo.StoiW(*this);
}

void TObiekt::PrzepnijPole(TObiekt& zrodlo, int skad, int dokad) {
    if (&zrodlo == this && skad == dokad) return;
    if (!MoznaPrzepiac(zrodlo, skad, dokad)) return PrzepiszDane(zrodlo, {skad}, {dokad});
    if (!zrodlo.PoleNiepuste(skad)) return UstawNiepuste(dokad, false);
    UstawPole(dokad, zrodlo.WyjmijPole(skad));
    UstawNiepuste(dokad, true);
}

void TObiekt::PrzepnijCalosc(TObiekt& zrodlo) {
    if (&zrodlo == this) return;
    if (zrodlo.StoiW(*this)) return KopiujDanePrzodkow(zrodlo);
    const int wspolne = Klasa().WspolnyPrzodek(zrodlo.Klasa()).OstatniePole();
    const int ostatnie = std::min(wspolne, zrodlo.OstUzywanePole());
    for (int nrPola = 0; nrPola <= ostatnie; ++nrPola)
        if (!MoznaPrzepiac(zrodlo, nrPola, nrPola)) return KopiujDanePrzodkow(zrodlo);
    for (int nrPola = 0; nrPola <= OstUzywanePole(); ++nrPola)
        if (nrPola > ostatnie || !zrodlo.PoleNiepuste(nrPola)) UstawNiepuste(nrPola, false);
    for (int nrPola = 0; nrPola <= ostatnie; ++nrPola)
        if (zrodlo.PoleNiepuste(nrPola)) PrzepnijPole(zrodlo, nrPola, nrPola);
}

void TObiekt::PrzepnijLubKopiuj(TObiekt& zrodlo, int skad, int dokad) {
    const auto blad = [&](QStringView powod) {
        ZglosBladFmt(u"Błędne parametry %s.%s (%s,%d,%d) - %s",
            {Klasa().Nazwa(), u"PrzepnijLubKopiuj", zrodlo.Klasa().Nazwa(), skad, dokad, powod});
    };
    const TBlokada blokada(*this, zrodlo);
    if (skad < -1) blad(u"pole źródłowe nie istnieje");
    if (dokad < -1 || (dokad >= 0 && !TypPolaNr(dokad))) blad(u"pole docelowe nie istnieje");
    if (skad >= 0 && dokad >= 0) return PrzepnijPole(zrodlo, skad, dokad);

    TPole* calosc = skad < 0 ? &zrodlo : zrodlo.PoleLubNic(skad);
    if (!calosc) return UstawNiepuste(dokad, false);
    if (!Jako<TObiekt>(calosc)) blad(u"pole źródłowe nie dziedziczy po TObiekt");
    if (dokad >= 0 && !PoleNrJestTypu(dokad, TObiekt::KlasaStat())) blad(u"pole docelowe nie dziedziczy po TObiekt");
    TPole& cel = dokad < 0 ? *this : GetPola(dokad);
    static_cast<TObiekt&>(cel).PrzepnijCalosc(static_cast<TObiekt&>(*calosc));
    if (dokad >= 0) UstawNiepuste(dokad, true);
}

void TObiekt::PrzepnijLubKopiuj(TObiekt& zrodlo, TStale ktorePola) {
    if (&zrodlo == this) return;
    if (StoiW(zrodlo) || zrodlo.StoiW(*this)) return KopiujDanePol(zrodlo, ktorePola);
    const TBlokada blokada(*this, zrodlo);
    DlaPol(*this, zrodlo, ktorePola, tkpZawsze, u"PrzepnijLubKopiuj",
        [](const TMiejscePola& dokad, const TMiejscePola& skad) {
            JakoLubBlad<TObiekt>(*dokad.Obiekt)
                .PrzepnijLubKopiuj(JakoLubBlad<TObiekt>(*skad.Obiekt), skad.NrPola, dokad.NrPola);
        });
}
