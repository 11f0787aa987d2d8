#include "base/core/value_texts.h"
#include "base/model/class_kernel.h"
#include "base/serialization/text_form.h"
#include "base/system/streams.h"
#include "example/goods.h"
#include "testing/printing.h"
#include <random>

namespace {

// A version of the class that once stood in the text by itself, and whose names have changed.
class TNowyTowar : public TTowar {
    KLASA(TNowyTowar, TTowar);
    POLE(5, Masa, TPoleInteger, .poprzNazwa = u"Waga");
    POLE(6, Tresc, TPoleString, .klucz = u"_Value_");
    PODOBIEKT(7, Opakowanie, TNowyTowar);
};
KLASA_DEF(TNowyTowar);

// Asks its functions, where the other classes of the tests let the field lines answer.
class TPytanaFaktura : public TFaktura {
    KLASA(TPytanaFaktura, TFaktura);
    QStringView NazwaPolaNr(int nrPola) const override { return TFaktura::NazwaPolaNr(nrPola); }
};
KLASA_DEF(TPytanaFaktura);

}  // namespace

template<class T = TFaktura> static std::unique_ptr<T> Wczytana(const QByteArray& tekst) {
    auto obiekt = std::make_unique<T>();
    TOdczytywaczTekstu(tekst).WczytajObiekt(*obiekt);
    return obiekt;
}

TEST(FormaTekstowa, PiszeICzytaToSamo) {
    TFaktura faktura;
    faktura.SetNumer(u"\"Łódź\"\r\n"_s);
    faktura.Towary().Dodaj().WpiszDane({u"Ilosc", u"NrWiersza"}, {0, 7});
    faktura.Towary().Dodaj();
    faktura.SetRefGlowny(faktura.Towary()[0]);
    faktura.Wybrane().DodajObiekt(*faktura.Towary()[1]);
    TTowar obcy;
    faktura.Wybrane().DodajObiekt(obcy);  // not in the text, so the reference is left out

    const QByteArray tekst = "object TFaktura\r\n"
                             "Numer=#34\"Łódź\"#34#13#10\r\n"
                             "object Towary\r\nobject\r\nIlosc=0\r\nend\r\nobject\r\nend\r\nend\r\n"
                             "RefGlowny=3\r\n"
                             "object Wybrane\r\n(4)\r\nend\r\n"
                             "end";
    EXPECT_EQ(faktura.GetJakoQVAnsiString(), tekst);
    TFaktura odczytana;
    odczytana.SetJakoString(faktura.GetJakoString());  // every byte became a character and comes back
    EXPECT_EQ(odczytana.RefGlowny(), odczytana.Towary()[0]);
    EXPECT_EQ(odczytana.GetJakoQVAnsiString(), tekst);

    odczytana.SetJakoString({});
    EXPECT_FALSE(odczytana.GetMaWartosc(-1));
    EXPECT_EQ(odczytana.GetJakoString(), QString());
}

// Whichever way the writer takes, the text is the same, and so is what comes back.
TEST(FormaTekstowa, KazdaDrogaDajeToSamo) {
    std::mt19937 los(1);
    TFaktura faktura;
    const std::array<QStringView, 5> teksty = {
        u"a", u"Żółć \"gęślą\" jaźń", u"\t'ж'\U0001F600", u"dwa\r\nwiersze", u""};
    for (int nr = 0; nr < 200; ++nr) {
        TTowar& towar =
            los() % 3 && nr ? faktura.Towary()[int(los() % nr)]->Skladniki().Dodaj() : faktura.Towary().Dodaj();
        faktura.Towary().Dodaj().SetRefOpakowanie(&towar);
        towar.SetKodCN(teksty[los() % teksty.size()].toString());
        if (los() % 2) towar.SetIlosc(int(los()));
        towar.SetNrWiersza(nr);
    }
    const QByteArray tekst = faktura.GetJakoQVAnsiString();
    TZapisywaczTekstu pytajacy;
    pytajacy.CzyZapisacPole = [](const TObiekt& obiekt, int nrPola) { return obiekt.PoleZapisywane(nrPola); };
    pytajacy.ZapiszObiekt(faktura);
    EXPECT_EQ(pytajacy.Cel.DajWynik(), tekst);
    EXPECT_EQ(Wczytana(tekst)->GetJakoQVAnsiString(), tekst);

    const auto pytana = std::make_unique<TPytanaFaktura>();
    TOdczytywaczTekstu("object TPytanaFaktura" + tekst.sliced(tekst.indexOf('\r'))).WczytajObiekt(*pytana);
    EXPECT_EQ(pytana->GetJakoQVAnsiString().sliced(21), tekst.sliced(15));
}

