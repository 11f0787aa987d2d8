/*
 * Pictures the edit controls in three ways: a table of control kinds against states, a form of
 * typed fields with captions and comments, and two drop-down lists. DodajStany builds one table
 * row per call, from a type and a function that fills the control. The form of typed fields is
 * pictured twice, before and after it is switched to view mode. The lists are driven by keys, so
 * their steps depend on what the earlier steps left open.
 */
#include "gui/controls/companions.h"
#include "gui/controls/plain.h"
#include "gui/controls/rich_edit.h"
#include "gui/controls/zoom_panel.h"
#include "gui/kit/layout.h"
#include "gui/kit/view_mode.h"
#include "testing/gui/edit_test.h"
#include <QAbstractItemView>
#include <QCompleter>

// The positions matter below: index 4 is Łotwa and 5 is Polska, while "cz" begins both Czad and
// Czechy.
static QStringList Kraje() { return {u"Anglia"_s, u"Belgia"_s, u"Czad"_s, u"Czechy"_s, u"Łotwa"_s, u"Polska"_s}; }

// One row: with a value, required, forbidden, in view mode, disabled.
template<class T> static void DodajStany(QGridLayout& siatka, const QString& napis, const auto& wypelnij) {
    // Read once, before anything is added: adding to the row raises rowCount, and the controls
    // would drift away from their label. With the headings in row 0, the first kind gets row 1.
    const int wiersz = siatka.rowCount();
    siatka.addWidget(Napis(napis), wiersz, 0);
    for (int stan = 1; stan <= 5; ++stan) {
        auto* w = new T;
        // The check is for the exact type, so TQVExtComboBox gets 50, not 80.
        w->setMaximumSize(140, std::is_same_v<T, TQVComboBox> ? 80 : 50);
        // Only state 2 gets pelna false, so that the required field is seen empty.
        wypelnij(*w, stan != 2);
        if (stan == 2 || stan == 3) UstawWlasciwosc(*w, "Wymagalnosc", stan == 2 ? int(wWymagane) : int(wZabronione));
        if (stan == 4) UstawPodgladKontrolki(*w);
        if (stan == 5) w->setEnabled(false);
        siatka.addWidget(w, wiersz, stan);
    }
}

TEST(Galeria, StanyKontrolek) {
    TQVForm okno(u"frmStany"_s, u"Stany"_s);
    // The empty first cell is the corner above the labels, so zwykła stands over column 1. The
    // cast is unchecked and relies on Siatka returning a grid layout.
    auto* siatka = static_cast<QGridLayout*>(Siatka({{{}, Napis(u"zwykła"_s), Napis(u"wymagana"_s),
        Napis(u"zabroniona"_s), Napis(u"podgląd"_s), Napis(u"wyłączona"_s)}}));
    okno.setLayout(siatka);
    const auto tekst = [](QWidget& w, bool pelna) { UstawTekstKontrolki(w, pelna ? u"Zażółć gęślą"_s : QString()); };
    const auto lista = [](TComboBoxStyle styl) {
        // styl is captured by value, as the inner function runs after lista has returned.
        return [styl](TQVComboBox& w, bool pelna) {
            w.UstawStyle(styl);
            w.addItems(Kraje());
            w.UstawItemIndex(pelna ? 4 : -1);
        };
    };
    DodajStany<TQVEdit>(*siatka, u"Edycja"_s, tekst);
    DodajStany<TQVExtEdit>(*siatka, u"Edycja rozszerzona"_s, tekst);
    DodajStany<TQVComboBox>(*siatka, u"Lista z edycją"_s, lista(csDropDown));
    DodajStany<TQVComboBox>(*siatka, u"Lista"_s, lista(csDropDownList));
    DodajStany<TQVComboBox>(*siatka, u"Lista rysowana"_s, lista(csOwnerDrawFixed));
    DodajStany<TQVComboBox>(*siatka, u"Lista otwarta"_s, lista(csSimple));
    DodajStany<TQVExtComboBox>(*siatka, u"Lista rozszerzona"_s, lista(csDropDown));
    DodajStany<TQVMemo>(*siatka, u"Notatka"_s, tekst);
    DodajStany<TQVRichEdit>(*siatka, u"Tekst formatowany"_s, [](TQVRichEdit& w, bool pelna) {
        if (pelna) w.DopiszInformacje(u"Błąd:"_s, u"brak"_s, true, 0);
    });
    DodajStany<TQVCheckBox>(*siatka, u"Pole wyboru"_s, [](TQVCheckBox& w, bool pelna) {
        w.setText(pelna ? u"&Pilne"_s : u"Napis łamany na dwa wiersze"_s);
        w.UstawWordWrap(!pelna);
        w.setChecked(pelna);
    });
    DodajStany<TQVRadioButton>(*siatka, u"Opcja"_s, [](TQVRadioButton& w, bool pelna) {
        w.setText(u"&wywóz"_s);
        // By default Qt lets just one radio button of a parent be checked, but here four of the
        // five are.
        w.setAutoExclusive(false);
        w.setChecked(pelna);
    });
    DodajStany<TQVButton>(*siatka, u"Przycisk"_s, [](TQVButton& w, bool) { w.setText(u"Edytuj"_s); });
    DodajStany<TQVCheckListBox>(*siatka, u"Wykaz z polami"_s, [](TQVCheckListBox& w, bool pelna) {
        w.Dodaj(u"Anglia"_s, pelna);
        w.Dodaj(u"Belgia"_s);
    });
    DodajStany<TQVListBox>(*siatka, u"Wykaz"_s, [](TQVListBox& w, bool pelna) {
        if (pelna) w.addItems(Kraje());
        w.setCurrentRow(1);
    });
    DodajStany<TQVPanel>(*siatka, u"Panel"_s, [](TQVPanel& w, bool) {
        w.setFrameShape(QFrame::StyledPanel);
        w.setText(u"Razem"_s);
    });
    DodajStany<TQVZoomPanel>(*siatka, u"Skala"_s, [](TQVZoomPanel& w, bool pelna) {
        pelna ? w.UstawZoomPanelAlign(zpaHorizontal) : w.UstawZoomButtons({zbZoomIn, zbZoomOut});
    });
    Zdjecie(okno, u"kontrolki_stany"_s);
}

