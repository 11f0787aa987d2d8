#include "gui/controls/rich_edit.h"
#include "gui/views/queries/field_tree_view.h"
#include "gui/views/queries/query_editor.h"
#include "gui/views/queries/query_generator.h"
#include "gui/views/queries/result_window.h"
#include "persistence/queries/execution.h"
#include "testing/views/filtered_view_test.h"

using Galeria = TProbaWidokuZFiltrami;

TEST_F(Galeria, WidokZFiltrami) {
    Otworz();
    Zdjecie(*Okno, u"view_filters"_s);
    Odpowiedz = mrYes;
    WOknieModalnym([](QWidget& pytanie) {
        Zdjecie(pytanie, u"view_search_question"_s);
        pytanie.close();
    });
    Widok().aSzukajQVOF->trigger();
}

TEST_F(Galeria, EdytorIWynik) {
    TListaDostawProbnych lista;
    Uslugi->Wczytaj(&lista, Uslugi->NoweDaneFiltra().get());
    TfrmObjQueryEditor edytor(lista, u"Wyszukiwanie danych"_s, &Widok());
    PokazAktywne(edytor);
    edytor.WczytajZapytanie(u"{ Dostawy z towarami }\nselect Numer as \"Dostawa\", Wartosc, Pilna, Data, Pozycje\n"
                            " where Wartosc > 100 and exists(Pozycje, select Towar)\n order by Numer desc"_s);
    Klawisz(Qt::Key_F5);
    Zdjecie(edytor, u"query_editor"_s);

    const auto wynik = Utworz<TImplemIQVObjSelectResult>();
    TQVObjQuery::QVObjQuery(lista,
        u"select Numer, dbID, Wartosc, Pilna, Pozycje where exists(Pozycje, select Towar, dbID) order by Numer"_s, {},
        *wynik, true);
    TfrmQVObjSelectResult okno;
    okno.UnpackData(wynik, {}, nullptr);
    okno.opcChangeView->trigger();
    okno.resize(okno.minimumWidth(), 340);
    Zdjecie(okno, u"query_result"_s);
    WOknieModalnym([](QWidget& zagniezdzony) {
        Zdjecie(zagniezdzony, u"query_result_nested"_s);
        zagniezdzony.close();
    });
    okno.lgObjects->OnDblClick(*okno.lgObjects, okno.lgObjects->ColCount() - 1, 1);
    EXPECT_EQ(Komunikaty, QStringList());
}

TEST_F(Galeria, Generator) {
    TfrmGenerujObjQuery okno(TDostawaProbna::KlasaStat(), true, true);
    okno.vstDrzewoObiektu->Drzewo().UstawWybrane({4, 5, 10, 18});
    okno.GenerujTekst();
    Zdjecie(okno, u"query_generator"_s);
}