TEST(FormaTekstowa, DlugieTeksty) {
    const std::vector<std::pair<QString, QByteArray>> przypadki = {
        {QString(10000, u'a'),
            "\r\n\"" + QByteArray(4096, 'a') + "\" +\r\n\"" + QByteArray(4096, 'a') + "\" +\r\n\""
                + QByteArray(1808, 'a') + '"'},
        {u'a' + QString(2500, u'ł'),
            "\r\n\"a" + QByteArray("ł").repeated(2500).first(4095) + "\" +\r\n\""
                + QByteArray("ł").repeated(2500).sliced(4095) + '"'},  // a letter is cut
        {QString(1100, u'\n') + u'ż',
            QByteArray("#10").repeated(1024) + " +\r\n" + QByteArray("#10").repeated(76) + "\"ż\""},
        {QString(1024, u'\n'), QByteArray("#10").repeated(1024)},
    };
    for (const auto& [tekst, zapis] : przypadki) {
        TFaktura faktura;
        faktura.SetNumer(tekst);
        EXPECT_EQ(faktura.GetJakoQVAnsiString(), "object TFaktura\r\nNumer=" + zapis + "\r\nend");
        EXPECT_EQ(Wczytana(faktura.GetJakoQVAnsiString())->Numer(), tekst);
    }
}

TEST(FormaTekstowa, LiczbyJakOgolnaPostac) {
    for (const double liczba : {0.0, -0.0, 0.1, -12.5, 1e15, 99999999999.9999, 0.0001, 0.00005, 1.0 / 3, 1e-300}) {
        TZapisywaczTekstu zapisywacz;
        zapisywacz.ZapiszDouble(liczba);
        EXPECT_EQ(QString::fromLatin1(zapisywacz.Cel.DajWynik()), FloatNaTekst(liczba));
    }
    for (const qint64 skala : {0LL, 1LL, -10'001LL, 12'300LL, std::numeric_limits<qint64>::min()}) {
        TZapisywaczTekstu zapisywacz;
        zapisywacz.ZapiszCurrency(Currency::ZeSkali(skala));
        EXPECT_EQ(QString::fromLatin1(zapisywacz.Cel.DajWynik()), CurrencyNaTekst(Currency::ZeSkali(skala)));
    }
    for (const double liczba : {double(INFINITY), double(NAN)})
        EXPECT_THROW(TZapisywaczTekstu().ZapiszDouble(liczba), EConvertError);  // nobody could read the text
}

TEST(FormaTekstowa, ListaReferencjiWKrotkichLiniach) {
    TFaktura faktura;
    for (int nr = 0; nr < 30; ++nr)
        faktura.Wybrane().DodajObiekt(faktura.Towary().Dodaj());
    const QByteArray tekst = faktura.GetJakoQVAnsiString();
    EXPECT_TRUE(tekst.endsWith("object Wybrane\r\n"
                               "(3,4,5,6,7,8,9,10,11,12,13,14,15,16,17,18,19,20,21,22,23,24,25,26,\r\n"
                               "27,28,29,30,31,32)\r\nend\r\nend"))
        << tekst.last(130).toStdString();
    const auto odczytana = Wczytana(tekst);
    EXPECT_EQ(odczytana->Wybrane().GetObiekty(29), odczytana->Towary()[29]);
}

