#include "testing/views/filtered_view_test.h"
#include "gui/controls/plain.h"
#include "gui/kit/menus.h"

namespace {

class TZapisanyFiltrDostaw : public TDaneFiltrowania {
    KLASA(TZapisanyFiltrDostaw, TDaneFiltrowania);
    PODOBIEKT_ZAWEZONY(ObiektFiltrowania, TFiltrDostawProbnych);
};
KLASA_DEF(TZapisanyFiltrDostaw);

class TZapisaneFiltryDostaw : public TListaTyp<TZapisanyFiltrDostaw, TListaDanychFiltrowania> {
    LISTA(TZapisaneFiltryDostaw);
};
LISTA_DEF(TZapisaneFiltryDostaw);

class TKonfiguracjaDostaw : public TFiltrKonfiguracja {
    KLASA(TKonfiguracjaDostaw, TFiltrKonfiguracja);
    PODOBIEKT_ZAWEZONY(BiezacyWidok, TFiltrDostawProbnych);
    PODOBIEKT_ZAWEZONY(ZapisaneWidoki, TZapisaneFiltryDostaw);
};
KLASA_DEF(TKonfiguracjaDostaw);

class TfraPozycjeZFiltrem : public TfraWidokZFiltrami {
public:
    TfraPozycjeZFiltrem() : TfraWidokZFiltrami(u"fraPozycje"_s) {
        lgrDokumenty->Columns().Add(u"Towar"_s, u"Towar"_s);
        Towar->Filtrowanie.NrPolaObiektu = TFiltrPozycjiProbnych::nrTowar;
    }

    TfraFiltrEdit* const Towar = PanelFiltrow->Dodaj(new TfraFiltrEdit(u"fraTowar"_s));
};

class WidokZFiltrami : public TProbaWidokuZFiltrami {
protected:
    void Pobierz() {
        Nacisnij(*Okno, u"butFiltrujPanFiltr"_s);
        Odczekaj();
    }
    void Odczekaj() { Zegar.Przesun(TfraWidokBazowa::OpoznienieMs); }
    void Sekundy(int ile) { Zegar.Przesun(ile * 1000); }

    // Of all that the panel knew, only the text of the settings is left.
    void ZamknijProgram() {
        Widok().ZapiszUstawieniaRamki();
        Widok().ZamknijRamke();
        Okno.reset();
        const QString tekst = DajTekstKonfigFiltrow();
        ZwolnijUstawieniaFiltrow();
        UtworzUstawieniaFiltrow();
        UstawTekstKonfigFiltrow(tekst);
        Okno.emplace();
    }
    void WybierzZMenu(const QString& napis) {
        Nacisnij(*Okno, u"butKonfigFiltr"_s);
        auto* menu = qobject_cast<QMenu*>(QApplication::activePopupWidget());
        ASSERT_TRUE(menu);
        QAction* pozycja = ZnajdzPozycjeMenu(*menu, napis);
        menu->close();
        ASSERT_TRUE(pozycja && pozycja->isVisible()) << QStringView(napis);
        pozycja->trigger();
    }
    void OtworzZOdswiezaniem() {
        Widok().Odswiezaj = true;
        Widok().PanelFiltrow->SetTypFiltra(tfSzybki);
        Otworz();
        Uslugi->IleOdczytow = 0;
    }
};

}  // namespace

TEST_F(WidokZFiltrami, KazdyRodzajFiltraDocieraDoBazyDopieroPoPobierz) {
    Baza->ExecSQL(u"update Dostawy set Data=getdate() where Id<3"_s);
    Otworz();
    EXPECT_EQ(Numery(), u"Kawa,Herbata,Kakao,Żyto");

    Kliknij(*Widok().Pilne->chbFiltr, {6, Widok().Pilne->chbFiltr->height() / 2});
    Odczekaj();
    EXPECT_EQ(Uslugi->IleOdczytow, 1);
    Pobierz();
    EXPECT_EQ(Numery(), u"Kawa,Kakao");

    Widok().Daty->ZakresDat->SetWybranyOkres(owDzisiaj);
    Pobierz();
    EXPECT_EQ(Numery(), u"Kawa");

    Widok().PanelFiltrow->ZerujFiltry();
    Widok().Daty->UstawWszystkie();
    Widok().Numer->edFiltr->setFocus();
    Pisz(u"Żyto");
    Klawisz(Qt::Key_F5);  // also takes the change that waits
    EXPECT_EQ(Numery(), u"Żyto");
    Klawisz(Qt::Key_Down);
    EXPECT_TRUE(Grid().hasFocus());
}

