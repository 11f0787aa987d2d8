// A window with a filter panel and one filter of each kind. The program that uses it says KLASA_DEF(TProbnyFiltr).
#pragma once

#include "gui/filters/check_box_filter.h"
#include "gui/filters/config_panel.h"
#include "gui/filters/date_filter.h"
#include "gui/filters/edit_filter.h"
#include "gui/forms/form.h"
#include "gui/kit/layout.h"

class TProbnyFiltr : public TQVDaneFiltraBazowe {
    KLASA(TProbnyFiltr, TQVDaneFiltraBazowe);
    POLE(17, DataOd, TPoleDateTime);
    POLE(18, DataDo, TPoleDateTime);
    POLE(19, Okres, TPoleSmallint);
    POLE(20, Nazwa, TPoleString);
    POLE(21, Otwarte, TPoleBoolean);
    POLE(22, Numer, TPoleInteger);
    PODOBIEKT(23, Zakres, TDaneZakresDat);
    POLE(24, Uwagi, TPoleWideString);
};

struct TOknoFiltrow : TQVForm {
    explicit TOknoFiltrow(int opcje = opFiltrSzybki | opKonfig) : TQVForm(u"frmProba"_s, u"Filtry"_s) {
        setLayout(Kolumna({Panel, edPonizej, {}}));
        Daty->SetNazwaFiltra(u"Data wpisu"_s);
        Daty->Filtrowanie.NrPolaOd = TProbnyFiltr::nrDataOd;
        Daty->Filtrowanie.NrPolaDo = TProbnyFiltr::nrDataDo;
        Daty->Filtrowanie.NrPolaWgOkresu = TProbnyFiltr::nrOkres;
        Nazwa->SetNazwaFiltra(u"Nazwa firmy"_s);
        Nazwa->Filtrowanie.SetEtykieta(u"Nazwa firmy:"_s);
        Nazwa->Filtrowanie.SetOpisPozycja(opGora);
        Nazwa->Filtrowanie.NrPolaObiektu = TProbnyFiltr::nrNazwa;
        Nazwa->Filtrowanie.PamietajWKonfig = true;
        Otwarte->SetNazwaFiltra(u"Tylko otwarte"_s);
        Otwarte->Filtrowanie.NrPolaObiektu = TProbnyFiltr::nrOtwarte;
        Panel->SetOpcje(opcje);
        Panel->GdyZmianaFiltra = [this](TfraFiltr*, qint16) { Zmiany += Panel->PrzyczynaZmianyFiltra(); };
        resize(800, 140);
    }
    TProbnyFiltr& Spakowane() { return JakoLubBlad<TProbnyFiltr>(*Panel->DajBiezacyWidok(true)); }

    TQVPanelFiltrowKonfig* const Panel = Nowa<TQVPanelFiltrowKonfig>(u"PanelFiltrow"_s);
    TfraFiltrZakresDat* const Daty = Panel->Dodaj(new TfraFiltrZakresDat(u"fraDaty"_s));
    TfraFiltrEdit* const Nazwa = Panel->Dodaj(new TfraFiltrEdit(u"fraNazwa"_s));
    TfraFiltrCheckBox* const Otwarte = Panel->Dodaj(new TfraFiltrCheckBox(u"fraOtwarte"_s));
    TQVEdit* const edPonizej = Nowa<TQVEdit>(u"edPonizej"_s);
    QList<TPrzyczynaZmianyFiltra> Zmiany;
};