TEST(FormaTekstowa, UkladTekstu) {
    TFaktura faktura;
    faktura.SetNumer(u"1"_s);
    faktura.Towary().Dodaj().SetNrWiersza(2);
    TZapisywaczTekstu zapisywacz;
    zapisywacz.PominAkapity = false;
    zapisywacz.RozmAkapitu = 2;
    zapisywacz.ZapisWszystkichPol = true;
    zapisywacz.ZapiszObiekt(faktura, "object Faktura: TFaktura");
    EXPECT_EQ(zapisywacz.Cel.DajWynik(),
        "object Faktura: TFaktura\r\n  Numer=\"1\"\r\n  object Towary\r\n    object\r\n      NrWiersza=2\r\n    "
        "end\r\n  end\r\nend");

    TZapisywaczTekstu zwarty;
    zwarty.PominKonceLinii = true;
    zwarty.ZapiszObiekt(faktura);
    EXPECT_EQ(Wczytana(zwarty.Cel.DajWynik())->GetJakoQVAnsiString(), faktura.GetJakoQVAnsiString());
}

TEST(FormaTekstowa, NieznaneDaneSaPominiete) {
    TFaktura faktura;
    TOdczytywaczTekstu odczytywacz(QByteArray("object TFaktura Obce='a' + \"b\" Numer=\"1\" "
                                              "object Inne x=end object y (1,2) end object object Towary end end end "
                                              "object Towary object Waga=-1.5 end object end end RefGlowny=8 end"));
    EXPECT_FALSE(odczytywacz.WczytajObiekt(faktura));
    EXPECT_EQ(odczytywacz.PominietoDane, 3);
    EXPECT_EQ(faktura.Numer(), u"1");
    EXPECT_EQ(faktura.RefGlowny(), faktura.Towary()[1]);  // the objects that were skipped have their numbers
}

TEST(FormaTekstowa, StarszeDane) {
    const auto towar = Wczytana<TNowyTowar>("object TNowyTowar Dawne=12,5 waga=5 Opakowanie=\"karton\" end");
    EXPECT_EQ(towar->Masa(), 5);
    EXPECT_EQ(towar->Opakowanie().Tresc(), u"karton");

    // A single object in place of a list of them keeps the numbers as they were.
    const auto faktura = Wczytana("object TFaktura object Towary Ilosc=3 end RefGlowny=2 end");
    ASSERT_EQ(faktura->Towary().GetIleObiektow(), 1);
    EXPECT_EQ(faktura->RefGlowny(), faktura->Towary()[0]);
    EXPECT_EQ(faktura->RefGlowny()->Ilosc(), 3);

    // An empty place among references is left out.
    const auto zPustym = Wczytana("object TFaktura object Towary object end end object Wybrane (-1,3) end end");
    ASSERT_EQ(zPustym->Wybrane().GetIleObiektow(), 1);
    EXPECT_EQ(zPustym->Wybrane().GetObiekty(0), zPustym->Towary()[0]);
}

TEST(FormaTekstowa, KolekcjaPamietaKlasy) {
    JadroKlas().RejestrujKlase(TTowar::KlasaStat());
    JadroKlas().RejestrujKlase(TFaktura::KlasaStat());
    TKolekcjaObiektow kolekcja;
    kolekcja.DodajObiekt(std::make_unique<TTowar>());
    kolekcja.DodajObiekt(NowyObiekt<TFaktura>({u"Numer"}, {u"1"}));
    const QByteArray tekst = kolekcja.GetJakoQVAnsiString();
    EXPECT_EQ(
        tekst, "object TKolekcjaObiektow\r\nobject TTowar\r\nend\r\nobject TFaktura\r\nNumer=\"1\"\r\nend\r\nend");
    EXPECT_EQ(Wczytana<TKolekcjaObiektow>(tekst)->GetJakoQVAnsiString(), tekst);
    EXPECT_TRUE(TrescBledu([&] {
        Wczytana<TKolekcjaObiektow>("object TKolekcjaObiektow object TObca end end");
    }).startsWith(u"TQVParser: nieznana klasa TObca w linii 1"));
}

