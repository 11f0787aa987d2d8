/*
 * Checks how objects describe themselves, clean their texts, round numbers and lend their fields'
 * places to other fields for the time of one step. A small class of notes, which can hold another
 * note and counts its change notices, serves most of the tests. The cleaning tests build a fresh
 * object for each row of a table, run one step and compare the texts. The last two tests look at
 * the object during the step and again after it, since its own fields must then be back.
 */
#include "base/text/cases.h"
#include "example/goods.h"
#include "testing/printing.h"

namespace {

class TNotatka : public TObiekt {
    KLASA(TNotatka, TObiekt);
    // The sizes are small so that short texts already get cut. Only this field has a label, so
    // descriptions show both the label and the bare name.
    POLE(0, Tytul, TPoleString, .rozmiar = 5, .etykieta = u"Tytuł");
    POLE(1, Tresc, TPoleWideString, .rozmiar = 6);
    POLE(2, Ile, TPoleInteger);
    POLE(3, Masa, TPoleDouble);
    // A note within a note lets one class show what happens on both levels.
    PODOBIEKT(4, Dalsza, TNotatka);
    POLE(5, Uwagi, TPoleString);

    // Counts the notices instead of passing them on, which makes a needless write visible.
    void SetBylyZmiany(int) override { ++Zmian; }
    int Zmian = 0;
};
KLASA_DEF(TNotatka);

}  // namespace

TEST(Opis, JednaLinia) {
    TNotatka notatka;
    EXPECT_EQ(notatka.OpisTekstowy(), u"");
    notatka.SetTytul(u"Żal"_s);
    notatka.SetTresc(u"Ąę"_s);
    notatka.Dalsza().SetIle(3);
    // A zero that was set is a value and must appear in the description, unlike Masa, which was
    // not set.
    notatka.SetIle(0);
    // Fields follow their numbers. Dalsza has a value but is left out, as sub-objects are.
    EXPECT_EQ(notatka.OpisTekstowy(), u"Tytuł: Żal; Tresc: Ąę; Ile: 0");
    // Here the order is that of the request, and Masa drops out without leaving a separator.
    EXPECT_EQ(notatka.OpisTekstowyPol({TNotatka::nrDalsza, TNotatka::nrMasa, TNotatka::nrTytul}),
        u"Dalsza: Ile: 3; Tytuł: Żal");
    EXPECT_EQ(notatka.OpisTekstowyOprocz({TNotatka::nrTresc}), u"Tytuł: Żal; Ile: 0");
}

TEST(Czyszczenie, PrzytnijWgRozmiaru) {
    struct TPrzypadek {
        QStringView Przed;
        bool Trymuj, UsunObceZnaki, DoLinii;
        QStringView Po;
    };
    const std::vector<TPrzypadek> przypadki = {
        {u"abcdefgh", false, false, false, u"abcde"},
        {u"  abcdefgh ", false, false, false, u"  abc"},
        {u"  abcdefgh ", true, false, false, u"abcde"},
        {u" ab cdefgh", true, false, false, u"ab cd"},
        {u" abcd efgh", true, false, false, u"abcd"},
        {u"a\r\n b ", false, false, true, u"a b"},
        {u"a\u0001b\tc", false, true, false, u"ab\tc"},
        {u"a\u0001b\r\nc", false, true, true, u"ab c"},
        {u" \t ", true, false, false, u""},
        {u"abc", true, true, true, u"abc"},
    };
    for (const auto& [przed, trymuj, usunObceZnaki, doLinii, po] : przypadki) {
        TNotatka notatka;
        notatka.SetTytul(przed.toString());
        // Nine digits are more than the title's size, yet a number must be neither cut nor
        // reported.
        notatka.SetIle(123456789);
        // The setters above have already given notices; only those of the cleaning are to count.
        notatka.Zmian = 0;
        int zgloszono = 0;
        notatka.PrzytnijPolaWgRozm(trymuj, usunObceZnaki, doLinii,
            [&, &spodziewany = po, &dotychczasowy = przed](
                TObiekt& obiekt, int nrPola, const QString& nowy, const QString& poprzedni) {
                ++zgloszono;
                EXPECT_EQ(&obiekt, &notatka);
                EXPECT_EQ(nrPola, TNotatka::nrTytul);
                EXPECT_EQ(nowy, spodziewany);
                EXPECT_EQ(poprzedni, dotychczasowy);
            });
        EXPECT_EQ(notatka.Tytul(), po);
        // A title of blanks alone ends without a value, not with an empty one.
        EXPECT_EQ(notatka.GetMaWartosc(TNotatka::nrTytul), !po.isEmpty());
        // The comparison gives 0 or 1, so a changed text is reported exactly once and an unchanged
        // one not at all.
        EXPECT_EQ(zgloszono, przed != po);
        EXPECT_EQ(notatka.Zmian, przed != po);
    }
}