TEST(Galeria, EdycjeRozszerzone) {
    TQVForm okno(u"frmTypy"_s, u"Edycja zgłoszenia"_s);
    const auto pole = [](const QString& opis, TTypDanych typ, const QString& tekst) {
        // The name comes from the type's number, so two fields of one type would share a name.
        auto* e = Nowa<TQVExtEdit>(u"ed"_s + QString::number(typ));
        e->UstawTypDanych(typ);
        e->UstawOpisTekst(opis);
        e->UstawText(tekst);
        return e;
    };
    auto *data = pole(u"&Data:"_s, tdData, u"2024-05-06"_s), *godzina = pole(u"Godzina:"_s, tdGodzina, {});
    auto* chwila = pole(u"Data i czas:"_s, tdDataCzas, u"2024-05-06 13:45:00"_s);
    auto *nip = pole(u"NIP:"_s, tdNIP, u"526-025-02-75"_s), *eori = pole(u"EORI:"_s, tdEORI, u"PL526025027400000"_s);
    auto *ilosc = pole(u"Liczba opakowań:"_s, tdInt, u"120"_s), *katalog = pole(u"Katalog:"_s, tdKatalog, u"/dane"_s);
    auto *miasto = pole(u"Miasto:"_s, tdBrak, u"war"_s), *mrn = pole(u"MRN:"_s, tdMRN, {});
    auto* kwota = pole(u"Opis nad polem, komentarz pod nim:"_s, tdFloat, u"1500"_s);
    auto* kraj = Nowa<TQVExtComboBox>(u"cmbKraj"_s, u"Polska"_s);
    kraj->UstawOpisTekst(u"Kraj:"_s);
    kraj->UstawKomentarzTekst(u"wysyłki"_s);
    // With the NIP weights 6, 5, 7, 2, 3, 4, 5, 6, 7 the first nine digits add up to 169, and 169
    // mod 11 is 4, not the 5 at the end. The EORI field holds the number with the 4.
    nip->UstawKomentarzTekst(u"błędna cyfra kontrolna,\rsprawdź numer"_s);
    eori->UstawKreslZera(true);
    ilosc->UstawMaxLength(5);
    ilosc->setAlignment(Qt::AlignRight);
    ilosc->UstawOpcje(opOpis | opPrzyciskWyboru);
    ilosc->UstawKomentarzTekst(u"szt."_s);
    miasto->UstawSugestia(u"Warszawa"_s);
    mrn->UstawTextHint(u"18 znaków"_s);
    kwota->UstawTextHint(u"w złotych"_s);
    kwota->UstawOpisPozycja(opGora);
    kwota->UstawKomentarzTekst(u"po kursie z dnia zgłoszenia"_s);
    kwota->UstawKomentarzPozycja(kpDol);
    kwota->UstawMaxLength(12);
    okno.setLayout(Kolumna(
        {Grupa(u"Dane"_s, Kolumna({data, godzina, chwila, nip, eori, ilosc, katalog, miasto, mrn, kraj})), kwota}));
    // kwota is left out, for its caption stands above the field and not beside it.
    WyrownajOpisy({data, godzina, chwila, nip, eori, ilosc, katalog, miasto, mrn, kraj});
    Zdjecie(okno, u"edycje_rozszerzone"_s);
    UstawPodgladFormy(okno);
    Zdjecie(okno, u"edycje_rozszerzone_podglad"_s);
}

TEST(Galeria, OtwarteListy) {
    TZSasiadami<TQVComboBox> o;
    o.k.addItems(Kraje());
    o.k.UstawShowOnlyFound(sofActive);
    Pisz(u"cz");
    Klawisz(Qt::Key_Down);
    Zdjecie(*o.k.completer()->popup(), u"lista_zwezona"_s);
    // Closes the list of matches before the style changes.
    Klawisz(Qt::Key_Return);
    o.k.UstawStyle(csOwnerDrawFixed);
    o.k.DefOwnSpecialColors();
    o.k.SpecialIndex = 5;
    o.k.showPopup();
    Klawisz(Qt::Key_Up);
    // The list opens in a window of its own, so that is pictured, not the combo box.
    Zdjecie(*o.k.view()->window(), u"lista_rysowana"_s);
}
