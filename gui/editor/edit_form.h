// The generated edit window. An object gets an editor for each stored field, and nothing is written before OK.
// A list is shown in a grid. Lists and nested objects are changed at once: Cancel does not take that back.
#pragma once

#include "gui/editor/edit_fields.h"
#include "gui/forms/form.h"

class QFrame;
class QScrollArea;
class QStackedWidget;
class TQVButton;
class TQVListGrid;

class TOknoDefEdycjiObiektu : public TQVForm {
    Q_OBJECT
public:
    TOknoDefEdycjiObiektu();

    void Inicjuj(TPole* obiekt, bool podglad);  // once; what is neither an object nor a list gets only a warning

    TListaPolEdycji ListaPol;
    TObiekt* EdytowanyObiekt = nullptr;  // none on the page of a list
    bool TrybPodgladu = false;

protected:
    void WczytajUstawieniaOkna() override;
    void resizeEvent(QResizeEvent* e) override;
    bool eventFilter(QObject* obiekt, QEvent* e) override;

private:
    // ---- The page of an object (edit_form.cpp)
    QWidget* ZbudujStroneObiektu();
    void PokazObiekt(TObiekt& obiekt);
    void PokazUwage(const QString& tekst);
    QSize RozmiescPola();
    void DopasujOkno();
    bool ZapiszPola(TObiekt& obiekt);
    void FormShow();
    void FormResize();
    void butPoleClick(TPoleEdycji& pole);
    void butOkClick();

    // ---- The page of a list (edit_form_list.cpp)
    QWidget* ZbudujStroneListy();
    void PolaczSasiadowListy();
    void PokazListe(TListaObiektow& lista);
    void DodajKolumny(const TObiekt& wzor);
    void OdswiezListe();
    void UstawPrzyciskiPrzenoszenia();
    void PrzeniesBiezacy(int oIle);
    void butDodajClick();
    void butEdytujClick();
    void butUsunClick();
    void lgrTabelkaKeyDown(QWidget&, int& klawisz, Qt::KeyboardModifiers mod);

    TListaObiektow* FLista = nullptr;
    QFrame* bevRamka = nullptr;
    QStackedWidget* nbStrony = nullptr;
    QScrollArea* sbxPapier = nullptr;
    TQVListGrid* lgrTabelka = nullptr;
    TQVButton *butDodaj = nullptr, *butEdytuj = nullptr, *butUsun = nullptr, *butWGore = nullptr, *butWDol = nullptr;
    TQVButton *butOk = nullptr, *butAnuluj = nullptr;
};
