#include "base/records/database_object.h"
#include "base/records/document_nouns.h"
#include "testing/printing.h"

namespace {

class TPozycjaDB : public TObiektDB {
    KLASA(TPozycjaDB, TObiektDB);
    POLE(3, Nazwa, TPoleString);
    POLE(4, IdDokumentu, TPoleInteger);
};
KLASA_DEF(TPozycjaDB);

class TPozycjeDB : public TListaTyp<TPozycjaDB, TListaObiektowDB> {
    LISTA(TPozycjeDB);
};
LISTA_DEF(TPozycjeDB);

class TGrupa : public TObiekt {
    KLASA(TGrupa, TObiekt);
    PODOBIEKT(0, Pozycje, TPozycjeDB);
    POLE(1, Nazwa, TPoleString);
};
KLASA_DEF(TGrupa);

class TGrupy : public TListaTyp<TGrupa> {
    LISTA(TGrupy);
};
LISTA_DEF(TGrupy);

class TDokumentDB : public TObiektDB {
    KLASA(TDokumentDB, TObiektDB);
    POLE(3, Numer, TPoleString);
    PODOBIEKT(4, Glowna, TPozycjaDB);
    PODOBIEKT(5, Grupy, TGrupy);
};
KLASA_DEF(TDokumentDB);

struct ObiektyDB : testing::Test {
    ObiektyDB() {
        Dokument.SetNumer(u"1/2024"_s);
        Dokument.Glowna().SetNazwa(u"pierwsza"_s);
        Dokument.Grupy().Dodaj().Pozycje().Dodaj().SetNazwa(u"druga"_s);
    }
    TPozycjaDB& WGrupie() { return *Dokument.Grupy()[0]->Pozycje()[0]; }

    TDokumentDB Dokument;
};

}  // namespace

TEST_F(ObiektyDB, KazdyWieOSwoichZmianach) {
    EXPECT_TRUE(Dokument.CzyBylyZmiany());
    Dokument.UstalWyroznik();
    EXPECT_FALSE(Dokument.CzyBylyZmiany());
    EXPECT_TRUE(Dokument.BezZmian());

    Dokument.Glowna().SetNazwa(u"inna"_s);
    EXPECT_TRUE(Dokument.Glowna().CzyBylyZmiany());
    EXPECT_FALSE(WGrupie().CzyBylyZmiany());
    EXPECT_FALSE(Dokument.CzyBylyZmiany());

    WGrupie().SetNazwa(u"inna"_s);  // stands in a plain object, which is a part of the document with all it holds
    EXPECT_TRUE(WGrupie().CzyBylyZmiany());
    EXPECT_TRUE(Dokument.CzyBylyZmiany());
}

TEST_F(ObiektyDB, IdentyfikatoryWCalymDrzewie) {
    Dokument.Glowna().SetGUID(u"stary"_s);
    Dokument.UzupelnijDane();
    EXPECT_EQ(Dokument.GUID().size(), 22);
    EXPECT_EQ(WGrupie().GUID().size(), 22);
    EXPECT_EQ(Dokument.Glowna().GUID(), u"stary");

    WGrupie().SetdbID(7);
    Dokument.ZerujDaneBazowe({tolEdytuj});
    EXPECT_FALSE(WGrupie().GetMaWartosc(TObiektDB::nrdbID));
    EXPECT_EQ(WGrupie().GUID().size(), 22);
    Dokument.ZerujDaneBazowe({tolKopiuj});
    EXPECT_EQ(WGrupie().GUID(), u"");
    EXPECT_EQ(Dokument.Glowna().GUID(), u"");

    Dokument.Glowna().WpiszIDMastera(TPozycjaDB::nrIdDokumentu, 12);
    EXPECT_EQ(Dokument.Glowna().IdDokumentu(), 12);
}

TEST_F(ObiektyDB, BledyPokazujaOkna) {
    TStringList bledy;
    EXPECT_FALSE(Dokument.WyswietlBledy(bledy, true));
    UstawWyswietlanieBledow([](const TStringList&, bool pytaj) { return pytaj; });
    EXPECT_TRUE(Dokument.WyswietlBledy(bledy, true));
    UstawWyswietlanieBledow({});
    EXPECT_FALSE(Dokument.WyswietlBledy(bledy, true));
}

TEST(NazwyDokumentow, WlasnaLubDokument) {
    class TFakturyKontekstu : public TNieliczony, public IOdmianaNazwy {
        QString DajOdmianeNazwy(TPrzypadekRzeczownika, bool mnoga) const override {
            return mnoga ? u"faktur"_s : u"faktury"_s;
        }
    };
    const TFakturyKontekstu faktury;
    EXPECT_EQ(DajOdmianeNazwy(nullptr, pDopelniacz, true), u"dokumentów");
    EXPECT_EQ(KomunikatBleduWczytania(woBrakDanych, 5, &faktury), u"Nie udało się wczytać danych faktury");
    EXPECT_TRUE(KomunikatBleduWczytania(woBladBlokady, 0, &faktury)
                    .startsWith(u"Nie udało się wczytać danych faktur,\rponieważ inny użytkownik"));
}
