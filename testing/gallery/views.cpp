#include "gui/controls/edit.h"
#include "gui/views/drop_down_list.h"
#include "gui/views/parameter_window.h"
#include "gui/views/pick_window.h"
#include "gui/views/view_window.h"
#include "testing/views/view_test.h"

using Galeria = TProbaOknaDostaw;

static void ZdjecieOkna(const QString& nazwa) {
    WOknieModalnym([nazwa](QWidget& okno) {
        Zdjecie(okno, nazwa);
        okno.close();
    });
}

TEST_F(Galeria, WidokZDetalami) {
    ZapiszDostawy(u"Kawa,Herbata,Kakao,Ryż,Żyto,Len,Sól"_s);
    Baza->ExecSQL(u"update Dostawy set Wartosc=Id*1234.5, Miasto='Gdynia'"_s);
    Widok.Limit = 6;
    Otworz();
    Grid.SetRow(2);
    Odczekaj();
    Zdjecie(Okno, u"view_details"_s);
}

TEST_F(Galeria, OknoZRamka) {
    ZapiszDostawy(u"Kawa,Herbata,Kakao"_s);
    TDaneOpisRamkiWidok opis;
    opis.Inicjuj(OpisInterfejsu<IBazaDostawProbnych>, KlasaRamkiWidoku<TfraDostawyProbne>, u"Wybierz dostawę"_s);
    const auto okno = TfrmWidokZRamka::TworzOkno(false, nullptr, &opis, nullptr, /*trybWyboru=*/true);
    okno->DefWindowState = wsNormal;
    PokazAktywne(*okno);
    Zdjecie(*okno, u"view_window"_s);
}

TEST_F(Galeria, Wybor) {
    qint16 wybor = 1;
    const QString pozycje = u"Tylko bieżący wiersz\rZaznaczone wiersze\rWszystkie rekordy z bazy danych"_s;
    ZdjecieOkna(u"view_pick"_s);
    WybierzZListy(u"Wybierz dane do wydruku"_s, u"Przetwarzaj:"_s, pozycje, wybor);
    ZdjecieOkna(u"view_pick_combo"_s);
    WybierzZListy(u"Wybierz dane do wydruku"_s, u"Przetwarzaj:"_s, pozycje, wybor,
        {.MaxPozycjiRadio = 2,
            .Komentarz = u"Przetwarzanie wszystkich rekordów z bazy danych może potrwać kilka minut."_s,
            .Opcja = u"Nie pytaj ponownie"_s});
}

TEST_F(Galeria, Parametr) {
    QString wartosc = u"DE"_s;
    ZdjecieOkna(u"view_parameter"_s);
    PokazOknoPobraniaParametru(u"Kod kraju"_s, wartosc);
    ZdjecieOkna(u"view_parameter_list"_s);
    PokazOknoPobraniaParametru(u"Kod kraju"_s, wartosc, {u"CZ"_s, u"DE"_s});
}

TEST_F(Galeria, ListaRozwijana) {
    TQVEdit edycja;
    PokazAktywne(edycja);
    auto* lista = TfrmDropDownList::CreateDropDownListForm(edycja, edycja, {}, {});
    lista->lbListBox->addItems(
        {u"KodKraju - Kraj wysyłki"_s, u"KrajPoch - Kraj pochodzenia"_s, u"Nazwa - Nazwa kraju"_s});
    lista->lbListBox->setCurrentRow(1);
    lista->ShowDropdown(u"KRAJ"_s);
    Zdjecie(*lista, u"view_drop_down"_s);
}
