// Whether fields have given values, and comparing objects, whole or by some of their fields.
#include "base/model/objects/object.h"
#include "base/model/objects/paths.h"
#include <algorithm>

// ---- Traits. Searches ask every element of a list: a field given by number is only looked at.

static bool JestPustaWartosc(const TStala& cecha) {
    switch (cecha.Rodzaj()) {
    case vtPointer:
    case vtClass:
    case vtInterface: return false;
    case vtObject: return !cecha.Obiekt();
    case vtChar:
    case vtWideChar: return cecha.Wartosc().JakoTekst() == QChar(u'\0');
    default: return PorownajWartoscZCecha(TVariant::Null(), cecha, rlRozmLiterWazny) == 0;
    }
}

bool TObiekt::PoleNrMaCeche(int nrPola, const TStala& cecha, TRozmiarLiter rozmLiter) const {
    if (nrPola < 0) return false;
    return PoleNiepuste(nrPola) ? PoleLubNic(nrPola)->PorownajZCecha(cecha, rozmLiter) == 0 : JestPustaWartosc(cecha);
}

int TObiekt::PorownajPoleNrZCecha(int nrPola, const TStala& cecha, TRozmiarLiter rozmLiter, quint32 localeID) const {
    if (nrPola < 0) return PorownajZCecha(cecha, rozmLiter, localeID);
    return PoleNiepuste(nrPola) ? PoleLubNic(nrPola)->PorownajZCecha(cecha, rozmLiter, localeID)
                                : PorownajWartoscZCecha(TVariant::Null(), cecha, rozmLiter, localeID);
}

// Where a path goes on behind a field. A question creates nothing: for a field that is not there its class answers.
static const TObiektBazowy* ObiektZaPolem(const TObiekt& obiekt, int nrPola, QStringView operacja) {
    const TPole* pole = obiekt.PoleLubNic(nrPola);
    if (!pole) pole = WzorLubNic(obiekt.TypPolaNr(nrPola));
    if (!pole || !(pole->JestObiektem() || Jako<TPoleWskObiektu>(pole)))
        ZglosBladFmt(u"%s: Błędny typ pola %s", {operacja, obiekt.NazwaPolaNr(nrPola)});
    return ObiektPola(pole);
}

bool TObiekt::PoleMaCeche(QStringView sciezka, const TStala& cecha, TRozmiarLiter rozmLiter) const {
    const auto [nazwa, reszta] = PodzielSciezke(sciezka);
    const int nrPola = NrPolaONazwie(nazwa);
    if (nrPola < 0 || reszta.isEmpty()) return PoleNrMaCeche(nrPola, cecha, rozmLiter);
    const TObiektBazowy* obiekt = ObiektZaPolem(*this, nrPola, u"PMC");
    return obiekt && obiekt->PoleMaCeche(reszta, cecha, rozmLiter);
}

int TObiekt::PorownajPoleONazwieZCecha(
    QStringView sciezka, const TStala& cecha, TRozmiarLiter rozmLiter, quint32 localeID) const {
    const auto [nazwa, reszta] = PodzielSciezke(sciezka);
    const int nrPola = NrPolaONazwie(nazwa);
    if (nrPola >= 0 && reszta.isEmpty()) return PorownajPoleNrZCecha(nrPola, cecha, rozmLiter, localeID);
    const TObiektBazowy* obiekt = nrPola < 0 ? nullptr : ObiektZaPolem(*this, nrPola, u"PPONZC");
    return obiekt ? obiekt->PorownajPoleONazwieZCecha(reszta, cecha, rozmLiter, localeID)
                  : PorownajWartoscZCecha(TVariant::Null(), cecha, rozmLiter, localeID);
}

bool TObiekt::MaCechy(TStale pola, TStale wartosci, TRozmiarLiter rozmLiter) const {
    const TBlokada blokada(*this);
    SprawdzPary(pola, wartosci, u"OMC");
    for (std::size_t i = 0; i < pola.size(); ++i) {
        const bool ma = pola[i].Rodzaj() == vtInteger
            ? PoleNrMaCeche(pola[i].Wartosc().JakoInteger(), wartosci[i], rozmLiter)
            : PoleMaCeche(SciezkaPola(pola[i], u"OMC"), wartosci[i], rozmLiter);
        if (!ma) return false;
    }
    return true;
}

