#include "base/model/class_kernel.h"
#include "base/serialization/text_form.h"
#include "base/system/streams.h"
#include "example/goods.h"
#include "testing/printing.h"

template<class TKrok> static QByteArray Zapisane(TKrok krok) {
    TZapisywaczDanych zapisywacz;
    krok(zapisywacz);
    return zapisywacz.Cel.DajWynik();
}

static QByteArray Binarnie(const TObiektBazowy& obiekt) {
    return Zapisane([&](TZapisywaczDanych& zapisywacz) { zapisywacz.ZapiszObiekt(obiekt); });
}

TEST(FormaBinarna, LiczbyIDlugosci) {
    const std::vector<std::pair<int, const char*>> krotkie = {{0, "00"}, {127, "7f"}, {128, "8080"}, {300, "812c"}};
    for (const auto& [liczba, bajty] : krotkie) {
        const QByteArray zapis = Zapisane([&, ile = liczba](auto& zapisywacz) { zapisywacz.ZapiszKrotkaLiczbe(ile); });
        EXPECT_EQ(zapis.toHex(), bajty);
        EXPECT_EQ(TOdczytywaczDanych(zapis).WczytajKrotkaLiczbe(), liczba);
    }
    const std::vector<std::pair<int, const char*>> liczby = {
        {7, "0700"}, {32767, "ff7f"}, {40000, "0080409c"}, {2147483647, "ffffffff"}};
    for (const auto& [liczba, bajty] : liczby) {
        const QByteArray zapis = Zapisane([&, ile = liczba](auto& zapisywacz) { zapisywacz.ZapiszLiczbe(ile); });
        EXPECT_EQ(zapis.toHex(), bajty);
        EXPECT_EQ(TOdczytywaczDanych(zapis).WczytajLiczbe(), liczba);
    }
    const std::vector<std::pair<int, const char*>> dlugosci = {{0, "00"}, {127, "7f"}, {128, "8080"}, {16383, "bfff"},
        {16384, "c0000040"}, {20000, "c000204e"}, {70000, "c0017011"}};
    for (const auto& [ile, bajty] : dlugosci) {
        const QByteArray tekst(ile, 'x');
        const QByteArray zapis = Zapisane([&](auto& zapisywacz) { zapisywacz.ZapiszAnsiDoStrumienia(tekst); });
        EXPECT_EQ(zapis, QByteArray::fromHex(bajty) + tekst) << ile;
        EXPECT_EQ(TOdczytywaczDanych(zapis).WczytajAnsiZeStrumienia(), tekst) << ile;
    }
}

TEST(FormaBinarna, PiszeICzytaToSamo) {
    TFaktura faktura;
    EXPECT_EQ(Binarnie(faktura).toHex(), "00");
    TTowar& towar = faktura.Towary().Dodaj();
    towar.SetIlosc(1);
    towar.SetNrWiersza(5);  // not stored
    towar.Skladniki().Dodaj().SetKodCN(u"ą\n"_s);
    faktura.SetRefGlowny(towar.Skladniki()[0]);
    faktura.Wybrane().DodajObiekt(towar);
    TTowar obcy;
    faktura.Wybrane().DodajObiekt(obcy);
    towar.SetRefOpakowanie(&obcy);  // not in the document

    const QByteArray bajty = Binarnie(faktura);
    EXPECT_EQ(bajty.toHex(),
        "010e"
        "0100"
        "0112"
        "01000000"
        "0100"
        "0101"
        "03c4850a"
        "0500"
        "0100"
        "0300");
    TFaktura odczytana;
    TOdczytywaczDanych(bajty).WczytajObiekt(odczytana);
    EXPECT_EQ(Binarnie(odczytana), bajty);
    EXPECT_EQ(odczytana.RefGlowny(), odczytana.Towary()[0]->Skladniki()[0]);
    EXPECT_EQ(odczytana.RefGlowny()->KodCN(), u"ą\n");

    for (qsizetype ile = 0; ile < bajty.size(); ++ile)
        EXPECT_THROW(TOdczytywaczDanych(bajty.first(ile)).WczytajObiekt(odczytana), EReadError) << ile;
}

TEST(FormaBinarna, TekstyWgOpcji) {
    TFaktura faktura;
    faktura.SetNumer(u"Żółć"_s);
    const QByteArray ansi = Zapisane([&](TZapisywaczDanych& zapisywacz) {
        zapisywacz.OpcjeZapisu = TZapisywaczDanych::ozTekstyAnsi;
        zapisywacz.NormalizujTekst = [](const QString& tekst) { return tekst.toUpper(); };
        zapisywacz.ZapiszObiekt(faktura);
    });
    EXPECT_EQ(ansi, QByteArray::fromHex("0101") + "\x04\xAF\xD3\xA3\xC6");
    TOdczytywaczDanych odczytywacz(ansi);
    odczytywacz.OdczytANSI = true;
    odczytywacz.WczytajObiekt(faktura);
    EXPECT_EQ(faktura.Numer(), u"ŻÓŁĆ");
    EXPECT_THROW(TZapisywaczDanych().ZapiszVariantWStrumieniu(1), QVException);
}

