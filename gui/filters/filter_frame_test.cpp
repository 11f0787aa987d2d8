#include "testing/gui/filters_test.h"

KLASA_DEF(TProbnyFiltr);  // not registered: only for the tests

struct RamkiFiltrow : TProbaFiltrow {
    TOknoFiltrow Okno;
    TProbnyFiltr Dane;
};

TEST_F(RamkiFiltrow, NiezaznaczonePoleNieJestWarunkiemAleJestPamietane) {
    TfraFiltrCheckBox& filtr = *Okno.Otwarte;
    filtr.Filtrowanie.WartoscDomyslna = true;
    filtr.RozpakujDaneFiltra(Dane);
    filtr.PakujDaneFiltra(Dane);
    EXPECT_TRUE(Dane.Otwarte());

    filtr.chbFiltr->setChecked(false);
    filtr.PakujDaneFiltra(Dane);
    EXPECT_FALSE(Dane.GetMaWartosc(TProbnyFiltr::nrOtwarte));
    filtr.PakujDlaKonfigu(Dane);
    filtr.UstawDomyslne();
    ASSERT_TRUE(filtr.chbFiltr->isChecked());
    filtr.RozpakujDaneFiltra(Dane);
    EXPECT_FALSE(filtr.chbFiltr->isChecked());

    Dane.ZerujDane();
    filtr.Filtrowanie.PominWKonfig = true;
    filtr.PakujDlaKonfigu(Dane);
    EXPECT_FALSE(Dane.GetMaWartosc(TProbnyFiltr::nrOtwarte));
}

TEST_F(RamkiFiltrow, TekstKtoregoPoleNiePrzyjmujeNieJestWarunkiem) {
    TOpcjeFiltraEdit& opcje = Okno.Nazwa->Filtrowanie;
    opcje.SciezkaPolaObiektu = u"Numer"_s;
    const std::pair<QString, QString> przypadki[] = {{u"12"_s, u"12"_s}, {u"  "_s, {}}, {u"1x"_s, {}}, {{}, {}}};
    for (const int nrPola : {int(TProbnyFiltr::nrNumer), BrakPolaFiltra}) {
        opcje.NrPolaObiektu = nrPola;
        for (const auto& [tekst, wartosc] : przypadki) {
            Dane.SetNumer(7);
            Okno.Nazwa->edFiltr->UstawText(tekst);
            Okno.Nazwa->PakujDaneFiltra(Dane);
            EXPECT_EQ(Dane.GetTekstowo(TProbnyFiltr::nrNumer), wartosc) << tekst << nrPola;
            opcje.WartoscDomyslna = u"5"_s;
            Okno.Nazwa->RozpakujDaneFiltra(Dane);
            EXPECT_EQ(Okno.Nazwa->edFiltr->Text(), wartosc.isEmpty() ? u"5"_s : wartosc);
        }
    }
    opcje.NrPolaObiektu = TProbnyFiltr::nrNazwa;
    opcje.SetTypDanych(tdData);
    Okno.Nazwa->edFiltr->UstawText(u"2024-13-45"_s);
    Okno.Nazwa->PakujDaneFiltra(Dane);
    EXPECT_FALSE(Dane.GetMaWartosc(TProbnyFiltr::nrNazwa));
    opcje.SetTypDanych(tdGodzina);
    Okno.Nazwa->edFiltr->UstawText(u"7 :05:00"_s);
    Okno.Nazwa->PakujDaneFiltra(Dane);
    EXPECT_EQ(Dane.Nazwa(), u"07:05:00");
}

TEST_F(RamkiFiltrow, RamkaBezPolaZglaszaBlad) {
    TfraFiltrEdit tekst(u"fraA"_s);
    TfraFiltrZakresDat daty(u"fraB"_s);
    daty.Filtrowanie.NrPolaOd = TProbnyFiltr::nrDataOd;
    EXPECT_EQ(TrescBledu([&] { tekst.PakujDaneFiltra(Dane); }), u"Nie zainicjowano indeksu pola filtra fraA");
    EXPECT_EQ(TrescBledu([&] { daty.RozpakujDaneFiltra(Dane); }),
        u"Nie zainicjowano indeksów pól filtra fraB:\rNumer pola \"Do\"\rNumer pola \"Dane zakres dat\"");
    tekst.Filtrowanie.NiePakuj = daty.Filtrowanie.NiePakuj = true;
    tekst.PakujDaneFiltra(Dane);
    daty.PakujDaneFiltra(Dane);
    EXPECT_FALSE(Dane.GetMaWartosc(-1));
}

TEST_F(RamkiFiltrow, NazwaWypelniaTylkoPustaEtykiete) {
    TfraFiltrEdit filtr(u"fraA"_s);
    filtr.SetNazwaFiltra(u"Kraj"_s);
    EXPECT_EQ(filtr.Filtrowanie.Etykieta(), u"Opis:");
    filtr.Filtrowanie.SetEtykieta({});
    filtr.SetNazwaFiltra(u"Miasto"_s);
    EXPECT_EQ(filtr.Filtrowanie.Etykieta(), u"Miasto");
}

