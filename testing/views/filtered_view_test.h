// For tests and pictures of the view with filters and of its query editor: four deliveries in a real database file,
// and a filter of each kind.
#pragma once

#include "gui/filters/check_box_filter.h"
#include "gui/filters/date_filter.h"
#include "gui/filters/edit_filter.h"
#include "gui/filters/stored_settings.h"
#include "gui/kit/layout.h"
#include "gui/views/filtered_view.h"
#include "testing/views/view_test.h"

class TDostawyZFiltrami : public TDostawyWidoku {
public:
    using TDostawyWidoku::TDostawyWidoku;

protected:
    void PrzygotujSQLWgFiltra(IGenZapytSQL& zapytanie, bool zAliasem, TObiektBazowy* param) override {
        TDostawyWidoku::PrzygotujSQLWgFiltra(zapytanie, zAliasem, param);
        zapytanie.SQLZakresDat(TFiltrDostawProbnych::nrOkres, u"Data"_s);
        zapytanie.SQLRowne(TFiltrDostawProbnych::nrPilna, u"Pilna"_s);
    }
};

// What a descendant would override are members here.
class TfraDostawyZFiltrami : public TfraWidokZFiltrami {
public:
    TfraDostawyZFiltrami() : TfraWidokZFiltrami(u"fraDostawy"_s) {
        DodajKolumnyDostaw(*lgrDokumenty);
        Daty->SetNazwaFiltra(u"Data dostawy"_s);
        Daty->Filtrowanie.NrPolaDaneZakresDat = TFiltrDostawProbnych::nrOkres;
        Daty->Filtrowanie.SetDefOkres(owWszystko);
        Numer->SetNazwaFiltra(u"Numer"_s);
        Numer->Filtrowanie.SetEtykieta(u"Numer:"_s);
        Numer->Filtrowanie.SetOpisPozycja(opGora);
        Numer->Filtrowanie.NrPolaObiektu = TFiltrDostawProbnych::nrNumer;
        Numer->Filtrowanie.PamietajWKonfig = true;
        Pilne->SetNazwaFiltra(u"Tylko pilne"_s);
        Pilne->Filtrowanie.NrPolaObiektu = TFiltrDostawProbnych::nrPilna;
    }

    int DajLimitWidoku() const override { return Limit; }
    bool SortowanieDBWgPola(const QString& nazwaPola) const override { return nazwaPola == u"Numer"; }
    bool BezOdswiezaniaAuto() const override { return !Odswiezaj; }

    TfraFiltrZakresDat* const Daty = PanelFiltrow->Dodaj(new TfraFiltrZakresDat(u"fraDaty"_s));
    TfraFiltrEdit* const Numer = PanelFiltrow->Dodaj(new TfraFiltrEdit(u"fraNumer"_s));
    TfraFiltrCheckBox* const Pilne = PanelFiltrow->Dodaj(new TfraFiltrCheckBox(u"fraPilne"_s));
    const TKlasa* KlasaKonfiguracji = nullptr;  // with one, the user can save filters under names
    std::function<void()> DodajDetale;
    int Limit = 0;
    int Licznik = 0;
    bool Odswiezaj = false;

protected:
    void DodajRamkiDetali(TListaDaneRamkiWidok&) override {
        if (DodajDetale) DodajDetale();
    }
    void PokazLicznikOdswiezen(int sekundy) override { Licznik = sekundy; }
    void InicjujPanelFiltrow() override {
        KlasaKonfiguracji ? PanelFiltrow->InicjujPanel(*KlasaKonfiguracji) : TfraWidokZFiltrami::InicjujPanelFiltrow();
    }
};

class TOknoDostawZFiltrami : public TQVForm {
public:
    TOknoDostawZFiltrami() : TQVForm(u"frmDostawy"_s, u"Dostawy"_s) {
        setLayout(Kolumna({&Widok}));
        DodajNaglowek(u"Dostawy"_s);
        resize(860, 400);
    }

    TfraDostawyZFiltrami& Widok = *new TfraDostawyZFiltrami;
};

class TProbaWidokuZFiltrami : public TProbaWidokow {
protected:
    TProbaWidokuZFiltrami() {
        UtworzUstawieniaFiltrow();
        Uslugi->UstawBazeDanych(Baza);
        ZapiszDostawy(u"Kawa,Herbata,Kakao,Żyto"_s);
        Baza->ExecSQL(u"update Dostawy set Wartosc=Id*100, Pilna=Id%2, Miasto='Gdynia', Data='2020-05-06'"_s);
        Okno.emplace();
    }
    ~TProbaWidokuZFiltrami() override {
        Okno.reset();
        ZwolnijUstawieniaFiltrow();
    }

    void Otworz() {
        ASSERT_TRUE(Widok().InicjujRamke(Uslugi, false, false, nullptr, true));
        PokazAktywne(*Okno);
        Widok().GdyShowOkna();
    }
    TfraDostawyZFiltrami& Widok() { return Okno->Widok; }
    TQVListGrid& Grid() { return *Widok().lgrDokumenty; }
    QString Numery() { return TekstyKolumny(Grid(), u"Numer"_s); }
    static void Nacisnij(QWidget& okno, const QString& przycisk) { Kliknij(*okno.findChild<QWidget*>(przycisk)); }

    const TRef<TDostawyZFiltrami> Uslugi = Utworz<TDostawyZFiltrami>(&Platforma);
    std::optional<TOknoDostawZFiltrami> Okno;
};