TEST(FormaTekstowa, DokumentyWStrumieniu) {
    TFaktura faktura;
    faktura.SetNumer(QString(200'000, u'x'));
    TTowar towar;
    towar.SetIlosc(1);
    TMemoryStream strumien;
    faktura.ZapiszTekstowo(strumien);
    strumien.WriteBuffer(" ");
    towar.ZapiszTekstowo(strumien);
    EXPECT_EQ(strumien.Bajty(), faktura.GetJakoQVAnsiString() + ' ' + towar.GetJakoQVAnsiString());

    strumien.SetPosition(0);
    TFaktura odczytana;
    TTowar odczytany;
    EXPECT_TRUE(odczytana.WczytajTekstowo(strumien));
    EXPECT_TRUE(odczytany.WczytajTekstowo(strumien));  // goes on where the first one ends
    EXPECT_EQ(odczytana.Numer(), faktura.Numer());
    EXPECT_EQ(odczytany.Ilosc(), 1);

    class TPelnyDysk : public TStream {
        qint64 Write(const void*, qint64) override { return 0; }
    } pelny;
    EXPECT_THROW(towar.ZapiszTekstowo(pelny), EWriteError);  // though all of it fits into the last block
}

TEST(FormaTekstowa, NazwaZDeklaracji) {
    EXPECT_EQ(NazwaZDeklaracjiObiektu(QByteArrayView("Object TOpcje_2\r\nX=1 end")), u"TOpcje_2");
    EXPECT_EQ(NazwaZDeklaracjiObiektu(u"object TOpcje"), u"TOpcje");
    EXPECT_EQ(NazwaZDeklaracjiObiektu(QByteArray("object ") + QByteArray(70, 'a')), QString(56, u'a'));
    for (const char16_t* inny : {u"", u"object", u"object ", u"objects X", u"<object X"})
        EXPECT_EQ(NazwaZDeklaracjiObiektu(QStringView(inny)), u"") << QStringView(inny);
}

TEST(FormaTekstowa, ZlyTekstToBlad) {
    const std::vector<std::pair<const char*, QByteArray>> teksty = {
        {"empty", ""},
        {"another class", "object TTowar end"},
        {"no end", "object TFaktura Numer='A'"},
        {"open quote", "object TFaktura Numer='A end"},
        {"no continuation", "object TFaktura Numer='A' + end"},
        {"a value for a list", "object TFaktura Towary=1 end"},
        {"a value for an object", "object TFaktura object Towary object Skladniki=1 end end end"},
        {"open list of references", "object TFaktura object Wybrane (1,"},
        {"an object that is not there", "object TFaktura RefGlowny=2 end"},
        {"a number of no object", "object TFaktura object Wybrane (0) end end"},
        {"a huge number", "object TFaktura RefGlowny=99999999999999 end"},
        {"the smallest number", "object TFaktura RefGlowny=-2147483648 end"},
        {"unknown object without end", "object TFaktura object X object end"},
        {"bottomless", "object TFaktura object Towary " + QByteArray("object object Skladniki ").repeated(100000)},
        {"bottomless with false ends",
            "object TFaktura object Towary "
                + QByteArray("object KodCN=end Ilosc=1 object Skladniki ").repeated(100000)},
        {"bottomless and unknown", "object TFaktura " + QByteArray("object X ").repeated(100000)},
    };
    for (const auto& [nazwa, tekst] : teksty) {
        TFaktura faktura;
        EXPECT_THROW(TOdczytywaczTekstu(tekst).WczytajObiekt(faktura), Exception) << nazwa;
    }
}
