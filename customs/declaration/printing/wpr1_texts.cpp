// The WPR1 form and the notification of an export.
#include "base/text/text_fields.h"
#include "customs/declaration/boxes/header_boxes.h"
#include "customs/declaration/forms/wpr1.h"
#include "customs/declaration/parties/box2_8_firms.h"
#include "customs/declaration/positions/position_details.h"
#include "customs/declaration/printing/box_request.h"

namespace {

using P = const TPytanieOPole&;

// LubPusty stands between each pointer that may be null and the reference handed on, so the box
// functions below can chain reads without testing every level.
const TWPR1& WPR1(P p) { return LubPusty(p.SAD.WPR1LubNic()); }
const TWPR1Pozycja& PozycjaWPR1(P p) { return LubPusty(p.Pozycja.DaneWPR1LubNic()); }
const TSADPole33& KodTowaru(P p) { return LubPusty(p.Pozycja.P33KodTowaruLubNic()); }
const TWPR1Pole9& Wniosek(P p) { return LubPusty(WPR1(p).P9NrTypWnioskuLubNic()); }
// The mask YY gives the year two digits, which boxes 7 and 9 put in front of the number of the
// application.
QString RokZgloszenia(P p) { return p.Kontekst.WgMaski(TSADKontekst::nrDataDekl, u"YY"_s); }
QString JakWSADzie(P p) { return p.TekstSAD(); }

// The part 1 is a text that fits one line, the parts 2 and 3 are the lines of a longer one.
QString CzescTekstu(P p, const QString& tekst, int szerokosc) {
    // The range is tested before the cast, so TCzescDruku gets a number from cdCalosc to
    // cdDrugiWiersz and any further line of the box stays empty.
    if (p.Podpole < cdCalosc || p.Podpole > cdDrugiWiersz) return {};
    return DajCzescTekstuDoDruku(tekst, szerokosc, TCzescDruku(p.Podpole));
}

// ---- WPR1

QString Pole1WPR1(P p) {
    const TWPR1PoleC1& pole = LubPusty(WPR1(p).PC1TypWnioskuLubNic());
    return TekstGdy(!p.Kontekst.JestCOM7(), p.Jedno({pole.TypWniosku(), pole.KodUszczeg()}));
}

// The box of a continuation sheet is smaller.
QString Pole2WPR1(P p) {
    constexpr int IleLinii = 5, Szerokosc = 56;
    // The screen and the first item take the sender's content as it is. The shortening below is
    // for printed sheets of later items.
    if (p.NaEkran || p.NrPozycji == 1) return p.Tresc(p.SAD.P2NadawcaLubNic());
    QStringList linie;
    for (const QString& linia : LubPusty(LubPusty(p.SAD.P2NadawcaLubNic()).TrescDoDrukuLubNic()).Wartosc)
        linie << linia;
    // Each round drops the last empty line, or the first line when none is empty, because
    // lastIndexOf then gives -1 and the maximum turns it into 0. Of seven lines with one empty at
    // index 3, the first round removes index 3 and the second removes index 0.
    while (linie.size() > IleLinii)
        linie.removeAt(std::max<qsizetype>(linie.lastIndexOf(QString()), 0));
    // The lines of the box count from 1 and the list from 0. value() gives an empty text past the
    // end, so a short address needs no test.
    QString linia = linie.value(p.Podpole - 1);
    // Takes one blank at a time from the first double one, and stops as soon as the line fits.
    // Single blanks between words are kept, so a line without double ones goes out at its full
    // length.
    while (linia.size() > Szerokosc && linia.contains(u"  "))
        linia.remove(linia.indexOf(u"  "), 1);
    return linia;
}

QString Pole3WPR1(P p) {
    if (p.NaEkran) return p.TekstSAD();
    // The two sheet numbers are joined as in "1/3", and a set of a single sheet prints nothing
    // here.
    return TekstGdy(p.IleWZestawie() >= 2, p.NumerArkusza(1) + u'/' + p.NumerArkusza(2));
}

QString Pole7WPR1(P p) {
    // The slash is a quoted literal of the mask, so the year 24 and the number 57 give "24/0057".
    // The year is added after the test for an empty number, otherwise it would stand in the box
    // alone.
    const QString numer = Wniosek(p).WgMaski(TWPR1Pole9::nrNrWniosku, u"\"/\"0000"_s);
    return TekstGdy(!numer.isEmpty(), RokZgloszenia(p) + numer);
}

QString Pole9WPR1(P p) {
    // The sender, its firms and the first of them may each be missing, and each step has its own
    // LubPusty. The CRP below then comes from an empty firm.
    const TFirma& nadawca = LubPusty(LubPusty(LubPusty(p.SAD.P2NadawcaLubNic()).FirmyLubNic())[0]);
    // The number has no slash here, unlike in box 7, because the year is a separate entry of the
    // list.
    return p.Jedno({RokZgloszenia(p), Wniosek(p).WgMaski(TWPR1Pole9::nrNrWniosku, u"0000"_s),
        TekstGdy(p.NaEkran || p.Kontekst.JestWPR1(), Wniosek(p).TypWniosku()), nadawca.CRP()});
}

QString Pole16WPR1(P p) {
    const TSADPozycjaSADu* pierwsza = p.SAD.Pozycje()[0];
    // A country entered on the WPR1 itself wins. The test for a missing first item must stay ahead
    // of the next line, which dereferences the pointer.
    if (!WPR1(p).P16KrajPochodzenia().isEmpty() || !pierwsza) return WPR1(p).P16KrajPochodzenia();
    // The stored country name is printed while the code stored with it still equals the origin of
    // the first item. After a change of that origin the old name no longer appears.
    return TekstGdy(WPR1(p).KodKrajuPochSADu() == pierwsza->P34KrajPochodz(), WPR1(p).NazKrajuPochSADu());
}

// Serves boxes 18, 19 and 21. An application of type 07 leaves all three empty, and other types
// repeat the declaration.
QString PoleTransportu(P p) {
    return LubPusty(WPR1(p).PC1TypWnioskuLubNic()).TypWniosku() == u"07" ? QString() : p.TekstSAD();
}

QString Pole30WPR1(P p) {
    const QString wlasna = LubPusty(WPR1(p).P30LokalizacjaLubNic()).DaneLokalizacji();
    // The fallback depends on the text and not on the presence of the record, so a WPR1 location
    // that yields no text also gives way to that of the declaration.
    return wlasna.isEmpty() ? LubPusty(p.SAD.P30LokalizacjaLubNic()).DaneLokalizacji() : wlasna;
}

QString Pole31WPR1(P p) {
    const TWPR1Pole31& wlasne = LubPusty(PozycjaWPR1(p).P31ZnakiINumeryLubNic());
    // The flag decides and not the content: with DrukWgWPR set the WPR1 description is used even
    // if it is empty.
    return wlasne.DrukWgWPR() ? p.Tresc(&wlasne) : p.Tresc(p.Pozycja.P31ZnakiINumeryLubNic());
}

QString Pole33WPR1(P p) {
    // Looks for the first additional code that begins with 9. There may be none, hence the
    // LubPusty where it is read.
    const TSADKodDod* refundacja = PierwszyTaki(
        LubPusty(KodTowaru(p).KodDodUELubNic()), [](const TSADKodDod& kod) { return kod.Kod().startsWith(u'9'); });
    // Without such a code the text ends in a blank, which PrzytnijTekst removes. The "ex " stays
    // outside that call because its own blank has to separate it from the code.
    return TekstGdy(KodTowaru(p).DrukujEx(), u"ex "_s)
        + PrzytnijTekst(KodTowaru(p).KodCN() + u' ' + LubPusty(refundacja).Kod());
}

QString Masa(const TObiekt& obiekt, int nrPola) {
    // A negative mass prints as nothing, while 0 is printed. The mask has no decimal places.
    return TekstGdy(obiekt.Czytaj<TPoleDouble>(nrPola) >= 0, obiekt.WgMaski(nrPola, u"# ### ### ##0"_s));
}

QString Pole35WPR1(P p) {
    // This test comes first, so under COM7 even a gross mass entered on the WPR1 is left out.
    if (p.Kontekst.JestCOM7()) return {};
    if (PozycjaWPR1(p).GetMaWartosc(TWPR1Pozycja::nrP35MasaBrutto))
        return Masa(PozycjaWPR1(p), TWPR1Pozycja::nrP35MasaBrutto);
    // The mass of the declaration always shows on the screen, but on paper it depends on a setting
    // of the context.
    return TekstGdy(p.NaEkran || p.Kontekst.DrukMasBruttoNaWPR(), Masa(p.Pozycja, TSADPozycjaSADu::nrP35MasaBrutto));
}

QString Pole38WPR1(P p) {
    // Unlike the gross mass, the net one falls back to the declaration without any condition.
    if (PozycjaWPR1(p).GetMaWartosc(TWPR1Pozycja::nrP38MasaNetto))
        return Masa(PozycjaWPR1(p), TWPR1Pozycja::nrP38MasaNetto);
    return Masa(p.Pozycja, TSADPozycjaSADu::nrP38MasaNetto);
}

// This box has five lines, so the sixth of the declaration shares the last one.
QString Pole44WPR1(P p) {
    constexpr int IleLinii = 5, Szerokosc = 96;
    const TWPR1Pole44& wlasne = LubPusty(PozycjaWPR1(p).P44DodInfoLubNic());
    // The order of these tests matters: own content wins, then the flag DrukWgWPR without content
    // leaves the box empty, and the text of the declaration comes last.
    if (wlasne.GetMaWartosc(TWPR1Pole44::nrTrescDoDruku)) return p.Tresc(&wlasne);
    if (wlasne.DrukWgWPR() || p.Podpole > IleLinii) return {};
    if (p.Podpole < IleLinii) return p.TekstSAD();
    const QString szosta = p.Wydruk.DaneDrukuPola(p.NrPozycji, p.NrPola, IleLinii + 1, p.Litera, p.NaEkran);
    if (szosta.isEmpty()) return p.TekstSAD();
    // Both texts share the 96 characters: a sixth line of 20 leaves the fifth a width of 96 - 20 =
    // 76. The maximum keeps that width from going below 0 when the sixth alone is longer than the
    // box.
    return DopelnijDoDlugosciZLewej(p.TekstSAD(), std::max(Szerokosc - int(szosta.size()), 0), true) + szosta;
}

QString Pole47WPR1(P p) {
    // Podpole is the row, counted from 1, and the letter below is the column. A row past the list
    // gives a null pointer and prints nothing.
    const TWPR1Skladnik* skladnik = LubPusty(PozycjaWPR1(p).P47DaneIloscioweLubNic())[p.Podpole - 1];
    if (!skladnik) return {};
    switch (p.Litera.unicode()) {
    case u'A':
        return PrzytnijTekst(skladnik->KodCN() + u' ' + skladnik->KodRefun() + u' '
            + skladnik->WgMaski(TWPR1Skladnik::nrSugKwotaRef, u"0.00"_s));
    case u'B': return DopelnijDoDlugosciZLewej(skladnik->WgMaski(TWPR1Skladnik::nrIlosc, u"0.###"_s), 6);
    case u'C': return skladnik->JednMiary();
    default: return {};
    }
}

QString Pole49WPR1(P p) {
    // Column C belongs to the item, whereas the warehouse code below belongs to the whole form and
    // is printed on paper under COM7.
    if (p.Litera == u'C') return p.Tresc(PozycjaWPR1(p).PC49DeklUzupLubNic());
    return TekstGdy(p.NaEkran || p.Kontekst.JestCOM7(), LubPusty(WPR1(p).P49DaneIndentMagLubNic()).KodSkladu());
}

QString Pole54WPR1(P p) {
    // The pointer is dereferenced on the next line without LubPusty, which relies on this test
    // having passed.
    if (!WPR1(p).GetMaWartosc(TWPR1::nrP54MiejsceData)) return p.TekstSAD();
    const TSADMiejsceData& podpis = *WPR1(p).P54MiejsceDataLubNic();
    // The telephone moves up when there is no position: the third entry is then the telephone and
    // the fourth is empty, so no gap is left between the name and the telephone.
    const bool zeStanowiskiem = !podpis.Stanowisko().isEmpty();
    return p.Jedno(
        {PrzytnijTekst(podpis.Miejsce() + u' ' + podpis.GetTekstowo(TMiejsceData::nrData)), podpis.NazwiskoImie(),
            zeStanowiskiem ? podpis.Stanowisko() : podpis.Telefon(), TekstGdy(zeStanowiskiem, podpis.Telefon())});
}

// Pairs the number of a box with the function that makes its text, and DaneDrukuPolaWPR1 searches
// by that number. Several boxes may share one function. A new box needs an entry here to get a
// text of its own.
constexpr TPoleDruku PolaWPR1[] = {
    {1, Pole1WPR1},
    {2, Pole2WPR1},
    {3, Pole3WPR1},
    {5, JakWSADzie},
    {6, JakWSADzie},
    {7, Pole7WPR1},
    {8, JakWSADzie},
    {9, Pole9WPR1},
    {11, [](P p) { return WPR1(p).P11KodKrajuHandlu(); }},
    {14,
        [](P p) {
            // A representative on the WPR1 replaces the one of the declaration as a whole, and
            // their lines are not mixed.
            return WPR1(p).GetMaWartosc(TWPR1::nrP14ZglaszPrzedst) ? p.Tresc(WPR1(p).P14ZglaszPrzedstLubNic())
                                                                   : p.TekstSAD();
        }},
    {15, JakWSADzie},
    {16, Pole16WPR1},
    {17, [](P p) { return WPR1(p).P17InneDane().isEmpty() ? p.TekstSAD() : p.Jedno({WPR1(p).P17InneDane()}); }},
    {18, PoleTransportu},
    {19, PoleTransportu},
    {21, PoleTransportu},
    {25, [](P p) { return p.TekstSAD().left(1); }},
    {26, JakWSADzie},
    {27, [](P p) { return WPR1(p).P27MiejsceZalad(); }},
    {30, Pole30WPR1},
    {31, Pole31WPR1},
    {32, JakWSADzie},
    {33, Pole33WPR1},
    {34, JakWSADzie},
    {35, Pole35WPR1},
    {37, JakWSADzie},
    {38, Pole38WPR1},
    {40, [](P p) { return PozycjaWPR1(p).P40DokumPoprz().isEmpty() ? p.TekstSAD() : PozycjaWPR1(p).P40DokumPoprz(); }},
    {41, JakWSADzie},
    {42, [](P p) { return CzescTekstu(p, PozycjaWPR1(p).PC42KodReceptury(), 17); }},
    {44, Pole44WPR1},
    {45, [](P p) { return PozycjaWPR1(p).PC45Pochodzenie(); }},
    {46,
        [](P p) {
            return TekstGdy(!p.Kontekst.JestCOM7(), PozycjaWPR1(p).GetTekstowo(TWPR1Pozycja::nrPC46KartaKontrT5));
        }},
    {47, Pole47WPR1},
    {48, [](P p) { return LubPusty(LubPusty(PozycjaWPR1(p).PC48SwiadRefunLubNic())[p.Podpole - 1]).NrSwiad(); }},
    {49, Pole49WPR1},
    {50, [](P p) { return p.Tresc(WPR1(p).P50GlownyZobowLubNic()); }},
    {53, [](P p) { return LubPusty(WPR1(p).P53UCPrzeznaczLubNic()).TrescDoDruku(); }},
    {54, Pole54WPR1},
};

// ---- The notification

constexpr int SzerokoscWaskiego = 25, SzerokoscSzerokiego = 31;

const TWPR1Zawiadom& Zawiadomienie(P p) { return LubPusty(WPR1(p).ZawiadomienieLubNic()); }
QString TekstWPR1(P p, int nrPola, int podpole = 1) {
    return p.SAD.DaneDrukuPolaWPR1(p.NrPozycji, nrPola, podpole, p.Litera, p.NaEkran);
}

QString NumerIData(P p) {
    const TWPR1ZawiadPole1& pole = LubPusty(Zawiadomienie(p).NrIdataLubNic());
    return p.Jedno(
        {WysrodkujTekst(pole.NrZawiad(), 17), pole.WgMaski(TWPR1ZawiadPole1::nrDataZawiad, u"YYYY-MM-DD"_s)});
}

QString OpisTowaru(P p) {
    if (p.Podpole == 10) return Format(u"Kod towaru : %s", {KodTowaru(p).KodCN()});
    if (p.Podpole == 11) return Format(u"Kod receptury : %s", {PozycjaWPR1(p).PC42KodReceptury()});
    return TekstWPR1(p, 31, p.Podpole);
}

QString KiedyZaladunek(P p) {
    const TDataGodzina& kiedy = LubPusty(Zawiadomienie(p).KiedyZaladunekLubNic());
    if (p.Podpole == 1)
        return PrzytnijTekst(kiedy.WgMaski(TDataGodzina::nrData, u"YYYY-MM-DD"_s) + u"   "_s
            + kiedy.WgMaski(TDataGodzina::nrGodzina, u"\"godz. \"HH:NN"_s));
    // Without a date there is nothing to count from, so the line in brackets is left out
    // altogether.
    if (p.Podpole != 2 || !kiedy.GetMaWartosc(TDataGodzina::nrData)) return {};
    const double dni = std::trunc(kiedy.Data().Dni - Now().Data().Dni);
    // The clamp comes before the conversion to int, which is undefined for a value out of range.
    // Every past day becomes -1.
    const int zaDni = int(std::clamp<double>(dni, -1, NaKoniec));
    // The table covers 0 to 2 days: today gives "dzisiaj, " and 2 gives "pojutrze, ". From 3 on
    // the number is written out, as in "za 5 dni, ".
    const QString zaIle = zaDni > 2 ? Format(u"za %d dni, ", {zaDni})
                                    : DajZTablicyTekstow({u"dzisiaj, ", u"jutro, ", u"pojutrze, "}, zaDni).toString();
    return WysrodkujTekst(u'(' + zaIle + kiedy.WgMaski(TDataGodzina::nrData, u"ddd"_s) + u')', SzerokoscSzerokiego);
}

QString MasaNetto(P p) {
    // Trimmed first, because blanks around the number would shift the centred text and hide that
    // there is no mass.
    const QString masa = PrzytnijTekst(TekstWPR1(p, 38));
    return TekstGdy(!masa.isEmpty(), WysrodkujTekst(masa + u" kg"_s, SzerokoscWaskiego));
}

QString Wartosc(P p) {
    // Without this test an item with no value would still print the currency.
    if (!p.Pozycja.GetMaWartosc(TSADPozycjaSADu::nrP42WartoscPozycji)) return {};
    return WysrodkujTekst(
        TekstKwoty(p.Pozycja.WartoscP42DoDruku(), 12, u"0.00") + u' ' + p.SAD.P22WalutaSADu(), SzerokoscWaskiego);
}

QString KrajPrzeznaczenia(P p) {
    // The country of the declaration is divided into parts 30 characters wide, while the WPR1 text
    // is handed over as one entry.
    return WPR1(p).P17InneDane().isEmpty() ? CzescTekstu(p, p.SAD.P17KrajPrzeznacz(), 30)
                                           : p.Jedno({WPR1(p).P17InneDane()});
}

QString Swiadectwa(P p) {
    // The description separates its entries with carriage returns, and commas bring them onto one
    // line.
    return ZamienTekst(PrzytnijTekst(LubPusty(PozycjaWPR1(p).PC48SwiadRefunLubNic()).OpisTekstowy()), u"\r", u", ");
}

QString Podpis(P p) {
    // The same test as in Pole54WPR1 chooses the record, so the form and the notification name the
    // signatory from the same place.
    const bool wlasny = WPR1(p).GetMaWartosc(TWPR1::nrP54MiejsceData);
    const QString kto = LubPusty(wlasny ? WPR1(p).P54MiejsceDataLubNic() : p.SAD.P54MiejsceDataLubNic()).NazwiskoImie();
    return TekstGdy(!kto.isEmpty(), WysrodkujTekst(kto, SzerokoscSzerokiego));
}

// The numbers are those of the notification and mean other boxes than in PolaWPR1: the net mass is
// 12 here and 38 there.
constexpr TPoleDruku PolaZawiadomienia[] = {
    {1, NumerIData},
    {2, [](P p) { return p.Tresc(Zawiadomienie(p).WskazanieUCLubNic()); }},
    {3, [](P p) { return TekstWPR1(p, 3); }},
    {4, [](P p) { return TekstWPR1(p, 5); }},
    {5, [](P p) { return p.Tresc(Zawiadomienie(p).KtoWywoziLubNic()); }},
    {6,
        [](P p) {
            return p.Jedno({TekstWPR1(p, 30), Zawiadomienie(p).WgMaski(TWPR1Zawiadom::nrDataWaznDec, u"YYYY-MM-DD"_s)});
        }},
    {7, OpisTowaru},
    {8, [](P p) { return TekstWPR1(p, 32); }},
    {10, KiedyZaladunek},
    {11,
        [](P p) {
            return WysrodkujTekst(LubPusty(Zawiadomienie(p).SzacowCzasZalLubNic()).TrescDoDruku(), SzerokoscWaskiego);
        }},
    {12, MasaNetto},
    {13, Wartosc},
    {15, KrajPrzeznaczenia},
    {16, Swiadectwa},
    {17, [](P p) { return p.Linia(Zawiadomienie(p), TWPR1Zawiadom::nrUwagiZawiad); }},
    {18, Podpis},
};

QString Przekreslenie(int linia) {
    constexpr int IleKrzyzykow = 18, PierwszaLinia = 63;
    const QString krzyzyki = Krzyzyki(IleKrzyzykow);
    // The first line is cut to 63 characters. Later even lines start two blanks further right, so
    // the crosses of neighbouring rows are staggered.
    if (linia == 1) return krzyzyki.left(PierwszaLinia);
    return TekstGdy(linia % 2 == 0, u"  "_s) + krzyzyki;
}

}  // namespace

