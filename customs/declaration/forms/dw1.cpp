#include "customs/declaration/forms/dw1.h"
#include "base/text/line_operations.h"
#include "base/text/numbers.h"
#include "base/text/text_changes.h"
#include "customs/declaration/declaration_part.h"
#include "customs/declaration/printing/description_generator.h"

KLASA_DEF(TDW1);
KLASA_DEF(TDW1Pole10b);
KLASA_DEF(TDW1Pole13);
KLASA_DEF(TDW1Pole14);
KLASA_DEF(TDW1Pole17);
KLASA_DEF(TDW1Towar);
LISTA_DEF(TDW1ListaTowarow);
KLASA_DEF(TDW1UwagiGrupy);
LISTA_DEF(TDW1Uwagi);

void TDW1::GenerujDW4DoDruku() {
    constexpr int PierwszaLinia = 28, DrugaLinia = 49;
    TGeneratorOpisu generator;
    generator.DodajElement(PolaczTekstyListy(DWFaktury().Wartosc, u", "), eoTekst);
    TStringList& tresc = DW4NrIDataFakt().Wartosc;
    SetDW4WgZalacz(!generator.RozmiescElementy({PierwszaLinia, DrugaLinia}, -1, taNaOkretke, tresc));
    if (DW4WgZalacz()) tresc.SetText(u'\r' + WysrodkujTekst(u"(wg załącznika)"_s, DrugaLinia));
}

namespace {

constexpr int PierwszyArkusz = 2, KolumnNaArkuszu = 3;

// A row of the sheet: an amount in each column of goods, and a text before them.
struct TWierszKosztow {
    int NrPola = {};
    char16_t Litera = {};   // a blank: any
    int Kwota = {};         // the field of TDW1Towar, or -1
    QStringView Opis = {};  // paths from TDW1
    QStringView WCenie = {};
};

constexpr TWierszKosztow WierszeKosztow[] = {
    {11, u'A', TDW1Towar::nrDW11aCenaNetto},
    {11, u'B', TDW1Towar::nrDW11bPlanosci},
    {11, u'D', -1, u"DW11Kurs"},
    {12, u' ', TDW1Towar::nrDW12SumaA},
    {13, u'A', TDW1Towar::nrDW13aProwizja, u"DW13KosztyKupuj.Prowizji", u"DW13KosztyKupuj.Koszty13aWCenie"},
    {13, u'B', TDW1Towar::nrDW13bPosred, u"DW13KosztyKupuj.Posrednictwa", u"DW13KosztyKupuj.Koszty13bWCenie"},
    {13, u'C', TDW1Towar::nrDW13cPojemniki, u"DW13KosztyKupuj.Pojemnikow", u"DW13KosztyKupuj.Koszty13cWCenie"},
    {14, u'A', TDW1Towar::nrDW14aMaterialy, u"DW14TowaryUslugi.MaterialySklad", u"DW14TowaryUslugi.Koszty14aWCenie"},
    {14, u'B', TDW1Towar::nrDW14bNarzedzia, u"DW14TowaryUslugi.Narzedzia", u"DW14TowaryUslugi.Koszty14bWCenie"},
    {14, u'C', TDW1Towar::nrDW14cMatZuzyte, u"DW14TowaryUslugi.MaterZuzyte", u"DW14TowaryUslugi.Koszty14cWCenie"},
    {14, u'D', TDW1Towar::nrDW14dPrace, u"DW14TowaryUslugi.PraceTech", u"DW14TowaryUslugi.Koszty14dWCenie"},
    {15, u' ', TDW1Towar::nrDW15Honoraria, u"DW15Honoraria", u"Koszty15WCenie"},
    {16, u' ', TDW1Towar::nrDW16Dochody, u"DW16DochodyZOdsp"},
    {17, u'0', -1, u"DW17KosztyDost.MiejsceWprow"},
    {17, u'A', TDW1Towar::nrDW17aTranspZagr, u"DW17KosztyDost.Transport", u"DW17KosztyDost.Koszty17aWCenie"},
    {17, u'B', TDW1Towar::nrDW17bZaladunek, u"DW17KosztyDost.OplatyZalad", u"DW17KosztyDost.Koszty17bWCenie"},
    {17, u'C', TDW1Towar::nrDW17cUbezp, u"DW17KosztyDost.Ubezpiecz", u"DW17KosztyDost.Koszty17cWCenie"},
    {18, u' ', TDW1Towar::nrDW18SumaB},
    {19, u' ', TDW1Towar::nrDW19TranspKrajowy, u"DW19KosztyTransp"},
    {20, u' ', TDW1Towar::nrDW20Budowlane, u"DW20PraceBud"},
    {21, u' ', TDW1Towar::nrDW21Inne},
    {22, u' ', TDW1Towar::nrDW22NalezosciCelne, u"DW22NaleznCelne"},
    {23, u' ', TDW1Towar::nrDW23SumaC},
    {24, u' ', TDW1Towar::nrDW24SumaABC},
};

QString TekstKosztu(const TDW1& dw1, const TDW1Towar& towar, const TWierszKosztow& wiersz) {
    constexpr int Szerokosc = 13;
    if (towar.GetMaWartosc(wiersz.Kwota)) {
        const QStringView maska = wiersz.Kwota == TDW1Towar::nrDW24SumaABC ? QStringView(u"0") : u"0.00";
        return FormatujLiczbeZSeparatorem(maska, Szerokosc, u',', towar.Czytaj<TPoleDouble>(wiersz.Kwota));
    }
    const bool wCenie = !wiersz.WCenie.isEmpty() && dw1.DajJakoVariant(wiersz.WCenie).JakoBoolean();
    return WysrodkujTekst(wCenie ? u"ujęto w cenie"_s : u"nie dotyczy"_s, Szerokosc);
}

// Boxes 11 to 24. The column 0 is the text before the amounts.
QString TekstKosztow(const TDW1& dw1, int nrDokum, int nrPola, QChar litera, int kolumna) {
    const int nrTowaru = (nrDokum - PierwszyArkusz) * KolumnNaArkuszu + kolumna - 1;
    const TDW1Towar* towar = LubPusty(dw1.DWTowaryLubNic())[nrTowaru];
    if (kolumna < 0) return {};
    if (kolumna > 0 && !towar) return litera == u'0' ? QString() : u"- - - - - - -"_s;
    if (kolumna > 0 && nrPola == 11 && litera == u'0') return QString::number(nrTowaru + 1);
    if (kolumna == 0 && nrPola == 21 && (litera == u'A' || litera == u'B'))
        return dw1.GetLiniaPola(TDW1::nrDW21InneOplaty, litera == u'A' ? 1 : 2);

    for (const TWierszKosztow& wiersz : WierszeKosztow) {
        if (wiersz.NrPola != nrPola || (wiersz.Litera != u' ' && wiersz.Litera != litera)) continue;
        if (kolumna == 0) return wiersz.Opis.isEmpty() ? QString() : dw1.DajJakoVariant(wiersz.Opis).JakoTekst();
        return wiersz.Kwota < 0 ? QString() : TekstKosztu(dw1, *towar, wiersz);
    }
    return {};
}

// The questions 7 to 9 have a square for "T" (yes) and one for "N".
QString ZnakOdpowiedzi(const TDW1& dw1, QChar litera, int nrPytania) {
    constexpr std::pair<int, int> pytania[] = {{1, TDW1::nrDW7a}, {2, TDW1::nrDW7b}, {3, TDW1::nrDW7c},
        {4, TDW1::nrDW8a}, {7, TDW1::nrDW8b}, {8, TDW1::nrDW9a}, {9, TDW1::nrDW9B}};
    for (const auto& [nr, nrPola] : pytania)
        if (nr == nrPytania && dw1.GetMaWartosc(nrPola) && litera == (dw1.Czytaj<TPoleBoolean>(nrPola) ? u'T' : u'N'))
            return u"X"_s;
    return {};
}

QString TekstPola10(const TDW1& dw1, QChar litera, int nrLinii) {
    if (litera == u'A')  // the number of further sheets
        return QString::number(std::max(LubPusty(dw1.DWTowaryLubNic()).GetIleObiektow() - 1, 0) / KolumnNaArkuszu);
    if (litera != u'B') return {};
    const TDW1Pole10b& podpis = LubPusty(dw1.DW10bDataPodpisLubNic());
    switch (nrLinii) {
    case 1: return podpis.Miasto();
    case 2: return podpis.WgMaski(TDW1Pole10b::nrData, u"YYYY-MM-DD"_s);
    case 3: return podpis.Podpis();
    default: return {};
    }
}

}  // namespace