TEST_F(RamkiFiltrow, PrzyciskAkcjiMiesciSieWRamceIKlikaRaz) {
    int klikniecia = 0;
    Okno.Nazwa->OnPrzyciskAkcjiClick = [&](TfraFiltrEdit&) { ++klikniecia; };
    Okno.Nazwa->Filtrowanie.SetPrzyciskAkcji(true);
    Okno.Nazwa->Filtrowanie.SetOpisPozycja(opLewo);
    PokazAktywne(Okno);
    QWidget& przycisk = *Okno.Nazwa->edFiltr->PrzyciskAkcji;
    EXPECT_TRUE(Okno.Nazwa->rect().contains(przycisk.geometry()));
    Kliknij(przycisk);
    EXPECT_EQ(klikniecia, 1);
}

TEST_F(RamkiFiltrow, RuchomyOkresOdswiezaDatyWDanych) {
    Dane.SetOkres(owOstMiesiac);
    Dane.SetDataOd(EncodeDate(2001, 1, 1));
    Okno.Daty->RozpakujDaneFiltra(Dane);
    EXPECT_EQ(Dane.DataOd(), IncMonth(Dzis(), -1));
    EXPECT_EQ(Dane.DataDo(), Koniec(Dzis()));

    Dane.ZerujDane();
    Dane.SetOkres(owWgZakresuDat);
    Okno.Daty->RozpakujDaneFiltra(Dane);
    Okno.Daty->PakujDaneFiltra(Dane);
    EXPECT_EQ(Dane.Okres(), owWszystko);
    EXPECT_FALSE(Dane.GetMaWartosc(TProbnyFiltr::nrDataOd) || Dane.GetMaWartosc(TProbnyFiltr::nrDataDo));

    Okno.Daty->Filtrowanie.NrPolaDaneZakresDat = TProbnyFiltr::nrZakres;
    Okno.Daty->RozpakujDaneFiltra(Dane);  // without a period: the default one
    Okno.Daty->PakujDaneFiltra(Dane);
    EXPECT_EQ(Dane.Zakres().WgOkresu(), owOstTydzien);
    EXPECT_EQ(Dane.Zakres().DataOd(), Dzis(-7));
}

TEST_F(RamkiFiltrow, StalyZakresPrzesuwaSieDoDzisTylkoRaz) {
    Okno.Daty->Filtrowanie.PrzesunZakresDatDoDzisiaj = true;
    Dane.SetOkres(owWgZakresuDat);
    Dane.SetDataOd(EncodeDate(2020, 5, 1));
    Dane.SetDataDo(Koniec(EncodeDate(2020, 5, 4)));
    Okno.Daty->RozpakujDaneFiltra(Dane);
    EXPECT_EQ(Okno.Daty->ZakresDat->DataOd(), Dzis(-3));
    EXPECT_EQ(Okno.Daty->ZakresDat->DataDo(), Koniec(Dzis()));
    Okno.Daty->RozpakujDaneFiltra(Dane);
    EXPECT_EQ(Okno.Daty->ZakresDat->DataOd(), EncodeDate(2020, 5, 1));
}

TEST_F(RamkiFiltrow, SzerokiTekstWracaBezZmian) {
    Okno.Nazwa->Filtrowanie.NrPolaObiektu = TProbnyFiltr::nrUwagi;
    Dane.SetUwagi(u"Żółw 日本"_s);
    Okno.Nazwa->RozpakujDaneFiltra(Dane);
    EXPECT_EQ(Okno.Nazwa->edFiltr->Text(), u"Żółw 日本");
}

// The panel measures the frame as soon as it gets it, long before the frame has its options and stands in its form.
TEST_F(RamkiFiltrow, ZakresPamietaGodzinyOsobnoDlaKazdegoOkna) {
    const auto otworz = [](TOknoFiltrow& okno, const QString& nazwa) -> TQVZakresDaty& {
        okno.setObjectName(nazwa);
        okno.Daty->Filtrowanie.SetWyborGodzin(true);
        PokazAktywne(okno);
        return *okno.Daty->ZakresDat;
    };
    const TDateTime rano = EncodeTime(8, 30, 0);
    {
        TOknoFiltrow okno;
        otworz(okno, u"frmFaktury"_s).dtGodzOd->UstawGodzine(rano);
    }
    UruchomPonownie();
    TOknoFiltrow toSamo, inne;
    EXPECT_EQ(otworz(toSamo, u"frmFaktury"_s).dtGodzOd->Godzina(), rano);
    EXPECT_FALSE(otworz(inne, u"frmDostawy"_s).dtGodzOd->Godzina());
}
