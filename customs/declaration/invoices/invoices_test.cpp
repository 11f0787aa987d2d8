/*
 * Pins down what invoices and their goods work out for a declaration: VAT bases, document and
 * permit quantities, PLN values, answers about a whole invoice list, and the goods description of
 * a position. The amounts need exchange rates and the quantities need units, so such tests first
 * set up test rates or test units as locals that live to the end of the test. A declaration then
 * comes from TBudowaSADu, or a bare list is filled by hand. Lists are compared as text through
 * Spis, with fields parted by a space and objects by a bar.
 */
#include "base/records/additional_fields.h"
#include "testing/customs/position_samples.h"

namespace {

// The other costs are in the invoice currency too: (100.4 + 0.3) * 4.3 = 433.01, so the base is
// 433, and 23% of it is 99.59, rounded to 100.
TEST(TowarFaktury, PodstawaIKwotaVAT) {
    const TKursyTestowe kursy;
    const auto sad =
        TBudowaSADu::Import().Kurs(u"EUR"_s, 4.3).Faktura(u"1"_s, u"EUR"_s).Towar({.Wartosc = 100.4}).Gotowy();
    TSADTowarFakt& towar = TowarNr(*sad, 0, 0);
    towar.SetInneKosztyTow(0.3);
    TStawkaKwotaVAT& vat = towar.StawkaKwotaVAT();
    vat.SetStawkaVAT(23);
    sad->FakturySADu().OdswiezPodstawyVAT();
    EXPECT_EQ(std::pair(vat.PodstawaVAT(), vat.KwotaVAT()), std::pair(433., 100.));

    // This correction is deducted. 500 PLN is more than the base of 433, and the result stops at 0
    // instead of going negative, while the call still succeeds.
    towar.KorektyTow().DodajNowaKorekte(u"001W"_s, u"PLN"_s, 500);
    EXPECT_TRUE(towar.WyznaczPodstaweIKwoteVAT(&sad->P22KursyWalut()));
    EXPECT_EQ(vat.GetTekstowo(TStawkaKwotaVAT::nrPodstawaVAT), u"0"_s);

    // The declaration was given a rate for EUR alone. Without one for CHF the call fails and
    // empties all fields but the VAT rate, so amounts of the former currency can't linger.
    sad->FakturySADu()[0]->SetWalutaFaktury(u"CHF"_s);
    EXPECT_FALSE(towar.WyznaczPodstaweIKwoteVAT(&sad->P22KursyWalut()));
    EXPECT_TRUE(vat.PolaPusteOprocz({TStawkaKwotaVAT::nrStawkaVAT}));
}

TEST(TowarFaktury, IloscDoDokumentu) {
    // A known unit is converted and wins over the supplementary one: 0.0012345 t is 1.2345 kg,
    // given as 1.23 KGM. An unknown unit gives way to a known supplementary unit with its own
    // quantity, here 50 MTR. If that is missing or its quantity is 0, the main quantity is given
    // in NAR and the answer is false.
    const TJednostkiTestowe jednostki;
    const struct {
        QStringView Jednostka, Uzupelniajaca;
        double Ilosc;
        bool Znana;
        QStringView Wynik;
        double IloscUzup = 50;
    } przypadki[] = {{u" STK. ", {}, 2, true, u"2 NAR"}, {u"t", u"m", 0.0012345, true, u"1.23 KGM"},
        {u"rolka", u"MB", 2, true, u"50 MTR"}, {u"rolka", {}, 2, false, u"2 NAR"},
        {u"paleta", u"kg", 10, false, u"10 NAR", 0}, {u"kg", {}, 0, false, u""}};
    for (const auto& p : przypadki) {
        TSADTowarFakt towar;
        towar.WpiszDane({u"JednMiary", u"JednUzup", u"IloscTow", u"IloscUzupTow"},
            {p.Jednostka, p.Uzupelniajaca, p.Ilosc, p.IloscUzup});
        TSADListaDokumPola44 dokumenty;
        // The unit set beforehand shows that the old content goes even when there is no quantity:
        // the last case, 0 kg, must end with both fields empty.
        dokumenty.Dodaj().SetJmDokum(u"?"_s);
        // The row's index is printed on failure. It can be had by subtraction because p is a
        // reference into the array, not a copy.
        EXPECT_EQ(towar.PrzepiszIloscDoDokWymag(*dokumenty[0], 2, nullptr), p.Znana) << &p - przypadki;
        EXPECT_EQ(Spis(dokumenty, {u"IloscDokum", u"JmDokum"}), p.Wynik.toString());
    }
}

TEST(TowarFaktury, IloscWgPozwolenia) {
    TJednostkiTestowe jednostki;
    TSADTowarFakt towar;
    towar.WpiszDane({u"JednMiary", u"IloscTow", u"JednWgPozw"}, {u"tuzin", 2, u"KGM"});
    // With true, KGM stays the permit unit and a quantity in dozens gives nothing for it. With
    // false the unit may be replaced, and 2 dozen become 24 NAR.
    EXPECT_FALSE(towar.WyznaczIloscWgPozw(&jednostki, true));
    EXPECT_TRUE(towar.WyznaczIloscWgPozw(&jednostki, false));
    EXPECT_EQ(std::pair(towar.JednWgPozw(), towar.IloscWgPozw()), std::pair(u"NAR"_s, 24.));
    // The answer tells of a change, so a repeated call with the same data gives false.
    EXPECT_FALSE(towar.WyznaczIloscWgPozw(&jednostki, false));
}

// One invoice without a rate holds back the values of all: the PLN goods need no rate, yet they
// stay empty as long as JPY has none.
TEST(Faktury, WartosciPLNWszystkieAlboZadna) {
    const TKursyTestowe kursy;
    const auto sad = TBudowaSADu::Import()
                         .Faktura(u"1"_s, u"PLN"_s)
                         .Towar({.Wartosc = 10.005})
                         .Faktura(u"2"_s, u"JPY"_s)
                         .Towar({.Wartosc = 1000})
                         .Gotowy();
    TSADListaFaktur& faktury = sad->FakturySADu();
    EXPECT_FALSE(faktury.WyznaczWartosciPLNTow(false));
    EXPECT_FALSE(faktury.PoleTowNiepuste(TSADTowarFakt::nrWartoscTowWPLN));

    // The rate is for 100 units: 1000 JPY * 2.6543 / 100 = 26.543, stored as 26.54. The correction
    // of 100 JPY is 2.6543 PLN and is printed as 2.7.
    sad->P22KursyWalut().DopiszKurs(u"JPY"_s, 2.6543, 100);
    TowarNr(*sad, 1, 0).KorektyTow().DodajNowaKorekte(u"031W"_s, u"JPY"_s, 100);
    EXPECT_TRUE(faktury.WyznaczWartosciPLNTow(false));
    EXPECT_EQ(TowarNr(*sad, 1, 0).WartoscTowWPLN(), 26.54);
    EXPECT_EQ(Spis(TowarNr(*sad, 1, 0).KorektyDoDrukuTow(), {u"WartKorekty"}), u"2.7"_s);
    // A value already worked out is kept when the argument is false: it remains 10.01, from
    // 10.005, though the goods are now worth 1.
    TowarNr(*sad, 0, 0).SetWartoscTow(1);
    faktury.WyznaczWartosciPLNTow(false);
    EXPECT_EQ(TowarNr(*sad, 0, 0).WartoscTowWPLN(), 10.01);
}

// The quantity is worked out for each goods line from its own unit, so 3 t give 3000 on the second
// one. C516 takes a quantity, N705 gets none.
TEST(Faktury, PozwolenieTrafiaDoKazdegoTowaruZJegoIloscia) {
    const TJednostkiTestowe jednostki;
    const auto sad = TBudowaSADu::Import()
                         .Towar({.Ilosc = 2, .JednMiary = u"kg"_s})
                         .Towar({.Ilosc = 3, .JednMiary = u"t"_s})
                         .Gotowy();
    TSADListaDokumPola44 dokumenty;
    for (const QString& kod : {u"C516"_s, u"N705"_s})
        dokumenty.DajDokument(kod, u"1"_s)->SetWszedzie(true);
    EXPECT_TRUE(sad->FakturySADu()[0]->ZapiszZmianyDokumTow({.DoDodania = &dokumenty}));
    // DoDodania takes a list or a single document. This one is on the goods already, so nothing
    // changes and the answer is false.
    EXPECT_FALSE(sad->FakturySADu()[0]->ZapiszZmianyDokumTow({.DoDodania = dokumenty[0]}));
    // The goods got copies: the source list still holds both documents.
    EXPECT_EQ(dokumenty.GetIleObiektow(), 2);
    EXPECT_EQ(Spis(TowarNr(*sad, 0, 1).DokumTow(), {u"KodDokum", u"IloscDokum"}), u"C516 3000|N705"_s);
    EXPECT_TRUE(TowarNr(*sad, 0, 1).BylyZmiany());
}

// A question to the whole list has a definite answer only when the invoices agree. An empty list
// and a mixed one both give tfrUnknown, and differing CN codes give an asterisk.
TEST(Faktury, OdpowiedziOCalejLiscie) {
    TSADListaFaktur faktury;
    EXPECT_EQ(faktury.SaOdniesPodatkowe(), tfrUnknown);
    // An empty currency ahead of the first EUR does not make the currencies differ.
    for (const QString& waluta : {QString(), u"EUR"_s, u"EUR"_s}) {
        TSADFaktura& faktura = faktury.Dodaj();
        faktura.SetWalutaFaktury(waluta);
        faktura.TowaryFakt().Dodaj().SetKodCNTaric(u"8471300010"_s);
    }
    EXPECT_FALSE(faktury.JestWieleWalut());
    EXPECT_EQ(faktury.KodCNTowarow(), u"8471300010"_s);
    EXPECT_EQ(faktury.SaOdniesPodatkowe(), tfrFalse);

    // This invoice has no currency and comes after EUR, which does count as a difference. Its
    // goods have no CN code and are the first with a tax reference, so the other two answers
    // change as well.
    TSADTowarFakt& inny = faktury.Dodaj().TowaryFakt().Dodaj();
    inny.OdniesPodatTow().DajOdniesienie(u"IM1"_s, u"FR5"_s);
    EXPECT_TRUE(faktury.JestWieleWalut());
    EXPECT_EQ(faktury.KodCNTowarow(), u"*"_s);
    EXPECT_EQ(faktury.SaOdniesPodatkowe(), tfrUnknown);
    TStringList usuniete;
    // The list asked is the new state and the argument the old one. Compared with itself it has
    // lost nothing, while an empty list has lost IM1.
    EXPECT_FALSE(faktury.DajUsunieteNumIOSS(usuniete, faktury));
    EXPECT_TRUE(TSADListaFaktur().DajUsunieteNumIOSS(usuniete, faktury));
    EXPECT_EQ(usuniete.CommaText(), u"IM1"_s);

    faktury[1]->SetIDMSADUE(7);
    faktury[1]->WpiszDateWystawienia(u"05.03.2024"_s);
    // A text that is no date throws and leaves the date set before, as the description below
    // shows.
    EXPECT_THROW(faktury[1]->WpiszDateWystawienia(u"wczoraj"_s), Exception);
    // With 1 passed, two of the four invoices are described and the rest are summed up in the
    // closing words.
    EXPECT_EQ(faktury.DajOpisWystapien(1), u"\r- luzem\r- w SAD-zie nr 7 z dnia 2024-03-05\r... i inne"_s);
}

TEST(Faktury, PolaDodatkoweWyliczaWlascicielListy) {
    TSADListaFaktur faktury;
    // The handler gets the base type. The cast holds because this list makes TSADFaktura objects.
    faktury.OnPolaWyliczane = [](TObiektBazowy& faktura) {
        static_cast<TSADFaktura&>(faktura).PolaDodFakt().WritePoleString(u"A"_s, u"1"_s);
    };
    EXPECT_EQ(faktury.Dodaj().PolaDodFakt().ReadPoleString(u"A"_s), u"1"_s);
    // The block concerns invoices added from here on: the new one has no additional fields at all.
    faktury.BlokadaWyliczania = true;
    EXPECT_TRUE(faktury.Dodaj().PolaDodFakt().ListaPusta());
}

// The last valid date wins. The text 2024-13-40 has the right shape but no such month, so the one
// before it is found, at position 14 counted from 1: ten characters of the first date, three of
// the joining text, then the date.
TEST(Faktury, DataWUwagach) {
    TDateTime data;
    int pozycja = 0;
    const QString uwagi = u"2023-01-02 i 2024-03-05, nr 2024-13-40"_s;
    ASSERT_TRUE(TSADFaktura::JestDataWUwagach(data, uwagi, pozycja));
    EXPECT_EQ(std::pair(data, pozycja), std::pair(EncodeDate(2024, 3, 5), 14));
    // A position above 0 overwrites the date that stands there, and 0 appends the new one after a
    // space.
    EXPECT_EQ(TSADFaktura::WpiszDateDoUwag(data, u"2023-01-02 i"_s, 1), u"2024-03-05 i"_s);
    EXPECT_EQ(TSADFaktura::WpiszDateDoUwag(data, u"z"_s, 0), u"z 2024-03-05"_s);
    EXPECT_FALSE(TSADFaktura::JestDataWUwagach(data, u"24-03-05"_s, pozycja));
}

// Only goods whose number really changes are marked as changed: 1 stays, 3 becomes 2 and 4 becomes
// 3. A second run finds nothing to do and answers false.
TEST(Faktury, Renumeracja) {
    TSADListaTowarowFakt towary;
    for (const int numer : {1, 3, 4})
        towary.Dodaj().SetNrPozNaFakt(numer);
    EXPECT_TRUE(towary.ZrenumerujTowary(0, true));
    EXPECT_EQ(Spis(towary, {u"NrPozNaFakt"}), u"1|2|3"_s);
    EXPECT_EQ(std::pair(towary[0]->BylyZmiany(), towary[1]->BylyZmiany()), std::pair(false, true));
    EXPECT_FALSE(towary.ZrenumerujTowary(0, true));
}

// Feeds goods one by one into a single description, under options and a limit that a test may
// change between calls. Dodaj answers whether the goods were taken in. The symbol also goes into
// the additional field Kolor, so the same argument serves tests of either.
class OpisWgFaktur : public testing::Test {
protected:
    OpisWgFaktur() { Opcje.SetOpisNazwaPolska(true); }
    bool Dodaj(const QString& nazwa, double ilosc = 0, const QString& jednostka = {}, const QString& symbol = {}) {
        TSADTowarFakt towar;
        // The number grows before it is used, so goods get 2, 4, 6 and never adjacent numbers.
        towar.WpiszDane({u"NazwaPolska", u"IloscTow", u"JednMiary", u"SymbolTow", u"NrPozNaFakt"},
            {nazwa, ilosc, jednostka, symbol, Numer += 2});
        towar.PolaDodTow().WritePoleString(u"Kolor"_s, symbol);
        return Opis.DodajTowarFakt(towar, Opcje, Limit, 2 * Limit, false);
    }

