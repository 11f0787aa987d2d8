// The texts of box 31.
#include "base/core/number_text.h"
#include "base/text/line_operations.h"
#include "base/text/text_changes.h"
#include "base/text/text_fields.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/forms/wpr1.h"
#include "customs/declaration/packages/packages.h"
#include "customs/declaration/positions/box_layout.h"
#include "customs/declaration/positions/position_details.h"
#include "customs/declaration/positions/position_reading.h"
#include "customs/declaration/records/code_descriptions.h"
#include "customs/declaration/rules/common_rules.h"
#include "services/access.h"
#include "services/interfaces/dictionaries.h"
#include <numeric>

namespace {

constexpr int IleLiniiPola31 = 9, SzerokoscPierwszejLinii = 66, SzerokoscPola31 = 75;
constexpr int ObszarPola31[] = {SzerokoscPierwszejLinii, 75, 75, 75, 75, 75, 75, 75, 75};
constexpr int ObszarKontenerow[] = {58, 58, 58, 58};
constexpr int ObszarOpisuTowaru[] = {103, 103, 103, 103};
constexpr int ObszarOpakowan[] = {58, 58, 58, 58, 58, 58, 58, 58, 58};
constexpr int SzerokoscEksportu = 32767;

QString TekstLiczby(double liczba) { return FloatToStr(liczba, UstawieniaUzytkownika()); }

// Puts a semicolon between the elements of a list.
template<class TLista, class TDodaj>
void DodajPoSrednikach(TGeneratorOpisu& generator, const TLista& lista, TDodaj dodaj) {
    for (int nr = 0; nr < lista.GetIleObiektow(); ++nr) {
        if (nr > 0) generator.DodajElement(u";"_s, eoWyraz);
        dodaj(*lista[nr]);
    }
}

bool OpisujeSamochod(const TSADPole31& pole) {
    return pole.TowarJestSamoch() && pole.GetMaWartosc(TSADPole31::nrDaneSamoch);
}

void DodajOpisISamochod(TGeneratorOpisu& generator, const TSADPole31& pole) {
    constexpr int slownikMarek = 110, slownikPaliw = 111;
    generator.DodajElement(pole.OpisTowaru(), eoTekst);
    if (!OpisujeSamochod(pole)) return;

    using T = TSADDaneSamoch;
    const T& dane = *pole.DaneSamochLubNic();
    const auto slowniki = TQVDostep::Daj<ISlowniki>();
    const auto opis = [&](int slownik, const QString& kod) {
        return slowniki ? DajOpisZeSlownika(*slowniki, slownik, kod, DajDateObiektu(pole)) : std::nullopt;
    };
    const auto dodaj = [&](int nrPola, const QString& nazwa, const QString& jednostka = {}) {
        if (dane.GetMaWartosc(nrPola)) generator.DodajPoSpacji(nazwa + dane.GetTekstowo(nrPola) + jednostka, eoTekst);
    };
    generator.OdNowejLinii();
    if (dane.GetMaWartosc(T::nrMarka)) {
        const auto marka = opis(slownikMarek, dane.Marka());
        generator.DodajElement(
            marka ? Format(u"Marka : %s (%s)", {*marka, dane.Marka()}) : u"Marka: "_s + dane.Marka(), eoTekst);
        generator.OdNowejLinii();
    }
    dodaj(T::nrNrNadwozia, u"Nr nadw./podw.: "_s);
    dodaj(T::nrNrSilnika, u"Nr silnika: "_s);
    dodaj(T::nrPojemnosc, u"Pojemność: "_s, u" cm3"_s);
    if (dane.GetMaWartosc(T::nrRodzPaliwa)) {
        generator.DodajPoSpacji(
            u"Rodz. paliwa: "_s + opis(slownikPaliw, dane.RodzPaliwa()).value_or(dane.RodzPaliwa()), eoTekst);
        generator.OdNowejLinii();
    }
    dodaj(T::nrRokProd, u"Rok prod.: "_s);
    dodaj(T::nrModel, u"Model: "_s);
}

void DodajIlosci(TGeneratorOpisu& generator, const TSADListaIloscTow& ilosci) {
    DodajPoSrednikach(generator, ilosci, [&](const TSADIloscTow& ilosc) {
        generator.DodajPoSpacji(TekstLiczby(ilosc.Ilosc()), eoLiczba);
        generator.DodajPoSpacji(ilosc.Jm(), eoWyraz);
        if (!ilosc.OpisJm().isEmpty()) generator.DodajElement(u'(' + ilosc.OpisJm() + u')', eoTekst);
        generator.DodajPoSpacji(ilosc.OpisKwalif().isEmpty() ? ilosc.KwalifJm() : ilosc.OpisKwalif(), eoTekst);
    });
}

void DodajOpakowania(TGeneratorOpisu& generator, const TSADListaOpakow& opakowania) {
    if (!opakowania.ListaPusta()) generator.OdNowejLinii();
    DodajPoSrednikach(generator, opakowania, [&](const TSADOpakowanie& opakowanie) {
        generator.DodajPoSpacji(opakowanie.RodzOpak(), eoWyraz);
        generator.DodajPoSpacji(opakowanie.GetTekstowo(TSADOpakowanie::nrLiczbaOpak), eoLiczba);
        if (opakowanie.ZnakiOpak() != u".") generator.DodajPoSpacji(opakowanie.ZnakiOpak(), eoTekst);
    });
}

void DodajKontyngenty(TGeneratorOpisu& generator, const TSADListaKontyng& kontyngenty) {
    for (const TSADKontyngent& kontyngent : kontyngenty) {
        generator.OdNowejLinii();
        generator.DodajElement(kontyngent.JestPlafonem() ? u"Plafon:"_s : u"Kontyngent:"_s, eoWyraz);
        generator.DodajPoSpacji(TekstLiczby(kontyngent.WnioskIlosc()), eoLiczba);
        generator.DodajElement(u"; "_s + kontyngent.JmNowa() + kontyngent.KwalifJm(), eoTekst);
    }
}

void DodajNumeryKontenerow(TGeneratorOpisu& generator, const TSADListaKontenerow& kontenery) {
    DodajPoSrednikach(generator, kontenery,
        [&](const TSADKontener& kontener) { generator.DodajPoSpacji(kontener.Numer(), eoWyraz); });
}

void DodajWagony(TGeneratorOpisu& generator, const TSADListaWagonow& wagony) {
    if (!wagony.ListaPusta()) generator.OdNowejLinii();
    for (int nr = 0; nr < wagony.GetIleObiektow(); ++nr) {
        generator.DodajElement(nr == 0 ? u"WGN: "_s : u","_s, eoWyraz);
        generator.DodajElement(wagony[nr]->Numer(), eoWyraz);
    }
}

QString NaSrodkuPola(const QString& tekst) { return u"\r\r\r\r"_s + WysrodkujTekst(tekst, SzerokoscPola31); }

int SzerokoscNastepnej(const TStringList& linie) {
    return linie.Count() == 0 ? SzerokoscPierwszejLinii : SzerokoscPola31;
}

// Appends the words of the text in lines that are as full as they can be.
void Upakuj(TStringList& linie, const QString& tekst) {
    QString linia;
    for (const QStringView slowo : PodzielNaSlowa(tekst, SzerokoscNastepnej(linie))) {
        if (!linia.isEmpty() && linia.size() + 1 + slowo.size() > SzerokoscNastepnej(linie))
            linie.Add(std::exchange(linia, {}));
        linia = PolaczZSeparatorem(linia, slowo.toString(), u" ");
    }
    linie.Add(linia);
}

}  // namespace