QString TDrukInnychFormularzy::DaneDrukuPolaWPR1(
    int nrPozSADu, int nrPola, int nrPodpola, QChar znakPola, bool naEkran) {
    // The request made on the next line includes this local object, which lives until the text has
    // been returned.
    TWydrukSADu wydruk(sad());
    return TekstPolaDruku(PolaWPR1, {wydruk, nrPozSADu, nrPola, nrPodpola, znakPola, naEkran});
}

QString TDrukInnychFormularzy::DaneDrukuPolaZawiad(
    int nrPozSADu, int nrPola, int nrPodpola, QChar znakPola, bool naEkran) {
    TWydrukSADu wydruk(sad());
    return TekstPolaDruku(PolaZawiadomienia, {wydruk, nrPozSADu, nrPola, nrPodpola, znakPola, naEkran});
}

QString TDrukInnychFormularzy::DaneDrukuWPR1(int nrZestawu, int nrDokum, int nrPola, int podpole, QChar znakPola) {
    constexpr int KolumnNaArkuszu = 3, PoleOpisuTowaru = 31;
    // nrPola carries two numbers: column * MnoznikKolumny + box. The remainder is the box and the
    // quotient is the column on the sheet.
    const int pole = nrPola % MnoznikKolumny;
    const int pozycja = PozycjaNaArkuszu(sad(), nrZestawu, nrDokum, nrPola / MnoznikKolumny, KolumnNaArkuszu);
    // Position 0 means that the column has no item. Its goods description is then crossed out and
    // its other boxes stay empty.
    return pozycja ? DaneDrukuPolaWPR1(pozycja, pole, podpole, znakPola)
                   : TekstGdy(pole == PoleOpisuTowaru, Przekreslenie(podpole));
}

QString TDrukInnychFormularzy::DaneDrukuZawiad(int nrZestawu, int nrDokum, int nrPola, int podpole, QChar znakPola) {
    // A notification sheet has four columns where the WPR1 has three, and the goods are described
    // in box 7, so the crosses go there.
    constexpr int KolumnNaArkuszu = 4, PoleOpisuTowaru = 7;
    const int pole = nrPola % MnoznikKolumny;
    const int pozycja = PozycjaNaArkuszu(sad(), nrZestawu, nrDokum, nrPola / MnoznikKolumny, KolumnNaArkuszu);
    return pozycja ? DaneDrukuPolaZawiad(pozycja, pole, podpole, znakPola)
                   : TekstGdy(pole == PoleOpisuTowaru, Przekreslenie(podpole));
}