    TSADOpisWgFaktur Opis;
    TSADOpcjeGrupow Opcje;
    int Limit = 999, Numer = 0;
};

// Goods merge when name and unit agree, in any letter case: 9.5 + 0.5 make 10 kg with both symbols
// in order, while the pieces stay apart. The first spelling is kept and the lines come out sorted.
TEST_F(OpisWgFaktur, LaczyRowneOpisyILiczyIchZnaki) {
    Opcje.WpiszDane({u"OpisIloscJedn", u"OpisSymbolTow", u"OpisLaczSymbole"}, {true, true, true});
    Dodaj(u"Śruby"_s, 9.5, u"kg"_s, u"M8"_s);
    Dodaj(u"Śruby"_s, 3, u"szt."_s);
    Dodaj(u"Nity"_s);
    Dodaj(u"nity"_s);
    Dodaj(u"ŚRUBY"_s, 0.5, u"kg"_s, u"M6"_s);
    const QString tekst = Opis.DajOpisTowaru(true, true, false);
    EXPECT_EQ(tekst, u"Nity\r(M6,M8) Śruby - 10 kg\rŚruby - 3 szt."_s);
    // The running count that the limits rely on must match the length of the finished text.
    EXPECT_EQ(Opis.IleZajete(), tekst.size());
}

TEST_F(OpisWgFaktur, NumeryPozycjiIPolaDodatkowe) {
    Opcje.WpiszDane({u"OpisNrPozNaFakt", u"OpisGrupujNryPoz", u"OpisPolaDod"}, {true, true, true});
    Opcje.OpcjePolDod().KtorePolaDod().Dodaj().WpiszDane({u"NazwaPola", u"OpisPola"}, {u"Kolor", u"kolor"});
    for (const QString& kolor : {u"z"_s, u"b"_s, u"z"_s})
        Dodaj(u"Nity"_s, 0, {}, kolor);
    EXPECT_EQ(Opis.DajOpisTowaru(false, false, true), u"Nity [2,4,6];\rkolor: b, z"_s);
    // Nity takes 4, the numbers in brackets 7, and the line of the additional field 11, with z
    // counted once. The space, semicolon and line break between these parts are not counted.
    EXPECT_EQ(Opis.IleZajete(), 4 + 7 + 11);
}

TEST_F(OpisWgFaktur, Limity) {
    Limit = 5;
    EXPECT_TRUE(Dodaj(u"pierwszy"_s));  // 8 characters, but the first
    // The first goods are taken whatever their length, but they already exceed the limit of 5, so
    // nothing else fits.
    EXPECT_FALSE(Dodaj(u"a"_s));
    Opcje.SetMaxTowWPozycji(TSADOpcjeGrupow::LimitOpisuWgSystemu);
    // Now the second limit applies, which is 10. With the line break, 8 + 1 + 5 is too much, while
    // the plain letter below makes exactly 10.
    EXPECT_FALSE(Dodaj(u"&"_s));  // which takes 5 in XML
    EXPECT_TRUE(Dodaj(u"a"_s));
    Opcje.SetMaxTowWPozycji(TSADOpcjeGrupow::BezLimituOpisu);
    EXPECT_TRUE(Dodaj(u"b"_s));
    Limit = 999;
    Opcje.SetMaxTowWPozycji(TSADOpcjeGrupow::JedenOpisWPozycji);
    // A description unlike those present would be another one and is refused. The next line passes
    // because an equal one is there already.
    EXPECT_FALSE(Dodaj(u"c"_s));
    EXPECT_TRUE(Dodaj(u"a"_s));

    // The line break counts here too: 12 + 1 + 248 = 261 is one too many, and 247 fills the limit
    // exactly.
    EXPECT_FALSE(Opis.DodajNazweTow(QString(248, u'x'), true, false));  // 12 are taken, of 260
    EXPECT_TRUE(Opis.DodajNazweTow(QString(247, u'x'), true, false));
    // The text is full, but this name is there in another letter case and takes no more room.
    EXPECT_TRUE(Opis.DodajNazweTow(u"A"_s, true, false));
}

}  // namespace