TEST(Czyszczenie, WybranePolaIPodobiekty) {
    const auto przygotuj = [] {
        auto notatka = std::make_unique<TNotatka>();
        // Both levels get the same texts, so any difference in the result shows how deep a step
        // went.
        for (TNotatka* ktora : {notatka.get(), &notatka->Dalsza()}) {
            ktora->SetTytul(u" Żółw\u0002 idzie"_s);
            ktora->SetTresc(u" Ящерица "_s);
            ktora->SetUwagi(u" x "_s);
        }
        return notatka;
    };
    const auto teksty = [](const TNotatka& notatka) {
        QString wynik;
        for (const TNotatka* ktora : {&notatka, notatka.DalszaLubNic()})
            wynik += ktora->Tytul() + u'|' + ktora->Tresc() + u'|' + ktora->Uwagi() + u'|';
        // Takes off the last separator.
        return wynik.chopped(1);
    };
    struct TPrzypadek {
        std::function<void(TNotatka&)> Krok;
        QStringView Wynik;
    };
    // Each result lists the title, content and remarks of the outer note, then those of the inner
    // one.
    const std::vector<TPrzypadek> przypadki = {
        {[](auto& n) { n.TrymujPolaTekstowe(false); }, u"Żółw\u0002 idzie|Ящерица|x| Żółw\u0002 idzie| Ящерица | x "},
        {[](auto& n) { n.TrymujPolaTekstowe(true); }, u"Żółw\u0002 idzie|Ящерица|x|Żółw\u0002 idzie|Ящерица|x"},
        {[](auto& n) { n.UsunZnakiSterujZPol(true); }, u" Żółw idzie| Ящерица | x | Żółw idzie| Ящерица | x "},
        {[](auto& n) {
             // Mixes a name, a number, a path into the sub-object and an unknown name. Ile has no
             // value and the unknown name finds nothing; neither may stop the others.
             n.TrymujPola({u"Tresc", TNotatka::nrIle, u"Dalsza.Uwagi", u"Nieznane"});
         },
            u" Żółw\u0002 idzie|Ящерица| x | Żółw\u0002 idzie| Ящерица |x"},
        {[](auto& n) { n.TrymujPola({TNotatka::nrDalsza}); },
            u" Żółw\u0002 idzie| Ящерица | x |Żółw\u0002 idzie|Ящерица|x"},
        {[](auto& n) {
             n.PrzytnijPolaWgRozm({u"Tytul", u"Dalsza"}, true, true, false);
         },
            u"Żółw| Ящерица | x |Żółw|Ящериц|x"},
        {[](auto& n) { n.PrzytnijPoleWgRozm(-1, false, false, true); }, u"Żółw|Ящериц|x|Żółw|Ящериц|x"},
    };
    for (const auto& [krok, wynik] : przypadki) {
        const auto notatka = przygotuj();
        krok(*notatka);
        EXPECT_EQ(teksty(*notatka), wynik);
    }
}