TEST_F(WidokZFiltrami, DetalMaWlasnyFiltrIPodazaZaFiltrowanymMasterem) {
    auto& detal = *new TfraPozycjeZFiltrem;
    Okno->layout()->addWidget(&detal);
    Widok().DodajDetale = [&] {
        Widok().DodajRamkeDetailaWgIndFK(detal, OpisInterfejsu<IBazaPozycjiProbnych>, TPozycjaProbna::nrIdDostawy);
    };
    const auto towary = [&] {
        Odczekaj();
        return TekstyKolumny(*detal.lgrDokumenty, u"Towar"_s);
    };
    const auto szukaj = [&](const QString& numer) {
        Widok().Numer->edFiltr->setText(numer);
        Pobierz();
        return towary();
    };
    Otworz();
    EXPECT_EQ(towary(), u"kawa1,kawa2");
    EXPECT_EQ(szukaj(u"Brak"_s), u"");  // and not the items of all deliveries
    EXPECT_EQ(szukaj(u"Kakao"_s), u"kakao1,kakao2");
    detal.Towar->edFiltr->setText(u"kakao2"_s);
    Nacisnij(detal, u"butFiltrujPanFiltr"_s);
    EXPECT_EQ(towary(), u"kakao2");

    Baza->ExecSQL(u"alter table Pozycje drop column Towar"_s);
    EXPECT_EQ(szukaj(u"Kawa"_s), u"");
    EXPECT_EQ(Komunikaty.filter(u"Towar"_s).size(), 1);
    EXPECT_EQ(Numery(), u"Kawa");
}

TEST_F(WidokZFiltrami, CzytaTylkoWidoczneKolumnyIdentyfikatorISortujeWBazie) {
    Widok().Limit = 2;
    Grid().UkryjKolumnePola(u"Wartosc");
    Otworz();
    Grid().ColByFieldName(u"Numer")->SetSortType(stAscending);
    EXPECT_EQ(Numery(), u"Herbata,Kakao");
    const auto& pierwsza = *Grid().DefGetObiekt<TDostawaProbna>(1);
    EXPECT_EQ(pierwsza.dbID(), 2);
    EXPECT_TRUE(pierwsza.GetMaWartosc(TDostawaProbna::nrData));
    EXPECT_FALSE(pierwsza.GetMaWartosc(TDostawaProbna::nrWartosc));
}

TEST_F(WidokZFiltrami, OdswiezonyWierszKtoryNiePasujeDoFiltraZnika) {
    Otworz();
    Widok().Pilne->chbFiltr->setChecked(true);
    Pobierz();
    Baza->ExecSQL(u"update Dostawy set Pilna=0 where Id=1"_s);
    Widok().OdswiezWidok(true, false, BrakIdWidoku);
    EXPECT_EQ(Numery(), u"Kakao");
}

TEST_F(WidokZFiltrami, BladBazyNiePsujeOkna) {
    Otworz();
    ZepsujBaze();
    Widok().Pilne->chbFiltr->setChecked(true);
    Pobierz();
    EXPECT_EQ(Komunikaty.filter(u"Pilna"_s).size(), 1);
    EXPECT_EQ(Numery(), u"");
    Widok().Pilne->chbFiltr->setChecked(false);
    NaprawBaze();
    Pobierz();
    EXPECT_EQ(Numery(), u"Kawa,Herbata,Kakao,Żyto");
}

TEST_F(WidokZFiltrami, FiltryIchUkladITypWracajaPoRestarcie) {
    Otworz();
    Widok().Numer->edFiltr->setText(u"Kakao"_s);
    Widok().PanelFiltrow->SetKonfigFiltrow(u"fraPilne\rfraNumer"_s);
    WybierzZMenu(u"Szybki filtr"_s);
    ZamknijProgram();
    Otworz();
    EXPECT_EQ(Numery(), u"Kakao");
    EXPECT_TRUE(Widok().Daty->isHidden());
    EXPECT_EQ(Widok().PanelFiltrow->TypFiltra(), tfSzybki);
}