bool TSADPole31::GenerujTresc(
    TStringList& tresc, TTablica<int> obszarOpisu, bool doZalacznika, bool wydrukRejProcZUpr) {
    const TSADUE* sad = DajRodzica<TSADUE>();
    if (sad && sad->Kontekst().JestTypu(u"F") && sad->P4ListyTowarowe() > 0) {
        tresc.SetText(sad->Kontekst().Dekl3() == u"T-"
                ? u"T1: Patrz Lista(y) towarowa(e) od .... do ....,\rT2: Patrz Lista(y) towarowa(e) od .... do ...."_s
                : u"Patrz lista(y) towarowe"_s);
        return true;
    }

    TGeneratorOpisu generator;
    DodajOpisISamochod(generator, *this);
    if (GetMaWartosc(nrIlosciTow)) {
        IlosciTow().WczytajBrakujaceOpisy(sad);
        DodajIlosci(generator, IlosciTow());
    }
    if (wydrukRejProcZUpr || !sad || !sad->OpakowaniaNieDoObl())
        DodajOpakowania(generator, LubPusty(OpakowaniaLubNic()));
    DodajKontyngenty(generator, LubPusty(LubPusty(DajRodzica<TSADPozycjaSADu>()).P39KontyngentLubNic()));
    if (GetMaWartosc(nrKontenery)) {
        generator.OdNowejLinii();
        generator.DodajElement(u"Kontenery:"_s, eoWyraz);
        DodajNumeryKontenerow(generator, Kontenery());
    }
    DodajWagony(generator, LubPusty(WagonyLubNic()));
    return RozmiescTrescPola(generator, obszarOpisu, doZalacznika, tresc);
}