TEST(FormaBinarna, KolekcjaPamietaKlasy) {
    JadroKlas().RejestrujKlase(TTowar::KlasaStat());
    TKolekcjaObiektow kolekcja;
    kolekcja.DodajObiekt(NowyObiekt<TTowar>({u"Ilosc"}, {2}));
    const QByteArray bajty = Binarnie(kolekcja);
    EXPECT_EQ(bajty, QByteArray::fromHex("010006") + "TTowar" + QByteArray::fromHex("010202000000"));
    TKolekcjaObiektow odczytana;
    TOdczytywaczDanych(bajty).WczytajObiekt(odczytana);
    EXPECT_EQ(Binarnie(odczytana), bajty);
    const QByteArray obca = QByteArray(bajty).replace("TTowar", "TObiec");
    EXPECT_EQ(TrescBledu([&] { TOdczytywaczDanych(obca).WczytajObiekt(odczytana); }),
        u"TKolekcjaObiektow: nieznana klasa TObiec");
}

// Two documents behind each other, longer than the blocks that are read and written.
TEST(FormaBinarna, DokumentyWStrumieniu) {
    TFaktura faktura;
    faktura.SetNumer(QString(300'000, u'x'));
    for (int nr = 0; nr < 30'000; ++nr)
        faktura.Towary().Dodaj().SetIlosc(nr);
    TMemoryStream strumien;
    faktura.ZapiszWStrumieniu(strumien);
    faktura.ZapiszWStrumieniu(strumien);
    EXPECT_EQ(strumien.Bajty(), Binarnie(faktura).repeated(2));
    strumien.SetPosition(0);
    for (int raz = 1; raz <= 2; ++raz) {
        TFaktura odczytana;
        odczytana.WczytajZeStrumienia(strumien);
        EXPECT_EQ(strumien.Position(), strumien.Size() / 2 * raz);
        EXPECT_EQ(odczytana.SumaIlosci(), faktura.SumaIlosci());
    }
}

// None of these may take more memory than its few bytes deserve.
TEST(FormaBinarna, ZleDaneToBlad) {
    const std::vector<std::pair<const char*, const char*>> dane = {
        {"an undeclared field", "0110"},
        {"a bitmap of 32767 bytes", "ffff"},
        {"a text of a gigabyte", "0101ffffffff"},
        {"two billion elements", "0102ffffffff"},
        {"two billion references", "0108ffffffff"},
        {"a reference to nothing", "01040900"},
    };
    for (const auto& [nazwa, bajty] : dane) {
        TFaktura faktura;
        EXPECT_THROW(TOdczytywaczDanych(QByteArray::fromHex(bajty)).WczytajObiekt(faktura), Exception) << nazwa;
        TMemoryStream strumien(QByteArray::fromHex(bajty));
        EXPECT_THROW(faktura.WczytajZeStrumienia(strumien), Exception) << nazwa;
    }
    TTowar towar;
    const QByteArray bezDna = QByteArray::fromHex("01100100").repeated(100'000);
    EXPECT_TRUE(TrescBledu([&] { TOdczytywaczDanych(bezDna).WczytajObiekt(towar); }).contains(u"zagnieżdżenie"));
}

TEST(FormaBinarna, CzytaZeStrumieniaKtoryDajeMaloNaRaz) {
    struct TSkapy : TMemoryStream {
        qint64 Read(void* bufor, qint64 ile) override { return TMemoryStream::Read(bufor, std::min<qint64>(ile, 999)); }
    } strumien;
    TFaktura faktura, odczytana;
    faktura.SetNumer(QString(1'300'000, u'x'));
    faktura.ZapiszWStrumieniu(strumien);
    strumien.Seek(0, soBeginning);
    odczytana.WczytajZeStrumienia(strumien);
    EXPECT_TRUE(odczytana.Numer() == faktura.Numer());
}

TEST(FormaBinarna, TekstMozeZaczynacSieOdZnacznikaKolejnosciBajtow) {
    TFaktura faktura, zBajtow, zTekstu;
    faktura.SetNumer(u"\uFEFFa"_s);
    TMemoryStream strumien;
    faktura.ZapiszWStrumieniu(strumien);
    strumien.Seek(0, soBeginning);
    zBajtow.WczytajZeStrumienia(strumien);
    zTekstu.SetJakoString(faktura.GetJakoString());
    EXPECT_EQ(zBajtow.Numer(), faktura.Numer());
    EXPECT_EQ(zTekstu.Numer(), faktura.Numer());
}