TEST(Czyszczenie, Zaokraglanie) {
    TNotatka notatka;
    notatka.SetMasa(1.005);
    notatka.ZaokraglPola({TNotatka::nrMasa, TNotatka::nrIle}, 2);  // one without a value may be of any kind
    // As a double, 1.005 lies slightly below its written value, so rounding the exact binary
    // number would give 1.00.
    EXPECT_EQ(notatka.Masa(), 1.01);
    notatka.SetIle(1);
    // The same field that passed without a value is refused once it has one.
    EXPECT_EQ(TrescBledu([&] { notatka.ZaokraglPola({TNotatka::nrIle}, 2); }), u"ZP: Błędny typ pola Ile");
    EXPECT_EQ(TrescBledu([&] { notatka.ZaokraglPola({u"Masa"}, 2); }), u"ZP: Błędny typ indeksu");
}

TEST(Wpiecie, KazdyRodzajPola) {
    auto opakowanie = std::make_unique<TTowar>();
    TTowar towar;
    towar.SetKodCN(u"1"_s);
    // The target is held by a unique_ptr so that it can be destroyed in the middle of the step
    // below.
    towar.SetRefOpakowanie(opakowanie.get());
    TPoleString kod;
    kod.UstawWartosc(u"2"_s);
    TTowar inny;
    // This object points at itself, so its field has a target that outlives the step.
    inny.SetRefOpakowanie(&inny);
    TPole& referencja = inny.GetPola(TTowar::nrRefOpakowanie);

    const auto przerwane = [&] {
        EXPECT_EQ(towar.KodCN(), u"2");
        // At this moment towar shows the lent field, while its own reference waits outside. That
        // one must still learn that its target is gone, or it would come back pointing at a
        // destroyed object.
        opakowanie.reset();  // the field that points at it is out of its place
        EXPECT_EQ(towar.RefOpakowanie(), &inny);
        // Ends the step with an error, to show that the fields return to their places then too.
        ZglosBlad(u"przerwane"_s);
    };
    EXPECT_EQ(TrescBledu([&] {
        towar.WykonajPoWpieciu({{TTowar::nrKodCN, kod}, {TTowar::nrRefOpakowanie, referencja}}, przerwane);
    }),
        u"przerwane");
    EXPECT_EQ(towar.KodCN(), u"1");
    // The reference is back but has no value, because its target was destroyed meanwhile.
    EXPECT_FALSE(towar.GetMaWartosc(TTowar::nrRefOpakowanie));
    // The lent field went back to its owner with its value.
    EXPECT_TRUE(inny.GetMaWartosc(TTowar::nrRefOpakowanie));

    // The first pair fits and the second does not: a text field is offered for Ilosc. KodCN must
    // still read "1" afterwards, so a refused call leaves no part of itself behind.
    const auto obcyRodzaj = [&] { towar.WykonajPoWpieciu({{TTowar::nrKodCN, kod}, {TTowar::nrIlosc, kod}}, [] {}); };
    EXPECT_EQ(TrescBledu(obcyRodzaj), u"TTowar: Błędny typ pola 1");
    EXPECT_EQ(towar.KodCN(), u"1");
}

TEST(Wpiecie, ToSamoPoleDwaRazy) {
    TNotatka notatka;
    notatka.Dalsza().SetIle(1);
    TNotatka druga;
    druga.SetIle(2);
    TNotatka trzecia;
    trzecia.SetIle(3);
    constexpr int nr = TNotatka::nrDalsza;
    // The last pair for a field wins, so druga, given first and third, is in place during the step
    // and trzecia is not.
    notatka.WykonajPoWpieciu({{nr, druga}, {nr, trzecia}, {nr, druga}}, [&] {
        EXPECT_EQ(notatka.Dalsza().Ile(), 2);
        // While in place, the lent object has the borrower as its parent; afterwards neither lent
        // object may keep one.
        EXPECT_EQ(druga.Rodzic(), &notatka);
    });
    // The note's own sub-object is back, even though its place was asked for three times.
    EXPECT_EQ(notatka.Dalsza().Ile(), 1);
    EXPECT_EQ(druga.Rodzic(), nullptr);
    EXPECT_EQ(trzecia.Rodzic(), nullptr);
}