void TSADPole31::GenerujTrescDoDruku() {
    const TSADKontekst& kontekst = LubPusty(DajRodzica<TSADUE>()).Kontekst();
    const QString podtyp = kontekst.PodtypSADu();
    if ((podtyp == u"B" && !kontekst.DoAIS()) || (podtyp == u"D" && kontekst.JestTypu(u"A"))) {
        TrescDoDruku().Wartosc.SetText(BezBialychNaKoncu(NaSrodkuPola(u"Różne"_s)));
        SetMaWartosc(nrWgZalacznika, false);
    } else {
        SetWgZalacznika(!GenerujTresc(TrescDoDruku().Wartosc, ObszarPola31, false, false));
    }
    GenerujTrescDlaSSD();
}

void TSADPole31::GenerujTrescDlaSSD() {
    ZerujDanePol({nrTrescDoDrukuKontenery, nrTrescDoDrukuOpisTow, nrTrescDoDrukuOpak});
    if (GetMaWartosc(nrKontenery)) {
        TGeneratorOpisu generator;
        DodajNumeryKontenerow(generator, Kontenery());
        RozmiescTrescPola(generator, ObszarKontenerow, false, TrescDoDrukuKontenery().Wartosc);
    }
    if (NiePustyTekst(OpisTowaru())) {
        TGeneratorOpisu generator;
        generator.DodajElement(OpisTowaru(), eoTekst);
        RozmiescTrescPola(generator, ObszarOpisuTowaru, false, TrescDoDrukuOpisTow().Wartosc);
    }
    if (const TSADUE* sad = DajRodzica<TSADUE>(); !sad || !sad->OpakowaniaNieDoObl())
        GenerujTresc(TrescDoDrukuOpak().Wartosc, ObszarOpakowan, false, false);
}

void TSADPole31::GenerujTrescDlaWPR1(TWPR1Pole31& wpr1Pole31) {
    if (!WgZalacznika())
        return wpr1Pole31.ZerujDanePol(
            {TWPR1Pole31::nrDrukWgWPR, TWPR1Pole31::nrWgZalacznika, TWPR1Pole31::nrTrescDoDruku});
    constexpr int miejsce = std::accumulate(std::begin(ObszarPola31), std::end(ObszarPola31), 0);
    TStringList& tresc = wpr1Pole31.TrescDoDruku().Wartosc;
    const bool miesciSie = OpisTowaru().size() <= miejsce && GenerujTresc(tresc, ObszarPola31, false, false);
    wpr1Pole31.SetDrukWgWPR(true);
    wpr1Pole31.SetWgZalacznika(!miesciSie);
    if (!miesciSie) tresc.SetText(NaSrodkuPola(u"Załącznik-OPLO1"_s));
}

void TSADPole31::GenerujOpisObcyDoDruku() {
    SetMaWartosc(nrOpisObcyDoDruku, false);
    if (JestPusty(OpisObcy())) return;
    TStringList wiersze;
    wiersze.SetText(OpisObcy());
    TStringList& linie = OpisObcyDoDruku().Wartosc;
    for (const QString& wiersz : wiersze) {
        if (wiersz.size() > SzerokoscNastepnej(linie))
            Upakuj(linie, wiersz);
        else
            linie.Add(wiersz);
    }
    if (linie.Count() <= IleLiniiPola31) return;

    linie.Clear();
    Upakuj(linie, ZlaczWiersze(OpisObcy()));
    if (linie.Count() <= IleLiniiPola31) return;
    const QString dopisek = u"(...)"_s;
    ShrinkToSize(linie, IleLiniiPola31);
    linie.SetStrings(IleLiniiPola31 - 1, LastLine(linie).left(SzerokoscPola31 - dopisek.size()) + dopisek);
}

QString TSADPole31::ZalacznikDoPol(int nrPozSADu) {
    if (!WgZalacznika()) return {};
    TStringList tresc;
    GenerujTresc(tresc, {SzerokoscZalacznika}, true, true);
    return NaglowekZalacznikaPola(nrPozSADu, 31) + BezBialychNaKoncu(PolaczTekstyListy(tresc, u"\r")) + u'\r';
}

QString TSADPole31::OpisDoEksportu(QStringView typSADu, bool daneSamochTez) const {
    if (daneSamochTez || ZnakWTablicy(typSADu, u"ABCDE")) {
        if (!OpisujeSamochod(*this)) return PrzytnijTekst(OpisTowaru());
        TGeneratorOpisu generator;
        DodajOpisISamochod(generator, *this);
        TStringList linie;
        RozmiescTrescPola(generator, {SzerokoscEksportu}, true, linie);
        return PolaczTekstyListy(linie, u"; ", true, true);
    }
    if (ZnakWTablicy(typSADu, u"HIJK")) return PrzytnijTekst(OpisTowaru());
    return PrzytnijTekst(OpisTowaru() + LubPusty(WagonyLubNic()).DajOpisWagonowNCTS());
}
