#include "base/model/fields/picture.h"
#include "base/serialization/documents.h"
#include "base/system/streams.h"
#include "testing/printing.h"

namespace {

class TDokument : public TObiekt {
    KLASA(TDokument, TObiekt);
    PODOBIEKT(0, Logo, TPoleGraphic);
    POLE(1, Numer, TPoleString);
};
KLASA_DEF(TDokument);

const TGrafika Bitmapa{u"TBitmap"_s, "BM" + QByteArray(1000, '\0')};
const TGrafika Png{u"TPNGObject"_s, "\x89PNG" + QByteArray(1000, '\0')};

QByteArray Binarnie(const TPoleGraphic& pole, int opcje = 0) {
    TZapisywaczDanych zapisywacz;
    zapisywacz.OpcjeZapisu = opcje;
    pole.WykonajZapis(zapisywacz);
    return zapisywacz.Cel.DajWynik();
}

}  // namespace

TEST(Grafika, WracaZKazdejFormy) {
    TDokument dokument;
    dokument.SetNumer(u"1"_s);
    for (const TGrafika& grafika : {Bitmapa, Png}) {
        dokument.Logo().SetGraphic(grafika);
        for (const TFormaPliku forma : {fpBinarna, fpTekst, fpXML, fpJSON}) {
            for (const bool spakowany : {false, true}) {
                const TOpcjePliku opcje{.Forma = forma, .Skompresowany = spakowany};
                TMemoryStream plik;
                ZapiszWPliku(dokument, plik, opcje);
                plik.SetPosition(0);
                TDokument odczytany;
                EXPECT_TRUE(WczytajZPliku(odczytany, plik, opcje));
                EXPECT_EQ(odczytany.Logo().Graphic(), grafika) << forma;
                EXPECT_EQ(odczytany.Numer(), u"1") << forma;
            }
        }
    }
}

TEST(Grafika, UkladBinarny) {
    TPoleGraphic pole;
    EXPECT_EQ(Binarnie(pole), QByteArray(1, '\0'));
    EXPECT_EQ(pole.GetJakoQVAnsiString(), "");
    const QByteArray rozmiar1002("\xEA\x03\0\0", 4);
    const QByteArray rozmiar1004("\xEC\x03\0\0", 4);
    pole.SetGraphic(Png);  // compressed already
    EXPECT_EQ(Binarnie(pole), "\x0ATPNGObject" + rozmiar1004 + rozmiar1004 + Png.Dane);
    pole.SetGraphic(Bitmapa);
    EXPECT_TRUE(Binarnie(pole).startsWith("\x07TBitmap" + rozmiar1002));
    EXPECT_LT(Binarnie(pole).size(), 50);
    EXPECT_EQ(
        Binarnie(pole, TZapisywaczDanych::ozSkompresowany), "\x08#TBitmap" + rozmiar1002 + rozmiar1002 + Bitmapa.Dane);
}

static QString WczytajXML(TDokument& dokument, const QByteArray& grafika) {
    return TrescBledu([&] { dokument.WczytajZeStringuXML("<Dokument><Logo>" + grafika + "</Logo></Dokument>"); });
}

TEST(Grafika, StarszeTeksty) {
    const TGrafika ikona{u"TIcon"_s, QByteArray("\0\0\1\0", 4)};
    TDokument dokument;
    dokument.Logo().SetJakoString(u"\x06#TIcon!,!(!(!(!,!(!(!(!(!(!)!("_s);
    EXPECT_EQ(dokument.Logo().Graphic(), ikona);
    EXPECT_EQ(dokument.Logo().OpisTekstowy(), u"Icon");

    const QByteArray hex = "6032459436F6e640000000400000000000100";
    EXPECT_EQ(WczytajXML(dokument, hex + '0'), u"bez błędu");
    EXPECT_EQ(dokument.Logo().Graphic(), ikona);
    EXPECT_EQ(WczytajXML(dokument, hex), u"Logo:TPoleGraphic błędny znak 0 podczas odczytu pola \"Logo\"");
    EXPECT_EQ(WczytajXML(dokument, "6G"), u"Logo:TPoleGraphic błędny znak G podczas odczytu pola \"Logo\"");
    WczytajXML(dokument, "");
    EXPECT_FALSE(dokument.Logo().PoleNiepuste(-1));
}

TEST(Grafika, UszkodzoneDane) {
    const auto wczytaj = [](const QByteArray& bajty) {
        TPoleGraphic pole;
        pole.SetGraphic(Png);
        QString blad = TrescBledu([&] { pole.SetJakoQVAnsiString("GraphB64 " + bajty.toBase64()); });
        EXPECT_EQ(pole.Graphic(), std::nullopt);
        return blad;
    };
    const QByteArray jeden("\1\0\0\0", 4);
    EXPECT_EQ(wczytaj("\x04TFoo" + jeden + jeden + "x"), u"bez błędu");  // another program may know it
    EXPECT_EQ(wczytaj("\x0ATPNGObject" + jeden + jeden + "x"), u"TPNGObject: uszkodzony obraz");
    EXPECT_EQ(wczytaj("\x0ATPNGObject" + jeden + "\xFF\xFF\xFF\xFFx"), u"Stream read error");
    EXPECT_EQ(wczytaj("\x07TBitmap" + jeden + jeden + "x"), u"buffer error");
    TPoleGraphic pole;
    EXPECT_THROW(pole.SetJakoQVAnsiString("graphB64 AA=="), EReadError);  // no Base64: its letters are bytes
}

TEST(Grafika, PorownanieIKopia) {
    TPoleGraphic jedna;
    TPoleGraphic druga;
    EXPECT_EQ(jedna.Porownaj(druga), 0);
    jedna.SetGraphic(Png);
    EXPECT_EQ(jedna.Porownaj(druga), 1);
    EXPECT_EQ(druga.Porownaj(jedna), -1);
    druga.KopiujDane(jedna);
    EXPECT_EQ(jedna.Porownaj(druga), 0);
    TGrafika inna = Png;
    inna.Dane.back() = 'x';
    druga.SetGraphic(inna);
    EXPECT_EQ(jedna.Graphic(), Png);
    EXPECT_THROW(jedna.SetGraphic(TGrafika{{}, "BM"}), QVException);
    EXPECT_EQ(jedna.Graphic(), Png);
    EXPECT_EQ(jedna.Porownaj(druga), -1);
}