int TObiekt::PorownajCechy(TStale pola, TStale wartosci, TRozmiarLiter rozmLiter, quint32 localeID) const {
    const TBlokada blokada(*this);
    SprawdzPary(pola, wartosci, u"POC");
    for (std::size_t i = 0; i < pola.size(); ++i) {
        const int wynik = pola[i].Rodzaj() == vtInteger
            ? PorownajPoleNrZCecha(pola[i].Wartosc().JakoInteger(), wartosci[i], rozmLiter, localeID)
            : PorownajPoleONazwieZCecha(SciezkaPola(pola[i], u"POC"), wartosci[i], rozmLiter, localeID);
        if (wynik) return wynik;
    }
    return 0;
}

// ---- Two objects.

int TObiekt::WykonajPorownanie(const TObiektBazowy& inny, TPorownywaczDanych& porownywacz) const {
    const auto& obiekt = JakoLubBlad<TObiekt>(inny);
    const bool bezChwilowych = porownywacz.Opcje.Pola == rpBezChwilowych;
    int ostatnie = std::max(OstUzywanePole(), obiekt.OstUzywanePole());
    if (porownywacz.Opcje.Tryb == tpdPolaPrzodka)
        ostatnie = std::min(ostatnie, Klasa().WspolnyPrzodek(obiekt.Klasa()).OstatniePole());
    for (int nrPola = 0; nrPola <= ostatnie; ++nrPola) {
        const bool ma = PoleNiepuste(nrPola);
        const bool maInny = obiekt.PoleNiepuste(nrPola);
        if (!(ma || maInny) || (bezChwilowych && !PoleZapisywane(nrPola))) continue;
        const TPole* pole = PoleLubNic(nrPola);
        const TPole* poleInnego = obiekt.PoleLubNic(nrPola);
        if (ma && maInny) {
            if (const int wynik = pole->Porownaj(*poleInnego, &porownywacz)) return wynik;
        } else if (!(ma ? pole : poleInnego)->MaDefWartosc()) {
            return ma ? 1 : -1;
        }
    }
    return 0;
}

int TObiekt::WykonajPorownWgPol(const TObiektBazowy& inny, TStale pola, TPorownywaczDanych& porownywacz) const {
    const auto& obiekt = JakoLubBlad<TObiekt>(inny);
    for (const TStala& pole : pola) {
        const auto wartosc = [&](const TObiekt& czyja) {
            return pole.Rodzaj() == vtInteger ? czyja.GetVariantowo(pole.Wartosc().JakoInteger())
                                              : czyja.DajJakoVariant(SciezkaPola(pole, u"PWP"));
        };
        const TOpcjePorownania& opcje = porownywacz.Opcje;
        if (const int wynik = PorownajVarianty(wartosc(*this), wartosc(obiekt), opcje.RozmLiter, opcje.LocaleID))
            return wynik;
    }
    return 0;
}

int TObiekt::WykonajPorownOproczPol(const TObiektBazowy& inny, TStale pomijane, TPorownywaczDanych& porownywacz) const {
    const auto& obiekt = JakoLubBlad<TObiekt>(inny);
    const TNumeryPol pominiete = NumeryPol(*this, pomijane, u"POP");
    const TOpcjePorownania& opcje = porownywacz.Opcje;
    for (int nrPola = 0; nrPola <= std::max(OstUzywanePole(), obiekt.OstUzywanePole()); ++nrPola) {
        if (pominiete.contains(nrPola) || (opcje.Pola == rpBezChwilowych && !PoleZapisywane(nrPola))) continue;
        const int wynik =
            PorownajVarianty(GetVariantowo(nrPola), obiekt.GetVariantowo(nrPola), opcje.RozmLiter, opcje.LocaleID);
        if (wynik) return wynik;
    }
    return 0;
}