TEST_F(WidokZFiltrami, FiltrZapisanyPodNazwaDzialaPoRestarcie) {
    Widok().KlasaKonfiguracji = &TKonfiguracjaDostaw::KlasaStat();
    Otworz();
    Widok().Pilne->chbFiltr->setChecked(true);
    Odpowiedzi = {u"Pilne & ważne"_s};
    WybierzZMenu(u"Zapisz"_s);
    WybierzZMenu(u"Zeruj filtry"_s);
    ZamknijProgram();

    Widok().KlasaKonfiguracji = &TKonfiguracjaDostaw::KlasaStat();
    Otworz();
    EXPECT_EQ(Numery(), u"Kawa,Herbata,Kakao,Żyto");
    WybierzZMenu(u"Pilne && ważne"_s);
    Odczekaj();
    EXPECT_EQ(Numery(), u"Kawa,Kakao");
}

TEST_F(WidokZFiltrami, UszkodzoneUstawieniaDajaDomyslneFiltry) {
    Otworz();
    Widok().Numer->edFiltr->setText(u"Kakao"_s);
    ZamknijProgram();
    const QString dobre = DajTekstKonfigFiltrow(), zle = QString(dobre).replace(u"Kakao"_s, u"Kakao'\" = (< "_s);
    ASSERT_NE(dobre, zle);
    UstawTekstKonfigFiltrow(zle);
    Otworz();
    EXPECT_EQ(Numery(), u"Kawa,Herbata,Kakao,Żyto");
}

TEST_F(WidokZFiltrami, OdswiezaSiePo61SekundachIZostajeNaWierszu) {
    OtworzZOdswiezaniem();
    Grid().SetRow(3);
    Baza->ExecSQL(u"delete from Dostawy where Id=1"_s);
    Sekundy(60);
    EXPECT_EQ(Uslugi->IleOdczytow, 0);
    EXPECT_EQ(Widok().Licznik, 0);
    Sekundy(1);
    EXPECT_EQ(Numery(), u"Herbata,Kakao,Żyto");
    EXPECT_EQ(Widok().DajIdZObiektu(), 3);
    EXPECT_EQ(Widok().Licznik, 60);

    Baza->ExecSQL(u"alter table Dostawy drop column Miasto"_s);
    Sekundy(61);
    EXPECT_EQ(Komunikaty.size(), 1);
    Baza->ExecSQL(u"alter table Dostawy add Miasto varchar(30)"_s);
    Sekundy(61);  // an error does not end it
    EXPECT_EQ(Numery(), u"Herbata,Kakao,Żyto");
}

TEST_F(WidokZFiltrami, NieOdliczaGdyPrzeszkodzilbyUzytkownikowi) {
    OtworzZOdswiezaniem();
    QWidget inne;
    const std::function<void(bool)> przeszkody[] = {
        [&](bool jest) { Grid().SetCurRowSelected(jest); },
        [&](bool jest) { Grid().ColByFieldName(u"Data")->SetGrouping(jest); },
        [&](bool jest) { Widok().PanelFiltrow->SetTypFiltra(jest ? tfReczny : tfSzybki); },
        [&](bool jest) { Widok().Limit = jest ? 3 : 4; },
        [&](bool jest) { PokazAktywne(jest ? inne : *Okno); },
        [&](bool jest) { jest ? Widok().WylaczOdswiezanieAuto() : Widok().WlaczOdswiezanieAuto(); },
    };
    for (const auto& przeszkoda : przeszkody) {
        SCOPED_TRACE(&przeszkoda - przeszkody);
        const int bylo = Widok().Licznik;
        przeszkoda(true);
        Sekundy(2);
        EXPECT_EQ(Widok().Licznik, bylo);
        przeszkoda(false);
        Sekundy(1);
        EXPECT_EQ(Widok().Licznik, bylo - 1);
    }
}

TEST_F(WidokZFiltrami, UstawieniaProgramuWylaczajaOdswiezanie) {
    Host.Parametry[u"KontekstProg.NieOdswiezaj"_s] = u"T"_s;
    OtworzZOdswiezaniem();
    Widok().WlaczOdswiezanieAuto();
    Sekundy(100);
    EXPECT_EQ(Uslugi->IleOdczytow, 0);
}

TEST_F(WidokZFiltrami, UkryteKolumnyGrupujaISortujaTezPoOdswiezeniu) {
    Baza->ExecSQL(u"update Dostawy set Miasto='Sopot' where Id=1"_s);
    Otworz();
    Grid().SetSortingConfig(u"-Wartosc"_s);
    Grid().SetGroupingConfig(u"+Adres.Miasto"_s);
    for (const QStringView pole : {u"Wartosc", u"Adres.Miasto"})
        Grid().UkryjKolumnePola(pole);
    Klawisz(Qt::Key_F5);
    Grid().RozwinWszystkie();
    EXPECT_EQ(Numery(), u",Żyto,Kakao,Herbata,,Kawa");
}