QString TDW1::DaneDrukuPola(int nrDokum, int nrPola, QChar znakPola, int nrPodpola) const {
    constexpr int SzerokoscPola2 = 59;
    switch (nrPola) {
    case 1: return GetLiniaPola(nrDW1Sprzedawca, nrPodpola);
    case 2:
        if (znakPola == u'A') return GetLiniaPola(nrDW2aKupujacy, nrPodpola);
        if (znakPola != u'B') return {};
        if (!DW2bJakWyzej()) return GetLiniaPola(nrDW2bZglaszajacy, nrPodpola);
        return nrPodpola == 2 ? WysrodkujTekst(u"jak wyżej"_s, SzerokoscPola2) : QString();
    case 3: return DW3WarunkiDost();
    case 4: return GetLiniaPola(nrDW4NrIDataFakt, nrPodpola);
    case 5: return GetLiniaPola(nrDW5Umowa, nrPodpola);
    case 6: return DW6WczesnDecyzje();
    case 7: return nrPodpola == 0 ? DW7Szczegoly() : ZnakOdpowiedzi(*this, znakPola, nrPodpola);
    case 8: return DW8Szczegoly();
    case 10: return TekstPola10(*this, znakPola, nrPodpola);
    case 25:
        return LubPusty(LubPusty(DWUwagiLubNic())[nrDokum - PierwszyArkusz])
            .GetLiniaPola(TDW1UwagiGrupy::nrUwagi3Poz, nrPodpola);
    default:
        return nrPola >= 11 && nrPola <= 24 ? TekstKosztow(*this, nrDokum, nrPola, znakPola, nrPodpola) : QString();
    }
}
