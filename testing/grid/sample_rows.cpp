#include "testing/grid/sample_rows.h"
#include "gui/grid/list_grid.h"
#include <random>

KLASA_DEF(TPrzesylka);
LISTA_DEF(TListaPrzesylek);

void TListaPrzesylek::DodajOdbiorcow(const QStringList& odbiorcy) {
    for (const QString& odbiorca : odbiorcy) {
        TPrzesylka& nowa = Dodaj();
        nowa.SetId(GetIleObiektow());
        nowa.SetOdbiorca(odbiorca);
    }
}

void TListaPrzesylek::DodajPrzykladowe(int ile) {
    const QStringList firmy = u"Żuraw,Łąka,Zefir,Ćma,Lipa,Cedr,Świerk,Sosna,Źródło,Olcha"_s.split(u',');
    const QStringList kraje = u"PL,DE,CZ,UA,LT"_s.split(u',');
    std::mt19937 los(GetIleObiektow());
    for (int nr = 0; nr < ile; ++nr) {
        TPrzesylka& nowa = Dodaj();
        nowa.SetId(GetIleObiektow());
        const QString& firma = firmy[int(los() % 10)];
        nowa.SetOdbiorca(firma + u" Trans "_s + QString::number(los() % 100'000));
        nowa.SetKraj(kraje[int(los() % 5)]);
        nowa.SetVariantowo(TPrzesylka::nrKwota, double(los() % 10'000'000) / 100);
        nowa.SetVariantowo(TPrzesylka::nrData, double(45'300 + los() % 700));
        nowa.SetOdprawiona(los() % 2);
    }
}

void DodajKolumnyPrzesylek(TQVListGrid& grid) {
    TQVLGColumnList& kolumny = grid.Columns();
    kolumny.Add(u"L.p."_s, u"*"_s, 40).SetAlignment(taRightJustify);
    kolumny.Add(u"Odbiorca"_s, u"Odbiorca"_s, 150);
    kolumny.Add(u"Kraj przeznaczenia|Kraj"_s, u"Kraj"_s, 50).SetAlignment(taCenter);
    TQVLGColumn& kwota = kolumny.Add(u"Kwota"_s, u"Kwota"_s, 90);
    kwota.SetAlignment(taRightJustify);
    kwota.SetMask(u"#,##0.00"_s);
    kolumny.Add(u"Data"_s, u"Data"_s, 80);
    kolumny.Add(u"Odprawiona|Odpr."_s, u"Odprawiona"_s, 60).ShowCheckBox = true;
}
